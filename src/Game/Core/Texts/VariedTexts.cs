namespace Game;

/// <summary>Chooses at random among several texts for the same moment. All of them are shown once before one comes again.</summary>
public static class VariedTexts
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly Dictionary<string, List<int>> unshown = [];
    }

    /// <summary>Returns the number of the group's next text, from 1 to <paramref name="count"/>.</summary>
    public static int Next(string group, int count)
    {
        if (!state.Value.unshown.TryGetValue(group, out var unshown)) state.Value.unshown[group] = unshown = [];
        if (unshown.Count == 0) unshown.AddRange(Enumerable.Range(1, count));
        var index = RandomSource.Range(0, unshown.Count);
        var number = unshown[index];
        unshown.RemoveAt(index);
        return number;
    }
}
