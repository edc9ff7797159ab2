namespace Engine;

public sealed partial class SceneObject
{
    /// <summary>The object above this one in the tree. Setting a new parent keeps the local position, so the position in the world changes.</summary>
    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value, keepPlace: false);
    }

    public SceneObject Root => parent?.Root ?? this;

    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings || !siblings.Remove(this)) return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            parent?.ChildrenChanged?.Invoke();
        }
    }

    /// <summary>Raised when a child is added or removed, or when the children change their order.</summary>
    public event Action? ChildrenChanged;

    List<SceneObject>? Siblings => parent?.children ?? Scene?.roots;

    /// <param name="keepPlace">whether the object stays where it is in the world</param>
    public void SetParent(SceneObject? newParent, bool keepPlace)
    {
        if (newParent == parent || IsDestroyed) return;
        if (newParent is { IsDestroyed: true }) throw new InvalidOperationException($"{newParent} is destroyed and takes no children.");
        for (var above = newParent; above != null; above = above.parent)
            if (above == this) throw new InvalidOperationException($"{this} cannot be a child of its own descendant.");
        var (place, rotation, scale) = keepPlace ? (Position, Rotation, Scale) : default;
        var scene = newParent == null ? Scene : newParent.Scene;
        Detach();
        parent = newParent;
        if (newParent != null)
        {
            newParent.children.Add(this);
            if (newParent.awake && !awake) GameProcess.Current.Components.WakeLater(this);
            newParent.ChildrenChanged?.Invoke();
        }
        else if (scene != null) scene.roots.Add(this);
        EnterScene(scene);
        MarkMoved();
        for (var i = 0; i < components.Count; i++) components[i].RunParentChanged();
        if (keepPlace) (Position, Rotation, Scale) = (place, rotation, scale);
        RefreshActivity();
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Returns the first component of this type on the object itself or on the objects above it.</summary>
    public T? GetInParents<T>() where T : class => Get<T>() ?? parent?.GetInParents<T>();

    /// <summary>Returns the first component of this type on the object itself or on the objects below it.</summary>
    public T? GetInChildren<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !active) return null;
        if (Get<T>() is { } found) return found;
        foreach (var child in children)
            if (child.GetInChildren<T>(inactiveToo) is { } below) return below;
        return null;
    }

    public List<T> AllInChildren<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        AllInChildren(found, inactiveToo);
        return found;
    }

    /// <summary>Adds the components of this type to the given list, from the object itself and from the objects below it.</summary>
    public void AllInChildren<T>(List<T> found, bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !active) return;
        foreach (var component in components)
            if (component is T wanted) found.Add(wanted);
        foreach (var child in children) child.AllInChildren(found, inactiveToo);
    }

    /// <summary>Finds a child by its name, or a deeper object by its path, such as <c>Body/Head</c>.</summary>
    public SceneObject? Find(string path)
    {
        var slash = path.IndexOf('/', StringComparison.Ordinal);
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in children)
            if (child.Name == name) return slash < 0 ? child : child.Find(path[(slash + 1)..]);
        return null;
    }

    /// <summary>Finds an object with this name among all objects below this one. Direct children are searched first.</summary>
    public SceneObject? FindDeep(string name)
    {
        if (Find(name) is { } direct) return direct;
        foreach (var child in children)
            if (child.FindDeep(name) is { } below) return below;
        return null;
    }

    internal void EnterScene(Scene? scene)
    {
        if (Scene == scene) return;
        Scene = scene;
        foreach (var child in children) child.EnterScene(scene);
    }

    void Detach()
    {
        Siblings?.Remove(this);
        var before = parent;
        parent = null;
        before?.ChildrenChanged?.Invoke();
    }
}
