namespace Game;

/// <summary>How things are paid with gems.</summary>
public static class GemPayment
{
    /// <summary>Takes gems from the player, or shows where to get more.</summary>
    /// <param name="button">that was pressed</param>
    /// <param name="price">in gems</param>
    /// <param name="source">what is paid for, for analytics</param>
    /// <param name="staysHere">the player is in the middle of something: no way leads to the shop, but some can be bought here</param>
    public static bool TryPay(Component button, int price, string source, bool staysHere = false)
    {
        if (!HasEnough(button, price, staysHere)) return false;
        LootElement.Remove(new() { type = LootType.GEMS, amount = price, source = source });
        CloudController.SetDirtyOffline(true);
        return true;
    }

    /// <summary>The same without taking any.</summary>
    public static bool HasEnough(Component button, int price, bool staysHere = false)
    {
        if (CurrencyWallet.GetGems() >= price) return true;
        if (staysHere) PurchasePopup.Open(PriceCurrency.GEMS, price);
        else GotoShopPopup.Refuse(button, PriceCurrency.GEMS);
        return false;
    }
}
