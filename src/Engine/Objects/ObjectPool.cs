using System.Numerics;

namespace Engine;

/// <summary>
/// Reuses the instances of templates. Switching an instance off returns it to the pool. It keeps its values until the next user sets them.
/// </summary>
public static class ObjectPool
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        /// <summary>The instances of each template. If there is a cap, the least recently used instance comes first.</summary>
        public readonly Dictionary<Template, List<SceneObject>> pools = [];
        public SceneObject? parent;
    }

    public static SceneObject PoolParent
    {
        get
        {
            if (state.Value.parent.Exists()) return state.Value.parent;
            var parent = new SceneObject(nameof(PoolParent));
            Scenes.Keep(parent);
            return state.Value.parent = parent.Wake();
        }
    }

    /// <summary>An instance is free if it or one of its parents is switched off.</summary>
    /// <param name="cap">how many instances may exist, or 0 for no limit; if all are in use, the instance taken longest ago is used again</param>
    public static SceneObject Get(Template template, int cap = 0) =>
        Begin(Take(template, cap, static instance => !instance.ActiveInTree));

    /// <summary>Moves an instance, then switches it on. Null leaves the rotation or scale unchanged.</summary>
    public static SceneObject Show(Template template, Vector3 position, Quaternion? rotation = null, float? scale = null, int cap = 0)
    {
        var instance = Take(template, cap, static instance => !instance.ActiveInTree);
        instance.Position = position;
        if (rotation is { } turned) instance.Rotation = turned;
        if (scale is { } size) instance.LocalScale = new(size);
        return Begin(instance);
    }

    /// <summary>An instance is free only if it is switched off itself. A switched-off parent is not enough.</summary>
    public static T Get<T>(Template<T> template, int cap = 0) where T : Component =>
        Begin(Take(template, cap, static instance => !instance.Active)).Get<T>()!;

    /// <summary>Called between two stages.</summary>
    public static void DisableAll()
    {
        foreach (var pool in state.Value.pools.Values.ToArray())
        {
            pool.RemoveAll(static instance => !instance.Exists());
            foreach (var instance in pool.ToArray()) instance.Active = false;
        }
    }

    /// <summary>Called when a level is torn down.</summary>
    public static void DestroyAll()
    {
        var pools = state.Value.pools.Values.ToArray();
        state.Value.pools.Clear();
        foreach (var pool in pools)
            foreach (var instance in pool) instance.Destroy();
    }

    static SceneObject Begin(SceneObject instance)
    {
        instance.Active = true;
        return instance.Wake();
    }

    /// <summary>
    /// Returns a free instance, or builds a new one. If the cap allows no new one, returns the instance taken longest ago.
    /// The instance does not run yet: <see cref="Begin"/> starts it.
    /// </summary>
    static SceneObject Take(Template template, int cap, Predicate<SceneObject> isFree)
    {
        var pools = state.Value.pools;
        if (!pools.TryGetValue(template, out var pool)) pools[template] = pool = [];
        // An instance attached to a ragdoll or a canvas is destroyed together with it.
        pool.RemoveAll(static instance => !instance.Exists());
        var place = pool.FindIndex(isFree);
        if (place < 0 && (cap < 1 || pool.Count < cap))
        {
            var created = template.Build();
            created.Parent = PoolParent;
            pool.Add(created);
            return created;
        }
        var instance = pool[Math.Max(place, 0)];
        if (cap > 0)
        {
            pool.Remove(instance);
            pool.Add(instance);
        }
        instance.Active = false;
        if (instance.Parent is not { ActiveInTree: true }) instance.Parent = PoolParent;
        return instance;
    }
}
