namespace Engine;

/// <summary>
/// A thing in a scene, made of components and child objects. The whole tree is built first. Then <see cref="Wake"/> starts its components.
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

    /// <summary>From 0 to 31. Physics and cameras select objects by layer.</summary>
    public int Layer { get; set; }

    public IReadOnlyList<Component> Components => components;

    public IReadOnlyList<SceneObject> Children => children;

    /// <summary>The scene to which the object belongs. Null until the object joins one.</summary>
    public Scene? Scene { get; internal set; }

    public bool IsDestroyed { get; private set; }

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

    /// <summary>True while the object and all its parents are awake and active.</summary>
    public bool ActiveInTree
    {
        get;
        private set
        {
            if (field && !value) Lives++;
            field = value;
        }
    }

    /// <summary>How often the object has become inactive. When this number changes, the delayed calls of its components are cancelled.</summary>
    internal int Lives { get; private set; }

    public static SceneObject New(string name, SceneObject? parent = null)
    {
        var created = new SceneObject(name) { Parent = parent };
        created.Wake();
        return created;
    }

    /// <summary>
    /// Starts the components of the whole tree: runs all creation hooks, and then all enable hooks, parents first. Inactive objects start when they
    /// become active.
    /// </summary>
    public SceneObject Wake()
    {
        if (parent == null && Scene == null) GameProcess.Current.Scenes.Active?.Add(this);
        MarkAwake();
        RefreshActivity();
        return this;
    }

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

    public void Remove(Component component)
    {
        if (!components.Remove(component)) return;
        component.Release();
        component.FinishDestruction();
    }

    /// <summary>Removes the object from its scene immediately. Its last hooks run at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        Detach();
        MarkDestroyed();
        GameProcess.Current.Components.FinishLater(this);
    }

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

    void RefreshActivity()
    {
        if (IsDestroyed) return;
        var isNowActive = awake && active && (parent?.ActiveInTree ?? Scene != null);
        if (isNowActive == ActiveInTree) return;
        if (isNowActive)
        {
            MarkActive();
            ForEachBelow(static component => component.Create());
            ForEachBelow(static component => component.Refresh());
        }
        else
        {
            ActiveInTree = false;
            foreach (var child in children) child.MarkInactive();
            ForEachBelow(static component => component.Refresh());
        }
    }

    void MarkActive()
    {
        ActiveInTree = true;
        foreach (var child in children)
            if (child is { awake: true, active: true }) child.MarkActive();
    }

    void MarkInactive()
    {
        if (!ActiveInTree) return;
        ActiveInTree = false;
        foreach (var child in children) child.MarkInactive();
    }

    // A foreach would fail here, because the action may change the lists.
    void ForEachBelow(Action<Component> action)
    {
        for (var i = 0; i < components.Count; i++) action(components[i]);
        for (var i = 0; i < children.Count; i++) children[i].ForEachBelow(action);
    }
}
