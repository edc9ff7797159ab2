namespace Game;

public sealed partial class ChestController
{
    public const string KEY = "KEY_CHEST_CONTROLLER";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>One entry for each slot. An opened chest is replaced by an entry without a quality, which marks a free slot.</summary>
        public List<ChestData>? ownedChests = [];

        /// <summary>The number of chests that the player has won in the campaign.</summary>
        public int chestsReceived;

        /// <summary>A chest that needs no unlocking. It opens when the player returns to the menu.</summary>
        public ChestData? openChest;

        /// <summary>When the present discount period began, by the server's clock; 0 before the first period.</summary>
        public int discountTimestamp;
        public bool discountAvailable;

        /// <summary>The slot whose chest was being unlocked at the last save, or -1.</summary>
        public int lastOpeningChest = -1;

        /// <summary>How many more times the player can boost a chest's reward for free.</summary>
        public int freeBoosts;
        public List<GameUtils.ChestQualityNumber>? chestsOpened = [];
    }

    public enum ChestState
    {
        UNSET = 0,

        /// <summary>Unlocking has not begun, or the server's time is not known.</summary>
        REGULAR = 1,
        UNLOCKING = 2,
        UNLOCKED = 3,
    }

    public sealed class ChestData
    {
        const int NotStarted = -1;

        /// <summary>When unlocking began, in seconds; below 1 if it has not begun.</summary>
        public int timeStarted;

        /// <summary>The seconds that unlocking takes.</summary>
        public int timeTotal;

        /// <summary>When the player got the chest, by the server's clock; -1 if the time was not known.</summary>
        public int timeReceived;
        public ChestQuality quality;

        /// <summary>Whether the player has seen the chest arrive.</summary>
        public bool seen;

        /// <summary>The level of the rewards.</summary>
        public int difficultyLevel;

        public static ChestData Create(ChestQuality quality, int level) => new()
        {
            quality = quality, difficultyLevel = level,
            timeStarted = NotStarted, timeTotal = GetTimeForChestQuality(quality), timeReceived = Utils.GetTimestamp(),
        };

        /// <summary>Gift chests use the device's clock, so that a new player can open them offline.</summary>
        int Now => CanChestBeOpenedOffline(quality) ? Utils.GetTimestampOffline() : Utils.GetTimestamp();

        bool KnowsTime => CanChestBeOpenedOffline(quality) || ServerClock.IsSynchronised;

        public int GetRemainingSeconds() => timeStarted < 1 ? timeTotal : timeTotal - SecondsSinceStart;

        /// <summary>A gift chest unlocks even if the device's clock was set back.</summary>
        int SecondsSinceStart => CanChestBeOpenedOffline(quality) ? Math.Abs(Now - timeStarted) : StoredTime.SecondsSince(timeStarted);

        public bool IsUnlocking() => timeStarted >= 1 && KnowsTime && GetRemainingSeconds() > 0;

        public ChestState GetState()
        {
            if (!KnowsTime) return ChestState.REGULAR;
            if (GetRemainingSeconds() < 1) return ChestState.UNLOCKED;
            return IsUnlocking() ? ChestState.UNLOCKING : ChestState.REGULAR;
        }

        /// <returns>false while the time is unknown</returns>
        public bool Start()
        {
            if (!KnowsTime) return false;
            timeStarted = Now;
            return true;
        }

        public AnalyticsContext GetAnalyticsContext() => new() { quality = (int)quality, difficultyLevel = difficultyLevel };

        public struct AnalyticsContext
        {
            public int quality;
            public int difficultyLevel;

            public readonly string Json() => PlainJson.Write(this);
        }
    }
}

public static partial class GameUtils
{
    public struct ChestQualityNumber
    {
        public ChestQuality quality;
        public int number;
    }
}
