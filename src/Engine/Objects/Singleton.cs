namespace Engine;

/// <summary>A component that exists once for the whole run of the game and stays when the scene changes.</summary>
/// <typeparam name="T">the component itself: <c>class AudioManager : Singleton&lt;AudioManager&gt;</c></typeparam>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public T? instance;
        public bool shuttingDown;

        public State() => Application.Quitting += () => shuttingDown = true;
    }

    /// <summary>Found in the scene or made at the first call. Null once the game quits or the instance was destroyed.</summary>
    public static T? Instance
    {
        get
        {
            var known = state.Value;
            if (known.shuttingDown) return null;
            return known.instance ??= Keep(GameProcess.Current.Scenes.Active?.FindFirst<T>()) ?? Make();
        }
    }

    /// <summary>Overrides must call this method.</summary>
    protected override void Destroyed()
    {
        if (state.Value.instance == this) state.Value.shuttingDown = true;
    }

    static T? Keep(T? found)
    {
        if (found != null) Scenes.Keep(found.Object);
        return found;
    }

    static T Make()
    {
        var holder = new SceneObject($"{typeof(T).Name} (Singleton)");
        var created = state.Value.instance = holder.Add<T>();       // set before Wake, because hooks may read Instance
        Scenes.Keep(holder);
        holder.Wake();
        return created;
    }
}
