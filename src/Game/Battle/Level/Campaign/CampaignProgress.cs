/*
 * Answers questions about the player's place in the story, whichever part of it is running. Most
 * methods ask AreEpisodesActive and pass the question on to EpisodeController or WorldController,
 * so callers need not know which one applies. The class stores nothing itself.
 * CheckForNewEnemiesFromFinishedWorlds is the one method that changes saved data.
 */
namespace Game;

/// <summary>The player's progress in the story. After the last world the story goes on in episodes.</summary>
public static class CampaignProgress
{
    /// <summary>
    /// The switch between the two sources: once this is true, area, level and configuration come
    /// from the episodes.
    /// </summary>
    public static bool AreEpisodesActive() => WorldController.IsWorldCompleted();

    public static bool IsCampaignCompleted() => AreEpisodesActive() && AreAllEpisodesCompleted();

    public static bool AreAllEpisodesCompleted() => EpisodeController.AreAllEpisodesCompleted();

    public static int GetCurrentArea() => AreEpisodesActive() ? EpisodeController.GetData().area : WorldController.GetSelectedWorldProgress().area;

    public static int GetCurrentLevel() => AreEpisodesActive() ? EpisodeController.GetData().level : WorldController.GetSelectedLevel();

    public static EpisodeController.AreaConfig GetCurrentAreaConfig() =>
        AreEpisodesActive() ? EpisodeController.GetAreaConfig() : WorldController.GetSelectedAreaConfig();

    public static (EpisodeController.AreaConfig area, int level) GetCurrentAreaAndLevel() => (GetCurrentAreaConfig(), GetCurrentLevel());

    public static int GetNumAreas() =>
        AreEpisodesActive() ? EpisodeController.AREAS_PER_EPISODE : WorldController.GetSelectedWorldConfig().areas.Length;

    public static int GetCurrentLevelEnemyLevel() => GetCurrentAreaConfig().GetEnemyLevelForLevel(GetCurrentLevel());

    public static bool IsBossLevel() => AreEpisodesActive() ? EpisodeController.IsBossLevel() : WorldController.IsBossLevel();

    /// <summary>For example "Level 1-3", or "Boss".</summary>
    public static string GetLevelName() => IsBossLevel()
        ? LocalizedUIText.GetString("boss_fight")
        : GetLevelName(GetCurrentArea(), GetCurrentLevel());

    /// <summary>
    /// Areas and levels are counted from 0 but shown from 1, so area 0 and level 2 give "1-3".
    /// </summary>
    public static string GetLevelName(int area, int level) => LocalizedUIText.GetString("area_n", $"{area + 1}-{level + 1}");

    /// <summary>
    /// Episode levels continue the count of the story levels: after 40 of those, episode index 3
    /// gives 43.
    /// </summary>
    public static int GetGlobalLevelIndex() => AreEpisodesActive()
        ? WorldController.GetTotalLevelCount() + EpisodeController.GetGlobalLevelIndex()
        : WorldController.GetCurrentGlobalLevelIndex();

    public static HashSet<WorldType> GetCompletedWorlds()
    {
        var worlds = WorldController.GetCompletedWorlds();
        // This adds to the very set that WorldController returned, not to a copy made here.
        if (AreEpisodesActive()) worlds.UnionWith(EpisodeController.GetCompletedWorlds());
        return worlds;
    }

    public static int GetCurrentEpisode() => EpisodeController.GetData().episode;

    struct AnalyticsContext
    {
        public int worldType;
        public int difficultyIndex;
        public int levelIndex;
    }

    /// <summary>
    /// Area and level come from WorldController even while episodes are active, unlike in
    /// GetAnalyticsContext. The field difficultyIndex holds the area, counted from 1.
    /// </summary>
    public static string Describe(LevelController.RunData run) => PlainJson.Write(new AnalyticsContext
    {
        worldType = run.tutorial ? (int)WorldType.UNDEFINED : (int)run.worldType,
        difficultyIndex = WorldController.GetSelectedWorldProgress().area + 1,
        levelIndex = WorldController.GetSelectedLevel() + 1,
    });

    /// <summary>
    /// Gives, for example, "episode_2:1_3" for the first area and third level of episode 2. In the
    /// worlds, the world's name in lower case stands in front.
    /// </summary>
    public static string GetAnalyticsContext()
    {
        var place = AreEpisodesActive() ? $"episode_{EpisodeController.GetData().episode}"
            : WorldController.GetSelectedWorldType().ToString().ToLowerInvariant();
        return $"{place}:{GetCurrentArea() + 1}_{GetCurrentLevel() + 1}";
    }

    /// <summary>
    /// Raids bring only enemies that the player has killed before.
    /// This method counts all enemies of the completed worlds and episode areas as killed.
    /// </summary>
    public static void CheckForNewEnemiesFromFinishedWorlds()
    {
        var stats = Account.GetStats();
        // Distinct keeps an enemy that appears in several areas from being added twice. ToList
        // finishes the query before the loop, which changes the statistics that the query reads.
        var unmet = WorldController.GetCompletedWorlds().SelectMany(WorldController.GetAllEnemyTypesFromWorld)
            .Concat(EpisodeController.CompletedAreas().SelectMany(static area => area.GetAllEnemyTypes())).Distinct()
            .Where(type => !(stats.enemyKills ?? []).Exists(kill => kill.type == type)).ToList();
        foreach (var type in unmet) stats.AddEnemyKills(type, 1);
        // Nothing is written when no enemy was missing, so frequent calls cost no save.
        if (unmet.Count > 0) Account.SaveStats();
    }
}
