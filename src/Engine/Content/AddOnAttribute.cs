namespace Engine;

/// <summary>Marks components that a template's file can add to the template's root object.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AddOnAttribute : Attribute
{
    static readonly Lazy<Dictionary<string, Type>> all = new(() => ProgramTypes.All
        .Where(static type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(Component))
            && type.IsDefined(typeof(AddOnAttribute), inherit: true))
        .ToDictionary(static type => type.Name));

    internal static Type? Find(string name) => all.Value.GetValueOrDefault(name);
}
