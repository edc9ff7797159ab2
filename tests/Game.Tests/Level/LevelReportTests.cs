/*
 * Plays levels and checks the events that are reported about them. CorvaneEvents and Marrowind
 * each keep a list of the events sent to them, and the tests look in these lists by name after
 * they have won, lost or left a level through its LevelController. The order of the calls matters,
 * because some values describe the state before the victory.
 */
namespace Game.Tests;

public sealed class LevelReportTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    static LevelController Level => SceneReferences.LevelController!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The query is lazy, so each use reads the events that exist at that moment, in the order in
    /// which they were sent.
    /// </summary>
    static IEnumerable<string> Heard => CorvaneEvents.Events.Select(static happened => happened.Name)
        .Where(static name => name.StartsWith("level_", StringComparison.Ordinal) || name.StartsWith("chunk_", StringComparison.Ordinal));

    [Fact]
    public void EachStepOfALevelIsReportedOnce()
    {
        game.Until(static () => RuntimeInfoManager.initialized);
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        game.EnterLevel();
        var first = Level.currentStage!;
        var weapon = SceneReferences.Player!.weapons[0].weapon!;
        // The damage is high enough for one hit. The owner and the weapon data are given so that
        // the kill is credited to the weapon in the loadout.
        first.enemies[0].Hit(new() { damage = 1000000, isLethal = true, weaponData = weapon.GetWeaponData(), owner = SceneReferences.Player });
        Assert.Equal((weapon.weaponID, 1), (Level.data.tracking.loadout![0].weaponId, Level.data.tracking.loadout[0].enemiesKilled));

        first.FinishStage();
        Assert.True(game.Until(() => Level.stageLoaded && Level.currentStage != first, within: 10));
        Level.AbandoningChallenge();
        // The first stage is completed and the second is abandoned, so there are two starts, one
        // completion and one failure.
        Assert.Equal(["level_started", "chunk_started", "level_start_info", "chunk_completed", "chunk_started", "chunk_failed", "level_failed",
            "level_finish_info"], Heard);
        // Here 0 marks the abandoned level; the raid below, which is won, reports 2.
        Assert.Equal(0, CorvaneEvents.Events.Last(static happened => happened.Name == "level_finish_info").Value3);
        Assert.Equal(["level_start", "stage_complete", "stage_start", "stage_fail", "level_fail", "finish_playthrough"],
            Marrowind.Events.Select(static happened => happened.Name).Where(static name => name != "ping")
            .SkipWhile(static name => name != "level_start"));
    }

    [Fact]
    public void ANewPlayersFirstLevelIsReportedWithThePowerOfTheFirstWeapon()
    {
        game.EnterLevel(isTutorial: true);
        // Without this check, two zeros would pass as equal in the next line.
        Assert.NotEqual(0, Level.data.tracking.playerCP);
        Assert.Equal(GameUtils.GetCombatPower(), Level.data.tracking.playerCP);
    }

    [Fact]
    public void SeasonPointsAreReportedUnderTheNameOfTheWonLevel()
    {
        Corvane.gameConfig.iap_testing_enable_all_offers = 1;       // opens the season pass, too
        game.EnterLevel();
        // The name must be read before the victory, because LevelCompleted moves the campaign on
        // to the next level. The NotEqual below proves that it did, so the event can't have taken
        // its source from the progress after the victory.
        var won = CampaignProgress.GetAnalyticsContext();
        Level.data.stageIndex = Level.runData.totalStages;
        Level.LevelCompleted(raiseCompletedEvent: true);
        Assert.NotEqual(won, CampaignProgress.GetAnalyticsContext());
        Assert.EndsWith($"\"source\":\"{won}\"}}", CorvaneEvents.Events.Last(static sent => sent.Extra.Contains("pass points")).Extra);
    }

    [Fact]
    public void ARaidsDifficultyIsReported()
    {
        game.Until(static () => RuntimeInfoManager.initialized);
        NewGamePreparation.PrepareNewGame(PlayType.RAID);
        RaidController.GenerateInstance(boosted: false);
        game.EnterLevel();
        Level.LevelCompleted(raiseCompletedEvent: true);
        // The reported difficulty counts from 1 and the selected index from 0, so index 0 is
        // reported as 1.
        Assert.Equal(RaidController.GetSelectedDifficultyIndex() + 1,
            Assert.Single(Marrowind.Events, static happened => happened.Name == "raid_completed").Stage);
        var report = CorvaneEvents.Events.Last(static happened => happened.Name == "level_finish_info");
        Assert.Equal((RaidController.GetSelectedDifficultyConfig().GetRecommendedCP(), 2, "manual"), (report.Value2, report.Value3, report.Tag1));
    }
}
