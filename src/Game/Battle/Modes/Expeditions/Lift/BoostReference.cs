namespace Game;

/// <summary>The boosts that the player can win on the wheel in the tower's lift, and the wheel's chances.</summary>
[ContentOf("catalogues/boosts.json")]
public sealed partial class BoostReference
{
    public List<BoostConfig> boosts = [];

    /// <summary>The wheel's settings for the first spin and for the second.</summary>
    public List<BoostWheel.WheelConfig> wheelConfigs = [];

    public struct BoostConfig
    {
        public BoostType type;

        /// <summary>The name of the model that the boost's icon shows.</summary>
        public string icon;

        /// <summary>The boost's strength, with one entry for each rarity.</summary>
        public Data[]? data;
    }

    public struct Data
    {
        /// <summary>The boost's strength. Depending on the boost's type, it is a factor, a share or a count.</summary>
        public float value;

        /// <summary>True if the boost does not exist in this rarity.</summary>
        public bool disabled;
    }

    public BoostConfig GetConfig(BoostType type) => boosts.Find(boost => boost.type == type);

    public float GetValue(BoostType type, int rarity) =>
        GetConfig(type).data is { Length: > 0 } data ? data[Math.Clamp(rarity, 0, data.Length - 1)].value : 0;

    public float GetValue(BoostSlot slot) => GetValue(slot.type, slot.rarity);

    public bool IsAvailable(BoostType type, int rarity) =>
        GetConfig(type).data is { } data && rarity >= 0 && rarity < data.Length && !data[rarity].disabled;
}

public sealed partial class Reference
{
    public readonly BoostReference boostRef = ContentLibrary.Game.One<BoostReference>();
}
