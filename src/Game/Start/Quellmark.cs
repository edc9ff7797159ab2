namespace Game;

/// <summary>Starts the game, and lists its scenes and the steps that run before the first scene.</summary>
public static class Quellmark
{
    public const string Title = "Quellmark";

    /// <summary>The version of the game. <see cref="Versioneer"/> updates the saves of older versions.</summary>
    public const string Version = "1.3.1";

    static readonly IReadOnlyDictionary<string, Action<Scene>> scenes = new Dictionary<string, Action<Scene>>
    {
        [GameUtils.FirstSceneName] = LoadingController.BuildScene,
        [GameUtils.MenuSceneName] = MenuScene.Build,
        [GameUtils.GameSceneName] = GameScene.Build,
    };

    /// <summary>The steps that run before the first scene, in this order.</summary>
    static readonly Action[] atStart =
    [
        GameStorage.RestoreMissingRecords, CorvaneApp.init, Marrowind.Init, Layers.SetRules, PurchaseController.Register, CloudImplementation.Attach,
    ];

    public static ProcessSettings Settings(string? dataFolder = null, int? seed = null, DateTime? startsAt = null) => new()
    {
        DataFolder = dataFolder,
        Seed = seed,
        StartsAt = startsAt,
        Version = Version,
        Scenes = scenes,
        AtStart = atStart,
    };

    public static GameProcess Start(string? dataFolder = null, int? seed = null, DateTime? startsAt = null) =>
        new(Settings(dataFolder, seed, startsAt));
}
