/*
 * Shows the selected weapon or gear beside its cell and passes the player's choice on to the
 * owner, which changes the equipment. LockToWeapon and LockToGear fill the panel and end in
 * LockTo, which resets and shows it; LateFrame then keeps it at its target and closes it on a
 * release outside. If a weapon finds no free slot, the owner starts the equip mode and calls
 * LockToLocation, which shrinks the panel and lets it glide aside until a slot is chosen. Close
 * clears the selection and ends that mode.
 */
namespace Game;

/// <summary>The panel that opens over a tapped item. It has a larger picture of the item, and buttons.</summary>
public sealed partial class MenuSelectedItem : Component
{
    const float GlideRate = 7.5f, Rise = 20, RiseTime = 0.3f, Margin = 28, WaitingScale = 0.62f, ShrinkTime = 0.25f, HeaderHeight = 150;

    static readonly Ease rise = Ease.OutElastic.Swing(1, 2);

    public MenuViewInventory owner = null!;

    /// <summary>
    /// What the panel follows: the item's cell, or the waiting place during the choice of a slot.
    /// It is null while the panel is closed.
    /// </summary>
    Rect? lockTarget;
    /// <summary>
    /// At most one of these two is set. Both are null after Close.
    /// </summary>
    ItemWeapon? selectedWeapon;
    ItemGear? selectedGear;
    /// <summary>
    /// lockedThisFrame protects the panel from being closed by the same release that opened it or
    /// pressed its button. LateFrame clears it after its check.
    /// </summary>
    bool snapToTarget = true, lockedThisFrame;

    static Equipment Equipment => ItemController.Instance!.equipment;

    public bool IsOpen() => Object.ActiveInTree && lockTarget != null;

    /// <summary>
    /// The texts are set before LockTo, because LockTo rebuilds the layout and places the panel by
    /// its resulting size.
    /// </summary>
    public void LockToWeapon(ItemWeapon weapon, Rect cell, bool fromInventory)
    {
        (selectedWeapon, selectedGear) = (weapon, null);
        weaponPreview.Setup(weapon);
        title.Text = weapon.GetWeaponData()!.GetWeaponTitle((int)weapon.rarity);
        equipLabel.Text = LocalizedUIText.GetString(Equipment.IsWeaponSameIDEquipped(weapon.weaponID) ? "carry_instead" : "carry_it");
        infoLabel.Text = LocalizedUIText.GetString("improve");
        LockTo(cell, fromInventory);
    }

    public void LockToGear(ItemGear gear, Rect cell, bool fromInventory)
    {
        (selectedWeapon, selectedGear) = (null, gear);
        gearPreview.Setup(gear);
        title.Text = gear.GetGearData()!.title;
        equipLabel.Text = LocalizedUIText.GetString("wear_it");
        infoLabel.Text = LocalizedUIText.GetString("details");
        LockTo(cell, fromInventory);
    }

    /// <summary>
    /// Only hides the other buttons and doesn't show the given one, so call it after the panel has
    /// been locked to an item.
    /// </summary>
    public void ShowOnly(Button button)
    {
        foreach (var one in (ReadOnlySpan<Button>)[buttonEquip, buttonUnequip, buttonInfo])
            if (one != button) one.Object.Active = false;
        infoKey.IsEnabled = button == buttonInfo;
    }

    /// <param name="location">where the panel waits while the player chooses a slot</param>
    public void LockToLocation(Rect location)
    {
        (snapToTarget, lockTarget) = (false, location);
        view.ScaleTo(WaitingScale, ShrinkTime).With(Ease.OutQuad);
        buttonEquip.Object.Active = buttonUnequip.Object.Active = buttonInfo.Object.Active = false;
    }

    /// <summary>
    /// Clears the selection, so callers that still need the item must copy it first. SetEquipMode
    /// doesn't call back into Close when it is turned off.
    /// </summary>
    public void Close()
    {
        lockTarget = null;
        selectedGear = null;
        selectedWeapon = null;
        Object.Active = false;
        owner.SetEquipMode(false, null);
    }

    public void OnEquipButton()
    {
        if (selectedGear is { } gear) owner.Wear(gear);
        else if (selectedWeapon is { } weapon)
        {
            // The slot is chosen in this order: one with the same weaponID, then the first empty
            // one, and otherwise the player picks. FindIndex gives -1 if no carried weapon
            // matches.
            var sameKind = Equipment.GetWeapons().FindIndex(carried => carried?.weaponID == weapon.weaponID);
            if (sameKind >= 0) owner.Equip(weapon, sameKind);
            else if (Equipment.GetEmptyWeaponSlotCount() > 0) owner.Equip(weapon, Equipment.GetFirstEmptyWeaponSlot());
            else owner.SetEquipMode(true, weapon);
        }
        // The equip mode shrinks and moves the panel, so this release could now count as one
        // beside it and close it.
        lockedThisFrame = true;
    }

    public void OnUnequipButton()
    {
        // The check is for weapons only, so gear can be taken off without it.
        if (selectedWeapon != null && !Equipment.CanUnequip())
        {
            FloatingErrorText.Show(buttonUnequip, LocalizedUIText.GetString("must_have_weapon_equipped"));
            return;
        }
        // Close sets both fields to null, so they are copied before it.
        var (weapon, gear) = (selectedWeapon, selectedGear);
        Close();
        if (weapon != null) owner.PutDown(weapon);
        if (gear != null) owner.PutDown(gear);
    }

    public void OnInfoButton()
    {
        if (selectedWeapon is { } weapon) MenuItemPopup.Open(weapon);
        else if (selectedGear is { } gear) MenuGearPopup.Open(gear);
        Close();
    }

    void OnDragBegan()
    {
        ShowDragged(true);
        // Only weapon slots wiggle, since a weapon can go to any of them, while gear has its slot
        // by category.
        if (selectedWeapon != null) owner.SetSlotsWiggle(true, except: null);
    }

    /// <summary>A dragged preview has the size of a cell, so that the player sees the slots around it.</summary>
    void ShowDragged(bool isDragged)
    {
        around.Alpha = isDragged ? 0 : 1;
        preview.Object.LocalScale = new(isDragged ? 1 : PreviewScale);
    }

    bool Drop(Vector2 place)
    {
        ShowDragged(false);
        // The slots go on wiggling after the drag only if the player is still choosing a slot.
        owner.SetSlotsWiggle(owner.IsInEquipMode(), except: null);
        lockedThisFrame = true;
        // The result tells whether the item was equipped or moved. The preview is already back in
        // its normal state either way.
        return selectedWeapon is { } weapon ? owner.TryEquipAt(weapon, place) : selectedGear is { } gear && owner.TryWearAt(gear, place);
    }

    void LockTo(Rect cell, bool fromInventory)
    {
        lockTarget = cell;
        snapToTarget = true;
        lockedThisFrame = true;
        ShowDragged(false);
        weaponPreview.Object.Active = selectedWeapon != null;
        gearPreview.Object.Active = selectedGear != null;
        buttonEquip.Object.Active = fromInventory;
        buttonInfo.Object.Active = true;
        // An item from the bag has the equip button for the key; for an equipped item that button
        // is hidden, and the info button takes over.
        infoKey.IsEnabled = !fromInventory;
        buttonUnequip.Object.Active = !fromInventory;
        // The Off look only marks the button. A press still reaches OnUnequipButton, which
        // explains the refusal.
        buttonUnequip.SetLook(selectedWeapon == null || Equipment.CanUnequip() ? ButtonLook.Quiet : ButtonLook.Off);
        Object.Active = true;
        Object.MoveToFront();
        // Stops tweens from an earlier opening or from LockToLocation, which would otherwise work
        // against the position and scale set here.
        Tween.Kill(view.Object);
        view.AnchoredPosition = default;
        view.Object.LocalScale = Vector3.One;
        view.AnchorYTo(Rise, RiseTime).With(rise);
        // FollowTarget clamps by the view's size, which must already count the buttons and texts
        // that were just changed.
        view.Rebuild();
        FollowTarget();
    }

    protected override void LateFrame()
    {
        // A release outside is ignored during a drag, because dropping the preview on a slot is
        // also such a release.
        if (WasClickedBeside() && !InterfaceEvents.IgnoresPress && !lockedThisFrame && !drag.IsDragging) Close();
        FollowTarget();
        lockedThisFrame = false;
    }

    bool WasClickedBeside()
    {
        foreach (var pointer in Input.Pointers)
            if (pointer.Phase == PointerPhase.Up && !view.Contains(pointer.Position)) return true;
        return false;
    }

    /// <summary>
    /// Centres the panel on its target but keeps it on screen, above the owner's foot room and
    /// below the header. Does nothing without a target, as after Close.
    /// </summary>
    void FollowTarget()
    {
        if (!lockTarget.Exists()) return;
        // The clamp works on the panel's centre, so the limits move in by half its size and the
        // margin. A view 640 wide gives 320 + 28 = 348 from the window's left edge.
        var half = view.Size / 2 + new Vector2(Margin);
        var low = new Vector2(Screen.WindowLowest.X, owner.FootRoom) + half;
        var high = new Vector2(Screen.WindowHighest.X, Screen.Height - HeaderHeight) - half;
        // The root is pinned to the centre, so half the screen is subtracted from the screen
        // position.
        var wanted = Vector2.Clamp(lockTarget.ToScreen((lockTarget.Min + lockTarget.Max) / 2), low, high) - Screen.Size / 2;
        var rect = this.Rect;
        // When gliding, the panel covers a share of the remaining way: at 60 frames a second 7.5 /
        // 60, an eighth per frame. The cap of 1 stops it from overshooting after a long frame.
        rect.AnchoredPosition = snapToTarget ? wanted : Vector2.Lerp(rect.AnchoredPosition, wanted, MathF.Min(Time.Delta * GlideRate, 1));
    }
}
