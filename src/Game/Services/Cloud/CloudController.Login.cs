namespace Game;

public static partial class CloudController
{
    /// <summary>How the records of this device compare with the cloud's records.</summary>
    enum Comparison
    {
        NotLoggedIn,

        /// <summary>The cloud save comes from a newer version of the game.</summary>
        NeedsUpdate,

        /// <summary>Another device has sent newer records, but the player can't be asked now.</summary>
        NotNow,

        /// <summary>The cloud's records have replaced the local records, and the game restarts.</summary>
        Replaced,

        /// <summary>The records here are as new as the cloud's, or the player wants them to replace the cloud's.</summary>
        MaySend,
    }

    /// <summary>
    /// Logs in and compares the saves. A newer cloud save replaces the local save. If both saves have changed, the player chooses. Then the cloud
    /// gets the records that it lacks.
    /// </summary>
    /// <returns>whether the cloud save replaced the local save; then the game begins anew</returns>
    public static Task<bool> LoginSequence() => InTurn(async () => await Align() == Comparison.Replaced);

    /// <summary>Called when the player comes back to this device, because the player may have used another device meanwhile.</summary>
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
            // The settings then offer to sign in again.
            SetSocialLoggedIn(false);
            return Comparison.NotLoggedIn;
        }
        var metadata = await ServerController.LoadMetadata();
        state.Value.metadata = metadata;
        // The last upload reached the server, but the server's answer never arrived here.
        if (GetData().sent is { device: not null } sent && Knows(metadata?.uploads, sent)) SetSave(sent);

        var isNewer = metadata?.GetUpload() is { } newest && !Knows(GetData().uploads, newest) && !Knows(GetData().refused, newest);
        var isForgotten = !Knows(metadata?.uploads, GetData().save);
        // A damaged record was reset on this device, but the cloud may still have a good copy.
        var wanted = Implementation.GetSyncedKeys().FindAll(key => isNewer || GameStorage.ReplacesDamaged(key));
        var cloudSave = wanted.Count > 0 ? await ServerController.LoadSaveData(wanted) : [];

        // While the server answered, the player may have begun a fight.
        if ((wanted.Count > 0 || NeedsUpdate(metadata)) && !Implementation.MayInterrupt()) return Comparison.NotNow;
        if (NeedsUpdate(metadata))
        {
            Implementation.ShowUpdateVersionPopup(metadata!.version!);
            return Comparison.NeedsUpdate;
        }
        if (!isNewer)
        {
            // The server has lost records that it had before.
            if (isForgotten) SendAll();
            return wanted.Count > 0 ? ReplaceDamaged(wanted, cloudSave) : Comparison.MaySend;
        }
        if (isForgotten || IsDirtyOffline())
        {
            var answer = await KeepsLocal(cloudSave, metadata!);
            if (!Implementation.MayInterrupt()) return Comparison.NotNow;
            if (answer is not { } keepsLocal)
            {
                PlatformSignIn.SignOut();
                ForgetAccount();
                return Comparison.NotLoggedIn;
            }
            if (keepsLocal)
            {
                PutAside(metadata);
                // Before deciding, the player may have looked at the other device, and played there.
                return await Compare();
            }
        }
        Implementation.ApplyCloudSave(cloudSave);
        GoOnFrom(cloudSave, metadata);
        return Comparison.Replaced;
    }

    /// <summary>Whether this version of the game is too old to read the cloud save.</summary>
    static bool NeedsUpdate(Metadata? metadata) => Implementation.CompareVersions(metadata?.version, Application.Version);

    /// <param name="uploads">as in <see cref="Metadata"/></param>
    /// <param name="one">the upload to look for; an upload without a device counts as known</param>
    static bool Knows(Dictionary<string, int>? uploads, UploadId one) => one.device == null || uploads?.GetValueOrDefault(one.device) >= one.number;

    /// <summary>Asks the player which save to keep. The rejected save is copied into a backup account.</summary>
    /// <returns>whether the local save is kept; null if the player says that the account belongs to another player</returns>
    static async Task<bool?> KeepsLocal(List<SaveEntry> cloudSave, Metadata metadata)
    {
        // If only one of the two saves has been played, there is nothing to choose.
        if (!Implementation.HasBeenPlayed(cloudSave)) return true;
        if (!Implementation.HasBeenPlayed(Implementation.CollectCloudSave())) return false;
        if (await Implementation.ResolveDataConflict(cloudSave, metadata) is not { } keepsLocal) return null;
        KeepCopy(GetUsername(), keepsLocal ? cloudSave : Implementation.CollectCloudSave(), keepsLocal ? metadata : Describe()).Forget();
        return keepsLocal;
    }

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

    /// <summary>
    /// Makes the next upload replace the cloud save. Devices that still have the old cloud save then ask the player which save to keep.
    /// </summary>
    static void PutAside(Metadata? metadata)
    {
        Refuse(metadata?.uploads);
        SendAll();
    }

    static void Refuse(Dictionary<string, int>? uploads)
    {
        foreach (var (device, number) in uploads ?? []) Learn(GetData().refused ??= [], new() { device = device, number = number });
        GetData().uploader = null;
    }

    /// <summary>Makes the next upload send all records. The cloud must never mix the records of two saves.</summary>
    static void SendAll()
    {
        GetData().checksums!.Clear();
        GetData().dirtyOffline = true;
        SaveCloudData();
    }

    /// <summary>
    /// Stores the facts about a cloud save that has replaced the local records. Must be called in the same frame as the replacement.
    /// </summary>
    static void GoOnFrom(List<SaveEntry> cloudSave, Metadata? metadata)
    {
        var data = GetData();
        if (!Knows(metadata?.uploads, data.save) || !Knows(metadata?.uploads, data.sent)) Refuse(data.uploads);
        data.save = metadata?.GetUpload() ?? default;
        data.sent = default;
        data.uploads = new(metadata?.uploads ?? []);
        (data.playedTimestamp, data.dirtyOffline) = (metadata?.playedTimestamp ?? 0, false);
        data.checksums!.Clear();
        UpdateChecksums(cloudSave);
        SaveCloudData();
        state.Value.origin = metadata?.computer;
        Implementation.ReloadGame();
    }

    /// <summary>Notes the upload on which the local save is based.</summary>
    static void SetSave(UploadId upload)
    {
        Learn(GetData().uploads ??= [], upload);
        (GetData().save, GetData().sent) = (upload, default);
    }

    static void Learn(Dictionary<string, int> known, UploadId upload)
    {
        if (upload.device != null) known[upload.device] = Math.Max(known.GetValueOrDefault(upload.device), upload.number);
    }
}
