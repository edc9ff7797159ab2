namespace Engine;

/// <summary>
/// Marks a component that the record of a template can add. A section with the component's name adds it to the template's root, unless the recipe
/// has already added it.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AddOnAttribute : Attribute
{
    static readonly Lazy<Dictionary<string, Type>> all = new(() => ProgramTypes.All
        .Where(static type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(Component))
            && type.IsDefined(typeof(AddOnAttribute), inherit: true))
        .ToDictionary(static type => type.Name));

    internal static Type? Find(string name) => all.Value.GetValueOrDefault(name);
}
