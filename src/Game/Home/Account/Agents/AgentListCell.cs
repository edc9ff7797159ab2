/*
 * Fills an agent's cell with the player's current data and passes taps on to the panel. Setup
 * comes first, since the other methods rely on the agent it stores; it shows either the training
 * of an owned agent or the shards collected for a new one, and finally the mark of duty. A tap
 * does not change the clicked state here: the cell reports it to agentPanel, and SetClicked sets
 * the state and the frame.
 */
namespace Game;

/// <summary>An agent in the list. The first tap shows the agent on the podium, the second one selects it for the next run.</summary>
public sealed partial class AgentListCell : Component
{
    const float MarkSeconds = 0.25f, FrameSeconds = 0.275f, FlightSeconds = 0.35f;

    static readonly Color dimmed = new(0.65f, 0.65f, 0.65f);

    public MenuAgentPanel agentPanel = null!;

    public Agent agent = null!;

    /// <summary>
    /// As of the last Setup; an agent gained later shows after another Setup.
    /// </summary>
    public bool owned { get; private set; }

    /// <summary>Whether this agent is shown on the podium.</summary>
    public bool clicked { get; private set; }

    static ItemController Items => ItemController.Instance!;

    public void Setup(Agent shown)
    {
        agent = shown;
        var data = agent.GetData()!;
        owned = Items.inventory.HasAgent(agent.agentId);
        // Ready applies to agents not yet owned, so the cell is in one of three states: owned,
        // ready or locked.
        var isReady = !owned && AgentUtils.CanUnlockWithShards(agent.agentId);
        labelTitle.Text = data.title;
        icon.Icon = Icon.OfFace(agent.GetSkinData()?.look ?? agent.agentId.ToString());
        (icon.Greyed, icon.Color) = owned || isReady ? (0, Color.White) : (1, dimmed);
        (background.Rarity, background.IsLocked) = ((Rarity)AgentUtils.GetUpgradeBracket(agent.GetDisplayLevel()), !owned);

        labelLevel.Object.Active = labelCombatPower.Object.Active = owned;
        labelLevel.Text = $"{LocalizedUIText.GetString("lvl_short")} <color={GameUtils.ColorPalette.LevelColor}>{agent.GetDisplayLevel()}</color>";
        // Shows the gain over a multiplier of 1: 1.25 becomes "+25.00%".
        labelCombatPower.Text = $"+{(agent.GetCombatPowerMultiplier() - 1) * 100:0.00}%";
        lockedBlock.Object.Active = !owned && !isReady;
        readyToUnlockBlock.Object.Active = isReady;
        // Must be set before the next line, which shows the skill notice just when the new tag is
        // hidden.
        newBlock.Object.Active = owned && agent.isNew;
        (skillNotice.agentID, skillNotice.Object.Active) = (agent.agentId, !newBlock.Object.Active);
        skillNotice.ManualCheckState();
        if (owned) ShowTraining();
        else ShowProgress(Icon.Of("AgentShard"), CurrencyWallet.GetAgentShards(agent.agentId), AgentUtils.GetShardsToUnlock(agent.agentId), isReady);
        UpdateSelected(animated: false);
    }

    void ShowTraining()
    {
        var (price, canUpgrade) = (AgentUtils.GetUpgradeRequirement(agent), AgentUtils.CanUpgrade(agent.agentId));
        ShowProgress(Icon.OfAgentCard(price.tags.rarity), CurrencyWallet.GetAgentTags(price.tags.rarity), price.tags.amount, canUpgrade);
        // Comes after ShowProgress, which hides this arrow for every agent.
        blockUpgradeAvailable.Object.Active = canUpgrade;
        // At the highest level this overwrites the count and the fill that ShowProgress has just
        // set.
        if (agent.IsMaxLevel()) (labelProgress.Text, progress.FillAmount) = (LocalizedUIText.GetString("max_upgrade"), 1);
    }

    void ShowProgress(Icon picture, int held, int needed, bool isEnough)
    {
        tagIcon.Icon = picture;
        labelProgress.Text = $"{GameUtils.FormatGroupedNumber(held)}/{needed}";
        // 5 of 20 fills a quarter, and more than needed stays at 1. A need of 0 counts as full and
        // avoids a division by zero.
        progress.FillAmount = needed > 0 ? MathF.Min(held / (float)needed, 1) : 1;
        (progress.Top, progress.Foot) = isEnough ? (Theme.DoneTop, Theme.DoneFoot) : (Theme.UpgradeTop, Theme.UpgradeFoot);
        blockUpgradeAvailable.Object.Active = false;
    }

    public bool IsOnDuty => Items.equipment.IsAgentInActiveLoadout(agent.agentId);

    public void UpdateSelected(bool animated)
    {
        // An animated call without a change leaves the mark alone, so a running animation goes on.
        // A call without animation always resets it.
        if (selectedMark.Object.Active == IsOnDuty && animated) return;
        Tween.Kill(selectedMark.Object);
        selectedMark.AnchoredPosition = markPlace;
        selectedMark.Object.Active = IsOnDuty;
        // The default is a scale of zero, from which the mark grows to full size.
        selectedMark.Object.LocalScale = animated ? default : Vector3.One;
        if (animated) selectedMark.ScaleTo(1, MarkSeconds).With(Ease.OutBack);
    }

    /// <summary>Lets the mark of the selected agent fly from the given place to this cell.</summary>
    public void TakeMarkFrom(Vector3 place)
    {
        selectedMark.Object.Position = place;
        selectedMark.AnchorTo(markPlace, FlightSeconds).With(Ease.InOutQuad);
    }

    /// <summary>
    /// The frame is shown and hidden by its alpha alone; its object stays active.
    /// </summary>
    public void SetClicked(bool isClicked, bool animated)
    {
        clicked = isClicked;
        // A fade still running would go on changing the colour set below.
        Tween.Kill(clickedMark);
        if (animated) clickedMark.FadeTo(clicked ? 1 : 0, FrameSeconds);
        else clickedMark.Color = Color.White.WithAlpha(clicked ? 1 : 0);
    }

    public void OnClick()
    {
        // The first tap on a new agent removes the tag, lets the skill notice take its place and
        // saves, so that the agent does not count as new again.
        if (newBlock.Object.Active)
        {
            newBlock.Object.Active = agent.isNew = false;
            skillNotice.Object.Active = true;
            Items.inventory.Save();
        }
        // Goes by the state before this tap, so a cell not yet on the podium reports a first tap.
        if (clicked) agentPanel.OnAgentCellDoubleClicked(this);
        else agentPanel.OnAgentCellClicked(this);
    }
}
