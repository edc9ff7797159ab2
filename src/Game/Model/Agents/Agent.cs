namespace Game;

/// <summary>An agent with its level, outfit and enhancements. Screens also use this class for agents that the player does not own.</summary>
public sealed partial class Agent
{
    /// <summary>The lowest level is 0, but the player sees it as level 1.</summary>
    public int level;

    public AgentId agentId;

    /// <summary>The outfit that the agent wears. UNSET stands for the agent's first outfit.</summary>
    [CanBeReset] public SkinId selectedSkin;

    /// <summary>True until the player has looked at the agent.</summary>
    public bool isNew = true;

    public List<EnhancementSelection>? enhancementChoices;

    AgentData? data;

    public AgentData? GetData() => data ??= Database.GetAgentForId(agentId);

    AgentData Data => GetData() ?? throw new InvalidOperationException($"There is no agent {agentId}.");

    public int GetDisplayLevel() => level + 1;

    public bool IsMaxLevel() => level >= ItemController.GetConfig().GetAgentMaxLevel(this);

    public bool CanUpgrade() => !IsMaxLevel();

    /// <summary>Raises the level by one, unless it is the highest. The caller must save the inventory.</summary>
    public void LevelUp(bool notify)
    {
        if (IsMaxLevel()) return;
        level++;
        AnalyticsEvents.SendEvent_agent_upgrade(this);
        if (!notify || ItemController.Instance is not { } controller) return;
        controller.equipment.NotifyAgentChanged(this);
        controller.inventory.NotifyAgentChanged(this);
    }

    public void SetLevel(int level) => this.level = Math.Clamp(level, 0, ItemController.GetConfig().GetAgentMaxLevel(this));

    public void ResetLevel() => level = 0;

    /// <summary>Returns the agent's health at its level. During a fight, this includes the player's improvements.</summary>
    public int GetHealth()
    {
        var health = GetHealthAtLevel(level);
        return SceneReferences.Player is { } player ? player.improvements.ModifyHealth(health) : health;
    }

    public int GetHealthAtLevel(int level) => Data.healthBase + (int)MathF.Round(Data.healthPerLevel * level);

    /// <summary>Returns the agent's damage bonus as a share: 0.1 is ten percent.</summary>
    public float GetDamageBonus() => GetDamageBonusAtLevel(level);

    public float GetDamageBonusAtLevel(int level) => (Data.damageBonusBase + Data.damageBonusPerLevel * level) / 100;

    public float GetCombatPowerMultiplier() => GetCombatPowerMultiplierAtLevel(level);

    /// <summary>The combat power of the agent's loadout is multiplied by this number.</summary>
    public float GetCombatPowerMultiplierAtLevel(int level)
    {
        var damage = Data.damageBonusBase + Data.damageBonusPerLevel * level;
        var health = Data.healthBase + Data.baseCombatPower * level;
        var learnt = GetEnhancements().Sum(EnhancementUtils.GetCombatPowerValue);
        return learnt / 100 + ((AgentUtils.DamageBonusToCombatPowerPercent(damage) + AgentUtils.HealthToCombatPowerPercent(health)) / 100 + 1);
    }

    /// <summary>Returns the damage unchanged. Only negative damage becomes 0, because it would heal the agent.</summary>
    public float ApplyDamageReduction(float damage) => Math.Max(damage, 0);

    /// <summary>Returns the outfit that the agent wears. If it no longer exists, the agent gets the default outfit.</summary>
    public SkinData? GetSkinData()
    {
        if (Data.skins is not [var first, ..] skins) return null;
        if (selectedSkin == SkinId.UNSET) selectedSkin = first.id;
        if (Array.Find(skins, skin => skin.id == selectedSkin) is { } worn) return worn;
        var replacement = Data.GetDefaultSkin() ?? first;
        selectedSkin = replacement.id;
        ItemController.Instance?.inventory.Save();
        return replacement;
    }
}
