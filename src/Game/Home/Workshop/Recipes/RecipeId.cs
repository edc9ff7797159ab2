namespace Game;

/// <summary>The recipes of the workshop. Their numbers are stored in saves, and their names are parts of text keys.</summary>
public enum RecipeId
{
    UNSET = 0,
    WEAPON_PART_UNCOMMON = 1,
    WRENCH_0 = 2,
    AGENT_TAGS_UNCOMMON = 3,
    AGENT_TAGS_EXCEPTIONAL = 4,
    AGENT_TAGS_RARE = 5,
    WEAPON_PART_EXCEPTIONAL = 6,
    GEAR_BODY = 7,
    GEAR_HELMET = 8,
    WEAPON_PART_REASSEMBLE_COMMON = 9,
    WEAPON_PART_REASSEMBLE_UNCOMMON = 10,
    WEAPON_PART_REASSEMBLE_EXCEPTIONAL = 11,
    GEAR_REASSEMBLE_COMMON = 12,
    GEAR_REASSEMBLE_UNCOMMON = 13,
    GEAR_REASSEMBLE_EXCEPTIONAL = 14,
    GEAR_REASSEMBLE_RARE = 15,
    GEAR_REASSEMBLE_EPIC = 16,
    GEAR_ACCESSORY = 17,
    GEAR_GADGET = 18,
    GEAR_REASSEMBLE_HEAD = 19,
    GEAR_REASSEMBLE_BODY = 20,
    GEAR_REASSEMBLE_GADGET = 21,
    GEAR_REASSEMBLE_ACCESSORY = 22,
    GEAR_UPRGADE_COMMON = 23,
    GEAR_UPRGADE_UNCOMMON = 24,
    GEAR_UPRGADE_EXCEPTIONAL = 25,
    GEAR_UPRGADE_RARE = 26,

    GEAR_DISSASSEMBLE = 27,
}

public enum RecipeCategory
{
    GEAR = 0,
    RESOURCES = 1,
}

public enum RecipeSubCategory
{
    CREATE = 0,
    UPGRADE = 1,
    REASSEMBLE = 2,
}

public enum RecipeRewardType
{
    UNSET = 0,
    RANDOM_WEAPON_PART = 1,

    /// <summary>Exactly the loot in <see cref="WorkshopRecipeReward.lootElement"/>.</summary>
    LOOT_ELEMENT = 2,

    RANDOM_GEAR = 3,

    /// <summary>Random gear. Its slot and rarity come from the gear that the player puts in, unless the recipe sets them.</summary>
    RELATIVE_GEAR = 4,
}

public static partial class GameUtils
{
    public struct RecipeIdInteger
    {
        public RecipeId id;
        public int value;
    }
}
