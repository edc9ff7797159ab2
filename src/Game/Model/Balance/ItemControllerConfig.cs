/*
 * Holds the balance tables and answers lookups on them: bonus pools, scaling, level limits, prices
 * and salvage rewards. Parse fills the fields and bonusMap, which the methods then use. Many
 * lookups go through At, so a table that is too short carries on with its last entry instead of
 * failing. The price methods have overloads that take a weapon, for its current state, and
 * overloads that take indexes, which GetSalvageRewards uses while it walks through a weapon's past
 * upgrades.
 */
namespace Game;

/// <summary>The balance of weapons, gear and agents, read from the tables of <see cref="CorvaneGameConfig"/>.</summary>
public sealed partial class ItemControllerConfig
{
    /// <summary>
    /// The scaling defaults step in only when a table is empty. A rarity beyond the end of a filled
    /// table gets the last entry.
    /// </summary>
    const float DefaultRegularScaling = 0.05f;
    const float DefaultRankScaling = 5;
    const float DefaultLimitBreakScaling = 0.05f;
    const int DefaultRankIncrement = 10;
    const int AgentMaxLevel = 49;

    public BonusSelectionConfig[] weapon_bonus_selection_config = [];
    public BonusConfig[] weapon_bonus_configs = [];

    public Gear.BonusConfig[] gear_bonus = [];
    public GearUtils.GearStatsConfig[] gear_stats = [];
    public GearUtils.GearBonusLayoutsConfig[] gear_bonus_layout = [];

    // How upgrades raise the damage. The lists hold percentages, by rarity.
    public float[] weapon_scaling_regular = [];
    public float[] weapon_scaling_rank = [];
    public float[] weapon_scaling_limitbreak = [];
    /// <summary>
    /// Parse keeps this at 1 or more.
    /// </summary>
    public float weapon_scaling_exponent;

    public List<LimitBreakRequirement> weapon_limitbreak_requirements = [];
    public UpgradeConfig weapon_upgrade_requirements;
    public UpgradeConfig weapon_rankup_requirements;
    /// <summary>
    /// Entry 0 is for a weapon with one limit break, entry 1 for two, and so on; the same goes for
    /// the cash below.
    /// </summary>
    public int[] weapon_upgrade_added_scrap = [];
    public int[] weapon_upgrade_added_cash = [];

    public int[] rank_max_levels = [];

    /// <summary>How many regular upgrades a weapon gets in each rank, before the next rank-up or limit break.</summary>
    public int[] weapon_rank_upgrade_increments = [];

    /// <summary>Each item level above the first raises the damage by this percentage.</summary>
    public float weapon_itemlevel_scaling;

    /// <summary>Each rarity above the lowest raises the damage by this percentage.</summary>
    public float weapon_rarities_scaling;

    public AgentCardTierConfig[] agent_card_configs = [];
    public AgentOverrideStats[] agent_overrides = [];
    /// <summary>
    /// The number of levels in each bracket, not their limits: with [5, 10], levels up to 5 are in
    /// bracket 0 and levels 6 to 15 in bracket 1. Higher levels stay in the last bracket.
    /// </summary>
    public int[] agent_upgrade_brackets = [];
    /// <summary>
    /// Indexed by bracket, like the cash below. AgentUtils also casts the bracket to a Rarity to
    /// choose which cards are paid.
    /// </summary>
    public int[] agent_upgrade_bracket_prices_cards = [];
    public int[] agent_upgrade_bracket_prices_cash = [];

    public int inventory_expand_slot_price;
    public int inventory_expand_step_price_increase;
    public int inventory_expand_step_size;
    public int inventory_max_size;

    public int salvage_weaponparts_gem_price;
    public int salvage_tools_gem_price;

    public List<ScrapRewards> scrap_rewards = [];

    /// <summary>
    /// Filled by Parse alone. In a config made just with new it is empty, and each weapon bonus
    /// then has a combat power of 0.
    /// </summary>
    readonly Dictionary<BonusType, BonusConfig> bonusMap = [];

    /// <summary>Returns the entry at this index, or the last entry if the table is shorter.</summary>
    internal static T? At<T>(IReadOnlyList<T>? table, int index) =>
        table is { Count: > 0 } ? table[Math.Clamp(index, 0, table.Count - 1)] : default;

    /// <summary>
    /// The fallback is for an empty table only; an index out of range is still clamped. That check
    /// also makes the null-forgiving operator valid for the table itself.
    /// </summary>
    static T At<T>(T[] table, int index, T otherwise) => table.Length > 0 ? At(table, index)! : otherwise;

    /// <summary>
    /// Rows marked UNSET are joined with the category's own rows, so a bonus can be listed twice;
    /// Distinct keeps it from filling two places in the pool.
    /// </summary>
    public List<BonusType> GetBonusPoolForWeapon(WeaponCategory category) =>
        [.. weapon_bonus_selection_config.Where(row => row.category == WeaponCategory.UNSET || row.category == category)
            .SelectMany(row => row.attributes ?? []).Distinct()];

    /// <summary>
    /// A null list means that nothing is taken yet. The result can be empty once the allowed
    /// bonuses are used up.
    /// </summary>
    public List<Gear.BonusConfig> GetBonusPoolForGear(GearCategory category, Rarity rarity, List<GearBonusId>? taken = null) =>
        [.. gear_bonus.Where(row => row.IsAllowedForCategory(category) && row.IsAllowedForRarity(rarity)
            && !(taken?.Contains(row.id) ?? false))];

    /// <summary>
    /// An unknown type gives a default row, whose cpValue of 0 makes the bonus worth no combat
    /// power.
    /// </summary>
    public BonusConfig GetWeaponBonusConfig(BonusType type) => bonusMap.GetValueOrDefault(type);

    public Gear.BonusConfig GetGearBonusConfig(GearBonusId id) => Array.Find(gear_bonus, row => row.id == id);

    public GearUtils.GearStatsConfig GetGearStatsConfig(Rarity rarity) => At(gear_stats, (int)rarity);

    public float GetRegularScaling(Rarity rarity) => At(weapon_scaling_regular, (int)rarity, DefaultRegularScaling);
    public float GetRankScaling(Rarity rarity) => At(weapon_scaling_rank, (int)rarity, DefaultRankScaling);
    public float GetLimitBreakScaling(Rarity rarity) => At(weapon_scaling_limitbreak, (int)rarity, DefaultLimitBreakScaling);
    /// <summary>
    /// Level 1 gives exactly 1. With a scaling of 10, level 3 gives 1 + 10 * 2 / 100 = 1.2.
    /// </summary>
    public float GetItemLevelMultiplier(int itemLevel) => 1 + weapon_itemlevel_scaling * (itemLevel - 1) / 100;
    public int GetRankUpgradeIncrement(int rank) => At(weapon_rank_upgrade_increments, rank, DefaultRankIncrement);

    /// <summary>The highest upgrade level of a weapon of this rarity. Regular upgrades, rank-ups and limit breaks each count as one level.</summary>
    public int GetWeaponMaxLevel(Rarity rarity)
    {
        // The (int)rarity value 0 allows one limit break, and each higher rarity one more.
        var limitBreaks = (int)rarity + 1;
        // A weapon goes through cycle 0, then one more cycle after each limit break. Cycle n has n
        // rank-ups, which add up to limitBreaks * (limitBreaks + 1) / 2; the limit breaks
        // themselves are added last.
        var level = limitBreaks * (limitBreaks + 1) / 2 + limitBreaks;
        // Includes the cycle after the last limit break. For rarity 0 and increments of 10, the
        // steps above give 1 + 1 = 2, cycle 0 adds 10 and cycle 1 adds 20, so the highest level is
        // 32.
        for (int cycle = 0; cycle <= limitBreaks; cycle++)
            for (int rank = 0; rank <= cycle; rank++) level += GetRankUpgradeIncrement(rank);
        return level;
    }

    public GameUtils.UpgradePrice GetUpgradePrice(int level, int limitBreaks)
    {
        var price = weapon_upgrade_requirements.GetPrice(level);
        // Without this return, index -1 would be clamped to 0 and a weapon with no limit break
        // would pay the first surcharge.
        if (limitBreaks <= 0) return price;
        // The entry is the whole surcharge, not a step: three limit breaks add entry 2 alone, not
        // entries 0 to 2.
        price.cashPrice += At(weapon_upgrade_added_cash, limitBreaks - 1);
        price.scrapPrice += At(weapon_upgrade_added_scrap, limitBreaks - 1);
        return price;
    }

    public GameUtils.UpgradePrice GetUpgradePrice(ItemWeapon weapon) =>
        GetUpgradePrice(weapon.GetRegularLevel(), weapon.GetLimitBreakCount());

    public GameUtils.UpgradePrice GetRankUpPrice(int index) => weapon_rankup_requirements.GetPrice(index);
    /// <summary>
    /// The first rank-up comes after the first limit break, so one limit break means index 0.
    /// </summary>
    public GameUtils.UpgradePrice GetRankUpPrice(ItemWeapon weapon) => GetRankUpPrice(weapon.GetLimitBreakCount() - 1);

    public LimitBreakRequirement? GetLimitBreakRequirement(int index) => At(weapon_limitbreak_requirements, index);
    public LimitBreakRequirement? GetLimitBreakRequirement(ItemWeapon weapon) => GetLimitBreakRequirement(weapon.GetLimitBreakCount());

    /// <summary>
    /// Goes by rarity, not by the limit breaks already made. With five requirements, rarities from
    /// 4 up are capped; with none, all are.
    /// </summary>
    public bool IsLimitBreakCapped(ItemWeapon weapon) => (int)weapon.rarity >= weapon_limitbreak_requirements.Count - 1;

    /// <summary>
    /// A bonus value of 4 with a cpValue of 0.5 gives 2 percent.
    /// </summary>
    public float GetBonusCombatPower(ItemWeapon.Bonus bonus) => bonus.GetValue() * GetWeaponBonusConfig(bonus.type).cpValue;
    public float GetBonusBaseCombatPower(ItemWeapon.Bonus bonus) => bonus.GetBaseValue() * GetWeaponBonusConfig(bonus.type).cpValue;

    /// <summary>
    /// The limit is the same for all agents; the argument isn't read.
    /// </summary>
    public int GetAgentMaxLevel(Agent agent) => AgentMaxLevel;

    public CurrencyData GetSalvageRewards(ItemWeapon weapon)
    {
        var rewards = new CurrencyData();
        // An empty table switches salvage rewards off entirely, including the token and the
        // repayment of upgrades.
        if (scrap_rewards.Count == 0) return rewards;
        var category = weapon.GetCategory();
        rewards.weaponChestTokens = 1;
        // The outer At picks the rarity's row and the inner one its first scrap entry. A row
        // without scrap has a null list, which At turns into a count of 0.
        rewards.Add(category, At(At(scrap_rewards, (int)weapon.rarity).scraps, 0).count);
        // Each stretch is a run of regular upgrades made at the same number of limit breaks; End
        // tells which step, if any, closed it.
        foreach (var stretch in new UpgradePath(weapon.UpgradeLevel(), this))
        {
            // To is exclusive, so a stretch with From equal to To repays no regular upgrade.
            for (int level = stretch.From; level < stretch.To; level++)
                PayBack(ref rewards, category, GetUpgradePrice(level, stretch.LimitBreaks));
            if (stretch.End == UpgradeType.RANK) PayBack(ref rewards, category, GetRankUpPrice(stretch.Rank));
            // Only a limit break is paid in parts, so other stretches stop here. A missing
            // requirement or parts list counts as no parts.
            if (stretch.End != UpgradeType.LIMIT_BREAK) continue;
            foreach (var part in GetLimitBreakRequirement(stretch.LimitBreaks)?.parts ?? [])
                rewards.Add(part.ToWeaponPart(category).identifier, part.amount);
        }
        return rewards;
    }

    /// <summary>
    /// Returns the price in full. Scrap is credited to the weapon's own category, and ref makes the
    /// additions reach the caller's rewards.
    /// </summary>
    static void PayBack(ref CurrencyData rewards, WeaponCategory category, GameUtils.UpgradePrice price)
    {
        rewards.Add(category, price.scrapPrice);
        rewards.wrenches += price.wrenchPrice;
        rewards.cash += price.cashPrice;
    }
}
