/*
 * Checks the lists that decide which stages are played, and returns each problem as a line of
 * text. JudgeCampaign walks through the worlds, areas and levels in order, since the distance
 * between two uses of a stage depends on that order. JudgeOtherLists then checks the stages of
 * raids, operations and minibosses. Both add to one list of faults and go on after a fault, so a
 * single run reports them all. The configurations and the stage library are read from the running
 * game, so start one before calling FindFaults.
 */
using Engine;
using Game;

namespace Stages;

/// <summary>Checks the game's lists of stages. For example, each stage needs enough places for enemies.</summary>
public static class CampaignCritic
{
    /// <summary>
    /// LevelsUntilReturn counts levels across the whole campaign, not within one area.
    /// </summary>
    const int LevelsUntilReturn = 20, LeastKinds = 3;

    public static IReadOnlyList<string> FindFaults()
    {
        var faults = new List<string>();
        JudgeCampaign(faults);
        JudgeOtherLists(faults);
        return faults;
    }

    static void JudgeCampaign(List<string> faults)
    {
        // The level number keeps rising across areas and worlds. The dictionary holds the number
        // of the level that last used each plan.
        var (number, seen) = (0, new Dictionary<int, int>());
        // The file names serve only to name the world in a message. Their ordinal order must match
        // the order of the worlds in the configuration, because both are read with the same index.
        var files = Directory.GetFiles(Path.Combine(ContentLibrary.Game.Root, "balance", "worlds"), "*.json").Order(StringComparer.Ordinal).ToArray();
        foreach (var (worldIndex, world) in WorldController.GetConfig().worlds.Index())
            foreach (var (areaIndex, area) in world.areas.Index())
                for (var level = 0; level < area.levels.Length; level++)
                {
                    number++;
                    var name = $"{Path.GetFileName(files[worldIndex])}: area {areaIndex + 1} level {level + 1}";
                    var isBoss = level == area.levels.Length - 1;
                    // Types without a category are not counted as a kind.
                    var kinds = area.GetEnemyTypes(level).Count(static kind => EnemyMap.Loaded.GetCategory(kind) != EnemyCategory.None);
                    if (kinds < LeastKinds) faults.Add($"{name}: this level has {kinds} kinds of enemies, but needs at least {LeastKinds}.");
                    var stages = area.GetStages(level);
                    var faces = WorldController.GetNewFaces(world.type, areaIndex, level);
                    // The stages of a level take turns at introducing new enemies. With two new
                    // faces and five stages, the first face belongs to stages 0, 2 and 4, and the
                    // second to 1 and 3. One suitable stage is enough for each face. Without new
                    // faces the inner condition never runs, so there is no division by zero.
                    faults.AddRange(faces.Where((face, turn) => !stages.Where((stage, i) => i % faces.Count == turn && HasPlaceFor(face, stage))
                        .Any())
                        .Select(face => $"{name}: {face} is new, but the stages that should introduce it have no place for it."));
                    for (var i = 0; i < stages.Length; i++)
                    {
                        // An unknown stage is reported and left out here, because the checks below
                        // need its text.
                        if (!StageLibrary.Ids.Contains(stages[i]))
                        {
                            faults.Add($"{name}: there is no stage {stages[i]}.");
                            continue;
                        }
                        var stage = StageLibrary.Get(stages[i]);
                        // The key is the plan and not the id, so stages that share a plan count as
                        // repeats of each other. A plan used in level 5 is a fault in level 24,
                        // after 19 levels, but not in level 25. Using it twice in one level gives
                        // 0 and is a fault too.
                        if (seen.TryGetValue(stage.Plan, out var last) && number - last < LevelsUntilReturn)
                            faults.Add($"{name}: stage {stage.Id} returns after {number - last} levels. The minimum is {LevelsUntilReturn}.");
                        seen[stage.Plan] = number;
                        // The last stage of an area's last level is excused from the count of
                        // places, but only after its return has been checked and recorded.
                        if (isBoss && i == stages.Length - 1) continue;
                        var (places, wanted) = (PlacesFor(stage, area, level, i), area.GetEnemyCount(level, i));
                        if (places < wanted.min)
                            faults.Add($"{name}: stage {stage.Id} needs places for {wanted.min} enemies of this level's kinds, and has {places}.");
                    }
                }
    }

    /// <summary>
    /// Returns false for an unknown stage instead of loading it, since the caller asks before it
    /// has checked the ids.
    /// </summary>
    static bool HasPlaceFor(EnemyType kind, int stage) => StageLibrary.Ids.Contains(stage)
        && StageLibrary.Get(stage).Spots.Any(spot => spot.Density <= 1 && EnemyMap.Loaded.GetTypes(spot.Category).Contains(kind));

    /// <summary>Counts the places that suit this level's enemies. Leaves out places that the game sometimes keeps empty.</summary>
    static int PlacesFor(StageText stage, EpisodeController.AreaConfig area, int level, int index)
    {
        var kinds = area.GetEnemyTypes(level);
        // A place counts once, even if several of this level's enemies suit it. Its density must
        // not exceed the density of this stage in the level.
        return stage.Spots.Count(spot => spot.Density <= area.GetDensity(level, index)
            && EnemyMap.Loaded.GetTypes(spot.Category).Any(type => kinds.Contains(type)));
    }

    static void JudgeOtherLists(List<string> faults)
    {
        var raid = PlainJson.Read<RaidController.Config>(Corvane.gameConfig.raid)!;
        var operations = PlainJson.Read<OperationController.OperationConfig>(Corvane.gameConfig.operations)!;
        Judge("raids", raid.stages, raid.enemyCount.min);
        Judge("easyStages", operations.easyStages, 1);
        Judge("mediumStages", operations.mediumStages, 1);
        Judge("hardStages", operations.hardStages, 1);
        // Combines each world with all three difficulty lists. Unknown ids are skipped, because
        // the calls above have already reported them.
        foreach (var world in operations.worlds)
            foreach (var id in (int[])[.. operations.easyStages, .. operations.mediumStages, .. operations.hardStages])
                if (StageLibrary.Ids.Contains(id)
                    && !StageLibrary.Get(id).Spots.Any(spot => EnemyMap.Loaded.GetTypes(spot.Category).Any(world.enemyTypes.Contains)))
                    faults.Add($"operations in {world.id}: stage {id} has no place for any of this world's enemies.");
        // The name is more than a label: Judge compares it to decide whether a stage also needs a
        // place for a miniboss.
        Judge("minibosses", PlainJson.ReadTable<int[]>(Corvane.gameConfig.miniboss_stages)!, 1);

        void Judge(string name, int[] ids, int places)
        {
            // Each id gives at most one fault. Its existence is tested first, so that the later
            // tests can load the stage.
            foreach (var id in ids)
                if (!StageLibrary.Ids.Contains(id)) faults.Add($"{name}: there is no stage {id}.");
                else if (StageLibrary.Get(id).Spots.Count < places) faults.Add($"{name}: stage {id} has fewer than {places} places.");
                else if (name == "minibosses" && !StageLibrary.Get(id).Spots.Any(spot => spot.CanBeMiniboss))
                    faults.Add($"{name}: stage {id} has no place for a miniboss.");
        }
    }
}
