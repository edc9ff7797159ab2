namespace Game;

/// <summary>
/// Marks the main button of a screen: Enter and the space bar press it, unless the player has chosen another control with the arrow keys. If a
/// wrong answer to a question can cost the player something, add this component to the safe answer.
/// </summary>
public sealed class GoKey : Component
{
    /// <summary>
    /// Enter and the space bar press the button only if it has been there for this many seconds, and if they pressed nothing else in that time.
    /// So a player skipping through earlier screens does not press it by accident.
    /// </summary>
    public float Calm;

    /// <summary>Whether the button costs the player something. Then Enter presses it only directly after an arrow key.</summary>
    public bool Pays;

    /// <summary>The price, if it stands above the button and not on it. The message that asks for an arrow key then leaves it visible.</summary>
    public Component? PriceAbove;

    /// <summary>
    /// Whether the button costs something now, so that Enter needs an arrow key first. A grey button only says why it can't be used.
    /// </summary>
    public bool NeedsArrow => Pays && Get<ButtonFace>()?.Look != ButtonLook.Off;

    public bool IsCalm => Time.SeenNow >= Get<Selectable>()!.ShownAt + Calm;
}
