namespace Game;

public sealed partial class InventoryDisplay
{
    const float TabHeight = 120, SizeWidth = 320, PanelTop = 132, Inset = 36, TopRoom = 36, ThumbRoom = 22;

    /// <summary>What the bar of tiles, with its chosen tile, covers at the foot of the screen.</summary>
    const float FootRoom = MenuTileLayout.Height + 104;

    public Button tabButtonWeapons, tabButtonResources, tabButtonGear;

    /// <summary>How many there are, and how many there is room for.</summary>
    public Rect invSizeBlock;
    public Label itemCountLabel;

    public ScrollView scroll;
    public List<InventoryDisplayTab> tabs = [];

    public static readonly Template<InventoryDisplay> Template = Recipe.Of<InventoryDisplay>((bag, root) =>
    {
        var panel = root.Panel().Stretch(top: PanelTop);
        bag.scroll = panel.ScrollList();
        bag.scroll.Rect.Stretch(Inset, Inset - ThumbRoom, Inset - TopRoom, FootRoom);
        bag.scroll.Content.Filled().Object.Get<ColumnLayout>()!.Padding = new(0, ThumbRoom, TopRoom, Inset);
        bag.tabs = [bag.scroll.Content.Part(InventoryDisplayTabWeapons.Template), bag.scroll.Content.Part(InventoryDisplayTabResources.Template),
            bag.scroll.Content.Part(InventoryDisplayTabGear.Template)];
        foreach (var tab in bag.tabs) tab.owner = bag;

        var buttons = root.Row(gap: 12).Pin(Align.TopLeft, 14);
        bag.tabButtonWeapons = Tab("tab_weapons", bag.OnTabClickWeapons);
        bag.tabButtonResources = Tab("tab_resources", bag.OnTabClickResources);
        bag.tabButtonGear = Tab("tab_gear", bag.OnTabClickGear);

        bag.itemCountLabel = root.Counter(Icon.Of("Kit"), SizeWidth);
        bag.invSizeBlock = bag.itemCountLabel.Rect.Parent!.Pin(Align.TopRight, 14);
        bag.invSizeBlock.Object.Add<Button>().Calls(bag.OnInventorySizeButton);
        bag.invSizeBlock.Object.Add<UIButtonScaleAnim>();

        Button Tab(string key, Action open)
        {
            var tab = buttons.Button(key, open, height: TabHeight, text: TextLook.Button with { Size = 68 });
            tab.Rect.Padded(28, 0);
            return tab;
        }
    });
}
