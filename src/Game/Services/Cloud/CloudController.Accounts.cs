using System.Globalization;

namespace Game;

public static partial class CloudController
{
    /// <summary>Gives a device without an account one: that of who signs in, or a new one.</summary>
    /// <returns>whether it has one now that it had not</returns>
    public static Task<bool> CreateAccount() => InTurn(Create);

    /// <summary>Signs the player in and connects this device's account with him, so that he reaches it from everywhere.</summary>
    /// <returns>whether the account that this device has now is his</returns>
    public static Task<bool> TryConnectToPlatform() => InTurn(async () =>
    {
        var isConnected = await Connect();
        if (!isConnected) PlatformSignIn.SignOut();
        SetSocialLoggedIn(isConnected);
        return isConnected;
    });

    static async Task<bool> Connect()
    {
        if (HaveAccountId() && !ServerController.IsLoggedIn())
        {
            // What was played offline comes first.
            if (!ServerController.HasInternetConnection() || await Align() != Comparison.NotLoggedIn) return false;
            ForgetAccount();
        }
        if (await ServerController.TryAuthenticatePlatform() is { } his) return await Enter(his);
        if (!PlatformSignIn.IsAuthenticated()) return false;
        if (!HaveAccountId())
        {
            if (!await Create()) return false;
            await Upload();
            return true;
        }
        if (await ServerController.HasAccountPlatformID()) return false;
        await ServerController.LinkPlatformID();
        return true;
    }

    static async Task<bool> Create()
    {
        if (HaveAccountId() || await ServerController.CreateAccount() is not { } session) return false;
        Adopt(session, await ServerController.LinkDevice(session));
        return true;
    }

    /// <summary>
    /// The player has an account already. It takes the place of this device's, and its save that of what was played here, unless he
    /// chooses otherwise.
    /// </summary>
    static async Task<bool> Enter(ServerSession his)
    {
        if (his.UserId == GetAccountId()) return true;
        var metadata = await GetServerMetadata(his);
        var save = await ServerController.LoadSaveData(Implementation.GetSyncedKeys(), his);
        if (!Implementation.MayInterrupt()) return false;
        if (NeedsUpdate(metadata))
        {
            Implementation.ShowUpdateVersionPopup(metadata!.version!);
            return false;
        }
        var isWorthAsking = !Implementation.HasLittleLocalProgress();
        if (HaveAccountId())
        {
            if (await Implementation.ConfirmAccountSwitch(save)) return false;
        }
        else if (save.Count == 0 || isWorthAsking && await Implementation.ResolveDataConflict(save))
        {
            Adopt(his, await ServerController.LinkDevice(his));
            KeepLocalData(metadata?.timestamp ?? -1);
            TrySaveToCloud().Forget();
            return true;
        }
        if (isWorthAsking) await CreateLocalBackupAccount(his.Username);
        var secret = await ServerController.LinkDevice(his);
        // From here on nothing waits: the device has the one account with its save, or the other.
        Replace(save, metadata?.timestamp ?? -1);
        Adopt(his, secret);
        Implementation.TrackRestore(his.Username);
        return true;
    }

    static void Adopt(ServerSession session, string secret, bool isSignedIn = true)
    {
        ServerController.OverrideSession(session);
        var data = GetData();
        (data.accountId, data.secret, data.socialLoggedIn) = (session.UserId, secret, isSignedIn);
        SaveCloudData();
    }

    /// <summary>For developers: this device gets the account that another one logs into, and begins anew with its save.</summary>
    public static Task<bool> InjectAccount(string secret) => InTurn(async () =>
    {
        if (!DisableIfReleaseBuild.IsDebug) return false;
        if (await ServerController.TryAuthenticateCustom(secret) is not { } session)
        {
            Log.Warning("Injecting account FAILED, account not found");
            return false;
        }
        Log.Info($"Injecting account: {session.UserId}");
        PlatformSignIn.SignOut();
        state.Value.data = new() { saveTimestamp = 0 };
        Adopt(session, secret, isSignedIn: false);
        if (await Align() != Comparison.Replaced) Implementation.ReloadGame();
        return true;
    });

    /// <summary>The device has no account any more. What is stored in it stays on the server.</summary>
    public static void ForgetAccount()
    {
        ServerController.OverrideSession(null);
        state.Value.data = new() { dirtyOffline = !Implementation.HasLittleLocalProgress() };
        SaveCloudData();
    }

    /// <summary>Keeps what was played here in an account of its own. Whoever wants to go on is not held up when it can't be done.</summary>
    static async Task CreateLocalBackupAccount(string username)
    {
        try
        {
            var today = Clock.UtcNow.ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
            var session = await ServerController.CreateBackupAccount($"{username}-bck-{today}");
            var metadata = new Metadata { timestamp = Implementation.GetTimestamp(), version = Application.Version };
            await ServerController.SaveData(Implementation.CollectCloudSave(), metadata, session);
        }
        catch (ServerException error)
        {
            Log.Warning($"What was played here has no copy: {error.Message}");
        }
    }
}
