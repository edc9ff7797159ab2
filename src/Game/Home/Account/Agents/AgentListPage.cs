/*
 * Shows one page of agents as a grid, whose cells are sized to divide the page's area evenly. The
 * owner must be set before Setup runs, because Setup hands it to each cell.
 */
namespace Game;

public sealed class AgentListPage : Component
{
    /// <summary>
    /// Must stay equal to Columns times Rows: 3 × 2 = 6.
    /// </summary>
    public const int Places = 6;

    const int Columns = 3, Rows = 2;
    const float Gap = 24;

    public Rect cellParent = null!;

    public MenuAgentPanel owner = null!;

    public static readonly Template<AgentListPage> Template = Recipe.Of<AgentListPage>((page, root) =>
    {
        page.cellParent = root.Cover();
        var grid = page.cellParent.Object.Add<GridLayout>();
        grid.Columns = Columns;
        grid.Gap = new(Gap);
        grid.Align = Align.TopLeft;
        // A page of 1008 by 624 gives cells of (1008 - 48) / 3 = 320 by (624 - 24) / 2 = 300.
        page.cellParent.SizeChanged += () =>
            grid.CellSize = (page.cellParent.Size - new Vector2(Gap * (Columns - 1), Gap * (Rows - 1))) / new Vector2(Columns, Rows);
    });

    public IEnumerable<AgentListCell> Cells => cellParent.Object.AllInChildren<AgentListCell>(inactiveToo: true);

    public void Setup(IReadOnlyList<Agent> agents) => cellParent.ShowCells(agents, AgentListCell.Template, (cell, agent) =>
    {
        cell.agentPanel = owner;
        cell.Setup(agent);
    });
}
