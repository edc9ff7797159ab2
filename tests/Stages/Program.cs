using System.Globalization;
using Stages;

// Reads and writes the content of this repository when it is built without "-c Release".
// Stages 617 618 700-720              what a player would find wrong with them, and their pictures from above
// Stages all                          every stage; "plans" are those that were drawn by hand
// Stages mirror 617 as 203            writes the mirrored plan as a new stage; "turn" has the exit where the start was
// Stages turn 617 as 204 r>h m>k      ... and puts others in their places
const string folder = "artifacts/stages";
var stages = Path.Combine(ContentLibrary.Game.Root, "stages");
if (args is ["mirror" or "turn" or "copy", var from, "as", var to, .. var changes])
{
    var plan = new StagePlan(PathOf(from));
    if (args[0] == "mirror") plan.Mirror();
    if (args[0] == "turn") plan.Turn();
    foreach (var change in changes.Where(change => change.Length > 1 && change[1] == '>')) plan.Exchange(change);
    File.WriteAllText(PathOf(to), plan.Write(Whole(to), changes.FirstOrDefault(change => change.Length < 2 || change[1] != '>')));
    args = [to];
}
var wanted = args.SelectMany(Wanted).ToList();
if (wanted.Count == 0)
{
    Console.WriteLine("Name stages: 617, 617-628, plans, all. Or: mirror 617 as 203");
    return 1;
}
var faults = 0;
foreach (var id in wanted)
{
    using var game = Quellmark.Start();
    foreach (var fault in FaultsOf(id))
    {
        Console.WriteLine($"{id}: {fault}");
        faults++;
    }
}
if (!args.Contains("quick"))
    foreach (var picture in StagePictures.Save(wanted, WorldType.CITY, folder)) Console.WriteLine(picture);
return faults == 0 ? 0 : 1;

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

static int Whole(string text) => int.Parse(text, CultureInfo.InvariantCulture);

static IEnumerable<int> Wanted(string word) => word switch
{
    "all" => StageLibrary.Ids,
    "plans" => StageLibrary.Ids.Where(id => StageLibrary.Get(id).Plan == id),
    _ when word.Split('-') is [var first, var last] => StageLibrary.Ids.Where(id => id >= Whole(first) && id <= Whole(last)),
    _ => int.TryParse(word, CultureInfo.InvariantCulture, out var id) && StageLibrary.Ids.Contains(id) ? [id] : [],
};
