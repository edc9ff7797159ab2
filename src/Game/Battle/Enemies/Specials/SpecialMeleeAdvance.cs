/*
 * Drives a series of melee blows from the progress of the animation clip, so that movement and
 * damage keep its rhythm. SpecialUpdate only steers, by turning the soldier along the path to its
 * target; FixedStep moves it straight ahead at the curve's speed and calls Strike when the clip
 * passes a blow's moment. wayLeft is measured in OnPrepare and reduced by each step, and the mark
 * on the ground follows it.
 */
namespace Game;

/// <summary>The soldier advances and strikes at set moments of the animation clip.</summary>
public sealed class SpecialMeleeAdvance : SpecialActiveBase
{
    public sealed class DamageEntry
    {
        /// <summary>The moment of the strike in the animation clip: 0 is the clip's start, and 1 its end.</summary>
        public float time;

        public Template? fx;
    }

    public float animationSpeedMultiplier = 1;

    public float moveSpeed = 7;

    /// <summary>The speed at each moment of the clip, as a share of <see cref="moveSpeed"/>.</summary>
    public Curve speedCurve =
        new(new(0, 0), new(0.12f, 0.15f), new(0.25f, 0.9f), new(0.36f, 0.1f), new(0.52f, 0.9f), new(0.62f, 0.1f), new(0.8f, 0.9f), new(0.9f, 0));

    /// <summary>
    /// Each blow comes shortly after a peak of speedCurve (0.25, 0.52 and 0.8), so change the two
    /// together.
    /// </summary>
    public DamageEntry[] damageTiming = [new() { time = 0.28f }, new() { time = 0.55f }, new() { time = 0.83f }];
    public float damageMultiplier = 1;
    public float damageRadius = 1;

    /// <summary>In degrees a second.</summary>
    public float rotationSpeed = 20;
    public Vector3 localDamagePosition = new(0, 1, 1.1f);

    public float pushForce = 2, ragdollPushForce = 10;

    readonly WalkPath path = new();
    Walker walker = null!;
    float lastAnimationTime, wayLeft;

    public SpecialMeleeAdvance() => (distanceLimits, duration, actPose) = (new(2, 8), 1.5f, "SpecialFlurry");

    protected override void Created()
    {
        prepareSpecialSfx ??= Sounds.Find("Drums");
        base.Created();
        walker = Get<Walker>()!;
    }

    protected override void OnPrepare()
    {
        base.OnPrepare();
        animator.SetFloat(ActSpeed, animationSpeedMultiplier / duration);
        wayLeft = MeasureWay();
        signs.ShowRun(wayLeft, damageRadius, prepareDuration, ahead: localDamagePosition.Z * Object.Scale.Z);
    }

    protected override void OnSetActive() => lastAnimationTime = 0;

    public override void SpecialUpdate()
    {
        base.SpecialUpdate();
        if (phase != SpecialPhase.Active || !owner.attackTarget.Exists()) return;
        var goal = owner.attackTarget.Object.Position;
        // Aiming at the path's next corner leads the soldier round obstacles. The turn is slow, at
        // most 30 degrees in 1.5 s, so a target can step aside.
        LookAt(walker.FindPath(goal, path) && path.Corners.Count > 1 ? path.Corners[1] : goal, rotationSpeed * Time.Delta);
        signs.FollowRun(wayLeft);
    }

    protected override void FixedStep()
    {
        if (!IsActing) return;
        var time = animator.NormalizedTime() % 1;
        var step = moveSpeed * Time.Delta * speedCurve.At(time);
        walker.Move(owner.Object.Forward * step);
        wayLeft = Math.Max(wayLeft - step, 0);
        // A blow falls if the clip has passed its time since the last step: going from 0.27 to
        // 0.29 triggers the one at 0.28, once. A blow at 0 would never fall, because the start
        // counts as passed.
        foreach (var blow in damageTiming)
            if (lastAnimationTime < blow.time && blow.time <= time) Strike(blow);
        lastAnimationTime = time;
    }

    void Strike(DamageEntry blow)
    {
        var (place, ahead) = (Object.TransformPoint(localDamagePosition), owner.Object.Forward);
        foreach (var actor in FindVictims(place, damageRadius))
        {
            var hit = GenerateHit(actor, damageMultiplier);
            hit.damageKind = DamageKind.Melee;
            hit.pushForce = ahead * pushForce;
            hit.ragdollPushForce = ahead * ragdollPushForce;
            actor.Hit(hit);
        }
        Module.weaponData!.shotSound?.PlayAt(place, 1);
        if (blow.fx != null) ObjectPool.Show(blow.fx, place);
    }

    float MeasureWay()
    {
        // Averages the curve at the middles of 20 equal parts, for one run through it in the whole
        // duration. An average of 0.5 would give 0.5 * 7 * 1.5 = 5.25 m.
        const int parts = 20;
        return Enumerable.Range(0, parts).Sum(part => speedCurve.At((part + 0.5f) / parts)) / parts * moveSpeed * duration;
    }
}
