/*
 * Pairs a rolled bonus with its configuration row. Create stores only the id and a random roll;
 * GetValue later reads the row again and works out the strength, so a changed configuration also
 * changes existing bonuses.
 */
namespace Game;

/// <summary>The bonuses of gear. Its stats are in <see cref="GearUtils"/>.</summary>
public static class Gear
{
    const float LowestRoll = 0.05f;
    const float Variation = 0.1f;

    public sealed class Bonus
    {
        public GearBonusId id;

        /// <summary>The rarity of this bonus. It can differ from the rarity of the gear.</summary>
        public Rarity rarity = Rarity.UNCOMMON;

        public float roll;

        public static Bonus Create(BonusConfig row) => new() { id = row.id, roll = RandomSource.Range(LowestRoll, 1) };

        public BonusConfig GetConfig() => ItemController.GetConfig().GetGearBonusConfig(id);

        /// <summary>
        /// The roll shifts the configured value by up to a tenth either way. For a value of 20, a
        /// roll of 0.05 gives 18.2, 0.5 gives 20 and 1 gives 22, before rounding to the step.
        /// </summary>
        public float GetValue()
        {
            var value = GetConfig().GetValue(rarity);
            return GearUtils.HasBonusValue(id)
                ? Utils.StepValue(value * float.Lerp(1 - Variation, 1 + Variation, roll), GearUtils.Step, GearUtils.Decimals)
                : value;
        }
    }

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
