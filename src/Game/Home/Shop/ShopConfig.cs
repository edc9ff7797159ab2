/*
 * Turns the remote configuration into the amounts, prices and intervals that ShopController and
 * PurchasePopup read. The values are computed once, in field initialisers, so a later change to
 * the remote object does not reach an existing instance. Amounts read through ReadAmounts and
 * ReadAmount fall back to the defaults of a new CorvaneGameConfig when they are not positive. The
 * other numbers taken from the configuration are only raised to a lower limit or clamped to a
 * range.
 */
namespace Game;

/// <summary>The shop's amounts and prices. Intervals and durations are in seconds.</summary>
public sealed class ShopConfig(CorvaneGameConfig remote)
{
    /// <summary>
    /// Year is 365 days of 86400 seconds.
    /// </summary>
    const int LeastInterval = 30, Year = 31536000;

    // The amounts of cash and gems that the shop sells.
    public readonly int[] cashPurchases = ReadAmounts(remote, static config => config.iap_cash_purchases);
    public readonly int[] gemPurchases = ReadAmounts(remote, static config => config.iap_gem_purchases);

    // Sold in a popup outside the shop.
    public readonly int cashPack = ReadAmount(remote, static config => config.iap_cash_pack_amount);
    /// <summary>
    /// PurchasePopup uses the same index here and in ProductIds.GemPacks, so both must list the
    /// packs in the same order and have an entry for each size from 0 to 2.
    /// </summary>
    public readonly int[] gemPacks =
    [
        ReadAmount(remote, static config => config.iap_gem_pack_amount), ReadAmount(remote, static config => config.iap_gem_pack_2_amount),
        ReadAmount(remote, static config => config.iap_gem_pack_3_amount),
    ];

    /// <summary>Whether each gem offer in the shop gives double gems when the player buys it for the first time.</summary>
    public readonly bool gemsPackFirstPurchaseBonus = remote.iap_gemspack_first_purchase_bonus == 1;

    /// <summary>The price of one agent shard, in gems.</summary>
    public readonly int agentShardsSinglePrice = Math.Max(1, remote.iap_agent_shards_single_price);

    // Packs in four sizes.
    public readonly int[] resourcePackCash =
        AtLeast(0, remote.iap_resource_pack_1_cash, remote.iap_resource_pack_2_cash, remote.iap_resource_pack_3_cash,
            remote.iap_resource_pack_4_cash);
    /// <summary>
    /// The index is the pack's size, from 0 to 3. The stored tier reaches 4 once the largest pack
    /// is bought, so check IsAvailableResourcePack before using it as an index.
    /// </summary>
    public readonly int[] resourcePackGems =
        AtLeast(0, remote.iap_resource_pack_1_gems, remote.iap_resource_pack_2_gems, remote.iap_resource_pack_3_gems,
            remote.iap_resource_pack_4_gems);
    public readonly int[] scrapPackScrap =
        AtLeast(0, remote.iap_scrap_pack_1_scrap, remote.iap_scrap_pack_2_scrap, remote.iap_scrap_pack_3_scrap, remote.iap_scrap_pack_4_scrap);

    // Packs for a limited time.
    public readonly int starterPackCash = Math.Max(1, remote.iap_starterpack_cash);
    public readonly int starterPackGems = Math.Max(1, remote.iap_starterpack_gems);
    public readonly int starterPackScrap = Math.Max(1, remote.iap_starterpack_scrap);
    public readonly int starterPackAvailableInterval = Math.Max(1, remote.iap_starterpack_available_interval);

    public readonly int chestPackGemCount = Math.Max(1, remote.iap_chestpack_gem_count);
    public readonly int chestPackAvailableInterval = Math.Max(1, remote.iap_chestpack_available_interval);
    public readonly int chestPackRecurInterval = Math.Max(1, remote.iap_chestpack_reccur_interval);

    public readonly int limitBreakPackGemCount = Math.Max(1, remote.iap_limitbreakpack_gem_count);
    public readonly int limitBreakPackAvailableInterval = Math.Max(1, remote.iap_limitbreakpack_available_interval);
    public readonly int limitBreakPackRecurInterval = Math.Max(1, remote.iap_limitbreakpack_reccur_interval);

    public readonly int agentShardsPackShardsCount = Math.Max(1, remote.iap_agentsshardspack_shards_count);
    public readonly int agentShardsPackAvailableInterval = Math.Max(1, remote.iap_agentsshardspack_available_interval);
    public readonly int agentShardsPackRecurInterval = Math.Max(1, remote.iap_agentsshardspack_reccur_interval);

    public readonly int toolsPackGemsCount = Math.Max(1, remote.iap_toolspack_gems_count);
    public readonly int toolsPackToolsCount = Math.Max(1, remote.iap_toolspack_tools_count);
    public readonly int toolsPackAvailableInterval = Math.Max(1, remote.iap_toolspack_available_interval);
    public readonly int toolsPackRecurInterval = Math.Max(1, remote.iap_toolspack_reccur_interval);

    public readonly int materialsMegaBundleGemsAmount = Math.Max(0, remote.iap_materialsMegaBundle_gemsAmount);
    public readonly int materialsMegaBundleMaterialsAmount = Math.Max(0, remote.iap_materialsMegaBundle_materialsAmount);
    public readonly int materialsMegaBundleCashAmount = Math.Max(0, remote.iap_materialsMegaBundle_cashAmount);
    /// <summary>
    /// The lower limit here is 30 seconds, while the recurrence below may be as short as 1.
    /// </summary>
    public readonly int materialsMegaBundleAvailableInterval = Math.Max(LeastInterval, remote.iap_materialsMegaBundle_availabel_interval);
    public readonly int materialsMegaBundleRecurInterval = Math.Max(1, remote.iap_materialsMegaBundle_reccurInterval);

    public readonly int lmgPackDuration = Math.Max(LeastInterval, remote.iap_lmgpack_duration);
    /// <summary>
    /// Values below -1 become -1, so both -1 and 0 get through. Code that reads this must not
    /// assume a positive interval.
    /// </summary>
    public readonly int lmgPackRecurInterval = Math.Max(-1, remote.iap_lmgpack_recur_interval);
    public readonly int lmgPackScrapAmount = Math.Max(0, remote.iap_lmgpack_scrapAmount);
    public readonly int lmgPackCashAmount = Math.Max(0, remote.iap_lmgpack_cashAmount);

    public readonly int raidOfferDuration = Math.Max(LeastInterval, remote.iap_raidoffer_duration);
    public readonly int raidOfferRecurInterval = Math.Max(-1, remote.iap_raidoffer_recur_interval);
    public readonly int raidOfferTicketAmount = Math.Max(1, remote.iap_raidoffer_ticketAmount);

    public readonly int tripleOfferDuration = Math.Max(LeastInterval, remote.iap_tripleOffer_duration);
    /// <summary>
    /// This limit is 60 seconds, twice the shortest duration. The two values are checked
    /// separately, so a long configured duration can still exceed the recurrence.
    /// </summary>
    public readonly int tripleOfferRecurInterval = Math.Max(60, remote.iap_tripleOffer_recur_interval);

    // Packs that cost gems.
    public readonly int monthlyAvailablePileOfMaterials = Math.Max(0, remote.iap_monthly_available_pile_of_materials);
    /// <summary>
    /// With 0, GetMonthlyOffersLeft returns 0 from the start of the month.
    /// </summary>
    public readonly int monthlyAvailablePileOfTools = Math.Max(0, remote.iap_monthly_available_pile_of_tools);
    public readonly int monthlyPileOfMaterialsAmount = Math.Max(1, remote.iap_monthly_pile_of_materials_amount);
    public readonly int monthlyPileOfMaterialsPrice = Math.Max(1, remote.iap_monthly_pile_of_materials_price);
    public readonly int monthlyPileOfToolsAmount = Math.Max(1, remote.iap_monthly_pile_of_tools_amount);
    public readonly int monthlyPileOfToolsPrice = Math.Max(1, remote.iap_monthly_pile_of_tools_price);

    /// <summary>
    /// GetWeaponChestFeaturedWeapon takes a remainder by this interval, so it must never be 0.
    /// </summary>
    public readonly int weaponChestRefreshInterval = Math.Clamp(remote.iap_weapon_chest_refresh_interval, LeastInterval, Year);
    /// <summary>
    /// Applies after the featured weapon is won, and only ever shortens the wait: with 7200 seconds
    /// left and 3600 here, 3600 remain, but with 1800 left nothing changes.
    /// </summary>
    public readonly int weaponChestRefreshIntervalShort = Math.Clamp(remote.iap_weapon_chest_refresh_interval_short, LeastInterval, Year);
    /// <summary>
    /// The upgrade chest divides the time since Epoch by this value to number its intervals. A
    /// changed value therefore renumbers them, and the stored index is then measured with the new
    /// length.
    /// </summary>
    public readonly int upgradeChestRefreshInterval = Math.Clamp(remote.iap_upgrade_chest_refresh_interval, LeastInterval, Year);

    /// <summary>
    /// Fixed here, not read from the configuration. IsWeaponChestFree compares the player's tokens
    /// with it.
    /// </summary>
    public readonly int weaponChestSpecialOpenTokens = 100;

    /// <summary>Reads a list of amounts from the configuration. Default amounts replace invalid amounts.</summary>
    static int[] ReadAmounts(CorvaneGameConfig remote, Func<CorvaneGameConfig, string> which)
    {
        var own = Utils.JsonWrap<int>.FromJson(which(new()));
        // The result keeps the length of the list that was read. An entry of 0 or less takes the
        // default at its position, or the last default if there are fewer: defaults 10, 20, 30 and
        // amounts 5, 0, 40, -1 give 5, 20, 40, 30. A null or empty list gives the defaults.
        return Utils.JsonWrap<int>.FromJson(which(remote), which(new())) is { Length: > 0 } amounts
            ? [.. amounts.Select((amount, size) => amount > 0 ? amount : own[Math.Min(size, own.Length - 1)])]
            : own;
    }

    /// <summary>
    /// Unlike Math.Max(1, ...), which turns 0 into 1, this replaces 0 or a negative amount with the
    /// default.
    /// </summary>
    static int ReadAmount(CorvaneGameConfig remote, Func<CorvaneGameConfig, int> which) =>
        which(remote) is > 0 and var amount ? amount : which(new());

    /// <summary>
    /// Raises each amount separately and keeps the order, so limit 0 with -5 and 10 gives 0 and 10.
    /// </summary>
    static int[] AtLeast(int least, params int[] amounts) => Array.ConvertAll(amounts, amount => Math.Max(least, amount));
}
