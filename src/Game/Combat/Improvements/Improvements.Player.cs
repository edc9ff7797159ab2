/*
 * Rebuilds the player's modifiers from the active agent, the other owned agents and the equipped
 * gear. CalculatePlayer starts from a reset store and adds each source in turn, leaving gear to
 * AddGear. It also sets the agent that IsUltimateAvailable asks, so that method answers for the
 * last calculation.
 */
namespace Game;

// How the player's store is filled from what the account owns.
public sealed partial class Improvements
{
    public void CalculatePlayer()
    {
        // Without the reset, each new calculation would pile the same bonuses on top of the last.
        modifiers.Reset();
        var equipment = SceneReferences.ItemController?.equipment;
        agent = equipment?.GetActiveAgent();
        if (agent == null)
        {
            // The store stays reset here, so the player has no bonuses from agents or gear.
            Log.Error("[Improvements.CalculatePlayer()] No active agent. Very bad.");
            return;
        }
        modifiers.Multiply(StatModifierType.DAMAGE_MUL, 1 + agent.GetDamageBonus());
        foreach (var enhancement in agent.GetEnhancements())
            EnhancementUtils.ParseEnhancementToImprovement(enhancement, modifiers);
        // Agents who are not active give only their GLOBAL enhancements. The active one is skipped
        // because all of its enhancements were added above, and its global ones would count twice.
        foreach (var other in SceneReferences.ItemController!.inventory.data.agents ?? [])
            if (other != agent)
                foreach (var enhancement in other.GetEnhancements())
                    if (enhancement.label == EnhancementTierLabel.GLOBAL)
                        EnhancementUtils.ParseEnhancementToImprovement(enhancement, modifiers);
        foreach (var gear in equipment!.GetEquippedGear()) AddGear(gear);
    }

    /// <summary>Whether the agent has learnt what charges its ultimate.</summary>
    public bool IsUltimateAvailable() =>
        agent?.GetEnhancements().Any(enhancement => enhancement.label == EnhancementTierLabel.ULTIMATE) ?? false;

    /// <summary>
    /// Stats are in percent, except health, which is added as it is: 20 damage multiplies by 1.2,
    /// and 20 resistance adds 0.2. A stat type without a case changes nothing.
    /// </summary>
    void AddGear(ItemGear gear)
    {
        foreach (var bonus in gear.bonuses ?? []) GearUtils.ParseGearBonusToImprovement(bonus, modifiers);
        foreach (var stat in gear.stats ?? [])
        {
            var value = stat.GetValue(gear.rarity);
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
