using Newtonsoft.Json;

namespace Game;

/// <summary>The types of raid difficulties. These names are also used in text keys and in analytics.</summary>
public enum RaidDifficultyType
{
    Recruit = 0,
    Mercenary = 1,
    Guerilla = 2,
}

public sealed partial class RaidController
{
    /// <summary>The settings of raids. If the server sends faulty ones, the game uses its own.</summary>
    [BalanceTable(nameof(CorvaneGameConfig.raid))]
    public sealed class Config
    {
        /// <summary>The difficulties of raids, the easiest first.</summary>
        public Difficulty[] difficulties = [];

        public int[] stages = [];
        public EnemyCount enemyCount;

        public EnemyType[] blockedEnemies = [];

        /// <summary>How many stages a raid has. [3, 3] means always three. [3, 5] means three or four, but never five.</summary>
        public int[] numStages = [];

        /// <summary>
        /// The stages in which a miniboss may come, read from <see cref="CorvaneGameConfig.miniboss_stages"/>. If that list is empty,
        /// a miniboss may come in any of the <see cref="stages"/>.
        /// </summary>
        [JsonIgnore]
        public int[] minibossStages = [];

        public static Config Parse(CorvaneGameConfig remote)
        {
            var config = Read(remote.raid) ?? Read(new CorvaneGameConfig().raid)!;
            for (var i = 1; i < config.difficulties.Length; i++)
                if (config.difficulties[i].type == config.difficulties[i - 1].type)
                    config.difficulties[i].index = config.difficulties[i - 1].index + 1;
            config.minibossStages = [.. Utils.JsonWrap<int>.FromJson(remote.miniboss_stages).Where(LevelController.DoesStageExist)];
            if (config.minibossStages.Length == 0) config.minibossStages = config.stages;
            return config;
        }

        static Config? Read(string text)
        {
            try
            {
                if (PlainJson.Read<Config>(text) is { difficulties.Length: > 0, numStages: [> 0, _] } read
                    && Array.TrueForAll(read.difficulties, static difficulty => difficulty.enemyLevel is { Length: 2 }))
                {
                    read.stages = Array.FindAll(read.stages, LevelController.DoesStageExist);
                    if (read.stages.Length > 0) return read;
                }
                Log.Warning($"The settings of raids are incomplete ({text}); the game uses its own.");
            }
            catch (JsonException error)
            {
                Log.Warning($"The settings of raids can't be read ({text}); the game uses its own.", error);
            }
            return null;
        }

        public struct Difficulty
        {
            public RaidDifficultyType type;

            /// <summary>Counts the difficulties of each type from 0. For example, the second Recruit difficulty has the index 1.</summary>
            [JsonIgnore]
            public int index;

            /// <summary>The enemies' level in the first stage, and in the last.</summary>
            public int[] enemyLevel;

            public readonly int MaxLevel => enemyLevel[1];

            public readonly int GetRecommendedCP() => EnemyStats.GetCombatPower(EnemyType.ShieldBully, MaxLevel, offset: 1);

            public readonly string GetTitle() => LocalizedUIText.GetString($"{type}_n".ToLowerInvariant(), index + 1);

            public override readonly string ToString() => $"Type: [{type}], index: {index}, enemyLevel: [{enemyLevel[0]}, {enemyLevel[1]}]";
        }
    }
}
