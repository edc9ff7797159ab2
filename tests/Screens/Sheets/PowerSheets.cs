/*
 * Stages the explanation of combat power and the popover that reports a rise in it. Both sheets
 * create weapons, add them to the inventory and equip them through ItemController. They differ in
 * whether the change is announced: Full works silently and opens its popup by hand, while Carry
 * raises the event and lets the popover come by itself.
 */
namespace Screens;

sealed class CPExplanationPopupSheet : Sheet<CPExplanationPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("a full kit", Full) with { Shapes = Shape.All },
        State.InMenu("a new player's kit", CPExplanationPopup.Open) with { Shapes = [Shape.Wide] },
    ];

    static void Full()
    {
        var items = ItemController.Instance!;
        // The agent is unlocked before being made active, so the active agent is one the player
        // owns.
        items.inventory.UnlockAgent(AgentId.GADGET, raise: false, isNew: false);
        items.equipment.SetActiveAgentById(AgentId.GADGET, raise: false);
        foreach (var (id, rarity) in (ReadOnlySpan<(WeaponId, Rarity)>)[(WeaponId.AKM, Rarity.EPIC), (WeaponId.MP5, Rarity.RARE),
            (WeaponId.UZI, Rarity.UNCOMMON)])
        {
            var weapon = LootGenerator.CreateItemWeapon(rarity, id, 20);
            items.inventory.AddItemWeapon(weapon, raise: false, save: true);
            // The first empty slot is looked up anew for each weapon, so the three weapons fill
            // free slots one after another and do not replace each other.
            items.equipment.EquipWeapon(weapon, items.equipment.GetFirstEmptyWeaponSlot(), raise: false);
        }
        foreach (var id in (ReadOnlySpan<GearId>)[GearId.GOGGLES, GearId.RIG, GearId.WATCH, GearId.DRONE])
        {
            var gear = LootGenerator.CreateItemGear(Rarity.EXCEPTIONAL, id);
            items.inventory.AddItemGear(gear, raise: false, save: true, sendGears: false);
            items.equipment.EquipGear(gear, raise: false);
        }
        // The popup opens last, so its numbers cover the finished kit.
        CPExplanationPopup.Open();
    }
}

sealed class TotalCombatPowerPopoverSheet : Sheet<TotalCombatPowerPopover>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("the power has risen", () => Carry(Rarity.EPIC), after: 1.2f) with { Shapes = Shape.All },
    ];

    static void Carry(Rarity rarity)
    {
        var items = ItemController.Instance!;
        var weapon = LootGenerator.CreateItemWeapon(rarity, WeaponId.AKM, 20);
        items.inventory.AddItemWeapon(weapon, raise: false, save: true);
        // Here `raise` must be true: no code in this sheet opens the popover, so it depends on
        // this event.
        items.equipment.EquipWeapon(weapon, items.equipment.GetFirstEmptyWeaponSlot(), raise: true);
    }
}
