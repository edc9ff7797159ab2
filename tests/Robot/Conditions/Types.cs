namespace Robot;

static class Types
{
    static readonly Type[] all = [.. typeof(Quellmark).Assembly.GetTypes().Concat(typeof(GameProcess).Assembly.GetTypes())
        .Where(type => !type.IsNested && !type.Name.Contains('<') && !type.Name.Contains('`'))];

    public static Type Find(string name) => Find(name, static _ => true, "class");

    public static Type FindComponent(string name) =>
        Find(name, static type => type.IsInterface || type.IsAssignableTo(typeof(Component)), "component");

    /// <summary>Returns the class of the record that is saved under this key, or null if no record has this key.</summary>
    public static Type? FindRecord(string key) => Records.GetValueOrDefault(key);

    public static IReadOnlyDictionary<string, Type> Records => StoredAsAttribute.Records;

    static Type Find(string name, Func<Type, bool> fits, string kind)
    {
        var named = all.Where(type => fits(type) && type.Name.Equals(name, StringComparison.OrdinalIgnoreCase)).ToList();
        // Upper and lower case may differ, but an exact match is preferred.
        if ((named.Find(type => type.Name == name) ?? named.FirstOrDefault()) is { } found) return found;
        throw new ScriptFault($"There is no {kind} {name}.{Nearest.Hint(name, all.Where(fits).Select(type => type.Name))}");
    }
}
