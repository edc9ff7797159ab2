namespace Game;

/// <summary>Reminds the player while the game is closed.</summary>
public interface INotificationService
{
    void Send(Reminder reminder);

    /// <summary>Also removes reminders that the device already shows.</summary>
    void CancelAll();
}

/// <param name="Minutes">the minutes until the reminder appears</param>
public readonly record struct Reminder(string Title, string Text, int Minutes);
