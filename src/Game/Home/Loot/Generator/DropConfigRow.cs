namespace Game;

public static partial class LootGenerator
{
    /// <summary>The loot of enemies of one level.</summary>
    [BalanceTable(nameof(CorvaneGameConfig.loot_drop_table))]
    public struct DropConfigRow
    {
        public int lootLevel;

        /// <summary>How likely each rarity is for a dropped weapon, starting with COMMON. The numbers need not add up to 100.</summary>
        public int[]? itemWeights;

        /// <summary>Not used.</summary>
        public int[]? materialWeights;

        public int cashDrop;

        public static DropConfigRow Lerp(DropConfigRow low, DropConfigRow high, float share)
        {
            share = Math.Clamp(share, 0, 1);
            return new()
            {
                lootLevel = Between(low.lootLevel, high.lootLevel),
                itemWeights = AllBetween(low.itemWeights ?? [], high.itemWeights ?? []),
                materialWeights = AllBetween(low.materialWeights ?? [], high.materialWeights ?? []),
                cashDrop = Between(low.cashDrop, high.cashDrop),
            };

            int Between(int from, int to) => (int)MathF.Round(float.Lerp(from, to, share));

            int[] AllBetween(int[] from, int[] to) => [.. Enumerable.Range(0, Math.Max(from.Length, to.Length))
                .Select(index => Between(from.ElementAtOrDefault(index), to.ElementAtOrDefault(index)))];
        }

        public override readonly string ToString() => PlainJson.Write(this);
    }

    /// <summary>Returns the loot of enemies of this level. If the table lacks the level, the loot is calculated from other levels.</summary>
    public static DropConfigRow GetDropConfigRow(int level)
    {
        var table = Balance.dropTable;
        var exact = Array.FindIndex(table, row => row.lootLevel == level);
        if (exact >= 0) return table[exact];
        if (table.Length < 2) return table.FirstOrDefault();
        if (Balance.interpolatedRows.TryGetValue(level, out var known)) return known;
        var (low, high) = FindNeighbours(table, level);
        var share = (level - low.lootLevel) / (float)(high.lootLevel - low.lootLevel);
        return Balance.interpolatedRows[level] = DropConfigRow.Lerp(low, high, share) with { lootLevel = level };
    }

    /// <summary>Finds two rows from which the loot of a level is calculated: usually the rows just below and just above this level.</summary>
    static (DropConfigRow Low, DropConfigRow High) FindNeighbours(DropConfigRow[] table, int level)
    {
        var nearest = Enumerable.Range(0, table.Length).MinBy(index => Math.Abs(table[index].lootLevel - level));
        if (nearest < 2) return (table[0], table[1]);
        var low = table[nearest].lootLevel < level ? nearest : nearest - 1;
        return (table[low], table[Math.Min(low + 1, table.Length - 1)]);
    }
}
