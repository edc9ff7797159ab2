namespace Game;

/// <summary>Keeps the progress in a season or tower that has ended. If a wrong clock had ended it, the player gets the progress back.</summary>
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
