namespace Game;

/// <summary>
/// Keeps the player's progress in earlier seasons and towers. If a season or tower ended only because the clock was wrong, the player gets
/// that progress back.
/// </summary>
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
