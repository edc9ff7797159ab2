namespace Game;

// The total time that the player has spent in the game.
public sealed partial class Runner
{
    const string TotalTimeKey = "GAME_BASICS_TOTAL_TIME_PLAYED";
    const float NotRead = -1;

    static readonly PerProcess<PlayedTime> playedTime = new();

    sealed class PlayedTime
    {
        public float totalSeconds = NotRead;
        public float lastUpdate;
    }

    static float SecondsSinceUpdate => Time.Now - playedTime.Value.lastUpdate;

    public static void LoadTotalTimePlayed() => playedTime.Value.totalSeconds = GameProcess.Current.Store.GetFloat(TotalTimeKey);

    /// <summary>Adds the game time since the last update to the total time played, and saves it. Pauses don't count.</summary>
    public static void UpdateTotalTimePlayed()
    {
        var played = playedTime.Value;
        if (played.totalSeconds < 0) LoadTotalTimePlayed();
        played.totalSeconds += SecondsSinceUpdate;
        played.lastUpdate = Time.Now;
        GameProcess.Current.Store.Set(TotalTimeKey, played.totalSeconds);
    }

    /// <summary>Returns the total in seconds. It grows only when <see cref="UpdateTotalTimePlayed"/> is called.</summary>
    public static float GetTotalTimePlayed() => playedTime.Value.totalSeconds;
}
