namespace Game;

// Methods that work, but that the game does not use at present.

public static partial class PassController
{
    public static bool AnyUnclaimedRewards() => AnyUnclaimedRewardsForLevel(GetLevel());
}

public sealed partial class PassData
{
    public sealed partial class PassReward
    {
        public bool IsChoice() => type is PassRewardType.SELECT_SCRAP or PassRewardType.SELECT_WEAPON_PART or PassRewardType.SELECT_SHARDS;

        public bool IsSameType(PassReward other) => type == other.type;
    }
}

public abstract partial class InventoryItemTab<TItem, TCell>
{
    /// <summary>Returns the cells of all items in this tab, also the hidden cells of equipped items.</summary>
    public IReadOnlyList<TCell> GetCells() => cells;
}

public sealed partial class MenuViewInventory
{
    public InventoryWeaponCell? GetItemCellByIndex(int index) =>
        inventoryDisplay.GetTab<InventoryDisplayTabWeapons>()!.GetCells().ElementAtOrDefault(index);
}

public static partial class LootGenerator
{
    public static List<WeaponData> GetWeaponsForEnemyLevel(int enemyLevel) =>
        Database.ReferenceItems.weapons.FindAll(weapon => weapon.minimumEnemyLevel <= enemyLevel);
}

public sealed partial class MenuViewStartGame
{
    public ChestRewardCell? GetChestByIndex(int index) => chestCells.ElementAtOrDefault(index);
}

public sealed partial class WorkshopFulfiller
{
    public int GetCraftCount() => craftCount;
}

public static partial class Workshop
{
    public static bool IsRecipeCraftable(RecipeId id) => GetRecipeForId(id)?.HaveResourcesForCraft() ?? false;

    public static bool IsAnyRecipeCraftable() => GetAllAvailableRecipes().Exists(static recipe => recipe.HaveResourcesForCraft());
}
