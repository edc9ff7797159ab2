using System.Numerics;

namespace Engine;

/// <summary>
/// Recognises clicks that the player meant for something that was at the same place before: the second half of a double click, and impatient
/// clicks on and on. A control that appears there must not take them, because the player could buy something without having seen it.
/// </summary>
sealed class ClickGuard
{
    /// <summary>After this pause, a click is meant for what is there now.</summary>
    const float LongestPause = 2;

    /// <summary>Where the player has clicked. Null if that no longer matters.</summary>
    Vector2? place;

    SceneObject? there, clicked;
    float pressedAt, appearedAt, clickedAt;

    /// <summary>Must be called regularly, to notice when another control appears at the place of the last click.</summary>
    public void Look()
    {
        if (Time.SeenNow > clickedAt + LongestPause) Forget();
        if (place is not { } at) return;
        var control = InterfaceEvents.FindHandler<IPointerClick>(InterfaceEvents.ElementAt(at));
        if (control != there) (there, appearedAt) = (control, Time.SeenNow);
    }

    /// <summary>Must be called for each press. Returns whether it does not count.</summary>
    /// <param name="control">what the press would click</param>
    public bool Ignores(Vector2 at, SceneObject? control)
    {
        Look();
        pressedAt = Time.SeenNow;
        var selectable = control?.Get<Selectable>();
        // A price cannot be read faster, wherever the player has clicked before.
        if (selectable is { NeedsReading: true } && Time.SeenNow < selectable.ShownAt + selectable.BlindSeconds) return true;
        if (!IsNear(at)) return false;
        var isSeen = Time.SeenNow >= appearedAt + (selectable?.SeenAfter ?? DoublePress.Seconds);
        if (isSeen && (control != clicked || Time.SeenNow >= clickedAt + (selectable?.PauseAfterPress ?? 0))) return false;
        // As long as the player clicks on, the place still matters.
        if (control != clicked) clickedAt = Time.SeenNow;
        return true;
    }

    /// <summary>Must be called when a press that counts ends as a click.</summary>
    /// <param name="control">what was clicked, or null if the click was on nothing</param>
    public void Clicked(Vector2 at, SceneObject? control)
    {
        if (!IsNear(at)) appearedAt = float.NegativeInfinity;
        (place, there, clicked, clickedAt) = (at, control, control, pressedAt);
    }

    /// <summary>If the player moves the pointer away, and then to a control, the control has been seen.</summary>
    /// <param name="from">where this pointer was last pressed; another finger may move elsewhere</param>
    public void Moved(Vector2 from, Vector2 to)
    {
        if (IsNear(from) && !IsNear(to)) Forget();
    }

    /// <summary>After this call, the next click is meant for what is there then. Must be called when the player turns the wheel.</summary>
    public void Forget() => (place, clicked) = (null, null);

    bool IsNear(Vector2 point) => place is { } last && Vector2.Distance(point, last) < InterfaceEvents.DragThreshold;
}
