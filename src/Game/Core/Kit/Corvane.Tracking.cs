/*
 * Passes the game's events on to CorvaneEvents. Screens, clicks and the end of loading go through
 * trackEvent, while the soft and hard currency methods call trackCurrency with a fixed event name.
 */
namespace Game;

/// <summary>What the game tells the kit about what happens in it.</summary>
public static partial class Corvane
{
    public static void trackEvent(string name, int value1 = 0, int value2 = 0, string extra = "") =>
        CorvaneEvents.trackEvent(name, value1, value2, extra);

    /// <summary>
    /// A text as second argument selects this overload, which leaves both numbers at their
    /// defaults.
    /// </summary>
    public static void trackEvent(string name, string extra, string tag1 = "") => CorvaneEvents.trackEvent(name, extra: extra, tag1: tag1);

    public static void trackScreen(string screen) => trackEvent("screen", screen);

    /// <summary>
    /// Context "shop" and button "buy" give "shop:buy"; an empty context gives just "buy".
    /// </summary>
    public static void trackClick(string context, string button) =>
        trackEvent("click", context.Length == 0 ? button : $"{context}:{button}");

    /// <summary>
    /// The amount is passed on unchanged, so the event's name tells income from outcome.
    /// </summary>
    public static void trackSoftIncome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackCurrency("soft_income", amount, balance, source);

    public static void trackSoftOutcome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackCurrency("soft_outcome", amount, balance, source);

    public static void trackHardIncome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackCurrency("hard_income", amount, balance, source);

    public static void trackHardOutcome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackCurrency("hard_outcome", amount, balance, source);

    public static void trackAplicationLoaded() => trackEvent("app_loaded");
}
