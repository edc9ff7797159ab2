namespace Game;

/// <summary>
/// The components of which a scene has only one, such as the player. An entry is null if the scene has no such component.
/// Other folders add their own components in another part of this class: <c>public static Player? Player => Find&lt;Player&gt;();</c>
/// </summary>
public static partial class SceneReferences
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        /// <summary>The first of every kind of component.</summary>
        public readonly Dictionary<Type, Component> first = [];
        public SceneObject? worldCanvas;
    }

    /// <summary>The parent of spawned effects, hit effects and dropped weapons.</summary>
    public static SceneObject? Effects => Find<Effects>()?.Object;

    public static Sounds Sounds => ContentLibrary.Game.One<Sounds>();

    public static MenuSounds MenuSounds => ContentLibrary.Game.One<MenuSounds>();

    /// <summary>The parent of the labels that float in the world.</summary>
    public static SceneObject? WorldCanvas => state.Value.worldCanvas.Exists() ? state.Value.worldCanvas : null;

    /// <summary>Finds the components of the active scene. Must run before other components use this class.</summary>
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

/// <summary>Lets <see cref="SceneReferences"/> find a component even while its object is switched off.</summary>
public interface IFoundAsleep;
