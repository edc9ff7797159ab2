/*
 * Shows one cell for each monthly pile, with its price in gems and the number of purchases left.
 * The template creates the cells and count labels in the order of the piles, and Setup later fills
 * them by the same index. A click opens the offer's popup, which receives Recheck as its callback,
 * and the end of the timer calls Recheck too.
 */
namespace Game;

/// <summary>Sells materials and tools for gems. The player can buy only a few packs a month.</summary>
public sealed class ShopMonthlyOffers : ShopOffer
{
    const float Height = 560, PictureSize = 250;
    const int LeastAmountInBucket = 5;

    /// <summary>
    /// The position here links a pile to its cell, its count label and the index passed to
    /// OnClickPile. Each type needs a row in Packs, since Setup uses the result of Packs.Of without
    /// a check.
    /// </summary>
    static readonly (MonthlyOfferId Id, LimitedOfferPopup.OfferType Type)[] piles =
    [
        (MonthlyOfferId.PILE_OF_MATERIALS, LimitedOfferPopup.OfferType.PILE_OF_MATERIALS),
        (MonthlyOfferId.PILE_OF_TOOLS, LimitedOfferPopup.OfferType.PILE_OF_TOOLS),
    ];

    public TimeLeft timerReset = null!;
    public List<ShopOfferCell> cells = [];

    readonly List<Label> left = [];

    public static readonly Template<ShopMonthlyOffers> Template = Section<ShopMonthlyOffers>("this_month", Height, static (offers, panel) =>
    {
        offers.timerReset = panel.TimeLeft();
        offers.timerReset.Rect.Pin(Align.TopRight, TitleInset).Loose().Pivot = new(1, 0.5f);
        offers.timerReset.OnTimeUp += offers.Recheck;
        var row = CellRow(panel);
        for (var i = 0; i < piles.Length; i++)
        {
            var cell = row.Part(ShopOfferCell.Template);
            cell.button.Calls(offers.OnClickPile, i);
            offers.cells.Add(cell);
            var count = cell.goods.Rect.Label(TextLook.Number with { Size = 52 });
            count.Rect.Pin(Align.TopLeft, 20, 16);
            offers.left.Add(count);
        }
    });

    public override void Setup(MenuViewShop view)
    {
        base.Setup(view);
        Object.Active = ShopController.IsMonthlyOffersAvailable();
        if (!Object.Active) return;
        timerReset.Show(ShopController.GetMonthlyOfferSecondsRemaining());
        for (var i = 0; i < piles.Length; i++)
        {
            var (id, type) = piles[i];
            var (good, count) = (Packs.Of(type)!.Goods()[0].Loot, ShopController.GetMonthlyOffersLeft(id));
            // With purchases left, an amount of 4 shows the plain icon and a 4, while 5 shows the
            // bucket and a 5. An amount of 1, or a pile with no purchases left, passes 0 as the
            // number.
            cells[i].goods.ShowPile(good.amount < LeastAmountInBucket ? Icon.Of(good) : TripleOfferColumn.PictureOf(TripleOfferSize.Medium, good),
                PictureSize, GoodsLook.Of(good.type)!, good.amount > 1 && count > 0 ? good.amount : 0);
            cells[i].price.Show(PriceCurrency.GEMS, ShopController.GetMonthlyOffersPrice(id));
            cells[i].yours.Text = LocalizedUIText.GetString("all_gone");
            cells[i].goods.signs.Object.Active = false;
            cells[i].SetState(isPresent: false, isTaken: count == 0);
            left[i].Object.Active = count > 0;
            left[i].Text = LocalizedUIText.GetString("left_n", count);
        }
    }

    public void OnClickPile(int index) => LimitedOfferPopup.Open(piles[index].Type, Recheck);
}
