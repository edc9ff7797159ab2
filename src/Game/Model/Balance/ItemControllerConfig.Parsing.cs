/*
 * Builds an ItemControllerConfig from the texts and numbers of a CorvaneGameConfig. Parse reads
 * each table through a helper, forces single numbers into their ranges, and finally indexes the
 * weapon bonuses by type. Increments and prices that fail their checks are replaced by the ones in
 * a newly created CorvaneGameConfig, with a warning. Other tables may stay empty, and the lookups
 * in ItemControllerConfig have to cope with that.
 */
using Newtonsoft.Json;

namespace Game;

public sealed partial class ItemControllerConfig
{
    /// <summary>
    /// Parse forces inventory_max_size into this range: 0 becomes 10, and 5000 becomes 1000.
    /// </summary>
    const int SmallestInventoryLimit = 10, LargestInventoryLimit = 1000;

    /// <summary>
    /// Takes the whole configuration, not single texts, because the helpers for prices select the
    /// same field from it and from the built-in one.
    /// </summary>
    public static ItemControllerConfig Parse(CorvaneGameConfig remote)
    {
        // The lower bounds keep the exponent, the slot price, the step size and the salvage prices
        // at 1 or more. The price increase and the two percentages may be 0, which turns their
        // effect off.
        var config = new ItemControllerConfig
        {
            weapon_bonus_configs = Table<BonusConfig>(remote.weapon_attribute_config),
            gear_bonus = Table<Gear.BonusConfig>(remote.gear_bonus_config),
            weapon_bonus_selection_config = Table<BonusSelectionConfig>(remote.weapon_category_attribute_list),
            weapon_upgrade_requirements = ReadPrices(remote, tables => tables.weapon_upgrade_requirements),
            weapon_rankup_requirements = ReadPrices(remote, tables => tables.weapon_rankup_requirements),
            weapon_rank_upgrade_increments = ReadIncrements(remote.weapon_rank_upgrade_increments),
            weapon_upgrade_added_cash = Table<int>(remote.weapon_upgrade_added_cash),
            weapon_upgrade_added_scrap = Table<int>(remote.weapon_upgrade_added_scrap),
            gear_stats = Table<GearUtils.GearStatsConfig>(remote.gear_stats_config),
            gear_bonus_layout = Table<GearUtils.GearBonusLayoutsConfig>(remote.gear_bonus_layouts),
            rank_max_levels = Table<int>(remote.weapon_max_levels),
            weapon_limitbreak_requirements = [.. Table<LimitBreakRequirement>(remote.weapon_limitbreak_requirements)],
            scrap_rewards = [.. Utils.JsonWrap2<int>.FromJson(remote.weapon_dissassemble_rewards, "").Select(ReadScrapRow)],
            weapon_scaling_regular = Table<float>(remote.weapon_scaling_regular),
            weapon_scaling_rank = Table<float>(remote.weapon_scaling_rank),
            weapon_scaling_limitbreak = Table<float>(remote.weapon_scaling_limitbreak),
            weapon_scaling_exponent = Math.Max(remote.weapon_scaling_exponent, 1),
            agent_overrides = Table<AgentOverrideStats>(remote.agent_data_overrides),
            inventory_expand_slot_price = Math.Max(remote.inventory_expand_slot_price, 1),
            inventory_expand_step_price_increase = Math.Max(remote.inventory_expand_step_price_increase, 0),
            inventory_expand_step_size = Math.Max(remote.inventory_expand_step_size, 1),
            inventory_max_size = Math.Clamp(remote.inventory_max_size, SmallestInventoryLimit, LargestInventoryLimit),
            weapon_itemlevel_scaling = Math.Max(0, remote.weapon_itemlevel_scaling),
            weapon_rarities_scaling = Math.Max(0, remote.weapon_rarities_scaling),
            salvage_weaponparts_gem_price = Math.Max(1, remote.weapon_salvage_parts_price),
            salvage_tools_gem_price = Math.Max(1, remote.weapon_salvage_tool_price),
            agent_card_configs = PriceTable<AgentCardTierConfig>(remote, tables => tables.agent_card_upgrade_data),
            agent_upgrade_brackets = PriceTable<int>(remote, tables => tables.agent_level_brackets),
            agent_upgrade_bracket_prices_cards = PriceTable<int>(remote, tables => tables.agent_level_bracket_prices_cards),
            agent_upgrade_bracket_prices_cash = PriceTable<int>(remote, tables => tables.agent_level_bracket_prices_cash),
        };
        // This has to wait until weapon_bonus_configs is filled. The first row of a type wins; a
        // later one stays in the array, but GetWeaponBonusConfig won't return it.
        foreach (var row in config.weapon_bonus_configs)
            if (!config.bonusMap.TryAdd(row.type, row)) Log.Warning($"DUPLICATE BONUS KEY : {row.type}");
        return config;
    }

    /// <summary>
    /// The filter matters for rows that are objects, such as AgentOverrideStats, where a JSON null
    /// would otherwise end up in the table. Numbers and other value types always pass it.
    /// </summary>
    static T[] Table<T>(string text) => [.. Utils.JsonWrap<T>.FromJson(text, "").Where(row => row != null)];

    /// <summary>
    /// One entry of 0 or less rejects the whole table: [5, 0, 10] is replaced completely, not just
    /// its second entry. An empty table passes, since TrueForAll is true for no entries;
    /// GetRankUpgradeIncrement then answers with DefaultRankIncrement.
    /// </summary>
    static int[] ReadIncrements(string text)
    {
        var table = Table<int>(text);
        if (Array.TrueForAll(table, static upgrades => upgrades > 0)) return table;
        Log.Warning($"A rank has no upgrades ({text}); the game uses its own table.");
        return Table<int>(new CorvaneGameConfig().weapon_rank_upgrade_increments);
    }

    /// <summary>
    /// The field comes as a function so that the fallback can read the same field from a new
    /// CorvaneGameConfig.
    /// </summary>
    static T[] PriceTable<T>(CorvaneGameConfig remote, Func<CorvaneGameConfig, string> text)
    {
        var table = Table<T>(text(remote));
        // A price of 0 is allowed. OfType<int> finds nothing in a table of AgentCardTierConfig, so
        // such a table only has to have a row.
        if (table.Length > 0 && !table.OfType<int>().Any(static price => price < 0)) return table;
        Log.Warning($"A table of prices is empty, or has a price below 0 ({text(remote)}); the game uses its own table.");
        return Table<T>(text(new()));
    }

    /// <summary>
    /// Unreadable text and empty prices both end at the last line, which reads the built-in prices;
    /// only the warning differs.
    /// </summary>
    static UpgradeConfig ReadPrices(CorvaneGameConfig remote, Func<CorvaneGameConfig, string> text)
    {
        try
        {
            // Reading as a nullable type lets a JSON null arrive here as null. Prices equal to the
            // default value count as empty too, so that upgrades don't end up without prices.
            if (PlainJson.Read<UpgradeConfig?>(text(remote)) is { } prices && !prices.Equals(default(UpgradeConfig))) return prices;
            Log.Warning("The prices of upgrades are empty; the game uses its own prices.");
        }
        catch (JsonException error)
        {
            Log.Warning($"The prices of upgrades can't be read ({text(remote)}); the game uses its own prices.", error);
        }
        // Stands outside the try block: an error in the built-in text isn't caught here and ends
        // Parse.
        return PlainJson.Read<UpgradeConfig>(text(new()));
    }

    /// <summary>
    /// Reads an amount of cash and an amount of scrap. The scrap's category stays unset: a salvaged weapon gives scrap of its own category.
    /// </summary>
    static ScrapRewards ReadScrapRow(int[] row) => new()
    {
        cash = At(row, 0),
        scraps = row is not { Length: > 1 } ? null : [new() { category = WeaponCategory.UNSET, count = row[1] }],
    };
}
