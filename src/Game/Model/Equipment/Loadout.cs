namespace Game;

/// <summary>
/// The agent, the weapons and the gear for a fight. All weapons are of different kinds.
/// Weapons and gear are stored as uuids. An empty slot is null or "".
/// </summary>
public partial struct Loadout
{
    public List<string?>? weapons;

    /// <summary>Weapons that the player chose, but for which the present agent has no room.</summary>
    public List<string>? withoutSlot;

    public string? gearHead;
    public string? gearBody;
    public string? gearAccessory;
    public string? gearGadget;
    [CanBeReset] public AgentId agentId;

    public static Loadout CreateDefault() =>
        new() { weapons = [], gearHead = "", gearBody = "", gearAccessory = "", gearGadget = "", agentId = AgentId.VANGUARD };

    /// <summary>
    /// Puts a weapon into the given slot. If a weapon of the same kind is already equipped, the new weapon takes that weapon's slot instead.
    /// </summary>
    /// <returns>the weapon that was in the slot before, or null if there was none</returns>
    public ItemWeapon? EquipWeapon(ItemWeapon weapon, ItemController controller, int slot)
    {
        weapons ??= [];
        var same = FindSameKind(weapon, controller);
        slot = Math.Max(same >= 0 ? same : slot, 0);
        while (weapons.Count <= slot) weapons.Add(null);
        var displaced = Find(weapons[slot], controller);
        weapons[slot] = weapon.uuid;
        return displaced;
    }

    public readonly void UnequipWeapon(int slot)
    {
        if (slot >= 0 && slot < weapons?.Count) weapons[slot] = null;
    }

    public bool SwapWeaponSlots(int one, int other, Equipment equipment)
    {
        var slots = equipment.GetWeaponSlotCount();
        if (one < 0 || other < 0 || one >= slots || other >= slots) return false;
        weapons ??= [];
        while (weapons.Count <= Math.Max(one, other)) weapons.Add("");
        (weapons[one], weapons[other]) = (weapons[other], weapons[one]);
        return true;
    }

    /// <summary>Returns true if the loadout has no weapon of this kind yet. The caller must then equip the weapon.</summary>
    public readonly bool TryAutoEquipWeapon(ItemWeapon weapon, ItemController controller) => FindSameKind(weapon, controller) < 0;

    readonly int FindSameKind(ItemWeapon weapon, ItemController controller) =>
        weapons?.FindIndex(uuid => Find(uuid, controller)?.weaponID == weapon.weaponID) ?? -1;

    internal static ItemWeapon? Find(string? uuid, ItemController controller) =>
        string.IsNullOrEmpty(uuid) ? null : controller.inventory.GetItemWeaponForUUID(uuid);

    public readonly bool IsItemWeaponEquipped(ItemWeapon weapon) =>
        !string.IsNullOrEmpty(weapon.uuid) && weapons?.Contains(weapon.uuid) == true;

    public readonly string? GetGear(GearCategory slot) => slot switch
    {
        GearCategory.HEAD => gearHead,
        GearCategory.BODY => gearBody,
        GearCategory.WRIST => gearAccessory,
        GearCategory.GADGET => gearGadget,
        _ => null,
    };

    void SetGear(GearCategory slot, string? uuid)
    {
        switch (slot)
        {
            case GearCategory.HEAD: gearHead = uuid; break;
            case GearCategory.BODY: gearBody = uuid; break;
            case GearCategory.WRIST: gearAccessory = uuid; break;
            case GearCategory.GADGET: gearGadget = uuid; break;
        }
    }

    public bool EquipGear(ItemGear gear)
    {
        var slot = gear.GetGearData()?.category ?? GearCategory.UNSET;
        if (slot == GearCategory.UNSET) return false;
        SetGear(slot, gear.uuid);
        return true;
    }

    public void UnequipGear(ItemGear gear)
    {
        var slot = gear.GetGearData()?.category ?? GearCategory.UNSET;
        if (GetGear(slot) == gear.uuid) SetGear(slot, "");
    }

    public readonly bool IsItemGearEquipped(ItemGear gear) => !string.IsNullOrEmpty(gear.uuid) &&
        (gearHead == gear.uuid || gearBody == gear.uuid || gearAccessory == gear.uuid || gearGadget == gear.uuid);

    public void SetAgent(AgentId id) => agentId = id;
    public readonly bool HasAgent(AgentId id) => agentId == id;

    public readonly LoadoutWithData GetLoadoutWithData(ItemController controller) => new()
    {
        weapons = [.. (weapons ?? []).Select(uuid => Find(uuid, controller)).OfType<ItemWeapon>()],
        gearHead = controller.inventory.GetItemGearForUUID(gearHead),
        gearBody = controller.inventory.GetItemGearForUUID(gearBody),
        gearAccessory = controller.inventory.GetItemGearForUUID(gearAccessory),
        gearGadget = controller.inventory.GetItemGearForUUID(gearGadget),
        agent = controller.inventory.GetAgentForId(agentId),
    };
}

/// <summary>Like <see cref="Loadout"/>, but with objects in place of ids.</summary>
public struct LoadoutWithData
{
    public List<ItemWeapon> weapons;
    public ItemGear? gearHead;
    public ItemGear? gearBody;
    public ItemGear? gearAccessory;
    public ItemGear? gearGadget;
    public Agent? agent;
}
