/*
 * Reports the start and end of levels and chunks, with the seconds that each took. A start stores
 * its time in clocks, and the matching end subtracts it from the current time. Ending a level also
 * ends the chunk that is still open, after the level's own event.
 */
namespace Game;

// The game reports each stage of a level as a "chunk".
public static partial class CorvaneEvents
{
    /// <summary>
    /// EndChunk treats any number below 1 as no open chunk, so chunks must be numbered from 1 for
    /// their end to be reported.
    /// </summary>
    const int NoChunk = -1;

    static readonly PerProcess<Clocks> clocks = new();

    sealed partial class Clocks
    {
        public (int Number, int Since) level;
        public (int Number, string Name, int Since) chunk = (NoChunk, "", 0);
    }

    public static void trackLevelStarted(string tag2, int level, int value2 = 0, string extra = "", int value3 = 0, string tag1 = "")
    {
        // Must come before trackEvent, which reads the stored level and adds it to the event.
        setLevel(level);
        clocks.Value.level = (level, CorvaneClock.now());
        trackEvent("level_started", 0, value2, extra, value3, tag1: tag1, tag2: tag2);
    }

    public static void trackLevelCompleted(string tag2, int level, int value2, string extra = "", int value3 = 0, string tag1 = "")
    {
        setLevel(level);
        trackEvent("level_completed", SecondsSince(clocks.Value.level, level), value2, extra, value3, tag1: tag1, tag2: tag2);
        // Does nothing if the chunk's end was already reported, so callers may end the last chunk
        // themselves.
        trackChunkCompleted();
    }

    public static void trackLevelFailed(string tag2, int level, int value2, string extra = "", int value3 = 0, string tag1 = "")
    {
        setLevel(level);
        trackEvent("level_failed", SecondsSince(clocks.Value.level, level), value2, extra, value3, tag1: tag1, tag2: tag2);
        trackChunkFailed();
    }

    public static void trackChunkStarted(string name, int number, Dictionary<string, object>? parameters = null)
    {
        clocks.Value.chunk = (number, name, CorvaneClock.now());
        trackEvent("chunk_started", number, extra: name, tag1: Write(parameters));
    }

    public static void trackChunkCompleted(Dictionary<string, object>? parameters = null) => EndChunk("chunk_completed", parameters);

    public static void trackChunkFailed(Dictionary<string, object>? parameters = null) => EndChunk("chunk_failed", parameters);

    static void EndChunk(string name, Dictionary<string, object>? parameters)
    {
        var chunk = clocks.Value.chunk;
        if (chunk.Number < 1) return;
        trackEvent(name, chunk.Number, CorvaneClock.now() - chunk.Since, chunk.Name, tag1: Write(parameters));
        // Clearing the number makes a second end of the same chunk send nothing.
        clocks.Value.chunk.Number = NoChunk;
    }

    /// <summary>
    /// Gives 0 if nothing was started or if something else was started last. Level 7 begun at 1000
    /// and ended at 1090 gives 90, but ending level 8 then gives 0.
    /// </summary>
    static int SecondsSince<T>((T What, int Since) begun, T ended) =>
        begun.Since > 0 && Equals(begun.What, ended) ? CorvaneClock.now() - begun.Since : 0;
}
