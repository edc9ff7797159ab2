/*
 * Runs the life of an ad from loading to reward, with one slot for each of the two formats.
 * initRoutine settles consent, starts the provider and marks both slots for loading;
 * watchdogRoutine runs beside it, idle until then, and loads whatever slot is marked. The show
 * methods ask isAdSkipped first, then hand a loaded slot to Show, which plays the ad, records it
 * and marks the slot again. All of them share the State of the process.
 */
namespace Game;

/// <summary>Loads ads in advance, and shows them as often as the configuration allows.</summary>
public static partial class AdsManager
{
    const int FetchSpacing = 1;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool adsInitialized;
        /// <summary>
        /// Set once the provider has started; the pause in skip_after_start counts from here.
        /// </summary>
        public int adsStartTime;
        /// <summary>
        /// Shared by both formats, so an interstitial and a rewarded ad can't overlap.
        /// </summary>
        public bool isShowing;
        public readonly Slot interstitial =
            new(AdFormat.Interstitial, "interstitial", loadFailed: "interstitial_error", showFailed: "interstitial_failed");
        public readonly Slot rewarded = new(AdFormat.Rewarded, "rewarded", loadFailed: "rewarded_failed", showFailed: "rewarded_show_failed");
        /// <summary>
        /// One delay serves both slots: a failure of either slows the checks, and a success of
        /// either resets them.
        /// </summary>
        public readonly RetryDelay delay = new();
    }

    sealed class Slot(AdFormat format, string name, string loadFailed, string showFailed)
    {
        public readonly AdFormat Format = format;
        public readonly string Name = name, LoadFailed = loadFailed, ShowFailed = showFailed;
        /// <summary>
        /// A request to load, which stays set until Watch takes it up.
        /// </summary>
        public bool needsFetch;
        /// <summary>
        /// The pacing rules read lastShown of both slots, so an ad of one format can hold back the
        /// other.
        /// </summary>
        public int lastFetch, lastShown;

        public bool IsLoaded => Ads.Provider.IsReady(Format);
    }

    /// <summary>The game regularly checks whether it must load an ad. After repeated failures, it waits longer between two checks.</summary>
    sealed class RetryDelay
    {
        const float First = 0.5f, Longest = 10, Step = 0.25f;

        int counter = 2;

        public float Seconds { get; private set; } = First;

        public void Clean() => (Seconds, counter) = (First, 1);

        public void Increment()
        {
            // From a new object, failures give 0.75, 1.75, 3.75, 7.75 and then 10 seconds.
            // Doubling stops at the longest wait, so the counter can't overflow.
            if (Seconds < Longest) counter *= 2;
            Seconds = Math.Min((counter - 1) * Step, Longest);
        }
    }

    public static async Task initRoutine()
    {
        await SettleConsent();
        CorvaneEvents.setCrashlyticsParam("mediation", Ads.Provider.Name);
        CorvaneEvents.setCrashlyticsParam($"{Ads.Provider.Name}_version", Ads.Provider.Version);
        var settings = Corvane.remoteConfig.ads_settings ?? new();
        await Ads.Provider.Start(new(settings.sdk_key, Corvane.runtimeInfo.deviceId, settings.interstitial_unit_id, settings.rewarded_unit_id));
        // With consent stored in an earlier run, SettleConsent asks nothing and tells the provider
        // nothing, so it is passed on here.
        if (KitStorage.instance.consetWasGranted) Ads.Provider.SetConsent(true);
        if (Corvane.remoteConfig.runtime.debug_mediation == 1) Ads.Provider.ShowDebugger();
        var ads = state.Value;
        (ads.adsStartTime, ads.adsInitialized) = (CorvaneClock.now(), true);
        ads.interstitial.needsFetch = ads.rewarded.needsFetch = true;
    }

    public static async Task watchdogRoutine()
    {
        while (true)
        {
            if (state.Value.adsInitialized)
            {
                var settings = Corvane.remoteConfig.ads_settings;
                // Premium players get no interstitials, so none are loaded; rewarded ads stay.
                // Without settings the 0 switches off only the timed retry in Watch.
                if (!Corvane.isPremium()) Watch(state.Value.interstitial, settings?.watchdog_interstitial ?? 0);
                Watch(state.Value.rewarded, settings?.watchdog_rewarded ?? 0);
            }
            await Wait.RealSeconds(state.Value.delay.Seconds);
        }
    }

    static void Watch(Slot slot, int retryAfter)
    {
        var waited = CorvaneClock.now() - slot.lastFetch;
        // This also catches a load that never answers: with 30 and a last fetch at 100, an empty
        // slot is marked again from 131 on.
        if (retryAfter > 0 && waited > retryAfter && !slot.IsLoaded)
        {
            Corvane.trackEvent($"{slot.Name}_watchdog");
            slot.needsFetch = true;
        }
        // A request made in the same second as the last fetch is not lost; the flag stays set for
        // a later round.
        if (!slot.needsFetch || waited < FetchSpacing) return;
        Corvane.trackEvent($"{slot.Name}_fetch");
        (slot.needsFetch, slot.lastFetch) = (false, CorvaneClock.now());
        if (!slot.IsLoaded) Load(slot).Forget();
    }

    static async Task Load(Slot slot)
    {
        if (await Ads.Provider.Load(slot.Format) is { } error)
        {
            Corvane.trackEvent(slot.LoadFailed, error);
            slot.needsFetch = true;
            state.Value.delay.Increment();
            return;
        }
        Corvane.trackEvent($"{slot.Name}_loaded", CorvaneClock.now() - slot.lastFetch, 0, Ads.Provider.Describe(slot.Format).Json);
        state.Value.delay.Clean();
    }

    /// <summary>
    /// Asking has effects: isAdSkipped can report a decision and count an opportunity, even when no
    /// ad is loaded.
    /// </summary>
    public static bool isInterstitialAvailable(string? place) =>
        state.Value.adsInitialized && !Corvane.isPremium() && !isAdSkipped(NameOf(place, "ad_interstitial"), rewarded: false)
        && isInterstitialReady();

    public static bool isRewardedAvailable(string? place)
    {
        var name = NameOf(place, "ad_rewarded");
        if (!state.Value.adsInitialized || isAdSkipped(name, rewarded: true)) return false;
        if (isRewardedReady()) return true;
        trackAdDecision(name, "rewarded_not_loaded");
        return false;
    }

    public static bool isInterstitialReady() => state.Value.interstitial.IsLoaded;
    public static bool isRewardedReady() => state.Value.rewarded.IsLoaded;

    /// <returns>whether an ad is shown</returns>
    public static bool showInterstitial(string? place, Action? closed = null)
    {
        // When this returns false, closed has not been called, except for premium players, for
        // whom it has already run.
        var ads = state.Value;
        if (!ads.adsInitialized || ads.isShowing) return false;
        if (Corvane.isPremium())
        {
            closed?.Invoke();
            return false;
        }
        var name = NameOf(place, "ad_interstitial");
        if (isAdSkipped(name, rewarded: false)) return false;
        trackAdDecision(name, ads.interstitial.IsLoaded ? "interstitial_tag" : "interstitial_not_loaded");
        if (!ads.interstitial.IsLoaded) return false;
        Show(ads.interstitial, name, _ => closed?.Invoke()).Forget();
        return true;
    }

    /// <param name="closed">called after this method has returned, with true if the player gets the reward</param>
    public static void showRewarded(string? place, Action<bool>? closed)
    {
        // Every refusal ends in Refuse, so closed still gets its answer, false.
        var ads = state.Value;
        var name = NameOf(place, "ad_rewarded");
        if (!ads.adsInitialized) Corvane.trackEvent("rewarded_error", "showRewarded: Not initialized.");
        else if (!ads.isShowing && !isAdSkipped(name, rewarded: true))
        {
            if (ads.rewarded.IsLoaded)
            {
                trackAdDecision(name, "rewarded_tag");
                Show(ads.rewarded, name, closed).Forget();
                return;
            }
            Corvane.trackEvent("rewarded_error", "showRewarded: NotLoaded.");
            ads.rewarded.needsFetch = true;
        }
        Refuse(closed).Forget();
    }

    static async Task Refuse(Action<bool>? closed)
    {
        // Waiting a frame keeps closed from running inside the caller's own call.
        await Wait.Frame();
        closed?.Invoke(false);
    }

    static async Task Show(Slot slot, string place, Action<bool>? closed)
    {
        // Set before the first await, so a second request in the same frame is already refused.
        state.Value.isShowing = true;
        var (pays, ad) = (false, Ads.Provider.Describe(slot.Format));
        var error = await Play(slot.Format, moment =>
        {
            switch (moment)
            {
                case AdMoment.Displayed:
                    // Must come before recordImpression, which takes this time as its timestamp.
                    slot.lastShown = CorvaneClock.now();
                    Corvane.trackEvent($"{slot.Name}_imp", ad.Json);
                    countGroupImpression(place);
                    recordImpression(slot, ad.Revenue);
                    break;
                case AdMoment.Clicked:
                    Corvane.trackEvent($"{slot.Name}_click", ad.Json);
                    break;
                case AdMoment.Rewarded:
                    pays = true;
                    Corvane.trackEvent($"{slot.Name}_received", ad.Json);
                    break;
            }
        });
        (state.Value.isShowing, slot.needsFetch) = (false, true);
        if (error == null) Corvane.trackEvent($"{slot.Name}_close", ad.Json);
        else Corvane.trackEvent(slot.ShowFailed, error, ad.Json);
        // A reward needs both the Rewarded moment and a clean end: if the ad breaks off after that
        // moment, closed gets false.
        closed?.Invoke(pays && error == null);
    }

    static async Task<string?> Play(AdFormat format, Action<AdMoment> happened)
    {
        // Turning an exception into an error text lets Show go on to clear isShowing; otherwise no
        // further ad could start.
        try
        {
            return await Ads.Provider.Show(format, happened);
        }
        catch (Exception failure)
        {
            Log.Error($"The ad broke off: {failure.Message}", failure);
            return failure.Message;
        }
    }

    static void recordImpression(Slot slot, double revenue)
    {
        if (Corvane.remoteConfig.runtime.disable_imp_manager == 0)
            ImpressionStateChecker.RecordImpression(new() { Type = slot.Name[..1], Timestamp = slot.lastShown }, (float)revenue);
    }

    /// <summary>
    /// A missing name stays visible in the events: null for a rewarded ad becomes ad_rewarded_null.
    /// </summary>
    static string NameOf(string? place, string kind) => place switch
    {
        null => $"{kind}_null",
        "" => $"{kind}_empty",
        _ => place,
    };
}
