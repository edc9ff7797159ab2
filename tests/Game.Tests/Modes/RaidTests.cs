/*
 * Plays raids in a running game and checks their difficulties, tickets, stages, minibosses, chests
 * and automatic loot. The constructor starts a game in the base class's saves folder and stores a
 * level 7 player who has killed three kinds of enemies. Tests that need a level go on through
 * Begin, tests of the start card through OpenCard, which enters the menu instead. The controllers
 * and the wallet are static, so the tests change and read their state directly.
 */
namespace Game.Tests;

public sealed class RaidTests : SavedGameTests
{
    public RaidTests()
    {
        game = Quellmark.Start(saves, seed: 1);
        KnownAmounts.Use();
        GameStorage.Save(new Account.Data { level = 7 });
        // Both numbers equal the account's level, so no reward for a new level is pending and no
        // popup about one can get in the way.
        GameStorage.Save(new XpChangedReactor.Data { level = 7, lastLevelUpClaimed = 7 });
        TutorialFlow.ForceMainComplete();
        // Raids use only kinds of enemies that the player has killed before.
        Account.GetStats().AddEnemyKills(EnemyType.Pistol, 5);
        Account.GetStats().AddEnemyKills(EnemyType.RollerRobot, 5);
        Account.GetStats().AddEnemyKills(EnemyType.Bat, 5);
        game.PassTime(0);
    }

    /// <summary>
    /// Starts a raid without the card, so no ticket is paid. The instance is generated before
    /// SaveData so that the saved raid contains it, and the level is entered last because it plays
    /// that instance.
    /// </summary>
    void Begin(bool boosted = false)
    {
        NewGamePreparation.PrepareNewGame(PlayType.RAID);
        RaidController.GenerateInstance(boosted);
        RaidController.SaveData();
        game.EnterLevel();
    }

    /// <summary>
    /// The position in this array is the difficulty index that IsDifficultyUnlocked and
    /// selectedDifficultyIndex use.
    /// </summary>
    static RaidController.Config.Difficulty[] Ladder => RaidController.GetConfig().difficulties;

    [Fact]
    public void DifficultiesAreOrderedFromEasyToHard()
    {
        Assert.Equal(["Recruit 1", "Recruit 2"], Ladder.Take(2).Select(static step => step.GetTitle()));
        // The index restarts at 0 in each type. GroupBy keeps the ladder's order, so a type with
        // two steps must have the indices 0 and 1 in that order.
        Assert.All(Ladder.GroupBy(static step => step.type),
            static tier => Assert.Equal(Enumerable.Range(0, tier.Count()), tier.Select(static step => step.index)));
        // Sorting must change nothing. Two neighbours with equal values would pass.
        Assert.Equal(Ladder.Select(static step => step.GetRecommendedCP()).Order(), Ladder.Select(static step => step.GetRecommendedCP()));
        // RollerRobot is missing although the constructor recorded kills of it: having been killed
        // is not enough to be allowed in a raid.
        Assert.Equal([EnemyType.Pistol, EnemyType.Bat], RaidController.GetAllowedEnemyTypes());
    }

    /// <summary>
    /// The first text is not JSON, the second has no difficulties, and the third has a difficulty
    /// but names stage 5000. The miniboss stages are unreadable in all three cases.
    /// </summary>
    [Theory]
    [InlineData("no table")]
    [InlineData("""{"difficulties": [], "stages": [108], "numStages": [3, 3]}""")]
    [InlineData("""{"difficulties": [{"enemyLevel": [1, 2]}], "stages": [5000], "numStages": [3, 3]}""")]
    public void InvalidRaidSettingsAreReplacedByTheDefaults(string raid)
    {
        var config = RaidController.Config.Parse(new() { raid = raid, miniboss_stages = "nothing" });
        // The running game's ladder gives the expected number of difficulties. With unreadable
        // miniboss stages, the normal stages serve for minibosses too.
        Assert.Equal((Ladder.Length, config.stages), (config.difficulties.Length, config.minibossStages));
    }

    [Fact]
    public void AWonRaidUnlocksTheNextDifficulty()
    {
        Begin();
        var level = SceneReferences.LevelController!;
        Assert.Same(SceneReferences.RaidController, level.gameMode);
        // The analytics context counts from 0, so the step titled "Recruit 1" appears as
        // Recruit_0.
        Assert.Equal(("hunt:Recruit_0", 3), (level.GetCurrentAnalyticsContext(), level.runData.totalStages));
        List<int> stages = [];
        for (var stage = 0; stage < 3; stage++)
        {
            Assert.True(game.Until(() => level.stageLoaded));
            stages.Add(level.currentStage!.GetID());
            // Minibosses are left out because their kinds come from MinibossLevels and not from
            // the allowed enemy types.
            Assert.All(level.currentStage.enemies.Where(static enemy => enemy.Get<Miniboss>() == null), static enemy =>
            {
                Assert.Contains(EnemySpot.ToBaseType(enemy.type), RaidController.GetAllowedEnemyTypes());
                Assert.InRange(enemy.level, Ladder[0].enemyLevel[0], Ladder[0].MaxLevel);
            });
            // Checked before each of the three completions, so only the last one can unlock the
            // next difficulty.
            Assert.False(RaidController.IsDifficultyUnlocked(1));
            SceneReferences.GameController!.QuickCompleteStageWithLoot();
            // Gives the game time to leave the finished stage. Otherwise stageLoaded could still
            // be true for it and its ID would be collected twice.
            game.Run(0.5f);
        }
        Assert.Equal(stages, RaidController.GetData().recentStages);
        Assert.Equal((true, false), (RaidController.IsDifficultyUnlocked(1), RaidController.IsDifficultyUnlocked(2)));
        // Slots without a chest have the quality UNSET. Single also proves that the raid gave
        // exactly one chest.
        Assert.Equal(Ladder[0].MaxLevel,
            Assert.Single(SceneReferences.ChestController!.data.ownedChests!, static chest => chest.quality != ChestQuality.UNSET).difficultyLevel);
    }

    /// <summary>Unlike a story level, a raid is resumed even in its first stage.</summary>
    [Fact]
    public void ARaidIsResumedAfterTheGameWasKilled()
    {
        Begin(boosted: true);
        var stage = SceneReferences.LevelController!.currentStage!.GetID();
        game.Kill();
        // With a different seed, the same stage can't simply come from repeating the same random
        // numbers; it has to come from the save.
        game = Quellmark.Start(saves, seed: 2);
        KnownAmounts.Use();
        // Loads the first scene instead of entering the menu, so that the game itself has to find
        // its way back into the raid.
        Scenes.Load(GameUtils.FirstSceneName);
        Assert.True(game.Until(static () => SceneReferences.LevelController is { stageLoaded: true }));
        Assert.Equal((stage, true), (SceneReferences.LevelController!.currentStage!.GetID(), RaidController.IsBonusLootActive()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ThePausedPlayerLearnsThatLeavingCostsThePaidTicket(bool boosted)
    {
        Begin(boosted);
        SceneReferences.UIDirector!.GetPanel<Gameplay>()!.OnPauseButton();
        Assert.Equal(boosted, SceneReferences.UIDirector.GetPanel<Pause>()!.price.Object.ActiveInTree);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0.5f, false)]
    public void AMinibossComesInTheLastStageIfTheAgentIsHealthy(float health, bool comes)
    {
        Begin();
        var level = SceneReferences.LevelController!;
        // Takes chance out of the test, so that only the player's health decides.
        RaidController.GetData().instance!.bossChanceSuccessful = true;
        // Stages count from 0, so 2 is the last of three.
        level.data.stageIndex = 2;
        SceneReferences.Player!.health = SceneReferences.Player.maxHealth * health;
        var stage = level.gameMode.GenerateNewStageId(2);
        // Health is full again before the checks. IsMinibossStage must still be false in the
        // second case, because the decision was made when the stage was chosen.
        SceneReferences.Player.health = SceneReferences.Player.maxHealth;
        Assert.Equal(comes, RaidController.GetConfig().minibossStages.Contains(stage));
        Assert.Equal(comes, level.IsMinibossStage());
    }

    [Fact]
    public void TheGameChoosesTheDifficultyUntilThePlayerDoes()
    {
        var data = RaidController.GetData();
        data.maxCompletedDifficultyIndex = 3;
        RaidController.CheckAutoSelectDifficulty();
        // Index 3 is already completed, yet the game picks 0: its choice doesn't simply follow the
        // player's completed difficulties.
        Assert.Equal(0, data.selectedDifficultyIndex);
        data.hasPlayerChangedDifficulty = true;
        data.selectedDifficultyIndex = 2;
        RaidController.CheckAutoSelectDifficulty();
        Assert.Equal(2, data.selectedDifficultyIndex);
        RaidController.GenerateInstance(boosted: false);
        Assert.Equal(Ladder[2], RaidController.GetPlayedDifficultyConfig());
    }

    /// <summary>
    /// The second trait comes exactly between levels 15 and 16. The other two rows each test one
    /// level with three or four traits.
    /// </summary>
    [Theory]
    [InlineData(15, 1)]
    [InlineData(16, 2)]
    [InlineData(54, 3)]
    [InlineData(121, 4)]
    public void MinibossesOfHigherLevelsHaveMoreTraits(int level, int traits)
    {
        var miniboss = RaidController.GenerateMinibossConfigForLevel(level, seed: 7);
        var again = RaidController.GenerateMinibossConfigForLevel(level, seed: 7);
        // Distinct makes a trait that was drawn twice count once, so such a miniboss would fall
        // short of the expected number.
        Assert.Equal((miniboss.type, miniboss.name, traits), (again.type, again.name, miniboss.affixes!.Distinct().Count()));
        Assert.Equal(miniboss.affixes, again.affixes);
        Assert.Contains(miniboss.type, MinibossLevels.GetKinds(level));
    }

    [Theory]
    [InlineData(false, ChestQuality.SILVER, ChestQuality.GREEN, ChestQuality.RED)]
    [InlineData(true, ChestQuality.GREEN, ChestQuality.RED, ChestQuality.PURPLE)]
    public void ABoostedRaidGivesBetterChests(bool boosted, params ChestQuality[] chests)
    {
        RaidController.GenerateInstance(boosted);
        // 300 draws make it very likely that each possible quality turns up. Order sorts by the
        // enum's values, so the rows above must list their chests in that order.
        Assert.Equal(chests, Enumerable.Range(0, 300)
            .Select(static _ => ChestController.GetNextChest(PlayType.RAID, isLastArea: false, bossStage: false)).Distinct().Order());
    }

    /// <summary>
    /// Sets the number of tickets rather than adding to it, so a test can call this again to begin
    /// with a new amount.
    /// </summary>
    RaidStartPopup OpenCard(int tickets)
    {
        game.EnterMenu();
        CurrencyWallet.SetRaidTickets(tickets);
        RaidStartPopup.Open();
        return SceneReferences.UIDirector!.GetPopup<RaidStartPopup>()!;
    }

    [Fact]
    public void ThePlayerSeesTheBestRewardOfARaidsChestAboveTheRaidsCard()
    {
        var card = OpenCard(tickets: 1);
        card.OnClickChest(0);
        Assert.True(SceneReferences.UIDirector!.GetPopup<ChestInfoPopup>()!.best.Row.Object.Active);
        Assert.True(card.IsVisible);
    }

    [Fact]
    public void ABoostedAutomaticRaidCostsTwoTickets()
    {
        var card = OpenCard(tickets: 1);
        card.toggleBooster.IsOn = card.toggleAuto.IsOn = true;
        card.OnStartButton();
        // The cost is 2 but the player has 1, so nothing is paid and the card waits in the queue
        // of popups.
        Assert.Equal((2, 1, true), (card.GetTicketCost(), CurrencyWallet.GetRaidTickets(), card.IsInQueue));
        card.OnCloseButton();
        // Closing the card drops both choices, which is why they are made again below.
        Assert.Equal(0, card.GetTicketCost());

        card = OpenCard(tickets: 2);
        card.toggleBooster.IsOn = card.toggleAuto.IsOn = true;
        card.OnStartButton();
        Assert.Equal((0, true), (CurrencyWallet.GetRaidTickets(), RaidController.IsBonusLootActive()));
    }

    [Fact]
    public void ThePlayerIsWarnedAboutAFullInventoryBeforePaying()
    {
        var card = OpenCard(tickets: 3);
        var inventory = ItemController.Instance!.inventory;
        // Events and saving are switched off for each added weapon; only the full inventory
        // matters here.
        while (!inventory.IsFull(ItemKind.WEAPONS))
            inventory.AddItemWeapon(LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.Crossbow, 1), raise: false, save: false);
        card.toggleBooster.IsOn = true;
        card.OnStartButton();
        Assert.Equal((3, false), (CurrencyWallet.GetRaidTickets(), card.IsInQueue));
        SceneReferences.UIDirector!.GetPopup<PopupInventoryFull>()!.OnIgnoreButton();
        // Ignoring the warning continues the start that it held back, and only now is the ticket
        // paid: 3 - 1 = 2.
        Assert.Equal((2, true), (CurrencyWallet.GetRaidTickets(), RaidController.IsBonusLootActive()));
    }

    /// <summary>An automatic raid gives its rewards without a fight.</summary>
    [Fact]
    public void AnAutomaticRaidCostsOneTicket()
    {
        var card = OpenCard(tickets: 1);
        var cash = CurrencyWallet.GetCash();
        card.toggleAuto.IsOn = true;
        card.OnStartButton();
        Assert.Equal((0, true), (CurrencyWallet.GetRaidTickets(), CurrencyWallet.GetCash() > cash));
        Assert.Single(SceneReferences.ChestController!.data.ownedChests!, static chest => chest.quality != ChestQuality.UNSET);
        Assert.True(SceneReferences.UIDirector!.IsPopupFirst<LootReceivedPopup>());
        // Winning the same difficulty in a fight would unlock the next one; an automatic raid does
        // not.
        Assert.False(RaidController.IsDifficultyUnlocked(1));
    }

    [Fact]
    public void AClickBesideTheLootOfAnAutomaticRaidLeavesNoChestBehind()
    {
        var card = OpenCard(tickets: 1);
        // AddChest returns false once no slot is free, so the raid's own chest finds all slots
        // taken.
        while (SceneReferences.ChestController!.AddChest(ChestQuality.SILVER, 1)) { }
        card.toggleAuto.IsOn = true;
        card.OnStartButton();
        var found = SceneReferences.UIDirector!.GetPopup<LootReceivedPopup>()!;
        Assert.True(game.Until(() => found.buttonNext.IsUsable));
        game.Run(1);
        // Presses and releases near the corner of the screen, away from the loot and its button.
        // The popup must stay open until the button is tapped.
        foreach (var phase in (PointerPhase[])[PointerPhase.Down, PointerPhase.Up]) game.Point(phase, new(5, 5));
        game.Run(1);
        Assert.True(found.IsVisible);
        game.Tap(found.buttonNext);
        game.Run(1);
        Assert.False(found.IsVisible);
    }
}
