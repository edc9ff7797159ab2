using Newtonsoft.Json;

namespace Game;

/// <summary>
/// The names under which outside services know the game. The kit's servers tell them to callers that know the game's secret; where they
/// don't, all names are empty.
/// </summary>
public sealed class CorvaneSettings
{
    const float TimeOut = 10;

    public string facebook_app_id = "", facebook_app_name = "";
    public string gameanalytics_key = "", gameanalytics_secret = "";
    public string admob_app_id = "";

    public sealed class CorvaneRemoteData
    {
        public string Error = "";
        public CorvaneRemoteConfiguration[] Configuration = [];
    }

    public sealed class CorvaneRemoteConfiguration
    {
        public string Name = "";
        public string Data = "";
    }

    /// <summary>Asks anew each time.</summary>
    public static async Task<CorvaneSettings> Load()
    {
        var settings = new CorvaneSettings();
        var own = Corvane.config;
        if (!KitServers.AreKnown || own.appSecret.Length == 0) return settings;
        // The secret stands in the body, because addresses are written down on their way.
        var reply = await Web.Post($"{own.host}/corvane/configure?app_key={own.appKey}&corvane_platform=android&app_version={Application.Version}"
            + $"&corvane_version={Corvane.GetVersion()}&place=default&device_id={Corvane.runtimeInfo.deviceId}",
            $"{{\"app_secret\": {JsonConvert.ToString(own.appSecret)}}}", TimeOut);
        if (!reply.IsSuccess || KitServers.Read<CorvaneRemoteData>(reply) is not { Error.Length: 0 } answer)
        {
            Log.Warning($"The kit's servers do not tell the game's names: {reply.Error}");
            return settings;
        }
        foreach (var entry in answer.Configuration) typeof(CorvaneSettings).GetField(entry.Name)?.SetValue(settings, entry.Data);
        return settings;
    }
}
