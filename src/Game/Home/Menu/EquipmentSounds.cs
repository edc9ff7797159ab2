/*
 * Plays a menu sound when gear is equipped or removed and when a weapon is removed, by listening
 * to the equipment's events from Started until Destroyed.
 */
namespace Game;

public sealed class EquipmentSounds : Component
{
    protected override void Started()
    {
        var equipment = ItemController.Instance!.equipment;
        equipment.OnEquipGear += Equipment_OnEquipGear;
        equipment.OnUnequipGear += Equipment_OnUnequipGear;
        equipment.OnUnequipWeapon += Equipment_OnUnequipWeapon;
    }

    protected override void Destroyed()
    {
        // The controller can be gone before this component, and then there is nothing to
        // unsubscribe from.
        if (ItemController.Instance is not { equipment: var equipment }) return;
        equipment.OnEquipGear -= Equipment_OnEquipGear;
        equipment.OnUnequipGear -= Equipment_OnUnequipGear;
        equipment.OnUnequipWeapon -= Equipment_OnUnequipWeapon;
    }

    /// <summary>
    /// Categories other than head, body and wrist share the gadget sound. A sound that is not set
    /// is skipped.
    /// </summary>
    static void Equipment_OnEquipGear(GearCategory slot)
    {
        var sounds = SceneReferences.MenuSounds;
        (slot switch
        {
            GearCategory.HEAD => sounds.gearEquipAddonHead,
            GearCategory.BODY => sounds.gearEquipAddonBody,
            GearCategory.WRIST => sounds.gearEquipAddonWrist,
            _ => sounds.gearEquipAddonGadget,
        })?.Play();
    }

    static void Equipment_OnUnequipGear() => SceneReferences.MenuSounds.gearUnequipSound?.Play();

    static void Equipment_OnUnequipWeapon() => SceneReferences.MenuSounds.UnequipSound?.Play();
}
