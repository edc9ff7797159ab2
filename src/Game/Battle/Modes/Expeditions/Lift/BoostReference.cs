namespace Game;

/// <summary>The boosts from the wheel in the tower's lift.</summary>
[ContentOf("catalogues/boosts.json")]
public sealed partial class BoostReference
{
    public List<BoostConfig> boosts = [];

    /// <summary>One for each spin.</summary>
    public List<BoostWheel.WheelConfig> wheelConfigs = [];

    public struct BoostConfig
    {
        public BoostType type;

        /// <summary>The name of a model.</summary>
        public string icon;

        /// <summary>One for each rarity.</summary>
        public Data[]? data;
    }

    public struct Data
    {
        /// <summary>A factor, a share or a number, depending on the boost.</summary>
        public float value;

        /// <summary>The boost does not exist in this rarity.</summary>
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
