/*
 * Answers the battle code's questions about the tower floor being played: its world, stages,
 * enemies, titles, end screens and analytics. Facts about the floor come from the saved data,
 * chiefly the instance that GenerateInstance builds and the number of floors won, while stages,
 * enemy counts and allowed enemy types come from RaidController. Without an instance, the answers
 * fall back to one stage, no miniboss and no boosts.
 */
namespace Game;

// Expeditions take place in the tower. They have the same stages and types of enemies as raids.
public sealed partial class ExpeditionController
{
    const float Density = 3;

    public MinibossConfig? GetMinibossConfig() => ShouldStageHaveMiniboss() ? GetData().instance!.minibossConfig : null;

    /// <summary>
    /// The boss test comes first, so a floor without a boss needs no LevelController here. A true
    /// result also proves that the instance is not null, which GetMinibossConfig relies on.
    /// </summary>
    public bool ShouldStageHaveMiniboss() => GetData().instance is { boss: true } && SceneReferences.LevelController!.IsLastStage();

    public WorldType GetWorldType() => GetCurrentWorld();

    public int GetNumStages() => GetData().instance?.totalStages ?? 1;

    public float GetDensity(int stageIndex) => Density;

    public EnemyCount GetEnemyCount(int stageIndex) => RaidController.GetConfig().enemyCount;

    /// <summary>
    /// This is not a plain read: the first call on a floor fixes the level and saves it.
    /// </summary>
    public int GetEnemyLevel(int stageIndex) => GetCurrentEnemyLevel();

    public int GenerateNewStageId(int stageIndex)
    {
        var raids = RaidController.GetConfig();
        var stage = (GetData().recentStages ??= []).DrawOther(ShouldStageHaveMiniboss() ? raids.minibossStages : raids.stages);
        SaveData();
        return stage;
    }

    public bool IsEnemyTypeAllowed(EnemyType type) => RaidController.GetAllowedEnemyTypes().Contains(type);

    public void StageWon(int stageId) => AddToRecentStages(stageId);

    /// <summary>
    /// The level counts from 0, so a player who has won 4 floors sees floor 5.
    /// </summary>
    public string GetTitle() => LocalizedUIText.GetString("floor_n", GetCurrentLevel() + 1);

    public Template? GetEndScreen(bool isWon) => isWon ? GameWinInternalExpeditions.Template : GameLoseInternalExpeditions.Template;

    public bool MayReviveAtOnce => true;

    public void ReportWon(string place) => AnalyticsEvents.SendEvent_expedition(GetAnalyticsContext());

    public void ReportStart(LevelController.TrackingData report, int stageIndex) =>
        AnalyticsEvents.SendEvent_level_start_info_Expedition(report, GetAnalyticsContext(), Boosts);

    public void ReportEnd(LevelController.TrackingData report, int revivesUsed) =>
        AnalyticsEvents.SendEvent_level_finish_info_Expedition(report, report.completed, revivesUsed, GetAnalyticsContext(), Boosts);

    static IEnumerable<BoostType> Boosts => (GetData().instance?.boosts ?? []).Select(static boost => boost.type);

    public string GetAnalyticsContext() => $"expedition:{GetCurrentLevel() + 1}";
}
