/*
 * Builds weapons and gear, and chooses which weapon a drop becomes. GenerateItemWeapon settles the
 * id and rarity, RollItemLevel draws a level that suits the enemy, and CreateItemWeapon turns the
 * three into an item with bonuses and its own uuid. Category, weapon and drop rarity are drawn
 * from the generator's shared Random, so they follow SetSeed. Methods that find no candidate
 * return null, and callers must expect that.
 */
namespace Game;

// Creates weapons and gear.
public static partial class LootGenerator
{
    /// <summary>New weapons and gear are never rarer than this.</summary>
    const Rarity RarestFind = Rarity.EPIC;

    public static ItemWeapon CreateItemWeapon(Rarity rarity, WeaponId id, int itemLevel)
    {
        // The rarity is capped and a level below 1 becomes 1 here, so direct callers can pass
        // unchecked values. Setup runs before the bonuses are generated, and if there is no
        // ItemController, the weapon is returned without that step.
        var weapon = new ItemWeapon { weaponID = id }.Setup(Cap(rarity), Math.Max(itemLevel, 1));
        ItemController.Instance?.GenerateBonusesForWeapon(weapon);
        weapon.uuid = Inventory.GenerateUUID();
        return weapon;
    }

    public static ItemGear CreateItemGear(Rarity rarity, GearId id)
    {
        var gear = new ItemGear { id = id };
        gear.Setup(Cap(rarity));
        ItemController.Instance?.GenerateBonusesForGear(gear);
        gear.uuid = Inventory.GenerateUUID();
        return gear;
    }

    public static ItemGear? CreateItemGear(Rarity rarity, GearCategory slot)
    {
        // Gives null if the slot has no obtainable piece, because there is nothing to pick from.
        var pieces = Database.ReferenceItems.gear.FindAll(gear => gear.category == slot && gear.obtainable);
        return pieces.Count == 0 ? null : CreateItemGear(rarity, pieces.RandomElement()!.id);
    }

    /// <summary>
    /// Relies on the numeric order of Rarity: a value below EPIC passes unchanged, and a higher one
    /// becomes EPIC.
    /// </summary>
    static Rarity Cap(Rarity rarity) => rarity < RarestFind ? rarity : RarestFind;

    public static GameUtils.MinMaxValueInt GetItemLevelRange(int enemyLevel)
    {
        // With a multiplier of 0.8 and an addition of 3, enemy level 10 gives the range 8 to 11.
        var level = (int)MathF.Floor(Corvane.gameConfig.loot_drop_item_level_multiplier * enemyLevel);
        return new() { min = Math.Max(level, 1), max = level + Corvane.gameConfig.loot_drop_item_level_addition_max };
    }

    /// <summary>The level of a new weapon is drawn from this range. For rarer weapons, the range begins at a higher level.</summary>
    public static GameUtils.MinMaxValueInt GetItemLevelRange(int enemyLevel, Rarity rarity)
    {
        var range = GetItemLevelRange(enemyLevel);
        // The rarity's own number is the bonus. A value outside COMMON to EPIC counts as EPIC.
        var bonus = rarity is >= Rarity.COMMON and < Rarity.EPIC ? (int)rarity : (int)Rarity.EPIC;
        // The bonus is limited to one more than the width of the range. For a range of 8 to 11
        // (addition 3), a bonus of 2 gives 10 to 11, while a bonus of 5 is cut to 4 and gives 12
        // to 12. The maximum is raised along with the minimum, so the range is never reversed.
        var lowest = range.min + Math.Min(Corvane.gameConfig.loot_drop_item_level_addition_max + 1, bonus);
        return new() { min = lowest, max = Math.Max(range.max, lowest) };
    }

    /// <summary>
    /// Whatever the range says, the weapon never exceeds the enemy's level: a roll of 12 against
    /// enemy level 10 becomes 10.
    /// </summary>
    public static int RollItemLevel(int enemyLevel, Rarity rarity) =>
        Math.Clamp(GetItemLevelRange(enemyLevel, rarity).GetRandom(), 1, Math.Max(enemyLevel, 1));

    public static List<WeaponData> GetAllObtainableWeaponsList(List<WeaponId>? skip, Rarity rarity, int enemyLevel)
    {
        // The battle rules can lift the minimum rarity and the minimum enemy level separately.
        // They don't lift IsDroppable or the skip list.
        var rules = BattleRules.Current;
        return Database.ReferenceItems.weapons.FindAll(weapon => weapon.IsDroppable() && !(skip?.Contains(weapon.id) ?? false)
            && (weapon.minimumRarity <= rarity || rules.ignoreDropMinimumRarity)
            && (weapon.minimumEnemyLevel <= Math.Max(enemyLevel, 1) || rules.ignoreDropMinimumEnemyLevel));
    }

    public static Rarity RollDropRarity(DropConfigRow row)
    {
        // A weight's position is its rarity, so entries past LEGENDARY are cut off. A row without
        // weights gives COMMON. The cap comes after the draw, so the weight of a rarity above EPIC
        // adds to the chance of EPIC.
        var weights = (row.itemWeights ?? []).Take((int)Rarity.LEGENDARY + 1).ToList();
        return weights.Count == 0 ? Rarity.COMMON
            : Cap(Utils.WeightedRandom(weights, [.. Enumerable.Range(0, weights.Count).Select(rarity => (Rarity)rarity)], Random));
    }

    public static ItemWeapon? GenerateItemWeapon(DropConfigRow row, bool useGuaranteedOrder) =>
        GenerateItemWeapon(RollDropRarity(row), row.lootLevel, useGuaranteedOrder);

    /// <summary>Creates a random weapon. All weapon categories are equally likely.</summary>
    /// <param name="useGuaranteedOrder">
    /// whether to take the next weapon from the selected world's list of guaranteed weapons; after the end of the list, the weapon is random
    /// </param>
    public static ItemWeapon? GenerateItemWeapon(Rarity rarity, int enemyLevel, bool useGuaranteedOrder = false,
        bool itemLevelFromEnemyLevel = false, List<WeaponId>? skip = null)
    {
        var id = useGuaranteedOrder ? WorldController.GetNextGuaranteedWeaponDropFromSelectedWorld() : WeaponId.Invalid;
        // A guaranteed weapon keeps its id, and the rarity is raised to that weapon's minimum if
        // the roll was lower.
        if (id != WeaponId.Invalid) rarity = (Rarity)Math.Max((int)rarity, (int)(Database.GetWeaponForId(id)?.minimumRarity ?? Rarity.COMMON));
        else
        {
            var weapons = GetAllObtainableWeaponsList(skip, rarity, enemyLevel);
            if (weapons.Count == 0)
            {
                Log.Error("[LootGenerator.GenerateItemWeapon()] WEAPON GENERATION FAILED!");
                return null;
            }
            // The category is drawn before the weapon, so weapons in small categories come up more
            // often. With one pistol and four shotguns, the pistol has a chance of 1 in 2 and each
            // shotgun 1 in 8.
            var category = weapons.Select(weapon => weapon.category).Distinct().ToList().RandomElement(Random);
            id = weapons.FindAll(weapon => weapon.category == category).RandomElement(Random)!.id;
        }
        rarity = Cap(rarity);
        var level = RollItemLevel(enemyLevel, rarity);
        Tell($"WeaponDrop : {id}, {rarity}");
        return CreateItemWeapon(rarity, id, itemLevelFromEnemyLevel ? enemyLevel : level);
    }
}
