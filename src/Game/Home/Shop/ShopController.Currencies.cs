namespace Game;

/// <summary>Packs that cost gems and can be bought only a few times a month.</summary>
public enum MonthlyOfferId
{
    PILE_OF_TOOLS = 0,
    PILE_OF_MATERIALS = 1,
}

public static partial class ShopController
{
    const int Month = 30 * 86400;

    const int PackSizes = 4;

    public sealed partial class Data
    {
        /// <summary>The packs of gems that the player has bought in the shop.</summary>
        public List<string>? purchasedIds;

        public int purchased_resourcePack_tier;
        public int purchased_upgradePack_tier;

        public int monthly_offer_start_last;
        public List<MonthlyOfferId>? monthly_purchases_current;
    }

    public static int[] GetCashPurchases() => GetConfig().cashPurchases;

    public static int[] GetGemPurchases() => GetConfig().gemPurchases;

    /// <summary>Whether the next purchase of this pack gives double gems. Only the first purchase of each pack does.</summary>
    public static bool IsGemsPackFirstPurchaseBonusEnabled(string product) =>
        GetConfig().gemsPackFirstPurchaseBonus && GetData().purchasedIds?.Contains(product) != true;

    public static void SetGemsPurchased(string product)
    {
        var bought = GetData().purchasedIds ??= [];
        if (bought.Contains(product)) return;
        bought.Add(product);
        SaveData();
    }

    public static bool IsAvailableResourcePack() => GetResourcePackIndex() < PackSizes;
    public static bool IsAvailableUpgradePack() => GetUpgradePackIndex() < PackSizes;
    public static int GetResourcePackIndex() => GetData().purchased_resourcePack_tier;
    public static int GetUpgradePackIndex() => GetData().purchased_upgradePack_tier;

    /// <summary>Records the purchase. The shop then offers the next larger pack.</summary>
    public static void PurchaseResourcePack(int size)
    {
        GetData().purchased_resourcePack_tier = Math.Max(GetResourcePackIndex(), size + 1);
        SaveData();
    }

    public static void PurchaseUpgradePack(int size)
    {
        GetData().purchased_upgradePack_tier = Math.Max(GetUpgradePackIndex(), size + 1);
        SaveData();
    }

    /// <summary>Returns how many seconds remain until the monthly offers are renewed, or -1 while the server's time is unknown.</summary>
    public static int GetMonthlyOfferSecondsRemaining()
    {
        if (!ServerClock.IsSynchronised) return -1;
        var data = GetData();
        if (data.monthly_offer_start_last < 1) data.monthly_offer_start_last = Epoch;
        if (Utils.TestResetTimestampSequential(ref data.monthly_offer_start_last, Month))
        {
            data.monthly_purchases_current = null;
            SaveData();
        }
        return Month - StoredTime.SecondsSince(data.monthly_offer_start_last);
    }

    public static bool IsMonthlyOffersAvailable() => GetMonthlyOfferSecondsRemaining() >= 0;

    public static int GetTotalMonthlyOffersAvailablePerMonth(MonthlyOfferId id) =>
        id == MonthlyOfferId.PILE_OF_TOOLS ? GetConfig().monthlyAvailablePileOfTools : GetConfig().monthlyAvailablePileOfMaterials;

    public static int GetMonthlyOffersLeft(MonthlyOfferId id) =>
        Math.Max(0, GetTotalMonthlyOffersAvailablePerMonth(id) - (GetData().monthly_purchases_current?.Count(bought => bought == id) ?? 0));

    /// <summary>Counts the purchase. The caller must take the gems and give the goods.</summary>
    public static void PurchaseMonthlyOffer(MonthlyOfferId id)
    {
        (GetData().monthly_purchases_current ??= []).Add(id);
        SaveData();
    }

    public static int GetMonthlyOffersPrice(MonthlyOfferId id) =>
        id == MonthlyOfferId.PILE_OF_TOOLS ? GetConfig().monthlyPileOfToolsPrice : GetConfig().monthlyPileOfMaterialsPrice;
}
