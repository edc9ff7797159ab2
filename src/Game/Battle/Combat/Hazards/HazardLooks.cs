/*
 * Draws hazards as particles, ground patches and rays. A Hazard creates its HazardLooks once,
 * calls Begin in each Setup, and calls End when it is destroyed but not at once. A GroundPatch
 * notes when it appeared and when it began to fade, and Draw derives size and opacity from these
 * times. HazardRay and BeamLight have no start or end of their own: at each draw, they read the
 * current end point from the component they found in Created.
 */
namespace Game;

/// <summary>Starts and ends the visible parts of a hazard.</summary>
public sealed class HazardLooks(SceneObject root)
{
    /// <summary>
    /// The rates are noted before Begin scales them, so a second Begin multiplies the first rate
    /// again and not the last result: a rate of 10 at scale 2 gives 20 each time.
    /// </summary>
    readonly (Particles Cloud, float Rate)[] clouds =
        [.. root.AllInChildren<Particles>(inactiveToo: true).Select(cloud => (cloud, cloud.RateFactor))];
    readonly List<GroundPatch> patches = root.AllInChildren<GroundPatch>(inactiveToo: true);

    public void Begin(float scale, float growTime = 0)
    {
        foreach (var (cloud, rate) in clouds)
        {
            cloud.RateFactor = rate * scale;
            cloud.Play();
        }
        foreach (var patch in patches) patch.Appear(growTime);
    }

    public void End()
    {
        foreach (var (cloud, _) in clouds) cloud.Stop();
        foreach (var patch in patches) patch.Fade();
    }
}

/// <summary>A puddle, scorched earth or frost. Its edge shows where the damage ends.</summary>
public sealed class GroundPatch : Visual
{
    const float AppearTime = 0.25f, FadeTime = 0.6f;

    public EffectKind kind = EffectKind.Puddle;
    public Color color = SignalColors.Puddle;
    public Color edge = SignalColors.Puddle;

    public float glow = 0.2f;

    CountedHazard? hazard;
    /// <summary>
    /// Appear sets fading to the largest float, which keeps the patch at full opacity and IsSeen
    /// true until Fade puts in the current time.
    /// </summary>
    float begun, fading;
    float growTime = AppearTime;

    public bool IsSeen => Time.Now < fading + FadeTime;

    /// <summary>
    /// Growth takes at least 0.25 seconds, which also keeps Draw from dividing by 0.
    /// </summary>
    public void Appear(float seconds) => (begun, growTime, fading) = (Time.Now, MathF.Max(seconds, AppearTime), float.MaxValue);

    public void Fade() => fading = Time.Now;

    protected override void Created() => hazard = GetInParents<CountedHazard>();

    public override void Draw(SceneDrawing drawing)
    {
        // Halfway through the fade, 0.3 seconds after Fade, this is 1 - 0.3 / 0.6 = 0.5.
        var seen = 1 - Math.Clamp((Time.Now - fading) / FadeTime, 0, 1);
        if (seen <= 0) return;
        var age = Math.Clamp((Time.Now - begun) / growTime, 0, 1);
        // Slow growth is linear, like the harmful radius of a DamagingZone, so that the edge keeps
        // pace with the damage. Short growth shoots a little past the full size and settles back.
        var size = Object.Scale.X * (growTime > AppearTime ? age : Ease.OutBack.Evaluate(age));
        var ground = Object.Position;
        void Mark(EffectKind shape, float width, Color paint) => drawing.Add(new EffectMark
        {
            Kind = shape, Position = ground, Size = width, Color = paint.WithAlpha(paint.A * seen), Seed = ground.X * 0.37f + ground.Z * 0.61f,
        });
        if (glow > 0) Mark(EffectKind.GroundLight, size * 1.5f, edge * glow);
        Mark(kind, size * 1.3f, color);
        // Before the first tick, a danger mark at the final size takes the place of the two rings.
        // With a first delay of 0.5 seconds, it is filled to 0.4 after 0.2 seconds. A patch with
        // no CountedHazard above it goes straight to the rings.
        if (hazard is { Warning: < 1 and var warning })
        {
            drawing.Add(new EffectMark { Kind = EffectKind.Danger, Position = ground, Size = Object.Scale.X, Color = SignalColors.Danger,
                Value = warning });
            return;
        }
        Mark(EffectKind.Circle, size * 1.025f, Theme.Ink);
        Mark(EffectKind.Circle, size, edge);
    }
}

/// <summary>Shows a <see cref="DamagingLine"/> as a ray over a marked lane.</summary>
public sealed class HazardRay : Visual
{
    public Color color = SignalColors.Danger;

    /// <summary>Half the width of the ray.</summary>
    public float width = 0.2f;

    DamagingLine? line;

    protected override void Created() => line = GetInParents<DamagingLine>();

    public override void Draw(SceneDrawing drawing)
    {
        // While the strip grows or shrinks, its length can be close to 0, where start and end
        // would coincide.
        if (line == null || line.GetCurrentLength() < 0.05f) return;
        var (start, end) = (Object.Position, line.GetEndPoint());
        // The lane takes its half width from the damaging strip and so marks the harmful area. The
        // ray's own width affects nothing but its looks.
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.Lane, Position = start with { Y = 0 }, End = end with { Y = 0 }, Size = line.width, Color = color, Value = line.Warning,
        });
        // The ray waits until the warning is full. Once the hazard has ended, Warning is 1 as
        // well, so the ray stays visible while the strip shrinks.
        if (line.Warning < 1) return;
        drawing.Add(new EffectMark { Kind = EffectKind.Beam, Position = start, End = end, Size = width, Color = color, Cover = 0.8f });
    }
}

/// <summary>Draws the bolt of a <see cref="LightningRenderer"/> as a ray of light.</summary>
public sealed class BeamLight : Visual
{
    public Color color = SignalColors.Danger;

    /// <summary>Half the width of the ray.</summary>
    public float width = 0.22f;

    LightningRenderer? ray;

    protected override void Created() => ray = Get<LightningRenderer>();

    public override void Draw(SceneDrawing drawing)
    {
        if (ray == null) return;
        var end = ray.endPoint;
        drawing.Add(new EffectMark { Kind = EffectKind.Beam, Position = Object.Position, End = end, Size = width, Color = color, Cover = 0.8f });
        // The glow lies at height 0 under the bolt's end, however high the ray itself runs.
        drawing.Add(new EffectMark { Kind = EffectKind.GroundLight, Position = end with { Y = 0 }, Size = 1.2f, Color = color * 0.6f });
    }
}
