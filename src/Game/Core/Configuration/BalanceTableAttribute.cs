namespace Game;

/// <summary>The type is the form of a table of the balance, or of its rows: what a designer writes there is checked field by field.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, AllowMultiple = true)]
public sealed class BalanceTableAttribute(string name) : Attribute
{
    public string Name => name;
}
