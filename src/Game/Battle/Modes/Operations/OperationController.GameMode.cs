/*
 * Answers what a run asks about its operation, such as the world, the stages, the enemies, the
 * title and the end screen. What depends on the operation is read through GetCurrentOperation, so
 * SelectOperation must come before the run. As that is a copy, a new list of operations in the
 * menu does not change these answers.
 */
namespace Game;

public sealed partial class OperationController
{
    const float Density = 3;
    const int EnemiesOfAStage = 7;

    public MinibossConfig? GetMinibossConfig() => null;

    public bool ShouldStageHaveMiniboss() => false;

    public WorldType GetWorldType() => GetCurrentOperation().worldType;

    public int GetNumStages() => GetCurrentOperation().stages?.Length ?? 1;

    public float GetDensity(int stageIndex) => Density;

    public EnemyCount GetEnemyCount(int stageIndex) => new() { min = EnemiesOfAStage };

    public int GetEnemyLevel(int stageIndex)
    {
        var level = GetCurrentOperation().enemyLevel;
        return RandomSource.Range(Math.Max(1, level - 1), level + 2);
    }

    /// <summary>
    /// An index past the end repeats the last stage: 5 of 4 stages gives stages[3]. If the
    /// operation has no stages, or the saved id no longer exists, a random medium stage stands in.
    /// </summary>
    public int GenerateNewStageId(int stageIndex) =>
        GetCurrentOperation().stages is { Length: > 0 } stages && stages[Math.Clamp(stageIndex, 0, stages.Length - 1)] is var id
        && LevelController.DoesStageExist(id)
            ? id
            : balance.Value.operation.mediumStages.RandomElement();

    public uint GetSeed(int stageIndex) => GetCurrentOperation().seed;

    /// <summary>
    /// A world without a list of enemies allows every type.
    /// </summary>
    public bool IsEnemyTypeAllowed(EnemyType type) =>
        GetEnemyTypesForOperations(GetCurrentOperation()) is not { Count: > 0 } kinds || kinds.Contains(type);

    public string GetTitle() => GetCurrentOperation().title ?? "";

    public (string Text, Color Line)? GetStamp() => (GetTitle(), OpeartionElementReference.GetFace(GetCurrentOperation().difficulty).Line);

    public Template? GetEndScreen(bool isWon) => isWon ? GameWinInternalOperations.Template : GameLoseInternalOperations.Template;

    public bool IsForLoot => true;

    public string GetAnalyticsContext() => $"operation:{GetCurrentOperation().difficulty:D}";

    public void Describe(ref LevelController.TrackingData report, LevelController.RunData run)
    {
        var call = GetCurrentOperation();
        report.worldID = (int)call.worldType;
        report.challengeID = (int)call.difficulty;
        report.recommendedCP = call.GetRecommendedCP();
    }

    public void ReportWon(string place) => Marrowind.SendEvent("operation_completed", place);
}
