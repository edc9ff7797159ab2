namespace Game;

public static class Texts
{
    extension(Rect rect)
    {
        public Label Text(string key, TextLook? look = null) => rect.Label(look, LocalizedUIText.GetString(key));

        public Label Label(TextLook? look = null, string text = "")
        {
            var label = rect.Child().Object.Add<Label>();
            (look ?? TextLook.Text).Apply(label);
            label.Text = text;
            label.Object.Add<ContentFit>();
            return label;
        }

        public Label Title(string key) => rect.Text(key, TextLook.PopupTitle);

        public Rect Logo()
        {
            var logo = rect.Column(gap: 0).Pin(Align.Top, 0, 110).Wide(Theme.WindowMargin);
            logo.Text("game_title", TextLook.ScreenTitle with { Size = 260, LeastSize = 200 });
            logo.Text("game_subtitle", TextLook.Number with { Size = 60 });
            return logo;
        }

        /// <summary>Adds a small text and a large number, such as "Lv 14". Returns the label of the number.</summary>
        public Label Pair(string key, TextLook number)
        {
            var pair = rect.Row(gap: number.Size * 0.2f);
            pair.Text(key, TextLook.QuietText with { Size = number.Size * 0.86f, Outline = number.Outline * 0.8f });
            return pair.Label(number);
        }
    }

    extension(Label label)
    {
        /// <summary>Makes the label as wide as its text, but at most this wide. A longer text wraps or is written smaller.</summary>
        public Label AtMost(float width)
        {
            label.Rect.Sized(MathF.Min(label.PreferredWidth, width), 0);
            return label;
        }

        /// <summary>Writes all digits, or a short form such as "12.3M" if they do not fit into the label's fixed width.</summary>
        public void WriteNumber(int number)
        {
            label.Text = GameUtils.FormatGroupedNumber(number);
            if (label.Get<ContentFit>() is not { IsEnabled: false }) return;
            if (label.PreferredWidth * Math.Min(label.LeastSize / label.FontSize, 1) > label.Rect.Width)
                label.Text = GameUtils.FormatShortNumber(number);
        }
    }
}
