namespace Game;

/// <summary>The lower part of many screens: a panel with things to choose from, above a row of buttons.</summary>
public static class LowerPart
{
    public const float ButtonHeight = 210;

    // Distances from the canvas's top.
    const float ListEnd = 2126, FootTop = 2176;

    const float ListSides = 24, ButtonGap = 28, WiderList = 480, LeastWindowForWideList = 2860;

    /// <summary>Returns the space at each side of a list. In a wide window it is negative, because the list is wider than the page.</summary>
    public static float SidesInWindow(float narrowSides) => Screen.WindowSize.X >= LeastWindowForWideList ? -WiderList : narrowSides;

    extension(Rect rect)
    {
        public Rect ListPanel(float top) => rect.Panel().InListPlace(top);

        public Rect InListPlace(float top, bool mayWiden = false)
        {
            var sides = mayWiden ? SidesInWindow(ListSides) : ListSides;
            return rect.Stretch(sides, sides, top, Screen.Height - ListEnd);
        }

        /// <summary>Adds an empty row for buttons at the bottom of the screen. Buttons with <c>Grow</c> share its free width.</summary>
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
            // The same button leads back from a screen and from the one before it.
            button.PauseAfterPress = DoublePress.Seconds;
            return button;
        }

        /// <summary>Leaves room at the start of this row for the back button that the screen already has.</summary>
        public Rect AfterWayBack()
        {
            rect.Space(ButtonHeight);
            return rect;
        }
    }
}
