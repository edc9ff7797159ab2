/*
 * Lays out the bottom of the card as a column: a row of three requirement blocks, then the buttons
 * and the notice that take one another's place. The template is made for a given popup, because
 * the buttons call that popup's methods. What is visible, and at what price, is decided later by
 * Setup or SetupForPurchase.
 */
namespace Game;

public sealed partial class WeaponPopupBottom
{
    const float StepHeight = 200, Gap = 20;

    public Rect upgradeRequirements;
    public RequirementBlock cashBlock;
    public RequirementBlock scrapBlock;
    public RequirementBlock wrenchesBlock;

    // The card shows one button at a time. When no upgrade is left, it shows maxUpgradeReachedRect instead.
    public Button upgradeButton;
    public Button rankUpButton;
    public Button limitBreakButton;
    public Rect maxUpgradeReachedRect;
    public Button buyButton;
    public Label buyLabel;
    public Image priceIcon;
    public Label buyPrice;

    public static Template<WeaponPopupBottom> TemplateFor(MenuItemPopup popup) => Recipe.Of<WeaponPopupBottom>((bottom, root) =>
    {
        root.Pin(Align.Center);
        var column = root.Object.Add<ColumnLayout>();
        (column.Gap, column.Fills) = (Gap, true);
        bottom.upgradeRequirements = root.Row(Gap).Filled();
        // The blocks get just their kind of goods here. Setup fills in the amounts and, for scrap,
        // the weapon category.
        bottom.cashBlock = Block(LootType.CASH);
        bottom.scrapBlock = Block(LootType.WEAPON_SCRAP);
        bottom.wrenchesBlock = Block(LootType.TOOLS);

        bottom.upgradeButton = Step("improve", popup.OnUpgradeButton, ButtonLook.Pay);
        bottom.rankUpButton = Step("take_star", popup.OnRankUpButton, ButtonLook.Go);
        bottom.limitBreakButton = Step("raise_limit", popup.OnLimitBreakButton, ButtonLook.Go);
        // These two steps are the ones shown together with the requirements row, so their keys are
        // tied to it. Setup hides that row for a limit break.
        foreach (var button in (Button[])[bottom.upgradeButton, bottom.rankUpButton])
        {
            button.Get<GoKey>()!.PriceAbove = bottom.upgradeRequirements;
            button.PauseAfterPress = Buttons.BetweenSteps;
        }
        // This button only opens the popup with the price.
        bottom.limitBreakButton.Pays(isFree: true);
        bottom.buyButton = Step("buy", popup.OnBuyButton, ButtonLook.Gems);
        // Looked up before buyPrice is added to the same button, so the search cannot return the
        // price label.
        bottom.buyLabel = bottom.buyButton.GetInChildren<Label>(inactiveToo: true)!;
        bottom.priceIcon = bottom.buyButton.Rect.Icon(Icon.Of("Gems"), 130);
        bottom.buyPrice = bottom.buyButton.Rect.Label(TextLook.GoButton);
        bottom.maxUpgradeReachedRect = root.Child().Sized(0, StepHeight);
        bottom.maxUpgradeReachedRect.Text("max_upgrade_reached", TextLook.Button with { Color = Theme.Power });

        RequirementBlock Block(LootType type)
        {
            var block = bottom.upgradeRequirements.Part(RequirementBlock.Template);
            block.Goods = new() { type = type };
            return block;
        }

        // Marks a new button as one that costs something. The limit break button overrides this
        // above, and SetupForPurchase decides it again for the buy button.
        Button Step(string key, Action operation, ButtonLook look)
        {
            var button = root.Button(key, operation, look, TextLook.GoButton, height: StepHeight);
            button.Pays();
            return button;
        }
    });
}
