namespace Game;

public sealed partial class MenuAgentPanel
{
    IEnumerable<AgentListCell> Cells => agentPages.Object.AllInChildren<AgentListPage>(inactiveToo: true).SelectMany(static page => page.Cells);

    static List<Agent> GetAgents() => [.. Enum.GetValues<AgentId>().Select(Database.GetAgentForId).OfType<AgentData>()
        .Where(static data => data.allowedInGame).Select(static data => Inventory.GetAgentForId(data.id) ?? data.CreateAgent())];

    void RefreshAgentList()
    {
        var pages = GetAgents().Chunk(AgentListPage.Places).ToList();
        agentPages.ShowCells(pages, AgentListPage.Template, (page, agents) =>
        {
            page.owner = this;
            page.Setup(agents);
        });
        // A single page does not scroll, so it needs no mask.
        agentMask.IsEnabled = agentScroll.manualScrollEnabled = agentDots.Object.Active = pages.Count > 1;
        agentDots.SetupPages();
        RefreshMarks(animated: false);
    }

    void FitPages()
    {
        if (agentPages.Object.Children.Count == 0) return;
        foreach (var page in agentPages.Object.Children) page.Get<Rect>()!.Sized(agentScroll.Rect.Width, agentScroll.Rect.Height);
        agentScroll.Center(Cells.Index().FirstOrDefault(one => one.Item.clicked).Index / AgentListPage.Places);
    }

    void RefreshMarks(bool animated)
    {
        foreach (var cell in Cells)
        {
            cell.UpdateSelected(animated);
            cell.SetClicked(cell.agent.agentId == shownAgent.agentId, animated);
        }
    }

    public void OnAgentCellClicked(AgentListCell cell)
    {
        Present(cell.agent, spin: true);
        RefreshMarks(animated: true);
        Sounds.selectAgent?.Play(1);
    }

    /// <summary>Called when the player clicks an agent on the roof. Shows that agent in this panel.</summary>
    /// <param name="friend">the agent that usually stands at the clicked place</param>
    public void CallFromRoof(AgentId friend)
    {
        // If the friend is on the podium, VANGUARD stands at the clicked place.
        var id = friend == shownAgent.agentId ? AgentId.VANGUARD : friend;
        if (Cells.FirstOrDefault(cell => cell.agent.agentId == id) is { } cell) OnAgentCellClicked(cell);
    }

    /// <summary>Chooses the shown agent for the next run. It is called when the player clicks the shown agent again in the list.</summary>
    public void OnAgentCellDoubleClicked(AgentListCell cell) => OnSelectButton();
}
