/*
 * Builds one operation for each difficulty, with its stages, enemy level, prizes and title.
 * GenerateNewOperations goes through the difficulties in random order and sorts the results at the
 * end. Stages are drawn by tier until their points reach the goal of the difficulty, and their ids
 * go into the saved list previousStages, which keeps later draws away from them. If a tier runs
 * short, the oldest ids are forgotten first. The recent words of titles are remembered only in
 * memory.
 */
namespace Game;

// Generates operations, with stages that were not used lately.
public sealed partial class OperationController
{
    const int LeastEnemyLevel = 3, Seeds = 5000000, MostSteps = 10, HardestTier = 3;

    /// <summary>
    /// Makes a new list on each call, because GenerateNewOperations empties the one it gets.
    /// </summary>
    static List<OperationDifficulty> Difficulties =>
        [OperationDifficulty.EASY, OperationDifficulty.MEDIUM, OperationDifficulty.HARD, OperationDifficulty.EXTREME];

    static OperationData[] GenerateNewOperations()
    {
        var config = balance.Value;
        var level = Account.GetMaxClearedNonSkulledEnemyLevel();
        var worlds = CampaignProgress.GetCompletedWorlds();
        var left = Difficulties;
        List<OperationData> operations = [];
        List<AgentId> agents = [];
        while (left.Count > 0)
        {
            var difficulty = left.TakeRandom(keepLast: false);
            // The prizes use this level, but the enemies use the one after the curve. If the
            // player has cleared level 10, an offset of -2 gives 8 for the prizes, and a curve of
            // -1 then gives 7 for the enemies. The floor of 3 applies before the curve, so enemies
            // can still end up at 1 or 2.
            var enemyLevel = Math.Max(LeastEnemyLevel, level + config.GetGenerationConfig(difficulty).lvlOffset.GetRandom());
            var operation = new OperationData
            {
                id = RandomSource.NewGuid().ToString(),
                difficulty = difficulty,
                stages = GenerateStagesForDifficulty(difficulty, record: true),
                enemyLevel = Math.Max(1, enemyLevel + config.GetLevelOffset(level)),
                allGambleRewards = GenerateGambleRewards(difficulty, enemyLevel, agents),
                worldType = worlds.Count > 0 ? worlds.RandomElement() : WorldType.CITY,
                seed = (uint)RandomSource.Range(0, Seeds),
            };
            operation.title = GenerateTitle(difficulty, operation.worldType);
            operations.Add(operation);
            // Hands the agents offered so far to the prize draws of the operations that follow.
            agents.AddRange(operation.allGambleRewards.Where(static prize => prize.reward.type == LootType.AGENT)
                .Select(static prize => prize.reward.agentId));
        }
        // Restores the order that the menu's list promises, the easiest first.
        return [.. operations.OrderBy(static operation => operation.difficulty)];
    }

    static GambleReward[] GenerateGambleRewards(OperationDifficulty difficulty, int enemyLevel, List<AgentId> offeredAgents)
    {
        var data = ContentLibrary.Game.One<OperationRewardData>();
        // The content needs an entry for this difficulty, since GetGambles returns null without
        // one.
        var gamble = data.GetGambles(difficulty)!;
        return [.. GameUtils.GenerateGambleRewards(
            gamble, data.gambleRewardCount, enemyLevel, gamble.nonCurrencyCount.GetRandom(), data.averageRewardWeight, offeredAgents)];
    }

    // ---- Stages

    public static void TestStageGen() => Difficulties.ForEach(TestStageGen);

    static void TestStageGen(OperationDifficulty difficulty)
    {
        var stages = GenerateStagesForDifficulty(difficulty, record: true);
        Log.Info($"Generated for {difficulty} [sz: {stages.Length}]\n[ {string.Join(',', stages)} ]");
    }

    /// <param name="record">whether to remember the chosen stages, so that later operations avoid them</param>
    internal static int[] GenerateStagesForDifficulty(OperationDifficulty difficulty, bool record)
    {
        var rules = balance.Value.GetGenerationConfig(difficulty);
        var available = GetAvailableStages();
        // A single tier might have to supply all the stages, so each needs stagesMax unused ones.
        // With 10 hard stages, 7 of them used, and a stagesMax of 4, only 3 are left, and up to 4
        // used ones of each tier are released.
        if (Enumerable.Range(1, HardestTier).Any(tier => available.Count(stage => stage.Tier == tier) < rules.stagesMax))
        {
            ForgetOldestStages(rules.stagesMax);
            SaveData();
            // Adds the forgotten stages. Stages already in the list are now in it twice, so they are chosen more often.
            available.AddRange(GetAvailableStages());
        }
        var hardest = IsOperationDifficultyUnlocked(OperationDifficulty.HARD) ? HardestTier : HardestTier - 1;
        var chosen = new List<(int Tier, int Id)>();
        // Adds up the tier that was really taken, which differs from the wanted one when that has
        // run out.
        for (var total = 0; chosen.Count < rules.stagesMax && total < rules.points; total += chosen[^1].Tier)
        {
            var missing = (chosen.Count == rules.stagesMin ? rules.stagesMax : rules.stagesMin) - chosen.Count;
            if (missing == 0) break;
            // Shares the missing points among the missing stages and rounds up: 7 points for 3
            // stages give a cap of 3, or 2 while hard operations are locked.
            var most = Math.Clamp((int)MathF.Ceiling((rules.points - total) / (float)missing), 1, hardest);
            // The last possible stage may not fall below the cap, because no later stage could
            // make up the points.
            var isLast = missing == 1 && chosen.Count == rules.stagesMax - 1;
            chosen.Add(TakeStageOfTier(available, RandomSource.Range(isLast ? most : 1, most + 1)));
            // Adding at the end keeps the oldest first, as ForgetOldestStages expects.
            // CheckGenerateNewOperations saves the list later.
            if (record) Loaded.previousStages!.Add(chosen[^1].Id);
        }
        return [.. chosen.OrderBy(static stage => stage.Tier).Select(static stage => stage.Id)];
    }

    static List<(int Tier, int Id)> GetAvailableStages()
    {
        var config = balance.Value.operation;
        int[][] tiers = [config.easyStages, config.mediumStages, config.hardStages];
        return [.. tiers.SelectMany(static (ids, index) => ids.Select(id => (index + 1, id)))
            .Where(static stage => !Loaded.previousStages!.Contains(stage.Item2))];
    }

    /// <summary>Takes a random stage of this tier from the list. If none is left, it takes a stage of another tier.</summary>
    static (int Tier, int Id) TakeStageOfTier(List<(int Tier, int Id)> available, int tier)
    {
        for (var step = 0; step <= MostSteps && available.Count > 0; step++)
        {
            if (available.FindAll(stage => stage.Tier == tier) is { Count: > 0 } fitting)
            {
                var taken = fitting.RandomElement();
                // Removes by id, because a refilled list can contain a stage twice and the
                // operation would otherwise repeat it.
                available.RemoveAll(stage => stage.Id == taken.Id);
                return taken;
            }
            // Tries the next harder tier, or the one below the hardest. From 1 the search goes to
            // 2, 3, 2, 3, so only MostSteps ends it when those are empty.
            tier += tier < HardestTier ? 1 : -1;
        }
        return (tier, balance.Value.operation.easyStages.RandomElement());
    }

    static void ForgetOldestStages(int countOfEachTier)
    {
        var (config, used) = (balance.Value.operation, Loaded.previousStages!);
        // The ids to forget are copied with ToList first, because removing from the list while the
        // query still reads it would throw.
        foreach (var tier in (int[][])[config.easyStages, config.mediumStages, config.hardStages])
            foreach (var id in used.Where(tier.Contains).Take(countOfEachTier).ToList()) used.Remove(id);
    }

    // ---- Titles

    static string GenerateTitle(OperationDifficulty difficulty, WorldType world)
    {
        var names = balance.Value.operation.names;
        var (first, last) = (PickUnusedName(names.firstName), PickUnusedName(names.lastName));
        // Without a word from both lists, the title is made of the world and the difficulty, such
        // as CITY HARD.
        return (first != "" && last != "" ? $"{first} {last}" : $"{world} {difficulty}").ToUpperInvariant();

        string PickUnusedName(string[] keys)
        {
            var recent = state.Value.recentNames;
            var name = keys.Where(static key => key != null).Select(static key => LocalizedUIText.GetString(key)).Except(recent).ToList()
                .RandomElement() ?? "";
            recent.Add(name);
            // Both lists share this memory, so it stays one shorter than the shorter list. With 10
            // first and 8 last names it keeps 7 words, and a list of different words always has
            // one left.
            var remembered = Math.Max(Math.Min(names.firstName.Length, names.lastName.Length) - 1, 0);
            recent.RemoveRange(0, Math.Max(recent.Count - remembered, 0));
            return name;
        }
    }
}
