/*
 * Filters the kit's messages by a stored debug flag, and listens to the game's log for entries
 * with an exception, which it sends on as analytics events at a limited rate.
 */
namespace Game;

/// <summary>Logs the messages of the publisher's kit if debugging is on, and reports logged exceptions to analytics.</summary>
public static partial class CorvaneLog
{
    public const string DebugKey = "corvaneDebugFlag";

    const int SecondsBetweenReports = 6;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool debug;
        /// <summary>
        /// In seconds of CorvaneClock; 0 until the first report.
        /// </summary>
        public int lastReport;
        public bool listens;
    }

    public struct ExceptionRecord
    {
        public string scene;
        public string exception;
    }

    public static void init()
    {
        var flag = GameProcess.Current.Store.GetInt(DebugKey);
        state.Value.debug = flag != 0;
        AndroidNativeBridge.Native.Tell("SetDebugFlag", flag);
        // init runs again after a configuration is loaded, to pick up a changed flag. The handler
        // must be added only once.
        if (state.Value.listens) return;
        state.Value.listens = true;
        GameProcess.Current.Log.Written += onLogMessage;
    }

    public static void log(string message)
    {
        if (state.Value.debug) Log.Info(message);
    }

    static void onLogMessage(LogEntry entry)
    {
        // After a report at second 100, an error at 105 is dropped and one at 106 is reported.
        if (entry.Error == null || CorvaneClock.now() - state.Value.lastReport < SecondsBetweenReports) return;
        state.Value.lastReport = CorvaneClock.now();
        var scene = GameProcess.Current.Scenes.Active?.Name ?? "";
        CorvaneEvents.trackEvent("exception", extra: PlainJson.Write(new ExceptionRecord { scene = scene, exception = entry.Text }),
            tag1: entry.Error.StackTrace ?? "");
    }
}
