namespace Game;

public static partial class CloudController
{
    /// <summary>How this device's records stand to the cloud's.</summary>
    enum Comparison
    {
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
    /// the player chooses.
    /// </summary>
    /// <param name="autoSaveToCloud">sends this device's records when the player keeps them</param>
    /// <returns>whether the cloud save took the place of what was here; then the game begins anew</returns>
    public static Task<bool> LoginSequence(bool autoSaveToCloud) =>
        InTurn(async () => await Align(autoSaveToCloud) == Comparison.Replaced);

    static async Task<Comparison> Align(bool autoSaveToCloud)
    {
        var comparison = await Compare();
        if (comparison == Comparison.MaySend && autoSaveToCloud && IsDirtyOffline()) TrySaveToCloud().Forget();
        return comparison;
    }

    static async Task<Comparison> Compare()
    {
        if (!await ServerController.CreateSessionIfNeed()) return Comparison.NotLoggedIn;
        var metadata = await GetServerMetadata();
        // The program was killed, or the line broke, while this device sent it.
        if (metadata != null && metadata.timestamp == GetData().sentTimestamp) GetData().saveTimestamp = metadata.timestamp;

        var damaged = Implementation.GetSyncedKeys().FindAll(GameStorage.ReplacesDamaged);
        var isNewer = metadata?.timestamp > GetData().saveTimestamp;
        if ((isNewer || damaged.Count > 0 || NeedsUpdate(metadata)) && !Implementation.MayInterrupt()) return Comparison.NotNow;
        if (NeedsUpdate(metadata))
        {
            Implementation.ShowUpdateVersionPopup(metadata!.version!);
            return Comparison.NeedsUpdate;
        }
        if (!isNewer)
        {
            // The server has lost what this device knew it to have.
            if (metadata?.timestamp != GetData().saveTimestamp) GetData().checksums!.Clear();
            return damaged.Count > 0 ? await TakeForDamaged(damaged) : Comparison.MaySend;
        }

        var cloudSave = await ServerController.LoadSaveData(Implementation.GetSyncedKeys());
        if (IsDirtyOffline() && await Implementation.ResolveDataConflict(cloudSave))
        {
            KeepLocalData(metadata!.timestamp);
            return Comparison.MaySend;
        }
        Replace(cloudSave, metadata!.timestamp);
        return Comparison.Replaced;
    }

    /// <summary>The cloud save comes from a newer version of the game, and this one can't read it.</summary>
    static bool NeedsUpdate(Metadata? metadata) => Implementation.CompareVersions(metadata?.version, Application.Version);

    /// <summary>Where a record here was damaged and a new one took its place, the cloud's is better.</summary>
    static async Task<Comparison> TakeForDamaged(List<string> damaged)
    {
        var good = await ServerController.LoadSaveData(damaged);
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
        GetData().saveTimestamp = cloudTimestamp;
        GetData().dirtyOffline = true;
        SaveCloudData();
    }

    /// <summary>The cloud save takes the place of what is here, in one frame with what is known of it.</summary>
    static void Replace(List<SaveEntry> cloudSave, int timestamp)
    {
        Implementation.ApplyCloudSave(cloudSave);
        GetData().checksums!.Clear();
        UpdateChecksums(cloudSave);
        GetData().saveTimestamp = timestamp;
        GetData().dirtyOffline = false;
        SaveCloudData();
        Implementation.ReloadGame();
    }

    /// <summary>None for an account in which nothing is saved yet.</summary>
    static Task<Metadata?> GetServerMetadata(ServerSession? session = null) =>
        ServerController.LoadJsonData<Metadata>(METADATA_KEY, METADATA_COLLECTION, session);
}
