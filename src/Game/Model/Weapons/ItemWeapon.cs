namespace Game;

/// <summary>
/// A weapon with its rarity, upgrades and bonuses. The methods of this class return the weapon's real damage, range and so on.
/// <see cref="WeaponData"/> has only the basic values.
/// </summary>
public sealed partial class ItemWeapon : Item
{
    /// <summary>What a legendary weapon can have. When a game is loaded, higher numbers are lowered to these.</summary>
    public const int MostUpgrades = 395, MostLimitBreaks = 7;

    /// <summary>The fighter that holds the weapon in a fight.</summary>
    [NonSerialized] public Actor? owner;

    /// <summary>True if the player has locked the weapon, so that it can't be salvaged.</summary>
    public bool locked;

    public int itemLevel = 1;
    public WeaponId weaponID;
    public bool agentWeapon;

    /// <summary>The total of upgrades, rank-ups and limit breaks.</summary>
    [AtMost(MostUpgrades)] public int _upgradeLevel;

    public Rarity rarity;
    public Bonus[]? bonuses;

    WeaponData? weaponData;

    public ItemWeapon Setup(Rarity rarity, int itemLevel)
    {
        this.rarity = rarity;
        this.itemLevel = itemLevel;
        return this;
    }

    /// <summary>Returns a copy that has no uuid and belongs to no inventory.</summary>
    public ItemWeapon Clone()
    {
        var clone = new ItemWeapon
        {
            isNew = false,
            rarity = rarity,
            itemLevel = itemLevel,
            weaponID = weaponID,
            bonuses = (Bonus[]?)bonuses?.Clone(),
            weaponData = weaponData,
        };
        clone.SetUpgradeLevel(_upgradeLevel);
        return clone;
    }

    public WeaponData? GetWeaponData() => weaponData ??= Database.GetWeaponForId(weaponID);

    public void SetWeaponData(WeaponData? data) => weaponData = data;

    public WeaponCategory GetCategory() => GetWeaponData()?.category ?? WeaponCategory.UNSET;

    public void ForceSetRarity(Rarity rarity, bool regenerateBonuses)
    {
        this.rarity = rarity;
        if (!regenerateBonuses) return;
        if (ItemController.Instance is { } controller) controller.GenerateBonusesForWeapon(this);
        else
            Log.Error($"Force set rarity can't find ItemController. Bonuses will not be regenerated. (Weapon: {weaponID}, uuid: {uuid})");
    }

    public AnalyticsContext GetAnalyticsContext() =>
        new() { id = (int)weaponID, rarity = (int)rarity, itemLevel = itemLevel, upgradeLevel = _upgradeLevel };

    public override string ToString() =>
        $"[ItemWeapon] {weaponID}, upgrade level {_upgradeLevel}, {rarity}, bonuses [{string.Join(", ", bonuses ?? [])}], "
        + $"combat power {GetCombatPower()}, uuid {uuid}";

    public struct AnalyticsContext
    {
        public int id;
        public int rarity;
        public int itemLevel;
        public int upgradeLevel;

        public readonly string Json() => PlainJson.Write(this);
    }
}
