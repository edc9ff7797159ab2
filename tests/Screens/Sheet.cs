/*
 * Describes which screen a sheet shows and in which states, and finds the sheets by reflection. A
 * new concrete subclass with a parameterless constructor joins All without being registered.
 * Missing then lists the types marked with KnownInAttribute that no sheet in All shows.
 */
using System.Reflection;

namespace Screens;

/// <summary>All states of one screen, side by side in one picture.</summary>
abstract class Sheet
{
    public static readonly IReadOnlyList<Sheet> All =
    [
        .. typeof(Sheet).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Sheet)) && !type.IsAbstract)
            .Select(type => (Sheet)Activator.CreateInstance(type)!).OrderBy(sheet => sheet.Name, StringComparer.Ordinal),
    ];

    /// <summary>Screens without a sheet.</summary>
    public static IReadOnlyList<Type> Missing =>
    [
        .. typeof(UIScreen).Assembly.GetTypes()
            .Where(type => type.GetCustomAttribute<KnownInAttribute>() != null && !All.Any(sheet => sheet.Shows == type)),
    ];

    public static Sheet? Find(string name) =>
        All.FirstOrDefault(sheet => sheet.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// This is the name of the screen's type, not of the sheet's, so AdSheet is found as AdCard.
    /// </summary>
    public string Name => Shows.Name;

    public abstract Type Shows { get; }

    public abstract IReadOnlyList<State> States { get; }
}

abstract class Sheet<T> : Sheet where T : Component
{
    public override Type Shows => typeof(T);

    protected static UIDirector Director => SceneReferences.UIDirector!;
}
