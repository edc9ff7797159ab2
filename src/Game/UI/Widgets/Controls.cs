/*
 * Assembles the list, switch, slider and text field of the interface from child rects, faces and
 * one component that does the work. Each method builds the visible parts, hands them to that
 * component through its properties and returns it, so callers go on with the component and not
 * with the rect. Toggle and Slider also subscribe the caller's handler, if there is one.
 */
namespace Game;

public static class Controls
{
    extension(Rect rect)
    {
        /// <summary>A list that scrolls. Its cells belong in <see cref="ScrollView.Content"/>.</summary>
        public ScrollView ScrollList(float gap = Theme.CellGap)
        {
            var list = rect.Child();
            // With this invisible image, the player can also take hold of the list between its cells.
            list.Object.Add<Image>().Color = Color.White.WithAlpha(0);
            // The mask sits on a child of the list, so it cuts off the cells but not the scroll
            // track, which is added to the list itself.
            var view = list.Cover();
            view.Object.Add<Mask>().Corner = Theme.CellCorner;
            var scroll = list.Object.Add<ScrollView>();
            scroll.Content = view.Column(gap);
            // Pivot and anchors hold the content to the upper edge over the full width. When cells
            // are added, it grows downwards and the first cell keeps its place.
            scroll.Content.Pivot = new(0.5f, 1);
            scroll.Content.AnchorMin = new(0, 1);
            scroll.Content.AnchorMax = new(1, 1);
            scroll.Content.SizeDelta = Vector2.Zero;

            var track = list.Child("Track").Stretch(top: 16, bottom: 16);
            // Stretch has spread the track over the list. Moving the lower anchor to the right
            // edge leaves a strip there, 10 wide, which the pivot keeps inside the list.
            track.AnchorMin = new(1, 0);
            track.Pivot = new(1, 0.5f);
            track.Width = 10;
            scroll.Thumb = track.Child("Thumb").Stretch();
            scroll.Thumb.Ground(Theme.PanelEdge, 5);
            return scroll;
        }

        /// <param name="area">A click on this area turns the switch. If it is null, only a click on the switch itself does.</param>
        public Toggle Toggle(Action<bool>? changed = null, Rect? area = null)
        {
            var way = rect.Child().Sized(250, Theme.LeastButton);
            way.Object.Add<WellFace>().Corner = Theme.LeastButton / 2;
            // The toggle and the press animation go on the area, while the knobs stay on the
            // switch. That is why the animation gets the switch as its target: a press on a wide
            // row scales only the switch.
            area ??= way;
            var press = area.Object.Add<UIButtonScaleAnim>();
            (press.target, press.ignoreTimeScale) = (way.Object, true);
            var toggle = area.Object.Add<Toggle>();
            toggle.OffMark = Knob(way, ButtonLook.Off, Align.Left, Game.Sign.Cross);
            toggle.OnMark = Knob(way, ButtonLook.Pay, Align.Right, Game.Sign.Check);
            if (changed != null) toggle.Changed += changed;
            return toggle;
        }

        public Slider Slider(float width, Action<float>? changed = null)
        {
            const float knobSize = 104;
            var slider = rect.Child().Sized(width, Theme.LeastButton).Object.Add<Slider>();
            // This invisible image lets the player also press beside the thin line.
            slider.Object.Add<Image>().Color = Color.White.WithAlpha(0);
            // The line ends half a knob, 52, before each side, so a knob centred on either end
            // stays within the slider's width.
            var line = slider.Rect.Child("Line").Stretch(knobSize / 2, knobSize / 2, 36, 36);
            line.Object.Add<WellFace>().Corner = 30;
            var fill = line.Cover(6).Object.Add<Image>();
            fill.Color = Theme.ExperienceTop;
            fill.Foot = Theme.ExperienceFoot;
            fill.Corner = 20;
            fill.Fill = ImageFill.Horizontal;
            var knob = line.Child("Knob");
            knob.Size = new(knobSize);
            var face = knob.Object.Add<ButtonFace>();
            (face.Look, face.Corner) = (ButtonLook.Plain, knobSize / 2);
            (slider.Fill, slider.Handle) = (fill, knob);
            if (changed != null) slider.Changed += changed;
            return slider;
        }

        public TextInput TextInput(string key, float width)
        {
            var line = rect.Child().Sized(width, 140);
            line.Object.Add<WellFace>();
            var input = line.Object.Add<TextInput>();
            // The typed text and the placeholder are two labels in the same place. The input takes
            // the first as a label, but the second as an object.
            input.Label = Written(TextLook.Text.Left with { Wraps = false, LeastSize = 28 }, "");
            input.Placeholder = Written(TextLook.QuietText.Left, LocalizedUIText.GetString(key)).Object;
            return input;

            Label Written(TextLook look, string text)
            {
                var label = line.Label(look, text);
                // The label must keep the size that Stretch gives it, whatever its text, so it may
                // not fit itself to its content.
                label.Get<ContentFit>()!.IsEnabled = false;
                label.Rect.Stretch(40, 40);
                return label;
            }
        }
    }

    static SceneObject Knob(Rect way, ButtonLook look, Align side, Sign sign)
    {
        // Two knobs of 124 fill the 250 of the switch almost exactly, one half each.
        var knob = way.Child("Knob").Sized(124, Theme.LeastButton).Pin(side);
        var face = knob.Object.Add<ButtonFace>();
        (face.Look, face.Corner) = (look, Theme.LeastButton / 2);
        knob.Sign(sign, 50);
        return knob.Object;
    }
}
