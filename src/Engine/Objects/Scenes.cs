namespace Engine;

/// <summary>Loads scenes. The next one can be built while the present one is played.</summary>
public static class Scenes
{
    static SceneList List => GameProcess.Current.Scenes;

    public static Scene Active => List.Active ?? throw new InvalidOperationException("No scene has been loaded yet.");

    public static bool IsLoaded(string name) => List.Active?.Name == name;

    /// <summary>Raised each time the game enters a scene, before the scene's components are started.</summary>
    public static event Action<Scene> Loaded
    {
        add => List.loaded += value;
        remove => List.loaded -= value;
    }

    /// <summary>Enters the scene in the next frame.</summary>
    public static SceneLoad Load(string name) => List.Load(name, enter: true);

    /// <summary>Enters the scene when <see cref="SceneLoad.MayEnter"/> is set.</summary>
    public static SceneLoad LoadInBackground(string name) => List.Load(name, enter: false);

    /// <summary>Keeps an object alive when the scene changes.</summary>
    public static void Keep(SceneObject root) => List.Kept.Add(root);
}

public sealed class SceneLoad(string name)
{
    public string Name { get; } = name;

    /// <summary>0 while the scene is being built, 0.9 when it is ready, and 1 when the game has entered it.</summary>
    public float Progress { get; internal set; }

    public bool MayEnter { get; set; }

    public bool IsDone => Progress == 1;

    /// <summary>The error that stopped the building of the scene, or null. After such an error the present scene goes on.</summary>
    public Exception? Fault { get; private set; }

    internal Scene? Scene { get; set; }

    internal void Fail(Exception fault)
    {
        Fault = fault;
        Log.Error($"The scene {Name} can't be built: {fault.Message}", fault);
    }
}

public sealed class SceneList
{
    const float ProgressWhenBuilt = 0.9f;

    readonly List<SceneLoad> loads = [];
    internal Action<Scene>? loaded;

    public Scene? Active { get; private set; }

    public Scene Kept { get; } = new("Kept");

    internal SceneLoad Load(string name, bool enter)
    {
        if (!GameProcess.Current.Settings.Scenes.ContainsKey(name)) throw new ArgumentException($"There is no scene {name}.");
        var load = new SceneLoad(name) { MayEnter = enter };
        loads.RemoveAll(static waiting => !waiting.MayEnter);
        loads.Add(load);
        return load;
    }

    /// <summary>Called each frame. Builds the next scene, and enters it as soon as <see cref="SceneLoad.MayEnter"/> is set.</summary>
    internal void Change()
    {
        if (loads.Count == 0) return;
        var load = loads[0];
        if (load.Progress < ProgressWhenBuilt)
        {
            try
            {
                do Build(load);
                while (load.MayEnter && load.Progress < ProgressWhenBuilt);
            }
            catch (Exception fault)
            {
                loads.RemoveAt(0);
                load.Fail(fault);
                return;
            }
        }
        if (!load.MayEnter) return;
        loads.RemoveAt(0);
        Enter(load.Scene!);
        load.Progress = 1;
    }

    static void Build(SceneLoad load)
    {
        if (load.Scene == null) GameProcess.Current.Settings.Scenes[load.Name](load.Scene = new(load.Name));
        else load.Scene.BuildPart();
        if (load.Scene.IsBuilt) load.Progress = ProgressWhenBuilt;
    }

    /// <summary>Unloads the present scene and wakes the given one. The method is public for tests and benchmarks.</summary>
    public void Enter(Scene scene)
    {
        if (Active is { } before)
        {
            before.Unload();
            ForgottenHandlers.Remove(GameProcess.Current);
        }
        Active = scene;
        scene.Wake();
        loaded?.Invoke(scene);
    }

    internal void UnloadAll()
    {
        Active?.Unload();
        Kept.Unload();
    }
}
