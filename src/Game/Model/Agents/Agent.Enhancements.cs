namespace Game;

public sealed partial class Agent
{
    const int LevelsATier = 5;

    public static int GetLevelOfTier(int tier) => LevelsATier * (tier + 1);

    public bool IsEnhancementTierUnlocked(int tier) => GetDisplayLevel() >= GetLevelOfTier(tier);

    /// <summary>Chooses an enhancement of a tier, if the agent has unlocked that tier. The caller must save the inventory.</summary>
    public void SelectEnhancement(int tier, int index)
    {
        if (!IsEnhancementTierUnlocked(tier) || tier < 0 || tier >= Data.enhancementTiers.Count) return;
        if (index < 0 || index >= Data.enhancementTiers[tier].enhancements.Count) return;
        enhancementChoices ??= [];
        while (enhancementChoices.Count <= tier) enhancementChoices.Add(new() { index = -1 });
        enhancementChoices[tier] = new() { index = index, upgrade = 1 };
    }

    public List<AgentEnhancement> GetEnhancements()
    {
        var chosen = new List<AgentEnhancement>();
        GetEnhancements(chosen);
        return chosen;
    }

    public void GetEnhancements(List<AgentEnhancement> list)
    {
        for (int tier = 0; tier < enhancementChoices?.Count; tier++)
        {
            var (index, upgrade) = (enhancementChoices[tier].index, enhancementChoices[tier].upgrade);
            var data = Data.GetEnhancementData(tier, ref index);
            if (upgrade > 0) list.Add(AgentEnhancement.Create(data, tier, index, Data.GetTierLabel(tier)));
        }
    }

    /// <summary>Returns the health and the damage bonus that the menu shows. They include the chosen enhancements.</summary>
    public (int Health, float DamageBonus) GetShownStrength()
    {
        var (health, damage) = (GetHealth(), GetDamageBonus());
        foreach (var learnt in GetEnhancements())
            if (learnt.id == EnhancementId.HEALTH_FLAT_BONUS) health += (int)MathF.Round(learnt.value1);
            else if (learnt.id == EnhancementId.DAMAGE_PRC_BONUS) damage += learnt.value1 / 100;
        return (health, damage);
    }
}

public sealed partial class AgentData
{
    /// <summary>Returns the enhancement with this index in the tier. An index outside the tier is changed to the nearest valid one.</summary>
    public EnhancementData GetEnhancementData(int tier, ref int index)
    {
        if (tier < 0 || tier >= enhancementTiers.Count || enhancementTiers[tier].enhancements is not { Count: > 0 } enhancements)
            return EnhancementData.CreateInvalid();
        index = Math.Clamp(index, 0, enhancements.Count - 1);
        return enhancements[index];
    }

    public EnhancementTierLabel GetTierLabel(int tier) =>
        tier >= 0 && tier < enhancementTiers.Count ? enhancementTiers[tier].label : EnhancementTierLabel.INVALID;
}
