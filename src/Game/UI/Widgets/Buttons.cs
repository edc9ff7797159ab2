namespace Game;

public static class Buttons
{
    /// <summary>
    /// The <see cref="Selectable.PauseAfterPress"/> of buttons that pay for several steps of the same kind, as when a weapon is improved. Only the
    /// second half of a double click comes still faster.
    /// </summary>
    public const float BetweenSteps = 0.15f;

    const float SidePadding = 50, IconShare = 0.66f;

    extension(Rect rect)
    {
        public Button Button(string key, Action? operation = null, ButtonLook? look = null, TextLook? text = null, Icon? icon = null,
            float height = 150)
        {
            var button = rect.EmptyButton(look ?? ButtonLook.Plain, operation, height);
            if (icon != null) button.Rect.Icon(icon, height * IconShare);
            button.Rect.Text(key, button.OutlineFor(text ?? TextLook.Button with { Size = MathF.Min(84, height * 0.56f) }));
            return button;
        }

        /// <summary>The main button of a screen.</summary>
        public Button GoButton(string key, Action? operation = null)
        {
            var button = rect.Button(key, operation, ButtonLook.Go, TextLook.GoButton, height: 210);
            var face = button.Get<ButtonFace>()!;
            (face.Striped, face.Corner) = (true, Theme.GoCorner);
            button.Object.Add<GoKey>();
            return button;
        }

        public Button IconButton(Icon? icon, Action? operation = null, ButtonLook? look = null, float size = 200, string? key = null)
        {
            var button = rect.SquareButton(look ?? ButtonLook.Quiet, operation, size);
            button.Rect.Icon(icon, size * 0.74f).Rect.AnchoredPosition = new(0, key == null ? 0 : size * 0.08f);
            if (key != null)
                button.Rect.Text(key, button.OutlineFor(TextLook.Small with { Size = 50, LeastSize = 40 })).Rect.Pin(Align.Bottom, 0, 10);
            return button;
        }

        public Button SignButton(Sign sign, Action? operation = null, ButtonLook? look = null, float size = Theme.LeastButton)
        {
            var button = rect.SquareButton(look ?? ButtonLook.Plain, operation, size);
            button.Rect.Sign(sign, size * 0.5f);
            return button;
        }

        public Button LetterButton(string letter, Action? operation = null, ButtonLook? look = null, float size = Theme.LeastButton)
        {
            var button = rect.SquareButton(look ?? ButtonLook.Plain, operation, size);
            button.Rect.Label(button.OutlineFor(TextLook.BigNumber with { Size = size * 0.65f }), letter);
            return button;
        }

        /// <summary>The cross in the corner of a card. Escape presses it, too.</summary>
        public Button CloseButton(Action operation)
        {
            var button = rect.SignButton(Game.Sign.Cross, operation, ButtonLook.Close, 132);
            button.Rect.Pin(Align.TopRight, -34, -34).Loose();
            button.Object.Add<AndroidBackButton>().dontPopOnPush = true;
            return button;
        }

        /// <summary>Calls the operation when the player presses Escape. This adds no visible button.</summary>
        public void BackKey(Action operation)
        {
            var back = rect.Child("Back").Sized(1, 1).Loose();
            back.Object.Add<Button>().Calls(operation);
            back.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        }

        /// <summary>Adds a button without a text or an icon. The caller adds its content, which is laid out in a row.</summary>
        public Button EmptyButton(ButtonLook look, Action? operation = null, float height = 150)
        {
            var button = rect.Row(gap: 14).Sized(0, height).Padded(SidePadding, 0).Press(look, operation);
            button.Object.GetOrAdd<LayoutElement>().MinWidth = 2 * Theme.LeastButton;
            return button;
        }

        Button SquareButton(ButtonLook look, Action? operation, float size)
        {
            var button = rect.Child().Sized(size, size).Press(look, operation);
            button.Get<ButtonFace>()!.Corner = size * 0.26f;
            return button;
        }

        Button Press(ButtonLook look, Action? operation)
        {
            rect.Object.Add<ButtonFace>().Look = look;
            // UIButtonScaleAnim plays the click sound. Add it before the button: otherwise a button that closes the screen makes no sound.
            rect.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;
            var button = rect.Object.Add<Button>();
            if (operation != null) button.Calls(operation);
            return button;
        }
    }

    /// <summary>
    /// Lets Enter press a button that costs the player something, but only directly after an arrow key, so that skipping through screens buys
    /// nothing. Clicks count only once the player has had time to read the price, and a double click pays only once.
    /// </summary>
    /// <param name="isFree">whether the button costs nothing now; then Enter presses it immediately</param>
    public static GoKey Pays(this Button button, bool isFree = false)
    {
        var key = button.Object.GetOrAdd<GoKey>();
        key.Pays = button.NeedsReading = !isFree;
        button.PauseAfterPress = isFree ? 0 : DoublePress.Seconds;
        return key;
    }

    /// <summary>Changes the look of a button, and the outlines of its texts to match.</summary>
    public static void SetLook(this Component button, ButtonLook look)
    {
        button.Get<ButtonFace>()!.Look = look;
        foreach (var word in button.Object.AllInChildren<Label>(inactiveToo: true)) word.Outline = look.Line.WithAlpha(0.9f);
    }

    static TextLook OutlineFor(this Button button, TextLook text) =>
        text with { OutlineColor = button.Get<ButtonFace>()!.Look.Line.WithAlpha(0.9f) };
}
