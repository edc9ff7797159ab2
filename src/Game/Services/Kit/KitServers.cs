using Newtonsoft.Json;

namespace Game;

/// <summary>Sends requests to the publisher's servers. If no servers are set, every request fails immediately.</summary>
static partial class KitServers
{
    const float TimeOut = 5, ProbeTimeOut = 3;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool wereTried, areReachable;
    }

    public static bool AreKnown => Corvane.config is { host.Length: > 0, appKey.Length: > 0 };

    /// <summary>True when the attempt to reach the servers has ended, with or without success.</summary>
    public static bool WereTried => state.Value.wereTried;

    public static bool AreReachable => state.Value.areReachable;

    public static async Task Try()
    {
        var reply = AreKnown ? await Web.Get($"{Corvane.config.host}/runtime", ProbeTimeOut) : await NoReply;
        state.Value.areReachable = reply.Status != 0;
        state.Value.wereTried = true;
        // Logs that no server answered.
        if (AreKnown && !AreReachable) Log.Warning($"Corvane: DownloadAvailableDatabaseList NetworkError: {reply.Error}");
    }

    public static Task<WebReply> Post(string path, string more, string body) => AreKnown ? Web.Post(GetAddress(path, more), body, TimeOut) : NoReply;

    static Task<WebReply> NoReply => Task.FromResult(new WebReply(0, "", "No servers are set."));

    static string GetAddress(string path, string more)
    {
        var (config, info) = (Corvane.config, RuntimeInfoManager.info);
        return $"{config.host}/live/{path}?idfa={info.advertisingId}&idfv={info.deviceId}&appKey={config.appKey}&version={info.appVersion}"
            + $"&ts={CorvaneClock.now()}&installTs={ImpressionStateChecker.FirstStartTimestamp}&corvane={Corvane.GetVersion()}{more}";
    }

    /// <summary>Reads a record from the reply's JSON text. Returns null if the text can't be read.</summary>
    public static T? Read<T>(WebReply reply) where T : class
    {
        try
        {
            return PlainJson.Read<T>(reply.Text);
        }
        catch (JsonException error)
        {
            CorvaneLog.log($"{typeof(T).Name} error: {error.Message}");
            return null;
        }
    }
}
