/*
 * Shows the calls for help in the menu and supplies the records for playing one. Caller writes a
 * save at a chosen level and opens the page, marking calls as completed on the way. Helping builds
 * on that save to put a player inside a call, and can win its stage. Both take an optional action
 * that runs once the screen is ready, which the sheets use to press a button.
 */
namespace Screens;

static class Caller
{
    /// <summary>
    /// The level is written to the account, to the record of seen levels and to the last claimed
    /// level. As all three agree, no level-up is left to announce. The tutorial records place the
    /// player past the upgrade step.
    /// </summary>
    public static IReadOnlyDictionary<string, string> AtLevel(int level) => new Dictionary<string, string>
    {
        [Account.KEY] = $$"""{"level":{{level}},"xp":620}""",
        [XpChangedReactor.KEY] = $$"""{"level":{{level}},"xp":620,"lastLevelUpClaimed":{{level}}}""",
        [Account.STATS_KEY] = """{"playType":[{"playType":0,"maxClearedEnemyLevel":5,"maxNonSkulledClearedEnemyLevel":5}]}""",
        ["WORLD_CONTROLLER_DATA_KEY"] = """{"progress":[{"area":1,"level":1}]}""", ["CURRENCIES_STORAGE"] = """{"cash":3480,"gems":165}""",
        [TutorialFlow.KEY] = """{"step":"UPGRADE_COMPLETE"}""", ["POPUPS_SHOWN_DATA_STORE"] = $$"""{"{{UpgradeTutorialPopup.Claimed}}":1}""",
    };

    /// <summary>Opens the menu page with the calls for help. The player has already completed the calls of the given difficulties.</summary>
    public static async void Visit(Action<MenuViewOperations>? then = null, params OperationDifficulty[] helped)
    {
        // The calls are requested after the clock is synchronised and changed before the view is
        // entered, so that the view is built from the changed calls.
        await Wait.Until(static () => ServerClock.IsSynchronised);
        var calls = OperationController.GetAvailableOperations();
        for (var i = 0; i < calls.Length; i++)
        {
            // Set to true or false for each call, so nothing completed earlier stays. With no
            // difficulties given, `helped` is empty and all calls are open.
            calls[i].completed = helped.Contains(calls[i].difficulty);
            if (!calls[i].completed) continue;
            calls[i].receivedRewards.currencies = new() { cash = 1450, gems = 20, pistolParts = 12 };
            // The number of prizes grows with the position: the first call gets one, the third
            // gets three. Take stops early if a call has fewer.
            foreach (var prize in calls[i].allGambleRewards!.Take(i + 1)) calls[i].receivedRewards.Add(prize.reward);
        }
        var menu = SceneReferences.UIDirector!.GetPanel<MenuViewer>()!;
        menu.EnterView<MenuViewOperations>(animated: false);
        // Gives the cards time to appear before `then` may click one. A state with `after: 3.5f`
        // leaves about 2 seconds for the popup.
        await Wait.RealSeconds(1.5f);
        then?.Invoke(menu.GetView<MenuViewOperations>()!);
    }
}

sealed class MenuViewOperationsSheet : Sheet<MenuViewOperations>
{
    /// <summary>
    /// Taken from the enum, so a new difficulty is counted as completed too.
    /// </summary>
    static readonly OperationDifficulty[] everybody = Enum.GetValues<OperationDifficulty>();

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("four calls", static () => Caller.Visit(), after: 3.5f) with { Saved = Caller.AtLevel(5), Shapes = Shape.All },
        State.InMenu("one completed call, and the tower's button", static () => Caller.Visit(null, OperationDifficulty.EASY), after: 3.5f)
        with { Saved = Caller.AtLevel(6), Shapes = Shape.All },
        State.InMenu("all calls are completed", static () => Caller.Visit(null, everybody), after: 3.5f) with { Saved = Caller.AtLevel(6) },
        State.InMenu("the cards appear", static () => Caller.Visit(), after: 0.9f) with { Saved = Caller.AtLevel(5), Shapes = [Shape.Wide] },
    ];
}

sealed class PopupOperationSelectedSheet : Sheet<PopupOperationSelected>
{
    /// <summary>
    /// The cells are picked by index, so 0 and 3 have to match the order of the cards, and the view
    /// needs at least four of them.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("easy", static () => Caller.Visit(static view => view.OnOperationCellClicked(view.operationCells[0])), after: 3.5f)
        with { Saved = Caller.AtLevel(5), Shapes = Shape.All },
        State.InMenu("extreme", static () => Caller.Visit(static view => view.OnOperationCellClicked(view.operationCells[3])), after: 3.5f)
        with { Saved = Caller.AtLevel(40) },
    ];
}

static class Helping
{
    /// <summary>Returns the saved records of a player in the middle of a call for help. The first stage is 0.</summary>
    public static IReadOnlyDictionary<string, string> InStage(int stage) => new Dictionary<string, string>(Caller.AtLevel(5))
    {
        [GameController.DATA_KEY] = """{"inProgress":true,"playerWasAlive":true,"playType":1}""",
        [LevelController.DATA_KEY] = $$"""{"stageIndex":{{stage}}}""",
        [OperationController.KEY] = StoredJson.Write(new OperationController.Data { lastOperationCopy = call }),
    };

    /// <summary>
    /// Has three stages, so the stage index runs from 0 to 2, and InStage(2) stands in the last
    /// one, where a win leads to the wheel. The fixed seed and prizes keep the call the same each
    /// time.
    /// </summary>
    static readonly OperationController.OperationData call = new()
    {
        id = "a call", title = "VELVET STAPLER", difficulty = OperationDifficulty.MEDIUM, enemyLevel = 3, stages = [115, 123, 115], seed = 5,
        allGambleRewards =
        [
            Prize(new() { type = LootType.AGENT_SHARDS, agentId = AgentId.COWBOY, amount = 2 }), Prize(new() { type = LootType.CASH, amount = 850 }),
            Prize(new() { type = LootType.AGENT_CARDS, rarity = Rarity.COMMON, amount = 31 }), Prize(new() { type = LootType.GEMS, amount = 20 }),
            Prize(new() { type = LootType.WEAPON_PARTS, amount = 2,
                wpIdentifier = new() { category = WeaponCategory.SNIPER, rarity = Rarity.UNCOMMON, type = 1 } }),
            Prize(new() { type = LootType.CASH, amount = 600 }),
        ],
    };

    /// <summary>
    /// All prizes weigh the same: with six of them, each has 50 of 300.
    /// </summary>
    static OperationController.GambleReward Prize(LootElement reward) => new() { reward = reward, weight = 50 };

    /// <summary>Wins the stage, and waits until the button for the wheel has appeared.</summary>
    public static async void Win(Action<GameWinInternalOperations>? then = null)
    {
        await Wait.Seconds(1);
        SceneReferences.GameController!.QuickCompleteStageWithLoot();
        // The pattern fails while the panel is missing, hidden or holds another inner screen. The
        // scale has to be exactly 1, so a button that is still growing doesn't count as ready.
        await Wait.Until(static () => SceneReferences.UIDirector!.GetPanel<GameWin>()
            is { IsVisible: true, activeInternal: GameWinInternalOperations { buttonSpin.Object: { Active: true, LocalScale.X: 1 } } });
        then?.Invoke((GameWinInternalOperations)SceneReferences.UIDirector!.GetPanel<GameWin>()!.activeInternal!);
    }
}
