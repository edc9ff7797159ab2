namespace Game;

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

/// <summary>The loot of a <see cref="SpecialLootSource"/>, from a file of <c>content/loot</c>.</summary>
[ContentOf("loot")]
public sealed class SpecialLootConfigData : LootConfigData
{
    [FileName] public SpecialLootSource id;
}
