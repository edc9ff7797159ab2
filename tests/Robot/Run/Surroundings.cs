namespace Robot;

/// <summary>
/// The surroundings of the program: clocks, servers, store, language. They stay as a script has set them when the game ends and starts.
/// </summary>
sealed class Surroundings
{
    /// <summary>As the server's time: it does not tell it.</summary>
    public const int Unknown = -1;

    public DateTime DeviceTime { get; set; }

    /// <summary>In Unix seconds; 0 while the server's clock goes as the device's.</summary>
    public int ServerTime { get; set; }

    public bool IsOnline { get; set; } = true;

    /// <summary>Without one the player has the keys alone.</summary>
    public bool HasMouse { get; set; } = true;

    /// <summary>The system's, as "de"; none leaves it as it is.</summary>
    public string? Language { get; set; }

    /// <summary>How ads end.</summary>
    public HouseAds.Course Ads { get; set; }

    /// <summary>How purchases end.</summary>
    public PlayMoneyStore.Course Store { get; set; }

    /// <summary>The program was built for developers, as players never have it.</summary>
    public bool IsDebugBuild { get; set; }

    /// <summary>Fields of the debug panel by name, as text.</summary>
    public Dictionary<string, string> DebugSettings { get; init; } = [];
}
