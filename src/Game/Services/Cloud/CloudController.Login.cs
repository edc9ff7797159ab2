namespace Game;

public static partial class CloudController
{
    enum Comparison
    {
        NotLoggedIn,

        /// <summary>The cloud save comes from a newer version of the game.</summary>
        NeedsUpdate,

        /// <summary>The saves must be compared later, because the player can't be interrupted now.</summary>
        NotNow,

        /// <summary>Records from the cloud have replaced local ones, and the game restarts.</summary>
        Replaced,

        /// <summary>The local save may be sent: it contains all progress of the cloud save, or the player prefers it.</summary>
        MaySend,
    }

    /// <summary>
    /// Logs in and compares the local save with the cloud save. The save with new progress replaces the other one. If both saves have new
    /// progress, the player chooses between them.
    /// </summary>
    /// <returns>whether the game restarts with records from the cloud</returns>
    public static Task<bool> LoginSequence() => InTurn(async () => await Align() == Comparison.Replaced);

    /// <summary>Compares the local save with the cloud save. Called when the player comes back to this device, perhaps from another one.</summary>
    public static async Task LookAgain()
    {
        if (!HaveAccountId() || !ServerController.HasInternetConnection() || !Implementation.MayInterrupt()) return;
        try
        {
            await LoginSequence();
        }
        catch (ServerException error)
        {
            Log.Warning($"The cloud save could not be compared: {error.Message}");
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
            SetSocialLoggedIn(false);
            return Comparison.NotLoggedIn;
        }
        var metadata = await ServerController.LoadMetadata();
        state.Value.metadata = metadata;
        // This device's save may come from an older version of the game.
        if (GetData() is { uploads: null, saveTimestamp: > 0 } old)
        {
            if (metadata is { timestamp: > 0 } && metadata.timestamp <= old.saveTimestamp) old.uploads = new(metadata.uploads!);
            SetSave(new() { device = "", number = old.saveTimestamp });
        }
        // The last upload may have reached the server, although no confirmation came back.
        if (GetData().sent is { device: not null } sent && Has(metadata?.uploads, sent)) SetSave(sent);

        var isCloudNewer = metadata?.GetUpload() is { } newest && !Has(GetData().uploads, newest) && !Has(GetData().refused, newest);
        var isLocalMissing = !Has(metadata?.uploads, GetData().save);
        // The cloud may have good copies of records that are damaged here.
        var wanted = Implementation.GetSyncedKeys().FindAll(key => isCloudNewer || GameStorage.ReplacesDamaged(key));
        var cloudSave = wanted.Count > 0 ? await ServerController.LoadSaveData(wanted) : [];

        // The player may have begun a fight meanwhile.
        if ((wanted.Count > 0 || NeedsUpdate(metadata)) && !Implementation.MayInterrupt()) return Comparison.NotNow;
        if (NeedsUpdate(metadata))
        {
            Implementation.ShowUpdateVersionPopup(metadata!.version!);
            return Comparison.NeedsUpdate;
        }
        if (!isCloudNewer)
        {
            if (isLocalMissing) SendAll();
            return wanted.Count > 0 ? ReplaceDamaged(wanted, cloudSave) : Comparison.MaySend;
        }
        var isRepaired = await Repair(cloudSave, metadata!);
        if (isLocalMissing || IsDirtyOffline() || isRepaired)
        {
            var answer = await KeepsLocal(cloudSave, metadata!, isRepaired);
            if (!Implementation.MayInterrupt()) return Comparison.NotNow;
            if (answer is not { } keepsLocal)
            {
                PlatformSignIn.SignOut();
                ForgetAccount();
                return Comparison.NotLoggedIn;
            }
            if (keepsLocal)
            {
                RefuseCloudSave(metadata);
                // While the question was open, the player may have continued on another device.
                return await Compare();
            }
        }
        Implementation.ApplyCloudSave(cloudSave);
        GoOnFrom(cloudSave, metadata);
        return Comparison.Replaced;
    }

    static bool NeedsUpdate(Metadata? metadata) => Implementation.CompareVersions(metadata?.version, Application.Version);

    static bool Has(Dictionary<string, int>? uploads, UploadId one) => one.device == null || uploads?.GetValueOrDefault(one.device) >= one.number;

    /// <summary>
    /// If records of the cloud save are damaged, keeps the save in a backup account, and replaces the records by new ones. The repaired save counts as
    /// the upload of an unknown device. So a device that still has the whole save asks the player which to keep.
    /// </summary>
    /// <returns>whether there were damaged records</returns>
    static async Task<bool> Repair(List<SaveEntry> cloudSave, Metadata? metadata, ServerSession? account = null)
    {
        List<SaveEntry> original = [.. cloudSave];
        if (metadata == null || NeedsUpdate(metadata) || !Implementation.Repair(cloudSave)) return false;
        await BackUp(keepsLocal: true, original, metadata, account?.Username ?? GetUsername());
        metadata.uploads = new() { [ServerController.NewName()] = 1 };
        await ServerController.SaveData(cloudSave, metadata, metadata, account);
        SaveNotices.Add("notice_damaged_cloud_save");
        return true;
    }

    /// <summary>
    /// Asks the player which save to keep, if the first level has been completed in both. A save that was just repaired never replaces progress.
    /// </summary>
    /// <returns>whether the local save is kept; null if the player says that the cloud save is not theirs</returns>
    static async Task<bool?> KeepsLocal(List<SaveEntry> cloudSave, Metadata metadata, bool isRepaired)
    {
        if (!Implementation.HasBeenPlayed(cloudSave)) return true;
        if (!Implementation.HasBeenPlayed(Implementation.CollectCloudSave())) return false;
        if (isRepaired) return true;
        if (await Implementation.ResolveDataConflict(cloudSave, metadata) is not { } keepsLocal) return null;
        await KeepOther(keepsLocal, cloudSave, metadata, GetUsername());
        return keepsLocal;
    }

    static Comparison ReplaceDamaged(List<string> damaged, List<SaveEntry> good)
    {
        damaged.ForEach(GameStorage.ForgetDamaged);
        if (good.Count == 0) return Comparison.MaySend;
        Implementation.ApplyCloudSave([.. Implementation.CollectCloudSave(), .. good]);
        UpdateChecksums(good);
        SaveCloudData();
        Implementation.ReloadGame();
        return Comparison.Replaced;
    }

    /// <summary>Makes the next upload replace the cloud save.</summary>
    static void RefuseCloudSave(Metadata? metadata)
    {
        Refuse(metadata?.uploads);
        SendAll();
    }

    static void Refuse(Dictionary<string, int>? uploads)
    {
        foreach (var (device, number) in uploads ?? []) Learn(GetData().refused ??= [], new() { device = device, number = number });
        // An upload number stands for all earlier uploads of that device too. The local save doesn't contain the rejected ones, so its next
        // upload needs a new device name.
        GetData().uploader = null;
    }

    /// <summary>The next upload sends all records, so that the cloud never mixes two saves.</summary>
    static void SendAll()
    {
        GetData().checksums!.Clear();
        GetData().dirtyOffline = true;
        SaveCloudData();
    }

    /// <summary>Completes the switch to the cloud save, and restarts the game. Call this in the same frame as <c>ApplyCloudSave</c>.</summary>
    static void GoOnFrom(List<SaveEntry> cloudSave, Metadata? metadata)
    {
        var data = GetData();
        if (!Has(metadata?.uploads, data.save) || !Has(metadata?.uploads, data.sent)) Refuse(data.uploads);
        data.save = metadata?.GetUpload() ?? default;
        data.sent = default;
        data.uploads = new(metadata?.uploads ?? []);
        data.saveTimestamp = metadata?.timestamp ?? -1;
        (data.playedTimestamp, data.dirtyOffline) = (metadata?.playedTimestamp ?? 0, false);
        data.checksums!.Clear();
        UpdateChecksums(cloudSave);
        SaveCloudData();
        state.Value.origin = metadata?.computer;
        Implementation.ReloadGame();
    }

    static void SetSave(UploadId upload)
    {
        Learn(GetData().uploads ??= [], upload);
        (GetData().save, GetData().sent) = (upload, default);
    }

    static void Learn(Dictionary<string, int> known, UploadId upload)
    {
        if (upload.device != null) known[upload.device] = Math.Max(known.GetValueOrDefault(upload.device), upload.number);
        while (known.Count > MostUploadersKnown) known.Remove(known.MinBy(static oldest => oldest.Value).Key);
    }
}
