/*
 * Splits the one stored number, _upgradeLevel, into regular upgrades, rank-ups and limit breaks,
 * and derives the upgrade multiplier, the next step and its cost. GetUpgradeValues and
 * GetUpgradeMultiplier both replay the steps with UpgradePath. The counts for the current level
 * are kept in lastUpgradeValues, so the level has to change through SetUpgradeLevel, which clears
 * them. GetNextUpgradeType decides what comes next, and HasUpgradeRequirements checks the matching
 * price or parts.
 */
namespace Game;

public sealed partial class ItemWeapon
{
    Optional<UpgradeValues> lastUpgradeValues;

    static ItemControllerConfig Config => ItemController.GetConfig();

    /// <summary>
    /// Counts the regular upgrades, rank-ups and limit breaks of a weapon. After a limit break, regularNow and rankNow start again at 0.
    /// </summary>
    public struct UpgradeValues
    {
        /// <summary>
        /// regularTotal, rankTotal and limitbreak add up to the upgrade level.
        /// </summary>
        public int regularTotal;
        public int regularNow;
        public int rankTotal;
        public int rankNow;
        public int limitbreak;

        public override readonly string ToString() =>
            $"[UpgradeValues]: regularTotal = {regularTotal}, regularNow = {regularNow}, rankNow = {rankNow}, "
            + $"rankTotal = {rankTotal}, limitbreak = {limitbreak}";
    }

    public int UpgradeLevel() => _upgradeLevel;
    public int GetRank() => GetUpgradeValues().rankNow;
    public int GetRegularLevel() => GetUpgradeValues().regularNow;
    public int GetLimitBreakCount() => GetUpgradeValues().limitbreak;

    public void SetUpgradeLevel(int level, bool syncBonuses = false)
    {
        _upgradeLevel = level;
        // Has to come before GetLimitBreakCount below, which could otherwise return the count of
        // the old level.
        lastUpgradeValues.Clear();
        if (!syncBonuses || bonuses is not { Length: > 0 }) return;
        var limitBreaks = GetLimitBreakCount();
        for (int index = 0; index < bonuses.Length; index++) bonuses[index].limitbreakCount = limitBreaks;
    }

    /// <summary>
    /// Keeps the level between 0 and the maximum for the rarity, and leaves limitbreakCount in the
    /// bonuses as it is.
    /// </summary>
    public void AddUpgradeLevels(int steps)
    {
        SetUpgradeLevel(Math.Clamp(_upgradeLevel + steps, 0, GetMaxUpgradeLevel()));
        CloudController.SetDirtyOffline(true);
    }

    public void IncrementBonusLimitBreaks()
    {
        for (int index = 0; index < bonuses?.Length; index++) bonuses[index].limitbreakCount++;
    }

    public UpgradeValues GetUpgradeValues() => GetUpgradeValues(_upgradeLevel);

    /// <summary>
    /// If each rank took 10 regular upgrades, level 25 would be 10 regular, a limit break, 10
    /// regular, a rank-up and 3 regular: regularTotal 23, regularNow 13, rankTotal 1, rankNow 1,
    /// limitbreak 1.
    /// </summary>
    public UpgradeValues GetUpgradeValues(int level)
    {
        if (level == _upgradeLevel && !lastUpgradeValues.IsEmpty()) return lastUpgradeValues.GetValue();
        var values = new UpgradeValues();
        foreach (var stretch in new UpgradePath(level, Config))
        {
            if (stretch.End == UpgradeType.RANK) values.rankTotal++;
            // Each stretch overwrites these three, so the last one, which is still open, leaves
            // the present state.
            values.regularNow = stretch.To;
            values.rankNow = stretch.Rank;
            values.limitbreak = stretch.LimitBreaks;
        }
        values.regularTotal = level - values.rankTotal - values.limitbreak;
        if (level == _upgradeLevel) lastUpgradeValues.Set(values);
        return values;
    }

    public int GetMaxUpgradeLevel() => Config.GetWeaponMaxLevel(rarity);

    public bool IsMaxUpgraded() => _upgradeLevel >= GetMaxUpgradeLevel();

    public bool CanUpgrade() => !IsMaxUpgraded();

    /// <summary>
    /// Returns the regular level at which the next rank-up or limit break comes. This level is counted from 1, but
    /// <see cref="GetRegularLevel"/> counts from 0.
    /// </summary>
    public int GetNearestMaxUpgrade()
    {
        var level = 1;
        for (int rank = 0, last = GetRank(); rank <= last; rank++) level += Config.GetRankUpgradeIncrement(rank);
        return level;
    }

    public bool IsLimitBreakNext() => GetNextUpgradeType() == UpgradeType.LIMIT_BREAK;

    public bool IsRankUpNext() => GetNextUpgradeType() == UpgradeType.RANK;

    public UpgradeType GetNextUpgradeType()
    {
        var values = GetUpgradeValues();
        // With 10 regular upgrades per rank and rank 1, the nearest maximum is 21, so the next
        // step stays regular until regularNow is 20.
        if (GetNearestMaxUpgrade() != values.regularNow + 1) return UpgradeType.REGULAR;
        // Ranks are climbed until their number equals that of the limit breaks so far; only then
        // comes another limit break.
        return values.rankNow < values.limitbreak ? UpgradeType.RANK : UpgradeType.LIMIT_BREAK;
    }

    public bool CanLimitBreak() => !Config.IsLimitBreakCapped(this);

    /// <summary>
    /// Adds up percentages over the whole path, so upgrades from before a limit break keep
    /// counting. Level 0 gives 1.
    /// </summary>
    public float GetUpgradeMultiplier()
    {
        var percent = 0f;
        foreach (var stretch in new UpgradePath(_upgradeLevel, Config))
            percent += GetRegularPercent(stretch.From, stretch.To) + stretch.End switch
            {
                UpgradeType.RANK => Config.GetRankScaling(rarity),
                UpgradeType.LIMIT_BREAK => Config.GetLimitBreakScaling(rarity),
                _ => 0,
            };
        return 1 + percent / 100;
    }

    float GetRegularPercent(int from, int to)
    {
        var percent = Config.GetRegularScaling(rarity) * (to - from);
        // Starts at 1 at the lowest, because a negative base with a fractional exponent would give
        // NaN. From 0 to 3, with a scaling of 2 and an exponent of 1, the result is 2 * 3 + 0 + 1
        // + 2 = 9.
        for (int level = Math.Max(from, 1); level <= to; level++) percent += MathF.Pow(level - 1, Config.weapon_scaling_exponent);
        return percent;
    }

    public bool HasUpgradeRequirements()
    {
        // GetNextUpgradeType doesn't look at the maximum, so it is checked first.
        if (IsMaxUpgraded()) return false;
        return GetNextUpgradeType() switch
        {
            UpgradeType.LIMIT_BREAK => HasParts(Config.GetLimitBreakRequirement(this)),
            _ => IsAffordable(GetStepPrice()),
        };
    }

    /// <summary>The price of the next regular upgrade or rank-up. A limit break costs weapon parts instead.</summary>
    public GameUtils.UpgradePrice GetStepPrice() => IsRankUpNext() ? Config.GetRankUpPrice(this) : Config.GetUpgradePrice(this);

    /// <summary>
    /// A missing requirement counts as not met, but one with no parts is met at once.
    /// </summary>
    bool HasParts(LimitBreakRequirement? requirement) => requirement != null && Array.TrueForAll(requirement.parts ?? [],
        part => CurrencyWallet.Get(part.ToWeaponPart(GetCategory()).identifier) >= part.amount);

    bool IsAffordable(GameUtils.UpgradePrice price) => CurrencyWallet.Get(GetCategory()) >= price.scrapPrice
        && CurrencyWallet.GetCash() >= price.cashPrice && CurrencyWallet.GetWrenches() >= price.wrenchPrice;
}
