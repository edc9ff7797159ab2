namespace Game;

/// <summary>The agent's kit: weapons on the left, gear on the right, and below them the bag with everything else.</summary>
[KnownIn(SceneKind.Menu, Order = 2)]
public sealed partial class MenuViewInventory : MenuView
{
    const float SecondsBeforeSaving = 0.1f;

    bool isEntered, refreshPending;

    public override MenuTile.MenuTileType Tile => MenuTile.MenuTileType.INVENTORY;

    public override string TilePicture => "Kit";

    public override string TileName => "kit";

    public override NotificationBubble.BubbleType[] TileMarks =>
        [NotificationBubble.BubbleType.INVENTORY_CHANGE, NotificationBubble.BubbleType.AGENT_BROAD];

    public override (float Feet, float Height) Agent => (0.435f, 0.35f);

    static ItemController Items => ItemController.Instance!;

    static Equipment Equipment => Items.equipment;

    static UIPlayerPreview? Preview => SceneReferences.PodiumAgent;

    public override void Setup()
    {
        base.Setup();
        menuSelectedItem.owner = compareOverlay.owner = this;
        foreach (var cell in gearCells) cell.owner = this;
        inventoryDisplay.OnItemClicked += OnInventoryItemClick;
        inventoryDisplay.OnTabChanged += menuSelectedItem.Close;
        inventoryDisplay.Setup();
        SetEquipMode(false, null);
        SceneReferences.UIDirector!.OnPopupQueueUpdate += OnPopupQueueUpdated;
        Equipment.OnEquipmentChanged += RefreshOrDefer;
        Items.inventory.OnInventoryChanged += RefreshOrDefer;
        CurrencyWallet.OnCurrenciesChanged += RefreshOrDefer;
        CurrencyWallet.OnScrapChanged += RefreshOrDefer;
        CurrencyWallet.OnWeaponPartsChanged += RefreshOrDefer;
        // Filling this screen for the first time is slow, so it happens while the menu loads.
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
        // The player has seen the new total on the page where it changed.
        labelTotalCp.Set(GameUtils.GetCombatPower(), animated: false);
        // Saving takes a moment, so it does not happen in the frame that opens the screen.
        After(SecondsBeforeSaving, MarkSeen);
    }

    /// <summary>Remembers that the player has seen the new weapons. Their marks disappear when the player leaves this screen.</summary>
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

    // ---- Updates wait while a popup is open

    void RefreshOrDefer()
    {
        if (isEntered && Object.ActiveInTree && SceneReferences.UIDirector!.GetOpenPopupCount() == 0) Refresh(withFlights: true);
        else refreshPending = true;
    }

    void OnPopupQueueUpdated(int count)
    {
        if (count > 0 || !isEntered || !Object.ActiveInTree || !refreshPending) return;
        Refresh(withFlights: false);
        // The card that closes now may belong to an improved weapon, which then has a new place in the bag.
        if (SceneReferences.UIDirector!.GetPopup<MenuItemPopup>() is not { IsVisible: true, data: { } improved }
            || inventoryDisplay.GetTab<InventoryDisplayTabWeapons>()!.GetCell(improved) is not { } cell) return;
        inventoryDisplay.scroll.Content.Rebuild();
        inventoryDisplay.scroll.Show(cell.Rect);
    }

    void Refresh(bool withFlights)
    {
        refreshPending = false;
        if (!withFlights) (previousWeapons, previousGear) = (null, null);
        ShowDoors();
        // SetupEquipment may take a weapon from the bag, so the bag is updated last.
        SetupEquipment();
        inventoryDisplay.UpdateAll();
    }

    // ---- Taps

    void OnInventoryItemClick(InventoryCell cell)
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

    public void OnLoadoutClick(int index)
    {
        CloseCompareView();
        menuSelectedItem.Close();
        FloatingErrorText.Clear(this);
        (previousWeapons, previousGear) = (null, null);
        var (before, carried) = (Equipment.ActiveLoadoutIndex(), CountThings());
        Equipment.SetActiveLoadout(index);
        if (CountThings() <= 1 && carried > 1)
            FloatingErrorText.Tell(gearCells[^1], LocalizedUIText.GetString("kit_is_new", before + 1));

        static int CountThings() => Equipment.GetWeapons().Count(weapon => weapon != null) + Equipment.GetEquippedGear().Count;
    }

    public void OnTotalCpButton() => CPExplanationPopup.Open();

    // ---- For the tutorial

    /// <summary>Returns the equipment slot that shows the weapon, or else the weapon's cell in the bag.</summary>
    public SceneObject? GetCellTransformFor(ItemWeapon weapon) => Equipment.IsWeaponInActiveLoadout(weapon)
        ? equipmentCells.Find(cell => cell.data?.uuid == weapon.uuid)?.Object
        : inventoryDisplay.GetTab<InventoryDisplayTabWeapons>()!.GetCell(weapon)?.Object;

    public IReadOnlyList<EquipmentItemCell> GetEquipmentCells() => equipmentCells;
}
