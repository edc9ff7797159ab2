/*
 * Computes what weapons, movement, health and status effects are worth once the bonuses in
 * `modifiers` are counted. A caller passes in a value and gets back the changed one, and no method
 * here stores anything. Additive bonuses are summed and multiplying ones are applied as factors.
 * Some count only for one weapon category, and two methods also read the ability of `agent`.
 */
namespace Game;

public sealed partial class Improvements
{
    /// <summary>
    /// The bonuses add up, so a sniper rifle in the hands of an owner at full health gets all
    /// three. The sum is not limited to 1. Without an owner, the full-health bonus is left out.
    /// </summary>
    public float ModifyCritChance(float chance, ItemWeapon weapon)
    {
        if (weapon.GetCategory() == WeaponCategory.SNIPER) chance += modifiers.Get(StatModifierType.SNIPER_CRIT_CHANCE_ADD);
        if (owner?.IsFullHealth() ?? false) chance += modifiers.Get(StatModifierType.CRIT_CHANCE_ADD_FULL_HP);
        return chance + modifiers.Get(StatModifierType.CRIT_CHANCE_ADD);
    }

    /// <summary>
    /// The bonus is added to the multiplier, whatever the weapon: 2 with a bonus of 0.5 gives 2.5.
    /// </summary>
    public float ModifyCritDamage(float multiplier, ItemWeapon weapon) =>
        multiplier + modifiers.Get(StatModifierType.CRIT_DAMAGE_ADD);

    /// <summary>Returns the weapon's accuracy rating with all improvements. The higher it is, the less the shots spread.</summary>
    public float ModifyAccuracy(float rating, ItemWeapon weapon) =>
        rating * modifiers.Get(StatModifierType.ACCURACY_MUL) * weapon.GetCategory() switch
        {
            WeaponCategory.SUBMACHINE_GUN => modifiers.Get(StatModifierType.SMG_ACCURACY_MUL),
            WeaponCategory.SHOTGUN => modifiers.Get(StatModifierType.SHOTGUN_SPREAD_MUL),
            _ => 1,
        };

    /// <summary>
    /// The bonus is rounded before it is added, and halves go to the even number: 2.5 adds 2
    /// rounds, 3.5 adds 4.
    /// </summary>
    public int ModifyAmmo(int clipSize, ItemWeapon weapon) => clipSize + weapon.GetCategory() switch
    {
        WeaponCategory.PISTOL => (int)MathF.Round(modifiers.Get(StatModifierType.PISTOL_AMMO_FLAT)),
        WeaponCategory.SUBMACHINE_GUN => (int)MathF.Round(modifiers.Get(StatModifierType.SMG_AMMO_FLAT)),
        _ => 0,
    };

    public float ModifyRange(float range, ItemWeapon weapon) => range * modifiers.Get(StatModifierType.RANGE_MUL)
        * (weapon.GetCategory() == WeaponCategory.ASSAULT_RIFLE ? modifiers.Get(StatModifierType.ASSAULT_RIFLE_RANGE_MUL) : 1);

    /// <summary>
    /// The factors multiply: 0.5 s with 0.8 for all weapons and 0.5 for submachine guns gives 0.2
    /// s.
    /// </summary>
    public float ModifyCooldown(float seconds, ItemWeapon weapon) =>
        seconds * modifiers.Get(StatModifierType.COOLDOWN_MUL) * weapon.GetCategory() switch
        {
            WeaponCategory.SUBMACHINE_GUN => modifiers.Get(StatModifierType.SMG_COOLDOWN_MUL),
            WeaponCategory.EXPLOSIVE => modifiers.Get(StatModifierType.EXPLOSIVE_COOLDOWN_MUL),
            _ => 1,
        };

    public float ModifyExplosiveRadius(float area, ItemWeapon weapon)
    {
        area *= modifiers.Get(StatModifierType.EXPLOSIVE_RADIUS_MUL);
        // The ability's value is a share on top: a radius of 3 with 0.2 becomes 3.6.
        return Ability == AgentAbility.WideBlasts ? area * (1 + AbilityValue) : area;
    }

    public float ModifyPierceChance(float chance, ItemWeapon weapon)
    {
        chance += modifiers.Get(StatModifierType.PIERCE_CHANCE_ADD);
        if (weapon.GetCategory() == WeaponCategory.SHOTGUN) chance += modifiers.Get(StatModifierType.SHOTGUN_PIERCE_CHANCE_ADD);
        var abilityApplies = Ability == AgentAbility.PiercingShots && (weapon.GetWeaponData()?.IsSingleShotCategory() ?? false);
        // The ability is rolled anew in each call. A success returns 1, and a failure still leaves
        // the normal chance.
        return abilityApplies && RandomSource.Value < AbilityValue ? 1 : chance;
    }

    /// <summary>
    /// The addition comes first, so the factor also raises the added part: (0.1 + 0.2) * 1.5 =
    /// 0.45.
    /// </summary>
    public float ModifyRicochetChance(float chance, ItemWeapon weapon) =>
        (chance + modifiers.Get(StatModifierType.RICOCHET_CHANCE_ADD)) * modifiers.Get(StatModifierType.RICOCHET_CHANCE_MUL);

    public float ModifyBounceWallChance(float chance, ItemWeapon weapon) =>
        chance + modifiers.Get(StatModifierType.BOUNCE_WALL_CHANCE_ADD);

    /// <summary>Returns the chance unchanged, because no improvement affects headshots yet.</summary>
    public float ModifyHeadshotChance(float chance, ItemWeapon weapon) => chance;

    public float ModifyMoveSpeed(float speed) => speed * modifiers.Get(StatModifierType.MOVEMENT_SPEED_MUL);

    public int ModifyHealth(int health)
    {
        // Rounding before the multiplication can change the result: 10 + 0.4 becomes 10, and 10 *
        // 1.25 = 12.5 becomes 12, whereas 10.4 * 1.25 would be 13.
        var raised = MathF.Round(health + modifiers.Get(StatModifierType.HEALTH_ADD));
        return (int)MathF.Round(raised * modifiers.Get(StatModifierType.HEALTH_MUL));
    }

    /// <summary>Returns the duration unchanged, because no improvement affects received status effects yet.</summary>
    public float ModifyReceivedModDuration(float duration, ModificationType type) => duration;

    public float ModifyReceivedModValue(float value, ModificationType type) => value;

    /// <summary>
    /// A stun gets both factors, a freeze only the shared one. With 1.5 for stuns and 1.2 shared, 2
    /// s become 3.6 s or 2.4 s.
    /// </summary>
    public float ModifyInflictedModDuration(float duration, ModificationType type) => type switch
    {
        ModificationType.STUNNED =>
            duration * modifiers.Get(StatModifierType.STUN_DURATION_MUL) * modifiers.Get(StatModifierType.FREEZE_STUN_MUL),
        ModificationType.FROZEN => duration * modifiers.Get(StatModifierType.FREEZE_STUN_MUL),
        _ => duration,
    };

    public float ModifyInflictedModValue(float value, ModificationType type) =>
        type == ModificationType.MOVESPEED_LOSS ? value * modifiers.Get(StatModifierType.SLOW_POWER_MUL) : value;

    /// <summary>
    /// A projectile without a weapon fails the comparison, so nothing is rolled for it.
    /// </summary>
    public bool RollWallRicochet(Projectile projectile) =>
        projectile.weapon?.weapon?.GetCategory() == WeaponCategory.PISTOL && Rolls(StatModifierType.PISTOL_RICOCHET_WALL);

    /// <summary>
    /// Without an agent or its data this is None, which switches off the ability cases above.
    /// </summary>
    AgentAbility Ability => agent?.GetData()?.ability ?? AgentAbility.None;

    float AbilityValue => agent?.GetData()?.abilityValue ?? 0;
}
