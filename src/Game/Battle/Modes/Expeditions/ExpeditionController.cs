namespace Game;

/// <summary>
/// The tower: the player climbs it floor by floor, and pays a keycard for each try. Every few days a new tower comes.
/// The code calls a floor "level", and a keycard "entry" or "attempt".
/// </summary>
public sealed partial class ExpeditionController : Component, IGameMode
{
    static readonly PerProcess<State> state = new();
    static readonly FromBalance<Config> balance = new(static balance => new(balance));

    sealed class State
    {
        public Data? data;
        public ExpeditionData? tower;
        public bool menuOpensTower;
    }

    public static void EnsureLoaded()
    {
        if (state.Value.data == null) LoadData();
    }

    /// <summary>Removes the tower's data from memory. The data is loaded again when it is next needed.</summary>
    public static void Clear()
    {
        (state.Value.data, state.Value.tower) = (null, null);
        balance.Clear();
    }

    public static Data GetData()
    {
        EnsureLoaded();
        return state.Value.data!;
    }

    public static void SaveData() => GameStorage.Save(GetData());

    static void LoadData()
    {
        state.Value.data = GameStorage.HasKey(KEY)
            ? GameStorage.LoadOrNew<Data>()
            : new() { timestamp = balance.Value.startTimestamp - balance.Value.availableInterval };
        Versioneer.RegisterUpdate(KEY, "1.2.1", UpdateFor121);
        RefreshExpedition();
    }

    /// <summary>Old records contain the rewards of every floor. This method keeps only the rewards of floors with random weapon parts.</summary>
    static void UpdateFor121()
    {
        var data = GetData();
        if (data.currentRewards is not { } old) return;
        data.overrideRewards = [.. GetFloorsWithParts(Database.GetExpeditionDataForId(data.currentExpeditionId))
            .Where(floor => old.ElementAtOrDefault(floor)?.rewards != null)
            .Select(floor => new ExpeditionData.ExpeditionLevelRewardSaved { lvl = floor, rewards = [.. old[floor].rewards!] })];
        data.currentRewards = null;
        SaveData();
    }

    protected override void Created()
    {
        Clear();
        if (SceneReferences.LevelController is { } level) level.OnFinishPlaythrough += OnPlaythroughFinished;
    }

    // ---- The present tower

    public static bool IsAvailable()
    {
        if (!Account.IsExpeditionsUnlocked()) return false;
        RefreshExpedition();
        return GetData().worldType != WorldType.UNDEFINED;
    }

    /// <summary>Replaces an old tower, unless the player is on a floor or has rewards to fetch.</summary>
    public static void RefreshExpedition()
    {
        var (data, config) = (GetData(), balance.Value);
        if (!Account.IsExpeditionsUnlocked() || !ServerClock.IsSynchronised) return;
        var now = Utils.GetTimestamp();
        var periods = (int)Math.Floor((now - data.timestamp) / (double)config.availableInterval);
        // Before startTimestamp, the game does not switch to a new tower.
        if (now < config.startTimestamp) periods = 0;
        if (periods == 0 && FitsContent(data) || IsFloorPlayed() || HasUnclaimedFloors()) return;
        if (periods != 0) ChangeTower(data.timestamp + periods * config.availableInterval);
        else GenerateNewExpedition(data.timestamp);
        SaveData();
    }

    /// <summary>
    /// Switches to the tower that begins at the given time. Usually that tower is new. If the clock was wrong for a while, an earlier tower
    /// can return, with the progress that the player made there.
    /// </summary>
    static void ChangeTower(int start)
    {
        var before = GetData();
        var others = before.others ?? [];
        (before.others, before.fetched) = (null, GameStorage.LoadOrNew<ExpeditionPanel.Data>());
        var known = Periods.Change(others, before, other => other.timestamp == start);
        var data = state.Value.data = known ?? new();
        data.others = others;
        data.recentWeaponParts = before.recentWeaponParts;
        data.previousWorlds = before.previousWorlds;
        data.previousRewardsIds = before.previousRewardsIds;
        data.recentStages = before.recentStages;
        if (known == null) GenerateNewExpedition(start);
        else GameStorage.Save(known.fetched ?? new());
        (data.fetched, state.Value.tower) = (null, null);
    }

    static bool FitsContent(Data data) => data.worldType == WorldType.UNDEFINED
        || GetFloorsWithParts(Database.GetExpeditionDataForId(data.currentExpeditionId)).Count() == (data.overrideRewards?.Count ?? 0);

    static IEnumerable<int> GetFloorsWithParts(ExpeditionData? tower) => Enumerable.Range(0, tower?.levels.Count ?? 0)
        .Where(floor => tower!.levels[floor].Has(ExpeditionRewardType.RANDOM_WEAPON_PART));

    static bool IsFloorPlayed() => SceneReferences.LevelController != null
        || GameController.GetData() is { inProgress: true, playerWasAlive: true, playType: PlayType.EXPEDITION };

    public static bool HasNewExpedition() => ServerClock.IsSynchronised && IsAvailable() && !GetData().expeditionSeen;

    public static void SetExpeditionSeen()
    {
        GetData().expeditionSeen = true;
        SaveData();
    }

    /// <summary>Returns the number of the present tower. The first tower has the number 1.</summary>
    public static int GetExpeditionIndex() => (GetData().timestamp - balance.Value.startTimestamp) / balance.Value.availableInterval + 1;

    public static int GetEventStartTimestamp() => GetData().timestamp;
    public static int GetEventRefreshInterval() => balance.Value.availableInterval;

    /// <summary>Returns the seconds until the next tower is due. The result is negative while an old tower has not been replaced yet.</summary>
    public static int GetSecondsLeft() => GetEventRefreshInterval() - StoredTime.SecondsSince(GetEventStartTimestamp());

    public static WorldType GetCurrentWorld() => GetData().worldType;

    public static ExpeditionData? GetCurrentExpeditionData()
    {
        var data = GetData();
        return state.Value.tower ??= data.overrideRewards is { Count: > 0 } others
            ? Database.GetExpeditionDataForId(data.currentExpeditionId)?.With(others)
            : Database.GetExpeditionDataForId(data.currentExpeditionId);
    }

    // ---- Floors

    /// <summary>Returns how many floors of the tower the player has won. This is also the index of the next floor.</summary>
    public static int GetCurrentLevel() => GetData().currentLevel;

    public static bool IsCompleted() => GetCurrentLevel() >= (GetCurrentExpeditionData()?.levels.Count ?? 0);

    /// <summary>Returns a floor of the present tower. If the tower has no such floor, returns the nearest one.</summary>
    public static ExpeditionData.ExpeditionLevel GetLevelDataForLevel(int floor) => GetCurrentExpeditionData()?.GetLevel(floor) ?? default;

    public static ExpeditionData.ExpeditionLevel GetCurrentLevelData() => GetLevelDataForLevel(GetCurrentLevel());

    public static ExpeditionData.ExpeditionRewardSingle GetTopRewardForCurrentExpedition() =>
        GetLevelDataForLevel(int.MaxValue).rewards?.LastOrDefault() ?? new() { type = ExpeditionRewardType.UNSET };

    public static bool HasUnclaimedFloors() => GetCurrentLevel() > ExpeditionPanel.Data.OfThisTower().lastLevel;

    public static bool CanEnterTower() => IsAvailable() && (!IsCompleted() || HasUnclaimedFloors());

    // ---- Return to the tower after a floor

    public static void SetEnterExpeditionPanel() => state.Value.menuOpensTower = true;
    public static void OnEnterExpeditionPanel() => state.Value.menuOpensTower = false;
    public static bool ShouldEnterExpeditionPanel() => state.Value.menuOpensTower;

    // ---- For developers

    public static void SkipTimeToNextExpedition()
    {
        GenerateNewExpedition(Utils.GetTimestamp());
        SaveData();
    }

    public static void ResetAttempts()
    {
        GetData().entryTimestamp = 0;
        GetAttemptsLeft();
        SaveData();
    }

    public static void Test_FinishLevel()
    {
        if (!IsAvailable() || IsCompleted()) return;
        PrepareRun();
        GameController.GetData().inProgress = false;
        GameController.SaveData();
        CompleteCurrentLevel();
    }
}
