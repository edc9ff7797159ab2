namespace Game;

// Levels, what belongs to them, and how long each took. A chunk is a part of a level, as a stage; the end of the whole ends it too.
public static partial class CorvaneEvents
{
    const int NoChunk = -1;

    static readonly PerProcess<Clocks> clocks = new();

    sealed class Clocks
    {
        public (int Number, int Since) level, stage;
        public (string Tag, int Since) extra = ("", 0);
        public (int Number, string Name, int Since) chunk = (NoChunk, "", 0);
    }

    public static void trackLevelStarted(string tag2, int level, int value2 = 0, string extra = "", int value3 = 0, string tag1 = "")
    {
        setLevel(level);
        clocks.Value.level = (level, CorvaneClock.now());
        trackEvent("level_started", 0, value2, extra, value3, tag1: tag1, tag2: tag2);
    }

    public static void trackLevelCompleted(string tag2, int level, int value2, string extra = "", int value3 = 0, string tag1 = "")
    {
        setLevel(level);
        trackEvent("level_completed", SecondsSince(clocks.Value.level, level), value2, extra, value3, tag1: tag1, tag2: tag2);
        trackChunkCompleted();
    }

    public static void trackLevelFailed(string tag2, int level, int value2, string extra = "", int value3 = 0, string tag1 = "")
    {
        setLevel(level);
        trackEvent("level_failed", SecondsSince(clocks.Value.level, level), value2, extra, value3, tag1: tag1, tag2: tag2);
        trackChunkFailed();
    }

    public static void trackLevelExtraStarted(string tag2)
    {
        clocks.Value.extra = (tag2, CorvaneClock.now());
        trackEvent("level_extra_started", tag2: tag2);
    }

    public static void trackLevelExtraCompleted(string tag2, int value2)
    {
        trackEvent("level_extra_completed", SecondsSince(clocks.Value.extra, tag2), value2, tag2: tag2);
        trackChunkCompleted();
    }

    public static void trackLevelExtraFailed(string tag2, int value2)
    {
        trackEvent("level_extra_failed", SecondsSince(clocks.Value.extra, tag2), value2, tag2: tag2);
        trackChunkFailed();
    }

    public static void trackLevelStageStarted(string tag2, int stage)
    {
        clocks.Value.stage = (stage, CorvaneClock.now());
        trackEvent("level_stage_started", value3: stage, tag2: tag2);
    }

    public static void trackLevelStageCompleted(string tag2, int stage, int value2)
    {
        trackEvent("level_stage_completed", SecondsSince(clocks.Value.stage, stage), value2, value3: stage, tag2: tag2);
        trackChunkCompleted();
    }

    public static void trackLevelStageFailed(string tag2, int stage, int value2)
    {
        trackEvent("level_stage_failed", SecondsSince(clocks.Value.stage, stage), value2, value3: stage, tag2: tag2);
        trackChunkFailed();
    }

    public static void trackChunkStarted(string name, int number, Dictionary<string, object>? parameters = null)
    {
        clocks.Value.chunk = (number, name, CorvaneClock.now());
        trackEvent("chunk_started", number, extra: name, tag1: Write(parameters));
    }

    public static void trackChunkCompleted(Dictionary<string, object>? parameters = null) => EndChunk("chunk_completed", parameters);

    public static void trackChunkFailed(Dictionary<string, object>? parameters = null) => EndChunk("chunk_failed", parameters);

    /// <summary>One that has ended does not end again.</summary>
    static void EndChunk(string name, Dictionary<string, object>? parameters)
    {
        var chunk = clocks.Value.chunk;
        if (chunk.Number < 1) return;
        trackEvent(name, chunk.Number, CorvaneClock.now() - chunk.Since, chunk.Name, tag1: Write(parameters));
        clocks.Value.chunk.Number = NoChunk;
    }

    /// <summary>0 for something else than what was begun last, and for what another run has begun.</summary>
    static int SecondsSince<T>((T What, int Since) begun, T ended) => begun.Since > 0 && Equals(begun.What, ended) ? CorvaneClock.now() - begun.Since : 0;
}
