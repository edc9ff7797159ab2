/*
 * Builds hints from key caps, localized words and small drawings made of rounded shapes. The
 * public methods add their content to the rect they are called on, and RunHint joins the keys, the
 * mouse and the stick in one row. Mouse and Round only draw and react to no input.
 */
namespace Game;

/// <summary>Hints that explain the controls of a battle, in signs and a few words.</summary>
public static class ControlHints
{
    const float StickSize = 130, HandleSize = 62, MouseWidth = 88, MouseHeight = 126;

    static readonly Key[] keys = [Key.W, Key.A, Key.S, Key.D];

    extension(Rect rect)
    {
        public void RunHint()
        {
            var hint = rect.Row(gap: 16);
            foreach (var key in keys) hint.KeyCap(key);
            hint.Text("hint_or", TextLook.QuietText);
            hint.Mouse();
            var stick = hint.Round(StickSize, Theme.Quiet.WithAlpha(0.25f), Color.White);
            // Shifts the handle by 26 to the right and about 21 up, so that the stick looks
            // pushed.
            stick.Round(HandleSize, Theme.Level, Color.White).AnchoredPosition = new(StickSize * 0.2f, StickSize * 0.16f);
            hint.Text("hint_run", TextLook.Number);
        }

        public void ShootHint() => rect.Text("hint_shoot", TextLook.Number);

        public Rect KeyHint(string text, params ReadOnlySpan<Key> pressed)
        {
            var hint = rect.Row(gap: 16);
            foreach (var key in pressed) hint.KeyCap(key);
            hint.Text(text, TextLook.Number);
            return hint;
        }

        /// <summary>Adds a picture of a mouse whose left button is held.</summary>
        void Mouse()
        {
            var mouse = rect.Round(MouseHeight, Theme.Quiet.WithAlpha(0.25f), Color.White);
            // Round makes a square of 126 with corners of 63. Narrowed to 88, the shape needs
            // corners of 44 to keep round ends.
            mouse.Sized(MouseWidth, MouseHeight).Object.Get<Image>()!.Corner = MouseWidth / 2;
            // A shift of about 17 to the left and 25 up puts this spot on the left button.
            mouse.Round(MouseWidth * 0.4f, Theme.Level, Color.Clear).AnchoredPosition = new(-MouseWidth * 0.19f, MouseHeight * 0.2f);
        }

        Rect Round(float size, Color color, Color edge)
        {
            var disc = rect.Child().Sized(size, size);
            disc.Ground(color, size / 2).Edged(edge, 6);
            return disc;
        }
    }
}
