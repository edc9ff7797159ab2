/*
 * Plays the pack popups through the menu: taps on buttons, seconds of play in between, then a look
 * at the wallet and the open popups. The constructor prepares a player who has left the tutorials
 * and the first area behind, loads the menu scene and waits until a view is shown and the server
 * clock is synchronised. From there a test can call ComeHome, where the game itself decides
 * whether a pack pops up, or Open, which asks for the popup of one pack. Card then finds the pack
 * shown in that popup.
 */
using static Game.LimitedOfferPopup;

namespace Game.Tests;

public sealed class PackTests : IDisposable
{
    const int Day = 86400;

    readonly GameProcess game = Quellmark.Start(seed: 1);

    public PackTests()
    {
        KnownAmounts.Use();
        InAppStore.Provider = new PlayMoneyStore { course = PlayMoneyStore.Course.Buys };
        // This state is set before the menu loads. The two counters are raised as if the tutorial
        // popups had been dealt with, since the tests count open popups and a further one would
        // disturb them.
        TutorialFlow.ForceMainComplete();
        PopupShowCounter.Increment(UpgradeTutorialPopup.Claimed);
        PopupShowCounter.Increment(ScrapTutorialPopup.Shown);
        WorldController.GetWorldProgress(WorldType.CITY).area = 1;
        ShopPackOffers.SetSeen();
        Scenes.Load(GameUtils.MenuSceneName);
        Assert.True(game.Until(static () => SceneReferences.UIDirector?.GetPanel<MenuViewer>()
            ?.GetCurrentView() != null && ServerClock.IsSynchronised));
        game.Run(1);
    }

    static UIDirector Director => SceneReferences.UIDirector!;

    static MenuViewStartGame Home => Director.GetPanel<MenuViewer>()!.GetView<MenuViewStartGame>()!;

    static LimitedOfferPopup Popup => Director.GetPopup<LimitedOfferPopup>()!;

    /// <summary>
    /// Looked up anew on every use, so it follows the popup that is open now. It throws if the
    /// popup holds no LimitedOfferPack.
    /// </summary>
    static LimitedOfferPack Card => Popup.popupOwner.Object.AllInChildren<LimitedOfferPack>()[0];

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The time passes before the menu is entered, so that the game judges its offers by the later
    /// clock; the second of play lets a popup open.
    /// </summary>
    void ComeHome(int secondsLater = 0)
    {
        game.PassTime(secondsLater);
        game.EnterMenu();
        game.Run(1);
    }

    void Open(OfferType type)
    {
        Packs.Of(type)!.Offer?.Invoke().Activate();
        LimitedOfferPopup.Open(type);
        game.Run(2);
    }

    [Fact]
    public void ThePopupOfEveryPackOpensAndCloses()
    {
        foreach (var type in Enum.GetValues<OfferType>().Where(static type => type != OfferType.UNSET))
        {
            Open(type);
            Assert.True(Popup.IsVisible, $"{type}");
            Popup.OnCloseButton();
            game.Run(1);
            Assert.False(Popup.IsVisible);
        }
        // UNSET bypasses the Open helper, which needs a pack for the type. Nothing may appear.
        LimitedOfferPopup.Open(OfferType.UNSET);
        Assert.Equal(0, Director.GetOpenPopupCount());
    }

    [Fact]
    public void TheStarterPackIsSoldOnlyOnce()
    {
        ComeHome();
        Assert.Equal(OfferType.STARTER_PACK, Card.Pack.Type);
        Popup.OnCloseButton();
        game.Run(1);
        ComeHome();
        Assert.Equal(0, Director.GetOpenPopupCount());
        game.Tap(Home.miniOffers.GetMiniOffer(OfferType.STARTER_PACK)!);
        game.Run(2);
        game.Tap(Card.buyButton);
        game.Run(2);
        Assert.Null(Home.miniOffers.GetMiniOffer(OfferType.STARTER_PACK));
        ComeHome(secondsLater: 30 * Day);
        Assert.Equal(0, Director.GetOpenPopupCount());
    }

    /// <summary>The player comes home from a run after each of these pauses. The tools pack costs more than a new player has.</summary>
    [Fact]
    public void HomecomingsOfferAffordablePacksHoursApart()
    {
        ShopController.StarterPack.SetPurchased();
        ShopController.ChestPack.Activate();
        // Counted in hours from the start, the popups come at 3, 5, 7 and 31. A gap of one hour is
        // too short and two can be enough, but at hour 10 nothing appears despite a gap of three:
        // three popups have been shown by then. With 5 crumbs the dearer tools pack is passed over
        // for the chest pack.
        foreach (var (hours, crumbs, expected) in ((int, int, OfferType?)[])
            [
                (3, 5, OfferType.CHEST_PACK), (1, 50, null), (1, 50, OfferType.TOOLS_PACK), (1, 50, null), (1, 50, OfferType.TOOLS_PACK),
                (3, 50, null), (21, 50, OfferType.TOOLS_PACK),
            ])
        {
            ShopController.ToolsPack.Activate();
            GameStorage.Save(new PlayMoneyStore.Data { crumbs = crumbs, lastCrumb = Utils.GetTimestamp() });
            ComeHome(secondsLater: hours * 3600);
            Assert.Equal(expected, Director.GetOpenPopupCount() > 0 ? Card.Pack.Type : null);
            Director.CloseAllPopups(withAnimation: false);
        }
        game.PassTime(2 * Day);
        ShopController.ToolsPack.Activate();
        // Enters the home page without a homecoming. Two days have passed and the tools pack is
        // active, yet no popup may open.
        Home.OnEntered();
        Assert.Equal(0, Director.GetOpenPopupCount());
    }

    [Fact]
    public void EveryTimedPackOnSaleHasAButtonOnTheHomePage()
    {
        var timed = Enum.GetValues<OfferType>()
            .Where(static type => Packs.Of(type)?.Offer != null && type is not (OfferType.LMG_PACK or OfferType.AGENTS_SHARDS_PACK)).ToArray();
        foreach (var type in timed) Packs.Of(type)!.Offer!().Activate();
        Home.miniOffers.CheckState();
        // Guards the check below, which would pass for an empty list as well.
        Assert.Equal(7, timed.Length);
        Assert.All(timed, static type => Assert.NotNull(Home.miniOffers.GetMiniOffer(type)));
    }

    [Fact]
    public void TheElitePassIsTheLastPackTileAndDisappearsWhenBought()
    {
        WorldController.GetWorldProgress(WorldType.CITY).completed = true;
        var menu = Director.GetPanel<MenuViewer>()!;
        menu.EnterView<MenuViewShop>(animated: false);
        game.Run(1);
        var tiles = menu.GetView<MenuViewShop>()!.packOffers.Object;
        var count = tiles.Children.Count(static tile => tile.Active);
        // Relies on the order of the tiles: the last active one must lead to PassPopup. After the
        // purchase exactly one active tile fewer may remain.
        tiles.Children.Last(static tile => tile.Active).Get<PackTile>()!.OnClick();
        game.Run(1);
        game.Tap(Director.GetPopup<PassPopup>()!.purchaseButton);
        game.Run(2);
        Assert.True(PassController.IsPassPurchased());
        Assert.Equal(count - 1, tiles.Children.Count(static tile => tile.Active));
    }

    [Fact]
    public void ChestsOfAPackOpenOneAfterTheOther()
    {
        Open(OfferType.CHEST_PACK);
        game.Tap(Card.buyButton);
        game.Run(1);
        var chest = Director.GetPopup<ChestOpenPopup>()!;
        // The pack holds two chests. Hiding the popup for the first brings up the next in the same
        // popup object, and after the second none is left open.
        for (var left = 2; left > 0; left--)
        {
            Assert.True(Director.IsPopupFirst<ChestOpenPopup>());
            chest.Hide(withAnimation: true);
            game.Run(1);
        }
        Assert.Equal(0, Director.GetOpenPopupCount());
        Assert.False(ShopController.ChestPack.IsAvailable());

        // Only the chests of the chest pack are reported as such.
        Open(OfferType.TOOLS_PACK);
        game.Tap(Card.buyButton);
        game.Run(1);
        Assert.True(Director.IsPopupFirst<ChestOpenPopup>());
        // The list still holds the two events of the chest pack, so a count of 2 means that the
        // tools pack added none.
        Assert.Equal(2, CorvaneEvents.Events.Count(static happened => happened.Name == "chest_obtained"));
    }

    [Fact]
    public void ThePlayerMustChooseAWeaponPartBeforePaying()
    {
        Open(OfferType.LIMITBREAK_PACK);
        game.Tap(Card.buyButton);
        game.Run(1);
        Assert.Equal((true, 0), (Popup.IsVisible, PurchaseController.GetPurchaseCount()));
        var part = Card.goods.Object.AllInChildren<PackCell>()[1];
        game.Tap(part.button);
        game.Tap(Card.buyButton);
        game.Run(1);
        Assert.Equal((false, 1), (Popup.IsVisible, CurrencyWallet.Get(part.Good.Loot.wpIdentifier)));
    }

    [Fact]
    public void TheStudioLearnsWhichShardsWereBought()
    {
        Open(OfferType.AGENTS_SHARDS_PACK);
        var shards = Card.goods.Object.AllInChildren<PackCell>()[1];
        game.Tap(shards.button);
        game.Tap(Card.buyButton);
        game.Run(1);
        var agent = shards.Good.Loot.agentId;
        Assert.Equal(ShopController.GetConfig().agentShardsPackShardsCount, CurrencyWallet.GetAgentShards(agent));
        Assert.Contains(Marrowind.Events, happened => (happened.Name, happened.Text) == ("shards_purchased", $"agent_id: {agent}"));
    }

    /// <summary>A store in which the player takes time to decide.</summary>
    sealed class SlowStore : IInAppStore
    {
        /// <summary>
        /// Buy hands out this task, so a payment stays open until the test sets the result, which
        /// it can do only once.
        /// </summary>
        public readonly TaskCompletionSource<Payment?> Answer = new();

        public Task<IReadOnlyList<Payment>> Connect() => Task.FromResult<IReadOnlyList<Payment>>([]);
        public string? GetPrice(string product) => null;
        public Task<Payment?> Buy(string product) => Answer.Task;
        public void Finish(Payment payment) { }
        public void ShowPage() { }
    }

    [Fact]
    public void ThePlayerGetsTheChosenWeaponPartIfThePackEndsDuringThePayment()
    {
        var store = new SlowStore();
        InAppStore.Provider = store;
        Open(OfferType.LIMITBREAK_PACK);
        var parts = Card.goods.Object.AllInChildren<PackCell>();
        game.Tap(parts[0].button);
        game.Tap(Card.buyButton);
        // While the first payment is open, a second choice and a second tap on buy must change
        // nothing. Then the timer runs out and the popup closes; the payment that arrives later
        // still gives the part at index 0, one time.
        game.Tap(parts[1].button);
        game.Tap(Card.buyButton);
        Card.timer.Show(0);
        game.Run(1);
        Assert.False(Popup.IsVisible);
        store.Answer.SetResult(new Payment { product = ProductIds.LimitBreakPacks[0] });
        game.Run(1);
        Assert.Equal((1, 0), (CurrencyWallet.Get(parts[0].Good.Loot.wpIdentifier), CurrencyWallet.Get(parts[1].Good.Loot.wpIdentifier)));
        Assert.Equal((false, 0), (Popup.IsVisible, Director.GetOpenPopupCount()));
    }

    [Fact]
    public void APileOfToolsCostsGemsAndIsLimitedPerMonth()
    {
        var (price, left) = (ShopController.GetMonthlyOffersPrice(MonthlyOfferId.PILE_OF_TOOLS),
            ShopController.GetMonthlyOffersLeft(MonthlyOfferId.PILE_OF_TOOLS));
        Open(OfferType.PILE_OF_TOOLS);
        game.Tap(Card.buyButton);
        game.Run(1);
        Assert.Equal(0, CurrencyWallet.GetWrenches());
        Director.CloseAllPopups(withAnimation: false);
        // Exactly the price, so the 0 gems at the end prove that the full price was taken. The
        // attempt before this gave no wrenches.
        CurrencyWallet.SetGems(price);
        Open(OfferType.PILE_OF_TOOLS);
        game.Tap(Card.buyButton);
        game.Run(1);
        Assert.Equal((0, ShopController.GetConfig().monthlyPileOfToolsAmount, left - 1),
            (CurrencyWallet.GetGems(), CurrencyWallet.GetWrenches(), ShopController.GetMonthlyOffersLeft(MonthlyOfferId.PILE_OF_TOOLS)));
    }

    [Fact]
    public void TheTripleOfferStaysOpenUntilAllItsPacksAreSoldOut()
    {
        Open(OfferType.TRIPLE_OFFER_PACK);
        var offer = ShopController.GetTripleOfferData();
        (offer.smallPurchases, offer.largePurchases) = (1, 0);
        // The fields hold the purchases left. One small pack remains, the large one is sold out,
        // and the loop buys up the medium one; the popup must stay for the last small pack.
        for (var left = offer.mediumPurchases; left > 0; left--) Buy(TripleOfferSize.Medium);
        Assert.True(Popup.IsVisible);
        Buy(TripleOfferSize.Small);
        Assert.False(Popup.IsVisible || offer.IsAvailable());

        void Buy(TripleOfferSize size)
        {
            // The size serves as index into the columns, so their order must follow the values of
            // TripleOfferSize. The claim popup is confirmed before the next purchase.
            game.Tap(Popup.popupOwner.Object.AllInChildren<TripleOfferColumn>()[(int)size].buyButton);
            game.Run(1.5f);
            Director.GetPopup<TripleOfferClaimPopup>()!.OnOkButton();
            game.Run(2);
        }
    }
}
