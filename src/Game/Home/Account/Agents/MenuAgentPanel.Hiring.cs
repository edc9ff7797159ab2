/*
 * Offers the shown agent for shards, for gems in place of missing shards, or for gems alone.
 * SetupUnlockInfo shows at most one of the three hire buttons, and none for an owned agent. Each
 * way of hiring ends in RefreshAfterUnlock, which updates the podium, queues the welcome and
 * redraws the page.
 */
namespace Game;

public sealed partial class MenuAgentPanel
{
    void SetupUnlockInfo()
    {
        var (id, source) = (shownAgent.agentId, AgentUtils.GetUnlockSource(shownAgent.agentId));
        var (takesShards, isReady) = (!IsOwned && source == AgentUnlockSource.SHARDS, AgentUtils.CanUnlockWithShards(id));
        shardUnlockButton.Object.Active = takesShards && isReady;
        getNowButton.Object.Active = takesShards && !isReady;
        buyButton.Object.Active = !IsOwned && source == AgentUnlockSource.PURCHASE;
        labelBuyPriceGems.Text = GameUtils.FormatGroupedNumber(AgentUtils.GetUnlockPriceGems(id));
        if (!takesShards) return;
        shardUnlockLabel.Text =
            $"<color={GameUtils.ColorPalette.HighlightColor}>{CurrencyWallet.GetAgentShards(id)}</color>/{AgentUtils.GetShardsToUnlock(id)}";
        labelGetNowPrice.Text = GameUtils.FormatGroupedNumber(BuyAgentNowPopup.GetPrice(id));
    }

    public void OnShardUnlockButton()
    {
        var id = shownAgent.agentId;
        // Checked again at the press, because the buttons show only the state of the last setup.
        if (IsOwned || AgentUtils.GetUnlockSource(id) != AgentUnlockSource.SHARDS) return;
        if (!AgentUtils.CanUnlockWithShards(id))
        {
            FloatingErrorText.Show(shardUnlockButton, LocalizedUIText.GetString("ne_shards"));
            return;
        }
        // Takes only the cost, so a surplus stays: 95 shards at a cost of 80 leave 15.
        CurrencyWallet.AddAgentShards(id, -AgentUtils.GetShardsToUnlock(id), raiseEvent: true);
        CurrencyWallet.Save(raiseEvent: true);
        // The unlock raises no event itself. Listeners are told once, below, after the inventory
        // has been saved.
        Inventory.UnlockAgent(id, raise: false, isNew: true);
        Marrowind.SendEvent("agent_unlocked", $"agent_id: {id}");
        Inventory.Save();
        CloudController.SetDirtyOffline(true);
        Inventory.RaiseInventoryChanged();
        RefreshAfterUnlock(id);
    }

    /// <summary>
    /// The popup calls RefreshAfterUnlock only after a purchase, so closing it leaves this page as
    /// it is.
    /// </summary>
    public void OnGetNowButton() => BuyAgentNowPopup.Open(shownAgent.agentId, RefreshAfterUnlock);

    public void OnBuyButton()
    {
        var id = shownAgent.agentId;
        if (IsOwned || AgentUtils.GetUnlockSource(id) != AgentUnlockSource.PURCHASE) return;
        if (!GemPayment.TryPay(buyButton, AgentUtils.GetUnlockPriceGems(id), "buy_agent")) return;
        // The agent isn't marked as new, so WelcomeNew passes over it, and its welcome comes from
        // RefreshAfterUnlock.
        Inventory.UnlockAgent(id, raise: false, isNew: false);
        Inventory.Save();
        Inventory.RaiseInventoryChanged();
        RefreshAfterUnlock(id);
    }

    void RefreshAfterUnlock(AgentId id)
    {
        if (!Inventory.HasAgent(id)) return;
        shownAgent = Equipment.GetActiveAgent()!;
        // Must come before the welcome: the intro notes the podium's guest when it starts and
        // invites that guest again when it ends.
        SceneReferences.Podium?.Invite(shownAgent);
        AgentUnlockedPopup.Welcome(id);
        // While this page fades out behind the welcome, it still shows the new agent.
        AfterReal(AgentIntroPopup.FadeSeconds, Refresh);
    }
}
