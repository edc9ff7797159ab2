/*
 * Checks how calls are generated, replaced, played, rewarded and restored from the saves. The
 * constructor starts a game at the unlock level, and entering the menu fills the list that Calls
 * reads. Answer selects a call and enters its level; winning the last stage marks the call as
 * completed and leads to the prize wheel. Restart starts a new game on the same saves, to show
 * what was stored. The later tests ask the generators directly for combat power, prizes and level
 * offsets.
 */
using OperationData = Game.OperationController.OperationData;

namespace Game.Tests;

/// <summary>Tests the operations. The player sees them under the name "calls".</summary>
public sealed class OperationTests : SavedGameTests
{
    const int Hour = 3600, UnlockLevel = 5;

    public OperationTests()
    {
        game = Quellmark.Start(saves, seed: 1);
        KnownAmounts.Use();
        GameStorage.Save(new Account.Data { level = UnlockLevel });
        TutorialFlow.ForceMainComplete();
        game.PassTime(0);
    }

    static OperationData[] Calls => OperationController.GetAvailableOperations();

    void Restart()
    {
        game.Kill();
        // The seed changes, so that calls which return after a restart come from the saves and not
        // from repeated random numbers.
        game = Quellmark.Start(saves, seed: 2);
        KnownAmounts.Use();
        game.PassTime(0);
    }

    void Answer(OperationData call)
    {
        // The call must be selected before the level is entered, because the level plays the
        // selected call. The id must not be null here.
        NewGamePreparation.PrepareNewGame(PlayType.OPERATION);
        OperationController.SelectOperation(call.id!);
        OperationController.SaveData();
        game.EnterLevel();
    }

    [Fact]
    public void FourNewCallsComeEveryFewHours()
    {
        game.EnterMenu();
        // There is one call for each difficulty, in the order of the enum. Negative values do not
        // stand for a call and are left out.
        Assert.Equal(Enum.GetValues<OperationDifficulty>().Where(static difficulty => difficulty >= 0), Calls.Select(static call => call.difficulty));
        Assert.All(Calls, static call =>
        {
            Assert.True(call is { stages.Length: 3, enemyLevel: >= 3, worldType: WorldType.CITY, completed: false } && call.GetRecommendedCP() > 0,
                call.title);
            // The prizes are later added to the call's received rewards, so a wheel may offer just
            // the kinds that these can hold.
            Assert.All(call.allGambleRewards!,
                static prize => Assert.True(OperationController.OperationRewards.CanHold(prize.reward), prize.reward.ToString()));
            Assert.InRange(call.allGambleRewards!.Length, 4, 6);
        });
        Assert.True(OperationController.HasNewOperations());
        OperationController.SetNewOperationsSeen();

        var first = Calls.Select(static call => call.id).ToList();
        // After nine hours the calls must still be the same. The eleven hours further down bring
        // the total to twenty, and by then all four must be replaced.
        game.PassTime(9 * Hour);
        OperationController.CheckGenerateNewOperations();
        Assert.Equal(first, Calls.Select(static call => call.id));
        Restart();
        game.EnterMenu();
        // An intersection as large as the first list means that each call has survived the
        // restart. The mark that they were seen must be restored too.
        Assert.Equal((first.Count, false), (Calls.Select(static call => call.id).Intersect(first).Count(), OperationController.HasNewOperations()));
        game.PassTime(11 * Hour);
        OperationController.CheckGenerateNewOperations();
        Assert.True(OperationController.HasNewOperations());
        Assert.DoesNotContain(Calls, call => first.Contains(call.id));
        Assert.InRange(OperationController.GetSecondsTillNextReset(), 8 * Hour, 10 * Hour);

        // The computer's clock is set back.
        game.PassTime(-100 * Hour);
        OperationController.CheckGenerateNewOperations();
        // The last reset now lies about a hundred hours in the future. The wait must start again
        // at no more than ten hours, or the player would get no new calls for days.
        Assert.InRange(OperationController.GetSecondsTillNextReset(), 9 * Hour, 10 * Hour);
    }

    [Fact]
    public void ACallIsNotReplacedWhileThePlayerReadsIt()
    {
        game.EnterMenu();
        var director = SceneReferences.UIDirector!;
        director.GetPanel<MenuViewer>()!.EnterView<MenuViewOperations>(animated: false);
        var view = director.GetInChildren<MenuViewOperations>()!;
        var first = view.operationCells[0].exData.id;
        view.OnOperationCellClicked(view.operationCells[0]);
        game.PassTime(25 * Hour);
        // The calls are out of date by now, but the open popup holds the change back. Closing it
        // below lets the new calls in.
        view.CheckCalls();
        var popup = director.GetPopup<PopupOperationSelected>()!;
        Assert.Equal((first, Calls[0].id), (popup.exCell.exData.id, Calls[0].id));
        var dot = director.GetPanel<MenuViewer>()!.tileLayout.GetTile(view.Tile)!.GetInChildren<NotificationBubble>()!;
        // Switched on by hand, so that the last check on it can see it go out when the new calls
        // appear on the open page.
        dot.visual.Object.Active = true;
        popup.OnCloseButton();
        Assert.NotEqual(first, view.operationCells[0].exData.id);
        Assert.False(dot.visual.Object.Active);

        // New calls muffle the music until the player leaves the page.
        game.Run(1.5f);
        Assert.True(GameMixer.Master.Get(GameMixer.MenuMusicCutoff) < Mixer.OpenCutoff);
        director.GetPanel<MenuViewer>()!.EnterView<MenuViewStartGame>(animated: false);
        // The run must outlast the fade, because the next check expects the exact open value.
        game.Run(1.5f);
        Assert.Equal(Mixer.OpenCutoff, GameMixer.Master.Get(GameMixer.MenuMusicCutoff));
    }

    [Fact]
    public void CallsAppearAtLevelFiveEvenIfSavedCallsAreDamaged()
    {
        GameStorage.Save(new Account.Data { level = UnlockLevel - 1 });
        game.EnterMenu();
        Assert.Empty(Calls);
        Restart();
        GameStorage.Save(new Account.Data { level = UnlockLevel });
        // The saved call has an id but neither stages nor prizes. The menu must cope with it and
        // still end up with a full list of four.
        GameStorage.Save(new OperationController.Data { activeOperations = [new() { id = "without stages and prizes" }], lastResetTimestamp = 1000 });
        game.EnterMenu();
        Assert.Equal(4, Calls.Length);
    }

    [Fact]
    public void CallsInEveryWorldHaveARecommendedCombatPower()
    {
        // A world that is added to the enum without a combat power of its own would fail here.
        foreach (var world in Enum.GetValues<WorldType>().Where(static world => world != WorldType.UNDEFINED))
            Assert.True(new OperationData { worldType = world, enemyLevel = 10 }.GetRecommendedCP() > 0, $"{world}");
    }

    [Fact]
    public void AWonCallStaysCompleted()
    {
        game.EnterMenu();
        Answer(Calls[1]);
        var level = SceneReferences.LevelController!;
        Assert.Same(SceneReferences.OperationController, level.gameMode);
        Assert.Equal("operation:1", level.GetCurrentAnalyticsContext());
        for (var stage = 0; stage < 3; stage++)
        {
            Assert.True(game.Until(() => level.stageLoaded));
            Assert.Equal(Calls[1].stages![stage], level.currentStage!.GetID());
            Assert.Equal(7, level.currentStage.enemies.Count);
            // Checked before each stage is finished, the third included, so the call must not
            // count as completed too early.
            Assert.False(Calls[1].completed);
            SceneReferences.GameController!.QuickCompleteStageWithLoot();
            game.Run(0.5f);
        }
        Restart();
        game.EnterMenu();
        // This is read after a restart, so the mark comes from the saves, and it must not spread
        // to the other calls.
        Assert.Equal([false, true, false, false], Calls.Select(static call => call.completed));

        var cash = Calls[1].receivedRewards.currencies.cash;
        // Two equal prizes must add up and not replace each other: 100 twice gives 200 more.
        for (var i = 0; i < 2; i++) OperationController.AddClaimedGambleToActive(new() { reward = new() { type = LootType.CASH, amount = 100 } });
        Assert.Equal(cash + 200, Calls[1].receivedRewards.currencies.cash);

        // This prize comes from a prize wheel in the tower, so the call's rewards stay the same.
        OperationController.WinPrize([new() { reward = new() { type = LootType.CASH, amount = 100 }, weight = 1 }]);
        Assert.Equal(cash + 200, Calls[1].receivedRewards.currencies.cash);
    }

    [Fact]
    public void TheWheelGivesASecondPrizeForGems()
    {
        game.EnterMenu();
        // Each prize has its own scrap type, so the wallet shows which ones were won. The first
        // has a weight of a million against 1 for each of the others, so it would almost surely
        // win twice if the second spin did not leave it out.
        var prizes = Enumerable.Range(1, 5).Select(static i => new OperationController.GambleReward
        {
            reward = new() { type = LootType.WEAPON_SCRAP, scrapType = (WeaponCategory)i, amount = 10 * i }, weight = i == 1 ? 1_000_000 : 1,
        }).ToArray();
        Calls[0].allGambleRewards = prizes;
        Answer(Calls[0]);
        // The call has three stages, so index 2 is the last one and ending it wins the call.
        SceneReferences.LevelController!.data.stageIndex = 2;
        // The player ends the call in the pause menu, and also gets the loot that still lies far away.
        var loot = new LootList();
        loot.AddTools(1);
        SceneReferences.DropController!.DropAll(loot, SceneReferences.Player!.Object.Position + new Vector3(0, 0, 9));
        var screens = SceneReferences.UIDirector!;
        screens.GetPanel<Gameplay>()!.OnPauseButton();
        screens.GetPanel<Pause>()!.OnCompleteButton();
        // The condition below fills this variable while it waits. It stays null until the win
        // screen shows its part for operations, and the wait ends when the spin button has its
        // full size.
        GameWinInternalOperations? won = null;
        Assert.True(game.Until(() => (won = screens.GetPanel<GameWin>()
            is { IsVisible: true, activeInternal: GameWinInternalOperations shown } ? shown : null)
            ?.buttonSpin.Object is { Active: true, LocalScale.X: 1 }));
        Assert.Contains(won!.loot.lootCurrencies.cells, static cell => cell.GetData().type == LootType.TOOLS);
        int[] Scrap() => [.. prizes.Select(static prize => CurrencyWallet.Get(prize.reward.scrapType))];
        // The prize is already in the wallet before the button is tapped. The spin just shows it,
        // so the amounts must be the same after the wheel has turned.
        var first = Scrap();
        Assert.Single(first, static amount => amount > 0);
        Assert.Equal(first, prizes.Select(static prize => Calls[0].receivedRewards.currencies.Get(prize.reward.scrapType)));

        game.Tap(won.buttonSpin);
        Assert.False(won.buttonSpin.Object.Active);
        Assert.True(game.Until(() => won.spinAgain.buttonGems.Object is { ActiveInTree: true, LocalScale.X: 1 }));
        Assert.Equal(first, Scrap());
        CurrencyWallet.SetGems(OperationController.GetSpinAgainGemPrice());
        // Without this pause, the tap could be taken for the second half of a double press.
        game.Run(DoublePress.Seconds);
        game.Tap(won.spinAgain.buttonGems);
        // The second prize is also paid at the tap, and the gems, set to exactly the price, are
        // used up. Two scrap types above zero prove that the prizes differ.
        Assert.Equal((2, 0), (Scrap().Count(static amount => amount > 0), CurrencyWallet.GetGems()));
        // The counters wait until the wheel stands still.
        var counters = SceneReferences.UIDirector!.GetHeader<HeaderCurrency>()!;
        CurrencyWallet.SetCash(777);
        // The event would normally update the counters at once. They must hold their old values,
        // because a new number would give away the prize while the wheel still turns.
        CurrencyWallet.Save(raiseEvent: true);
        Assert.NotEqual(777, counters.cashText.Value);
        Assert.True(game.Until(() => won.buttonNext.Object is { Active: true, LocalScale.X: 1 }));
        Assert.Equal(777, counters.cashText.Value);
        game.Tap(won.buttonNext);
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName)));
        Assert.True(Calls[0].completed);
    }

    [Fact]
    public void ACallThatThePlayerLeavesIsNotCompleted()
    {
        game.EnterMenu();
        Answer(Calls[0]);
        SceneReferences.GameController!.FastSkipStage();
        // One finished stage out of three must not complete the call when the player leaves.
        Assert.True(game.Until(() => SceneReferences.LevelController is { stageLoaded: true, data.stageIndex: 1 }));
        SceneReferences.GameController!.AbandonWorld();
        Assert.False(Calls[0].completed);
    }

    [Theory]
    [InlineData(4, 1)]
    [InlineData(5, 1.05f)]
    [InlineData(6, 1.15f)]
    [InlineData(7, 1.3f)]
    public void CallsWithMoreStagesRecommendMoreCombatPower(int stages, float factor)
    {
        // A call with one stage gives the base, and four stages must give the same. If the base
        // were 200, five stages would give 210 and seven would give 260.
        OperationData call = new() { enemyLevel = 5, stages = [3] };
        Assert.Equal((int)MathF.Round(call.GetRecommendedCP() * factor), (call with { stages = new int[stages] }).GetRecommendedCP());
    }

    [Fact]
    public void AWheelHasOneWeaponThatIsRarerThanUsual()
    {
        game.EnterMenu();
        // A rareRewardWeaponChance of 1 makes the rare weapon certain, so the test does not depend
        // on luck. Equal limits for min and max do the same for the cash, gem and tag amounts.
        GambleRewardData wheel = new()
        {
            chestQuality = ChestQuality.SILVER, cashMultiplier = new() { min = 1, max = 1 }, gemCount = new() { min = 14, max = 14 },
            agentTagMultiplier = new() { min = 1, max = 1 }, rareRewardWeaponChance = 1,
            highestAverageRarityForLevel = [new() { rarity = Rarity.COMMON, amount = 0 }, new() { rarity = Rarity.UNCOMMON, amount = 10 },
                new() { rarity = Rarity.RARE, amount = 30 }],
            rareRewardWeights = [new() { level = 1, value = 10 }, new() { level = 20, value = 30 }],
        };
        // Here amount is the enemy level from which a rarity applies: level 5 is still below 10
        // and gives COMMON, 10 gives UNCOMMON, and 99 stays at the last entry.
        Assert.Equal([Rarity.COMMON, Rarity.UNCOMMON, Rarity.RARE], new[] { 5, 10, 99 }.Select(wheel.GetHighestAverageRarityForLevel));
        var prizes = GameUtils.GenerateGambleRewards(wheel, slots: 6, enemyLevel: 12, nonCurrencies: 1, averageWeight: 50, []);
        // The rare prize comes first. Its weight is taken from the last entry that level 12 has
        // reached, so it is 10; a value between the entries would be about 21.6.
        Assert.Equal((6, 10), (prizes.Count, prizes[0].weight));
        Assert.Equal(Rarity.EXCEPTIONAL, prizes[0].reward.weapon!.rarity);
        // Amounts are brought to round numbers: 14 gems become 10, and cash is a multiple of 50.
        Assert.All(prizes.Where(static prize => prize.reward.type == LootType.GEMS), static prize => Assert.Equal(10, prize.reward.amount));
        Assert.All(prizes.Where(static prize => prize.reward.type == LootType.CASH), static prize => Assert.Equal(0, prize.reward.amount % 50));
        Assert.Equal(Rarity.EXCEPTIONAL, GameUtils.GetHighestGambleRarity([.. prizes]));
    }

    [Fact]
    public void ShardsAreForAnAgentThatIsNotHiredYet()
    {
        game.EnterMenu();
        GambleRewardData wheel = new() { chestQuality = ChestQuality.SILVER,
            agentShards = [new() { id = AgentId.COWBOY, weight = 1, amount = new() { min = 2, max = 3 } }] };
        // The slots are filled at random, so twenty wheels are made to give each possible agent a
        // fair chance to appear. Distinct and Order make the result independent of the draw order.
        AgentId[] Offered() => [.. Enumerable.Range(0, 20)
            .SelectMany(_ => GameUtils.GenerateGambleRewards(wheel, slots: 3, enemyLevel: 12, nonCurrencies: 0, averageWeight: 50, []))
            .Where(static prize => prize.reward.type == LootType.AGENT_SHARDS).Select(static prize => prize.reward.agentId).Distinct().Order()];
        void Hire(AgentId agent) => ItemController.Instance!.inventory.UnlockAgent(agent, raise: false, isNew: false);

        Assert.Equal([AgentId.COWBOY], Offered());
        Hire(AgentId.COWBOY);
        // When the wheel's own agent is already hired, the shards go to the reward agents who are
        // still missing. With those hired too, the wheel offers no shards.
        Assert.Equal([AgentId.SCIENTIST, AgentId.WINTER], Offered());
        foreach (var agent in AgentUtils.rewardAgents) Hire(agent);
        Assert.Empty(Offered());
    }

    [Fact]
    public void TheOffsetOfEnemyLevelsIsZeroOutsideTheTable()
    {
        Corvane.gameConfig.operations_gen_scaling_offsets = """[{"lvl": 15, "offset": -3}, {"lvl": 25, "offset": -5}]""";
        var config = OperationController.Config.Parse(Corvane.gameConfig);
        // Between two entries the offset follows a straight line: level 20 is halfway from 15 to
        // 25, so it gets -4, halfway from -3 to -5. Levels 14 and 26 lie just outside and get 0,
        // not the nearest entry.
        Assert.Equal([0, -3, -4, -5, 0], new[] { 14, 15, 20, 25, 26 }.Select(config.GetLevelOffset));
    }
}
