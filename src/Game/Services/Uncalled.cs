/*
 * Offers further entry points for events, adverts for other games, remote configuration and
 * conversion values, along with a few small helpers. The tracking methods of Corvane mostly pass
 * their arguments on to CorvaneEvents, which adds times and tutorial history before an event goes
 * out. Some calls depend on earlier ones: CorvanePromo.click opens the advert that show chose
 * last, an extra or a stage must be started before its seconds can be measured, and
 * ConversionManager.init replaces everything that earlier requests have learned.
 */
using Newtonsoft.Json;

namespace Game;

// These members work, but the game does not call them at present.

public static partial class AdsManager
{
    // The ads of this version have no banners.

    public static void showBanner() { }

    public static void hideBanner() { }
}

public static partial class Corvane
{
    public static void showBanner() => AdsManager.showBanner();

    public static void hideBanner() => AdsManager.hideBanner();

    public static void enablePremium()
    {
        // The flag is stored before the banner and the event are dealt with, so an error in those
        // can't lose it.
        SetPremium(true);
        hideBanner();
        trackEvent("premium_enabled");
    }

    public static void disablePremium()
    {
        SetPremium(false);
        showBanner();
        trackEvent("premium_disabled");
    }

    static void SetPremium(bool on)
    {
        KitStorage.instance.isPremium = on;
        KitStorage.save();
    }

    /// <summary>Empty, because no server sends messages to this version.</summary>
    public static void RequestNotificationToken() { }

    public static void trackEventWithoutInit(string name, string extra) => CorvaneEvents.trackEventWithoutInit(name, extra);

    public static void setCrashlyticsParam(string key, string value) => CorvaneEvents.setCrashlyticsParam(key, value);

    public static void logFBAppEvent(string name, float? value = null, Dictionary<string, object>? parameters = null) =>
        CorvaneEvents.trackFullFacebookEvent(name, value, parameters);

    /// <summary>
    /// An event without a name is dropped. A missing text is sent as an empty one.
    /// </summary>
    public static void logFirebaseEvent(string? name, string? text = null)
    {
        if (!string.IsNullOrEmpty(name)) CorvaneEvents.logFirebaseEvent(name, text ?? "");
    }

    /// <summary>
    /// Sends an event with one parameter: the key "item" and the value 7 become a dictionary with
    /// that one entry. Without a key or a value the event goes out without parameters, and without
    /// a name nothing is sent.
    /// </summary>
    public static void logFirebaseEvent(string? name, string? key, object? value)
    {
        // The dictionary makes the compiler choose the overload with the float value, so this
        // method does not call itself.
        if (string.IsNullOrEmpty(key) || value == null) logFirebaseEvent(name);
        else if (!string.IsNullOrEmpty(name)) logFirebaseEvent(name, null, new Dictionary<string, object> { [key] = value });
    }

    public static void logFirebaseEvent(string name, float? value, Dictionary<string, object>? parameters) =>
        CorvaneEvents.trackFullFirebaseEvent(name, value, parameters);

    public static void trackTutorialStep(string tutorial, string step) => CorvaneEvents.trackTutorialStep(tutorial, step);

    /// <summary>
    /// Has no value3, so CorvaneEvents sends 0 for it.
    /// </summary>
    public static void trackTagEvent(string name, string tag, int value1, int value2, string extra = "", string tag1 = "") =>
        CorvaneEvents.trackTagEvent(name, tag, value1, value2, extra: extra, tag1: tag1);

    public static void trackItem(string item) => CorvaneEvents.trackItem(item);

    public static void trackItem(string item, int amount, CorvaneItemType paidWith, Dictionary<string, object>? parameters = null) =>
        CorvaneEvents.trackItem(item, amount, (int)paidWith, parameters);

    public static void trackItemLoss(string item, int amount, CorvaneItemType paidWith, Dictionary<string, object>? parameters = null) =>
        CorvaneEvents.trackItemLoss(item, amount, (int)paidWith, parameters);

    public static void overrideTrackLevel(int level) => CorvaneEvents.overrideTrackLevel(level);

    public static void trackLevelExtraStarted(string tag) => CorvaneEvents.trackLevelExtraStarted(tag);
    public static void trackLevelExtraCompleted(string tag, int value) => CorvaneEvents.trackLevelExtraCompleted(tag, value);
    public static void trackLevelExtraFailed(string tag, int value) => CorvaneEvents.trackLevelExtraFailed(tag, value);
    public static void trackLevelStageStarted(string tag, int stage) => CorvaneEvents.trackLevelStageStarted(tag, stage);
    public static void trackLevelStageCompleted(string tag, int stage, int value) => CorvaneEvents.trackLevelStageCompleted(tag, stage, value);
    public static void trackLevelStageFailed(string tag, int stage, int value) => CorvaneEvents.trackLevelStageFailed(tag, stage, value);

    /// <summary>
    /// Reaches 1 at InitStep.Done. The cast to float matters, because two whole numbers would be
    /// divided without a fraction.
    /// </summary>
    public static float initializedProgress => (int)state.Value.step / (float)InitStep.Done;

    /// <summary>After an update of the game, asks the publisher's servers whether to load a new configuration, and loads it if they say so.</summary>
    public static void requestConfigMigration(string sourceVersion) => RemoteConfigManager.ReloadConfigManually(sourceVersion).Forget();

    public static bool showRateAppPopup() => AndroidNativeBridge.showRateAppPopupOnce();
}

public static partial class CorvanePromo
{
    const float ReportTimeOut = 5;
    /// <summary>
    /// Only letters and digits, so a click id can stand in a URL without escaping.
    /// </summary>
    const string ClickAlphabet = "0123456789qwertyuiopasdfghjklzxcvbnmQWERTYUIOPASDFGHJKLZXCVBNM";
    const int ClickLength = 10;

    sealed partial class State
    {
        public bool clicked;
        /// <summary>
        /// The place in lines of the advert shown last; -1 before the first one. The first show
        /// thus begins its search at 0, and click does nothing until then.
        /// </summary>
        public int currentIndex = -1;
    }

    public static bool isAvailable() =>
        !Corvane.isPremium() && KitServers.AreReachable && Array.Exists(state.Value.lines, static line => line._wasLoaded);

    /// <summary>Returns the next advert for another game, or null if none can be shown now.</summary>
    public static CorvanePromoResponseLine? show()
    {
        // The loop below relies on this check. Without a loaded line it would never end, and with
        // no lines at all the remainder would divide by zero.
        if (!isAvailable()) return null;
        var promo = state.Value;
        // Goes round the list and skips what is not loaded. If only 0 and 2 of three lines are
        // loaded, the calls return 0, 2, 0 and so on.
        do promo.currentIndex = (promo.currentIndex + 1) % promo.lines.Length;
        while (!promo.lines[promo.currentIndex]._wasLoaded);
        var line = promo.lines[promo.currentIndex];
        // A new advert accepts a click again.
        promo.clicked = false;
        Corvane.trackEvent("cross_show", line.app_title);
        // Not awaited, so a slow server can't delay the advert.
        Web.Get(line.impression_url, ReportTimeOut).Forget();
        return line;
    }

    /// <summary>Opens the store page of the advertised game.</summary>
    public static async Task click()
    {
        var promo = state.Value;
        // While one click still waits for the server, further clicks are ignored, so the store
        // page doesn't open twice.
        if (promo.clicked || promo.currentIndex < 0) return;
        promo.clicked = true;
        // Taken before the wait below. If show moves on to another advert in the meantime, the
        // page of the clicked one still opens.
        var line = promo.lines[promo.currentIndex];
        var id = string.Concat(Enumerable.Range(0, ClickLength).Select(static _ => ClickAlphabet[RandomSource.Range(0, ClickAlphabet.Length)]));
        Corvane.trackEvent("cross_click", line.app_title);
        Corvane.trackEvent("cross_click_id", id);
        // The same id goes into the event above and into this request, so the two reports can be
        // matched. The reply is not examined, so an error status doesn't keep the store page from
        // opening.
        await Web.Get($"{line.click_url}&click_id={id}", ReportTimeOut);
        Opener.Open(Corvane.config.storePage + line.app_store_id);
        promo.clicked = false;
    }
}

public static partial class CorvaneEvents
{
    const string TutorialHistoryKey = "CORVANE_TUTORIAL_HISTORY", TutorialStepKey = "CORVANE_TUTORIAL_STEP";

    sealed partial class Clocks
    {
        /// <summary>
        /// What was started last, and when. There is room for one stage and one extra: starting
        /// stage 2 overwrites the time of stage 1.
        /// </summary>
        public (int Number, int Since) stage;
        public (string Tag, int Since) extra = ("", 0);
    }

    public static void trackLevelExtraStarted(string tag2)
    {
        clocks.Value.extra = (tag2, CorvaneClock.now());
        trackEvent("level_extra_started", tag2: tag2);
    }

    /// <summary>
    /// Sends the seconds since the start as the first value and the caller's number as the second.
    /// It then calls trackChunkCompleted, so the caller need not do that too.
    /// </summary>
    public static void trackLevelExtraCompleted(string tag2, int value2)
    {
        trackEvent("level_extra_completed", SecondsSince(clocks.Value.extra, tag2), value2, tag2: tag2);
        trackChunkCompleted();
    }

    public static void trackLevelExtraFailed(string tag2, int value2)
    {
        trackEvent("level_extra_failed", SecondsSince(clocks.Value.extra, tag2), value2, tag2: tag2);
        trackChunkFailed();
    }

    public static void trackLevelStageStarted(string tag2, int stage)
    {
        clocks.Value.stage = (stage, CorvaneClock.now());
        trackEvent("level_stage_started", value3: stage, tag2: tag2);
    }

    /// <summary>
    /// The three values are the seconds since the start, the caller's number and the stage. As with
    /// an extra, trackChunkCompleted follows.
    /// </summary>
    public static void trackLevelStageCompleted(string tag2, int stage, int value2)
    {
        trackEvent("level_stage_completed", SecondsSince(clocks.Value.stage, stage), value2, value3: stage, tag2: tag2);
        trackChunkCompleted();
    }

    public static void trackLevelStageFailed(string tag2, int stage, int value2)
    {
        trackEvent("level_stage_failed", SecondsSince(clocks.Value.stage, stage), value2, value3: stage, tag2: tag2);
        trackChunkFailed();
    }

    /// <summary>
    /// A missing value is sent as 0, so the receiver can't tell the two apart.
    /// </summary>
    public static void trackFullFirebaseEvent(string name, float? value, Dictionary<string, object>? parameters) =>
        Tell("trackFullFirebaseEvent", name, value ?? 0, ConvertDictionaryToJSPN(parameters));

    /// <summary>
    /// trackEvent takes extra before value3, so the order of the arguments changes here.
    /// </summary>
    public static void trackTagEvent(string name, string tag2, int value1, int value2, int value3 = 0, string extra = "", string tag1 = "") =>
        trackEvent(name, value1, value2, extra, value3, tag1: tag1, tag2: tag2);

    /// <summary>
    /// The item travels as the extra text and the parameters as tag1. When called through Corvane,
    /// value1 is the amount and value2 the number of the CorvaneItemType: 5 items for soft currency
    /// give 5 and 3.
    /// </summary>
    public static void trackItem(string item, int value1 = 0, int value2 = 0, Dictionary<string, object>? parameters = null) =>
        trackEvent("item", value1, value2, item, tag1: Write(parameters));

    public static void trackItemLoss(string item, int value1, int value2, Dictionary<string, object>? parameters) =>
        trackEvent("item_loss", value1, value2, item, tag1: Write(parameters));

    /// <summary>Reports a step of a tutorial. Each step is reported only once for an installation.</summary>
    public static void trackTutorialStep(string step, string subStep)
    {
        // The history is one long text. The step "intro" with the sub-step "tap" adds "intro_tap,
        // " to it.
        var (key, history) = ($"{step}_{subStep}", Store.GetText(TutorialHistoryKey) ?? "");
        if (history.Contains(key, StringComparison.Ordinal)) return;
        // Counts through all tutorials together, so a second tutorial goes on where the first one
        // stopped.
        var count = Store.GetInt(TutorialStepKey) + 1;
        trackEvent("tutorial_step", count, extra: step, tag1: subStep);
        // Stored after the event, so a step whose report throws is tried again at the next call.
        Store.Set(TutorialHistoryKey, $"{history}{key}, ");
        Store.Set(TutorialStepKey, count);
    }

    public static void overrideTrackLevel(int level) => setLevel(level);
    /// <summary>
    /// Only remembers the amount; no event is sent.
    /// </summary>
    public static void setSoftCurrency(int amount) => state.Value.soft = amount;
    public static void setHardCurrency(int amount) => state.Value.hard = amount;
}

public static partial class AndroidNativeBridge
{
    public static string getBuildVersion() => Corvane.isInitialized ? Corvane.buildVersion : "";

    /// <returns>false if the player was asked before</returns>
    public static bool showRateAppPopupOnce()
    {
        // The claim comes before the popup, so a call that doesn't get it shows nothing.
        if (!claimCustomRateAppPopup()) return false;
        Native.showRateAppPopup();
        return true;
    }
}

public static partial class CorvaneLog
{
    /// <summary>
    /// Follows the rules of string.Format: a literal brace must be doubled, and a placeholder
    /// without an argument throws before anything is logged.
    /// </summary>
    public static void logFormat(string format, params object[] arguments) => log(string.Format(format, arguments));
}

static partial class KitServers
{
    /// <param name="more">parameters, each as "&amp;name=value"</param>
    public static Task<WebReply> Get(string path, string more) => AreKnown ? Web.Get(GetAddress(path, more), TimeOut) : NoReply;
}

public static partial class RemoteConfigManager
{
    public sealed class ConfigMigrationResponseData
    {
        /// <summary>
        /// Only 1 leads to a reload.
        /// </summary>
        public int reloadConfig;
        public int success;
    }

    public static async Task ReloadConfigManually(string sourceVersion)
    {
        // JsonConvert.ToString adds the quotation marks and escapes the text, so a version that
        // contains a quotation mark still gives valid JSON.
        var reply = await KitServers.Post("migrate", $"&config_version={Corvane.buildVersion}",
            $"{{\"source\": {JsonConvert.ToString(sourceVersion)}}}");
        // After a failed request or an unreadable reply, the present configuration stays.
        if (reply.IsSuccess && KitServers.Read<ConfigMigrationResponseData>(reply)?.reloadConfig == 1) await Reload();
    }
}

/// <summary>Asks the publisher's servers what to tell advertisers about the player.</summary>
public static class ConversionManager
{
    const string FileName = "corvane_conversion_log.txt";

    static readonly PerProcess<ConversionData> log = new();

    public sealed class ConversionConfig
    {
        /// <summary>Whether the game sends regular requests: 1 means yes, 0 means no.</summary>
        public int enabled;

        /// <summary>The seconds from one request to the next.</summary>
        public int timer = 15;
    }

    public sealed class ConversionSKADValues
    {
        public string id = "";
        public int value;
        public int kind;
    }

    public sealed class ConversionData
    {
        /// <summary>
        /// Requests are on until the servers say otherwise. A config that arrives without the field
        /// has 0 there and turns them off.
        /// </summary>
        public ConversionConfig config = new() { enabled = 1 };
        public List<ConversionSKADValues> skadValues = [];
    }

    public sealed class ConversionResponseData
    {
        public ConversionConfig? config;
        public ConversionSKADValues[]? skadValues;
    }

    public static ConversionData Known => log.Value;

    /// <summary>
    /// Replaces all that Known holds, so call it before the first request.
    /// </summary>
    public static void init() => log.Value = KitFile.Read<ConversionData>(FileName, "ReadAllImpressions error: ");

    /// <param name="kind">the reason for the request</param>
    public static async Task requestConversionData(string kind)
    {
        var reply = await KitServers.Get("ping", $"&kind={kind}");
        // Status 0 is treated as no reply and logged. A reply that can't be read is passed over.
        if (reply.Status == 0) CorvaneLog.log($"RequestConversionData: {reply.Error}");
        else if (KitServers.Read<ConversionResponseData>(reply) is { } answer) AnalyzeConversionData(answer);
    }

    public static async Task timerRoutine()
    {
        // Looks at the config again after each pause, so an answer from the servers can end the
        // loop.
        while (Known.config.enabled == 1)
        {
            await requestConversionData("timer");
            // The timer is read after the request, so a new interval counts at once. The lower
            // limit of 1 second prevents requests without a pause when the servers send 0 or less.
            await Wait.RealSeconds(Math.Max(Known.config.timer, 1));
        }
    }

    static void AnalyzeConversionData(ConversionResponseData answer)
    {
        // Must be worked out before the next line replaces the old config, or it would always be
        // false. Only a change from off to on counts; otherwise each answer to timerRoutine would
        // start one more loop.
        var starts = answer.config?.enabled == 1 && Known.config.enabled != 1;
        // An answer without a config leaves the old one in force.
        Known.config = answer.config ?? Known.config;
        foreach (var said in answer.skadValues ?? [])
        {
            // The first value for an id wins. A later one with the same id is neither stored nor
            // passed on, even if its number differs or both come in one answer.
            if (Known.skadValues.Exists(known => known.id == said.id)) continue;
            Known.skadValues.Add(said);
            AndroidNativeBridge.Native.Tell("updateConversionValue", said.value, said.kind, said.id);
        }
        // Writes the config along with the values. An answer that has only a config changes the
        // memory but not the file.
        if (answer.skadValues is { Length: > 0 }) KitFile.Write(FileName, Known);
        if (starts) timerRoutine().Forget();
    }
}

/// <summary>The game's keys for other companies' services, such as Facebook. The publisher's servers send them.</summary>
public sealed class CorvaneSettings
{
    const float TimeOut = 10;

    /// <summary>
    /// Load finds these fields by the names that the servers send. If one is renamed here, its key
    /// is silently skipped.
    /// </summary>
    public string facebook_app_id = "", facebook_app_name = "";
    public string gameanalytics_key = "", gameanalytics_secret = "";
    public string admob_app_id = "";

    public sealed class CorvaneRemoteData
    {
        /// <summary>
        /// Load accepts an answer only if this is empty.
        /// </summary>
        public string Error = "";
        public CorvaneRemoteConfiguration[] Configuration = [];
    }

    public sealed class CorvaneRemoteConfiguration
    {
        /// <summary>
        /// The name of the field in CorvaneSettings that receives Data.
        /// </summary>
        public string Name = "";
        public string Data = "";
    }

    public static async Task<CorvaneSettings> Load()
    {
        var settings = new CorvaneSettings();
        var own = Corvane.config;
        // Without known servers or a secret, no request is sent and all keys stay empty.
        if (!KitServers.AreKnown || own.appSecret.Length == 0) return settings;
        // The secret is not in the URL, because URLs are often logged.
        var reply = await Web.Post($"{own.host}/corvane/configure?app_key={own.appKey}&corvane_platform=android&app_version={Application.Version}"
            + $"&corvane_version={Corvane.GetVersion()}&place=default&device_id={Corvane.runtimeInfo.deviceId}",
            $"{{\"app_secret\": {JsonConvert.ToString(own.appSecret)}}}", TimeOut);
        // Three cases end here: a failed request, an unreadable reply, and a reply that carries an
        // error text.
        if (!reply.IsSuccess || KitServers.Read<CorvaneRemoteData>(reply) is not { Error.Length: 0 } answer)
        {
            Log.Warning($"The publisher's servers did not send the game's keys: {reply.Error}");
            return settings;
        }
        // GetField finds only public fields and heeds upper and lower case. For an unknown name it
        // returns null, and the entry is skipped.
        foreach (var entry in answer.Configuration) typeof(CorvaneSettings).GetField(entry.Name)?.SetValue(settings, entry.Data);
        return settings;
    }
}

public static class CorvaneJsonUtils
{
    /// <summary>Returns null if the text is not a list.</summary>
    public static List<object>? ParseList(string text) => text.TrimStart().StartsWith('[') ? PlainJson.ReadTable<List<object>>(text) : null;

    /// <summary>
    /// Turns any value into text, so the number 5 gives "5". A key that is present with a null
    /// value gives an empty text, not ifMissing.
    /// </summary>
    public static string GetString(Dictionary<string, object> values, string key, string ifMissing) =>
        values.TryGetValue(key, out var value) ? $"{value}" : ifMissing;

    public static string Serialize(Dictionary<string, object> values) => PlainJson.Write(values);
}

/// <summary>Shows a fixed text in the label of its object. In this text, \n begins a new line.</summary>
public sealed class CorvaneLocalizedUIText : Component
{
    /// <summary>
    /// The text itself, despite the name: Enabled passes it to SetText without a translation.
    /// </summary>
    public string stringCode = "";

    /// <summary>Whether the text belongs to a button that shows an ad. Such a text is hidden.</summary>
    public bool isWatchAd;

    /// <summary>
    /// Separate objects for the ad button, which stay visible only when the language is English.
    /// </summary>
    public SceneObject? watchAdText, watchAdIcon;

    /// <summary>Returns the second text. The code is not looked up.</summary>
    public static string SafeGetText(string code, string text) => text;

    public void SetText(string text)
    {
        var label = Get<Label>();
        // The text holds a backslash and an n as two characters, which become a real line break
        // here. An empty text leaves the label unchanged.
        if (label != null && text.Length > 0) label.Text = text.Replace("\\n", "\n");
        if (!isWatchAd) return;
        // In other languages the label keeps its text and the two extra objects are hidden. In
        // English it is the other way round: they stay, and the label is emptied.
        if (!Application.LanguageCode.StartsWith("en", StringComparison.OrdinalIgnoreCase))
        {
            if (watchAdIcon.Exists()) watchAdIcon.Active = false;
            if (watchAdText.Exists()) watchAdText.Active = false;
        }
        else if (label != null) label.Text = "";
    }

    protected override void Enabled()
    {
        if (stringCode.Length > 0) SetText(stringCode);
    }
}

/// <summary>A strip at the bottom of the window, behind a banner.</summary>
public sealed class CorvaneBanner : Singleton<CorvaneBanner>
{
    /// <summary>The size of a point, in which ad networks measure banners, in canvas units.</summary>
    const float UnitsPerPoint = 3;

    Image strip = null!;

    /// <param name="height">the height of the banner in points</param>
    public static void Show(float height)
    {
        // Does nothing if there is no banner object or if Created has not built the strip yet.
        if (Instance?.strip is not { } strip) return;
        var settings = Corvane.remoteConfig.ads_settings ?? new();
        // A height of 50 with a padding of 10 gives 180 canvas units. A negative padding can't
        // push the height below 0.
        strip.Rect.Height = Math.Max((height + settings.banner_bg_padding) * UnitsPerPoint, 0);
        strip.Color = Utils.StringToColor(settings.banner_bg_color);
        strip.Object.Active = true;
    }

    public static void Hide()
    {
        if (Instance?.strip is { } strip) strip.Object.Active = false;
    }

    protected override void Created()
    {
        var canvas = Canvas.Build(nameof(CorvaneBanner));
        var window = canvas.Get<Rect>()!.Cover();
        window.FillsWindow = true;
        strip = window.Child("Strip").Pin(Align.Bottom).Wide().Ground(Color.White);
        canvas.Parent = Object;
        canvas.Wake();
    }
}

/// <summary>Sends every kind of event, to try out an analytics service.</summary>
public static class CorvaneEventTester
{
    public static void Test(string tutorial)
    {
        // One place stands here twice, so a repeated offer is tried as well.
        foreach (var place in (string[])["test_offer", "ad_rewarded_buylevel", "ad_rewarded_buylevel"]) Corvane.trackRewardedOffer(place);

        var details = new Dictionary<string, object> { ["test_int"] = 5, ["test_string"] = "str" };
        Corvane.trackItem("test_item", 5, CorvaneItemType.Free);
        Corvane.trackItem("test_item2", 5, CorvaneItemType.Free, details);
        Corvane.trackItemLoss("test_item_loss", 5, CorvaneItemType.Free);
        Corvane.trackItemLoss("test_item_loss2", 5, CorvaneItemType.Free, details);

        // The lambdas below capture the variable, not the dictionary, so the new one must be
        // assigned before they run.
        details = new() { ["test_int"] = 5, ["test_string3"] = "str" };
        TestChunk("test_chunk", static () => Corvane.trackChunkCompleted());
        TestChunk("test_chunk_1", static () => Corvane.trackChunkFailed());
        TestChunk("test_chunk_s2", () => Corvane.trackChunkCompleted(details));
        TestChunk("test_chunk_f2", () => Corvane.trackChunkFailed(details));
        TestChunk("test_chunk_s3", static () => Corvane.trackChunkCompleted(), details);
        TestChunk("test_chunk_f3", static () => Corvane.trackChunkFailed(), details);
        // From here on, the end of a level takes the place of the end of a chunk.
        TestChunk("test_chunk_lc1", static () => Corvane.trackLevelCompleted("", 1, 0));
        TestChunk("test_chunk_lf1", static () => Corvane.trackLevelFailed("", 1, 0));
        TestChunk("test_chunk_lc2", static () => Corvane.trackLevelCompleted("", 1, 0));

        Corvane.trackTutorialStep(tutorial, "test_step");
        // CorvaneEvents reports a step once per installation, so these three calls send one event
        // at most, and a second run of the test sends none.
        for (var i = 0; i < 3; i++) Corvane.trackTutorialStep("test_tutorial", "test_step_2");
    }

    /// <summary>
    /// Ends the chunk right after its start, so no chunk is still open when the next one begins.
    /// </summary>
    static void TestChunk(string name, Action end, Dictionary<string, object>? details = null)
    {
        Corvane.trackChunkStarted(name, 5, details);
        end();
    }
}

/// <summary>How an item was paid for.</summary>
public enum CorvaneItemType
{
    /// <summary>
    /// These numbers are sent with item events, so existing ones must keep their meaning. An item
    /// tracked without a payment sends 0, which is none of them.
    /// </summary>
    Free = 1,
    Ads = 2,
    SoftCurrency = 3,
    HardCurrency = 4,
    IAP = 5,
}
