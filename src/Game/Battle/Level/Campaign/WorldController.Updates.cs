/*
 * Carries old world progress over to the present format in steps that LoadData registers with
 * Versioneer. The earlier steps judge worlds by their ChallengeData, and UpdateFor119 copies that
 * record into area, level and completed, so it has to come last. LoadData puts the loaded data
 * into the shared state first, so GetData returns it here instead of loading again.
 */
namespace Game;

// Updates old saves. Before version 1.1.9, the progress in each world was saved as a ChallengeData with the id 0.
public sealed partial class WorldController
{
    public static ChallengeData GetChallengeData(WorldType type, int id)
    {
        var challenges = GetWorldProgress(type).challenges ??= [];
        if (challenges.Find(entry => entry.id == id) is { } known)
        {
            if (known.type == WorldType.UNDEFINED) known.type = type;
            return known;
        }
        var challenge = new ChallengeData { id = id, type = type };
        challenges.Add(challenge);
        SaveData();
        return challenge;
    }

    /// <summary>Reopens completed worlds that have new levels.</summary>
    static void UpdateFor106()
    {
        var furthest = WorldType.CITY;
        foreach (var world in GetConfig().worlds)
        {
            if (!IsWorldUnlocked(world.type)) continue;
            var challenge = GetChallengeData(world.type, 0);
            // The highest won level counts from 0, so 9 means ten levels; a world that now has 12
            // is reopened.
            if (challenge.maxLevelCompleted + 1 < CountLevels(world)) challenge.completed = false;
            furthest = world.type;
        }
        GetData().selectedWorld = furthest;
        SaveData();
    }

    static void UpdateFor116()
    {
        SelectFirstOpenWorld();
        SaveData();
    }

    static void SelectFirstOpenWorld()
    {
        var (data, worlds) = (GetData(), GetConfig().worlds);
        var open = data.progress!.Find(static progress => progress.challenges is not { Count: > 0 } all
            || all.Exists(static challenge => !challenge.completed));
        // If no recorded world is open, the number of records serves as the index of the next one:
        // two records select worlds[2]. This relies on records in config order.
        if (open != null) data.selectedWorld = open.type;
        else if (data.progress.Count < worlds.Length) data.selectedWorld = worlds[data.progress.Count].type;
    }

    static void UpdateFor119()
    {
        foreach (var progress in GetData().progress!)
        {
            // Without this check, GetChallengeData would add an empty record, and the entry would
            // fall back to its first level.
            if (GetWorldConfig(progress.type) == null || progress.challenges is not { Count: > 0 }) continue;
            // With 5 levels in each area, a highest won level of 6 leads to old level 7, which is
            // area 1, level 2.
            var challenge = GetChallengeData(progress.type, 0);
            (progress.area, progress.level) = GetAreaAndLevelFromOldLevel(challenge.maxLevelCompleted + 1, progress.type);
            progress.completed = challenge.completed;
        }
        SaveData();
    }
}
