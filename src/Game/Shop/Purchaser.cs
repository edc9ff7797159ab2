namespace Game;

/// <summary>What the player has bought for real money.</summary>
public static class Purchaser
{
    public const string KEY = "KEY_PURCHASER_DATA";

    const int Day = 86400;

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>By the server's clock; 0 is never.</summary>
        public int lastPurchaseTimestamp;
    }

    public static bool HasMadeAPurchaseLastDays(int days) => GameStorage.LoadOrNew<Data>().lastPurchaseTimestamp is > 0 and var last
        && last >= Utils.GetTimestamp() - days * Day;
}
