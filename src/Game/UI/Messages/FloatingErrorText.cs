namespace Game;

/// <summary>A short message above an element, such as the reason for a refusal. Long messages stay longer.</summary>
public sealed partial class FloatingErrorText : Component
{
    const float Wait = 1.8f, Fade = 0.3f, Rise = 0.25f, MostWidth = 1200;
    const float LettersInUsualTime = 16;
    const float LineTolerance = 1.15f;
    const float MarginFactor = 1.1f;
    const float SpaceBelow = 80;

    /// <summary>How far the message rises, in metres. The screen is 10 metres high.</summary>
    public float moveBy = 0.3f;
    public SoundEffect? floatTextAppearSfx;

    /// <summary>Whether the message moves sideways to stay on the canvas.</summary>
    public bool allowReposition = true;
    public float speed = 1;

    /// <summary>The message moves with this element, and disappears when the element is hidden or leaves the window.</summary>
    Component? element;
    Vector3 elementAt;

    /// <summary>How far the message was moved sideways to stay on the canvas.</summary>
    float aside;

    /// <summary>Shows a message above an element, and removes earlier messages from the element's canvas.</summary>
    public static FloatingErrorText Show(Component above, string text, bool allowReposition = true)
    {
        var parent = Canvas.Of(above)?.Object ?? above.Object;
        Clear(above);
        var message = Template.Build().Get<FloatingErrorText>()!;
        message.Object.Parent = parent;
        message.allowReposition = allowReposition;
        if (IsSeen(above)) (message.element, message.elementAt) = (above, above.Rect.Center);
        message.PositionAbove(above.Rect, SpaceBelow);
        message.SetText(text);
        message.SetSpeed(MathF.Min(LettersInUsualTime / text.Length, 1));
        message.Object.Wake();
        return message;
    }

    /// <summary>Shows a message that refuses nothing: it comes without the sound of a refusal.</summary>
    public static FloatingErrorText Tell(Component above, string text)
    {
        var message = Show(above, text);
        message.floatTextAppearSfx = null;
        return message;
    }

    /// <summary>Removes all messages from the canvas that contains the given element.</summary>
    public static void Clear(Component on)
    {
        foreach (var child in (Canvas.Of(on)?.Object ?? on.Object).Children.ToArray()) child.Get<FloatingErrorText>()?.OnDone();
    }

    public void SetText(string text)
    {
        var label = FindLabel();
        label.Text = text;
        if (ground == null) return;
        var most = MathF.Min(MostWidth, Screen.Width - 4 * SidePadding);
        // Makes the lines about equally long.
        var lines = MathF.Ceiling(label.PreferredWidth / most);
        label.Wraps = lines > 1;
        label.AtMost(MathF.Min(most, label.PreferredWidth / lines * (label.Wraps ? LineTolerance : 1)));
    }

    public void SetMoveBy(float distance) => moveBy = distance;

    public void SetSpeed(float timeScale) => speed = timeScale;

    public void PositionAbove(Rect target, float offset)
    {
        Object.Position = target.Center;
        this.Rect.AnchoredPosition += new Vector2(0, offset);
    }

    public void OnDone() => Object.Destroy();

    protected override void Started()
    {
        var text = FindLabel();
        floatTextAppearSfx?.Play();
        ground?.FadeTo(0, Fade).After(Wait).AtSpeed(speed).RealTime();
        Tween.Sequence(owner: this).After(Wait).Append(text.FadeTo(0, Fade))
            .Join(text.FadeShadowTo(0, Fade)).Join(text.FadeOutlineTo(0, Fade)).Call(OnDone).AtSpeed(speed).RealTime();
        Object.MoveBy(new(0, moveBy, 0), Rise).With(Ease.OutCubic).RealTime();
        HoldOnCanvas();
    }

    protected override void LateFrame()
    {
        if (!element.Exists()) return;
        if (!IsSeen(element))
        {
            OnDone();
            return;
        }
        var place = element.Rect.Center;
        if (place == elementAt) return;
        Object.Position += place - elementAt;
        elementAt = place;
        HoldOnCanvas();
    }

    static bool IsSeen(Component element)
    {
        if (!element.Object.ActiveInTree) return false;
        var middle = element.Rect.ToScreen().X;
        return middle >= Screen.WindowLowest.X && middle <= Screen.WindowHighest.X;
    }

    Label FindLabel() => label.Exists() ? label : label = GetInChildren<Label>(inactiveToo: true)!;

    void HoldOnCanvas()
    {
        if (!allowReposition || Canvas.Of(this) is not { IsInWorld: false } canvas) return;
        var text = FindLabel();
        var width = text.Wraps || ground != null ? MathF.Min(text.PreferredWidth, text.Rect.Width) : text.PreferredWidth;
        var half = width * MarginFactor / 2 + SidePadding;
        var middle = canvas.ToScreen(Object.Position);
        var wanted = middle.X - aside;
        var inside = wanted - half < 0 ? half : MathF.Min(wanted, Screen.Width - half);
        aside = inside - wanted;
        Object.Position = Object.Position with { X = canvas.ToWorld(middle with { X = inside }).X };
    }
}
