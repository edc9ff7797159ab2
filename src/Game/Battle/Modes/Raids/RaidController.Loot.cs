namespace Game;

public sealed partial class RaidController
{
    const int MostElites = 2;

    public static bool IsBonusLootActive() => GetData().instance is { doubleBonuses: true };

    /// <summary>How much more cash than usual the player finds in a raid. 1 means twice as much.</summary>
    public static float GetBonusMultiplierCash(int enemyLevel, bool boosted) => 1;

    /// <summary>How much more often than usual the player finds a weapon in a raid. 1 means twice as often.</summary>
    public static float GetBonusMultiplierGuns(int enemyLevel, bool boosted) => 1;

    public static float GetCurrentBonusMultiplierCash() =>
        GetData().instance is { } run ? GetBonusMultiplierCash(GetPlayedDifficultyConfig().MaxLevel, run.doubleBonuses) : 0;

    public static float GetCurrentBonusMultiplierGuns() =>
        GetData().instance is { } run ? GetBonusMultiplierGuns(GetPlayedDifficultyConfig().MaxLevel, run.doubleBonuses) : 0;

    public static (ChestQuality Quality, int Weight)[] GetChestWeights(bool boosted) => boosted
        ? [(ChestQuality.GREEN, 75), (ChestQuality.RED, 20), (ChestQuality.PURPLE, 5)]
        : [(ChestQuality.SILVER, 60), (ChestQuality.GREEN, 30), (ChestQuality.RED, 10)];

    /// <summary>Returns random loot for a whole raid that the player completes without a fight.</summary>
    public static DropController.DropsCollection GetAutoClearLootForSelectedDifficulty(bool boosted)
    {
        LootGenerator.SetWeaponDropsAllowed(true);
        GenerateInstance(boosted);
        var (loot, levels, most) = (new DropController.DropsCollection(), GetPlayedDifficultyConfig().enemyLevel, (float)GetConfig().enemyCount.min);
        for (var stage = 0; stage < Run.totalStages; stage++)
        {
            var count = (int)MathF.Round(RandomSource.Range(most / 2, most));
            var elites = RandomSource.Range(0, MostElites + 1);
            for (var i = 0; i < count; i++)
                LootGenerator.RollEnemyDrop(GetLevelBetween(levels, (i + 1f) / count), elite: i >= count - elites).loot.ForEach(loot.Add);
        }
        return loot;
    }
}
