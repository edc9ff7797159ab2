namespace Game;

/// <summary>The text of the field holds records of this type: what a designer writes there is checked field by field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TableOfAttribute(Type type) : Attribute
{
    public Type Type => type;
}
