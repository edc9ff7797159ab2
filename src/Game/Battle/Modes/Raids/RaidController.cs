/*
 * Keeps the player's raid progress, decides which difficulties are open and prepares new runs.
 * GetData loads the save once and shares it through the static state, and GetConfig supplies the
 * difficulties that its indices refer to. A finished level reaches
 * LevelController_OnLevelCompleted, which raises the highest completed difficulty through Unlock
 * or Complete. GenerateInstance starts a run from the selected difficulty. Some methods change the
 * data without saving it, so their callers must call SaveData.
 */
namespace Game;

/// <summary>Raids: runs outside the story, with a chest at the end. Winning a difficulty unlocks the next.</summary>
public sealed partial class RaidController : Component, IGameMode
{
    static readonly PerProcess<State> state = new();
    /// <summary>
    /// The second function clamps the saved selection, because other settings may have fewer
    /// difficulties.
    /// </summary>
    static readonly FromBalance<Config> config = new(Config.Parse, static () => KeepInside(GetData()));

    sealed class State
    {
        public Data? data;
    }

    public static Data GetData()
    {
        if (state.Value.data is { } known) return known;
        // The data is stored before anything else runs. KeepInside reads the settings, and both
        // their callback and the migration call GetData again, which must find this object instead
        // of loading another.
        var data = state.Value.data = GameStorage.LoadOrNew<Data>();
        KeepInside(data);
        Versioneer.RegisterUpdate(KEY, "1.0.6", MigrateRecord106);
        return data;
    }

    public static Config GetConfig() => config.Value;

    /// <summary>
    /// Drops the loaded data without saving it. The next GetData reads the storage again.
    /// </summary>
    public static void Clear()
    {
        state.Value.data = null;
        config.Clear();
    }

    /// <summary>
    /// With three difficulties, a saved index of 5 becomes 2. The list must not be empty, or Clamp
    /// gets a maximum below its minimum and throws.
    /// </summary>
    static void KeepInside(Data data) =>
        data.selectedDifficultyIndex = Math.Clamp(data.selectedDifficultyIndex, 0, GetConfig().difficulties.Length - 1);

    public static void SaveData() => GameStorage.Save(GetData());

    protected override void Created()
    {
        if (SceneReferences.LevelController is { } level) level.OnLevelCompleted += LevelController_OnLevelCompleted;
    }

    // ---- Difficulties

    public static int GetSelectedDifficultyIndex() => GetData().selectedDifficultyIndex;

    public static Config.Difficulty GetSelectedDifficultyConfig() => GetDifficulty(GetSelectedDifficultyIndex());

    /// <summary>
    /// Clamps the index, because a saved run may refer to a difficulty that the current settings no
    /// longer have.
    /// </summary>
    public static Config.Difficulty GetDifficulty(int index) => GetConfig().difficulties[Math.Clamp(index, 0, GetConfig().difficulties.Length - 1)];

    /// <summary>The difficulty of the latest raid. The player may have selected another one since.</summary>
    public static Config.Difficulty GetPlayedDifficultyConfig() => GetDifficulty(Run.playedDifficultyIndex);

    /// <summary>
    /// The value -1 means that nothing is completed, which leaves just the first difficulty open.
    /// </summary>
    public static bool IsDifficultyUnlocked(int index) => index <= GetData().maxCompletedDifficultyIndex + 1;

    /// <summary>
    /// Changes the selection in memory only.
    /// </summary>
    public static void CheckAutoSelectDifficulty()
    {
        if (!GetData().hasPlayerChangedDifficulty) GetData().selectedDifficultyIndex = GetRecommendedDifficulty();
    }

    /// <summary>The completed difficulty that fits the player's power best.</summary>
    public static int GetRecommendedDifficulty()
    {
        var power = GameUtils.GetCombatPower();
        // With nothing completed, Take returns no entries and DefaultIfEmpty supplies index 0. If
        // two difficulties are equally close, MinBy keeps the first, which is the easier one.
        return GetConfig().difficulties.Take(GetData().maxCompletedDifficultyIndex + 1)
            .Select((difficulty, index) => (Index: index, Distance: Math.Abs(power - difficulty.GetRecommendedCP())))
            .DefaultIfEmpty().MinBy(static candidate => candidate.Distance).Index;
    }

    void LevelController_OnLevelCompleted()
    {
        switch (GameController.GetData().playType)
        {
            case PlayType.STORY:
                // A story level opens raids according to the enemies killed in it. Without a
                // current stage the level counts as 0.
                Unlock(GetHardestDifficultyBelow(SceneReferences.LevelController!.currentStage?.GetMaxNonSkulledKilledEnemyLevel() ?? 0));
                break;
            case PlayType.RAID:
                Complete(GetSelectedDifficultyIndex());
                break;
        }
    }

    /// <summary>
    /// A difficulty is open once the one before it is completed. For 0 or -1, Complete changes
    /// nothing, because the record never starts below -1.
    /// </summary>
    static void Unlock(int difficulty) => Complete(difficulty - 1);

    static void Complete(int difficulty)
    {
        var data = GetData();
        // An easier win must not lower the record.
        if (difficulty <= data.maxCompletedDifficultyIndex) return;
        data.maxCompletedDifficultyIndex = difficulty;
        SaveData();
    }

    /// <summary>
    /// Counts from the easiest difficulty and stops at the first that doesn't start below the given
    /// level, so the list must be in ascending order. If they start at 1, 10 and 20, level 15 gives
    /// 1 and level 10 gives 0. The result is -1 if none fits.
    /// </summary>
    static int GetHardestDifficultyBelow(int enemyLevel) =>
        GetConfig().difficulties.TakeWhile(difficulty => difficulty.enemyLevel[0] < enemyLevel).Count() - 1;

    /// <summary>Old versions of the game had no raids. Their saves get the raids that fit the player's progress in the story.</summary>
    static void MigrateRecord106()
    {
        var reached = 0;
        // Each world with progress overwrites the level, so the last such world in the list
        // decides.
        foreach (var world in WorldController.GetConfig().worlds)
        {
            if (WorldController.GetWorldProgress(world.type).challenges is not { Count: > 0 } challenges) continue;
            var (area, level) = WorldController.GetAreaAndLevelFromOldLevel(challenges[0].maxLevelCompleted + 1, world.type);
            reached = world.areas[area].GetEnemyLevelForLevel(level);
        }
        var (data, before) = (GetData(), GetData().maxCompletedDifficultyIndex);
        data.maxCompletedDifficultyIndex = Math.Max(GetHardestDifficultyBelow(reached) - 1, -1);
        if (data.maxCompletedDifficultyIndex <= before) return;
        // Selects the difficulty that has just opened, or the last one if all are completed.
        data.selectedDifficultyIndex = Math.Min(data.maxCompletedDifficultyIndex + 1, GetConfig().difficulties.Length - 1);
        SaveData();
    }

    // ---- A run

    /// <summary>Prepares a new raid with a random length and a random world. The caller must save the data.</summary>
    public static void GenerateInstance(bool boosted)
    {
        var (data, config) = (GetData(), GetConfig());
        // The upper bound of Range is exclusive, so [3, 3] is widened to 3 and 4 and gives 3. The
        // new object also drops the miniboss of the previous run.
        data.instance = new()
        {
            totalStages = RandomSource.Range(config.numStages[0], Math.Max(config.numStages[1], config.numStages[0] + 1)),
            playedDifficultyIndex = data.selectedDifficultyIndex,
            doubleBonuses = boosted,
            bossChanceSuccessful = RandomSource.Value < Corvane.gameConfig.raid_boss_chance,
        };
        // If no other world is completed, the run keeps its default world, CITY.
        var worlds = CampaignProgress.GetCompletedWorlds().Where(static world => world != WorldType.CITY).ToList();
        if (worlds.Count > 0) data.instance.worldType = worlds.RandomElement();
    }

    /// <summary>Raids bring only enemies that the player has killed before.</summary>
    public static List<EnemyType> GetAllowedEnemyTypes() =>
        [.. (Account.GetStats().enemyKills ?? []).Select(static kill => kill.type).Except(GetConfig().blockedEnemies)];

    /// <summary>
    /// The list can be null in a save, so it is created when needed. GenerateNewStageId reads it to
    /// choose the next stage.
    /// </summary>
    public static void AddToRecentStages(int id)
    {
        (GetData().recentStages ??= []).AddPlayed(id);
        SaveData();
    }
}
