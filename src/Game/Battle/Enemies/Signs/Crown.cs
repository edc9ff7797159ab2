/*
 * Hangs a crown and a row of signs over an enemy and moves them late in the frame. Created builds
 * the crown switched off, Started adds one sign per affix, and Rise shows it: at once, or when
 * EnemyArrival calls it after the enemy has climbed out. LateFrame then works out height, spin,
 * size and transparency. Death swaps the crown for a pooled RollingRing.
 */
namespace Game;

/// <summary>
/// The crown that rotates above a miniboss, with the signs of the miniboss's traits. It rotates faster before a special attack.
/// It becomes transparent while it hides the agent from the camera.
/// </summary>
public sealed class Crown : Component
{
    const float Above = 0.42f, TurnSpeed = 40, Bobbing = 0.03f;
    const float ExtraSpin = 14, ExtraSize = 0.35f;
    const float RiseTime = 0.55f, RiseTurns = 2;
    const float SignSize = 0.26f, SignGap = 0.3f;
    const float RollSize = 2, RollSpeed = 5;
    const float Transparency = 0.8f, Radius = 0.75f;

    public float headHeight = 1.9f;

    /// <summary>How high the crown floats above the ground, in metres.</summary>
    public float Height => (headHeight + Above) * Object.Scale.Y;

    readonly List<SceneObject> signs = [];
    readonly List<MeshVisual> parts = [];
    SceneObject crown = null!;
    Enemy enemy = null!;
    SceneObject body = null!;
    Figure? figure;
    float risen, turned, excitement, faded;
    bool rises;

    protected override void Created()
    {
        enemy = Get<Enemy>()!;
        body = Object.Find("Visual")!;
        crown = GameModels.Build("Crown");
        (crown.Parent, crown.Active) = (Object, false);
        crown.Wake();
        enemy.OnDied += Fall;
    }

    protected override void Started()
    {
        foreach (var trait in Get<Miniboss>()?.GetConfig().affixes ?? [])
        {
            var sign = GameModels.Build($"Trait_{trait}");
            (sign.Parent, sign.LocalScale) = (crown, new(SignSize));
            signs.Add(sign.Wake());
        }
        figure = GetInChildren<Figure>();
        // Collected after the signs are attached, so that they fade too. The crown is still
        // switched off here, hence inactiveToo.
        parts.AddRange(crown.AllInChildren<MeshVisual>(inactiveToo: true));
        if (Get<EnemyArrival>() == null) Rise();
    }

    /// <summary>
    /// A dead enemy gets no crown: both flags become false, and LateFrame does nothing.
    /// </summary>
    public void Rise() => rises = crown.Active = enemy.alive;

    bool PreparesSpecial()
    {
        foreach (var component in Object.Components)
            if (component is SpecialActiveBase { Phase: SpecialPhase.Preparing }) return true;
        return false;
    }

    protected override void LateFrame()
    {
        if (!rises || !crown.Active) return;
        risen = MathF.Min(risen + Time.PlayDelta / RiseTime, 1);
        // OutBack overshoots 1 before it settles, so the crown springs slightly past its height
        // and size.
        var way = Ease.OutBack.Evaluate(risen);
        // In a leap, the neck may rise above the place where the hat usually ends.
        var neck = figure == null ? 0 : Object.InverseTransformPoint(figure.Bone(BodyBone.Head).Position).Y;
        crown.LocalPosition = body.LocalPosition with { Y = way * (MathF.Max(headHeight, neck) + Above) + Bobbing * MathF.Sin(Time.Now * 2) };
        // Moves a part of the remaining way towards 1 or 0. The cap at 1 keeps a long frame from
        // overshooting. At full excitement the crown turns 40 * 15 = 600 degrees a second.
        excitement += ((PreparesSpecial() ? 1 : 0) - excitement) * Math.Min(1, 3 * Time.Delta);
        turned += TurnSpeed * (1 + ExtraSpin * excitement) * Time.Delta;
        crown.LocalScale = new((0.4f + 0.6f * way) * (1 + ExtraSize * excitement));
        // The extra angle runs from 720 degrees down to 0 while the crown rises, so it joins the
        // steady turning without a jump.
        crown.LocalRotation = Rotations.Yaw(turned + (1 - risen) * RiseTurns * 360);
        var eye = CameraController.Eye;
        for (var i = 0; i < signs.Count; i++)
        {
            // The signs are children of the crown, so they are placed in the world after it has
            // moved; otherwise they would circle with it. Three signs stand at -0.3, 0 and 0.3
            // metres along the camera's right, times the scale.
            signs[i].Position = crown.Position + eye.Right * ((i - (signs.Count - 1) / 2f) * SignGap * Object.Scale.X);
            signs[i].Rotation = eye.Rotation * Rotations.Yaw(180);
        }
        SeeThroughBody.Fade(ref faded, SeeThroughBody.HidesAgent(crown.Position, Radius * Object.Scale.X));
        foreach (var part in parts) part.Look.SeenThrough = Transparency * faded;
    }

    void Fall()
    {
        // A crown that has not risen leaves no ring behind.
        if (!crown.Active) return;
        crown.Active = false;
        var way = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(RandomSource.Value * 360));
        ObjectPool.Show(RollingRing.Template, crown.Position).Get<RollingRing>()!
            .Roll(way * RollSpeed, ground: Object.Position.Y, size: Object.Scale.Y * RollSize);
    }
}
