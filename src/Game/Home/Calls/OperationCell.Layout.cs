/*
 * Builds the card of a call and adapts it to the space it gets. Template stacks three views in the
 * same place, for an open, a locked and a helped call, and puts a shared title on top. AddCall and
 * AddHelped fill two of them. The content shrinks on a low card and in a narrow window: Arrange
 * combines both for the open call, while the helped view follows the card's own size. Setup
 * decides which view is visible.
 */
namespace Game;

public sealed partial class OperationCell
{
    /// <summary>The usual height of a card.</summary>
    public const float Height = 580;

    /// <summary>The height of a card when an <see cref="ExpeditionButton"/> is shown below the cards.</summary>
    public const float LowHeight = 408;

    const float Corner = 64, Side = 42, ChestSize = 380, ChestMiddle = 214, ChestHeight = -30, BellSize = 88, BellGap = -18;
    const float NumbersAt = 408, NumbersTop = 148, PrizeScale = 0.88f;

    /// <summary>If the window is narrower than this, the chest and the numbers on a card are smaller.</summary>
    const float LeastWideWindow = 1700;

    const float SmallChest = 280, SmallChestMiddle = 156, SmallNumbersAt = 304, SmallNumbers = 0.78f;

    const float LowScale = 0.78f, LowNumbersTop = 114;

    /// <summary>
    /// Setup takes no more rewards than this, and the grid has as many columns, so they stay in one
    /// row.
    /// </summary>
    const int MostRewards = 5;
    /// <summary>
    /// Counts a gap for each of the five cells, one more than lies between them.
    /// </summary>
    const float RewardScale = 0.5f, RewardGap = 12, RewardsWidth = MostRewards * (LootCell.Width * RewardScale + RewardGap);

    static readonly Color helpedTop = Color.Hex("#2F6B6C"), helpedFoot = Color.Hex("#23425F"), helpedEdge = Color.Hex("#7FC9B4"),
        helpedLine = Color.Hex("#143846");

    public Button button;
    public ButtonFace face;
    public CallGround ground;
    public CanvasGroup group;

    public GoKey goKey;

    public Label title;

    // One look for each state
    public Rect viewRegular;
    public Rect viewLocked;
    public Rect completedBlock;

    public Rect rewardList;

    public Image chestIcon;

    /// <summary>Icons of bells. The harder the call, the more of them are visible.</summary>
    public List<SceneObject> bells = [];

    public Label enemyLevel;
    public Label labelXp;

    public Rect passXpBlock;
    public Label labelPassXp;

    /// <summary>The best prize on the call's wheel.</summary>
    public OperationRewardCellRandom gambleCell;

    public Label unlockLevel;

    /// <summary>
    /// The last choice made for the window, kept so that a change of the card's size can arrange
    /// the content again.
    /// </summary>
    bool isNarrow;

    public static readonly Template<OperationCell> Template = Recipe.Of<OperationCell>((cell, root) =>
    {
        // The width stays 0 here, because the page's grid gives the cards their size.
        root.Pin(Align.Center).Sized(0, Height);
        cell.group = root.Object.Add<CanvasGroup>();
        cell.completedBlock = root.Cover();
        cell.face = root.Object.Add<ButtonFace>();
        cell.face.Corner = Corner;
        cell.button = root.Object.Add<Button>().Calls(cell.OnClick);
        root.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;
        cell.goKey = root.Object.Add<GoKey>();
        cell.ground = root.Cover().Object.Add<CallGround>();
        cell.ground.Corner = Corner;

        cell.AddHelped();
        cell.viewLocked = root.Cover();
        var locked = cell.viewLocked.Row(gap: 30);
        locked.Icon(Icon.Of("Lock"), 210);
        cell.unlockLevel = locked.Pair("lvl_short", TextLook.BigNumber with { Size = 120, OutlineColor = ButtonLook.Off.Line });
        cell.AddCall(root);
        cell.title = root.Label(TextLook.Button.Left with { Size = 84, LeastSize = 34 });
        cell.title.Rect.Pin(Align.Top, 0, 22).Wide(Side);
    });

    /// <summary>
    /// The helped view brings its own ground, since Setup turns off the button's face for a
    /// completed call.
    /// </summary>
    void AddHelped()
    {
        var ground = completedBlock.Object.Add<Image>();
        ground.Color = helpedTop;
        ground.Foot = helpedFoot;
        ground.Corner = Corner;
        ground.Edge = helpedEdge;
        ground.EdgeWidth = 5;
        var word = completedBlock.Row(gap: 36).Pin(Align.Center, 0, 58);
        var check = word.Sign(Sign.Check, 150);
        check.Color = Theme.Better;
        check.Outline = helpedLine;
        check.OutlineWidth = 10;
        word.Text("helped", TextLook.Button with { Size = 96, OutlineColor = helpedLine });
        rewardList = completedBlock.Grid(LootCell.Width * RewardScale, LootCell.Height * RewardScale, RewardGap, MostRewards)
            .Pin(Align.Bottom, 0, 52);
        // The card's size can change after it is built, so scales and positions are set again each
        // time.
        completedBlock.SizeChanged += () =>
        {
            var size = IsLow ? LowScale : 1;
            // Shrinks for a low card, and further if a full row of rewards would be too wide. A
            // card 700 wide leaves 700 - 2 * 42 = 616 for the row.
            rewardList.Object.LocalScale = new(MathF.Min(size, (completedBlock.Width - 2 * Side) / RewardsWidth));
            rewardList.AnchoredPosition = new(0, IsLow ? 24 : 52);
            word.Object.LocalScale = new(size);
            word.AnchoredPosition = new(0, IsLow ? 30 : 58);
        };
    }

    void AddCall(Rect root)
    {
        viewRegular = root.Cover();
        var picture = viewRegular.Child("Picture").Pin(Align.Left);
        // Without a size, the picture is only a point that holds the chest and the bells, so
        // moving or scaling it takes both along.
        picture.Size = default;
        chestIcon = picture.Icon(null, ChestSize);
        var row = picture.Row(BellGap);
        row.AnchoredPosition = new(0, -ChestSize * 0.46f);
        for (var i = 0; i < 4; i++) bells.Add(row.Icon(Icon.Of("CallBell"), BellSize).Object);

        var numbers = viewRegular.Column(gap: 0, Align.Left);
        numbers.Text("their_power", TextLook.Small with { Size = 56 }).AtMost(330);
        enemyLevel = numbers.Label(TextLook.BigNumber with { Color = Theme.Power });
        labelXp = Gain("Experience");
        labelPassXp = Gain("SeasonStar");
        // The whole row that Gain made, so that hiding it removes the icon together with the
        // number.
        passXpBlock = labelPassXp.Rect.Parent!;
        gambleCell = viewRegular.Part(OperationRewardCellRandom.Template);

        viewRegular.Fit(LeastWideWindow, wide: _ => Arrange(narrow: false), narrow: _ => Arrange(narrow: true));
        // The window's width may stay the same while the card turns low or high, so the last
        // choice is applied again.
        root.SizeChanged += () => Arrange(isNarrow);

        Label Gain(string look)
        {
            var gain = numbers.Row(gap: 6);
            gain.Icon(Icon.Of(look), 66);
            return gain.Label(TextLook.Number with { Size = 56 });
        }

        // Both scales multiply. On a low card in a narrow window the numbers are drawn at 0.78 *
        // 0.78, about 0.61, and start at 304 * 0.78, about 237 from the left.
        void Arrange(bool narrow)
        {
            isNarrow = narrow;
            var (chestMiddle, chest, numbersAt, scale) =
                narrow ? (SmallChestMiddle, SmallChest, SmallNumbersAt, SmallNumbers) : (ChestMiddle, ChestSize, NumbersAt, 1);
            var size = IsLow ? LowScale : 1;
            picture.AnchoredPosition = new(chestMiddle * size, ChestHeight);
            // The chest is built at 380 and only scaled afterwards, in a narrow window by 280 /
            // 380, about 0.74.
            picture.Object.LocalScale = new(chest / ChestSize * size);
            numbers.Pin(Align.TopLeft, numbersAt * size, IsLow ? LowNumbersTop : NumbersTop);
            gambleCell.Rect.Pin(Align.BottomRight, 30, 36 * size);
            (numbers.Object.LocalScale, gambleCell.Object.LocalScale) = (new(scale * size), new(PrizeScale * scale * size));
            // The picture's position counts from the card's left edge, but Light from its middle.
            // On a card 1000 wide, 214 becomes -286.
            ground.Light = new(picture.AnchoredPosition.X - root.Width / 2, ChestHeight);
        }
    }

    /// <summary>
    /// Any height below 580 counts as low; there are no steps in between.
    /// </summary>
    bool IsLow => this.Rect.Height < Height;
}
