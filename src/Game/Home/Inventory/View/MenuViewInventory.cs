namespace Game;

/// <summary>The agent's kit: what is carried on the left, what is worn on the right, and below the bag with everything else.</summary>
[KnownIn(SceneKind.Menu, Order = 2)]
public sealed partial class MenuViewInventory : MenuView
{
    bool isEntered, refreshPending;

    public override MenuTile.MenuTileType Tile => MenuTile.MenuTileType.INVENTORY;

    public override (float Feet, float Height) Agent => (0.435f, 0.35f);

    static ItemController Items => ItemController.Instance!;

    static Equipment Equipment => Items.equipment;

    /// <summary>The agent between the slots.</summary>
    static UIPlayerPreview? Preview => SceneReferences.PodiumAgent;

    public override void Setup()
    {
        base.Setup();
        menuSelectedItem.owner = compareOverlay.owner = this;
        foreach (var cell in gearCells) cell.owner = this;
        inventoryDisplay.OnItemClicked += OnItemClick;
        inventoryDisplay.OnTabChanged += menuSelectedItem.Close;
        inventoryDisplay.Setup();
        SetEquipMode(false, null);
        SceneReferences.UIDirector!.OnPopupQueueUpdate += OnPopupQueueUpdated;
        Equipment.OnEquipmentChanged += RefreshOrDefer;
        Items.inventory.OnInventoryChanged += RefreshOrDefer;
        CurrencyWallet.OnCurrenciesChanged += RefreshOrDefer;
        CurrencyWallet.OnScrapChanged += RefreshOrDefer;
        CurrencyWallet.OnWeaponPartsChanged += RefreshOrDefer;
        // While the menu is still being loaded, so that the first look at it takes no longer than others.
        Refresh(withFlights: false);
    }

    protected override void Destroyed()
    {
        if (ItemController.Instance is { } items)
        {
            items.equipment.OnEquipmentChanged -= RefreshOrDefer;
            items.inventory.OnInventoryChanged -= RefreshOrDefer;
        }
        CurrencyWallet.OnCurrenciesChanged -= RefreshOrDefer;
        CurrencyWallet.OnScrapChanged -= RefreshOrDefer;
        CurrencyWallet.OnWeaponPartsChanged -= RefreshOrDefer;
    }

    public override void OnEntered()
    {
        isEntered = true;
        Corvane.trackScreen("inventory");
        SceneReferences.MenuSounds.UnmuffleMusic();
        CloseCompareView();
        Runner.UpdateTotalTimePlayed();
        menuSelectedItem.Close();
        ShowDoors();
        if (refreshPending) Refresh(withFlights: false);
        MarkSeen();
    }

    /// <summary>When the player leaves, no weapon in the bag is new any more; a game that is closed here remembers it for the next run.</summary>
    static void MarkSeen()
    {
        if (SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.GetView<MenuViewStartGame>() is not { data.clearNew: false } home) return;
        home.data.clearNew = true;
        home.SaveData();
    }

    public override void OnExited()
    {
        isEntered = false;
        CloseCompareView();
        menuSelectedItem.Close();
        SceneReferences.UIDirector?.GetPanel<MenuViewer>()?.GetView<MenuViewStartGame>()?.TryClearNewItems();
        AnalyticsEvents.SendEvent_weapon_equipped_status(Equipment.GetActiveLoadoutWithData().weapons);
        AnalyticsEvents.SendEvent_gear_equipped_status(Equipment.GetEquippedGear());
    }

    // ---- What is shown follows what the player owns, once nothing covers it

    void RefreshOrDefer()
    {
        if (isEntered && Object.ActiveInTree && SceneReferences.UIDirector!.GetOpenPopupCount() == 0) Refresh(withFlights: true);
        else refreshPending = true;
    }

    void OnPopupQueueUpdated(int count)
    {
        if (count == 0 && isEntered && Object.ActiveInTree && refreshPending) Refresh(withFlights: false);
    }

    /// <param name="withFlights">what came onto a slot since the last time flies there</param>
    void Refresh(bool withFlights)
    {
        refreshPending = false;
        if (!withFlights) (previousWeapons, previousGear) = (null, null);
        // First the slots: a loadout without weapons takes one from the bag.
        SetupEquipment();
        inventoryDisplay.UpdateAll();
    }

    // ---- What is tapped

    void OnItemClick(InventoryCell cell)
    {
        SetEquipMode(false, null);
        inventoryDisplay.scroll.Show(cell.Rect);
        switch (cell)
        {
            case InventoryWeaponCell { data: { } weapon } tapped:
                tapped.SetNotNew();
                menuSelectedItem.LockToWeapon(weapon, tapped.Rect, fromInventory: true);
                break;
            case InventoryGearCell { data: { } gear } tapped:
                tapped.SetNotNew();
                menuSelectedItem.LockToGear(gear, tapped.Rect, fromInventory: true);
                break;
        }
        SceneReferences.MenuSounds.inventoryClick?.Play();
    }

    public void OnEquipmentItemClick(EquipmentItemCell cell)
    {
        if (IsInComparisonMode())
        {
            CompareWithWeapon(cell.data!);
            return;
        }
        menuSelectedItem.LockToWeapon(cell.data!, cell.Rect, fromInventory: false);
        Preview?.LoadNewWeapon(cell.data!);
        SceneReferences.MenuSounds.inventoryClick?.Play();
    }

    public void OnEquipmentGearItemClick(EquipmentGearCell cell)
    {
        SetEquipMode(false, null);
        menuSelectedItem.LockToGear(cell.data!, cell.Rect, fromInventory: false);
        SceneReferences.MenuSounds.inventoryClick?.Play();
    }

    /// <summary>Everything changes at once, without flights.</summary>
    public void OnLoadoutClick(int index)
    {
        CloseCompareView();
        menuSelectedItem.Close();
        (previousWeapons, previousGear) = (null, null);
        Equipment.SetActiveLoadout(index);
    }

    public void OnTotalCpButton() => CPExplanationPopup.Open();

    // ---- For the tutorial

    /// <summary>Where a weapon is shown now: on its slot, or in the bag.</summary>
    public SceneObject? GetCellTransformFor(ItemWeapon weapon) => Equipment.IsWeaponInActiveLoadout(weapon)
        ? equipmentCells.Find(cell => cell.data?.uuid == weapon.uuid)?.Object
        : inventoryDisplay.GetTab<InventoryDisplayTabWeapons>()!.GetCell(weapon)?.Object;

    public IReadOnlyList<EquipmentItemCell> GetEquipmentCells() => equipmentCells;
}
