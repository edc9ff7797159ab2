using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Game;

// Numbers as the short texts of buttons, headers and cells; words; counting labels.
public static partial class Utils
{
    const string ThousandLetters = "KMGTPEZY";

    static readonly (int Value, string Letters)[] romanNumerals =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>9999, 10.0K, 12.3K, 4.5M.</summary>
    public static string GetNumberExpression(long number)
    {
        if (number <= 9999) return number.ToString(CultureInfo.InvariantCulture);
        float shown = number;
        var letter = -1;
        for (var rest = number / 1000; rest > 0; rest /= 1000)
        {
            shown /= 1000;
            letter++;
        }
        return shown.ToString("0.0", CultureInfo.InvariantCulture) + ThousandLetters[letter];
    }

    public static string GetNumberExpression(int number) => GetNumberExpression((long)number);

    /// <summary>$1,234,567.</summary>
    public static string GetNumberDollar(long number) =>
        (number < 0 ? "-$" : "$") + Math.Abs((decimal)number).ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>MCMXCIV; nothing below 1.</summary>
    public static string ToRoman(int number)
    {
        var text = new StringBuilder();
        foreach (var (value, letters) in romanNumerals)
            for (; number >= value; number -= value) text.Append(letters);
        return text.ToString();
    }

    /// <summary>"moveSpeed" becomes "move Speed", "HTMLParser" "HTML Parser".</summary>
    public static string SplitCamelCase(string str) => WordAfterSmallLetter().Replace(WordAfterCapitals().Replace(str, "$1 $2"), "$1 $2");

    public static void LogEnumerable<T>(IEnumerable<T> collection, string? message = null) =>
        Log.Info(message + string.Concat(collection.Select(element => $"{element}, ")));

    /// <summary>Counts from one number to another; the action shows each. A label that is gone is not written to any more.</summary>
    public static Tween DOTextWithNumber(Component self, float start, float end, float t, Action<float> action) =>
        Tween.Value(null, start, end, t, number =>
        {
            if (self.Exists()) action(number);
        });

    /// <summary>Counts towards a duration that may itself go on changing, and arrives at it.</summary>
    public static Tween DOTimeDynamic(TimeSpan timeStart, Func<TimeSpan> getTimeFunction, Action<TimeSpan> updateFun, float t) =>
        Tween.Value(null, 0f, 1, t, progress => updateFun(LerpTimeSpan(timeStart, getTimeFunction(), progress)));

    public static TimeSpan LerpTimeSpan(TimeSpan from, TimeSpan to, float t) =>
        TimeSpan.FromSeconds(float.Lerp((float)from.TotalSeconds, (float)to.TotalSeconds, Math.Clamp(t, 0, 1)));

    [GeneratedRegex(@"(\P{Ll})(\P{Ll}\p{Ll})")]
    private static partial Regex WordAfterCapitals();

    [GeneratedRegex(@"(\p{Ll})(\P{Ll})")]
    private static partial Regex WordAfterSmallLetter();

    /// <summary>How many letters must be added, taken away or changed to turn one text into another.</summary>
    public static class LevenshteinDistance
    {
        public static int Compute(string s, string t)
        {
            var row = Enumerable.Range(0, t.Length + 1).ToArray();
            for (var i = 0; i < s.Length; i++)
            {
                var aboveLeft = row[0];
                row[0] = i + 1;
                for (var j = 0; j < t.Length; j++)
                {
                    var changed = aboveLeft + (s[i] == t[j] ? 0 : 1);
                    aboveLeft = row[j + 1];
                    row[j + 1] = Math.Min(changed, Math.Min(aboveLeft, row[j]) + 1);
                }
            }
            return row[^1];
        }
    }
}
