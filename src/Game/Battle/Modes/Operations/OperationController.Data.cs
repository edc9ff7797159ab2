namespace Game;

public sealed partial class OperationController
{
    public const string KEY = "OPERATION_CONTROLLER_DATA_KEY";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>A copy of the operation that the player chose last.</summary>
        public OperationData lastOperationCopy;

        /// <summary>The operations that the menu shows at present, the easiest first.</summary>
        public OperationData[]? activeOperations;

        public int lastResetTimestamp;

        /// <summary>The ids of the stages in the latest operations, the oldest first. New operations avoid these stages.</summary>
        public List<int>? previousStages = [];

        public bool newOperations;
    }

    public struct OperationData
    {
        const int StagesWithoutFatigue = 4;
        const float FatigueAStage = 0.05f;

        public string? id;

        public string? title;
        public bool completed;

        public int enemyLevel;

        public GambleReward[]? allGambleRewards;

        /// <summary>
        /// What the player wins with the first spin of the wheel, as an index of <see cref="allGambleRewards"/>. Null before the victory, -1 for
        /// no prize.
        /// </summary>
        public int? firstPrize;

        public OperationRewards receivedRewards;
        public WorldType worldType;
        public OperationDifficulty difficulty;
        public int[]? stages;
        public uint seed;

        /// <summary>
        /// Returns the combat power that the agent should have: as much as the strongest possible enemy, and more if the operation has many stages.
        /// </summary>
        public readonly int GetRecommendedCP()
        {
            var level = enemyLevel;
            var strongest = GetEnemyTypesForWorldType(worldType).Select(kind => EnemyStats.GetCombatPower(kind, level, offset: 1)).Append(0).Max();
            var further = Math.Max((stages?.Length ?? 0) - StagesWithoutFatigue, 0);
            return (int)MathF.Round(strongest * (1 + FatigueAStage * further * (further + 1) / 2));
        }

        public readonly Rarity GetHighestRewardRarity() => GameUtils.GetHighestGambleRarity(allGambleRewards);
    }

    public sealed class GambleReward
    {
        public LootElement reward;

        public int weight;
    }

    public struct OperationRewards
    {
        public List<ItemWeapon>? weapons;
        public List<GameUtils.AgentIdWithCount>? agents;
        public CurrencyData currencies;
        public Rarity gambleRarity;

        public static bool CanHold(LootElement reward) => reward.type switch
        {
            LootType.CASH or LootType.GEMS or LootType.RAID_TICKET or LootType.WEAPON_SCRAP or LootType.WEAPON_PARTS or LootType.AGENT_CARDS =>
                reward.amount > 0,
            LootType.AGENT or LootType.AGENT_SHARDS => Database.GetAgentForId(reward.agentId) != null,
            LootType.WEAPON => reward.weapon?.GetWeaponData() != null,
            _ => false,
        };

        /// <summary>Returns all these rewards in one list, the best first.</summary>
        public readonly LootList ToLoot()
        {
            var list = new LootList();
            foreach (var agent in agents ?? []) list.AddAgent(agent.id, skip: false);
            foreach (var shard in currencies.agentShards ?? []) list.AddAgentShards(shard.agentId, shard.amount);
            list.AddDropsCollection(new() { items = [.. (weapons ?? []).OrderByDescending(static weapon => weapon.rarity)],
                currencyData = currencies });
            return list;
        }

        public bool Add(LootElement reward)
        {
            if (!CanHold(reward))
            {
                Log.Error($"A wheel can't give {reward}.");
                return false;
            }
            if (reward.type == LootType.AGENT) (agents ??= []).Add(new() { id = reward.agentId, count = reward.amount });
            else if (reward.type == LootType.WEAPON) (weapons ??= []).Add(reward.weapon!);
            else currencies.Add(reward);
            return true;
        }
    }
}
