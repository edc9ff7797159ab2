namespace Game;

/// <summary>An item that the player owns, with a mark on what he has not looked at yet. What he carries or wears is not in the bag.</summary>
public abstract class InventoryItemCell<T> : LootCell where T : Item
{
    /// <summary>Over the corner of what is new.</summary>
    public Rect inventoryNew = null!;

    public T? data;

    /// <summary>Who shows the cell decides what a tap does.</summary>
    public event Action<InventoryItemCell<T>>? OnClick;

    protected static ItemController Items => ItemController.Instance!;

    /// <param name="item">what it shows from now on</param>
    /// <param name="skipEquippedCheck">shows it also while it is in use, as lists of rewards do</param>
    public void Setup(T item, bool skipEquippedCheck = false)
    {
        data = item;
        inventoryNew.Object.Active = item.isNew;
        Draw(item);
        Object.Active = skipEquippedCheck || !IsInUse(item);
    }

    /// <summary>The item has changed, or where it is.</summary>
    public void UpdateData(T item)
    {
        Draw(item);
        Object.Active = !IsInUse(item);
    }

    /// <summary>The player has seen it.</summary>
    public void SetNotNew()
    {
        if (data is not { isNew: true }) return;
        data.isNew = false;
        Items.inventory.Save();
        HideNew();
        Items.inventory.RaiseInventoryChanged();
    }

    public void HideNew() => inventoryNew.Object.Active = false;

    public void OnCellButton() => OnClick?.Invoke(this);

    protected abstract void Draw(T item);

    protected abstract bool IsInUse(T item);

    /// <summary>Beside the power, and not on the cell above.</summary>
    protected static Rect AddMark(Rect root)
    {
        var mark = root.NewTag().Pin(Align.TopRight, -30, -26);
        mark.Object.LocalScale = new(0.85f);
        return mark;
    }

    /// <summary>The cell is a button once somebody wants to hear of its taps.</summary>
    protected void Build(Rect root)
    {
        root.Pin(Align.Center).Sized(Width, Height);
        buttonSelf = root.Object.Add<Button>().Calls(OnCellButton);
        buttonSelf.Interactable = false;
    }
}

public sealed class InventoryWeaponCell : InventoryItemCell<ItemWeapon>
{
    public UIItemWeapon item = null!;

    public static readonly Template<InventoryWeaponCell> Template = Recipe.Of<InventoryWeaponCell>((cell, root) =>
    {
        cell.Build(root);
        cell.item = root.Part(UIItemWeapon.Template);
        cell.inventoryNew = AddMark(root);
    });

    protected override void Draw(ItemWeapon weapon) => item.Setup(weapon);

    protected override bool IsInUse(ItemWeapon weapon) => Items.equipment.IsWeaponInActiveLoadout(weapon);
}

public sealed class InventoryGearCell : InventoryItemCell<ItemGear>
{
    public UIItemGear item = null!;

    public static readonly Template<InventoryGearCell> Template = Recipe.Of<InventoryGearCell>((cell, root) =>
    {
        cell.Build(root);
        cell.item = root.Part(UIItemGear.Template);
        cell.inventoryNew = AddMark(root);
    });

    protected override void Draw(ItemGear gear) => item.Setup(gear);

    protected override bool IsInUse(ItemGear gear) => Items.equipment.IsGearInActiveLoadout(gear);
}
