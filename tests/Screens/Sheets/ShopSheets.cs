/*
 * Stages the shop and the popups that belong to it, and supplies the saves and the shop visit that
 * the pack sheets use as well. Visit waits for the server clock, enters the shop view and hands it
 * to a callback after one second. ScrollTo brings a single offer into sight. The popups about
 * missing money do without the visit, because they open over the menu or a level.
 */
namespace Screens;

sealed class MenuViewShopSheet : Sheet<MenuViewShop>
{
    /// <summary>The saves of a player after the first area.</summary>
    internal static IReadOnlyDictionary<string, string> Player(
        int level = 7, string wallet = """{"cash":12480,"gems":1540,"weaponChestTokens":40}""") =>
        new Dictionary<string, string>
        {
            [Account.KEY] = $$"""{"level":{{level}},"xp":620}""",
            [XpChangedReactor.KEY] = $$"""{"level":{{level}},"xp":620,"lastLevelUpClaimed":{{level}}}""",
            ["WORLD_CONTROLLER_DATA_KEY"] = """{"progress":[{"area":2,"level":12}]}""", ["CURRENCIES_STORAGE"] = wallet,
            [TutorialFlow.KEY] = """{"step":"UPGRADE_COMPLETE"}""", ["POPUPS_SHOWN_DATA_STORE"] = $$"""{"{{UpgradeTutorialPopup.Claimed}}":1}""",
        };

    /// <summary>
    /// The delays count from the start of the state and include the second that Visit waits. At
    /// 2.4, a callback has less than 1.4 seconds to take effect.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("a newcomer", static () => Visit(), after: 2.4f)
            with { Saved = Player(3, """{"cash":1340,"gems":85,"weaponChestTokens":5}"""), Shapes = Shape.All },
        State.InMenu("cash", static () => Visit(static shop => shop.ScrollToCash()), after: 3) with { Saved = Player(), Shapes = [Shape.Wide] },
        State.InMenu("gems", static () => Visit(static shop => shop.ScrollToGems()), after: 3) with { Saved = Player(), Shapes = [Shape.Upright] },
        State.InMenu("a free chest", static () => Visit(static shop => ScrollTo(shop, shop.chestOffers)), after: 2.4f)
            with { Saved = Player(5, """{"cash":1340,"gems":85,"weaponChestTokens":112}"""), Shapes = Shape.All },
    ];

    internal static async void Visit(Action<MenuViewShop>? then = null)
    {
        await Wait.Until(static () => ServerClock.IsSynchronised);
        var menu = Director.GetPanel<MenuViewer>()!;
        // The view is entered without animation, so the second below is spent on the shop settling
        // and not on a transition.
        menu.EnterView<MenuViewShop>(animated: false);
        await Wait.RealSeconds(1);
        then?.Invoke(menu.GetView<MenuViewShop>()!);
    }

    internal static void ScrollTo(MenuViewShop shop, ShopOffer offer)
    {
        // The content is laid out again first, because the positions and heights below are read
        // from it.
        shop.scroll.Content.Rebuild();
        var content = shop.scroll.Content;
        // This is the distance from the top of the content down to the top of the offer, less 60
        // units that stay free above it. The offer's local position must be measured in the
        // content's space.
        var below = content.Max.Y - (offer.Object.LocalPosition.Y + offer.Rect.Max.Y) - 60;
        // A position of 1 is the top and 0 the bottom. With content 3000 high, a view of 1000 and
        // an offer 1060 below the top, `below` is 1000 and the position 1 - 1000 / 2000 = 0.5. The
        // content must be taller than the view, or the divisor is not positive.
        shop.scroll.VerticalPosition = 1 - below / (content.Height - shop.scroll.View.Height);
    }
}

sealed class ShopChestInfoPopupSheet : Sheet<ShopChestInfoPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("weapons", static () => Open(ChestQuality.SHOP_WEAPONS), after: 2.5f)
        with { Saved = MenuViewShopSheet.Player(), Shapes = Shape.All },
        State.InMenu("materials", static () => Open(ChestQuality.SHOP_UPGRADE), after: 2.5f)
        with { Saved = MenuViewShopSheet.Player(), Shapes = Shape.All },
        State.InMenu("enough tokens, and the featured weapon has been won", static () => Open(ChestQuality.SHOP_WEAPONS, isWon: true), after: 2.5f)
            with { Saved = MenuViewShopSheet.Player(5, """{"cash":1340,"gems":85,"weaponChestTokens":112}""") },
        State.InMenu("a chest of a pack", static () => ShopChestInfoPopup.OpenNoPurchase(ChestQuality.SHOP_UPGRADE), after: 2)
        with { Saved = MenuViewShopSheet.Player() },
    ];

    static void Open(ChestQuality chest, bool isWon = false) => MenuViewShopSheet.Visit(_ =>
    {
        // The result is not used. The call comes before the flag is written, so nothing it does to
        // the shop data can overwrite `isWon`.
        ShopController.GetWeaponChestFeaturedWeapon();
        ShopController.GetData().weapon_chest_featured_weapon_won = isWon;
        ShopChestInfoPopup.Open(new() { id = chest, price = 200 });
    });
}

sealed class DailyPurchasePopupSheet : Sheet<DailyPurchasePopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("cash", static () => MenuViewShopSheet.Visit(static shop => shop.cashOffers.OnClickPurchase(1)), after: 2.5f)
            with { Saved = MenuViewShopSheet.Player(), Shapes = Shape.All },
    ];
}

sealed class GotoShopPopupSheet : Sheet<GotoShopPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("gems", static () => Lack(PriceCurrency.GEMS)) with { Saved = MenuViewShopSheet.Player(), Shapes = Shape.All },
        State.InMenu("cash", static () => Lack(PriceCurrency.CASH)) with { Saved = MenuViewShopSheet.Player() },
    ];

    static async void Lack(PriceCurrency money)
    {
        // The popup is held back until the clock is synchronised, as in Visit, but the shop is not
        // entered.
        await Wait.Until(static () => ServerClock.IsSynchronised);
        GotoShopPopup.Refuse(Director, money);
    }
}

sealed class PurchasePopupSheet : Sheet<PurchasePopup>
{
    /// <summary>
    /// Neither state sets its own saves, so the popup meets the default wallet.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("in a level", static () => PurchasePopup.Open(PriceCurrency.GEMS, 300)) with { Shapes = Shape.All },
        State.InMenu("cash", static () => PurchasePopup.Open(PriceCurrency.CASH, 2000)),
    ];
}
