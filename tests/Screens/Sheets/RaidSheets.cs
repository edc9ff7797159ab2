/*
 * Stages the raid start popup and the loot popup that follows a raid. Raider holds what both
 * sheets share: saves for a player who has completed raids up to a difficulty, and Open, which
 * shows the start popup and runs a step on it 0.8 seconds later. The loot sheet uses that step to
 * start an automatic raid and then looks at it at different times.
 */
namespace Screens;

static class Raider
{
    /// <summary>Returns the saved records of a player that has completed all raids up to this difficulty, counted from 0.</summary>
    public static IReadOnlyDictionary<string, string> After(int done) => new Dictionary<string, string>(Caller.AtLevel(8))
    {
        [Account.STATS_KEY] = StoredJson.Write(new Account.Stats
        {
            enemyKills = [.. known.Select(static type => new Account.Stats.EnemyKill { type = type, amount = 20 })],
        }),
        ["CURRENCIES_STORAGE"] = """{"cash":3480,"gems":165,"raidTickets":5}""",
        [RaidController.KEY] = StoredJson.Write(
            new RaidController.Data { maxCompletedDifficultyIndex = done, selectedDifficultyIndex = done, hasPlayerChangedDifficulty = true }),
    };

    /// <summary>
    /// The saved statistics give 20 kills to each of these types, so the player has met them before
    /// the raid popup opens.
    /// </summary>
    static readonly EnemyType[] known =
        [EnemyType.Pistol, EnemyType.Bat, EnemyType.UziUser, EnemyType.Shotgun, EnemyType.OfficeRifle, EnemyType.Katana];

    /// <summary>
    /// The pause lets the popup settle before the step acts on it, so a state's delay must be
    /// longer than 0.8 seconds to show the result. At 0.95, the next enemies have been walking for
    /// about 0.15 seconds.
    /// </summary>
    public static async void Open(Action<RaidStartPopup>? then = null)
    {
        var director = SceneReferences.UIDirector!;
        RaidStartPopup.Open();
        await Wait.RealSeconds(0.8f);
        then?.Invoke(director.GetPopup<RaidStartPopup>()!);
    }
}

sealed class RaidStartPopupSheet : Sheet<RaidStartPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("the easiest raid", static () => Raider.Open(), after: 2) with { Saved = Raider.After(0), Shapes = Shape.All },
        State.InMenu("better chests", static () => Raider.Open(static raid => raid.toggleBooster.IsOn = true), after: 2)
        with { Saved = Raider.After(14) },
        State.InMenu("the next enemies walk in", static () => Raider.Open(static raid => raid.OnButtonRight()), after: 0.95f)
        with { Saved = Raider.After(14), Shapes = [Shape.Wide] },
        State.InMenu("an automatic raid", static () => Raider.Open(static raid => raid.toggleBooster.IsOn = raid.toggleAuto.IsOn = true), after: 2)
        with { Saved = Raider.After(24) },
    ];
}

sealed class LootReceivedPopupSheet : Sheet<LootReceivedPopup>
{
    /// <summary>
    /// Replaces the chest record of the raid saves with the one from Campaign.SecondArea, while the
    /// raid progress and tickets stay the same.
    /// </summary>
    static readonly IReadOnlyDictionary<string, string> withoutRoom = new Dictionary<string, string>(Raider.After(14))
    {
        [ChestController.KEY] = Campaign.SecondArea[ChestController.KEY],
    };

    /// <summary>
    /// The automatic mode has to be on before the start button is pressed, because the press begins
    /// the raid in the mode set at that moment.
    /// </summary>
    static void Send() => Raider.Open(static raid =>
    {
        raid.toggleAuto.IsOn = true;
        raid.OnStartButton();
    });

    /// <summary>
    /// The raid starts about 0.8 seconds in. A delay of 2.8 therefore looks at it two seconds after
    /// the start, and 7 looks about six seconds after it, when the loot is there.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("during an automatic raid", Send, after: 2.8f) with { Saved = Raider.After(14) },
        State.InMenu("after an automatic raid", Send, after: 7) with { Saved = Raider.After(14), Shapes = Shape.All },
        State.InMenu("loot of a hundred enemies", static () => Debugging.Pull<Button>(SceneReferences.DebugMenuUI!, "Get Loot 100 Enemies").Click(),
            after: 4) with { Saved = Raider.After(14) },
        State.InMenu("no room for the chest", Send, after: 7) with { Saved = withoutRoom },
    ];
}
