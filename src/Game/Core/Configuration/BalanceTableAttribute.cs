namespace Game;

/// <summary>Marks the type into which a balance table is read. The table may set only the fields of the marked type.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, AllowMultiple = true)]
public sealed class BalanceTableAttribute(string name) : Attribute
{
    public string Name => name;
}
