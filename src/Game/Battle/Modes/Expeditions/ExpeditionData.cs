namespace Game;

/// <summary>A tower: its floors, and the rewards for winning them.</summary>
[ContentOf("expeditions")]
public sealed partial class ExpeditionData
{
    /// <summary>Must never change, because saves hold it.</summary>
    public int id = -1;

    /// <summary>The model on the tower's roof.</summary>
    public string rewardIcon = "";

    /// <summary>The tower's floors, from the lowest to the highest.</summary>
    public List<ExpeditionLevel> levels = [];

    public ExpeditionLevel GetLevel(int index) => levels.Count == 0 ? default : levels[Math.Clamp(index, 0, levels.Count - 1)];

    public ExpeditionData With(IEnumerable<ExpeditionLevelRewardSaved> saved) => new()
    {
        id = id, rewardIcon = rewardIcon,
        levels = [.. levels.Select((level, index) => level with
        {
            rewards = [.. saved.Where(floor => floor.lvl == index).Select(static floor => floor.rewards).FirstOrDefault() ?? level.rewards ?? []],
        })],
    };

    public partial struct ExpeditionLevel
    {
        public List<ExpeditionRewardSingle>? rewards;

        /// <summary>Whether the last stage has a miniboss.</summary>
        public bool boss;

        public int stageCount;

        public readonly bool Has(ExpeditionRewardType type) => rewards?.Exists(reward => reward.type == type) ?? false;
    }

    /// <summary>One reward of a floor. Only the fields that its type needs are set.</summary>
    public struct ExpeditionRewardSingle
    {
        public ExpeditionRewardType type;

        /// <summary>The player gets this chest. If the <see cref="type"/> is AGENT_CARDS, the player gets only the chest's agent cards.</summary>
        public ChestQuality chestId;

        public ExpeditionRandomType randomType;

        /// <summary>The goods that the player gets. If they are random, the game picks them when the player enters the floor.</summary>
        public LootElement loot;

        /// <summary>For RANDOM_SHARDS.</summary>
        public List<AgentId>? agents;

        public int amount;

        /// <summary>If the <see cref="type"/> is AGENT_CARDS, the chest's level is this far above the enemies' level.</summary>
        public int addedChestLevels;

        public Rarity rarity;

        /// <summary>The weapon part that the player gets. The game picks it at random when the tower begins.</summary>
        public GameUtils.WeaponPartIdentifier weaponPartIdentifier;
    }

    /// <summary>The saved rewards of a floor with random weapon parts. They contain the parts that the game picked.</summary>
    public sealed class ExpeditionLevelRewardSaved
    {
        public int lvl;
        public List<ExpeditionRewardSingle>? rewards;
    }

    /// <summary>The rewards of a floor in saves from before version 1.2.1.</summary>
    public sealed class ExpeditionLevelReward
    {
        public List<ExpeditionRewardSingle>? rewards;
    }
}

public enum ExpeditionRewardType
{
    UNSET = -1,
    CHEST = 0,
    LOOT = 1,

    /// <summary>Unused.</summary>
    WEAPON = 2,

    RANDOM_SCRAP = 3,
    RANDOM_WEAPON_PART = 4,

    /// <summary>Shards of an agent that the player chooses.</summary>
    RANDOM_SHARDS = 5,

    /// <summary>A prize from a wheel.</summary>
    RANDOM = 6,

    AGENT_CARDS = 7,
}

/// <summary>The wheels of a tower. HARD has the better prizes.</summary>
public enum ExpeditionRandomType
{
    UNSET = 0,
    NORMAL = 1,
    HARD = 2,
}

/// <summary>The possible prizes of a tower's wheels.</summary>
[ContentOf("catalogues/expedition-rewards.json")]
public sealed class ExpeditionGambleData : OperationRewardData;

public sealed partial class Reference
{
    public readonly List<ExpeditionData> expeditionRewards = [.. ContentLibrary.Game.All<ExpeditionData>().OrderBy(static tower => tower.id)];

    public readonly OperationRewardData expeditionGambleData = ContentLibrary.Game.One<ExpeditionGambleData>();
}

public sealed partial class Database
{
    /// <summary>Returns the tower with this id. If no tower has this id, returns the first tower.</summary>
    public static ExpeditionData? GetExpeditionDataForId(int id) =>
        Reference.expeditionRewards.Find(tower => tower.id == id) ?? Reference.expeditionRewards.FirstOrDefault();
}
