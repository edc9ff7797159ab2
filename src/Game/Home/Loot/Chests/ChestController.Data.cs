namespace Game;

public sealed partial class ChestController
{
    public const string KEY = "KEY_CHEST_CONTROLLER";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>The chests in the player's slots. An entry without a quality is a free slot.</summary>
        public List<ChestData>? ownedChests = [];

        /// <summary>Counts only chests of the campaign.</summary>
        public int chestsReceived;

        /// <summary>A chest that opens by itself in the menu. This chest needs no slot.</summary>
        public ChestData? openChest;

        /// <summary>The time at which <see cref="discountAvailable"/> was last decided, or 0 if it never was.</summary>
        public int discountTimestamp;

        /// <summary>Whether a chest that the player has just won can be opened for half the usual price in gems.</summary>
        public bool discountAvailable;

        /// <summary>The slot whose chest was being unlocked at the last save, or -1.</summary>
        public int lastOpeningChest = -1;

        /// <summary>How many free boosts the player has left. A boost improves one reward of an opened chest.</summary>
        public int freeBoosts;
        public List<GameUtils.ChestQualityNumber>? chestsOpened = [];
    }

    public enum ChestState
    {
        UNSET = 0,

        /// <summary>Unlocking has not begun, or the game does not know the server's time yet.</summary>
        REGULAR = 1,
        UNLOCKING = 2,
        UNLOCKED = 3,
    }

    public sealed class ChestData
    {
        const int NotStarted = -1;

        /// <summary>When unlocking began; below 1 if it has not begun.</summary>
        public int timeStarted;

        /// <summary>How long unlocking takes, in seconds.</summary>
        public int timeTotal;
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

        /// <summary>Gift chests can be opened offline, so they use the device's clock.</summary>
        int Now => CanChestBeOpenedOffline(quality) ? Utils.GetTimestampOffline() : Utils.GetTimestamp();

        bool KnowsTime => CanChestBeOpenedOffline(quality) || ServerClock.IsSynchronised;

        public int GetRemainingSeconds() => timeStarted < 1 ? timeTotal : timeTotal - SecondsSinceStart;

        /// <summary>Never negative, so that a gift chest does not stay locked for years if the device's clock was set back.</summary>
        int SecondsSinceStart => CanChestBeOpenedOffline(quality) ? Math.Abs(Now - timeStarted) : StoredTime.SecondsSince(timeStarted);

        public bool IsUnlocking() => timeStarted >= 1 && KnowsTime && GetRemainingSeconds() > 0;

        public ChestState GetState()
        {
            if (!KnowsTime) return ChestState.REGULAR;
            if (GetRemainingSeconds() < 1) return ChestState.UNLOCKED;
            return IsUnlocking() ? ChestState.UNLOCKING : ChestState.REGULAR;
        }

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
