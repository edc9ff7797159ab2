/*
 * Builds the foot of the weapon popup: a row of three material blocks, and under it the step that
 * can be taken next. The template comes from a method because the taps go straight to the popup
 * that is passed in, so it belongs to that one popup. The steps are all built into one column, and
 * whoever shows them has to leave just one active.
 */
namespace Game;

public sealed partial class WeaponPopupBottom
{
    const float StepHeight = 200, Gap = 20;

    /// <summary>One block for each material.</summary>
    public Rect upgradeRequirements;
    public RequirementBlock cashBlock;
    public RequirementBlock scrapBlock;
    public RequirementBlock wrenchesBlock;

    // One of these is there.
    public Button upgradeButton;
    public Button rankUpButton;
    public Button limitBreakButton;
    public Label labelLimitBreak;
    public Rect maxUpgradeReachedRect;

    public static Template<WeaponPopupBottom> TemplateFor(MenuItemPopup popup) => Recipe.Of<WeaponPopupBottom>((bottom, root) =>
    {
        // Room for the blocks, one gap of 20 and a single step of 200; a second visible step would
        // not fit.
        root.Pin(Align.Center).Sized(0, RequirementBlock.Height + Gap + StepHeight);
        var column = root.Column(Gap, Align.Bottom).Filled().Stretch();
        bottom.upgradeRequirements = column.Row(Gap).Filled();
        bottom.cashBlock = Block(LootType.CASH);
        bottom.scrapBlock = Block(LootType.WEAPON_SCRAP);
        bottom.wrenchesBlock = Block(LootType.TOOLS);

        bottom.upgradeButton = Step("improve", popup.OnUpgradeButton, ButtonLook.Pay);
        bottom.rankUpButton = Step("take_star", popup.OnRankUpButton, ButtonLook.Go);
        bottom.limitBreakButton = Step("limit_break", popup.OnLimitBreakButton, ButtonLook.Go);
        // The button must hold a label, active or not, since the result is taken as not null.
        bottom.labelLimitBreak = bottom.limitBreakButton.GetInChildren<Label>(inactiveToo: true)!;
        bottom.maxUpgradeReachedRect = column.Child().Sized(0, StepHeight);
        bottom.maxUpgradeReachedRect.Text("max_upgrade_reached", TextLook.Button with { Color = Theme.Power });

        RequirementBlock Block(LootType type)
        {
            var block = bottom.upgradeRequirements.Part(RequirementBlock.Template);
            block.Goods = new() { type = type };
            return block;
        }

        Button Step(string key, Action operation, ButtonLook look)
        {
            var button = column.Button(key, operation, look, TextLook.GoButton, height: StepHeight);
            button.Object.Add<GoKey>();
            return button;
        }
    });
}
