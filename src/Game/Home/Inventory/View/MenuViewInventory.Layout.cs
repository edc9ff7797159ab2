/*
 * Builds the equipment screen and keeps its sizes in step with the window. The recipe creates the
 * weapon slots, the gear grid, the total power button, the loadout row and the bag, and stores
 * each in a field that the rest of the view uses. Arrange sizes the gear grid first, because the
 * power panel and the weapon slots take their measures from it. FitSlots then depends on how many
 * weapon cells exist, so it has to run again when that count changes.
 */
namespace Game;

public sealed partial class MenuViewInventory
{
    const float Sides = 44, SlotsTop = 216, SlotsHeight = 858, SlotGap = 24;
    const float GearWidth = 258, NarrowGearWidth = 206, PowerHeight = 200, LoadoutsTop = 1096, LoadoutGap = 20, BagTop = 1270, BagSides = 24;

    public float FootRoom => MenuTileLayout.Height;

    public InventoryDisplay inventoryDisplay;

    public Rect equipmentParent;

    public Rect gearParent;
    public List<EquipmentGearCell> gearCells = [];
    public List<LoadoutButton> loadoutButtons = [];
    public RollingNumber labelTotalCp;
    public MenuSelectedItem menuSelectedItem;
    public InventoryCompareOverlay compareOverlay;

    /// <summary>The dark cover over the bag while the player chooses a slot for a weapon.</summary>
    public CanvasGroup inventoryHardCover;
    public Rect lockLocationEquipMode;

    public static readonly Template<MenuViewInventory> Template = Recipe.Of<MenuViewInventory>((view, root) =>
    {
        view.equipmentParent = root.Child().Pin(Align.TopLeft, Sides, SlotsTop);
        view.equipmentParent.Height = SlotsHeight;
        var slots = view.equipmentParent.Object.Add<GridLayout>();
        (slots.Gap, slots.Align) = (new(SlotGap), Align.TopLeft);

        view.gearParent = root.Child();
        var gear = view.gearParent.Object.Add<GridLayout>();
        gear.Gap = new(SlotGap);
        gear.Columns = 2;
        gear.Align = Align.TopRight;
        foreach (var slot in (ReadOnlySpan<GearCategory>)[GearCategory.HEAD, GearCategory.BODY, GearCategory.WRIST, GearCategory.GADGET])
            view.gearCells.Add(view.gearParent.Part(EquipmentGearCell.TemplateFor(slot)));

        var power = root.Panel();
        power.Text("total_power", TextLook.QuietText with { Size = 52 }).Rect.Pin(Align.Top, 0, 16);
        var number = power.Label(TextLook.BigNumber with { Color = Theme.Power, LeastSize = 70 });
        number.Rect.Pin(Align.Bottom, 0, 10).Wide(16);
        view.labelTotalCp = number.Object.Add<RollingNumber>();
        power.Object.Add<Button>().Calls(view.OnTotalCpButton);
        power.Object.Add<UIButtonScaleAnim>();
        // Both callbacks run the same Arrange and differ in gear width alone: 258 or 206. The
        // heights follow from that width, so nothing else has to be set for a narrow window.
        root.Fit(Theme.WideWindow, _ => Arrange(GearWidth), _ => Arrange(NarrowGearWidth));

        var loadouts = root.Row(LoadoutGap).Pin(Align.TopLeft, Sides, LoadoutsTop);
        // The array order matches the loadout indexes 0, 1 and 2. The first has no unlock
        // condition, the other two depend on the player's level.
        view.loadoutButtons = [loadouts.Part(LoadoutButton.TemplateFor(0, LoadoutButton.LoadoutUnlockType.None)),
            loadouts.Part(LoadoutButton.TemplateFor(1, LoadoutButton.LoadoutUnlockType.PlayerLevel)),
            loadouts.Part(LoadoutButton.TemplateFor(2, LoadoutButton.LoadoutUnlockType.PlayerLevel))];

        view.AddDoors(root);

        view.inventoryDisplay = root.Part(InventoryDisplay.Template);
        // The cover is laid over the bag's own Rect, so it follows the bag when Arrange moves it.
        view.AddCover(view.inventoryDisplay.Rect.Cover());
        view.compareOverlay = root.Part(InventoryCompareOverlay.Template);
        // The overlay and the selected item are built after the bag and start inactive, so the
        // screen opens without them.
        view.compareOverlay.Object.Active = false;
        view.menuSelectedItem = root.Part(MenuSelectedItem.Template);
        view.menuSelectedItem.Object.Active = false;

        void Arrange(float gearWidth)
        {
            // The cell keeps the proportions of LootCell, so a narrower gear column also becomes
            // lower.
            var cell = new Vector2(gearWidth, gearWidth * LootCell.Height / LootCell.Width);
            gear.CellSize = cell;
            // Two cells and one gap in each direction hold the four gear slots. At width 258 the
            // grid is 2 * 258 + 24 = 540 wide.
            view.gearParent.Pin(Align.TopRight, Sides, SlotsTop).Size = 2 * cell + new Vector2(SlotGap);
            // This reads the height and width that the line above has just given to the gear grid,
            // so the two lines must stay in this order.
            power.Pin(Align.TopRight, Sides, SlotsTop + view.gearParent.Height + SlotGap).Size = new(view.gearParent.Width, PowerHeight);
            // While the recipe runs there may be no weapon cells yet, and then there is nothing to
            // fit. Later calls refit them, because two-column slots copy the gear cell's height,
            // set above.
            if (view.equipmentCells.Count > 0) view.FitSlots(view.equipmentCells.Count);
            var sides = LowerPart.SidesInWindow(BagSides);
            view.inventoryDisplay.Rect.Stretch(sides, sides, BagTop, -Theme.PanelCorner);
        }
    });

    void AddCover(Rect cover)
    {
        var dark = cover.Object.Add<Image>();
        dark.Color = Theme.DimTop.WithAlpha(0.88f);
        dark.Foot = Theme.DimFoot.WithAlpha(0.88f);
        dark.Corner = Theme.PanelCorner;
        inventoryHardCover = cover.Object.Add<CanvasGroup>();
        var label = cover.Text("choose_its_place", TextLook.Button);
        label.Rect.Pin(Align.Top, 0, 60);
        lockLocationEquipMode = cover.Child().Pin(Align.Top, 0, 500);
    }

    /// <summary>
    /// Sizes the weapon slots for the given number of cells. Call it after Arrange has set the gear
    /// grid's cell size.
    /// </summary>
    void FitSlots(int count)
    {
        var slots = equipmentParent.Object.Get<GridLayout>()!;
        var columns = slots.Columns = count <= 3 ? 1 : 2;
        // Rounds up to whole rows, with at least two, so that a single weapon does not fill the
        // whole column. With one weapon the height below is (858 - 24) / 2 = 417, with three it is
        // (858 - 48) / 3 = 270.
        var rows = Math.Max((count + columns - 1) / columns, 2);
        // One column shares out the fixed height. Two columns take the gear cell's height instead,
        // so weapon and gear rows line up, and the row count is not used.
        var height = columns == 1 ? (SlotsHeight - SlotGap * (rows - 1)) / rows : gearParent.Object.Get<GridLayout>()!.CellSize.Y;
        slots.CellSize = new(height * LootCell.Width / LootCell.Height, height);
        // The parent is made exactly as wide as its columns and the gaps between them.
        equipmentParent.Width = slots.CellSize.X * columns + SlotGap * (columns - 1);
    }
}
