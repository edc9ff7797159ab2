using System.Text.RegularExpressions;

namespace Game;

public static partial class Utils
{
    const string ThousandLetters = "KMGTPEZY";

    /// <summary>Shortens large numbers: 12345 becomes "12.3K". Numbers up to 9999 stay as they are.</summary>
    public static string GetNumberExpression(long number)
    {
        if (number <= 9999) return number.ToString();
        float shown = number;
        var letter = -1;
        for (var rest = number / 1000; rest > 0; rest /= 1000)
        {
            shown /= 1000;
            letter++;
        }
        return shown.ToString("0.0") + ThousandLetters[letter];
    }

    public static string GetNumberExpression(int number) => GetNumberExpression((long)number);

    /// <summary>Turns "moveSpeed" into "move Speed", and "HTMLParser" into "HTML Parser".</summary>
    public static string SplitCamelCase(string str) => WordAfterSmallLetter().Replace(WordAfterCapitals().Replace(str, "$1 $2"), "$1 $2");

    [GeneratedRegex(@"(\P{Ll})(\P{Ll}\p{Ll})")]
    private static partial Regex WordAfterCapitals();

    [GeneratedRegex(@"(\p{Ll})(\P{Ll})")]
    private static partial Regex WordAfterSmallLetter();
}
