namespace Engine;

/// <summary>What a run of the program starts with.</summary>
public sealed record ProcessSettings
{
    /// <summary>Where the saves are; none keeps everything in memory.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Seeds the random source that is otherwise never the same.</summary>
    public int? Seed { get; init; }

    /// <summary>The device's clock at the start; the real one when not said.</summary>
    public DateTime? StartsAt { get; init; }

    public string Version { get; init; } = "1.0.0";

    /// <summary>The scenes by name, each a recipe that puts its objects into the new scene.</summary>
    public IReadOnlyDictionary<string, Action<Scene>> Scenes { get; init; } = new Dictionary<string, Action<Scene>>();

    /// <summary>What runs when the program has loaded, before the first scene, in this order.</summary>
    public IReadOnlyList<Action> AtStart { get; init; } = [];
}
