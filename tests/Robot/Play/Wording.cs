using System.Text.RegularExpressions;

namespace Robot;

/// <summary>Texts as a player reads them: without formatting tags, on one line.</summary>
static partial class Wording
{
    public static string Of(Label label) => Blank().Replace(Mark().Replace(label.Text, ""), " ").Trim();

    public static bool Same(string seen, string wanted) =>
        seen.Equals(Blank().Replace(wanted, " ").Trim(), StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether the text contains these whole words.</summary>
    public static bool Has(string seen, string wanted)
    {
        var words = Blank().Replace(wanted, " ").Trim();
        for (var at = seen.IndexOf(words, StringComparison.OrdinalIgnoreCase); at >= 0 && words.Length > 0;
             at = seen.IndexOf(words, at + 1, StringComparison.OrdinalIgnoreCase))
            if (IsEdge(seen, at - 1, at) && IsEdge(seen, at + words.Length - 1, at + words.Length)) return true;
        return false;
    }

    /// <summary>Whether a word can begin or end between these two neighbouring characters.</summary>
    static bool IsEdge(string text, int left, int right) =>
        left < 0 || right >= text.Length || !char.IsLetterOrDigit(text[left]) || !char.IsLetterOrDigit(text[right]);

    [GeneratedRegex("</?(color|size)[^>]*>")]
    private static partial Regex Mark();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blank();
}
