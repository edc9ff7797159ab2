namespace Game;

/// <summary>
/// Keeps the player's progress for each season and each tower. When another period begins, the old progress is kept until its own period comes back.
/// So a clock that was wrong for a day costs the player nothing.
/// </summary>
public static class Periods
{
    const int Kept = 3;

    /// <returns>the record of the new period, if one was put aside</returns>
    public static T? Change<T>(List<T> aside, T present, Predicate<T> isWanted) where T : class
    {
        var wanted = aside.Find(isWanted);
        if (wanted != null) aside.Remove(wanted);
        aside.Add(present);
        if (aside.Count > Kept) aside.RemoveAt(0);
        return wanted;
    }
}
