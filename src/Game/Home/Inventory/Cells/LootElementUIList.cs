namespace Game;

/// <summary>Shows a cell for each loot element, the rarest last.</summary>
public sealed class LootElementUIList : Component
{
    public Rect cellParent = null!;

    public event Action<LootElementUICell>? OnCellClick;

    public void Setup(IEnumerable<LootElement> loot, bool showAmounts) =>
        cellParent.ShowCells([.. loot.OrderBy(GetRarity)], LootElementUICell.Template, (cell, element) =>
        {
            // When the last one of its kind is clicked, it leaves the list, and the next kind slides under the pointer.
            cell.button.PauseAfterPress = element.Equals(cell.GetLootElement(), compareAmounts: false) ? 0 : DoublePress.Seconds;
            cell.Setup(element, interactable: true);
            cell.SetAmountShown(showAmounts);
            cell.HideNew();
            cell.OnClick -= TellClick;
            cell.OnClick += TellClick;
        });

    void TellClick(LootElementUICell cell) => OnCellClick?.Invoke(cell);

    static Rarity GetRarity(LootElement loot) =>
        (Rarity)Math.Max((int)loot.rarity, Math.Max((int)(loot.gear?.rarity ?? 0), (int)(loot.weapon?.rarity ?? 0)));
}
