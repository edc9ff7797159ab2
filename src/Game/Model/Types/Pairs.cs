namespace Game;

// Small structs for content tables, saved records and reports.
public static partial class GameUtils
{
    public struct RarityNumber
    {
        public Rarity rarity;
        public int amount;
    }

    public struct RarityWeaponID
    {
        public Rarity rarity;
        public WeaponId id;
    }

    public struct WeaponCategoryWithCount
    {
        public WeaponCategory category;
        public int count;
    }

    /// <summary>
    /// A point on a curve that makes enemies stronger or weaker as the player advances.
    /// There is one curve for operations and another for the tower.
    /// </summary>
    public struct LevelOffset
    {
        public int lvl;

        public int offset;

        /// <summary>Returns the offset at the given level. It is interpolated between the points, and 0 outside them.</summary>
        public static int At(LevelOffset[] points, int level)
        {
            for (var i = points.Length - 1; i >= 0; i--)
            {
                var (from, to) = (points[i], points[Math.Min(i + 1, points.Length - 1)]);
                if (level < from.lvl || level > to.lvl) continue;
                return from.lvl == to.lvl ? from.offset
                    : (int)MathF.Round(from.offset + (to.offset - from.offset) * (level - from.lvl) / (float)(to.lvl - from.lvl));
            }
            return 0;
        }
    }

    public struct LevelInteger
    {
        public int level;
        public int value;
    }

    /// <summary>The price of a weapon's upgrade: cash, wrenches, and scrap of the weapon's category.</summary>
    public struct UpgradePrice
    {
        public WeaponCategory category;
        public int cashPrice;
        public int scrapPrice;
        public int wrenchPrice;
    }

    public struct AgentIdWithCount
    {
        public AgentId id;
        public int count;

        public override readonly string ToString() => $"{id} : {count}";
    }
}
