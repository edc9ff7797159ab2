namespace Game;

/// <summary>What the player must know about damaged or copied saves. <see cref="Add"/> works at any time; the menu shows the texts later.</summary>
public static class SaveNotices
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly Queue<Func<string>> texts = new();
    }

    public static bool AreWaiting => state.Value.texts.Count > 0;

    public static void Add(string key, string? name = null) => state.Value.texts.Enqueue(() => LocalizedUIText.GetString(key, name));

    public static string Take() => state.Value.texts.Dequeue()();
}
