namespace Game;

// Experience raises the player's own level.
public static partial class Account
{
    public static long GetCurrentXP() => Career.xp;

    public static long GetCurrentGoalXP() => GetGoalXpForLevel(GetLevel());

    public static long GetGoalXpForLevel(int level) =>
        GetConfig().xp_requirements is { Length: > 0 } table ? table[Math.Clamp(level - 1, 0, table.Length - 1)] : int.MaxValue;

    public static int GetMaxLevel() => GetConfig().xp_requirements.Length + 1;

    /// <summary>Whether the level is one of the three highest that the player can reach. Screens show "MAX" for all three.</summary>
    public static bool IsMaxLevel(int level) => level >= GetConfig().xp_requirements.Length - 1;

    public static LevelUpReward GetRewardForLevel(int level) => GetConfig().levelup_rewards.ElementAtOrDefault(level - 2);

    /// <summary>Returns the rewards of all levels from the one after <paramref name="level"/> to the present one.</summary>
    public static LevelUpReward GetRewardSince(int level)
    {
        var total = new LevelUpReward();
        for (var reached = Math.Max(level, 1) + 1; reached <= GetLevel(); reached++)
        {
            var reward = GetRewardForLevel(reached);
            total.cash += reward.cash;
            total.gems += reward.gems;
            total.tools += reward.tools;
        }
        return total;
    }

    public static int GetXpForLootLevel(int lootLevel) => Math.Max(Math.Max(lootLevel, 1) * GetConfig().xp_reward_per_level, 1);

    public static int GetXpForLevel(int enemyLevel, PlayType playType, OperationDifficulty difficulty, int stageCount)
    {
        var factor = playType switch
        {
            PlayType.STORY => GetConfig().story_multiplier,
            PlayType.OPERATION => GetConfig().xp_specop_multipliers.Where(entry => entry.difficulty == difficulty).Select(entry => entry.multiplier)
                .DefaultIfEmpty(1).First(),
            PlayType.EXPEDITION => 0,
            _ => 1,
        };
        return (int)MathF.Round(factor * GetXpForLootLevel(enemyLevel) * stageCount);
    }

    /// <summary>Adds experience, and raises the player's level when there is enough. The caller must save.</summary>
    public static void GainXP(long amount)
    {
        var career = Career;
        career.xp += amount;
        while (career.level < GetMaxLevel() && career.xp >= GetGoalXpForLevel(career.level))
        {
            career.xp -= GetGoalXpForLevel(career.level);
            career.level++;
            AnalyticsEvents.SendEvent_rank_up(career.level);
        }
        if (career.level >= GetMaxLevel()) career.xp = 0;
    }
}
