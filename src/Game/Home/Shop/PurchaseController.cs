/*
 * Maps each store product to an action that gives its goods. Purchaser receives Give as its
 * callback, and Give runs the product's action inside GameController.WithSaving. Weapons, skins
 * and loot from chests go to the inventory, while currencies end in Credit, which reports them and
 * then fills the wallet. The purchase count is separate: it goes up when Purchaser reports a
 * successful end of processing.
 */
using System.Collections.Frozen;

namespace Game;

/// <summary>Gives the player the goods that are bought for real money, and counts the purchases.</summary>
public static class PurchaseController
{
    const string CountKey = "PURCHASE_CONTROLLER_PURCHASED_ANYTHING";

    /// <summary>
    /// Built once, when the class is initialised, so packs and skins must be known by then. If two
    /// entries share a product, the later one wins without an error.
    /// </summary>
    static readonly FrozenDictionary<string, Action> goods = ((KeyValuePair<string, Action>[])
    [
        new(ProductIds.CashPack, GiveCashPack),
        .. Each(ProductIds.GemPacks, GiveGemPack),
        .. Each(ProductIds.CashOffers, GiveCashOffer),
        .. Each(ProductIds.GemOffers, GiveGemOffer),
        .. from pack in Packs.ForMoney from product in pack.Products select KeyValuePair.Create(product, () => GivePack(pack)),
        .. from theme in (TripleOfferId[])[TripleOfferId.CRAFT, TripleOfferId.LIMIT_BREAK, TripleOfferId.TOOLS]
           from size in Enum.GetValues<TripleOfferSize>()
           select KeyValuePair.Create(ProductIds.GetTripleOffer(theme, size), () => GiveTripleOffer(theme, size)),
        new(ProductIds.VipWeekPass, static () => Vip.Activate(VipPurchaseType.WEEK)),
        new(ProductIds.VipWeekDiscountPass, static () => Vip.Activate(VipPurchaseType.WEEK)),
        new(ProductIds.VipMonthPass, static () => Vip.Activate(VipPurchaseType.MONTH)),
        new(ProductIds.VipYearPass, static () => Vip.Activate(VipPurchaseType.YEAR)),
        .. from skin in ContentLibrary.Game.All<SkinData>() where skin.purchaseId.Length > 0 select KeyValuePair.Create(skin.purchaseId,
            () => GiveSkin(skin.id)),
    ]).ToFrozenDictionary();

    public static IReadOnlyCollection<string> Products => goods.Keys;

    /// <summary>
    /// The handler is connected before Purchaser starts, so that a purchase processed during the
    /// start is counted as well. Call this once: a second call would connect the handler again and
    /// count each purchase twice.
    /// </summary>
    public static void Register()
    {
        Purchaser.OnPurchaseProcessingEnded += OnPurchaseProcessingEnded;
        Purchaser.Initialize(Give).Forget();
    }

    public static int GetPurchaseCount() => GameStorage.GetInt(CountKey);

    public static void OnPurchaseProcessingEnded(bool success)
    {
        if (success) GameStorage.SetInt(CountKey, GetPurchaseCount() + 1);
    }

    /// <summary>
    /// A product that is not in the table throws here, before WithSaving is entered, and nothing is
    /// given.
    /// </summary>
    static void Give(string product) => GameController.WithSaving(goods[product]);

    static void GiveCashPack() =>
        Credit(new() { cash = ShopController.GetConfig().cashPack }, "inventory popup buy cash", "purchase popup buy cash");

    static void GiveGemPack(int size) => GiveGems(ProductIds.GemPacks[size], ShopController.GetConfig().gemPacks[size]);

    static void GiveCashOffer(int size) => Credit(new() { cash = GetAmount(ShopController.GetCashPurchases(), size) });

    /// <summary>
    /// The bonus has to be read before SetGemsPurchased records the purchase. With the bonus, an
    /// amount of 100 gives 200 gems.
    /// </summary>
    static void GiveGemOffer(int size)
    {
        var (product, gems) = (ProductIds.GemOffers[size], GetAmount(ShopController.GetGemPurchases(), size));
        GiveGems(product, ShopController.IsGemsPackFirstPurchaseBonusEnabled(product) ? 2 * gems : gems);
        ShopController.SetGemsPurchased(product);
    }

    static void GivePack(Pack pack)
    {
        // Read the goods first. When a pack is marked as sold, it may forget which weapon it promised.
        var (goods, picked) = (pack.Goods(), pack.Choice?.Picked());
        if (pack.Sold != null) pack.Sold();
        else pack.Offer?.Invoke().SetPurchased();

        // Gathers the picked loot and all goods that are neither chests nor weapons, so that they
        // reach the wallet and the reports as one credit.
        var amounts = new CurrencyData();
        if (picked != null) amounts.Add(picked.Value);
        foreach (var good in goods)
            if (good.Chest is { } chest) Give(pack.Opened!(chest)!);
            else if (good.Loot.weapon is { } weapon) Give(weapon, pack.WeaponSource!);
            else amounts.Add(good.Loot);
        Credit(amounts, pack.Source, pack.CashSource);
    }

    static void GiveTripleOffer(TripleOfferId theme, TripleOfferSize size) => Give(ShopController.GetTripleOfferData().Take(theme, size));

    static void Give(IEnumerable<LootElement> rewards)
    {
        foreach (var reward in rewards) LootElement.Claim(reward);
        ItemController.Instance!.inventory.RaiseInventoryChanged();
    }

    static void Give(ItemWeapon weapon, string source)
    {
        ItemController.Instance!.inventory.AddItemWeapon(weapon, raise: true, save: true);
        AnalyticsEvents.SendEvent_weapon_obtained(weapon, source);
    }

    static void GiveSkin(SkinId skin) => ItemController.Instance!.inventory.UnlockSkin(skin, raise: true);

    static void GiveGems(string product, int amount) => Credit(new() { gems = amount }, $"gem_purchase:{product}");

    /// <summary>
    /// The order matters: the tracker gets the cash balance from before the purchase, so the wallet
    /// is filled last. A null source skips only its own report, and the wallet is credited in any
    /// case.
    /// </summary>
    static void Credit(CurrencyData amounts, string? source = null, string? cashSource = null)
    {
        if (cashSource != null) Corvane.trackSoftIncome(amounts.cash, CurrencyWallet.GetCash(), cashSource);
        if (source != null) AnalyticsEvents.SendEvent_resource_movement_currencies(income: true, amounts, source);
        CurrencyWallet.Add(amounts, raiseEvent: true);
    }

    /// <summary>
    /// Sizes beyond the end use the last amount: size 3 with three amounts reads index 2. The list
    /// must hold at least one amount.
    /// </summary>
    static int GetAmount(int[] amounts, int size) => amounts[Math.Min(size, amounts.Length - 1)];

    /// <summary>
    /// The position in the array becomes the size, so the third product calls give with 2. The
    /// order of the product lists must therefore match the order of the amounts in the config.
    /// </summary>
    static IEnumerable<KeyValuePair<string, Action>> Each(string[] products, Action<int> give) =>
        products.Select((product, size) => KeyValuePair.Create(product, () => give(size)));
}
