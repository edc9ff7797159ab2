/*
 * Lays out the screen of the lift's boost wheel and fills the panel's fields for the rest of the
 * class. Template builds the light, the title, the confetti and the two cards itself, and calls
 * AddWheel and AddButtons for the rest. The buttons are wired here to Spin, OnSpinButton and
 * Close. Positions are measured from the top of the screen, so the constants for the wheel, cards
 * and buttons depend on each other.
 */
namespace Game;

public sealed partial class BoostWheel
{
    /// <summary>The radius of the slices, without the rim.</summary>
    public const float Radius = 662;

    /// <summary>
    /// The wheel with its rim is 2 * (662 + 74) = 1472 across. Around a middle at 1058 it ends at
    /// 1794, just above the cards at 1824, so a larger radius or rim needs the cards and buttons
    /// moved too.
    /// </summary>
    const float Rim = 74, Middle = 1058, NarrowScale = 0.863f, LeastWideWindow = 2300;
    const float HubSize = 300, FaceSize = 232, PointerSize = 216;
    const float CardsTop = 1824, CardsGap = 32, ButtonsTop = 2126, GoWidth = 1060, GoHeight = 222;

    static readonly Color rays = Color.Hex("#FFD8F4"), glow = Color.Hex("#FF9AE0"), pointerTop = Color.Hex("#FFE08A"), brown = Color.Hex("#7A3708");
    static readonly Color hubTop = Color.Hex("#FFE9A0"), hubFoot = Color.Hex("#D98A2A"), hubEdge = Color.Hex("#FFF8DC"),
        hubInner = Color.Hex("#3A4AA8"), hubDepth = Color.Hex("#1E2668");

    /// <summary>
    /// Template sets the fields from here on, so a panel made in another way would have them null.
    /// </summary>
    public Label title;

    public Rect wheel;
    public WheelRim rim;

    public WheelSpinner wheelSpinner;
    public CircularLayout circularLayout;
    public WheelSpokes spokes;
    public Rect wheelCenter;
    public Image face;
    public Rect pointer;
    public SparkBurst stars;

    /// <summary>This confetti appears when the player wins a boost of the highest rarity.</summary>
    public Confetti confetti;

    public Rect statsContainer;

    public Button buttonSpin;

    public SpinAgain spinAgain;
    public Button buttonPlay;
    public Label floorLabel;

    public static readonly Template<BoostWheel> Template = Recipe.Of<BoostWheel>((panel, root) =>
    {
        var behind = root.Child("Light").Pin(Align.Top, 0, Middle);
        behind.Rays(4200).Color = rays.WithAlpha(0.4f);
        var light = behind.Child().Sized(2 * 1100, 2 * 1100).Object.Add<Image>();
        light.Shape = QuadShape.Glow;
        light.Color = glow.WithAlpha(0.6f);
        // The glow is large and only decorative, so it must not catch presses.
        light.TakesPointer = false;
        panel.title = root.Text("lucky_lift", TextLook.ScreenTitle);
        // In a narrow window, the title is below the counter of the player's gems.
        panel.title.Rect.Fit(LeastWideWindow, wide: static title => title.Pin(Align.Top, 0, 40),
            narrow: static title => title.Pin(Align.Top, 0, 176));

        panel.AddWheel(root.Child("Wheel place").Pin(Align.Top, 0, Middle));
        var paper = root.Child("Paper").Stretch();
        paper.FillsWindow = true;
        panel.confetti = paper.Object.Add<Confetti>();

        panel.statsContainer = root.Row(CardsGap).Filled().Pin(Align.Top, 0, CardsTop).Wide(Theme.WindowMargin);
        // The row brings its own ContentFit. It is turned off so that the row keeps the width and
        // height given here and the cards can grow to share it.
        panel.statsContainer.Get<ContentFit>()!.IsEnabled = false;
        panel.statsContainer.Height = BoostWheelBonusItem.Height;
        // Two cards, matching the first and second spin that BoostReference has settings for.
        for (var i = 0; i < 2; i++)
        {
            var card = panel.statsContainer.Part(BoostWheelBonusItem.Template);
            card.Rect.Grow();
            panel.bonusItems.Add(card);
        }
        panel.AddButtons(root);
    });

    void AddWheel(Rect place)
    {
        // The place is a point without size, and the wheel hangs around it. A narrow window
        // therefore scales the whole wheel about its middle, to about 1270 across, and the sizes
        // below need no second version.
        place.Size = default;
        place.Fit(LeastWideWindow, wide: static place => place.Object.LocalScale = new(1),
            narrow: static place => place.Object.LocalScale = new(NarrowScale));
        wheel = place.Child().Sized(2 * (Radius + Rim), 2 * (Radius + Rim));
        rim = wheel.Cover().Object.Add<WheelRim>();
        // Inset by the rim, this part has exactly the slices' diameter, 1324. What is added to it
        // turns with the spinner, namely the slices and spokes. The rim, hub and pointer belong to
        // the wheel itself and stay still.
        var turning = wheel.Cover(Rim);
        wheelSpinner = turning.Object.Add<WheelSpinner>();
        wheelSpinner.ease = Ease.OutCubic;
        var slices = turning.Cover();
        circularLayout = slices.Object.Add<CircularLayout>();
        circularLayout.elementTemplate = BoostWheelElement.Template;
        spokes = turning.Cover().Object.Add<WheelSpokes>();

        wheelCenter = wheel.Child().Sized(HubSize, HubSize);
        var ring = wheelCenter.Cover().Object.Add<Image>();
        ring.Color = hubTop;
        ring.Foot = hubFoot;
        // A corner of half the size makes the square a circle.
        ring.Corner = HubSize / 2;
        ring.Edge = hubEdge;
        ring.EdgeWidth = 8;
        var inner = wheelCenter.Cover(26).Object.Add<Image>();
        inner.Color = hubInner;
        inner.Foot = hubDepth;
        inner.Corner = HubSize / 2;
        inner.Edge = brown;
        inner.EdgeWidth = 8;
        // Starts without a picture, which must be set later.
        face = wheelCenter.Icon(null, FaceSize);
        face.Rect.AnchoredPosition = new(0, 8);

        // The negative offset lifts the pointer 60 above the wheel's top edge, so that it overlaps
        // the rim.
        pointer = wheel.Child().Sized(PointerSize, PointerSize).Pin(Align.Top, 0, -60);
        var tip = pointer.Cover().Object.Add<Image>();
        tip.Shape = QuadShape.Sign;
        tip.Count = 3;
        tip.Color = pointerTop;
        tip.Foot = Color.White;
        tip.Edge = brown;
        tip.EdgeWidth = 12;
        // The half turn is on the inner image, which leaves the rotation of the pointer itself at
        // zero.
        tip.Object.LocalEulerAngles = new(0, 0, 180);
        stars = wheel.Child().Pin(Align.Top, 0, 360).Object.Add<SparkBurst>();
    }

    /// <summary>
    /// The spin button, the play button and the offer to spin again all take the same place. None
    /// of them is hidden here, so the code that runs the wheel has to choose which one shows.
    /// </summary>
    void AddButtons(Rect root)
    {
        buttonSpin = root.GoButton("spin", OnSpinButton);
        buttonSpin.Rect.Sized(GoWidth, GoHeight).Pin(Align.Top, 0, ButtonsTop);
        buttonPlay = root.EmptyButton(ButtonLook.Go, Close, GoHeight);
        buttonPlay.Rect.Sized(GoWidth, GoHeight).Pin(Align.Top, 0, ButtonsTop);
        (buttonPlay.Get<ButtonFace>()!.Striped, buttonPlay.Get<ButtonFace>()!.Corner) = (true, Theme.GoCorner);
        buttonPlay.Object.Add<GoKey>();
        buttonPlay.Object.Add<AndroidBackButton>();
        var words = buttonPlay.Rect.Column(gap: -16);
        words.Text("lift_go_in", TextLook.GoButton with { OutlineColor = ButtonLook.Go.Line });
        // Created without text; the floor's name has to be filled in before the button is shown.
        floorLabel = words.Label(TextLook.Small with { Size = 56, Color = ButtonLook.Go.Line, Outline = 0 });

        spinAgain = SpinAgain.AddTo(root, AdPlacements.RewardedExpeditionFortuneWheelAgain, Corvane.gameConfig.boost_wheel_spin_again_gems);
        spinAgain.screen = "boost_wheel";
        spinAgain.source = "spin_again_wheel";
        spinAgain.Rect.Pin(Align.Top, 0, ButtonsTop - 12).Wide(Theme.WindowMargin);
        // Another spin goes straight to Spin and not through OnSpinButton, while declining it
        // closes the panel just as the play button does.
        spinAgain.OnAgain += Spin;
        spinAgain.OnEnough += Close;
    }
}
