namespace Game;

/// <summary>Texts that say the same in different words: all of them are shown once before one comes again.</summary>
public static class VariedTexts
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly Dictionary<string, List<int>> unshown = [];
    }

    /// <summary>From 1 to <paramref name="count"/>.</summary>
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
