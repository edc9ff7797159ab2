namespace Engine;

/// <summary>
/// Recognises the second half of a double click, or of a double press of a key. If the first half has brought another control or a new price, the
/// second half must not count: the player could buy something before reading the price.
/// </summary>
public sealed class DoublePress
{
    public const float Seconds = 0.5f;

    /// <summary>The longest pause within a double click. A player who means several presses makes longer ones.</summary>
    public const float QuickPause = 0.12f;

    SceneObject? pressed, ignoring;
    float pressedAt, ignoresSince;

    public void Remember(SceneObject control) => (pressed, pressedAt, ignoring) = (control, Time.SeenNow, null);

    /// <summary>After this call, the next press is a new one, however soon it comes.</summary>
    public void Forget() => pressed = null;

    /// <summary>
    /// Called for a press that <paramref name="control"/> has ignored. The player may go on pressing for an earlier control, but only until this
    /// one has been there long enough to be seen.
    /// </summary>
    public void Ignored(SceneObject control)
    {
        if (control == pressed) return;
        if (control != ignoring) (ignoring, ignoresSince) = (control, Time.SeenNow);
        pressedAt = Time.SeenNow;
    }

    /// <summary>Whether a press now is such a second half, and this control must ignore it.</summary>
    /// <param name="calm">for how many seconds the control ignores presses after another control was pressed, if that is longer than usual</param>
    public bool IsUnmeantFor(SceneObject? control, float calm = 0)
    {
        if (pressed == null) return false;
        var pause = control?.Get<Selectable>()?.PauseAfterPress ?? 0;
        if (control == pressed) return Time.SeenNow < pressedAt + pause;
        var isSeen = control == ignoring && Time.SeenNow >= ignoresSince + Seconds + pause;
        return !isSeen && Time.SeenNow < pressedAt + MathF.Max(Seconds, calm);
    }
}
