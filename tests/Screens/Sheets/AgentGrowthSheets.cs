/*
 * Shows the screens where an agent gains levels, learns skills and changes outfits. Each state
 * prepares the agent and the inventory in the running menu, and then opens the screen through the
 * same handlers that its buttons use, or through the popup's own Open. The skill popup builds on
 * the upgrade screen's Open, so a change there affects both sheets.
 */
namespace Screens;

sealed class AgentPanelUpgradeCoverSheet : Sheet<AgentPanelUpgradeCover>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("a skill can be picked", () => Open(level: 17, cash: 48_250, cards: 120, picked: [2, 0])) with { Shapes = Shape.All },
        State.InMenu("a new agent, and too little money", () => Open(level: 0, cash: 300, cards: 62)),
        State.InMenu("the highest level", () => Open(level: 49, cash: 48_250, cards: 120, picked: [0, 0, 1, 2, 0, 1, 1, 2])),
        State.InMenu("gains a level", () => Press(level: 5, cash: 48_250, cards: 320), after: 1.8f) with { Shapes = [Shape.Wide] },
        State.InMenu("cards are missing", () => Press(level: 5, cash: 48_250, cards: 62), after: 1.9f) with { Shapes = [Shape.Wide] },
        State.InMenu("gains a level and a rank", () => Press(level: 13, cash: 48_250, cards: 320), after: 1.9f) with { Shapes = [Shape.Wide] },
    ];

    static MenuAgentPanel Panel => Director.GetPanel<MenuAgentPanel>()!;

    /// <summary>Sets the active agent to this level and opens its upgrade screen.</summary>
    internal static Agent Open(int level, int cash, int cards, params int[] picked)
    {
        var agent = ItemController.Instance!.equipment.GetActiveAgent()!;
        agent.SetLevel(level);
        // The position in picked is the tier and the value is the choice in it: [2, 0] picks
        // choice 2 in tier 0 and choice 0 in tier 1.
        for (var tier = 0; tier < picked.Length; tier++) agent.SelectEnhancement(tier, picked[tier]);
        // Read after SetLevel, so that it belongs to the new level. Only the rarity is used, to
        // give cards of the right kind; the amount comes from the caller.
        var price = AgentUtils.GetUpgradeRequirement(agent);
        LootElement.Claim(new() { type = LootType.CASH, amount = cash });
        LootElement.Claim(new() { type = LootType.AGENT_CARDS, rarity = price.tags.rarity, amount = cards });
        // The panel is entered after the money and cards are claimed, and without animation, so
        // that the upgrade button can be pressed at once.
        Director.EnterPanel<MenuAgentPanel>(withAnimation: false);
        Panel.OnUpgradeButton();
        return agent;
    }

    static void Press(int level, int cash, int cards)
    {
        Open(level, cash, cards);
        // The press comes 1.2 seconds after opening. A state with after: 1.8f thus shows the
        // screen about 0.6 seconds into the reaction, so change both times together.
        Director.After(1.2f, Panel.upgradeCover.OnUpgradeButton);
    }
}

sealed class AgentEnhancementSelectPopupSheet : Sheet<AgentEnhancementSelectPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("a skill to learn", () => Open(tier: 0, index: 1, AgentEnhancementSelectPopup.State.UNLOCKED)) with { Shapes = Shape.All },
        State.InMenu("the ultimate", () => Open(tier: 1, index: 0, AgentEnhancementSelectPopup.State.SELECTED)) with { Shapes = [Shape.Wide] },
        State.InMenu("a locked skill that helps all agents", () => Open(tier: 4, index: 1, AgentEnhancementSelectPopup.State.LOCKED))
        with { Shapes = [Shape.Wide] },
    ];

    static void Open(int tier, int index, AgentEnhancementSelectPopup.State state)
    {
        // Opens the upgrade screen first, so the popup has a real agent and lies over its usual
        // background.
        var agent = AgentPanelUpgradeCoverSheet.Open(level: 17, cash: 48_250, cards: 120, picked: [2, 0]);
        var data = agent.GetData()!;
        // Arguments are evaluated from left to right, so Create gets the index as
        // GetEnhancementData leaves it. The state is passed on as given, not worked out from the
        // agent's skills.
        AgentEnhancementSelectPopup.Open(AgentEnhancement.Create(data.GetEnhancementData(tier, ref index), tier, index, data.GetTierLabel(tier)),
            agent, state, static () => { });
    }
}

sealed class AgentPanelSkinsCoverSheet : Sheet<AgentPanelSkinsCover>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("the first outfit is worn", () => Open()) with { Shapes = Shape.All },
        State.InMenu("an outfit for gems", () => Open(SkinId.Vanguard_06)),
        State.InMenu("an outfit for real money", () => Open(SkinId.VANGUARD_01)) with { Shapes = [Shape.Wide] },
        State.InMenu("an outfit for cash", () => Open(SkinId.Vanguard_03)) with { Shapes = [Shape.Wide] },
        State.InMenu("an outfit that is owned", () => Open(SkinId.Vanguard_05, isOwned: true)) with { Shapes = [Shape.Wide] },
        .. ((AgentId[])[AgentId.COWBOY, AgentId.SCIENTIST, AgentId.WINTER, AgentId.GADGET, AgentId.NINJA])
            .Select(static id => State.InMenu($"outfits of {id}", () => Open(id: id)) with { Shapes = [Shape.Wide] }),
    ];

    static void Open(SkinId tried = SkinId.UNSET, bool isOwned = false, AgentId id = AgentId.VANGUARD)
    {
        var items = ItemController.Instance!;
        // Another agent must be unlocked before GetAgentForId looks it up, because the result is
        // used without a null check.
        if (id != AgentId.VANGUARD) items.inventory.UnlockAgent(id, raise: false, isNew: false);
        items.equipment.SetActiveAgent(items.inventory.GetAgentForId(id)!, raise: true);
        // The outfit is unlocked before the panel opens, so its cells are built with the outfit
        // already owned.
        if (isOwned) ItemController.Instance!.inventory.UnlockSkin(tried, raise: true);
        Director.EnterPanel<MenuAgentPanel>(withAnimation: false);
        var panel = Director.GetPanel<MenuAgentPanel>()!;
        panel.OnSkinsButton();
        // Taps the cell of the wanted outfit. If no cell has this id, nothing is tapped and the
        // screen stays as it opened.
        if (panel.skinsCover.Object.AllInChildren<AgentSkinCell>().Find(cell => cell.Skin?.id == tried) is { } cell) cell.OnClicked();
    }
}
