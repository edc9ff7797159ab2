namespace Game;

/// <summary>The rules of gear: the values of its stats, and the effects of its bonuses.</summary>
public static partial class GearUtils
{
    // Values are rounded down to tenths. A calculated 1.5 can be 1.4999999, so it is first rounded to three decimals.
    internal const float Step = 0.1f;
    internal const int Decimals = 3;

    const int HealthStep = 25;

    /// <summary>A stat of a piece of gear. A roll of 0 gives the lowest value for the gear's rarity, and a roll of 1 the highest.</summary>
    public struct GearStat
    {
        public GearStatType type;
        public float roll;

        public readonly float GetValue(Rarity rarity) => type switch
        {
            GearStatType.HEALTH => GetHealthValue(rarity, roll),
            GearStatType.DAMAGE => GetDamageValue(rarity, roll),
            GearStatType.DAMAGE_RESIST_ALL => GetResistValue(rarity, roll) * 0.5f,
            GearStatType.DAMAGE_RESIST_MELEE or GearStatType.DAMAGE_RESIST_RANGED or GearStatType.DAMAGE_RESIST_EXPLOSIVE =>
                GetResistValue(rarity, roll),
            _ => 0,
        };

        /// <summary>What the stat adds to a loadout's combat power, in percent.</summary>
        public readonly float GetCombatPowerValue(Rarity rarity) => type switch
        {
            GearStatType.HEALTH => AgentUtils.HealthToCombatPowerPercent(GetValue(rarity)),
            GearStatType.DAMAGE => GetValue(rarity) * 0.5f,
            GearStatType.DAMAGE_RESIST_ALL => GetValue(rarity),
            _ => GetValue(rarity) / 3,
        };
    }

    [BalanceTable(nameof(CorvaneGameConfig.gear_stats_config))]
    public struct GearStatsConfig
    {
        public GameUtils.MinMaxValueInt health;
        public GameUtils.MinMaxValueFloat damage;
        public GameUtils.MinMaxValueFloat resist;
    }

    /// <summary>Lists the possible sets of bonuses for gear of one rarity. Each piece of gear gets one of these sets.</summary>
    [BalanceTable(nameof(CorvaneGameConfig.gear_bonus_layouts))]
    public struct GearBonusLayoutsConfig
    {
        public Rarity rarity;
        public GearBonusSingleLayoutConfig[]? bonus_configs;
    }

    /// <summary>One set of bonuses that a piece of gear can have. Its <see cref="layout"/> lists the rarity of each bonus.</summary>
    public struct GearBonusSingleLayoutConfig
    {
        public int weight;
        public Rarity[]? layout;
    }

    public static GearBonusSingleLayoutConfig DefaultBonusLayout => new() { weight = 1, layout = [] };

    public static int GetHealthValue(Rarity rarity, float roll) =>
        Utils.StepValue(ItemController.GetConfig().GetGearStatsConfig(rarity).health.Lerp(roll), HealthStep);

    public static float GetDamageValue(Rarity rarity, float roll) =>
        Utils.StepValue(ItemController.GetConfig().GetGearStatsConfig(rarity).damage.Lerp(roll), Step, Decimals);

    public static float GetResistValue(Rarity rarity, float roll) =>
        Utils.StepValue(ItemController.GetConfig().GetGearStatsConfig(rarity).resist.Lerp(roll), Step, Decimals);

    public static ResistType GetResistTypeForStat(GearStatType stat) => stat switch
    {
        GearStatType.DAMAGE_RESIST_ALL => ResistType.ALL,
        GearStatType.DAMAGE_RESIST_MELEE => ResistType.MELEE,
        GearStatType.DAMAGE_RESIST_RANGED => ResistType.RANGED,
        GearStatType.DAMAGE_RESIST_EXPLOSIVE => ResistType.EXPLOSIVE,
        _ => ResistType.NONE,
    };

    public static GearBonusSingleLayoutConfig PickBonusLayoutConfig(ItemGear gear, GearBonusLayoutsConfig[] layouts)
    {
        var sets = Array.Find(layouts, row => row.rarity == gear.rarity).bonus_configs;
        return sets is { Length: > 0 } ? Utils.WeightedRandom([.. sets.Select(set => set.weight)], sets, null) : DefaultBonusLayout;
    }

    public static string GetBonusTitle(GearBonusId id) => LocalizedUIText.GetString("gbt_" + id.ToString().ToLowerInvariant());
    public static string GetBonusDescription(GearBonusId id) => LocalizedUIText.GetString("gbid_" + id.ToString().ToLowerInvariant());
    public static string GetCategoryTitle(GearCategory category) =>
        LocalizedUIText.GetString("gcat_" + category.ToString().ToLowerInvariant());

    /// <summary>Whether a bonus has a number to show.</summary>
    public static bool HasBonusValue(GearBonusId id) => id is > GearBonusId.UNSET and < GearBonusId.SLOW_VALUES_DOUBLED
        and not (GearBonusId.SLOW_ADJACENT_ENEMIES_ON_KILL or GearBonusId.PISTOL_SHOTS_BOUNCE_WALLS_TO_ENEMIES
            or GearBonusId.RICOCHET_CHANCE_DOUBLED);
}
