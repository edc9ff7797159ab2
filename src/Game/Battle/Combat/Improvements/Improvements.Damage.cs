/*
 * Works the owner's modifiers and agent ability into the damage of a hit, and reports dodge
 * chances and extra lives. ModifyDamageDealt gathers the attacker's bonuses into one factor with
 * the help of GetAgentFactor and GetCategoryFactor, ModifyProjectileDamage applies those that
 * depend on the shot, and ModifyDamageTaken takes off the resistances. These methods change the
 * HitInfo in place, so running one twice on the same hit applies its effect twice. Most values are
 * factors, for which 1 means no change, while resistances and chances start to count above 0.
 */
namespace Game;

public sealed partial class Improvements
{
    const float CloseRange = 5;
    const float PauseBeforeStrongShot = 5;

    public void ModifyDamageDealt(HitInfo hit, Actor target)
    {
        var factor = 1f;
        var closeEnemies = modifiers.Get(StatModifierType.DAMAGE_MUL_CLOSE_ENEMIES);
        if (closeEnemies != 1 && hit.owner is { } attacker
            && Vector3.DistanceSquared(attacker.Object.Position, target.Object.Position) < CloseRange * CloseRange)
            factor = closeEnemies;
        factor *= GetAgentFactor(hit, target);
        if (hit.weaponData is { } weapon) factor *= GetCategoryFactor(weapon.category);
        if (target.mods.Has(ModificationType.STUNNED)) factor *= modifiers.Get(StatModifierType.STUNNED_ENEMIES_MORE_DAMAGE_PRC);
        var crowd = modifiers.Get(StatModifierType.DAMAGE_MUL_EVERY_CLOSE_ENEMY);
        // The bonus grows by the same step per enemy and does not compound: a modifier of 1.1 with
        // three enemies near the owner gives 1 + 3 * 0.1 = 1.3. At 1 the search is skipped.
        if (crowd != 1) factor *= 1 + CountCloseEnemies() * (crowd - 1);
        hit.damage *= factor * modifiers.Get(StatModifierType.DAMAGE_MUL);
    }

    public void RollExplosiveInstaKill(ref bool isLethal, HitInfo hit, Actor target)
    {
        var chance = modifiers.Get(StatModifierType.INSTA_KILL_EXPLOSIVE_CHANCE);
        // The test for 0 is needed because a roll of exactly 0 would pass the <= below. A hit
        // without weapon data also stops here, since null is not EXPLOSIVE.
        if (chance == 0 || hit.isDamageOverTime || hit.weaponData?.category != WeaponCategory.EXPLOSIVE
            || target is Enemy enemy && enemy.IsMiniboss()) return;
        // The roll can only switch the flag on, so a hit that is already lethal stays lethal.
        isLethal |= RandomSource.Value <= chance;
    }

    public void ModifyDamageTaken(HitInfo hit)
    {
        // The switch binds tighter than the plus, so the resistance to this kind of damage is
        // added to the general one. Poison and unspecified damage get only the general one.
        var resistance = modifiers.Get(StatModifierType.DAMAGE_RESISTANCE_ALL_VAL) + hit.damageKind switch
        {
            DamageKind.Explosive => modifiers.Get(StatModifierType.DAMAGE_RESISTANCE_EXPLOSIVE_VAL),
            DamageKind.Melee => modifiers.Get(StatModifierType.DAMAGE_RESISTANCE_MELEE_VAL),
            DamageKind.Projectile => modifiers.Get(StatModifierType.DAMAGE_RESISTANCE_RANGED_VAL),
            _ => 0,
        };
        // With 100 damage, a summed resistance of 0.3 and a flat value of 5, 100 - 30 - 5 = 65
        // remains. The floor of 0 stops high resistance from turning damage into negative damage.
        hit.damage = Math.Max(0, hit.damage - hit.damage * resistance - modifiers.Get(StatModifierType.DAMAGE_RESISTANCE_ALL_FLAT));
    }

    public void ModifyProjectileDamage(HitInfo hit, Projectile projectile)
    {
        if (projectile.hasRicocheted) hit.damage *= modifiers.Get(StatModifierType.RICOCHET_DAMAGE_MUL);
        if (hit.weaponData is not { } weapon) return;
        var spentClip = modifiers.Get(StatModifierType.ASSAULT_RIFLE_DAMAGE_MUL_MISSING_AMMO);
        // A shot with index 0 gets no bonus. With a modifier of 1.02, index 10 gives 1 + 0.02 * 10
        // = 1.2.
        if (weapon.category == WeaponCategory.ASSAULT_RIFLE) hit.damage *= 1 + (spentClip - 1) * projectile.ammoIndex;
        if (Time.Now - projectile.previousAttackTime >= PauseBeforeStrongShot)
            hit.damage *= modifiers.Get(StatModifierType.DAMAGE_SINGLE_SHOT_NOT_SHOOTING_MUL);
    }

    public float GetDodgeChance() => modifiers.Get(StatModifierType.DODGE_CHANCE_ALL_VAL);

    public float GetProjectileDodgeChance() => modifiers.Get(StatModifierType.DODGE_CHANCE_PROJECTILE);

    /// <summary>
    /// Rounding, not cutting, turns a float sum such as 0.9999 into one life.
    /// </summary>
    public int GetExtraLives() => (int)MathF.Round(modifiers.Get(StatModifierType.EXTRA_LIVES));

    /// <summary>
    /// Besides returning a factor, this can set hit.isCrit, so it has to run before GetTotalDamage
    /// is read.
    /// </summary>
    float GetAgentFactor(HitInfo hit, Actor target)
    {
        switch (Ability)
        {
            case AgentAbility.CriticalEveryFewShots:
                // The minimum of 1 prevents a division by zero in the remainder. With a value of
                // 4, shot counts 4, 8 and 12 are critical.
                var every = Math.Max(1, (int)MathF.Round(AbilityValue));
                hit.isCrit |= (owner?.trackedValues?.GetShotCount() ?? 1) % every == 0;
                return 1;
            case AgentAbility.HardOnTheUnhurt when target.IsFullHealth():
                return 1 + AbilityValue;
            case AgentAbility.HardOnTheSlow:
                // The stronger of the two effects counts, not their sum. Both are in percent: a
                // slow of 40 and a chill of 25 with an ability value of 0.5 give 1 + 0.5 * 0.4 =
                // 1.2.
                var slow = Math.Max(target.mods.GetValue(ModificationType.MOVESPEED_LOSS), target.mods.GetValue(ModificationType.CHILL));
                return 1 + AbilityValue * Math.Clamp(slow / 100, 0, 1);
            default:
                return 1;
        }
    }

    float GetCategoryFactor(WeaponCategory category) => category switch
    {
        WeaponCategory.PISTOL => modifiers.Get(StatModifierType.PISTOL_DAMAGE_MUL) * GetReloadingWeaponsFactor(),
        WeaponCategory.SUBMACHINE_GUN => modifiers.Get(StatModifierType.SMG_DAMAGE_MUL),
        WeaponCategory.SHOTGUN => modifiers.Get(StatModifierType.SHOTGUN_DAMAGE_MUL),
        WeaponCategory.ASSAULT_RIFLE => modifiers.Get(StatModifierType.ASSAULT_RIFLE_DAMAGE_MUL),
        WeaponCategory.SNIPER => modifiers.Get(StatModifierType.SNIPER_DAMAGE_MUL),
        WeaponCategory.EXPLOSIVE => modifiers.Get(StatModifierType.EXPLOSIVE_DAMAGE_MUL),
        _ => 1,
    };

    float GetReloadingWeaponsFactor()
    {
        var each = modifiers.Get(StatModifierType.PISTOL_DAMAGE_MUL_EVERY_OTHER_WEAPON_CD);
        // Two reloading weapons at a modifier of 1.1 give 1.2. Empty weapon slots are null and
        // don't match the pattern.
        return each == 1 || owner is not Player player ? 1 : 1 + (each - 1) * player.weapons.Count(weapon => weapon is { IsReloading: true });
    }

    /// <summary>
    /// Needs an owner, and leaves the owner out of the count in case the owner is an enemy.
    /// </summary>
    int CountCloseEnemies() => GameUtils.GetLivingEnemies().Count(enemy => enemy != owner
        && Vector3.DistanceSquared(enemy.Object.Position, owner!.Object.Position) <= CloseRange * CloseRange);
}
