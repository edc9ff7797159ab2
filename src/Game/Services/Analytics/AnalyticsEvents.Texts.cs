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

    /// <summary>With the scrap and the cash that its next step still lacks; -1 when there is none.</summary>
    public static string DescribeWeaponStatus(ItemWeapon weapon)
    {
        var (scrap, cash) = (-1, -1);
        if (!weapon.IsMaxUpgraded())
        {
            var config = ItemController.GetConfig();
            var price = weapon.GetNextUpgradeType() switch
            {
                UpgradeType.RANK => config.GetRankUpPrice(weapon),
                UpgradeType.REGULAR => config.GetUpgradePrice(weapon),
                _ => default,
            };
            scrap = Math.Max(price.scrapPrice - CurrencyWallet.Get(weapon.GetCategory()), 0);
            cash = Math.Max(price.cashPrice - CurrencyWallet.GetCash(), 0);
        }
        return $"{DescribeWeapon(weapon)},{scrap},{cash}";
    }

    /// <summary>The weapons by number. An empty slot has the number of the weapon that follows.</summary>
    public static List<string> GetWeaponEntries(IEnumerable<ItemWeapon?> weapons)
    {
        var number = 1;
        return [.. weapons.Select(weapon => $"\"w{(weapon == null ? number : number++)}\":\"{DescribeWeapon(weapon)}\"")];
    }

    public static List<string> GetGearLettersOfRarity(Rarity rarity, IEnumerable<ItemGear> gear) =>
        [.. gear.Where(piece => piece.rarity == rarity).Select(piece => $"\"{Lower(GetCategory(piece))[0]}\"")];
}
