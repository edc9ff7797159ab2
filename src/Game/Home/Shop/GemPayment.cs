namespace Game;

/// <summary>Takes gems from the player, or shows where to get more.</summary>
public static class GemPayment
{
    /// <param name="source">the name of the purchase in analytics</param>
    /// <param name="staysHere">if true, a player with too few gems can buy more in a popup, without going to the shop</param>
    public static bool TryPay(Component button, int price, string source, bool staysHere = false)
    {
        if (!HasEnough(button, price, staysHere)) return false;
        LootElement.Remove(new() { type = LootType.GEMS, amount = price, source = source });
        CloudController.SetDirtyOffline(true);
        return true;
    }

    public static bool HasEnough(Component button, int price, bool staysHere = false)
    {
        if (CurrencyWallet.GetGems() >= price) return true;
        if (staysHere) PurchasePopup.Open(PriceCurrency.GEMS, price);
        else GotoShopPopup.Refuse(button, PriceCurrency.GEMS);
        return false;
    }
}
