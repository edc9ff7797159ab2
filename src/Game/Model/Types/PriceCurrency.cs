namespace Game;

/// <summary>What a price is paid in.</summary>
public enum PriceCurrency
{
    CASH = 0,
    GEMS = 1,
}
