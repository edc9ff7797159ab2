namespace Robot;

/// <summary>
/// The surroundings of the program: clocks, servers, store, language. They stay the same when the game is started again.
/// </summary>
sealed class Surroundings
{
    /// <summary>The <see cref="ServerTime"/> while the server does not answer.</summary>
    public const int Unknown = -1;

    public DateTime DeviceTime { get; set; }

    /// <summary>In Unix seconds. 0 if the server has the same time as the device.</summary>
    public int ServerTime { get; set; }

    public bool IsOnline { get; set; } = true;

    /// <summary>Without a mouse the player uses the keys.</summary>
    public bool HasMouse { get; set; } = true;

    /// <summary>The system's language, such as "de". Null leaves the language unchanged.</summary>
    public string? Language { get; set; }

    /// <summary>How ads end.</summary>
    public HouseAds.Course Ads { get; set; }

    /// <summary>How purchases end.</summary>
    public PlayMoneyStore.Course Store { get; set; }

    public bool IsDebugBuild { get; set; }

    /// <summary>Fields of the debug panel by name, as text.</summary>
    public Dictionary<string, string> DebugSettings { get; init; } = [];
}
