namespace Game;

/// <summary>A cell that shows a weapon or a piece of gear. In the bag, the cells of equipped items are hidden.</summary>
public abstract class InventoryItemCell<T> : InventoryCell where T : Item
{
    public Rect? inventoryNew;

    public T? data;

    public event Action<InventoryItemCell<T>>? OnClick;

    protected static ItemController Items => ItemController.Instance!;

    public void Setup(T item, bool skipEquippedCheck = false)
    {
        data = item;
        Redraw();
        Object.Active = skipEquippedCheck || !IsInUse(item);
    }

    public void SetNotNew()
    {
        if (data is not { isNew: true }) return;
        data.isNew = false;
        Items.inventory.Save();
        HideNew();
        Items.inventory.RaiseInventoryChanged();
    }

    public void HideNew()
    {
        if (inventoryNew != null) inventoryNew.Object.Active = false;
    }

    public override void OnCellButton() => OnClick?.Invoke(this);

    protected abstract bool IsInUse(T item);

    protected override void BuildVisual(Rect visual)
    {
        inventoryNew = visual.NewTag().Pin(Align.BottomRight, -14, 112);
        inventoryNew.Object.LocalScale = new(0.85f);
    }

    protected override void Draw() => inventoryNew!.Object.Active = data!.isNew;
}

public sealed class InventoryWeaponCell : InventoryItemCell<ItemWeapon>
{
    UIItemWeapon item = null!;

    public static readonly Template<InventoryWeaponCell> Template = Recipe.Of<InventoryWeaponCell>((cell, root) => cell.Build(root));

    protected override void BuildVisual(Rect visual)
    {
        item = visual.Part(UIItemWeapon.Template);
        base.BuildVisual(visual);
    }

    protected override void Draw()
    {
        item.Setup(data);
        base.Draw();
    }

    protected override bool IsInUse(ItemWeapon weapon) => Items.equipment.IsWeaponInActiveLoadout(weapon);
}

public sealed class InventoryGearCell : InventoryItemCell<ItemGear>
{
    UIItemGear item = null!;

    public static readonly Template<InventoryGearCell> Template = Recipe.Of<InventoryGearCell>((cell, root) => cell.Build(root));

    protected override void BuildVisual(Rect visual)
    {
        item = visual.Part(UIItemGear.Template);
        base.BuildVisual(visual);
    }

    protected override void Draw()
    {
        item.Setup(data);
        base.Draw();
    }

    protected override bool IsInUse(ItemGear gear) => Items.equipment.IsGearInActiveLoadout(gear);
}
