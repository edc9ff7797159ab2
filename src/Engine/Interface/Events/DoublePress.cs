namespace Engine;

/// <summary>
/// The second half of a double click, or of a double press of a key. If the first half has brought another control or a new price, the second half
/// must not count: the player could buy something before reading the price.
/// </summary>
public static class DoublePress
{
    public const float Seconds = 0.5f;
}
