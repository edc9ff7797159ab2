/*
 * Puts the agent panel and three agent popups into the states that are to be shown. Each state
 * pairs a name with an action that opens the screen. Where a screen needs owned agents or shards,
 * the action writes them to the inventory or wallet first and opens the screen last, so that it is
 * built from finished data.
 */
namespace Screens;

sealed class MenuAgentPanelSheet : Sheet<MenuAgentPanel>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("on duty", static () => Open()) with { Shapes = Shape.All },
        State.InMenu("another agent", static () => Open(AgentId.SCIENTIST)),
        State.InMenu("an agent with a hat", static () => Open(AgentId.COWBOY)),
        State.InMenu("a new agent", static () => Open(AgentId.WINTER)),
        State.InMenu("can be hired", static () => Open(AgentId.GADGET)),
        State.InMenu("shards missing", static () => Open(AgentId.NINJA)),
    ];

    /// <summary>
    /// The default agent is the one whose entry needs no tap. Any other agent needs a cell in the
    /// panel, because First throws when none matches.
    /// </summary>
    static void Open(AgentId shown = AgentId.VANGUARD)
    {
        var inventory = ItemController.Instance!.inventory;
        foreach (var (id, level) in ((AgentId, int)[])[(AgentId.VANGUARD, 26), (AgentId.COWBOY, 17), (AgentId.SCIENTIST, 8), (AgentId.WINTER, 0)])
        {
            // Unlocking comes before GetAgentForId, whose result is used without a null check.
            // WINTER alone is marked as new and gets level 0.
            inventory.UnlockAgent(id, raise: false, isNew: id == AgentId.WINTER);
            inventory.GetAgentForId(id)!.SetLevel(level);
        }
        // GADGET gets 20 shards for "can be hired", NINJA 6 for "shards missing". Events stay off
        // because the panel opens afterwards.
        CurrencyWallet.AddAgentShards(AgentId.GADGET, 20, raiseEvent: false);
        CurrencyWallet.AddAgentShards(AgentId.NINJA, 6, raiseEvent: false);
        CurrencyWallet.AddAgentTags(Rarity.COMMON, 100, raiseEvent: false);
        CurrencyWallet.AddAgentTags(Rarity.UNCOMMON, 38, raiseEvent: false);
        CurrencyWallet.SetCash(48250);
        Director.EnterPanel<MenuAgentPanel>();
        if (shown != AgentId.VANGUARD)
            Director.Object.AllInChildren<AgentListCell>().First(cell => cell.agent.agentId == shown).OnClick();
    }
}

sealed class AgentUnlockedPopupSheet : Sheet<AgentUnlockedPopup>
{
    /// <summary>
    /// The three states run the same action and differ in how long they wait, so each catches a
    /// later moment of one animation.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("the roof gets dark", Open, after: 0.85f), State.InMenu("the agent appears", Open, after: 1.35f),
        State.InMenu("brings a weapon", Open, after: 5.5f) with { Shapes = Shape.All },
    ];

    static void Open() => AgentUnlockedPopup.Welcome(AgentId.COWBOY);
}

sealed class AgentSkinUnlockedPopupSheet : Sheet<AgentSkinUnlockedPopup>
{
    public override IReadOnlyList<State> States =>
        [State.InMenu("a new outfit", static () => AgentSkinUnlockedPopup.Open(AgentId.VANGUARD, SkinId.Vanguard_07), after: 5.5f)];
}

sealed class BuyAgentNowPopupSheet : Sheet<BuyAgentNowPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("the player has three shards", static () =>
        {
            CurrencyWallet.AddAgentShards(AgentId.NINJA, 3, raiseEvent: false);
            BuyAgentNowPopup.Open(AgentId.NINJA);
        }) with { Shapes = Shape.All },
    ];
}
