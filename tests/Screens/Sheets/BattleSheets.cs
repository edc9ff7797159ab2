/*
 * Shows the screens of a running level: the fight itself, pause, revival, the headers, victory and
 * defeat. A state may start from saved records, given as JSON under the keys of the game's stores,
 * and then runs an action that drives the level to the wanted moment. Battle holds the shared
 * records and actions, and Helping does the same for calls for help. Many actions are async void
 * and go on after they return, so the `after` of a state has to cover the sum of their waits.
 */
namespace Screens;

sealed class GameplaySheet : Sheet<Gameplay>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("begins") with { Shapes = Shape.All },
        State.InLevel("the player is hurt and reloads", Battle.Hurt, after: 2),
        State.InLevel("the ultimate is charged", Battle.Charge, after: 2) with { Saved = Battle.Ultimate(AgentId.WINTER), Shapes = Shape.All },
        State.InLevel("the player marks the path of a dash", static async () =>
        {
            // The charge is set first and gets a second to take effect before the button is
            // pressed. With `after: 2`, about one second remains for the marked path to show.
            Battle.Charge();
            await Wait.Seconds(1);
            SceneReferences.Player!.ultimate!.OnClick();
        }, after: 2) with { Saved = Battle.Ultimate(AgentId.COWBOY) },
        State.InLevel("the player has a second weapon", Battle.TakeSecondWeapon),
        State.InLevel("the player has won the stage", Battle.Clear, after: 4) with { Saved = Battle.LastStage },
    ];
}

sealed class PauseSheet : Sheet<Pause>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("in a fight", Show, after: 2) with { Saved = Battle.Ultimate(AgentId.WINTER) },
        State.InLevel("on a floor of the tower", Show, after: 2)
        with { Saved = Climber.InLift(2, new() { type = BoostType.RELOAD_COOLDOWN, rarity = 1 }, new() { type = BoostType.EXTRA_LIFE, rarity = 2 }) },
        State.InLevel("after the last fight", async () =>
        {
            // Clear returns before the enemies are dead, so the next line waits for the exit to
            // open. The cash is dropped after that, and the pause comes last.
            Battle.Clear();
            await Wait.Until(Battle.Stage.IsFinishOpen);
            ObjectPool.Show(DropTemplates.Of(LootType.CASH)!, new(12, 1, 12), Quaternion.Identity).Get<LootDrop>()!
                .Spawn(new() { type = LootType.CASH, amount = 200 });
            Show();
        }, after: 5) with { Saved = Battle.LastStage },
    ];

    /// <summary>
    /// Goes through the pause button of the gameplay panel, so that panel has to exist already.
    /// </summary>
    static void Show() => Director.GetPanel<Gameplay>()!.OnPauseButton();
}

sealed class RevivePanelSheet : Sheet<RevivePanel>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("the agent has fallen", static () => Fall(vip: false), after: 4.5f) with { Saved = Battle.SecondStage, Shapes = Shape.All },
        State.InLevel("a VIP has fallen", static () => Fall(vip: true), after: 4.5f) with { Saved = Battle.SecondStage },
    ];

    /// <summary>
    /// VIP status is activated before the fall, so that it is already in place when the revive
    /// panel opens.
    /// </summary>
    static async void Fall(bool vip)
    {
        await Wait.Seconds(0.5f);
        if (vip) Vip.Activate(VipPurchaseType.WEEK);
        Battle.Fall();
    }
}

sealed class HeaderLevelSheet : Sheet<HeaderLevel>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("in the last stage") with { Saved = Battle.LastStage },
        State.InLevel("a call begins") with { Saved = Helping.InStage(0) },
        State.InLevel("in the world with the longest name", static () =>
        {
            // Overwrites the labels of the header and leaves the level itself as it is. The
            // longest name is found among the names of all world types, so it follows the current
            // language.
            var header = Director.GetHeader<HeaderLevel>()!;
            header.worldLabel.Text = Enum.GetValues<WorldType>().Select(WorldController.GetWorldName).MaxBy(static name => name.Length)!;
            header.labelLevel.Text = LocalizedUIText.GetString("area_n", "8-6");
        }),
    ];
}

sealed class HeaderMinibossSheet : Sheet<HeaderMiniboss>
{
    /// <summary>
    /// These records reach the game through the debug settings, so a fight with a miniboss starts
    /// without playing up to it.
    /// </summary>
    static readonly IReadOnlyDictionary<string, string> aDirector = new Dictionary<string, string>
    {
        [DebugUI.KEY] = """{"alwaysSpawnMiniBosses":true,"miniboss":1134,"affixes":[12,18,13],"enemyLevel":60,"minibossAnimSkip":true}""",
    };

    /// <summary>
    /// With two dollar signs, single braces are plain JSON and double braces insert a value. The
    /// enum casts write numbers, which keep following the enums if their values change.
    /// </summary>
    static readonly IReadOnlyDictionary<string, string> aTallDirector = new Dictionary<string, string>
    {
        [DebugUI.KEY] = $$"""
            {"alwaysSpawnMiniBosses":true,"miniboss":{{(int)EnemyType.ShotgunMiniBoss}},"affixes":[{{(int)AffixType.Teleporter}}],"enemyLevel":60}
            """,
    };

    /// <summary>A fight against a director (a miniboss) with a barrier, on the colourful carpet of the casino.</summary>
    static readonly IReadOnlyDictionary<string, string> aShieldedDirector = new Dictionary<string, string>
    {
        [DebugUI.KEY] = $$"""
            {"alwaysSpawnMiniBosses":true,"miniboss":1134,"affixes":[{{(int)AffixType.Barrier}},{{(int)AffixType.DecayAura}}],"enemyLevel":1,
             "minibossAnimSkip":true,"playerInvulnerable":true,"overrideVisual":true,"worldIndex":{{(int)WorldType.CASINO}}}
            """,
    };

    /// <summary>
    /// This property is evaluated when it is read, after the static fields are set, so it can use
    /// `anotherDirector`, which is declared below it.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("a jumpy director with a tall hat is introduced", after: 2.6f) with { Saved = aTallDirector },
        State.InLevel("with the longest name and three traits", after: 6) with { Shapes = Shape.All, Saved = aDirector },
        State.InLevel("the crown above the director's head hides the agent", StandBehind, after: 3.9f) with { Saved = aDirector },
        State.InLevel("the director has a barrier, and hurts an agent nearby", StandBeside, after: 11.3f) with { Saved = aShieldedDirector },
        State.InLevel("the director and the other enemies die", Fall, after: 12) with { Saved = anotherDirector },
    ];

    static readonly IReadOnlyDictionary<string, string> anotherDirector = new Dictionary<string, string>
    {
        [DebugUI.KEY] = """{"alwaysSpawnMiniBosses":true,"miniboss":1134,"affixes":[12],"enemyLevel":20,"playerInvulnerable":true}""",
    };

    /// <summary>
    /// The waits add up to 6 + 3.9 + 0.5 = 10.4 seconds. The state waits 12, which leaves about 1.6
    /// for the deaths. Keep the two in step when changing either.
    /// </summary>
    static async void Fall()
    {
        await Wait.RealSeconds(6);
        Battle.Stage.GetMiniboss()!.Breakpoint();
        await Wait.RealSeconds(3.9f);
        // The miniboss is looked up again after the wait instead of being kept from before it.
        var (director, player) = (Battle.Stage.GetMiniboss()!.Get<Enemy>()!, SceneReferences.Player!);
        // Places the director near the agent, 2 to the side and 5 along z, shortly before it dies,
        // so that both are close together.
        director.Teleport(player.Object.Position + new Vector3(-2, 0, 5), continuous: false);
        await Wait.RealSeconds(0.5f);
        director.LostAllHealth();
    }

    /// <summary>
    /// Moves the director 0.8 before the state's 11.3 is over. The offset (-1.6, 3.4) puts it about
    /// 3.8 from the agent, near enough for the effect that the state is named after.
    /// </summary>
    static async void StandBeside()
    {
        await Wait.Seconds(10.5f);
        var (director, player) = (Battle.Stage.GetMiniboss()!.Get<Enemy>()!, SceneReferences.Player!);
        director.Teleport(player.Object.Position + new Vector3(-1.6f, 0, 3.4f), continuous: false);
    }

    /// <summary>
    /// The order of the two teleports matters: the agent's place is worked out from the director's
    /// position after its move. The agent ends up 2.4 further along z than the director.
    /// </summary>
    static async void StandBehind()
    {
        await Wait.Seconds(3.5f);
        var director = Battle.Stage.GetMiniboss()!.Get<Enemy>()!;
        director.Teleport(director.Object.Position + new Vector3(2.5f, 0, -4.5f), continuous: false);
        SceneReferences.Player!.Teleport(director.Object.Position + new Vector3(0, 0, 2.4f), continuous: false);
    }
}

sealed class HeaderCurrencySheet : Sheet<HeaderCurrency>
{
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("money comes in", static () =>
        {
            // Adds to the gains directly, without any loot being picked up. The short wait of 0.3
            // catches the counters while the money is coming in.
            var counters = Director.GetHeader<HeaderCurrency>()!;
            counters.cashGained.Add(1064);
            counters.gemsGained.Add(19);
        }, after: 0.3f) with { Saved = Battle.Savings, Shapes = Shape.All },
    ];
}

sealed class GameWinSheet : Sheet<GameWin>
{
    /// <summary>
    /// Where Battle.Win is passed by name, the parameterless overload is chosen, because the state
    /// takes an action without arguments. It means that no loot was left behind.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("shows the loot", Battle.Win, after: 9.2f) with { Saved = Battle.LastStage, Shapes = Shape.All },
        State.InLevel("something was left behind", () => Battle.Win(leftBehind: true), after: 12) with { Saved = Battle.LastStage },
        State.InLevel("no room for the chest", Battle.Win, after: 12) with { Saved = Battle.LastStageWithoutRoom },
        State.InLevel("the last world is won", Battle.WinAsUsual, after: 12.4f) with { Saved = Campaign.LastBoss, Shapes = Shape.All },
        State.InLevel("the last episode is won", Battle.WinAsUsual, after: 12.4f) with { Saved = Campaign.LastLevel },
        State.InLevel("a call, before the wheel", static () => Helping.Win(), after: 9) with { Saved = Helping.InStage(2), Shapes = Shape.All },
        State.InLevel("a call, the wheel turns", static () => Helping.Win(static won => won.OnSpinButton()), after: 9)
        with { Saved = Helping.InStage(2) },
        State.InLevel("a call, the wheel can turn again", static () => Helping.Win(static won => won.OnSpinButton()), after: 19)
        with { Saved = Helping.InStage(2), Shapes = Shape.All },
    ];
}

sealed class GameLoseSheet : Sheet<GameLose>
{
    /// <summary>
    /// Each state ends the level in its own way: by a fall with recorded loot, by a fall without
    /// any, or by leaving. The times differ because each way takes a different while to reach its
    /// screen.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InLevel("something was left behind", () => Battle.Lose(leftBehind: true), after: 9) with { Shapes = Shape.All },
        State.InLevel("no ad is ready", static () =>
        {
            ((HouseAds)Ads.Provider).course = HouseAds.Course.NoneToBeHad;
            // The ad provider is told to have no ads before the defeat begins, so the setting is
            // in place when the screen asks for one.
            Battle.Lose(leftBehind: true);
        }, after: 9),
        State.InLevel("the player takes the loot that was left behind", Battle.LoseAndTake, after: 10) with { Shapes = [Shape.Wide] },
        State.InLevel("a weapon can be upgraded", Battle.Lose, after: 9) with { Saved = Battle.Savings },
        State.InLevel("without loot", static () => SceneReferences.Player!.LostAllHealth(), after: 6),
        State.InLevel("the player has left the level", Battle.Leave, after: 3),
        State.InLevel("a call", Battle.Lose, after: 18) with { Saved = Helping.InStage(1) },
        State.InLevel("the tower", () => Battle.LoseAs(GameLoseInternalExpeditions.Template), after: 7),
    ];
}

/// <summary>Prepares a level for pictures, for example of a victory or a defeat.</summary>
static class Battle
{
    /// <summary>
    /// SecondStage and LastStageWithoutRoom copy this dictionary. Static fields are set in the
    /// order of the text, so it has to stay above both. Stage indexes start at 0, so 2 is the third
    /// stage.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, string> LastStage = new Dictionary<string, string>
    {
        [GameController.DATA_KEY] = """{"inProgress":true,"playerWasAlive":true}""",
        [LevelController.DATA_KEY] = """{"stageIndex":2}""",
    };

    /// <summary>
    /// The copy keeps the record of the game in progress, and the indexer replaces the stage: index
    /// 2 becomes 1.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, string> SecondStage = new Dictionary<string, string>(LastStage)
    {
        [LevelController.DATA_KEY] = """{"stageIndex":1}""",
    };

    /// <summary>
    /// The agent is written to both the inventory and the loadouts, so that the same agent is owned
    /// and equipped. The debug settings force the ultimate to be available.
    /// </summary>
    public static IReadOnlyDictionary<string, string> Ultimate(AgentId agent) => new Dictionary<string, string>
    {
        [DebugUI.KEY] = """{"forceHaveUltimate":true,"autoWeaponSwitch":true,"joystickVisible":true,"moveSpeed":7,"reloadHold":true}""",
        [Inventory.KEY] = $$"""{"agents":[{"agentId":{{(int)agent}}}]}""",
        [Equipment.KEY] = $$"""{"loadouts":[{"agentId":{{(int)agent}}}]}""",
    };

    /// <summary>
    /// Needs a player who has an ultimate; states get one through the records of Ultimate.
    /// </summary>
    public static void Charge() => SceneReferences.Player!.ultimate!.SetCharge(1);

    /// <summary>A save in the last stage of a level, without room for another chest.</summary>
    public static readonly IReadOnlyDictionary<string, string> LastStageWithoutRoom = new Dictionary<string, string>(LastStage)
    {
        [ChestController.KEY] = """
            {"ownedChests":[{"quality":1001,"seen":true,"timeStarted":-1,"timeTotal":7200},
              {"quality":1001,"seen":true,"timeStarted":-1,"timeTotal":7200},{"quality":1001,"seen":true,"timeStarted":-1,"timeTotal":7200}]}
            """,
    };

    /// <summary>A save with enough cash and scrap to upgrade a weapon.</summary>
    public static readonly IReadOnlyDictionary<string, string> Savings = new Dictionary<string, string>
    {
        ["CURRENCIES_STORAGE"] = """{"cash":13580,"gems":368,"pistolParts":90,"assaultrifleParts":90,"submachinegunParts":90}""",
    };

    /// <summary>
    /// The weapon joins the inventory before it is equipped in slot 1. The first step raises no
    /// event and the second does, so listeners hear of the change once both are done.
    /// </summary>
    public static void TakeSecondWeapon()
    {
        var items = ItemController.Instance!;
        var weapon = LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.UZI, itemLevel: 1);
        items.inventory.AddItemWeapon(weapon, raise: false, save: false);
        items.equipment.EquipWeapon(weapon, 1, raise: true);
    }

    /// <summary>
    /// Time that the fight runs before Hurt, Clear and Lose step in. The `after` values of their
    /// states include it: Hurt acts at 1.5 and its state waits 2.
    /// </summary>
    const float FightSeconds = 1.5f;

    /// <summary>
    /// Looked up again at each use, so it follows the level controller to its current stage. It
    /// needs a loaded level.
    /// </summary>
    public static Stage Stage => SceneReferences.LevelController!.currentStage!;

    /// <summary>
    /// The hit is worth 80 percent of full health, so an unhurt player with 100 would be dealt 80.
    /// Ammo is set to 1 before the reload starts, so that the magazine isn't full.
    /// </summary>
    public static async void Hurt()
    {
        await Wait.Seconds(FightSeconds);
        var player = SceneReferences.Player!;
        player.Hit(new() { damage = player.maxHealth * 0.8f });
        player.attackModule!.weaponInfo!.ammo = 1;
        player.StartReloadingCurrentWeapon();
    }

    /// <summary>
    /// Hits for full health until the player is no longer alive, since one hit need not be enough.
    /// The stage needs at least one enemy, because the first one is named as the owner of each hit.
    /// </summary>
    public static void Fall()
    {
        var player = SceneReferences.Player!;
        while (player.alive) player.Hit(new() { damage = player.maxHealth, owner = Stage.enemies[0] });
    }

    /// <summary>
    /// Returns to the caller at its first wait, while the enemies still live. Code that needs a
    /// cleared stage has to wait for the exit, as WinAsUsual does.
    /// </summary>
    public static async void Clear()
    {
        await Wait.Seconds(FightSeconds);
        Stage.KillAllEnemies();
    }

    public static void Win() => Win(leftBehind: false);

    /// <summary>
    /// The comment is handled first, by a task that waits in the background for the end screen. The
    /// loot is recorded before the player reaches the exit, so that the screen finds it.
    /// </summary>
    public static void Win(bool leftBehind)
    {
        ShowLongestComment("victory", static (GameWinInternalRegular screen, string said) => screen.comment.Text = said);
        RecordLoot(leftBehind);
        WinAsUsual();
    }

    /// <summary>
    /// Wins by walking out: clears the stage, waits for the exit, puts the player 1.5 in front of
    /// it and lets the input steer the last steps. The short walk keeps the time until the screen
    /// nearly independent of where the player stood.
    /// </summary>
    public static async void WinAsUsual()
    {
        Clear();
        await Wait.Until(Stage.IsFinishOpen);
        var exit = Stage.GetFinish()!.Object;
        SceneReferences.Player!.Object.Position = exit.Position - exit.Forward * 1.5f;
        SceneReferences.Input!.NavigateToPosition(Stage.GetFinish()!.GetPlayerPosition().Position);
    }

    public static void Lose() => Lose(leftBehind: false);

    /// <summary>
    /// Presses the claim button 9.4 seconds after the defeat was started, 0.6 before the state's 10
    /// are over. The cast demands the regular defeat screen, and the loot left behind gives the
    /// button something to claim.
    /// </summary>
    public static async void LoseAndTake()
    {
        Lose(leftBehind: true);
        await Wait.RealSeconds(9.4f);
        ((GameLoseInternalRegular)SceneReferences.UIDirector!.GetPanel<GameLose>()!.activeInternal!).loot.OnClaimButtonVip();
    }

    /// <summary>
    /// No fight time is waited for here, which is why its state needs just 3 where a defeat by
    /// falling needs 9.
    /// </summary>
    public static void Leave()
    {
        RecordLoot(leftBehind: false);
        SceneReferences.GameController!.AbandonWorld();
    }

    /// <summary>
    /// Swaps the inner screen while the panel is still unused. The old one is destroyed at once,
    /// and the defeat starts last, so that it fills the new screen.
    /// </summary>
    public static void LoseAs(Template screen)
    {
        var panel = SceneReferences.UIDirector!.GetPanel<GameLose>()!;
        panel.activeInternal!.Object.DestroyNow();
        panel.Use(screen);
        Lose();
    }

    /// <summary>
    /// Starts the background wait for the comment and records the loot before the player falls, as
    /// both must be ready when the end screen appears.
    /// </summary>
    public static async void Lose(bool leftBehind)
    {
        ShowLongestComment("defeat", static (EndScreen screen, string said) => screen.SayKindly(said));
        RecordLoot(leftBehind);
        await Wait.Seconds(FightSeconds);
        Fall();
    }

    /// <summary>
    /// Replaces the currencies but adds the weapons to the lists, so a second call in one level
    /// would double the weapons. The unpicked loot is written just when `leftBehind` is true.
    /// </summary>
    static void RecordLoot(bool leftBehind)
    {
        var drops = SceneReferences.DropController!;
        drops.Picked.currencyData = new() { cash = 1240, gems = 3 };
        drops.Picked.currencyData.Add(WeaponCategory.SHOTGUN, 12);
        drops.Picked.GetItems().Add(LootGenerator.CreateItemWeapon(Rarity.RARE, WeaponId.UZI, 13));
        drops.Picked.GetItems().Add(LootGenerator.CreateItemWeapon(Rarity.UNCOMMON, WeaponId.AKM, 8));
        if (!leftBehind) return;
        drops.Unpicked.currencyData = new() { cash = 480, wrenches = 1 };
        drops.Unpicked.GetItems().Add(LootGenerator.CreateItemWeapon(Rarity.EXCEPTIONAL, WeaponId.AUG, 12));
    }

    /// <summary>
    /// Waits until an end panel is visible and then hands its inner screen to `say`, if that screen
    /// is a T. With any other inner screen it does nothing. The caller's lambda states its
    /// parameter types, and T is inferred from them.
    /// </summary>
    static async void ShowLongestComment<T>(string ending, Action<T, string> say) where T : EndScreen
    {
        await Wait.Until(static () => SceneReferences.UIDirector!.panels.Exists(static panel => panel is EndPanel { IsVisible: true }));
        // Tries the texts numbered 1 to 10, such as victory_1 to victory_10, and keeps the
        // longest, which puts the layout to its hardest test.
        var screen = SceneReferences.UIDirector!.panels.OfType<EndPanel>().First(static panel => panel.IsVisible).activeInternal;
        if (screen is T shown)
            say(shown, Enumerable.Range(1, 10).Select(number => LocalizedUIText.GetString($"{ending}_{number}")).MaxBy(said => said.Length)!);
    }
}
