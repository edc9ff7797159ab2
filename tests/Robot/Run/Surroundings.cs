namespace Robot;

/// <summary>What surrounds the game, such as clocks and servers. It stays the same when the game starts again.</summary>
sealed class Surroundings
{
    /// <summary>The <see cref="ServerTime"/> of a server that does not answer.</summary>
    public const int Unknown = -1;

    public DateTime DeviceTime { get; set; }

    /// <summary>In Unix seconds, or 0 for the device's time.</summary>
    public int ServerTime { get; set; }

    public bool IsOnline { get; set; } = true;

    public Device Device { get; set; }

    /// <summary>The code of the system's language, such as "de".</summary>
    public string Language { get; set; } = "en";

    public HouseAds.Course Ads { get; set; }

    public PlayMoneyStore.Course Store { get; set; }

    public bool IsDebugBuild { get; set; }

    public Dictionary<string, string> DebugSettings { get; init; } = [];
}

/// <summary>What the robot plays with.</summary>
enum Device
{
    Mouse,
    Keys,
    Touchpad,
    TouchScreen,
}
