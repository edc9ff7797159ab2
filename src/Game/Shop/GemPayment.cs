namespace Game;

/// <summary>How things are paid with gems.</summary>
public static class GemPayment
{
    /// <summary>Takes gems from the player, or tells him above the button that he has too few.</summary>
    /// <param name="button">that he pressed</param>
    /// <param name="price">in gems</param>
    /// <param name="source">what he pays for, for analytics</param>
    public static bool TryPay(Component button, int price, string source)
    {
        if (CurrencyWallet.GetGems() < price)
        {
            FloatingErrorText.Show(button, LocalizedUIText.GetString("ne_gems"));
            return false;
        }
        LootElement.Remove(new() { type = LootType.GEMS, amount = price, source = source });
        return true;
    }
}
