namespace Game;

/// <summary>
/// Marks the type into which a balance table is read. If the table is a list, this is the type of one entry.
/// The type must have every field that the table in content/balance has.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, AllowMultiple = true)]
public sealed class BalanceTableAttribute(string name) : Attribute
{
    public string Name => name;
}
