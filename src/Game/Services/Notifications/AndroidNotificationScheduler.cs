namespace Game;

/// <summary>Sends the game's reminders to the notification service.</summary>
public static class AndroidNotificationScheduler
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public INotificationService service = new DeskNotifications();
    }

    public static INotificationService Service
    {
        get => state.Value.service;
        set => state.Value.service = value;
    }

    public static bool IsPermissionGranted() => GameStorage.AreNotificationsOn();

    public static void Schedule(string title, string text, int minutes)
    {
        if (minutes > 0) Service.Send(new(title, text, minutes));
    }

    public static void CancelAll() => Service.CancelAll();
}
