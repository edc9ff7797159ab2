/*
 * Tests the episodes, which follow when the worlds are completed. The constructor marks each world
 * as completed and selects the last one, so the campaign continues in the episodes without any
 * level being played. One test steps through the episode levels and back, and the other wins or
 * abandons a real level and then reads the progress.
 */
namespace Game.Tests;

public sealed class EpisodeTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public EpisodeTests()
    {
        foreach (var world in WorldController.GetConfig().worlds) WorldController.GetWorldProgress(world.type).completed = true;
        WorldController.GetData().selectedWorld = WorldController.GetConfig().worlds[^1].type;
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void EachVictoryLeadsToTheNextLevelUntilTheStoryEnds()
    {
        var levels = EpisodeController.GetConfig().episodes.Sum(static episode => episode.areas.Sum(static area => area.levels.Length));
        for (var level = 1; level <= levels; level++)
        {
            // Episode levels are counted on from the world levels: after 50 world levels, the
            // first one would have index 51. The check comes before the increment, so the campaign
            // must still be open in its last level.
            Assert.Equal((WorldController.GetTotalLevelCount() + level, false),
                (CampaignProgress.GetGlobalLevelIndex(), CampaignProgress.IsCampaignCompleted()));
            EpisodeController.IncrementLevel();
        }
        Assert.True(CampaignProgress.IsCampaignCompleted());
        // When the campaign is over, the player stays in the last area.
        Assert.NotEmpty(CampaignProgress.GetCurrentAreaConfig().levels);

        // These are two steps more than there are levels, so the progress must stop at the very
        // first level instead of going below zero.
        for (var level = 0; level < levels + 2; level++) EpisodeController.DecrementLevel();
        Assert.Equal((0, 0, 0), (EpisodeController.GetData().episode, EpisodeController.GetData().area, EpisodeController.GetData().level));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyAWonLevelCounts(bool isWon)
    {
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        game.EnterLevel();
        var level = SceneReferences.LevelController!;
        Assert.IsType<EpisodeController>(level.gameMode);
        Assert.Equal("episode_0:1_1", level.GetCurrentAnalyticsContext());
        var stage = level.data.currentStageId;
        // The stage is noted as completed by hand. A victory must keep this note, while an
        // abandoned level must discard it.
        EpisodeController.AddToCompletedStages(stage);
        if (isWon) level.LevelCompleted(raiseCompletedEvent: true);
        else level.AbandoningChallenge();
        Assert.Equal(isWon ? PassController.GetXpGainForPlayType(PlayType.STORY) : 0, PassController.GetCurrentXP());
        // Empty the cache, so that GetData() reads the progress from the save.
        if (isWon) EpisodeController.Clear();
        var episodes = EpisodeController.GetData();
        Assert.Equal((isWon ? 1 : 0, isWon), (episodes.level, episodes.completedStages!.Contains(stage)));
        Assert.Empty(episodes.playthroughStages!);
    }
}
