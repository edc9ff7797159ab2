/*
 * Wraps a level's game mode and replaces its list of stages, while the rules, rewards and end
 * screen still come from the level. Density, enemy count, enemy level and the elite values ignore
 * the index they get and ask for the level's last stage instead.
 */
namespace Robot;

/// <summary>Lets the robot play chosen stages. All of them are as hard as the last stage of the given level.</summary>
sealed class ChosenStages(IGameMode level, IReadOnlyList<int> stages) : IGameMode
{
    /// <summary>
    /// Indexes start at 0, so a level with 10 stages is asked for index 9, even when only one stage
    /// was chosen.
    /// </summary>
    int Last => level.GetNumStages() - 1;

    public int GetNumStages() => stages.Count;

    public int GenerateNewStageId(int stageIndex) => stages[stageIndex];

    /// <summary>
    /// Unlike the difficulty, the seed follows the stage's own position.
    /// </summary>
    public uint GetSeed(int stageIndex) => level.GetSeed(stageIndex);

    public MinibossConfig? GetMinibossConfig() => level.GetMinibossConfig();

    public bool ShouldStageHaveMiniboss() => level.ShouldStageHaveMiniboss();

    public WorldType GetWorldType() => level.GetWorldType();

    public float GetDensity(int stageIndex) => level.GetDensity(Last);

    public EnemyCount GetEnemyCount(int stageIndex) => level.GetEnemyCount(Last);

    public int GetEnemyLevel(int stageIndex) => level.GetEnemyLevel(Last);

    public bool IsEnemyTypeAllowed(EnemyType type) => level.IsEnemyTypeAllowed(type);

    public float GetEliteChance(int stageIndex) => level.GetEliteChance(Last);

    public int GetEliteLevelAdd(int stageIndex) => level.GetEliteLevelAdd(Last);

    public int GetMinibossLevel(int enemyLevel) => level.GetMinibossLevel(enemyLevel);

    public void StageWon(int stageId) => level.StageWon(stageId);

    public Template? GetEndScreen(bool isWon) => level.GetEndScreen(isWon);

    public bool PaysOnTheWay => level.PaysOnTheWay;

    public int? GetChestLevel(LevelController.RunData run) => level.GetChestLevel(run);

    public bool IsForLoot => level.IsForLoot;

    public string GetAnalyticsContext() => level.GetAnalyticsContext();
}
