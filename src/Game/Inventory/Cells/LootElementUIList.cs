/*
 * Shows rewards as cells in the order of their rarity and hands a tap on a cell on to whoever
 * listens; each Setup drops the old cells and builds new ones.
 */
namespace Game;

/// <summary>Rewards side by side, the rarest last.</summary>
public sealed class LootElementUIList : Component
{
    /// <summary>A row, a column or a grid.</summary>
    public Rect cellParent = null!;

    readonly List<LootElementUICell> cells = [];

    public event Action<LootElementUICell>? OnCellClick;

    public void Setup(IEnumerable<LootElement> loot, bool showAmounts)
    {
        cellParent.Object.DestroyChildrenImmediate();
        cells.Clear();
        foreach (var element in loot.OrderBy(GetRarity))
        {
            var cell = LootElementUICell.Template.Create(cellParent.Object);
            cell.Setup(element, interactable: true);
            cell.SetAmountShown(showAmounts);
            cell.OnClick += clicked => OnCellClick?.Invoke(clicked);
            cells.Add(cell);
        }
    }

    /// <summary>
    /// The highest of the three counts, and missing gear or a missing weapon counts as 0: an
    /// element of rarity 1 that holds a weapon of rarity 3 sorts as 3.
    /// </summary>
    static Rarity GetRarity(LootElement loot) =>
        (Rarity)Math.Max((int)loot.rarity, Math.Max((int)(loot.gear?.rarity ?? 0), (int)(loot.weapon?.rarity ?? 0)));
}
