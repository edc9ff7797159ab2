namespace Game;

/// <summary>Chooses at random among several texts for the same moment. All of them are shown once before one comes again.</summary>
public static class VariedTexts
{
    static readonly PerProcess<Dictionary<string, List<int>>> numbers = new();

    /// <summary>Returns the number of the group's next text, from 1 to <paramref name="count"/>.</summary>
    public static int Next(string group, int count)
    {
        if (!numbers.Value.TryGetValue(group, out var unshown)) numbers.Value[group] = unshown = [];
        if (unshown.Count == 0) unshown.AddRange(Enumerable.Range(1, count));
        var index = RandomSource.Range(0, unshown.Count);
        var number = unshown[index];
        unshown.RemoveAt(index);
        return number;
    }
}
