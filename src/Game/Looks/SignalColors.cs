namespace Game;

/// <summary>Each of these colours means one thing in the whole game. No other colour may look like one of them.</summary>
public static class SignalColors
{
    /// <summary>The colour of the player's side: the agents and their effects.</summary>
    public static readonly Color Agency = Color.Hex("#22E1F2");

    /// <summary>The colour of the enemies.</summary>
    public static readonly Color Company = Color.Hex("#FF9A2E");

    public static readonly Color Elite = Color.Hex("#FFB547");

    /// <summary>The colour of marks on the ground that show where an attack will hit.</summary>
    public static readonly Color Danger = Color.Hex("#FF4A30");

    /// <summary>The colour of ground that hurts, such as a poisonous puddle.</summary>
    public static readonly Color Puddle = Color.Hex("#C6E03A");
}
