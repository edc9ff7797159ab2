namespace Game;

/// <summary>Aims beside the target, at an angle that changes while the clip empties.</summary>
public abstract class TurnedAimPosition : Component, IAimPositionProvider
{
    /// <summary>Degrees between the first and the last shot.</summary>
    public float angle = 90;

    protected AttackModule attackModule = null!;

    Vector3 lastAimTarget;

    protected override void Created()
    {
        // A weapon that no fighter holds has no attack module.
        if (GetInParents<AttackModule>() is not { } module) return;
        attackModule = module;
        attackModule.aimPositionProvider = this;
    }

    protected override void Destroyed()
    {
        if (attackModule?.aimPositionProvider == this) attackModule.aimPositionProvider = null;
    }

    protected int ClipSize => attackModule.weaponInfo!.weapon!.GetClipSize();

    /// <summary>The shots that are left in the clip. An empty clip counts as full, because it is filled before the next shot.</summary>
    protected int ShotsLeft => attackModule.weaponInfo!.ammo is > 0 and var ammo ? ammo : ClipSize;

    public bool CanAim() => true;

    public Vector3 CalculateAimPosition()
    {
        if (attackModule.CanAim() && attackModule.GetTargetActor() is { } target)
            lastAimTarget = attackModule.GetAimTarget(target);
        var holder = attackModule.Object;
        return holder.TransformPoint(Vector3.Transform(holder.InverseTransformPoint(lastAimTarget), Rotations.Yaw(GetTurn())));
    }

    /// <summary>Returns the angle from the target to the aim, in degrees. It is positive to the right and negative to the left.</summary>
    protected abstract float GetTurn();
}

/// <summary>Moves the aim evenly from the right of the target to its left while the clip empties.</summary>
[AddOn]
public sealed class SpreadAimPosition : TurnedAimPosition
{
    protected override float GetTurn() => GetAmmoProgress().Lerp(-angle / 2, angle / 2);

    /// <summary>1 at the first shot of a clip, 0 at the last.</summary>
    public float GetAmmoProgress() => ClipSize < 2 ? 0.5f : (ShotsLeft - 1) / (ClipSize - 1f);
}

/// <summary>Spreads the last three shots of a clip: one to the left of the target, one at the target, one to the right.</summary>
[AddOn]
public sealed class FixedAngleAimPosition : TurnedAimPosition
{
    protected override float GetTurn() => GetFixedAngle(ShotsLeft);

    public float GetFixedAngle(int ammo) => ammo switch
    {
        3 => -angle / 2,
        1 => angle / 2,
        _ => 0,
    };
}
