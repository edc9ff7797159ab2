namespace Game;

// What a story level is made of, read from the selected world's present area and level.
public sealed partial class WorldController
{
    const int SeedsOfAWorld = 10000;

    protected override void Created()
    {
        EnsureInitialized();
        if (SceneReferences.LevelController is { } level) level.OnFinishPlaythrough += LevelController_OnFinishPlaythrough;
    }

    public MinibossConfig? GetMinibossConfig() => ShouldStageHaveMiniboss() ? GetSelectedAreaConfig().miniboss : null;

    public bool ShouldStageHaveMiniboss() => (SceneReferences.LevelController?.IsLastStage() ?? false) && IsBossLevel();

    public WorldType GetWorldType() => GetSelectedWorldType();

    public int GetNumStages() => GetNumStagesInCurrentLevel();

    public float GetDensity(int stageIndex) => GetSelectedAreaConfig().GetDensity(GetSelectedLevel(), stageIndex);

    public EnemyCount GetEnemyCount(int stageIndex) => GetSelectedAreaConfig().GetEnemyCount(GetSelectedLevel(), stageIndex);

    public int GetEnemyLevel(int stageIndex) => GetSelectedAreaConfig().GetEnemyLevel(GetSelectedLevel(), stageIndex);

    /// <summary>
    /// A level plays its stages in their order, or draws from its pool those that were not played yet. The draw has the same seed
    /// in every stage, so it depends only on the world and on what was played.
    /// </summary>
    public int GenerateNewStageId(int stageIndex)
    {
        var stages = GetCurrentLevelStages();
        if (GetSelectedAreaConfig().IsFixedStageOrder(GetSelectedLevel())) return stages[Math.Min(stageIndex, stages.Length - 1)];
        var (progress, played) = (GetSelectedWorldProgress(), GetData().playthroughStages ?? []);
        var pool = stages.Distinct().Except(progress.completedStages ?? []).Except(played).ToList();
        if (pool.Count == 0)
        {
            progress.completedStages = [];
            pool = [.. stages];
            SaveData();
        }
        return pool.RandomElementSeeded(new MersenneTwister(GetSeed(0)));
    }

    public uint GetSeed(int stageIndex) => (uint)(stageIndex + (int)GetSelectedWorldType() * SeedsOfAWorld);

    public bool IsEnemyTypeAllowed(EnemyType type) => Array.IndexOf(GetSelectedAreaConfig().GetEnemyTypes(GetSelectedLevel()), (int)type) >= 0;

    public float GetEliteChance(int stageIndex) => GetSelectedAreaConfig().GetEliteChance(GetSelectedLevel(), stageIndex);

    public int GetEliteLevelAdd(int stageIndex) => GetSelectedAreaConfig().GetEliteLevelAdd(GetSelectedLevel());

    public string GetAnalyticsContext() => CampaignProgress.GetAnalyticsContext();
}
