/*
 * Lays out rewards in rows of cells and can make them pop up one after another. Setup rebuilds the
 * rows and refills cells in display order, and Animate walks that list, so it affects only what
 * the last Setup created. Changes to cellScale and elementsPerRow take effect at the next Setup.
 */
namespace Game;

/// <summary>A bundle of rewards in rows, money first. A tap on a cell explains its reward.</summary>
public sealed class LootListLayoutRows : Component
{
    const float SpringSeconds = 0.55f, CellsApart = 0.05f;

    public Rect elementParent = null!;

    public float cellScale = 1;
    public int elementsPerRow = 4;

    readonly List<LootElementUICell> cells = [];

    public void Setup(LootList? list, Func<IEnumerable<LootElement>, IEnumerable<LootElement>>? order = null)
    {
        elementParent.Object.DestroyChildrenImmediate();
        cells.Clear();
        // Ten rewards at four per row give rows of 4, 4 and 2. A null list gives no rows, and
        // Chunk throws if elementsPerRow is below 1.
        foreach (var rewards in (order ?? SortLoot)(list?.loot ?? []).Chunk(elementsPerRow))
        {
            var row = elementParent.Row(Theme.CellGap);
            foreach (var reward in rewards) cells.Add(AddCell(row, reward));
            row.Object.Wake();
        }
    }

    public void Animate(float delay)
    {
        for (var i = 0; i < cells.Count; i++)
        {
            var cell = cells[i].Object;
            Tween.Kill(cell);
            cell.LocalScale = default;
            // With a delay of 0.2, the cells start at 0.2, 0.25, 0.3 seconds and so on.
            cell.ScaleTo(1, SpringSeconds).After(delay + i * CellsApart).With(Theme.Spring)
                .AtStart(static () => SceneReferences.MenuSounds.trippleOfferCellAppear?.Play());
        }
    }

    public static IEnumerable<LootElement> SortLoot(IEnumerable<LootElement> rewards) => rewards.OrderByDescending(GetSortValue);

    /// <summary>
    /// Rewards of an unknown kind count as 0. The sort is stable, so equal values keep their given
    /// order.
    /// </summary>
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
