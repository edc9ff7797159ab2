using System.Globalization;

namespace Game;

/// <summary>The game's door to the service that reminds the player. He hears of nothing before he has allowed it.</summary>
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

    /// <returns>what <see cref="Cancel"/> takes; nothing for what would come at once</returns>
    public static string Schedule(string title, string text, int minutes) =>
        minutes < 1 ? "" : Service.Send(new(title, text, minutes)).ToString(CultureInfo.InvariantCulture);

    public static void Cancel(string id)
    {
        if (int.TryParse(id, CultureInfo.InvariantCulture, out var number)) Service.Cancel(number);
    }

    public static void CancelAll() => Service.CancelAll();
}
