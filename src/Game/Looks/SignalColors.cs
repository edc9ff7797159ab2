namespace Game;

/// <summary>Each of these colours means one thing in the whole game. No other colour may look like one of them.</summary>
public static class SignalColors
{
    /// <summary>The agents, and the muzzles of the player's weapons.</summary>
    public static readonly Color Agency = Color.Hex("#22E1F2");

    /// <summary>The enemies: the Hollow Company.</summary>
    public static readonly Color Company = Color.Hex("#FF9A2E");

    /// <summary>The glowing edge of an elite.</summary>
    public static readonly Color Elite = Color.Hex("#FFB547");

    /// <summary>Ground that will hurt in a moment.</summary>
    public static readonly Color Danger = Color.Hex("#FF4A30");

    /// <summary>An enemy's puddle that hurts.</summary>
    public static readonly Color Puddle = Color.Hex("#C6E03A");
}
