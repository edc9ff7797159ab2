namespace Game;

/// <summary>
/// Copies the player's records to the game's server, so that every device of the player can load them. Only records that have changed are sent.
/// </summary>
public static partial class CloudController
{
    public const string KEY = "CLOUD_DATA";
    public const string SERVER_DATA_COLLECTION = "saves", METADATA_KEY = "metadata", METADATA_COLLECTION = "metadata";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Data? data;

        /// <summary>When the next upload begins, in real seconds since the start; null if no upload is planned.</summary>
        public float? sendsAt;

        /// <summary>The queued upload; null once it has begun.</summary>
        public Task<bool>? upload;

        /// <summary>The metadata of the cloud save when this device last read it.</summary>
        public Metadata? metadata;

        /// <summary>The name of the computer that sent the newly loaded cloud save.</summary>
        public string? origin;

        /// <summary>The last of the queued exchanges with the server.</summary>
        public Task turn = Task.CompletedTask;
    }

    /// <summary>What this device knows of its account.</summary>
    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>Null without an account.</summary>
        public string? accountId;

        /// <summary>The secret that logs this device into the account.</summary>
        public string? secret;

        /// <summary>This device's name in <see cref="uploads"/>. If null, the next upload makes a new name.</summary>
        public string? uploader;

        /// <summary>The cloud save that this device has sent or taken last.</summary>
        public UploadId save;

        /// <summary>The same as <see cref="Metadata.uploads"/>, for the save on this device.</summary>
        public Dictionary<string, int>? uploads;

        /// <summary>An upload from this device whose answer has not arrived yet, or was lost.</summary>
        public UploadId sent;

        /// <summary>Uploads of saves that the player did not keep. If one of them appears in the cloud again, this device ignores it.</summary>
        public Dictionary<string, int>? refused;

        /// <summary>When the player last changed something important in this save, on this device or another.</summary>
        public int playedTimestamp;

        /// <summary>Whether something changed since the last upload that the server confirmed.</summary>
        public bool dirtyOffline;

        /// <summary>Whether the player signed in, and so can use the account on other devices too.</summary>
        public bool socialLoggedIn;

        public List<ChecksumEntry>? checksums = [];
    }

    public struct ChecksumEntry
    {
        public string? key;
        public int checksum;
    }

    /// <summary>One record of a save: its key, and its text as it is stored.</summary>
    public struct SaveEntry
    {
        public string key;
        public string data;
    }

    /// <summary>One upload of a save. The uploads of a save are numbered in order, across all devices.</summary>
    public struct UploadId
    {
        public string? device;
        public int number;
    }

    /// <summary>Facts about a save, which the server stores beside the save's records.</summary>
    public sealed class Metadata
    {
        public int timestamp;

        /// <summary>The version of the game that wrote the save.</summary>
        public string? version;

        /// <summary>For each device, the number of its last upload in this save.</summary>
        public Dictionary<string, int>? uploads;

        /// <summary>The computer on which the save was last played, and the time.</summary>
        public string? computer;
        public int playedTimestamp;

        /// <summary>The metadata as the text that the server holds.</summary>
        [NonSerialized] public string? text;

        public UploadId GetUpload() => uploads?.Count > 0 && uploads.MaxBy(static upload => upload.Value) is var newest
            ? new() { device = newest.Key, number = newest.Value } : default;
    }

    /// <summary>The part of the cloud save that depends on the game.</summary>
    public static ICloudImplementation Implementation { get; } = new CloudImplementation();

    public static Data GetData() => state.Value.data ??= Implementation.LoadCloudData();

    public static bool HaveAccountId() => !string.IsNullOrEmpty(GetData().accountId);

    public static string GetAccountId() => GetData().accountId ?? "";

    /// <summary>The name of the account that is logged in; empty without one.</summary>
    public static string GetUsername() => ServerController.GetSession()?.Username ?? "";

    /// <summary>The other computer on which the player last played this save. Only the first call returns the name, later calls null.</summary>
    public static string? TakeOrigin()
    {
        var origin = state.Value.origin;
        state.Value.origin = null;
        return origin;
    }

    public static bool IsDirtyOffline() => GetData().dirtyOffline;

    /// <summary>Call this with <c>true</c> after an important change, so that the change is sent to the server.</summary>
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

    /// <summary>Runs one task at a time. Otherwise the game could send records while it replaces them.</summary>
    static async Task<T> InTurn<T>(Func<Task<T>> talk)
    {
        var before = state.Value.turn;
        var own = new TaskCompletionSource();
        state.Value.turn = own.Task;
        await before;
        try
        {
            return await talk();
        }
        finally
        {
            own.SetResult();
        }
    }
}
