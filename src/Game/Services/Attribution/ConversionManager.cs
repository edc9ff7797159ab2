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
        public ConversionConfig config = new() { enabled = 1 };
        public List<ConversionSKADValues> skadValues = [];
    }

    public sealed class ConversionResponseData
    {
        public ConversionConfig? config;
        public ConversionSKADValues[]? skadValues;
    }

    public static ConversionData Known => state.Value.log;

    public static void init() => state.Value.log = KitFile.Read<ConversionData>(FileName, "ReadAllImpressions error: ");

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
            await Wait.RealSeconds(Math.Max(Known.config.timer, 1));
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
        if (answer.skadValues is { Length: > 0 }) KitFile.Write(FileName, Known);
        if (starts) timerRoutine().Forget();
    }
}
