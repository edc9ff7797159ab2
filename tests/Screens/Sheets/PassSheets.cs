/*
 * Stages the season pass screens and the popups in which a player picks scrap, weapon parts or
 * agents. Season supplies the shared parts for the pass: saves at a chosen level, a start time on
 * the last day, and a wait for the server clock. The panel and the offer popup open through that
 * wait, because the season is unknown before it ends. The pickers need no season: they open at
 * once and are then driven by clicks on their own cells.
 */
namespace Screens;

static class Season
{
    /// <summary>Noon on the last day of a season, which ends twelve hours later.</summary>
    public static readonly DateTime LastDay = new(2027, 3, 13, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Calls the action as soon as the server has told the time. Before that, the game does not know the season.</summary>
    public static async void WhenKnown(Action open)
    {
        // The caller gets control back while this waits, so code placed after a call to WhenKnown
        // cannot count on `open` having run.
        await Wait.Until(static () => ServerClock.IsSynchronised);
        open();
    }

    /// <summary>
    /// `taken` is a count, stored as the reward indexes from 0 up. A count of 4 gives 0, 1, 2 and 3
    /// on the free track, and the same on the paid track if the player has the elite pass,
    /// otherwise none there. Indexes start at level 0, so level 30 with everything taken needs 31.
    /// The entries written here replace those copied from Campaign.SecondArea.
    /// </summary>
    public static IReadOnlyDictionary<string, string> At(int level, int xp = 62, bool hasElite = false, int taken = 0) =>
        new Dictionary<string, string>(Campaign.SecondArea)
    {
        [PassController.KEY] = StoredJson.Write(new PassController.Data
        {
            seasonIndex = 3, currentActivePassId = PassId.SEASON_3, level = level, xp = xp, purchased = hasElite,
            claimedFreeRewards = [.. Enumerable.Range(0, taken)], claimedPaidRewards = [.. Enumerable.Range(0, hasElite ? taken : 0)],
        }),
        ["CURRENCIES_STORAGE"] = """{"cash":48250,"gems":1140}""",
    };
}

sealed class PassPanelSheet : Sheet<PassPanel>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("seen for the first time", Open) with { Saved = Season.At(level: 0, xp: 0), Shapes = Shape.All },
        State.InMenu("some rewards are taken", Open) with { Saved = Season.At(level: 6, taken: 4), Shapes = Shape.All },
        State.InMenu("with the elite pass", Open) with { Saved = Season.At(level: 12, hasElite: true, taken: 11) },
        State.InMenu("a weapon among the rewards", Open) with { Saved = Season.At(level: 20, hasElite: true, taken: 19) },
        State.InMenu("the elite pass is bought", static () => Season.WhenKnown(static () =>
        {
            // The panel has to be open before the purchase, since DropLocks acts on the open
            // panel. The purchase comes half a second in, and the state's 1.1 seconds leave about
            // 0.6 for the locks to fall.
            Director.EnterPanel<PassPanel>();
            Director.After(0.5f, static () =>
            {
                PassController.OnPassPurchased();
                Director.GetPanel<PassPanel>()!.DropLocks();
            });
        }), after: 1.1f) with { Saved = Season.At(level: 6, taken: 4), Shapes = [Shape.Wide] },
        State.InMenu("the last level, with rewards to take", Open) with { Saved = Season.At(level: 30, xp: 100, taken: 28) },
        State.InMenu("all rewards are taken", Open) with { Saved = Season.At(level: 30, xp: 100, hasElite: true, taken: 31) },
    ];

    static void Open() => Season.WhenKnown(static () => Director.EnterPanel<PassPanel>());
}

sealed class PassPopupSheet : Sheet<PassPopup>
{
    public override IReadOnlyList<State> States =>
        [State.InMenu("the offer", static () => Season.WhenKnown(PassPopup.Open)) with { Saved = Season.At(level: 6), Shapes = Shape.All }];
}

sealed class PassEndingPopupSheet : Sheet<PassEndingPopup>
{
    /// <summary>
    /// No action is passed, so the popup has to come up by itself. The program's clock starts at
    /// noon on the last day, with twelve hours left.
    /// </summary>
    public override IReadOnlyList<State> States =>
        [State.InMenu("a day left")
            with { Saved = Season.At(level: 6), Shapes = Shape.All, Program = Quellmark.Settings(seed: 7, startsAt: Season.LastDay) }];
}

sealed class PassSkipConfirmPopupSheet : Sheet<PassSkipConfirmPopup>
{
    public override IReadOnlyList<State> States =>
        [State.InMenu("a level for gems", static () => PassSkipConfirmPopup.Open(static () => { }, 6)) with { Saved = Season.At(level: 6) }];
}

sealed class ScrapSelectPopupSheet : Sheet<ScrapSelectPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("nothing picked", static () => ScrapSelectPopup.Open(25, static _ => { })) with { Shapes = Shape.All },
        State.InMenu("one kind of scrap is picked", static () =>
        {
            // The popup must be open before its first choice can be found. The click goes through
            // the cell's own handler, so the popup updates as it would for a player.
            ScrapSelectPopup.Open(25, static _ => { });
            Director.GetPopup<ScrapSelectPopup>()!.GetInChildren<ChoiceCell>()!.cell.OnButtonClicked();
        }),
    ];
}

sealed class WeaponPartSelectPopupSheet : Sheet<WeaponPartSelectPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("one common part", static () => Open(1, Rarity.COMMON, picked: 0)),
        State.InMenu("two of three parts are picked", static () => Open(3, Rarity.EXCEPTIONAL, picked: 2)) with { Shapes = Shape.All },
    ];

    /// <summary>
    /// Clicks the first `picked` choices after opening. With an amount of 3 and 2 picked, one part
    /// is still to be chosen, and 0 leaves the popup untouched.
    /// </summary>
    static void Open(int amount, Rarity rarity, int picked)
    {
        WeaponPartSelectPopup.Open(amount, rarity, static _ => { });
        foreach (var choice in Director.GetPopup<WeaponPartSelectPopup>()!.Object.AllInChildren<ChoiceCell>().Take(picked))
            choice.cell.OnButtonClicked();
    }
}

sealed class FragmentSelectPopupSheet : Sheet<FragmentSelectPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("an agent is picked", static () =>
        {
            FragmentSelectPopup.OpenPrepend(5, [AgentId.COWBOY, AgentId.SCIENTIST, AgentId.VANGUARD], static _ => { });
            Director.GetPopup<FragmentSelectPopup>()!.GetInChildren<ChoiceCell>()!.cell.OnButtonClicked();
        }) with { Shapes = Shape.All },
    ];
}
