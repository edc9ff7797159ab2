/*
 * Drives the shop page and the popups around it in a running game, then checks the wallet, the
 * open popups and the current view. Field initialisers start a game with seed 1 before the
 * constructor sets the known amounts, and xUnit builds a new instance for each test case, so
 * wallets and offers do not leak between cases. Tests that need the menu call GoHome first,
 * because Director, Menu, Shop and Header look up objects that belong to the loaded menu. From
 * there they tap, press keys, swipe or call a popup's handler directly, and let game time pass so
 * that animations and queued popups can finish.
 */
using System.Globalization;

namespace Game.Tests;

public sealed class ShopScreenTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public ShopScreenTests() => KnownAmounts.Use();

    public void Dispose() => game.Dispose();

    static UIDirector Director => SceneReferences.UIDirector!;

    static MenuViewer Menu => Director.GetPanel<MenuViewer>()!;

    static MenuViewShop Shop => Menu.GetView<MenuViewShop>()!;

    static HeaderMenuAll Header => Director.GetHeader<HeaderMenuAll>()!;

    /// <summary>
    /// Area 0 leaves the shop locked and area 1 opens it. The progress and the popup counter are
    /// set before the menu loads. The wallet is set after a second in the menu, so the amounts the
    /// test asked for replace whatever the start has given, and the event then tells the listeners.
    /// </summary>
    void GoHome(int area, int gems = 0)
    {
        TutorialFlow.ForceMainComplete();
        WorldController.GetWorldProgress(WorldType.CITY).area = area;
        PopupShowCounter.Increment(UpgradeTutorialPopup.Claimed);
        game.EnterMenu();
        game.Run(1);
        CurrencyWallet.SetCash(0);
        CurrencyWallet.SetGems(gems);
        CurrencyWallet.RaiseCurrenciesChanged();
    }

    /// <summary>
    /// Does not check that the page has changed: with area 0 the tap leaves the player on the home
    /// page.
    /// </summary>
    void GoToShop()
    {
        game.Tap(Menu.tileLayout.GetTile(MenuTile.MenuTileType.SHOP)!);
        game.Run(1);
    }

    [Fact]
    public void APlayerWhoLacksGemsSeesOnlyAMessageWhileTheShopIsLocked()
    {
        GoHome(area: 0);
        GoToShop();
        // The gem counter in the header is a second way to the shop, so it must not lead there
        // either while the shop is locked.
        game.Tap(Header.gemLabel.Rect.Parent!);
        Assert.IsType<MenuViewStartGame>(Menu.GetCurrentView());
        Assert.False(GemPayment.TryPay(Menu, 10, "test"));
        // No popup may be open. The newest floating text is the last one found, and it must be the
        // message about missing gems.
        Assert.Equal((0, LocalizedUIText.GetString("ne_gems")),
            (Director.GetOpenPopupCount(), Scenes.Active.FindAll<FloatingErrorText>().Last().GetInChildren<Label>()!.Text));
    }

    [Fact]
    public void APlayerWhoLacksGemsIsLedToTheShop()
    {
        GoHome(area: 1);
        GoToShop();
        game.Press(Key.Up);
        // Escape leads from the shop back to the home page, so the later arrival in the shop can
        // be credited to Enter in the popup.
        game.Press(Key.Escape);
        game.Run(1);
        Assert.False(GemPayment.TryPay(Menu, 10, "test"));
        Assert.True(Director.IsPopupFirst<GotoShopPopup>());
        game.Run(1);
        game.Press(Key.Enter);
        game.Run(1);
        Assert.Equal((0, Shop), (Director.GetOpenPopupCount(), Menu.GetCurrentView()));
        // Being on the right page is not enough: the shop must also have scrolled until the first
        // gem pack lies in the visible part, and the key focus must be on its button.
        Assert.True(Shop.scroll.View.Rect.Contains(Shop.gemOffers.cells[0].Rect.ToScreen()));
        Assert.Equal(Shop.gemOffers.cells[0].button, Director.Get<KeyFocus>()!.Chosen);
        game.Press(Key.Escape);
        Assert.IsType<MenuViewStartGame>(Menu.GetCurrentView());
    }

    [Fact]
    public void AfterAVisitToTheShopEnterStartsTheLevelAgain()
    {
        GoHome(area: 1);
        var focus = Director.Get<KeyFocus>()!;
        // Moves the focus up until it rests on something inside a header. With nothing chosen the
        // expression is null too, so the loop goes on; ten presses are the limit, so a broken
        // focus path makes the test fail instead of hang.
        for (var i = 0; i < 10 && focus.Chosen?.GetInParents<UIHeader>() == null; i++) game.Press(Key.Up);
        game.Press(Key.Enter);
        game.Run(1);
        Assert.Equal(Shop, Menu.GetCurrentView());
        game.Press(Key.Escape);
        game.Run(1);
        // The button that was chosen in the header must not keep the focus, or the next Enter
        // would open the shop again instead of starting the level.
        Assert.Equal(Menu.GetView<MenuViewStartGame>()!.startButton, focus.Chosen);
    }

    [Fact]
    public void EnterClosesAnOfferThatOpenedByItselfAndAChestThatOnlyGemsCanOpen()
    {
        GoHome(area: 1, gems: 500);
        var chests = SceneReferences.ChestController!;
        chests.AddChest(ChestQuality.PURPLE, 1);
        chests.OnChestUnlock(chests.data.ownedChests![0]);
        // The starter pack has to be active before its popup is opened below.
        Packs.Of(LimitedOfferPopup.OfferType.STARTER_PACK)!.Offer!().Activate();
        // The openers run one after the other in the same game. Each round expects exactly one
        // open popup, so a popup left over from the round before would be noticed.
        foreach (var open in (Action[])[
            static () => Director.AppendPopup<PassEndingPopup>(),
            static () => LimitedOfferPopup.Open(LimitedOfferPopup.OfferType.STARTER_PACK, isAsked: false),
            () => ChestInfoPopup.Open(chests.data.ownedChests[0])])
        {
            open();
            game.Run(2);
            Assert.Equal(1, Director.GetOpenPopupCount());
            game.Press(Key.Enter);
            game.Run(1);
            // Enter must close the popup without paying: the 500 gems are untouched, and the
            // stored number of the play-money store is still 0, which shows that no purchase was
            // made there.
            Assert.Equal((0, 500, 0), (Director.GetOpenPopupCount(), CurrencyWallet.GetGems(), GameStorage.LoadOrNew<PlayMoneyStore.Data>().lastNumber));
        }
    }

    [Fact]
    public void VerticalSwipesScrollTheShopAndSidewaysSwipesChangeThePage()
    {
        GoHome(area: 1);
        var shop = Menu.tileLayout.GetTile(MenuTile.MenuTileType.SHOP)!;
        // The dot on the shop's tile shows before the first visit and goes out once the page has
        // been opened.
        Assert.True(shop.Object.AllInChildren<NotificationBubble>().Single().visual.Object.Active);
        GoToShop();
        Assert.False(shop.Object.AllInChildren<NotificationBubble>().Single().visual.Object.Active);
        Swipe(new(0, 500));
        // The scroll position is 1 at the top, so any smaller value means that the page has moved.
        Assert.True(Shop.scroll.VerticalPosition < 1);
        Assert.Equal(Shop, Menu.GetCurrentView());
        // The small vertical part of 20 shows that the larger direction decides: the page changes
        // although the swipe is not exactly level.
        Swipe(new(-500, 20));
        Assert.IsType<MenuViewInventory>(Menu.GetCurrentView());
    }

    /// <summary>
    /// Moves from the middle of the screen in five equal steps, then releases at the last point.
    /// For a way of (0, 500) the pointer is 100, 200, 300, 400 and 500 units from the start, so the
    /// game sees a drag and not a single jump.
    /// </summary>
    void Swipe(Vector2 way)
    {
        var from = Screen.Size / 2;
        game.Point(PointerPhase.Down, from);
        for (var step = 1; step <= 5; step++) game.Point(PointerPhase.Move, from + way * step / 5);
        game.Point(PointerPhase.Up, from + way);
        game.Run(1);
    }

    [Fact]
    public void TheDailyGiftIsTakenOnceAndRenewedTheNextDay()
    {
        GoHome(area: 1);
        GoToShop();
        // The gift may be cash or gems, so the sum of both is compared; the gift's amount is then
        // the whole difference.
        var (present, before) = (DailyOffers.GetActiveOffers()[0], CurrencyWallet.GetCash() + CurrencyWallet.GetGems());
        Assert.Equal((4, 0), (DailyOffers.GetActiveOffers().Count, present.price));
        var cell = Shop.dailyOffers.cells.Object.Children[0].Get<ShopOfferCell>()!;
        game.Tap(cell);
        game.Run(1);
        game.Press(Key.Enter);
        game.Run(1);
        Assert.Equal((before + present.GetGoods().amount, true, false),
            (CurrencyWallet.GetCash() + CurrencyWallet.GetGems(), present.purchased, cell.button.Interactable));

        // Five seconds more than the reset interval puts the clock past the renewal. The list is
        // read again afterwards, because the variable still refers to yesterday's offer.
        game.PassTime(DailyOffers.GetOfferResetInterval() + 5);
        Assert.False(DailyOffers.GetActiveOffers()[0].purchased);

        // The new offers come while a card is open. The player sees them when it closes, so no dot stays on the page's tile.
        var dot = Menu.tileLayout.GetTile(MenuTile.MenuTileType.SHOP)!.GetInChildren<NotificationBubble>()!.visual.Object;
        Director.PrependPopup<ExitPopup>();
        CurrencyWallet.RaiseCurrenciesChanged();
        Assert.True(dot.Active);
        Director.CloseAllPopups(withAnimation: false);
        Assert.False(dot.Active);

        // The same holds for the card of a weapon chest that opens for tokens.
        CurrencyWallet.SetWeaponChestTokens(100);
        CurrencyWallet.RaiseCurrenciesChanged();
        Assert.True(dot.Active);
        ShopChestInfoPopup.Open(new() { id = ChestQuality.SHOP_WEAPONS, price = 200 });
        Director.CloseAllPopups(withAnimation: false);
        Assert.False(dot.Active);
    }

    [Fact]
    public void EveryDailyOfferIsPaidInItsOwnCurrency()
    {
        GoHome(area: 1);
        // Leaves out the free gift at index 0. The next two offers are forced to cash and gems so
        // that both currencies occur whatever the seed has drawn.
        var offers = DailyOffers.GetActiveOffers().Skip(1).ToArray();
        (offers[0].priceType, offers[1].priceType) = (PriceCurrency.CASH, PriceCurrency.GEMS);
        // The wallet holds exactly the sum of the prices in each currency. It can reach zero in
        // both only if no offer was charged to the wrong one. The sums are taken after the
        // currencies were changed above.
        CurrencyWallet.SetCash(PriceOfAll(PriceCurrency.CASH));
        CurrencyWallet.SetGems(PriceOfAll(PriceCurrency.GEMS));
        GoToShop();
        // Starts at 1 because child 0 is the cell of the free gift, which the array has skipped.
        for (var number = 1; number <= offers.Length; number++)
        {
            game.Tap(Shop.dailyOffers.cells.Object.Children[number].Get<ShopOfferCell>()!);
            game.Run(1);
            game.PayWithKeys();
            game.Run(1);
        }
        Assert.All(offers, static offer => Assert.True(offer.purchased));
        Assert.Equal((0, 0), (CurrencyWallet.GetCash(), CurrencyWallet.GetGems()));

        int PriceOfAll(PriceCurrency money) => offers.Where(offer => offer.priceType == money).Sum(static offer => offer.price);
    }

    [Fact]
    public void TwoTapsOnAGemPackBuyItOnce()
    {
        InAppStore.Provider = new PlayMoneyStore { course = PlayMoneyStore.Course.Buys };
        GoHome(area: 1, gems: 100);
        GoToShop();
        // Both clicks come without a frame between them, before the first purchase can have
        // changed the page.
        for (var tap = 0; tap < 2; tap++) Shop.gemOffers.OnClickPurchase(0);
        var most = 0;
        // Watches the counter for four seconds in steps of 0.1 and keeps its highest value. One
        // pack turns 100 gems into 900; a second would give 1700. The maximum also catches a
        // counter that overshoots for a moment and then falls back to the right amount.
        for (var step = 0; step < 40; step++)
        {
            game.Run(0.1f);
            most = Math.Max(most, Header.gemLabel.Value);
        }
        Assert.Equal((900, 900), (CurrencyWallet.GetGems(), most));
    }

    [Fact]
    public void ADailyOfferOfAnUnknownWeaponIsReplaced()
    {
        // The current time stamp keeps the stored offers from counting as outdated, so it is the
        // unknown weapon id, and not the daily reset, that is under test.
        GameStorage.Save(new DailyOffers.Data
        {
            lastResetTimestamp = Utils.GetTimestampOffline(),
            currenShopOffers = [new() { type = DailyOfferType.WEAPON, weapon = new() { weaponID = (WeaponId)9999 } },
                new() { type = DailyOfferType.AGENT_CARDS }],
        });
        GoHome(area: 1);
        GoToShop();
        // Two offers were stored, so a count of four shows that a full new set has taken their
        // place.
        Assert.Equal(4, DailyOffers.GetActiveOffers().Count);
    }

    [Fact]
    public void AChestStaysClosedIfThePlayerLacksGems()
    {
        GoHome(area: 1, gems: 300);
        GoToShop();
        ShopChestInfoPopup.Open(new() { id = ChestQuality.SHOP_UPGRADE, price = 200 });
        var chest = Director.GetPopup<ShopChestInfoPopup>()!;
        // Ten chests cost more than the 300 gems, so the player is sent to the shop and nothing is
        // taken. The single chest below costs 200 and leaves 100.
        chest.OnOpenPaidX10Button();
        Assert.Equal((300, true), (CurrencyWallet.GetGems(), Director.IsPopupFirst<GotoShopPopup>()));
        Director.GetPopup<GotoShopPopup>()!.OnCloseButton();
        chest.OnOpenPaidButton();
        Assert.Equal((100, true), (CurrencyWallet.GetGems(), Director.IsPopupFirst<ChestOpenPopup>()));
    }

    [Fact]
    public void EnoughTokensOpenAWeaponChestWithoutGems()
    {
        GoHome(area: 1, gems: 300);
        CurrencyWallet.SetWeaponChestTokens(140);
        var weapons = ItemController.Instance!.inventory.GetWeapons().Count;
        // One weapon chest takes 100 tokens: of 140 tokens 40 remain, and the gem price of 200 is
        // not charged.
        ShopChestInfoPopup.Open(new() { id = ChestQuality.SHOP_WEAPONS, price = 200 });
        game.Run(1);
        game.PayWithKeys();
        Assert.Equal((40, 300, weapons + 1),
            (CurrencyWallet.GetWeaponChestTokens(), CurrencyWallet.GetGems(), ItemController.Instance.inventory.GetWeapons().Count));

        CurrencyWallet.SetGems(1800);
        Director.GetPopup<ShopChestInfoPopup>()!.OnOpenPaidX10Button();
        // One weapon came from the tokens and ten from the gems, hence 11 more than at the start.
        Assert.Equal((0, weapons + 11), (CurrencyWallet.GetGems(), ItemController.Instance.inventory.GetWeapons().Count));
    }

    /// <summary>
    /// The cases sit on the borders between the packs: 120 missing gems still bring the pack of 80,
    /// one more brings 160, and 201 brings 240.
    /// </summary>
    [Theory]
    [InlineData(120, "+80")]
    [InlineData(121, "+160")]
    [InlineData(201, "+240")]
    public void TheOfferedGemPackGrowsWithTheMissingAmount(int missing, string offered)
    {
        GoHome(area: 0, gems: 50);
        // The player owns 50 gems, so a price of 50 + missing leaves exactly the missing amount to
        // be offered.
        PurchasePopup.Open(PriceCurrency.GEMS, 50 + missing);
        Assert.Equal(offered, Director.GetPopup<PurchasePopup>()!.amountLabel.Text);
    }

    [Theory]
    [InlineData(120)]
    [InlineData(130)]
    [InlineData(200)]
    [InlineData(400)]
    public void TheGamesOwnGemPacksCoverWhatIsMissingAndAtMostTwiceAsMuch(int missing)
    {
        // Copies the pack sizes of a fresh configuration over the ones in use, so this test checks
        // the game's own balance and not the known amounts of the other tests.
        var (balance, own) = (Corvane.gameConfig, new CorvaneGameConfig());
        (balance.iap_gem_pack_amount, balance.iap_gem_pack_2_amount, balance.iap_gem_pack_3_amount) =
            (own.iap_gem_pack_amount, own.iap_gem_pack_2_amount, own.iap_gem_pack_3_amount);
        GoHome(area: 0);
        PurchasePopup.Open(PriceCurrency.GEMS, missing);
        // The label starts with a plus sign, which int.Parse accepts. Both ends of the range
        // count: for 120 missing gems any pack from 120 to 240 passes.
        Assert.InRange(int.Parse(Director.GetPopup<PurchasePopup>()!.amountLabel.Text, CultureInfo.InvariantCulture), missing, 2 * missing);
    }

    /// <summary>
    /// 190 / 1030 is about 0.1845 and is shown as 18.4%. A chance of 0.0005 is 0.05%, which needs a
    /// second decimal and loses its leading zero.
    /// </summary>
    [Theory]
    [InlineData(190 / 1030f, "18.4%")]
    [InlineData(0.001f, "0.1%")]
    [InlineData(0.0005f, ".05%")]
    public void SmallChancesAreNotRoundedToZero(float chance, string text) => Assert.Equal(text, GameUtils.FormatChance(chance));
}
