/*
 * Chooses a weapon, gear or currency cell for a loot element and hosts it in cellOwner under one
 * button. Fill throws away the earlier inner cell and creates a new one; Setup does the same, then
 * sets the button and clears a weapon's "new" state. The inner cells are not made into buttons
 * here, so taps reach this cell's button and leave through OnClick.
 */
namespace Game;

/// <summary>Shows any reward except an agent.</summary>
public sealed class LootElementUICell : Component
{
    public Button button = null!;
    public Rect cellOwner = null!;

    LootElement lootElement;

    public static readonly Template<LootElementUICell> Template = Recipe.Of<LootElementUICell>((cell, root) =>
    {
        root.Pin(Align.Center).Sized(LootCell.Width, LootCell.Height);
        cell.button = root.Object.Add<Button>().Calls(cell.OnButtonClicked);
        cell.cellOwner = root.Cover();
        root.SizeChanged += cell.Fit;
    });

    public event Action<LootElementUICell>? OnClick;

    /// <summary>The weapon, gear or currency cell that shows the reward. Null if the reward can't be shown.</summary>
    public LootCell? innerCell { get; private set; }

    public LootElement GetLootElement() => lootElement;

    public void Setup(LootElement loot, bool interactable)
    {
        Fill(loot);
        button.Interactable = interactable;
        (innerCell as InventoryWeaponCell)?.SetNotNew();
    }

    /// <summary>Shows the reward. A new weapon keeps its "new" mark, which <see cref="Setup"/> would remove.</summary>
    public void Fill(LootElement loot)
    {
        lootElement = loot;
        // This cell may be filled again, so the old contents must go before a new inner cell is
        // added under the same parent.
        cellOwner.Object.DestroyChildrenImmediate();
        innerCell = CreateCell(loot);
        Object.Active = innerCell != null;
        if (innerCell == null) Log.Error($"[LootElementUICell.Setup()] Unsupported currency type <{loot.type}>");
        // A new inner cell has not been scaled yet, and SizeChanged may not come again, so the fit
        // is repeated here.
        Fit();
    }

    public void SetAmountShown(bool shown) => innerCell?.SetAmountShown(shown);

    public void HideNew()
    {
        (innerCell as InventoryWeaponCell)?.HideNew();
        (innerCell as InventoryGearCell)?.HideNew();
    }

    /// <summary>
    /// Multiplies with the scale that Fit gives the inner cell: 0.8 here and 0.5 there draw it at
    /// 0.4 of its size.
    /// </summary>
    public void SetCellOwnerScale(float scale) => cellOwner.Object.LocalScale = new(scale);

    public void OnButtonClicked() => OnClick?.Invoke(this);

    LootCell? CreateCell(LootElement loot)
    {
        switch (loot.type)
        {
            case LootType.WEAPON:
                var weapon = InventoryWeaponCell.Template.Create(cellOwner.Object);
                weapon.Setup(loot.weapon!, skipEquippedCheck: true);
                return weapon;
            case LootType.GEAR:
                var gear = InventoryGearCell.Template.Create(cellOwner.Object);
                gear.Setup(loot.gear!, skipEquippedCheck: true);
                return gear;
            default:
                // A type without a look gives null, which makes Fill hide the whole cell and log
                // an error.
                if (GoodsLook.Of(loot.type) == null) return null;
                var goods = UICurrencyElement.Template.Create(cellOwner.Object);
                goods.Setup(loot);
                return goods;
        }
    }

    /// <summary>
    /// Takes the smaller ratio so that the inner cell fits both ways. A root of 133 × 280 gives
    /// min(0.5, 1) = 0.5. The size can change before the first Fill, hence the null check.
    /// </summary>
    void Fit()
    {
        if (innerCell != null) innerCell.Object.LocalScale = new(MathF.Min(this.Rect.Width / LootCell.Width, this.Rect.Height / LootCell.Height));
    }
}
