namespace Game;

/// <summary>Is clicked by letting go of the pointer anywhere.</summary>
public sealed class ClickAnywhereButton : Component
{
    public event Action? onClick;

    protected override void Frame()
    {
        if (Input.WasReleased) onClick?.Invoke();
    }
}
