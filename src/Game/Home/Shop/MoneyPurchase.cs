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
            .Select(static good => (good.Type, good.From, Before: GetBalance(good.Type))).ToList();
        MoneyCounters.Hold(goods);
        Purchaser.BuyProduct(product, isBought =>
        {
            // If the player left the scene during the purchase, there is nothing to show.
            isBought &= goods.All(static good => good.From.Exists());
            if (isBought)
                foreach (var (type, from, before) in money)
                    FlyingUIElement.SpawnRectTransform(new LootElement { type = type, amount = GetBalance(type) - before }, from);
            MoneyCounters.Release(goods);
            if (!isBought) return;
            SceneReferences.MenuSounds.buy2?.Play();
            bought();
        });
    }

    static int GetBalance(LootType money) => money == LootType.CASH ? CurrencyWallet.GetCash() : CurrencyWallet.GetGems();
}
