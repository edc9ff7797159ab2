/*
 * Gives the game short calls for reporting events and passes them on to CorvaneEvents, which adds
 * the player's state and sends them. The currency and click methods fix the event's name here, so
 * callers supply only the numbers and texts. A change of screen also goes to
 * CorvaneScreenFpsSampler, which measures how the game ran on each screen.
 */
namespace Game;

public static partial class Corvane
{
    public static void trackEvent(string name, int value1 = 0, int value2 = 0, string extra = "") =>
        CorvaneEvents.trackEvent(name, value1, value2, extra);

    public static void trackEvent(string name, string extra, string tag1 = "") => CorvaneEvents.trackEvent(name, extra: extra, tag1: tag1);

    public static void trackScreen(string screen)
    {
        // The new screen is reported first. If the previous one was slow, Show then sends its
        // event, which therefore follows this one.
        trackEvent("screen", screen);
        CorvaneScreenFpsSampler.Show(screen);
    }

    /// <summary>
    /// An empty context leaves the button alone: "shop" and "buy" give "shop:buy", but "" and "buy"
    /// give "buy".
    /// </summary>
    public static void trackClick(string context, string button) =>
        trackEvent("click", context.Length == 0 ? button : $"{context}:{button}");

    /// <summary>
    /// The balance is the one before the income. With amount 50 and balance 100, the event holds 50
    /// and 100, and 150 is remembered as the new balance.
    /// </summary>
    public static void trackSoftIncome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackSoftIncome("soft_income", amount, balance, source);

    /// <summary>
    /// The amount is positive here too, because it is subtracted: 30 from a balance of 100 leaves
    /// 70.
    /// </summary>
    public static void trackSoftOutcome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackSoftOutcome("soft_outcome", amount, balance, source);

    public static void trackHardIncome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackHardIncome("hard_income", amount, balance, source);

    public static void trackHardOutcome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackHardOutcome("hard_outcome", amount, balance, source);

    public static void trackAplicationLoaded() => CorvaneEvents.trackApplicationLoaded();

    // The tag names a level of the campaign, such as "episode_4:1_3".

    public static void trackLevelStarted(string tag, int level) => CorvaneEvents.trackLevelStarted(tag, level);
    public static void trackLevelCompleted(string tag, int level, int value) => CorvaneEvents.trackLevelCompleted(tag, level, value);
    public static void trackLevelFailed(string tag, int level, int value) => CorvaneEvents.trackLevelFailed(tag, level, value);

    // In analytics, a stage is called a chunk.

    public static void trackChunkStarted(string name, int number, Dictionary<string, object>? parameters = null) =>
        CorvaneEvents.trackChunkStarted(name, number, parameters);

    /// <summary>
    /// Needs no name or number, because CorvaneEvents remembers the chunk that was started last.
    /// Without an open chunk, nothing is sent.
    /// </summary>
    public static void trackChunkCompleted(Dictionary<string, object>? parameters = null) => CorvaneEvents.trackChunkCompleted(parameters);
    public static void trackChunkFailed(Dictionary<string, object>? parameters = null) => CorvaneEvents.trackChunkFailed(parameters);
}
