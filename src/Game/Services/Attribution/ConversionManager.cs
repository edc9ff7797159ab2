using Newtonsoft.Json;

namespace Game;

/// <summary>
/// Asks the kit's servers what a campaign may learn of this player, and keeps what they said. No device here passes it on, so nothing
/// starts it yet.
/// </summary>
public static class ConversionManager
{
    const string FileName = "corvane_conversion_log.txt";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public ConversionData log = new();
    }

    public sealed class ConversionConfig
    {
        /// <summary>1 while the servers want to be asked again and again.</summary>
        public int enabled;

        /// <summary>Seconds between two questions.</summary>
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
        public ConversionConfig config = new();
        public List<ConversionSKADValues> skadValues = [];
    }

    public sealed class ConversionResponseData
    {
        public ConversionConfig? config;
        public ConversionSKADValues[]? skadValues;
    }

    public static ConversionData Known => state.Value.log;

    public static void init()
    {
        if (GameProcess.Current.Data?.ReadText(FileName) is not { } text)
        {
            Known.config.enabled = 1;
            saveLog();
            return;
        }
        try
        {
            state.Value.log = PlainJson.Read<ConversionData>(text) ?? new();
        }
        catch (JsonException error)
        {
            CorvaneLog.log($"ReadAllImpressions error: {error.Message}");
        }
    }

    /// <param name="kind">why it is asked</param>
    public static async Task requestConversionData(string kind)
    {
        var reply = await KitServers.Get("ping", $"&kind={kind}");
        if (reply.Status == 0) CorvaneLog.log($"RequestConversionData: {reply.Error}");
        else if (KitServers.Read<ConversionResponseData>(reply) is { } answer) AnalyzeConversionData(answer);
    }

    /// <summary>Asks on until the servers have had enough.</summary>
    public static async Task timerRoutine()
    {
        while (Known.config.enabled == 1)
        {
            await requestConversionData("timer");
            await Wait.RealSeconds(Known.config.timer);
        }
    }

    static void AnalyzeConversionData(ConversionResponseData answer)
    {
        var starts = answer.config?.enabled == 1 && Known.config.enabled != 1;
        Known.config = answer.config ?? Known.config;
        foreach (var said in answer.skadValues ?? [])
        {
            if (Known.skadValues.Exists(known => known.id == said.id)) continue;
            Known.skadValues.Add(said);
            AndroidNativeBridge.Native.Tell("updateConversionValue", said.value, said.kind, said.id);
        }
        if (answer.skadValues is { Length: > 0 }) saveLog();
        if (starts) timerRoutine().Forget();
    }

    static void saveLog() => GameProcess.Current.Data?.Write(FileName, PlainJson.Write(Known));
}
