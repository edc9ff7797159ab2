namespace Game;

/// <summary>The player's place in the story, for everybody who need not know how it is kept.</summary>
public static class CampaignProgress
{
    /// <summary>The worlds are done; the story goes on in episodes.</summary>
    public static bool AreEpisodesActive() => WorldController.IsWorldCompleted();

    public static int GetCurrentArea() => WorldController.GetSelectedWorldProgress().area;

    public static int GetCurrentLevel() => WorldController.GetSelectedLevel();

    public static EpisodeController.AreaConfig GetCurrentAreaConfig() => WorldController.GetSelectedAreaConfig();

    public static (EpisodeController.AreaConfig area, int level) GetCurrentAreaAndLevel() => (GetCurrentAreaConfig(), GetCurrentLevel());

    public static int GetNumAreas() => WorldController.GetSelectedWorldConfig().areas.Length;

    public static int GetCurrentLevelEnemyLevel() => GetCurrentAreaConfig().GetEnemyLevelForLevel(GetCurrentLevel());

    public static bool IsBossLevel() => WorldController.IsBossLevel();

    /// <summary>"Level 1-3", or that it is the boss's.</summary>
    public static string GetLevelName() => IsBossLevel()
        ? LocalizedUIText.GetString("boss_fight")
        : string.Format(null, LocalizedUIText.GetString("area_n"), $"{GetCurrentArea() + 1}-{GetCurrentLevel() + 1}");

    public static int GetGlobalLevelIndex() => WorldController.GetCurrentGlobalLevelIndex();

    public static HashSet<WorldType> GetCompletedWorlds() => WorldController.GetCompletedWorlds();

    public static string GetAnalyticsContext() =>
        $"{WorldController.GetSelectedWorldType().ToString().ToLowerInvariant()}:{GetCurrentArea() + 1}_{GetCurrentLevel() + 1}";

    /// <summary>Whoever has finished a world has met its people: those that never came along count as defeated once.</summary>
    public static void CheckForNewEnemiesFromFinishedWorlds()
    {
        var stats = Account.GetStats();
        var unmet = GetCompletedWorlds().SelectMany(WorldController.GetAllEnemyTypesFromWorld).Distinct()
            .Where(type => !(stats.enemyKills ?? []).Exists(kill => kill.type == type)).ToList();
        foreach (var type in unmet) stats.AddEnemyKills(type, 1);
        if (unmet.Count > 0) Account.SaveStats();
    }
}
