/*
 * Shows one tab at a time and keeps the buttons, scroll position and item counter in step with it.
 * A tab button leads through Open to OpenTab, which shows the chosen tab, hides the others and
 * then tells the listeners. UpdateAll is for changed items: it refreshes the open tab, while
 * closed ones only note that they are out of date. Clicks on cells are passed on as an event, so
 * the bag itself doesn't decide what they do.
 */
namespace Game;

/// <summary>The bag, with a tab each for weapons, gear and resources.</summary>
public sealed partial class InventoryDisplay : Component
{
    const float Swell = 0.16f, SwellTime = 0.45f;

    /// <summary>If true, <see cref="itemCountLabel"/> shows the number of weapons. If false, it shows the number of pieces of gear.</summary>
    public bool openForWeapons = true;

    public event Action? OnTabChanged;

    public event Action<InventoryCell>? OnItemClicked;

    static Inventory Inventory => ItemController.Instance!.inventory;

    public void Setup() => OpenTab<InventoryDisplayTabWeapons>();

    public void UpdateAll()
    {
        foreach (var tab in tabs) tab.TryUpdate();
        UpdateSizeBlock();
    }

    public void OpenTab<T>() where T : InventoryDisplayTab
    {
        foreach (var tab in tabs)
            if (tab is T) tab.Show();
            else tab.Hide();
        // All tabs share one scroll view, so movement left over from the previous tab would carry
        // on in the new one.
        scroll.StopMovement();
        scroll.VerticalPosition = 1;
        UpdateSizeBlock();
        Mark(tabButtonWeapons, GetOpenTab() is InventoryDisplayTabWeapons);
        Mark(tabButtonResources, GetOpenTab() is InventoryDisplayTabResources);
        Mark(tabButtonGear, GetOpenTab() is InventoryDisplayTabGear);
        OnTabChanged?.Invoke();
    }

    public T? GetTab<T>() where T : InventoryDisplayTab => tabs.OfType<T>().FirstOrDefault();

    public InventoryDisplayTab? GetOpenTab() => tabs.Find(static tab => tab.Object.Active);

    public void OnTabClickWeapons() => Open<InventoryDisplayTabWeapons>("tab_weapons");

    public void OnTabClickResources() => Open<InventoryDisplayTabResources>("tab_resources");

    public void OnTabClickGear() => Open<InventoryDisplayTabGear>("tab_gear");

    public void OnInventorySizeButton()
    {
        var kind = openForWeapons ? ItemKind.WEAPONS : ItemKind.GEAR;
        if (Inventory.CanExpand(kind)) PurchaseInventorySpacePopup.Open(kind);
        else FloatingErrorText.Show(invSizeBlock, LocalizedUIText.GetString("max_reached"));
    }

    public void PointOut(InventoryCell? cell)
    {
        if (cell == null || !cell.Object.ActiveInTree) return;
        // The layout must be up to date before scrolling, or a cell that was just added or moved
        // would have an old position.
        scroll.Content.Rebuild();
        scroll.Show(cell.Rect);
        cell.Rect.PunchScale(Swell, SwellTime, swingsPerSecond: 4);
    }

    /// <summary>Opens the item's panel, and returns its large picture for the mouse to drag.</summary>
    internal Draggable StartDrag(InventoryCell cell)
    {
        // The click comes first, so that its listeners can put this item in the panel before the
        // picture is taken from there.
        OnItemClick(cell);
        return GetInParents<MenuViewInventory>()!.menuSelectedItem.drag;
    }

    internal void OnItemClick(InventoryCell cell) => OnItemClicked?.Invoke(cell);

    /// <summary>
    /// Only clicks by the player come this way. Code that calls OpenTab directly isn't tracked.
    /// </summary>
    void Open<T>(string tracked) where T : InventoryDisplayTab
    {
        OpenTab<T>();
        Corvane.trackClick("inventory", tracked);
    }

    static void Mark(Button tab, bool isOpen)
    {
        var (face, look) = (tab.GetInChildren<Image>()!, isOpen ? ButtonLook.Plain : ButtonLook.Quiet);
        face.Color = look.Top;
        face.Foot = look.Foot;
        face.Edge = look.Edge;
        // A closed tab starts 16 lower than the open one. The face extends 60 below its row in
        // both cases.
        face.Rect.Stretch(top: isOpen ? 0 : TabLowered, bottom: -TabFoot);
        tab.GetInChildren<Label>()!.Color = isOpen ? Color.White : Theme.Quiet;
    }

    void UpdateSizeBlock()
    {
        var open = GetOpenTab();
        invSizeBlock.Object.Active = open is not InventoryDisplayTabResources;
        // Resources have no slots to count. Returning here leaves openForWeapons as it was for the
        // last tab with a counter.
        if (!invSizeBlock.Object.Active) return;
        openForWeapons = open is not InventoryDisplayTabGear;
        var (count, places) = openForWeapons
            ? (Inventory.GetWeapons().Count, Inventory.data.slotCount) : (Inventory.GetGear().Count, Inventory.data.slotCountGear);
        itemCountLabel.Text = $"{count}/{places}";
        invSizeBlock.Object.Find("Plus")!.Active = Inventory.CanExpand(openForWeapons ? ItemKind.WEAPONS : ItemKind.GEAR);
        // The order of the cases matters: 50 of 50 leaves 0 and takes the first, as does an
        // overfull bag with a negative rest.
        itemCountLabel.Color = (places - count) switch
        {
            <= 0 => Theme.Worse,
            <= InventoryAlmostFullSlots => Theme.Power,
            _ => Color.White,
        };
    }
}
