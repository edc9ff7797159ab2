namespace Game;

/// <summary>Shows the name of a button that has no text, while the mouse is over it or the keyboard has chosen it.</summary>
public sealed class ButtonHint : Component, IPointerEnter, IPointerExit
{
    const float AfterSeconds = 0.3f, Below = 14;
    const int InFront = 6;

    SceneObject words = null!;
    Button button = null!;
    bool isUnderPointer;
    float since;

    public void PointerEntered(PointerGesture gesture) => isUnderPointer = true;

    public void PointerLeft(PointerGesture gesture) => isUnderPointer = false;

    protected override void Created() => button = Get<Button>()!;

    protected override void Disabled() => isUnderPointer = words.Active = false;

    protected override void Frame()
    {
        if (!isUnderPointer && GetInParents<KeyFocus>()?.Chosen != button) since = Time.RealNow;
        words.Active = Time.RealNow >= since + AfterSeconds;
    }

    /// <param name="side">BottomLeft or BottomRight</param>
    internal static void AddTo(Button button, string key, Align side)
    {
        var pill = button.Rect.Pill(TextLook.Number with { Size = 56 });
        pill.Text = LocalizedUIText.GetString(key);
        var place = pill.Rect.Parent!.Pin(side).Loose();
        (place.Pivot, place.AnchoredPosition) = (place.Pivot with { Y = 1 }, new(0, -Below));
        place.Object.Add<OwnOrder>().Order = InFront;
        place.Object.Active = false;
        button.Object.Add<ButtonHint>().words = place.Object;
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
