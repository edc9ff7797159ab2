namespace Game;

/// <summary>The kinds of loot. The player's save contains these numbers, so they must never change.</summary>
public enum LootType
{
    CASH = 0,
    AGENT = 1,
    WEAPON = 3,
    GEMS = 4,
    WEAPON_SCRAP = 5,
    WEAPON_PARTS = 6,
    RAID_TICKET = 7,
    AGENT_CARDS = 8,
    TOOLS = 9,
    AGENT_SHARDS = 10,
    GEAR_FRAGMENTS = 11,
    GEAR = 12,
    WEAPON_CHEST_TOKENS = 13,
}
