namespace Engine;

public sealed record ProcessSettings
{
    /// <summary>The folder of the saves. Null keeps everything in memory.</summary>
    public string? DataFolder { get; init; }

    /// <summary>If null, every run differs.</summary>
    public int? Seed { get; init; }

    /// <summary>The device's time at the start. If null, the real time.</summary>
    public DateTime? StartsAt { get; init; }

    public string Version { get; init; } = "1.0.0";

    public IReadOnlyDictionary<string, Action<Scene>> Scenes { get; init; } = new Dictionary<string, Action<Scene>>();

    /// <summary>Run before the first scene, in this order.</summary>
    public IReadOnlyList<Action> AtStart { get; init; } = [];
}
