/*
 * Builds the agents' page: name and level at the top, numbers on the left, the ability on the
 * right, and the list with its buttons below. The Template creates the groups and leaves their
 * contents to the Add methods, which store the parts in the fields that the rest of the class
 * fills. The covers for training and outfits come after the page's own parts, and the input
 * blocker comes last, because it has to stop input to all of them.
 */
namespace Game;

public sealed partial class MenuAgentPanel
{
    // Distances from the canvas's top.
    const float NameTop = 160, LevelTop = 350, SidesTop = 566, ListTop = 1363;

    const float SideWidth = 400, ValueHeight = 164, DoorHeight = 196, ListInset = 34, ListTopInset = 46, DotsBelow = 14, MarksAbove = 20,
        MarksBeside = 16;

    public Label labelName;
    public Image levelInfoBackground;
    public Label labelLevel;
    public Label labelCombatPower;

    /// <summary>
    /// Holds the roof doors, the numbers and the ability under one CanvasGroup, so that a single
    /// alpha applies to them all. The name and the level lie outside it.
    /// </summary>
    public CanvasGroup dataPanel;
    public Rect dataStatsBlock;
    public Label labelHP;
    public Label labelDamage;

    public Rect infoBlock;
    public Image agentAbilityIcon;
    public Label labelBonus;
    public Label labelWeapons;

    /// <summary>Holds the list of agents, and the buttons below the list.</summary>
    public Rect lowerPart;

    public Rect agentList;
    public ScrollRectStepped agentScroll;
    public Mask agentMask;
    /// <summary>
    /// The row that holds the pages. It is also the content that agentScroll moves.
    /// </summary>
    public Rect agentPages;
    public UIScrollPageTracker agentDots;

    public Button upgradeButton;

    /// <summary>While the select button is hidden, the Enter key presses the upgrade button.</summary>
    public GoKey upgradeGoKey;
    public NotificationBubble upgradeNotice;
    public Button selectButton;

    // For agents that are not hired yet.
    public Rect dataLockedBlock;
    public Image shardUnlockIcon;
    public Label shardUnlockLabel;
    public Button shardUnlockButton;

    /// <summary>Offers the agent for gems when the player has too few shards.</summary>
    public Button getNowButton;
    public Label labelGetNowPrice;

    /// <summary>Hires an agent that is sold for gems only.</summary>
    public Button buyButton;
    public Label labelBuyPriceGems;

    public Button skinsButton;

    public AgentPanelUpgradeCover upgradeCover;
    public AgentPanelSkinsCover skinsCover;

    /// <summary>
    /// Invisible and as large as the window. It is active while a rank-up is celebrated, so that no
    /// tap gets through.
    /// </summary>
    public Rect inputBlocker;

    public static readonly Template<MenuAgentPanel> Template = Recipe.Of<MenuAgentPanel>((panel, root) =>
    {
        panel.labelName = root.Label(TextLook.ScreenTitle);
        panel.labelName.Rect.Pin(Align.Top, 0, NameTop).Wide(Theme.WindowMargin);
        var level = root.Row(gap: 28).Padded(40, 8).Pin(Align.Top, 0, LevelTop);
        panel.levelInfoBackground = level.Object.Add<Image>();
        panel.levelInfoBackground.Corner = 50;
        panel.levelInfoBackground.EdgeWidth = 6;
        // The pill is only for show, so it must not catch taps meant for what lies behind it.
        panel.levelInfoBackground.TakesPointer = false;
        panel.labelLevel = level.Label(TextLook.Number);
        panel.labelCombatPower = level.Label(TextLook.Number);

        panel.dataPanel = root.Cover().Object.Add<CanvasGroup>();
        // Created before the numbers and the ability, so that it lies behind them and their
        // buttons keep their taps.
        var roof = panel.dataPanel.Rect.Child("Roof").Stretch();
        roof.FillsWindow = true;
        // The image has no alpha, so nothing is seen, but it gives the pointer a surface to hit.
        roof.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        roof.Object.Add<RoofDoors>().onlyAgents = true;
        panel.AddNumbers(panel.dataPanel.Rect);
        panel.AddAbility(panel.dataPanel.Rect);

        panel.lowerPart = root.Cover();
        (panel.agentList, var foot, panel.exitButton) = AddLowerPart(panel.lowerPart, panel.OnExitButton);
        panel.AddPages(panel.agentList.Cover());
        panel.AddFoot(foot);

        panel.upgradeCover = root.Part(AgentPanelUpgradeCover.Template);
        panel.skinsCover = root.Part(AgentPanelSkinsCover.Template);
        // Added after the covers, so that it blocks them too.
        panel.inputBlocker = root.Child().Stretch();
        panel.inputBlocker.FillsWindow = true;
        panel.inputBlocker.Object.Add<Image>().Color = Color.White.WithAlpha(0);
    });

    /// <summary>
    /// Sets up the scrolling pages inside two nested areas: an outer one that clips, and an inner
    /// one that scrolls.
    /// </summary>
    void AddPages(Rect opening)
    {
        // Leaves room for marks that stick out of a cell, such as "On duty".
        opening.Stretch(ListInset - MarksBeside, ListInset - MarksBeside, -MarksAbove, ListInset);
        agentMask = opening.Object.Add<Mask>();
        // Takes back the extra room of the mask. At the sides, 34 - 16 = 18 for the mask plus 16
        // here gives the full inset of 34; at the top, -20 + 66 gives 46. The cells keep their
        // place while their marks can reach beyond it without being cut off.
        var view = opening.Child().Stretch(MarksBeside, MarksBeside, ListTopInset + MarksAbove);
        agentScroll = view.Object.Add<ScrollRectStepped>();
        view.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        agentScroll.Content = agentPages = view.Row(gap: 0);
        agentDots = UIScrollPageTracker.AddTo(agentList, agentScroll);
        // The negative offset puts the dots 14 below the list's lower edge.
        agentDots.Rect.Pin(Align.Bottom, 0, -DotsBelow);
        // The pages depend on the size of the view, so they are fitted again whenever it changes.
        view.SizeChanged += FitPages;
    }

    /// <summary>
    /// The stats and the block for agents not hired yet share one column, with the outfits button
    /// below them.
    /// </summary>
    void AddNumbers(Rect sides)
    {
        var left = sides.Column(gap: 20).Filled().Pin(Align.TopLeft, Theme.WindowMargin, SidesTop);
        // Must be set before AddValue is called, because that local function adds its panels to
        // this block.
        dataStatsBlock = left.Column(gap: 20).Filled();
        labelHP = AddValue("Heart", "stat_health", size: 92);
        labelDamage = AddValue("Better", "stat_damage", size: 72);
        dataLockedBlock = left.Column(gap: 14).Filled().Padded(18, 14);
        dataLockedBlock.Object.Add<PanelFace>().Corner = Theme.CellCorner;
        // The height is 2 × 164 - 20 = 308. The icon hangs from the top, and the count and its
        // caption are pinned to the bottom.
        var shards = dataLockedBlock.Child().Sized(0, 2 * ValueHeight - 20);
        shardUnlockIcon = shards.Icon(Icon.Of("AgentShard"), 170);
        shardUnlockIcon.Rect.Pin(Align.Top, 0, 8);
        shardUnlockLabel = shards.Label(TextLook.BigNumber with { Size = 92 });
        shardUnlockLabel.Rect.Pin(Align.Bottom, 0, 54);
        shards.Text("agent_shards", TextLook.QuietText with { Size = 50 }).Rect.Pin(Align.Bottom, 0, 10);
        // The 36 is the block's padding of 18 on both sides, which leaves 364 for the text to wrap
        // in.
        dataLockedBlock.Text("shards_come_from", TextLook.Text with { Size = 48 }).Rect.Sized(SideWidth - 36, 0);
        skinsButton = left.Button("outfits", OnSkinsButton, icon: Icon.Of("Outfits"), height: DoorHeight);
        skinsButton.Rect.Sized(SideWidth, DoorHeight).Padded(18, 0);

        Label AddValue(string look, string key, float size)
        {
            const float iconSize = 116, begins = 134;
            var panel = dataStatsBlock.Panel(Theme.CellCorner).Sized(SideWidth, ValueHeight);
            panel.Icon(Icon.Of(look), iconSize).Rect.Pin(Align.Left, 14);
            var value = panel.Label(TextLook.BigNumber.Left with { Size = size, LeastSize = 48 });
            // The value gets a fixed box in the next line. With the fit left on, the label would
            // take its size from the text, and a long number could leave the panel.
            value.Get<ContentFit>()!.IsEnabled = false;
            // The box is 400 - 134 - 14 = 252 wide and 164 - 10 - 60 = 94 high; the 60 at the
            // bottom is room for the caption.
            value.Rect.Stretch(begins, 14, 10, 60);
            var word = panel.Text(key, TextLook.QuietText.Left with { Size = 50 });
            // The fit would replace the width that is set below. Only the width is released, so
            // the height still follows the text.
            word.Get<ContentFit>()!.Width = false;
            word.Rect.Pin(Align.BottomLeft, begins, 10).Width = SideWidth - begins - 14;
            return value;
        }
    }

    void AddAbility(Rect sides)
    {
        infoBlock = sides.Column(gap: 14).Filled().Padded(18, 24).Pin(Align.TopRight, Theme.WindowMargin, SidesTop);
        infoBlock.Object.Add<PanelFace>().Corner = Theme.CellCorner;
        // Without this, the block would take its width from its contents, and the next line would
        // have no lasting effect.
        infoBlock.Object.Get<ContentFit>()!.Width = false;
        infoBlock.Width = SideWidth;
        agentAbilityIcon = infoBlock.Icon(null, 180);
        labelBonus = infoBlock.Label(TextLook.Text with { Size = 52 });
        labelWeapons = infoBlock.Label(TextLook.Number with { Size = 54, Wraps = true });
    }

    /// <summary>
    /// Also used by AgentPanelCover, so the list and the back button of a cover lie exactly where
    /// this page has them. The caller decides what the back button does.
    /// </summary>
    internal static (Rect List, Rect Foot, Button Back) AddLowerPart(Rect parent, Action back)
    {
        var (list, foot) = (parent.ListPanel(ListTop), parent.Foot());
        return (list, foot, foot.WayBack(back));
    }

    /// <summary>
    /// All five buttons are created here, although they are not all shown together. SetupUnlockInfo
    /// chooses among the three for hiring.
    /// </summary>
    void AddFoot(Rect foot)
    {
        upgradeButton = foot.Button("train", OnUpgradeButton, ButtonLook.Plain, TextLook.GoButton with { Size = 110 },
            height: LowerPart.ButtonHeight);
        selectButton = foot.GoButton("your_turn", OnSelectButton);
        shardUnlockButton = foot.GoButton("hire", OnShardUnlockButton);
        (getNowButton, labelGetNowPrice) = AddGemButton(OnGetNowButton);
        (buyButton, labelBuyPriceGems) = AddGemButton(OnBuyButton);
        upgradeGoKey = upgradeButton.Object.Add<GoKey>();
        // One bubble serves two notices, upgrades and enhancements, since both are reached through
        // this button.
        upgradeNotice = upgradeButton.Rect.Bubble(NotificationBubble.BubbleType.AGENT_UPGRADE, NotificationBubble.BubbleType.AGENT_ENHANCEMENT);
        // This button only opens the popup with the price.
        getNowButton.Pays(isFree: true);
        // Unlike the button above, this one spends the gems as soon as it is pressed.
        buyButton.Pays();
        foreach (var button in (Button[])[upgradeButton, selectButton, shardUnlockButton, getNowButton, buyButton]) button.Rect.Grow();

        (Button, Label) AddGemButton(Action operation)
        {
            // Returns the price label along with the button, because each caller fills its own.
            // The call to Pays is left to the caller, since the two buttons differ there.
            var button = foot.Button("hire", operation, ButtonLook.Gems, TextLook.GoButton with { Size = 110 }, height: LowerPart.ButtonHeight);
            button.Rect.Icon(Icon.Of("Gems"), 110);
            return (button, button.Rect.Label(TextLook.BigNumber with { OutlineColor = ButtonLook.Gems.Line }));
        }
    }
}
