/*
 * Builds saved games as dictionaries from storage key to JSON text, and uses them to bring the
 * home page and the world unlock popup into chosen states. In writes the common part: world
 * progress, popups already shown and three chests. InEpisode starts from that and adds the episode
 * and what the home page last displayed. The sheets attach a result through Saved and open nothing
 * themselves.
 */
namespace Screens;

/// <summary>Saved games from different points of the campaign.</summary>
static class Campaign
{
    /// <summary>
    /// AllDone joins two saves through the Dictionary constructor, which throws on a duplicate key,
    /// so hasPractice must not share a key with InEpisode. The currencies are set by indexer
    /// afterwards and would replace an earlier value. A throw here would make the whole class
    /// unusable, as these are static initialisers.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, string> SecondArea = In(new() { type = WorldType.CITY, area = 1, level = 3 }),
        BossNext = In(new() { type = WorldType.CITY, area = 1, level = 5 }),
        NewWorld = In(new() { type = WorldType.OFFICE, newlyUnlocked = true }),
        LastBoss = In(new() { type = WorldType.CASINO, area = 99, level = 99 }),
        AnEpisode = InEpisode(0, area: 1),
        NewEpisode = InEpisode(0, area: 0, shown: 0),
        LastLevel = InEpisode(2, area: 2, level: 99),
        AllDone = new Dictionary<string, string>(InEpisode(99, area: 0).Concat(WorkshopPanelSheet.hasPractice))
        {
            ["CURRENCIES_STORAGE"] = """{"cash":123456789,"gems":1234567}""",
        },
        ForDevelopers = new Dictionary<string, string> { [DebugMenuUI.KEY] =
            StoredJson.Write(new DebugMenuUI.Data { showLevelSelectButtons = true }) };

    /// <summary>
    /// The given progress is the only world in the save and also the selected one, so the two
    /// cannot disagree.
    /// </summary>
    static Dictionary<string, string> In(WorldController.WorldProgress progress) => new()
    {
        ["POPUPS_SHOWN_DATA_STORE"] = $$"""{"{{UpgradeTutorialPopup.Claimed}}":1,"SCRAP_TUTORIAL_POPUP_SHOWN":1}""",
        [WorldController.KEY] = StoredJson.Write(new WorldController.Data { selectedWorld = progress.type, progress = [progress] }),
        [ChestController.KEY] = StoredJson.Write(
            new ChestController.Data { ownedChests = [Chest(ChestQuality.SILVER), Chest(ChestQuality.GREEN),
                Chest(ChestQuality.RED, isOpen: true)] }),
    };

    /// <summary>
    /// Without shown, the last displayed episode is episode + 1: AnEpisode stores episode 0 with
    /// lastEpisodeNumber 1 and lastAreaNumber 2. NewEpisode passes 0 instead, so the stored number
    /// lags behind, and the unlock popup's episode state relies on that save.
    /// </summary>
    static Dictionary<string, string> InEpisode(int episode, int area, int level = 2, int? shown = null)
    {
        var saved = In(new() { type = WorldType.CASINO, completed = true });
        saved[EpisodeController.KEY] = StoredJson.Write(new EpisodeController.Data { episode = episode, area = area, level = level });
        saved[MenuViewStartGame.KEY] =
            StoredJson.Write(new MenuViewStartGame.Data { lastEpisodeNumber = shown ?? episode + 1, lastAreaNumber = area + 1 });
        return saved;
    }

    /// <summary>
    /// A closed chest has 7200 to wait and no start time. An open one has a start of 1 and a total
    /// of 0, so no waiting time is left.
    /// </summary>
    static ChestController.ChestData Chest(ChestQuality quality, bool isOpen = false) => new()
    {
        quality = quality, difficultyLevel = 3, seen = true, timeTotal = isOpen ? 0 : 7200, timeStarted = isOpen ? 1 : 0,
    };
}

sealed class MenuViewStartGameSheet : Sheet<MenuViewStartGame>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("a new player"),
        State.InMenu("the second area, with chests") with { Saved = Campaign.SecondArea, Shapes = Shape.All },
        State.InMenu("a boss comes next") with { Saved = Campaign.BossNext },
        State.InMenu("an episode") with { Saved = Campaign.AnEpisode },
        State.InMenu("with buttons for testers") with { Saved = Campaign.ForDevelopers, Shapes = [Shape.Wide] },
        State.InMenu("all episodes are completed") with { Saved = Campaign.AllDone },
    ];
}

/// <summary>
/// The first three states share one save and differ only in their delay, so 0.8, 2.3 and 3.75
/// seconds pick moments of the same sequence. No callback is passed: the save alone has to bring
/// the popup up.
/// </summary>
sealed class WorldUnlockPopupSheet : Sheet<WorldUnlockPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("locked", after: 0.8f) with { Saved = Campaign.NewWorld },
        State.InMenu("open", after: 2.3f) with { Saved = Campaign.NewWorld },
        State.InMenu("flies to its place on the home page", after: 3.75f) with { Saved = Campaign.NewWorld },
        State.InMenu("an episode", after: 2.7f) with { Saved = Campaign.NewEpisode },
    ];
}
