/*
 * Checks that the tower, called an expedition in the game's code, gives each reward once and that
 * its screens show the current tower. Enter starts a game with a level 7 player and goes to the
 * menu, WinWheel stores a won floor whose wheel comes next, and OpenWheel and TakeRewards then act
 * as the player. ExpeditionPanel.Data is the saved record of the rewards already taken, in
 * lastLevel and claimedRewards. Tests that continue after a kill start a second game on the same
 * saves folder, where that record must still hold.
 */
namespace Game.Tests;

public sealed class TowerTests
{
    const int Level = 7, Moments = 9;
    /// <summary>
    /// The moments of the kill are spread evenly over the 22 seconds: 0, about 2.4, 4.9 and so on
    /// up to 19.6. TakeRewards moves in steps of 0.4 seconds, so a limit of 2.44 ends after seven
    /// steps, at about 2.8.
    /// </summary>
    const float SecondsForAllRewards = 22, Step = 0.4f;

    /// <summary>Kills the game at different moments while the player takes the rewards.</summary>
    [Fact]
    public void EachRewardOfAFloorIsGivenOnceEvenIfTheGameIsKilled()
    {
        for (var moment = 0; moment < Moments; moment++)
        {
            // Each moment gets a new folder, so rewards taken in an earlier round can't count in
            // this one.
            var saves = Directory.CreateTempSubdirectory("tower").FullName;
            var spins = 0;
            int floor;
            ChestQuality chest;
            using (var game = Enter(saves))
            {
                // The floor must have both a wheel and a chest, because the test counts spins and
                // opened chests.
                floor = ExpeditionController.GetCurrentExpeditionData()!.levels.FindIndex(static level => level.ContainsGamble()
                    && level.Has(ExpeditionRewardType.CHEST));
                chest = ExpeditionController.GetLevelDataForLevel(floor).rewards!.Find(
                    static reward => reward.type == ExpeditionRewardType.CHEST).chestId;
                // Set before Test_FinishLevel, which finishes the current floor.
                ExpeditionController.GetData().currentLevel = floor;
                ExpeditionController.Test_FinishLevel();
                // claimedRewards stays 0, so no reward of this floor counts as taken. The other
                // values mark the tower as already shown, so that its introduction doesn't use up
                // the time before the kill.
                GameStorage.Save(new ExpeditionPanel.Data { lastLevel = floor, introAnimationPlayed = true,
                    previousExpeditionIndex = ExpeditionController.GetExpeditionIndex() });
                game.Frame();
                TakeRewards(game, moment * SecondsForAllRewards / Moments, ref spins);
                game.Kill();
            }
            // Enter writes the account and the level-up record again, but not
            // ExpeditionPanel.Data, so this game goes on from what the killed one had stored.
            using (var again = Enter(saves))
            {
                // The record must show a taken reward exactly when the wheel was spun. The kill
                // can come a single frame after the spin, so the game can't wait for the wheel to
                // stop before it saves.
                Assert.Equal(spins > 0,
                    GameStorage.LoadOrNew<ExpeditionPanel.Data>() is var data && (data.lastLevel > floor || data.claimedRewards > 0));
                if (ExpeditionController.HasUnclaimedFloors()) TakeRewards(again, 60, ref spins);
                Assert.False(ExpeditionController.HasUnclaimedFloors());
                // TakeRewards adds to the same variable in both games, so this is the total over
                // the kill. 0 would mean a lost wheel, 2 a wheel given twice.
                Assert.Equal(1, spins);
                Assert.Equal(1, SceneReferences.ChestController!.data.chestsOpened!.Single(opened => opened.quality == chest).number);
                again.Kill();
            }
            Directory.Delete(saves, recursive: true);
        }
    }

    [Fact]
    public void TheRewardsOfAFloorComeBeforeTheCelebrationOfANewLevel()
    {
        using var game = Enter();
        ExpeditionController.Test_FinishLevel();
        // One level below the account's, so a celebration of the new level is pending when the
        // menu opens.
        GameStorage.Save(new XpChangedReactor.Data { level = Level - 1, lastLevelUpClaimed = Level - 1 });
        game.EnterMenu();
        game.Run(1);
        var director = SceneReferences.UIDirector!;
        // The tower's panel can be used and no popup is open: the celebration waits until the
        // player goes to the main menu panel.
        Assert.Equal((true, 0), (director.GetPanel<ExpeditionPanel>()!.IsInteractable, director.GetOpenPopupCount()));
        director.EnterPanel<MenuViewer>();
        Assert.True(director.IsPopupFirst<LevelUpPopup>());
    }

    [Fact]
    public void AWonTowerNoLongerShowsKeycardsAndItsTimeLeft()
    {
        using var game = Enter();
        var director = SceneReferences.UIDirector!;
        director.EnterPanel<ExpeditionPanel>(withAnimation: false);
        var panel = director.GetPanel<ExpeditionPanel>()!;
        Assert.True(panel.keycardBlock.Object.Active && panel.labelEventEnd.Object.Active);
        // One past the last floor's index, which means that all floors are won.
        ExpeditionController.GetData().currentLevel = ExpeditionController.GetCurrentExpeditionData()!.levels.Count;
        // The panel is entered again because it is already open and has to take in the changed
        // floor.
        director.EnterPanel<ExpeditionPanel>(withAnimation: false);
        Assert.False(panel.keycardBlock.Object.Active || panel.labelEventEnd.Object.Active);
    }

    [Fact]
    public void ThePlayerCanLeaveWhileANewTowerIsShown()
    {
        using var game = Enter();
        var director = SceneReferences.UIDirector!;
        director.EnterPanel<ExpeditionPanel>();
        var panel = director.GetPanel<ExpeditionPanel>()!;
        // Long enough for the introduction to begin but not to end, so Escape has to work in the
        // middle of it.
        game.Run(1.5f);
        game.Press(Key.Escape);
        Assert.False(panel.IsVisible);
        director.EnterPanel<ExpeditionPanel>();
        game.Run(0.1f);
        // A tenth of a second after the second visit, everything is already usable and the clouds
        // are transparent, so the introduction isn't played again.
        Assert.True(panel.scroll.IsEnabled && panel.startButton.Object.Active && panel.clouds.Color.A == 0);
    }

    [Fact]
    public void TheScreensShowTheTowerThatIsThereNow()
    {
        using var game = Enter();
        var director = SceneReferences.UIDirector!;
        var (menu, panel) = (director.GetPanel<MenuViewer>()!, director.GetPanel<ExpeditionPanel>()!);
        menu.EnterView<MenuViewOperations>(animated: false);

        // A tester can start another tower in the middle of a period.
        ExpeditionController.SkipTimeToNextExpedition();
        menu.GetView<MenuViewOperations>()!.CheckCalls();
        Assert.Equal(ExpeditionController.GetCurrentLevelData().rewards!,
            menu.GetView<MenuViewOperations>()!.expeditionButton.nextRewards.RewardCells.Select(static cell => cell.Reward));

        // The next tower comes while the player is in another window.
        director.EnterPanel<ExpeditionPanel>(withAnimation: false);
        var old = ExpeditionController.GetExpeditionIndex();
        Application.SetFocus(false);
        // Passes exactly the time that is left, while the window has no focus. The panel stays
        // open and has to notice the change when the focus returns.
        game.PassTime(ExpeditionController.GetSecondsLeft());
        Application.SetFocus(true);
        game.Frame();
        // The index goes up by one, and the time left is visible again because the new tower isn't
        // won.
        Assert.Equal((old + 1, true), (ExpeditionController.GetExpeditionIndex(), panel.labelEventEnd.Object.Active));
    }

    [Fact]
    public void AWheelHasTheSamePrizesWhenThePlayerOpensItAgain()
    {
        var saves = Directory.CreateTempSubdirectory("tower").FullName;
        string?[] prizes;
        using (var game = Enter(saves))
        {
            WinWheel();
            prizes = OpenWheel(game);
            // Another popup opens over the wheel, as when the player looks at a prize. Then all
            // popups are closed and the wheel has to come back with its prizes.
            MenuItemPopup.OpenForPreview(LootGenerator.CreateItemWeapon(Rarity.RARE, WeaponId.UZI, 3));
            game.Run(1);
            Assert.False(SceneReferences.UIDirector!.GetPopup<MenuItemPopup>()!.compareButton.Object.Active);
            SceneReferences.UIDirector.CloseAllPopups(withAnimation: true);
            Assert.Equal(prizes, OpenWheel(game));
            game.Kill();
        }
        // The third look comes after a kill, so the prizes must have been saved and not just kept
        // in memory.
        using (var again = Enter(saves)) Assert.Equal(prizes, OpenWheel(again));
        Directory.Delete(saves, recursive: true);
    }

    /// <summary>The player wins a floor, and has fetched all rewards that come before the floor's wheel.</summary>
    static void WinWheel()
    {
        var floor = ExpeditionController.GetCurrentExpeditionData()!.levels.FindIndex(static level => level.ContainsGamble());
        ExpeditionController.GetData().currentLevel = floor;
        ExpeditionController.Test_FinishLevel();
        // The wheel's position in the list is also the number of rewards before it. For a wheel in
        // third place the index is 2, and two rewards count as claimed.
        var wheelAt = ExpeditionController.GetLevelDataForLevel(floor).rewards!.FindIndex(
            static reward => reward.type == ExpeditionRewardType.RANDOM);
        GameStorage.Save(new ExpeditionPanel.Data
        {
            lastLevel = floor, claimedRewards = wheelAt, introAnimationPlayed = true,
            previousExpeditionIndex = ExpeditionController.GetExpeditionIndex(),
        });
    }

    [Fact]
    public void AWheelIsSpunOnceEvenIfTheTowerClosesMeanwhile()
    {
        using var game = Enter();
        WinWheel();
        // Leaves five seconds. OpenWheel uses at least one and the six below pass the end, so the
        // tower closes while the wheel is open.
        game.PassTime(ExpeditionController.GetSecondsLeft() - 5);
        OpenWheel(game);
        game.Run(6);
        var spins = 0;
        TakeRewards(game, 30, ref spins);
        Assert.Equal(1, spins);
        Assert.False(ExpeditionController.HasUnclaimedFloors());
    }

    /// <summary>
    /// Returns the prizes of the floor's wheel in the order of its cells. It never opens the wheel
    /// itself: the tower's panel does that when the wheel is the next reward, so WinWheel must have
    /// run on these saves.
    /// </summary>
    static string?[] OpenWheel(GameProcess game)
    {
        var director = SceneReferences.UIDirector!;
        if (director.GetPanel<ExpeditionPanel>() is { IsVisible: false })
        {
            game.Run(1);
            director.CloseAllPopups(withAnimation: false);
            director.EnterPanel<ExpeditionPanel>();
        }
        game.Run(1);
        Assert.True(game.Until(() => director.GetLivePopup<GamblePopup>() is { IsInteractable: true }, within: 10));
        // Texts are compared because a restarted game makes new reward objects.
        return [.. director.GetPopup<GamblePopup>()!.gamble.Object.AllInChildren<OperationRewardCell>()
            .Select(static cell => cell.rewardData!.reward.ToString())];
    }

    static GameProcess Enter(string? saves = null)
    {
        var game = Quellmark.Start(saves, seed: 4);
        GameStorage.Save(new Account.Data { level = Level });
        // The player already has the rewards of this level, so that no popup about them covers the tower.
        GameStorage.Save(new XpChangedReactor.Data { level = Level, lastLevelUpClaimed = Level });
        TutorialFlow.ForceMainComplete();
        game.PassTime(0);
        game.EnterMenu();
        // Without an available tower, the tests would fail later in ways that are harder to
        // understand.
        Assert.True(ExpeditionController.IsAvailable());
        return game;
    }

    /// <summary>
    /// Takes rewards until none are left or the time is up, and adds each spin to the caller's
    /// count. With a time of 0 it only enters the panel.
    /// </summary>
    static void TakeRewards(GameProcess game, float secondsLeft, ref int spins)
    {
        var director = SceneReferences.UIDirector!;
        var panel = director.GetPanel<ExpeditionPanel>()!;
        if (!panel.IsVisible) director.EnterPanel<ExpeditionPanel>();
        // Both conditions are needed: the last reward may already be claimed while the panel still
        // blocks input to show it.
        for (; secondsLeft > 0 && (panel.inputBlocker.Object.Active || ExpeditionController.HasUnclaimedFloors()); secondsLeft -= Step)
        {
            game.Run(Step);
            if (director.GetLivePopup<GamblePopup>() is { IsInteractable: true } wheel)
            {
                if (wheel.spinButton.Object.Active)
                {
                    wheel.OnSpinButton();
                    spins++;
                    // This one frame is all the game gets to store the spin if the time is up
                    // after this step.
                    game.Frame();
                }
                else if (wheel.spinAgain.Object.Active) wheel.spinAgain.OnNoThanksButton();
            }
            if (director.GetLivePopup<ChestOpenPopup>() is { IsInteractable: true } chest)
            {
                // A touch moves the opening forward and may bring up the OK button, so the button
                // is checked afterwards.
                chest.OnScreenTouch();
                if (chest.okButton.Object.ActiveInTree) chest.OnOKButton();
            }
        }
    }
}
