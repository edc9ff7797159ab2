namespace Game;

/// <summary>A device's notification service, which reminds the player while the game is closed.</summary>
public interface INotificationService
{
    void Send(Reminder reminder);

    /// <summary>Cancels all planned reminders, and removes those that the device already shows.</summary>
    void CancelAll();
}

/// <param name="Minutes">the minutes until the reminder appears</param>
public readonly record struct Reminder(string Title, string Text, int Minutes);
