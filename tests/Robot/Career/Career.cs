/*
 * Lets simulated players play the campaign or another game mode, and prints a table of how they
 * fared. Run checks the arguments, plays one session for each player in parallel and gathers the
 * played levels in a shared bag. Write starts when all have finished; it groups the levels by
 * number, by weapon class and by player, and lists the faults. A fault in any level makes the exit
 * code 1.
 */
using System.Collections.Concurrent;
using System.Globalization;

namespace Robot;

/// <summary>Plays new games as people would, and reports how hard each level was.</summary>
static class Career
{
    public const string Option = "--career";

    static readonly DateTime someDay = new(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// With the tower, each player starts three days after the one before, on 15, 18 and 21
    /// December and so on, so that they do not all climb on the same date.
    /// </summary>
    static readonly DateTime firstDayOfTowers = new(2026, 12, 15, 12, 0, 0, DateTimeKind.Utc);

    const string Spared = "spared", Calls = "calls", Raids = "raids", Tower = "tower";
    const int UsualPlayers = 8, UsualLevels = 12, DaysOfATower = 3;

    const string Help = """
        ./test --career                 eight new players play the first world
        ./test --career 1-30 4          four new players play the first 30 levels
        ./test --career 80-84           eight players play levels 80 to 84; the earlier levels are only calculated
        ./test --career 1-210 2 spared  two players play levels 1 to 210, and are healed when less than half their health is left
        Calls, raids and the tower are game modes beside the campaign:
        ./test --career 12 4 calls      four players that have won 11 levels play all calls
        ./test --career 1-30 2 raids    two players go on the first 30 raids
        ./test --career 12 4 tower      four players that have won 11 levels climb a whole tower
        """;

    public static int Run(string[] arguments)
    {
        // A single number serves as both ends, so "12" gives 12 to 12. Text that is no number
        // becomes 0 and is refused below, as is "-5", which is split into an empty text and 5.
        var ends = Array.ConvertAll((arguments.ElementAtOrDefault(0) ?? $"1-{UsualLevels}").Split('-'), Number);
        var players = Number(arguments.ElementAtOrDefault(1) ?? $"{UsualPlayers}");
        var kind = arguments.ElementAtOrDefault(2);
        if (arguments.Length > 3 || kind is not (null or Spared or Calls or Raids or Tower) || ends.Length > 2 || ends[0] < 1 || ends[^1] < ends[0]
            || players < 1)
        {
            Console.Error.WriteLine(Help);
            return 1;
        }
        // The players add their levels in any order, so the report has to sort them.
        var played = new ConcurrentBag<PlayedLevel>();
        // A quarter of the processors, but at least one: 16 processors run 4 players at once, and
        // 2 processors run 1.
        var atOnce = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 4) };
        Parallel.For(0, players, atOnce, seed =>
        {
            // The number of the player is also the random seed of its game, so player 3 draws from
            // the same seed however many others play.
            using var game = new Session(new(null, "", seed + 1, 1280, 720, HasWindow: false,
                new() { DeviceTime = kind == Tower ? firstDayOfTowers.AddDays(DaysOfATower * seed) : someDay }));
            game.Open();
            var player = new CareerPlayer(game, seed + 1, isSpared: kind == Spared);
            player.Arrive();
            // Calls and the tower use just the first number, as the levels to start from. Raids
            // and the campaign use both ends.
            foreach (var level in kind switch
            {
                Calls => player.AnswerCalls(ends[0]),
                Raids => player.GoOnRaids(ends[0], ends[^1]),
                Tower => player.Climb(ends[0]),
                _ => player.Play(ends[0], ends[^1]),
            }) played.Add(level);
        });
        return Write(played) ? 0 : 1;
    }

    /// <summary>
    /// Returns 0 for text that cannot be read. Run accepts no number below 1, so 0 leads to the
    /// help text.
    /// </summary>
    static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>
    /// Prints the whole report and returns true if no level had a fault. Deaths and lost health are
    /// only shown; they do not make the run fail.
    /// </summary>
    static bool Write(IReadOnlyCollection<PlayedLevel> played)
    {
        Console.WriteLine("level   won at first try  deaths  seconds health lost   cash  scrap  weapons   power/recommended");
        foreach (var level in played.GroupBy(static one => one.Number).OrderBy(static level => level.Key))
        {
            Console.WriteLine($"{level.Key,3} {level.First().Name,-11}{level.Count(static one => one.Deaths == 0),3} of {level.Count(),-2}"
                + $"{level.Average(static one => one.Deaths),8:0.0}{level.Average(static one => one.Seconds),9:0}"
                + $"{level.Average(static one => one.LivesLost),12:0.00}"
                + $"{level.Average(static one => one.Cash),7:0}{level.Average(static one => one.Scrap),7:0}"
                + $"{level.Average(static one => one.Weapons),9:0.0}"
                + $"{level.Average(static one => one.Power),8:0}/{level.First().Asked}");
            // The news comes from the player with the lowest number, since the order in the bag is
            // not fixed.
            Console.WriteLine($"    what was new for one of the players: {string.Join(", ", level.MinBy(static one => one.Player)!.News)}");
            // Adds up the losses of all players by their cause, the greatest first. The sum is
            // then divided by the number of times the level was played: losses of 0.6 and 0.2 to
            // one cause in two games are shown as 0.40.
            var harm = level.SelectMany(static one => one.Harm).GroupBy(static one => one.Key, static one => one.Value)
                .OrderByDescending(Enumerable.Sum);
            Console.WriteLine($"    health lost to {string.Join(", ", harm.Take(4).Select(one => $"{one.Key} {one.Sum() / level.Count():0.00}"))}"
                + string.Concat(level.SelectMany(static one => one.FellIn).CountBy(static fall => fall)
                    .Select(static fall => $"; died {fall.Value} times in stage {fall.Key.Stage} with {fall.Key.Weapons}")));
        }
        WriteWeapons(played);
        // What a player owns at the end is taken from the highest level that it played.
        foreach (var player in played.GroupBy(static level => level.Player).OrderBy(static player => player.Key))
            Console.WriteLine($"player {player.Key} has at the end: {player.MaxBy(static level => level.Number)!.Belongings}");
        var faults = played.SelectMany(static level => level.Faults.Select(fault => $"player {level.Player}, level {level.Number}: {fault}"))
            .ToList();
        foreach (var fault in faults) Console.WriteLine(fault);
        return faults.Count == 0;
    }

    /// <summary>Writes for each class of weapon how much health its players lose, compared with all players of the same levels.</summary>
    static void WriteWeapons(IReadOnlyCollection<PlayedLevel> played)
    {
        // The average loss in each level is the yardstick, so a weapon carried in hard levels does
        // not look bad merely for that.
        var usual = played.GroupBy(static level => level.Number)
            .ToDictionary(static level => level.Key, static level => level.Average(static one => one.LivesLost));
        // A level counts once for each class of weapon that was carried in it, so the same loss
        // can appear in several lines.
        foreach (var carried in played.SelectMany(static level => level.Carried.Select(kind => (Kind: kind, Level: level)))
            .GroupBy(static one => one.Kind, static one => one.Level).OrderBy(static carried => carried.Key))
        {
            // The sums are divided, not the single levels, so a level without any loss does no
            // harm. Losses of 0.9 and 0.3 where 0.5 and 0.3 are usual give 1.2 / 0.8 = 1.50, half
            // as much again as usual.
            var share = carried.Sum(static level => level.LivesLost) / carried.Sum(level => usual[level.Number]);
            Console.WriteLine($"{carried.Key,-18} in {carried.Count(),4} levels, with {share:0.00} of the usual loss of health");
        }
    }
}
