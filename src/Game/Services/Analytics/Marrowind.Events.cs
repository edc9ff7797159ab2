namespace Game;

/// <summary>An event that the game reports to its studio, with data of the player's device.</summary>
public readonly record struct StudioEvent(string Name, int Level, int Stage, string Text,
    string AppVersion, string DeviceModel, string DeviceId, string AdvertisingId, string OperatingSystem, string FrameRates);

/// <summary>Receives the events that the game reports to its studio. Its methods must return immediately, because the game waits for them.</summary>
public interface IStudioNative
{
    void Init(string token, string applicationId);
    void SendEvent(in StudioEvent happened);
}

/// <summary>Sends nothing, but keeps the newest events for tests and testers.</summary>
public sealed class KeptStudioEvents : IStudioNative
{
    const int Most = 200;

    readonly Queue<StudioEvent> events = new();

    /// <summary>The kept events, oldest first.</summary>
    public IReadOnlyCollection<StudioEvent> Events => events;

    public int Begun { get; private set; }

    public void Init(string token, string applicationId) => Begun++;

    public void SendEvent(in StudioEvent happened) => events.Keep(happened, Most);
}

public static partial class Marrowind
{
    /// <summary>Reports an event, together with the level and the stage that the player started last.</summary>
    public static void SendEvent(string name, string text) => SendEvent(name, Settings.level, Settings.stage, text);

    public static void SendEvent(string name, int level, int stage, string text) => Send(name, level, stage, text, "");

    public static void SendFPSEvent(string name, int level, int stage, string frameRates) => Send(name, level, stage, "", frameRates);

    static void Send(string name, int level, int stage, string text, string frameRates)
    {
        var info = RuntimeInfoManager.info;
        var advertisingId = string.IsNullOrEmpty(info.advertisingId) ? $"{Guid.Empty}" : info.advertisingId;
        Native.SendEvent(new(name, level, stage, text, kit.Value.appVersion, info.deviceModel, Settings.deviceId, advertisingId,
            info.operatingSystem, frameRates));
    }

    public static void LevelStart(int level)
    {
        SendEvent("level_start", level, 0, "");
        Settings.level = level;
        SaveSettings();
        kit.Value.inLevel = true;
    }

    public static void LevelComplete(int level, string text) => EndLevel("level_complete", level, text);

    public static void LevelFail(int level, string text) => EndLevel("level_fail", level, text);

    static void EndLevel(string name, int level, string text)
    {
        SendEvent(name, level, 0, text);
        kit.Value.inLevel = false;
    }

    public static void StageStart(int level, int stage)
    {
        SendEvent("stage_start", level, stage, "");
        Settings.stage = stage;
        SaveSettings();
    }

    public static void StageComplete(int level, int stage, string text) => SendEvent("stage_complete", level, stage, text);

    public static void StageFail(int level, int stage, string text) => SendEvent("stage_fail", level, stage, text);
}
