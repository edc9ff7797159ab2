/*
 * Works out what a level of an area contains: its stages, enemy types, counts, levels and elites.
 * Most getters take the level's own setting first, then baseConfig, then a fixed or global
 * default. Tables may hold one value, two values to blend between, or one value for each stage,
 * and ValueAt, AtStage and Between read these forms. Blending mostly follows GetAreaProgress, so
 * difficulty rises smoothly across the levels of an area. Level and stage numbers start at 0.
 */
namespace Game;

public sealed partial class EpisodeController
{
    /// <summary>A part of a world or of an episode.</summary>
    public sealed partial class AreaConfig
    {
        const float ManyElites = 0.2f;
        const float DensityWithoutTable = 3;
        static readonly EnemyCount CountWithoutTable = new() { min = 100, chance = 1 };

        public WorldType type;

        /// <summary>The area's defaults for settings that a level leaves out.</summary>
        public WorldController.WorldConfig.LevelConfig baseConfig = new();

        public WorldController.WorldConfig.LevelConfig[] levels = [];

        /// <summary>Returns false if the area has no levels, or if a level has no stages. A server may send such an area by mistake.</summary>
        public static bool CanBePlayed(AreaConfig? area) => area is { levels: { Length: > 0 } levels }
            && levels.Select(static (level, number) => (level, number))
                .All(entry => entry.level is not null && area.GetStages(entry.number).Length > 0);

        public MinibossConfig? miniboss;

        public EnemyType[] GetEnemyTypes(int level) => LevelAt(level)?.enemyTypes ?? baseConfig.enemyTypes ?? [];

        public int[] GetStages(int level) => LevelAt(level)?.stages ?? baseConfig.stages ?? [];

        public bool IsFixedStageOrder(int level) => LevelAt(level)?.IsFixedStageSequence() ?? false;

        public HashSet<EnemyType> GetAllEnemyTypes() =>
            [.. Enumerable.Range(0, levels.Length).SelectMany(GetEnemyTypes)];

        /// <summary>Returns a random stage that was not played yet. If the level has a fixed order, returns its next stage instead.</summary>
        /// <param name="startOver">called if all stages were played already, so that the caller can clear its list of played stages</param>
        public int ChooseStage(int level, int stageIndex, List<int>? playedInEarlierLevels, List<int>? playedInThisRun, uint seed, Action startOver)
        {
            var stages = GetStages(level);
            // A stage index past the end repeats the last stage: with stages 4, 7 and 9, index 5
            // gives 9. The level needs at least one stage, which CanBePlayed checks.
            if (IsFixedStageOrder(level)) return stages[Math.Min(stageIndex, stages.Length - 1)];
            var pool = stages.Distinct().Except(playedInEarlierLevels ?? []).Except(playedInThisRun ?? []).ToList();
            if (pool.Count == 0)
            {
                startOver();
                pool = [.. stages];
            }
            // The same seed and the same pool give the same stage again.
            return pool.RandomElementSeeded(new MersenneTwister(seed));
        }

        /// <summary>
        /// A stageCount of 0 or less counts as not set. The stages of baseConfig are not considered
        /// here.
        /// </summary>
        public int GetStageCount(int level) => LevelAt(level) switch
        {
            { stageCount: > 0 and var count } => count,
            { stages.Length: > 0 and var count } => count,
            _ => 1,
        };

        /// <summary>From 0 at the area's first stage to 1 at its last.</summary>
        public float GetAreaProgress(int level, int stage)
        {
            var (before, all) = (stage, 0);
            for (var i = 0; i < levels.Length; i++)
            {
                if (i < level) before += GetStageCount(i);
                all += GetStageCount(i);
            }
            return all > 1 ? before / (float)(all - 1) : 1;
        }

        public float GetDensity(int level, int stage) =>
            ValueAt(LevelAt(level)?.density ?? baseConfig.density, level, stage) ?? DensityWithoutTable;

        public float GetEliteChance(int level, int stage) =>
            ValueAt(EliteChances(level), level, stage) ?? Corvane.gameConfig.enemy_convert_elite_chance;

        public EnemyCount GetEnemyCount(int level, int stage) => (LevelAt(level)?.enemyCounts ?? baseConfig.enemyCounts) switch
        {
            null or [] => CountWithoutTable,
            { Length: > 2 } oneForEachStage => AtStage(oneForEachStage, stage),
            var firstAndLast => EnemyCount.Lerp(firstAndLast[0], firstAndLast[^1], Share(GetAreaProgress(level, stage))),
        };

        /// <summary>
        /// A level's own pair of values is spread over that level's stages, while the pair in
        /// baseConfig is spread over the whole area. For example, 10 and 14 in a level of five
        /// stages give 11 at stage 1.
        /// </summary>
        public int GetEnemyLevel(int level, int stage)
        {
            if (LevelAt(level)?.enemyLevel is not { Length: > 0 } own) return Between(baseConfig.enemyLevel, GetAreaProgress(level, stage));
            var last = GetStageCount(level) - 1;
            var levelProgress = last > 0 ? stage / (float)last : 1;
            return own.Length > 2 ? AtStage(own, stage) : Between(own, levelProgress);
        }

        /// <summary>
        /// An own value of 0 is respected, and a negative one means that baseConfig decides.
        /// </summary>
        public int GetEliteLevelAdd(int level) => LevelAt(level)?.eliteLevelAdd is >= 0 and var own ? own : Math.Max(baseConfig.eliteLevelAdd, 0);

        public bool HasMiniboss() => miniboss is { type: not EnemyType.None };

        public bool IsBossLevel(int level) => HasMiniboss() && level == levels.Length - 1;

        /// <summary>
        /// One number for the whole level: its own highest value, or else a blend by level number
        /// instead of by stage. In an area of five levels, level 2 lies halfway, so 10 and 20 give
        /// 15.
        /// </summary>
        public int GetEnemyLevelForLevel(int level)
        {
            if (LevelAt(level)?.enemyLevel is { Length: > 0 } own) return own.Max();
            var areaProgress = levels.Length > 1 ? level / (levels.Length - 1f) : 0;
            return Between(baseConfig.enemyLevel, areaProgress);
        }

        public int GetMaxEnemyCombatPower(int level)
        {
            // Elites raise the estimate only if their highest chance is above ManyElites. Rare
            // ones are ignored.
            var hasElites = (EliteChances(level) is { Length: > 0 } chances ? chances.Max()
                : Corvane.gameConfig.enemy_convert_elite_chance) > ManyElites;
            var enemyLevel = GetEnemyLevelForLevel(level) + (hasElites ? GetEliteLevelAdd(level) : 0);
            // The appended 0 is the answer for a level without enemy types, since Max throws on an
            // empty sequence.
            return GetEnemyTypes(level).Select(type => EnemyStats.GetCombatPower(type, enemyLevel, hasElites ? 1 : 0)).Append(0).Max();
        }

        /// <summary>
        /// Averages the level with its direct neighbours, which evens out jumps, and rounds down to
        /// a multiple of ten: 240, 250 and 275 average 255 and give 250. The first and last levels
        /// have one neighbour each.
        /// </summary>
        public int GetRecommendedCP(int level)
        {
            IEnumerable<int> neighbourhood = level == 0 ? [0, 1] : level == levels.Length - 1 ? [level, level - 1] : [level, level + 1, level - 1];
            return (int)(neighbourhood.Average(GetMaxEnemyCombatPower) / 10) * 10;
        }

        /// <summary>
        /// Returns null for a number outside the area instead of throwing, which makes the getters
        /// fall back to their defaults.
        /// </summary>
        WorldController.WorldConfig.LevelConfig? LevelAt(int level) => level >= 0 && level < levels.Length ? levels[level] : null;

        float[]? EliteChances(int level) => LevelAt(level)?.eliteChance ?? baseConfig.eliteChance;

        /// <summary>
        /// Three or more entries belong to the stages of the level, and the last one also serves
        /// later stages. Two entries are blended over the area, so 2 and 4 give 3 at its middle.
        /// One entry is constant.
        /// </summary>
        float? ValueAt(float[]? table, int level, int stage) => table switch
        {
            null or [] => null,
            { Length: > 2 } oneForEachStage => AtStage(oneForEachStage, stage),
            var firstAndLast => float.Lerp(firstAndLast[0], firstAndLast[^1], Share(GetAreaProgress(level, stage))),
        };

        static T AtStage<T>(T[] table, int stage) => table[Math.Min(stage, table.Length - 1)];

        /// <summary>
        /// Only the first two entries count, a single entry is constant, and a missing table gives
        /// 1. MathF.Round takes halves to the even number, so 10.5 becomes 10.
        /// </summary>
        static int Between(int[]? table, float share) =>
            table is { Length: > 0 } ? (int)MathF.Round(float.Lerp(table[0], table[Math.Min(1, table.Length - 1)], Share(share))) : 1;

        static float Share(float share) => Math.Clamp(share, 0, 1);
    }
}
