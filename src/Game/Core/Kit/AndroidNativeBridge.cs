namespace Game;

/// <summary>The languages of the system and of the game.</summary>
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

    /// <summary>The language of the player's system, or Unknown if <see cref="KitLanguages"/> does not list it.</summary>
    public static CorvaneLanguage systemLanguage => KitLanguages.Find(Application.LanguageCode.Split('-')[0]);

    /// <summary>The language for texts: <see cref="systemLanguage"/>, or English if the game's typeface cannot show that language.</summary>
    public static CorvaneLanguage textLanguage => KitLanguages.CanWrite(systemLanguage) ? systemLanguage : CorvaneLanguage.English;
}
