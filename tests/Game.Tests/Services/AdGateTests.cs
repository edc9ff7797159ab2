/*
 * Asks for an ad between levels as different kinds of player and checks who sees one. StartWithAds
 * starts a game whose rules let a usual player see ads; a row of players then changes one rule or
 * one piece of saved data. The closed callback tells the two apart: it comes at once for those who
 * see no ad, and for the others only after the card is closed.
 */
namespace Game.Tests;

public sealed class AdGateTests
{
    const int Day = 24 * 3600;

    static CorvaneGameConfig Rules => Corvane.gameConfig;

    /// <summary>
    /// Become runs in the started game, after StartWithAds has set its rules, so it can override
    /// them. At level index n, a limit of n + 1 refuses the ad and a limit of n allows it.
    /// </summary>
    static readonly (string Player, bool Sees, Action Become)[] players =
    [
        ("a usual player", true, static () => { }),
        ("a usual player while ads are off", false, static () => Rules.show_interstitials = 0),
        ("a player who started with an old version", false, static () => Rules.no_interstitials_if_first_version_lower_than = "99.0"),
        ("a player who started with this version", true, static () => Rules.no_interstitials_if_first_version_lower_than = Quellmark.Version),
        ("a newcomer", false, static () => Rules.no_interstitials_before_global_level_index = CampaignProgress.GetGlobalLevelIndex() + 1),
        ("a player at the first level with ads", true,
            static () => Rules.no_interstitials_before_global_level_index = CampaignProgress.GetGlobalLevelIndex()),
        ("a player who paid lately", false, static () => Pay(daysAgo: 2)),
        ("a player who paid long ago", true, static () => Pay(daysAgo: 4)),
        ("a VIP", false, static () => Vip.GetData().endTimestamp = Utils.GetTimestamp() + Day),
    ];

    /// <summary>
    /// Timestamps count seconds. Two days back is 172800 seconds, within the 3 days that
    /// StartWithAds sets, so no ad comes; four days back is outside.
    /// </summary>
    static void Pay(int daysAgo) => GameStorage.Save(new Purchaser.Data { lastPurchaseTimestamp = Utils.GetTimestamp() - daysAgo * Day });

    [Fact]
    public void SomePlayersSeeNoAdsBetweenLevels()
    {
        foreach (var (player, sees, become) in players)
        {
            using var game = StartWithAds();
            // This request must leave no offer event, as the tutorial is not complete yet: the
            // list checked below may hold only "here".
            AdsHelper.TryShowInterstitial("in the tutorial");
            TutorialFlow.ForceMainComplete();
            become();
            var goesOn = false;
            AdsHelper.TryShowInterstitial("here", closed: () => goesOn = true);
            Assert.True(goesOn != sees, player);
            game.Run(1);
            ServiceCard.Close();
            game.Run(1);
            Assert.True(goesOn, player);
            var offers = CorvaneEvents.Events.Where(static happened => happened.Name == "interstitial_offer")
                .Select(static happened => happened.Extra);
            Assert.True(offers.SequenceEqual(sees ? ["here"] : []), player);
        }
    }

    [Fact]
    public void APremiumPlayerGoesOnAtOnce()
    {
        using var game = StartWithAds();
        TutorialFlow.ForceMainComplete();
        Corvane.enablePremium();
        var calls = 0;
        AdsHelper.TryShowInterstitial("here", closed: () => calls++);
        // A count instead of a flag, so that a second callback fails the test, too.
        Assert.Equal(1, calls);
    }

    static GameProcess StartWithAds()
    {
        var game = Quellmark.Start(seed: 1);
        game.EnterMenu();
        Assert.True(game.Until(static () => Corvane.isInitialized && ServerClock.IsSynchronised));
        // "always" lets requests for this place pass the remote config, so the rules below decide.
        Corvane.remoteConfig.ads_places = [new() { place = "here", status = "always" }];
        Rules.show_interstitials = 1;
        Rules.no_interstitials_since_last_purchase = 3;
        Rules.no_interstitials_before_global_level_index = 0;
        return game;
    }

    [Fact]
    public void ADeveloperCanGetRewardsWithoutWatchingAds()
    {
        using var game = Quellmark.Start(seed: 1);
        AdsHelper.SetSkipAds(true);
        var paid = false;
        Assert.True(AdsHelper.IsRewardedAvailable("anywhere"));
        AdsHelper.ShowRewarded("anywhere", pays => paid = pays);
        // No frame runs after the request, so the reward must come within the call.
        Assert.True(paid);
    }
}
