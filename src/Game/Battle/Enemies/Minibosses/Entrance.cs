namespace Game;

/// <summary>A short act that introduces a miniboss. It ignores slow motion, because the game's time is slow then.</summary>
[AddOn]
public sealed class Entrance : Component
{
    /// <summary>The name of the clip that the miniboss's figure plays.</summary>
    public string act = "Bow";

    public float seconds = 2.2f;
    public float turns;

    /// <summary>The distance that the miniboss rolls to its place, in metres, if there is enough room. 0 if it does not roll.</summary>
    public float rollsIn;

    public List<Moment> moments = [];

    const float RollShare = 0.45f;
    const float WobbleStrength = 0.16f, Wobbles = 3;
    const float DegreesPerMetre = 55, BallRadius = 1.1f, ShinHeight = 0.5f;

    SceneObject body = null!;
    Figure? figure;
    Animator? animator;
    float age = -1;
    int nextMoment;

    /// <summary>The side from which the miniboss rolls in, seen from its place.</summary>
    Vector3 rollsFrom;
    float rollDistance;

    public struct Moment
    {
        /// <summary>When the sound and the effect begin: 0 is the start of the act, 1 its end.</summary>
        public float at;
        public SoundEffect? sound;
        public Template? effect;
    }

    public void Play()
    {
        body = Object.Find("Visual")!;
        figure = GetInChildren<Figure>();
        animator = figure?.Animator;
        (age, nextMoment) = (0, 0);
        if (rollsIn == 0) return;
        rollsFrom = ((Vector3[])[-Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitX]).MaxBy(FindRoom);
        rollDistance = FindRoom(rollsFrom);
    }

    /// <summary>Returns how far the miniboss can roll from this side without coming through a wall.</summary>
    float FindRoom(Vector3 side) =>
        Physics.CastRay(Object.Position + Vector3.UnitY * ShinHeight, Vector3.Transform(side, Object.Rotation), rollsIn + BallRadius, out var wall,
            Layers.EnvironmentMask, triggers: false) ? MathF.Max(0, wall.Distance - BallRadius) : rollsIn;

    protected override void Frame()
    {
        if (age < 0 || Get<EnemyArrival>() is { HasStood: false }) return;
        age += Time.PlayDelta;
        var share = Math.Clamp(age / seconds, 0, 1);
        for (; nextMoment < moments.Count && moments[nextMoment].at <= share; nextMoment++) Show(moments[nextMoment]);
        if (figure.Exists()) (figure.Animator, figure.Clip, figure.ClipShare) = (null, act, share);
        body.LocalRotation = Rotations.Yaw(turns * 360 * Ease.OutQuad.Evaluate(Math.Min(share * 2, 1)));
        if (rollsIn > 0) RollIn(share);
        if (share == 1) End();
    }

    protected override void Disabled() => End();

    void RollIn(float share)
    {
        var left = rollDistance * (1 - Ease.OutQuad.Evaluate(Math.Min(share / RollShare, 1)));
        body.LocalPosition = rollsFrom * left / Object.Scale.X;
        body.Children[0].LocalRotation = Rotations.About(Vector3.Cross(Vector3.UnitY, rollsFrom), left * DegreesPerMetre);
        var since = MathF.Max(0, share - RollShare) / (1 - RollShare);
        var low = WobbleStrength * MathF.Sin(since * Wobbles * MathF.Tau) * (1 - since);
        body.LocalScale = new(1 + low / 2, 1 - low, 1 + low / 2);
    }

    void Show(Moment moment)
    {
        moment.sound?.Play(1);
        if (moment.effect != null) ObjectPool.Show(moment.effect, Object.Position);
    }

    void End()
    {
        if (age < 0) return;
        body.LocalRotation = Quaternion.Identity;
        body.LocalPosition = Vector3.Zero;
        body.LocalScale = Vector3.One;
        if (figure.Exists()) figure.Animator = animator;
        age = -1;
    }
}
