namespace Game;

public sealed partial class MenuViewShop
{
    // Distances from the top of the canvas.
    const float ListTop = 176, FirstPanel = 776;

    const float PanelGap = 58, AboveSection = 60;

    public PageList scroll;
    public ShopDailyOffers dailyOffers;
    public PurseLine purse;
    public ShopPackOffers packOffers;
    public ShopChestOffers chestOffers;
    public ShopMonthlyOffers monthlyOffers;
    public ShopCashOffers cashOffers;
    public ShopGemOffers gemOffers;
    public ShopVipOffer vipOffer;

    public List<ShopOffer> offers = [];

    public static readonly Template<MenuViewShop> Template = Recipe.Of<MenuViewShop>((shop, root) =>
    {
        var list = shop.AddList(root.Child("List"));
        // This gap above the panels shows the shop's background: a baker's stall.
        list.Space(FirstPanel - ListTop - PanelGap);
        shop.offers =
        [
            shop.dailyOffers = list.Part(ShopDailyOffers.Template),
            shop.packOffers = list.Part(ShopPackOffers.Template),
            shop.chestOffers = list.Part(ShopChestOffers.Template),
            shop.monthlyOffers = list.Part(ShopMonthlyOffers.Template),
            shop.cashOffers = list.Part(ShopCashOffers.Template),
            shop.gemOffers = list.Part(ShopGemOffers.Template),
            shop.vipOffer = list.Part(ShopVipOffer.Template),
        ];
        shop.purse = PurseLine.AddTo(list, TextLook.Number with { Size = 54 });
        shop.purse.Object.SiblingIndex = shop.packOffers.Object.SiblingIndex;
        // This empty element adds a gap below the last panel. Otherwise the selected tile of the menu would cover the panel's bottom.
        list.Space(1);
    });

    /// <summary>Adds the list of offers. It is as wide as the window, so that the player can also scroll beside the panels.</summary>
    Rect AddList(Rect place)
    {
        place.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        place.Object.Add<Mask>();
        scroll = place.Object.Add<PageList>();
        var list = scroll.Content = place.Column(PanelGap).Filled();
        list.Pivot = new(0.5f, 1);
        list.AnchorMin = new(0, 1);
        list.AnchorMax = new(1, 1);
        list.SizeDelta = Vector2.Zero;
        place.Fit(0, Widen, Widen);
        return list;

        void Widen(Rect whole)
        {
            var beside = (Screen.WindowSize.X - Screen.Width) / 2;
            whole.Stretch(-beside, -beside, ListTop, MenuTileLayout.Height);
            list.Padded(beside + Theme.WindowMargin, 0);
        }
    }
}
