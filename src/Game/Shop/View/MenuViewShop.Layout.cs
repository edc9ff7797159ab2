/*
 * Lays out the shop page as one scrolling list of sections, with empty space above the first. Each
 * section is kept both in its own field and in the offers list, so code can reach one by name or
 * go through them in page order.
 */
namespace Game;

public sealed partial class MenuViewShop
{
    // From the top of the canvas
    const float ListTop = 176, FirstPanel = 776;

    /// <summary>
    /// The list also puts PanelGap after the empty space at its top. That space is therefore 776 -
    /// 176 - 58 = 542 high, and the first panel starts 776 below the canvas top.
    /// </summary>
    const float PanelGap = 58, AboveSection = 60;

    public ScrollView scroll;
    public ShopDailyOffers dailyOffers;
    public ShopPackOffers packOffers;
    public ShopChestOffers chestOffers;
    public ShopMonthlyOffers monthlyOffers;
    public ShopCashOffers cashOffers;
    public ShopGemOffers gemOffers;

    /// <summary>All that is in the list, from the top.</summary>
    public List<ShopOffer> offers = [];

    public static readonly Template<MenuViewShop> Template = Recipe.Of<MenuViewShop>((shop, root) =>
    {
        shop.scroll = root.ScrollList(PanelGap);
        shop.scroll.Rect.Stretch(top: ListTop, bottom: MenuTileLayout.Height);
        var list = shop.scroll.Content.Padded(Theme.WindowMargin, 0).Filled();
        // Here one sees the stall.
        list.Space(FirstPanel - ListTop - PanelGap);
        // The order of these calls is the order on the page, so moving an entry moves its section.
        shop.offers =
        [
            shop.dailyOffers = list.Part(ShopDailyOffers.Template),
            shop.packOffers = list.Part(ShopPackOffers.Template),
            shop.chestOffers = list.Part(ShopChestOffers.Template),
            shop.monthlyOffers = list.Part(ShopMonthlyOffers.Template),
            shop.cashOffers = list.Part(ShopCashOffers.Template),
            shop.gemOffers = list.Part(ShopGemOffers.Template),
        ];
        // The chosen tile stands above its bar.
        list.Space(1);
    });
}
