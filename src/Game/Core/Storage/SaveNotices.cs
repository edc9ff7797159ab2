namespace Game;

/// <summary>What the player must know about damaged or copied saves. <see cref="Add"/> works at any time; the menu shows the texts later.</summary>
public static class SaveNotices
{
    static readonly PerProcess<Queue<Func<string>>> texts = new();

    public static bool AreWaiting => texts.Value.Count > 0;

    public static void Add(string key, string? name = null) => texts.Value.Enqueue(() => LocalizedUIText.GetString(key, name));

    public static string Take() => texts.Value.Dequeue()();
}
