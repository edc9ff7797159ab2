/*
 * Plays through tutorial steps in the full game and checks when steps are skipped and which popup
 * comes first. Most tests save some state, enter the menu through EnterMenu at a chosen step, act
 * through taps, keys or controllers and then read TutorialFlow. State lives both in storage and in
 * static classes, so saved data takes effect after the matching Clear. Popups and views appear
 * with delays, which the runs between the actions allow for.
 */
namespace Game.Tests;

public sealed class TutorialTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Looked up on each access, so after a second entry into the menu it returns the director
    /// registered then.
    /// </summary>
    static UIDirector Director => SceneReferences.UIDirector!;

    static MenuViewer Menu => Director.GetPanel<MenuViewer>()!;

    /// <summary>
    /// Saves the step first and then clears TutorialFlow, so that the menu starts from the saved
    /// data and not from a step still in memory. The extra second lets the menu bring up its
    /// popups.
    /// </summary>
    void EnterMenu(TutorialStep step)
    {
        GameStorage.Save(new TutorialFlow.Data { step = step, lastTimestamp = 1 });
        TutorialFlow.Clear();
        game.EnterMenu();
        game.Run(1);
    }

    [Theory]
    [InlineData(0, TutorialStep.CHEST_TUTORIAL)]
    [InlineData(1, TutorialStep.GOTO_INVENTORY)]
    public void TheLessonAboutChestsIsSkippedIfChestsOpenWithoutWaiting(int opensAtOnce, TutorialStep next)
    {
        Corvane.gameConfig.chests_instant_open_story = opensAtOnce;
        TutorialFlow.OnTutorialLevelCompleted();
        // Makes GetStep rely on what was stored, so the test also covers saving.
        TutorialFlow.Clear();
        Assert.Equal(next, TutorialFlow.GetStep());
    }

    [Fact]
    public void TheLessonAboutUpgradesBeginsOnlyAfterTheMainTutorial()
    {
        // Stops at START_GAME, one step short of the end. Starting and completing the upgrade
        // lesson must both leave that step alone; after one more step the start succeeds.
        for (var step = TutorialStep.TUTORIAL_LEVEL; step < TutorialStep.START_GAME; step++) TutorialFlow.NextStep(save: true);
        TutorialFlow.StartUpgradeTutorial();
        TutorialFlow.CompleteUpgradeTutorial();
        Assert.Equal(TutorialStep.START_GAME, TutorialFlow.GetStep());
        TutorialFlow.NextStep(save: true);
        TutorialFlow.StartUpgradeTutorial();
        Assert.Equal(TutorialStep.UPGRADE_TUTORIAL_GOTO_INVENTORY, TutorialFlow.GetStep());
    }

    [Fact]
    public void ThePlayerGetsPartsForTheFirstUpgradeOnlyOnce()
    {
        EnterMenu(TutorialStep.MAIN_COMPLETE);
        Assert.False(UpgradeTutorialPopup.ShouldShow);
        // The finished main tutorial is not enough: the popup is due once level 5 is selected.
        WorldController.SelectLevel(5);
        Assert.True(UpgradeTutorialPopup.ShouldShow);
        // The weapon has an upgrade before the popup shows, and the step ends at UPGRADE_COMPLETE.
        ItemController.Instance!.inventory.GetWeapons()[0].AddUpgradeLevels(1);
        var popup = Director.GetPopup<UpgradeTutorialPopup>()!;
        // Shown twice, yet the wallet must hold one payment of cash and parts.
        for (var i = 0; i < 2; i++) popup.Show(withAnimation: false);
        Assert.Equal((Corvane.gameConfig.player_tutorial_cash, Corvane.gameConfig.player_tutorial_parts),
            (CurrencyWallet.GetCash(), CurrencyWallet.Get(WeaponCategory.SUBMACHINE_GUN)));
        Assert.False(UpgradeTutorialPopup.ShouldShow);
        Assert.Equal(TutorialStep.UPGRADE_COMPLETE, TutorialFlow.GetStep());
    }

    [Theory]
    [InlineData(TutorialStep.UPGRADE_TUTORIAL_GOTO_INVENTORY)]
    [InlineData(TutorialStep.UPGRADE_TUTORIAL_UPGRADE_ITEM)]
    public void TheUpgradeLessonIsSkippedIfThePlayerHasNoParts(TutorialStep step)
    {
        EnterMenu(TutorialStep.MAIN_COMPLETE);
        // Gives the player a second weapon, so the lesson is skipped for want of parts and not for
        // want of an item.
        ItemController.Instance!.inventory.AddItemWeapon(LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.UZI, itemLevel: 1), raise: true,
            save: true);
        EnterMenu(step);
        Assert.Equal(TutorialStep.UPGRADE_COMPLETE, TutorialFlow.GetStep());
        // A skipped lesson must not leave the menu blocked, so the start button has to load the
        // game scene.
        game.Tap(Menu.GetView<MenuViewStartGame>()!.startButton);
        Assert.True(game.Until(static () => Scenes.IsLoaded(GameUtils.GameSceneName)));
    }

    [Fact]
    public void TheUpgradePopupComesOnlyWhenNoOtherPopupIsOpen()
    {
        // Level 2 together with fresh reactor data makes the level-up popup due on entering the
        // menu, where it competes with the upgrade popup.
        GameStorage.Save(new Account.Data { level = 2 });
        GameStorage.Save(new XpChangedReactor.Data());
        Account.Clear();
        WorldController.SelectLevel(5);
        EnterMenu(TutorialStep.MAIN_COMPLETE);
        game.Run(4);
        // While the level-up popup is open the upgrade popup must not be counted as shown either,
        // or it would be lost for the next visit.
        Assert.True(Director.IsPopupFirst<LevelUpPopup>() && !PopupShowCounter.WasShown(UpgradeTutorialPopup.Claimed));
        game.Press(Key.Escape);
        game.Run(1.5f);
        Assert.Equal(0, Director.GetOpenPopupCount());
        // No popup is open now, so the same entry brings the upgrade popup.
        EnterMenu(TutorialStep.MAIN_COMPLETE);
        Assert.True(Director.IsPopupFirst<UpgradeTutorialPopup>() && PopupShowCounter.WasShown(UpgradeTutorialPopup.Claimed));
        // The popup can't be closed before its button appears.
        game.Press(Key.Escape);
        Assert.Equal(1, Director.GetOpenPopupCount());
        game.Run(3);
        game.Press(Key.Escape);
        Assert.Equal(0, Director.GetOpenPopupCount());
    }

    [Fact]
    public void TheUpgradePopupFollowsAChestThatThePlayerOpens()
    {
        EnterMenu(TutorialStep.MAIN_COMPLETE);
        WorldController.SelectLevel(5);
        // An opened chest makes its popup come first on the next entry; the upgrade popup has to
        // follow in the same visit, without entering the menu again.
        SceneReferences.ChestController!.AddChestAsOpened(ChestQuality.SILVER, 1);
        EnterMenu(TutorialStep.MAIN_COMPLETE);
        Assert.True(Director.IsPopupFirst<ChestOpenPopup>());
        game.Run(3);
        game.Press(Key.Escape);
        game.Run(3);
        game.Press(Key.Escape);
        game.Run(1);
        Assert.True(Director.IsPopupFirst<UpgradeTutorialPopup>());
    }

    [Fact]
    public void TheEquipStepIsSkippedForASecondCopyOfAWeapon()
    {
        EnterMenu(TutorialStep.GOTO_INVENTORY);
        // The new item is rare but has the weapon ID of the one already equipped, so there is
        // nothing new to equip and opening the inventory moves the step on.
        var (inventory, own) = (ItemController.Instance!.inventory, ItemController.Instance.equipment.GetWeapons()[0]!);
        inventory.AddItemWeapon(LootGenerator.CreateItemWeapon(Rarity.RARE, own.weaponID, itemLevel: 1), raise: true, save: true);
        Menu.EnterView<MenuViewInventory>(animated: false);
        game.Frame();
        Assert.Equal(TutorialStep.GOTO_STARTVIEW, TutorialFlow.GetStep());
    }

    [Fact]
    public void AClockThatWasTurnedBackDoesNotLockTheFirstChest()
    {
        // The start lies an hour ahead, as after a clock was set back, so the elapsed time is
        // negative: about -3600 s. The chest must still open through the button.
        var chest = ChestController.ChestData.Create(ChestQuality.TUTORIAL_CHEST, level: 1);
        (chest.seen, chest.timeStarted) = (true, Utils.GetTimestampOffline() + 3600);
        GameStorage.Save(new ChestController.Data { ownedChests = [chest] });
        EnterMenu(TutorialStep.CHEST_TUTORIAL);
        game.Tap(Menu.GetView<MenuViewStartGame>()!.chestCells[0]);
        game.Run(1);
        game.Tap(Director.GetPopup<ChestInfoPopup>()!.buttonOpenNow);
        Assert.False(SceneReferences.ChestController!.IsChestOfQualityOwned(ChestQuality.TUTORIAL_CHEST));
    }

    [Fact]
    public void EnterStartsTheFirstChestAndOpensIt()
    {
        var chest = ChestController.ChestData.Create(ChestQuality.TUTORIAL_CHEST, level: 1);
        chest.seen = true;
        GameStorage.Save(new ChestController.Data { ownedChests = [chest] });
        EnterMenu(TutorialStep.CHEST_TUTORIAL);
        game.Tap(Menu.GetView<MenuViewStartGame>()!.chestCells[0]);
        game.Run(1);
        game.Press(Key.Enter);
        game.Run(0.5f);
        // The first Enter starts the chest, which stays owned; the second opens it and so removes
        // it.
        Assert.True(SceneReferences.ChestController!.IsChestOfQualityOwned(ChestQuality.TUTORIAL_CHEST));
        game.Press(Key.Enter);
        Assert.False(SceneReferences.ChestController.IsChestOfQualityOwned(ChestQuality.TUTORIAL_CHEST));
    }
}
