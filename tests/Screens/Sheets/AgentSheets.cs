namespace Screens;

sealed class MenuAgentPanelSheet : Sheet<MenuAgentPanel>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("on duty", static () => Open()) with { Shapes = Shape.All },
        State.InMenu("another one", static () => Open(AgentId.SCIENTIST)),
        State.InMenu("can be hired", static () => Open(AgentId.GADGET)),
        State.InMenu("shards missing", static () => Open(AgentId.NINJA)),
    ];

    /// <summary>After some weeks: three colleagues, shards for one more, and cards for a few levels.</summary>
    static void Open(AgentId shown = AgentId.VANGUARD)
    {
        var inventory = SceneReferences.ItemController!.inventory;
        foreach (var (id, level) in ((AgentId, int)[])[(AgentId.VANGUARD, 26), (AgentId.COWBOY, 17), (AgentId.SCIENTIST, 8), (AgentId.WINTER, 0)])
        {
            inventory.UnlockAgent(id, raise: false, isNew: id == AgentId.WINTER);
            inventory.GetAgentForId(id)!.SetLevel(level);
        }
        CurrencyWallet.AddAgentShards(AgentId.GADGET, 20, raiseEvent: false);
        CurrencyWallet.AddAgentShards(AgentId.NINJA, 6, raiseEvent: false);
        CurrencyWallet.AddAgentTags(Rarity.COMMON, 100, raiseEvent: false);
        CurrencyWallet.AddAgentTags(Rarity.UNCOMMON, 38, raiseEvent: false);
        CurrencyWallet.SetCash(48250);
        Director.EnterPanel<MenuAgentPanel>(withAnimation: true);
        if (shown != AgentId.VANGUARD)
            Director.Object.AllInChildren<AgentListCell>().First(cell => cell.agent.agentId == shown).OnClick();
    }
}
