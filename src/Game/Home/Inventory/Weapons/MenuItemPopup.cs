/*
 * Opens, fills and closes the weapon card. Open stores the weapon through Choose, then the
 * ownership and the offer, and hands the popup to the director. EnterView reads these and fills
 * the card through SetupForItem, or through SetupForPreview, which calls SetupForItem and then
 * hides what a prize or an offer does not need. The weapon in data is shared by the button
 * handlers, which change it, save the inventory and refresh the card. Upgrades are reported
 * together when the weapon changes or the card hides, not one by one.
 */
namespace Game;

/// <summary>The card of a weapon: its values, its bonuses and its next upgrade.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class MenuItemPopup : CardPopup
{
    /// <summary>Whether the player can close the card. False while the tutorial waits for an upgrade.</summary>
    public bool exitAllowed
    {
        // The close button's active flag is the only place where this is stored, so hiding the
        // button also makes OnCloseButton refuse.
        get => closeButton.Object.Active;
        set => closeButton.Object.Active = value;
    }

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        /// <summary>
        /// The uuid that OpenAtHome leaves for OpenWanted, or null when no card is waiting.
        /// </summary>
        public string? wantedId;
    }

    public ItemWeapon? data;

    bool isOwned = true;
    /// <summary>
    /// The limit break count that the card last showed. SetupForItem compares it with the weapon's
    /// count to decide whether the bonuses count up.
    /// </summary>
    int shownLimitBreakCount;

    const int ShredderUnlockLevelIndex = 2;

    /// <summary>
    /// The upgrade level up to which ReportUpgrades has already sent its events.
    /// </summary>
    int reportedUpgradeLevel;

    static ItemController Items => ItemController.Instance!;

    static MenuSounds Sounds => SceneReferences.MenuSounds;

    public static void Open(ItemWeapon weapon) => Open(weapon, isOwned: true, offer: null);

    /// <summary>Opens the card without its upgrade button, for a weapon that the player can win or has just won.</summary>
    public static void OpenForPreview(ItemWeapon weapon) => Open(weapon, isOwned: false, offer: null);

    /// <summary>Opens the card when the player next comes into the menu.</summary>
    public static void OpenAtHome(ItemWeapon weapon) => state.Value.wantedId = weapon.uuid;

    public static void OpenWanted()
    {
        var weapon = Items.inventory.GetItemWeaponForUUID(state.Value.wantedId);
        // The request is cleared before the checks, so a card held back by the tutorial is dropped
        // and does not open on a later visit.
        state.Value.wantedId = null;
        if (weapon != null && !TutorialFlow.IsLeading()) Open(weapon);
    }

    static void Open(ItemWeapon weapon, bool isOwned, WeaponOffer? offer)
    {
        // Without a director, the popup or data for the weapon, the request ends quietly and the
        // card keeps its former state.
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<MenuItemPopup>() is not { } popup || weapon.GetWeaponData() == null)
            return;
        // All three values must be set before the popup is queued, because EnterView decides from
        // them what to show.
        popup.Choose(weapon);
        (popup.isOwned, popup.offer) = (isOwned, offer);
        director.PrependPopup<MenuItemPopup>(hideOthers: isOwned);
    }

    /// <summary>Shows the weapon's present values. Also called when a popup above this card closes.</summary>
    public override void EnterView()
    {
        if (isOwned) SetupForItem(data, fullRefresh: true, animateBonuses: true);
        else SetupForPreview(data!);
    }

    /// <param name="fullRefresh">shows new values without animation</param>
    /// <param name="animateBonuses">lets the bonuses count up after a limit break</param>
    public void SetupForItem(ItemWeapon? weapon, bool fullRefresh, bool animateBonuses)
    {
        if (weapon?.GetWeaponData() == null) return;
        // ReportUpgrades has to come before Choose, which replaces both the weapon and the level
        // it compares with.
        if (weapon != data)
        {
            FloatingErrorText.Clear(this);
            ReportUpgrades();
            Choose(weapon);
        }
        weaponPreview.Setup(weapon, fullRefresh);
        // After a bought step this is skipped, so the preview's power and level are not updated
        // from here.
        if (fullRefresh)
        {
            weaponPreview.UpdateCp();
            weaponPreview.UpdateLevel();
        }
        weaponStats.Setup(weapon, animate: !fullRefresh);
        // Choose has already stored the count of a newly chosen weapon, so the bonuses animate
        // only if the same weapon gained a limit break meanwhile. For example, the card showed 1,
        // the limit break popup raised it to 2, and EnterView finds the difference when the card
        // returns. The stored count is updated afterwards, so the animation plays once.
        weaponBonuses.Setup(weapon, animateBonuses && shownLimitBreakCount != weapon.GetLimitBreakCount());
        shownLimitBreakCount = weapon.GetLimitBreakCount();
        bottomVisuals.Setup(weapon);
        // On the card of a prize there is nothing else to do.
        closeButton.Get<GoKey>()!.IsEnabled = !isOwned && offer == null;
        // The card is reused, so buttons that an earlier preview hid must be turned on again.
        // SetupForPreview hides them after this call.
        lockButton.Object.Active = scrapButton.Object.Active = bottomVisuals.Object.Active = true;
        // Comparing needs the menu, and a weapon already in the active loadout has no place to be
        // chosen for.
        compareButton.Object.Active = IsMenuOpen && !Items.equipment.IsWeaponInActiveLoadout(weapon);
        UpdateLockAndScrapIcons();
        UpdateCellBelow();
    }

    bool IsMenuOpen => director.GetPanel<MenuViewer>() is { IsVisible: true };

    protected override void OnSetup()
    {
        weaponPreview.OnPlayRankUpAnim += BeginRankUpAnim;
        closeButton.Object.Add<GoKey>().Calm = DoublePress.Seconds;
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        director.EnterHeader<HeaderMenuAll>(UIDirector.HeaderSide.CENTER, popover: true, withAnimation: true);
        Sounds.openInfo?.Play();
        // The same card object is shown again and again, so it starts without the star, confetti
        // or blocker of its last showing.
        EndStarFlight();
    }

    public override void HideAnimation(bool withAnimation)
    {
        base.HideAnimation(withAnimation);
        ReportUpgrades();
    }

    public override void OnCloseButton()
    {
        if (exitAllowed && !inputBlocker.Active) base.OnCloseButton();
    }

    public void OnLimitBreakButton()
    {
        if (director.GetPopup<MenuLimitBreakPopup>() is not { } popup || !data!.IsLimitBreakNext()) return;
        popup.SetupForItem(data);
        director.PrependPopup<MenuLimitBreakPopup>();
    }

    public void OnCompareButton()
    {
        var menu = director.GetPanel<MenuViewer>()!;
        var kit = menu.GetView<MenuViewInventory>()!;
        // Entering the kit runs its OnEntered, which closes any comparison. The comparison is
        // therefore opened last.
        if (menu.GetCurrentView() != kit) menu.EnterView<MenuViewInventory>(animated: true);
        director.CloseAllPopups(withAnimation: true);
        kit.OpenCompareView(data!);
    }

    public void OnSwapButtonLeft() => ShowNeighbour(-1);

    public void OnSwapButtonRight() => ShowNeighbour(1);

    public void OnLockButton()
    {
        data!.locked = !data.locked;
        Items.inventory.Save();
        CloudController.SetDirtyOffline(true);
        // The kit listens to this event but puts off its refresh while a popup is open, so
        // UpdateCellBelow updates the visible cell directly.
        Items.inventory.RaiseInventoryChanged();
        UpdateLockAndScrapIcons();
        UpdateCellBelow();
        Sounds.lockToggle?.Play();
        FloatingErrorText.Tell(lockButton, LocalizedUIText.GetString(data.locked ? "locked_from_salvage" : "available_for_salvage"));
    }

    /// <summary>
    /// The index counts from zero, so 2 is the third level, as the key "unlocked_after_lvl3" also
    /// says.
    /// </summary>
    static bool IsShredderOpen => WorldController.GetWorldProgress(WorldType.CITY).IsLevelIndexCompleted(ShredderUnlockLevelIndex);

    public void OnScrapButton()
    {
        // The first reason that applies is the one shown: equipped, then locked, then the shredder
        // not yet unlocked. Null means that the weapon may go to the scrap panel.
        var refusal = Items.equipment.IsItemWeaponEquipped(data!) ? "unequip_weapon_first" : data!.locked ? "locked_from_salvage"
            : IsShredderOpen ? null : "unlocked_after_lvl3";
        if (refusal != null)
        {
            FloatingErrorText.Show(scrapButton, LocalizedUIText.GetString(refusal));
            return;
        }
        Hide(withAnimation: true);
        InventoryScrapPanel.OpenFor(data!);
    }

    /// <summary>
    /// Makes the weapon the current one and takes its present level and limit breaks as the
    /// starting point, so that earlier progress is neither reported nor animated.
    /// </summary>
    void Choose(ItemWeapon weapon)
    {
        data = weapon;
        reportedUpgradeLevel = weapon.UpgradeLevel();
        shownLimitBreakCount = weapon.GetLimitBreakCount();
    }

    void UpdateLockAndScrapIcons()
    {
        Light(lockIcon, data!.locked);
        // The scrap icon is lit by lock and equipment alone. A shredder that is still closed shows
        // only as a message on tapping.
        Light(scrapIcon, !data.locked && !Items.equipment.IsItemWeaponEquipped(data));
        lockButton.Get<ButtonHint>()!.words.Text = LocalizedUIText.GetString(data.locked ? "allow_shredding" : "prevent_shredding");
    }

    /// <summary>The kit behind this card updates only when the card closes, but the player sees the weapon's cell there.</summary>
    void UpdateCellBelow() =>
        director.GetPanel<MenuViewer>()?.GetView<MenuViewInventory>()?.GetCellTransformFor(data!)?.GetInChildren<UIItemWeapon>()?.Setup(data);

    static void Light(Image icon, bool isOn) => (icon.Greyed, icon.Color) = isOn ? (0, Color.White) : (1, Color.White.WithAlpha(0.55f));

    void ShowNeighbour(int step)
    {
        Sounds.swapWeaponInInfo?.Play();
        var loadout = Items.equipment.GetActiveLoadout().weapons ?? [];
        var own = loadout.IndexOf(data!.uuid);
        // A weapon outside the active loadout has no neighbours, so the card stays as it is after
        // the sound.
        if (own < 0) return;
        for (var i = 1; i <= loadout.Count; i++)
        {
            // Adding i * Count keeps the sum from going negative before the remainder is taken.
            // With three slots, own 0 and step -1, the first try is (0 - 1 + 3) % 3 = 2. Empty
            // slots are skipped, and the last round, i = Count, comes back to the weapon itself,
            // so the loop ends there if the others are empty.
            var uuid = loadout[(own + i * step + i * loadout.Count) % loadout.Count];
            if (string.IsNullOrEmpty(uuid)) continue;
            SetupForItem(Items.inventory.GetItemWeaponForUUID(uuid), fullRefresh: true, animateBonuses: false);
            return;
        }
    }

    void ReportUpgrades()
    {
        // Nothing is sent before a first weapon is chosen or when the level has not risen. Going
        // from level 5 to 8 on one card sends one report, at level 8.
        if (data == null || data.UpgradeLevel() <= reportedUpgradeLevel) return;
        reportedUpgradeLevel = data.UpgradeLevel();
        AnalyticsEvents.SendEvent_weapon_upgrade(data);
        AnalyticsEvents.SendEvent_weapons(Items.inventory.GetWeapons(), Items.inventory.data.slotCount);
    }
}
