namespace Engine;

/// <summary>Draws an element and all below it over the rest of its canvas.</summary>
public sealed class OwnOrder : Component
{
    /// <summary>Higher ones cover lower ones; everything without an order of its own has 0.</summary>
    public int Order = 1;
}
