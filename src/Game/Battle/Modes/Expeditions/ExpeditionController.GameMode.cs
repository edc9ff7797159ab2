namespace Game;

// What a run is made of, read from the floor that was begun. Its stages and its people are those of raids.
public sealed partial class ExpeditionController
{
    const float Density = 3;

    public MinibossConfig? GetMinibossConfig() => ShouldStageHaveMiniboss() ? GetData().instance!.minibossConfig : null;

    public bool ShouldStageHaveMiniboss() => GetData().instance is { boss: true } && SceneReferences.LevelController!.IsLastStage();

    public WorldType GetWorldType() => GetCurrentWorld();

    public int GetNumStages() => GetData().instance?.totalStages ?? 1;

    public float GetDensity(int stageIndex) => Density;

    public EnemyCount GetEnemyCount(int stageIndex) => RaidController.GetConfig().enemyCount;

    public int GetEnemyLevel(int stageIndex) => GetCurrentEnemyLevel();

    /// <summary>One that was played on no floor lately.</summary>
    public int GenerateNewStageId(int stageIndex)
    {
        var raids = RaidController.GetConfig();
        var stage = (GetData().recentStages ??= []).DrawOther(ShouldStageHaveMiniboss() ? raids.minibossStages : raids.stages);
        SaveData();
        return stage;
    }

    public bool IsEnemyTypeAllowed(EnemyType type) => RaidController.GetAllowedEnemyTypes().Contains(type);

    public string GetAnalyticsContext() => $"expedition:{GetCurrentLevel() + 1}";
}
