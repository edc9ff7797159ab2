namespace Game;

/// <summary>Marks the type into which a balance table is read. This type must have every field that the table in content/balance has.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, AllowMultiple = true)]
public sealed class BalanceTableAttribute(string name) : Attribute
{
    public string Name => name;
}
