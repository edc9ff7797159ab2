namespace Game;

/// <summary>
/// The small act with which a director introduces himself. It takes real time: the world stands nearly still meanwhile.
/// </summary>
[AddOn]
public sealed class Entrance : Component
{
    /// <summary>The clip of poses that he goes through.</summary>
    public string act = "Bow";

    public float seconds = 2.2f;

    /// <summary>How often he spins in the first half of it.</summary>
    public float turns;

    /// <summary>What is heard and seen of it.</summary>
    public List<Moment> moments = [];

    SceneObject body = null!;
    Figure? figure;
    Animator? animator;
    float age = -1;
    int nextMoment;

    public struct Moment
    {
        /// <summary>A share of the act.</summary>
        public float at;
        public SoundEffect? sound;
        public Template? effect;
    }

    /// <summary>He begins as soon as he stands.</summary>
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
        if (share == 1) End();
    }

    protected override void Disabled() => End();

    void Show(Moment moment)
    {
        moment.sound?.Play(1);
        if (moment.effect != null) ObjectPool.Show(moment.effect, Object.Position);
    }

    void End()
    {
        if (age < 0) return;
        body.LocalRotation = Quaternion.Identity;
        if (figure.Exists()) figure.Animator = animator;
        age = -1;
    }
}
