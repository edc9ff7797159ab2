/*
 * Chooses the configuration in use and keeps the last good one on disk. initLocal must run first:
 * it takes the cached text, or the packaged file if that fails. initRoutine then asks the server.
 * Cached and received texts both pass through TryUse, which lays them over the packaged values and
 * puts the result in place only if it can be read.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Game;

/// <summary>
/// The game's configuration. The game starts with the configuration that the servers sent last, or with the packaged one if there is none.
/// Then it asks the servers for a newer one.
/// </summary>
public static partial class RemoteConfigManager
{
    const float TimeOut = 5;
    const string PackagedCopy = "remote-config.json";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool ready;
        public RemoteConfig config = new();
    }

    /// <summary>True when the first <see cref="initRoutine"/> has ended, even if the servers did not answer.</summary>
    public static bool ready => state.Value.ready;

    public static RemoteConfig config => state.Value.config;

    /// <summary>The file with the last configuration received.</summary>
    public static string CacheName(string appKey, string version) => $"corvane_{appKey}_{version}";

    public static void initLocal(string appKey, string version)
    {
        // The cache name contains the game's version, so after an update the old cache is not
        // found and the packaged file is used.
        if (!TryUse(() => GameProcess.Current.Data?.ReadText(CacheName(appKey, version)), "cached")) Use(ReadPackaged(), "embedded");
        // The debug flag comes from the configuration just loaded. CorvaneLog reads it from the
        // store, so it is initialized again after the write.
        GameProcess.Current.Store.Set(CorvaneLog.DebugKey, config.runtime.debug);
        CorvaneLog.init();
    }

    /// <summary>Asks the servers for a newer configuration.</summary>
    public static async Task initRoutine()
    {
        var settings = Corvane.config;
        try
        {
            if (!KitServers.AreKnown) return;
            var info = RuntimeInfoManager.info;
            var reply = await Web.Get($"{settings.host}/config/{settings.appKey}?version={info.appVersion}&device_id={info.deviceId}"
                + $"&idfa={info.advertisingId}&corvane={Corvane.GetVersion()}&lng={info.language}"
                + $"&_={RandomSource.Range(100000000, 900000000)}", TimeOut);
            // A failed request leaves the current configuration in use. The cache is written only
            // after TryUse accepts the reply, so an unreadable reply can't replace a good copy.
            if (!reply.IsSuccess) CorvaneEvents.trackEventWithoutInit("rcm_remote_exc", $"NetworkError: {reply.Error}");
            else if (TryUse(() => reply.Text, "network"))
                GameProcess.Current.Data?.Write(CacheName(settings.appKey, Application.Version), reply.Text);
        }
        catch (Exception error)
        {
            CorvaneEvents.trackEventWithoutInit("rcm_remote_exc", error.Message);
            Log.Error($"RemoteConfigManager initRoutine exception: {error.Message}", error);
        }
        finally
        {
            // Runs after the early return and after errors too. Corvane's StartUp waits for this
            // flag without a time limit and would otherwise hang.
            state.Value.ready = true;
        }
    }

    public static async Task Reload()
    {
        await initRoutine();
        Corvane.refreshRemoteConfig();
    }

    /// <summary>
    /// The text comes through a function so that errors in reading the file are caught here as
    /// well. Missing or empty text returns false without a report; unreadable text is reported
    /// first. In both cases the current configuration stays.
    /// </summary>
    static bool TryUse(Func<string?> read, string origin)
    {
        var text = "";
        try
        {
            text = read();
            if (string.IsNullOrEmpty(text)) return false;
            Use(ReadReceived(text), origin);
            return true;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            CorvaneEvents.trackEventWithoutInit(origin == "network" ? "rcm_remote_exc" : "rcm_local_exc",
                $"{error.Message} Data size: {text?.Length}");
            Log.Warning($"The {origin} configuration can't be read: {error.Message}");
            return false;
        }
    }

    static void Use(RemoteConfig config, string origin)
    {
        // The language is set before the object is published, so readers get it ready for use.
        config.changeLanguage(AndroidNativeBridge.textLanguage);
        state.Value.config = config;
        Corvane.trackEvent("config_loaded", origin);
    }

    static RemoteConfig ReadPackaged()
    {
        var text = ContentLibrary.Game.ReadText(PackagedCopy);
        try
        {
            return PlainJson.Read<RemoteConfig>(text) ?? throw new JsonException("It is empty or missing.");
        }
        catch (JsonException fault)
        {
            // Without a packaged file there is nothing left to fall back on, so the error is
            // passed up. The line number is 0 if the fault is not a syntax error.
            throw new ContentException([new($"content/{PackagedCopy}", (fault as JsonReaderException)?.LineNumber ?? 0, fault.Message)]);
        }
    }

    /// <summary>Reads a configuration that a server has sent. The game's own values replace missing values and unreadable tables.</summary>
    static RemoteConfig ReadReceived(string text)
    {
        // A valid JSON text may still be something else, such as {"message": "busy"}. Without this
        // check it would count as a configuration that changes nothing, and would overwrite the
        // cache.
        if (!JObject.Parse(text).Properties().Any(static member => typeof(RemoteConfig).GetField(member.Name) != null))
            throw new JsonException("Nothing in it belongs to a configuration.");
        // Starts from a fresh packaged copy, so a value missing from the text gets its packaged
        // value, not the one received before.
        var config = ReadPackaged();
        PlainJson.Update(config, text);
        foreach (var table in config.game_settings.MendTables()) Log.Warning($"The received {table} is invalid; the packaged one is used.");
        return config;
    }
}
