namespace Game;

/// <summary>The performance with which a miniboss is introduced. It runs in real time, because the game's time is slow then.</summary>
[AddOn]
public sealed class Entrance : Component
{
    /// <summary>The clip that the miniboss plays.</summary>
    public string act = "Bow";

    public float seconds = 2.2f;

    /// <summary>How many times the miniboss spins around.</summary>
    public float turns;

    /// <summary>How many metres a ball-shaped miniboss rolls to its place.</summary>
    public float rollsIn;

    public List<Moment> moments = [];

    /// <summary>A ball-shaped miniboss rolls in for this share of the act.</summary>
    const float Rolls = 0.45f;

    /// <summary>How strongly and how many times a ball-shaped miniboss wobbles after it has rolled in.</summary>
    const float Sits = 0.16f, Pants = 3;

    /// <summary>How many degrees a ball-shaped miniboss turns for each metre.</summary>
    const float DegreesAMetre = 55;

    SceneObject body = null!;
    Figure? figure;
    Animator? animator;
    float age = -1;
    int nextMoment;

    public struct Moment
    {
        /// <summary>When this happens in the act: 0 is the start, 1 is the end.</summary>
        public float at;
        public SoundEffect? sound;
        public Template? effect;
    }

    /// <summary>Begins the act as soon as the miniboss has arrived in the stage.</summary>
    public void Play()
    {
        body = Object.Find("Visual")!;
        figure = GetInChildren<Figure>();
        animator = figure?.Animator;
        (age, nextMoment) = (0, 0);
    }

    protected override void Frame()
    {
        if (age < 0 || Get<EnemyArrival>() is { HasStood: false }) return;
        age += Time.RealDelta;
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
        var left = rollsIn * (1 - Ease.OutQuad.Evaluate(Math.Min(share / Rolls, 1)));
        body.LocalPosition = new(0, 0, -left);
        body.Children[0].LocalRotation = Rotations.About(Vector3.UnitX, -left * DegreesAMetre);
        var since = MathF.Max(0, share - Rolls) / (1 - Rolls);
        var low = Sits * MathF.Sin(since * Pants * MathF.Tau) * (1 - since);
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
