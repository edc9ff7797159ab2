namespace Game;

/// <summary>This part finds the device's language.</summary>
public static partial class AndroidNativeBridge
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public CorvaneLanguage current = CorvaneLanguage.English;
    }

    public static CorvaneLanguage currentLanguage
    {
        get => state.Value.current;
        set => state.Value.current = value;
    }

    /// <summary>The system's language, or Unknown if <see cref="KitLanguages"/> does not list it.</summary>
    public static CorvaneLanguage systemLanguage => KitLanguages.Find(Application.LanguageCode.Split('-')[0]);

    /// <summary>The system's language, or English if the game's typeface lacks the letters of that language.</summary>
    public static CorvaneLanguage textLanguage => KitLanguages.CanWrite(systemLanguage) ? systemLanguage : CorvaneLanguage.English;
}
