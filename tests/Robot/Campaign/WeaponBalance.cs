namespace Robot;

/// <summary>
/// Compares how much health each weapon costs its player. The same agent fights in the same levels with each weapon, and each time the
/// weapon's card shows the same combat power.
/// </summary>
static class WeaponBalance
{
    const int Rounds = 2, MoreRounds = 3;
    const float Least = 0.6f, Most = 1.5f;

    /// <summary>Weapons that are so near to a limit are played in more rounds.</summary>
    const float Near = 0.15f;

    /// <summary>Levels of all worlds in which agents lose much health.</summary>
    static readonly int[] levels = [11, 12, 13, 26, 30, 44, 54, 62, 97, 122, 162, 167];

    public static int Run(string? only)
    {
        var weapons = WeaponTrials.FindWeapons().FindAll(weapon => $"{weapon}".Contains(only ?? "", StringComparison.OrdinalIgnoreCase));
        var runs = Play(weapons, 1, Rounds);
        var middle = Middle();
        runs.AddRange(Play(weapons.FindAll(weapon => Cost(weapon) / middle is < Least + Near or > Most - Near), Rounds + 1, MoreRounds));
        Console.WriteLine("weapon                          levels  seconds  health lost in a level  compared with the middle weapon");
        var faults = runs.SelectMany(static run => run.Faults.Select(fault => $"{run.Trial.Weapon}, {fault}")).ToList();
        foreach (var weapon in weapons.OrderBy(Cost))
        {
            var (own, share) = (runs.FindAll(run => run.Trial.Weapon == weapon), Cost(weapon) / middle);
            Console.WriteLine($"{weapon,-30}{own.Count,8}{own.Average(static run => run.Fights.Sum(static fight => fight.Seconds)),9:0}"
                + $"{Cost(weapon),24:0.00}{share,12:0.00}");
            if (only == null && share is < Least or > Most) faults.Add($"{weapon} costs too {(share < 1 ? "little" : "much")} health.");
        }
        faults.ForEach(Console.WriteLine);
        return faults.Count == 0 ? 0 : 1;

        float Cost(WeaponId weapon) => runs.Where(run => run.Trial.Weapon == weapon).Average(static run => run.Fights.Sum(static fight => fight.Damage));

        float Middle() => weapons.Select(Cost).Order().ElementAt(weapons.Count / 2);
    }

    static List<TrialRun> Play(List<WeaponId> weapons, int firstRound, int rounds) =>
    [
        .. Campaign.Play([.. from weapon in weapons
                             from round in Enumerable.Range(firstRound, rounds)
                             from level in levels
                             select new Trial(level) { Weapon = weapon, Seed = round * 1000 + level }]),
    ];
}
