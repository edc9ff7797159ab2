namespace Game;

/// <summary>Each of these colours means one thing in the whole game. No other colour may look like one of them.</summary>
public static class SignalColors
{
    /// <summary>The agents.</summary>
    public static readonly Color Agency = Color.Hex("#22E1F2");

    /// <summary>The enemies.</summary>
    public static readonly Color Company = Color.Hex("#FF9A2E");

    public static readonly Color Elite = Color.Hex("#FFB547");

    /// <summary>Ground that is about to hurt.</summary>
    public static readonly Color Danger = Color.Hex("#FF4A30");

    /// <summary>Ground that hurts.</summary>
    public static readonly Color Puddle = Color.Hex("#C6E03A");
}
