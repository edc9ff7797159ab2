/*
 * Turns the account's numbers in the balance into one typed object, which the rest of Account
 * reads through GetConfig. ReadConfig does the work on behalf of the shared config holder: it
 * parses the JSON tables and lifts single numbers that are too low to a floor. The tables keep
 * whatever length they have, so code that looks up a level in them has to cope with levels outside
 * the table.
 */
namespace Game;

public static partial class Account
{
    public sealed class Config
    {
        /// <summary>The experience that the player needs on each level to reach the next. The first number is for level 1.</summary>
        public long[] xp_requirements = [];

        /// <summary>
        /// Multiplied by the level of the loot or enemy: with 10, level 7 is worth 70.
        /// </summary>
        public int xp_reward_per_level;
        /// <summary>
        /// The first entry for a difficulty counts, and a difficulty without an entry gets a factor
        /// of 1.
        /// </summary>
        public SpecOpDifficultyXpMultiplier[] xp_specop_multipliers = [];

        /// <summary>The rewards for reaching each level, starting with level 2.</summary>
        public LevelUpReward[] levelup_rewards = [];

        public int unlock_lvl_shop_dailies;
        public int unlock_lvl_operations;
        public int unlock_lvl_operations_hard;
        public int unlock_lvl_operations_extreme;
        public int starting_gems;
        public int unlock_lvl_expeditions;
        public int unlock_lvl_raids;
        public int unlock_lvl_workshop;
        public int raid_unlock_ticket_reward;
        public int workshop_unlock_fragment_reward;
        public float story_multiplier;
    }

    [BalanceTable(nameof(CorvaneGameConfig.account_xp_specop_diff_mul))]
    public struct SpecOpDifficultyXpMultiplier
    {
        public OperationDifficulty difficulty;
        public float multiplier;
    }

    /// <summary>
    /// As a struct it defaults to zeros, so a level without an entry simply rewards nothing and
    /// needs no null check.
    /// </summary>
    [BalanceTable(nameof(CorvaneGameConfig.account_levelup_rewards))]
    public struct LevelUpReward
    {
        public int cash;
        public int gems;
        public int tools;
    }

    public static Config GetConfig() => config.Value;

    /// <summary>
    /// The player's level is at least 1, so an unlock level of 0 becomes 1 and means open from the
    /// start. Of the single numbers, only starting_gems may be 0. A story_multiplier of 0.5 becomes
    /// 1, so it can raise story experience but not lower it.
    /// </summary>
    static Config ReadConfig(CorvaneGameConfig balance) => new()
    {
        xp_requirements = Utils.JsonWrap<long>.FromJson(balance.account_xp_requirements),
        xp_reward_per_level = Math.Max(1, balance.account_xp_per_loot_level),
        xp_specop_multipliers = Utils.JsonWrap<SpecOpDifficultyXpMultiplier>.FromJson(balance.account_xp_specop_diff_mul),
        levelup_rewards = Utils.JsonWrap<LevelUpReward>.FromJson(balance.account_levelup_rewards),
        unlock_lvl_shop_dailies = Math.Max(1, balance.account_unlocklvl_shop_dailies),
        unlock_lvl_operations = Math.Max(1, balance.account_unlocklvl_operations),
        unlock_lvl_operations_hard = Math.Max(1, balance.account_unlocklvl_operations_hard),
        unlock_lvl_operations_extreme = Math.Max(1, balance.account_unlocklvl_operations_extreme),
        starting_gems = Math.Max(0, balance.account_starting_gems),
        unlock_lvl_expeditions = Math.Max(1, balance.account_unlocklvl_expeditions),
        unlock_lvl_raids = Math.Max(1, balance.account_unlocklvl_raids),
        unlock_lvl_workshop = Math.Max(1, balance.account_unlocklvl_workshop),
        raid_unlock_ticket_reward = Math.Max(1, balance.account_raid_unlock_ticket_reward),
        workshop_unlock_fragment_reward = Math.Max(1, balance.account_workshop_unlock_fragment_reward),
        story_multiplier = Math.Max(1, balance.account_story_multiplier),
    };
}
