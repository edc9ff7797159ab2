/*
 * Routes messages to the log of the current thread's game, or to the error stream if none runs
 * there. ProcessLog keeps recent entries in a queue, oldest first. A new entry is stored and then
 * passed to the Written handlers.
 */
namespace Engine;

public enum LogLevel { Information, Warning, Error }

public readonly record struct LogEntry(LogLevel Level, string Text, Exception? Error, DateTime At);

/// <summary>Writes to the log of the running game, or to the console if no game runs.</summary>
public static class Log
{
    public static void Info(string text) => Write(LogLevel.Information, text, null);

    public static void Warning(string text, Exception? error = null) => Write(LogLevel.Warning, text, error);

    public static void Error(string text, Exception? error = null) => Write(LogLevel.Error, text, error);

    static void Write(LogLevel level, string text, Exception? error)
    {
        if (GameProcess.IsRunning) GameProcess.Current.Log.Write(level, text, error);
        else Console.Error.WriteLine($"{level}: {text}{(error == null ? "" : "\n" + error)}");
    }
}

public sealed class ProcessLog
{
    const int Kept = 1000;

    readonly Queue<LogEntry> entries = new();

    public IReadOnlyCollection<LogEntry> Entries => entries;

    public event Action<LogEntry>? Written;

    public bool Has(LogLevel level, string part) => entries.Any(entry => entry.Level == level && entry.Text.Contains(part, StringComparison.Ordinal));

    public void Write(LogLevel level, string text, Exception? error = null)
    {
        // Clock.UtcNow throws without a game on this thread, so such an entry gets the default
        // time.
        var entry = new LogEntry(level, text, error, GameProcess.IsRunning ? Clock.UtcNow : default);
        // Makes room before adding, so the 1001st entry pushes out the first.
        if (entries.Count == Kept) entries.Dequeue();
        entries.Enqueue(entry);
        Written?.Invoke(entry);
    }
}
