/*
 * Builds the tower screen's widgets in code and stores in the panel's fields those that the panel
 * later drives. The recipe makes the scroll view first, because the start button becomes a child
 * of its content, and then adds the sky, titles, foot bar, popup and input blocker. Positions
 * inside the scrolled area are provisional: Place sets them again each frame from the tower's
 * current heights. RefreshHeader and Refresh decide which of the texts and blocks are visible.
 */
namespace Game;

public sealed partial class ExpeditionPanel
{
    /// <summary>
    /// Place also uses GoSide and GoAbove. With the agent on floor 0, the button's lower edge lies
    /// (0 + 2.27) * 230 + 44 = 566.1 units above the bottom of the scrolled area.
    /// </summary>
    const float GoWidth = 640, GoHeight = 232, GoSide = 66, GoAbove = 44, CardSize = 150, TopShade = 470, StarsScale = 0.4f, CompletedAbove = 380,
        LeastWideWindow = 1800;

    public ScrollView scroll;

    /// <summary>The scrolled area, with the start button and a cell for each floor of the tower.</summary>
    public Rect cellsParent;

    public Button startButton;

    public Label labelWorld;

    /// <summary>Shows the time until the next tower begins.</summary>
    public TimeLeft labelEventEnd;

    public Rect keycardBlock;

    /// <summary>
    /// The card at index attempts left minus 1 is the one that swells and fades when a ride starts.
    /// </summary>
    public Keycards layoutTries;
    public Label labelFullAttempts;
    public Rect nextAttempt;
    public TimeLeft labelNextAttempt;

    public SparkBurst stars;

    /// <summary>
    /// LookDown fades these in and out again around the middle of its scroll; OnClosed completes
    /// that tween if the player leaves early.
    /// </summary>
    public Clouds clouds;

    /// <summary>
    /// While this is active, OnExitButton does nothing and a resized window doesn't scroll back to
    /// the agent. Refresh switches it off.
    /// </summary>
    public Rect inputBlocker;

    public Rect popupCompleted;
    public Rect popupCompletedRect;
    public TimeLeft labelPopupCompletedEventEnd;

    public static readonly Template<ExpeditionPanel> Template = Recipe.Of<ExpeditionPanel>((panel, root) =>
    {
        var view = root.Child("View").Stretch();
        view.FillsWindow = true;
        // ShowAgentAgain tests the house before it reads inputBlocker, so a size change before a
        // tower is open has no effect.
        view.SizeChanged += panel.ShowAgentAgain;
        view.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        panel.scroll = view.Object.Add<ScrollView>();
        // Pinned to the bottom, because Place measures the cells and the button upwards from this
        // edge, which lies BelowStreet under the street.
        panel.cellsParent = panel.scroll.Content = view.Child().Pin(Align.Bottom);
        // Placing at once keeps the cells, their fading and the tower's camera in step with the
        // scroll position.
        panel.scroll.Moved += _ => panel.Place();
        panel.startButton = panel.AddStartButton();
        panel.stars = root.Child().Object.Add<SparkBurst>();
        panel.stars.Object.LocalScale = new(StarsScale);

        var sky = root.Child("Sky").Stretch();
        sky.FillsWindow = true;
        panel.clouds = sky.Object.Add<Clouds>();
        var shade = sky.Child("Shade").Pin(Align.Top).Wide();
        shade.Height = TopShade;
        shade.Ground(Theme.Ink.WithAlpha(0.75f), Theme.Ink.WithAlpha(0));
        panel.labelWorld = root.Text("going_up", TextLook.ScreenTitle with { Size = 140 });
        panel.labelWorld.Rect.Pin(Align.TopLeft, Theme.WindowMargin, 164);
        panel.labelEventEnd = root.TimeLeft(62);
        panel.labelEventEnd.Rect.Pin(Align.TopLeft, Theme.WindowMargin + 12, 340);

        var foot = root.Foot();
        foot.Get<RowLayout>()!.Gap = 20;
        panel.exitButton = foot.WayBack(panel.OnExitButton);
        panel.AddKeycards(foot);
        panel.AddCompleted(root);
        panel.inputBlocker = root.Cover();
        panel.inputBlocker.FillsWindow = true;
        panel.inputBlocker.Object.Add<Image>().Color = Color.Clear;
        panel.inputBlocker.Object.Active = false;
    });

    /// <summary>
    /// Needs cellsParent, so the recipe must assign that first.
    /// </summary>
    Button AddStartButton()
    {
        var button = cellsParent.EmptyButton(ButtonLook.Go, OnStartButton, GoHeight);
        button.Rect.Sized(GoWidth, GoHeight).Pin(Align.BottomRight, GoSide);
        (button.Get<ButtonFace>()!.Striped, button.Get<ButtonFace>()!.Corner) = (true, Theme.GoCorner);
        button.Pays();
        // The player has waited for this button, and may click it at once, unless the last click was here.
        button.BlindSeconds = 0;
        var words = button.Rect.Column(gap: -18);
        words.Text("lift_go_in", TextLook.GoButton with { OutlineColor = ButtonLook.Go.Line });
        var price = words.Row(gap: 10);
        price.Icon(Icon.Of("Keycard"), 92);
        price.Label(TextLook.Number with { OutlineColor = ButtonLook.Go.Line }, "1");
        return button;
    }

    void AddKeycards(Rect foot)
    {
        keycardBlock = foot.Row(gap: 20, Align.Left).Padded(40, 0).Grow();
        // Grow gives the block the free width of the foot bar, and fitting to its content would
        // work against that.
        keycardBlock.Get<ContentFit>()!.IsEnabled = false;
        keycardBlock.Object.Add<PanelFace>().Corner = 56;
        layoutTries = keycardBlock.Part(Keycards.TemplateFor(CardSize));
        keycardBlock.Spring();
        // RefreshHeader shows either this text or nextAttempt, depending on whether the attempts
        // are at their maximum.
        labelFullAttempts = keycardBlock.Text("keycards_full", TextLook.QuietText);
        nextAttempt = keycardBlock.Row(gap: 18);
        var nextAttemptWord = nextAttempt.Text("keycard_in", TextLook.QuietText);
        labelNextAttempt = nextAttempt.EndWithTimeLeft(TextLook.BigNumber with { Size = 84 }, 76);
        // In a window narrower than 1800 the words give way and the time alone remains.
        keycardBlock.Fit(LeastWideWindow, wide: _ => nextAttemptWord.Object.Active = true, narrow: _ => nextAttemptWord.Object.Active = false);
    }

    void AddCompleted(Rect root)
    {
        popupCompleted = root.Cover();
        popupCompleted.Dim(0.35f);
        var paper = popupCompleted.Child("Paper").Stretch();
        paper.FillsWindow = true;
        paper.Object.Add<Confetti>();
        popupCompletedRect = popupCompleted.Column(gap: 44).Sized(1200, 0).Padded(64, 60).Pin(Align.Center, 0, CompletedAbove);
        popupCompletedRect.Object.Add<PanelFace>().Corner = Theme.PopupCorner;
        var crate = popupCompletedRect.Child("Crate").Sized(600, 280);
        crate.Rays(1100).Color = Color.White.WithAlpha(0.16f);
        crate.Icon(Icon.Of("EXPEDITION_LARGE"), 440).Rect.AnchoredPosition = new(0, 80);
        popupCompletedRect.Text("at_the_top", TextLook.PopupTitle);
        var next = popupCompletedRect.Row(gap: 24);
        next.Text("next_tower_in", TextLook.QuietText);
        labelPopupCompletedEventEnd = next.TimeLeft(62);
        // The click ends in OnExitButton, which returns early while inputBlocker is active, so the
        // blocker must be off for this button to work.
        var right = popupCompletedRect.GoButton("on_we_go", OnCompletePopupOkButton);
        right.Rect.Sized(900, 210);
        right.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        popupCompleted.Object.Active = false;
    }
}
