namespace Game;

public sealed partial class Equipment
{
    public int GetWeaponSlotCount() => Database.GetAgentForId(GetActiveLoadout().agentId)?.weaponSlots ?? 0;

    /// <summary>
    /// Returns the weapons of the active loadout by slot, with null for an empty slot. If the loadout has no weapon, one is equipped first.
    /// </summary>
    public List<ItemWeapon?> GetWeapons()
    {
        var weapons = new List<ItemWeapon?>();
        foreach (var uuid in GetActiveLoadout().weapons ?? [])
        {
            if (string.IsNullOrEmpty(uuid)) weapons.Add(null);
            else if (items.inventory.GetItemWeaponForUUID(uuid) is { } weapon) weapons.Add(weapon);
            else Log.Error($"Item uuid={uuid} not found");
        }
        if (weapons.Exists(weapon => weapon != null)) return weapons;

        var first = items.inventory.data.weapons is [var held, ..] ? held : CreateFirstWeapon();
        EquipWeapon(first, slot: -1, raise: false);
        return [first];
    }

    /// <summary>Returns one entry for each slot that the active agent has, with null for an empty slot.</summary>
    public List<ItemWeapon?> GetWeaponsBySlot() => [.. Enumerable.Range(0, GetWeaponSlotCount()).Select(GetWeapons().ElementAtOrDefault)];

    ItemWeapon CreateFirstWeapon()
    {
        var weapon = LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.agent_00_vanguard_gun, itemLevel: 1);
        weapon.isNew = false;
        AnalyticsEvents.SendEvent_weapon_obtained(weapon, "no_weapons_add");
        items.inventory.AddItemWeapon(weapon, raise: true, save: true);
        return weapon;
    }

    List<ItemWeapon?> FindAll(List<string?> uuids) => uuids.ConvertAll(uuid => Loadout.Find(uuid, items));

    public void EquipWeapon(ItemWeapon weapon, int slot, bool raise)
    {
        var loadout = GetActiveLoadout();
        var displaced = loadout.EquipWeapon(weapon, items, slot);
        WriteActiveLoadout(loadout);
        AnalyticsEvents.SendEvent_weapon_equipped(displaced, weapon, FindAll(loadout.weapons!), slot);
        if (raise) RaiseEquipmentChanged();
    }

    public bool SwapWeaponSlots(int one, int other, bool raise)
    {
        var loadout = GetActiveLoadout();
        var before = FindAll(loadout.weapons ?? []);
        if (!loadout.SwapWeaponSlots(one, other, this)) return false;
        WriteActiveLoadout(loadout);
        if (raise) RaiseEquipmentChanged();
        AnalyticsEvents.SendEvent_weapon_order_changed(before, FindAll(loadout.weapons!));
        return true;
    }

    public void UnequipWeapon(int slot, bool raise)
    {
        var loadout = GetActiveLoadout();
        if (slot >= (loadout.weapons?.Count ?? 0)) return;
        loadout.UnequipWeapon(slot);
        WriteActiveLoadout(loadout);
        if (raise) RaiseEquipmentChanged();
        OnUnequipWeapon?.Invoke();
    }

    /// <summary>Takes the weapon out of the active loadout, unless it is the only weapon there.</summary>
    public void UnequipWeapon(ItemWeapon? weapon)
    {
        var slot = weapon != null && CanUnequip() ? GetActiveLoadout().weapons!.IndexOf(weapon.uuid) : -1;
        if (slot >= 0) UnequipWeapon(slot, raise: true);
        else OnUnequipWeapon?.Invoke();
    }

    public bool CanUnequip(List<ItemWeapon?>? weapons = null) => (weapons ?? GetWeapons()).Count(weapon => weapon != null) > 1;

    public int GetEmptyWeaponSlotCount() =>
        GetWeaponSlotCount() - (GetActiveLoadout().weapons?.Count(uuid => !string.IsNullOrEmpty(uuid)) ?? 0);

    public int GetFirstEmptyWeaponSlot()
    {
        var weapons = GetActiveLoadout().weapons ?? [];
        var slot = weapons.FindIndex(string.IsNullOrEmpty);
        return slot < 0 ? weapons.Count : slot;
    }

    /// <summary>Equips the weapon if a slot is free and the agent carries no other weapon of its kind.</summary>
    public bool TryAutoEquipWeapon(ItemWeapon weapon)
    {
        if (GetEmptyWeaponSlotCount() <= 0 || !GetActiveLoadout().TryAutoEquipWeapon(weapon, items)) return false;
        EquipWeapon(weapon, GetFirstEmptyWeaponSlot(), raise: false);
        OnAutoEquippedWeapon?.Invoke(weapon);
        if (!weapon.isNew) return true;
        weapon.isNew = false;
        items.inventory.Save();
        return true;
    }

    /// <summary>Whether the weapon is in any of the player's loadouts.</summary>
    public bool IsItemWeaponEquipped(ItemWeapon weapon) =>
        data.loadouts?.Exists(loadout => loadout.IsItemWeaponEquipped(weapon)) ?? false;

    public bool IsWeaponInActiveLoadout(ItemWeapon weapon) => GetActiveLoadout().IsItemWeaponEquipped(weapon);

    public List<int> GetLoadoutIndicesWithWeapon(ItemWeapon weapon) =>
        [.. Enumerable.Range(0, data.loadouts?.Count ?? 0).Where(index => data.loadouts![index].IsItemWeaponEquipped(weapon))];

    public bool IsWeaponSameIDEquipped(WeaponId id) => GetActiveLoadoutWithData().weapons.Exists(weapon => weapon.weaponID == id);

    /// <summary>
    /// Returns the carried weapon that a new weapon would replace. A weapon of the same kind is always replaced. Without one, the new weapon
    /// takes a free slot, and the result is null. If no slot is free, the new weapon replaces the weakest weapon.
    /// </summary>
    public ItemWeapon? GetRival(ItemWeapon weapon)
    {
        if (IsWeaponInActiveLoadout(weapon)) return null;
        var carried = GetActiveLoadoutWithData().weapons;
        return carried.Find(one => one.weaponID == weapon.weaponID)
            ?? (GetEmptyWeaponSlotCount() > 0 ? null : carried.MinBy(static one => one.GetCombatPower()));
    }

    /// <summary>
    /// Moves the weapons for which the agent has no slot to free slots. Weapons that find no room return with the next agent that has room.
    /// </summary>
    public void ValidateWeaponSlots()
    {
        var loadout = GetActiveLoadout();
        var waiting = loadout.withoutSlot ??= [];
        WriteActiveLoadout(loadout);
        for (var slot = GetWeaponSlotCount(); slot < loadout.weapons?.Count; slot++)
        {
            if (loadout.weapons[slot] is { Length: > 0 } uuid) waiting.Add(uuid);
            UnequipWeapon(slot, raise: false);
        }
        for (; waiting.Count > 0 && GetEmptyWeaponSlotCount() > 0; waiting.RemoveAt(0))
            if (Loadout.Find(waiting[0], items) is { } weapon) TryAutoEquipWeapon(weapon);
        Save();
    }
}
