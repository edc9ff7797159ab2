using System.Text.RegularExpressions;

namespace Screens;

/// <summary>Every text a third longer than in English: what a translation needs must find room.</summary>
static partial class LongTexts
{
    public static bool AreShown { get; set; }

    public static void Show()
    {
        Corvane.remoteConfig.game_messages =
            [.. GameTexts.Keys.Select(static key => new RemoteLocalizedMessages { code = key, text_de = Stretch(GameTexts.Find(key)) })];
        Corvane.changeLanguage(CorvaneLanguage.German);
    }

    /// <summary>Lengthens words; tags, placeholders and the name of the game stay.</summary>
    static string Stretch(string text) => Word().Replace(text, static word => word.Value + word.Value[^((word.Length + 2) / 3)..].ToLowerInvariant());

    [GeneratedRegex(@"(?<![<{/=#\w])(?!Quellmark)[A-Za-z]{3,}(?![^<]*>)")]
    private static partial Regex Word();
}
