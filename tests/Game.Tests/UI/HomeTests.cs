/*
 * Checks the home page: celebrations, popups that are due together, messages, dots on the tiles
 * and settings, and what of them survives a restart. The test base holds the running game and its
 * saves. Restart ends that game and starts another on the same saves, so a test can see what was
 * really stored. Most tests prepare progress first and then call GoHome, since the page decides on
 * arrival what to show.
 */
namespace Game.Tests;

public sealed class HomeTests : SavedGameTests
{
    public HomeTests() => game = Quellmark.Start(saves, seed: 1);

    static MenuViewStartGame Home => SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.GetView<MenuViewStartGame>()!;

    static bool IsCelebrating => SceneReferences.UIDirector!.IsPopupInQueue<WorldUnlockPopup>();

    /// <summary>
    /// The old game must end before the next one starts on the same saves. The new one goes
    /// straight home, so whatever is due there is queued again.
    /// </summary>
    void Restart()
    {
        game.Dispose();
        game = Quellmark.Start(saves, seed: 1);
        GoHome();
    }

    void GoHome()
    {
        TutorialFlow.ForceMainComplete();
        Scenes.Load(GameUtils.MenuSceneName);
        // The director and its panel may not exist in the first frames, so null counts as not
        // ready yet. Half a second more lets the page begin its work.
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName) && SceneReferences.UIDirector?.GetPanel<MenuViewer>()
            ?.GetCurrentView() != null));
        game.Run(0.5f);
    }

    static void OpenWorld(WorldType world)
    {
        // The selection comes first, because the next line changes the progress of whichever world
        // is selected. The flag makes the celebration due, and saving lets it outlast a restart.
        WorldController.GetData().selectedWorld = world;
        WorldController.GetSelectedWorldProgress().newlyUnlocked = true;
        WorldController.SaveData();
    }

    [Fact]
    public void TheWayToALevelAndBackWritesNoWarnings()
    {
        GoHome();
        game.EnterLevel();
        GoHome();
        // Looks for the warning about events that still have listeners, after both scenes have
        // been left once.
        Assert.DoesNotContain(game.Log.Entries, static entry => entry.Text.Contains("still listened to"));
    }

    [Fact]
    public void AnInterruptedCelebrationIsShownAgain()
    {
        OpenWorld(WorldType.OFFICE);
        GoHome();
        Assert.True(IsCelebrating && !Home.startButton.Rect.Contains(Home.startButton.Rect.ToScreen()));
        // The celebration was cut short, so it must be due again in the next game. Only one that
        // has run to its end is forgotten, as the second restart below shows.
        Restart();
        Assert.True(IsCelebrating);

        Assert.True(game.Until(() => !IsCelebrating, within: 10));
        // The player leaves the home page while it is still animated.
        var director = SceneReferences.UIDirector!;
        director.EnterPanel<MenuAgentPanel>();
        game.Run(2);
        director.EnterPanel<MenuViewer>();
        game.Run(0.5f);
        // Leaving in the middle of the animation must not leave the blocker on, or the page would
        // take no more taps.
        Assert.False(Home.inputBlocker.Active);
        Restart();
        Assert.False(IsCelebrating);
        game.Tap(Home.settingsButton);
        Assert.True(SceneReferences.UIDirector!.IsPopupFirst<SettingsPopup>());
    }

    [Fact]
    public void PopupsThatAreDueTogetherOpenOneAfterTheOther()
    {
        OpenWorld(WorldType.OFFICE);
        GameStorage.Save(new ChestController.Data { openChest = ChestController.ChestData.Create(ChestQuality.TUTORIAL_CHEST, 1) });
        GameStorage.Save(new XpChangedReactor.Data());
        // One point more than level 1 needs, so a level-up is due along with the new world and the
        // opened chest.
        Account.GainXP(Account.GetGoalXpForLevel(1) + 1);
        GoHome();

        var director = SceneReferences.UIDirector!;
        var seen = new List<string>();
        // Closes one popup per second until none is open and the page takes input again. Sixty
        // rounds are the limit, so a queue that never empties ends in a failed check and not in an
        // endless loop.
        for (var seconds = 0; seconds < 60 && !(director.GetOpenPopupCount() == 0 && !Home.inputBlocker.Active); seconds++)
        {
            // Counts kinds of popups that take input, so one that is just closing does not count
            // beside its successor.
            var shown = director.VisibleScreens.OfType<UIPopup>().Where(popup => popup.IsInteractable).Select(popup => popup.GetType().Name)
                .Distinct().ToList();
            Assert.True(shown.Count <= 1, string.Join(" and ", shown));
            Assert.False(shown is [nameof(LevelUpPopup)] && director.IsEarning, "The level-up popup opened while rewards were still flying.");
            // Notes each kind once, at its first appearance, which gives the order that is
            // compared at the end.
            if (shown is [var name] && !seen.Contains(name)) seen.Add(name);
            game.Press(Key.Escape);
            game.Run(1);
        }
        Assert.Equal([nameof(WorldUnlockPopup), nameof(ChestOpenPopup), nameof(LevelUpPopup)], seen);
        Assert.True(Camera.OfScene != null, "The roof is still hidden.");
        // With the queue empty, Escape asks whether to leave the game, and a second Escape takes
        // the question back.
        game.Press(Key.Escape);
        Assert.True(director.IsPopupFirst<ExitPopup>());
        game.Run(0.5f);
        game.Press(Key.Escape);
        Assert.Equal(0, director.GetOpenPopupCount());
    }

    [Fact]
    public void EnterOnTheTileOfTheOpenPageLeadsToTheMainButton()
    {
        GoHome();
        game.Run(1);
        var viewer = SceneReferences.UIDirector!.GetPanel<MenuViewer>()!;
        var focus = viewer.GetInParents<KeyFocus>()!;
        game.Press(Key.Up);
        // Enter on the tile of the page that is already open has nowhere to lead, so it moves the
        // focus to the start button. Only the next Enter starts the level.
        focus.PointTo(viewer.tileLayout.GetTile(MenuTile.MenuTileType.START_GAME)!.Get<Button>()!);
        game.Press(Key.Enter);
        Assert.Equal(Home.startButton, focus.Chosen);
        game.Run(1);
        game.Press(Key.Enter);
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.GameSceneName)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APressOpensAPopupThatWaitsForFlyingRewards(bool withMouse)
    {
        GameStorage.Save(new XpChangedReactor.Data());
        Account.GainXP(Account.GetGoalXpForLevel(1) + 1);
        GoHome();
        game.Run(0.5f);
        var director = SceneReferences.UIDirector!;
        // The level-up popup is first in the queue but waits while rewards fly. A press on the
        // page must open it at once, although the rewards are still on their way.
        Assert.True(director.IsEarning && director.IsPopupFirst<LevelUpPopup>());
        if (withMouse) game.Tap(Home.startButton);
        else game.Press(Key.Enter);
        Assert.True(director.GetPopup<LevelUpPopup>()!.IsVisible);
        Assert.True(director.IsEarning);
    }

    [Fact]
    public void ACelebrationInterruptedThreeTimesIsSkipped()
    {
        OpenWorld(WorldType.OFFICE);
        GoHome();
        // The first visit and these two restarts make three interrupted showings, the third of
        // which still appears. The fourth start gives up, clears the flag and leaves the page
        // usable.
        Restart();
        Restart();
        Assert.True(IsCelebrating);
        Restart();
        Assert.False(IsCelebrating || WorldController.GetSelectedWorldProgress().newlyUnlocked);
        Assert.False(Home.inputBlocker.Active);
    }

    [Fact]
    public void EpisodeAreasUnlockInOrder()
    {
        // The episodes follow the last world of the configuration, so that world is selected and
        // marked as completed.
        WorldController.GetData().selectedWorld = WorldController.GetConfig().worlds[^1].type;
        WorldController.GetSelectedWorldProgress().completed = true;
        WorldController.SaveData();
        GoHome();
        Assert.True(IsCelebrating);
        Assert.True(game.Until(() => !IsCelebrating, within: 10));
        game.Run(2);
        Assert.Equal(EpisodeCell.EpisodeCellState.CURRENT, Home.episodeCells[0].state);

        // With area 1 the first episode is behind the player, the second is current and the third
        // is still locked.
        EpisodeController.GetData().area = 1;
        EpisodeController.SaveData();
        Restart();
        Assert.False(IsCelebrating);
        game.Run(1);
        Assert.Equal([EpisodeCell.EpisodeCellState.COMPLETED, EpisodeCell.EpisodeCellState.CURRENT, EpisodeCell.EpisodeCellState.LOCKED],
            Home.episodeCells.Select(cell => cell.state));
    }

    [Fact]
    public void TheOperationsPageIsBlockedUntilTheServerSendsTheTime()
    {
        TutorialFlow.ForceMainComplete();
        // Adds up the goals of all levels below the one that unlocks operations. If that were
        // level 4, the goals of levels 1, 2 and 3 would be summed.
        Account.GainXP(Enumerable.Range(1, Account.GetOperationUnlockLevel() - 1).Sum(Account.GetGoalXpForLevel));
        game.EnterMenu();
        game.Frame();
        var menu = SceneReferences.UIDirector!.GetPanel<MenuViewer>()!;
        // One frame after the arrival the server's time is still missing, so the level alone must
        // not open the way to the right.
        Assert.False(ServerClock.IsSynchronised || menu.scroll.canScrollRight);
        Assert.True(game.Until(() => menu.scroll.canScrollRight));
    }

    [Fact]
    public void AChestAddedBehindAPopupAppearsWhenThePopupCloses()
    {
        GoHome();
        Assert.Equal(ChestController.ChestSlots, Home.chestCells.Count);
        game.Tap(Home.settingsButton);
        game.Run(1);
        SceneReferences.ChestController!.AddChest(ChestQuality.SILVER, 1);
        // The chest already exists, but its cell stays empty until the popup no longer covers it.
        Assert.Null(Home.GetChestByIndex(0)!.data);
        game.Tap(SceneReferences.UIDirector!.GetPopup<SettingsPopup>()!.backButton);
        game.Run(0.1f);
        Assert.Equal(ChestQuality.SILVER, Home.GetChestByIndex(0)!.data?.quality);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheMessageThatTheShopIsOpenCoversNeitherAPopupNorAnotherPage(bool opensPopup)
    {
        // Selecting a later world is enough to make the message due on arrival.
        WorldController.GetData().selectedWorld = WorldType.OFFICE;
        GoHome();
        Assert.True(game.Until(() => Scenes.Active.FindAll<FloatingErrorText>().Count > 0));
        if (opensPopup) game.Tap(Home.settingsButton);
        else SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.EnterView<MenuViewInventory>(animated: true);
        // A tenth of a second is enough: the message must go as soon as something else comes up,
        // not when its own time runs out.
        game.Run(0.1f);
        Assert.Empty(Scenes.Active.FindAll<FloatingErrorText>());
    }

    [Fact]
    public void HomeShowsThePowerThatTheCardOfAWeaponHasAdded()
    {
        GoHome();
        CurrencyWallet.SetCash(5000);
        // The upgrade needs cards of the weapon's category as well as cash, so the wallet gets
        // plenty of both.
        CurrencyWallet.Add(WeaponCategory.PISTOL, 100, raiseEvent: false);
        var before = GameUtils.GetCombatPower();
        MenuItemPopup.Open(ItemController.Instance!.equipment.GetWeapons()[0]!);
        game.Run(1);
        var card = SceneReferences.UIDirector!.GetPopup<MenuItemPopup>()!;
        card.OnUpgradeButton();
        card.OnCloseButton();
        game.Run(1);
        Assert.True(GameUtils.GetCombatPower() > before);
        // The text must contain the power after the upgrade, so the page has to refresh when the
        // card closes.
        Assert.StartsWith($"Your power {GameUtils.FormatGroupedNumber(GameUtils.GetCombatPower())},", Home.regularMode.recommendedCPText.Text);
    }

    [Fact]
    public void WeaponsStayNewUntilThePlayerHasVisitedTheKit()
    {
        GoHome();
        var inventory = ItemController.Instance!.inventory;
        var weapon = new ItemWeapon { weaponID = WeaponId.UZI, uuid = "new", isNew = true };
        var dot = SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.tileLayout.GetTile(
            MenuTile.MenuTileType.INVENTORY)!.GetInChildren<NotificationBubble>()!.visual.Object;
        Assert.False(dot.Active);
        inventory.AddItemWeapon(weapon, raise: true, save: true);
        // Without the clearNew mark this call changes nothing, so the weapon stays new and the dot
        // stays on.
        Home.TryClearNewItems();
        Assert.True(weapon.isNew && dot.Active);
        // With the mark set, the same call clears the weapon, the dot and the mark itself, so it
        // works once per visit.
        Home.data.clearNew = true;
        Home.TryClearNewItems();
        Assert.False(weapon.isNew || Home.data.clearNew || dot.Active);
    }

    [Fact]
    public void AClickOnTheWeaponWallOpensTheKit()
    {
        GoHome();
        var wall = SceneReferences.RoofStage!.Object.Children.First(static thing => thing.Name == "WeaponWall");
        // The wall is a thing in the 3D scene. A point 1.8 above its origin is projected to the
        // screen, because pointer events use screen coordinates.
        var seen = Camera.Main!.WorldToScreen(wall.Position + new Vector3(0, 1.8f, 0));
        game.Point(PointerPhase.Down, new(seen.X, seen.Y));
        game.Point(PointerPhase.Up, new(seen.X, seen.Y));
        Assert.IsType<MenuViewInventory>(SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.GetCurrentView());
    }

    [Fact]
    public void ChangedSettingsAreSavedBeforeThePopupCloses()
    {
        GoHome();
        game.Tap(Home.settingsButton);
        game.Run(1);
        var settings = SceneReferences.UIDirector!.GetPopup<SettingsPopup>()!;
        settings.musicSlider.Value = 0.25f;
        // The slider takes effect at once, before anything is saved or closed.
        Assert.Equal(0.25f, Camera.Main!.Get<AudioSource>()!.Volume);
        // A tap on the label must work like one on the switch itself. The first switch found is
        // the one for left-handed play, as the check after the restart shows.
        game.Tap(settings.GetInChildren<Toggle>()!.GetInChildren<Label>()!);
        game.Run(0.1f);
        // The popup is still open here, so the settings can be found again only if they were saved
        // when they changed.
        Restart();
        Assert.True(GameStorage.IsLeftHanded());
        Assert.Equal(0.25f, AudioManager.Instance!.data.musicVolume);
    }
}
