/*
 * Starts the attribution service that the settings name and, for a new player, reports where that
 * player came from. RunAttribution reads the settings, and Run checks the service and starts it.
 * ReportCampaign runs beside the game, asks the Sdk until it has an answer, and has SendCampaign
 * post it. The server's reply, kept in state, decides whether the loop waits and posts again or
 * ends.
 */
namespace Game;

/// <summary>
/// Tells the publisher's servers which advertising campaign brought a new player. Their reply can make the game load its configuration again.
/// </summary>
public static class AttributionManager
{
    const string SettingsFile = "corvane_attribution_settings";
    const string FirstStartKey = "CORVANE_ATTRIBUTION_FIRST_START", RequestCountKey = "CORVANE_ATTRIBUTION_REQUEST_COUNT";
    /// <summary>
    /// Both services are started, but only the first leads to a campaign report and is told about
    /// pauses.
    /// </summary>
    const string ReportedService = "adjust", UnreportedService = "tenjin";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public IAttributionSdk sdk = new OrganicAttribution();
        /// <summary>
        /// An extra wait before the next attempt, as the server asked. ReportCampaign uses it once
        /// and resets it.
        /// </summary>
        public int retrySeconds;
        public bool done;
    }

    public sealed class AttributionData
    {
        public string Attribution = "";
        public string AttributionToken = "";
    }

    public sealed class AttributionResponseData
    {
        public string error = "";
        public int reloadConfig;
        public int success;
        /// <summary>
        /// Seconds to wait before posting again. Below 1, no further attempt is wanted.
        /// </summary>
        public int retry;
    }

    public static IAttributionSdk Sdk
    {
        get => state.Value.sdk;
        set => state.Value.sdk = value;
    }

    static KeyValueStore Store => GameProcess.Current.Store;

    public static void RunAttribution()
    {
        CorvaneLog.log("Corvane: AttributionManager RunAttribution");
        try
        {
            // Settings in the data folder win over those in the game's content, which are read if
            // the first are missing.
            var text = GameProcess.Current.Data?.ReadText(SettingsFile) ?? ContentLibrary.Game.ReadText(SettingsFile);
            // Missing or empty text, or text that doesn't begin with a brace, ends the run without
            // an error event.
            if (text is not ['{', ..]) return;
            var settings = PlainJson.Read<AttributionData>(text)!;
            Run(settings.Attribution, settings.AttributionToken);
        }
        catch (Exception error)
        {
            // Failures inside ReportCampaign don't arrive here, because its task is not awaited.
            CorvaneLog.log($"Corvane: AttributionManager exception - {error.Message}");
            Corvane.trackEvent("attribution_error", error.Message);
        }
    }

    static void Run(string service, string token)
    {
        if (service is not (ReportedService or UnreportedService))
        {
            // The settings name no service, or one that the game doesn't know.
            Log.Error($"Corvane: Attribution is not selected. Name: {service}");
            Corvane.trackEvent("attribution_error", $"Attribution is not selected. Name: {service}");
            return;
        }
        var isNewPlayer = CorvaneEvents.getLevel() == 0 && Store.GetInt(FirstStartKey) == 0;
        if (service == ReportedService && isNewPlayer && KitServers.AreKnown)
        {
            // Saved before the report begins, so later starts don't begin another one. If the
            // servers are not known, the flag stays unset and a later start can still report.
            Store.Set(FirstStartKey, 1);
            ReportCampaign().Forget();
        }
        // Losing the focus counts as a pause, hence the negation.
        if (service == ReportedService) Application.FocusChanged += static focused => OnPause(!focused);
        Sdk.Start(service, token);
        Corvane.trackEvent("attribution", service);
        CorvaneLog.log($"Corvane: AttributionManager {service} selected.");
    }

    static void OnPause(bool paused)
    {
        CorvaneLog.log("Corvane: AttributionManager OnPause.");
        Sdk.OnPause(paused);
    }

    static async Task ReportCampaign()
    {
        var waiting = state.Value;
        while (!waiting.done)
        {
            await Wait.RealSeconds(waiting.retrySeconds);
            waiting.retrySeconds = 0;
            // Null means that the campaign is not known yet, and the loop asks again a second
            // later.
            if (Sdk.GetAttribution() is { } found) await SendCampaign(PlainJson.Write(found));
            await Wait.RealSeconds(1);
        }
    }

    static async Task SendCampaign(string body)
    {
        var attempt = Store.GetInt(RequestCountKey) + 1;
        // Saved before the request, so failed attempts count too, and the numbering continues
        // after a restart.
        Store.Set(RequestCountKey, attempt);
        var reply = await KitServers.Post("attribution", $"&config_version={Corvane.buildVersion}&attempt={attempt}", body);
        // Without a reply, neither done nor the wait changes, so the loop tries again after its
        // usual second.
        if (reply.Status == 0)
        {
            CorvaneLog.log(reply.Error);
            return;
        }
        // An answer that can't be read becomes one with zeros, which ends the loop like a reply
        // without a retry.
        var answer = KitServers.Read<AttributionResponseData>(reply) ?? new();
        state.Value.retrySeconds = answer.retry;
        // A retry of 30 continues, and the next attempt follows about 31 seconds later. With
        // reloadConfig 1 the loop ends whatever the retry says.
        state.Value.done = answer.retry < 1 || answer.reloadConfig == 1;
        if (answer.reloadConfig == 1) await RemoteConfigManager.Reload();
        else if (answer.success == 0) CorvaneLog.log($"Attribution: Error: {answer.error}");
    }
}
