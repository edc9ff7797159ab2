/*
 * Turns weapons, gear, agents and loot into the short texts that the analytics events carry. The
 * methods keep no state, but DescribeWeaponStatus reads the wallet and the upgrade prices when it
 * is called. DescribeWeapon is the base for the weapon texts. Loot has two forms:
 * DescribeLootElement writes a readable name with an amount, and LootElementToText writes a list
 * of fields.
 */
namespace Game;

public static partial class AnalyticsEvents
{
    static string Lower<T>(T value) where T : struct, Enum => value.ToString().ToLowerInvariant();

    /// <summary>
    /// Gear without data counts as UNSET, so callers always get a category to write.
    /// </summary>
    static GearCategory GetCategory(ItemGear gear) => gear.GetGearData()?.category ?? GearCategory.UNSET;

    public static string GetMovementText(bool income) => income ? "income" : "outcome";

    /// <summary>
    /// The order is id, category, rarity as a number, item level and upgrade level. An empty slot
    /// gives an empty text.
    /// </summary>
    public static string DescribeWeapon(ItemWeapon? weapon) => weapon == null
        ? ""
        : $"{weapon.weaponID},{weapon.GetCategory()},{(int)weapon.rarity},{weapon.itemLevel},{weapon.UpgradeLevel()}";

    /// <summary>Returns the weapon's description, followed by the scrap and cash that the player still needs for its next upgrade.</summary>
    public static string DescribeWeaponStatus(ItemWeapon weapon)
    {
        // -1 stays in both places when the weapon is fully upgraded, which sets it apart from 0,
        // where the player already has enough.
        var (scrap, cash) = (-1, -1);
        if (!weapon.IsMaxUpgraded())
        {
            var config = ItemController.GetConfig();
            var price = weapon.GetNextUpgradeType() switch
            {
                UpgradeType.RANK => config.GetRankUpPrice(weapon),
                UpgradeType.REGULAR => config.GetUpgradePrice(weapon),
                _ => default,
            };
            // With a price of 100 scrap, a player who owns 30 still needs 70, and one who owns 120
            // needs 0.
            scrap = Math.Max(price.scrapPrice - CurrencyWallet.Get(weapon.GetCategory()), 0);
            cash = Math.Max(price.cashPrice - CurrencyWallet.GetCash(), 0);
        }
        return $"{DescribeWeapon(weapon)},{scrap},{cash}";
    }

    /// <summary>Returns a JSON member for each slot, such as <c>"w1":"UZI,SUBMACHINE_GUN,0,1,0"</c>.</summary>
    public static List<string> GetWeaponEntries(IEnumerable<ItemWeapon?> weapons)
    {
        var nextWeapon = 1;
        return [.. weapons.Select(weapon => $"\"w{(weapon == null ? nextWeapon : nextWeapon++)}\":\"{DescribeWeapon(weapon)}\"")];
    }

    /// <summary>
    /// Each piece adds the quoted first letter of its category, so two pieces of one category give
    /// the same letter twice.
    /// </summary>
    public static List<string> GetGearLettersOfRarity(Rarity rarity, IEnumerable<ItemGear> gear) =>
        [.. gear.Where(piece => piece.rarity == rarity).Select(piece => $"\"{Lower(GetCategory(piece))[0]}\"")];

    public static string DescribeAgent(Agent? agent) =>
        agent == null ? "\"agent\":\"\"" : $"\"agent\":\"{agent.agentId}, {agent.GetDisplayLevel()}\"";

    public static string DescribeLootElement(LootElement element, bool quoted)
    {
        var name = element.type switch
        {
            LootType.CASH => "cash",
            LootType.AGENT => $"agent {element.agentId}",
            LootType.WEAPON => $"weapon {element.weapon!.weaponID} {(int)element.weapon.rarity} {element.weapon.itemLevel}",
            LootType.GEMS => "gems",
            LootType.WEAPON_SCRAP => $"weapon scrap {element.scrapType}",
            LootType.WEAPON_PARTS => $"weapon parts {element.wpIdentifier.category} {element.wpIdentifier.rarity} {element.wpIdentifier.type}",
            LootType.RAID_TICKET => "raid ticket",
            LootType.AGENT_CARDS => "agent cards",
            LootType.TOOLS => "tools",
            LootType.AGENT_SHARDS => $"agent shards {element.agentId}",
            LootType.GEAR_FRAGMENTS => "gear fragments",
            LootType.WEAPON_CHEST_TOKENS => "weapon chest tokens",
            _ => "unknwn.",
        };
        // An agent or weapon counts as one, whatever amount the element holds.
        var amount = element.type is LootType.AGENT or LootType.WEAPON ? 1 : element.amount;
        return quoted ? $"\"{name}\":{amount}" : $"{name}:{amount}";
    }

    public static string LootElementToText(LootElement element, bool withAmount, string separator)
    {
        // An element must carry the object that its type calls for: a weapon for WEAPON, gear for
        // GEAR. Values kept as enums are written by name, and those cast to int as numbers.
        object[] parts = element.type switch
        {
            LootType.AGENT or LootType.AGENT_SHARDS => [element.agentId],
            LootType.WEAPON => [element.weapon!.weaponID, element.weapon.GetCategory(), (int)element.weapon.rarity],
            LootType.WEAPON_SCRAP => [element.scrapType],
            LootType.WEAPON_PARTS => [element.wpIdentifier.category, element.wpIdentifier.rarity, element.wpIdentifier.type],
            LootType.AGENT_CARDS => [element.rarity],
            LootType.GEAR => [element.gear!.id, (int)element.rarity],
            _ => [],
        };
        // With "," a weapon gives, for example, "weapon,UZI,SUBMACHINE_GUN,0", and withAmount adds
        // the amount at the end. Array.Empty gives the conditional its type, which the bracketed
        // list alone can't do.
        return string.Join(separator, [Lower(element.type), .. parts, .. withAmount ? [element.amount] : Array.Empty<object>()]);
    }
}
