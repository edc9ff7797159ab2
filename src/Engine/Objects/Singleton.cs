namespace Engine;

/// <summary>A component that exists once, and stays when the scene changes.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public T? instance;
        public bool shuttingDown;

        public State() => Application.Quitting += () => shuttingDown = true;
    }

    /// <summary>Null while the game quits, and after the component was destroyed.</summary>
    public static T? Instance
    {
        get
        {
            var known = state.Value;
            if (known.shuttingDown) return null;
            return known.instance ??= Keep(GameProcess.Current.Scenes.Active?.FindFirst<T>()) ?? Make();
        }
    }

    /// <summary>Makes <see cref="Instance"/> null. Overrides must call this method.</summary>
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
        // Instance must be set before Wake runs the component's hooks, because they may read it.
        var created = state.Value.instance = holder.Add<T>();
        Scenes.Keep(holder);
        holder.Wake();
        return created;
    }
}
