/*
 * A tap acts by state: it ends a running comparison, else opens the card of the gear in the slot,
 * else leads from the empty slot to the bag's gear tab.
 */
namespace Game;

/// <summary>The slot for one kind of gear.</summary>
public sealed class EquipmentGearCell : EquipmentCell<ItemGear>
{
    public GearCategory slot;

    UIItemGear gear = null!;

    public static Template<EquipmentGearCell> TemplateFor(GearCategory slot) => Recipe.Of<EquipmentGearCell>((cell, root) =>
    {
        cell.slot = slot;
        cell.Build(root, Icon.Of(slot));
        // Build creates `item`, so it has to run before the gear's picture is put inside.
        cell.gear = cell.item.Part(UIItemGear.Template);
    });

    public override void OnClick()
    {
        if (owner.IsInComparisonMode()) owner.CloseCompareView();
        else if (data != null) owner.OnEquipmentGearItemClick(this);
        else
        {
            SceneReferences.MenuSounds.inventoryClick?.Play();
            owner.inventoryDisplay.OnTabClickGear();
        }
    }

    protected override void Draw(ItemGear shown) => gear.Setup(shown);

    protected override bool Drop(Vector2 place) => owner.DropGear(this, place);
}
