/*
 * Draws and animates the effects of several ultimates; nothing here deals damage or changes an
 * ultimate. The effects work from the time since a stored start, which Enabled usually sets, so a
 * reused object begins afresh when it is switched on again. DashLegs instead keeps a start time
 * for each leg that UltimateDash adds. The dash effects use Time.PlayNow, while the pool, the ring
 * and the scarves use Time.Now. ScarfShell and StuckLetter also look among their parents for an
 * UltimateAbsorb.
 */
namespace Game;

/// <summary>Draws a ray of light along each straight part of a dash.</summary>
public sealed class DashLegs : Visual
{
    const float Lasts = 1.1f, Height = 0.75f, Width = 0.34f;

    public Color color = SignalColors.Agency;

    readonly List<(Vector3 From, Vector3 To, float Born)> legs = [];

    public void Add(Vector3 from, Vector3 to) => legs.Add((from, to, Time.PlayNow));

    protected override void Frame() => legs.RemoveAll(static leg => Time.PlayNow - leg.Born > Lasts);

    public override void Draw(SceneDrawing drawing)
    {
        foreach (var (from, to, born) in legs)
        {
            // Runs from 1 to 0, and its square makes the ray fade quickly at first: after 0.55 s
            // left is 0.5 and the alpha is 0.25, while the beam still has 70% of its width.
            var left = 1 - (Time.PlayNow - born) / Lasts;
            var paint = color.WithAlpha(left * left);
            var up = Vector3.UnitY * Height;
            drawing.Add(new EffectMark
            {
                Kind = EffectKind.Beam, Position = from + up, End = to + up, Size = Width * (0.4f + 0.6f * left), Color = paint, Cover = 0.7f,
            });
            drawing.AddRibbon([new(from, Width * 1.6f, paint.WithAlpha(0.3f * left)), new(to, Width * 1.6f, paint.WithAlpha(0.3f * left))]);
            drawing.AddLight(Vector3.Lerp(from, to, 0.5f) + up, 3 * left, color);
        }
    }
}

/// <summary>A bright copy of the agent.</summary>
public sealed class AfterImage : Component
{
    const float Shrinks = 0.6f, Smallest = 0.05f;

    /// <summary>How long the copy is visible; slow motion does not lengthen this time. With 0 it does not disappear by itself.</summary>
    public float seconds = 0.9f;
    public Color color = SignalColors.Agency;
    public string pose = "AimOneHanded";

    Figure? figure;
    float born;

    protected override void Enabled()
    {
        born = Time.PlayNow;
        if (SceneReferences.Player is not { } player) return;
        // Built the first time that the copy is enabled with a player present, then reused.
        // Without a player nothing is built, and the next enabling tries again.
        figure ??= BuildFigure(player.GetActiveAgent().GetSkinData()!.look);
        Object.Rotation = player.visual.Rotation;
        // The last run may have left the scale at 0. UltimateDash sets its own small scale after
        // it switches the copy on, so this line doesn't undo it.
        Object.LocalScale = Vector3.One;
    }

    protected override void Frame()
    {
        if (seconds <= 0) return;
        var age = (Time.PlayNow - born) / seconds;
        // The copy keeps its full size for 60% of its life, then shrinks: at 80% the scale is
        // 0.525, just before the end it is about 0.05, and after that 0.
        Object.LocalScale = new(age < 1 ? age.RemapClamped(Shrinks, 1, 1, Smallest) : 0);
    }

    Figure BuildFigure(string look)
    {
        var body = new SceneObject("Light") { Parent = Object };
        var made = body.Add<Figure>();
        People.Dress(made, look);
        made.Clip = pose;
        made.Look.Flash = color.WithAlpha(0.72f);
        made.Look.Glow = 0.55f;
        made.Look.Outline = 0;
        made.Look.CastsShadow = false;
        body.Wake();
        return made;
    }
}

/// <summary>A bubbling pool. The scale of the scene object sets the pool's radius in metres.</summary>
public sealed class SpillLook : Visual
{
    const int Bubbles = 46;
    const float Appears = 0.25f, RisesAtLast = 0.12f, Golden = 2.39996f, EndRadius = 10;

    public Color color = Color.Hex("#7DFFB3");
    public Color deep = Color.Hex("#1FBF8A");

    public float seconds = 5;

    float born;

    protected override void Enabled()
    {
        base.Enabled();
        born = Time.Now;
        After(seconds, () => Object.Active = false);
    }

    public override void Draw(SceneDrawing drawing)
    {
        var age = (Time.Now - born) / seconds;
        var seen = Math.Clamp((Time.Now - born) / Appears, 0, 1);
        var (middle, radius) = (Object.Position.WithY(0), Object.Scale.X);
        void OnGround(EffectKind kind, float size, Color paint) =>
            drawing.Add(new EffectMark { Kind = kind, Position = middle, Size = size, Color = paint, Seed = 0.3f });

        // An effect looks a little smaller than its size. So these sizes are a little larger than the pool's radius.
        OnGround(EffectKind.Puddle, radius * 1.36f, deep.WithAlpha(0.55f * seen));
        OnGround(EffectKind.Puddle, radius * 1.2f, color.WithAlpha(0.3f * seen));
        OnGround(EffectKind.GroundLight, radius * 1.1f, color * (0.07f * seen));
        OnGround(EffectKind.Circle, radius * 1.02f, color.WithAlpha(0.8f * seen));
        // Shows how far the pool will spread.
        OnGround(EffectKind.Circle, EndRadius, Color.White.WithAlpha(0.3f * seen));

        // Stays 0 until the last 12% of the pool's life, which is 0.6 s out of 5 s, then climbs to
        // 1.
        var atLast = age.RemapClamped(1 - RisesAtLast, 1, 0, 1);
        for (var i = 0; i < Bubbles; i++)
        {
            // The square root spreads the bubbles evenly over the area instead of crowding them in
            // the middle. Each bubble is turned by Golden radians, about 137.5 degrees, from the
            // one before, so they form no spokes.
            var away = radius * MathF.Sqrt((i + 0.5f) / Bubbles) * 0.95f;
            var (sin, cos) = MathF.SinCos(i * Golden);
            var life = (Time.Now * (0.7f + i % 5 * 0.13f) + i * 0.37f) % 1;
            // Max lets the final rise take over from the looped one without a drop. At the end the
            // bubbles hang at 0.8, 1.2 or 1.6 m.
            var height = Math.Max(life * 0.35f, atLast * (0.8f + i % 3 * 0.4f));
            // The sine is 0 at both ends of a bubble's life, which hides the jump from the top
            // back to the ground.
            var size = (0.07f + i % 4 * 0.035f) * (atLast > 0 ? 1.5f : MathF.Sin(life * MathF.PI));
            drawing.Add(new EffectMark
            {
                Kind = EffectKind.Halo, Position = middle + new Vector3(sin * away, height, cos * away), Size = size,
                Color = color.WithAlpha(0.9f * seen), Cover = 0.3f,
            });
        }
        drawing.AddLight(middle + Vector3.UnitY, radius, color * 0.2f);
    }
}

/// <summary>The spreading ring of <see cref="UltimateFreezeNova"/>.</summary>
public sealed class FrontLook : Visual
{
    const float FadesWithin = 0.35f;

    /// <summary>How far and how fast the ring spreads. These values must equal the ultimate's <c>range</c> and <c>propagationSpeed</c>.</summary>
    public float range = 10, speed = 10;
    public Color color = Color.Hex("#E2F8FF");

    float born;

    protected override void Enabled()
    {
        base.Enabled();
        born = Time.Now;
        // With the default values the ring spreads for 1 s and fades for 0.35 s, so the object is
        // switched off at 1.35 s, when left in Draw reaches 0.
        After(range / speed + FadesWithin, () => Object.Active = false);
    }

    public override void Draw(SceneDrawing drawing)
    {
        var radius = Math.Min((Time.Now - born) * speed, range);
        var left = (Time.Now - born - range / speed).RemapClamped(0, FadesWithin, 1, 0);
        var middle = Object.Position.WithY(0);
        void Ring(EffectKind kind, float size, Color paint, float cover = 0) =>
            drawing.Add(new EffectMark { Kind = kind, Position = middle, Size = size, Color = paint, Cover = cover, Seed = 0.7f });

        Ring(EffectKind.Stain, radius * 1.05f, color.WithAlpha(0.16f * left));
        Ring(EffectKind.Wave, radius * 1.12f, color.WithAlpha(0.5f * left), cover: 0.6f);
        Ring(EffectKind.Circle, radius, Color.White.WithAlpha(left));
        for (var i = 0; i < 40; i++)
        {
            // Adding born turns the circle of sparks differently for each ring. It is constant
            // while one ring spreads, so the sparks fly straight outwards.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 40 + born);
            drawing.Add(new EffectMark
            {
                Kind = EffectKind.Glow, Position = middle + new Vector3(sin * radius, 0.15f + i % 4 * 0.16f, cos * radius),
                Size = 0.09f + i % 3 * 0.05f, Color = color.WithAlpha(left), Cover = 0.6f,
            });
        }
        drawing.AddLight(middle + Vector3.UnitY, radius + 2, color * (0.15f * left));
    }
}

/// <summary>Scarves that whirl round the agent. Absorbed damage makes them brighter.</summary>
public sealed class ScarfShell : Visual
{
    const int Turns = 3, Points = 20;
    const float Radius = 1.05f, Height = 1, TurnsPerSecond = 1.7f, Appears = 0.2f;

    /// <summary>
    /// Refilled for each scarf, so AddRibbon must have taken the points before the next scarf
    /// overwrites them.
    /// </summary>
    readonly RibbonPoint[] ribbon = new RibbonPoint[Points];
    UltimateAbsorb? source;
    float born;

    protected override void Created() => source = GetInParents<UltimateAbsorb>();

    protected override void Enabled()
    {
        base.Enabled();
        born = Time.Now;
    }

    public override void Draw(SceneDrawing drawing)
    {
        var full = source?.Absorbed ?? 0;
        var grown = Ease.OutBack.Evaluate(Math.Clamp((Time.Now - born) / Appears, 0, 1));
        var middle = Object.Position + Vector3.UnitY * Height;
        var paint = Color.Lerp(SignalColors.Agency, Color.White, full * 0.6f);
        for (var turn = 0; turn < Turns; turn++)
        {
            var start = (Time.Now * TurnsPerSecond + turn / (float)Turns) * MathF.Tau;
            for (var i = 0; i < Points; i++)
            {
                var (sin, cos) = MathF.SinCos(start + i * MathF.Tau / Points);
                // The value stays between -0.72 and 0.72, so the square root below never gets a
                // negative number. The points lie on a sphere: at 0.72, the horizontal share is
                // about 0.69.
                var rise = MathF.Sin(i * MathF.Tau / Points + turn * 2.1f) * 0.72f;
                var around = MathF.Sqrt(1 - rise * rise) * Radius * grown;
                var strength = MathF.Sin((i + 0.5f) * MathF.PI / Points);
                ribbon[i] = new(middle + new Vector3(sin * around, rise * Radius * grown, cos * around), 0.13f * strength,
                    paint.WithAlpha(0.95f * strength));
            }
            drawing.AddRibbon(ribbon);
        }
        drawing.Add(new EffectMark { Kind = EffectKind.Halo, Position = middle, Size = Radius * 1.3f * grown,
            Color = paint.WithAlpha(0.45f + 0.5f * full) });
        drawing.Add(new EffectMark { Kind = EffectKind.Glow, Position = middle, Size = Radius * 1.6f * grown,
            Color = paint * (0.14f + 0.3f * full) });
        drawing.AddLight(middle, 3 + 3 * full, paint);
    }
}

/// <summary>An envelope that circles the agent. One appears for each hit that <see cref="UltimateAbsorb"/> absorbs.</summary>
public sealed class StuckLetter : Component
{
    const float Away = 1.1f, Height = 1, FlyOffSpeed = 16, FlyOffSeconds = 0.6f;

    UltimateAbsorb? shell;
    /// <summary>
    /// The turn is in degrees. Enabled derives turn and rise from the frame number, so letters from
    /// different frames spread out: frame 10 gives 50 degrees and a rise of -0.3, which puts the
    /// letter 0.76 m up.
    /// </summary>
    float turn, rise, released;

    protected override void Enabled()
    {
        shell = null;
        released = 0;
        (turn, rise) = (Time.FrameCount * 77 % 360, Time.FrameCount * 31 % 100 / 100f - 0.4f);
        Object.LocalScale = Vector3.Zero;
        Object.ScaleTo(1, 0.2f).With(Ease.OutBack);
    }

    protected override void Frame()
    {
        // Looked up here and not in Enabled, because the parent may be set only after the object
        // is switched on.
        shell ??= GetInParents<UltimateAbsorb>();
        turn += 200 * Time.Delta;
        // Counts up once the ultimate is no longer active, or if none is found. The letter then
        // flies outwards, and is 10.7 m away after 0.6 s, when it is switched off.
        if (shell is not { active: true }) released += Time.Delta;
        var outward = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(turn));
        Object.LocalPosition = outward * (Away + FlyOffSpeed * released) + Vector3.UnitY * (Height + rise * 0.8f);
        Object.LocalRotation = Rotations.Yaw(turn);
        if (released > FlyOffSeconds) Object.Active = false;
    }
}
