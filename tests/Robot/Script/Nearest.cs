/*
 * Ranks known names by their distance from the wrong one, ignoring case, and words the result as a
 * sentence to append to an error message.
 */
namespace Robot;

/// <summary>Suggests known names when a script contains an unknown one.</summary>
static class Nearest
{
    const int MostSuggestions = 4, LongestList = 24;

    public static string Hint(string wrong, IEnumerable<string> known)
    {
        var all = known.Distinct().ToList();
        // A name of 12 letters may differ by 4, a short one by 2.
        var near = all.Select(name => (name, distance: Distance(wrong.ToLowerInvariant(), name.ToLowerInvariant())))
            .Where(one => one.distance <= Math.Max(2, wrong.Length / 3)).OrderBy(one => one.distance)
            .Take(MostSuggestions).Select(one => one.name).ToList();
        if (near.Count > 0) return $" Did you mean {string.Join(" or ", near)}?";
        return all.Count is 0 or > LongestList ? "" : $" There are {string.Join(", ", all)}.";
    }

    /// <summary>
    /// A fragment ranks near despite its length: "gold" is 1 away from "goldreward".
    /// </summary>
    static int Distance(string wrong, string known) =>
        wrong.Length > 2 && known.Contains(wrong) ? 1 : Utils.LevenshteinDistance.Compute(wrong, known);
}
