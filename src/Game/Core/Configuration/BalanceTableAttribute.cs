namespace Game;

/// <summary>Marks the type of a balance table, or of its rows. A designer's entries are checked against the fields of this type.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, AllowMultiple = true)]
public sealed class BalanceTableAttribute(string name) : Attribute
{
    public string Name => name;
}
