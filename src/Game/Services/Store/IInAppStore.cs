namespace Game;

/// <summary>
/// Sells goods for real or play money. A payment stays open until the player has the goods, even if the game is killed in between.
/// </summary>
public interface IInAppStore
{
    /// <returns>the payments whose goods the player does not have yet</returns>
    Task<IReadOnlyList<Payment>> Connect();

    /// <summary>Tells how much play money is left; empty if the store takes real money.</summary>
    string Purse => "";

    bool CanPay(string product) => true;

    /// <summary>The price with its currency; null if the product is not sold.</summary>
    string? GetPrice(string product);

    /// <summary>The price as a button shows it. A store with a <see cref="Money"/> icon returns only the number.</summary>
    string? GetAmount(string product) => GetPrice(product);

    /// <summary>The icon of the store's money; null if the prices already contain a currency sign.</summary>
    Icon? Money => null;

    Task<Payment?> Buy(string product);

    /// <summary>Closes the payment. Call this in the same frame in which the player gets the goods. Then the game saves both together.</summary>
    void Finish(Payment payment);

    /// <summary>Whether the player may have paid for goods without getting them. A store that can't tell returns true.</summary>
    bool MayOwe => true;

    /// <summary>Whether the store has a page where players can update the game.</summary>
    bool HasUpdatePage => false;

    /// <summary>Opens the game's page in the store, where players can rate the game.</summary>
    void ShowPage();
}

public struct Payment
{
    public int number;
    public string? product;
}

public static class InAppStore
{
    static readonly PerProcess<IInAppStore> provider = new(static () => new PlayMoneyStore());

    public static IInAppStore Provider
    {
        get => provider.Value;
        set => provider.Value = value;
    }
}
