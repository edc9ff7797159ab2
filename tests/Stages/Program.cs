using System.Globalization;
using Stages;

// Build without "-c Release": a release build reads and writes a copy of the content.
// Stages 617 618 700-720              checks these stages and takes pictures from above
// Stages all quick                    checks all stages and the levels that use them, without pictures
// Stages plans fight                  checks stages drawn by hand, and takes pictures of fights
// Stages mirror 617 as 900            writes the mirrored stage 617 as the new stage 900
// Stages turn 617 as 901              turns stage 617 by 180 degrees, and writes the result as the new stage 901
// Stages turn 617 as 901 "r>h"        also replaces the first ranged enemy with a heavy one
const string folder = "artifacts/stages", quick = "quick", fight = "fight";
var stages = Path.Combine(ContentLibrary.Game.Root, "stages");
if (Array.IndexOf(args, "as") is > 1 and var middle)
{
    var (id, more) = (args[middle + 1], args[(middle + 2)..]);
    var plan = new StagePlan(PathOf(args[middle - 1]));
    try
    {
        if (File.Exists(PathOf(id))) throw new InvalidOperationException($"There is a stage {id} already. Choose another number.");
        if (args.Take(middle).Contains("mirror")) plan.Mirror();
        if (args.Take(middle).Contains("turn")) plan.Turn();
        foreach (var change in more.Where(IsChange)) plan.ReplaceLetter(change);
    }
    catch (InvalidOperationException reason)
    {
        Console.WriteLine(reason.Message);
        return 1;
    }
    File.WriteAllText(PathOf(id), plan.Write(Whole(id), more.FirstOrDefault(word => !IsChange(word) && word is not (quick or fight))));
    args = [id, .. args.Where(word => word is quick or fight)];
}
var wanted = args.SelectMany(Wanted).ToList();
if (wanted.Count == 0)
{
    Console.WriteLine("Name the stages to check: 617, 617-628, plans (all stages drawn by hand), or all. To make a new stage: mirror 617 as 900");
    return 1;
}
var faults = 0;
foreach (var id in wanted)
{
    using var game = Quellmark.Start();
    if (!args.Contains("all")) PrintLevelInfo(id);
    foreach (var fault in FaultsOf(id))
    {
        Console.WriteLine($"{id}: {fault}");
        faults++;
    }
}
if (args.Contains("all"))
{
    using var game = Quellmark.Start();
    foreach (var fault in CampaignCritic.FindFaults())
    {
        Console.WriteLine(fault);
        faults++;
    }
}
if (args.Contains(fight))
    foreach (var picture in FightPictures.Save(wanted, folder)) Console.WriteLine(picture);
else if (!args.Contains(quick))
    foreach (var picture in StagePictures.Save(wanted, WorldType.CITY, folder)) Console.WriteLine(picture);
return faults == 0 ? 0 : 1;

static void PrintLevelInfo(int id) => Console.WriteLine($"{id}: {GetStageInfo(StageLibrary.Get(id))}");

static string GetStageInfo(StageText stage)
{
    var kinds = stage.Spots.CountBy(static spot => spot.Category).Select(static kind => $"{kind.Key}: {kind.Value}");
    return $"Enemies: {stage.Spots.Count} ({stage.Spots.Count(static spot => spot.CanBeElite)} Elite), [{string.Join("; ", kinds)}]"
        + (stage.Comment.Length > 0 ? $", Comments: {stage.Comment}" : "") + (stage.Lootboxes.Count > 0 ? "" : ", NO CHEST!!!");
}

static IReadOnlyList<string> FaultsOf(int id)
{
    try
    {
        return StageCritic.FindFaults(id);
    }
    catch (ContentException fault)
    {
        return [fault.Message];
    }
}

string PathOf(string id) => Path.Combine(stages, $"{id}.txt");

static bool IsChange(string word) => word.Length == 3 && word[1] == '>';

static int Whole(string text) => int.Parse(text, CultureInfo.InvariantCulture);

static IEnumerable<int> Wanted(string word) => word switch
{
    "all" => StageLibrary.Ids,
    "plans" => StageLibrary.Ids.Where(id => StageLibrary.Get(id).Plan == id),
    _ when word.Split('-') is [var first, var last] => StageLibrary.Ids.Where(id => id >= Whole(first) && id <= Whole(last)),
    _ => int.TryParse(word, CultureInfo.InvariantCulture, out var id) && StageLibrary.Ids.Contains(id) ? [id] : [],
};
