/*
 * Rolls the stats of a piece of gear from its rarity, and sums up stats and bonuses as a combat
 * power percentage and a title. Setup fills in only the rarity and the stats.
 * ItemController.GenerateBonusesForGear sets the bonuses and picks them by rarity, so the rarity
 * must be set before it runs.
 */
namespace Game;

/// <summary>A piece of gear, with up to three stats and some bonuses.</summary>
public sealed partial class ItemGear : Item
{
    const int MostStats = 3;

    public GearId id;
    public Rarity rarity;
    public Gear.Bonus[]? bonuses;
    public List<GearUtils.GearStat>? stats = [];

    GearData? data;

    public void Setup(Rarity rarity)
    {
        this.rarity = rarity;
        var count = rarity switch
        {
            Rarity.COMMON or Rarity.UNCOMMON => 1,
            Rarity.EXCEPTIONAL or Rarity.RARE => 2,
            _ => MostStats,
        };
        var types = Utils.GetEnumList<GearStatType>();
        stats ??= [];
        // Stats are appended to the list, so a second call on the same gear would add to the first
        // roll.
        for (int index = 0; index < count; index++)
            stats.Add(new() { type = types.TakeRandom(keepLast: true), roll = RandomSource.Value });
    }

    public GearData? GetGearData() => data ??= Database.GetGearForId(id);

    public List<GearUtils.GearStat> GetStats() => [.. stats ?? []];

    /// <summary>What the gear adds to a loadout's combat power, in percent.</summary>
    public float GetCpMultiplier()
    {
        var percent = 0f;
        foreach (var stat in stats ?? []) percent += stat.GetCombatPowerValue(rarity);
        // The rarity's number plus one, so that a bonus whose rarity has the number 0 still adds 1
        // percent.
        foreach (var bonus in bonuses ?? []) percent += bonus == null ? 0 : (int)bonus.rarity + 1;
        return percent;
    }

    public string GetTitle(bool coloured)
    {
        var word = GameUtils.GetRarityName(rarity);
        if (coloured) word = $"<color={Database.GetRarityReference().GetColorHex(rarity)}>{word}</color>";
        var title = $"{word} {GetGearData()?.title}";
        // MaxBy gives null if there are no bonuses, and the title then has no quoted part. Among
        // equally rare bonuses, the first one names the gear.
        var rarest = (bonuses ?? []).MaxBy(bonus => bonus.rarity);
        return rarest == null ? title : $"{title} \"{GearUtils.GetBonusTitle(rarest.id)}\"";
    }
}
