/*
 * Collects what identifies this installation and its surroundings, once at the start. initRoutine
 * fills the single AppInfo of the process field by field and sets initialized last, so code that
 * waits for that flag finds the object complete.
 */
using System.Runtime.InteropServices;

namespace Game;

/// <summary>Describes the installed game and the player's computer to the publisher's servers.</summary>
public sealed class AppInfo
{
    public string appVersion = "";
    public string? advertisingId = "";
    public string deviceId = "";
    public string operatingSystem = "";
    public string deviceModel = "";

    public string language = "";
}

/// <summary>Gathers the <see cref="AppInfo"/> when the program starts.</summary>
public static class RuntimeInfoManager
{
    const string NoAdvertisingId = "00000000-0000-0000-0000-000000000000";
    const float AdvertisingIdTimeOut = 3;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly AppInfo info = new();
        public bool initialized;
    }

    public static AppInfo info => state.Value.info;
    public static bool initialized => state.Value.initialized;

    public static async Task initRoutine()
    {
        var storage = KitStorage.instance;
        // The random id is made on the first start and saved at once, so later starts report the
        // same deviceId.
        if (storage.idfv.Length == 0)
        {
            storage.idfv = RandomSource.NewGuid().ToString();
            KitStorage.save();
        }
        info.appVersion = Application.Version;
        info.deviceModel = RuntimeInformation.OSArchitecture.ToString();
        info.operatingSystem = RuntimeInformation.OSDescription;
        info.language = KitLanguages.GetCode(AndroidNativeBridge.systemLanguage) ?? "en";
        info.deviceId = storage.idfv;
        AndroidNativeBridge.setDeviceId(info.deviceId);

        if (AndroidNativeBridge.Native.RequestAdvertisingId() is { } request)
        {
            var tooLate = Time.RealNow + AdvertisingIdTimeOut;
            // Waits at most 3 seconds of real time, so a request that never ends can't hold up the
            // start.
            await Wait.Until(() => request.IsCompleted || Time.RealNow >= tooLate);
            // Result is read only after success, because a failed task would throw here. A late or
            // failed request leaves advertisingId as it was.
            if (request.IsCompletedSuccessfully) info.advertisingId = request.Result is "" ? NoAdvertisingId : request.Result;
        }
        state.Value.initialized = true;
    }
}
