namespace Game;

/// <summary>A short message above an element. It explains a refusal, or confirms an action. It also moves while the game is paused.</summary>
public sealed partial class FloatingErrorText : Component
{
    const float Wait = 1.8f, Fade = 0.3f, Rise = 0.25f, MostWidth = 1200;

    /// <summary>The usual time is enough to read this many letters. A longer message stays longer.</summary>
    const float ReadAtOnce = 16;

    /// <summary>Room for lines that are longer than the average line.</summary>
    const float Uneven = 1.15f;

    /// <summary>A message begins this far above its element, in canvas units.</summary>
    const float Raised = 80;

    /// <summary>Half the text's width and a small margin, as a share of the text's width.</summary>
    const float HalfWidth = 0.55f;

    /// <summary>How far the message rises, in metres: see <see cref="Canvas.UnitsPerMetre"/>.</summary>
    public float moveBy = 0.3f;
    public SoundEffect? floatTextAppearSfx;

    /// <summary>Whether the message moves sideways to stay on the canvas.</summary>
    public bool allowReposition = true;
    public float speed = 1;

    /// <summary>The message disappears when this element is no longer visible.</summary>
    Component? cause;

    /// <summary>Shows a message in front of everything else on the canvas, in place of the last message.</summary>
    public static FloatingErrorText Show(Component above, string text, bool allowReposition = true)
    {
        var parent = Canvas.Of(above)?.Object ?? above.Object;
        Clear(above);
        var message = Template.Build().Get<FloatingErrorText>()!;
        message.Object.Parent = parent;
        message.allowReposition = allowReposition;
        if (IsSeen(above)) message.cause = above;
        message.PositionAbove(above.Rect, Raised);
        message.SetText(text);
        message.SetSpeed(MathF.Min(ReadAtOnce / text.Length, 1));
        message.Object.Wake();
        return message;
    }

    /// <summary>Removes the message from the element's canvas.</summary>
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
        // The lines of a long message are about equally long.
        var lines = MathF.Ceiling(label.PreferredWidth / most);
        label.Wraps = lines > 1;
        label.AtMost(MathF.Min(most, label.PreferredWidth / lines * (label.Wraps ? Uneven : 1)));
    }

    public void SetMoveBy(float distance) => moveBy = distance;

    public void SetSpeed(float timeScale) => speed = timeScale;

    public void PositionAbove(Rect target, float offset)
    {
        Object.Position = target.Object.Position;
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
        Screen.Resized += HoldOnCanvas;
    }

    protected override void LateFrame()
    {
        if (cause.Exists() && !IsSeen(cause)) OnDone();
    }

    static bool IsSeen(Component element)
    {
        if (!element.Object.ActiveInTree) return false;
        var middle = element.Rect.ToScreen().X;
        return middle >= Screen.WindowLowest.X && middle <= Screen.WindowHighest.X;
    }

    protected override void Destroyed() => Screen.Resized -= HoldOnCanvas;

    Label FindLabel() => label.Exists() ? label : label = GetInChildren<Label>(inactiveToo: true)!;

    void HoldOnCanvas()
    {
        if (!allowReposition || Canvas.Of(this) is not { IsInWorld: false } canvas) return;
        var text = FindLabel();
        var half = HalfWidth * (text.Wraps || ground != null ? MathF.Min(text.PreferredWidth, text.Rect.Width) : text.PreferredWidth) + SidePadding;
        var middle = canvas.ToScreen(Object.Position);
        var inside = middle.X - half < 0 ? half : MathF.Min(middle.X, Screen.Width - half);
        Object.Position = Object.Position with { X = canvas.ToWorld(middle with { X = inside }).X };
    }
}
