namespace Game;

/// <summary>
/// The single things of the running scene, gathered once as it starts. An entry is none where the scene has no such thing, as the
/// player in the menu. A new entry is one line: <c>public static Player? Player => Find&lt;Player&gt;();</c>
/// </summary>
public static class SceneReferences
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        /// <summary>The first of every kind of component.</summary>
        public readonly Dictionary<Type, Component> first = [];
        public SceneObject? worldCanvas;
    }

    public static UIDirector? UIDirector => Find<UIDirector>();

    public static Audio? Audio => Find<Audio>();

    /// <summary>Spawned effects, hit effects and dropped weapons hang below it.</summary>
    public static SceneObject? Effects => Find<Effects>()?.Object;

    public static DamageNumbersController? DamageNumbers => Find<DamageNumbersController>();

    public static BulletHoleBuffer? BulletHoles => Find<BulletHoleBuffer>();

    public static Sounds Sounds => ContentLibrary.Game.One<Sounds>();

    public static MenuSounds MenuSounds => ContentLibrary.Game.One<MenuSounds>();

    public static ItemController? ItemController => Find<ItemController>();
    public static Player? Player => Find<Player>();
    public static LevelController? LevelController => Find<LevelController>();
    public static GameController? GameController => Find<GameController>();
    public static WorldController? WorldController => Find<WorldController>();
    public static VisualController? VisualController => Find<VisualController>();
    public static TimeScaleController? TimeScale => Find<TimeScaleController>();
    public static CameraController? CameraController => Find<CameraController>();
    public static JoystickController? Joystick => Find<JoystickController>();
    public static InputController? Input => Find<InputController>();
    public static FloatingTextController? FloatingTexts => Find<FloatingTextController>();

    /// <summary>Every game scene has it, shown or not: it holds rules of the game.</summary>
    public static DebugUI? DebugUI => Find<DebugUI>();

    /// <summary>Carries the labels that float in the world.</summary>
    public static SceneObject? WorldCanvas => state.Value.worldCanvas.Exists() ? state.Value.worldCanvas : null;

    /// <summary>Called by the start object, before anything else of the scene is created. What is switched off is not found.</summary>
    public static void Collect()
    {
        var known = state.Value;
        known.first.Clear();
        foreach (var component in Scenes.Active.FindAll<Component>())
            for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!) known.first.TryAdd(type, component);
        foreach (var root in Scenes.Active.Roots)
            if (root.Get<DebugUI>() is { } panel) known.first[typeof(DebugUI)] = panel;
        known.worldCanvas = Scenes.Active.Roots.LastOrDefault(root => root.Name == nameof(WorldCanvas));
    }

    internal static T? Find<T>() where T : Component => state.Value.first.GetValueOrDefault(typeof(T)) is { IsDestroyed: false } found ? (T)found : null;
}
