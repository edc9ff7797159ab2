namespace Game;

public static partial class CloudController
{
    const float SecondsAfterLastChange = 1;

    /// <returns>false if some changes have to wait for a later call</returns>
    public static Task<bool> TrySaveToCloud()
    {
        MarkDirty(true);
        if (Implementation.IsCloudSaveDisabled() || !HaveAccountId() || !ServerController.HasInternetConnection()) return Task.FromResult(false);
        return state.Value.upload ??= InTurn(Upload);
    }

    /// <summary>Sends the last changes to the cloud when the player leaves the game.</summary>
    public static Task Finish() => IsDirtyOffline() ? TrySaveToCloud() : state.Value.turn;

    static async Task SendSoon()
    {
        var known = state.Value;
        var isWaiting = known.sendsAt != null;
        known.sendsAt = Time.RealNow + SecondsAfterLastChange;
        if (isWaiting) return;
        await Wait.Until(() => Time.RealNow >= known.sendsAt);
        known.sendsAt = null;
        if (IsDirtyOffline()) TrySaveToCloud().Forget();
    }

    static async Task<bool> Upload()
    {
        // Waiting lets the upload include changes that are made later in this frame.
        await Wait.Frame();
        state.Value.upload = null;
        try
        {
            return await Send();
        }
        catch (ServerException error)
        {
            Log.Warning($"The cloud save has to wait: {error.Message}");
            return false;
        }
    }

    static async Task<bool> Send()
    {
        if (ServerController.IsLoggedIn() && GetUnsent().Count == 0)
        {
            MarkDirty(false);
            return true;
        }
        // Another device may have sent its records meanwhile.
        if (await Compare() != Comparison.MaySend) return false;

        // The upload's number is saved before sending, so that this device recognises the upload even if the server's answer is lost.
        var data = GetData();
        Learn(data.uploads ??= [], data.sent);
        data.uploader ??= ServerController.NewName();
        // Only a damaged file has this number. No upload could follow it, so the list begins anew.
        if (data.uploads.ContainsValue(int.MaxValue)) data.uploads.Clear();
        data.sent = new() { device = data.uploader, number = data.uploads.Values.DefaultIfEmpty().Max() + 1 };
        SaveCloudData();
        await Wait.Frame();
        var entries = GetUnsent();
        var metadata = Describe();
        metadata.uploads![data.uploader] = data.sent.number;
        // An upload of all records may replace another game, whose other records must not stay. Later uploads delete nothing: a record that is missing
        // here may have been lost.
        var lacking = GetData().checksums!.Count > 0 ? null
            : Implementation.GetSyncedKeys().FindAll(static key => !GameStorage.HasKey(key) && !GameStorage.ReplacesDamaged(key));
        if (!await ServerController.SaveData(entries, metadata, state.Value.metadata, lacking: lacking)) return await Send();
        SaveConfirmed(entries, metadata);
        return true;
    }

    static Metadata Describe() => new()
    {
        timestamp = Implementation.GetTimestamp(), version = Application.Version, uploads = new(GetData().uploads ?? []),
        computer = Environment.MachineName, playedTimestamp = GetData().playedTimestamp,
    };

    /// <summary>Remembers which changes the server now has. Changes that were made during the upload are sent next.</summary>
    static void SaveConfirmed(List<SaveEntry> entries, Metadata metadata)
    {
        UpdateChecksums(entries);
        SetSave(metadata.GetUpload());
        GetData().saveTimestamp = metadata.timestamp;
        GetData().dirtyOffline = GetUnsent().Count > 0;
        SaveCloudData();
        if (IsDirtyOffline()) SendSoon().Forget();
    }

    static List<SaveEntry> GetUnsent()
    {
        var entries = Implementation.CollectCloudSave();
        entries.RemoveAll(static entry =>
            GetData().checksums!.Exists(known => known.key == entry.key && known.checksum == ComputeChecksum(entry.data)));
        return entries;
    }

    static void UpdateChecksums(List<SaveEntry> entries)
    {
        var known = GetData().checksums!;
        foreach (var entry in entries)
        {
            known.RemoveAll(other => other.key == entry.key);
            known.Add(new() { key = entry.key, checksum = ComputeChecksum(entry.data) });
        }
    }

    /// <summary>Returns the checksum of a text. Checksums are saved, so this formula must never change.</summary>
    public static int ComputeChecksum(string text)
    {
        const int start = 5381, factor = 1566083941;
        var (even, odd) = (start, start);
        for (var i = 0; i < text.Length && text[i] != 0; i++)
            if (i % 2 == 0) even = even * 33 ^ text[i];
            else odd = odd * 33 ^ text[i];
        return even + odd * factor;
    }
}
