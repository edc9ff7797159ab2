namespace Game;

/// <summary>Includes seasons whose file is not written yet.</summary>
public enum PassId
{
    SEASON_1 = 0,
    SEASON_2 = 1,
    SEASON_3 = 2,
    SEASON_4 = 3,
    SEASON_5 = 4,
    SEASON_6 = 5,
    SEASON_7 = 6,
    SEASON_8 = 7,
    SEASON_9 = 8,
    SEASON_10 = 9,
    SEASON_11 = 10,
    SEASON_12 = 11,
}

public enum PassRewardType
{
    UNSET = -1,
    CHEST = 0,
    LOOT = 1,

    WEAPON = 2,

    // For these types the player picks the exact reward.
    SELECT_SCRAP = 3,
    SELECT_WEAPON_PART = 4,
    SELECT_SHARDS = 5,
}

/// <summary>A season: a file of <c>content/seasons</c>, named as its <see cref="PassId"/>.</summary>
[ContentOf("seasons")]
public sealed partial class PassData
{
    const int SecondsADay = 86400;

    [FileName] public PassId id;
    [TextKey] public string titleKey = "";

    /// <summary>The length of the season in days.</summary>
    public int seasonLength = 30;

    /// <summary>The model of the season's sign.</summary>
    [Look] public string look = "";

    public bool showBeams = true;

    /// <summary>The background of the season's card.</summary>
    public Color colorPrimary;
    /// <summary>The glow on the season's card.</summary>
    public Color colorSecondary;

    /// <summary>Outfits of the two agents beside the rewards, the left one first.</summary>
    [Look] public string[] wearers = [];

    // One reward for each level, from 0. Both lists are equally long.
    public List<PassReward> freeRewards = [];
    public List<PassReward> paidRewards = [];

    public string title => LocalizedUIText.GetString(titleKey);

    public int GetSeasonLengthSeconds() => seasonLength * SecondsADay;

    /// <summary>One reward. Only the fields that its type needs are set.</summary>
    public sealed partial class PassReward
    {
        public PassRewardType type = PassRewardType.UNSET;
        public ChestQuality chestId;

        /// <summary>Cash, gems, tools, raid tickets or gear fragments.</summary>
        public LootElement loot;

        /// <summary>Only <c>rarity</c> and <c>itemLevel</c> are used.</summary>
        public ChestRewardsMin.ItemWeaponMin weapon;

        /// <summary>The game offers as many agents as this list names, but may choose others.</summary>
        public List<AgentId> agents = [];

        /// <summary>The amount of shards, parts or scrap.</summary>
        public int amount;

        /// <summary>The rarity of parts.</summary>
        public Rarity rarity;
    }
}

public sealed partial class Reference
{
    public readonly List<PassData> passes = [.. ContentLibrary.Game.All<PassData>().OrderBy(static season => season.id)];
}
