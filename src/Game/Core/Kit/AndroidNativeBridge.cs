namespace Game;

/// <summary>The kit's door to the device. A test or the settings may say what the device would.</summary>
public static class AndroidNativeBridge
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public CorvaneLanguage current = CorvaneLanguage.English;
        public string device = Application.LanguageCode.Split('-')[0];
        public CorvaneLanguage? system;
        public Func<Task<string?>>? advertisingId;
    }

    /// <summary>The language of the kit's texts.</summary>
    public static CorvaneLanguage currentLanguage
    {
        get => state.Value.current;
        set => state.Value.current = value;
    }

    /// <summary>The language that the system is set to, as far as the kit knows it.</summary>
    public static CorvaneLanguage systemLanguage
    {
        get => state.Value.system ?? FromCode(state.Value.device);
        set => state.Value.system = value;
    }

    /// <summary>Two letters.</summary>
    public static string getDeviceLanguage() => state.Value.device;

    public static void SetDevice(string language, Func<Task<string?>>? advertisingId = null) =>
        (state.Value.device, state.Value.advertisingId) = (language, advertisingId);

    /// <summary>None where devices have no such id, as here.</summary>
    public static Task<string?>? RequestAdvertisingId() => state.Value.advertisingId?.Invoke();

    /// <summary>Nothing before the kit has started.</summary>
    public static string getBuildVersion() => Corvane.isInitialized ? Corvane.buildVersion : "";

    /// <summary>True once for an installation.</summary>
    public static bool claimCustomRateAppPopup()
    {
        var storage = KitStorage.instance;
        if (storage.rateAppPopupWasShowed) return false;
        storage.rateAppPopupWasShowed = true;
        KitStorage.save();
        return true;
    }

    static CorvaneLanguage FromCode(string code) => code switch
    {
        "en" => CorvaneLanguage.English,
        "ru" => CorvaneLanguage.Russian,
        "de" => CorvaneLanguage.German,
        "fr" => CorvaneLanguage.French,
        "es" => CorvaneLanguage.Spanish,
        "it" => CorvaneLanguage.Italian,
        "pt" => CorvaneLanguage.Portuguese,
        "ja" => CorvaneLanguage.Japanese,
        "zh" => CorvaneLanguage.Chinese,
        "ko" => CorvaneLanguage.Korean,
        "ar" => CorvaneLanguage.Arabic,
        _ => CorvaneLanguage.Unknown,
    };
}
