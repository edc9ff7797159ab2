/*
 * Defines the rows of two agent tables: AgentCardTierConfig only holds numbers, while
 * AgentOverrideStats also writes its own into an AgentData.
 */
namespace Game;

[BalanceTable(nameof(CorvaneGameConfig.agent_card_upgrade_data))]
public struct AgentCardTierConfig
{
    public int upgradePriceTags;
    public int upgradePriceCash;
    public int minLevel;
}

/// <summary>Replaces an agent's own numbers. -1 leaves a number as it is.</summary>
[BalanceTable(nameof(CorvaneGameConfig.agent_data_overrides))]
public sealed class AgentOverrideStats
{
    public AgentId agentid = AgentId.UNSET;
    public int baseHealth = -1;
    public int baseCombatPower = -1;
    public float baseDamageBonus = -1;
    public int armor = -1;
    public float gainHealth = -1;
    public float gainDamageBonus = -1;

    /// <summary>
    /// Changes the given object in place and doesn't compare agentid, so the caller must pick the
    /// matching row.
    /// </summary>
    public void ApplyTo(AgentData agent)
    {
        // Health must be at least 1, so 0 is ignored like -1. The other numbers accept 0: an armor
        // of 0 replaces the agent's armor.
        if (baseHealth >= 1) agent.healthBase = baseHealth;
        if (baseDamageBonus >= 0) agent.damageBonusBase = baseDamageBonus;
        if (armor >= 0) agent.armor = armor;
        if (gainHealth >= 0) agent.healthPerLevel = gainHealth;
        if (gainDamageBonus >= 0) agent.damageBonusPerLevel = gainDamageBonus;
        if (baseCombatPower >= 0) agent.baseCombatPower = baseCombatPower;
    }
}
