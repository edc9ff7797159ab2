namespace Game;

/// <summary>What the loot comes from: a miniboss or a kind of box.</summary>
public enum SpecialLootSource
{
    LOOTBOX_AGENT_CARDS = 400,
    LOOTBOX_REGULAR = 401,
    LOOTBOX_SCRAP = 402,
    OPERATIONS_CHEST_EASY = 500,
    OPERATIONS_CHEST_MEDIUM = 501,
    OPERATIONS_CHEST_HARD = 502,
    OPERATIONS_CHEST_EXTREME = 503,
    MINI_BOSSES = 777,
}

/// <summary>The loot of a special source: a file of <c>content/loot</c>, named as its <see cref="SpecialLootSource"/>.</summary>
[ContentOf("loot")]
public sealed class SpecialLootConfigData : LootConfigData
{
    [FileName] public SpecialLootSource id;
}
