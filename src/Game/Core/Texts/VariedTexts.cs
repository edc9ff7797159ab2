namespace Game;

/// <summary>Texts that say the same in different words: all of them are shown once before one comes again.</summary>
public static class VariedTexts
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        /// <summary>For each group of texts, the numbers that have not been shown yet.</summary>
        public readonly Dictionary<string, List<int>> left = [];
    }

    /// <summary>Chooses a number from 1 to <paramref name="count"/>.</summary>
    public static int Next(string group, int count)
    {
        if (!state.Value.left.TryGetValue(group, out var left)) state.Value.left[group] = left = [];
        if (left.Count == 0) left.AddRange(Enumerable.Range(1, count));
        var index = RandomSource.Range(0, left.Count);
        var number = left[index];
        left.RemoveAt(index);
        return number;
    }
}
