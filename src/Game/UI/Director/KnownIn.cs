using System.Reflection;

namespace Game;

/// <summary>Names the scenes in which a screen exists. The <see cref="UIDirector"/> finds its screens by this attribute.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class KnownInAttribute(SceneKind scenes) : Attribute
{
    public SceneKind Scenes => scenes;

    /// <summary>Tells whether a header belongs to the left, the centre or the right of the window. Only headers need it.</summary>
    public UIDirector.HeaderSide Side { get; init; }

    /// <summary>A lower number puts a panel, header or popover further back, and a page of the menu further left.</summary>
    public int Order { get; init; }
}

[Flags]
public enum SceneKind
{
    Menu = 1,
    Game = 2,
}

/// <summary>A screen whose class has a <see cref="KnownInAttribute"/>. The template builds the screen.</summary>
sealed record KnownScreen(Type Type, KnownInAttribute KnownIn, Template Template)
{
    public static readonly IReadOnlyList<KnownScreen> All = [.. typeof(KnownScreen).Assembly.GetTypes().Select(Find).OfType<KnownScreen>()
        .OrderBy(screen => screen.KnownIn.Order).ThenBy(screen => screen.Type.Name, StringComparer.Ordinal)];

    public static IEnumerable<KnownScreen> Of<T>(SceneKind scene) =>
        All.Where(screen => screen.KnownIn.Scenes.HasFlag(scene) && screen.Type.IsAssignableTo(typeof(T)));

    static KnownScreen? Find(Type type)
    {
        if (type.GetCustomAttribute<KnownInAttribute>() is not { } knownIn) return null;
        var template = type.GetField("Template", BindingFlags.Public | BindingFlags.Static)?.GetValue(null) as Template;
        return new(type, knownIn, template ?? throw new InvalidOperationException($"{type.Name} has no public static field Template."));
    }
}
