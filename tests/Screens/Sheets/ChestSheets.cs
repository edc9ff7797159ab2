/*
 * Shows a row of chest slots in each of their conditions, and the popup with the loot that a level
 * can give. The chest sheet is itself the owner of the cells and answers their questions as the
 * home page would. Small helpers build a chest in one condition by setting its times, and Show
 * puts such chests both into the controller and on the screen.
 */
namespace Screens;

/// <summary>A row of chest slots, as on the home page.</summary>
sealed class ChestRewardCellSheet : Sheet<ChestRewardCell>, IChestShelf
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("waiting, unlocking, open", () => Show(Waiting(ChestQuality.SILVER), Unlocking(ChestQuality.GREEN), Open(ChestQuality.RED))),
        State.InMenu("no chest is being unlocked", () => Show(Waiting(ChestQuality.TUTORIAL_CHEST), Waiting(ChestQuality.PURPLE), new()))
        with { Shapes = [Shape.Wide] },
        State.InMenu("a VIP needs no ad", () =>
        {
            // The VIP period is moved into the future before Show builds the cells, which have to
            // find it there.
            Vip.GetData().endTimestamp = Utils.GetLikelyTimestamp() + 500000;
            Show(Waiting(ChestQuality.SILVER), Unlocking(ChestQuality.GREEN), new());
        }) with { Shapes = [Shape.Wide] },
        State.InMenu("a new chest flies in", () => Show(Arriving(), Waiting(ChestQuality.GREEN), new()), after: 0.75f) with { Shapes = [Shape.Wide] },
        State.InMenu("the slots are locked", () =>
        {
            Corvane.gameConfig.chests_instant_open_story = 1;
            Show(new(), new(), new());
        }) with { Shapes = [Shape.Wide] },
    ];

    public Rect GetWorldIconTransform() => Director.GetHeader<HeaderMenuAll>()!.rectPlayerLevel;

    public void OnChestClicked(ChestRewardCell cell) => ChestInfoPopup.Open(cell.data!);

    /// <summary>
    /// Leaves the panels first, so the row stands alone. The controller gets the same chests as the
    /// cells, so that both agree. An empty ChestData stands for a free slot.
    /// </summary>
    void Show(params ChestController.ChestData[] chests)
    {
        Director.ExitAllPanels(withAnimation: false);
        SceneReferences.ChestController!.data.ownedChests = [.. chests];
        var row = Director.Rect.Row().Filled().Pin(Align.Bottom, 0, 700).Wide(Theme.WindowMargin);
        foreach (var chest in chests)
        {
            var cell = ChestRewardCell.Template.Create(row.Object);
            // The owner is set before Setup, so the cell can already ask it for positions while it
            // is being filled.
            cell.owner = this;
            cell.Setup(chest);
        }
    }

    /// <summary>
    /// Marking the chest as seen is what tells it apart from one that Arriving makes, which still
    /// has to fly in.
    /// </summary>
    static ChestController.ChestData Waiting(ChestQuality quality)
    {
        var chest = ChestController.ChestData.Create(quality, 3);
        chest.seen = true;
        return chest;
    }

    static ChestController.ChestData Arriving() => ChestController.ChestData.Create(ChestQuality.SILVER, 3);

    static ChestController.ChestData Unlocking(ChestQuality quality)
    {
        var chest = Waiting(quality);
        // Puts the start 3000 seconds into the past, so the countdown is under way instead of at
        // its beginning.
        chest.timeStarted = (int)Clock.UnixSeconds - 3000;
        return chest;
    }

    /// <summary>
    /// Started at second 1 with a duration of 0, the chest was finished long ago by any present
    /// clock.
    /// </summary>
    static ChestController.ChestData Open(ChestQuality quality)
    {
        var chest = Waiting(quality);
        (chest.timeStarted, chest.timeTotal) = (1, 0);
        return chest;
    }
}

sealed class MenuPossibleLootPopupSheet : Sheet<MenuPossibleLootPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("the first level", MenuPossibleLootPopup.OpenForRegular),
        State.InMenu("a late level", static () =>
        {
            // The level is selected before the popup opens, because the popup takes no level as an
            // argument.
            WorldController.SelectLevel(30);
            MenuPossibleLootPopup.OpenForRegular();
        }),
        State.InMenu("a tapped weapon shows its name", static () =>
        {
            MenuPossibleLootPopup.OpenForRegular();
            // Taps the first weapon cell 1.2 real seconds after opening, and the state's 2 leave
            // 0.8 for the name to show.
            Director.AfterReal(1.2f, static () => Director.GetPopup<MenuPossibleLootPopup>()!.GetInChildren<PossibleLootWeaponCell>()!.OnClick());
        }, after: 2),
    ];
}
