/*
 * Stages the tower: its panel, the gamble popup and the boost wheel in the lift. Climber prepares
 * the player in two ways. InLift writes saves for an expedition in progress, which a level state
 * then continues, while Visit changes the live expedition data in the menu and enters the panel.
 * The wheel and popup sheets then press buttons as a player would, waiting until these can be
 * used.
 */
namespace Screens;

/// <summary>A player on the way up the tower. Floors count from 0.</summary>
static class Climber
{
    /// <summary>
    /// The floor is stored as given. The wheel counts as shown exactly when boosts are passed, so a
    /// call without them leaves the wheel still to come.
    /// </summary>
    public static IReadOnlyDictionary<string, string> InLift(int floor, params BoostReference.BoostSlot[] boosts) =>
        new Dictionary<string, string>(Caller.AtLevel(8))
    {
        [GameController.DATA_KEY] = """{"inProgress":true,"playerWasAlive":true,"playType":3}""",
        [ExpeditionController.KEY] = StoredJson.Write(new ExpeditionController.Data
        {
            timestamp = 1800000000, currentExpeditionId = 1, worldType = WorldType.CASINO, currentLevel = floor, currentEnemyLevel = 6,
            instance = new() { totalStages = 2, wheelShown = boosts.Length > 0, boosts = [.. boosts] },
        }),
    };

    public static async Task<ExpeditionPanel> Visit(int floor = -1, int unfetchedRewards = 0, int keycards = 2, bool isNew = false)
    {
        await Wait.Until(static () => ServerClock.IsSynchronised);
        // The expedition is refreshed before its data is read, so the edits below land on the
        // current one.
        ExpeditionController.RefreshExpedition();
        var tower = ExpeditionController.GetData();
        // A negative floor asks for the one right after the first level with a gamble. If that
        // level has index 3, the floor is 4. If there is no such level, FindIndex gives -1 and the
        // floor becomes 0.
        if (floor < 0) floor = 1 + ExpeditionController.GetCurrentExpeditionData()!.levels.FindIndex(static level => level.ContainsGamble());
        tower.currentLevel = floor;
        tower.availableEntries = keycards;
        tower.entryTimestamp = Utils.GetTimestamp() - 800;
        tower.previousEnemyLevel = 5;
        // The panel compares this record with the expedition. Floor 3 with one unfetched reward
        // stores 2 as the last level, so the panel has one floor to catch up on. The record must
        // be saved before the panel is entered.
        GameStorage.Save(new ExpeditionPanel.Data
        {
            lastLevel = floor - unfetchedRewards, introAnimationPlayed = !isNew, previousExpeditionIndex = ExpeditionController.GetExpeditionIndex(),
        });
        SceneReferences.UIDirector!.EnterPanel<ExpeditionPanel>();
        return SceneReferences.UIDirector.GetPanel<ExpeditionPanel>()!;
    }
}

sealed class ExpeditionPanelSheet : Sheet<ExpeditionPanel>
{
    static readonly IReadOnlyDictionary<string, string> player = Caller.AtLevel(8);

    /// <summary>
    /// Some states repeat the same visit with another delay to catch a later moment: with one
    /// unfetched reward, the rewards fly at 1.3 seconds and the lift moves at 3.1.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("fifth floor", static () => Climber.Visit(4).Forget(), after: 2.5f) with { Saved = player, Shapes = Shape.All },
        State.InMenu("first floor", static () => Climber.Visit(0, keycards: 0).Forget(), after: 2.5f) with { Saved = player, Shapes = Shape.All },
        State.InMenu("no keycard left", static async () => (await Climber.Visit(0, keycards: 0)).OnStartButton(), after: 1.2f)
        with { Saved = player, Shapes = [Shape.Wide] },
        State.InMenu("a new tower", static () => Climber.Visit(0, keycards: 3, isNew: true).Forget(), after: 1) with { Saved = player },
        State.InMenu("tenth floor", static () => Climber.Visit(9).Forget(), after: 2.5f) with { Saved = player },
        State.InMenu("rewards fly to the agent", static () => Climber.Visit(3, unfetchedRewards: 1).Forget(), after: 1.3f)
        with { Saved = player, Shapes = [Shape.Wide] },
        State.InMenu("the lift goes up", static () => Climber.Visit(3, unfetchedRewards: 1).Forget(), after: 3.1f)
        with { Saved = player, Shapes = [Shape.Wide] },
        State.InMenu("a floor has a wheel", static () => Climber.Visit(unfetchedRewards: 1).Forget(), after: 4)
        with { Saved = player, Shapes = [Shape.Wide] },
        State.InMenu("at the top", StandAtTheTop, after: 1.5f) with { Saved = player, Shapes = Shape.All },
    ];

    static async void StandAtTheTop()
    {
        var panel = await Climber.Visit(10);
        // The panel closes by itself, because all rewards have been fetched. But it does not close while its input is blocked.
        panel.inputBlocker.Object.Active = true;
        await Wait.RealSeconds(0.5f);
        // Input is freed again before the popup is shown, so the blocker does not stay over it.
        panel.inputBlocker.Object.Active = false;
        panel.ShowCompletePopup();
    }
}

sealed class GamblePopupSheet : Sheet<GamblePopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("before the spin", static () => Open().Forget(), after: 3) with { Saved = Caller.AtLevel(8), Shapes = Shape.All },
        State.InMenu("the wheel can turn again", static async () => (await Open()).OnSpinButton(), after: 17)
        with { Saved = Caller.AtLevel(8), Shapes = Shape.All },
    ];

    static async Task<GamblePopup> Open()
    {
        await Wait.Until(static () => ServerClock.IsSynchronised);
        // The gamble rewards are read from the expedition, so it is refreshed before the popup
        // asks for them.
        ExpeditionController.RefreshExpedition();
        GamblePopup.OpenAppend(ExpeditionController.GetGambleRewards(), static () => { }, static () => { });
        return Director.GetPopup<GamblePopup>()!;
    }
}

sealed class BoostWheelSheet : Sheet<BoostWheel>
{
    /// <summary>
    /// The first state has no action, because the wheel comes up by itself when the saved lift ride
    /// continues.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("the first wheel", after: 2.5f) with { Saved = Climber.InLift(0), Shapes = Shape.All },
        State.InLevel("the wheel turns", static () => Spin(), after: 1.2f) with { Saved = Climber.InLift(2) },
        State.InLevel("the wheel can turn again", static () => Spin(), after: 10) with { Saved = Climber.InLift(2), Shapes = Shape.All },
        State.InLevel("two boosts", static () => Spin(again: true), after: 17) with { Saved = Climber.InLift(4), Shapes = Shape.All },
    ];

    static async void Spin(bool again = false)
    {
        var wheel = Director.GetPanel<BoostWheel>()!;
        // The spin button appears some time after the panel, and a press before that would not
        // match what a player can do.
        await Wait.Until(() => wheel.buttonSpin.Object.ActiveInTree);
        wheel.OnSpinButton();
        if (!again) return;
        // The offer to spin again becomes active after the first spin, so this waits for the wheel
        // to finish, however long it turns. The extra second lets the offer settle before it is
        // accepted.
        await Wait.Until(() => wheel.spinAgain.Object.ActiveInTree);
        await Wait.RealSeconds(1);
        wheel.spinAgain.OnVipButton();
    }
}
