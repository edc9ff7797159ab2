namespace Game;

/// <summary>What the game tells the kit about what happens in it.</summary>
public static partial class Corvane
{
    public static void trackEvent(string name, int value1 = 0, int value2 = 0, string extra = "") =>
        CorvaneEvents.trackEvent(name, value1, value2, extra);

    public static void trackEvent(string name, string extra, string tag1 = "") => CorvaneEvents.trackEvent(name, extra: extra, tag1: tag1);

    public static void trackScreen(string screen)
    {
        trackEvent("screen", screen);
        CorvaneScreenFpsSampler.Show(screen);
    }

    public static void trackClick(string context, string button) =>
        trackEvent("click", context.Length == 0 ? button : $"{context}:{button}");

    public static void trackSoftIncome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackSoftIncome("soft_income", amount, balance, source);

    public static void trackSoftOutcome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackSoftOutcome("soft_outcome", amount, balance, source);

    public static void trackHardIncome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackHardIncome("hard_income", amount, balance, source);

    public static void trackHardOutcome(int amount, int balance, string source = "") =>
        CorvaneEvents.trackHardOutcome("hard_outcome", amount, balance, source);

    public static void trackAplicationLoaded() => CorvaneEvents.trackApplicationLoaded();

    /// <summary>Each step once in the life of an installation.</summary>
    public static void trackTutorialStep(string tutorial, string step) => CorvaneEvents.trackTutorialStep(tutorial, step);

    public static void trackTagEvent(string name, string tag, int value1, int value2, string extra = "", string tag1 = "") =>
        CorvaneEvents.trackTagEvent(name, tag, value1, value2, extra: extra, tag1: tag1);

    public static void trackItem(string item) => CorvaneEvents.trackItem(item);

    public static void trackItem(string item, int amount, CorvaneItemType paidWith, Dictionary<string, object>? parameters = null) =>
        CorvaneEvents.trackItem(item, amount, (int)paidWith, parameters);

    public static void trackItemLoss(string item, int amount, CorvaneItemType paidWith, Dictionary<string, object>? parameters = null) =>
        CorvaneEvents.trackItemLoss(item, amount, (int)paidWith, parameters);

    /// <summary>Events name this level from here on.</summary>
    public static void overrideTrackLevel(int level) => CorvaneEvents.overrideTrackLevel(level);

    // Levels and their parts. A tag says where in the game they are.

    public static void trackLevelStarted(string tag, int level) => CorvaneEvents.trackLevelStarted(tag, level);
    public static void trackLevelCompleted(string tag, int level, int value) => CorvaneEvents.trackLevelCompleted(tag, level, value);
    public static void trackLevelFailed(string tag, int level, int value) => CorvaneEvents.trackLevelFailed(tag, level, value);
    public static void trackLevelExtraStarted(string tag) => CorvaneEvents.trackLevelExtraStarted(tag);
    public static void trackLevelExtraCompleted(string tag, int value) => CorvaneEvents.trackLevelExtraCompleted(tag, value);
    public static void trackLevelExtraFailed(string tag, int value) => CorvaneEvents.trackLevelExtraFailed(tag, value);
    public static void trackLevelStageStarted(string tag, int stage) => CorvaneEvents.trackLevelStageStarted(tag, stage);
    public static void trackLevelStageCompleted(string tag, int stage, int value) => CorvaneEvents.trackLevelStageCompleted(tag, stage, value);
    public static void trackLevelStageFailed(string tag, int stage, int value) => CorvaneEvents.trackLevelStageFailed(tag, stage, value);

    public static void trackChunkStarted(string name, int number, Dictionary<string, object>? parameters = null) =>
        CorvaneEvents.trackChunkStarted(name, number, parameters);

    public static void trackChunkCompleted(Dictionary<string, object>? parameters = null) => CorvaneEvents.trackChunkCompleted(parameters);
    public static void trackChunkFailed(Dictionary<string, object>? parameters = null) => CorvaneEvents.trackChunkFailed(parameters);
}

/// <summary>What an item was had for.</summary>
public enum CorvaneItemType
{
    Free = 1,
    Ads = 2,
    SoftCurrency = 3,
    HardCurrency = 4,
    IAP = 5,
}
