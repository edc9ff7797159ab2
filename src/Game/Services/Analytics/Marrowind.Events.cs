namespace Game;

/// <summary>One thing that the studio's kit heard of. What the text means is the event's own matter.</summary>
public readonly record struct StudioEvent(string Name, int Level, int Stage, string Text);

// The last events are kept for tests and for the log of a crash; nothing leaves this machine.
public static partial class Marrowind
{
    const int Kept = 200;

    static readonly PerProcess<Heard> heard = new();

    sealed class Heard
    {
        public readonly Queue<StudioEvent> events = new();
        public int level, stage;
    }

    /// <summary>The newest events, oldest first.</summary>
    public static IReadOnlyCollection<StudioEvent> Events => heard.Value.events;

    /// <summary>With the level and stage that were begun last.</summary>
    public static void SendEvent(string name, string text) => SendEvent(name, heard.Value.level, heard.Value.stage, text);

    public static void SendEvent(string name, int level, int stage, string text)
    {
        var events = heard.Value.events;
        if (events.Count == Kept) events.Dequeue();
        events.Enqueue(new(name, level, stage, text));
    }

    public static void LevelStart(int level)
    {
        SendEvent("level_start", level, 0, "");
        heard.Value.level = level;
    }

    public static void LevelComplete(int level, string text) => SendEvent("level_complete", level, 0, text);

    public static void LevelFail(int level, string text) => SendEvent("level_fail", level, 0, text);

    public static void StageStart(int level, int stage)
    {
        SendEvent("stage_start", level, stage, "");
        heard.Value.stage = stage;
    }

    public static void StageComplete(int level, int stage, string text) => SendEvent("stage_complete", level, stage, text);

    public static void StageFail(int level, int stage, string text) => SendEvent("stage_fail", level, stage, text);
}
