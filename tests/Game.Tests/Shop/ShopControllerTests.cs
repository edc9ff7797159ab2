/*
 * Checks how ShopConfig corrects configured values and how the monthly offers renew when a month
 * of the shop ends. The game starts just before such a boundary, and the constructor then sets
 * known amounts, so a test crosses into the next month by running a few seconds.
 */
namespace Game.Tests;

public sealed class ShopControllerTests : IDisposable
{
    /// <summary>
    /// Months here are blocks of 30 days counted from FirstMonth, so the boundaries lie at
    /// FirstMonth + n * Month; the game starts shortly before n = 11.
    /// </summary>
    const int Month = 30 * 86400, FirstMonth = 1620721007;

    /// <summary>When each test starts, the shop's current month ends in four seconds.</summary>
    readonly GameProcess game = Quellmark.Start(seed: 1, startsAt: DateTime.UnixEpoch.AddSeconds(FirstMonth + 11 * Month - 4));

    public ShopControllerTests() => KnownAmounts.Use();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ConfiguredValuesOutOfRangeAreCorrected()
    {
        var remote = new CorvaneGameConfig
        {
            iap_upgrade_chest_refresh_interval = 5, iap_weapon_chest_refresh_interval = 40000000, iap_lmgpack_recur_interval = -5,
            iap_tripleOffer_recur_interval = 10, iap_gemspack_first_purchase_bonus = 2, iap_cash_purchases = "no list", iap_gem_purchases = "[]",
        };
        var config = new ShopConfig(remote);
        // 5 is raised to 30, 10 to 60, and 40000000 is lowered to 31536000; -5 becomes -1, and a
        // bonus of 2 counts as off. Below, the unreadable list and the empty one give way to the
        // defaults.
        Assert.Equal((30, 31536000, -1, 60, false), (config.upgradeChestRefreshInterval, config.weaponChestRefreshInterval,
            config.lmgPackRecurInterval, config.tripleOfferRecurInterval, config.gemsPackFirstPurchaseBonus));
        var own = new ShopConfig(new CorvaneGameConfig());
        Assert.Equal(own.cashPurchases, config.cashPurchases);
        Assert.Equal(own.gemPurchases, config.gemPurchases);
    }

    [Fact]
    public void SoldOutOffersAreAvailableAgainInTheNextMonth()
    {
        Assert.False(ShopController.IsMonthlyOffersAvailable());
        game.Run(2);
        Assert.InRange(ShopController.GetMonthlyOfferSecondsRemaining(), 1, 3);
        // Six purchases against a limit of five: the number left stops at 0, and the other offer
        // keeps its own five.
        for (var i = 0; i < 6; i++) ShopController.PurchaseMonthlyOffer(MonthlyOfferId.PILE_OF_TOOLS);
        Assert.Equal((0, 5), (ShopController.GetMonthlyOffersLeft(MonthlyOfferId.PILE_OF_TOOLS),
            ShopController.GetMonthlyOffersLeft(MonthlyOfferId.PILE_OF_MATERIALS)));
        game.Run(4);
        Assert.InRange(ShopController.GetMonthlyOfferSecondsRemaining(), Month - 4, Month);
        Assert.Equal(5, ShopController.GetMonthlyOffersLeft(MonthlyOfferId.PILE_OF_TOOLS));
    }
}
