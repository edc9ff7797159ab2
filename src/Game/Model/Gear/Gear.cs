namespace Game;

/// <summary>The bonuses of gear. Its stats are in <see cref="GearUtils"/>.</summary>
public static class Gear
{
    const float LowestRoll = 0.05f;

    /// <summary>A bonus differs from its value in the table by at most this share.</summary>
    const float Variation = 0.1f;

    public sealed class Bonus
    {
        public GearBonusId id;

        /// <summary>The rarity of the bonus, which selects its value. The piece itself may have another rarity.</summary>
        public Rarity rarity = Rarity.UNCOMMON;

        public float roll;

        public static Bonus Create(BonusConfig row) => new() { id = row.id, roll = RandomSource.Range(LowestRoll, 1) };

        public BonusConfig GetConfig() => ItemController.GetConfig().GetGearBonusConfig(id);

        public float GetValue()
        {
            var value = GetConfig().GetValue(rarity);
            return GearUtils.HasBonusValue(id)
                ? Utils.StepValue(value * float.Lerp(1 - Variation, 1 + Variation, roll), GearUtils.Step, GearUtils.Decimals)
                : value;
        }
    }

    /// <summary>The values of a bonus, and the gear that can have it.</summary>
    [BalanceTable(nameof(CorvaneGameConfig.gear_bonus_config))]
    public struct BonusConfig
    {
        public GearBonusId id;

        [Count(5)] public float[]? values;

        public Rarity minimumRarity;
        public GearCategory[]? categories;

        public readonly float GetValue(Rarity rarity) => ItemControllerConfig.At(values, (int)rarity);
        public readonly bool IsAllowedForRarity(Rarity rarity) => rarity >= minimumRarity;
        public readonly bool IsAllowedForCategory(GearCategory category) => categories?.Contains(category) ?? false;
    }
}
