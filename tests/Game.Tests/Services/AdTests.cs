/*
 * Checks when ads pay, when they are refused, and how often they are loaded and shown. xUnit makes
 * a new instance for each test case, so each has its own game, with the menu loaded before the
 * test body begins. Some tests put their own source of ads into Ads.Provider. Answers come through
 * callbacks, often in a later frame, so the game must run before they are checked.
 */
namespace Game.Tests;

public sealed class AdTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1, startsAt: DateTime.UnixEpoch.AddYears(56));

    public AdTests()
    {
        Scenes.Load(GameUtils.MenuSceneName);
        Assert.True(game.Until(() => Corvane.isInitialized && SceneReferences.UIDirector != null));
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(HouseAds.Course.Pays, true, true)]
    [InlineData(HouseAds.Course.Fails, true, false)]
    [InlineData(HouseAds.Course.NoneToBeHad, false, false)]
    public void OnlyASuccessfulAdPays(HouseAds.Course course, bool isThere, bool pays)
    {
        Ads.Provider = new HouseAds { course = course };
        bool? answer = null;
        Assert.Equal(isThere, AdsHelper.IsRewardedAvailable(AdPlacements.RewardedRevivePlayer));
        AdsHelper.ShowRewarded(AdPlacements.RewardedRevivePlayer, paid => answer = paid);
        // Null means not answered yet. Even when no ad is to be had, the answer comes only in a
        // later frame.
        Assert.Null(answer);
        game.Run(1);
        Assert.Equal(pays, answer);
    }

    [Fact]
    public void OnlyAnAdThatThePlayerAskedForBringsAReward()
    {
        var network = new HouseAds { course = HouseAds.Course.Pays };
        foreach (var format in Enum.GetValues<AdFormat>())
        {
            List<AdMoment> moments = [];
            // Null means that the ad ended without an error, so a format that brings no reward has
            // not merely failed.
            Assert.Null(game.Until(network.Show(format, moments.Add)));
            Assert.Equal(format == AdFormat.Rewarded, moments.Contains(AdMoment.Rewarded));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnAdPaysWhenThePlayerClosesIt(bool byEscape)
    {
        bool? answer = null;
        AdsHelper.ShowRewarded(AdPlacements.RewardedRevivePlayer, paid => answer = paid);
        game.Run(1);
        if (byEscape) Input.Post(new KeyEvent(Key.Escape, IsDown: true));
        else game.Tap(((AdCard)ServiceCard.Shown!).thanksButton);
        game.Run(0.5f);
        Assert.True(answer);
        Assert.Null(ServiceCard.Shown);
    }

    /// <summary>A network whose ads come or fail as the test says.</summary>
    sealed class Network : IAds
    {
        /// <summary>
        /// Holds the times of loads for rewarded ads only, so that loads of other formats don't
        /// disturb the gaps between them.
        /// </summary>
        public readonly List<float> asked = [];
        public bool has;

        public string Name => "test";

        public string Version => "1";

        public Task Start(AdsAccount account) => Task.CompletedTask;

        public void SetConsent(bool given) { }

        public void ShowDebugger() { }

        public bool IsReady(AdFormat format) => has;

        public Task<string?> Load(AdFormat format)
        {
            if (format == AdFormat.Rewarded) asked.Add(Time.RealNow);
            return Task.FromResult(has ? null : "None today.");
        }

        public Task<string?> Show(AdFormat format, Action<AdMoment> happened)
        {
            // Reports no reward and ends at once, so no card has to be closed before the next ad.
            happened(AdMoment.Displayed);
            return Task.FromResult<string?>(null);
        }

        public AdInfo Describe(AdFormat format) => new("{}", 0);
    }

    [Fact]
    public void ANetworkWithoutAdsIsAskedLessAndLessOften()
    {
        var network = new Network { has = true };
        Ads.Provider = network;
        AdsHelper.ShowRewarded(AdPlacements.RewardedRevivePlayer, static _ => { });
        network.has = false;
        game.Run(60);
        // Only the last two loads count: after a minute without ads, the wait between tries must
        // be about 10 seconds.
        Assert.InRange(network.asked[^1] - network.asked[^2], 9.9f, 10.1f);
    }

    [Fact]
    public void ASecondAdIsRefusedWhileTheFirstIsShown()
    {
        var answers = new List<string>();
        AdsHelper.ShowRewarded(AdPlacements.RewardedRevivePlayer, paid => answers.Add($"first {paid}"));
        AdsHelper.ShowRewarded(AdPlacements.RewardedSkipChestTime, paid => answers.Add($"second {paid}"));
        game.Run(5);
        game.Tap(((AdCard)ServiceCard.Shown!).thanksButton);
        game.Run(0.5f);
        // The order matters: the second request is answered while the first card is still open,
        // and the first pays only after its button is tapped.
        Assert.Equal(["second False", "first True"], answers);
    }

    /// <summary>Asks for an ad every three seconds: + means that it was shown, - that it was refused.</summary>
    [Theory]
    [InlineData("off", "----------")]
    [InlineData("always", "++++++++++")]
    [InlineData("sometimes", "----------")]
    [InlineData("skip", "++++++++++")]
    [InlineData("skip", "---+++++++", "start 10")]
    [InlineData("skip", "+---+---+-", "between 10")]
    [InlineData("skip", "++----++--", "limit 2", "period 17")]
    [InlineData("skip", "+--+--+--+", "between 1000", "force 3")]
    [InlineData("another group", "----------")]
    public void TheRemoteConfigDecidesWhenAnAdIsShown(string status, string expected, params string[] rules)
    {
        Ads.Provider = new Network { has = true };
        // Turns "between 10" into 10. A rule that the row doesn't name becomes -1, which holds
        // nothing back: the bare "skip" row shows all ten ads.
        int Rule(string name) => rules.Where(rule => rule.StartsWith(name)).Select(static rule => int.Parse(rule.Split(' ')[1])).FirstOrDefault(-1);
        var group = status == "another group" ? "unknown" : "some";
        // "another group" is not passed on as a status: it becomes "skip" with a group that
        // ads_groups lacks, and then nothing is shown.
        Corvane.remoteConfig.ads_places = [new() { place = "here", group = group, status = group == "unknown" ? "skip" : status }];
        Corvane.remoteConfig.ads_groups =
        [
            new()
            {
                group = "some", skip_after_start = Rule("start"), skip_after_interstitial = Rule("between"), skip_after_rewarded = -1,
                skip_period_duration = Rule("period"), skip_period_limit = Rule("limit"), force_impression_every = Rule("force"),
            },
        ];
        var seen = "";
        for (var look = 0; look < expected.Length; look++)
        {
            // Counted from the start of the loop, requests come at 3, 6, 9 seconds and so on. With
            // "between 10", the ad at 3 blocks those at 6, 9 and 12; the one at 15 is 12 seconds
            // later and is shown. With "limit 2" and "period 17", the ads at 3 and 6 use up the
            // limit until 21, which is 18 seconds after the first. "force 3" shows every third
            // request in spite of "between 1000".
            game.Run(3);
            seen += Corvane.showInterstitial("here") ? '+' : '-';
        }
        Assert.Equal(expected, seen);
    }
}
