/*
 * Applies the side effects of hits, kills, reloads and starts of levels and stages: timed effects,
 * shorter cooldowns, shields, healing and extra damage around a target. The public methods read
 * the strength or chance of an effect from the modifiers and skip it at 0. Rolls decides the
 * effects with a chance, and AddToOwner gives the owner a timed effect. After a kill, Nova and Zap
 * find fighters near the body with GetVictims and show their visuals with Place, while BloodBlast
 * fires real projectiles.
 */
namespace Game;

// A killing hit calls OnTargetHit, OnTargetKilled, ApplyModsAfterHitTaken, ApplyModsAfterHitting and ApplyModsAfterKill, in this order.
public sealed partial class Improvements
{
    const float EffectTime = 3;
    const float LifestealChance = 0.1f;
    const float SlowAroundRadius = 3, SlowAroundTime = 5;
    /// <summary>
    /// The shares have different bases: ToxicShare and ExplodingShare are parts of the hit's total
    /// damage, ZapShare and BlastShare are parts of the killed fighter's maximum health.
    /// </summary>
    const float ToxicShare = 0.2f, ToxicTime = 1.7f;
    const float ExplodingShare = 0.5f, ExplodingRadius = 3;
    const float BlastBuffTime = 5;
    const float FreezeRadius = 7, FreezeTime = 5;
    const float StunRadius = 5;
    const float ZapRadius = 12, ZapShare = 0.2f, ZapLength = 10;
    const float BlastShare = 0.2f, BlastHeight = 1, BlastReach = 10;
    const int BlastShots = 8;

    Player? OwnerAsPlayer => owner as Player;

    public void OnTargetHit(HitInfo hit, Actor target)
    {
        if (OwnerAsPlayer is not { } player) return;
        var cut = modifiers.Get(StatModifierType.CRITICAL_HITS_REDUCE_ACTIVE_COOLDOWNS_SEC);
        // The finish times of the other weapons move earlier by the cut. The weapon that made the
        // hit keeps its own time.
        if (hit.isCrit && cut != 0)
            foreach (var weapon in player.weapons)
                if (weapon != null && weapon != hit.weaponInfo) weapon.reloadFinishTime -= cut;

        // Repeated damage is left out, because otherwise each tick of a WeaponDamagingZone left by
        // an explosive weapon could finish another reload.
        if (hit.weaponData?.category != WeaponCategory.EXPLOSIVE || hit.isDamageOverTime
            || modifiers.Get(StatModifierType.EXPLOSIVE_HIT_INSTANT_RELOAD_NON_EXPLOSIVE) == 0) return;
        // The list is fixed before the draw, so the count and the index refer to the same weapons.
        // Null slots, the weapon that hit and other explosives can't be drawn.
        var reloading = player.weapons.Where(weapon => weapon is { IsReloading: true } && weapon != hit.weaponInfo
            && weapon.weapon?.GetCategory() != WeaponCategory.EXPLOSIVE).ToList();
        if (reloading.Count > 0) reloading[RandomSource.Range(0, reloading.Count)]!.reloadFinishTime = Time.Now;
    }

    public void OnTargetKilled(HitInfo hit, Actor target)
    {
        var life = modifiers.Get(StatModifierType.LIFESTEAL_CHANCED_VAL);
        // The modifier is the amount of health, not the chance. The chance is fixed at
        // LifestealChance, one kill in ten on average.
        if (life != 0 && RandomSource.Value <= LifestealChance) owner!.Heal(life);
        var slow = modifiers.Get(StatModifierType.SLOW_ADJACENT_ENEMIES_ON_KILL);
        if (slow == 0) return;
        foreach (var enemy in GameUtils.GetLivingEnemies())
            if (enemy != target
                && Vector3.DistanceSquared(enemy.Object.Position, target.Object.Position) <= SlowAroundRadius * SlowAroundRadius)
                enemy.mods.Add(ModificationType.MOVESPEED_LOSS, slow, SlowAroundTime, owner);
    }

    public void ApplyModsAfterHitTaken(HitInfo hit, Actor? attacker)
    {
        AddToOwner(ModificationType.RESIST_DAMAGE, StatModifierType.DAMAGE_RESISTANCE_AFTER_TAKING_DAMAGE_MUL);
        AddToOwner(ModificationType.MOVESPEED_BOOST, StatModifierType.MOVESPEED_BOOST_ON_HIT_TAKEN_VAL);
    }

    public void ApplyModsAfterHitting(HitInfo hit, Actor target)
    {
        var slow = modifiers.Get(StatModifierType.EXPLOSIVES_SLOW);
        // This reads itemWeapon, while the effects below need weaponData. It must stay above the
        // return, so that a hit without weapon data can still slow the target.
        if (slow != 0 && hit.itemWeapon?.GetCategory() == WeaponCategory.EXPLOSIVE)
            target.mods.Add(ModificationType.MOVESPEED_LOSS, slow, EffectTime, hit.owner);
        if (hit.weaponData is not { } weapon) return;
        if (hit.damageKind == DamageKind.Projectile && !hit.isDamageOverTime)
        {
            // The poison is based on the damage including the critical bonus: 50 damage with a
            // critical factor of 2 counts as 100 and gives a poison value of 20.
            if (Rolls(StatModifierType.TOXIC_BULLET_CHANCE))
                target.mods.Add(ModificationType.POISON, ToxicShare * hit.GetTotalDamage(), ToxicTime, hit.owner);
            if (Rolls(StatModifierType.EXPLODING_BULLET_CHANCE)) Explode(hit, target);
        }
        if (hit.damageKind == DamageKind.Explosive
            && modifiers.Get(StatModifierType.DAMAGE_BOOST_ON_EXPLOSIVE_HIT_VAL) is > 0 and var buff)
            owner!.mods.Add(ModificationType.DAMAGE_BUFF, buff, BlastBuffTime, owner);
        // A target that is no Enemy passes this test too, as only minibosses are spared. The stun
        // for critical hits below has no such exception, so a critical sniper hit can add both.
        if (weapon.category == WeaponCategory.SNIPER && !(target is Enemy enemy && enemy.IsMiniboss())
            && modifiers.Get(StatModifierType.SNIPER_STUNS_NONBOSS_DUR) is var sniperStun and > 0)
            target.mods.Add(ModificationType.STUNNED, 1, sniperStun, owner);
        if (hit.isCrit && modifiers.Get(StatModifierType.CRITICAL_HITS_STUN_DUR) is > 0 and var critStun)
            target.mods.Add(ModificationType.STUNNED, 1, critStun, owner);
    }

    public void ApplyModsAfterKill(HitInfo hit, Actor killed)
    {
        // Without an attacker nobody can receive the rewards or own the new hits, so all kill
        // effects are skipped.
        if (hit.owner is not { } killer) return;
        var boost = modifiers.Get(StatModifierType.MOVESPEED_BOOST_ON_KILL_VAL);
        if (boost != 0) killer.mods.Add(ModificationType.MOVESPEED_BOOST, boost, EffectTime, killed);
        var effects = EffectsReferences.Loaded;
        // The effects roll separately, so one kill can set off several of them.
        if (Rolls(StatModifierType.FREEZE_ON_KILL_CHANCE))
            Nova(effects.freezeOnKillNova, killed, killer, FreezeRadius, ModificationType.FROZEN, FreezeTime);
        if (Rolls(StatModifierType.STUN_ON_KILL_CHANCE))
            Nova(effects.stunOnKillNova, killed, killer, StunRadius, ModificationType.STUNNED, EffectTime);
        if (Rolls(StatModifierType.ZAP_ELECTRICITY_ON_KILL_CHANCE)) Zap(effects.zapElectricityOnKill, killed, killer);
        // The template is checked here because the shots themselves do the damage. For the effects
        // above, a missing template only costs the visual, since Place accepts null.
        if (effects.bloodBlastSpawner is { } shot && Rolls(StatModifierType.BLOOD_BLAST_ON_KILL_CHANCE)) BloodBlast(shot, killed, killer);
        var shield = modifiers.Get(StatModifierType.SHIELD_TEMPORARY_ON_KILL_VAL);
        if (shield != 0) killer.mods.Add(ModificationType.SHIELD, shield, EffectTime, killer);
    }

    public void ApplyModsOnReload(WeaponInfo reloaded, IReadOnlyList<WeaponInfo> weapons)
    {
        var cut = modifiers.Get(StatModifierType.PISTOL_RELOAD_SHORTEN_COOLDOWN_VAL);
        // Only a reloaded pistol shortens the cooldowns, and the pistol itself is left out, so its
        // new reload keeps its full length.
        if (cut != 0 && reloaded.weapon?.GetCategory() == WeaponCategory.PISTOL)
            foreach (var weapon in weapons)
                if (weapon != reloaded) weapon.reloadFinishTime -= cut;
        AddToOwner(ModificationType.SHIELD, StatModifierType.SHIELD_TEMPORARY_ON_RELOAD_VAL);
        // The strict comparison means that an ability value of 0 can't succeed, even on a roll of
        // 0.
        if (Ability == AgentAbility.SurprisesOnReload && RandomSource.Value < AbilityValue)
            OwnerAsPlayer?.ProcGadgetAbility(agent!.GetData()!);
    }

    /// <summary>
    /// Adds to the shield that is already there: a share of 0.2 with 250 maximum health gives 50
    /// more.
    /// </summary>
    public void AddLevelStartShield()
    {
        var share = modifiers.Get(StatModifierType.SHIELD_PERCENT_ON_LEVEL_START_HPMUL);
        if (share != 0) owner!.shield += MathF.Round(share * owner.maxHealth);
    }

    public void AddStageStartShield() => owner!.shield += modifiers.Get(StatModifierType.SHIELD_ON_STAGE_START_VAL);

    void AddToOwner(ModificationType effect, StatModifierType strength)
    {
        var value = modifiers.Get(strength);
        if (value != 0) owner!.mods.Add(effect, value, EffectTime, owner);
    }

    /// <summary>
    /// A chance of 0.25 succeeds on rolls below 0.25. A chance of 0 or less fails before a random
    /// number is drawn.
    /// </summary>
    bool Rolls(StatModifierType chance) => modifiers.Get(chance) is > 0 and var value && value > RandomSource.Value;

    /// <summary>
    /// The hit needs an owner here. The target itself can be struck again if it is still alive. The
    /// new hits carry no weapon data, so ApplyModsAfterHitting stops early for them and an
    /// exploding bullet can't set off a chain of further explosions.
    /// </summary>
    static void Explode(HitInfo hit, Actor target)
    {
        var centre = target.targetPoint.Position;
        // Each fighter gets a HitInfo of its own, because methods such as ModifyDamageTaken change
        // the damage in place and one fighter's resistance would otherwise reduce the next one's
        // hit.
        foreach (var struck in GameUtils.GetActorsInSphere(target.Object.Position, ExplodingRadius,
            other => other.alive && hit.owner!.CanHit(other)))
            struck.Hit(new()
            {
                damage = ExplodingShare * hit.GetTotalDamage(),
                direction = struck.Object.Position.To(centre),
                damageKind = DamageKind.Explosive,
                owner = hit.owner,
            });
        Place(EffectsReferences.Loaded.explodingBullets, centre, ExplodingRadius);
    }

    /// <summary>
    /// The visual appears even when nobody is in range. The effect is added with a strength of 1,
    /// so only its duration differs between novas.
    /// </summary>
    static void Nova(Template? effect, Actor killed, Actor killer, float radius, ModificationType type, float duration)
    {
        Place(effect, killed.Object.Position, radius);
        foreach (var near in GetVictims(killed, killer, radius)) near.mods.Add(type, 1, duration, killer);
    }

    static void Zap(Template? effect, Actor killed, Actor killer)
    {
        var near = GetVictims(killed, killer, ZapRadius);
        // Leaves before the visual is placed, so no bolt appears without a victim.
        if (near.Count == 0) return;
        var struck = near[RandomSource.Range(0, near.Count)];
        var way = killed.Object.Position - struck.Object.Position;
        struck.Hit(new()
        {
            damage = ZapShare * killed.maxHealth,
            direction = killer.Object.Position.To(killed.Object.Position),
            owner = killer,
        });
        // The bolt is scaled to span the gap: fighters 6 apart give 6 / 10 = 0.6. The extra
        // quarter turn lays the template's X axis, not its Z axis, along the line between them.
        if (Place(effect, killed.Object.Position, way.Length() / ZapLength) is { } bolt)
            bolt.Rotation = Rotations.Look(way) * Rotations.Yaw(90);
    }

    /// <summary>Fires shots from a killed fighter to all sides. The shots pass through the fighter's body.</summary>
    static void BloodBlast(Template<BasicProjectile> template, Actor killed, Actor killer)
    {
        var origin = killed.Object.Position + Vector3.UnitY * BlastHeight;
        for (var i = 0; i < BlastShots; i++)
        {
            // The eight shots leave 45 degrees apart. Their aim points lie at the same height as
            // the origin, so they are aimed level.
            var shot = ObjectPool.Show(template, origin).Get<BasicProjectile>()!;
            shot.Setup(killer, BlastShare * killed.maxHealth,
                origin + Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(i * 360f / BlastShots)) * BlastReach);
            // The search for the body includes inactive objects, so a hitbox that is already
            // switched off is found too. If either collider is missing, nothing is ignored.
            if (shot.GetInChildren<Collider>() is { } own && killed.hitbox?.GetInChildren<Collider>(inactiveToo: true) is { } body)
                Physics.Ignore(own, body);
        }
    }

    /// <summary>
    /// The test for alive leaves out the killed fighter, who stands at the centre of the sphere,
    /// once that flag is cleared.
    /// </summary>
    static List<Actor> GetVictims(Actor killed, Actor killer, float radius) =>
        GameUtils.GetActorsInSphere(killed.Object.Position, radius, other => other != killer && other.alive && killer.CanHit(other));

    static SceneObject? Place(Template? effect, Vector3 position, float scale) =>
        effect == null ? null : ObjectPool.Show(effect, position, scale: scale);
}
