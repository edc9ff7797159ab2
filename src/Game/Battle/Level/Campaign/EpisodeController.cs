namespace Game;

/// <summary>
/// The episodes of the story, and the player's progress in them. The story begins with worlds, and goes on with episodes.
/// In the levels of the episodes, this component is the game mode.
/// </summary>
public sealed partial class EpisodeController : Component, IStoryMode
{
    static readonly PerProcess<State> state = new();
    static readonly FromBalance<Config> config = new(
        static balance => new() { episodes = ReadEpisodes(balance) is { Length: > 0 } known ? known : ReadEpisodes(new()) }, static () =>
        KeepInside(GetData()));

    sealed class State
    {
        public Data? data;
    }

    public static bool IsInitialized => state.Value.data != null;

    public static void Init()
    {
        if (IsInitialized) return;
        state.Value.data = GameStorage.LoadOrNew<Data>();
        KeepInside(state.Value.data);
    }

    static EpisodeConfig[] ReadEpisodes(CorvaneGameConfig config) => [.. Utils.JsonWrap<EpisodeConfig>.FromJson(config.episodes)
        .Where(static episode => episode.areas.Length >= AREAS_PER_EPISODE && episode.areas.All(AreaConfig.CanBePlayed))];

    /// <summary>Clears the cached progress and configuration. Both are read again when they are needed.</summary>
    public static void Clear()
    {
        state.Value.data = null;
        config.Clear();
    }

    public static Data GetData()
    {
        Init();
        return state.Value.data!;
    }

    public static Config GetConfig() => config.Value;

    public static void SaveData() => GameStorage.Save(GetData());

    /// <summary>Moves the player to an area and a level that exist, because the story may have become shorter since the last save.</summary>
    static void KeepInside(Data data)
    {
        data.episode = Math.Max(data.episode, 0);
        if (AreAllEpisodesCompleted()) return;
        data.area = Math.Clamp(data.area, 0, GetEpisodeConfig().areas.Length - 1);
        data.level = Math.Clamp(data.level, 0, GetAreaConfig().levels.Length - 1);
    }

    // ---- Where the player is

    public static bool AreAllEpisodesCompleted() => GetData().episode >= GetConfig().episodes.Length;

    public static EpisodeConfig GetEpisodeConfig() => GetConfig().episodes[Math.Min(GetData().episode, GetConfig().episodes.Length - 1)];

    public static AreaConfig GetAreaConfig() => AreAllEpisodesCompleted() ? GetEpisodeConfig().areas[^1] : GetEpisodeConfig().areas[GetData().area];

    public static bool IsAreaCompleted(int episode, int area) =>
        episode < GetData().episode || episode == GetData().episode && area < GetData().area;

    public static HashSet<WorldType> GetCompletedWorlds() => [.. CompletedAreas().Select(static area => area.type)];

    public static IEnumerable<AreaConfig> CompletedAreas() => GetConfig().episodes
        .SelectMany(static (episode, number) => episode.areas.Where((_, area) => IsAreaCompleted(number, area)));

    /// <summary>Returns the number of the player's present level. The count starts at 1 in the first episode and goes on in the next ones.</summary>
    public static int GetGlobalLevelIndex() => 1 + CompletedAreas().Sum(static area => area.levels.Length) + GetData().level;

    public static bool IsBossLevel() => GetAreaConfig().IsBossLevel(GetData().level);

    // ---- The player's progress

    public static void IncrementLevel()
    {
        if (AreAllEpisodesCompleted()) return;
        var data = GetData();
        if (++data.level < GetAreaConfig().levels.Length) return;
        data.level = 0;
        if (++data.area < AREAS_PER_EPISODE) return;
        data.area = 0;
        data.episode++;
    }

    public static void DecrementLevel()
    {
        var data = GetData();
        if (--data.level >= 0) return;
        if (data is { area: 0, episode: 0 })
        {
            data.level = 0;
            return;
        }
        if (--data.area < 0) (data.episode, data.area) = (data.episode - 1, AREAS_PER_EPISODE - 1);
        data.level = GetAreaConfig().levels.Length - 1;
    }

    public static void AddToCompletedStages(int stageId)
    {
        var played = GetData().playthroughStages ??= [];
        if (!played.Contains(stageId)) played.Add(stageId);
    }

    static void LevelController_OnFinishPlaythrough()
    {
        if (SceneReferences.LevelController is not { gameMode: EpisodeController, runData.tutorial: false } level) return;
        var data = GetData();
        if (level.runData.win)
        {
            data.completedStages = [.. (data.completedStages ?? []).Concat(data.playthroughStages ?? []).Distinct()];
            IncrementLevel();
        }
        data.playthroughStages = [];
        if (level.runData.win) SaveData();
    }
}
