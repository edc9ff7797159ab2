namespace Game;

public sealed partial class RaidController
{
    static LevelController Level => SceneReferences.LevelController!;

    static Instance Run
    {
        get
        {
            // If the save was damaged, the run's data can be missing.
            if (GetData().instance == null) GenerateInstance(boosted: false);
            return GetData().instance!;
        }
    }

    public MinibossConfig? GetMinibossConfig()
    {
        if (!HaveMinibossConfig() && ShouldStageHaveMiniboss()) GenerateMinibossConfig();
        return HaveMinibossConfig() ? Run.minibossConfig : null;
    }

    /// <summary>Returns true in the last stage, if this raid may have a miniboss and the agent is in good health.</summary>
    public bool ShouldStageHaveMiniboss() => Level.IsLastStage() && Run.bossChanceSuccessful
        && SceneReferences.Player is { } player && player.health / player.maxHealth >= Corvane.gameConfig.raid_boss_player_min_health;

    public WorldType GetWorldType() => Run.worldType;

    public int GetNumStages() => Run.totalStages;

    /// <summary>Returns the highest density, so that every spot of the stage can get an enemy.</summary>
    public float GetDensity(int stageIndex) => float.MaxValue;

    public EnemyCount GetEnemyCount(int stageIndex) => GetConfig().enemyCount;

    public int GetEnemyLevel(int stageIndex)
    {
        var levels = GetSelectedDifficultyConfig().enemyLevel;
        return GetLevelBetween(levels, Level.GetNormalizedLevelProgress());
    }

    public int GenerateNewStageId(int stageIndex)
    {
        // Decide about the miniboss before choosing the stage, because a miniboss needs a special stage.
        var hasMiniboss = GetMinibossConfig() != null;
        if (Level.IsLastStage()) Run.bossChanceSuccessful = hasMiniboss;
        var stage = (GetData().recentStages ??= []).DrawOther(hasMiniboss ? GetConfig().minibossStages : GetConfig().stages);
        SaveData();
        return stage;
    }

    public bool IsEnemyTypeAllowed(EnemyType type) => GetAllowedEnemyTypes().Contains(type);

    public int GetMinibossLevel(int enemyLevel) => Math.Max(1, enemyLevel - Corvane.gameConfig.raid_boss_level_reduction);

    public void StageWon(int stageId) => AddToRecentStages(stageId);

    public string GetTitle() => GetPlayedDifficultyConfig().GetTitle();

    public Template? GetEndScreen(bool isWon) => isWon ? GameWinInternalRegular.Template : GameLoseInternalRegular.Template;

    public bool PaysOnTheWay => true;

    public int? GetChestLevel(LevelController.RunData run) => Level.GetEnemyLevelForCurrentStage();

    public void Describe(ref LevelController.TrackingData report, LevelController.RunData run)
    {
        (report.worldID, report.levelIndex) = ((int)run.worldType, GetSelectedDifficultyIndex());
        report.recommendedCP = GetSelectedDifficultyConfig().GetRecommendedCP();
    }

    public void ReportWon(string place) =>
        Marrowind.SendEvent("raid_completed", CampaignProgress.GetGlobalLevelIndex(), GetSelectedDifficultyIndex() + 1, "");

    public void ReportStart(LevelController.TrackingData report, int stageIndex)
    {
        if (stageIndex == 0) AnalyticsEvents.SendEvent_level_start_info_Raid(report, GetAnalyticsContext(), byTicket: false);
    }

    public void ReportEnd(LevelController.TrackingData report, int revivesUsed) =>
        AnalyticsEvents.SendEvent_level_finish_info_Raid(report, report.completed, revivesUsed, GetAnalyticsContext(), byTicket: false);

    public string GetAnalyticsContext() => $"hunt:{Describe(GetSelectedDifficultyConfig())}";

    /// <summary>Returns the name of a difficulty for analytics, such as <c>Recruit_0</c>.</summary>
    public static string Describe(Config.Difficulty difficulty) => $"{difficulty.type}_{difficulty.index}";

    static int GetLevelBetween(int[] levels, float share) => (int)MathF.Round(float.Lerp(levels[0], levels[1], Math.Clamp(share, 0, 1)));
}
