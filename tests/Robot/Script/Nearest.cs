namespace Robot;

/// <summary>Finds the name that was probably meant.</summary>
static class Nearest
{
    const int Most = 4, Few = 24;

    /// <summary>" Did you mean ...?" with similar names. Without a similar name, lists all names if they are few.</summary>
    public static string Hint(string wrong, IEnumerable<string> known)
    {
        var all = known.Distinct().ToList();
        var near = all.Select(name => (name, distance: Distance(wrong.ToLowerInvariant(), name.ToLowerInvariant())))
            .Where(one => one.distance <= Math.Max(2, wrong.Length / 3)).OrderBy(one => one.distance)
            .Take(Most).Select(one => one.name).ToList();
        if (near.Count > 0) return $" Did you mean {string.Join(" or ", near)}?";
        return all.Count is 0 or > Few ? "" : $" There are {string.Join(", ", all)}.";
    }

    /// <summary>How many letters differ between two names. The second name counts as near if it contains the first.</summary>
    static int Distance(string one, string other) =>
        one.Length > 2 && other.Contains(one) ? 1 : Utils.LevenshteinDistance.Compute(one, other);
}
