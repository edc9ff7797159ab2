namespace Game;

/// <summary>Reports events to the game's studio, and asks a server for the time.</summary>
public static partial class Marrowind
{
    const float FirstPause = 2;
    const float LongestPause = 60;

    /// <summary>
    /// The game's own clock stops while the computer sleeps. After a sleep of more than this many seconds,
    /// the game asks the server for the time again.
    /// </summary>
    const int LeastSleep = 60;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public ITimeServer timeServer = new LocalTimeServer();
        public bool asking;
        public int answer = -1;
        public float answeredAt;
        public DateTime answerDate;
        public float pause = FirstPause;
        public float nextQuestionAt;
    }

    public static ITimeServer TimeServer
    {
        get => state.Value.timeServer;
        set
        {
            var known = state.Value;
            known.timeServer = value;
            known.answer = -1;
            known.asking = false;
            known.nextQuestionAt = 0;
            known.pause = FirstPause;
        }
    }

    /// <summary>Returns the server's time in Unix seconds, or -1 until the server answers.</summary>
    public static int GetServerTime()
    {
        var known = state.Value;
        var passed = Time.RealNow - known.answeredAt;
        if (known.answer > 0 && (Clock.UtcNow - known.answerDate).TotalSeconds - passed > LeastSleep) (known.answer, known.pause) = (-1, FirstPause);
        if (known.answer > 0) return known.answer + (int)passed;
        if (!known.asking && Time.RealNow >= known.nextQuestionAt) Ask(known).Forget();
        return -1;
    }

    static async Task Ask(State known)
    {
        var server = known.timeServer;
        known.asking = true;
        try
        {
            var answer = await server.Ask();
            if (known.timeServer == server) (known.answer, known.answeredAt, known.answerDate) = (answer, Time.RealNow, Clock.UtcNow);
        }
        catch (Exception error)
        {
            Log.Warning($"The server's time is not known yet: {error.Message}");
        }
        // If another server was set during the wait, this answer no longer counts.
        if (known.timeServer != server) return;
        known.asking = false;
        if (known.answer > 0) return;
        known.nextQuestionAt = Time.RealNow + known.pause;
        known.pause = Math.Min(known.pause * 2, LongestPause);
    }
}
