namespace Game;

/// <summary>The studio's own kit. It provides the server's time, and reports the events of levels.</summary>
public static partial class Marrowind
{
    const float FirstPause = 2;
    const float LongestPause = 60;

    /// <summary>If the device's clock jumps ahead by more than this many seconds, the computer has slept.</summary>
    const int Nap = 60;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public ITimeServer timeServer = new LocalTimeServer();
        public bool asking;
        public int answer = -1;
        public float answeredAt;

        /// <summary>When the server's answer came, by the device's clock.</summary>
        public DateTime answeredOn;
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

    /// <summary>
    /// In Unix seconds. While the time is unknown, for example after a sleep, the method returns -1 and asks the server in the background.
    /// </summary>
    public static int GetServerTime()
    {
        var known = state.Value;
        var passed = Time.RealNow - known.answeredAt;
        if (known.answer > 0 && (Clock.UtcNow - known.answeredOn).TotalSeconds - passed > Nap) (known.answer, known.pause) = (-1, FirstPause);
        if (known.answer > 0) return known.answer + (int)passed;
        if (!known.asking && Time.RealNow >= known.nextQuestionAt) Ask(known).Forget();
        return -1;
    }

    static async Task Ask(State known)
    {
        var asked = known.timeServer;
        known.asking = true;
        try
        {
            var answer = await asked.Ask();
            if (known.timeServer == asked) (known.answer, known.answeredAt, known.answeredOn) = (answer, Time.RealNow, Clock.UtcNow);
        }
        catch (Exception error)
        {
            Log.Warning($"The server's time is not known yet: {error.Message}");
        }
        // The answer is dropped if another server has been set since the request.
        if (known.timeServer != asked) return;
        known.asking = false;
        if (known.answer > 0) return;
        known.nextQuestionAt = Time.RealNow + known.pause;
        known.pause = Math.Min(known.pause * 2, LongestPause);
    }
}
