namespace Game;

/// <summary>
/// Keeps a copy of the player's save on the game's server, so that the player can continue on another device. Each save lists the
/// uploads whose progress it contains. From these lists the game sees whether the cloud save has progress from another device.
/// </summary>
public static partial class CloudController
{
    public const string KEY = "CLOUD_DATA";
    public const string SERVER_DATA_COLLECTION = "saves", METADATA_KEY = "metadata", METADATA_COLLECTION = "metadata";

    /// <summary>How many entries a list of uploads may have. Each start of the game adds one if it uploads something.</summary>
    public const int MostUploadersKnown = 500;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Data? data;

        /// <summary>The <see cref="Time.RealNow"/> at which the next upload begins; null if none is planned.</summary>
        public float? sendsAt;

        /// <summary>The upload that waits for its turn; new requests join it.</summary>
        public Task<bool>? upload;

        /// <summary>The metadata of the cloud save, as this device last read it.</summary>
        public Metadata? metadata;

        public string? origin;

        /// <summary>Completes when all tasks that were given to <see cref="InTurn"/> are done.</summary>
        public Task turn = Task.CompletedTask;
    }

    /// <summary>What this device knows of its account.</summary>
    [StoredAs(KEY)]
    public sealed class Data
    {
        public string? accountId;

        /// <summary>Logs this device into the account.</summary>
        public string? secret;

        /// <summary>
        /// This device's name in <see cref="uploads"/>. If it is null, the next upload creates a new name. The name is not saved, because saves are
        /// sometimes copied or restored from a backup. Under the same name, two different uploads would then get the same number.
        /// </summary>
        [NonSerialized] public string? uploader;

        /// <summary>
        /// The time of the last save that this device successfully sent to the server or loaded from it; -1 if there is none.
        /// Older versions of the game know only this time, and not <see cref="uploads"/>.
        /// </summary>
        public int saveTimestamp = -1;

        /// <summary>The id of the last save that this device successfully sent to the server or loaded from it.</summary>
        public UploadId save;

        /// <summary>The uploads whose progress the local save contains. For each uploader, only the number of the last one is kept.</summary>
        public Dictionary<string, int>? uploads;

        /// <summary>An upload that the server has not confirmed.</summary>
        public UploadId sent;

        /// <summary>When the player rejects a save, its uploads are added here. They no longer count as new progress.</summary>
        public Dictionary<string, int>? refused;

        /// <summary>The time of the last important change in the local save, such as a purchase or a finished level.</summary>
        public int playedTimestamp;

        /// <summary>Whether the server lacks some changes.</summary>
        public bool dirtyOffline;

        public bool socialLoggedIn;

        /// <summary>The checksums of the records on the server. Records that still have the same checksum are not sent again.</summary>
        public List<ChecksumEntry>? checksums = [];
    }

    public struct ChecksumEntry
    {
        public string? key;
        public int checksum;
    }

    public struct SaveEntry
    {
        public string key;
        public string data;
    }

    /// <summary>Identifies an upload. The number of a new upload is the highest number in <see cref="Data.uploads"/> plus 1.</summary>
    public struct UploadId
    {
        public string? device;
        public int number;
    }

    /// <summary>Describes a save. The server stores it beside the save's records.</summary>
    public sealed class Metadata
    {
        public int timestamp;

        /// <summary>The version of the game that wrote the save.</summary>
        public string? version;

        /// <summary>The uploads whose progress this save contains. For each uploader, only the number of the last one is kept.</summary>
        public Dictionary<string, int>? uploads;

        /// <summary>The name of the computer on which the save was last played.</summary>
        public string? computer;

        /// <summary>The time of the last important change in the save, such as a purchase or a finished level.</summary>
        public int playedTimestamp;

        /// <summary>The JSON text of this metadata, as it was read from the server.</summary>
        [NonSerialized] public string? text;

        public UploadId GetUpload() => uploads?.Count > 0 && uploads.MaxBy(static upload => upload.Value) is var newest
            ? new() { device = newest.Key, number = newest.Value } : default;
    }

    public static Data GetData() => state.Value.data ??= Implementation.LoadCloudData();

    public static bool HaveAccountId() => !string.IsNullOrEmpty(GetData().accountId);

    public static string GetAccountId() => GetData().accountId ?? "";

    public static string GetUsername() => ServerController.GetSession()?.Username ?? "";

    /// <summary>If the save was just loaded from the cloud, returns the name of the computer that sent it. The next call returns null.</summary>
    public static string? TakeOrigin()
    {
        var origin = state.Value.origin;
        state.Value.origin = null;
        return origin;
    }

    public static bool IsDirtyOffline() => GetData().dirtyOffline;

    /// <summary>Whether the last changes could not be sent to the cloud. They are sent after the next change, or at the next start.</summary>
    public static bool HasUnsentChanges() => IsDirtyOffline() && state.Value.sendsAt == null && state.Value.turn.IsCompleted;

    /// <summary>Call this with <c>true</c> after an important change, so that the game soon sends the change to the cloud.</summary>
    public static void SetDirtyOffline(bool value)
    {
        if (!value)
        {
            MarkDirty(false);
            return;
        }
        (GetData().dirtyOffline, GetData().playedTimestamp) = (true, Implementation.GetTimestamp());
        SaveCloudData();
        if (HaveAccountId()) SendSoon().Forget();
    }

    static void MarkDirty(bool value)
    {
        if (GetData().dirtyOffline == value) return;
        GetData().dirtyOffline = value;
        SaveCloudData();
    }

    public static void SetSocialLoggedIn(bool value)
    {
        if (GetData().socialLoggedIn == value) return;
        GetData().socialLoggedIn = value;
        SaveCloudData();
    }

    static void SaveCloudData() => Implementation.SaveCloudData(GetData());

    /// <summary>Runs the task when all earlier tasks are done.</summary>
    static async Task<T> InTurn<T>(Func<Task<T>> task)
    {
        var before = state.Value.turn;
        var own = new TaskCompletionSource();
        state.Value.turn = own.Task;
        await before;
        try
        {
            return await task();
        }
        finally
        {
            own.SetResult();
        }
    }
}
