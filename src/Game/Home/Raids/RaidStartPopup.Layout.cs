/*
 * Builds the raid popup's card and fills the fields through which the other half of the class
 * updates it. The template adds the rows from top to bottom: the stage with the guards, the two
 * bonuses, the possible chests, the two paid options and the foot with the start button. Buttons
 * and toggles are wired to their handlers as they are made. Nearly all texts and numbers that
 * depend on the chosen difficulty stay empty until UpdateRaidDisplay sets them.
 */
namespace Game;

public sealed partial class RaidStartPopup
{
    /// <summary>
    /// From a window width of 1740 the card is 1659 wide, which leaves about 40 free on each side.
    /// Below that the card takes the usual popup width and the contents of some rows are scaled
    /// down.
    /// </summary>
    const float WideCard = 1659, LeastWideWindow = 1740, Sides = 40;

    const float StageHeight = 890, VaultMetre = 300, BonusHeight = 118, FrameHeight = 410, ChestSize = 220, BarHeight = 56, OptionHeight = 176,
        FootHeight = 224;

    static readonly Color gold = Color.Hex("#FFE27A");

    public PackGround raidBlockBg;
    public RaidGuards guards;
    public Label raidTitle;
    public Button buttonLeft;
    public Button buttonRight;

    public Label raidRecommendedCp;
    public Image skull;

    /// <summary>Shows how much more cash the raid gives than a usual level, in percent.</summary>
    public RollingNumber labelCashDropChance;

    /// <summary>Shows how much the raid raises the chance of finding a weapon, in percent.</summary>
    public RollingNumber labelGunDropChance;

    public BoostedFrame chestFrame;
    public Label labelChestLevel;
    public List<Image> chestIcons = [];
    public List<RollingNumber> labelChances = [];
    public SplitBar bar;

    public Toggle toggleBooster;
    public Toggle toggleAuto;

    public Label labelTicketCount;
    public Button startButton;

    public Rect paidBlockRaid;
    public Label labelPriceRaid;

    public Button closeButton;

    public static readonly Template<RaidStartPopup> Template = Dialog<RaidStartPopup>((raid, card) =>
    {
        card.Padded(0, 0).Filled().Get<ColumnLayout>()!.Gap = 50;
        card.Fit(LeastWideWindow, wide: static rect => rect.Sized(WideCard, 0), narrow: static rect => rect.Sized(Theme.PopupWidth, 0));
        raid.AddStage(card.Child("Stage").Sized(0, StageHeight));
        var bonuses = card.Row(gap: 30).Filled().Padded(Sides, 0);
        raid.labelCashDropChance = Bonus(bonuses, Icon.Of("Cash"), "cash_drop", GoodsLook.Cash);
        raid.labelGunDropChance = Bonus(bonuses, Icon.OfWeapon("AKM"), "gun_drop", GoodsLook.Gems);
        raid.AddChests(card.Row(gap: 0).Filled().Padded(Sides, 0));
        var options = card.Row(gap: 30).Filled().Padded(Sides, 0);
        raid.toggleBooster = Option(options, Icon.Of("PURPLE"), "better_chests", raid.OnToggleBooster);
        raid.toggleAuto = Option(options, Icon.Of("Cat"), "send_cat", raid.OnToggleAutoClear);
        raid.AddFoot(card.Row(gap: 36).Filled().Padded(Sides, 0));
        card.Space(6);
        raid.closeButton = card.CloseButton(raid.OnCloseButton);
        raid.scaleLaterObjects = [raid.closeButton.Rect];
    }, WideCard);

    // ---- The enemies

    static PackLook GetLook(RaidDifficultyType tier) => tier switch
    {
        RaidDifficultyType.Recruit => new(Color.Hex("#5B3CC4"), Color.Hex("#B79CFF"), Color.Hex("#D9CCFF")),
        RaidDifficultyType.Mercenary => new(Color.Hex("#A3243F"), Color.Hex("#FF9A7E"), Color.Hex("#FFD3C6")),
        _ => new(Color.Hex("#A8641C"), Color.Hex("#FFDB78"), Color.Hex("#FFF3C4")),
    };

    /// <summary>
    /// Takes the tier's top colour 60% of the way to ink, so that the title's outline is a dark
    /// shade of the background.
    /// </summary>
    static Color GetLine(RaidDifficultyType tier) => Color.Lerp(GetLook(tier).Top, Theme.Ink, 0.6f);

    void AddStage(Rect stage)
    {
        raidBlockBg = stage.Object.Add<PackGround>();
        raidBlockBg.Corner = Theme.PopupCorner;
        raidBlockBg.Light = new(0, 20);
        raidBlockBg.Reach = 620;
        var view = stage.Cover(6);
        // The view lies 6 inside the stage, so its corner radius is 6 smaller. This keeps both
        // curves parallel.
        view.Object.Add<Mask>().Corner = Theme.PopupCorner - 6;
        var floor = view.Child("Floor").Pin(Align.Bottom).Wide();
        floor.Height = 170;
        floor.Ground(Theme.Ink.WithAlpha(0.28f), Theme.Ink.WithAlpha(0.5f));
        view.Child("Vault").Pin(Align.Center, 0, 10).Model("Vault", VaultMetre).LocalEulerAngles = new(0, 180, 0);
        guards = view.Cover().Object.Add<RaidGuards>();
        view.Icon(Icon.Of("Cash"), 210).Rect.Pin(Align.Bottom, -230, 10);
        view.Icon(Icon.Of("RED"), 240).Rect.Pin(Align.Bottom, 230, 6);

        // The title, arrows and pill go on the stage and not into the masked view, so the mask
        // cannot cut them off.
        raidTitle = stage.Label(TextLook.ScreenTitle with { Size = 176 });
        raidTitle.Rect.Pin(Align.Top, 0, 22).Wide(206);
        stage.IconButton(Icon.OfWeapon("AKM"), OnInfoButton, ButtonLook.Plain, 150).Hint("what_may_be_found").Rect.Pin(Align.TopLeft, 36, 36);
        buttonLeft = Arrow(stage, Game.Sign.Left, Align.Left, OnButtonLeft);
        buttonRight = Arrow(stage, Game.Sign.Right, Align.Right, OnButtonRight);

        raidRecommendedCp = stage.Pill(TextLook.Number with { Size = 56 });
        // The field holds the label inside the pill, so the pill itself is the label's parent.
        var pill = raidRecommendedCp.Rect.Parent!.Pin(Align.Bottom);
        // With its centre on the stage's lower edge, the pill hangs half below the stage.
        pill.Pivot = new(0.5f);
        skull = pill.Icon(Icon.Of("Skull"), 74);
        skull.Object.MoveToBack();
    }

    static Button Arrow(Rect stage, Sign sign, Align side, Action operation)
    {
        var arrow = stage.Child().Sized(170, 260).Pin(side, 24, -10);
        // The invisible image gives the arrow a touch area of 170 by 260, larger than the sign of
        // 120 drawn in it.
        arrow.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        arrow.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;
        var mark = arrow.Sign(sign, 120);
        (mark.Outline, mark.OutlineWidth) = (Theme.Ink, 10);
        // ShowArrow looks for this group to fade the sign.
        mark.Object.Add<CanvasGroup>();
        return arrow.Object.Add<Button>().Calls(operation);
    }

    /// <summary>
    /// Fades a closed arrow but leaves it clickable. OnButtonRight depends on that to explain why
    /// there is no next raid yet.
    /// </summary>
    static void ShowArrow(Button arrow, bool isOpen) => arrow.GetInChildren<CanvasGroup>()!.Alpha = isOpen ? 1 : 0.35f;

    /// <summary>
    /// Makes a layout action for Fit that scales the whole row, so that icons and texts keep their
    /// proportions. At 0.72 an icon of 116 looks about 84 wide.
    /// </summary>
    static Action<Rect> ScaledTo(float scale) => rect => rect.Object.LocalScale = new(scale);

    // ---- The rewards

    static RollingNumber Bonus(Rect row, Icon icon, string key, GoodsLook look)
    {
        var ground = row.Child().Sized(0, BonusHeight).Grow();
        ground.Ground(look.Deep, Color.Lerp(look.Deep, Theme.Ink, 0.4f), 40).Edged(look.Light, 5);
        var pill = ground.Row(gap: 18).Fit(LeastWideWindow, wide: ScaledTo(1), narrow: ScaledTo(0.72f));
        pill.Icon(icon, 116);
        var number = pill.Label(TextLook.BigNumber with { Size = 80, Color = Theme.Power }).Object.Add<RollingNumber>();
        // The sign and the percent mark are added here, so callers pass a plain number: 35 shows
        // as "+35%".
        number.Format = static percent => $"+{percent}%";
        pill.Text(key, TextLook.Number with { Size = 60 }).AtMost(300);
        return number;
    }

    /// <summary>
    /// Makes one place and one bar part for each entry of chests. The same index then selects the
    /// quality, icon, chance and colour, which InitChestValues and OnClickChest count on. The lists
    /// are appended to, so this must run once per popup.
    /// </summary>
    void AddChests(Rect row)
    {
        var frame = row.Child("Chests").Sized(0, FrameHeight).Grow();
        chestFrame = frame.Object.Add<BoostedFrame>();
        labelChestLevel = frame.Chip("");
        // The lower margin is 100. The bar ends at 86, which is 30 from the edge plus its height
        // of 56, so 14 stay free between them.
        var places = frame.Row(gap: 0).Filled().Stretch(20, 20, 34, BarHeight + 44);
        // The row's size comes from its frame here, so it must not shrink to fit its content. The
        // same holds for the bar below.
        places.Object.Get<ContentFit>()!.IsEnabled = false;
        bar = frame.Row(gap: 0, Align.Left).Pin(Align.Bottom, 0, 30).Wide(44).Object.Add<SplitBar>();
        bar.Get<ContentFit>()!.IsEnabled = false;
        bar.Rect.Height = BarHeight;
        for (var i = 0; i < chests.Length; i++)
        {
            var place = places.Child().Grow();
            place.Object.Add<Image>().Color = Color.White.WithAlpha(0);
            // Hands over the index as a value. A lambda that captured i would see its final value,
            // 4, in all places.
            place.Object.Add<Button>().Calls(OnClickChest, i);
            place.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;
            chestIcons.Add(place.Icon(Icon.Of($"{chests[i]}"), ChestSize));
            chestIcons[i].Rect.Pin(Align.Top);
            var chance = place.Label(TextLook.BigNumber with { Size = 84 });
            chance.Rect.Pin(Align.Bottom);
            labelChances.Add(chance.Object.Add<RollingNumber>());
            labelChances[i].Format = static percent => $"{percent}%";
            var part = bar.Rect.Child().Object;
            part.Add<LayoutElement>();
            // The colour lies 3 inside its part, which leaves a gap of 6 between neighbours while
            // the parts themselves touch.
            part.Get<Rect>()!.Cover(3).Ground(barColors[i], Color.Lerp(barColors[i], Theme.Ink, 0.25f), 22);
        }
    }

    /// <summary>
    /// In the order of chests, and with at least as many entries, because AddChests reads both with
    /// one index.
    /// </summary>
    static readonly Color[] barColors = [Color.Hex("#A9B4D4"), Color.Hex("#35B56A"), Color.Hex("#F0525C"), Color.Hex("#9E6BF2")];

    // ---- The price

    /// <summary>Adds a switch for an option that costs a ticket.</summary>
    static Toggle Option(Rect row, Icon icon, string key, Action<bool> changed)
    {
        var option = row.Child().Sized(0, OptionHeight).Grow();
        Face(option, ButtonLook.Quiet);
        // A second face covers the quiet one and is shown while the option is on.
        var on = option.Cover();
        Face(on, ButtonLook.Plain);
        // Lets touches through to the option below, which holds the toggle.
        on.Object.Get<ButtonFace>()!.TakesPointer = false;
        // Starts hidden to match a toggle that starts off.
        on.Object.Active = false;
        var told = option.Row(gap: 10).Pin(Align.Left, 12).Fit(LeastWideWindow, wide: ScaledTo(1), narrow: ScaledTo(0.7f));
        told.Icon(icon, OptionHeight - 36);
        var words = told.Column(gap: 0, Align.Left);
        words.Text(key, TextLook.Button with { Size = 60 }).AtMost(470);
        var price = words.Row(gap: 12);
        price.Icon(Icon.Of("RaidTicket"), 76);
        // The price is fixed text. GetTicketCost counts one ticket for each option, so the two
        // must change together.
        price.Label(TextLook.Number with { Size = 62 }, "1");
        var box = option.Well(30).Sized(106, 106).Pin(Align.Right, 22);
        var tick = box.Cover(6);
        tick.Ground(Theme.DoneTop, Theme.DoneFoot, 26);
        tick.Sign(Game.Sign.Check, 70);
        option.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;
        var toggle = option.Object.Add<Toggle>();
        // The popup's handler records the choice, and the next one shows or hides the second face.
        toggle.Changed += changed;
        toggle.Changed += shown => on.Object.Active = shown;
        toggle.OnMark = tick.Object;
        return toggle;

        static void Face(Rect rect, ButtonLook look) => rect.Object.Add<ButtonFace>().Look = look;
    }

    void AddFoot(Rect row)
    {
        labelTicketCount = row.Child("Tickets").Sized(330, FootHeight).Counter(Icon.Of("RaidTicket"), 300);
        startButton = row.GoButton("go_in", OnStartButton);
        startButton.Rect.Sized(0, FootHeight).Grow();
        startButton.Get<RowLayout>()!.Gap = 44;
        // The price sits inside the start button, after the button's own label. UpdatePriceDisplay
        // looks up the first label in the button to change its words, so the price must not come
        // before it.
        paidBlockRaid = startButton.Rect.Row(gap: 16);
        paidBlockRaid.Icon(Icon.Of("RaidTicket"), 170);
        labelPriceRaid = paidBlockRaid.Label(TextLook.GoButton with { OutlineColor = ButtonLook.Go.Line });
    }

    /// <summary>The frame around the possible chests. It is gold while the player has chosen to pay a ticket for better chests.</summary>
    public sealed class BoostedFrame : Graphic
    {
        public bool IsBoosted;

        public override void Paint(CanvasPainter painter)
        {
            var size = painter.Size;
            painter.Box(default, size, Theme.WellTop, Theme.WellFoot, Theme.PanelCorner, IsBoosted ? gold : Theme.PanelEdge.WithAlpha(0.5f),
                IsBoosted ? 11 : 5);
            // The halo is 30 larger than the frame, so it reaches 15 beyond each side. The corner
            // grows by the same 15 to stay parallel.
            if (IsBoosted) painter.Box(default, size + new Vector2(30), Color.Clear, Color.Clear, Theme.PanelCorner + 15, gold.WithAlpha(0.35f), 15);
        }
    }
}
