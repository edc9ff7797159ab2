namespace Game;

/// <summary>Sells things for real money. A payment stays open in the store until the game reports that the player has the goods.</summary>
public interface IInAppStore
{
    /// <returns>earlier payments whose goods the player has not received yet</returns>
    Task<IReadOnlyList<Payment>> Connect();

    /// <summary>A text about the player's play money; empty if the store takes real money.</summary>
    string Purse => "";

    bool CanPay(string product) => true;

    /// <summary>The price as the player reads it; null for a product that is not sold.</summary>
    string? GetPrice(string product);

    /// <summary>The text on a price tag, next to the icon <see cref="Money"/>.</summary>
    string? GetAmount(string product) => GetPrice(product);

    /// <summary>A picture of the money that the store takes; null if the prices contain a currency sign.</summary>
    Icon? Money => null;

    /// <returns>null when nothing was paid</returns>
    Task<Payment?> Buy(string product);

    /// <summary>Closes a payment. Must be called in the frame in which the goods are given, so that both are saved together.</summary>
    void Finish(Payment payment);

    /// <summary>Whether the store may hold payments whose goods the player has not received.</summary>
    bool MayOwe => true;

    /// <summary>Whether players can get a newer version of the game from the store's page.</summary>
    bool HasNewerGame => false;

    /// <summary>Opens the store's page, where players rate the game or get a newer version.</summary>
    void ShowPage();
}

public struct Payment
{
    public int number;
    public string? product;
}

public static class InAppStore
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public IInAppStore provider = new PlayMoneyStore();
    }

    public static IInAppStore Provider
    {
        get => state.Value.provider;
        set => state.Value.provider = value;
    }
}
