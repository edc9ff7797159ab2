namespace Game;

/// <summary>
/// The lower part of many screens: a panel with things to choose from, and a row of buttons below it.
/// In most rows the first button leads back.
/// </summary>
public static class LowerPart
{
    public const float ButtonHeight = 210;

    // Heights from the canvas's top.
    const float ListEnd = 2126, FootTop = 2176;

    const float ListSides = 24, ButtonGap = 28, WiderList = 480, LeastWindowForWideList = 2860;

    /// <summary>In a wide window a list of weapons is wider than the page, so that the player sees more of them.</summary>
    /// <param name="usual">the list's distance from the page's sides in a narrower window</param>
    public static float SidesInWindow(float usual) => Screen.WindowSize.X >= LeastWindowForWideList ? -WiderList : usual;

    extension(Rect rect)
    {
        /// <param name="top">where the panel begins, from the canvas's top</param>
        public Rect ListPanel(float top) => rect.Panel().InListPlace(top);

        /// <summary>Gives the rect the position and size of the list panel.</summary>
        /// <param name="mayWiden">see <see cref="SidesInWindow"/></param>
        public Rect InListPlace(float top, bool mayWiden = false)
        {
            var sides = mayWiden ? SidesInWindow(ListSides) : ListSides;
            return rect.Stretch(sides, sides, top, Screen.Height - ListEnd);
        }

        /// <summary>The row of buttons. Children with <c>Grow</c> share its free width.</summary>
        public Rect Foot()
        {
            var foot = rect.Row(ButtonGap, Align.Left).Filled().Pin(Align.Top, 0, FootTop).Wide(Theme.WindowMargin);
            foot.Object.Get<ContentFit>()!.IsEnabled = false;
            foot.Height = ButtonHeight;
            return foot;
        }

        /// <summary>Escape presses this button too.</summary>
        public Button WayBack(Action back)
        {
            var button = rect.SignButton(Sign.Left, back, size: ButtonHeight);
            button.Object.Add<AndroidBackButton>().dontPopOnPush = true;
            return button;
        }

        /// <summary>Leaves room on the left for the back button.</summary>
        public Rect AfterWayBack()
        {
            rect.Space(ButtonHeight);
            return rect;
        }
    }
}
