namespace Game;

/// <summary>The currencies in which prices are paid.</summary>
public enum PriceCurrency
{
    CASH = 0,
    GEMS = 1,
}
