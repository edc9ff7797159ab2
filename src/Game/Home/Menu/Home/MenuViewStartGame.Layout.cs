/*
 * Builds the home page: the campaign at the top, a column of doors on each side, the chests and
 * the start button. The template creates the parts and stores them in fields, which the class's
 * other methods fill, hide and animate. World plate and episode row share the top left corner, and
 * PlaceBar fits the progress bar beside whichever of them is in use.
 */
namespace Game;

public sealed partial class MenuViewStartGame
{
    /// <summary>
    /// DoorsTop serves both side columns, so they begin at the same height. BarTop does the same
    /// for the progress bar and the loot button.
    /// </summary>
    const float PlateSize = 244, Margin = 44, StartWidth = 1060, StartHeight = 230, DoorSize = 212, DoorsTop = 670, BarTop = 384;

    /// <summary>Room for the bar of stars below the season's button.</summary>
    const float BelowPass = 84;

    /// <summary>
    /// For this many seconds after something else has been pressed, Enter and the space bar start no level.
    /// So a player skipping the cards of a chest does not start a level by accident.
    /// </summary>
    const float CalmBeforeStart = 1;

    public Image worldIconImage;
    /// <summary>
    /// These groups let the celebration of a new world hide the plate and the row through their
    /// alpha, without deactivating them.
    /// </summary>
    public CanvasGroup worldPlate, episodesPlate;
    public Label worldTitleText;
    public WorldProgressBar regularMode;

    /// <summary>The row with the areas of the present episode. Until the episodes begin, the page shows a picture of the world instead.</summary>
    public Rect episodesBlock;
    /// <summary>
    /// Filled once by AddCampaign, with one cell for each area of an episode.
    /// </summary>
    public List<EpisodeCell> episodeCells = [];

    public Button lootButton;
    public Image lootIcon;

    public Rect worldInfoBlock;
    public Label episodesCompletedBlock;

    public Rect rectChests;
    public Rect rewardCellParent;

    public Rect doors;
    public Button settingsButton;

    /// <summary>The news button is hidden until raids are unlocked, because the news mentions raids.</summary>
    public Button newsButton;
    public Button raidButton;

    public Rect doorsLeft;
    public PassButton passButton;
    public MiniOfferLayout miniOffers;

    public Rect startBlock;
    public Button startButton;

    public Label nextLevel;

    public SceneObject inputBlocker;

    public static readonly Template<MenuViewStartGame> Template = Recipe.Of<MenuViewStartGame>((home, root) =>
    {
        home.AddCampaign(root);
        home.doors = root.Column(gap: 28).Pin(Align.TopRight, Margin, DoorsTop);
        home.settingsButton = home.doors.IconButton(Icon.Of("Setup"), home.OnSettingsButton, ButtonLook.Plain, DoorSize, "setup");
        home.newsButton = home.doors.IconButton(Icon.Of("News"), home.OnNewsButton, ButtonLook.Plain, DoorSize, "news");
        home.raidButton = home.doors.IconButton(Icon.Of("Raid"), home.OnRaidButton, ButtonLook.Plain, DoorSize, "raid");
        // BelowPass is the gap of this column, which keeps the space under the pass button free.
        home.doorsLeft = root.Column(BelowPass, Align.Left).Pin(Align.TopLeft, Margin, DoorsTop);
        home.passButton = home.doorsLeft.Part(PassButton.Template);
        home.passButton.Rect.Sized(DoorSize, DoorSize);
        home.miniOffers = home.doorsLeft.Part(MiniOfferLayout.Template);
        home.rectChests = root.Child().Pin(Align.Top, 0, 1480).Wide(Margin);
        home.rectChests.Height = ChestRewardCell.Height;
        home.rewardCellParent = home.rectChests.Row(gap: 32).Filled().Stretch();
        home.AddStart(root);
        // Added last, so that it lies above the other parts. Its image is fully transparent and is
        // there to catch the pointer while the blocker is active.
        var blocker = root.Child("Blocker").Stretch();
        blocker.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        home.inputBlocker = blocker.Object;
    });

    void AddCampaign(Rect root)
    {
        worldTitleText = root.Label(TextLook.ScreenTitle with { Size = 136, LeastSize = 80 });
        worldTitleText.Rect.Pin(Align.Top, 0, 174).Wide(Theme.WindowMargin);
        regularMode = root.Part(WorldProgressBar.Template);
        worldInfoBlock = regularMode.Rect.Pin(Align.Top, 0, BarTop).Wide();
        worldInfoBlock.Height = WorldProgressBar.Height;
        lootButton = root.IconButton(null, OnButtonLevelInfo, ButtonLook.Plain, WorldProgressBar.Height);
        lootButton.Rect.Pin(Align.TopRight, Margin, BarTop);
        // The button is created without an icon. Its image is kept here so that the icon can be
        // set later.
        lootIcon = lootButton.GetInChildren<Image>()!;
        lootButton.Hint("what_may_be_found", Align.BottomRight);

        var plate = root.Child("Plate").Sized(PlateSize, PlateSize).Pin(Align.TopLeft, Margin, 342);
        // A corner of half the plate's size makes the square a circle.
        plate.Ground(ButtonLook.Plain.Foot, Theme.PanelFoot, PlateSize / 2).Edged(ButtonLook.Go.Edge, 12);
        worldPlate = plate.Object.Add<CanvasGroup>();
        worldIconImage = plate.Icon(null, PlateSize * 0.92f);

        episodesBlock = root.Row(gap: 10).Padded(18, 18).Pin(Align.TopLeft, Margin, 370);
        episodesBlock.Object.Add<PanelFace>();
        episodesPlate = episodesBlock.Object.Add<CanvasGroup>();
        // The bar begins where this row ends, so it has to be placed again whenever the row's
        // width changes.
        episodesBlock.SizeChanged += PlaceBar;
        for (var area = 0; area < EpisodeController.AREAS_PER_EPISODE; area++) episodeCells.Add(episodesBlock.Part(EpisodeCell.Template));

        episodesCompletedBlock = root.Text("story_completed", TextLook.Number);
        episodesCompletedBlock.Rect.Pin(Align.Top, 0, 380);
    }

    void PlaceBar()
    {
        // With the row active, the bar begins 30 before the row's right edge: a row 900 wide gives
        // 44 + 900 - 30 = 914. Otherwise it begins at 44 + 183 = 227, which is under the plate,
        // whose right edge is at 288.
        var left = episodesBlock.Object.Active ? Margin + episodesBlock.Width - 30 : Margin + PlateSize * 0.75f;
        worldInfoBlock.OffsetMin = worldInfoBlock.OffsetMin with { X = left };
        // The right end leaves room for the margin, a gap of 18 and the loot button, which is as
        // wide as the bar is high.
        worldInfoBlock.OffsetMax = worldInfoBlock.OffsetMax with { X = -Margin - WorldProgressBar.Height - 18 };
    }

    void AddStart(Rect root)
    {
        // The button fills this block, so scaling the block scales the button and the level's name
        // with it.
        startBlock = root.Child().Sized(StartWidth, StartHeight).Pin(Align.Top, 0, 1874);
        startButton = startBlock.GoButton("go_in", OnStartButton);
        startButton.Rect.Stretch();
        startButton.Get<GoKey>()!.Calm = CalmBeforeStart;
        // Room for the name of the level.
        startButton.Get<RowLayout>()!.Padding = new(50, 50, 0, 56);
        // Lies loose at the bottom edge, in the space that the padding above keeps free, so the
        // button's row does not place it.
        nextLevel = startButton.Rect.Label(TextLook.Small with { Size = 60, OutlineColor = ButtonLook.Go.Line });
        nextLevel.Rect.Loose().Pin(Align.Bottom, 0, 12);
    }
}
