namespace Game;

public enum EnhancementTierLabel
{
    INVALID = -1,
    REGULAR = 0,

    ULTIMATE = 1,

    /// <summary>A tier whose enhancements help all of the player's agents, not only the agent that has them.</summary>
    GLOBAL = 2,
}

/// <summary>A group of an agent's enhancements, unlocked at the same level. The player chooses one of them.</summary>
public sealed class EnhancementTier
{
    public EnhancementTierLabel label;
    public List<EnhancementData> enhancements = [];
}

public partial struct EnhancementData
{
    public EnhancementId id;

    public float value1;

    public float value2;

    public static EnhancementData CreateInvalid() => new() { id = EnhancementId.INVALID };
}

/// <summary>The enhancement that the player has chosen in one tier.</summary>
public struct EnhancementSelection
{
    /// <summary>The index of the chosen enhancement in its tier, or -1 if none is chosen.</summary>
    public int index;

    /// <summary>1 if an enhancement is chosen, otherwise 0.</summary>
    public int upgrade;
}

public struct AgentEnhancement
{
    public EnhancementTierLabel label;
    public EnhancementId id;
    public float value1;
    public float value2;

    public int tier;
    public int index;

    public static AgentEnhancement Create(EnhancementData data, int tier, int index, EnhancementTierLabel label) =>
        new() { label = label, id = data.id, value1 = data.value1, value2 = data.value2, tier = tier, index = index };
}

[ContentOf("catalogues/enhancements.json")]
public sealed class EnhancementReference
{
    public List<Element> enhancements = [];

    public struct Element
    {
        public EnhancementId id;
        [TextKey] public string titleKey;

        public readonly string title => LocalizedUIText.GetString(titleKey);
    }

    public Element GetElement(EnhancementId id)
    {
        var index = enhancements.FindIndex(element => element.id == id);
        return index < 0 ? new() { id = id, titleKey = "unset" } : enhancements[index];
    }
}
