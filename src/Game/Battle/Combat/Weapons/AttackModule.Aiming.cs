namespace Game;

/// <summary>Chooses the point that a fighter aims at. Without a provider, the <see cref="AttackModule"/> chooses it.</summary>
public interface IAimPositionProvider
{
    bool CanAim();

    Vector3 CalculateAimPosition();
}

public sealed partial class AttackModule
{
    const float NoLead = 0.01f;
    const string WeaponBone = "Weapon_Bone";

    /// <summary>How far to aim ahead of a moving target: 0 aims at the target itself, 1 at the point where the bullet will meet it.</summary>
    public float aimAhead;

    public IAimPositionProvider? aimPositionProvider;

    Vector3 aimPosition;

    public Vector3 GetAimPosition() => aimPosition;

    public Vector3 GetAimTarget(Actor actor) =>
        Data.aimTarget == AimTarget.Root ? actor.Object.Position : actor.targetPoint.Position;

    public void UpdateAim()
    {
        if (!target.Exists()) return;
        if (aimPositionProvider?.CanAim() ?? CanAim())
            aimPosition = aimPositionProvider?.CalculateAimPosition() ?? CalculateAimPosition();
    }

    public bool CanAim() => Data.aimType switch
    {
        AimType.LockOnStartAim => state is State.None or State.PreCooldown,
        AimType.LockOnFinishAim => state is State.None or State.Aiming or State.Cooldown,
        AimType.LockBeforeShot => state is State.None or State.Cooldown
            || state == State.Aiming && timer < Data.aimTime * Data.lockOnAimTimePercent,
        _ => true,
    };

    public Vector3 CalculateAimPosition()
    {
        var aimed = GetAimTarget(target!);
        if (aimAhead <= NoLead) return aimed;
        var walk = target!.GetVelocity();
        var way = aimed - Owner.targetPoint.Position;
        var speed = Item.GetProjectileSpeed();
        var a = walk.LengthSquared() - speed * speed;
        var b = 2 * Vector3.Dot(walk, way);
        var root = b * b - 4 * a * way.LengthSquared();
        // The target is at least as fast as the bullet, so they may never meet.
        if (a == 0 || root < 0) return aimed;
        var middle = -b / (2 * a);
        var distance = MathF.Sqrt(root) / (2 * a);
        var time = middle - distance > middle + distance && middle + distance > 0 ? middle + distance : middle - distance;
        return float.IsFinite(time) ? Vector3.Lerp(aimed, aimed + walk * time, Math.Clamp(aimAhead, 0, 1)) : aimed;
    }

    public SceneObject? GetWeaponAttachmentTransform() => Object.FindDeep(WeaponBone);

    /// <summary>Puts the model of the current weapon into the fighter's hands. A fighter that already holds this model keeps it.</summary>
    /// <param name="force">true creates the model again even if the fighter already holds it</param>
    public void CheckSpawnWeapon(bool force)
    {
        weaponData = weaponInfo?.weapon?.GetWeaponData();
        var model = weaponData?.GetWeaponTemplate(Item.rarity, weaponDetail);
        var isAnother = weapon.Exists() && (force || weapon.template == null || weapon.template != model);
        if (isAnother)
        {
            weapon!.PutAway();
            weapon = null;
        }
        if (weapon.Exists() || model == null) return;
        var hand = GetWeaponAttachmentTransform();
        weapon = model.Create(hand ?? Object).Get<Weapon>()!;
        // A machine has no hands. Its weapon only tells where the shots begin.
        if (hand == null) weapon.Get<WeaponEffects>()!.model?.Destroy();
        weapon.template = model;
        weapon.data = weaponData;
        weapon.Setup();
        if (isAnother) weapon.TakeOut();
        OnWeaponChanged?.Invoke();
    }
}
