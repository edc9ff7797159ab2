namespace Game;

public sealed partial class AttackModule
{
    /// <summary>The time between the two shots of a double shot, as a share of the weapon's shot interval.</summary>
    const float DoubleShotDelay = 0.25f;
    const int MostShells = 30;
    const float ShellSpeed = 3;
    const float ShellSpin = 2;
    const float LeastBulletSpeed = 0.9f;
    const float MostBulletSpeed = 1.1f;
    const float TargetRadius = 0.5f;

    /// <summary>Returns a speed for one bullet. It is random, so that the bullets of one shot don't all hit at once.</summary>
    /// <param name="fired">the weapon that fired the bullet; the fighter may hold another one now</param>
    public float GetVariedBulletSpeed(ItemWeapon fired) => fired.GetProjectileSpeed() * RandomSource.Range(LeastBulletSpeed, MostBulletSpeed)
        * (Owner is Player && UltimatePierce.IsActiveAndAutomatic(fired.GetWeaponData()!) ? UltimatePierce.GetProjectileSpeedMultiplier() : 1);

    public SoundGroup? GetShotSoundGroup() =>
        Data.shotSoundGroups is { Count: > 0 } groups ? groups[Math.Clamp((int)Item.rarity, 0, groups.Count - 1)] : null;

    SceneObject GetBulletSpawnTransform() => Owner.GetBulletSpawnTransform(Math.Max(0, shotIndex));

    /// <summary>Fires one shot at a point without using ammunition.</summary>
    /// <param name="projectile">null for the weapon's own</param>
    public void FireAt(Vector3 aim, Template? projectile = null)
    {
        var muzzle = Owner.GetBulletSpawnTransform(0);
        for (int bullet = 0; bullet < Item.GetBulletCount(); bullet++) LaunchBullet(muzzle.Position, bullet, aim, projectile);
        SpawnShotEffects(muzzle, aim);
        (Data.shotSoundSecondary ?? Data.shotSound)?.PlayAt(muzzle.Position, 1);
    }

    void Shoot(bool bonusShot)
    {
        state = State.Shooting;
        if (!bonusShot) meleeHitIndex = 0;
        if (Data.fireDelay > 0)
            pendingTweens.Add(Tween.Delay(Object, Item.GetShotInterval() * Data.fireDelay, () =>
            {
                if (this.Exists() && state == State.Shooting && Owner.alive) FireShot(bonusShot);
            }));
        else FireShot(bonusShot);
        OnFire?.Invoke();
    }

    void FireShot(bool bonusShot)
    {
        if (!bonusShot)
        {
            weaponInfo!.ammo--;
            burstShotCount++;
            shotIndex = (shotIndex + 1) % 2;
            // The weapon bar shows the reload from the last shot on.
            if (weaponInfo.ammo == 0 && !freeReload) weaponInfo.reloadFinishTime = Time.Now + Item.GetShotInterval() + Item.GetReloadCooldown();
        }
        var muzzle = GetBulletSpawnTransform();
        if (Data.weaponType != WeaponType.Melee)
        {
            if (Item.RollDoubleShot() && !bonusShot)
                Tween.Delay(Object, Item.GetShotInterval() * DoubleShotDelay, FireDoubleShot).PlayTime();
            for (int bullet = 0; bullet < Item.GetBulletCount(); bullet++) LaunchBullet(muzzle.Position, bullet, aimPosition);
            SpawnShotEffects(muzzle, aimPosition);
        }
        Owner.trackedValues?.Count();
        Data.shotSound?.PlayAt(muzzle.Position, 1);
        GetShotSoundGroup()?.PlayAt(muzzle.Position);
    }

    void FireDoubleShot()
    {
        if (this.Exists() && Owner.alive && state != State.None && target.Exists()) Shoot(bonusShot: true);
    }

    void LaunchBullet(Vector3 muzzle, int bullet, Vector3 aim, Template? projectile = null) =>
        ObjectPool.Show(projectile ?? Data.GetProjectileTemplate(Item.rarity), GetBulletStart(aim, muzzle)).Get<WeaponDamageEntity>()!
            .Setup(Owner, weaponInfo!, aim, bullet);

    /// <summary>
    /// Returns the place where a bullet starts: the muzzle, or the fighter's chest if the target is nearer than the muzzle, or if something beside
    /// the agent is in the muzzle's way.
    /// </summary>
    Vector3 GetBulletStart(Vector3 aim, Vector3 muzzle)
    {
        var chest = Owner.targetPoint.Position with { Y = muzzle.Y };
        var isNear = Vector3.Distance(chest, aim with { Y = muzzle.Y }) <= Vector3.Distance(chest, muzzle) + TargetRadius;
        return isNear || Owner is Player && !Data.ignoreLineOfSight && IsBehindCover() ? chest : muzzle;

        bool IsBehindCover() => GameUtils.IsInWall(muzzle, GameUtils.BulletRadius) || !GameUtils.IsWayFree(muzzle, aim);
    }

    void SpawnShotEffects(SceneObject muzzle, Vector3 aim)
    {
        if (Data.GetShotEffect() is { } effect)
            ObjectPool.Show(effect, muzzle.Position, Rotations.Look(aim - muzzle.Position));
        if (!GraphicsQuality.ShotEffectsEnabled || Data.GetShellTemplate() is not { } shellTemplate) return;
        if (ObjectPool.Show(shellTemplate, muzzle.Position, cap: MostShells).Get<Body>() is not { } body) return;
        body.Velocity = muzzle.Right * (ShellSpeed + ShellSpeed * RandomSource.Value);
        body.AngularVelocity = RandomSource.InsideSphere * ShellSpin;
    }

    void UpdateMeleeHits()
    {
        if (Data.weaponType != WeaponType.Melee) return;
        for (; meleeHitIndex < Data.meleeHitTimings.Length && timer >= Data.meleeHitTimings[meleeHitIndex].time; meleeHitIndex++)
            PerformMeleeHit(Data.meleeHitTimings[meleeHitIndex]);
    }

    /// <summary>
    /// If the fighter faces the target, the blow hits all opponents in range, even those behind the fighter. Otherwise it hits nothing.
    /// An opponent with two hit boxes is hit twice.
    /// </summary>
    void PerformMeleeHit(WeaponData.MeleeHit blow)
    {
        if (!target.Exists()) return;
        var forward = Owner.GetForwardDir();
        var towards = GetAimTarget(target) - Owner.targetPoint.Position;
        if (towards.AngleTo(forward) >= Item.GetSpreadAngle() / 2) return;
        foreach (var struck in GameUtils.GetActorsInSphere(Owner.targetPoint.Position, blow.range))
        {
            if (struck == Owner || !struck.CanHit(Owner)) continue;
            var hit = weaponInfo!.GenerateHit();
            hit.owner = Owner;
            hit.pushForce = forward * Data.pushForce;
            hit.direction = Owner.targetPoint.Position.To(struck.targetPoint.Position);
            hit.ragdollPushForce = hit.direction * Data.ragdollPushForce;
            hit.damageKind = DamageKind.Melee;
            struck.Hit(hit);
            if (Data.GetMeleeHitEffect() is not { } template) continue;
            var place = struck.Object.Position + template.Sample.LocalPosition;
            ObjectPool.Show(template, place, Rotations.Look(Object.Position - place));
            Data.batHit?.PlayAt(Object.Position, 1);
        }
    }
}
