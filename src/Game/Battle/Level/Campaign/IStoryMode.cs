/*
 * Answers a battle's questions for worlds and episodes alike, so that a controller mainly supplies
 * its area, its level and its choice of stages. Enemy, stage and miniboss settings are looked up
 * in Area by Level, while titles and level numbers come from CampaignProgress. The answers are
 * default implementations of IGameMode, so callers reach them through the interface and not
 * through a controller's own type. Area and Level follow the live progress, whereas GetWonTitle
 * and Describe use the indexes kept in the run.
 */
namespace Game;

/// <summary>What the levels of worlds and of episodes have in common.</summary>
public interface IStoryMode : IGameMode
{
    const int FirstEpisode = 100;

    /// <summary>The player's present area.</summary>
    EpisodeController.AreaConfig Area { get; }

    /// <summary>The present level's index in its area.</summary>
    int Level { get; }

    MinibossConfig? IGameMode.GetMinibossConfig() => ShouldStageHaveMiniboss() ? Area.miniboss : null;

    /// <summary>
    /// Without a LevelController, the comparison with true gives false, and GetMinibossConfig then
    /// returns null.
    /// </summary>
    bool IGameMode.ShouldStageHaveMiniboss() => SceneReferences.LevelController?.IsLastStage() == true && Area.IsBossLevel(Level);

    WorldType IGameMode.GetWorldType() => Area.type;

    int IGameMode.GetNumStages() => Area.GetStageCount(Level);

    float IGameMode.GetDensity(int stageIndex) => Area.GetDensity(Level, stageIndex);

    EnemyCount IGameMode.GetEnemyCount(int stageIndex) => Area.GetEnemyCount(Level, stageIndex);

    int IGameMode.GetEnemyLevel(int stageIndex) => Area.GetEnemyLevel(Level, stageIndex);

    bool IGameMode.IsEnemyTypeAllowed(EnemyType type) => Area.GetEnemyTypes(Level).Contains(type);

    float IGameMode.GetEliteChance(int stageIndex) => Area.GetEliteChance(Level, stageIndex);

    int IGameMode.GetEliteLevelAdd(int stageIndex) => Area.GetEliteLevelAdd(Level);

    string IGameMode.GetTitle() => CampaignProgress.GetLevelName();

    // After a victory, the next level is already the current one. So the name of the won level comes from the data of the run.
    string IGameMode.GetWonTitle(LevelController.RunData run) => run.bossStage
        ? LocalizedUIText.GetString("boss_fight_no_excl")
        : CampaignProgress.GetLevelName(run.areaIndex, run.levelIndex);

    /// <summary>A boss level has only one stage, so the header shows no row of stages.</summary>
    bool IGameMode.CountsStages => !CampaignProgress.IsBossLevel();

    Template? IGameMode.GetEndScreen(bool isWon) => isWon ? GameWinInternalRegular.Template : GameLoseInternalRegular.Template;

    bool IGameMode.PaysOnTheWay => true;

    int? IGameMode.GetChestLevel(LevelController.RunData run) => run.GetStoryEnemyLevel();

    string IGameMode.GetAnalyticsContext() => CampaignProgress.GetAnalyticsContext();

    int IGameMode.GetNumber() => CampaignProgress.GetGlobalLevelIndex();

    void IGameMode.Describe(ref LevelController.TrackingData report, LevelController.RunData run)
    {
        // The episode with index 2 is reported as 102, a world by its enum value.
        report.worldID = CampaignProgress.AreEpisodesActive() ? FirstEpisode + run.episodeIndex : (int)run.worldType;
        (report.challengeID, report.levelIndex) = (run.areaIndex, run.levelIndex);
        // A run without an area config reports 0.
        report.recommendedCP = run.GetAreaConfig()?.GetRecommendedCP(run.levelIndex) ?? 0;
    }

    /// <summary>
    /// Stage indexes count from 0 but are reported from 1. Index 0 also reports the start of the
    /// level; later stages return before that.
    /// </summary>
    void IGameMode.ReportStageStart(int stageIndex)
    {
        Marrowind.StageStart(GetNumber(), stageIndex + 1);
        if (stageIndex > 0) return;
        Marrowind.LevelStart(GetNumber());
        Corvane.trackLevelStarted(GetAnalyticsContext(), GetNumber());
    }

    void IGameMode.ReportStageWon(int stageIndex, string place) => Marrowind.StageComplete(GetNumber(), stageIndex + 1, place);

    void IGameMode.ReportWon(string place)
    {
        Marrowind.LevelComplete(GetNumber(), place);
        Corvane.trackLevelCompleted(GetAnalyticsContext(), GetNumber(), 0);
    }

    /// <summary>
    /// A defeat is reported for both the stage and the level; losing at index 2 is sent as stage 3.
    /// </summary>
    void IGameMode.ReportLost(int stageIndex, string place)
    {
        Marrowind.StageFail(GetNumber(), stageIndex + 1, place);
        Corvane.trackLevelFailed(GetAnalyticsContext(), GetNumber(), 0);
        Marrowind.LevelFail(GetNumber(), place);
    }
}
