/*
 * Turns a won stage or level into experience and records in the player's statistics.
 * AccountOfScene connects the two handlers to the events of the scene's LevelController.
 * OnLevelCompleted finds the enemy level and stage count for the play type, grants the experience,
 * and ends by running OnStageCompleted, which saves the statistics after both records are made.
 */
namespace Game;

// Winning levels gives experience.
public static partial class Account
{
    public static void GainXpForLevel(int enemyLevel, PlayType playType, OperationDifficulty difficulty, int stageCount)
    {
        var xp = GetXpForLevel(enemyLevel, playType, difficulty, stageCount);
        AnalyticsEvents.SendEvent_resource_movement_experience(xp,
            SceneReferences.LevelController?.GetCurrentAnalyticsContext() ?? $"{playType}:{enemyLevel}");
        GainXP(xp);
    }

    internal static void OnLevelCompleted()
    {
        var (level, playType) = (SceneReferences.LevelController!, GameController.GetData().playType);
        // The default value is never read for its difficulty, because other play types count as
        // EASY below.
        var operation = playType == PlayType.OPERATION ? OperationController.GetCurrentOperation() : default;
        // Each play type keeps its level elsewhere. An expedition counts as enemy level 1 with one
        // stage, whatever was fought.
        var (enemyLevel, stages) = playType switch
        {
            PlayType.OPERATION => (operation.enemyLevel, operation.stages?.Length ?? 0),
            PlayType.EXPEDITION => (1, 1),
            PlayType.RAID => (level.GetEnemyLevelForCurrentStage(), level.runData.totalStages),
            _ => (level.runData.GetStoryEnemyLevel(), level.runData.totalStages),
        };
        GetStats().RecordMaxClearedEnemyLevel(enemyLevel, playType);
        GainXpForLevel(enemyLevel, playType, playType == PlayType.OPERATION ? operation.difficulty : OperationDifficulty.EASY, stages);
        SaveData();
        OnStageCompleted();
    }

    internal static void OnStageCompleted()
    {
        // Without a current stage only the record is skipped. The statistics are saved all the
        // same.
        if (SceneReferences.LevelController?.currentStage is { } stage)
            GetStats().RecordMaxNonSkulledClearedEnemyLevel(stage.GetMaxNonSkulledKilledEnemyLevel(), GameController.GetData().playType);
        SaveStats();
    }
}

/// <summary>
/// Updates the account when the player wins a stage or a level in this scene: gives experience, and records the enemies' level.
/// </summary>
public sealed class AccountOfScene : Component
{
    protected override void Created()
    {
        Account.Init();
        if (SceneReferences.LevelController is not { } level) return;
        // The tutorial gives no experience.
        if (!TutorialFlow.IsInTutorialLevel()) level.OnLevelCompleted += Account.OnLevelCompleted;
        // Connected in the tutorial too, so stages there are still recorded.
        level.OnStageCompleted += Account.OnStageCompleted;
    }
}
