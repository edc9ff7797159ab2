/*
 * Speeds the soldier up for the active phase, during which Process steers and turns it while
 * FixedStep deals damage at fixed intervals. OnSetActive saves the owner's speeds before it
 * multiplies them, and SlowDown puts them back. Both OnRecover and Finish call SlowDown, so the
 * owner is restored whether or not the spin reaches its recovery. The flag isFast makes sure that
 * each speed-up is undone once.
 */
namespace Game;

/// <summary>A special attack: the soldier spins while it chases its target, and hurts all opponents that come close.</summary>
public sealed class SpecialSpin : SpecialActiveBase
{
    const float TurnSpeed = 1080;
    const float FadeIn = 0.5f, FadeOut = 0.3f;

    public float speedMultiplier = 2, accelerationMultiplier = 2;
    public float damageRadius = 1;

    /// <summary>Every <see cref="triggerInterval"/> seconds, a blow deals the weapon's damage times <see cref="damageMultiplier"/>.</summary>
    public float triggerInterval = 0.1f, damageMultiplier = 0.1f;

    public SoundEffect? loopSfx;

    AudioSource? loopSource;
    float damageTimer, savedRunSpeed, savedAcceleration;
    bool isFast;

    public SpecialSpin() => (distanceLimits, preparePose, actPose) = (new(2, 8), "SpecialOpen", "SpecialWhirl");

    protected override void Created()
    {
        prepareSpecialSfx ??= Sounds.Find("Whirr");
        loopSfx ??= Sounds.Find("WhirrLoop");
        base.Created();
    }

    protected override void OnPrepare()
    {
        base.OnPrepare();
        signs.ShowCircle(Object.Position, damageRadius, prepareDuration, follows: true);
    }

    protected override void OnSetActive()
    {
        savedRunSpeed = owner.runSpeed;
        savedAcceleration = owner.acceleration;
        isFast = true;
        owner.runSpeed *= speedMultiplier;
        owner.acceleration *= accelerationMultiplier;
        signs.Hide();
        signs.ShowCircle(Object.Position, damageRadius, 0, follows: true);
        // Without a playing source there is nothing to fade in, and loopSource keeps its value.
        // The speeds are already changed by then.
        if (loopSfx?.Play(1) is not { } source) return;
        loopSource = source;
        Tween.Value(this, 0, source.Volume, FadeIn, volume => source.Volume = volume);
    }

    public override void Process()
    {
        base.Process();
        if (phase != SpecialPhase.Active) return;
        owner.DoChase();
        animator.Object.LocalRotation *= Rotations.Yaw(TurnSpeed * Time.Delta);
        signs.Follow();
    }

    protected override void FixedStep()
    {
        if (!IsActing) return;
        damageTimer += Time.Delta;
        if (damageTimer < triggerInterval) return;
        // Subtracting the interval keeps the remainder: a timer at 0.11 goes on from 0.01, so the
        // average rate does not depend on the step length.
        damageTimer -= triggerInterval;
        foreach (var actor in FindVictims(owner.targetPoint.Position, damageRadius))
        {
            actor.Hit(GenerateHit(actor, damageMultiplier));
            SceneReferences.Sounds.spinBatHit?.Play(1);
        }
    }

    protected override void OnRecover()
    {
        base.OnRecover();
        SlowDown();
    }

    public override void Finish()
    {
        SlowDown();
        base.Finish();
    }

    void SlowDown()
    {
        // Before the first activation the saved speeds are 0, and restoring them would leave the
        // owner unable to run. After a recovery, a second restore would overwrite later changes to
        // its speeds.
        if (!isFast) return;
        owner.runSpeed = savedRunSpeed;
        owner.acceleration = savedAcceleration;
        isFast = false;
        owner.StopMoving();
        animator.Object.LocalRotation = Quaternion.Identity;
        // The fade starts from the current volume, and loopSource stays set until it ends, so that
        // Disabled can still cut the sound short.
        if (loopSource is { } source) Tween.Value(this, source.Volume, 0, FadeOut, volume => source.Volume = volume).Then(StopSound);
    }

    protected override void Disabled() => StopSound();

    void StopSound()
    {
        loopSource?.Stop();
        loopSource = null;
    }
}
