/*
 * Shows one agent at a time, held in shownAgent, and keeps the labels, buttons, list marks and
 * covers in step with it. Show takes the active agent, fills the list and goes through Present,
 * which invites the agent to the podium and fills the panel by ShowData. Inventory and equipment
 * events lead to Refresh, which fetches the agent again and redraws without a new invitation. The
 * two covers take the place of the panel's lower part: they call MakeRoom to slide it away or
 * back, and report through the closing callbacks when they are done.
 */
namespace Game;

/// <summary>The screen of the player's agents: the player hires, trains and dresses them, and chooses one for the next run.</summary>
[KnownIn(SceneKind.Menu, Order = 1)]
public sealed partial class MenuAgentPanel : DoorPanel
{
    const float Feet = 1328 / Screen.Height, AgentHeight = 877 / Screen.Height, SlideSeconds = 0.35f, PopScale = 1.4f, PopSeconds = 0.6f,
        FadeSeconds = 0.3f;
    /// <summary>
    /// With two visible buttons, the first starts to grow after 0.15 s and the second after 0.25 s.
    /// </summary>
    const float SpringSeconds = 0.5f, ButtonsAfter = 0.15f, ButtonsApart = 0.1f;

    static readonly Ease pop = Ease.OutElastic.Swing(1.5f, 1.85f);

    /// <summary>
    /// Null until the first Show. It may be an agent the player does not own, because the list
    /// creates such agents from their data, so ask IsOwned and don't conclude it from this object.
    /// </summary>
    Agent shownAgent = null!;

    static ItemController Items => ItemController.Instance!;

    static Inventory Inventory => Items.inventory;

    static Equipment Equipment => Items.equipment;

    protected override SoundEffect? OpenSound => Sounds.openAgentScreen;

    public UIPlayerPreview Preview => SceneReferences.PodiumAgent!;

    bool IsOwned => Inventory.HasAgent(shownAgent.agentId);

    bool IsOnDuty => Equipment.IsAgentInActiveLoadout(shownAgent.agentId);

    /// <summary>
    /// The events are subscribed for the panel's whole life, so they also arrive while it is
    /// hidden. Refresh returns early then.
    /// </summary>
    protected override void Created()
    {
        Inventory.OnInventoryChanged += Refresh;
        Inventory.OnSkinChanged += Inventory_OnSkinChanged;
        Equipment.OnEquipmentChanged += Refresh;
        foreach (var cover in Covers) cover.owner = this;
    }

    protected override void Destroyed()
    {
        // The controller may be gone before this panel. The Items property would then give null
        // and the next line would fail, so the instance is tested first.
        if (ItemController.Instance is not { } items) return;
        items.inventory.OnInventoryChanged -= Refresh;
        items.inventory.OnSkinChanged -= Inventory_OnSkinChanged;
        items.equipment.OnEquipmentChanged -= Refresh;
    }

    AgentPanelCover[] Covers => [upgradeCover, skinsCover];

    void Inventory_OnSkinChanged(AgentId agent, SkinId skin)
    {
        Refresh();
        // Refresh redraws only this panel, so an open skins cover has to be refreshed too. A cover
        // that was never shown has no outfit in hand, and its Refresh would fail on that.
        if (skinsCover.Object.ActiveInTree) skinsCover.Refresh();
    }

    public override void Show(bool withAnimation)
    {
        Corvane.trackScreen("agents");
        base.Show(withAnimation);
        foreach (var cover in Covers) cover.Object.Active = false;
        inputBlocker.Object.Active = false;
        // A slide left over from the last visit would go on moving the lower part after it is put
        // back, so it is killed before the position is reset.
        Tween.Kill(lowerPart.Object);
        lowerPart.AnchoredPosition = default;
        lowerPart.Object.Active = true;
        dataPanel.Object.Active = true;
        // This must come before RefreshAgentList, which compares each cell with shownAgent to mark
        // the clicked one. FitPages then centres the page of that marked cell.
        shownAgent = Equipment.GetActiveAgent()!;
        RefreshAgentList();
        FitPages();
        Present(shownAgent, spin: false);
        AgentUtils.ClearUnlockNotifications();
        SceneReferences.PortraitView?.Show(Feet, AgentHeight);
    }

    protected override void OnClosed() => SceneReferences.Podium?.Invite(null);

    void Present(Agent agent, bool spin)
    {
        // Compared before shownAgent is overwritten, as afterwards the two would always be equal.
        // A tap on the agent already shown therefore redraws the data, but brings no spin, sound
        // or pop.
        var isNewcomer = agent.agentId != shownAgent.agentId;
        shownAgent = agent;
        SceneReferences.Podium?.Invite(agent);
        ShowData();
        if (!spin || !isNewcomer) return;
        Preview.Spin();
        Preview.GetPreviewedWeapon()?.GetWeaponData()?.reloadSound?.Play(1);
        PopIn();
    }

    void PopIn()
    {
        // Quick taps through the list can start this again while the last pop is running. The old
        // tweens are killed so that they don't pull at the same values as the new ones.
        Tween.Kill(dataPanel);
        dataPanel.Alpha = 0;
        dataPanel.FadeTo(1, FadeSeconds);
        foreach (var part in dataPanel.Object.Children.Append(labelName.Object).Append(levelInfoBackground.Object))
        {
            Tween.Kill(part);
            part.LocalScale = new(PopScale);
            part.ScaleTo(1, PopSeconds).With(pop);
        }
        // Only visible buttons take a turn. If just selectButton and upgradeButton are active,
        // they start at 0.15 s and 0.25 s, and the hidden ones between them cost no time. ShowData
        // must have run before, since it decides which are active.
        var delay = ButtonsAfter;
        foreach (var button in (Button[])[selectButton, shardUnlockButton, getNowButton, buyButton, upgradeButton])
        {
            button.Object.GrowIn(SpringSeconds, delay).With(Theme.Spring);
            if (button.Object.Active) delay += ButtonsApart;
        }
    }

    void Refresh()
    {
        // A hidden panel can skip this, because Show fills everything again.
        if (!Object.ActiveInTree) return;
        // The agent may have been hired meanwhile.
        shownAgent = Inventory.GetAgentForId(shownAgent.agentId) ?? shownAgent;
        RefreshAgentList();
        ShowData();
    }

    void ShowData()
    {
        var data = shownAgent.GetData()!;
        labelName.Text = data.title;
        var bracket = RarityLook.Of((Rarity)AgentUtils.GetUpgradeBracket(shownAgent.GetDisplayLevel()));
        levelInfoBackground.Color = bracket.Deep;
        levelInfoBackground.Foot = bracket.Light;
        levelInfoBackground.Edge = bracket.Edge;
        ShowLevel();
        // The multiplier becomes a gain in percent: 1.25 is shown as +25.00%.
        var power = (shownAgent.GetCombatPowerMultiplier() - 1) * 100;
        labelCombatPower.Text = $"{LocalizedUIText.GetString("cp_short")} <color={GameUtils.ColorPalette.HighlightColor}>+{power:0.00}%</color>";
        var (health, damage) = shownAgent.GetShownStrength();
        labelHP.WriteNumber(health);
        // The damage bonus is a fraction: 0.125 is shown as +12.5%.
        labelDamage.Text = $"+{damage * 100:0.0}%";
        agentAbilityIcon.Icon = Icon.Of(data.ability);
        // The doubled braces leave a plain {0} in the text, so the method receives a coloured
        // format with a place for the value.
        labelBonus.Text = AgentData.DescribeAbility(shownAgent.agentId, data.abilityValue,
            $"<color={GameUtils.ColorPalette.HighlightColor}>{{0}}</color>");
        labelWeapons.Text = LocalizedUIText.GetString("n_weapons", data.weaponSlots);
        dataStatsBlock.Object.Active = IsOwned;
        dataLockedBlock.Object.Active = !IsOwned;
        // Hands the cover the same agent object, which Refresh may just have replaced, and marks
        // it stale so that it fills itself again.
        upgradeCover.Setup(shownAgent);
        SetupOwnedButtons();
        SetupUnlockInfo();
    }

    void ShowLevel()
    {
        var level = shownAgent.GetDisplayLevel();
        labelLevel.Text = $"{LocalizedUIText.GetString("lvl_short")} <color={GameUtils.ColorPalette.LevelColor}>{level}</color>";
        // While the upgrade cover is open, the next level is added: level 7 reads "7 › 8".
        // MakeRoom calls this method again so that the addition comes and goes with the cover.
        if (upgradeCover.IsShown && !shownAgent.IsMaxLevel())
            labelLevel.Text += $" › <color={GameUtils.ColorPalette.PositiveColor}>{level + 1}</color>";
    }

    void SetupOwnedButtons()
    {
        skinsButton.Object.Active = IsOwned;
        upgradeButton.Object.Active = IsOwned;
        selectButton.Object.Active = IsOwned && !IsOnDuty;
        // The key goes to the upgrade button only when the select button is not there to claim it.
        upgradeGoKey.IsEnabled = !selectButton.Object.Active;
        upgradeNotice.agentID = shownAgent.agentId;
        upgradeNotice.ManualCheckState();
    }

    // ---- Buttons

    public void OnSelectButton()
    {
        // A second click on a list cell also leads here, even when the button is hidden, so the
        // conditions are tested again.
        if (!IsOwned || IsOnDuty) return;
        // The mark's place is read before the change. Afterwards the same search finds the new
        // agent's cell, to which the mark then travels from the old place. If no cell was on duty,
        // there is no such movement.
        var chip = Cells.FirstOrDefault(static cell => cell.IsOnDuty)?.selectedMark.Object.Position;
        Equipment.SetActiveAgent(shownAgent, raise: true);
        if (chip is { } from) Cells.FirstOrDefault(static cell => cell.IsOnDuty)?.TakeMarkFrom(from);
        Preview.GetAnimator()!.SetTrigger("LevelUpSimple");
        Sounds.agentSelectApply?.Play(1);
    }

    public void OnUpgradeButton()
    {
        upgradeCover.Setup(shownAgent);
        upgradeCover.Show();
    }

    /// <summary>
    /// Setup has to come first, because the cover's Show starts from the outfit of the agent it was
    /// given.
    /// </summary>
    public void OnSkinsButton()
    {
        skinsCover.Setup(shownAgent);
        skinsCover.Show();
    }

    // ---- Called by AgentPanelCover and its subclasses

    /// <summary>
    /// Makes room for an <see cref="AgentPanelCover"/>, or shows the whole panel again. The agent's name, level and combat power always stay
    /// visible.
    /// </summary>
    public void MakeRoom(bool isCovered)
    {
        ShowLevel();
        dataPanel.Object.Active = !isCovered;
        Tween.Kill(lowerPart.Object);
        // The part stays active while it slides in either direction. Only when the slide has ended
        // is it switched off, and only if a cover lies there.
        lowerPart.Object.Active = true;
        lowerPart.AnchorYTo(isCovered ? ListTop - Screen.Height : 0, SlideSeconds).With(Ease.OutQuint).RealTime()
            .Then(() => lowerPart.Object.Active = !isCovered);
    }

    public void OnUpgradeCoverClose(Agent agent)
    {
        shownAgent = agent;
        ShowData();
    }

    /// <summary>
    /// The podium may still show an outfit that was only tried on. Presenting the agent again
    /// brings back the one it really wears.
    /// </summary>
    public void OnSkinsCoverClose() => Present(shownAgent, spin: false);

    public void OnEnhancementsChanged() => ShowData();
}
