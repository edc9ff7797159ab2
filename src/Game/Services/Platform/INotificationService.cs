namespace Game;

/// <summary>Who reminds the player of something while he is elsewhere.</summary>
public interface INotificationService
{
    /// <returns>the number of the reminder</returns>
    int Send(Reminder reminder);

    void Cancel(int id);

    /// <summary>Takes back what is still to come, and what stands on the screen.</summary>
    void CancelAll();
}

/// <param name="Minutes">until it comes</param>
public readonly record struct Reminder(string Title, string Text, int Minutes);
