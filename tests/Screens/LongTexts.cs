using System.Text.RegularExpressions;

namespace Screens;

/// <summary>Makes every text a third longer than in English, because a translation may need this room.</summary>
static partial class LongTexts
{
    public static bool AreShown { get; set; }

    public static void Show()
    {
        Corvane.remoteConfig.game_messages =
            [.. GameTexts.Keys.Select(static key => new RemoteLocalizedMessages { code = key, text_de = Stretch(GameTexts.Find(key)) })];
        Corvane.changeLanguage(CorvaneLanguage.German);
    }

    /// <summary>Repeats the last third of each word. Tags, placeholders, very short words and the name of the game stay unchanged.</summary>
    static string Stretch(string text) => Word().Replace(text, static word => word.Value + word.Value[^((word.Length + 2) / 3)..].ToLowerInvariant());

    [GeneratedRegex(@"(?<![<{/=#\w])(?!Quellmark)[A-Za-z]{3,}(?![^<]*>)")]
    private static partial Regex Word();
}
