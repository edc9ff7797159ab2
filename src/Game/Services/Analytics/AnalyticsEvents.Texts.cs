namespace Game;

/// <summary>How items are written down in events.</summary>
public static partial class AnalyticsEvents
{
    static string Lower<T>(T value) where T : struct, Enum => value.ToString().ToLowerInvariant();

    static GearCategory GetCategory(ItemGear gear) => gear.GetGearData()?.category ?? GearCategory.UNSET;

    public static string GetMovementText(bool income) => income ? "income" : "outcome";

    public static string DescribeWeapon(ItemWeapon? weapon) => weapon == null
        ? ""
        : $"{weapon.weaponID},{weapon.GetCategory()},{(int)weapon.rarity},{weapon.itemLevel},{weapon.UpgradeLevel()}";

    /// <summary>The weapons by number. An empty slot has the number of the weapon that follows.</summary>
    public static List<string> GetWeaponEntries(IEnumerable<ItemWeapon?> weapons)
    {
        var number = 1;
        return [.. weapons.Select(weapon => $"\"w{(weapon == null ? number : number++)}\":\"{DescribeWeapon(weapon)}\"")];
    }

    public static List<string> GetGearLettersOfRarity(Rarity rarity, IEnumerable<ItemGear> gear) =>
        [.. gear.Where(piece => piece.rarity == rarity).Select(piece => $"\"{Lower(GetCategory(piece))[0]}\"")];
}
