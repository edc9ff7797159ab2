namespace Game;

/// <summary>A cell of the bag that shows a material, weapon parts or agent cards.</summary>
public sealed class InventoryCurrencyCell : InventoryCell
{
    UICurrencyElement currencyElement = null!;

    public static readonly Template<InventoryCurrencyCell> Template = Recipe.Of<InventoryCurrencyCell>((cell, root) => cell.Build(root));

    public LootElement Element { get; private set; }

    public void Setup(LootElement element)
    {
        Element = element;
        Redraw();
    }

    public override void OnCellButton() => PopupCurrencyInfo.OpenFor(Element);

    protected override void BuildVisual(Rect visual) => currencyElement = visual.Part(UICurrencyElement.Template);

    protected override void Draw() => currencyElement.Setup(Element);
}
