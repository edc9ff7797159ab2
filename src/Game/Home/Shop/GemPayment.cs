namespace Game;

public static class GemPayment
{
    /// <summary>Takes gems from the player, or shows where to get more.</summary>
    /// <param name="source">the name of the purchase in analytics</param>
    /// <param name="staysHere">whether the player can buy the missing gems in a popup, without a visit to the shop</param>
    public static bool TryPay(Component button, int price, string source, bool staysHere = false)
    {
        if (!HasEnough(button, price, staysHere)) return false;
        LootElement.Remove(new() { type = LootType.GEMS, amount = price, source = source });
        CloudController.SetDirtyOffline(true);
        return true;
    }

    /// <summary>If the player has too few gems, shows where to get more.</summary>
    public static bool HasEnough(Component button, int price, bool staysHere = false)
    {
        if (CurrencyWallet.GetGems() >= price) return true;
        if (staysHere) PurchasePopup.Open(PriceCurrency.GEMS, price);
        else GotoShopPopup.Refuse(button, PriceCurrency.GEMS);
        return false;
    }
}
