/*
 * Fills the weapon and gear tabs with sorted cells. Refresh matches items to existing cells by
 * uuid, builds cells only for new items and destroys those whose item is gone. The subclasses
 * supply the cell template, the items and their order. Clicks and drags go through the owner, so
 * it must be set before a cell is used.
 */
namespace Game;

/// <summary>A tab of the bag that shows weapons or gear. Equipped items are hidden.</summary>
public abstract partial class InventoryItemTab<TItem, TCell> : InventoryDisplayTab where TItem : Item where TCell : InventoryItemCell<TItem>
{
    /// <summary>The number of cells that are drawn immediately. All others are drawn when they become visible.</summary>
    const int DrawnEarly = 20;

    /// <summary>
    /// Kept in the same order as the child objects of elementParent. Refresh relies on this when it
    /// moves a cell.
    /// </summary>
    readonly List<TCell> cells = [];

    protected static ItemController Items => ItemController.Instance!;

    public TCell? GetCell(TItem item) => cells.Find(cell => cell.data?.uuid == item.uuid);

    protected abstract Template<TCell> CellTemplate { get; }

    protected abstract IEnumerable<TItem> GetItems();

    protected override bool Refresh()
    {
        // Cells before count are finished, so each search starts there. With cells A, B, C and
        // items C, A, first C moves to the front, then A is already in place, and B is left over
        // and destroyed.
        var count = 0;
        foreach (var item in GetItems())
        {
            // Each item keeps its cell when the order changes, so that the keyboard's focus stays on the same item.
            var own = cells.FindIndex(count, cell => cell.data?.uuid == item.uuid);
            var cell = own < 0 ? AddCell() : cells[own];
            if (own != count)
            {
                // The old place lies after count, so removing the cell doesn't shift the place
                // where it is inserted.
                if (own >= 0) cells.RemoveAt(own);
                cells.Insert(count, cell);
                cell.Object.SiblingIndex = count;
            }
            cell.Setup(item);
            count++;
        }
        foreach (var left in cells[count..]) left.Object.Destroy();
        cells.RemoveRange(count, cells.Count - count);
        // Cells can be present but inactive, so a tab whose cells are all hidden counts as empty.
        return cells.Exists(static cell => cell.Object.Active);
    }

    TCell AddCell()
    {
        var cell = CellTemplate.Build().Get<TCell>()!;
        // The new cell isn't in the list yet, so the count is the number of cells before it, and
        // the first 20 pass. CellGrid later sets the flag by position.
        cell.IsSeen = cells.Count < DrawnEarly;
        cell.MakeButton();
        cell.OnClick += tapped => owner.OnItemClick(tapped);
        cell.Object.Add<BagDrag>().open = () => owner.StartDrag(cell);
        cell.Object.Parent = elementParent.Object;
        return cell;
    }
}

public sealed class InventoryDisplayTabWeapons : InventoryItemTab<ItemWeapon, InventoryWeaponCell>
{
    public static readonly Template<InventoryDisplayTabWeapons> Template = Make<InventoryDisplayTabWeapons>((tab, root) =>
    {
        tab.elementParent = CellGrid.AddTo(root);
        tab.Build(root, "bag_no_weapons");
    });

    protected override Template<InventoryWeaponCell> CellTemplate => InventoryWeaponCell.Template;

    protected override IEnumerable<ItemWeapon> GetItems() => Items.inventory.GetWeapons()
        .OrderByDescending(static weapon => weapon.rarity).ThenByDescending(static weapon => weapon.GetCombatPower())
        .ThenByDescending(static weapon => weapon.itemLevel);
}

public sealed class InventoryDisplayTabGear : InventoryItemTab<ItemGear, InventoryGearCell>
{
    public static readonly Template<InventoryDisplayTabGear> Template = Make<InventoryDisplayTabGear>((tab, root) =>
    {
        tab.elementParent = CellGrid.AddTo(root);
        tab.Build(root, "bag_no_gear");
    });

    protected override Template<InventoryGearCell> CellTemplate => InventoryGearCell.Template;

    protected override bool Refresh()
    {
        // Chosen on each refresh, because the reason for an empty tab can change: worn gear is
        // checked first, then whether the workshop is unlocked. The text is visible only if the
        // base method finds no active cell.
        emptyBlock.Text = LocalizedUIText.GetString(Items.equipment.GetEquippedGear().Count > 0 ? "bag_all_gear_worn"
            : Account.IsWorkshopUnlocked() ? "bag_no_gear" : "bag_no_gear_yet");
        return base.Refresh();
    }

    protected override IEnumerable<ItemGear> GetItems() => Items.inventory.GetGear()
        .OrderByDescending(static gear => gear.rarity).ThenByDescending(static gear => gear.GetCpMultiplier());
}
