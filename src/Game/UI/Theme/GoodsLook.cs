/*
 * Holds the colour pairs with which GoodsGround fills its gradient, and picks one for a type of
 * loot. Several types share a pair, so the colours alone don't identify the loot.
 */
namespace Game;

public sealed record GoodsLook(Color Light, Color Deep)
{
    public static readonly GoodsLook Cash = Of("#6FE0A0", "#1F7A55");
    public static readonly GoodsLook Gems = Of("#6FE3FF", "#2468B8");
    public static readonly GoodsLook Scrap = Of("#A9B4FF", "#4C57B4");
    public static readonly GoodsLook Cards = Of("#9D84FF", "#4B3BA8");
    public static readonly GoodsLook Tickets = Of("#D28CFF", "#7436A8");
    public static readonly GoodsLook Chests = Of("#FFC36B", "#B0572A");

    /// <summary>Returns the colours of this kind of loot, or null for agents, weapons and gear.</summary>
    public static GoodsLook? Of(LootType type) => type switch
    {
        LootType.CASH => Cash,
        LootType.GEMS or LootType.AGENT_SHARDS => Gems,
        LootType.WEAPON_SCRAP or LootType.WEAPON_PARTS or LootType.TOOLS => Scrap,
        LootType.AGENT_CARDS => Cards,
        LootType.RAID_TICKET => Tickets,
        LootType.GEAR_FRAGMENTS or LootType.WEAPON_CHEST_TOKENS => Chests,
        _ => null,
    };

    static GoodsLook Of(string light, string deep) => new(Color.Hex(light), Color.Hex(deep));
}
