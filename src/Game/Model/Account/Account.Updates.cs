namespace Game;

// Updates saves from older versions of the game.
public static partial class Account
{
    /// <summary>The experience that each level-up needed before version 1.0.7.</summary>
    static readonly long[] legacyRequirements =
    [
        200, 5000, 20000, 50000, 200000, 500000, 1000000, 7500000, 25000000, 50000000, 100000000, 500000000, 1000000000, 5000000000,
    ];

    static void RegisterUpdates()
    {
        Versioneer.RegisterUpdate(KEY, "1.0.6", UpdateVersion106);
        Versioneer.RegisterUpdate(KEY, "1.0.7", UpdateVersion107);
        Versioneer.RegisterUpdate(KEY, "1.1.5", UpdateVersion115);
        Versioneer.RegisterUpdateAnyVersion(KEY, CampaignProgress.CheckForNewEnemiesFromFinishedWorlds);
    }

    /// <summary>
    /// Before 1.0.6, the player got no experience for winning a level. This gives the experience for all levels that were won before the update.
    /// </summary>
    static void UpdateVersion106()
    {
        if (GetLevel() > 1) return;
        var total = 0L;
        foreach (var world in WorldController.GetConfig().worlds)
        {
            var won = WorldController.GetWorldProgress(world.type).challenges is [var first, ..] ? first.maxLevelCompleted + 1 : 0;
            for (var old = 0; old < won; old++)
            {
                var (area, level) = WorldController.GetAreaAndLevelFromOldLevel(old, world.type);
                var enemyLevel = world.areas[area].GetEnemyLevelForLevel(level);
                Career.maxClearedEnemyLevel = Math.Max(Career.maxClearedEnemyLevel, enemyLevel);
                total += GetXpForLevel(enemyLevel, PlayType.STORY, OperationDifficulty.EASY, world.areas[area].GetStageCount(level));
            }
        }
        GainXP(total);
        SaveData();
        SaveStats();
    }

    /// <summary>Recalculates the player's level, because 1.0.7 changed how much experience a level-up needs.</summary>
    static void UpdateVersion107()
    {
        var career = Career;
        var total = career.xp + legacyRequirements.Take(career.level - 1).Sum();
        (career.level, career.xp) = (1, 0);
        GainXP(total);
        SaveData();
    }

    static void UpdateVersion115()
    {
        foreach (var playType in (ReadOnlySpan<PlayType>)[PlayType.STORY, PlayType.RAID])
        {
            GetStats().RecordMaxClearedEnemyLevel(Career.maxClearedEnemyLevel, playType);
            GetStats().RecordMaxNonSkulledClearedEnemyLevel(Career.maxNonSkulledClearedEnemyLevel, playType);
        }
        SaveStats();
    }
}
