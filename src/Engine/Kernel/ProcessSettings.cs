namespace Engine;

/// <summary>The settings of one run of the program.</summary>
public sealed record ProcessSettings
{
    /// <summary>The folder of the saves; null keeps everything in memory.</summary>
    public string? DataFolder { get; init; }

    /// <summary>The seed of the random source; without one every run differs.</summary>
    public int? Seed { get; init; }

    /// <summary>The device's time at the start; without one, the real time.</summary>
    public DateTime? StartsAt { get; init; }

    public string Version { get; init; } = "1.0.0";

    /// <summary>The scenes by name, each a recipe that puts its objects into the new scene.</summary>
    public IReadOnlyDictionary<string, Action<Scene>> Scenes { get; init; } = new Dictionary<string, Action<Scene>>();

    /// <summary>Actions to run before the first scene, in this order.</summary>
    public IReadOnlyList<Action> AtStart { get; init; } = [];
}
