namespace Game;

public sealed class EquipmentSounds : Component
{
    protected override void Started() => ItemController.Instance!.equipment.OnSlotUsed += Play;

    protected override void Destroyed()
    {
        if (ItemController.Instance is { } items) items.equipment.OnSlotUsed -= Play;
    }

    static void Play(GearCategory slot, bool isWorn)
    {
        var sounds = SceneReferences.MenuSounds;
        AudioManager.Play((slot, isWorn) switch
        {
            (GearCategory.UNSET, _) => sounds.UnequipSound,
            (_, false) => sounds.gearUnequipSound,
            (GearCategory.HEAD, _) => sounds.gearEquipAddonHead,
            (GearCategory.BODY, _) => sounds.gearEquipAddonBody,
            (GearCategory.WRIST, _) => sounds.gearEquipAddonWrist,
            _ => sounds.gearEquipAddonGadget,
        });
    }
}
