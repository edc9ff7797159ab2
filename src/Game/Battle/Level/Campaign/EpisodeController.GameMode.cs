namespace Game;

public sealed partial class EpisodeController
{
    const int SeedsOfAnArea = 10000, SeedsOfALevel = 100;

    protected override void Created()
    {
        Init();
        if (SceneReferences.LevelController is { } level) level.OnFinishPlaythrough += LevelController_OnFinishPlaythrough;
    }

    public MinibossConfig? GetMinibossConfig() => ShouldStageHaveMiniboss() ? GetAreaConfig().miniboss : null;

    public bool ShouldStageHaveMiniboss() => (SceneReferences.LevelController?.IsLastStage() ?? false) && IsBossLevel();

    public WorldType GetWorldType() => GetAreaConfig().type;

    public int GetNumStages() => GetAreaConfig().GetStageCount(GetData().level);

    public float GetDensity(int stageIndex) => GetAreaConfig().GetDensity(GetData().level, stageIndex);

    public EnemyCount GetEnemyCount(int stageIndex) => GetAreaConfig().GetEnemyCount(GetData().level, stageIndex);

    public int GetEnemyLevel(int stageIndex) => GetAreaConfig().GetEnemyLevel(GetData().level, stageIndex);

    public int GenerateNewStageId(int stageIndex)
    {
        var data = GetData();
        return GetAreaConfig().ChooseStage(data.level, stageIndex, data.completedStages, data.playthroughStages, GetSeed(0), startOver: () =>
        {
            data.completedStages = [];
            SaveData();
        });
    }

    public uint GetSeed(int stageIndex) => (uint)(stageIndex + GetData().area * SeedsOfAnArea + GetData().level * SeedsOfALevel);

    public bool IsEnemyTypeAllowed(EnemyType type) => Array.IndexOf(GetAreaConfig().GetEnemyTypes(GetData().level), type) >= 0;

    public float GetEliteChance(int stageIndex) => GetAreaConfig().GetEliteChance(GetData().level, stageIndex);

    public int GetEliteLevelAdd(int stageIndex) => GetAreaConfig().GetEliteLevelAdd(GetData().level);

    public string? GetWorldWonComment(LevelController.RunData run) =>
        AreAllEpisodesCompleted() ? LocalizedUIText.GetString("victory_last_episode") : null;

    public void StageWon(int stageId) => AddToCompletedStages(stageId);
}
