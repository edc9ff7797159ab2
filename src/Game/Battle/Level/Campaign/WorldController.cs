namespace Game;

/// <summary>
/// The worlds of the story, and the player's progress in them. A world has areas, and an area has levels.
/// This component is also the game mode while one of these levels is played.
/// </summary>
public sealed partial class WorldController : Component, IStoryMode
{
    static readonly PerProcess<State> state = new();
    static readonly FromBalance<Config> config = new(ReadConfig, static () => KeepInside(GetData()));

    sealed class State
    {
        public Data? data;
    }

    public static bool IsInitialized => state.Value.data != null;

    public static void EnsureInitialized()
    {
        if (!IsInitialized) LoadData();
    }

    /// <summary>Removes the configuration and the player's record from memory. The game reads them again when it needs them.</summary>
    public static void Clear()
    {
        state.Value.data = null;
        config.Clear();
    }

    public static void SaveData() => GameStorage.Save(GetData());

    public static Config GetConfig() => config.Value;

    public static Data GetData()
    {
        EnsureInitialized();
        return state.Value.data!;
    }

    static Config ReadConfig(CorvaneGameConfig balance)
    {
        // If the server sent no playable world, use the worlds that come with the game.
        var worlds = ReadWorlds(balance);
        if (worlds.Length == 0) worlds = ReadWorlds(new());
        foreach (var world in worlds)
            foreach (var area in world.areas) area.type = world.type;
        return new() { worlds = worlds };
    }

    static WorldConfig[] ReadWorlds(CorvaneGameConfig config) => Array.FindAll(Utils.JsonWrap<WorldConfig>.FromJson(config.worlds),
        static world => world.areas.Length > 0 && world.areas.All(EpisodeController.AreaConfig.CanBePlayed));

    static void LoadData()
    {
        var data = state.Value.data = GameStorage.LoadOrNew<Data>();
        Versioneer.RegisterUpdate(KEY, "1.0.6", UpdateFor106);
        Versioneer.RegisterUpdate(KEY, "1.1.6", UpdateFor116);
        Versioneer.RegisterUpdate(KEY, "1.1.9", UpdateFor119);
        KeepInside(data);
        // New worlds may have been added since the player finished the last one.
        while (GetSelectedWorldProgress().completed && ExistsNextWorld(data.selectedWorld)) OpenNextWorld();
    }

    /// <summary>Moves the player to a level that exists. A newer configuration may no longer contain the saved level.</summary>
    static void KeepInside(Data data)
    {
        if (GetWorldConfig(data.selectedWorld) == null) data.selectedWorld = GetConfig().worlds.Last(world => IsWorldUnlocked(world.type)).type;
        GetWorldProgress(data.selectedWorld);
        foreach (var progress in data.progress!) KeepInside(progress);
    }

    static void KeepInside(WorldProgress progress)
    {
        if (GetWorldConfig(progress.type) is not { areas: var areas }) return;
        progress.area = Math.Clamp(progress.area, 0, areas.Length - 1);
        progress.level = Math.Clamp(progress.level, 0, Math.Max(areas[progress.area].levels.Length - 1, 0));
    }

    // ---- Where the player is

    public static WorldProgress GetWorldProgress(WorldType type)
    {
        var data = GetData();
        data.progress ??= [];
        if (data.progress.Find(entry => entry.type == type) is { } known) return known;
        var entry = new WorldProgress { type = type };
        data.progress.Add(entry);
        SaveData();
        return entry;
    }

    public static WorldType GetSelectedWorldType() => GetData().selectedWorld;

    public static WorldProgress GetSelectedWorldProgress() => GetWorldProgress(GetSelectedWorldType());

    public static int GetSelectedLevel() => GetSelectedWorldProgress().level;

    public static WorldConfig GetSelectedWorldConfig() => GetWorldConfig(GetSelectedWorldType())!;

    public static EpisodeController.AreaConfig GetSelectedAreaConfig() => GetSelectedWorldConfig().areas[GetSelectedWorldProgress().area];

    public static int GetNumStagesInCurrentLevel() => GetSelectedAreaConfig().GetStageCount(GetSelectedLevel());

    public static WorldConfig? GetWorldConfig(WorldType type) => Array.Find(GetConfig().worlds, world => world.type == type);

    public static string GetWorldName(WorldType type) => LocalizedUIText.GetString($"world_{type.ToString().ToLowerInvariant()}");

    public static int GetWorldConfigIndex(WorldType type) => Array.FindIndex(GetConfig().worlds, world => world.type == type);

    // ---- What is open and what is done

    public static bool IsWorldUnlocked(WorldType type) => GetWorldConfigIndex(type) switch
    {
        < 0 => false,
        0 => true,
        var index => IsWorldCompleted(GetConfig().worlds[index - 1].type),
    };

    public static bool IsWorldCompleted(WorldType type) => GetWorldProgress(type).completed;

    /// <summary>Whether the player has completed the last world of the story.</summary>
    public static bool IsWorldCompleted() => !ExistsNextWorld(GetSelectedWorldType()) && IsWorldCompleted(GetSelectedWorldType());

    public static bool ExistsNextWorld(WorldType type) => GetWorldConfigIndex(type) is >= 0 and var index && index < GetConfig().worlds.Length - 1;

    public static WorldType GetNextWorld(WorldType type) => ExistsNextWorld(type) ? GetConfig().worlds[GetWorldConfigIndex(type) + 1].type : type;

    public static HashSet<WorldType> GetCompletedWorlds() => [.. GetConfig().worlds.Select(world => world.type).Where(IsWorldCompleted)];

    public static int GetTotalLevelCount() => GetConfig().worlds.Sum(CountLevels);

    /// <summary>Returns the number of the selected level. Levels are counted through all worlds, from 1.</summary>
    public static int GetCurrentGlobalLevelIndex()
    {
        var number = 1;
        foreach (var world in GetConfig().worlds)
        {
            if (world.type != GetSelectedWorldType())
            {
                number += CountLevels(world);
                continue;
            }
            var progress = GetSelectedWorldProgress();
            return number + world.areas.Take(progress.area).Sum(area => area.levels.Length) + progress.level;
        }
        return number;
    }

    /// <param name="number">1 for the first level of the first world; the next worlds continue the count</param>
    public static void SelectLevel(int number)
    {
        var left = number - 1;
        foreach (var world in GetConfig().worlds)
            for (var area = 0; area < world.areas.Length; area++)
            {
                var levels = world.areas[area].levels.Length;
                GetData().selectedWorld = world.type;
                var progress = GetSelectedWorldProgress();
                (progress.area, progress.level) = (area, Math.Clamp(left, 0, levels - 1));
                if (left < levels) return;
                left -= levels;
            }
    }

    public static bool IsBossLevel() => GetSelectedAreaConfig().IsBossLevel(GetSelectedLevel());

    public static HashSet<EnemyType> GetAllEnemyTypesFromWorld(WorldType type) =>
        [.. (GetWorldConfig(type)?.areas ?? []).SelectMany(static area => area.GetAllEnemyTypes())];

    /// <summary>
    /// Finds the area and the level that belong to a level number from an old save.
    /// Old saves number all levels of a world from 0. Newer saves number the levels of each area from 0.
    /// </summary>
    public static (int Area, int Level) GetAreaAndLevelFromOldLevel(int oldLevel, WorldType type)
    {
        var areas = GetWorldConfig(type)!.areas;
        for (var area = 0; area < areas.Length; oldLevel -= areas[area++].levels.Length)
            if (oldLevel < areas[area].levels.Length) return (area, Math.Max(oldLevel, 0));
        return (areas.Length - 1, areas[^1].levels.Length - 1);
    }

    // ---- Weapons that a world promises

    public static bool DidReceiveAllGuaranteedDropsFromSelectedWorld() =>
        GetSelectedWorldProgress().guaranteedWeaponsReceived >= (GetSelectedWorldConfig().guaranteedWeapons?.Length ?? 0);

    /// <summary>
    /// Returns the next weapon that the selected world promises, and counts it as received. After the last one, returns
    /// <see cref="WeaponId.Invalid"/>.
    /// </summary>
    public static WeaponId GetNextGuaranteedWeaponDropFromSelectedWorld()
    {
        if (DidReceiveAllGuaranteedDropsFromSelectedWorld()) return WeaponId.Invalid;
        return GetSelectedWorldConfig().guaranteedWeapons![GetSelectedWorldProgress().guaranteedWeaponsReceived++];
    }

    static int CountLevels(WorldConfig world) => world.areas.Sum(area => area.levels.Length);

    // ---- A run and its end

    public static void AddToCompletedStages(int stageId)
    {
        var played = GetData().playthroughStages ??= [];
        if (!played.Contains(stageId)) played.Add(stageId);
    }

    /// <summary>Updates the player's progress in the story when a run ends. After a victory, the player goes on to the next level or world.</summary>
    public static void LevelController_OnFinishPlaythrough()
    {
        if (SceneReferences.LevelController is not { } level) return;
        if (level.runData.tutorial || GameController.GetData().playType != PlayType.STORY || IsWorldCompleted()) return;
        var (data, progress) = (GetData(), GetSelectedWorldProgress());
        var hasMoved = true;
        if (level.data.stageIndex >= GetNumStagesInCurrentLevel())
        {
            var before = (progress.area, progress.level);
            progress.AdvanceLevel();
            hasMoved = before != (progress.area, progress.level);
            progress.completedStages = [.. (progress.completedStages ?? []).Concat(data.playthroughStages ?? []).Distinct()];
        }
        data.playthroughStages = [];
        if (level.runData.win && !hasMoved && !progress.completed) CompleteSelectedWorld(progress);
        SaveData();
    }

    static void CompleteSelectedWorld(WorldProgress progress)
    {
        progress.completed = true;
        if (ExistsNextWorld(progress.type)) OpenNextWorld();
        CampaignProgress.CheckForNewEnemiesFromFinishedWorlds();
    }

    static void OpenNextWorld()
    {
        GetData().selectedWorld = GetNextWorld(GetSelectedWorldType());
        GetSelectedWorldProgress().newlyUnlocked = true;
    }
}
