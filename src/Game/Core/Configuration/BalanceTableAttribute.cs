namespace Game;

/// <summary>Marks the type into which a balance table is read. A table in content/balance may not have fields that this type lacks.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, AllowMultiple = true)]
public sealed class BalanceTableAttribute(string name) : Attribute
{
    public string Name => name;
}
