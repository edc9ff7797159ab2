using Motion;

// Motion            measures how fighters move
// Motion films      films every scene in Moments.cs, and saves a sheet of pictures for each
// Motion run turn   films only the scenes "run" and "turn"
const string folder = "artifacts/motion";
if (args.Length == 0) return Measures.Run();

var moments = Moments.All.Where(moment => args is ["films"] || args.Contains(moment.Name)).ToList();
if (moments.Count == 0)
{
    Console.WriteLine($"Choose from: films, {string.Join(", ", Moments.All.Select(moment => moment.Name))}");
    return 1;
}
foreach (var moment in moments)
{
    using var fight = new Fight(moment.Ground ?? Ground.Yard, moment.Weapon, moment.Agent);
    using var film = new Film();
    moment.Play(fight, film);
    var path = Path.Combine(folder, moment.Name + ".png");
    film.Save(path);
    Console.WriteLine(path);
}
return 0;
