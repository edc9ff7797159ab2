namespace Game;

/// <summary>
/// An agent's record: a file of <c>content/agents</c>. Get it from the <see cref="Database"/>, because the remote configuration can change its
/// numbers.
/// </summary>
[ContentOf("agents")]
public sealed partial class AgentData
{
    [FileName] public AgentId id;

    public bool allowedInGame = true;

    /// <summary>The number of shards that the player needs to hire the agent, or 0 if shards can't hire it.</summary>
    public int shardsToHire;

    public Rarity rarity;
    [TextKey] public string titleKey = "";
    [TextKey] public string introSubtitle = "";
    [TextKey] public string greetingKey = "";

    /// <summary>The agent's outfits. A newly hired agent wears the one with <see cref="SkinUnlockType.DEFAULT"/>.</summary>
    public SkinData[] skins = [];

    public int weaponSlots = 2;
    public int accessorySlots;

    /// <summary>The agent's own weapon, which the player gets together with the agent.</summary>
    public WeaponData? weapon;

    public int healthBase = 100;

    /// <summary>In percent.</summary>
    public float damageBonusBase;

    public int armor;

    /// <summary>The name is misleading. The higher this number, the more combat power each level adds.</summary>
    public int baseCombatPower = 100;

    public float healthPerLevel = 0.1f;

    /// <summary>In percent.</summary>
    public float damageBonusPerLevel;

    public AgentAbility ability;

    [TemplateName] public string? abilityObject;

    /// <summary>The strength of the ability. Usually it is a share: 0.2 is 20 percent. Above 1 it is a count, such as 5 shots.</summary>
    public float abilityValue;

    /// <summary>
    /// The key of the text that describes the ability. In the text, {1} is the <see cref="abilityValue"/>. A share is shown in percent:
    /// 0.25 becomes 25.
    /// </summary>
    [TextKey] public string abilityKey = "";

    public List<EnhancementTier> enhancementTiers = [];
    [TextKey] public string ultimateTitleKey = "";
    [TextKey] public string ultimateKey = "";
    [TemplateName] public string? ultimate;

    public string title => LocalizedUIText.GetString(titleKey);
    public string ultimateTitle => LocalizedUIText.GetString(ultimateTitleKey);

    public Agent CreateAgent() => new() { agentId = id };

    public AgentData Clone() => (AgentData)MemberwiseClone();

    public SkinData? GetDefaultSkin() => Array.Find(skins, skin => skin.unlockType == SkinUnlockType.DEFAULT);

    public void UnlockInInventory()
    {
        if (Database.GetAgentForId(id) == null || ItemController.Instance is not { } controller)
        {
            Log.Error("Agent not added to Database.");
            return;
        }
        controller.inventory.UnlockAgent(id, raise: true, isNew: true);
        controller.inventory.Save();
    }

    public static string DescribeAbility(AgentId id, float value, string numberFormat = "{0}")
    {
        if (Database.GetAgentForId(id) is not { abilityKey.Length: > 0 } agent) return $"[NO STR] ID = {id}";
        var shown = value > 1 ? value : value * 100;
        return LocalizedUIText.GetString(agent.abilityKey, string.Format(numberFormat, $"{shown:0}"));
    }

    public override string ToString() => id.ToString();
}
