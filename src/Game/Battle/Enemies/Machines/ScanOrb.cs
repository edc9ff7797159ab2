/*
 * Shows an expanding dome around a turret and tells the turret when the player comes inside it.
 * Setup resets the state for another use and measures the walls once; Frame then ages the bubble,
 * ends it and runs the touch test, while Draw builds the outline from the same age and Radius. The
 * turret answers a touch through OnHitPlayer, which blocks further reports until the next Setup.
 */
namespace Game;

/// <summary>A growing bubble, with which an <see cref="OrbTurret"/> finds the agent.</summary>
public sealed class ScanOrb : Visual
{
    const int Rays = 48, Ribs = 6, RibPoints = 9;
    const float LineWidth = 0.09f, RibWidth = 0.03f, OwnerFade = 0.5f;
    const float FadesFrom = 0.8f;

    public float range = 10, growSpeed = 5;

    /// <summary>After this share of its life, the bubble no longer finds the agent.</summary>
    public float dontTriggerAfterDuration = 0.95f;

    public Color color = Color.Hex("#FF6A5A");

    readonly float[] wallDistances = new float[Rays];
    readonly RibbonPoint[] edge = new RibbonPoint[Rays], rib = new RibbonPoint[RibPoints];
    OrbTurret? owner;
    float age, ownerDiedAt;
    bool hitPlayer, isOverPlayer;

    float Lifetime => range / growSpeed;

    /// <summary>
    /// Growth starts slowly and speeds up, because the share of life is squared. With range 10 and
    /// growSpeed 5 the life is 2 seconds, and after 1 second the radius is 10 * 0.25 = 2.5.
    /// </summary>
    float Radius => range * Ease.InQuad.Evaluate(Math.Clamp(age / Lifetime, 0, 1));

    public void Setup(OrbTurret turret)
    {
        owner = turret;
        age = 0;
        // MaxValue means that the owner has not died, so the early end in Frame can't be reached
        // and the second factor in Draw stays 1.
        ownerDiedAt = float.MaxValue;
        hitPlayer = false;
        isOverPlayer = false;
        Object.Position = turret.Object.Position;
        var from = turret.targetPoint.Position;
        for (var i = 0; i < Rays; i++)
            wallDistances[i] = Physics.CastRay(from, Way(i), range, out var wall, Layers.EnvironmentMask, triggers: false) ? wall.Distance : range;
    }

    /// <summary>The turret calls this when the bubble has found the agent. Each bubble finds the agent only once.</summary>
    public void OnHitPlayer() => hitPlayer = true;

    protected override void Frame()
    {
        age += Time.Delta;
        // Stores the age at death only once; otherwise the half second of fading would start again
        // in each frame.
        if (owner is { alive: false } && ownerDiedAt == float.MaxValue) ownerDiedAt = age;
        if (age >= Lifetime || age >= ownerDiedAt + OwnerFade)
        {
            Object.Active = false;
            return;
        }
        if (SceneReferences.Player is not { } player || owner is not { alive: true }) return;
        var isOver = Vector3.Distance(player.Object.Position, Object.Position) <= Radius;
        // Reports only the step from outside to inside, so a player who stays in the bubble is not
        // reported in each frame.
        if (isOver && !isOverPlayer && !hitPlayer && age / Lifetime <= dontTriggerAfterDuration) owner.OnPlayerTouchedOrb(this);
        isOverPlayer = isOver;
    }

    public override void Draw(SceneDrawing drawing)
    {
        // The first factor fades the last fifth of the life: at 90% it is 0.1 / 0.2 = 0.5. The
        // second fades the bubble after its owner's death.
        var left = Math.Min((1 - age / Lifetime) / (1 - FadesFrom), 1) * Math.Clamp(1 - (age - ownerDiedAt) / OwnerFade, 0, 1);
        var (place, radius, paint) = (Object.Position + new Vector3(0, 0.05f, 0), Radius, color.WithAlpha(left));
        for (var i = 0; i < Rays; i++) edge[i] = new(place + Way(i) * Math.Min(radius, wallDistances[i]), LineWidth, paint);
        drawing.AddRibbon(edge, isClosed: true);
        for (var i = 0; i < Ribs; i++)
        {
            var (ray, points) = (i * Rays / Ribs, 0);
            for (var k = 0; k < RibPoints; k++)
            {
                // k runs from the rim on the ground (outward 1, up 0) to the top (outward 0, up
                // 1).
                var (up, outward) = MathF.SinCos(k * MathF.PI / 2 / (RibPoints - 1));
                // Points beyond the wall are left out. Since outward only shrinks, the points that
                // remain form one unbroken piece up to the top.
                if (outward * radius <= wallDistances[ray])
                    rib[points++] = new(place + Way(ray) * (outward * radius) + Vector3.UnitY * (up * radius * 0.6f), RibWidth,
                        paint.WithAlpha(left * 0.5f));
            }
            // Passes only the filled part, as the rest of the shared array still holds points of
            // earlier ribs.
            drawing.AddRibbon(rib.AsSpan(0, points));
        }
    }

    static Vector3 Way(int ray)
    {
        var (sin, cos) = MathF.SinCos(ray * MathF.Tau / Rays);
        return new(sin, 0, cos);
    }
}
