/*
 * Tests the menu cells that show owned chests, together with the popup of a single chest. The
 * constructor loads the menu, empties the list of chests and closes the panels; a test then adds
 * chests, builds cells with Place and runs frames so that the cells catch up with the data. The
 * cells report taps to a Shelf, which takes the place of the menu's own shelf. Chest data is
 * shared through the ChestController of the loaded scene.
 */
namespace Game.Tests;

public sealed class ChestCellTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);
    readonly Shelf shelf = new();

    public ChestCellTests()
    {
        Scenes.Load(GameUtils.MenuSceneName);
        // The controller and the director come with the loaded scene, so nothing below may touch
        // them before this wait ends.
        Assert.True(game.Until(() => ServerClock.IsSynchronised && SceneReferences.UIDirector != null));
        Chests.data.ownedChests = [];
        SceneReferences.UIDirector!.ExitAllPanels(withAnimation: false);
    }

    static ChestController Chests => SceneReferences.ChestController!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Builds a cell for one slot. A slot beyond the end of the list gives null, which the cell
    /// shows as empty or locked. The cells lie 400 apart so that a tap can be aimed at one of them.
    /// </summary>
    ChestRewardCell Place(int slot)
    {
        var cell = ChestRewardCell.Template.Create(SceneReferences.UIDirector!.Object);
        cell.Rect.Sized(500, 0).AnchoredPosition = new(0, slot * 400);
        // The owner must be set before a tap, since the cell passes its clicks on to it.
        cell.owner = shelf;
        cell.Setup(Chests.data.ownedChests!.ElementAtOrDefault(slot));
        return cell;
    }

    [Fact]
    public void ANewChestFliesIntoItsSlotOnlyOnce()
    {
        Chests.AddChest(ChestQuality.SILVER, 1);
        var cell = Place(0);
        // Before the first frame the cell still looks empty, because the chest has yet to fly in.
        Assert.True(cell.stateEmpty.Object.Active && !cell.chestIcon.Object.Active);
        game.Frame();
        // The chest is already saved as seen while it is still flying, so leaving the menu during
        // the animation doesn't bring the animation back. The button stays off until the chest has
        // landed.
        Assert.True(GameStorage.LoadOrNew<ChestController.Data>().ownedChests![0].seen);
        Assert.False(cell.buttonMe.Interactable);
        game.Run(1.2f);
        Assert.True(cell is { buttonMe.Interactable: true, stateEmpty.Object.Active: false, chestIcon.Object.Active: true });
        Assert.Equal(Vector2.Zero, cell.chestIcon.Rect.AnchoredPosition);

        // A second cell for the same chest finds it seen and shows it at once, without a frame in
        // between.
        Assert.False(Place(0).stateEmpty.Object.Active);
    }

    [Fact]
    public void OneChestAtATimeIsUnlockedAndThenOpened()
    {
        Chests.AddChest(ChestQuality.SILVER, 1);
        Chests.AddChest(ChestQuality.GREEN, 1);
        // Chests marked as seen skip the flight, during which their buttons would not react.
        foreach (var chest in Chests.data.ownedChests!) chest.seen = true;
        var (first, second) = (Place(0), Place(1));
        game.Frame();
        Assert.True(first.regularStateAd.Object.Active && second.regularStateCanOpen.Object.Active);
        game.Tap(first);
        Assert.Same(first, shelf.Clicked);

        Chests.OnChestUnlock(first.data!);
        Assert.Equal(ChestRewardCell.CellState.UNLOCKING, first.state);
        Assert.True(second.regularStateCantOpen.Object.Active);
        // Moving the start back by 7200 s completes the unlocking of a silver chest without
        // waiting two hours.
        Chests.data.ownedChests![0].timeStarted -= 2 * 3600;
        game.Frame();
        Assert.Equal(ChestRewardCell.CellState.UNLOCKED, first.state);
        Assert.True(second.regularStateCanOpen.Object.Active);
        // The icon rises to its unlocked height over several frames, so it is still below it after
        // one frame and exactly there half a second later.
        Assert.True(first.chestIcon.Rect.AnchoredPosition.Y < first.chestYUnlocked);
        game.Run(0.5f);
        Assert.Equal(first.chestYUnlocked, first.chestIcon.Rect.AnchoredPosition.Y);

        var cash = CurrencyWallet.GetCash();
        game.Tap(first);
        Assert.True(CurrencyWallet.GetCash() > cash);
        // An opened chest stays in the list with the quality UNSET, which keeps the indexes of the
        // other slots.
        Assert.Equal(ChestQuality.UNSET, Chests.data.ownedChests[0].quality);

        ChestInfoPopup.Open(second.data!);
        // The failing ad has to come first: it leaves the green chest in place for the second
        // round, in which the paid ad opens it and clears the slot.
        foreach (var (course, left) in new[] { (HouseAds.Course.Fails, ChestQuality.GREEN), (HouseAds.Course.Pays, ChestQuality.UNSET) })
        {
            Ads.Provider = new HouseAds { course = course };
            SceneReferences.UIDirector!.GetPopup<ChestInfoPopup>()!.OnSkipAdButton();
            game.Run(2);
            Assert.Equal(left, Chests.data.ownedChests[1].quality);
        }
    }

    [Fact]
    public void TheCardOfAWaitingChestSeesThatTheOtherChestIsReady()
    {
        Chests.AddChest(ChestQuality.SILVER, 1);
        Chests.AddChest(ChestQuality.GREEN, 1);
        var (first, second) = (Chests.data.ownedChests![0], Chests.data.ownedChests[1]);
        Chests.OnChestUnlock(first);
        ChestInfoPopup.Open(second);
        var card = SceneReferences.UIDirector!.GetPopup<ChestInfoPopup>()!;
        // Only one chest may unlock at a time, so the start button is hidden while the first one
        // is busy. The open card must notice the change by itself in the next frame.
        Assert.False(card.buttonStart.Object.Active);
        first.timeStarted -= 2 * 3600;
        game.Frame();
        Assert.True(card.buttonStart.Object.Active);
    }

    [Fact]
    public void ATapOnAnEmptySlotTellsHowToGetAChest()
    {
        Corvane.gameConfig.chests_instant_open_story = 1;
        var cell = Place(0);
        Assert.Equal(ChestRewardCell.CellState.CELL_LOCKED, cell.state);
        // Enough experience to pass the level that chests require. The cell is set up again so
        // that it works out its state anew.
        Account.GainXP(1_000_000);
        cell.Setup(null);
        Assert.Equal(ChestRewardCell.CellState.EMPTY, cell.state);
        game.Tap(cell);
        Assert.NotNull(SceneReferences.UIDirector!.Object.GetInChildren<FloatingErrorText>());
    }

    sealed class Shelf : IChestShelf
    {
        public ChestRewardCell? Clicked;

        public Rect GetWorldIconTransform() => SceneReferences.UIDirector!.Rect;

        public void OnChestClicked(ChestRewardCell cell) => Clicked = cell;
    }
}
