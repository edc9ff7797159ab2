namespace Engine;

public sealed record ProcessSettings
{
    /// <summary>The folder with the saves. If it is null, the game saves nothing.</summary>
    public string? DataFolder { get; init; }

    /// <summary>The seed of the random numbers. If it is null, each run gets a seed of its own.</summary>
    public int? Seed { get; init; }

    /// <summary>The time that the device's clock shows at the start. If it is null, the clock shows the real time.</summary>
    public DateTime? StartsAt { get; init; }

    public string Version { get; init; } = "1.0.0";

    /// <summary>The language of the player's computer, such as "de" or "pt-BR".</summary>
    public string Language { get; init; } = "en";

    public IReadOnlyDictionary<string, Action<Scene>> Scenes { get; init; } = new Dictionary<string, Action<Scene>>();

    /// <summary>These steps run before the first scene, in this order.</summary>
    public IReadOnlyList<Action> AtStart { get; init; } = [];
}
