namespace Game;

/// <summary>A bundle of rewards in rows, money first; the cells spring in one after the other, and explain their reward when tapped.</summary>
public sealed class LootListLayoutRows : Component
{
    const float SpringSeconds = 0.55f, CellsApart = 0.05f;

    /// <summary>A column that holds the rows.</summary>
    public Rect elementParent = null!;

    public float cellScale = 1;
    public int elementsPerRow = 4;

    readonly List<LootElementUICell> cells = [];

    /// <param name="list">the rewards; null for none</param>
    /// <param name="order">how the rewards are sorted; by their kind if null</param>
    public void Setup(LootList? list, Func<IEnumerable<LootElement>, IEnumerable<LootElement>>? order = null)
    {
        elementParent.Object.DestroyChildrenImmediate();
        cells.Clear();
        foreach (var rewards in (order ?? SortLoot)(list?.loot ?? []).Chunk(elementsPerRow))
        {
            var row = elementParent.Row(Theme.CellGap);
            foreach (var reward in rewards) cells.Add(AddCell(row, reward));
            row.Object.Wake();
        }
    }

    /// <param name="delay">seconds until the first cell comes</param>
    public void Animate(float delay)
    {
        for (var i = 0; i < cells.Count; i++)
        {
            var cell = cells[i].Object;
            Tween.Kill(cell);
            cell.LocalScale = default;
            cell.ScaleTo(1, SpringSeconds).After(delay + i * CellsApart).With(Theme.Spring)
                .AtStart(static () => SceneReferences.MenuSounds.trippleOfferCellAppear?.Play());
        }
    }

    /// <summary>Sorts rewards by their worth, the highest first. Rewards of equal worth keep their order.</summary>
    public static IEnumerable<LootElement> SortLoot(IEnumerable<LootElement> rewards) => rewards.OrderByDescending(GetSortValue);

    static int GetSortValue(LootElement reward) => LootKind.Of(reward.type)?.Worth(reward).InList ?? 0;

    LootElementUICell AddCell(Rect row, LootElement reward)
    {
        var cell = row.Part(LootElementUICell.Template);
        cell.Setup(reward, interactable: true);
        cell.SetCellOwnerScale(cellScale);
        cell.SetAmountShown(reward.amount > 1);
        cell.OnClick += static tapped => PopupCurrencyInfo.OpenFor(tapped.GetLootElement());
        return cell;
    }
}
