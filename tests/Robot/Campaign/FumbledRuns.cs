/*
 * Builds a list of seeded runs and lets Trials.Run put each through Play. Play opens a game
 * without a window, prepares the saved data and the agent, then lets a CareerPlayer with a Fumbler
 * attached go through the levels, calls, tower or raids. The seed feeds the session, the player
 * and the fumbler alike.
 */
namespace Robot;

/// <summary>Plays whole runs in all modes of the game with random keys and clicks. Each run must reach its end screen, and lead home.</summary>
static class FumbledRuns
{
    const int LevelsAtOnce = 10, Raids = 20;

    static readonly int[] levelsForOtherModes = [15, 60, 120, 200];

    static readonly DateTime someDay = new(2026, 12, 15, 12, 0, 0, DateTimeKind.Utc);

    /// <param name="Seed">also chooses the agent</param>
    sealed record Runs(string Name, int Seed, Func<CareerPlayer, IEnumerable<PlayedLevel>> Play)
    {
        /// <summary>
        /// Replaces the record's own text, which would list every property, because Play prints the
        /// run itself in its result line.
        /// </summary>
        public override string ToString() => Name;
    }

    public static int Run(string? only) => Trials.Run(only, "Random keys in          runs  seconds", All(new CampaignMap().LevelCount), Play);

    static IEnumerable<Runs> All(int levels)
    {
        var seed = 0;
        for (var first = 1; first <= levels; first += LevelsAtOnce)
        {
            // With 25 levels this gives 1-10, 11-20 and 21-25. The lambda captures these fresh
            // copies, as the loop shares a single variable first, which would have moved on by the
            // time the lambda runs.
            var (from, to) = (first, Math.Min(first + LevelsAtOnce - 1, levels));
            yield return new($"Levels {from}-{to}", seed++, player => player.Play(from, to));
        }
        foreach (var level in levelsForOtherModes)
        {
            yield return new($"Calls at level {level}", seed++, player => player.AnswerCalls(level));
            yield return new($"Tower at level {level}", seed++, player => player.Climb(level));
        }
        yield return new("Raids", seed, static player => player.GoOnRaids(1, Raids));
    }

    static (string Line, string? Fault) Play(Runs runs)
    {
        using var game = new Session(new(null, "", runs.Seed, 1280, 720, HasWindow: false, new() { DeviceTime = someDay }));
        TutorialFlow.ForceMainComplete();
        GameStorage.Save(new DebugUI.Data { forceHaveUltimate = true });
        game.Open();
        using var fumbler = new Fumbler(game, runs.Seed);
        var player = new CareerPlayer(game, runs.Seed, isSpared: true) { Fumbler = fumbler };
        player.Arrive();
        var (agents, items) = (Database.ReferenceItems.agents, ItemController.Instance!);
        // Wraps around, so with 5 agents seeds 1 and 6 would play the same one.
        var agent = agents[runs.Seed % agents.Count].id;
        if (!items.inventory.HasAgent(agent)) items.inventory.UnlockAgent(agent, raise: false, isNew: false);
        items.equipment.SetActiveAgentById(agent, raise: false);
        // The list makes the runs happen once, here; a lazy sequence could be played again by each
        // of the queries below.
        var played = runs.Play(player).ToList();
        var faults = string.Join('\n', played.SelectMany(static run => run.Faults));
        return ($"{runs,-24}{played.Count,4}{played.Sum(static run => run.Seconds),9:0}", faults == "" ? null : faults);
    }
}
