namespace Game;

public static partial class GameUtils
{
    /// <summary>A kind of weapon part.</summary>
    public struct WeaponPartIdentifier : IEquatable<WeaponPartIdentifier>
    {
        public WeaponCategory category;
        public Rarity rarity;
        /// <summary>The part's number among the parts of the same category and rarity. The first has number 1.</summary>
        public int type;

        public readonly bool Matches(WeaponCategory category, Rarity rarity, int type) =>
            this.category == category && this.rarity == rarity && this.type == type;

        public readonly bool Matches(WeaponPartIdentifier other) => Matches(other.category, other.rarity, other.type);

        /// <summary>Returns the part's rarity and type as a text for analytics. The category is not included.</summary>
        public readonly string GetKey() => $"{(int)rarity}:{type}";

        public readonly bool Equals(WeaponPartIdentifier other) => Matches(other);
        public override readonly bool Equals(object? other) => other is WeaponPartIdentifier identifier && Matches(identifier);
        public override readonly int GetHashCode() => HashCode.Combine(category, rarity, type);
        public static bool operator ==(WeaponPartIdentifier one, WeaponPartIdentifier other) => one.Matches(other);
        public static bool operator !=(WeaponPartIdentifier one, WeaponPartIdentifier other) => !one.Matches(other);

        public override readonly string ToString() =>
            $"[WeaponPartIdentifier] (category:{category},rarity:{rarity},type:{type})";
    }

    [Amounts]
    public partial struct WeaponPart
    {
        public WeaponPartIdentifier identifier;
        public int amount;

        public readonly bool Matches(WeaponPartIdentifier other) => identifier.Matches(other);
    }

    public struct WeaponPartGeneral
    {
        public Rarity rarity;
        public int type;
        public int amount;

        public readonly WeaponPart ToWeaponPart(WeaponCategory category) =>
            new() { identifier = new() { category = category, rarity = rarity, type = type }, amount = amount };
    }

    internal static readonly IReadOnlyList<WeaponCategory> WeaponCategories =
        [.. Utils.GetEnumList<WeaponCategory>().Where(static category => category != WeaponCategory.UNSET)];

    /// <summary>The methods below use these categories if the caller passes UNSET as the category.</summary>
    internal static readonly IReadOnlyList<WeaponCategory> MaterialCategories =
        [.. WeaponCategories.Where(static category => category != WeaponCategory.LIGHT_MACHINE_GUN)];

    public static WeaponPartIdentifier GetRandomWeaponPartIdentifier(WeaponCategory category, Rarity rarity, int type)
    {
        if (category == WeaponCategory.UNSET) category = MaterialCategories.RandomElement();
        if (rarity == Rarity.UNSET) rarity = Rarity.COMMON;
        if (type < 1) type = RandomSource.Range(1, ItemController.GetPartsTypeMaxValue(rarity) + 1);
        return new() { category = category, rarity = rarity, type = type };
    }

    /// <param name="category">UNSET means every category except light machine guns.</param>
    /// <param name="rarity">UNSET means every rarity from COMMON to EPIC.</param>
    /// <param name="type">0 means every type.</param>
    public static List<WeaponPartIdentifier> GetWeaponPartIdentifiers(WeaponCategory category, Rarity rarity, int type)
    {
        var parts = new List<WeaponPartIdentifier>();
        foreach (var ofCategory in category == WeaponCategory.UNSET ? MaterialCategories : [category])
        {
            var (first, last) = rarity == Rarity.UNSET ? (Rarity.COMMON, Rarity.EPIC) : (rarity, rarity);
            for (var ofRarity = first; ofRarity <= last; ofRarity++)
            {
                var (from, to) = type < 1 ? (1, ItemController.GetPartsTypeMaxValue(ofRarity)) : (type, type);
                for (int ofType = from; ofType <= to; ofType++)
                    parts.Add(new() { category = ofCategory, rarity = ofRarity, type = ofType });
            }
        }
        return parts;
    }
}
