namespace Game;

public sealed partial class ItemWeapon
{
    const float LowestRoll = 0.15f;
    const float HighestRoll = 0.95f;

    /// <summary>
    /// A bonus of a weapon, such as more damage. Each rarity has a range of values, and a random roll chooses one of them. Each limit break adds
    /// to the value.
    /// </summary>
    public partial struct Bonus
    {
        /// <summary>The weapon's rarity when the bonus was rolled.</summary>
        public Rarity weaponRarity;

        public BonusType type;
        public float rankRoll;
        public bool forcedValueSet;
        public float forcedValue;

        [AtMost(MostLimitBreaks)] public int limitbreakCount;

        public void Setup() => rankRoll = float.Lerp(LowestRoll, HighestRoll, RandomSource.Value);

        public readonly float GetValue()
        {
            var value = GetBaseValue();
            if (forcedValueSet || Row.rankValues == null) return value;
            for (int limitBreak = 0; limitBreak < limitbreakCount; limitBreak++)
                value += Row.GetLimitBreakValues(limitBreak).Evaluate(rankRoll);
            return value;
        }

        public readonly float GetBaseValue() => forcedValueSet ? forcedValue : Row.GetRankValues(weaponRarity).Evaluate(rankRoll);

        public readonly float GetMinValue()
        {
            var value = Row.GetRankValues(weaponRarity).GetMin();
            for (int limitBreak = 0; limitBreak < limitbreakCount; limitBreak++) value += Row.GetLimitBreakValues(limitBreak).GetMin();
            return value;
        }

        public readonly float GetMaxValue()
        {
            var value = Row.GetRankValues(weaponRarity).GetMax();
            for (int limitBreak = 0; limitBreak < limitbreakCount; limitBreak++) value += Row.GetLimitBreakValues(limitBreak).GetMax();
            return value;
        }

        /// <summary>What the next limit break would add.</summary>
        public readonly float GetNextLimitBreakValue() => Row.GetLimitBreakValues(limitbreakCount).Evaluate(rankRoll);

        public readonly bool IsPerfectRoll() => rankRoll == 1;

        public override readonly string ToString() => $"({type}) = {GetValue()} / {GetMaxValue()}";

        readonly BonusConfig Row => Config.GetWeaponBonusConfig(type);
    }

    public bool HasBonus(BonusType type)
    {
        foreach (var bonus in bonuses ?? [])
            if (bonus.type == type) return true;
        return false;
    }

    /// <summary>Returns the value of the weapon's last bonus of this type, or 0 if there is none.</summary>
    public float GetBonusValue(BonusType type)
    {
        for (int index = (bonuses?.Length ?? 0) - 1; index >= 0; index--)
            if (bonuses![index].type == type) return bonuses[index].GetValue();
        return 0;
    }
}
