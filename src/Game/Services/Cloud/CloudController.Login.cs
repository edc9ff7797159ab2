namespace Game;

public static partial class CloudController
{
    /// <summary>How this device's records stand to the cloud's.</summary>
    enum Comparison
    {
        /// <summary>The server knows no account that this device may use.</summary>
        NotLoggedIn,

        /// <summary>The cloud save comes from a newer version of the game.</summary>
        NeedsUpdate,

        /// <summary>Another device has sent newer ones, and this is no moment to ask.</summary>
        NotNow,

        /// <summary>The cloud's took their place; the game begins anew.</summary>
        Replaced,

        /// <summary>They are as new as the cloud's, or are to take its place.</summary>
        MaySend,
    }

    /// <summary>
    /// Logs in and brings this device and the cloud into line: a newer cloud save takes the place of what is here; when both have changed,
    /// the player chooses. What the cloud lacks is sent.
    /// </summary>
    /// <returns>whether the cloud save took the place of what was here; then the game begins anew</returns>
    public static Task<bool> LoginSequence() => InTurn(async () => await Align() == Comparison.Replaced);

    /// <summary>The player is back at this device, and may have played on another one meanwhile.</summary>
    public static async Task LookAgain()
    {
        if (!HaveAccountId() || !ServerController.HasInternetConnection() || !Implementation.MayInterrupt()) return;
        try
        {
            await LoginSequence();
        }
        catch (ServerException error)
        {
            Log.Warning($"Nobody knows what was played elsewhere: {error.Message}");
        }
    }

    static async Task<Comparison> Align()
    {
        var comparison = await Compare();
        if (comparison == Comparison.MaySend && IsDirtyOffline()) TrySaveToCloud().Forget();
        return comparison;
    }

    static async Task<Comparison> Compare()
    {
        if (!await ServerController.CreateSessionIfNeed())
        {
            // So that the settings offer to sign in anew.
            SetSocialLoggedIn(false);
            return Comparison.NotLoggedIn;
        }
        var metadata = await GetServerMetadata();
        // The program was killed, or the line broke, while this device sent it.
        if (metadata != null && metadata.timestamp == GetData().sentTimestamp) GetData().saveTimestamp = metadata.timestamp;

        state.Value.uploads = metadata?.uploads ?? [];
        var isForgotten = IsForgotten(metadata);
        var isNewer = isForgotten || metadata?.timestamp > GetData().saveTimestamp;
        // Where a record here was damaged and a new one took its place, the cloud's is better.
        var wanted = Implementation.GetSyncedKeys().FindAll(key => isNewer || GameStorage.ReplacesDamaged(key));
        var cloudSave = wanted.Count > 0 ? await ServerController.LoadSaveData(wanted) : [];

        // While the server answered the player may have gone to fight.
        if ((wanted.Count > 0 || NeedsUpdate(metadata)) && !Implementation.MayInterrupt()) return Comparison.NotNow;
        if (NeedsUpdate(metadata))
        {
            Implementation.ShowUpdateVersionPopup(metadata!.version!);
            return Comparison.NeedsUpdate;
        }
        if (!isNewer)
        {
            // The server has lost what this device knew it to have.
            if (metadata?.timestamp != GetData().saveTimestamp) GetData().checksums!.Clear();
            return wanted.Count > 0 ? ReplaceDamaged(wanted, cloudSave) : Comparison.MaySend;
        }
        if ((IsDirtyOffline() || isForgotten) && await Implementation.ResolveDataConflict(cloudSave))
        {
            KeepLocalData(metadata!.timestamp);
            // Whoever can't decide looks at the other device first, and plays there.
            return await Compare();
        }
        Replace(cloudSave, metadata!.timestamp);
        return Comparison.Replaced;
    }

    /// <summary>The cloud save comes from a newer version of the game, and this one can't read it.</summary>
    static bool NeedsUpdate(Metadata? metadata) => Implementation.CompareVersions(metadata?.version, Application.Version);

    /// <summary>
    /// The cloud save knows nothing of the one that this device has sent: two devices sent at once, or each into its own copy of a shared
    /// folder, of which one was kept.
    /// </summary>
    static bool IsForgotten(Metadata? metadata) => metadata?.uploads is { } known && GetData().saveTimestamp == GetData().sentTimestamp
        && known.GetValueOrDefault(RuntimeInfoManager.info.deviceId) < GetData().sentTimestamp;

    static Comparison ReplaceDamaged(List<string> damaged, List<SaveEntry> good)
    {
        damaged.ForEach(GameStorage.ForgetDamaged);
        if (good.Count == 0) return Comparison.MaySend;
        Implementation.ApplyCloudSave(good);
        UpdateChecksums(good);
        SaveCloudData();
        Implementation.ReloadGame();
        return Comparison.Replaced;
    }

    /// <summary>What the cloud has is known, and all of it is to be sent anew: a mixture of two saves is none.</summary>
    static void KeepLocalData(int cloudTimestamp)
    {
        GetData().checksums!.Clear();
        (GetData().saveTimestamp, GetData().sentTimestamp) = (cloudTimestamp, -1);
        GetData().dirtyOffline = true;
        SaveCloudData();
    }

    /// <summary>The cloud save takes the place of what is here, in one frame with what is known of it.</summary>
    static void Replace(List<SaveEntry> cloudSave, int timestamp)
    {
        Implementation.ApplyCloudSave(cloudSave);
        GetData().checksums!.Clear();
        UpdateChecksums(cloudSave);
        (GetData().saveTimestamp, GetData().sentTimestamp) = (timestamp, -1);
        GetData().dirtyOffline = false;
        SaveCloudData();
        Implementation.ReloadGame();
    }

    /// <summary>None for an account in which nothing is saved yet.</summary>
    static Task<Metadata?> GetServerMetadata(ServerSession? session = null) =>
        ServerController.LoadJsonData<Metadata>(METADATA_KEY, METADATA_COLLECTION, session);
}
