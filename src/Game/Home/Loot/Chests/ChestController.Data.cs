namespace Game;

public sealed partial class ChestController
{
    public const string KEY = "KEY_CHEST_CONTROLLER";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>One entry a slot. An opened chest is replaced by an entry without a quality, which marks a free slot.</summary>
        public List<ChestData>? ownedChests = [];

        /// <summary>Chests that the story has brought.</summary>
        public int chestsReceived;

        /// <summary>Came unlocked; it is opened when the player is back home.</summary>
        public ChestData? openChest;

        /// <summary>When the present time of cheaper opening began, by the server's clock; 0 is never.</summary>
        public int discountTimestamp;
        public bool discountAvailable;

        /// <summary>The slot whose chest was being unlocked at the last save, or -1.</summary>
        public int lastOpeningChest = -1;

        /// <summary>Boosts of chest rewards that cost nothing.</summary>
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

    /// <summary>A chest of the player. Screens hold the same one as the slots.</summary>
    public sealed class ChestData
    {
        const int NotStarted = -1;

        /// <summary>The time in seconds at which unlocking began; below 1 it has not.</summary>
        public int timeStarted;

        /// <summary>Seconds that it takes to unlock.</summary>
        public int timeTotal;

        /// <summary>By the server's clock; -1 when it was not known.</summary>
        public int timeReceived;
        public ChestQuality quality;

        /// <summary>The player has seen it arrive.</summary>
        public bool seen;

        /// <summary>The level of the rewards.</summary>
        public int difficultyLevel;

        public static ChestData Create(ChestQuality quality, int level) => new()
        {
            quality = quality, difficultyLevel = level,
            timeStarted = NotStarted, timeTotal = GetTimeForChestQuality(quality), timeReceived = Utils.GetTimestamp(),
        };

        /// <summary>Gift chests go by the device's clock: a new player need not be online.</summary>
        int Now => CanChestBeOpenedOffline(quality) ? Utils.GetTimestampOffline() : Utils.GetTimestamp();

        bool KnowsTime => CanChestBeOpenedOffline(quality) || ServerClock.IsSynchronised;

        public int GetRemainingSeconds() => timeStarted < 1 ? timeTotal : timeTotal - SecondsSinceStart;

        /// <summary>A gift takes a moment, whichever way the device's clock was set since.</summary>
        int SecondsSinceStart => CanChestBeOpenedOffline(quality) ? Math.Abs(Now - timeStarted) : StoredTime.SecondsSince(timeStarted);

        public bool IsUnlocking() => timeStarted >= 1 && KnowsTime && GetRemainingSeconds() > 0;

        public ChestState GetState()
        {
            if (!KnowsTime) return ChestState.REGULAR;
            if (GetRemainingSeconds() < 1) return ChestState.UNLOCKED;
            return IsUnlocking() ? ChestState.UNLOCKING : ChestState.REGULAR;
        }

        /// <summary>Begins to unlock it.</summary>
        /// <returns>false while the time is unknown</returns>
        public bool Start()
        {
            if (!KnowsTime) return false;
            timeStarted = Now;
            return true;
        }

        public AnalyticsContext GetAnalyticsContext() => new() { quality = (int)quality, difficultyLevel = difficultyLevel };

        /// <summary>What is reported about the chest.</summary>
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
