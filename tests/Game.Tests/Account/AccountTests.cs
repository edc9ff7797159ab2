/*
 * Tests the player's account: experience, levels and what a won level records. One test works on
 * Account alone, one checks a table of amounts, and the last plays a level through PlayerGame and
 * reads the kills, experience and chest it leaves behind. The ItemsGame made for each test is
 * there before the test body runs and is disposed after it.
 */
namespace Game.Tests;

public sealed class AccountTests : IDisposable
{
    readonly ItemsGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ExperienceRaisesTheLevelAndUnlocksFeatures()
    {
        Assert.False(Account.IsWorkshopUnlocked());
        // Levels 2, 3 and 4 cost 500, 1000 and 1500, and the 7 left over count towards level 5.
        Account.GainXP(500 + 1000 + 1500 + 7);
        Assert.Equal((4, 7, true, false), (Account.GetLevel(), Account.GetCurrentXP(), Account.IsWorkshopUnlocked(), Account.IsOperationsUnlocked()));
        Account.SaveData();
        Account.Clear();
        Assert.Equal((4, 7), (Account.GetLevel(), Account.GetCurrentXP()));
        // Half of the largest long leaves room for adding to it without overflow; level 30 is the
        // last, and the surplus is dropped.
        Account.GainXP(long.MaxValue / 2);
        Assert.Equal((30, 0), (Account.GetLevel(), Account.GetCurrentXP()));
        Assert.Equal((true, 0, 0), (Account.GetRewardForLevel(2).cash > 0, Account.GetRewardForLevel(1).cash, Account.GetRewardForLevel(99).cash));
    }

    [Theory]
    [InlineData(PlayType.STORY, 1250)]
    [InlineData(PlayType.RAID, 250)]
    [InlineData(PlayType.OPERATION, 1000)]
    [InlineData(PlayType.EXPEDITION, 0)]
    public void AWonLevelBringsExperience(PlayType playType, int xp) =>
        Assert.Equal(xp, Account.GetXpForLevel(10, playType, OperationDifficulty.MEDIUM, 5));

    [Fact]
    public void AWonLevelIsRecordedAndBringsAChest()
    {
        TutorialFlow.ForceMainComplete();
        using var level = new PlayerGame();
        TutorialFlow.ForceMainComplete();
        level.Enter();
        var controller = SceneReferences.LevelController!;
        // Stages count from 0, so this is the last one, and finishing it wins the level.
        controller.data.stageIndex = controller.runData.totalStages - 1;
        var fallen = level.Stage.enemies[0];
        fallen.LostAllHealth();
        level.Stage.FinishStage();
        level.Run(0.1f);
        Assert.Equal(1, GameStorage.LoadOrNew<Account.Stats>().enemyKills!.Single(kill => kill.type == EnemySpot.ToBaseType(fallen.type)).amount);
        var enemyLevel = controller.runData.GetStoryEnemyLevel();
        Assert.Equal(Account.GetXpForLevel(enemyLevel, PlayType.STORY, OperationDifficulty.EASY, controller.runData.totalStages),
            Account.GetCurrentXP());
        Assert.Equal(enemyLevel, Account.GetMaxClearedEnemyLevel());
        Assert.Equal(ChestQuality.SILVER, SceneReferences.ChestController!.data.ownedChests!.Single().quality);
    }
}
