namespace Game;

/// <summary>
/// Schedules reminders when the player leaves the game's window, and cancels them when the player returns.
/// The reminders say that a chest is open, or that there are new calls for help or new daily offers.
/// </summary>
public static class NotificationManager
{
    public const string KEY = "NOTIFICATION_MANAGER_STORAGE_KEYS";

    const int SecondsAMinute = 60;

    static readonly PerProcess<Data> data = new(static () => GameStorage.LoadOrNew<Data>());

    [StoredAs(KEY)]
    public sealed class Data
    {
        public bool iosRequested;
    }

    static Data Loaded => data.Value;

    public static void OnFocusGained() => AndroidNotificationScheduler.CancelAll();

    public static void OnFocusLost() => ScheduleAll();

    public static void ScheduleAll()
    {
        AndroidNotificationScheduler.CancelAll();
        if (!AndroidNotificationScheduler.IsPermissionGranted() || !ServerClock.IsSynchronised) return;
        if (SceneReferences.ChestController?.data.ownedChests?.Find(static chest => chest?.IsUnlocking() == true) is { } chest)
            Schedule("open_chest", chest.GetRemainingSeconds());
        if (OperationController.IsUnlocked()) Schedule("new_operations", OperationController.GetSecondsTillNextReset());
        if (DailyOffers.AreUnlocked) Schedule("new_daily_offers", DailyOffers.GetSecondsTillNextReset());
    }

    public static bool WasPermissionRequested() => Loaded.iosRequested;

    public static void MarkPermissionRequested()
    {
        Loaded.iosRequested = true;
        GameStorage.Save(Loaded);
    }

    public static void Clear() => data.Clear();

    static void Schedule(string what, int seconds) => AndroidNotificationScheduler.Schedule(
        LocalizedUIText.GetString($"nt_{what}"), LocalizedUIText.GetString($"nd_{what}"), (seconds + SecondsAMinute - 1) / SecondsAMinute);
}
