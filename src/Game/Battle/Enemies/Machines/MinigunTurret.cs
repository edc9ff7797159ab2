namespace Game;

/// <summary>A turret whose barrels spin up before it fires.</summary>
public sealed class MinigunTurret : ShootingTurret
{
    /// <summary>How fast the barrels turn while the turret fires, in degrees a second.</summary>
    public float barrelRotationSpeed = 1080;

    /// <summary>A flash at the end of the barrels. It appears with the first shot of each clip, and when the turret starts to reload.</summary>
    public Template? hotBarrelFX;

    SceneObject barrel = null!, spawnPoint = null!;
    bool hotBarrelPending = true;

    public override SceneObject GetBulletSpawnTransform(int shotIndex) => spawnPoint;

    protected override void Created()
    {
        base.Created();
        barrel = machine.Part("barrel");
        spawnPoint = machine.EndOf(barrel);
    }

    protected override void Started()
    {
        base.Started();
        var module = attackModule!;
        module.CanShootAfterReload += () => attackTarget.Exists();
        module.OnStartReloading += _ =>
        {
            ShowHotBarrel();
            hotBarrelPending = true;
        };
        module.OnFire += () =>
        {
            if (hotBarrelPending) ShowHotBarrel();
            hotBarrelPending = false;
        };
        module.OnStopReloading += () =>
        {
            if (!attackTarget.Exists() || CanSeeTarget(attackTarget, weapon!.range)) return;
            module.SetTarget(null);
            attackTarget = null;
        };
    }

    protected override void Work(AttackModule module)
    {
        var speed = module.state switch
        {
            AttackModule.State.Cooldown => module.GetReloadProgress().RemapClamped(0, 0.5f, barrelRotationSpeed, 0),
            AttackModule.State.Shooting => barrelRotationSpeed,
            AttackModule.State.Aiming => barrelRotationSpeed * module.GetTimer() / weapon!.aimTime,
            _ => 0,
        };
        barrel.LocalRotation *= Rotations.About(Vector3.UnitZ, -speed * Time.Delta);
    }

    void ShowHotBarrel()
    {
        if (hotBarrelFX != null) ObjectPool.Show(hotBarrelFX, spawnPoint.Position, spawnPoint.Rotation);
    }
}
