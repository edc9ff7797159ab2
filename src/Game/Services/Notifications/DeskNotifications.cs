namespace Game;

/// <summary>Stands in for a device's notification service. Reminders appear only while the game runs.</summary>
public sealed class DeskNotifications : INotificationService
{
    const int SecondsAMinute = 60;

    readonly Dictionary<int, Reminder> pending = [];
    int lastId;

    /// <summary>Raised when a reminder is due. When all reminders are cancelled, the event is raised with null.</summary>
    public event Action<Reminder?>? Due;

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
