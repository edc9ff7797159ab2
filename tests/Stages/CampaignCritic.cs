using System.Text.Json.Nodes;
using Engine;
using Game;

namespace Stages;

/// <summary>
/// Says where the balance asks for something that its stages cannot give: a stage that nobody drew, fewer places than people, a place
/// that comes back too soon.
/// </summary>
public static class CampaignCritic
{
    const int LevelsUntilReturn = 20, LeastKinds = 3;

    public static IReadOnlyList<string> FindFaults()
    {
        var faults = new List<string>();
        JudgeCampaign(faults);
        JudgeLists(faults);
        return faults;
    }

    static void JudgeCampaign(List<string> faults)
    {
        var (number, seen) = (0, new Dictionary<int, int>());
        foreach (var world in WorldController.GetConfig().worlds)
            foreach (var (areaIndex, area) in world.areas.Index())
                for (var level = 0; level < area.levels.Length; level++)
                {
                    number++;
                    var name = $"{world.type} area {areaIndex + 1} level {level + 1}";
                    var isBoss = level == area.levels.Length - 1;
                    if (area.GetEnemyTypes(level).Select(KindsFighting).Sum() < LeastKinds) faults.Add($"{name}: {LeastKinds} kinds of people are the least.");
                    var stages = area.GetStages(level);
                    var faces = WorldController.GetNewFaces(world.type, areaIndex, level);
                    faults.AddRange(faces.Where((face, turn) => !stages.Where((stage, i) => i % faces.Count == turn && HasPlaceFor(face, stage)).Any())
                        .Select(face => $"{name}: {face} is new, and has no place in the stages where he should come."));
                    for (var i = 0; i < stages.Length; i++)
                    {
                        if (!StageLibrary.Ids.Contains(stages[i]))
                        {
                            faults.Add($"{name}: there is no stage {stages[i]}.");
                            continue;
                        }
                        var stage = StageLibrary.Get(stages[i]);
                        if (seen.TryGetValue(stage.Plan, out var last) && number - last < LevelsUntilReturn)
                            faults.Add($"{name}: stage {stage.Id} returns after {number - last} levels.");
                        seen[stage.Plan] = number;
                        if (isBoss && i == stages.Length - 1) continue;
                        var (places, wanted) = (PlacesFor(stage, area, level, i), area.GetEnemyCount(level, i));
                        if (places < wanted.min) faults.Add($"{name}: {wanted.min} people have {places} places in stage {stage.Id}.");
                    }
                }
    }

    static bool HasPlaceFor(EnemyType kind, int stage) => StageLibrary.Ids.Contains(stage)
        && StageLibrary.Get(stage).Spots.Any(spot => spot.Density <= 1 && EnemyMap.Loaded.GetTypes(spot.Category).Contains(kind));

    static int KindsFighting(int type) => EnemyMap.Loaded.GetCategory((EnemyType)type) == EnemyCategory.None ? 0 : 1;

    /// <summary>Places that are used at this density, and find somebody among the level's kinds.</summary>
    static int PlacesFor(StageText stage, EpisodeController.AreaConfig area, int level, int index)
    {
        var kinds = area.GetEnemyTypes(level);
        return stage.Spots.Count(spot => spot.Density <= area.GetDensity(level, index)
            && EnemyMap.Loaded.GetTypes(spot.Category).Any(type => kinds.Contains((int)type)));
    }

    /// <summary>What raids and operations draw from.</summary>
    static void JudgeLists(List<string> faults)
    {
        var raid = JsonNode.Parse(Corvane.gameConfig.raid)!;
        var operations = JsonNode.Parse(Corvane.gameConfig.operations)!;
        var least = (int)raid["enemyCount"]!["min"]!;
        Judge("raids", raid["stages"]!, least);
        foreach (var list in new[] { "easyStages", "mediumStages", "hardStages" }) Judge(list, operations[list]!, 1);
        foreach (var world in operations["worlds"]!.AsArray())
        {
            var kinds = world!["enemyTypes"]!.AsArray().Select(type => (EnemyType)(int)type!).ToList();
            foreach (var id in new[] { "easyStages", "mediumStages", "hardStages" }.SelectMany(list => operations[list]!.AsArray().Select(id => (int)id!)))
                if (StageLibrary.Ids.Contains(id) && !StageLibrary.Get(id).Spots.Any(spot => EnemyMap.Loaded.GetTypes(spot.Category).Any(kinds.Contains)))
                    faults.Add($"operations in {(WorldType)(int)world["id"]!}: nobody works in stage {id}.");
        }
        var blocked = raid["blockedEnemies"]!.AsArray().Select(type => (EnemyType)(int)type!).ToList();
        if (blocked.Find(static type => !Enum.IsDefined(type)) is not EnemyType.None and var nobody) faults.Add($"raids: there is no kind {nobody} to leave out.");
        Judge("minibosses", JsonNode.Parse(Corvane.gameConfig.miniboss_stages)!, 1);

        void Judge(string name, JsonNode ids, int places)
        {
            foreach (var id in ids.AsArray().Select(id => (int)id!))
                if (!StageLibrary.Ids.Contains(id)) faults.Add($"{name}: there is no stage {id}.");
                else if (StageLibrary.Get(id).Spots.Count < places) faults.Add($"{name}: stage {id} has fewer than {places} places.");
                else if (name == "minibosses" && !StageLibrary.Get(id).Spots.Any(spot => spot.CanBeMiniboss))
                    faults.Add($"{name}: stage {id} has no place for one.");
        }
    }
}
