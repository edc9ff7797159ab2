using System.Numerics;

namespace Engine;

/// <summary>
/// Reuses the instances of templates. An instance is returned by switching it off, and keeps its values until its next user sets them. The
/// pool lives on when the scene changes.
/// </summary>
public static class ObjectPool
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        /// <summary>The instances of each template; with a cap, the one taken longest ago is first.</summary>
        public readonly Dictionary<Template, List<SceneObject>> pools = [];
        public SceneObject? parent;
    }

    /// <summary>The parent of new instances.</summary>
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

    /// <summary>Switches a free instance on and returns it. An instance is free when it or one of its parents is switched off.</summary>
    /// <param name="template">The template of the instance.</param>
    /// <param name="cap">The most instances; when all are in use, the one taken longest ago is switched off and on again. 0 is no limit.</param>
    public static SceneObject Get(Template template, int cap = 0) =>
        Begin(Take(template, cap, static instance => !instance.ActiveInTree));

    /// <summary>
    /// Puts a free instance at a place in the world, then switches it on. Without a rotation or scale the instance keeps its own.
    /// </summary>
    public static SceneObject Show(Template template, Vector3 position, Quaternion? rotation = null, float? scale = null, int cap = 0)
    {
        var instance = Take(template, cap, static instance => !instance.ActiveInTree);
        instance.Position = position;
        if (rotation is { } turned) instance.Rotation = turned;
        if (scale is { } size) instance.LocalScale = new(size);
        return Begin(instance);
    }

    /// <summary>Returns the component of a free instance. Here an instance is free only when it is switched off itself.</summary>
    public static T Get<T>(Template<T> template, int cap = 0) where T : Component =>
        Begin(Take(template, cap, static instance => !instance.Active)).Get<T>()!;

    /// <summary>Switches all instances off, between two stages.</summary>
    public static void DisableAll()
    {
        foreach (var pool in state.Value.pools.Values.ToArray())
        {
            pool.RemoveAll(static instance => !instance.Exists());
            foreach (var instance in pool.ToArray()) instance.Active = false;
        }
    }

    /// <summary>Destroys all instances, when a level is torn down.</summary>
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

    /// <summary>A free instance, a new one or, at the cap, the one taken longest ago; asleep or switched off.</summary>
    static SceneObject Take(Template template, int cap, Predicate<SceneObject> isFree)
    {
        var pools = state.Value.pools;
        if (!pools.TryGetValue(template, out var pool)) pools[template] = pool = [];
        // Instances hang on players, ragdolls and canvases and may have died with them.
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
        if (instance.Parent is not { ActiveInTree: true }) instance.Parent = PoolParent;       // its parent is switched off
        return instance;
    }
}
