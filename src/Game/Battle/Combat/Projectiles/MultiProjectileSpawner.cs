namespace Game;

/// <summary>A shot that becomes many shots as soon as it is fired: all around, upwards, or in a fan towards the target.</summary>
[AddOn]
public sealed class MultiProjectileSpawner : WeaponDamageEntity
{
    public enum SpawnMode
    {
        World360Spread = 0,
        VerticalSphereCap = 1,
        HorizontalSpread = 2,
    }

    const float Reach = 10;

    public Template<BasicProjectile>? projectile;

    /// <summary>The template of each shot if <see cref="projectile"/> is null.</summary>
    public Template<WeaponDamageEntity>? weaponDamageEntity;

    public SpawnMode spawnMode;
    public int count = 8;
    public float heightOffset;

    /// <summary>Multiplies the damage of each <see cref="projectile"/>, but not of a <see cref="weaponDamageEntity"/>.</summary>
    public float damageMultiplier = 1;
    public float spreadAngle = 180;

    /// <summary>The greatest angle between a shot and the vertical, for <see cref="SpawnMode.VerticalSphereCap"/>.</summary>
    public float sphereAngle = 90;

    /// <summary>The smallest angle between a shot and the vertical, for <see cref="SpawnMode.VerticalSphereCap"/>.</summary>
    public float minAngle;

    Vector3 aimed;

    Vector3 AimPoint => attackModule != null && owner.attackTarget.Exists() ? attackModule.GetAimTarget(owner.attackTarget) : aimed;

    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        base.Setup(owner, weapon, aimPosition, bulletIndex);
        aimed = aimPosition;
        Spawn();
    }

    public void Spawn()
    {
        var origin = Object.Position + Vector3.UnitY * heightOffset;
        for (var i = 0; i < count; i++)
        {
            var target = origin + GetWay(i);
            if (projectile != null)
                ObjectPool.Show(projectile, origin).Get<BasicProjectile>()!.Setup(owner, weapon.GenerateHit().damage * damageMultiplier, target);
            else if (weaponDamageEntity != null)
                ObjectPool.Show(weaponDamageEntity, origin).Get<WeaponDamageEntity>()!.Setup(owner, weapon, target, 0);
        }
        Object.Active = false;
    }

    Vector3 GetWay(int number) => spawnMode switch
    {
        SpawnMode.World360Spread => Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(360f / count * number)) * Reach,
        SpawnMode.VerticalSphereCap => Vector3.UnitY.RandomDirectionInCone(minAngle, sphereAngle),
        _ => Vector3.Transform(Object.Position.To(AimPoint), Rotations.Yaw(GetFanAngle(number))) * Reach,
    };

    float GetFanAngle(int number) => count > 1 ? float.Lerp(-spreadAngle / 2, spreadAngle / 2, number / (count - 1f)) : 0;
}
