namespace Game;

/// <summary>Buys a product for real money. If the product contains cash or gems, they fly to the counters on the screen.</summary>
public static class MoneyPurchase
{
    /// <param name="product">one of <see cref="ProductIds"/></param>
    public static void Buy(string product, PriceCurrency money, Rect from, Action bought) =>
        Buy(product, [(money == PriceCurrency.CASH ? LootType.CASH : LootType.GEMS, from)], bought);

    public static void Buy(string product, IReadOnlyList<(LootType Type, Rect From)> goods, Action bought)
    {
        if (Purchaser.IsBuying) return;
        var money = goods.Where(static good => good.Type is LootType.CASH or LootType.GEMS)
            .Select(static good => (Kind: good.Type == LootType.CASH ? FlyingKind.CASH : FlyingKind.GEMS, good.From, Before: GetBalance(good.Type),
                good.Type)).ToList();
        foreach (var (kind, _, _, _) in money) GetCounter(kind)?.Hold(kind);
        Purchaser.BuyProduct(product, isBought =>
        {
            // If the player left the scene during the purchase, there is nothing to show.
            if (goods.Any(static good => !good.From.Exists())) return;
            foreach (var (kind, from, before, type) in money)
                if (isBought) FlyingUIElement.SpawnRectTransform(kind, GetBalance(type) - before, from);
                else GetCounter(kind)?.Settle(kind);
            if (!isBought) return;
            SceneReferences.MenuSounds.buy2?.Play();
            bought();
        });
    }

    static IRewardHeader? GetCounter(FlyingKind kind) =>
        SceneReferences.UIDirector!.VisibleScreens.OfType<IRewardHeader>().FirstOrDefault(header => header.GetTarget(kind) != null);

    static int GetBalance(LootType money) => money == LootType.CASH ? CurrencyWallet.GetCash() : CurrencyWallet.GetGems();
}
