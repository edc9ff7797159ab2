/*
 * Lists the languages and links those that have texts to a two-letter code and a sample letter.
 * Find turns a system's code into a language, GetCode supplies the suffix of the text field that
 * RemoteLocalizedMessages reads, and CanWrite tells whether the typeface has the sample letter.
 */
using System.Collections.Immutable;

namespace Game;

public enum CorvaneLanguage
{
    Afrikaans = 0, Arabic = 1, Basque = 2, Belarusian = 3, Bulgarian = 4, Catalan = 5, Chinese = 6, Czech = 7, Danish = 8, Dutch = 9,
    English = 10, Estonian = 11, Faroese = 12, Finnish = 13, French = 14, German = 15, Greek = 16, Hebrew = 17, Hungarian = 18,
    Icelandic = 19, Indonesian = 20, Italian = 21, Japanese = 22, Korean = 23, Latvian = 24, Lithuanian = 25, Norwegian = 26,
    Polish = 27, Portuguese = 28, Romanian = 29, Russian = 30, SerboCroatian = 31, Slovak = 32, Slovenian = 33, Spanish = 34,
    Swedish = 35, Thai = 36, Turkish = 37, Ukrainian = 38, Vietnamese = 39, ChineseSimplified = 40, ChineseTraditional = 41,
    /// <summary>
    /// Unknown is neither the last value nor the default, which is Afrikaans with 0.
    /// </summary>
    Unknown = 42, Hindi = 43,
}

/// <summary>The languages in which the publisher can send texts, with the code of each language.</summary>
public static class KitLanguages
{
    /// <summary>
    /// Order matters: Find returns the first match, so "zh" gives Chinese and not one of its two
    /// variants. Each code needs a text_ field in RemoteLocalizedMessages, because GetText looks it
    /// up by name.
    /// </summary>
    static readonly ImmutableArray<(string Code, CorvaneLanguage Language, char Letter)> known =
    [
        ("en", CorvaneLanguage.English, 'e'), ("ru", CorvaneLanguage.Russian, 'ж'), ("de", CorvaneLanguage.German, 'ß'),
        ("fr", CorvaneLanguage.French, 'ç'), ("es", CorvaneLanguage.Spanish, 'ñ'), ("it", CorvaneLanguage.Italian, 'è'),
        ("pt", CorvaneLanguage.Portuguese, 'ã'), ("ja", CorvaneLanguage.Japanese, 'の'), ("ko", CorvaneLanguage.Korean, '이'),
        ("ar", CorvaneLanguage.Arabic, 'ع'), ("hi", CorvaneLanguage.Hindi, 'अ'), ("zh", CorvaneLanguage.Chinese, '的'),
        ("zh", CorvaneLanguage.ChineseSimplified, '的'), ("zh", CorvaneLanguage.ChineseTraditional, '的'),
    ];

    /// <summary>
    /// Without the explicit fallback, an unlisted code would give the value 0, Afrikaans.
    /// </summary>
    public static CorvaneLanguage Find(string code) =>
        known.FirstOrDefault(entry => entry.Code == code, (Code: "", Language: CorvaneLanguage.Unknown, Letter: '?')).Language;

    /// <summary>Returns the code of a language, such as "en", or null if the language is not listed here.</summary>
    public static string? GetCode(CorvaneLanguage language) => known.FirstOrDefault(entry => entry.Language == language).Code;

    /// <summary>
    /// One letter stands for the whole script; an unlisted language gives false.
    /// </summary>
    public static bool CanWrite(CorvaneLanguage language) =>
        known.Any(entry => entry.Language == language && Typeface.Characters.Contains(entry.Letter));
}
