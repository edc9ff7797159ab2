/*
 * Builds the upgrade cover: two blocks with the agent's health and damage above, and below them
 * the list of enhancements with the upgrade button in the foot. The blocks share one group, so
 * Show can slide them in together. The numbers, prices and colours stay open here and are written
 * by Fill.
 */
namespace Game;

public sealed partial class AgentPanelUpgradeCover
{
    const float StatSides = 44, StatTop = 602, StatWidth = 437, StatHeight = 257, StatIcon = 116, StatMargin = 12;
    const float PriceSize = 62, PriceIcon = 78;

    public CanvasGroup upgradePart;
    public RollingNumber labelHealth;
    public RollingNumber labelDamage;
    public Label labelUpgradeHealth;
    public Label labelUpgradeDamage;

    public EnhancementList enhancements;
    public Button upgradeButton;

    public Rect viewUpgrade;
    public Label labelCashPrice;
    public Image iconTags;
    public Label labelTagPrice;

    public Label viewMaxed;

    public static readonly Template<AgentPanelUpgradeCover> Template = Recipe.Of<AgentPanelUpgradeCover>((cover, root) =>
    {
        var values = root.Cover();
        cover.upgradePart = values.Object.Add<CanvasGroup>();
        (cover.labelHealth, cover.labelUpgradeHealth) = AddStat(values, Align.TopLeft, Icon.Of("Heart"));
        (cover.labelDamage, cover.labelUpgradeDamage) = AddStat(values, Align.TopRight, Icon.Of("Better"));
        // The rolling number counts whole steps, so damage is kept in tenths of a percent: 125 is
        // shown as +12.5%. Fill has to pass its value in the same unit.
        cover.labelDamage.Format = static tenths => $"+{tenths / 10f:0.0}%";

        var (panel, foot) = cover.AddLowerPart(root);
        cover.enhancements = panel.Part(EnhancementList.Template);
        // The negative margin lets the list reach beyond the panel by the height of one chip.
        cover.enhancements.Rect.Stretch(8, 8, -EnhancementTierBlock.ChipHeight, 0);
        cover.AddUpgradeButton(foot);
        cover.viewMaxed = foot.Text("max_upgrade_reached", TextLook.Button with { Color = Theme.Power });
        // Shares the foot with the upgrade button. Fill shows the label at the highest level and
        // the button below it.
        cover.viewMaxed.Rect.Grow();
    });

    void AddUpgradeButton(Rect foot)
    {
        upgradeButton = foot.EmptyButton(ButtonLook.Pay, OnUpgradeButton, LowerPart.ButtonHeight);
        upgradeButton.Pays();
        upgradeButton.PauseAfterPress = Buttons.BetweenSteps;
        // This button lies where "Train" was, so the player expects it.
        upgradeButton.NeedsReading = false;
        upgradeButton.Rect.Grow();
        // The negative gap draws the price row closer to the word above it.
        var lines = upgradeButton.Rect.Column(gap: -16);
        lines.Text("improve", TextLook.GoButton with { OutlineColor = ButtonLook.Pay.Line, Size = 104 });
        viewUpgrade = lines.Row(gap: 12);
        viewUpgrade.Icon(Icon.Of("Cash"), PriceIcon);
        labelCashPrice = viewUpgrade.Label(TextLook.Number with { Size = PriceSize });
        viewUpgrade.Space(28);
        // The card's picture depends on the rarity in the agent's price, so it stays empty until
        // Fill knows the agent.
        iconTags = viewUpgrade.Icon(null, PriceIcon);
        labelTagPrice = viewUpgrade.Label(TextLook.Number with { Size = PriceSize });
    }

    /// <summary>
    /// Both blocks are built alike: icon and value at the top, the gain of the next level at the
    /// bottom. The value sits at the top so that it keeps its place when Fill makes the block lower
    /// at the highest level.
    /// </summary>
    static (RollingNumber Value, Label Gain) AddStat(Rect parent, Align side, Icon icon)
    {
        var block = parent.Panel(Theme.CellCorner).Pin(side, StatSides, StatTop);
        block.Size = new(StatWidth, StatHeight);
        block.Icon(icon, StatIcon).Rect.Pin(Align.TopLeft, 14, StatMargin);
        var value = block.Label(TextLook.BigNumber with { LeastSize = 56 });
        // The label must not fit itself to its text, because the next line gives it a fixed size:
        // 437 - 116 - 34 = 287 wide, which leaves room for the icon.
        value.Get<ContentFit>()!.IsEnabled = false;
        value.Rect.Pin(Align.TopRight, 18, StatMargin).Size = new(StatWidth - StatIcon - 34, StatIcon);
        var gain = block.Label(TextLook.BigNumber with { Color = Theme.Better });
        gain.Rect.Pin(Align.Bottom, 0, 14);
        return (value.Object.Add<RollingNumber>(), gain);
    }
}
