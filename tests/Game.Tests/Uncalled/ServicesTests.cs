/*
 * Checks the Corvane services: event tracking, the banner strip, JSON and text helpers, and the
 * remote configuration. Each test starts its own game process and drives Corvane's static calls,
 * then reads the recorded events, the scene or the configuration. Starting up and fetching take
 * game time, so tests wait with Until before relying on them. In the last test the nested Servers
 * class answers web requests in place of a real network.
 */
namespace Game.Tests.Uncalled;

public sealed class ServicesTests
{
    [Fact]
    public void Events()
    {
        using var game = Quellmark.Start(seed: 1, startsAt: DateTime.UnixEpoch.AddYears(56));
        // Progress stays at 0.9 or below until start-up is finished, and only then reaches 1.
        Assert.InRange(Corvane.initializedProgress, 0, 0.9f);
        Assert.True(game.Until(static () => Corvane.isInitialized));
        Assert.Equal(1, Corvane.initializedProgress);

        (string, int, int, int, string) Last()
        {
            // Chunk events are skipped because they can land between the tracked ones. The three
            // text fields are joined so that one tuple covers them.
            var last = CorvaneEvents.Events.Last(static happened => !happened.Name.StartsWith("chunk", StringComparison.Ordinal));
            return (last.Name, last.Value1, last.Value2, last.Value3, last.Extra + last.Tag1 + last.Tag2);
        }

        // The second tag comes before the numbers and the first comes last, so the joined text
        // shows whether each reached its own field.
        Corvane.trackTagEvent("kettle", "tag2", 1, 2, "extra ", "tag1 ");
        Assert.Equal(("kettle", 1, 2, 0, "extra tag1 tag2"), Last());
        Corvane.trackItem("lamp");
        Assert.Equal(("item", 0, 0, 0, "lamp"), Last());
        Corvane.trackItemLoss("lamp", 2, CorvaneItemType.HardCurrency);
        Assert.Equal(("item_loss", 2, 4, 0, "lamp"), Last());

        Corvane.trackLevelExtraStarted("bonus");
        Assert.Equal(("level_extra_started", 0, 0, 0, "bonus"), Last());
        game.Run(2);
        Corvane.trackLevelExtraCompleted("bonus", 7);
        // The first value is the time since the start, here 2 seconds, and the second is the
        // score. Completing does not clear the start, so the failure tracked next also reports 2.
        Assert.Equal(("level_extra_completed", 2, 7, 0, "bonus"), Last());
        Corvane.trackLevelExtraFailed("bonus", 8);
        Assert.Equal(("level_extra_failed", 2, 8, 0, "bonus"), Last());
        Corvane.trackLevelStageStarted("story", 3);
        Assert.Equal(("level_stage_started", 0, 0, 3, "story"), Last());
        game.Run(2);
        Corvane.trackLevelStageCompleted("story", 3, 7);
        // Starting the stage restarts the clock: 2 seconds and not 4. The third value is the stage
        // number.
        Assert.Equal(("level_stage_completed", 2, 7, 3, "story"), Last());
        Corvane.trackLevelStageFailed("story", 3, 8);
        Assert.Equal(("level_stage_failed", 2, 8, 3, "story"), Last());

        CorvaneEventTester.Test("first steps");
        Assert.Equal([("test_chunk_lc2", 5), ("first steps", 1), ("test_tutorial", 2)],
            CorvaneEvents.Events.TakeLast(3).Select(static happened => (happened.Extra, happened.Value1)));

        // Level and currencies are set beforehand because later events carry them, as the
        // premium_disabled event shows.
        Corvane.overrideTrackLevel(9);
        CorvaneEvents.setSoftCurrency(50);
        CorvaneEvents.setHardCurrency(5);
        Corvane.enablePremium();
        Assert.True(Corvane.isPremium());
        Corvane.disablePremium();
        Assert.False(Corvane.isPremium());
        var last = CorvaneEvents.Events.Last();
        Assert.Equal(("premium_disabled", 9, 50, 5), (last.Name, last.Level, last.SoftCurrency, last.HardCurrency));
        // Only the first of the two calls may show the popup; the tuple evaluates them left to
        // right.
        Assert.Equal((true, false), (Corvane.showRateAppPopup(), Corvane.showRateAppPopup()));
    }

    [Fact]
    public void ABanner()
    {
        using var game = new GameProcess();
        game.Scenes.Enter(new("Test"));
        RemoteConfigManager.config.ads_settings = new() { banner_bg_color = "#FF0000", banner_bg_padding = 10 };
        // The banner's colour and padding are set in the configuration first, then refreshed, and
        // only then is the banner shown.
        Corvane.refreshRemoteConfig();
        CorvaneBanner.Show(50);
        var strip = CorvaneBanner.Instance!.GetInChildren<Image>()!;
        Assert.Equal((180, new(1, 0, 0)), (strip.Rect.Height, strip.Color));
        // Even with the padding of 10 the height would be negative, so it is held at 0.
        CorvaneBanner.Show(-50);
        Assert.Equal(0, strip.Rect.Height);
        CorvaneBanner.Hide();
        Assert.False(strip.Object.Active);
    }

    [Fact]
    public void TextsOfTheKit()
    {
        using var game = new GameProcess();
        game.Scenes.Enter(new("Test"));
        // Whole numbers come back as long, hence 1L.
        Assert.Equal([1L, "two"], CorvaneJsonUtils.ParseList("""[1, "two"]""")!);
        // Valid JSON that is not a list gives null instead of an exception.
        Assert.Null(CorvaneJsonUtils.ParseList("""{ "one": 1 }"""));
        var values = new Dictionary<string, object> { ["one"] = 1 };
        Assert.Equal(("1", "none", """{"one":1}"""), (CorvaneJsonUtils.GetString(values, "one", "none"), CorvaneJsonUtils.GetString(values, "two", "none"),
            CorvaneJsonUtils.Serialize(values)));

        var label = new SceneObject("Label").Add<Label>();
        // The code holds a backslash and an n, two characters, which become a real line break when
        // the label wakes.
        label.Object.Add<CorvaneLocalizedUIText>().stringCode = "two\\nlines";
        Scenes.Active.Add(label.Object).Wake();
        Assert.Equal("two\nlines", label.Text);
    }

    [Fact]
    public void AfterAnUpdateTheServersMayAskForANewConfiguration()
    {
        using var game = new GameProcess(new() { Version = Quellmark.Version, StartsAt = DateTime.UnixEpoch.AddYears(56) });
        var price = 1;
        // The lambda captures the variable price, so replies follow its later change. With two
        // dollar signs only the doubled braces insert a value, and single ones are plain JSON.
        Web.Line = new Servers(address => new(200, address.Contains("migrate", StringComparison.Ordinal) ? """{ "reloadConfig": 1 }"""
            : $$"""{ "game_settings": { "general_revive_price": {{price}} } }"""));
        Corvane.init(new() { appKey = "key", appSecret = "secret", host = "https://kit.example" });
        Assert.True(game.Until(static () => Corvane.isInitialized, within: 6));
        price = 2;
        // The migration reply asks for a reload, which makes the kit fetch the settings again and
        // receive the new price of 2.
        Corvane.requestConfigMigration("1.0.0");
        Assert.True(game.Until(static () => Corvane.gameConfig.general_revive_price == 2));
    }

    sealed class Servers(Func<string, WebReply> answer) : IWeb
    {
        public async Task<WebReply> Send(string address, string? body, float timeOut)
        {
            // The delay comes before the answer is worked out, so a reply reflects the state at
            // its end. Body and time limit play no part.
            await Wait.RealSeconds(0.1f);
            return answer(address);
        }
    }
}
