namespace Game;

/// <summary>
/// Stands in for a device's notification service: it reminds for as long as the game runs behind other windows. Nothing of it stays on the
/// machine when the game has ended.
/// </summary>
public sealed class DeskNotifications : INotificationService
{
    const int SecondsAMinute = 60;

    readonly Dictionary<int, Reminder> pending = [];
    int lastId;

    /// <summary>The window shows it; a shown notice is not taken back.</summary>
    public event Action<Reminder?>? Due;

    /// <summary>Reminders that are still to come.</summary>
    public IReadOnlyCollection<Reminder> Pending => pending.Values;

    public void Send(Reminder reminder)
    {
        pending.Add(++lastId, reminder);
        Remind(lastId, reminder.Minutes * SecondsAMinute).Forget();
    }

    public void CancelAll()
    {
        pending.Clear();
        Due?.Invoke(null);
    }

    async Task Remind(int id, int seconds)
    {
        var at = Time.RealNow + seconds;
        await Wait.Until(() => Time.RealNow >= at || !pending.ContainsKey(id));
        if (pending.Remove(id, out var reminder)) Due?.Invoke(reminder);
    }
}
