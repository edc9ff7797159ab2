/*
 * Runs a small flock around its object. Created places the birds once and takes the meshes from
 * the model. Each Frame gives a bird one action: go on flying, take off, start a step aside, or
 * walk and peck. Draw works out peck, hop and flap from the times stored in each Bird.
 */
namespace Game;

/// <summary>Birds that peck at the ground, and step aside or fly up when the player comes near.</summary>
public sealed class Birds : Visual
{
    const float StepsAside = 2.6f, FliesUp = 1.4f, ComesBack = 9;      // metres to the player
    const float FlightSeconds = 2.5f, WalkSpeed = 0.7f, FlightSpeed = 5;

    readonly List<Bird> birds = [];
    readonly Random random = new(3);
    Mesh body = null!, wing = null!;
    Vector3 shoulder;

    sealed class Bird
    {
        public Vector3 Home, Place;
        /// <summary>
        /// WalkFor is the seconds left to walk. FliesSince is the time of take-off, and a negative
        /// value means that the bird is on the ground.
        /// </summary>
        public float Facing, WalkFor, PecksAt, FliesSince = -1;
    }

    /// <summary>The name of the birds' model. The model has one wing, which is drawn on both sides.</summary>
    public string look = "CITY.Bird";
    public int count = 4;

    protected override void Created()
    {
        var model = GameModels.Get(look);
        body = model.Mesh;
        wing = model.Part("wing");
        shoulder = model.Point("wing");
        for (var i = 0; i < count; i++)
        {
            var home = Object.Position + new Vector3(Any(1), 0, Any(1));
            birds.Add(new() { Home = home, Place = home, Facing = Any(180), PecksAt = Time.Now + random.NextSingle() * 2 });
        }
    }

    protected override void Frame()
    {
        if (SceneReferences.Player?.Object.Position is not { } player) return;
        foreach (var bird in birds)
        {
            var away = (bird.Place - player) with { Y = 0 };
            // Flight is checked first, so that take-off time and heading stay fixed. A step aside
            // starts only when WalkFor has run out, or the bird would choose a new heading in each
            // frame.
            if (bird.FliesSince >= 0) Fly(bird, Vector3.Distance(player, bird.Home));
            else if (away.Length() < FliesUp) (bird.FliesSince, bird.Facing) = (Time.Now, Heading(away) + Any(30));
            else if (away.Length() < StepsAside && bird.WalkFor <= 0) (bird.WalkFor, bird.Facing) = (0.5f, Heading(away) + Any(50));
            else Walk(bird);
        }
    }

    void Walk(Bird bird)
    {
        if (bird.WalkFor > 0)
        {
            bird.WalkFor -= Time.Delta;
            bird.Place += Ahead(bird.Facing) * (WalkSpeed * Time.Delta);
        }
        else if (Time.Now > bird.PecksAt + 0.5f)
        {
            bird.PecksAt = Time.Now + 0.4f + random.NextSingle() * 2.5f;
            // Two times in three the bird stays and pecks again. Otherwise it walks for 0.4
            // seconds, towards home if that is over a metre away.
            if (random.Next(3) > 0) return;
            var home = (bird.Home - bird.Place) with { Y = 0 };
            (bird.WalkFor, bird.Facing) = (0.4f, home.Length() > 1 ? Heading(home) : Any(180));
        }
    }

    void Fly(Bird bird, float playerToHome)
    {
        var flown = Time.Now - bird.FliesSince;
        // The speed reaches its full value after a third of a second. After FlightSeconds the bird
        // stays undrawn until the player is far from its home, and then reappears there.
        if (flown < FlightSeconds)
            bird.Place += (Ahead(bird.Facing) + new Vector3(0, 0.75f, 0)) * (FlightSpeed * MathF.Min(1, flown * 3) * Time.Delta);
        else if (playerToHome > ComesBack) (bird.FliesSince, bird.Place) = (-1, bird.Home);
    }

    public override void Draw(SceneDrawing drawing)
    {
        var look = new MeshLook { Outline = 0.6f };
        foreach (var bird in birds)
        {
            var flown = bird.FliesSince < 0 ? 0 : Time.Now - bird.FliesSince;
            if (flown >= FlightSeconds) continue;
            var peck = MathF.Max(0, MathF.Sin((Time.Now - bird.PecksAt) * 6)) * (flown > 0 || Time.Now < bird.PecksAt ? 0 : 40);
            var hop = bird.WalkFor > 0 ? MathF.Abs(MathF.Sin(Time.Now * 18)) * 0.02f : 0;
            var place = Matrix4x4.CreateRotationX(float.DegreesToRadians(peck - (flown > 0 ? 25 : 0)))
                * Matrix4x4.CreateRotationY(float.DegreesToRadians(bird.Facing))
                * Matrix4x4.CreateTranslation(bird.Place + new Vector3(0, 0.11f + hop, 0));
            drawing.Add(body, place, look);
            var flap = flown > 0 ? MathF.Sin(Time.Now * 42) * 60 : -72;
            // The left wing is turned, not mirrored: at rest the angles are -72 and 72 + 180 = 252
            // degrees, which both point down and outwards.
            for (var side = -1; side <= 1; side += 2)
                drawing.Add(wing, Matrix4x4.CreateRotationZ(float.DegreesToRadians(flap * side + (side < 0 ? 180 : 0)))
                    * Matrix4x4.CreateTranslation(shoulder with { X = shoulder.X * side }) * place, look);
        }
    }

    float Any(float most) => (random.NextSingle() * 2 - 1) * most;

    /// <summary>
    /// Gives degrees, with 0 along z and 90 along x. Ahead is the inverse.
    /// </summary>
    static float Heading(Vector3 way) => float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));

    static Vector3 Ahead(float facing)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(facing));
        return new(sin, 0, cos);
    }
}
