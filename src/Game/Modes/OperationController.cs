namespace Game;

/// <summary>Operations: a few hard stages with a box at their end.</summary>
public static class OperationController
{
    public const string KEY = "OPERATION_CONTROLLER_DATA_KEY";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>The one that the player chose last.</summary>
        public OperationData? lastOperationCopy;
    }

    public sealed class OperationData
    {
        public OperationDifficulty difficulty = OperationDifficulty.UNSET;
        public int enemyLevel;
        public List<int>? stages = [];
    }

    public static OperationData GetCurrentOperation() => GameStorage.LoadOrNew<Data>().lastOperationCopy ?? new();
}
