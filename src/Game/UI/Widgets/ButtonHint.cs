/*
 * Shows a pill with a word below a button once the mouse or the keyboard focus has rested on it
 * for 0.3 seconds. AddTo builds the hidden pill and hands it to a ButtonHint on the button's own
 * object. The pointer events only set fields, and Frame turns these into the pill's visibility.
 */
namespace Game;

/// <summary>
/// Tells what a button without a text does, while the mouse is over it or the keyboard has chosen it. A press hides the hint.
/// </summary>
public sealed class ButtonHint : Component, IPointerEnter, IPointerExit, IPointerClick
{
    const float AfterSeconds = 0.3f, Below = 14;
    const int InFront = 6;

    public Label words = null!;

    SceneObject pill = null!;
    Button button = null!;
    bool isUnderPointer;
    /// <summary>
    /// The last real time at which the button was neither under the pointer nor chosen. A click
    /// makes it infinite, so the pill stays hidden until a frame finds both conditions gone and
    /// sets it back.
    /// </summary>
    float since;

    public void PointerEntered(PointerGesture gesture) => isUnderPointer = true;

    public void PointerLeft(PointerGesture gesture) => isUnderPointer = false;

    public void PointerClicked(PointerGesture gesture) => since = float.PositiveInfinity;

    protected override void Created() => button = Get<Button>()!;

    protected override void Disabled() => isUnderPointer = pill.Active = false;

    protected override void Frame()
    {
        if (!isUnderPointer && GetInParents<KeyFocus>()?.Chosen != button) since = Time.RealNow;
        pill.Active = Time.RealNow >= since + AfterSeconds;
    }

    /// <param name="side">BottomLeft or BottomRight</param>
    internal static void AddTo(Button button, string key, Align side)
    {
        var words = button.Rect.Pill(TextLook.Number with { Size = 56 });
        words.Text = LocalizedUIText.GetString(key);
        // The label's parent is the pill itself. With its pivot at the upper edge, the pill hangs
        // down from its place.
        var place = words.Rect.Parent!.Pin(side).Loose();
        (place.Pivot, place.AnchoredPosition) = (place.Pivot with { Y = 1 }, new(0, -Below));
        place.Object.Add<OwnOrder>().Order = InFront;
        place.Object.Active = false;
        var hint = button.Object.Add<ButtonHint>();
        (hint.words, hint.pill) = (words, place.Object);
    }
}

public static class ButtonHints
{
    extension(Button button)
    {
        public Button Hint(string key, Align side = Align.BottomLeft)
        {
            ButtonHint.AddTo(button, key, side);
            return button;
        }
    }
}
