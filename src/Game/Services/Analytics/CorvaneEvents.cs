namespace Game;

/// <summary>One thing that happened, as the kit hears of it. What the numbers and texts mean is the event's own matter.</summary>
public readonly record struct KitEvent(
    string Name, int Value1, int Value2, string Extra, int Value3, int Value4, string Tag1, string Tag2);

/// <summary>
/// Where all events end. The last ones are kept for the log of a crash and for tests; nothing leaves this machine.
/// </summary>
public static partial class CorvaneEvents
{
    const int Kept = 500;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly Queue<KitEvent> events = new();
    }

    /// <summary>The newest events, oldest first.</summary>
    public static IReadOnlyCollection<KitEvent> Events => state.Value.events;

    /// <summary>What happens before the kit knows the device is not counted.</summary>
    public static void trackEvent(string name, int value1 = 0, int value2 = 0, string extra = "", int value3 = 0, int value4 = 0,
        string tag1 = "", string tag2 = "")
    {
        if (RuntimeInfoManager.initialized) Keep(new(name, value1, value2, extra, value3, value4, tag1, tag2));
    }

    public static void trackEventWithoutInit(string name, string extra) => Keep(new(name, 0, 0, extra, 0, 0, "", ""));

    /// <param name="balance">Before the change.</param>
    public static void trackCurrency(string name, int amount, int balance, string source) =>
        trackEvent(name, amount, balance, source);

    static void Keep(KitEvent happened)
    {
        var events = state.Value.events;
        if (events.Count == Kept) events.Dequeue();
        events.Enqueue(happened);
    }
}
