namespace Engine;

/// <summary>
/// A thing in a scene: a place, a name and components. A tree of objects is built asleep. Only <see cref="Wake"/> runs the hooks, so every hook finds
/// the whole tree.
/// </summary>
public sealed partial class SceneObject
{
    readonly List<Component> components = [];
    readonly List<SceneObject> children = [];
    SceneObject? parent;
    bool active = true;
    bool awake;

    public SceneObject(string name = "") => Name = name;

    public string Name { get; set; }

    public string? Tag { get; set; }

    /// <summary>One of 32 layers. Physics, queries and cameras choose objects by their layer.</summary>
    public int Layer { get; set; }

    public IReadOnlyList<Component> Components => components;

    public IReadOnlyList<SceneObject> Children => children;

    /// <summary>Null while the object is being built.</summary>
    public Scene? Scene { get; internal set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>The object's own switch. <see cref="ActiveInTree"/> also depends on the parents.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            if (awake) RefreshActivity();
        }
    }

    public bool ActiveInTree
    {
        get;
        private set
        {
            if (field && !value) Lives++;
            field = value;
        }
    }

    /// <summary>Goes up by one each time the object becomes inactive.</summary>
    internal int Lives { get; private set; }

    /// <summary>An empty object that is awake. A component that is added to it runs its first hooks immediately.</summary>
    public static SceneObject New(string name, SceneObject? parent = null)
    {
        var created = new SceneObject(name) { Parent = parent };
        created.Wake();
        return created;
    }

    /// <summary>Runs the creation hooks of the whole tree, then the enable hooks: parents first, components in the order of their addition.</summary>
    public SceneObject Wake()
    {
        if (parent == null && Scene == null) GameProcess.Current.Scenes.Active?.Add(this);
        MarkAwake();
        RefreshActivity();
        return this;
    }

    /// <summary>Wakes the object if its parent is awake.</summary>
    internal void WakeWithParent()
    {
        if (!awake && !IsDestroyed && parent is { awake: true }) Wake();
    }

    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        Add(component);
        return component;
    }

    public Component Add(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        Add(component);
        return component;
    }

    void Add(Component component)
    {
        components.Add(component);
        component.Join(this);
        if (!ActiveInTree) return;
        component.Create();
        component.Refresh();
    }

    /// <summary>The component's last hooks run immediately.</summary>
    public void Remove(Component component)
    {
        if (!components.Remove(component)) return;
        component.Release();
        component.FinishDestruction();
    }

    /// <summary>The object is removed immediately, but its hooks run at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        Detach();
        MarkDestroyed();
        GameProcess.Current.Components.FinishLater(this);
    }

    /// <summary>The hooks run immediately.</summary>
    public void DestroyNow()
    {
        if (IsDestroyed) return;
        Detach();
        MarkDestroyed();
        FinishDestruction();
    }

    public override string ToString() => parent == null ? Name : $"{parent}/{Name}";

    internal void FinishDestruction()
    {
        ForEachBelow(static component => component.Switch(false));
        ForEachBelow(static component => component.FinishDestruction());
    }

    void MarkDestroyed()
    {
        IsDestroyed = true;
        ActiveInTree = false;
        foreach (var component in components) component.Release();
        foreach (var child in children) child.MarkDestroyed();
    }

    void MarkAwake()
    {
        awake = true;
        foreach (var child in children) child.MarkAwake();
    }

    /// <summary>Updates which objects of the tree are active, and runs the hooks of those that changed.</summary>
    void RefreshActivity()
    {
        if (IsDestroyed) return;
        var lives = awake && active && (parent?.ActiveInTree ?? Scene != null);
        if (lives == ActiveInTree) return;
        if (lives)
        {
            Enliven();
            ForEachBelow(static component => component.Create());
            ForEachBelow(static component => component.Refresh());
        }
        else
        {
            ActiveInTree = false;
            foreach (var child in children) child.Quieten();
            ForEachBelow(static component => component.Refresh());
        }
    }

    void Enliven()
    {
        ActiveInTree = true;
        foreach (var child in children)
            if (child is { awake: true, active: true }) child.Enliven();
    }

    void Quieten()
    {
        if (!ActiveInTree) return;
        ActiveInTree = false;
        foreach (var child in children) child.Quieten();
    }

    // By index, because a hook may change the tree.
    void ForEachBelow(Action<Component> action)
    {
        for (var i = 0; i < components.Count; i++) action(components[i]);
        for (var i = 0; i < children.Count; i++) children[i].ForEachBelow(action);
    }
}
