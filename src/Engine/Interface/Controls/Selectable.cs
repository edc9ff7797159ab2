namespace Engine;

/// <summary>A control that a pointer can use.</summary>
public abstract class Selectable : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    const float ReadingSeconds = 1;

    public bool Interactable = true;

    /// <summary>
    /// For how many seconds after a press further presses don't count. Usually this is 0. Set it if each press costs the player something, or if
    /// the second half of a double click would undo the first or mean another thing.
    /// </summary>
    public float PauseAfterPress;

    /// <summary>Whether clicks count only once the player has had time to read this control, because it costs something.</summary>
    public bool NeedsReading;

    /// <summary>A control that costs something ignores all clicks for this long after it was switched on, wherever the last click was.</summary>
    public float BlindSeconds = DoublePress.Seconds;

    /// <summary>
    /// If this control appears where the player has just clicked, it takes no clicks for this many seconds: they are meant for what was there before.
    /// </summary>
    public float SeenAfter => NeedsReading ? ReadingSeconds : DoublePress.Seconds;

    /// <summary>When the control was last switched on, in seconds of <see cref="Time.SeenNow"/>.</summary>
    public float ShownAt { get; private set; }

    public bool IsUsable => Interactable && IsActive && CanvasGroup.AllowUse(Object);

    public bool IsHovered { get; private set; }

    public bool IsPressed { get; private set; }

    public virtual void PointerDown(PointerGesture gesture) => IsPressed = IsUsable;

    public virtual void PointerUp(PointerGesture gesture) => IsPressed = false;

    public void PointerEntered(PointerGesture gesture) => IsHovered = true;

    public void PointerLeft(PointerGesture gesture) => IsHovered = false;

    protected override void Enabled() => ShownAt = Time.SeenNow;

    protected override void Disabled() => IsHovered = IsPressed = false;
}
