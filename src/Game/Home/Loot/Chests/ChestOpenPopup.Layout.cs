/*
 * Builds the popup's objects once, in Template, and keeps them in fields for the code that deals
 * and boosts the cards. The order of creation matters: the touch surface comes before the chest
 * and cards, the buttons after them, and the confetti and flash last, over the whole window.
 * Chest, cards, title and hint hang under shown, while the light, the buttons and the touch
 * surface stay outside it and don't shake. Heights are given from the top and turned into centered
 * positions by FromTop.
 */
namespace Game;

public sealed partial class ChestOpenPopup
{
    // Distances from the top of the canvas.
    const float TitleTop = 60, CardMiddle = 745, ChestFoot = 1790, ChestMouth = 1330, TrayTop = 1880;

    const float TrayHeight = 420, HintBottom = 44, MostTextWidth = 660;

    // When all cards are face up:
    const float TableTop = 330, TableHeight = 1640, ButtonsBottom = 90, ButtonsHeight = 230, OkWidth = 500, BoostWidth = 740;

    const float RaysSize = 5200, GlowSize = 2100;

    /// <summary>
    /// Colors the light until a rare card brings its own color.
    /// </summary>
    static readonly Color gold = Color.Hex("#FFD98A");

    public CanvasGroup background;
    public Label title;

    /// <summary>Takes all taps that hit no button.</summary>
    public Button screenTouch;

    /// <summary>
    /// Transparent until the chest breaks open; Light then sets its color and strength.
    /// </summary>
    public RaysGround rays;

    public Image shine;

    /// <summary>
    /// Lies over everything, and must end at alpha 0 after each burst of light.
    /// </summary>
    public Image flash;

    /// <summary>Holds the chest, the cards and the title, so that they shake together when the chest lands.</summary>
    public Rect shown;
    public ChestFigure chest;
    public SparkBurst sparks;

    /// <summary>
    /// Thrown only for weapons of rarity EPIC or higher.
    /// </summary>
    public Confetti confetti;

    /// <summary>
    /// Holds nothing but the small cards, because CoverTable destroys all its children. It also
    /// owns the boost sequence and the delay before the buttons.
    /// </summary>
    public Rect table;
    public MenuChestCardDrop cardDrop;

    public Label hint;
    public Button skipButton;
    /// <summary>
    /// Whether this row is active also tells if a boost may still start when an ad ends.
    /// </summary>
    public Rect buttons;
    public Button okButton;

    // At most one of these buttons is shown.
    public Button boostFreeButton;
    public Button boostGemsButton;
    public Button boostVipButton;
    public Button boostButton;
    public AdFetchSpinner boostSpinner;

    public static readonly Template<ChestOpenPopup> Template = Recipe.Of<ChestOpenPopup>((open, root) =>
    {
        open.background = root.Dim(0.86f);
        open.rays = root.Rays(RaysSize);
        open.rays.Rect.AnchoredPosition = FromTop(ChestMouth);
        open.shine = root.Child().Sized(GlowSize, GlowSize).Object.Add<Image>();
        open.shine.Shape = QuadShape.Glow;
        open.shine.TakesPointer = false;
        open.shine.Rect.AnchoredPosition = FromTop(ChestMouth);

        var touch = root.Child().Stretch();
        touch.FillsWindow = true;
        // The invisible image gives the button a surface that taps can hit.
        touch.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        open.screenTouch = touch.Object.Add<Button>().Calls(open.OnScreenTouch);
        touch.Object.Add<GoKey>();
        touch.Object.Add<AndroidBackButton>().dontPopOnPush = true;

        var shown = open.shown = root.Cover();
        // Lets taps on the cards and the chest through to the touch surface.
        shown.Object.Add<CanvasGroup>().BlocksPointer = false;
        open.title = shown.Label(TextLook.ScreenTitle with { Size = 150 });
        // The title's box is set by hand in the next line, so it must not resize itself to its
        // text.
        open.title.Get<ContentFit>()!.IsEnabled = false;
        open.title.Rect.Pin(Align.Top, 0, TitleTop).Wide(Theme.WindowMargin).Height = 200;
        var foot = shown.Child();
        foot.AnchoredPosition = FromTop(ChestFoot);
        open.chest = foot.Object.Add<ChestFigure>();
        open.table = shown.Cover();
        // The cards' places depend on the table's width. With 0 seconds they jump there and drop
        // any move in progress.
        open.table.SizeChanged += () => open.Arrange(seconds: 0);
        open.sparks = shown.Child().Object.Add<SparkBurst>();
        open.sparks.Rect.AnchoredPosition = FromTop(CardMiddle);
        // The large card's origin is this point, so FlyOut gives its start relative to CardMiddle.
        var place = shown.Child();
        place.AnchoredPosition = FromTop(CardMiddle);
        open.cardDrop = place.Part(MenuChestCardDrop.Template);
        open.hint = shown.Text("next_card", TextLook.Small with { Size = 56 });
        open.hint.Rect.Pin(Align.Bottom, 0, HintBottom);

        open.skipButton = root.Button("skip", open.OnSkipButton, ButtonLook.Quiet, height: Theme.LeastButton);
        open.skipButton.Rect.Pin(Align.BottomRight, 24, 24);
        open.skipButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;

        open.buttons = root.Row(gap: 40).Pin(Align.Bottom, 0, ButtonsBottom);
        // Added before the OK button, so that a boost stands first in the row.
        open.AddBoosts();
        open.okButton = open.buttons.GoButton("thanks", open.OnOKButton);
        open.okButton.Rect.Sized(OkWidth, ButtonsHeight);
        open.okButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;

        var whole = root.Cover();
        whole.FillsWindow = true;
        open.confetti = whole.Cover().Object.Add<Confetti>();
        open.flash = whole.Ground(Color.White.WithAlpha(0));
    });

    /// <summary>
    /// Makes all four buttons at once; ShowButtons later activates one of them or none.
    /// </summary>
    void AddBoosts()
    {
        boostFreeButton = Add(OnBoostFreeButton, ButtonLook.Pay, null);
        boostFreeButton.Rect.Chip(LocalizedUIText.GetString("free"));
        boostGemsButton = Add(OnBoostGemsButton, ButtonLook.Gems, Icon.Of("Gems"));
        boostGemsButton.NeedsReading = true;
        boostGemsButton.Rect.Label(TextLook.Number with { Size = 76, OutlineColor = ButtonLook.Gems.Line },
            $"{Corvane.gameConfig.chest_boost_gem_price}");
        boostVipButton = Add(OnBoostVipButton, ButtonLook.Pay, null);
        boostButton = Add(OnBoostButton, ButtonLook.Pay, Icon.Of("Television"));
        // The placement is only a start value: ChooseBoostButton sets the one for the current
        // chest before it activates the spinner.
        boostSpinner = AdFetchSpinner.AddTo(boostButton, AdPlacements.RewardedChestBoostStory);

        Button Add(Action operation, ButtonLook look, Icon? picture)
        {
            // At 190, a boost button is 40 lower than the OK button beside it.
            var button = buttons.Button("boost_one", operation, look, TextLook.Button with { Size = 76 }, picture, ButtonsHeight - 40);
            button.Rect.Sized(BoostWidth, ButtonsHeight - 40);
            return button;
        }
    }

    /// <summary>
    /// Positions count upwards from the middle of the screen. At a screen height of 2400, a
    /// distance of 745 gives y = 1200 - 745 = 455.
    /// </summary>
    static Vector2 FromTop(float height) => new(0, Screen.Height / 2 - height);
}
