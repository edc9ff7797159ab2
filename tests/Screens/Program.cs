using Screens;

// Screens            checks every state of every screen; needs no graphics
// Screens NAME...    checks these screens and saves a sheet of pictures for each
// Screens all        checks all screens and saves a sheet of pictures for each
// Screens long ...   does any of the above with longer texts, as in German
// Screens impatient  presses Enter and double-clicks everywhere, which must cost nothing; takes half an hour; NAME... tries only these screens
const string folder = "artifacts/screens";
var isImpatient = args is ["impatient", ..];
if (args is ["long", ..]) LongTexts.AreShown = true;
if (isImpatient || LongTexts.AreShown) args = args[1..];
var sheets = args is [] or ["all"] ? Sheet.All : [.. args.Select(name => Sheet.Find(name)).OfType<Sheet>()];
if (sheets.Count < args.Length && args is not ["all"])
{
    Console.WriteLine($"Unknown screen. These screens have a sheet: {string.Join(", ", Sheet.All.Select(sheet => sheet.Name))}");
    return 1;
}
var faults = Sheet.Missing.Select(screen => $"{screen.Name} has no sheet").ToList();
var states = sheets.Sum(sheet => sheet.States.Count);
var faulty = faults.Count;
if (isImpatient || args.Length == 0)
    Parallel.ForEach(sheets.SelectMany(sheet => sheet.States, (sheet, state) => (Sheet: sheet, State: state)), one =>
    {
        if (isImpatient) Hurry(one.Sheet, one.State);
        else Take(one.Sheet, one.State, camera: null);
    });
else
{
    using var camera = new SheetCamera(folder);
    foreach (var sheet in sheets)
    {
        foreach (var state in sheet.States) Take(sheet, state, camera);
        Console.WriteLine($"{camera.Save(sheet.Name)}: {string.Join(", ", sheet.States.Select(state => state.Name))}");
    }
}
foreach (var fault in faults.Order(StringComparer.Ordinal)) Console.WriteLine(fault);
Console.WriteLine($"{states - faulty + Sheet.Missing.Count} passed, {faulty} failed");
return faulty == 0 ? 0 : 1;

void Hurry(Sheet sheet, State state) =>
    Report(ImpatientPlayer.FindFaults(sheet, state).Select(fault => $"{sheet.Name}, {state.Name}: {fault}"));

void Take(Sheet sheet, State state, SheetCamera? camera)
{
    var found = new List<string>();
    using (var moment = new Moment(state))
    {
        foreach (var shape in state.Shapes)
        {
            moment.Become(shape);
            found.AddRange(ScreenCheck.FindFaults().Select(fault => $"{sheet.Name}, {state.Name}, {shape}: {fault}"));
            camera?.Take(shape);
        }
        found.AddRange(moment.Errors.Select(error => $"{sheet.Name}, {state.Name}: {error}"));
    }
    Report(found);
}

void Report(IEnumerable<string> found)
{
    var all = found.ToList();
    if (all.Count == 0) return;
    lock (faults)
    {
        faulty++;
        faults.AddRange(all);
    }
}
