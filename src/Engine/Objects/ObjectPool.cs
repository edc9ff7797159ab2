using System.Numerics;

namespace Engine;

/// <summary>
/// Reuses the instances of templates, such as bullets. An instance that is switched off is free for the next caller, but keeps its old values.
/// </summary>
public static class ObjectPool
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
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

    public static SceneObject Get(Template template) => Begin(Take(template, cap: 0, freeIfParentIsOff: true));

    /// <summary>Takes an instance, moves it, and then switches it on. Without a new rotation, the instance keeps its old one.</summary>
    /// <param name="scale">null for the template's own scale</param>
    /// <param name="cap">how many instances may exist, or 0 for no limit; if all are in use, the one taken longest ago is used again</param>
    public static SceneObject Show(Template template, Vector3 position, Quaternion? rotation = null, float? scale = null, int cap = 0)
    {
        var instance = Take(template, cap, freeIfParentIsOff: true);
        instance.Position = position;
        if (rotation is { } turned) instance.Rotation = turned;
        instance.LocalScale = scale is { } size ? new(size) : template.Sample.LocalScale;
        return Begin(instance);
    }

    public static T Get<T>(Template<T> template, int cap = 0) where T : Component =>
        Begin(Take(template, cap, freeIfParentIsOff: false)).Get<T>()!;

    public static void DisableAll()
    {
        foreach (var pool in state.Value.pools.Values.ToArray())
        {
            pool.RemoveAll(static instance => !instance.Exists());
            foreach (var instance in pool.ToArray()) instance.Active = false;
        }
    }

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

    static SceneObject Take(Template template, int cap, bool freeIfParentIsOff)
    {
        var pools = state.Value.pools;
        if (!pools.TryGetValue(template, out var pool)) pools[template] = pool = [];
        // An instance may have been destroyed together with its parent.
        pool.RemoveAll(static instance => !instance.Exists());
        var free = pool.FindIndex(freeIfParentIsOff ? static instance => !instance.ActiveInTree : static instance => !instance.Active);
        if (free < 0 && (cap < 1 || pool.Count < cap))
        {
            var created = template.Build();
            created.Parent = PoolParent;
            pool.Add(created);
            return created;
        }
        // If no instance is free, the first one is used again. It was taken longest ago, because taken instances move to the end.
        var instance = pool[Math.Max(free, 0)];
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
