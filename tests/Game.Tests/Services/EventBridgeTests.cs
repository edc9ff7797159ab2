/*
 * Checks the events that the game hands to the publisher's kit: their values, the player's state
 * in them, which repeats are dropped, and the text passed to the device's platform. Each test gets
 * a new game, started by the field initializer and run by the constructor until the kit is ready.
 * Tests then call a tracking method, move the game's time on with Run or Frame, and read
 * CorvaneEvents.Events, where new events come last. Since needs a count taken before the calls
 * under test, as the start sends events too.
 */
namespace Game.Tests;

public sealed class EventBridgeTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1, startsAt: DateTime.UnixEpoch.AddYears(56));

    public EventBridgeTests() => game.Until(static () => Corvane.isInitialized);

    public void Dispose() => game.Dispose();

    static KitEvent Last => CorvaneEvents.Events.Last();

    static IEnumerable<string> Since(int count) => CorvaneEvents.Events.Skip(count).Select(static happened => happened.Name);

    [Fact]
    public void EveryEventSaysItsSourceAndThePlayersState()
    {
        Corvane.trackLevelStarted("story", 4);
        game.Run(3);
        Corvane.trackLevelCompleted("story", 4, 0);
        // Value1 is the time since the level's start, here 3 seconds. Level 5 is completed below
        // without a start and gets 0.
        Assert.Equal(("level_completed", 3, 4), (Last.Name, Last.Value1, Last.Level));
        Corvane.trackLevelCompleted("story", 5, 0);
        Assert.Equal((0, 5), (Last.Value1, Last.Level));

        Corvane.trackSoftIncome(50, 100, "chest");
        // The second argument is the balance before the change, so the event carries 100 + 50 =
        // 150. Hard currency works the same way below: 100 - 30 = 70.
        Assert.Equal((50, 100, "chest", 150), (Last.Value1, Last.Value2, Last.Extra, Last.SoftCurrency));
        Corvane.trackItem("lamp", 2, CorvaneItemType.Ads, new() { ["lit"] = true });
        Assert.Equal(("item", 2, 2, "lamp", "{\"lit\":true}"), (Last.Name, Last.Value1, Last.Value2, Last.Extra, Last.Tag1));
        Corvane.trackHardOutcome(30, 100);
        Assert.Equal((150, 70), (Last.SoftCurrency, Last.HardCurrency));
        GameStorage.IsStagePlayed = true;
        Corvane.trackSoftIncome(5, 150, "drop");
        // While a stage is played, the event has the new balance, 155, but the store keeps 150.
        // The first event after the stage writes 155.
        Assert.Equal((155, 150), (Last.SoftCurrency, game.Store.GetInt("CORVANE_ANALYTIC_SCURRENCY")));
        GameStorage.IsStagePlayed = false;
        Corvane.trackScreen("home");
        Assert.Equal(155, game.Store.GetInt("CORVANE_ANALYTIC_SCURRENCY"));
        Assert.Equal((RuntimeInfoManager.info.deviceId, Quellmark.Version), (Last.DeviceId, Last.AppVersion));
    }

    [Fact]
    public void QuickRepeatsAreNotSent()
    {
        var count = CorvaneEvents.Events.Count;
        Corvane.trackChunkStarted("12", 1);
        Corvane.trackChunkCompleted();
        Corvane.trackChunkCompleted();
        Corvane.trackRewardedOffer(AdPlacements.RewardedRevivePlayer);
        game.Run(3);
        // Three seconds after the first offer, the same placement is dropped, while another
        // placement goes through at once. Six seconds after the first offer it is sent again.
        Corvane.trackRewardedOffer(AdPlacements.RewardedRevivePlayer);
        Corvane.trackRewardedOffer(AdPlacements.RewardedSkipChestTime);
        Corvane.trackTutorialStep("11", "1");
        Corvane.trackTutorialStep("11", "1");
        Assert.Equal(["chunk_started", "chunk_completed", "rewarded_offer", "rewarded_offer", "tutorial_step"], Since(count));
        game.Run(3);
        Corvane.trackRewardedOffer(AdPlacements.RewardedRevivePlayer);
        Assert.Equal(("rewarded_offer", AdPlacements.RewardedRevivePlayer), (Last.Name, Last.Extra));
    }

    [Fact]
    public void TheParametersOfAnEventAreSentAsOneText()
    {
        var told = new List<string>();
        AndroidNativeBridge.Native = new Listener(told);
        CorvaneEvents.trackFullFirebaseEvent("Donate", 0.5f,
            new() { ["a"] = 1, ["b"] = "x", ["c"] = 1.5f, ["d"] = true, ["e"] = new[] { 1, 2 }, ["f"] = null! });
        // An entry is name, value and type, parted by "%|%", and each entry, the last one too,
        // ends with "}&%&{". The array becomes JSON, and the null parameter "f" is left out.
        Assert.Equal(["trackFullFirebaseEvent Donate 0.5 a%|%1%|%int}&%&{b%|%x%|%string}&%&{"
            + "c%|%1.5%|%float}&%&{d%|%True%|%bool}&%&{e%|%[1,2]%|%json}&%&{"], told);
        told.Clear();
        Corvane.logFirebaseEvent("");
        Corvane.logFirebaseEvent("Donate", "", 1);
        Corvane.logFirebaseEvent("Donate", "a", 1);
        // The call with an empty event name sends nothing. An empty parameter name leads to the
        // plain event without parameters.
        Assert.Equal(["trackFirebaseEvent Donate ", "trackFullFirebaseEvent Donate 0 a%|%1%|%int}&%&{"], told);
    }

    /// <summary>Stands in for the device's platform, and records the calls that it gets.</summary>
    sealed class Listener(List<string> told) : IKitNative
    {
        public Task<string?>? RequestAdvertisingId() => null;
        public void showRateAppPopup() => Tell(nameof(showRateAppPopup));
        /// <summary>
        /// An empty last argument stays visible as a space at the end, as in "trackFirebaseEvent
        /// Donate ".
        /// </summary>
        public void Tell(string method, params ReadOnlySpan<object> arguments) =>
            told.Add($"{method} {string.Join(' ', arguments!)}");
    }

    [Fact]
    public void TheFrameRateIsReported()
    {
        game.Run(21);
        Assert.Equal(("fps", 60), (Last.Name, Last.Value1));
        // This event takes the place of the last one, so the check after the pause can pass only
        // with a new fps event.
        CorvaneEvents.trackEvent("pause");
        Time.Scale = 0;
        game.Run(15);
        Time.Scale = 1;
        // The 15 seconds at time scale 0 don't lower the reported rate, which is 60 again.
        game.Run(5);
        Assert.Equal(("fps", 60), (Last.Name, Last.Value1));
        Corvane.trackScreen("slow");
        for (var frame = 0; frame < 100; frame++) game.Frame(0.1f);
        // Opening the next screen sends the report about the one before: 100 frames of 0.1 seconds
        // make 10 seconds at about 10 frames a second.
        Corvane.trackScreen("next");
        Assert.Equal(("fps_screen", "slow", 10), (Last.Name, Last.Extra, Last.Value2));
        Assert.InRange(Last.Value1, 6, 10);
    }

    [Fact]
    public void ACrashOfAnEarlierRunIsReportedOnce()
    {
        game.CrashReports.Enqueue((DateTime.UnixEpoch, "at the end of the world"));
        CorvaneEvents.trackCrashReports();
        // The first call takes the report out of the queue, so the second finds nothing to send.
        CorvaneEvents.trackCrashReports();
        Assert.Equal("at the end of the world", Assert.Single(CorvaneEvents.Events, static happened => happened.Name == "crash_report").Extra);
    }
}
