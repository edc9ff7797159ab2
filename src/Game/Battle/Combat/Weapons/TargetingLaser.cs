/*
 * Draws a weapon's aiming beam while the attack module above it is in its aiming state and the
 * owner is alive. LateFrame works out visibility, lock and direction in each frame, and Probe
 * casts a ray at intervals to find how far the beam reaches. Draw only reads these results, and
 * IsWarning is true while the red lines are visible.
 */
namespace Game;

/// <summary>Shows where a weapon aims: with a thin yellow line at first, and with two red lines when the aim is locked.</summary>
public sealed class TargetingLaser : Visual
{
    const float Reach = 30;
    const float AimingProbeInterval = 0.15f, LockedProbeInterval = 0.05f;

    const float Turning = 25;

    const float ThinWidth = 0.035f, LockedWidth = 0.06f, LockedGap = 0.07f;

    static readonly Color yellowInner = new(1, 0.882f, 0.345f), redInner = new(1, 0.2588f, 0.2274f);

    public float laserAimDelay = 1;

    /// <summary>Multiplies the time until the red lines appear.</summary>
    public float firingTransitionMultiplier = 1;

    AttackModule? attackModule;
    Vector3 direction;
    float aimStartTime, probedDistance = Reach, nextProbe;
    bool isAiming, isShown, hitsTarget, lockedOn;

    public bool IsWarning => isShown && lockedOn;

    protected override void Created() => attackModule = GetInParents<AttackModule>();

    protected override void LateFrame()
    {
        if (attackModule is not { Owner.alive: true, state: AttackModule.State.Aiming, weaponData: { } data })
        {
            isAiming = isShown = false;
            return;
        }
        // A next probe time of 0 forces a probe in the first frame of each aim, so the beam
        // doesn't start with the length of the last one.
        if (!isAiming) (isAiming, aimStartTime, nextProbe) = (true, Time.Now, 0);
        // This delay runs on game time, but the lock below follows the module's timer, which
        // stands still while something pauses the module.
        isShown = Time.Now - aimStartTime > laserAimDelay;
        var wasLocked = lockedOn;
        // With an aim time of 2, a lock share of 0.5 and a multiplier of 1, the red lines are due
        // after 1 second.
        lockedOn = attackModule.GetTimer() >= data.aimTime * data.lockOnAimTimePercent * firingTransitionMultiplier;
        if (lockedOn && !wasLocked && isShown) Sounds.Find("Latch")?.PlayAt(Object.Position, 1);
        var towards = Object.Position.To(attackModule.GetAimPosition());
        // The first locked frame still takes the exact direction, and later ones ease towards it:
        // a frame of 0.02 seconds covers half of the rest.
        direction = lockedOn && wasLocked ? Vector3.Normalize(Vector3.Lerp(direction, towards, Math.Min(Time.Delta * Turning, 1))) : towards;
        if (Time.Now >= nextProbe) Probe();
    }

    public override void Draw(SceneDrawing drawing)
    {
        if (!isShown) return;
        // A beam that hits the target ends at the aim point, which is read in each frame, so its
        // length doesn't lag behind between probes.
        var length = hitsTarget ? Vector3.Distance(Object.Position, attackModule!.GetAimPosition()) : probedDistance;
        if (!lockedOn) DrawLine(drawing, Vector3.Zero, length, ThinWidth, yellowInner);
        else
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                DrawLine(drawing, Vector3.Cross(direction, Vector3.UnitY) * (side * LockedGap), length, LockedWidth, redInner);
    }

    void DrawLine(SceneDrawing drawing, Vector3 aside, float length, float width, Color color) => drawing.Add(new EffectMark
    {
        Kind = EffectKind.Beam, Position = Object.Position + aside, End = Object.Position + aside + direction * length, Size = width, Color = color,
        Cover = 0.8f,
    });

    void Probe()
    {
        nextProbe = Time.Now + (lockedOn ? LockedProbeInterval : AimingProbeInterval);
        var isHit = Physics.CastRay(Object.Position, direction, Reach, out var hit, Layers.EnvironmentMask | Layers.LAYER_HITBOX_MASK);
        probedDistance = isHit ? hit.Distance : Reach;
        if (isHit) hitsTarget = !lockedOn && hit.Collider.GetInParents<Actor>() == attackModule!.GetTargetActor();
    }
}
