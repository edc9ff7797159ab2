/*
 * Builds the bag's controls in code: a row of tab buttons, below it a panel with one scroll list
 * that holds all three tabs, and a counter in the top right corner. The recipe fills the fields
 * that the rest of the class reads, so they are unset until the template is built.
 */
namespace Game;

public sealed partial class InventoryDisplay
{
    const float SizeWidth = 410, CounterRoom = 84, PanelTop = 132, Inset = 36, PanelLine = 8, TopRoom = 42, ThumbRoom = 22;

    const float TabHeight = Theme.LeastButton, TabFoot = 60, TabLowered = 16, TabSides = 26, TabsFrom = 24;

    const float FootRoom = MenuTileLayout.Height + 104;

    public Button tabButtonWeapons, tabButtonResources, tabButtonGear;

    public Rect invSizeBlock;
    public Label itemCountLabel;

    public ScrollView scroll;
    public List<InventoryDisplayTab> tabs = [];

    public static readonly Template<InventoryDisplay> Template = Recipe.Of<InventoryDisplay>((bag, root) =>
    {
        // The row starts one tab height above PanelTop, so that its lower edge meets the panel.
        var above = root.Child().Pin(Align.Top, 0, PanelTop - TabHeight).Wide();
        above.Height = TabHeight;
        var buttons = above.Row(gap: 6, Align.Left).Stretch(TabsFrom, SizeWidth + CounterRoom);
        bag.tabButtonWeapons = Tab("tab_weapons", bag.OnTabClickWeapons);
        bag.tabButtonResources = Tab("tab_resources", bag.OnTabClickResources);
        bag.tabButtonGear = Tab("tab_gear", bag.OnTabClickGear);
        bag.tabButtonGear.Rect.Bubble(NotificationBubble.BubbleType.NEW_GEAR);

        var panel = root.Panel().Stretch(top: PanelTop);
        bag.scroll = panel.ScrollList();
        // The list is inset by 36 - 22 = 14 on one side, and its content is padded by the missing
        // 22, which leaves that strip free beside the cells.
        bag.scroll.Rect.Stretch(Inset, Inset - ThumbRoom, PanelLine, FootRoom);
        bag.scroll.Content.Filled().Object.Get<ColumnLayout>()!.Padding = new(0, ThumbRoom, TopRoom, Inset);
        bag.tabs = [bag.scroll.Content.Part(InventoryDisplayTabWeapons.Template), bag.scroll.Content.Part(InventoryDisplayTabResources.Template),
            bag.scroll.Content.Part(InventoryDisplayTabGear.Template)];
        // Cells report clicks and drags through their tab's owner, so it must be set before any
        // can be used.
        foreach (var tab in bag.tabs) tab.owner = bag;

        bag.itemCountLabel = root.Counter(Icon.Of("Kit"), SizeWidth, onPlus: bag.OnInventorySizeButton);
        bag.invSizeBlock = bag.itemCountLabel.Rect.Parent!.Pin(Align.TopRight, 14);

        Button Tab(string key, Action open)
        {
            var tab = buttons.Row().Sized(0, TabHeight).Padded(TabSides, 0);
            // Mark looks for the tab's Image to recolour and resize it, so keep this face the
            // first one.
            var face = tab.Child("Face").Stretch().Loose().Object.Add<Image>();
            (face.Corner, face.EdgeWidth) = (Theme.CellCorner, 6);
            tab.Text(key, TextLook.Button with { Size = 62 });
            tab.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;
            return tab.Object.Add<Button>().Calls(open);
        }
    });
}
