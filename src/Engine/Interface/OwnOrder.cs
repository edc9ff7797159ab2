namespace Engine;

/// <summary>Draws an element with its children over the rest of its canvas.</summary>
public sealed class OwnOrder : Component
{
    /// <summary>Elements with a higher order cover elements with a lower order. Elements without this component have order 0.</summary>
    public int Order = 1;
}
