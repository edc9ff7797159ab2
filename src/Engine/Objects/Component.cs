namespace Engine;

/// <summary>A part of a scene object. The engine calls the hooks that the component overrides, such as <see cref="Frame"/>.</summary>
public abstract partial class Component
{
    /// <summary>This component's index in each list of <see cref="ComponentSteps"/>; -1 for a list that does not contain it.</summary>
    internal readonly int[] stepPlaces = [-1, -1, -1, -1, -1, -1, -1];
    Life life;
    bool enabled = true;
    bool running;

    enum Life { New, Created, Started, Gone }

    public SceneObject Object { get; private set; } = null!;

    public string Name => Object.Name;

    public bool IsDestroyed { get; private set; }

    public bool IsEnabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (life != Life.New) Refresh();
        }
    }

    public bool IsActive => enabled && !IsDestroyed && Object.ActiveInTree;

    /// <summary>Called once, when the object first becomes active.</summary>
    protected virtual void Created() { }

    /// <summary>Called when the object's parent changes. Also called when the component is added, before <see cref="Created"/>.</summary>
    protected virtual void ParentChanged() { }

    /// <summary>Called each time the component becomes active.</summary>
    protected virtual void Enabled() { }

    /// <summary>Called once, before the first <see cref="FixedStep"/> or <see cref="Frame"/>.</summary>
    protected virtual void Started() { }

    /// <summary>Called 50 times a second, even in slow motion. Not called while the time scale is 0.</summary>
    protected virtual void FixedStep() { }

    protected virtual void Frame() { }

    /// <summary>Called each frame, after all tweens and animators have been updated.</summary>
    protected virtual void LateFrame() { }

    /// <summary>Called each frame, after the layout of the interface.</summary>
    protected virtual void LaidOut() { }

    protected virtual void FocusChanged(bool focused) { }

    protected virtual void Disabled() { }

    protected virtual void Destroyed() { }

    internal virtual void Animate() { }

    /// <summary>Called each frame, after all animators have been updated, so that figures can take their new poses.</summary>
    internal virtual void TakePose() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    public T? GetInParents<T>() where T : class => Object.GetInParents<T>();

    public T? GetInChildren<T>(bool inactiveToo = false) where T : class => Object.GetInChildren<T>(inactiveToo);

    public void Remove() => Object.Remove(this);

    public override string ToString() => $"{GetType().Name} of {Object}";

    internal void Join(SceneObject owner)
    {
        Object = owner;
        ParentChanged();
    }

    internal void RunParentChanged() => ParentChanged();

    internal void Create()
    {
        if (life != Life.New || !Object.ActiveInTree) return;
        life = Life.Created;
        Try(static component => component.Created());
    }

    internal void Refresh()
    {
        if (life != Life.New) Switch(IsActive);
    }

    internal void Switch(bool on)
    {
        if (running == on || life is Life.New or Life.Gone) return;
        running = on;
        var steps = GameProcess.Current.Components;
        if (on)
        {
            steps.Add(this, hasStarted: life == Life.Started);
            if (life != Life.Started) steps.StartLater(this);
            Try(static component => component.Enabled());
        }
        else
        {
            steps.Remove(this);
            Try(static component => component.Disabled());
        }
    }

    internal void Start()
    {
        if (life != Life.Created || !running || IsDestroyed) return;
        life = Life.Started;
        GameProcess.Current.Components.Add(this, hasStarted: true);
        Try(static component => component.Started());
    }

    /// <summary>Marks the component as destroyed, and stops hooks such as <see cref="Frame"/>. <see cref="Destroyed"/> is called later.</summary>
    internal void Release()
    {
        IsDestroyed = true;
        if (running) GameProcess.Current.Components.Remove(this);
    }

    internal void FinishDestruction()
    {
        Switch(false);
        var existed = life is not (Life.New or Life.Gone);
        life = Life.Gone;
        if (existed) Try(static component => component.Destroyed());
    }

    internal void RunFixedStep() => FixedStep();

    internal void RunFrame() => Frame();

    internal void RunLateFrame() => LateFrame();

    internal void RunLaidOut() => LaidOut();

    internal void RunFocusChanged(bool focused) => FocusChanged(focused);

    void Try(Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception error)
        {
            Log.Error($"[{GetType().Name}] {error.Message}", error);
        }
    }
}

public static class ComponentExtensions
{
    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Component? component) =>
        component is { IsDestroyed: false };

    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this SceneObject? target) =>
        target is { IsDestroyed: false };
}
