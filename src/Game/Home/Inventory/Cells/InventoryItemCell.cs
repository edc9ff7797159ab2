/*
 * Draws a weapon or a piece of gear in a cell and passes taps on through OnClick. Setup stores the
 * item and calls Redraw, which builds the picture once through AddPicture and afterwards only
 * refills it through the delegate that AddPicture returned. The subclasses supply the picture and
 * the test for being equipped.
 */
namespace Game;

/// <summary>A cell that shows a weapon or a piece of gear. In the bag, the cells of equipped items are hidden.</summary>
public abstract class InventoryItemCell<T> : InventoryCell where T : Item
{
    public Rect? inventoryNew;

    public T? data;

    Action<T> drawItem = null!;

    public event Action<InventoryItemCell<T>>? OnClick;

    protected static ItemController Items => ItemController.Instance!;

    public void Setup(T item, bool skipEquippedCheck = false)
    {
        data = item;
        Redraw();
        // The test runs only here, so a change of loadout shows up only after another Setup.
        // Rewards skip it, because a reward that is already equipped must still be seen.
        Object.Active = skipEquippedCheck || !IsInUse(item);
    }

    public void SetNotNew()
    {
        // A missing item or one that is no longer new ends here, so the inventory is not saved and
        // announced again for nothing.
        if (data is not { isNew: true }) return;
        data.isNew = false;
        Items.inventory.Save();
        HideNew();
        Items.inventory.RaiseInventoryChanged();
    }

    public void HideNew()
    {
        // The mark is null until the cell has been drawn in sight for the first time. Hiding it
        // leaves isNew as it is, so the next Draw can show it again.
        if (inventoryNew != null) inventoryNew.Object.Active = false;
    }

    public override void OnCellButton() => OnClick?.Invoke(this);

    protected abstract bool IsInUse(T item);

    /// <returns>the method that fills the new picture</returns>
    protected abstract Action<T> AddPicture(Rect visual);

    protected override void BuildVisual(Rect visual)
    {
        drawItem = AddPicture(visual);
        inventoryNew = visual.NewTag().Pin(Align.BottomRight, -14, 112);
        inventoryNew.Object.LocalScale = new(0.85f);
    }

    protected override void Draw()
    {
        drawItem(data!);
        inventoryNew!.Object.Active = data!.isNew;
    }
}

public sealed class InventoryWeaponCell : InventoryItemCell<ItemWeapon>
{
    public static readonly Template<InventoryWeaponCell> Template = Recipe.Of<InventoryWeaponCell>((cell, root) => cell.Build(root));

    protected override Action<ItemWeapon> AddPicture(Rect visual) => visual.Part(UIItemWeapon.Template).Setup;

    protected override bool IsInUse(ItemWeapon weapon) => Items.equipment.IsWeaponInActiveLoadout(weapon);
}

public sealed class InventoryGearCell : InventoryItemCell<ItemGear>
{
    public static readonly Template<InventoryGearCell> Template = Recipe.Of<InventoryGearCell>((cell, root) => cell.Build(root));

    protected override Action<ItemGear> AddPicture(Rect visual) => visual.Part(UIItemGear.Template).Setup;

    protected override bool IsInUse(ItemGear gear) => Items.equipment.IsGearInActiveLoadout(gear);
}
