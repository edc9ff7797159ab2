/*
 * Builds the cover's controls: a scrolling grid of outfits in the panel, and a foot that holds the
 * label and the buttons for each state an outfit can be in. The buttons are wired to the cover's
 * handlers here, while Refresh later decides which of them is visible and fills in title and
 * prices.
 */
namespace Game;

public sealed partial class AgentPanelSkinsCover
{
    const float ListMargin = 8, CellsMargin = 18, CellGap = 20;
    const int Columns = 4;

    public Label title;
    public Rect skinsParent;

    // Only one of these buttons is shown at a time.
    public Label buttonSelected;
    public Button buttonSelect;
    public Button buttonUnlock_Gems;
    public PriceTag labelPrice_Gems;
    public Button buttonUnlock_Cash;
    public PriceTag labelPrice_Cash;
    public Button buttonUnlock_RealMoney;
    public PriceTag labelPrice_RealMoney;
    public Button buttonVip;

    public static readonly Template<AgentPanelSkinsCover> Template = Recipe.Of<AgentPanelSkinsCover>((cover, root) =>
    {
        var (panel, foot) = cover.AddLowerPart(root);
        var list = panel.ScrollList();
        list.Rect.Stretch(ListMargin, ListMargin, ListMargin, ListMargin);
        cover.skinsParent = list.Content.Grid(0, AgentSkinCell.Height, CellGap, Columns).Padded(CellsMargin);
        // The grid starts with a cell width of 0, so the width is worked out whenever the list
        // gets its size. A list 1000 wide leaves 1000 - 36 - 60 = 904 for the cells, which makes
        // 226 for each of the four columns.
        list.Rect.SizeChanged += () =>
        {
            var room = list.Rect.Width - 2 * CellsMargin - (Columns - 1) * CellGap;
            cover.skinsParent.Object.Get<GridLayout>()!.CellSize = new(room / Columns, AgentSkinCell.Height);
        };
        cover.title = panel.Chip("");

        cover.buttonSelected = foot.Text("worn", TextLook.Button with { Color = Theme.Better });
        cover.buttonSelected.Rect.Grow();
        cover.buttonSelect = foot.GoButton("wear_it", cover.OnSelectButton);
        cover.buttonSelect.Rect.Grow();
        (cover.buttonUnlock_Gems, cover.labelPrice_Gems) = AddPrice(foot, cover.OnUnlockGemsButton);
        (cover.buttonUnlock_Cash, cover.labelPrice_Cash) = AddPrice(foot, cover.OnUnlockCashButton);
        (cover.buttonUnlock_RealMoney, cover.labelPrice_RealMoney) = AddPrice(foot, cover.OnUnlockRealMoneyButton);
        cover.buttonVip = foot.GoButton("very_important", cover.OnVipButton);
        cover.buttonVip.Rect.Grow();
    });

    /// <summary>
    /// The price buttons differ only in their handler. The tag is returned beside the button
    /// because Refresh writes the price and switches the button separately.
    /// </summary>
    static (Button, PriceTag) AddPrice(Rect foot, Action operation)
    {
        var button = foot.Button("buy", operation, ButtonLook.Pay, TextLook.GoButton, height: LowerPart.ButtonHeight);
        button.Pays();
        button.Rect.Grow();
        return (button, PriceTag.AddTo(button.Rect, TextLook.GoButton.Size));
    }
}
