namespace Game;

/// <summary>Counts how often popups were shown, so that some popups come only once.</summary>
public static partial class PopupShowCounter
{
    public const string KEY = "POPUPS_SHOWN_DATA_STORE";

    static readonly PerProcess<Dictionary<string, int>> counts = new(static () => GameStorage.LoadOrNew<Dictionary<string, int>>(KEY));

    static Dictionary<string, int> Counts => counts.Value;

    public static int Count(string popup) => Counts.GetValueOrDefault(popup);

    public static bool WasShown(string popup)
    {
        if (Count(popup) > 0) return true;
        // Older versions of the game stored a separate entry for each shown popup, with the value 1.
        if (GameStorage.GetInt(popup) != 1) return false;
        Increment(popup);
        return true;
    }

    public static void Increment(string popup)
    {
        Counts[popup] = Count(popup) + 1;
        Save();
    }

    public static void Save() => GameStorage.Save(Counts, KEY);

    public static void Clear() => counts.Clear();
}
