namespace Game;

/// <summary>Raids: short runs for tickets, for better chests.</summary>
public static class RaidController
{
    public const string KEY = "RAID_CONTROLLER_DATA_KEY";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>The run that was generated last.</summary>
        public Instance? instance;
    }

    public sealed class Instance
    {
        /// <summary>It was paid for with a second ticket.</summary>
        public bool doubleBonuses;
    }

    public static bool IsBonusLootActive() => GameStorage.LoadOrNew<Data>().instance is { doubleBonuses: true };

    /// <summary>How likely each kind of chest is at the end.</summary>
    public static (ChestQuality Quality, int Weight)[] GetChestWeights(bool boosted) => boosted
        ? [(ChestQuality.GREEN, 75), (ChestQuality.RED, 20), (ChestQuality.PURPLE, 5)]
        : [(ChestQuality.SILVER, 60), (ChestQuality.GREEN, 30), (ChestQuality.RED, 10)];
}
