namespace Screens;

/// <summary>What lies over the battle.</summary>
sealed class GameplaySheet : Sheet<Gameplay>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("begins") with { Shapes = Shape.All },
        State.InLevel("is hurt and reloads", Battle.Hurt, after: 2),
        State.InLevel("can do something great", Battle.Charge, after: 2) with { Saved = Battle.Ultimate(AgentId.WINTER), Shapes = Shape.All },
        State.InLevel("points out his way", static async () =>
        {
            Battle.Charge();
            await Wait.Seconds(1);
            SceneReferences.Player!.ultimate!.OnClick();
        }, after: 2) with { Saved = Battle.Ultimate(AgentId.COWBOY) },
        State.InLevel("has won the stage", Battle.Clear, after: 4) with { Saved = Battle.LastStage },
    ];
}

sealed class PauseSheet : Sheet<Pause>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("in a fight", Show, after: 2),
        State.InLevel("when all is done", async () =>
        {
            Battle.Clear();
            await Wait.Until(Battle.Stage.IsFinishOpen);
            Show();
        }, after: 5) with { Saved = Battle.LastStage },
    ];

    static void Show() => Director.GetPanel<Gameplay>()!.OnPauseButton();
}

sealed class HeaderLevelSheet : Sheet<HeaderLevel>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("in the last stage") with { Saved = Battle.LastStage },
        State.InLevel("in the place with the longest name", static () =>
        {
            var header = Director.GetHeader<HeaderLevel>()!;
            header.worldLabel.Text = Enum.GetValues<WorldType>().Select(WorldController.GetWorldName).MaxBy(static name => name.Length)!;
            header.labelLevel.Text = string.Format(null, LocalizedUIText.GetString("area_n"), "8-6");
        }),
    ];
}

sealed class HeaderMinibossSheet : Sheet<HeaderMiniboss>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("with the longest name and all his traits", after: 6) with
        {
            Shapes = Shape.All,
            Saved = new Dictionary<string, string>
            {
                [DebugUI.KEY] = """{"alwaysSpawnMiniBosses":true,"miniboss":1134,"affixes":[12,18,13],"enemyLevel":60,"minibossAnimSkip":true}""",
            },
        },
    ];
}

sealed class GameWinSheet : Sheet<GameWin>
{
    public override IReadOnlyList<State> States => [State.InLevel("won", Battle.Win, after: 9) with { Saved = Battle.LastStage }];
}

sealed class GameLoseSheet : Sheet<GameLose>
{
    public override IReadOnlyList<State> States => [State.InLevel("lost", Battle.Lose, after: 7)];
}

/// <summary>Brings a level to its end.</summary>
static class Battle
{
    public static readonly IReadOnlyDictionary<string, string> LastStage = new Dictionary<string, string>
    {
        [GameController.DATA_KEY] = """{"inProgress":true,"playerWasAlive":true}""",
        [LevelController.DATA_KEY] = """{"stageIndex":2}""",
    };

    /// <summary>The player's agent is this one, and has his ultimate.</summary>
    public static IReadOnlyDictionary<string, string> Ultimate(AgentId agent) => new Dictionary<string, string>
    {
        [DebugUI.KEY] = """{"forceHaveUltimate":true,"autoWeaponSwitch":true,"joystickVisible":true,"moveSpeed":7,"reloadHold":true}""",
        [Inventory.KEY] = $$"""{"agents":[{"agentId":{{(int)agent}}}]}""",
        [Equipment.KEY] = $$"""{"loadouts":[{"agentId":{{(int)agent}}}]}""",
    };

    public static void Charge() => SceneReferences.Player!.ultimate!.SetCharge(1);

    const float Fighting = 1.5f;

    public static Stage Stage => SceneReferences.LevelController!.currentStage!;

    public static async void Hurt()
    {
        await Wait.Seconds(Fighting);
        var player = SceneReferences.Player!;
        player.Hit(new() { damage = player.maxHealth * 0.8f });
        player.attackModule!.weaponInfo!.ammo = 1;
        player.StartReloadingCurrentWeapon();
    }

    /// <summary>Nobody is left.</summary>
    public static async void Clear()
    {
        await Wait.Seconds(Fighting);
        Stage.KillAllEnemies();
    }

    /// <summary>And the player goes through the gate.</summary>
    public static async void Win()
    {
        SayLongest<GameWin>();
        Clear();
        await Wait.Until(Stage.IsFinishOpen);
        var exit = Stage.GetFinish()!.Object;
        SceneReferences.Player!.Object.Position = exit.Position - exit.Forward * 1.5f;
        SceneReferences.Input!.NavigateToPosition(Stage.GetFinish()!.GetPlayerPosition().Position);
    }

    public static async void Lose()
    {
        SayLongest<GameLose>();
        await Wait.Seconds(Fighting);
        var player = SceneReferences.Player!;
        player.Object.Position = Stage.enemies[0].Object.Position - new Vector3(2, 0, 3);
        await Wait.Seconds(Fighting);
        player.LostAllHealth();
    }
    /// <summary>What is said by chance must have its place also when it is long.</summary>
    static async void SayLongest<T>() where T : EndPanel
    {
        var panel = SceneReferences.UIDirector!.GetPanel<T>()!;
        await Wait.Until(() => panel.IsVisible);
        panel.comment.Text = panel.comments.Select(key => LocalizedUIText.GetString(key)).MaxBy(said => said.Length)!;
    }
}
