namespace Game;

/// <summary>Marks the type into which a balance table is read. Each field of a table in content/balance must exist in its type.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, AllowMultiple = true)]
public sealed class BalanceTableAttribute(string name) : Attribute
{
    public string Name => name;
}
