/*
 * Builds the shredder screen: title, rewards, filters, weapon list and foot. The template runs
 * once per panel, creates the parts through the Add methods and connects their clicks to the
 * handlers of the panel. It also fills `tabButtons`, `checkmarks` and `rarityCountLabels`, which
 * the rest of the panel walks through to show the state of the filters. `Place` puts the two
 * filter rows side by side or one below the other, depending on the width of the window.
 */
namespace Game;

public sealed partial class InventoryScrapPanel
{
    const float ShredderFeet = 0.472f, ShredderHeight = 0.3f;

    const float TitleTop = 172, RewardsTop = 1000, WordsTop = 1250, FiltersTop = 1330, ReasonTop = 1046;

    const float Sides = 44, FilterHeight = 128, FilterGap = 12, TabWidth = 148, Inset = 28;
    const float ReasonSides = 130, ReasonHeight = 250;

    /// <summary>In a narrower window, the buttons for the rarities have a row of their own.</summary>
    const float LeastForOneRow = 1720;

    public ScrapRewardList rewardList;

    /// <summary>Says what the scrap is good for.</summary>
    public Label flavorLabel;

    /// <summary>A text that asks the player to choose weapons. As soon as a weapon is chosen, the rewards are shown instead.</summary>
    public Rect salvagedResources;

    public Rect tabsParent;

    public Toggle scrap1Star, scrap2Star, scrap3Star;

    public ScrollView scroll;
    public Rect cellParent;
    public Label noItemsText;

    public Button scrapButton;
    public Label scrapLabel;
    public Rect salvagePriceBlock;
    public Label scrapPriceLabel;

    readonly List<(Button Tab, WeaponCategory Category)> tabButtons = [];
    /// <summary>
    /// The position in this list and in `rarityCountLabels` is the number of the rarity. Other code
    /// casts between the two, so the checkmarks must be added in the order of the enum.
    /// </summary>
    readonly List<Toggle> checkmarks = [];
    readonly List<Label> rarityCountLabels = [];

    /// <summary>
    /// One weapon for the icon of each tab, indexed by the number of the category. A new category
    /// within the range of the tabs needs an entry here, and the 7 in the width of the tabs has to
    /// grow with it.
    /// </summary>
    static readonly string[] tabWeapons = ["Berretta", "MP5", "The_Model_1887", "M416", "SpringfieldM14", "GBE", "LMG"];

    public static readonly Template<InventoryScrapPanel> Template = Recipe.Of<InventoryScrapPanel>((panel, root) =>
    {
        root.Text("scrap_title", TextLook.ScreenTitle with { Size = 150 }).Rect.Pin(Align.Top, 0, TitleTop);
        panel.rewardList = root.Part(ScrapRewardList.Template);
        // The list starts higher than `RewardsTop` by `Above` and is taller by the same amount. So
        // its lower edge stays one cell height below `RewardsTop`.
        panel.rewardList.Rect.Pin(Align.Top, 0, RewardsTop - ScrapRewardList.Above).Wide(Sides)
            .Height = ScrapRewardCell.Height + ScrapRewardList.Above;
        // Lies in the same area as the rewards. `UpdateReward` shows it only while there are no
        // rewards.
        panel.AddReason(root.Well(Theme.PanelCorner));
        panel.flavorLabel = root.Label(TextLook.Small with { Size = 54, LeastSize = 30 });
        panel.flavorLabel.Rect.Pin(Align.Top, 0, WordsTop).Wide(Sides);

        panel.tabsParent = root.Row(FilterGap).Filled();
        for (var category = WeaponCategory.PISTOL; category <= WeaponCategory.LIGHT_MACHINE_GUN; category++) panel.AddTab(category);
        var rarities = root.Row(FilterGap).Filled();
        panel.checkmarks.AddRange([panel.scrap1Star = panel.AddCheckmark(rarities, Rarity.COMMON, panel.OnCheckmark1),
            panel.scrap2Star = panel.AddCheckmark(rarities, Rarity.UNCOMMON, panel.OnCheckmark2),
            panel.scrap3Star = panel.AddCheckmark(rarities, Rarity.EXCEPTIONAL, panel.OnCheckmark3)]);
        var list = root.Panel();
        panel.AddWeapons(list);
        root.Fit(LeastForOneRow, _ =>
        {
            // The seven tabs and six gaps take 7 * 148 + 6 * 12 = 1108 units.
            const float tabs = 7 * TabWidth + 6 * FilterGap;
            Place(panel.tabsParent, FiltersTop, Sides, Screen.Width - Sides - tabs);
            // The checkmarks begin at 44 + 1108 + 24 = 1176. At the least width of 1720 they get
            // 1720 - 1176 - 44 = 500 units, enough for three of 148 with two gaps of 12, which is
            // 468.
            Place(rarities, FiltersTop, Sides + tabs + 2 * FilterGap, Sides);
            list.InListPlace(FiltersTop + FilterHeight + 30, mayWiden: true);
        }, _ =>
        {
            Place(panel.tabsParent, FiltersTop, Sides, Sides);
            // The second row starts at 1330 + 128 + 20 = 1478, and the list below it at 1330 + 256
            // + 50 = 1636. With one row the list starts at 1488.
            Place(rarities, FiltersTop + FilterHeight + 20, Sides, Sides);
            list.InListPlace(FiltersTop + 2 * FilterHeight + 50);
        });
        panel.AddFoot(root.Foot());
    });

    void AddReason(Rect ground)
    {
        salvagedResources = ground.Pin(Align.Top, 0, ReasonTop).Wide(ReasonSides);
        ground.Height = ReasonHeight;
        var words = ground.Text("scrap_why", TextLook.Text);
        words.Get<ContentFit>()!.IsEnabled = false;
        words.Rect.Stretch(40, 40);
    }

    /// <summary>
    /// Gives a filter row a fixed place, measured from the top and the sides of the window. Y
    /// points up, so `top` is negated: a top of 1330 makes the row reach from -1330 down to -1458.
    /// </summary>
    static void Place(Rect row, float top, float left, float right)
    {
        row.Object.Get<ContentFit>()!.IsEnabled = false;
        row.Pin(Align.Top).Wide();
        (row.OffsetMin, row.OffsetMax) = (new(left, -top - FilterHeight), new(-right, -top));
    }

    void AddTab(WeaponCategory category)
    {
        var tab = tabsParent.IconButton(Icon.OfWeapon(tabWeapons[(int)category]), null, ButtonLook.Quiet, FilterHeight);
        tab.Calls(OnTabClicked, category).Rect.Grow();
        tab.GetInChildren<Image>()!.Flat = 1;
        // A second click on an open tab shows all weapons again, so an accidental double click
        // would undo the choice at once.
        tab.PauseAfterPress = DoublePress.Seconds;
        tabButtons.Add((tab, category));
    }

    Toggle AddCheckmark(Rect row, Rarity rarity, Action<bool> changed)
    {
        var look = RarityLook.Of(rarity);
        var place = row.Child().Sized(TabWidth, FilterHeight).Grow();
        place.Object.Add<ButtonFace>().Look = new(look.Light, look.Deep, look.Deep * 0.6f, look.Edge, look.Deep * 0.45f);
        var toggle = place.Object.Add<Toggle>();
        place.Object.Add<UIButtonScaleAnim>();
        var inside = place.Row(gap: 10);
        // `AddCheckmark` adds one label per call, which keeps the labels in the same order as
        // `checkmarks`.
        rarityCountLabels.Add(inside.Label(TextLook.BigNumber with { Size = 72 }));
        var signs = inside.Child().Object.Add<RaritySigns>();
        (signs.Rarity, signs.Radius) = (rarity, 18);
        signs.Rect.Sized(signs.PreferredWidth, 50);
        toggle.OnMark = place.Tick(60).Object;
        toggle.Changed += changed;
        return toggle;
    }

    void AddWeapons(Rect list)
    {
        scroll = list.ScrollList();
        // As wide as the thumb needs: 28 - 22 = 6 units remain on the right, and the padding of 22
        // moves the weapons back to 28.
        scroll.Rect.Stretch(Inset, Inset - 22, 0, 0);
        scroll.Content.Filled().Object.Get<ColumnLayout>()!.Padding = new(0, 22, Inset, Inset);
        cellParent = CellGrid.AddTo(scroll.Content);
        // Belongs to the panel and not to the scrolled content, so it doesn't move with the cells.
        noItemsText = list.Text("scrap_no_weapons", TextLook.Text with { Color = Theme.Quiet });
    }

    void AddFoot(Rect foot)
    {
        exitButton = foot.WayBack(OnExitButton);
        // The look and the texts are only a start. `UpdateScrapButton` sets them after each change
        // of the choice or the price.
        scrapButton = foot.EmptyButton(ButtonLook.Off, OnScrapButton, LowerPart.ButtonHeight);
        scrapButton.Object.Add<GoKey>();
        // After the first click no weapon is chosen. Then a second one would ask for one.
        scrapButton.PauseAfterPress = DoublePress.Seconds;
        var words = scrapButton.Rect.Grow().Column(gap: -6);
        scrapLabel = words.Label(TextLook.GoButton with { Size = 116 });
        salvagePriceBlock = words.Row(gap: 10);
        salvagePriceBlock.Icon(Icon.Of("Gems"), 70);
        scrapPriceLabel = salvagePriceBlock.Label(TextLook.Number with { Size = 66 });
    }
}
