namespace Game;

/// <summary>Cash or gems from the store: what the player gets flies to its counter.</summary>
public static class MoneyPurchase
{
    /// <param name="product">one of <see cref="ProductIds"/></param>
    /// <param name="money">what it gives</param>
    /// <param name="from">shows it</param>
    /// <param name="bought">called when the player has it</param>
    public static void Buy(string product, PriceCurrency money, Rect from, Action bought)
    {
        var kind = money == PriceCurrency.CASH ? FlyingKind.CASH : FlyingKind.GEMS;
        var counter = SceneReferences.UIDirector!.VisibleScreens.OfType<IRewardHeader>().FirstOrDefault(header => header.GetTarget(kind) != null);
        var before = GetBalance();
        counter?.Hold(kind);
        Purchaser.BuyProduct(product, isBought =>
        {
            // The player may have left the scene while the store was asking.
            if (!from.Exists()) return;
            if (!isBought)
            {
                counter?.Settle(kind);
                return;
            }
            SceneReferences.MenuSounds.buy2?.Play();
            FlyingUIElement.SpawnRectTransform(kind, GetBalance() - before, from);
            bought();
        });

        int GetBalance() => money == PriceCurrency.CASH ? CurrencyWallet.GetCash() : CurrencyWallet.GetGems();
    }
}
