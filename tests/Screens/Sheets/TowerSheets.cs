namespace Screens;

/// <summary>Players on their way up.</summary>
static class Climber
{
    /// <summary>In the lift, before the first stage of a floor.</summary>
    /// <param name="floor">from 0</param>
    /// <param name="boss">a director waits up there</param>
    public static IReadOnlyDictionary<string, string> InLift(int floor, bool boss = false, params BoostReference.BoostSlot[] boosts) => new Dictionary<string, string>(Caller.AtLevel(8))
    {
        [GameController.DATA_KEY] = """{"inProgress":true,"playerWasAlive":true,"playType":3}""",
        [ExpeditionController.KEY] = StoredJson.Write(new ExpeditionController.Data
        {
            timestamp = 1800000000, currentExpeditionId = 1, worldType = WorldType.CASINO, currentLevel = floor, currentEnemyLevel = 6,
            instance = new() { totalStages = 2, boss = boss, wheelShown = boosts.Length > 0, boosts = [.. boosts] },
        }),
    };
}

sealed class BoostWheelSheet : Sheet<BoostWheel>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("the first wheel", after: 2.5f) with { Saved = Climber.InLift(0), Shapes = Shape.All },
        State.InLevel("it turns", static () => Spin(), after: 1.2f) with { Saved = Climber.InLift(2) },
        State.InLevel("once more?", static () => Spin(), after: 10) with { Saved = Climber.InLift(2), Shapes = Shape.All },
        State.InLevel("two boosts", static () => Spin(again: true), after: 17) with { Saved = Climber.InLift(4), Shapes = Shape.All },
    ];

    static async void Spin(bool again = false)
    {
        var wheel = Director.GetPanel<BoostWheel>()!;
        await Wait.Until(() => wheel.buttonSpin.Object.ActiveInTree);
        wheel.OnSpinButton();
        if (!again) return;
        await Wait.Until(() => wheel.spinAgain.Object.ActiveInTree);
        await Wait.RealSeconds(1);
        wheel.spinAgain.OnVipButton();
    }
}
