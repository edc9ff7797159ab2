namespace Engine;

/// <summary>Draws an element and its children in front of the rest of the canvas.</summary>
public sealed class OwnOrder : Component
{
    /// <summary>Elements with a higher order cover elements with a lower order. Elements without this component have order 0.</summary>
    public int Order = 1;
}
