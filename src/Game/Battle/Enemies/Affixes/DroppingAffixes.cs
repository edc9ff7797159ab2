/*
 * Lets a miniboss trouble the agent from a distance with puddles, rays, shells, sparks and weapon
 * locks. Four of the traits set their interval in Setup and act in Tick, while ElectrifiedAffix
 * reacts to the owner's OnHit event. Puddles, rays, shells and sparks are taken from ObjectPool
 * and get their owner, damage and place through their own Setup.
 */
namespace Game;

/// <summary>A trait that puts a toxic puddle near the agent at intervals.</summary>
public sealed class ToxicAffix : FightAffix
{
    const float Radius = 4.5f, Damage = 10;

    public override void Setup(Enemy owner)
    {
        base.Setup(owner);
        interval = 3;
    }

    protected override void Tick()
    {
        if (AffixReferences.Loaded.toxicPool is { } pool) ObjectPool.Get(pool).Setup(owner, DamageOf(Damage), NearPlayer(Radius));
    }
}

/// <summary>A trait that makes a harmful ray appear near the agent at intervals.</summary>
public sealed class ArcaneBeamsAffix : FightAffix
{
    const float Radius = 7, Damage = 10, Height = 1;

    public override void Setup(Enemy owner)
    {
        base.Setup(owner);
        interval = RandomSource.Range(6, 8);
    }

    protected override void Tick()
    {
        // A new wait is drawn at each tick, even if there is no template, so the gaps between rays
        // vary.
        interval = RandomSource.Range(6, 8);
        if (AffixReferences.Loaded.arcaneBeams is not { } template) return;
        var beam = ObjectPool.Get(template);
        beam.Object.Rotation = Rotations.Yaw(RandomSource.Range(0, 360));
        beam.Setup(owner, DamageOf(Damage), NearPlayer(Radius) + Vector3.UnitY * Height);
    }
}

/// <summary>A trait that fires shells from the miniboss's back at intervals. They come down around the agent.</summary>
public sealed class MortarAffix : FightAffix
{
    const float WarningTime = 2, WarningGrows = 0.5f;
    const float ShotSpacing = 0.33f;
    const float Radius = 4.5f, Damage = 81;

    SceneObject? readyEffect;
    SceneObject[] shells = [];
    WeaponInfo? weaponInfo;

    public override void Setup(Enemy owner)
    {
        base.Setup(owner);
        interval = RandomSource.Range(5, 7);
        if (AffixReferences.Loaded.mortarReadyFX is not { } template) return;
        readyEffect = template.Create(owner.Object);
        readyEffect.Active = false;
        shells = [.. readyEffect.Children[0].Children];
    }

    public override void ManualUpdate()
    {
        base.ManualUpdate();
        // The warning starts in the last 2 seconds of the wait: with an interval of 6, it appears
        // once the timer passes 4. The pattern also ends the method if the effect is missing,
        // destroyed or already showing.
        if (!active || timer <= interval - WarningTime || readyEffect is not { IsDestroyed: false, Active: false }) return;
        readyEffect.LocalScale = Vector3.Zero;
        readyEffect.Active = true;
        readyEffect.ScaleTo(1, WarningGrows).With(Ease.OutQuad);
        // Fire hides the shells one by one, so they must be shown again for the next salvo.
        foreach (var shell in shells) shell.Active = true;
    }

    public override void Destroy()
    {
        base.Destroy();
        if (readyEffect.Exists()) readyEffect.Active = false;
    }

    protected override void Tick()
    {
        if (!owner.alive || !owner.attackTarget.Exists()) return;
        for (var i = 0; i < shells.Length; i++)
        {
            // Each delayed call needs its own variable. If the lambda used i, the later calls
            // would find it equal to shells.Length. Four shells leave after 0, 0.33, 0.66 and 0.99
            // seconds.
            var shell = shells[i];
            Tween.Delay(owner, i * ShotSpacing, () => Fire(shell));
        }
        // The effect goes as the last shell leaves, which also lets ManualUpdate show the next
        // warning.
        Tween.Delay(owner, (shells.Length - 1) * ShotSpacing, () => readyEffect!.Active = false);
        interval = RandomSource.Range(5, 7);
    }

    void Fire(SceneObject shell)
    {
        if (AffixReferences.Loaded.mortarProjectile is not { } template || owner.weapon == null) return;
        // Made at the first shot and then kept, so later shells have the same damage even if the
        // owner's weapon changes.
        if (weaponInfo == null)
        {
            weaponInfo = owner.weapon.CreateWeaponInfo();
            weaponInfo.overrideDamage = (int)MathF.Round(DamageOf(Damage));
        }
        var shot = ObjectPool.Show(template, shell.Position);
        shell.Active = false;
        shot.Get<WeaponDamageEntity>()!.Setup(owner, weaponInfo, NearPlayer(Radius), 0);
    }
}

/// <summary>A trait that sends a spark towards the agent when the miniboss is hit.</summary>
public sealed class ElectrifiedAffix : AffixBehaviour
{
    const float Cooldown = 0.1f, Damage = 50;

    Enemy owner = null!;
    float lastSparkTime;

    public override void Setup(Enemy owner)
    {
        this.owner = owner;
        owner.OnHit += Owner_OnHit;
    }

    public override void Destroy() => owner.OnHit -= Owner_OnHit;

    void Owner_OnHit(HitInfo hit)
    {
        // After a spark at 10.00 seconds, a hit at 10.05 gives none and a hit at 10.12 gives the
        // next, so rapid fire doesn't release a spark for each bullet.
        if (!owner.alive || Time.Now <= lastSparkTime + Cooldown || AffixReferences.Loaded.electrifiedProjectile is not { } template) return;
        lastSparkTime = Time.Now;
        ObjectPool.Show(template, owner.targetPoint.Position).Get<ElectrifiedSpark>()!
            .Setup(owner, EnemyStats.GetDamageMultiplier(owner.level) * Damage, Player.targetPoint.Position);
    }
}

/// <summary>A trait that regularly locks one of the agent's weapons for some seconds. The weapon in the agent's hand is never locked.</summary>
public sealed class DisablingAffix : FightAffix
{
    const float LockedFor = 7;

    public override void Setup(Enemy owner)
    {
        base.Setup(owner);
        interval = 10;
    }

    protected override void Tick()
    {
        var held = Player.GetSelectedWeaponInfo();
        // Collects the slots of filled weapons other than the held one. With slots 0 to 3, slot 1
        // held and slot 2 empty, the choice is slot 0 or slot 3. If nothing is left, no slot is
        // locked.
        int[] others = [.. Enumerable.Range(0, Player.weapons.Count).Where(slot => !Player.weapons[slot].IsEmpty && Player.weapons[slot] != held)];
        if (others.Length > 0) Player.DisableWeaponSlot(others[RandomSource.Range(0, others.Length)], LockedFor);
    }
}
