namespace Game;

/// <summary>Puts the progress in a season or tower aside when another one begins, and brings it back after a wrong clock is corrected.</summary>
public static class Periods
{
    const int Kept = 3;

    public static T? Change<T>(List<T> aside, T present, Predicate<T> isWanted) where T : class
    {
        var wanted = aside.Find(isWanted);
        if (wanted != null) aside.Remove(wanted);
        aside.Add(present);
        if (aside.Count > Kept) aside.RemoveAt(0);
        return wanted;
    }
}
