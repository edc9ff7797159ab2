namespace Game;

/// <summary>
/// Manages the operations: runs that end with a wheel of prizes. The player sees them under the name "calls".
/// There is one operation for each difficulty. Every few hours, new operations replace the old ones.
/// </summary>
public sealed partial class OperationController : Component, IGameMode
{
    const int Hour = 3600;

    static readonly PerProcess<State> state = new();
    static readonly FromBalance<Config> balance = new(Config.Parse);

    sealed class State
    {
        public Data? data;

        /// <summary>The words in the names of the latest operations. New names use other words.</summary>
        public readonly List<string> recentNames = [];
    }

    static Data Loaded
    {
        get
        {
            EnsureLoaded();
            return state.Value.data!;
        }
    }

    public static void EnsureLoaded()
    {
        if (state.Value.data == null) LoadData();
    }

    public static void Clear()
    {
        state.Value.data = null;
        balance.Clear();
    }

    public static void SaveData() => GameStorage.Save(Loaded);

    public static void PrintData()
    {
        Log.Info($"Data = \n{PlainJson.Write(Loaded)}");
        Log.Info($"Config = \n{PlainJson.Write(balance.Value)}");
    }

    static void LoadData()
    {
        var data = state.Value.data = GameStorage.LoadOrNew<Data>();
        data.previousStages ??= [];
        if (data.activeOperations is { } calls && !Array.TrueForAll(calls, IsIntact)) data.activeOperations = null;
        CheckGenerateNewOperations();
    }

    static bool IsIntact(OperationData operation) => operation is { stages.Length: > 0, allGambleRewards: { Length: > 0 } prizes }
        && Array.TrueForAll(prizes, static prize => prize != null && OperationRewards.CanHold(prize.reward));

    protected override void Created()
    {
        Clear();
        if (SceneReferences.LevelController is { } level) level.OnFinishPlaythrough += OnPlaythroughFinished;
    }

    // ---- The operations in the menu

    public static bool IsUnlocked() => Account.IsOperationsUnlocked();

    public static bool IsOperationDifficultyUnlocked(OperationDifficulty difficulty) =>
        Account.GetUnlockedOperationDifficulties().Contains(difficulty);

    public static int GetOperationResetInterval() => Math.Max(Corvane.gameConfig.timers_operation_reset, 1) * Hour;

    public static int GetSecondsTillNextReset() => GetOperationResetInterval() - StoredTime.SecondsSince(Loaded.lastResetTimestamp);

    /// <summary>Generates new operations if the present ones have expired or are missing.</summary>
    public static void CheckGenerateNewOperations()
    {
        var data = Loaded;
        // Without the chest controller, no prizes can be generated.
        if (!IsUnlocked() || !ServerClock.IsSynchronised || SceneReferences.LevelController != null || SceneReferences.ChestController == null)
            return;
        if (!Utils.TestResetTimestampSequential(ref data.lastResetTimestamp, GetOperationResetInterval(), force: data.activeOperations == null))
            return;
        data.activeOperations = GenerateNewOperations();
        data.newOperations = true;
        SaveData();
    }

    public static bool HasNewOperations() => GetAvailableOperations().Length > 0 && Loaded.newOperations && ServerClock.IsSynchronised;

    public static void SetNewOperationsSeen()
    {
        Loaded.newOperations = false;
        SaveData();
    }

    /// <summary>Returns the operations that the menu shows at present, the easiest first.</summary>
    public static OperationData[] GetAvailableOperations()
    {
        // If the server's time was unknown when the data was loaded, the operations are generated here.
        if (Loaded.activeOperations == null) CheckGenerateNewOperations();
        return Loaded.activeOperations ?? [];
    }

    public static OperationData GetOperationId(string id) => Array.Find(GetAvailableOperations(), operation => operation.id == id);

    /// <summary>Chooses the operation for the next run. The caller must then call <see cref="SaveData"/>.</summary>
    public static void SelectOperation(string id) => Loaded.lastOperationCopy = GetOperationId(id);

    public static OperationData GetCurrentOperation() => Loaded.lastOperationCopy;

    public static int GetSpinAgainGemPrice() => balance.Value.spinagain_gem_price;

    public static List<EnemyType> GetEnemyTypesForWorldType(WorldType type) =>
        [.. Array.Find(balance.Value.operation.worlds, world => world.id == type)?.enemyTypes ?? []];

    public static List<EnemyType> GetEnemyTypesForOperations(OperationData operation) => GetEnemyTypesForWorldType(operation.worldType);

    // ---- The end of a run

    public static void OnPlaythroughFinished()
    {
        if (GameController.GetData().playType != PlayType.OPERATION || SceneReferences.LevelController is not { } level) return;
        var operation = GetCurrentOperation();
        var stagesWon = level.data.stageIndex;
        LevelController.ClearData();
        if (operation.stages is not { } stages || stagesWon < stages.Length) return;
        operation.completed = true;
        if (SceneReferences.DropController is { Picked: var picked })
        {
            (operation.receivedRewards.weapons ??= []).AddRange(picked.GetItems());
            operation.receivedRewards.currencies.Add(picked.currencyData);
        }
        Store(operation);
        GiveFirstPrize();
    }

    /// <summary>
    /// Chooses the wheel's first prize and gives it to the player. This happens before the wheel turns,
    /// so that the prize is not lost if the game is closed.
    /// </summary>
    static void GiveFirstPrize()
    {
        var prize = WinPrize([.. GetCurrentOperation().allGambleRewards ?? []]);
        // This copy is made only now, because WinPrize has added the prize to the operation's rewards.
        var operation = GetCurrentOperation();
        operation.firstPrize = Array.IndexOf(operation.allGambleRewards ?? [], prize);
        Store(operation);
    }

    /// <summary>Draws one of the prizes and gives it to the player.</summary>
    public static GambleReward? WinPrize(List<GambleReward> left)
    {
        if (left.Count == 0) return null;
        var prize = Utils.WeightedRandom(left.ConvertAll(static prize => prize.weight), left);
        LootElement.Claim(prize.reward with { source = "gamble" });
        CloudController.SetDirtyOffline(true);
        // A prize from a wheel in the tower does not belong to the operation.
        if (GetCurrentOperation().allGambleRewards?.Contains(prize) == true) AddClaimedGambleToActive(prize);
        return prize;
    }

    public static void AddClaimedGambleToActive(GambleReward prize)
    {
        var operation = GetCurrentOperation();
        if (operation.receivedRewards.Add(prize.reward)) Store(operation);
    }

    static void Store(OperationData operation)
    {
        var data = Loaded;
        data.lastOperationCopy = operation;
        var place = Array.FindIndex(data.activeOperations ?? [], active => active.id == operation.id);
        if (place >= 0) data.activeOperations![place] = operation;
        SaveData();
    }
}
