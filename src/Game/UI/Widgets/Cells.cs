namespace Game;

public static class Cells
{
    static readonly TextLook chipText = TextLook.Small with { Size = 52 };

    extension(Rect rect)
    {
        public RarityGround RarityCell(Rarity rarity, float width, float height)
        {
            var ground = rect.Child().Sized(width, height).Object.Add<RarityGround>();
            ground.Rarity = rarity;
            return ground;
        }

        /// <summary>Shows how much the player has of something, as an icon with a number. Returns the label of the number.</summary>
        public Label Counter(Icon icon, float width = 400, Action? onPlus = null)
        {
            const float height = 120, plusSize = 88, plusOut = 14;
            var counter = rect.Child().Sized(width, height);
            counter.Object.Add<WellFace>().Corner = height / 2;
            counter.Icon(icon, 132).Rect.Pin(Align.Left, -26, 3);
            var number = counter.Label(TextLook.Number with { LeastSize = 48 });
            number.Get<ContentFit>()!.IsEnabled = false;
            number.Rect.Stretch(left: 108, right: onPlus == null ? 30 : plusSize - plusOut + 20);
            if (onPlus == null) return number;
            counter.Object.Add<Button>().Calls(onPlus);
            counter.Object.Add<UIButtonScaleAnim>();
            var plus = counter.Child("Plus").Sized(plusSize, plusSize).Pin(Align.Right, -plusOut).Object.Add<ButtonFace>();
            plus.Look = ButtonLook.Pay;
            plus.Corner = plusSize * 0.26f;
            plus.TakesPointer = false;
            plus.Rect.Sign(Game.Sign.Plus, plusSize * 0.5f);
            return number;
        }

        /// <summary>A word on the upper edge of a panel.</summary>
        public Label Chip(string text)
        {
            var word = rect.Pill(chipText, ButtonLook.Quiet);
            word.Text = text;
            word.Rect.Parent!.Pin(Align.Top).Loose().Pivot = new(0.5f);
            return word;
        }

        /// <summary>A text on a rounded background.</summary>
        public Label Pill(TextLook text, ButtonLook? look = null)
        {
            look ??= ButtonLook.Quiet;
            var pill = rect.Row(gap: 0).Padded(36, 10);
            pill.Ground(look.Top, look.Foot, 50).Edged(look.Edge, 5);
            return pill.Label(text with { OutlineColor = look.Line });
        }

        /// <summary>The red dot on a thing that is new, or that waits for the player.</summary>
        public Rect Mark()
        {
            const float radius = 34;
            var mark = rect.Child("Mark").Sized(radius * 2, radius * 2).Pin(Align.TopRight, 4 - radius, 4 - radius).Loose();
            mark.Ground(Theme.MarkTop, Theme.MarkFoot, radius).Edged(Color.White, radius * 0.17f);
            mark.Label(new(Typeface.Loud, radius * 1.4f, Color.White), "!");
            var nod = mark.Object.Add<UIGrow>();
            nod.delay = 4;
            nod.duration = 0.6f;
            nod.targetScale = 0.25f;
            return mark;
        }

        /// <summary>A tick over the upper right corner.</summary>
        public Rect Tick(float size = 66)
        {
            var tick = rect.Child("Tick").Sized(size, size).Pin(Align.TopRight, -size * 0.22f, -size * 0.22f).Loose();
            tick.Ground(Theme.DoneTop, Theme.DoneFoot, size / 2).Edged(Color.White, size * 0.08f);
            tick.Sign(Game.Sign.Check, size * 0.62f);
            return tick;
        }

        /// <summary>A ribbon with the word "New". It reaches beyond the cell, so a list of cells needs a margin.</summary>
        public Rect NewTag()
        {
            var tag = rect.Row(gap: 0).Padded(20, 2).Pin(Align.TopRight, -20, -26).Loose();
            tag.Object.LocalEulerAngles = new(0, 0, -7);
            tag.Ground(Theme.MarkTop, Theme.MarkFoot, 24).Edged(Color.White, 5);
            tag.Text("new", new(Typeface.Loud, 48, Color.White)).AtMost(118);
            return tag;
        }

        public FillBar Bar(float width, float height, Color top, Color foot)
        {
            var bar = rect.Child().Sized(width, height).Object.Add<FillBar>();
            (bar.Top, bar.Foot) = (top, foot);
            return bar;
        }
    }
}
