namespace Game;

/// <summary>The kinds of chests. Saves hold their numbers, so a number must never change.</summary>
public enum ChestQuality
{
    UNSET = 0,
    TUTORIAL_SILVER_CHEST = 997,
    SILVER_GIFT_CHEST = 998,
    TUTORIAL_CHEST = 999,
    SILVER = 1001,
    GREEN = 1002,
    RED = 1003,
    PURPLE = 1004,
    SHOP_AGENTS = 1005,
    SHOP_WEAPONS = 1006,
    SHOP_UPGRADE = 1007,
    PASS_0_SMALL = 1500,
    PASS_0_MEDIUM = 1501,
    PASS_0_LARGE = 1502,
    EXPEDITION_MEDIUM = 2000,
    EXPEDITION_LARGE = 2001,
}
