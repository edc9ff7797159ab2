using System.Globalization;

namespace Game;

public static partial class CloudController
{
    /// <summary>A part of each backup account's name, as in "Mara-bck-2026-12-31".</summary>
    const string BackupMark = "-bck-";

    public static bool IsBackup(string username) => username.Contains(BackupMark, StringComparison.Ordinal);

    public enum Connection
    {
        None = 0,

        /// <summary>This device's account belongs to another player.</summary>
        Refused = 1,

        /// <summary>The player has no account.</summary>
        Unknown = 2,

        Connected = 3,

        /// <summary>The player has closed the question for a name.</summary>
        Cancelled = 4,
    }

    /// <summary>Signs the player in, and gives this device the player's account.</summary>
    public static Task<Connection> TryConnectToPlatform(bool mayCreate = true) => InTurn(async () =>
    {
        var connection = Connection.None;
        try
        {
            return connection = await Connect(mayCreate);
        }
        finally
        {
            // After a failure, the next sign-in must ask for a name again.
            if (connection != Connection.Connected) PlatformSignIn.SignOut();
            SetSocialLoggedIn(connection == Connection.Connected);
        }
    });

    static async Task<Connection> Connect(bool mayCreate)
    {
        if (HaveAccountId() && !ServerController.IsLoggedIn())
        {
            // The server could not be reached until now.
            var comparison = await Align();
            if (comparison == Comparison.NotLoggedIn) ForgetAccount();
            else if (comparison != Comparison.MaySend) return Connection.None;
        }
        if (await ServerController.TryAuthenticatePlatform() is { } existing)
            return await SwitchToAccount(existing) ? Connection.Connected : Connection.None;
        if (!PlatformSignIn.IsAuthenticated()) return Connection.Cancelled;
        if (!mayCreate) return Connection.Unknown;
        if (!HaveAccountId())
        {
            if (await ServerController.CreateAccount() is not { } session) return Connection.None;
            Adopt(session, await ServerController.LinkDevice(session));
            await Upload();
            return Connection.Connected;
        }
        if (await ServerController.HasAccountPlatformID()) return Connection.Refused;
        await ServerController.LinkPlatformID();
        return Connection.Connected;
    }

    /// <summary>Switches this device to an existing account. Usually the account's save then replaces the local one.</summary>
    static async Task<bool> SwitchToAccount(ServerSession session)
    {
        if (session.UserId == GetAccountId()) return true;
        if (HaveAccountId())
        {
            // The old account must get the last progress before the switch.
            var isSent = await Send();
            var isAccountForgotten = !HaveAccountId();
            if (!isSent && !isAccountForgotten) return false;
        }
        var metadata = await ServerController.LoadMetadata(session);
        var save = await ServerController.LoadSaveData(Implementation.GetSyncedKeys(), session);
        await Repair(save, metadata, session);
        var secret = await ServerController.LinkDevice(session);
        if (!Implementation.MayInterrupt()) return false;
        if (NeedsUpdate(metadata))
        {
            Implementation.ShowUpdateVersionPopup(metadata!.version!);
            return false;
        }
        var keepsLocal = !HaveAccountId() && !Implementation.HasBeenPlayed(save);
        if (HaveAccountId())
        {
            if (await Implementation.ConfirmAccountSwitch(save, metadata!, session.Username)) return false;
            do
            {
                if (!await Send()) return false;
            }
            while (GetUnsent().Count > 0);      // the player has gone on meanwhile
        }
        else if (!keepsLocal && !Implementation.HasLittleLocalProgress())
        {
            if (await Implementation.ResolveDataConflict(save, metadata!, session.Username) is not { } answer) return false;
            keepsLocal = answer;
        }
        var staysAsItIs = keepsLocal && IsBackup(session.Username);
        if (!HaveAccountId() && !staysAsItIs) await KeepOther(keepsLocal, save, metadata, session.Username);
        // Nothing below is awaited: account and save must change in the same frame.
        if (!Implementation.MayInterrupt()) return false;
        if (!keepsLocal) Implementation.ApplyCloudSave(save);
        if (IsBackup(session.Username))
        {
            // The player wanted only the save from the backup account. The device doesn't stay in that account.
            ForgetAccount();
            if (!keepsLocal) Implementation.ReloadGame();
            return false;
        }
        state.Value.data = new() { playedTimestamp = GetData().playedTimestamp };
        if (keepsLocal) RefuseCloudSave(metadata);
        else GoOnFrom(save, metadata);
        Adopt(session, secret);
        if (keepsLocal) TrySaveToCloud().Forget();
        else Implementation.TrackRestore(session.Username);
        return true;
    }

    static void Adopt(ServerSession session, string secret, bool isSignedIn = true)
    {
        ServerController.OverrideSession(session);
        var data = GetData();
        data.accountId = session.UserId;
        data.secret = secret;
        data.socialLoggedIn = isSignedIn;
        SaveCloudData();
    }

    /// <summary>For testers: loads the account and the save of another device.</summary>
    public static Task<bool> InjectAccount(string secret) => InTurn(async () =>
    {
        if (!DisableIfReleaseBuild.IsDebug) return false;
        if (await ServerController.TryAuthenticateCustom(secret) is not { } session)
        {
            Log.Warning("Injecting account FAILED, account not found");
            return false;
        }
        Log.Info($"Injecting account: {session.UserId}");
        var metadata = await ServerController.LoadMetadata(session);
        var save = await ServerController.LoadSaveData(Implementation.GetSyncedKeys(), session);
        PlatformSignIn.SignOut();
        Implementation.ApplyCloudSave(save);
        state.Value.data = new();
        GoOnFrom(save, metadata);
        Adopt(session, secret, isSignedIn: false);
        return true;
    });

    /// <summary>Removes the account from this device. The player's records stay, both on the device and on the server.</summary>
    public static void ForgetAccount()
    {
        ServerController.OverrideSession(null);
        state.Value.data = new() { dirtyOffline = !Implementation.HasLittleLocalProgress() };
        SaveCloudData();
    }

    /// <summary>Keeps the save that the player did not choose, and later tells the player its name.</summary>
    static async Task KeepOther(bool keepsLocal, List<SaveEntry> cloudSave, Metadata? metadata, string username)
    {
        if (await BackUp(keepsLocal, cloudSave, metadata, username) is { } name) SaveNotices.Add("notice_other_game", name);
    }

    /// <summary>
    /// Copies the cloud's save or the local one into a backup account, before it is replaced. If this fails, an exception stops the caller, so that
    /// nothing is replaced.
    /// </summary>
    /// <returns>the backup account's name; null if nothing has been played in this save</returns>
    static async Task<string?> BackUp(bool keepsLocal, List<SaveEntry> cloudSave, Metadata? metadata, string username)
    {
        Func<List<SaveEntry>> collect = keepsLocal ? () => cloudSave : Implementation.CollectCloudSave;
        var today = Clock.UtcNow.ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        var name = username.Split(BackupMark)[0] + BackupMark + today;
        if (!Implementation.HasBeenPlayed(collect())) return null;
        var session = await ServerController.CreateBackupAccount(name);
        List<SaveEntry> save;
        do
        {
            var before = await ServerController.LoadMetadata(session);
            save = collect();
            await ServerController.SaveData(save, keepsLocal ? metadata ?? new() : Describe(), before, session);
        }
        while (!save.SequenceEqual(collect()));       // the player has gone on meanwhile
        return session.Username;
    }
}
