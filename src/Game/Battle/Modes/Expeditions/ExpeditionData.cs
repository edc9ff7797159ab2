namespace Game;

/// <summary>A tower: its floors and what they pay.</summary>
[ContentOf("expeditions")]
public sealed partial class ExpeditionData
{
    /// <summary>The tower's number. Saves hold this number, so it must never change.</summary>
    public int id = -1;

    /// <summary>The name of the model that shows the reward on the tower's roof.</summary>
    public string rewardIcon = "";

    /// <summary>The lowest floor first.</summary>
    public List<ExpeditionLevel> levels = [];

    /// <summary>If the tower has no such floor, returns the nearest floor.</summary>
    public ExpeditionLevel GetLevel(int index) => levels.Count == 0 ? default : levels[Math.Clamp(index, 0, levels.Count - 1)];

    /// <summary>The same tower with these rewards in place of its own.</summary>
    public ExpeditionData With(IEnumerable<ExpeditionLevelRewardSaved> others) => new()
    {
        id = id, rewardIcon = rewardIcon,
        levels = [.. levels.Select((level, index) => level with
        {
            rewards = [.. others.Where(other => other.lvl == index).Select(static other => other.rewards).FirstOrDefault() ?? level.rewards ?? []],
        })],
    };

    public partial struct ExpeditionLevel
    {
        public List<ExpeditionRewardSingle>? rewards;

        /// <summary>Whether a miniboss waits in the floor's last stage.</summary>
        public bool boss;

        public int stageCount;

        public readonly bool Has(ExpeditionRewardType type) => rewards?.Exists(reward => reward.type == type) ?? false;
    }

    /// <summary>One reward. Only the fields that its type needs are set.</summary>
    public struct ExpeditionRewardSingle
    {
        public ExpeditionRewardType type;

        /// <summary>The chest that the player gets. <see cref="ExpeditionRewardType.AGENT_CARDS"/> gives only the cards in it.</summary>
        public ChestQuality chestId;

        public ExpeditionRandomType randomType;

        /// <summary>The loot to win. Random scrap and agent cards are chosen when the floor begins.</summary>
        public LootElement loot;

        /// <summary>The agents whose shards the player may choose.</summary>
        public List<AgentId>? agents;

        public int amount;

        /// <summary>Agent cards come from a chest. The chest's level is the level of the floor's enemies plus this number.</summary>
        public int addedChestLevels;

        public Rarity rarity;

        /// <summary>The weapon part to win, chosen when a new tower begins. Until then its type is 0.</summary>
        public GameUtils.WeaponPartIdentifier weaponPartIdentifier;
    }

    /// <summary>The stored rewards of one floor. They replace the tower's usual rewards.</summary>
    public sealed class ExpeditionLevelRewardSaved
    {
        public int lvl;
        public List<ExpeditionRewardSingle>? rewards;
    }

    /// <summary>Only used to read saves from before version 1.2.1.</summary>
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

    /// <summary>Not used by towers.</summary>
    WEAPON = 2,

    RANDOM_SCRAP = 3,
    RANDOM_WEAPON_PART = 4,

    /// <summary>Shards of an agent that the player chooses.</summary>
    RANDOM_SHARDS = 5,

    /// <summary>A prize from a wheel.</summary>
    RANDOM = 6,

    AGENT_CARDS = 7,
}

public enum ExpeditionRandomType
{
    UNSET = 0,
    NORMAL = 1,
    HARD = 2,
}

/// <summary>The possible prizes on the wheels of towers.</summary>
[ContentOf("catalogues/expedition-rewards.json")]
public sealed class ExpeditionGambleData : OperationRewardData;

public sealed partial class Reference
{
    /// <summary>In the order of their numbers.</summary>
    public readonly List<ExpeditionData> expeditionRewards = [.. ContentLibrary.Game.All<ExpeditionData>().OrderBy(static tower => tower.id)];

    public readonly OperationRewardData expeditionGambleData = ContentLibrary.Game.One<ExpeditionGambleData>();
}

public sealed partial class Database
{
    /// <summary>If the game no longer has this tower, returns the first tower.</summary>
    public static ExpeditionData? GetExpeditionDataForId(int id) =>
        Reference.expeditionRewards.Find(tower => tower.id == id) ?? Reference.expeditionRewards.FirstOrDefault();
}
