/*
 * Shows a row of cells that sell gems through the store. Cells, ProductIds.GemOffers and the
 * amounts from ShopController belong together by index. Setup fills in amounts and bonus marks,
 * while InitPrice writes the store's prices, and a click hands the product to MoneyPurchase.
 */
namespace Game;

/// <summary>Sells gems for real money. The first purchase of each size gives double gems.</summary>
public sealed class ShopGemOffers : ShopOffer
{
    const float Height = 580, SmallestPile = 274, PilesGrow = 34;

    public Rect bonusInfoField = null!;
    public List<ShopOfferCell> cells = [];

    public static readonly Template<ShopGemOffers> Template = Section<ShopGemOffers>("gems", Height, static (offers, panel) =>
    {
        var row = CellRow(panel);
        for (var i = 0; i < ProductIds.GemOffers.Length; i++)
        {
            offers.cells.Add(row.Part(ShopOfferCell.Template));
            offers.cells[i].button.Calls(offers.OnClickPurchase, i);
        }
        // The note comes last, so that the high pile of gems stands behind it.
        var note = panel.Pill(TextLook.Small with { Size = 52 }, ButtonLook.Close);
        note.Text = LocalizedUIText.GetString("first_time_double");
        offers.bonusInfoField = note.Rect.Parent!.Pin(Align.TopRight, TitleInset).Loose();
        // With the pivot at half height, the note is centred vertically on the point where it is
        // pinned.
        offers.bonusInfoField.Pivot = new(1, 0.5f);
    });

    public override void Setup(MenuViewShop view)
    {
        base.Setup(view);
        var amounts = ShopController.GetGemPurchases();
        for (var i = 0; i < cells.Count; i++)
        {
            cells[i].Object.Active = i < amounts.Length;
            if (i >= amounts.Length) continue;
            var isDoubled = ShopController.IsGemsPackFirstPurchaseBonusEnabled(ProductIds.GemOffers[i]);
            cells[i].goods.ShowPile(Icon.Of($"GemPile_{i + 1}"), SmallestPile + i * PilesGrow, GoodsLook.Gems, amounts[i], isDoubled);
        }
        // Looks only at products that have an amount, so a hidden cell can't make the note appear.
        bonusInfoField.Object.Active = ProductIds.GemOffers.Take(amounts.Length).Any(ShopController.IsGemsPackFirstPurchaseBonusEnabled);
        InitPrice();
    }

    /// <summary>
    /// Runs at the end of Setup, and again when the purchaser is initialised, since the prices may
    /// not be known before.
    /// </summary>
    protected override void InitPrice()
    {
        for (var i = 0; i < cells.Count; i++) cells[i].price.ShowStorePrice(ProductIds.GemOffers[i]);
    }

    /// <summary>
    /// Recheck runs Setup again, which reads anew whether the bonus still applies.
    /// </summary>
    public void OnClickPurchase(int index) => MoneyPurchase.Buy(ProductIds.GemOffers[index], PriceCurrency.GEMS, cells[index].Rect, Recheck);

    public void NodCells() => Nod(cells);
}
