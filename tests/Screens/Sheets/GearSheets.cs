/*
 * Shows the gear popup for different kinds and rarities of gear. The states call Open, which
 * creates the item, stores it, equips it if asked, and only then opens the popup. The jacket state
 * stops at 0.35 seconds to catch the popup while it is still opening.
 */
namespace Screens;

sealed class MenuGearPopupSheet : Sheet<MenuGearPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("an epic gadget", () => Open(GearId.DRONE, Rarity.EPIC, isWorn: true))
        with { Shapes = Shape.All, Saved = WorkshopPanelSheet.hasPractice },
        State.InMenu("a plain cap", () => Open(GearId.CAP, Rarity.COMMON)) with { Shapes = [Shape.Wide] },
        State.InMenu("goggles", () => Open(GearId.GOGGLES, Rarity.RARE)) with { Shapes = [Shape.Wide] },
        State.InMenu("a vest", () => Open(GearId.ARMOR_VEST, Rarity.LEGENDARY, isWorn: true)) with { Shapes = [Shape.Wide] },
        State.InMenu("a watch", () => Open(GearId.SMART_WATCH, Rarity.UNCOMMON)) with { Shapes = [Shape.Wide] },
        State.InMenu("a jacket, while the popup opens", () => Open(GearId.JACKET, Rarity.EXCEPTIONAL), after: 0.35f) with { Shapes = [Shape.Wide] },
    ];

    static void Open(GearId id, Rarity rarity, bool isWorn = false)
    {
        var items = ItemController.Instance!;
        var gear = LootGenerator.CreateItemGear(rarity, id);
        // One instance is stored, worn and shown. It enters the inventory before it is equipped,
        // and the popup opens last, so it finds the item in its final state.
        items.inventory.AddItemGear(gear, raise: false, save: true, sendGears: false);
        if (isWorn) items.equipment.EquipGear(gear, raise: true);
        MenuGearPopup.Open(gear);
    }
}
