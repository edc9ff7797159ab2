namespace Game;

public static partial class CloudController
{
    /// <summary>Changes are sent after this many real seconds without another change.</summary>
    const float Calm = 1;

    /// <summary>Sends all changed records. Records that can't be sent now are sent by a later call.</summary>
    /// <returns>whether the server has all changes</returns>
    public static Task<bool> TrySaveToCloud()
    {
        MarkDirty(true);
        if (Implementation.IsCloudSaveDisabled() || !HaveAccountId() || !ServerController.HasInternetConnection()) return Task.FromResult(false);
        return state.Value.upload ??= InTurn(Upload);
    }

    /// <summary>Called when the player leaves the game. Sends the last changes and waits for the server.</summary>
    public static Task Finish() => IsDirtyOffline() ? TrySaveToCloud() : state.Value.turn;

    static async Task SendSoon()
    {
        var known = state.Value;
        var isWaiting = known.sendsAt != null;
        known.sendsAt = Time.RealNow + Calm;
        if (isWaiting) return;
        await Wait.Until(() => Time.RealNow >= known.sendsAt);
        known.sendsAt = null;
        if (IsDirtyOffline()) TrySaveToCloud().Forget();
    }

    static async Task<bool> Upload()
    {
        // Other changes of the present frame are sent too.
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

        // The upload is noted before it is sent. So this device recognises it even if the server's answer is lost.
        var data = GetData();
        Learn(data.uploads ??= [], data.sent);
        data.uploader ??= ServerController.NewName();
        data.sent = new() { device = data.uploader, number = data.uploads.Values.DefaultIfEmpty().Max() + 1 };
        SaveCloudData();
        await Wait.Frame();
        var entries = GetUnsent();
        var metadata = Describe();
        metadata.uploads![data.uploader] = data.sent.number;
        if (!await ServerController.SaveData(entries, metadata, state.Value.metadata)) return await Send();
        SaveConfirmed(entries, metadata);
        return true;
    }

    static Metadata Describe() => new()
    {
        timestamp = Implementation.GetTimestamp(), version = Application.Version, uploads = new(GetData().uploads ?? []),
        computer = Environment.MachineName, playedTimestamp = GetData().playedTimestamp,
    };

    /// <summary>Changes made during the upload are sent next.</summary>
    static void SaveConfirmed(List<SaveEntry> entries, Metadata metadata)
    {
        UpdateChecksums(entries);
        SetSave(metadata.GetUpload());
        GetData().dirtyOffline = GetUnsent().Count > 0;
        SaveCloudData();
        if (IsDirtyOffline()) SendSoon().Forget();
    }

    /// <summary>The records that differ from the server's records.</summary>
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

    /// <summary>A checksum that is the same on every device and in every version. Text after the first zero character does not count.</summary>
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
