namespace Game;

/// <summary>The visible body of a machine. A turret has a part named "top", which turns and carries the barrels.</summary>
public sealed class Machine : Component
{
    public const string Top = "top", Lid = "lid";

    const float RattleTime = 0.15f, RattleStrength = 0.03f, JerkPercent = 8, JerkTime = 0.18f;
    const float Tilt = 15, TiltTime = 0.12f, FallsApartAfter = 0.2f;
    const float PiecesStay = 3.8f, RingSpeed = 3.2f;
    const float BurstSpeed = 4;

    /// <summary>How many degrees the body rolls for each metre that the machine moves. It is 0 for machines that are not balls.</summary>
    public float rollFactor;
    public bool fallsApart = true;

    SceneObject body = null!;
    Actor actor = null!;

    /// <summary>The parts of the body, also after it has fallen apart.</summary>
    Drawable[] parts = [];

    /// <summary>The parts of the body and of its traits that become transparent together.</summary>
    readonly List<MeshVisual> fading = [];

    /// <summary>0 while the parts are as usual, 1 when they are as transparent as possible.</summary>
    float faded;

    public Bounds Bounds { get; private set; }

    /// <summary>The parts of a destroyed machine.</summary>
    public IEnumerable<SceneObject> Wreck => actor.alive ? [] : parts.Select(static part => part.Object);

    /// <summary>Builds the body from the named model, and gives elites a bright rim. Call this before the machine wakes.</summary>
    public void Build(string look, bool isElite)
    {
        var model = GameModels.Get(look);
        body = GameModels.Build(model);
        Bounds = model.Parts.Where(static part => part.Value.TriangleCount > 0)
            .Select(part => Bounds.Of(part.Value).Transform(Matrix4x4.CreateTranslation(part.Key == Model.Body ? default : model.Point(part.Key))))
            .Aggregate(static (one, other) => one.With(other));
        if (body.Find(Top) is { } top)
            foreach (var part in body.Children.Where(static part => part.Name is not (Top or Lid)).ToArray())
            {
                var place = part.LocalPosition - top.LocalPosition;
                (part.Parent, part.LocalPosition) = (top, place);
            }
        parts = [.. body.AllInChildren<Drawable>()];
        if (isElite)
            foreach (var part in parts) part.Look.Rim = SignalColors.Elite;
        // A ball has its origin in the middle. Raising the ball keeps its lower half above the ground.
        (body.Parent, body.LocalPosition) = (new SceneObject("Visual") { Parent = Object }, new(0, MathF.Max(0, -Bounds.Lowest.Y), 0));
    }

    public SceneObject Part(string name) => body.FindDeep(name) ?? throw new KeyNotFoundException($"{Object.Name} has no part {name}.");

    /// <summary>Adds a muzzle at the front end of a part. Shots start at the returned object.</summary>
    public SceneObject EndOf(SceneObject part)
    {
        var reach = part.Get<Drawable>()?.Mesh is { } mesh ? mesh.Highest.Z : 0;
        var end = new SceneObject("Muzzle") { Parent = part, LocalPosition = new(0, 0, reach) };
        return end.Wake();
    }

    protected override void Created()
    {
        actor = Get<Actor>()!;
        actor.OnHit += Actor_OnHit;
        actor.OnDied += Actor_OnDied;
    }

    protected override void Frame()
    {
        if (rollFactor == 0 || !actor.alive) return;
        var velocity = actor.GetVelocity();
        if (velocity.LengthSquared() > 0.01f)
            body.Rotation = Rotations.About(Vector3.Cross(Vector3.UnitY, velocity), velocity.Length() * rollFactor * Time.Delta) * body.Rotation;
    }

    protected override void LateFrame()
    {
        var before = faded;
        SeeThroughBody.Fade(ref faded, HidesAgent());
        if (faded == before) return;
        if (before == 0) SeeThroughBody.FindParts(Object, fading);
        foreach (var part in fading) part.Look.SeenThrough = SeeThroughBody.Transparency * faded;
    }

    bool HidesAgent()
    {
        foreach (var part in parts)
        {
            if (part.Mesh is not { } mesh) continue;
            var box = Bounds.Of(mesh);
            var width = MathF.Min(MathF.Min(box.Size.X, box.Size.Y), box.Size.Z) * part.Object.Scale.X;
            if (SeeThroughBody.HidesAgent(part.Object.TransformPoint(box.Center), width / 2)) return true;
        }
        return false;
    }

    void Actor_OnHit(HitInfo hit)
    {
        if (!actor.alive) return;
        Tween.Complete(this);
        body.ShakePlace(new(RattleStrength, 0, RattleStrength), RattleTime, swingsPerSecond: 60).OwnedBy(this);
        if (body.Find(Top) is { } top) top.PunchScale(new(0, JerkPercent / 100, 0), JerkTime).OwnedBy(this);
    }

    void Actor_OnDied()
    {
        if (!fallsApart) return;
        Tween.Complete(this);
        var side = RandomSource.Value > 0.5f ? Tilt : -Tilt;
        body.TurnLocalTo(new(0, 0, side), TiltTime).With(Ease.OutQuad);
        ObjectPool.Show(RollingRing.Template, Object.Position + Vector3.UnitY).Get<RollingRing>()!
            .Roll(Vector3.Transform(new(0, 0, RingSpeed), Rotations.Yaw(RandomSource.Value * 360)), ground: Object.Position.Y, size: Object.Scale.Y);
        After(FallsApartAfter, FallApart);
    }

    void FallApart()
    {
        foreach (var part in body.AllInChildren<Drawable>())
            if (part.Object != body) part.Object.SetParent(body.Parent, keepPlace: true);
        (Get<ObjectExploder>() ?? Object.Add<ObjectExploder>()).Explode(Vector3.UnitY * BurstSpeed);
        After(PiecesStay, () =>
        {
            // The signs of a miniboss's traits are pieces, too.
            foreach (var part in Object.Children) part.Active = false;
        });
    }
}
