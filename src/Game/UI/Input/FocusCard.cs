namespace Game;

/// <summary>Marks a small card that lies over a page. Until the card closes, the arrow keys move among its controls.</summary>
public sealed class FocusCard : Component;
