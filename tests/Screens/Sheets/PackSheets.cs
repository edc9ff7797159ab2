/*
 * Stages the limited offers, the shop's pack rows, the triple offer and the menu's small pack
 * layout as named states with prepared saves. The shop states go through MenuViewShopSheet.Visit,
 * which waits for the server clock and enters the shop before the state's own steps run. Those
 * steps change the offers first and open or refresh the view afterwards, so that the view is built
 * from the changed data. MiniOfferLayoutSheet takes another path: it edits the offers and then
 * loads the menu scene again.
 */
using static Game.LimitedOfferPopup;

namespace Screens;

sealed class LimitedOfferPopupSheet : Sheet<LimitedOfferPopup>
{
    public override IReadOnlyList<State> States =>
    [
        Of(OfferType.STARTER_PACK, Shape.All),
        Of(OfferType.STARTER_PACK, [Shape.Wide], after: 0.9f) with { Name = "while it opens" },
        Of(OfferType.LMG_PACK), Of(OfferType.RAID_TICKET_PACK), Of(OfferType.MATERIALS_MEGA_BUNDLE), Of(OfferType.CHEST_PACK),
        Of(OfferType.TOOLS_PACK),
        Of(OfferType.RESOURCE_PACK_3), Of(OfferType.SCRAP_PACK_1), Of(OfferType.PILE_OF_TOOLS),
        Of(OfferType.LIMITBREAK_PACK, Shape.All, then: static pack => pack.OnCellClicked(pack.goods.Object.AllInChildren<PackCell>()[1])),
        Of(OfferType.AGENTS_SHARDS_PACK),
    ];

    /// <summary>
    /// The delay passed on is one second longer than `after`, because Visit spends a second in the
    /// shop before the popup opens. With `after` at 0.9 the state is given 1.9 seconds, so it
    /// catches the popup about 0.9 seconds into its opening. An action in `then` runs a second
    /// after the opening, so `after` must be above 1 for its result to show.
    /// </summary>
    static State Of(OfferType type, IReadOnlyList<Shape>? shapes = null, float after = 2.6f, Action<LimitedOfferPack>? then = null) =>
        State.InMenu($"{type}", () => MenuViewShopSheet.Visit(async _ =>
        {
            // The type must have a pack, but the pack may lack an offer, in which case nothing is
            // activated. An offer that is already available is left as it is.
            if (Packs.Of(type)!.Offer?.Invoke() is { } offer && !offer.IsAvailable()) offer.Activate();
            Open(type);
            await Wait.RealSeconds(1);
            then?.Invoke(Director.GetPopup<LimitedOfferPopup>()!.popupOwner.Object.AllInChildren<LimitedOfferPack>()[0]);
        }), after + 1) with { Saved = MenuViewShopSheet.Player(), Shapes = shapes ?? [Shape.Wide] };
}

sealed class ShopPackOffersSheet : Sheet<ShopPackOffers>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("packs for a new player", static () => Show(), after: 3) with { Saved = MenuViewShopSheet.Player(), Shapes = Shape.All },
        State.InMenu("all packs", static () => Show(static () =>
        {
            // Types without a pack or without an offer are skipped, so the whole enum can be
            // walked.
            foreach (var type in Enum.GetValues<OfferType>()) Packs.Of(type)?.Offer?.Invoke().Activate();
            ShopController.GetData().purchased_upgradePack_tier = 4;
        }), after: 3) with { Saved = MenuViewShopSheet.Player(), Shapes = Shape.All },
        State.InMenu("the monthly offers", static () => Show(static () =>
        {
            for (var i = 0; i < 9; i++) ShopController.PurchaseMonthlyOffer(MonthlyOfferId.PILE_OF_TOOLS);
        }, static shop => shop.monthlyOffers), after: 3) with { Saved = MenuViewShopSheet.Player() },
    ];

    static void Show(Action? change = null, Func<MenuViewShop, ShopOffer>? which = null) => MenuViewShopSheet.Visit(shop =>
    {
        // The change has to come before both rechecks, which bring the rows up to date with it.
        // Scrolling comes last because it measures the rows. Without `which`, the pack row is the
        // target.
        change?.Invoke();
        shop.packOffers.Recheck();
        shop.monthlyOffers.Recheck();
        MenuViewShopSheet.ScrollTo(shop, which?.Invoke(shop) ?? shop.packOffers);
    });
}

sealed class TripleOfferSheet : Sheet
{
    /// <summary>
    /// The first two states open the offer itself, and the third puts the claim popup up from
    /// inside `change`.
    /// </summary>
    public override Type Shows => typeof(TripleOfferClaimPopup);

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("three sizes", static () => Show(static _ => { }), after: 3) with { Saved = MenuViewShopSheet.Player(), Shapes = Shape.All },
        State.InMenu("one size is sold out", static () => Show(static offer => offer.largePurchases = 0), after: 3)
        with { Saved = MenuViewShopSheet.Player() },
        State.InMenu("after the purchase",
            static () => Show(static offer => TripleOfferClaimPopup.Open(offer.GetRewards(TripleOfferSize.Large)!, TripleOfferSize.Large)), after: 4)
            with { Saved = MenuViewShopSheet.Player() },
    ];

    /// <summary>
    /// The change runs on the activated offer and before the popup opens, so a size with its
    /// purchases set to 0 is already sold out when the popup reads it.
    /// </summary>
    static void Show(Action<OfferDataTripleOffer> change) => MenuViewShopSheet.Visit(_ =>
    {
        var offer = ShopController.GetTripleOfferData();
        offer.currentOfferIndex = 1;
        offer.Activate();
        change(offer);
        Open(OfferType.TRIPLE_OFFER_PACK);
    });
}

sealed class MiniOfferLayoutSheet : Sheet<MiniOfferLayout>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("packs for a new player", static () => Come([]), after: 3) with { Saved = Newcomer, Shapes = Shape.All },
        State.InMenu("all packs", static () => Come(Enum.GetValues<OfferType>()), after: 3) with { Saved = Visitor, Shapes = Shape.All },
        State.InMenu("a pack opens by itself", static () => Come([], seen: false), after: 4) with { Saved = Newcomer },
    ];

    /// <summary>The saves of a player at level 12 after a visit to the shop.</summary>
    static Dictionary<string, string> Visitor => new(MenuViewShopSheet.Player(level: 12)) { ["SHOP_STARTER_PACK_OFFER_SEEN_IN_VIEW"] = "1" };

    /// <summary>The saves of a new player whose first chest is open. Its lid is close to the packs.</summary>
    static Dictionary<string, string> Newcomer => new(Visitor)
    {
        ["WORLD_CONTROLLER_DATA_KEY"] = """{"progress":[{"area":1}]}""",
        [ChestController.KEY] =
            StoredJson.Write(new ChestController.Data { ownedChests = [new() { quality = ChestQuality.RED, seen = true, timeStarted = 1 }] }),
    };

    /// <summary>
    /// Loading the menu scene is the last step, so the new menu meets offers that are already
    /// activated and marked. With `seen` false, neither the marks nor the timestamp are written,
    /// which leaves a pack free to open by itself.
    /// </summary>
    static async void Come(OfferType[] there, bool seen = true)
    {
        await Wait.Until(static () => ServerClock.IsSynchronised);
        foreach (var type in there) Packs.Of(type)?.Offer?.Invoke().Activate();
        // This walks the whole enum and not just `there`, since the saves alone can make an offer
        // available. With an empty `there`, such offers still get their mark.
        foreach (var type in Enum.GetValues<OfferType>())
            if (seen && Packs.Of(type)?.Offer?.Invoke() is { } offer && offer.IsAvailable()) offer.SetSeen();
        if (seen) GameStorage.SetInt("PURCHASE_FORCED_POPUP_LAST_TIMESTAMP", Utils.GetTimestamp());
        Scenes.Load(GameUtils.MenuSceneName);
    }
}
