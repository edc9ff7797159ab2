/*
 * Checks that paid goods reach the player once, even when a payment is confirmed late or the save
 * is replaced meanwhile. Start opens a game on the folder of the test with the play-money store in
 * a chosen course, loads the wallet and runs a second, in which payments left open by an earlier
 * start can be settled. Buy then makes a purchase and reports the answer. Disposing a game and
 * starting another on the same folder is how the tests play a restart, so what they find
 * afterwards has come through the saved files.
 */
namespace Game.Tests;

public sealed class PurchaseTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("purchases").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    ItemsGame Start(PlayMoneyStore.Course course = PlayMoneyStore.Course.Buys)
    {
        var game = new ItemsGame(folder, () =>
        {
            KnownAmounts.Use();
            InAppStore.Provider = new PlayMoneyStore { course = course };
        });
        CurrencyWallet.Load();
        game.Run(1);
        return game;
    }

    /// <summary>
    /// Three results are possible: true for bought, false for refused, late or failed, and null if
    /// no answer came within the second, as when the store still waits for the player.
    /// </summary>
    static bool? Buy(ItemsGame game, string product)
    {
        bool? bought = null;
        Purchaser.BuyProduct(product, answer => bought = answer);
        game.Run(1);
        return bought;
    }

    [Theory]
    [InlineData("quellmark.cashpack", 2500, 0, 0)]
    [InlineData("quellmark.gemspack2", 0, 160, 0)]
    [InlineData("quellmark.pileofcash", 100000, 0, 0)]
    [InlineData("quellmark.resourcepack3", 25000, 1000, 0)]
    [InlineData("quellmark.scrappack2", 0, 0, 7 * 100)]
    public void AProductGivesTheConfiguredAmounts(string product, int cash, int gems, int scrap)
    {
        using var game = Start();
        var before = CurrencyWallet.GetGems();
        Assert.True(Buy(game, product));
        Assert.Equal((cash, gems, scrap), (CurrencyWallet.GetCash(), CurrencyWallet.GetGems() - before, CurrencyWallet.GetTotalScrap()));
    }

    [Fact]
    public void TheFirstPurchaseOfAGemPackGivesDoubleGems()
    {
        using var game = Start();
        var before = CurrencyWallet.GetGems();
        Assert.True(Buy(game, ProductIds.GemOffers[1]));
        // 2400 gems, doubled, make 4800; the second purchase adds the plain 2400, which gives
        // 7200. The bonus is kept per product, so the next pack still has its own.
        Assert.Equal(4800, CurrencyWallet.GetGems() - before);
        Assert.True(Buy(game, ProductIds.GemOffers[1]));
        Assert.Equal(7200, CurrencyWallet.GetGems() - before);
        Assert.Equal(2, PurchaseController.GetPurchaseCount());
        Assert.True(ShopController.IsGemsPackFirstPurchaseBonusEnabled(ProductIds.GemOffers[2]));
    }

    [Fact]
    public void WhenAPaymentIsConfirmedAfterARestartThePlayerGetsTheGoodsOnce()
    {
        using (var game = Start(PlayMoneyStore.Course.Late))
        {
            Assert.False(Buy(game, ProductIds.CashPack));
            Assert.Equal(0, CurrencyWallet.GetCash());
        }
        // The first round settles the late payment. The second proves that it is not paid out
        // again: cash and count stay the same.
        for (var start = 0; start < 2; start++)
        {
            using var game = Start();
            Assert.Equal((2500, 1), (CurrencyWallet.GetCash(), PurchaseController.GetPurchaseCount()));
            Assert.True(Purchaser.HasMadeAPurchaseLastDays(1));
        }
    }

    [Fact]
    public void RestoringPurchasesGivesMissingGoodsOnce()
    {
        using (var late = Start(PlayMoneyStore.Course.Late))
        {
            Assert.False(Restore(late.Run));
            Buy(late, ProductIds.CashPack);
            Assert.True(Restore(late.Run));
            Assert.Equal(2500, CurrencyWallet.GetCash());
            Buy(late, ProductIds.CashPack);
        }
        // At this restart one payment is settled and one is open, so 5000 cash and a count of 2
        // mean that the first was not given again.
        using var game = Quellmark.Start(folder, seed: 1);
        KnownAmounts.Use();
        TutorialFlow.ForceMainComplete();
        game.Run(1);
        Assert.True(Restore(game.Run));
        game.EnterMenu();
        game.Run(1);
        Assert.Equal((5000, 2), (CurrencyWallet.GetCash(), PurchaseController.GetPurchaseCount()));

        static bool? Restore(Action<float> run)
        {
            var asked = Purchaser.Restore();
            run(1);
            return asked.Result;
        }
    }

    [Fact]
    public void APaymentForARemovedProductDoesNotBlockOthers()
    {
        using (Start())
            GameStorage.Save(new PlayMoneyStore.Data { open = [new() { number = 1, product = "quellmark.oldpack" },
                new() { number = 2, product = ProductIds.CashPack }] });
        // The 1 is the number of the payment that remains, not a count: payment 2 was settled,
        // while the one for the unknown product stays open without holding it up.
        using (Start()) Assert.Equal((2500, 1), (CurrencyWallet.GetCash(), Assert.Single(GameStorage.LoadOrNew<PlayMoneyStore.Data>().open!).number));
    }

    /// <summary>The cloud may replace the save while a payment is open.</summary>
    [Fact]
    public void PaidGoodsAreGivenEvenIfTheSaveIsReplaced()
    {
        using (var late = Start(PlayMoneyStore.Course.Late)) Buy(late, ProductIds.CashPack);
        using var game = Quellmark.Start(folder, seed: 1);
        KnownAmounts.Use();
        TutorialFlow.ForceMainComplete();
        // The save changes before the first second of play after the restart; the 7 gems show that
        // the new save was kept and the goods added to it.
        ReplaceWallet(gems: 7);
        game.Run(1);
        game.EnterMenu();
        game.Run(1);
        Assert.Equal((2500, 7), (CurrencyWallet.GetCash(), CurrencyWallet.GetGems()));

        InAppStore.Provider = new PlayMoneyStore { course = PlayMoneyStore.Course.Buys };
        Purchaser.BuyProduct(ProductIds.CashPack, static _ => { });
        ReplaceWallet(gems: 8);
        game.Run(1);
        game.EnterMenu();
        game.Run(1);
        // 2500 and not 5000: the replaced wallet had no cash, so the first purchase is gone with
        // it and only the one still open at that moment is paid out.
        Assert.Equal((2500, 8), (CurrencyWallet.GetCash(), CurrencyWallet.GetGems()));

        static void ReplaceWallet(int gems) =>
            GameStorage.Replace([(StoredAsAttribute.Of<CurrencyData>()!.Key, GameStorage.Serialize(new CurrencyData { gems = gems }))]);
    }

    [Fact]
    public void AfterAFailedPurchaseTheNextOneSucceeds()
    {
        using var game = Start();
        InAppStore.Provider = new BrokenStore();
        // The store's exception must come back as a refusal, and it must not leave the shop
        // waiting, or the next purchase could not succeed.
        Assert.False(Buy(game, ProductIds.CashPack));
        InAppStore.Provider = new PlayMoneyStore { course = PlayMoneyStore.Course.Buys };
        Assert.True(Buy(game, ProductIds.CashPack));
    }

    sealed class BrokenStore : IInAppStore
    {
        public Task<IReadOnlyList<Payment>> Connect() => Task.FromResult<IReadOnlyList<Payment>>([]);

        public string? GetPrice(string product) => null;

        public Task<Payment?> Buy(string product) => Task.FromException<Payment?>(new IOException("The line broke."));

        public void Finish(Payment payment)
        {
        }

        public void ShowPage()
        {
        }
    }

    [Fact]
    public void APurchaseInAStageIsSavedImmediately()
    {
        using (var game = Start())
        {
            GameController.SetSavingDisabled(true);
            CurrencyWallet.SetCash(70);
            Assert.True(Buy(game, ProductIds.CashPack));
            Assert.Equal(2570, CurrencyWallet.GetCash());
        }
        // The 70 was set while saving was off and is not in the save; the purchase still brought
        // its own 2500 there, not the 2570 held in memory.
        using (Start()) Assert.Equal(2500, CurrencyWallet.GetCash());
    }

    /// <summary>Gems spent in a stage are subtracted from the save at once; gems found there are added later.</summary>
    [Fact]
    public void TheSavedNumberOfGemsNeverFallsBelowZero()
    {
        using (Start())
        {
            CurrencyWallet.SetGems(2);
            CurrencyWallet.Save(raiseEvent: false);
            GameController.SetSavingDisabled(true);
            CurrencyWallet.SetGems(12);
            // Going from 12 to 5 spends 7, but only 2 are saved. 2 - 7 would be -5, so the save
            // stops at 0.
            GameController.WithSaving(static () => CurrencyWallet.SetGems(5));
        }
        using (Start()) Assert.Equal(0, CurrencyWallet.GetGems());
    }

    [Fact]
    public void TheStoreAsksForConfirmationAndRefusesOtherPurchasesMeanwhile()
    {
        using var game = Start(PlayMoneyStore.Course.Played);
        Assert.Null(Buy(game, ProductIds.CashPack));
        // The first purchase still waits for the card, which is why a second is turned down.
        // Closing the card ends the wait without payment, and a new purchase can begin.
        Assert.False(Buy(game, ProductIds.CashPack));
        var card = (StoreCard)ServiceCard.Shown!;
        Assert.Equal("1 crumb", card.price.Text);
        card.OnCloseButton();
        game.Run(1);
        Assert.Equal((0, 0), (CurrencyWallet.GetCash(), PurchaseController.GetPurchaseCount()));

        Assert.Null(Buy(game, ProductIds.CashPack));
        ((StoreCard)ServiceCard.Shown!).OnBuyButton();
        game.Run(1);
        Assert.Equal(2500, CurrencyWallet.GetCash());
    }

    [Fact]
    public void APlayerWithoutPlayMoneyGetsSomeAfterAFewHours()
    {
        using var game = Start(PlayMoneyStore.Course.Played);
        var store = InAppStore.Provider;
        Assert.Contains("5 crumbs", store.Purse);
        for (var bought = 0; bought < 5; bought++)
        {
            Buy(game, ProductIds.CashPack);
            ((StoreCard)ServiceCard.Shown!).OnBuyButton();
            game.Run(1);
        }
        Assert.Equal(5 * 2500, CurrencyWallet.GetCash());
        // Five purchases at one crumb each have emptied the purse, so the card opens with its buy
        // button unusable.
        Buy(game, ProductIds.CashPack);
        var card = (StoreCard)ServiceCard.Shown!;
        Assert.False(card.buyButton.IsUsable);
        Assert.Equal("You have 0 crumbs, the shop's play money. The baker adds one in 8h 0m.", card.purse.Text);
        card.OnCloseButton();

        // Crumbs are the play money. Even after three days the player gets only one.
        var book = GameStorage.LoadOrNew<PlayMoneyStore.Data>();
        // 72 hours are nine times the eight hours that one crumb takes.
        book.lastCrumb -= 3 * 24 * 3600;
        GameStorage.Save(book);
        // The space after the word keeps out the plural, so a larger number of crumbs would fail.
        Assert.Contains("1 crumb ", store.Purse);
    }
}
