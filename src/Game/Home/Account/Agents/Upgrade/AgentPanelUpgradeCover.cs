/*
 * Shows the agent's strength, enhancements and the price of the next level, and sells that level.
 * Changes of agent or currency only set isStale, and LateFrame then calls Fill, which rewrites
 * everything. OnUpgradeButton pays, raises the level, saves and lets the owner play the fitting
 * animation. Setup must come before Show, since the cover works on the agent given there.
 */
namespace Game;

/// <summary>The training of the agent on the podium: the player buys levels, and picks enhancements.</summary>
public sealed partial class AgentPanelUpgradeCover : AgentPanelCover
{
    const string Source = "agent upgrade";
    const float ValuesFall = 122;

    Agent agent = null!;

    /// <summary>
    /// Several changes within one frame thus lead to a single Fill.
    /// </summary>
    bool isStale;

    static MenuSounds Sounds => SceneReferences.MenuSounds;

    /// <summary>
    /// The owner calls this each time it shows its data, whether the cover is open or not, so it
    /// only takes note of the agent.
    /// </summary>
    public override void Setup(Agent shown)
    {
        agent = shown;
        isStale = true;
    }

    public override void Show()
    {
        base.Show();
        // The numbers appear at once, so they don't roll from the values of the agent shown
        // before. Fill also clears isStale, or LateFrame would fill again with animation.
        Fill(animated: false);
        Sounds.agentUpgradeCoverOpen?.Play();
        AgentUtils.ClearUpgradeNotifications(agent.agentId);
        enhancements.ScrollToPosition();
        SlideIn(upgradePart, from: ValuesFall);
    }

    public override void Hide()
    {
        base.Hide();
        Sounds.agentUpgradeCoverClose?.Play();
        owner.OnUpgradeCoverClose(agent);
    }

    /// <summary>Buys the agent's next level, or tells the player what is missing.</summary>
    public void OnUpgradeButton()
    {
        // The player may tap twice in one frame. The first tap may already have bought the last level.
        if (agent.IsMaxLevel()) return;
        var price = AgentUtils.GetUpgradeRequirement(agent);
        if (!CanUpgrade())
        {
            // Names one missing thing only. If both cards and cash are short, the player hears
            // about the cards.
            if (HasCards(price)) GotoShopPopup.Refuse(upgradeButton, PriceCurrency.CASH);
            else
            {
                PopupCurrencyInfo.OpenForAgentTags(price.tags.rarity);
                FloatingErrorText.Show(upgradeButton, LocalizedUIText.GetString("ne_agent_cards"));
            }
            return;
        }
        AgentUtils.SetUpgradeNotificationPending(agent.agentId);
        // The bracket is read before the level rises, to see afterwards whether the agent has
        // entered a new one.
        var bracket = AgentUtils.GetUpgradeBracket(agent.GetDisplayLevel());
        LootElement.Remove(new() { type = LootType.CASH, amount = price.cash, source = Source });
        LootElement.Remove(new() { type = LootType.AGENT_CARDS, rarity = price.tags.rarity, amount = price.tags.amount, source = Source });
        agent.LevelUp(notify: true);
        var items = ItemController.Instance!;
        // Saved after LevelUp, so that the new level is included.
        items.inventory.Save();
        items.ForceEmitAll();

        Sounds.agentUpgrade?.Play();
        var reached = AgentUtils.GetUpgradeBracket(agent.GetDisplayLevel());
        // A level within the same bracket gets the plain animation, a new bracket the bigger
        // rank-up.
        if (reached == bracket) owner.PlayUpgradeAnimation();
        else owner.OnAgentRankUp(reached);
        Marrowind.SendEvent("agent_upgrade", $"agent_id: {agent.agentId}, agent_level: {agent.GetDisplayLevel()}");
    }

    public void OnEhnancementsChanged() => owner.OnEnhancementsChanged();

    bool CanUpgrade() => AgentUtils.CanUpgrade(agent.agentId);

    static bool HasCards(AgentUtils.AgentUpgradeRequirement price) => CurrencyWallet.GetAgentTags(price.tags.rarity) >= price.tags.amount;

    void Fill(bool animated)
    {
        isStale = false;
        var (data, price) = (agent.GetData()!, AgentUtils.GetUpgradeRequirement(agent));
        var isMax = agent.IsMaxLevel();
        enhancements.owner = this;
        enhancements.Setup(agent);
        labelCashPrice.Text = GameUtils.FormatGroupedNumber(price.cash);
        labelCashPrice.Color = CurrencyWallet.GetCash() < price.cash ? Theme.Worse : Color.White;
        iconTags.Icon = Icon.OfAgentCard(price.tags.rarity);
        labelTagPrice.Text = $"{GameUtils.FormatGroupedNumber(CurrencyWallet.GetAgentTags(price.tags.rarity))}/{price.tags.amount}";
        labelTagPrice.Color = HasCards(price) ? Color.White : Theme.Worse;
        (viewMaxed.Object.Active, upgradeButton.Object.Active) = (isMax, !isMax);
        // The button only looks switched off. It can still be tapped, and OnUpgradeButton then
        // tells what is missing.
        upgradeButton.SetLook(CanUpgrade() ? ButtonLook.Pay : ButtonLook.Off);

        var (health, damage) = agent.GetShownStrength();
        labelHealth.Set(health, animated);
        // Turns the fraction into tenths of a percent, as the label's format expects: 0.125
        // becomes 125. Rounding keeps a value such as 124.99 from being cut down to 124.
        labelDamage.Set((int)MathF.Round(damage * 1000), animated);
        labelUpgradeHealth.Text = $"+{data.healthPerLevel:0}";
        labelUpgradeDamage.Text = $"+{data.damageBonusPerLevel:0.0}%";
        foreach (var gain in (Label[])[labelUpgradeHealth, labelUpgradeDamage])
        {
            gain.Object.Active = !isMax;
            // Without the gain line the block needs less height: 257 / 2 + 12 = 140.5 instead of
            // 257, just enough for the icon and its margins.
            gain.Rect.Parent!.Height = isMax ? StatHeight / 2 + StatMargin : StatHeight;
        }
    }

    /// <summary>
    /// Currency changes are followed only while the cover is enabled. Show fills everything anew,
    /// so nothing missed in between is lost.
    /// </summary>
    protected override void Enabled() => CurrencyWallet.OnCurrenciesChanged += CurrencyWallet_OnCurrenciesChanged;

    protected override void Disabled() => CurrencyWallet.OnCurrenciesChanged -= CurrencyWallet_OnCurrenciesChanged;

    /// <summary>
    /// An upgrade takes both cash and cards, so this may run more than once in a row. It only sets
    /// the mark and leaves the work to LateFrame.
    /// </summary>
    void CurrencyWallet_OnCurrenciesChanged() => isStale = true;

    protected override void LateFrame()
    {
        if (isStale) Fill(animated: true);
    }
}
