namespace Engine;

/// <summary>The scenes of the running game. While one scene is played, the next one may be built.</summary>
public static class Scenes
{
    static SceneList List => GameProcess.Current.Scenes;

    public static Scene Active => List.Active ?? throw new InvalidOperationException("No scene has been loaded yet.");

    public static bool IsLoaded(string name) => List.Active?.Name == name;

    /// <summary>Raised when a scene's objects have been created and enabled, but not started.</summary>
    public static event Action<Scene> Loaded
    {
        add => List.loaded += value;
        remove => List.loaded -= value;
    }

    /// <summary>The scene changes at the end of this frame.</summary>
    public static SceneLoad Load(string name) => List.Load(name, enter: true);

    /// <summary>The scene is entered when <see cref="SceneLoad.MayEnter"/> allows it.</summary>
    public static SceneLoad LoadInBackground(string name) => List.Load(name, enter: false);

    /// <summary>Keeps an object when the scene changes.</summary>
    public static void Keep(SceneObject root) => List.Kept.Add(root);
}

public sealed class SceneLoad(string name)
{
    readonly TaskCompletionSource entered = new();

    public string Name { get; } = name;

    /// <summary>0 to 0.9 while the scene is built, 1 when it is played.</summary>
    public float Progress { get; internal set; }

    public bool MayEnter { get; set; }

    public bool IsDone => entered.Task.IsCompleted;

    public Task Entered => entered.Task;

    /// <summary>Why the scene can't be built. The present scene then goes on.</summary>
    public Exception? Fault { get; private set; }

    internal Scene? Scene { get; set; }

    internal void Fail(Exception fault)
    {
        Fault = fault;
        Log.Error($"The scene {Name} can't be built: {fault.Message}", fault);
    }

    internal void Finish()
    {
        Progress = 1;
        entered.SetResult();
    }
}

public sealed class SceneList
{
    /// <summary>The progress of a scene that is built but not entered yet.</summary>
    const float Built = 0.9f;

    readonly List<SceneLoad> loads = [];
    internal Action<Scene>? loaded;

    public Scene? Active { get; private set; }

    public Scene Kept { get; } = new("Kept");

    internal SceneLoad Load(string name, bool enter)
    {
        if (!GameProcess.Current.Settings.Scenes.ContainsKey(name)) throw new ArgumentException($"There is no scene {name}.");
        var load = new SceneLoad(name) { MayEnter = enter };
        // A newer request replaces older requests that still wait.
        loads.RemoveAll(static waiting => !waiting.MayEnter);
        loads.Add(load);
        return load;
    }

    /// <summary>Called between frames.</summary>
    internal void Change()
    {
        if (loads.Count == 0) return;
        var load = loads[0];
        if (load.Progress < Built)
        {
            try
            {
                do Build(load);
                while (load.MayEnter && load.Progress < Built);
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
        load.Finish();
    }

    static void Build(SceneLoad load)
    {
        if (load.Scene == null) GameProcess.Current.Settings.Scenes[load.Name](load.Scene = new(load.Name));
        else load.Scene.BuildPart();
        if (load.Scene.IsBuilt) load.Progress = Built;
    }

    /// <summary>Public for tests that build their own scenes.</summary>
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
