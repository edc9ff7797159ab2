namespace Screens;

/// <summary>
/// A state in which a screen is checked and drawn. <paramref name="Begin"/> loads the scene, and <paramref name="Open"/> then brings the
/// screen into this state.
/// </summary>
/// <param name="Stands">whether the scene has appeared</param>
/// <param name="After">seconds from <paramref name="Open"/> until the picture is taken</param>
sealed record State(string Name, Action Begin, Func<bool> Stands, Action? Open, float After)
{
    const int Seed = 7;

    static readonly DateTime evening = new(2027, 3, 8, 18, 30, 0, DateTimeKind.Utc);

    public ProcessSettings Program { get; init; } = Quellmark.Settings(seed: Seed, startsAt: evening);

    /// <summary>The saved records with which the game starts: a JSON text or a number for each storage key.</summary>
    public IReadOnlyDictionary<string, string> Saved { get; init; } = new Dictionary<string, string>();

    public IReadOnlyList<Shape> Shapes { get; init; } = Shape.Usual;

    public static State AtStart(string name, float after = 1.5f) =>
        new(name, () => Scenes.Load(GameUtils.FirstSceneName), () => true, null, after);

    public static State InMenu(string name, Action? open = null, float after = 1.5f) =>
        new(name, () => Scenes.Load(GameUtils.MenuSceneName), ShowsPanel, open, after);

    /// <summary>Returns a state in the player's next level, or in the interrupted run if <see cref="Saved"/> contains one.</summary>
    public static State InLevel(string name, Action? open = null, float after = 1.5f) =>
        new(name, PlayStory, () => SceneReferences.LevelController?.currentStage != null && ShowsPanel(), open, after);

    static void PlayStory()
    {
        TutorialFlow.ForceMainComplete();
        GameScene.Play();
    }

    public static State InGallery(string page) => new State(page, () => Scenes.Load(page), () => true, null, After: 0.7f) with
    {
        Program = Gallery.Settings(Seed, evening), Shapes = [Shape.Wide],
    };

    static bool ShowsPanel() => SceneReferences.UIDirector?.VisibleScreens.Any(screen => screen is UIPanel) == true;
}

/// <summary>A size of the window, in pixels.</summary>
sealed record Shape(string Name, int Width, int Height)
{
    public static readonly Shape Wide = new("16:9", 1280, 720), Upright = new("9:16", 720, 1280), Widest = new("21:9", 1680, 720),
        Squarer = new("4:3", 960, 720), Half = new("half a screen", 960, 1040), Smallest = new("the smallest window", 400, 600);

    public static readonly IReadOnlyList<Shape> Usual = [Wide, Upright], All = [Wide, Upright, Widest, Squarer, Half, Smallest];

    public override string ToString() => Name;
}
