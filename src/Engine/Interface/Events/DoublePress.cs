namespace Engine;

/// <summary>
/// Recognises the second half of a double click, or of a double press of a key. If the first half has brought another control or a new price, the
/// second half must not count: the player could buy something before reading the price.
/// </summary>
public sealed class DoublePress
{
    public const float Seconds = 0.5f;

    SceneObject? pressed;
    float pressedAt;

    public void Remember(SceneObject control) => (pressed, pressedAt) = (control, Time.SeenNow);

    /// <summary>After this call, the next press is a new one, however soon it comes.</summary>
    public void Forget() => pressed = null;

    /// <summary>
    /// Called for a press that <paramref name="control"/> has ignored. As long as the player goes on pressing for an earlier control, this one
    /// sells nothing.
    /// </summary>
    public void Ignored(SceneObject control)
    {
        if (control != pressed && control.Get<Selectable>() is { TakesDoubleClicks: false }) pressedAt = Time.SeenNow;
    }

    /// <summary>Whether a press now is such a second half, and this control must ignore it.</summary>
    /// <param name="calm">for how many seconds the control ignores presses after another control was pressed, if that is longer than usual</param>
    public bool IsUnmeantFor(SceneObject? control, float calm = 0) => pressed != null && Time.SeenNow < pressedAt + MathF.Max(Seconds, calm)
        && (control != pressed || control.Get<Selectable>() is { TakesDoubleClicks: false });
}
