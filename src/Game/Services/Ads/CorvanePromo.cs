/*
 * Fetches a list of adverts for other games and stores the film of each one on the device. A call
 * to init starts initRoutine, which waits, asks the server for the list, keeps it in the
 * per-process state and hands the lines one by one to FetchFilm. A film that is already stored is
 * not downloaded again. A failed request ends its step quietly, and nothing here tries again.
 */
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Game;

/// <summary>An advert for another game of the publisher, with a film.</summary>
public sealed class CorvanePromoResponseLine
{
    public string app_title = "";
    public string app_store_id = "";
    public string app_scheme = "";
    public string click_url = "";
    public string impression_url = "";
    public string creative_text = "";
    public string creative_button = "";
    public string creative_type = "";
    public string creative_url = "";

    [NonSerialized] public bool _wasLoaded;

    /// <summary>
    /// The name is derived from the film's address, so a changed address leads to a new download,
    /// and two lines with the same address share one file. A video gets "corvanepromo_", 32 hex
    /// digits and ".mp4"; other types get no extension.
    /// </summary>
    public string localPath() => $"corvanepromo_{CorvanePromo.createMD5(creative_url)}{(creative_type == "video" ? ".mp4" : "")}";
}

/// <summary>Downloads films about the publisher's other games. At present no screen shows them.</summary>
public static partial class CorvanePromo
{
    const float StartDelay = 20;
    const float FetchTimeOut = 120;

    static readonly PerProcess<State> state = new();

    sealed partial class State
    {
        public bool started;
        public CorvanePromoResponseLine[] lines = [];
    }

    public sealed class CorvanePromoResponse
    {
        public CorvanePromoResponseLine[]? lines;
    }

    public static void init()
    {
        if (state.Value.started)
        {
            CorvaneLog.log("CorvanePromo init was started earlier.");
            return;
        }
        // Set even when no servers are known, so only the first call can start the routine.
        state.Value.started = true;
        if (KitServers.AreKnown) initRoutine().Forget();
    }

    static async Task initRoutine()
    {
        await Wait.Until(static () => Time.Now >= StartDelay);
        var info = Corvane.runtimeInfo;
        var reply = await Web.Get($"{Corvane.config.host}/promo/v0?bundle={CorvaneApp.PackageId}&os=android&idfa={info.advertisingId}"
            + $"&device_id={info.deviceId}&lang={info.language}&_={RandomSource.Range(100000000, 900000000)}", FetchTimeOut);
        if (!reply.IsSuccess) return;
        Corvane.trackEvent("cross_config");
        try
        {
            // A missing reply or array becomes an empty list, and OfType drops null entries, so
            // the loop below needs no checks. If reading throws, the list stays empty.
            state.Value.lines = [.. (PlainJson.Read<CorvanePromoResponse>(reply.Text)?.lines ?? []).OfType<CorvanePromoResponseLine>()];
        }
        catch (JsonException error)
        {
            CorvaneEvents.trackEventWithoutInit("promo_initRoutine_exception: ",
                $"{error.Message} Data size: {reply.Text.Length} data: {reply.Text}");
            Log.Error($"CorvanePromo initRoutine exception: {error.Message}", error);
        }
        foreach (var line in state.Value.lines) await FetchFilm(line);
    }

    static async Task FetchFilm(CorvanePromoResponseLine line)
    {
        if (GameProcess.Current.Data is not { } data) return;
        line._wasLoaded = data.Has(line.localPath());
        if (line._wasLoaded)
        {
            Corvane.trackEvent("cross_cached", line.app_title);
            return;
        }
        var film = await Web.Get(line.creative_url, FetchTimeOut);
        if (!film.IsSuccess) return;
        // The write comes before the flag, so a write that throws leaves the film marked as not
        // loaded.
        data.Write(line.localPath(), film.Content);
        line._wasLoaded = true;
        Corvane.trackEvent("cross_downloaded", line.app_title);
    }

#pragma warning disable CA5351 // the hash only names a file
    public static string createMD5(string text) => Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(text)));
#pragma warning restore CA5351
}
