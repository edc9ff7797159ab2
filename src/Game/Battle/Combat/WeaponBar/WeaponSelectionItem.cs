/*
 * Handles the presses on one weapon's button and shows its ammo, reload and disabled slot. Pointer
 * and keys both go through Press and Release, and Refresh counts the hold between them and starts
 * the reload when it is long enough. Setup must run first, once the button stands in its place in
 * the row. An empty slot has no weaponInfo, and Frame and Press leave it alone, because most other
 * methods need a weapon.
 */
namespace Game;

/// <summary>The button of a weapon. A press takes the weapon, and a long press reloads it.</summary>
public sealed partial class WeaponSelectionItem : Selectable
{
    public enum SelectionItemState { None = 0, Active = 1 }

    const float HoldToReload = 0.4f;
    /// <summary>
    /// Added when the press itself took the weapon: the reload then needs a hold of 0.6 s, not 0.4
    /// s.
    /// </summary>
    const float ExtraHoldAfterSelecting = 0.2f;
    const float RaisedBy = 38.5f, RaiseTime = 0.15f;

    public WeaponInfo? weaponInfo;

    internal bool isPressedByKey;

    SelectionItemState state;
    /// <summary>
    /// The full length of the running reload, read once when the reload is first shown.
    /// </summary>
    float reloadDuration;
    float holdTime;
    bool pointerHeld;
    int shownAmmo = -1;
    /// <summary>
    /// Counts from 0, while the label on the button counts from 1.
    /// </summary>
    int slotIndex;

    /// <summary>The player is found at the first use, because <see cref="Setup"/> can run before <c>Created</c>.</summary>
    Player Player => field ??= SceneReferences.Player!;

    public bool IsEmptyItem() => weaponInfo == null;

    public bool ThisWeaponSelected() => weaponInfo != null && Player.GetSelectedWeaponInfo() == weaponInfo;

    /// <summary>
    /// Check for an empty slot first: if the rules switch weapons automatically, this reads
    /// weaponInfo.
    /// </summary>
    public bool CanSelect() => state == SelectionItemState.Active && !(BattleRules.Current.autoWeaponSwitch && weaponInfo!.IsReloading)
        && Player.alive && !Player.IsWeaponSlotDisabled(slotIndex);

    /// <summary>
    /// Looks at the weapon in the agent's hands, not at this button's, so callers must also make
    /// sure that this weapon is selected. An empty clip gives false, as a full one does.
    /// </summary>
    public bool CanReload() =>
        Player.attackModule is { weaponData: not null } module && !module.IsClipFull() && module.weaponInfo!.ammo > 0;

    public void Setup(WeaponInfo weapon)
    {
        if (weapon.IsEmpty)
        {
            weaponInfo = null;
            SetupEmpty();
            return;
        }
        // The place among the siblings is the slot number, so the button must already be in the
        // list.
        slotIndex = Object.SiblingIndex;
        slotLabel.Text = $"{slotIndex + 1}";
        cooldownOverlay.Object.Active = false;
        weaponInfo = weapon;
        var item = weapon.weapon!;
        weaponIcon.Icon = Icon.Of(item.GetWeaponData()!, item.rarity);
        SetSelected(false);
        background.Rarity = item.rarity;
        levelLabel.Text = $"{LocalizedUIText.GetString("lvl_short")} <color=#56ffed>{item.itemLevel}</color>";
        Refresh();
    }

    public void SetupEmpty()
    {
        backgroundEmpty.Object.Active = true;
        internalTransform.Object.Active = false;
        Interactable = false;
    }

    public void SetSelected(bool isSelected)
    {
        selectedBorder.Object.Active = isSelected;
        (progressBar.Top, progressBar.Foot) = isSelected ? (Theme.ExperienceTop, Theme.ExperienceFoot) : (Theme.Quiet, Theme.PanelEdge);
        internalTransform.AnchorYTo(isSelected ? RaisedBy : 0, RaiseTime);
    }

    public void SetState(SelectionItemState next)
    {
        if (state == next) return;
        state = next;
        if (state == SelectionItemState.Active) progressBarContainer.Object.Active = true;
    }

    // ---- Pressing

    public override void PointerDown(PointerGesture gesture)
    {
        base.PointerDown(gesture);
        Press();
    }

    public override void PointerUp(PointerGesture gesture)
    {
        base.PointerUp(gesture);
        Release();
    }

    /// <summary>
    /// The first press takes the weapon. A press on the selected weapon reloads at once, unless the
    /// rules ask for a hold, which CountHold then measures.
    /// </summary>
    public void Press()
    {
        if (IsEmptyItem() || !CanSelect()) return;
        pointerHeld = true;
        holdTime = 0;
        if (ThisWeaponSelected())
        {
            Player.KeepSelectedWeapon();
            if (!BattleRules.Current.reloadHold && MayReloadNow()) ForceReload();
            return;
        }
        // Starting below zero adds the extra wait and keeps the ring hidden until the time passes
        // 0.
        holdTime = -ExtraHoldAfterSelecting;
        Player.SelectWeapon(weaponInfo!);
        AnalyticsEvents.SendEvent_weapon_selected(weaponInfo!.weapon!, slotIndex, AnalyticsEvents.GetAnalyticsContext());
        WeaponSelection.RaiseClicked(this);
    }

    /// <summary>
    /// Ends the hold for pointer and key alike. A hold that was too short has no further effect.
    /// </summary>
    public void Release()
    {
        isPressedByKey = pointerHeld = false;
        holdTime = 0;
    }

    public void PressReload()
    {
        if (CanSelect() && MayReloadNow()) ForceReload();
    }

    /// <summary>
    /// Callers check MayReloadNow first. This adds the check of the clip, so a full one brings no
    /// event and no sound.
    /// </summary>
    void ForceReload()
    {
        if (!CanReload()) return;
        Player.StartReloadingCurrentWeapon();
        AnalyticsEvents.SendEvent_force_reload(weaponInfo!.weapon!.GetWeaponData()!, AnalyticsEvents.GetAnalyticsContext());
        SceneReferences.Sounds.forceReload?.Play(1);
    }

    /// <summary>
    /// The tap rule must be on for reloads by holding and by the R key too.
    /// </summary>
    bool MayReloadNow() => BattleRules.Current.reloadWeaponOnTap && Time.Now > weaponInfo!.disabledManualReloadTime;

    // ---- What the button shows

    protected override void Frame()
    {
        if (!IsEmptyItem()) Refresh();
    }

    void Refresh()
    {
        // Zero or less means that no reload is running.
        var left = weaponInfo!.reloadFinishTime - Time.Now;
        // The clip is filled when the reload begins, but the button shows it only when the reload has ended.
        if (left <= 0 || weaponInfo.ammo < shownAmmo) ShowAmmo();
        if (left > 0) ShowReload(left);
        else
        {
            // The overlay is still on from the reload, so this is the first frame after it.
            // ShowReady turns it off and therefore runs once per reload.
            if (cooldownOverlay.Object.Active) ShowReady();
            CountHold();
        }
        reloadLoadingCanvasGroup.Alpha = holdTime > 0 ? 1 : 0;
        // A hold of 0.1 s fills a quarter of the ring: 0.1 / 0.4 = 0.25.
        reloadLoadingImage.FillAmount = holdTime / HoldToReload;
        ShowDisabled();
    }

    void ShowReload(float left)
    {
        // The overlay is still off in the first frame of a reload, so the length is read only
        // then, and later changes to the cooldown do not make the ring jump.
        if (!cooldownOverlay.Object.Active) reloadDuration = weaponInfo!.weapon!.GetReloadCooldown();
        cooldownOverlay.Object.Active = true;
        // The ring fills up: with 0.5 s left of 2 s it shows 1 - 0.25 = 0.75.
        ShowCountdown(cooldownTimeText, cooldownCircleImage, left, 1 - left / reloadDuration);
    }

    void ShowReady()
    {
        if (SceneReferences.Player is { alive: true }) SceneReferences.Sounds.uiWeaponReloaded?.Play(1);
        cooldownOverlay.Object.Active = false;
        var content = internalTransform.Object;
        Tween.Sequence(internalTransform)
            .Append(content.ScaleTo(1.15f, 0.25f).With(Ease.OutCubic))
            .Append(content.ScaleTo(1, 0.55f).With(Ease.OutElastic.Swing(1.7f, 0.25f)));
    }

    void ShowAmmo()
    {
        // Without the cast, whole numbers would be divided: 12 of 30 would give 0, not 0.4.
        progressBar.FillAmount = (float)weaponInfo!.ammo / weaponInfo.weapon!.GetClipSize();
        if (weaponInfo.ammo == shownAmmo) return;
        shownAmmo = weaponInfo.ammo;
        barText.Text = shownAmmo.ToString();
    }

    /// <summary>
    /// Runs only while no reload is shown. If the time is reached but a manual reload is not
    /// allowed yet, the hold keeps counting and reloads as soon as it is.
    /// </summary>
    void CountHold()
    {
        if (!pointerHeld || !BattleRules.Current.reloadHold || !CanReload()) return;
        holdTime += Time.Delta;
        if (holdTime < HoldToReload || !ThisWeaponSelected() || !MayReloadNow()) return;
        ForceReload();
        holdTime = 0;
        // One hold gives one reload. The player must press again for the next.
        pointerHeld = false;
    }

    void ShowDisabled()
    {
        var isDisabled = Player.IsWeaponSlotDisabled(slotIndex);
        if (disabledOverlay.Object.Active != isDisabled) disabledOverlay.Object.Active = isDisabled;
        if (!isDisabled) return;
        var slot = Player.GetDisabledWeaponSlot(slotIndex);
        var left = slot.endTime - Time.Now;
        // This ring empties, unlike the one for reloads: with 3 s left of 4 s it shows 0.75.
        ShowCountdown(disabledTimeText, disabledCircleImage, left, left / slot.duration);
    }

    static void ShowCountdown(Label text, Image ring, float left, float fill)
    {
        text.Text = GameUtils.FormatTenths(left);
        ring.FillAmount = fill;
    }
}
