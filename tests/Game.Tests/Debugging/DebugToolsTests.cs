/*
 * Checks in which builds the debug tools appear, whether the controls of the debug panels work,
 * and whether a fight obeys the stored debug settings. The static switch
 * DisableIfReleaseBuild.IsDebug has to be set before a scene starts or a panel opens, because it
 * is shared by all tests. Open sets it, opens a panel and runs a frame, after which Find can look
 * for a control by the text of its label. Fights get their settings from a DebugUI.Data record
 * that is saved before the level is entered.
 */
namespace Game.Tests;

public sealed class DebugToolsTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Entering the scene and running one frame gives the components of the object the chance to
    /// start.
    /// </summary>
    void Add(SceneObject thing)
    {
        var scene = new Scene("Tools");
        scene.Add(thing);
        game.Scenes.Enter(scene);
        game.Frame();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyAReleaseBuildHidesDebugToolsAtStart(bool isDebug)
    {
        DisableIfReleaseBuild.IsDebug = isDebug;
        var tool = new SceneObject("Tool");
        tool.Add<DisableIfReleaseBuild>();
        Add(tool);
        Assert.Equal(isDebug, tool.Active);
        // The tool is hidden at the start only. If it is switched on later, further frames must
        // leave it on, even in a release build.
        tool.Active = true;
        game.Frame();
        Assert.True(tool.Active);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AKeyOpensTheDebugMenuInADebugBuildOnly(bool isDebug)
    {
        DisableIfReleaseBuild.IsDebug = isDebug;
        game.EnterMenu();
        game.Press(Key.F2);
        // Opening the menu directly must have no effect in a release build either, so the key is
        // not the only thing that is blocked.
        SceneReferences.DebugMenuUI!.Open();
        Assert.Equal((isDebug, isDebug), (SceneReferences.DebugMenuUI.IsInitialized, GameUtils.IsPaused));
        game.Press(Key.F2);
        Assert.False(GameUtils.IsPaused);
    }

    [Fact]
    public void SettingsAreKeptWhenTheDebugPanelCloses()
    {
        game.EnterLevel();
        var panel = Open(SceneReferences.DebugUI);
        // These are the values before anything was changed. 9 differs from the initial speed 7, so
        // finding it below proves that it was saved.
        Assert.Equal((7, true, true, true), (panel.data.moveSpeed, panel.data.joystickVisible, panel.data.autoWeaponSwitch, panel.data.reloadHold));
        Find<Slider>("Move Speed").Value = 9;
        panel.Close();
        // Reads the settings from the storage again, so that the assertion does not just see the
        // value still held by the panel.
        panel.LoadPrefs();
        Assert.Equal(9, panel.data.moveSpeed);
    }

    /// <summary>Uses each setting once; some of them restart the scene.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EverySettingWorks(bool isFight)
    {
        var errors = new List<string>();
        // Errors inside the game can end up in the log without reaching the test, so they are
        // collected here.
        game.Log.Written += entry =>
        {
            if (entry.Level == LogLevel.Error) errors.Add($"{entry.Text} {entry.Error}");
        };
        if (isFight) game.EnterLevel();
        else game.EnterMenu();
        // The controls are looked up again in each round, because a setting may restart the scene
        // and destroy the panel. Only the index stays valid.
        for (var i = 0; i < Levers().Count; i++)
        {
            var lever = Levers()[i];
            // The name comes from the row of the grid that contains the control. It is read before
            // the control is used, since the row may be gone afterwards.
            var name = lever.GetInParents<GridLayout>()!.Object.Children.First(row => row.AllInChildren<Selectable>().Contains(lever))
                .GetInChildren<Label>()!.Text;
            switch (lever)
            {
                case Button button: button.Click(); break;
                case Toggle toggle: toggle.IsOn = !toggle.IsOn; break;
                // The slider goes to its end, where a value out of range would show first.
                case Slider slider: slider.Value = slider.Max; break;
            }
            game.Run(0.1f);
            Assert.True(errors.Count == 0, $"{name}: {string.Join('\n', errors)}");
            // A scene that is being loaded must be ready before the next control is looked up.
            Assert.True(game.Until(() => !SceneLoader.IsShown, within: 20), name);
        }

        // Includes inactive grids, so controls on hidden pages are tested as well.
        List<Selectable> Levers() => Open<DebugPanel>(isFight ? SceneReferences.DebugUI : SceneReferences.DebugMenuUI).Object
            .AllInChildren<GridLayout>(inactiveToo: true).SelectMany(static grid => grid.Object.AllInChildren<Selectable>()).ToList();
    }

    static Stage Stage => SceneReferences.LevelController!.currentStage!;

    /// <summary>
    /// Pairs the settings of a fight with a condition that must hold in it. The conditions are
    /// functions because the stage exists only later. Some rows combine settings: with all kinds of
    /// boxes forced, agent cards win, and an index of three more than the number of stages wraps
    /// round to the stage at index 3. Elites may appear only on spots that allow them.
    /// </summary>
    static readonly Dictionary<string, (DebugUI.Data Settings, Func<bool> Holds)> settings = new()
    {
        ["the level of the enemies"] = (new() { enemyLevel = 33 }, static () => Stage.enemies.TrueForAll(static enemy => enemy.level >= 33)),
        ["the seed"] = (new() { stageSeed = 5 }, static () => Stage.GetStageSeed() == 5),
        ["enemies on every spot, of any kind"] = (new() { enemyCountOverride = true, allowAllEnemies = true },
            static () => Array.TrueForAll(Stage.enemySpots, static spot => spot.HasSpawned() || spot.densityLevel > 1)),
        ["elites"] = (new() { alwaysSpawnElites = true },
            static () => Array.TrueForAll(Stage.enemySpots, static spot => !spot.HasSpawned() || spot.isElite == spot.canBeElite)),
        ["the kind of miniboss"] = (new() { alwaysSpawnMiniBosses = true, miniboss = EnemyType.SumoMiniBoss, affixes = [AffixType.Fast],
            minibossBreakpoints = 2 },
            static () => Stage.GetMiniboss()?.GetBreakpoints() == 2 && Stage.enemies.Exists(static enemy => enemy.type == EnemyType.SumoMiniBoss)),
        ["boxes, and what is in them"] = (new() { forceLootboxes = true, forceGemLootboxes = true, forceAgentLootboxes = true,
            forceScrapLootboxes = true },
            static () => Stage.lootboxes is { Count: > 0 } boxes && boxes.TrueForAll(static box => box.kind == LootboxKind.AGENT_CARDS)),
        ["the stage"] = (new() { useMainListIndex = true, mainListIndex = StageLibrary.Ids.Count + 3 },
            static () => Stage.GetID() == StageLibrary.Ids[3]),
        ["the place"] = (new() { overrideVisual = true, worldIndex = 2 },
            static () => VisualController.GetCurrentVisual() == VisualController.GetDebugVisual(2)),
        ["an ultimate"] = (new() { forceHaveUltimate = true }, static () => SceneReferences.Player!.ultimate != null),
        ["the joystick"] = (new() { joystickForceMax = true, joystickVisible = false },
            static () => SceneReferences.Joystick is { forceMax: true, visible: false }),
        ["the pace"] = (new() { moveSpeed = 12 }, static () => SceneReferences.Player!.movementController.MaxStableMoveSpeed == 12),
        ["invulnerable fighters"] = (new() { playerInvulnerable = true, enemiesInvulnerable = true },
            static () => SceneReferences.Player!.IsDebugInvulnerable()
            && Stage.enemies.TrueForAll(static enemy => enemy.IsDebugInvulnerable())),
        ["friendly fire"] = (new() { friendlyFire = true }, static () => Stage.enemies[0].CanHit(Stage.enemies[^1])),
    };

    /// <summary>
    /// Hands only the names to xUnit. The test uses the name to find the settings and the
    /// condition, which are no simple values.
    /// </summary>
    public static TheoryData<string> Settings => [.. settings.Keys];

    [Theory]
    [MemberData(nameof(Settings))]
    public void AFightFollowsItsDebugSettings(string about)
    {
        DisableIfReleaseBuild.IsDebug = true;
        // Saved before the level is entered, because the stage and its enemies are created from
        // these settings.
        GameStorage.Save(settings[about].Settings);
        game.EnterLevel();
        game.Run(0.5f);
        Assert.True(settings[about].Holds());
    }

    [Fact]
    public void TheClearButtonKeepsSomeCurrencies()
    {
        game.EnterMenu();
        Open(SceneReferences.DebugMenuUI);
        // These 5 do not come from a button of the panel. They are what the clear button must
        // leave of the scrap.
        CurrencyWallet.Add(WeaponCategory.LIGHT_MACHINE_GUN, 5, raiseEvent: false);
        foreach (var lever in (string[])["Add 10 All Weapon Parts", "Add 150 All Agent Cards", "Get 5 All Agent Shards", "Add 10 Raid Tickets",
            "Add 100 Tools",
            "Add 100 Weapon Chest Tokens", "Add 50 Gear Fragments", "Add 100 All Weapon Scraps"]) Find<Button>(lever).Click();
        var rich = CurrencyWallet.GetData();
        // Checks first that the buttons have filled the wallet, since the zeros after clearing
        // would otherwise prove nothing.
        Assert.Equal((10, 100, 100, 50, 605, 750),
            (rich.raidTickets, rich.wrenches, rich.weaponChestTokens, rich.gearFragments, rich.GetTotalScrap(), rich.GetTotalAgentTags()));
        Find<Button>("Clear Currencies").Click();
        // The expected total is calculated from a record that holds only what may remain, so it
        // needs no number of its own.
        Assert.Equal(new CurrencyData { raidTickets = 10, weaponChestTokens = 100, lmgParts = 5 }.GetTotalScrap(), CurrencyWallet.GetTotalScrap());
        // Tickets and chest tokens keep their amounts, while wrenches, agent tags, agent shards
        // and weapon parts fall to zero.
        Assert.Equal((10, 100, 0, 0, 0, 0), (CurrencyWallet.GetRaidTickets(), CurrencyWallet.GetWeaponChestTokens(), CurrencyWallet.GetWrenches(),
            CurrencyWallet.GetTotalAgentTags(), CurrencyWallet.GetTotalAgentShards(), CurrencyWallet.GetData().GetTotalWeaponParts()));
    }

    /// <summary>
    /// Accepts null only so that callers can pass a scene reference as it is. A missing panel fails
    /// here with an exception. The frame lets the panel build its controls before they are
    /// searched.
    /// </summary>
    static T Open<T>(T? panel) where T : DebugPanel
    {
        DisableIfReleaseBuild.IsDebug = true;
        panel!.Open();
        GameProcess.Current.Frame();
        return panel;
    }

    /// <summary>
    /// Looks through the rows of all grids in the active scene for a label with exactly this text,
    /// and takes the first match. First throws if there is none, so a renamed label makes the test
    /// fail.
    /// </summary>
    static T Find<T>(string label) where T : Selectable => Scenes.Active.FindAll<GridLayout>().SelectMany(static grid => grid.Object.Children)
        .First(row => row.AllInChildren<Label>().Exists(word => word.Text == label)).GetInChildren<T>()!;
}
