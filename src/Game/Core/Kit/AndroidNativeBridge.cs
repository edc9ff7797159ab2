namespace Game;

/// <summary>The kit's door to the device: here to its language, which a test or the settings may say in its place.</summary>
public static partial class AndroidNativeBridge
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public CorvaneLanguage current = CorvaneLanguage.English;
        public string device = Application.LanguageCode.Split('-')[0];
        public CorvaneLanguage? system;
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

    public static void setDeviceLanguage(string code) => state.Value.device = code;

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
