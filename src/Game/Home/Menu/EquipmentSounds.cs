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
        if (ItemController.Instance is not { equipment: var equipment }) return;
        equipment.OnEquipGear -= Equipment_OnEquipGear;
        equipment.OnUnequipGear -= Equipment_OnUnequipGear;
        equipment.OnUnequipWeapon -= Equipment_OnUnequipWeapon;
    }

    static void Equipment_OnEquipGear(GearCategory slot)
    {
        var sounds = SceneReferences.MenuSounds;
        AudioManager.Play(slot switch
        {
            GearCategory.HEAD => sounds.gearEquipAddonHead,
            GearCategory.BODY => sounds.gearEquipAddonBody,
            GearCategory.WRIST => sounds.gearEquipAddonWrist,
            _ => sounds.gearEquipAddonGadget,
        });
    }

    static void Equipment_OnUnequipGear() => AudioManager.Play(SceneReferences.MenuSounds.gearUnequipSound);

    static void Equipment_OnUnequipWeapon() => AudioManager.Play(SceneReferences.MenuSounds.UnequipSound);
}
