namespace Game;

/// <summary>
/// The crown that rotates above a miniboss, with the signs of the miniboss's traits. It rotates faster before a special attack.
/// Crown and miniboss become transparent while they hide the agent from the camera.
/// </summary>
public sealed class Crown : Component
{
    const float Above = 0.42f, TurnSpeed = 40, Bobbing = 0.03f;
    const float ExtraSpin = 14, ExtraSize = 0.35f;
    const float RiseTime = 0.55f, RiseTurns = 2;
    const float SignSize = 0.26f, SignGap = 0.3f;
    const float RollSize = 2, RollSpeed = 5;
    const float CrownTransparency = 0.8f;
    const float MinibossTransparency = 0.5f;
    const float FadeSeconds = 0.2f;
    const float CrownRadius = 0.75f;
    const float MinibossRadius = 0.62f;
    const float AgentMiddle = 0.9f, MinibossMiddle = 1.25f;

    public float headHeight = 1.9f;

    /// <summary>How high the crown floats above the ground, in metres.</summary>
    public float Height => (headHeight + Above) * Object.Scale.Y;

    readonly List<SceneObject> signs = [];
    readonly List<MeshVisual> parts = [];
    SceneObject crown = null!;
    Enemy enemy = null!;
    SceneObject body = null!;
    Figure? figure;
    float risen, turned, excitement, crownFaded, minibossFaded;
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
        parts.AddRange(crown.AllInChildren<MeshVisual>(inactiveToo: true));
        if (Get<EnemyArrival>() == null) Rise();
    }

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
        risen = MathF.Min(risen + Time.RealDelta / RiseTime, 1);
        var way = Ease.OutBack.Evaluate(risen);
        // In a leap, the neck may rise above the place where the hat usually ends.
        var neck = figure == null ? 0 : Object.InverseTransformPoint(figure.Bone(BodyBone.Head).Position).Y;
        crown.LocalPosition = body.LocalPosition with { Y = way * (MathF.Max(headHeight, neck) + Above) + Bobbing * MathF.Sin(Time.Now * 2) };
        excitement += ((PreparesSpecial() ? 1 : 0) - excitement) * Math.Min(1, 3 * Time.Delta);
        turned += TurnSpeed * (1 + ExtraSpin * excitement) * Time.Delta;
        crown.LocalScale = new((0.4f + 0.6f * way) * (1 + ExtraSize * excitement));
        crown.LocalRotation = Rotations.Yaw(turned + (1 - risen) * RiseTurns * 360);
        var eye = CameraController.Eye;
        for (var i = 0; i < signs.Count; i++)
        {
            signs[i].Position = crown.Position + eye.Right * ((i - (signs.Count - 1) / 2f) * SignGap * Object.Scale.X);
            signs[i].Rotation = eye.Rotation * Rotations.Yaw(180);
        }
        Fade(ref crownFaded, HidesAgent(eye.Position, crown.Position, CrownRadius));
        foreach (var part in parts) part.Look.SeenThrough = CrownTransparency * crownFaded;
        if (figure == null) return;
        Fade(ref minibossFaded, HidesAgent(eye.Position, Object.TransformPoint(new(0, MinibossMiddle, 0)), MinibossRadius));
        figure.Look.SeenThrough = MinibossTransparency * minibossFaded;
    }

    static void Fade(ref float faded, bool hides) => faded = Math.Clamp(faded + (hides ? 1 : -1) * Time.RealDelta / FadeSeconds, 0, 1);

    bool HidesAgent(Vector3 eye, Vector3 middle, float radius)
    {
        if (SceneReferences.Player is not { } player) return false;
        var (way, there) = (player.Object.Position + new Vector3(0, AgentMiddle, 0) - eye, middle - eye);
        var share = Vector3.Dot(there, way) / way.LengthSquared();
        return share < 1 && Vector3.Distance(there, way * share) < radius * Object.Scale.X;
    }

    void Fall()
    {
        if (figure != null) figure.Look.SeenThrough = 0;
        if (!crown.Active) return;
        crown.Active = false;
        var way = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(RandomSource.Value * 360));
        ObjectPool.Show(RollingRing.Template, crown.Position).Get<RollingRing>()!
            .Roll(way * RollSpeed, ground: Object.Position.Y, size: Object.Scale.Y * RollSize);
    }
}
