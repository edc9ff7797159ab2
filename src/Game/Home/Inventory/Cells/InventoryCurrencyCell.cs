/*
 * Puts a UICurrencyElement and a name label into a bag cell. Setup stores the element and calls
 * the inherited Redraw, which builds both parts on the first visible draw and then calls Draw.
 * While the cell is out of sight only Element changes, and the drawing waits until IsSeen becomes
 * true.
 */
namespace Game;

/// <summary>A cell of the bag that shows a material, weapon parts or agent cards.</summary>
public sealed class InventoryCurrencyCell : InventoryCell
{
    const float IconScale = 0.7f, NameHeight = 92, NameSides = 8;

    UICurrencyElement currencyElement = null!;
    Label name = null!;

    public static readonly Template<InventoryCurrencyCell> Template = Recipe.Of<InventoryCurrencyCell>((cell, root) => cell.Build(root));

    public LootElement Element { get; private set; }

    public void Setup(LootElement element)
    {
        Element = element;
        Redraw();
    }

    public override void OnCellButton() => PopupCurrencyInfo.OpenFor(Element);

    protected override void BuildVisual(Rect visual)
    {
        currencyElement = visual.Part(UICurrencyElement.Template);
        currencyElement.icon.Object.LocalScale = new(IconScale);
        name = visual.Label(TextLook.Small with { Size = 40, Wraps = true });
        name.Get<ContentFit>()!.IsEnabled = false;
        name.Rect.Sized(0, NameHeight).Pin(Align.Top, 0, 8).Wide(NameSides);
    }

    protected override void Draw()
    {
        currencyElement.Setup(Element);
        // UICurrencyElement.Setup moves the icon up by 280 × 0.08 = 22.4 units when it shows the
        // amount. This centres the icon again, so it has to come after that call.
        currencyElement.icon.Rect.AnchoredPosition = default;
        name.Text = Element.type switch
        {
            LootType.WEAPON_SCRAP => GameUtils.GetStringForCategory(Element.scrapType),
            LootType.WEAPON_PARTS => GameUtils.GetRarityName(Element.wpIdentifier.rarity),
            LootType.AGENT_CARDS => GameUtils.GetRarityName(Element.rarity),
            _ => Element.GetTitle(),
        };
    }
}
