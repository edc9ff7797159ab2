namespace Game;

/// <summary>The lower part of many screens: a panel with things to choose from, above a row of buttons.</summary>
public static class LowerPart
{
    public const float ButtonHeight = 210;

    // From the canvas's top.
    const float ListEnd = 2126, FootTop = 2176;

    const float ListSides = 24, ButtonGap = 28, WiderList = 480, LeastWindowForWideList = 2860;

    /// <summary>In a wide window a list reaches beyond the page's sides.</summary>
    public static float SidesInWindow(float narrowSides) => Screen.WindowSize.X >= LeastWindowForWideList ? -WiderList : narrowSides;

    extension(Rect rect)
    {
        public Rect ListPanel(float top) => rect.Panel().InListPlace(top);

        public Rect InListPlace(float top, bool mayWiden = false)
        {
            var sides = mayWiden ? SidesInWindow(ListSides) : ListSides;
            return rect.Stretch(sides, sides, top, Screen.Height - ListEnd);
        }

        /// <summary>The row of buttons; those with <c>Grow</c> share the free width.</summary>
        public Rect Foot()
        {
            var foot = rect.Row(ButtonGap, Align.Left).Filled().Pin(Align.Top, 0, FootTop).Wide(Theme.WindowMargin);
            foot.Object.Get<ContentFit>()!.IsEnabled = false;
            foot.Height = ButtonHeight;
            return foot;
        }

        public Button WayBack(Action back)
        {
            var button = rect.SignButton(Sign.Left, back, size: ButtonHeight);
            button.Object.Add<AndroidBackButton>().dontPopOnPush = true;
            return button;
        }

        /// <summary>Leaves room for the back button.</summary>
        public Rect AfterWayBack()
        {
            rect.Space(ButtonHeight);
            return rect;
        }
    }
}
