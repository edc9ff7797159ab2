namespace Game;

/// <summary>Makes new weapons and gear, for drops, chests, the shop and the workshop.</summary>
public static partial class LootGenerator
{
    /// <summary>What is found is never rarer.</summary>
    const Rarity RarestFind = Rarity.EPIC;

    /// <summary>A new copy of a weapon; the inventory does not have it yet.</summary>
    public static ItemWeapon CreateItemWeapon(Rarity rarity, WeaponId id, int itemLevel)
    {
        var weapon = new ItemWeapon { weaponID = id }.Setup(Cap(rarity), Math.Max(itemLevel, 1));
        SceneReferences.ItemController?.GenerateBonusesForWeapon(weapon);
        weapon.uuid = Inventory.GenerateUUID();
        return weapon;
    }

    public static ItemGear CreateItemGear(Rarity rarity, GearId id)
    {
        var gear = new ItemGear { id = id };
        gear.Setup(Cap(rarity));
        SceneReferences.ItemController?.GenerateBonusesForGear(gear);
        gear.uuid = Inventory.GenerateUUID();
        return gear;
    }

    /// <summary>Any piece for a slot; none when the slot has none that can be had.</summary>
    public static ItemGear? CreateItemGear(Rarity rarity, GearCategory slot)
    {
        var pieces = Database.ReferenceItems.gear.FindAll(gear => gear.category == slot && gear.obtainable);
        return pieces.Count == 0 ? null : CreateItemGear(rarity, pieces.RandomElement()!.id);
    }

    static Rarity Cap(Rarity rarity) => rarity < RarestFind ? rarity : RarestFind;

    /// <summary>Levels that weapons found among enemies of a level have.</summary>
    public static GameUtils.MinMaxValueInt GetItemLevelRange(int enemyLevel)
    {
        var level = (int)MathF.Floor(Corvane.gameConfig.loot_drop_item_level_multiplier * enemyLevel);
        return new() { min = Math.Max(level, 1), max = level + Corvane.gameConfig.loot_drop_item_level_addition_max };
    }

    /// <summary>Rarer weapons are of a higher level, but never of a higher one than the enemy.</summary>
    public static int RollItemLevel(int enemyLevel, Rarity rarity)
    {
        var range = GetItemLevelRange(enemyLevel);
        var bonus = rarity is >= Rarity.COMMON and < Rarity.EPIC ? (int)rarity : (int)Rarity.EPIC;
        var lowest = range.min + Math.Min(Corvane.gameConfig.loot_drop_item_level_addition_max + 1, bonus);
        return Math.Clamp(RandomSource.Range(lowest, Math.Max(range.max + 1, lowest)), 1, Math.Max(enemyLevel, 1));
    }

    /// <summary>The weapons that can be found, by the level of the enemies and the rarity that was drawn.</summary>
    public static List<WeaponData> GetAllObtainableWeaponsList(List<WeaponId>? skip, Rarity rarity, int enemyLevel)
    {
        var rules = SceneReferences.DebugUI?.data;
        return Database.ReferenceItems.weapons.FindAll(weapon => weapon.IsDroppable() && !(skip?.Contains(weapon.id) ?? false)
            && (weapon.minimumRarity <= rarity || rules is not { ignoreDropMinimumRarity: false })
            && (weapon.minimumEnemyLevel <= enemyLevel || rules is not { ignoreDropMinimumEnemyLevel: false }));
    }

    /// <summary>
    /// Some weapon of this rarity, suited to the enemies' level. Every category is as likely as the others, however many weapons it has.
    /// </summary>
    public static ItemWeapon GenerateItemWeapon(Rarity rarity, int enemyLevel, List<WeaponId>? skip = null)
    {
        var weapons = GetAllObtainableWeaponsList(skip, rarity, enemyLevel);
        var id = WeaponId.Invalid;
        if (weapons.Count == 0) Log.Error("[LootGenerator.GenerateItemWeapon()] WEAPON GENERATION FAILED!");
        else
        {
            var category = weapons.Select(weapon => weapon.category).Distinct().ToList().RandomElement();
            id = weapons.FindAll(weapon => weapon.category == category).RandomElement()!.id;
        }
        return CreateItemWeapon(rarity, id, RollItemLevel(enemyLevel, Cap(rarity)));
    }
}
