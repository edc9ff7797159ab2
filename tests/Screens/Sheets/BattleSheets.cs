namespace Screens;

/// <summary>What lies over the battle.</summary>
sealed class GameplaySheet : Sheet<Gameplay>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("begins") with { Shapes = [Shape.Wide, Shape.Upright, Shape.Widest] },
    ];
}

sealed class HeaderLevelSheet : Sheet<HeaderLevel>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("in the last stage") with { Saved = new Dictionary<string, string> { ["DATA_LEVEL_CONTROLLER"] = """{"stageIndex":2}""" } },
    ];
}

sealed class GameWinSheet : Sheet<GameWin>
{
    public override IReadOnlyList<State> States => [State.InLevel("won", () => Director.EnterPanel<GameWin>(withAnimation: true), after: 2)];
}

sealed class GameLoseSheet : Sheet<GameLose>
{
    public override IReadOnlyList<State> States => [State.InLevel("lost", () => Director.EnterPanel<GameLose>(withAnimation: true), after: 2)];
}
