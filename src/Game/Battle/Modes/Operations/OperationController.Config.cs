using Newtonsoft.Json;

namespace Game;

public sealed partial class OperationController
{
    /// <summary>
    /// The settings of operations. A server may send them. If the table <c>operations</c> or <c>operations_gen</c> from the server
    /// is empty or damaged, the game uses the table from <c>content/balance/operations.json</c>.
    /// </summary>
    public sealed class Config
    {
        public OperationConfig operation = new();
        public OperationGenDifficultyConfig[] generation_config = [];

        /// <summary>A curve that makes the enemies stronger or weaker as the player advances.</summary>
        public GameUtils.LevelOffset[] generation_scaling_levelOffsets = [];

        public int spinagain_gem_price;

        public static Config Parse(CorvaneGameConfig remote)
        {
            var own = new CorvaneGameConfig();
            var generation = Utils.JsonWrap<OperationGenDifficultyConfig>.FromJson(remote.operations_gen);
            return new()
            {
                operation = ReadOperations(remote.operations) ?? ReadOperations(own.operations)!,
                generation_config = generation.Length > 0 ? generation : Utils.JsonWrap<OperationGenDifficultyConfig>.FromJson(own.operations_gen),
                generation_scaling_levelOffsets = Utils.JsonWrap<GameUtils.LevelOffset>.FromJson(remote.operations_gen_scaling_offsets),
                spinagain_gem_price = Math.Max(1, remote.operations_spinagain_gems),
            };
        }

        static OperationConfig? ReadOperations(string text)
        {
            try
            {
                return PlainJson.Read<OperationConfig>(text) is { easyStages.Length: > 0, mediumStages.Length: > 0 } read ? read : null;
            }
            catch (JsonException error)
            {
                Log.Warning($"The operations can't be read ({text}); the game uses its own.", error);
                return null;
            }
        }

        public int GetLevelOffset(int level) => GameUtils.LevelOffset.At(generation_scaling_levelOffsets, level);

        public OperationGenDifficultyConfig GetGenerationConfig(OperationDifficulty difficulty) =>
            Array.Find(generation_config, entry => entry.difficulty == difficulty) ?? generation_config[0];
    }

    [BalanceTable(nameof(CorvaneGameConfig.operations))]
    public sealed class OperationConfig
    {
        public OperationNameConfig names = new();

        // Stage ids.
        public int[] easyStages = [];
        public int[] mediumStages = [];
        public int[] hardStages = [];

        public OperationsWorldConfig[] worlds = [];
    }

    /// <summary>
    /// The title of an operation consists of a word from each of these lists. The lists contain the keys of the words in <c>content/texts</c>.
    /// </summary>
    public sealed class OperationNameConfig
    {
        public string[] firstName = [];
        public string[] lastName = [];
    }

    public sealed class OperationsWorldConfig
    {
        public WorldType id;
        public EnemyType[] enemyTypes = [];
    }

    /// <summary>How to generate operations of one difficulty.</summary>
    [BalanceTable(nameof(CorvaneGameConfig.operations_gen))]
    public sealed class OperationGenDifficultyConfig
    {
        public OperationDifficulty difficulty;

        /// <summary>How many points the stages should have in all. An easy stage has 1 point, a medium one 2, a hard one 3.</summary>
        public int points;
        public int stagesMin;
        public int stagesMax;

        /// <summary>
        /// Added to <see cref="Account.GetMaxClearedNonSkulledEnemyLevel"/> to get the enemies' level. For example, -2 means two levels
        /// lower. After that, <see cref="Config.generation_scaling_levelOffsets"/> changes the level once more.
        /// </summary>
        public GameUtils.MinMaxValueInt lvlOffset;
    }
}
