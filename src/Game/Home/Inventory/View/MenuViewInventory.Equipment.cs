namespace Game;

// The slots around the agent, and how items get into them.
public sealed partial class MenuViewInventory
{
    const float CoverFade = 0.2f;

    List<EquipmentItemCell> equipmentCells = [];

    List<ItemWeapon>? previousWeapons;
    List<ItemGear>? previousGear;

    readonly Dictionary<ItemWeapon, Vector3> flightStarts = [];

    ItemWeapon? weaponTryingToEquip;

    // ---- Building

    void SetupEquipment()
    {
        foreach (var button in loadoutButtons)
        {
            button.Setup(this);
            button.SetSelected(button.index == Equipment.ActiveLoadoutIndex());
        }
        labelTotalCp.Set(GameUtils.GetCombatPower(), animated: true);
        SetupWeapons();
        SetupGear();
    }

    void SetupWeapons()
    {
        var slots = Equipment.GetWeaponsBySlot();
        FitSlots(slots.Count);
        equipmentParent.ShowCells(slots, EquipmentItemCell.Template, (cell, weapon) =>
        {
            cell.owner = this;
            cell.Setup(weapon);
        });
        equipmentCells = [.. equipmentParent.Object.AllInChildren<EquipmentItemCell>()];
        // The weapons fly to their slots, so the slots must be in place first.
        equipmentParent.Rebuild();
        foreach (var cell in equipmentCells)
        {
            if (cell.data is not { } weapon) continue;
            if (flightStarts.TryGetValue(weapon, out var from)) cell.PlayEquipAnimation(from);
            else if (previousWeapons?.Contains(weapon) == false) cell.PlayEquipAnimation(menuSelectedItem.preview.Center);
        }
        flightStarts.Clear();
        previousWeapons = [.. slots.OfType<ItemWeapon>()];
    }

    void SetupGear()
    {
        var worn = Equipment.GetEquippedGear();
        foreach (var cell in gearCells)
        {
            cell.Setup(worn.Find(piece => piece.GetGearData()!.category == cell.slot));
            if (cell.data != null && previousGear?.Contains(cell.data) == false) cell.PlayEquipAnimation(menuSelectedItem.preview.Center);
        }
        previousGear = worn;
    }

    // ---- Equipping and unequipping

    public void Equip(ItemWeapon weapon, int slot)
    {
        Equipment.EquipWeapon(weapon, slot, raise: true);
        menuSelectedItem.Close();
        Preview?.LoadNewWeapon(weapon);
        SceneReferences.MenuSounds.equipSound?.Play();
        // An agent carries one weapon of a kind, so a second one takes its place, even if the player chose another slot.
        var taken = Equipment.GetWeapons().IndexOf(weapon);
        GetInParents<KeyFocus>()?.PointTo(equipmentCells[taken].Get<Button>()!);
        if (taken == slot || slot >= Equipment.GetWeaponSlotCount()) return;
        var name = weapon.GetWeaponData()!.GetWeaponTitle((int)weapon.rarity);
        FloatingErrorText.Show(equipmentCells[taken], LocalizedUIText.GetString("one_of_a_kind", name));
    }

    public void Wear(ItemGear gear)
    {
        Equipment.EquipGear(gear, raise: true);
        menuSelectedItem.Close();
        if (gearCells.Find(cell => cell.data == gear) is { } slot) GetInParents<KeyFocus>()?.PointTo(slot.Get<Button>()!);
        Preview?.PlayGearEquipAnimation();
        SceneReferences.MenuSounds.gearEquip?.Play();
    }

    public void PutDown(ItemWeapon weapon)
    {
        Equipment.UnequipWeapon(weapon);
        inventoryDisplay.PointOut(inventoryDisplay.GetTab<InventoryDisplayTabWeapons>()!.GetCell(weapon));
    }

    public void PutDown(ItemGear gear)
    {
        Equipment.UnequipGear(gear, raise: true);
        inventoryDisplay.PointOut(inventoryDisplay.GetTab<InventoryDisplayTabGear>()!.GetCell(gear));
    }

    // ---- Choosing a slot, when all are taken

    public bool IsInEquipMode() => weaponTryingToEquip != null;

    public ItemWeapon? GetWeaponTryingToEquip() => weaponTryingToEquip;

    /// <summary>Begins or ends the choice of a slot for a weapon. Until it ends, a tap on a slot puts the weapon there.</summary>
    public void SetEquipMode(bool on, ItemWeapon? weapon)
    {
        weaponTryingToEquip = on ? weapon : null;
        SetSlotsWiggle(on, except: null);
        Tween.Kill(inventoryHardCover);
        inventoryHardCover.Interactable = inventoryHardCover.BlocksPointer = on;
        if (!on)
        {
            inventoryHardCover.FadeTo(0, CoverFade);
            return;
        }
        FloatingErrorText.Clear(this);
        inventoryHardCover.Alpha = 1;
        menuSelectedItem.LockToLocation(lockLocationEquipMode);
        // The new weapon most likely replaces the weakest one.
        GetInParents<KeyFocus>()?.PointTo(equipmentCells.MinBy(static cell => cell.data?.GetCombatPower())!.Get<Button>()!);
        SceneReferences.MenuSounds.equipModeIn?.Play();
    }

    // ---- Dragging

    public void SetSlotsWiggle(bool on, EquipmentItemCell? except)
    {
        foreach (var cell in equipmentCells) cell.SetEquipMode(on && cell != except && cell.data != null);
    }

    public void SetWeaponSwapMode(bool on, EquipmentItemCell dragged)
    {
        menuSelectedItem.Close();
        SetSlotsWiggle(on, except: dragged);
    }

    public bool TryEquipAt(ItemWeapon weapon, Vector2 place)
    {
        if (FindSlotAt(place) is not { } slot) return false;
        if (equipmentCells.Find(cell => cell.data == weapon) is { } carried)
        {
            if (!DropWeapon(carried, place)) return false;
            menuSelectedItem.Close();
            return true;
        }
        flightStarts[weapon] = ToWorld(place);
        Equip(weapon, equipmentCells.IndexOf(slot));
        return true;
    }

    public bool TryWearAt(ItemGear gear, Vector2 place)
    {
        if (!gearParent.Contains(place)) return false;
        Wear(gear);
        return true;
    }

    /// <summary>
    /// Moves a dragged weapon to another slot or into the bag. If the other slot has a weapon, the two weapons change places.
    /// Returns false if the dragged weapon stays in its slot.
    /// </summary>
    public bool DropWeapon(EquipmentItemCell cell, Vector2 place)
    {
        var weapon = cell.data!;
        if (FindSlotAt(place) is { } target)
        {
            if (target == cell) return false;
            flightStarts[weapon] = ToWorld(place);
            if (target.data != null) flightStarts[target.data] = target.Object.Position;
            return Equipment.SwapWeaponSlots(equipmentCells.IndexOf(cell), equipmentCells.IndexOf(target), raise: true);
        }
        if (!inventoryDisplay.Rect.Contains(place)) return false;
        if (!Equipment.CanUnequip())
        {
            FloatingErrorText.Show(cell, LocalizedUIText.GetString("must_have_weapon_equipped"));
            return false;
        }
        PutDown(weapon);
        return true;
    }

    public bool DropGear(EquipmentGearCell cell, Vector2 place)
    {
        if (!inventoryDisplay.Rect.Contains(place)) return false;
        PutDown(cell.data!);
        return true;
    }

    /// <summary>Returns the slot at this place, or null. The slots' areas overlap, so the nearest slot counts.</summary>
    EquipmentItemCell? FindSlotAt(Vector2 place) => equipmentCells.Where(cell => cell.IsHit(place))
        .MinBy(cell => Vector2.DistanceSquared(cell.Rect.ToScreen(), place));

    Vector3 ToWorld(Vector2 place) => Canvas.Of(this)!.ToWorld(place);
}
