using Newtonsoft.Json;

namespace Game;

/// <summary>What the kit remembers over the runs, in a file of its own beside the saves.</summary>
public sealed class KitStorage
{
    const string FileName = "corvane.json";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public KitStorage? storage;
    }

    /// <summary>Names this installation.</summary>
    public string idfv = "";

    public bool consetWasGranted;
    public bool rateAppPopupWasShowed;
    public bool isPremium;

    /// <summary>When the present period of an ad group ends, and what it showed; every run starts them anew.</summary>
    [NonSerialized] public Dictionary<string, int> adsGroupPeriodEnds = [];
    [NonSerialized] public Dictionary<string, int> adsGroupPeriodImpressions = [];

    public static KitStorage instance => state.Value.storage ??= Load();

    static KitStorage Load()
    {
        try
        {
            return PlainJson.Read<KitStorage>(GameProcess.Current.Data?.ReadText(FileName)) ?? new();
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            Log.Error($"Corvane storage init exception: {error.Message}", error);
            return new();
        }
    }

    /// <summary>Call it after a change.</summary>
    public static void save()
    {
        try
        {
            GameProcess.Current.Data?.Write(FileName, PlainJson.Write(instance));
        }
        catch (IOException error)
        {
            Log.Error($"Corvane storage save exception: {error.Message}", error);
        }
    }
}
