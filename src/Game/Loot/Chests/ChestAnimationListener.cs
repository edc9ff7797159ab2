namespace Game;

/// <summary>Stands beside the animator of a chest's model and tells whoever opens the chest what happens to it.</summary>
public sealed class ChestAnimationListener : Component
{
    /// <summary>Sparks fly from here when it opens.</summary>
    public SceneObject sparksLocation = null!;

    /// <summary>It stands still, and may be asked for the next move.</summary>
    public event Action? OnAnimatorFree;

    public event Action? OnDrop;
    public event Action? OnOpen;

    /// <summary>Its lid goes up for the first time.</summary>
    public event Action? OnInitialOpen;

    // Named by the events of its clips.

    public void OnEnterIdleState() => OnAnimatorFree?.Invoke();

    public void OnAppearEnded() => OnAnimatorFree?.Invoke();

    public void LootBoxDrop() => OnDrop?.Invoke();

    public void OpenSparks() => OnOpen?.Invoke();

    public void InitialOpen() => OnInitialOpen?.Invoke();
}
