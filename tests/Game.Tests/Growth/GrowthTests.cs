/*
 * Plays the whole campaign once for each of 40 seeds and checks that its difficulty stays within
 * fixed limits. The campaigns run in parallel, each in its own game, and their won levels are then
 * joined and grouped by world. For each world the test writes a summary and compares averages over
 * the players with the constants at the top of the class. Breaches are collected in a list and
 * asserted at the very end, so one run reports all of them.
 */
using Robot;

namespace Game.Tests.Growth;

/// <summary>Simulated players go through the whole campaign without spending real money.</summary>
public sealed class GrowthTests(ITestOutputHelper output)
{
    const int Players = 40;
    /// <summary>
    /// The two limits differ at the edge: an average of exactly 2 tries passes, while exactly 10
    /// idle steps is already a fault.
    /// </summary>
    const double MostTries = 2, IdleSteps = 10;

    /// <summary>In each level of the first world, at most this many players get nothing new.</summary>
    const int MostPlayersWithNothingNew = 2;

    /// <summary>
    /// The expected average power after the last level of each world. A world that is played but
    /// has no entry here makes the lookup throw.
    /// </summary>
    static readonly Dictionary<WorldType, int> powerAtEnd = new()
    {
        [WorldType.CITY] = 2600, [WorldType.OFFICE] = 10000, [WorldType.FOREST] = 27000, [WorldType.TRAINSTATION] = 58000,
        [WorldType.DIGSITE] = 114000, [WorldType.LABORATORY] = 200000, [WorldType.CASINO] = 355000,
    };

    /// <summary>
    /// Allowed factor in both directions. For the city, 2600 permits averages from about 1955 (2600
    /// / 1.33) to 3458 (2600 * 1.33).
    /// </summary>
    const double PowerSlack = 1.33;

    /// <summary>The players' average power in a world must lie between these multiples of the recommended power.</summary>
    const double LeastPower = 1, MostPower = 2.5;

    [Fact]
    public void TheCampaignIsNeitherTooEasyNorTooHard()
    {
        var players = new List<PaperLevel>[Players];
        // Each worker writes only its own array element, so no lock is needed. The spread runs the
        // lazy iterator to its end inside the worker, which also disposes of the game there.
        Parallel.For(0, Players, new() { MaxDegreeOfParallelism = 4 }, seed => players[seed] = [.. Play(seed + 1)]);
        var faults = new List<string>();
        foreach (var world in players.SelectMany(static player => player).GroupBy(static won => won.World))
        {
            output.WriteLine(Describe([.. world]));
            if (world.Average(static won => won.Tries) is > MostTries and var tries) faults.Add($"{world.Key} takes {tries:0.0} tries a level");
            // Only wins of the highest level number in the world count here.
            var power = world.GroupBy(static won => won.Number).MaxBy(static level => level.Key)!.Average(static won => won.PowerAfter);
            if (power / powerAtEnd[world.Key] is < 1 / PowerSlack or > PowerSlack)
                faults.Add($"{world.Key} ends with a power of {power:0} in place of {powerAtEnd[world.Key]}");
            if (world.Average(static won => won.Power / (double)won.Asked) is (< LeastPower or > MostPower) and var share)
                faults.Add($"{world.Key} is played with {share:0.0} times the recommended power");
            if (world.Average(static won => won.IdleSteps) >= IdleSteps) faults.Add($"{world.Key} leaves unused cash for {IdleSteps} upgrades");
            foreach (var level in world.GroupBy(static won => won.Number))
                if (world.Key == WorldType.CITY && level.Count(static won => won.News == 0) is > MostPlayersWithNothingNew and var poor)
                    faults.Add($"level {level.Key} brings nothing new to {poor} of {Players} players");
        }
        Assert.Empty(faults);
    }

    static IEnumerable<PaperLevel> Play(int seed)
    {
        // The game lives until the enumeration ends, so callers have to enumerate to the end or
        // dispose of the enumerator.
        using var game = Quellmark.Start(seed: seed);
        foreach (var won in PaperCampaign.Play(game)) yield return won;
    }

    static string Describe(List<PaperLevel> world)
    {
        var hardest = world.GroupBy(static won => won.Number, static won => won.Tries).OrderByDescending(static level => level.Average()).Take(5);
        return $"{world[0].World}: {world.Average(static won => won.Tries):0.0} tries a level, "
            + $"{world.Sum(static won => won.Hours) / Players:0.0} hours, "
            + $"{world.Average(static won => won.Power / (float)won.Asked):0.0} times the recommended power; "
            + $"hardest levels: {string.Join(", ", hardest.Select(static level => $"{level.Key} ({level.Average():0.0} tries)"))}; "
            + $"unused cash for {world.Average(static won => won.IdleSteps):0.0} upgrades"
            + $". At the end of this world, one player has {world[^1].Belongings}";
    }
}
