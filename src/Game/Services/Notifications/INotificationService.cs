namespace Game;

/// <summary>Reminds the player while the game is closed.</summary>
public interface INotificationService
{
    void Send(Reminder reminder);

    /// <summary>Cancels notifications that are still to come, and removes notifications from the screen.</summary>
    void CancelAll();
}

/// <param name="Minutes">the minutes until the reminder appears</param>
public readonly record struct Reminder(string Title, string Text, int Minutes);
