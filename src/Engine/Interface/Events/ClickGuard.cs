using System.Numerics;

namespace Engine;

/// <summary>
/// Recognises clicks that the player meant for something that was at the same place before: the second half of a double click, and impatient
/// clicks on and on. A control that appears there must not take them, because the player could buy something without having seen it.
/// </summary>
sealed class ClickGuard
{
    Vector2? place;
    SceneObject? there, clicked;
    float appearedAt, clickedAt;

    /// <summary>Must be called regularly, to notice when another control appears at the place of the last press.</summary>
    public void Look()
    {
        if (place is not { } at) return;
        var control = InterfaceEvents.FindHandler<IPointerClick>(InterfaceEvents.ElementAt(at));
        if (control != there) (there, appearedAt) = (control, Time.SeenNow);
    }

    /// <summary>Must be called for each press. Returns whether it does not count.</summary>
    /// <param name="control">what the press would click</param>
    public bool Ignores(Vector2 at, SceneObject? control)
    {
        Moved(at);
        Look();
        if (place == null || control != there) (there, appearedAt) = (control, float.NegativeInfinity);
        place = at;
        var selectable = control?.Get<Selectable>();
        if (Time.SeenNow < appearedAt + (selectable?.SeenAfter ?? DoublePress.Seconds)) return true;
        if (control == null) return false;
        if (control == clicked && Time.SeenNow < clickedAt + (selectable?.PauseAfterPress ?? 0)) return true;
        (clicked, clickedAt) = (control, Time.SeenNow);
        return false;
    }

    /// <summary>A player who moves the pointer away, and then to a control, has seen it.</summary>
    public void Moved(Vector2 to)
    {
        if (place is { } last && Vector2.Distance(to, last) >= InterfaceEvents.DragThreshold) Forget();
    }

    /// <summary>Must be called when the player moves what is under the pointer, as with the wheel.</summary>
    public void Forget() => (place, clicked) = (null, null);
}
