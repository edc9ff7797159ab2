/*
 * Checks the expedition tower: when a new one opens, how keycards return, how strong the enemies
 * are, what a floor pays, and how a floor is continued after a restart. The constructor starts a
 * game on the saves, sets the account to the unlock level and completes the tutorial. The tests
 * then move the clock with PassTime and read or change the tower's data through Tower. Restart
 * kills the game and starts another on the same saves, so what a test finds afterwards has to come
 * from storage.
 */
namespace Game.Tests;

public sealed class ExpeditionTests : SavedGameTests
{
    const int UnlockLevel = 6;

    public ExpeditionTests()
    {
        game = Quellmark.Start(saves, seed: 1);
        KnownAmounts.Use();
        GameStorage.Save(new Account.Data { level = UnlockLevel });
        GameStorage.Save(new Account.Stats { playType = [new() { playType = PlayType.STORY, maxNonSkulledClearedEnemyLevel = 12 }] });
        TutorialFlow.ForceMainComplete();
        // No time passes here, but the call is still needed: the keycard test that wants an
        // unsynchronised ServerClock starts its game without it.
        game.PassTime(0);
    }

    static ExpeditionController.Data Tower => ExpeditionController.GetData();

    static int Interval => ExpeditionController.GetEventRefreshInterval();

    void Restart()
    {
        game.Kill();
        // With another seed, a value that comes back is unlikely to be the same random draw made
        // twice.
        game = Quellmark.Start(saves, seed: 2);
        KnownAmounts.Use();
        game.PassTime(0);
    }

    [Fact]
    public void ANewTowerReplacesTheOldOne()
    {
        game.EnterMenu();
        Assert.True(ExpeditionController.IsAvailable() && ExpeditionController.HasNewExpedition());
        var start = Corvane.gameConfig.expedition_start_timestamp;
        HashSet<WorldType> places = [];
        HashSet<int> towers = [];
        for (var i = 0; i < 4; i++)
        {
            var index = ExpeditionController.GetExpeditionIndex();
            // The index counts from 1, so tower 1 opens at the start timestamp and tower 3 opens
            // two intervals later. A tower lasts until the second before the next one opens.
            Assert.Equal(start + (index - 1) * Interval, Tower.timestamp);
            Assert.InRange(Utils.GetTimestamp(), Tower.timestamp, Tower.timestamp + Interval - 1);
            // Add returns false for a value that is already in the set, so four towers in a row
            // must differ in both world and id.
            Assert.True(places.Add(Tower.worldType) && towers.Add(Tower.currentExpeditionId));
            // A reward for a random weapon part must have a definite part type as soon as the
            // tower is open.
            Assert.All(ExpeditionController.GetCurrentExpeditionData()!.levels.SelectMany(static floor => floor.rewards!)
                .Where(static reward => reward.type == ExpeditionRewardType.RANDOM_WEAPON_PART), static reward =>
                Assert.True(reward.weaponPartIdentifier.type > 0));
            ExpeditionController.SetExpeditionSeen();
            // Moves the clock to one minute before the end of this tower, whatever the time is
            // now, so that the change is checked from both sides.
            game.PassTime(Tower.timestamp + Interval - 60 - Utils.GetTimestamp());
            Assert.False(ExpeditionController.HasNewExpedition());
            game.PassTime(60);
            Assert.True(ExpeditionController.HasNewExpedition());
            Assert.Equal(index + 1, ExpeditionController.GetExpeditionIndex());
        }
        // The player wins two floors. Then the computer's clock is set back, and an earlier tower opens.
        Tower.currentLevel = 2;
        // The panel's save counts the two floors as claimed in this tower. The last check depends
        // on it, because HasUnclaimedFloors must be false there.
        GameStorage.Save(new ExpeditionPanel.Data { lastLevel = 2, previousExpeditionIndex = ExpeditionController.GetExpeditionIndex() });
        game.PassTime(-9 * Interval);
        Assert.True(ExpeditionController.IsAvailable() && Tower.currentLevel == 0);
        Assert.InRange(Utils.GetTimestamp(), Tower.timestamp, Tower.timestamp + Interval - 1);
        // The clock is corrected. The later tower returns, and its two floors are still won.
        game.PassTime(9 * Interval);
        Assert.True(ExpeditionController.IsAvailable() && !ExpeditionController.HasUnclaimedFloors() && Tower.currentLevel == 2);
    }

    [Fact]
    public void TheTowerIsShutBeforeItsUnlockLevel()
    {
        GameStorage.Save(new Account.Data { level = UnlockLevel - 1 });
        game.EnterMenu();
        Assert.False(ExpeditionController.IsAvailable() || ExpeditionController.HasNewExpedition());
        Assert.Equal(WorldType.UNDEFINED, Tower.worldType);
    }

    [Fact]
    public void KeycardsComeBackAfterSomeTime()
    {
        game.EnterMenu();
        Assert.Equal(3, ExpeditionController.GetAttemptsLeft());
        var wait = ExpeditionController.GetAttemptRefreshInterval();
        (Tower.availableEntries, Tower.entryTimestamp) = (0, Utils.GetTimestamp());
        Assert.False(ExpeditionController.CanStartLevel());
        game.PassTime(wait - 60);
        Assert.Equal(0, ExpeditionController.GetAttemptsLeft());
        // Together with the time above, two full waits and 100 seconds have passed. That gives two
        // keycards, and the 100 seconds already count towards the third, so the start timestamp
        // must have moved on by two waits.
        game.PassTime(wait + 160);
        Assert.Equal(2, ExpeditionController.GetAttemptsLeft());
        Assert.InRange(Utils.GetTimestamp() - ExpeditionController.GetAttemptRefreshStartTimestamp(), 95, 105);
        // Nine more waits must not raise the number above three.
        game.PassTime(9 * wait);
        Assert.Equal(3, ExpeditionController.GetAttemptsLeft());
    }

    [Fact]
    public void AKeycardThatIsSpentBeforeTheServerTellsTheTimeComesBackNoSooner()
    {
        game.EnterMenu();
        Assert.True(ExpeditionController.IsAvailable());
        game.Kill();
        game = Quellmark.Start(saves, seed: 2);
        Assert.False(ServerClock.IsSynchronised);
        // The keycard is spent while the game does not know the time yet. Once it does, one minute
        // must count as one minute, so two keycards are left and not three.
        ExpeditionController.LevelStart();
        game.PassTime(60);
        Assert.Equal(2, ExpeditionController.GetAttemptsLeft());
    }

    /// <summary>
    /// The enemies aim for the highest beaten level: 20 gives min(23, 40) = 23, and 39 gives
    /// min(42, 40) = 40. With -1 there is no earlier floor, so the limit of three does not apply.
    /// </summary>
    [Theory]
    [InlineData(-1, 40, 40)]        // the first floor
    [InlineData(20, 40, 23)]
    [InlineData(39, 40, 40)]
    [InlineData(40, 40, 40)]
    public void EnemiesCatchUpWithThePlayerByAtMostThreeLevelsPerFloor(int levelOnFloorBefore, int highestBeatenLevel, int expected)
    {
        game.EnterMenu();
        // Replaces the 12 from the constructor. The current level is set to -1 below, so that the
        // controller works it out anew.
        Account.GetStats().GetGameplayType(PlayType.STORY).maxNonSkulledClearedEnemyLevel = highestBeatenLevel;
        (Tower.previousEnemyLevel, Tower.currentEnemyLevel) = (levelOnFloorBefore, -1);
        Assert.Equal(expected, ExpeditionController.GetCurrentEnemyLevel());
    }

    /// <summary>Most rewards are paid as soon as the player has won the floor. Chests and prize wheels wait in the tower.</summary>
    [Fact]
    public void AFloorPaysOnce()
    {
        game.EnterMenu();
        for (var floor = 0; floor < 10; floor++)
        {
            var before = Purse();
            ExpeditionController.Test_FinishLevel();
            var paid = Tower.activeLevel.rewards!;
            // Zip pairs the amounts by position, so this list must keep the same order as Purse().
            Assert.Equal(
                [Sum(LootType.CASH), Sum(LootType.GEMS), Sum(LootType.TOOLS), Sum(LootType.GEAR_FRAGMENTS), Sum(LootType.WEAPON_SCRAP),
                    Sum(LootType.AGENT_CARDS)],
                Purse().Zip(before, static (now, then) => now - then));
            int Sum(LootType type) => paid.Where(reward => reward.loot.type == type).Sum(static reward => reward.loot.amount);
        }
        Assert.True(ExpeditionController.IsCompleted());

        // The tower stays until its chests and wheels are claimed.
        game.Frame();
        Restart();
        // The tower's own time is long over, but its unclaimed rewards must keep it open.
        game.PassTime(2 * Interval);
        game.EnterMenu();
        Assert.True(ExpeditionController.CanEnterTower() && ExpeditionController.IsCompleted());
        // With floor 10 saved as claimed, nothing holds the tower any longer, so a new one opens
        // at level 0.
        GameStorage.Save(new ExpeditionPanel.Data { lastLevel = 10, previousExpeditionIndex = ExpeditionController.GetExpeditionIndex() });
        Assert.True(ExpeditionController.CanEnterTower());
        Assert.Equal(0, ExpeditionController.GetCurrentLevel());
    }

    /// <summary>
    /// The player gives up on a floor and starts it again. Then the player closes the game at the last stage, continues there later, and wins.
    /// </summary>
    [Fact]
    public void AFloorCanBeStartedAgainAndContinuedLater()
    {
        game.EnterMenu();
        (Tower.currentLevel, Account.GetStats().enemyKills) = (4, [new() { type = EnemyType.Pistol, amount = 9 }]);
        Start();
        // Levels count from 0 and the analytics name counts from 1, so level 4 is reported as 5.
        // The start has taken one of the three keycards.
        Assert.Equal(("expedition:5", 2), (SceneReferences.LevelController!.GetCurrentAnalyticsContext(), Tower.availableEntries));
        Assert.False(SceneReferences.LevelController.IsMinibossStage());
        SceneReferences.GameController!.AbandonWorld();
        Assert.True(game.Until(static () => Scenes.IsLoaded(GameUtils.MenuSceneName)));
        Assert.Equal((4, 2), (ExpeditionController.GetCurrentLevel(), ExpeditionController.GetAttemptsLeft()));

        // The second start must not begin the wait anew, or the keycard that was spent first would
        // come back later.
        var waitsSince = ExpeditionController.GetAttemptRefreshStartTimestamp();
        game.PassTime(60);
        Start();
        Assert.Equal(waitsSince, ExpeditionController.GetAttemptRefreshStartTimestamp());
        var (level, last) = (Tower.currentEnemyLevel, Tower.instance!.totalStages - 1);
        // From the stage before the last, one skip leads to the last stage.
        SceneReferences.LevelController!.data.stageIndex = last - 1;
        SceneReferences.GameController!.FastSkipStage();
        Assert.True(game.Until(static () => SceneReferences.LevelController is { stageLoaded: true } playing
            && playing.currentStage?.GetMiniboss() != null));
        // Noted before the restart. The same stage, miniboss and world must return, although the
        // seed is different and the tower's interval has passed.
        var (miniboss, place) = (SceneReferences.LevelController!.currentStage!.GetMiniboss()!.Get<Enemy>()!.type, Tower.worldType);
        game.Frame();
        Restart();
        game.PassTime(Interval);
        game.EnterLevel();
        Assert.Equal((last, miniboss, place), (SceneReferences.LevelController!.data.stageIndex,
            SceneReferences.LevelController.currentStage!.GetMiniboss()!.Get<Enemy>()!.type, Tower.worldType));

        SceneReferences.GameController!.FastSkipStage();
        Assert.True(game.Until(static () => Scenes.IsLoaded(GameUtils.MenuSceneName)));
        Assert.Equal((5, level), (ExpeditionController.GetCurrentLevel(), ExpeditionController.GetPreviousEnemyLevel()));
        Assert.True(ExpeditionController.HasUnclaimedFloors());
        // The floor was started twice and continued once, but it must be reported once.
        var report = Assert.Single(CorvaneEvents.Events, static happened => happened.Name == "expedition");
        string Describe(int floor) =>
            string.Join(",", ExpeditionController.GetLevelDataForLevel(floor).rewards!.Select(AnalyticsEvents.DescribeExpeditionReward));
        // The tripled braces put one real brace on each side of the text. int.MaxValue lies far
        // above the ten floors, and GetLevelDataForLevel must still return a floor for it.
        Assert.Equal(($"{{{Describe(4)}}}", $"{{{Describe(int.MaxValue)}}}"), (report.Extra, report.Tag1));

        void Start()
        {
            // From the menu, LevelStart also brings up the level, so the helper waits for the
            // stage and does not call EnterLevel.
            ExpeditionController.LevelStart();
            Assert.True(game.Until(static () => SceneReferences.LevelController is { stageLoaded: true }));
        }
    }

    static int[] Purse() => [CurrencyWallet.GetCash(), CurrencyWallet.GetGems(), CurrencyWallet.GetWrenches(), CurrencyWallet.GetGearFragments(),
        CurrencyWallet.GetTotalScrap(), CurrencyWallet.GetTotalAgentTags()];
}
