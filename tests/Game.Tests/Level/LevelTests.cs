/*
 * Tests a run from its start to its end: fighting, the gate and the arrows that lead to it, the
 * change of stages, pauses, victory, defeat and a restart from the save. StartLevel and StartStage
 * start a game and enter a level, PassStage leads past the current stage, and EnemiesOf describes
 * the enemies so that two moments can be compared. The tests move time on with Frame, Run or Until
 * and read the result from static scene references. These belong to the running game, so a test
 * must end one game before it starts the next.
 */
namespace Game.Tests;

public class LevelTests
{
    [Fact]
    public void AfterACrashTheRunContinuesInTheSameStage()
    {
        var saves = Directory.CreateTempSubdirectory("level").FullName;
        try
        {
            LevelController.Data killed;
            string[] enemies;
            using (var game = Quellmark.Start(saves, seed: 1))
            {
                NewGamePreparation.PrepareNewGame(PlayType.STORY);
                game.EnterLevel();
                // The first level has three stages, so the run now stands in the last one, with
                // stage index 2.
                for (var stage = 0; stage < 2; stage++) PassStage(game);
                (killed, enemies) = (Level.data, EnemiesOf(Level.currentStage!));
                game.Frame();
                game.Kill();
            }
            // This process gets another seed than the first one, so the same stage and enemies can
            // come only from the saved data.
            using var again = Quellmark.Start(saves, seed: 2);
            again.EnterLevel();
            Assert.Equal((2, killed.currentStageId, killed.stageSeed), (Level.data.stageIndex, Level.data.currentStageId, Level.data.stageSeed));
            Assert.Equal(enemies, EnemiesOf(Level.currentStage!));
        }
        finally
        {
            Directory.Delete(saves, recursive: true);
        }
    }

    [Fact]
    public void AFrameOfAStageAllocatesNothing()
    {
        using var game = new PlayerGame();
        game.Face(new(0, 0, 6), new(0, 0, -25));       // an arrow points at the second enemy
        game.Run(2);
        // A single frame may allocate for a rare reason, so the least of up to 300 frames counts,
        // and the loop stops at the first frame without an allocation. The counter covers just the
        // current thread.
        var least = long.MaxValue;
        for (var frame = 0; frame < 300 && least > 0; frame++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            game.Run(0.01f);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
    }

    [Fact]
    public void GoingThroughTheOpenGatePassesTheStage()
    {
        using var game = StartLevel();
        game.Frame();
        var stage = Level.currentStage!;
        var beyond = stage.GetFinish()!.GetPlayerPosition().Position;

        // While enemies live, the gate is closed, so five seconds of walking towards a place
        // behind it must not complete the stage.
        SceneReferences.Input!.NavigateToPosition(beyond);
        game.Run(5);
        Assert.Equal((StageState.STARTED, 0), (stage.state, Level.data.stageIndex));

        stage.KillAllAliveEnemies();
        var weapon = SceneReferences.Player!.GetSelectedWeaponInfo()!;
        // One round is left, so that the full clip after the change of stages proves a reload.
        weapon.ammo = 1;
        SceneReferences.Input!.NavigateToPosition(beyond);
        Assert.True(game.Until(() => stage.state == StageState.COMPLETED, within: 5));
        // The save already points at the next stage when the gate has been passed, so a kill
        // during the change would not lead back to the old stage.
        Assert.Equal((1, 0), (LevelController.LoadDataCopy().stageIndex, LevelController.LoadDataCopy().currentStageId));
        Assert.True(game.Until(() => Level.currentStage != stage && Level.currentStage?.state == StageState.STARTED, within: 5));
        Assert.True(game.Until(() => SceneReferences.Input!.allowPassInput, within: 3));
        Assert.Equal(weapon.weapon!.GetClipSize(), weapon.ammo);

        // The camera, the health bars and the ammunition must suit the new stage.
        game.Run(1);
        var (player, next) = (SceneReferences.Player!, Level.currentStage!);
        Assert.InRange(Vector3.Distance(player.Object.Position, Camera.Main!.Object.Position), 5, 25);
        // There is one bar for each enemy and one for the player. Bars of actors that are no
        // longer alive don't count.
        Assert.Equal(next.enemies.Count + 1, Scenes.Active.FindAll<HealthbarBase>().Count(bar => bar.Get<Actor>()!.alive));
        Assert.Equal(player.GetSelectedWeaponInfo()!.ammo.ToString(), Scenes.Active.FindFirst<WeaponSelectionItem>()!.Object.AllInChildren<Label>()
            .Last().Text);
    }

    /// <summary>Near the open gate the agent walks by itself, so it must find its own way round trees, also on a slow computer.</summary>
    [Theory]
    [InlineData(GameProcess.UsualFrame)]
    [InlineData(0.1f)]
    public void TheAgentWalksRoundATreeToTheOpenGate(float frame)
    {
        using var game = StartStage(539, level: 37);
        var stage = Level.currentStage!;
        stage.KillAllAliveEnemies();
        // The boxes would be further obstacles beside the tree. The loop runs over a copy, because
        // destroying a box can change the list.
        foreach (var box in stage.lootboxes.ToArray()) box.Object.DestroyNow();
        stage.lootboxes.Clear();
        game.Run(1);
        // A tree stands between this place and the gate.
        SceneReferences.Player!.Teleport(stage.GetFinish()!.Object.Position + new Vector3(-1.6f, 0, -0.85f), continuous: false);
        // The test sets the length of each frame itself. At 0.1 s, the agent has about 50 frames
        // to reach the gate, so each step is long and could carry it into the tree.
        for (var time = 0f; time < 5 && stage.state != StageState.COMPLETED; time += frame) game.Frame(frame);
        Assert.Equal(StageState.COMPLETED, stage.state);
    }

    [Theory]
    [InlineData(617, 2.5f, 16.5f)]      // a way with more room is three times as long
    [InlineData(618, 9.5f, 4.5f)]       // no way has more room
    public void TheArrowsOnTheGroundLeadTheShortWayToTheOpenGate(int id, float x, float z)
    {
        using var game = StartStage(id);
        var stage = Level.currentStage!;
        SceneReferences.Player!.Teleport(new(x, 0, z), continuous: false);
        stage.KillAllAliveEnemies();
        Assert.True(game.Until(stage.IsFinishOpen));
        game.Run(0.1f);
        var arrows = stage.GetFinish()!.arrows.Object.Children.Where(static arrow => arrow.Active);
        // The upper limit rules out the long detour, and the next check makes sure that the trail
        // really reaches the gate.
        Assert.InRange(arrows.Count(), 3, 15);
        Assert.Contains(arrows, arrow => Vector3.Distance(arrow.Position, stage.GetFinish()!.Object.Position) < 2);
    }

    [Fact]
    public void TheArrowsOnTheGroundFollowAnAgentThatTakesAnotherWay()
    {
        using var game = StartStage(396);
        var stage = Level.currentStage!;
        stage.KillAllAliveEnemies();
        Assert.True(game.Until(stage.IsFinishOpen));
        // The second place follows without a new start, so the arrows must leave the way that they
        // showed from the first place.
        foreach (var place in (Vector3[])[new(9.5f, 0, 29), new(2, 0, 20)])
        {
            SceneReferences.Player!.Teleport(place, continuous: false);
            game.Run(1);
            Assert.Contains(stage.GetFinish()!.arrows.Object.Children, arrow => arrow.Active && Vector3.Distance(arrow.Position, place) < 4.5f);
        }
    }

    [Fact]
    public void TheArrowsStayInFrontOfTheGateIfNoWayLeadsThere()
    {
        using var game = StartLevel();
        game.Run(1);
        var (stage, finish) = (Level.currentStage!, Level.currentStage!.GetFinish()!);
        var gate = finish.Object.Position;
        // This takes an area of 100 by 1 out of the navigation, halfway between the gate and the
        // player. It is so wide that no way leads round it.
        finish.navigation.Cut(this, new((gate.ToXZ() + SceneReferences.Player!.Object.Position.ToXZ()) / 2, new(100, 1)));
        stage.KillAllAliveEnemies();
        Assert.True(game.Until(stage.IsFinishOpen));
        game.Run(1);
        Assert.All(finish.arrows.Object.Children.Where(static arrow => arrow.Active),
            arrow => Assert.InRange(Vector3.Distance(arrow.Position, gate), 0, 4));
    }

    [Fact]
    public void AnAgentThatRunsAgainstTheWallBesideTheOpenGateIsLedToTheGate()
    {
        using var game = StartLevel();
        game.Run(1);
        var stage = Level.currentStage!;
        stage.KillAllAliveEnemies();
        foreach (var box in stage.lootboxes.ToArray()) box.Object.DestroyNow();
        stage.lootboxes.Clear();
        Assert.True(game.Until(stage.IsFinishOpen));
        SceneReferences.Player!.Teleport(stage.GetFinish()!.Object.Position + new Vector3(2.6f, 0, -0.85f), continuous: false);
        // The key is pressed but not released, so the agent keeps running against the wall until
        // it is led to the gate.
        Input.Post(new KeyEvent(Key.W, IsDown: true));
        Assert.True(game.Until(() => stage.state == StageState.COMPLETED, within: 3));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheFightEndsWhenThePlayerLeavesOrLosesTheLevel(bool leaves)
    {
        using var game = StartLevel();
        game.Frame();
        var (stage, player) = (Level.currentStage!, SceneReferences.Player!);
        SceneReferences.DropController!.Picked.currencyData.cash = 1;
        if (leaves) SceneReferences.GameController!.AbandonWorld();
        else player.LostAllHealth();
        Assert.True(game.Until(static () => SceneReferences.UIDirector!.GetPanel<GameLose>() is { IsVisible: true }));
        Assert.Equal((false, false), (stage.Object.Active, player.Object.Active));
        // Another second passes, so that an error is also noticed if something acts on the hidden
        // stage or player only later.
        game.Run(1);
        Assert.DoesNotContain(game.Log.Entries, static entry => entry.Level == LogLevel.Error);
    }

    [Fact]
    public void TheWinnerCheersTowardsThePlayerAlsoIfItStoodAtTheGateWhenTheFightEnded()
    {
        using var game = new PlayerGame();
        // In the last stage, passing the gate wins the level.
        Level.data.stageIndex = Level.runData.totalStages - 1;
        var (stage, player) = (Level.currentStage!, SceneReferences.Player!);
        var gate = stage.GetFinish()!;
        // The point is given in the gate's own directions: one unit in front of it, on the side of
        // the fight.
        player.Teleport(gate.Object.TransformPoint(new(0, 0, -1)), continuous: false);
        game.Run(0.5f);
        stage.KillAllAliveEnemies();
        Assert.True(game.Until(stage.IsFinishOpen));
        Input.Post(new KeyEvent(Key.W, IsDown: true));
        Assert.True(game.Until(() => stage.state == StageState.COMPLETED, within: 3));
        game.Run(3);
        Assert.True(Level.runData.win);
        // A value of -1 means that the agent looks exactly against the gate's forward direction.
        // Up to -0.9 it may be turned by about 26 degrees, and -1.01 leaves room for rounding.
        Assert.InRange(Vector3.Dot(player.visual.Forward, gate.Object.Forward), -1.01f, -0.9f);
    }

    [Fact]
    public void TwoQuickChangesOfTheStageLeaveOnlyOneStage()
    {
        using var game = StartLevel();
        game.Frame();
        Level.DebugStage(1);
        game.Frame();
        // The second change comes just one frame after the first. If the first stage still arrived
        // later, the level would hold two stages.
        Level.DebugStage(1);
        game.Run(1);
        Assert.Equal(Level.data.currentStageId, Level.currentStage!.GetID());
        Assert.Equal([Level.currentStage], Level.Object.AllInChildren<Stage>());
    }

    [Fact]
    public void WhenTheComputerWakesUpTheFightContinuesWhereItStopped()
    {
        using var game = StartLevel();
        game.Run(1);
        var (time, health, people) = (Time.Now, SceneReferences.Player!.health, EnemiesOf(Level.currentStage!));
        // One frame lasts 28,800 s, as if the computer had slept for eight hours. Game time may
        // move on by at most 0.2 s, so nobody is hurt or killed meanwhile.
        game.Frame(8 * 3600);
        Assert.InRange(Time.Now - time, 0, 0.2f);
        Assert.Equal(health, SceneReferences.Player!.health);
        Assert.Equal(people.Length, EnemiesOf(Level.currentStage!).Length);
    }

    [Fact]
    public void BulletsDoNotFlyIntoTheNextStage()
    {
        using var game = StartLevel();
        game.Run(1);
        // The bullet comes straight from the pool, so the test doesn't depend on somebody shooting
        // just before the stage ends.
        var bullet = ObjectPool.Show(ContentLibrary.Game.Template("Tracer"), SceneReferences.Player!.Object.Position + Vector3.UnitY);
        Assert.True(bullet.ActiveInTree);
        PassStage(game);
        Assert.False(bullet.ActiveInTree);
    }

    [Fact]
    public void OnlyAnOpenGateLetsTheAgentThrough()
    {
        using var game = StartLevel();
        game.Frame();
        var stage = Level.currentStage!;
        var behindGate = stage.GetFinish()!.GetPlayerPosition().Position;
        Assert.False(Navigation.Nearest(behindGate, within: 1, out _), "A thrown machine could land where nobody can shoot it.");
        // Standing behind the closed gate must not be enough. Once the enemies are dead and the
        // gate opens, the same position completes the stage without another step.
        SceneReferences.Player!.Teleport(behindGate, continuous: false);
        game.Run(0.5f);
        Assert.Equal(StageState.STARTED, stage.state);

        stage.KillAllAliveEnemies();
        Assert.True(game.Until(() => stage.state == StageState.COMPLETED, within: 1));
    }

    [Theory]
    [InlineData("win", 2)]
    [InlineData("lose", 1)]
    [InlineData("leave", 1)]
    public void APurchaseAfterARunIsSavedAndTheNextRunStartsWithFullHealth(string end, int level)
    {
        var saves = Directory.CreateTempSubdirectory("level").FullName;
        using (var game = StartLevel(saves))
        {
            // The damage makes the last check meaningful: the next run must begin with a health
            // percentage of 1, not with the health of this run.
            SceneReferences.Player!.health /= 2;
            for (var stage = 0; stage < 2; stage++) PassStage(game);
            var screens = SceneReferences.UIDirector!;
            if (end == "win") PassStage(game, isLast: true);
            if (end == "lose") SceneReferences.Player!.LostAllHealth();
            if (end == "leave") SceneReferences.GameController!.AbandonWorld();
            // The end differs with the way the run was left, so either panel or the menu counts as
            // the end.
            Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName) || screens.GetPanel<GameWin>()!.IsVisible
                || screens.GetPanel<GameLose>()!.IsVisible, within: 20));
            // The purchase is made after the run has ended and just before the kill, so nothing
            // that is saved for the run may hold it back or overwrite it.
            CurrencyWallet.SetGems(123);
            CurrencyWallet.Save(raiseEvent: true);
            game.Frame();
            game.Kill();
        }
        using (var again = Quellmark.Start(saves))
        {
            // The game starts from its first scene and must arrive in the menu. A run that was
            // still saved as unfinished would fail this wait.
            Scenes.Load(GameUtils.FirstSceneName);
            Assert.True(again.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName), within: 10));
            Assert.Equal((level, 123), (CampaignProgress.GetGlobalLevelIndex(), CurrencyWallet.GetGems()));
            NewGamePreparation.PrepareNewGame(PlayType.STORY);
            again.EnterLevel();
            Assert.Equal((0, 1), (Level.data.stageIndex, SceneReferences.Player!.GetHealthPercentage()));
        }
        Directory.Delete(saves, recursive: true);
    }

    /// <summary>
    /// The first case begins one level below the highest, and the gain after EnterLevel reaches it;
    /// the experience must be shown even then. In the second case the highest level is reached
    /// before the run, and the third is a tutorial, so the block stays hidden.
    /// </summary>
    [Theory]
    [InlineData(false, 1, true)]
    [InlineData(false, 0, false)]
    [InlineData(true, 1, false)]
    public void AVictoryShowsExperienceOnlyIfItGivesSome(bool isTutorial, int levelsToTheHighest, bool isShown)
    {
        using var game = Quellmark.Start();
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        while (Account.GetLevel() < Account.GetMaxLevel() - levelsToTheHighest) Account.GainXP(Account.GetCurrentGoalXP());
        game.EnterLevel(isTutorial);
        // The victory may lead to the highest level.
        Account.GainXP(Account.GetCurrentGoalXP());
        SceneReferences.UIDirector!.EnterPanel<GameWin>();
        Assert.Equal(isShown, SceneReferences.UIDirector.GetPanel<GameWin>()!.activeInternal!.xpBlock.Object.Active);
    }

    [Fact]
    public void EachVictoryOpensTheNextLevelAndTheLastVictoryOpensTheEpisodes()
    {
        using var game = StartLevel();
        var endsOfWorlds = new List<string>();
        // The loop stops before the last level. With 50 levels it wins 49, and the separate
        // victory after it is the one that opens the episodes.
        for (var level = 1; level < WorldController.GetTotalLevelCount(); level++)
        {
            Assert.Equal((level, false), (CampaignProgress.GetGlobalLevelIndex(), CampaignProgress.AreEpisodesActive()));
            Win();
        }
        Win();
        Assert.True(CampaignProgress.AreEpisodesActive());
        Assert.Equal(WorldController.GetConfig().worlds.Length, CampaignProgress.GetCompletedWorlds().Count);
        Assert.Equal(WorldController.GetConfig().worlds.Length, endsOfWorlds.Count);
        Assert.Equal(LocalizedUIText.GetString("victory_last_world"), endsOfWorlds[^1]);

        // Wins the selected level without playing it. The world type is stored first, because the
        // handler then moves the progress on, perhaps to another world. The comment is null unless
        // the victory ends a world, so the list gets one entry for each world.
        void Win()
        {
            Level.runData.worldType = WorldController.GetSelectedWorldType();
            Level.data.stageIndex = WorldController.GetNumStagesInCurrentLevel();
            Level.runData.win = true;
            WorldController.LevelController_OnFinishPlaythrough();
            if (Level.gameMode.GetWorldWonComment(Level.runData) is { } said) endsOfWorlds.Add(said);
        }
    }

    /// <summary>
    /// A finished stage may take up to 3 s to show the victory, but the button in the pause menu
    /// must show it almost at once.
    /// </summary>
    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 0.1f)]
    public void AWonLevelLeadsToTheNextOne(bool endsInPauseMenu, float mostSeconds)
    {
        using var game = StartLevel();
        for (var stage = 0; stage < 2; stage++) PassStage(game);
        var screens = SceneReferences.UIDirector!;
        if (endsInPauseMenu)
        {
            screens.GetPanel<Gameplay>()!.OnPauseButton();
            screens.GetPanel<Pause>()!.OnCompleteButton();
        }
        else Level.currentStage!.FinishStage();
        Assert.True(game.Until(() => screens.GetPanel<GameWin>()!.IsVisible, mostSeconds));
        Assert.Equal((2, false), (CampaignProgress.GetGlobalLevelIndex(), GameController.GetData().inProgress));
        // The saved run is empty after the victory, so a restart has no won level to continue.
        Assert.Equal(default, LevelController.LoadDataCopy());
    }

    [Fact]
    public void ALostLevelCanBePlayedAgain()
    {
        using var game = StartLevel();
        PassStage(game);
        SceneReferences.Player!.LostAllHealth();
        var lost = SceneReferences.UIDirector!.GetPanel<GameLose>()!;
        Assert.True(game.Until(() => lost.IsVisible, within: 20));
        Assert.Equal(1, CampaignProgress.GetGlobalLevelIndex());

        GameLose.ExitScreenRestart();
        // The destroyed panel proves that the old scene is gone. Without this check, the wait
        // could end at once with the old level.
        Assert.True(game.Until(() => lost.IsDestroyed && Level.stageLoaded, within: 10));
        Assert.Equal((0, true, true), (Level.data.stageIndex, SceneReferences.Player!.alive, GameController.GetData().inProgress));
    }

    [Fact]
    public void APausedBattleStandsStillUntilThePlayerIsBack()
    {
        using var game = StartLevel();
        game.Run(1);
        var pause = SceneReferences.UIDirector!.GetPanel<Pause>()!;
        var longAway = Corvane.gameConfig.pause_seconds_from_background + 1;

        // At half speed it can be seen that the end of a pause restores the earlier speed and
        // doesn't simply set it to 1.
        SceneReferences.TimeScale!.SetTimeScale(0.5f);
        // After one second away the game goes on by itself. After an absence beyond the configured
        // limit, the pause screen waits for the player.
        foreach (var (away, staysPaused) in new[] { (1, false), (longAway, true) })
        {
            Application.SetFocus(false);
            game.Run(away);
            Assert.Equal(0, Time.Scale);
            Application.SetFocus(true);
            game.Run(0.1f);
            Assert.Equal((staysPaused, staysPaused ? 0 : 0.5f), (pause.IsVisible, Time.Scale));
        }
        pause.OnResumeButton();
        Assert.Equal((false, 0.5f), (pause.IsVisible, Time.Scale));

        // The player leaves during a miniboss's introduction. The game can't pause, because the pause button is hidden.
        var button = SceneReferences.UIDirector!.GetPanel<Gameplay>()!.pauseButton.Object;
        button.Active = false;
        Application.SetFocus(false);
        game.Run(longAway);
        Assert.False(pause.IsVisible);
        // The introduction is over when the player returns, so the game can pause now.
        button.Active = true;
        Application.SetFocus(true);
        // No frame runs between the return and this check, so the pause must open while the focus
        // is being set.
        Assert.True(pause.IsVisible);
        pause.OnResumeButton();

        // When the player has paused the game, a short absence does not end the pause.
        SceneReferences.UIDirector!.GetPanel<Gameplay>()!.OnPauseButton();
        Assert.Equal(("screen", "ingame pause screen"), (CorvaneEvents.Events.Last().Name, CorvaneEvents.Events.Last().Extra));
        Application.SetFocus(false);
        game.Run(1);
        Application.SetFocus(true);
        game.Run(0.1f);
        Assert.True(pause.IsVisible);
        pause.OnResumeButton();

        SceneReferences.UIDirector.GetPanel<Gameplay>()!.OnPauseButton();
        pause.OnAbandonButton();
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName)));
        // The menu must run at normal speed, although the battle ran at half speed and was paused
        // when the player left it.
        Assert.Equal((1, false, default), (Time.Scale, GameController.GetData().inProgress, LevelController.LoadDataCopy()));
    }

    [Fact]
    public void NothingInTheStageMovesDuringAPause()
    {
        using var game = StartLevel();
        var stage = Level.currentStage!;
        stage.KillAllAliveEnemies();
        Assert.True(game.Until(stage.IsFinishOpen));
        game.Run(0.5f);
        SceneReferences.UIDirector!.GetPanel<Gameplay>()!.OnPauseButton();
        game.Run(0.5f);
        var before = Describe();
        game.Run(10);
        Assert.Equal(before, Describe());

        // The spread makes a list at once. A lazy query would be read only during the comparison,
        // so both sides would show the later positions and be equal in any case. Parts of the
        // canvas are left out, because the screens may move during a pause.
        IEnumerable<string> Describe() =>
            [.. Scenes.Active.FindAll<Component>().Where(static part => part.Object.Layer != Visual.CanvasLayer && part.Object.GetInParents<Canvas>() == null)
                .Select(static part => $"{part} {part.Object.Position} {part.Object.Rotation} {part.Object.Scale}")];
    }

    /// <summary>
    /// The two times fall at different points of the change between the stages.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2.3f)]
    public void LeavingBetweenTwoStagesEndsTheRun(float after)
    {
        using var game = StartLevel();
        var stage = Level.currentStage!;
        stage.KillAllAliveEnemies();
        SceneReferences.DropController!.Picked.currencyData.cash = 1;
        stage.FinishStage();
        game.Run(after);
        SceneReferences.GameController!.AbandonWorld();
        game.Run(4);
        // Four seconds after the player has left, the next stage must not have been loaded,
        // although its change had already begun.
        Assert.False(Level.stageLoaded && Level.currentStage != stage);
        var nameOfNextStage = Scenes.Active.FindFirst<StageJourney>()!.name.Object;
        Assert.Equal(0, nameOfNextStage.LocalScale.X);
        Assert.False(GameStorage.IsStagePlayed);
    }

    static LevelController Level => SceneReferences.LevelController!;

    static GameProcess StartLevel(string? saves = null)
    {
        var game = Quellmark.Start(saves, seed: 1);
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        game.EnterLevel();
        return game;
    }

    /// <summary>
    /// Enters a chosen stage. The level data with its id is saved after the new game is prepared
    /// and before the level is entered, because EnterLevel continues with the saved stage instead
    /// of picking one.
    /// </summary>
    static GameProcess StartStage(int id, int level = 0)
    {
        var game = Quellmark.Start();
        WorldController.SelectLevel(level);
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        GameStorage.Save(new LevelController.Data { currentStageId = id, stageSeed = 1 });
        game.EnterLevel();
        game.Run(1);
        return game;
    }

    /// <summary>
    /// Passes the current stage without walking to the gate. FinishStage is called once the gate is
    /// open, and then the next stage is awaited. Pass isLast for the final stage, because no other
    /// stage follows and the wait would fail.
    /// </summary>
    static void PassStage(GameProcess game, bool isLast = false)
    {
        var stage = Level.currentStage!;
        stage.KillAllAliveEnemies();
        Assert.True(game.Until(stage.IsFinishOpen));
        stage.FinishStage();
        if (!isLast) Assert.True(game.Until(() => Level.stageLoaded && Level.currentStage != stage));
    }

    /// <summary>
    /// Each text holds type, level and position, so comparing two arrays compares these three and
    /// the order of the enemies.
    /// </summary>
    static string[] EnemiesOf(Stage stage) => [.. stage.enemies.Select(enemy => $"{enemy.type} {enemy.level} at {enemy.Object.Position}")];
}
