/*
 * Runs the game against made-up answers from the publisher's servers and checks what it makes of
 * good, damaged and missing data. Start and StartWith create a game, put a fake in place of the
 * network and wait until the kit is ready. Games started within one test share its temporary
 * folder, so a later one sees the configuration, the consent and the films that an earlier one
 * saved. Each game is therefore disposed before the next one starts, and Dispose deletes the
 * folder at the end.
 */
namespace Game.Tests;

/// <summary>Tests what the publisher's servers send: the game's configuration and texts, and films that advertise other games.</summary>
public sealed class KitTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("kit").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The name holds the app key and the version given in StartWith. If they differ, the tests
    /// below damage or lock a file that the game never opens.
    /// </summary>
    string Cache => Path.Combine(folder, $"corvane_key_{Quellmark.Version}");

    GameProcess Start(WebReply reply) => StartWith(_ => reply);

    GameProcess StartWith(Func<string, WebReply> answer)
    {
        var game = new GameProcess(new() { DataFolder = folder, Version = Quellmark.Version, StartsAt = DateTime.UnixEpoch.AddYears(56) });
        // This must happen before Corvane.init, which sends the first request.
        Web.Line = new Servers(answer);
        Corvane.init(new() { appKey = "key", appSecret = "secret", host = "https://kit.example" });
        Assert.True(game.Until(() => Corvane.isInitialized, within: 6));
        return game;
    }

    sealed class Servers(Func<string, WebReply> answer) : IWeb
    {
        public async Task<WebReply> Send(string address, string? body, float timeOut)
        {
            // The delay makes an answer arrive some frames after the request, so the game has to
            // wait for it as it would for a real server.
            await Wait.RealSeconds(0.2f);
            return answer(address);
        }
    }

    [Fact]
    public void FieldsMissingInAReceivedConfigurationKeepTheirDefaults()
    {
        Dictionary<string, object?> own;
        // The first run has neither network nor cache, so its values are the game's own defaults,
        // against which the next run is compared.
        using (Start(new(0, "", "no network"))) own = Values(Corvane.gameConfig);
        using (Start(new(200, """
            { "game_settings": { "general_revive_price": 55, "worlds": null }, "runtime": { "segment": 7 },
              "game_messages": [null], "ads_places": [null] }
            """)))
        {
            var received = Values(Corvane.gameConfig);
            // The null for "worlds" counts as missing, so the price is the one field that differs.
            Assert.Equal(["general_revive_price"], own.Keys.Where(name => !Equals(own[name], received[name])));
            Assert.Equal(55, Corvane.gameConfig.general_revive_price);
            // The segment from the configuration, 7, is added to the version after a dot.
            Assert.Equal(Quellmark.Version + ".7", AndroidNativeBridge.getBuildVersion());
            // The list holds only a null entry, and the search must pass over it and find nothing.
            Assert.Null(Corvane.remoteConfig.findAdsPlace("none"));
            Assert.Equal(0, Corvane.remoteConfig.runtime.status);
            Assert.Contains(CorvaneEvents.Events, happened => happened is { Name: "config_loaded", Extra: "network" });
        }
        // The price of 1 in a failed reply is ignored. The 55 comes from the cache that the run
        // before has left.
        using (Start(new(500, """{ "game_settings": { "general_revive_price": 1 } }""")))
            Assert.Equal(55, Corvane.gameConfig.general_revive_price);
        // A successful reply replaces the cache, so null settings lead back to the defaults and
        // not to 55.
        using (Start(new(200, """{ "game_settings": null, "runtime": null }""")))
            Assert.Equal(new CorvaneGameConfig().general_revive_price, Corvane.gameConfig.general_revive_price);
    }

    /// <summary>
    /// The cases are a text that breaks off, one that isn't JSON, settings of the wrong type, an
    /// error instead of settings, and a number too large for its field.
    /// </summary>
    [Theory]
    [InlineData("{ \"game_settings\": { \"general_revive_price\"")]
    [InlineData("not even that")]
    [InlineData("{ \"game_settings\": 12 }")]
    [InlineData("{ \"error\": \"Nobody knows this key.\" }")]
    [InlineData("{ \"game_settings\": { \"general_revive_price\": 1e99 } }")]
    public void TheGameUsesItsPackagedConfigurationIfTheCachedOneIsDamaged(string damaged)
    {
        // Written before the start, because the game turns to the cache when the network gives no
        // answer.
        File.WriteAllText(Cache, damaged);
        using var game = Start(new(0, "", "no network"));
        Assert.Equal(new CorvaneGameConfig().general_revive_price, Corvane.gameConfig.general_revive_price);
        // The default price alone could also come from an empty configuration. This advertising
        // place shows that the packaged one was loaded.
        Assert.Equal("always", Corvane.remoteConfig.findAdsPlace("ad_rewarded_REVIVE_PLAYER")?.status);
        Assert.True(game.Log.Has(LogLevel.Warning, "The cached configuration can't be read"));
    }

    [Fact]
    public void TheGameStartsWhileAnotherProgramHoldsTheCachedConfiguration()
    {
        // FileShare.None makes other attempts to open the file fail. It is declared before the
        // game, so it is released only after the game has ended.
        using var other = new FileStream(Cache, FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        using var game = Start(new(0, "", "no network"));
        Assert.Equal("always", Corvane.remoteConfig.findAdsPlace("ad_rewarded_REVIVE_PLAYER")?.status);
        Assert.True(game.Log.Has(LogLevel.Warning, "The cached configuration can't be read"));
    }

    [Fact]
    public void AnUnreadableLootTableDoesNotAffectOtherSettings()
    {
        // The table is JSON inside a text, and it breaks off. The rest of the configuration can
        // still be read, so the price of 55 is kept and only the table falls back to its default.
        using var game = Start(new(200, """{ "game_settings": { "loot_drop_table": "[[1, 2", "general_revive_price": 55 } }"""));
        Assert.Equal((new CorvaneGameConfig().loot_drop_table, 55), (Corvane.gameConfig.loot_drop_table, Corvane.gameConfig.general_revive_price));
        Assert.True(game.Log.Has(LogLevel.Warning, "loot_drop_table"));
    }

    [Fact]
    public void RequestsToOtherMachinesMustUseHttps()
    {
        using var game = new GameProcess(new());
        var error = "";
        // Ask runs in the background while Until moves the game on, and error stays empty until
        // the request has failed.
        Ask().Forget();
        Assert.True(game.Until(() => error.Length > 0));
        Assert.Contains("https", error);

        // Names under ".invalid" are reserved and never belong to a real machine, so the test
        // can't reach anyone.
        async Task Ask() => error = (await Web.Get("http://studio.invalid/time", timeOut: 1, token: "secret")).Error;
    }

    [Fact]
    public void PlaceholdersAreNumberedFromOneAndUntranslatedTextsStayEnglish()
    {
        using var game = Start(new(200, """
            { "game_messages": [
                { "code": "ab_cow_boy", "text_en": "Shot {1} of {2}, {0}", "text_de": "Schuss {1}" },
                { "code": "new", "text_en": "New" }, { "code": "new", "text_en": "Newer" }, { "code": "late", "text_en": "Late", "text_de": "" } ] }
            """));
        // The first argument fills {1}. {2} has no argument and {0} is not a placeholder, so both
        // stay as they are.
        Assert.Equal("Shot 5 of {2}, {0}", Corvane.getLocalizedString("ab_cow_boy", "5"));
        Assert.Equal("Front Desk", Corvane.getLocalizedString("weapon_front_desk"));
        // An unknown code is returned as it is, so a missing text shows on the screen instead of
        // causing an error.
        Assert.Equal("no_such_text", Corvane.getLocalizedString("no_such_text"));
        // Several texts with the same code are variants, one of which is picked at each call. With
        // 50 calls it is very unlikely that one of the two never comes.
        Assert.Equal(["New", "Newer"], Enumerable.Range(0, 50).Select(_ => Corvane.getLocalizedString("new")).Distinct().Order());
        Corvane.changeLanguage(CorvaneLanguage.German);
        Assert.Equal(("Schuss 5", false), Corvane.remoteConfig.getLocalizedTuple("ab_cow_boy", "5"));
        // The second value tells that the English text was used for want of a translation. An
        // empty German text counts as missing.
        Assert.Equal(("Late", true), Corvane.remoteConfig.getLocalizedTuple("late"));
        Assert.Equal(("Front Desk", true), Corvane.remoteConfig.getLocalizedTuple("weapon_front_desk"));
    }

    [Fact]
    public void TheGameStartsEvenIfTheAdvertisingIdNeverComes()
    {
        using var game = new GameProcess(new() { DataFolder = folder, Language = "hi-IN" });
        // The platform is replaced before the start, which asks it for the advertising id.
        AndroidNativeBridge.Native = new SlowPlatform();
        CorvaneApp.init();
        Assert.True(game.Until(() => Corvane.isInitialized, within: 6));
        Assert.Equal("hi", Corvane.runtimeInfo.language);
        // The device's language is Hindi. The game uses English instead, because its typeface has no Hindi letters.
        Assert.Equal(CorvaneLanguage.English, Corvane.getCurrentLanguage());
        Assert.True(Corvane.showCustomRateAppPopup());
        Assert.False(Corvane.showCustomRateAppPopup());
        var id = KitStorage.instance.idfv;
        // The first run must end before the next one opens the same folder. The using statement
        // disposes this game once more at the end, so Dispose has to allow a second call.
        game.Dispose();
        using var next = new GameProcess(new() { DataFolder = folder });
        Assert.Equal((id, true), (KitStorage.instance.idfv, KitStorage.instance.rateAppPopupWasShowed));
    }

    sealed class SlowPlatform : IKitNative
    {
        /// <summary>
        /// A task that never ends, so only a time limit in the game can let the start go on.
        /// </summary>
        public Task<string?>? RequestAdvertisingId() => new TaskCompletionSource<string?>().Task;

        public void showRateAppPopup() { }

        public void Tell(string method, params ReadOnlySpan<object> arguments) { }
    }

    [Fact]
    public void AtMostOneErrorIsReportedInSixSeconds()
    {
        using var game = Start(new(0, "", "no network"));
        Log.Error("one", new InvalidOperationException());
        game.Run(5);
        Log.Error("two", new InvalidOperationException());
        game.Run(2);
        Log.Error("three", new InvalidOperationException());
        // "one" is sent at 0 seconds, "two" comes at 5 and is dropped, and "three" is sent at 7.
        // The dropped error isn't sent later either.
        Assert.Equal(["one", "three"], CorvaneEvents.Events.Where(happened => happened.Name == "exception")
            .Select(happened => PlainJson.Read<CorvaneLog.ExceptionRecord>(happened.Extra).exception));
    }

    /// <summary>Also tests that there are no ads until the player has agreed.</summary>
    [Fact]
    public void ConsentIsAskedOnceForEachVersionOfTheTerms()
    {
        // The argument is the moment from which the terms apply, in seconds since 1970.
        static WebReply Terms(int since) => new(200, $$"""{ "runtime": { "status": 1, "gdpr_applicable": {{since}} } }""");
        static bool HasAds() => Corvane.isRewardedAvailable(AdPlacements.RewardedRevivePlayer);
        using (var game = Start(Terms(1)))
        {
            Assert.Equal((true, false), (CorvaneUI.IsPopupShowed, HasAds()));
            ((CorvaneUI)ServiceCard.Shown!).ClickOk();
            // The click takes effect in the frames that follow, so the game runs briefly before
            // the check.
            game.Run(0.1f);
            Assert.Equal((false, true), (CorvaneUI.IsPopupShowed, HasAds()));
        }
        using (Start(Terms(1))) Assert.Equal((false, true), (CorvaneUI.IsPopupShowed, HasAds()));
        // The player agreed in 2026 by the game's clock, and these terms apply from the start of
        // 2027. The earlier consent no longer counts, so the question returns and the ads stop.
        using (Start(Terms((int)(DateTime.UnixEpoch.AddYears(57) - DateTime.UnixEpoch).TotalSeconds)))
            Assert.Equal((true, false), (CorvaneUI.IsPopupShowed, HasAds()));
    }

    [Fact]
    public void FilmsAboutOtherGamesAreShownInTurn()
    {
        // The cases are tried in order: the list of films, then the lost film, then all other
        // addresses. The last answer serves both as the configuration and as the content of films
        // B and C.
        static WebReply Answer(string address) => address switch
        {
            _ when address.Contains("/promo/", StringComparison.Ordinal) => new(200, """
                { "lines": [ { "app_title": "A", "creative_url": "https://films.example/lost" },
                    { "app_title": "B", "creative_url": "https://films.example/b", "creative_type": "video",
                      "click_url": "https://kit.example/click?b" },
                    { "app_title": "C", "creative_url": "https://films.example/c", "creative_type": "video" } ] }
                """),
            _ when address.EndsWith("lost", StringComparison.Ordinal) => new(404, "Not here"),
            _ => new(200, "{ \"runtime\": {} }"),
        };
        using (var game = StartWith(Answer))
        {
            Assert.False(CorvanePromo.isAvailable());
            game.Run(25);       // the films come 20 seconds after the start
            // Film A can't be loaded and is left out, so the turn goes from C back to B.
            Assert.Equal(["B", "C", "B"], Enumerable.Range(0, 3).Select(static _ => CorvanePromo.show()!.app_title));
            CorvanePromo.click().Forget();
            // A second click on the same film sends no second event.
            CorvanePromo.click().Forget();
            game.Run(1);
            Assert.Single(CorvaneEvents.Events, static happened => happened.Name == "cross_click");
            Corvane.enablePremium();
            Assert.Null(CorvanePromo.show());
        }
        // The file is named after the MD5 of the film's address, and it stays in the folder after
        // the game has ended.
        Assert.True(File.Exists(Path.Combine(folder, "corvanepromo_" + CorvanePromo.createMD5("https://films.example/b") + ".mp4")));
    }

    [Fact]
    public void KeysForOutsideServicesComeFromThePublishersServers()
    {
        using var game = Start(new(200, """
            { "runtime": {},
              "Configuration": [ { "Name": "admob_app_id", "Data": "1" }, { "Name": "admob_app_id", "Data": "2" }, { "Name": "other" } ] }
            """));
        CorvaneSettings? learned = null;
        Learn().Forget();
        game.Run(1);
        // Of two entries with the same name the last one counts, so the id is "2". An entry
        // without data does no harm, and a key that wasn't sent is empty, not null.
        Assert.Equal(("2", ""), (learned?.admob_app_id, learned?.facebook_app_id));

        async Task Learn() => learned = await CorvaneSettings.Load();
    }

    /// <summary>
    /// Reflection reads the public fields, so a setting added later is compared without a change
    /// here.
    /// </summary>
    static Dictionary<string, object?> Values(CorvaneGameConfig config) =>
        typeof(CorvaneGameConfig).GetFields().ToDictionary(field => field.Name, field => field.GetValue(config));
}
