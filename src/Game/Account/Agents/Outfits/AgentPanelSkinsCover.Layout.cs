/*
 * Builds the cover in which an agent's outfits are browsed, worn and bought. The template's recipe
 * makes a panel with a scrolling grid and a title, and below it a row with the back button and the
 * choices for the outfit. It stores what it makes in the cover's fields and connects the buttons
 * to the cover's methods, so the fields are filled only once the recipe has run.
 */
namespace Game;

public sealed partial class AgentPanelSkinsCover
{
    /// <summary>
    /// PanelFoot is counted from the bottom of the screen, so the panel reaches from 1360 to 2126
    /// and is 766 high at any screen height.
    /// </summary>
    const float PanelSides = 24, PanelTop = 1360, PanelFoot = Screen.Height - 2126;
    const float CellsMargin = 26, CellGap = 20, FootMargin = 50, FootHeight = 210;
    const int Columns = 4, CellsInView = 2 * Columns;

    /// <summary>Holds the outfits.</summary>
    public CanvasGroup wardrobe;

    /// <summary>The name of the one that is tried on.</summary>
    public Label title;
    public Rect skinsParent;

    public Button backButton;

    // One of these is there.
    public Label buttonSelected;
    public Button buttonSelect;
    public Button buttonUnlock_Gems;
    public Label labelPrice_Gems;
    public Button buttonUnlock_Cash;
    public Label labelPrice_Cash;

    public static readonly Template<AgentPanelSkinsCover> Template = Recipe.Of<AgentPanelSkinsCover>((cover, root) =>
    {
        var panel = root.Panel().Stretch(PanelSides, PanelSides, PanelTop, PanelFoot);
        cover.wardrobe = panel.Object.Add<CanvasGroup>();
        var list = panel.ScrollList();
        list.Rect.Stretch(8, 8, 8, 8);
        cover.skinsParent = list.Content.Grid(0, AgentSkinCell.Height, CellGap, Columns);
        cover.skinsParent.Padded(CellsMargin - 8, CellsMargin - 8);
        // The grid starts with cells of width 0, because the list's width is known only here. A
        // list 1000 wide loses 18 of padding on each side and three gaps of 20, which leaves 904,
        // or 226 for each of the 4 cells.
        list.Rect.SizeChanged += () =>
            cover.skinsParent.Object.Get<GridLayout>()!.CellSize = new((list.Rect.Width - 2 * CellsMargin + 16 - (Columns - 1) * CellGap) / Columns, AgentSkinCell.Height);
        cover.title = panel.Chip("");

        var foot = root.Row().Pin(Align.Bottom, 0, FootMargin).Wide(Theme.WindowMargin);
        foot.Height = FootHeight;
        cover.backButton = foot.SignButton(Sign.Left, cover.Hide, size: FootHeight);
        cover.backButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        cover.buttonSelected = foot.Text("worn", TextLook.Button with { Color = Theme.Better });
        // Each of the choices grows, so that whichever is there fills the row beside the back
        // button.
        cover.buttonSelected.Rect.Grow();
        cover.buttonSelect = foot.GoButton("wear_it", cover.OnSelectButton);
        cover.buttonSelect.Rect.Grow();
        (cover.buttonUnlock_Gems, cover.labelPrice_Gems) = AddPrice(foot, ButtonLook.Gems, Icon.Of("Gems"), cover.OnUnlockGemsButton);
        (cover.buttonUnlock_Cash, cover.labelPrice_Cash) = AddPrice(foot, ButtonLook.Pay, Icon.Of("Cash"), cover.OnUnlockCashButton);
    });

    /// <summary>
    /// Returns the label along with the button, because it is made without a price and must be
    /// filled in later.
    /// </summary>
    static (Button, Label) AddPrice(Rect foot, ButtonLook look, Icon icon, Action operation)
    {
        var button = foot.Button("buy", operation, look, TextLook.GoButton, height: FootHeight);
        button.Object.Add<GoKey>();
        button.Rect.Grow();
        button.Rect.Icon(icon, 130);
        return (button, button.Rect.Label(TextLook.GoButton with { OutlineColor = look.Line }));
    }
}
