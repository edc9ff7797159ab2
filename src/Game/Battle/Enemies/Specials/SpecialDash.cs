/*
 * Carries out a charge in which the soldier rushes past its target and damages whoever it comes
 * near. OnPrepare fixes the whole dash as one vector, marks it and resets the progress;
 * OnSetActive resets the bookkeeping for obstacles. FixedStep then deals damage, compares the last
 * movement with the one it asked for, and requests the next. Too much lost ground leads to Finish,
 * which may set off an explosion while the phase is still Active.
 */
namespace Game;

/// <summary>A special attack: the soldier runs in a straight line through the target. Before that, a mark on the ground shows the way.</summary>
public sealed class SpecialDash : SpecialActiveBase
{
    const float MostHeightDifference = 0.5f, MostAngle = 10;
    const float LeastCheckedStepSqr = 0.001f;

    /// <summary>When the damage begins and ends, as shares of the dash's duration.</summary>
    public Vector2 damageInterval = new(0, 1);

    public float dashSpeed = 10;
    public float overshootDistance = 1;

    public float damageRadius = 1;
    public float damageMultiplier = 1;

    /// <summary>The dash ends when obstacles have held the soldier back by this many metres in total.</summary>
    public float errorBeforeStopping = 0.5f;

    public Ease ease = Ease.OutQuad;
    public float animationSpeedMultiplier = 1;
    public float pushForce;

    /// <summary>Whether the soldier causes an explosion if the dash ends early, for example at an obstacle.</summary>
    public bool stopExplosion;
    public Template? stopFX;
    public float stopDamageRadius = 3;
    public SoundEffect? stopExplosionSfx;

    /// <summary>
    /// Limits each actor to one hit per dash. It is emptied again before the explosion, which may
    /// therefore hit the same actors once more.
    /// </summary>
    readonly List<Actor> hitActors = [];
    Walker walker = null!;
    Body body = null!;
    Vector3 dashVector, lastStep, lastPosition;
    float dashProgress, blockedDistance;

    public SpecialDash() => (lookAtTarget, preparePose, actPose) = (false, "SpecialCrouch", "SpecialCharge");

    protected override void Created()
    {
        prepareSpecialSfx ??= Sounds.Find("Scrape");
        activateSfx ??= Sounds.Find("Whoosh");
        base.Created();
        (walker, body) = (Get<Walker>()!, Get<Body>()!);
    }

    public override bool ShouldActivate()
    {
        if (!base.ShouldActivate()) return false;
        var way = owner.attackTarget!.Object.Position - owner.Object.Position;
        return MathF.Abs(way.Y) <= MostHeightDifference && owner.GetForwardDir().AngleTo(way) <= MostAngle;
    }

    protected override void OnPrepare()
    {
        base.OnPrepare();
        hitActors.Clear();
        dashProgress = 0;
        var way = owner.attackTarget!.Object.Position - Object.Position;
        // With the target 4 m away and an overshoot of 1 m, the vector is 5 m long and the dash
        // takes 5 / 10 = 0.5 s.
        dashVector = way + Vector3.Normalize(way) * overshootDistance;
        duration = dashVector.Length() / dashSpeed;
        LookAt(Object.Position + dashVector);
        animator.SetFloat(ActSpeed, animationSpeedMultiplier);
        signs.ShowRun(dashVector.Length(), damageRadius, prepareDuration);
    }

    protected override void OnSetActive()
    {
        // A zero step keeps the first FixedStep from counting lost ground, as no movement has been
        // requested yet.
        lastStep = Vector3.Zero;
        lastPosition = body.Position;
        blockedDistance = 0;
        walker.PassesOthers = true;
    }

    protected override void OnRecover()
    {
        base.OnRecover();
        walker.PassesOthers = false;
    }

    protected override void FixedStep()
    {
        if (!IsActing) return;
        if (dashProgress >= damageInterval.X && dashProgress <= damageInterval.Y) DamageAround(damageRadius);
        if (dashProgress >= 1) return;
        var place = body.Position;
        if (lastStep.LengthSquared() > LeastCheckedStepSqr)
        {
            // The part of the last step that the body did not cover. Sideways shifts count too,
            // but differences in height do not.
            var missing = place - lastPosition - lastStep;
            blockedDistance += MathF.Abs(missing.X) + MathF.Abs(missing.Z);
        }
        if (blockedDistance >= errorBeforeStopping)
        {
            Finish();
            return;
        }
        // Differences of eased values add up to exactly dashVector, and Math.Min keeps the last
        // step from going beyond it. With OutQuad, going from 0 to 0.1 covers 19% of the way.
        var next = dashProgress + Time.Delta / duration;
        lastStep = dashVector * (ease.Evaluate(Math.Min(next, 1)) - ease.Evaluate(dashProgress));
        (lastPosition, dashProgress) = (place, next);
        walker.Move(lastStep);
    }

    public override void Finish()
    {
        ExplodeIfInterrupted();
        // FixedStep can call Finish straight from the dash, before any recovery, so the flag is
        // cleared here too.
        walker.PassesOthers = false;
        base.Finish();
    }

    void ExplodeIfInterrupted()
    {
        if (phase != SpecialPhase.Active || !stopExplosion) return;
        hitActors.Clear();
        DamageAround(stopDamageRadius);
        if (stopFX != null) ObjectPool.Show(stopFX, Object.Position, scale: stopDamageRadius);
        stopExplosionSfx?.PlayAt(Object.Position, 1);
    }

    void DamageAround(float radius)
    {
        foreach (var actor in FindVictims(owner.targetPoint.Position, radius))
        {
            if (hitActors.Contains(actor)) continue;
            hitActors.Add(actor);
            var hit = GenerateHit(actor, damageMultiplier);
            // The push is level and is not rescaled, so a steeper hit pushes less.
            if (pushForce > 0) hit.pushForce = (hit.direction with { Y = 0 }) * pushForce;
            actor.Hit(hit);
        }
    }
}
