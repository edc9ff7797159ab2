namespace Engine;

/// <summary>
/// Recognises the second half of a double press of a key. If the first half has brought another control or a new price, the second half must not
/// count: the player could buy something before reading the price. For clicks, <see cref="ClickGuard"/> does the same.
/// </summary>
public sealed class DoublePress
{
    public const float Seconds = 0.5f;

    SceneObject? pressed;
    float pressedAt;

    public void Remember(SceneObject control) => (pressed, pressedAt) = (control, Time.SeenNow);

    /// <summary>After this call, the next press is a new one, however soon it comes.</summary>
    public void Forget() => pressed = null;

    /// <summary>Whether a press now is such a second half, and this control must ignore it.</summary>
    /// <param name="calm">for how many seconds the control ignores presses after another control was pressed, if that is longer than usual</param>
    public bool IsUnmeantFor(SceneObject control, float calm) => pressed != null
        && Time.SeenNow < pressedAt + (control == pressed ? control.Get<Selectable>()!.PauseAfterPress : MathF.Max(Seconds, calm));
}
