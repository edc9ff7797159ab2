namespace Game;

/// <summary>The seasons of the pass. Only those with a file in <c>content/seasons</c> are played.</summary>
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

    // The player picks the exact reward.
    SELECT_SCRAP = 3,
    SELECT_WEAPON_PART = 4,
    SELECT_SHARDS = 5,
}

/// <summary>A season of the pass, with its rewards.</summary>
[ContentOf("seasons")]
public sealed partial class PassData
{
    const int SecondsADay = 86400;

    [FileName] public PassId id;
    [TextKey] public string titleKey = "";

    /// <summary>In days.</summary>
    public int seasonLength = 30;

    /// <summary>The season's icon.</summary>
    [Look] public string look = "";

    public bool showBeams = true;

    // The background and the glow of the season's card.
    public Color colorPrimary;
    public Color colorSecondary;

    /// <summary>The outfits of the two agents beside the pass, from left to right.</summary>
    [Look] public string[] wearers = [];

    /// <summary>The free reward for each level. The first is for level 0.</summary>
    public List<PassReward> freeRewards = [];

    /// <summary>The elite pass's reward for each level. The first is for level 0.</summary>
    public List<PassReward> paidRewards = [];

    public string title => LocalizedUIText.GetString(titleKey);

    public int GetSeasonLengthSeconds() => seasonLength * SecondsADay;

    /// <summary>A reward for one level of the pass. Only the fields for its type are set.</summary>
    public sealed partial class PassReward
    {
        public PassRewardType type = PassRewardType.UNSET;
        public ChestQuality chestId;

        public LootElement loot;

        /// <summary>Describes the weapon reward. Only <c>rarity</c> and <c>itemLevel</c> are used: the game chooses the weapon.</summary>
        public ChestRewardsMin.ItemWeaponMin weapon;

        /// <summary>For SELECT_SHARDS.</summary>
        public List<AgentId> agents = [];

        /// <summary>How many shards, weapon parts or pieces of scrap the player gets.</summary>
        public int amount;

        /// <summary>The rarity of the weapon parts.</summary>
        public Rarity rarity;
    }
}

public sealed partial class Reference
{
    public readonly List<PassData> passes = [.. ContentLibrary.Game.All<PassData>().OrderBy(static season => season.id)];
}
