namespace Game;

/// <summary>The key under which a record is stored. The cloud save and the robot player find the records by it.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class StoredAsAttribute(string key) : Attribute
{
    public string Key => key;
}
