namespace Game;

/// <summary>
/// What the player has of a season or of a tower belongs to that period. When another one begins it is put aside, and comes back with its
/// period: a clock that was wrong for a day takes nothing.
/// </summary>
public static class Periods
{
    const int Kept = 3;

    /// <returns>the record that is wanted, if it was put aside</returns>
    public static T? Change<T>(List<T> aside, T present, Predicate<T> isWanted) where T : class
    {
        var wanted = aside.Find(isWanted);
        if (wanted != null) aside.Remove(wanted);
        aside.Add(present);
        if (aside.Count > Kept) aside.RemoveAt(0);
        return wanted;
    }
}
