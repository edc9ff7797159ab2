using System.Globalization;

namespace Game;

public static partial class CloudController
{
    /// <summary>
    /// A save that the player has put aside gets an account of its own. The account's name is the player's name, this text, and the day.
    /// </summary>
    const string Copy = "-bck-";

    public enum Connection
    {
        /// <summary>The player did not sign in, or this device did not switch to the player's account.</summary>
        None = 0,

        /// <summary>This device's account belongs to another player.</summary>
        Refused = 1,

        /// <summary>The player signed in, but has no account.</summary>
        Unknown = 2,

        /// <summary>This device now has the player's account.</summary>
        Connected = 3,
    }

    /// <summary>Signs the player in, so that this device and the player's other devices use the same account.</summary>
    /// <param name="mayCreate">whether a player without an account gets one</param>
    public static Task<Connection> TryConnectToPlatform(bool mayCreate = true) => InTurn(async () =>
    {
        var connection = Connection.None;
        try
        {
            return connection = await Connect(mayCreate);
        }
        finally
        {
            // The next sign-in asks for a name again.
            if (connection != Connection.Connected) PlatformSignIn.SignOut();
            SetSocialLoggedIn(connection == Connection.Connected);
        }
    });

    static async Task<Connection> Connect(bool mayCreate)
    {
        if (HaveAccountId() && !ServerController.IsLoggedIn())
        {
            // Progress made offline is first compared with the cloud.
            if (!ServerController.HasInternetConnection() || await Align() != Comparison.NotLoggedIn) return Connection.None;
            ForgetAccount();
        }
        if (await ServerController.TryAuthenticatePlatform() is { } existing) return await Enter(existing) ? Connection.Connected : Connection.None;
        if (!PlatformSignIn.IsAuthenticated()) return Connection.None;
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

    /// <summary>
    /// Switches this device to the account that the player already has. The account's save replaces the one here, unless the player
    /// chooses otherwise.
    /// </summary>
    /// <returns>false when the player refuses the switch</returns>
    static async Task<bool> Enter(ServerSession session)
    {
        if (session.UserId == GetAccountId()) return true;
        // First upload this device's progress to its old account.
        // Send may call ForgetAccount.
        if (HaveAccountId() && !await Send() && HaveAccountId()) return false;
        var metadata = await ServerController.LoadMetadata(session);
        var save = await ServerController.LoadSaveData(Implementation.GetSyncedKeys(), session);
        var secret = await ServerController.LinkDevice(session);
        if (!Implementation.MayInterrupt()) return false;
        if (NeedsUpdate(metadata))
        {
            Implementation.ShowUpdateVersionPopup(metadata!.version!);
            return false;
        }
        var isWorthAsking = !Implementation.HasLittleLocalProgress();
        var keepsLocal = !HaveAccountId() && !Implementation.HasBeenPlayed(save);
        if (HaveAccountId())
        {
            if (await Implementation.ConfirmAccountSwitch(save, metadata!, session.Username)) return false;
        }
        else if (isWorthAsking && !keepsLocal)
        {
            if (await Implementation.ResolveDataConflict(save, metadata!, session.Username) is not { } answer) return false;
            keepsLocal = answer;
        }
        // Nothing below is awaited, so account and save change in the same frame.
        if (isWorthAsking && !HaveAccountId())
            KeepCopy(session.Username, keepsLocal ? save : Implementation.CollectCloudSave(), keepsLocal ? metadata : Describe()).Forget();
        if (!keepsLocal) Implementation.ApplyCloudSave(save);
        if (session.Username.Contains(Copy, StringComparison.Ordinal))
        {
            // This account only holds a copy of a save, so the device does not stay signed in.
            ForgetAccount();
            if (!keepsLocal) Implementation.ReloadGame();
            return false;
        }
        state.Value.data = new() { playedTimestamp = GetData().playedTimestamp };
        if (keepsLocal) PutAside(metadata);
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

    /// <summary>For developers: gives this device the account of another device, and restarts the game with that account's save.</summary>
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

    /// <summary>The account's records stay on the server.</summary>
    public static void ForgetAccount()
    {
        ServerController.OverrideSession(null);
        state.Value.data = new() { dirtyOffline = !Implementation.HasLittleLocalProgress() };
        SaveCloudData();
    }

    /// <summary>
    /// Copies a rejected save into a backup account. A second copy on the same day replaces the first one. If the server can't be reached,
    /// no copy is made.
    /// </summary>
    /// <returns>whether the copy was made</returns>
    static Task<bool> KeepCopy(string username, List<SaveEntry> save, Metadata? metadata) => InTurn(async () =>
    {
        if (!Implementation.HasBeenPlayed(save)) return false;
        try
        {
            var today = Clock.UtcNow.ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
            var session = await ServerController.CreateBackupAccount(username + Copy + today);
            return await ServerController.SaveData(save, metadata ?? new(), before: null, session);
        }
        catch (ServerException error)
        {
            Log.Warning($"The save that was put aside could not be copied: {error.Message}");
            return false;
        }
    });
}
