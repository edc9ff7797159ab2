namespace Engine;

/// <summary>Draws an element and all below it over the rest of its canvas.</summary>
public sealed class OwnOrder : Component
{
    /// <summary>Elements with a higher order cover those with a lower one; elements without this component have 0.</summary>
    public int Order = 1;
}
