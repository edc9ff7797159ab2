namespace Game;

/// <summary>
/// An agent as designers write it: a file of <c>content/agents</c>, named as the <see cref="AgentId"/>. The database holds copies, because the remote
/// configuration may change an agent's numbers.
/// </summary>
[ContentOf("agents")]
public sealed partial class AgentData
{
    [FileName] public AgentId id;

    public bool allowedInGame = true;

    /// <summary>0 if shards can't hire this agent.</summary>
    public int shardsToHire;

    public Rarity rarity;
    [TextKey] public string titleKey = "";
    [TextKey] public string introSubtitle = "";

    /// <summary>What the agent says when first introduced to the player.</summary>
    [TextKey] public string greetingKey = "";

    /// <summary>A newly hired agent wears the first outfit.</summary>
    public SkinData[] skins = [];

    public int weaponSlots = 2;
    public int accessorySlots;

    /// <summary>The agent's own weapon, which comes with the agent.</summary>
    public WeaponData? weapon;

    public int healthBase = 100;

    /// <summary>In percent, like <see cref="damageBonusPerLevel"/>.</summary>
    public float damageBonusBase;

    public int armor;

    /// <summary>In health points. The combat power is calculated as if each level added this much health.</summary>
    public int baseCombatPower = 100;

    public float healthPerLevel = 0.1f;
    public float damageBonusPerLevel;

    public AgentAbility ability;

    /// <summary>The object that the ability places in the fight, if any.</summary>
    [TemplateName] public string? abilityObject;

    /// <summary>How strong the ability is: a share, such as 0.2 for 20 percent, or a number above 1.</summary>
    public float abilityValue;

    /// <summary>What the ability does: {0} is its value.</summary>
    [TextKey] public string abilityKey = "";

    public List<EnhancementTier> enhancementTiers = [];
    [TextKey] public string ultimateTitleKey = "";
    [TextKey] public string ultimateKey = "";
    [TemplateName] public string? ultimate;

    public string title => LocalizedUIText.GetString(titleKey);
    public string ultimateTitle => LocalizedUIText.GetString(ultimateTitleKey);

    public Agent CreateAgent() => new() { agentId = id };

    /// <summary>The copy and the original share outfits, weapon and tiers.</summary>
    public AgentData Clone() => (AgentData)MemberwiseClone();

    public SkinData? GetDefaultSkin() => Array.Find(skins, skin => skin.unlockType == SkinUnlockType.DEFAULT);

    public void UnlockInInventory()
    {
        if (Database.GetAgentForId(id) == null || SceneReferences.ItemController is not { } controller)
        {
            Log.Error("Agent not added to Database.");
            return;
        }
        controller.inventory.UnlockAgent(id, raise: true, isNew: true);
        controller.inventory.Save();
    }

    /// <param name="format">how the ability's number is written; {0} is the number</param>
    public static string DescribeAbility(AgentId id, float value, string format = "{0}")
    {
        if (Database.GetAgentForId(id) is not { abilityKey.Length: > 0 } agent) return $"[NO STR] ID = {id}";
        var shown = value > 1 ? value : value * 100;
        return LocalizedUIText.GetString(agent.abilityKey, string.Format(null, format, shown.ToString("0")));
    }

    public override string ToString() => id.ToString();
}
