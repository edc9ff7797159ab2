/*
 * Tells which currency a price is in, CASH by default.
 */
namespace Game;

public enum PriceCurrency
{
    CASH = 0,
    GEMS = 1,
}
