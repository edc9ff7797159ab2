namespace Game;

/// <summary>Names a balance table that is read into this type. The table may set only the fields of this type.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, AllowMultiple = true)]
public sealed class BalanceTableAttribute(string name) : Attribute
{
    public string Name => name;
}
