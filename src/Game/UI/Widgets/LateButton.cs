namespace Game;

/// <summary>The only button of a card. It appears late, so that the player does not close the card unread.</summary>
public sealed class LateButton : Component
{
    const float Width = 700, Height = 200;

    const float DelaySeconds = 2, GrowSeconds = 0.35f, SpinnerSize = 110;

    public Button button = null!;
    public Image spinner = null!;

    public static Template<LateButton> TemplateFor(string key, Action operation) => Recipe.Of<LateButton>((late, root) =>
    {
        root.Pin(Align.Center).Sized(Width, Height);
        late.spinner = root.Child().Sized(SpinnerSize, SpinnerSize).Object.Add<Image>();
        late.spinner.Shape = QuadShape.Arc;
        late.spinner.Fill = ImageFill.Radial;
        late.spinner.FillAmount = 0.75f;
        late.spinner.Count = 12;
        late.spinner.TakesPointer = false;
        var turning = late.spinner.Object.Add<ConstantRotation>();
        (turning.rotation, turning.useUnscaledDelta) = (new(0, 0, -300), true);
        late.button = root.Button(key, operation, ButtonLook.Go, height: Height);
        late.button.Rect.Sized(Width, Height);
        late.button.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        late.button.Object.Add<GoKey>();
    });

    /// <summary>Call this when the card appears. With animation, the button comes after two seconds. Without animation, it comes at once.</summary>
    public void Come(bool withAnimation)
    {
        Tween.Kill([this, button.Object]);
        button.Object.LocalScale = new(1);
        Show(!withAnimation);
        if (!withAnimation) return;
        Tween.Delay(this, DelaySeconds, () =>
        {
            Show(true);
            button.Object.GrowIn(GrowSeconds);
        }).RealTime();
    }

    void Show(bool hasCome) => (button.Object.Active, spinner.Object.Active) = (hasCome, !hasCome);
}
