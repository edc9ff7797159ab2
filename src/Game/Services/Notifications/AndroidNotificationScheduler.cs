/*
 * Passes reminders on to the one notification service of the process, a DeskNotifications until
 * another is set.
 */
namespace Game;

/// <summary>Sends the game's reminders to the notification service.</summary>
public static class AndroidNotificationScheduler
{
    static readonly PerProcess<INotificationService> service = new(static () => new DeskNotifications());

    public static INotificationService Service
    {
        get => service.Value;
        set => service.Value = value;
    }

    public static bool IsPermissionGranted() => GameStorage.AreNotificationsOn();

    public static void Schedule(string title, string text, int minutes)
    {
        // A reminder for 0 or fewer minutes is dropped, and the caller is not told.
        if (minutes > 0) Service.Send(new(title, text, minutes));
    }

    public static void CancelAll() => Service.CancelAll();
}
