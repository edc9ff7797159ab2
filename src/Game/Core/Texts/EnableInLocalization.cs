namespace Game;

/// <summary>Leaves its object on only where the device speaks a language; or, turned round, everywhere else.</summary>
public sealed class EnableInLocalization : Component
{
    public SystemLanguage language = SystemLanguage.English;
    public bool not;

    protected override void Created() => Object.Active = (Supported(Application.LanguageCode) == language) != not;

    /// <summary>A language that the game has no word of counts as English.</summary>
    static SystemLanguage Supported(string code) => code.ToLowerInvariant() switch
    {
        "zh-hans" or "zh-cn" or "zh-sg" => SystemLanguage.ChineseSimplified,
        "zh-hant" or "zh-tw" or "zh-hk" => SystemLanguage.ChineseTraditional,
        var full => full.Split('-', '_')[0] switch
        {
            "ru" => SystemLanguage.Russian,
            "de" => SystemLanguage.German,
            "fr" => SystemLanguage.French,
            "es" => SystemLanguage.Spanish,
            "it" => SystemLanguage.Italian,
            "pt" => SystemLanguage.Portuguese,
            "ja" => SystemLanguage.Japanese,
            "zh" => SystemLanguage.Chinese,
            "ko" => SystemLanguage.Korean,
            "ar" => SystemLanguage.Arabic,
            _ => SystemLanguage.English,
        },
    };
}

/// <summary>The languages that the game can tell apart.</summary>
public enum SystemLanguage
{
    English = 0,
    Russian = 1,
    German = 2,
    French = 3,
    Spanish = 4,
    Italian = 5,
    Portuguese = 6,
    Japanese = 7,
    Chinese = 8,
    ChineseSimplified = 9,
    ChineseTraditional = 10,
    Korean = 11,
    Arabic = 12,
}
