/*
 * Checks what the shop offers, when its offers begin and end, and what a purchase adds to the
 * wallet and inventory. The constructor brings a new player to the state the offers need: amounts
 * and store are set while the game is configured, then the first area is passed and the shop
 * marked as seen. Tests move the clock with PassTime, ask ShopController about an offer and pay
 * through Buy. The shop, the wallet and the server configuration are reached through static
 * members, so the order of calls in a test matters.
 */
namespace Game.Tests;

public sealed class OfferTests : IDisposable
{
    const int Day = 86400;

    readonly ItemsGame game;

    public OfferTests()
    {
        game = new(configure: static () =>
        {
            KnownAmounts.Use();
            InAppStore.Provider = new PlayMoneyStore { course = PlayMoneyStore.Course.Buys };
        });
        PassFirstArea();
        ShopPackOffers.SetSeen();
        game.PassTime(0);
    }

    public void Dispose() => game.Dispose();

    static void PassFirstArea() => WorldController.GetWorldProgress(WorldType.CITY).area = 1;

    /// <summary>
    /// The answer comes through the callback and may need the game to run, hence the second of play
    /// before the check. A refused purchase fails the test here.
    /// </summary>
    void Buy(string product)
    {
        var bought = false;
        Purchaser.BuyProduct(product, answer => bought = answer);
        game.Run(1);
        Assert.True(bought);
    }

    [Fact]
    public void TheStarterPackIsOfferedOnceAndItsWeaponDoesNotChange()
    {
        var pack = ShopController.StarterPack;
        // The offer lasts 14400 seconds, four hours; the range leaves ten for the time since the
        // constructor marked the shop as seen.
        Assert.InRange(pack.GetSecondsRemaining(), 14390, 14400);
        var weapon = pack.GetWeapon();
        Assert.Equal((weapon, WeaponId.M416, 10), (pack.GetWeapon(), weapon.weaponID, weapon.itemLevel));
        Buy(ProductIds.StarterPack);
        Assert.Contains(weapon, game.Inventory.GetWeapons());
        Assert.Equal("starter_pack", CorvaneEvents.Events.Last(static sent => sent.Name == "weapon_obtained").Tag2);
        Assert.Equal((5000, 25), (CurrencyWallet.GetCash(), CurrencyWallet.Get(WeaponCategory.ASSAULT_RIFLE)));
        game.PassTime(30 * Day);
        Assert.False(pack.IsAvailable());
    }

    [Fact]
    public void TheStarterPacksTimeBeginsWithTheFirstVisitToTheShop()
    {
        // Undoes the SetSeen of the constructor. The day that then passes is longer than the four
        // hours of the offer, yet the full time remains afterwards, because it counts from the new
        // SetSeen.
        GameStorage.SetInt("SHOP_STARTER_PACK_OFFER_SEEN_IN_VIEW", 0);
        Assert.False(ShopController.StarterPack.IsAvailable());
        game.PassTime(Day);
        ShopPackOffers.SetSeen();
        Assert.InRange(ShopController.StarterPack.GetSecondsRemaining(), 14390, 14400);
    }

    [Fact]
    public void APackGivesWhatItPromises()
    {
        foreach (var pack in Packs.ForMoney)
        {
            pack.Offer?.Invoke().Activate();
            var promised = pack.Goods().Where(static good => good.Chest == null).Select(static good => good.Loot).ToList();
            if (pack.Choice is { } choice)
            {
                // Picks the second candidate, so that a pack which ignores the choice and gives
                // the first one fails.
                promised.Add(choice.From()[1]);
                choice.Pick(promised[^1]);
            }
            var before = promised.ConvertAll(Held);
            Buy(pack.Product!);
            // At least the promised amount, not exactly that: extra loot, for instance from a
            // chest in the same pack, is no error.
            foreach (var (loot, had) in promised.Zip(before)) Assert.True(Held(loot) >= had + loot.amount, $"{pack.Type}: {loot}");
        }

        int Held(LootElement loot) =>
            loot.weapon is { } weapon ? game.Inventory.GetWeapons().Count(owned => owned == weapon) : LootKind.Of(loot.type)!.Held!(loot);
    }

    [Fact]
    public void NegativeAmountsFromAServerAreIgnored()
    {
        var own = new ShopConfig(new CorvaneGameConfig());
        Corvane.gameConfig.iap_gem_purchases = "[-400,500,0]";
        Corvane.gameConfig.iap_cash_pack_amount = -5;
        ShopController.Clear();
        // The correction works entry by entry: -400 and 0 are replaced by the defaults at the same
        // positions, while the 500 between them stands.
        Assert.Equal([own.gemPurchases[0], 500, own.gemPurchases[2]], ShopController.GetGemPurchases());
        Assert.Equal(own.cashPack, ShopController.GetConfig().cashPack);
    }

    [Fact]
    public void AClockThatIsSetBackDoesNotProlongOffers()
    {
        game.PassTime(400 * Day);
        Assert.True(ShopController.StarterPack.IsAvailable());
        // The result is not needed: the call lets the shop see the later clock before it is set
        // back. An end time kept from that moment would otherwise leave more than 400 days,
        // 34,560,000 seconds, on the offer.
        ShopController.GetMonthlyOfferSecondsRemaining();
        game.PassTime(-400 * Day);
        Assert.InRange(ShopController.StarterPack.GetSecondsRemaining(), 1, 14400);
        Assert.InRange(ShopController.GetMonthlyOfferSecondsRemaining(), 1, 30 * Day);
    }

    [Fact]
    public void AfterTwoSmallResourcePacksTheNextSizeIsOffered()
    {
        for (var i = 0; i < 2; i++) Buy(ProductIds.ResourcePacks[0]);
        Assert.Equal((1, 10000), (ShopController.GetResourcePackIndex(), CurrencyWallet.GetCash()));
    }

    [Fact]
    public void TheToolsPackIsOfferedBeforeARankUpAndAgainAfterAPause()
    {
        var pack = ShopController.ToolsPack;
        Assert.False(pack.IsAvailable());
        var weapon = game.Give(WeaponId.AKM, Rarity.RARE);
        while (!weapon.IsRankUpNext()) weapon.AddUpgradeLevels(1);
        Assert.True(pack.IsAvailable());
        Buy(ProductIds.ToolsPack);
        Assert.False(pack.IsAvailable());
        Assert.NotEmpty(pack.GetChestRewards()!);
        // The pause after a purchase: nothing on day four, an offer on day five, and nothing again
        // on day six, although the weapon has not been upgraded meanwhile.
        game.PassTime(4 * Day);
        Assert.False(pack.IsAvailable());
        game.PassTime(Day);
        Assert.True(pack.IsAvailable());
        game.PassTime(Day);
        Assert.False(pack.IsAvailable());
    }

    [Fact]
    public void TheLimitBreakPackFirstOffersCommonPartsAndLaterUncommonParts()
    {
        var pack = ShopController.LimitBreakPack;
        var weapon = game.Give(WeaponId.AKM, Rarity.RARE);
        while (!weapon.IsLimitBreakNext()) weapon.AddUpgradeLevels(1);
        Assert.False(pack.IsAvailable());
        // A limit break ahead is not enough; the pack appears once the player owns a weapon part.
        // A sniper part will do, and the pack still offers parts for the weapon's own category.
        CurrencyWallet.Add(new GameUtils.WeaponPartIdentifier { category = WeaponCategory.SNIPER, rarity = Rarity.COMMON, type = 1 }, 1,
            raiseEvent: false);
        Assert.True(pack.IsAvailable());
        var parts = pack.GetWeaponParts();
        Assert.Equal((3, weapon.GetCategory()), (parts.Distinct().Count(), parts[0].category));
        Assert.Equal(0, pack.GetRecommended());
        pack.SetSelectedWeaponPart(parts[0]);
        Buy(ProductIds.LimitBreakPacks[0]);
        Assert.Equal(1, pack.GetRecommended());
        Assert.Equal((1, false), (CurrencyWallet.Get(parts[0]), pack.IsAvailable()));

        // Steps over the limit break that is due. Without this level the loop below would end at
        // once, with the weapon still at the first limit break.
        weapon.AddUpgradeLevels(1);
        while (!weapon.IsLimitBreakNext()) weapon.AddUpgradeLevels(1);
        Assert.Equal((true, Rarity.UNCOMMON), (pack.IsAvailable(), pack.GetPartsRarity()));
        Assert.All(pack.GetWeaponParts(), static part => Assert.Equal(Rarity.UNCOMMON, part.rarity));
    }

    [Fact]
    public void TheSmallPackOfTheTripleOfferSellsOutAfterFourPurchases()
    {
        var offer = ShopController.GetTripleOfferData();
        Assert.False(offer.IsAvailable());
        offer.Activate();
        Assert.Equal((TripleOfferId.CRAFT, 4), (offer.offerConfigId, offer.GetPurchasesLeft(TripleOfferSize.Small)));
        // The pack is sold out after four purchases. The player still gets the goods for a fifth payment.
        for (var i = 0; i < 5; i++) Buy(ProductIds.GetTripleOffer(TripleOfferId.CRAFT, TripleOfferSize.Small));
        // Five payments at 10 fragments each give 50, while the number of purchases left stops at
        // 0 instead of going to -1.
        Assert.Equal((0, 50), (offer.GetPurchasesLeft(TripleOfferSize.Small), CurrencyWallet.GetGearFragments()));
        Assert.Null(offer.GetRewards(TripleOfferSize.Small));
        offer.Activate();
        Assert.Equal(TripleOfferId.LIMIT_BREAK, offer.offerConfigId);
    }

    [Fact]
    public void TestersGetTheNextTripleOfferAsSoonAsOneIsSoldOut()
    {
        Corvane.gameConfig.iap_testing_enable_all_offers = 1;
        var offer = ShopController.GetTripleOfferData();
        Assert.True(offer.IsAvailable());
        foreach (var size in Enum.GetValues<TripleOfferSize>())
            while (offer.GetPurchasesLeft(size) > 0) offer.Take(TripleOfferId.CRAFT, size);
        Assert.Equal((true, TripleOfferId.LIMIT_BREAK), (offer.IsAvailable(), offer.offerConfigId));
    }

    [Fact]
    public void TheWeaponChestFeaturesANewWeaponEachDay()
    {
        var (first, left) = (ShopController.GetWeaponChestFeaturedWeapon(), ShopController.GetWeaponChestOfferSecondsRemaining());
        Assert.Equal(WeaponId.Crossbow, first.id);
        Assert.InRange(left, 1, Day);
        var rewards = ShopController.GetWeaponChestRewards(10, 300);
        Assert.Equal((300, true), (rewards.loot.Count, ShopController.IsWeaponChestFeaturedOfferCollected()));
        // Once the featured weapon is won, the time left falls to at most 10800 seconds, three
        // hours, or stays shorter if less was left.
        Assert.InRange(ShopController.GetWeaponChestOfferSecondsRemaining(), 1, Math.Min(left, 10800));

        const int level = 8;
        Account.GetStats().RecordMaxClearedEnemyLevel(level, PlayType.STORY);
        var seen = new List<WeaponId>();
        for (var day = 0; day < 4 + 14; day++)
        {
            game.PassTime(Day);
            seen.Add(ShopController.GetWeaponChestFeaturedWeapon().id);
        }
        // The first three days have fixed weapons. From index 3 on the cleared level counts: the
        // first seven weapons all differ, and none has a minimum enemy level above 8.
        Assert.Equal([WeaponId.P90, WeaponId.Plasma, WeaponId.Throwable_Grenade_ElectroTubes], seen[..3]);
        Assert.Equal(7, seen[3..10].Distinct().Count());
        Assert.All(seen[3..], static weapon => Assert.InRange(Database.GetWeaponForId(weapon)!.minimumEnemyLevel, 0, level));
    }

    [Fact]
    public void EachFeaturedPartOfTheUpgradeChestIsWonAtMostOnceADay()
    {
        var weapon = game.Give(WeaponId.AKM, Rarity.RARE);
        while (weapon.GetLimitBreakCount() < 1) weapon.AddUpgradeLevels(1);
        var parts = ShopController.GetAllUpgradeChestFeaturedOffers();
        Assert.All(parts, part => Assert.Equal((weapon.GetCategory(), Rarity.UNCOMMON), (part.wpIdentifier.category, part.wpIdentifier.rarity)));
        var rewards = ShopController.GetUpgradeChestRewards(300).loot;
        // Amounts are ignored in the search, so a part won as a stack of two is found as well and
        // then fails the check for an amount of 1.
        Assert.All(parts, part => Assert.Equal(1, Assert.Single(rewards, won => won.Equals(part, compareAmounts: false)).amount));
        Assert.Empty(ShopController.GetUpgradeChestFeaturedOffers());
        game.PassTime(Day);
        Assert.NotEmpty(ShopController.GetUpgradeChestFeaturedOffers());
    }
}
