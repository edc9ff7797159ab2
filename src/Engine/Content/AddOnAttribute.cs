namespace Engine;

/// <summary>
/// Marks a component that a template gets by naming it: when the recipe makes none, the section puts it on the template's root.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AddOnAttribute : Attribute
{
    static readonly Lazy<Dictionary<string, Type>> all = new(() => ProgramTypes.All
        .Where(static type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(Component)) && type.IsDefined(typeof(AddOnAttribute), inherit: true))
        .ToDictionary(static type => type.Name));

    internal static Type? Find(string name) => all.Value.GetValueOrDefault(name);
}
