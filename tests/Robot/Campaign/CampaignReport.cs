/*
 * Regroups the fights of all runs by stage, since one stage can be fought in several trials and
 * levels. Write prints a row of averages for each stage, with details if asked for, and puts the
 * faults last, where they are easy to find. Idle merges what the separate fights recorded about
 * cover and enemy positions.
 */
namespace Robot;

/// <summary>Sums up all fights: a line for each stage, and the faults.</summary>
sealed class CampaignReport(IReadOnlyList<TrialRun> runs, bool isDetailed)
{
    public int Faults => runs.Sum(static run => run.Faults.Count);

    public void Write(TextWriter output)
    {
        output.WriteLine("stage  fights  seconds  health lost  metres  enemies  unused cover  unused places");
        var all = runs.SelectMany(static run => run.Fights.Select(fight => (run.Trial.Level, Fight: fight)));
        // Each fight keeps the level of its trial, because the detail lines below need it after
        // the grouping by stage.
        foreach (var fights in all.GroupBy(static played => played.Fight.Id).OrderBy(static fights => fights.Key))
        {
            WriteStage(output, [.. fights.Select(static played => played.Fight)]);
            if (!isDetailed) continue;
            foreach (var (level, fight) in fights) output.WriteLine(
                $"       in level {level}: {fight.Seconds:0} s, {fight.Damage:0.00} health lost, {fight.Metres:0} m walked; enemies: {fight.Kinds}");
        }
        if (Faults > 0) output.WriteLine($"\nFaults: {Faults}");
        foreach (var fault in runs.SelectMany(static run => run.Faults)) output.WriteLine("  " + fault);
    }

    /// <summary>
    /// Expects at least one fight, as the first one supplies the stage's number and Average throws
    /// on an empty list. GroupBy never yields an empty group.
    /// </summary>
    void WriteStage(TextWriter output, List<StageFight> fights)
    {
        var cover = Idle(fights, static fight => fight.Cover);
        var spots = Idle(fights, static fight => fight.Spots);
        output.WriteLine($"{fights[0].Id,5}{fights.Count,8}{fights.Average(fight => fight.Seconds),9:0}"
            + $"{fights.Average(fight => fight.Damage),13:0.00}{fights.Average(fight => fight.Metres),8:0}"
            + $"{fights.Average(fight => fight.Enemies),9:0.0}"
            + $"{cover.Idle.Count,7} of {cover.All,-3}{spots.Idle.Count,8} of {spots.All}");
        if (!isDetailed) return;
        WritePlaces(output, "cover that never stood between the agent and an enemy", cover.Idle);
        WritePlaces(output, "places from which no enemy ever attacked", spots.Idle);
    }

    static void WritePlaces(TextWriter output, string what, List<Vector2> places)
    {
        if (places.Count == 0) return;
        output.WriteLine($"       {what}: "
            + string.Join(", ", places.Select(static place => $"{place.X:0.#} {place.Y:0.#}")));
    }

    /// <summary>Returns the places that were not used in any of these fights, and the number of all places.</summary>
    static (List<Vector2> Idle, int All) Idle(List<StageFight> fights, Func<StageFight, Dictionary<Vector2, bool>> parts)
    {
        // Merges places by their exact position. One use in any fight is enough: cover that is
        // false in two fights and true in a third counts once in All and isn't idle.
        var places = fights.SelectMany(parts).GroupBy(static part => part.Key, static part => part.Value).ToList();
        return ([.. places.Where(static place => !place.Contains(true)).Select(static place => place.Key)], places.Count);
    }
}
