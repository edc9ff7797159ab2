namespace Game;

/// <summary>
/// Finds components that exist only once in a scene, such as the player. This class is spread over several files: for example,
/// <c>SceneReferences.Combat.cs</c> has the property <c>Player</c>.
/// </summary>
public static partial class SceneReferences
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly Dictionary<Type, Component> first = [];
        public SceneObject? worldCanvas;
    }

    /// <summary>The parent of things that a fight leaves behind, such as bullet holes.</summary>
    public static SceneObject? Effects => Find<Effects>()?.Object;

    public static Sounds Sounds => ContentLibrary.Game.One<Sounds>();

    public static MenuSounds MenuSounds => ContentLibrary.Game.One<MenuSounds>();

    /// <summary>The parent of health bars, damage numbers and other signs in the 3D world.</summary>
    public static SceneObject? WorldCanvas => state.Value.worldCanvas.Exists() ? state.Value.worldCanvas : null;

    /// <summary>Finds the components of the active scene. Call this once in each scene, before the properties of this class are read.</summary>
    public static void Collect()
    {
        var known = state.Value;
        known.first.Clear();
        foreach (var component in Scenes.Active.FindAll<Component>())
            for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!) known.first.TryAdd(type, component);
        foreach (var root in Scenes.Active.Roots)
            if (root.Get<IFoundAsleep>() is Component asleep) known.first[asleep.GetType()] = asleep;
        known.worldCanvas = Scenes.Active.Roots.LastOrDefault(root => root.Name == nameof(WorldCanvas));
    }

    internal static T? Find<T>() where T : Component =>
        state.Value.first.GetValueOrDefault(typeof(T)) is { IsDestroyed: false } found ? (T)found : null;
}

/// <summary>
/// Marks a component that <see cref="SceneReferences"/> finds even while its object is switched off. The object must be a root of the scene.
/// </summary>
public interface IFoundAsleep;
