namespace Game;

/// <summary>The things on the belt of the crafting machine. New things come last.</summary>
public sealed class WorkshopAddedCellList : Component
{
    public Rect cellParent = null!;

    readonly List<WorkshopAddedCell> cells = [];

    public event Action<WorkshopAddedCell>? OnCellClick;

    /// <param name="elements">each with its own <c>customIdentifier</c></param>
    public void TryUpdate(IReadOnlyList<LootElement> elements)
    {
        foreach (var cell in cells) cell.updated = false;
        foreach (var element in elements)
        {
            if (cells.Find(cell => cell.GetLootElement().customIdentifier == element.customIdentifier) is not { } known)
            {
                CreateCell(element);
                continue;
            }
            if (known.GetLootElement().amount != element.amount)
            {
                known.AnimUpdate();
                known.Setup(element);
            }
            known.updated = true;
        }
        foreach (var cell in cells)
            if (!cell.updated) cell.Object.Destroy();
        cells.RemoveAll(static cell => !cell.updated);
    }

    void CreateCell(LootElement element)
    {
        var cell = WorkshopAddedCell.Template.Create(cellParent.Object);
        cell.Setup(element);
        cell.OnClick += tapped => OnCellClick?.Invoke(tapped);
        cell.updated = true;
        cells.Add(cell);
        cell.AnimAppear();
    }
}
