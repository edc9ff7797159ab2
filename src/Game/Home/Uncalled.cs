namespace Game;

// Members and components that work, but that the game does not use at present.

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

public sealed partial class InventoryDisplay
{
    public InventoryWeaponCell? GetWeaponCell(ItemWeapon weapon) => GetTab<InventoryDisplayTabWeapons>()?.GetCell(weapon);

    public Rect GetScrollViewport() => scroll.View;

    public Rect GetScrollContent() => scroll.Content;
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

public sealed partial class WeaponData
{
    public void AddToInventory(Rarity rarity, int itemLevel)
    {
        if (Database.GetWeaponForId(id) == null) Log.Error("Weapon not added to Database.");
        else ItemController.Instance!.inventory.AddItemWeapon(LootGenerator.CreateItemWeapon(rarity, id, itemLevel), raise: true, save: true);
    }
}

/// <summary>Shows an agent that the player can find in a level.</summary>
public sealed class PossibleLootAgentCell : Component
{
    public RarityGround background = null!;
    public Image icon = null!;

    public static readonly Template<PossibleLootAgentCell> Template = Recipe.Of<PossibleLootAgentCell>((cell, root) =>
    {
        root.Sized(PossibleLootWeaponCell.Size, PossibleLootWeaponCell.Size);
        cell.background = root.Cover().Object.Add<RarityGround>();
        cell.icon = root.Icon(null, PossibleLootWeaponCell.Size);
    });

    public void Setup(AgentId agent)
    {
        background.Rarity = Database.GetAgentForId(agent)!.rarity;
        icon.Icon = Icon.OfFace(agent.ToString());
    }
}

/// <summary>A chest that the player can open from a certain level on.</summary>
public sealed class WorldChestRewardCell : Component
{
    const float Width = 300, Height = 360, ChestSize = 240, Margin = 18;

    public float chestYRegular = 20, chestYClickable = 40;
    public float chestScaleRegular = 1, chestScaleClickable = 1;

    public Rect backgroundClickable = null!;
    public Image chestIcon = null!;
    public Button buttonMe = null!;
    public Label labelOpen = null!;
    public Label labelRequirement = null!;
    public Rect checkmark = null!;
    public CanvasGroup canvas = null!;

    public static readonly Template<WorldChestRewardCell> Template = Recipe.Of<WorldChestRewardCell>((cell, root) =>
    {
        root.Sized(Width, Height).Object.Add<WellFace>();
        cell.canvas = root.Object.Add<CanvasGroup>();
        cell.buttonMe = root.Object.Add<Button>();
        cell.backgroundClickable = root.Cover();
        cell.backgroundClickable.Ground(GoodsLook.Chests.Deep, GoodsLook.Chests.Light, Theme.CellCorner);
        cell.chestIcon = root.Icon(null, ChestSize);
        cell.labelRequirement = root.Pair("lvl_short", TextLook.Number);
        cell.labelRequirement.Rect.Parent!.Pin(Align.Top, 0, Margin);
        cell.labelOpen = root.Text("open", TextLook.Button);
        cell.labelOpen.Rect.Pin(Align.Bottom, 0, Margin);
        cell.checkmark = root.Tick();
    });

    public void Setup(ChestQuality quality, ChestRewardCellState state, int requiredLevel)
    {
        var isClickable = state == ChestRewardCellState.CLICKABLE;
        backgroundClickable.Object.Active = labelOpen.Object.Active = buttonMe.Interactable = isClickable;
        chestIcon.Icon = Icon.Of(Database.GetChestDataForQuality(quality)!.look);
        chestIcon.Rect.AnchoredPosition = new(0, isClickable ? chestYClickable : chestYRegular);
        chestIcon.Object.LocalScale = new(isClickable ? chestScaleClickable : chestScaleRegular);
        checkmark.Object.Active = state == ChestRewardCellState.CLAIMED;
        canvas.Alpha = checkmark.Object.Active ? 0.5f : 1;
        labelRequirement.Text = $"{requiredLevel}";
    }
}

public enum ChestRewardCellState
{
    CLAIMED = 0,
    CLICKABLE = 1,
    REGULAR = 2,
}

/// <summary>Shows the player's weapons in the order in which the player got them, without those that the agent carries.</summary>
public sealed class InventoryPanel : UIPanel
{
    const float Top = 300, Margin = 40;

    public Rect itemCellParent = null!;
    public Button backButton = null!;

    public static readonly Template<InventoryPanel> Template = Recipe.Of<InventoryPanel>((panel, root) =>
    {
        var list = root.ListPanel(top: Top).ScrollList();
        list.Rect.Stretch(Margin, Margin, Margin, Margin);
        panel.itemCellParent = CellGrid.AddTo(list.Content.Filled());
        panel.backButton = root.Foot().WayBack(panel.OnBackButton);
    });

    static ItemController Items => ItemController.Instance!;

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        UpdateInventory();
    }

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);

    public void OnBackButton() => director.EnterPanel<MenuViewer>();

    protected override void OnSetup() => Items.equipment.OnEquipmentChanged += UpdateInventory;

    protected override void Destroyed()
    {
        if (ItemController.Instance is { } items) items.equipment.OnEquipmentChanged -= UpdateInventory;
    }

    void UpdateInventory()
    {
        itemCellParent.Object.DestroyChildrenImmediate();
        foreach (var weapon in Items.inventory.GetWeapons()) InventoryWeaponCell.Template.Create(itemCellParent.Object).Setup(weapon);
    }
}
