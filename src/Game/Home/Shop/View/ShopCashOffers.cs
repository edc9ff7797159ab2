/*
 * Shows a row of cells that each sell an amount of cash for gems. Cells, gemPrices, names and the
 * amounts from ShopController belong together by index. A click opens a popup for the purchase,
 * and Buy, passed to it as a callback, makes the exchange.
 */
namespace Game;

/// <summary>Sells cash for gems.</summary>
public sealed class ShopCashOffers : ShopOffer
{
    const float Height = 516, SmallestPile = 250, PilesGrow = 34;

    const string Source = "shop cash offer";

    /// <summary>
    /// The number of prices decides how many cells are built. Each price needs a name at the same
    /// index.
    /// </summary>
    static readonly int[] gemPrices = [70, 300, 1400, 5000];

    static readonly string[] names = ["bundle_of_cash", "stack_of_cash", "heap_of_cash", "suitcase_of_cash"];

    public List<ShopOfferCell> cells = [];

    public static readonly Template<ShopCashOffers> Template = Section<ShopCashOffers>("cash", Height, static (offers, panel) =>
    {
        var row = CellRow(panel);
        for (var i = 0; i < gemPrices.Length; i++)
        {
            offers.cells.Add(row.Part(ShopOfferCell.Template));
            offers.cells[i].button.Calls(offers.OnClickPurchase, i);
        }
    });

    /// <summary>
    /// Picks the picture by how many of the sold amounts are smaller. If 100, 500, 2000 and 8000
    /// were sold, 600 would give pile 3, and 9000 would count four but be held at pile 4. ShopGoods
    /// uses this for cash loot too.
    /// </summary>
    public static Icon PileOf(int cash)
    {
        var smaller = ShopController.GetCashPurchases().Count(amount => amount < cash);
        return Icon.Of($"CashPile_{Math.Clamp(smaller, 0, gemPrices.Length - 1) + 1}");
    }

    public override void Setup(MenuViewShop view)
    {
        base.Setup(view);
        var amounts = ShopController.GetCashPurchases();
        for (var i = 0; i < cells.Count; i++)
        {
            // Cells without an amount are hidden, so fewer than four amounts are allowed.
            cells[i].Object.Active = i < amounts.Length;
            if (i >= amounts.Length) continue;
            // The piles grow with the index: 250, 284, 318 and 352.
            cells[i].goods.ShowPile(PileOf(amounts[i]), SmallestPile + i * PilesGrow, GoodsLook.Cash, amounts[i]);
            cells[i].price.Show(PriceCurrency.GEMS, gemPrices[i]);
        }
    }

    public void OnClickPurchase(int index)
    {
        // Read once and handed on to Buy, so the player pays and gets what the popup was opened
        // with.
        var (price, amount) = (gemPrices[index], ShopController.GetCashPurchases()[index]);
        Marrowind.SendEvent("shop_cash_purchase_for_gems", $"price:{price} - cash_amount:{amount}");
        DailyPurchasePopup.Open(new()
        {
            type = DailyOfferType.CURRENCY, priceType = PriceCurrency.GEMS, price = price, currencies = new() { cash = amount },
        }, LocalizedUIText.GetString(names[index]), () => Buy(index, price, amount));
    }

    /// <summary>Takes the gems and gives the cash. Both happen in one frame, so that they are saved together.</summary>
    void Buy(int index, int price, int amount)
    {
        FlyingUIElement.SpawnRectTransform(FlyingKind.CASH, amount, cells[index].Rect);
        LootElement.Remove(new() { type = LootType.GEMS, amount = price, source = Source });
        LootElement.Claim(new() { type = LootType.CASH, amount = amount, source = Source });
        CloudController.SetDirtyOffline(true);
        SceneReferences.MenuSounds.buy2?.Play();
    }

    public void NodCells() => Nod(cells);
}
