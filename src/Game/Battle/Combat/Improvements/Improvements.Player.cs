/*
 * Rebuilds the player's modifiers from all their sources. CalculatePlayer resets the store, then
 * works in the active agent, the global enhancements of the other agents, the equipped gear and
 * the boosts of the expedition. The sources stack, because they multiply or add into the same
 * entries. Changes to agents or gear therefore show only after CalculatePlayer runs again, and a
 * boost given directly to ApplyBoost lasts until the next reset.
 */
namespace Game;

public sealed partial class Improvements
{
    public void CalculatePlayer()
    {
        // This has to come first. The steps below build on the values that are there, so without
        // the reset a second call would count the bonuses twice.
        modifiers.Reset();
        var equipment = ItemController.Instance?.equipment;
        agent = equipment?.GetActiveAgent();
        // Without an active agent the modifiers stay as the reset left them, and gear and boosts
        // are not applied either.
        if (agent == null)
        {
            Log.Error("[Improvements.CalculatePlayer()] No active agent. Very bad.");
            return;
        }
        // The bonus is a share: 0.25 becomes a factor of 1.25.
        modifiers.Multiply(StatModifierType.DAMAGE_MUL, 1 + agent.GetDamageBonus());
        foreach (var enhancement in agent.GetEnhancements())
            EnhancementUtils.ParseEnhancementToImprovement(enhancement, modifiers);
        // The active agent's enhancements were all read above, so skipping that agent keeps its
        // global ones from counting twice. The others contribute only their global ones. A missing
        // agent list counts as empty.
        foreach (var other in ItemController.Instance!.inventory.data.agents ?? [])
            if (other != agent)
                foreach (var enhancement in other.GetEnhancements())
                    if (enhancement.label == EnhancementTierLabel.GLOBAL)
                        EnhancementUtils.ParseEnhancementToImprovement(enhancement, modifiers);
        // An agent was found, and it can only come from the equipment, so equipment is not null
        // here.
        foreach (var gear in equipment!.GetEquippedGear()) AddGear(gear);
        foreach (var boost in ExpeditionController.GetBoosts()) ApplyBoost(boost.type, Database.Reference.boostRef.GetValue(boost));
    }

    /// <summary>
    /// Uses the agent stored by CalculatePlayer, and is false while there is none.
    /// </summary>
    public bool IsUltimateAvailable() =>
        agent?.GetEnhancements().Any(enhancement => enhancement.label == EnhancementTierLabel.ULTIMATE) ?? false;

    /// <param name="value">a factor, a share or a number of lives, depending on the boost</param>
    public void ApplyBoost(BoostType boost, float value)
    {
        // Multiplied entries expect a factor and added ones a plain amount. Two damage boosts of
        // 1.1 give 1.21, while two critical chance boosts of 0.05 give 0.1. A type without a case
        // changes nothing.
        switch (boost)
        {
            case BoostType.DAMAGE_PERCENT: modifiers.Multiply(StatModifierType.DAMAGE_MUL, value); break;
            case BoostType.HEALTH_PERCENT: modifiers.Multiply(StatModifierType.HEALTH_MUL, value); break;
            case BoostType.CRIT_CHANCE: modifiers.Add(StatModifierType.CRIT_CHANCE_ADD, value); break;
            case BoostType.RELOAD_COOLDOWN: modifiers.Multiply(StatModifierType.COOLDOWN_MUL, value); break;
            case BoostType.EXPLOSION_AREA: modifiers.Multiply(StatModifierType.EXPLOSIVE_RADIUS_MUL, value); break;
            case BoostType.PIERCE_CHANCE: modifiers.Add(StatModifierType.PIERCE_CHANCE_ADD, value); break;
            case BoostType.RICOCHET_CHANCE: modifiers.Add(StatModifierType.RICOCHET_CHANCE_ADD, value); break;
            case BoostType.CRIT_DAMAGE: modifiers.Add(StatModifierType.CRIT_DAMAGE_ADD, value); break;
            case BoostType.EXTRA_LIFE: modifiers.Add(StatModifierType.EXTRA_LIVES, value); break;
            case BoostType.PROJECTILE_DODGE_CHANCE: modifiers.Add(StatModifierType.DODGE_CHANCE_PROJECTILE, value); break;
            case BoostType.FREEZE_ON_KILL: modifiers.Add(StatModifierType.FREEZE_ON_KILL_CHANCE, value); break;
            case BoostType.STUN_ON_KILL: modifiers.Add(StatModifierType.STUN_ON_KILL_CHANCE, value); break;
            case BoostType.ZAP_ELECTRICITY_ON_KILL: modifiers.Add(StatModifierType.ZAP_ELECTRICITY_ON_KILL_CHANCE, value); break;
            case BoostType.BLOOD_BLAST_ON_KILL: modifiers.Add(StatModifierType.BLOOD_BLAST_ON_KILL_CHANCE, value); break;
            case BoostType.TOXIC_BULLETS: modifiers.Add(StatModifierType.TOXIC_BULLET_CHANCE, value); break;
            case BoostType.EXPLODING_BULLETS: modifiers.Add(StatModifierType.EXPLODING_BULLET_CHANCE, value); break;
        }
    }

    void AddGear(ItemGear gear)
    {
        // Missing lists of bonuses or stats count as empty, so gear may have only one of them or
        // neither.
        foreach (var bonus in gear.bonuses ?? []) GearUtils.ParseGearBonusToImprovement(bonus, modifiers);
        foreach (var stat in gear.stats ?? [])
        {
            var value = stat.GetValue(gear.rarity);
            // Apart from health, which is added as it is, the values are percentages. Damage of 15
            // becomes a factor of 1.15 and compounds between pieces of gear. Resistances are
            // summed: pieces with 10 and 15 give 0.25, and ModifyDamageTaken then takes a quarter
            // off the damage.
            switch (stat.type)
            {
                case GearStatType.HEALTH: modifiers.Add(StatModifierType.HEALTH_ADD, value); break;
                case GearStatType.DAMAGE: modifiers.Multiply(StatModifierType.DAMAGE_MUL, 1 + value / 100); break;
                case GearStatType.DAMAGE_RESIST_ALL:
                    modifiers.Add(StatModifierType.DAMAGE_RESISTANCE_ALL_VAL, value / 100);
                    break;
                case GearStatType.DAMAGE_RESIST_MELEE:
                    modifiers.Add(StatModifierType.DAMAGE_RESISTANCE_MELEE_VAL, value / 100);
                    break;
                case GearStatType.DAMAGE_RESIST_RANGED:
                    modifiers.Add(StatModifierType.DAMAGE_RESISTANCE_RANGED_VAL, value / 100);
                    break;
                case GearStatType.DAMAGE_RESIST_EXPLOSIVE:
                    modifiers.Add(StatModifierType.DAMAGE_RESISTANCE_EXPLOSIVE_VAL, value / 100);
                    break;
            }
        }
    }
}
