namespace Screens;

/// <summary>What lies over the battle.</summary>
sealed class GameplaySheet : Sheet<Gameplay>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("begins") with { Shapes = [Shape.Wide, Shape.Upright, Shape.Widest] },
    ];
}

sealed class PauseSheet : Sheet<Pause>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("paused", () => Director.GetPanel<Gameplay>()!.OnPauseButton(), after: 2) with { Shapes = [Shape.Wide, Shape.Upright] },
    ];
}

sealed class HeaderLevelSheet : Sheet<HeaderLevel>
{
    public override IReadOnlyList<State> States => [State.InLevel("in the last stage") with { Saved = Battle.LastStage }];
}

sealed class GameWinSheet : Sheet<GameWin>
{
    public override IReadOnlyList<State> States => [State.InLevel("won", Battle.Win, after: 9) with { Saved = Battle.LastStage }];
}

sealed class GameLoseSheet : Sheet<GameLose>
{
    public override IReadOnlyList<State> States => [State.InLevel("lost", Battle.Lose, after: 5)];
}

/// <summary>Brings a level to its end.</summary>
static class Battle
{
    public static readonly IReadOnlyDictionary<string, string> LastStage = new Dictionary<string, string>
    {
        [GameController.DATA_KEY] = """{"inProgress":true,"playerWasAlive":true}""", [LevelController.DATA_KEY] = """{"stageIndex":2}""",
    };

    const float Fighting = 1.5f;

    static Stage Stage => SceneReferences.LevelController!.currentStage!;

    /// <summary>Nobody is left, and the player goes through the gate.</summary>
    public static async void Win()
    {
        await Wait.Seconds(Fighting);
        Stage.KillAllEnemies();
        await Wait.Until(Stage.IsFinishOpen);
        var exit = Stage.GetFinish()!.Object;
        SceneReferences.Player!.Object.Position = exit.Position - exit.Forward * 1.5f;
        SceneReferences.Input!.NavigateToPosition(Stage.GetFinish()!.GetPlayerPosition().Position);
    }

    public static async void Lose()
    {
        await Wait.Seconds(Fighting);
        SceneReferences.Player!.LostAllHealth();
    }
}
