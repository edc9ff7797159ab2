using Motion;

// Motion            measures how people move, each measure beside its goal
// Motion films      films every staged moment, a sheet each; or name some of them
const string folder = "artifacts/motion";
if (args.Length == 0) return Measures.Run();

var moments = Moments.All.Where(moment => args is ["films"] || args.Contains(moment.Name)).ToList();
if (moments.Count == 0)
{
    Console.WriteLine($"There is: films, {string.Join(", ", Moments.All.Select(moment => moment.Name))}");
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
