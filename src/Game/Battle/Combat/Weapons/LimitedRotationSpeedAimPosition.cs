/*
 * Stands between the attack module and its own aim calculation: it registers itself as the
 * module's aim provider, asks the module for the ideal point, and lets the stored aim only swing
 * towards it while the current state is limited.
 */
namespace Game;

/// <summary>Limits how fast a heavy weapon turns while it aims or shoots.</summary>
[AddOn]
public sealed class LimitedRotationSpeedAimPosition : Component, IAimPositionProvider
{
    const float MostReachChange = 10;

    public float degreesPerSecond = 10;
    public bool limitedDuringShoot = true;
    public bool limitedDuringAim;

    AttackModule attackModule = null!;
    Vector3 currentAimPosition;

    protected override void Created()
    {
        attackModule = Get<AttackModule>()!;
        attackModule.aimPositionProvider = this;
    }

    public bool CanAim() => attackModule.CanAim();

    public Vector3 CalculateAimPosition()
    {
        var goal = attackModule.CalculateAimPosition();
        // In an unlimited state the aim jumps to the goal, which also gives the next limited swing
        // its starting point.
        if (!IsLimited()) return currentAimPosition = goal;
        var origin = attackModule.Owner.targetPoint;
        // Both points are taken relative to the owner's target point, so the aim swings around it.
        // At 10 degrees per second, a frame of 0.1 seconds allows 1 degree.
        var turned = origin.InverseTransformPoint(currentAimPosition).SwingTowards(origin.InverseTransformPoint(goal),
            degreesPerSecond * Time.Delta, MostReachChange);
        return currentAimPosition = origin.TransformPoint(turned);
    }

    bool IsLimited() => attackModule.state switch
    {
        AttackModule.State.Shooting => limitedDuringShoot,
        AttackModule.State.Aiming => limitedDuringAim,
        _ => false,
    };
}
