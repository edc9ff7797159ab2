/*
 * Plays short scenes by pointer and key events and checks how the agent, joystick, weapon bar,
 * arrows and damage numbers respond. Each test starts a game of its own, places enemies or walls,
 * sends input, lets game time pass with Run or Until and then asserts on live scene objects. Those
 * objects and the input are reached through statics such as SceneReferences, Input and
 * Scenes.Active, so the game is held by a using declaration and ends with its test. The durations
 * are part of what is tested, because a short press, a long press and a resting finger mean
 * different things.
 */
namespace Game.Tests;

public sealed class ControlsTests
{
    [Fact]
    public void TheMouseMovesTheJoystickAsAFingerDoes()
    {
        using var game = new PlayerGame();
        var joystick = SceneReferences.Joystick!;
        game.Point(PointerPhase.Down, new(400, 600));
        Assert.True(game.Player.inputActive && joystick.JoystickBackground.Object.Active);
        // A press that rests for a second stops counting as active input but keeps its joystick on
        // screen, because the same press goes on to steer below.
        game.Run(1);
        Assert.True(!game.Player.inputActive && joystick.JoystickBackground.Object.Active);
        // The drag ends at (700, 610), 300 to the right and 10 in Y. The pattern below compares Z
        // with exactly 0, so the small share in Y must be dropped entirely and not merely be weak.
        for (var step = 1; step <= 5; step++) game.Point(PointerPhase.Move, new(400 + 60 * step, 600 + 2 * step));
        game.Run(0.4f);
        Assert.True(game.Player.GetVelocity() is { X: > 6, Z: 0 });        // the joystick ignores the small movement in Y

        // A second pointer with id 7 taps elsewhere while the first is still down. Its release
        // must not end the steering of the first.
        Input.Post(new PointerEvent(PointerPhase.Down, 7, new(900, 900)));
        Input.Post(new PointerEvent(PointerPhase.Up, 7, new(900, 900)));
        game.Run(0.1f);
        Assert.True(game.Player.inputActive);

        // Between two stages, and while a miniboss is introduced, the held joystick covers nothing.
        SceneReferences.Input!.allowPassInput = false;
        game.Run(0.1f);
        Assert.False(joystick.JoystickBackground.Object.Active);
        // No new press follows. The held pointer's next move, from (700, 610) to (705, 610), has
        // to bring the joystick back by itself.
        SceneReferences.Input.allowPassInput = true;
        game.Point(PointerPhase.Move, new(705, 610));
        Assert.True(joystick.JoystickBackground.Object.Active);

        game.Point(PointerPhase.Up, new(700, 610));
        // The limit of 0.2 tolerates a remainder of the slowdown 0.3 seconds after the release.
        game.Run(0.3f);
        Assert.False(game.Player.inputActive || joystick.JoystickBackground.Object.Active);
        Assert.True(game.Player.GetVelocity().Length() < 0.2f);
    }

    [Fact]
    public void APalmOnTheScreenLeavesTheJoystickToTheFingerThatSteers()
    {
        using var game = new PlayerGame();
        Post(PointerPhase.Down, 1, new(400, 200));
        game.Run(0.3f);
        Post(PointerPhase.Move, 1, new(410, 195));
        Post(PointerPhase.Down, 2, new(900, 900));
        // Finger 1 is the palm: it lands first and trembles between 410 and 405, while finger 2
        // travels from 900 to 1200. In each step the palm's move comes last, so a joystick that
        // followed the latest event or the first finger would fail the check on X.
        for (var step = 1; step <= 5; step++)
        {
            Post(PointerPhase.Move, 2, new(900 + 60 * step, 900));
            Post(PointerPhase.Move, 1, new(410 - step, 195));
        }
        game.Run(0.3f);
        Assert.True(game.Player.GetVelocity() is { X: > 6, Z: 0 });

        // Another finger rests, too. It loses nothing to a tap.
        Post(PointerPhase.Up, 2, new(1200, 900));
        Post(PointerPhase.Down, 3, new(900, 900));
        // Finger 2 taps between the press of finger 3 and its first move. Finger 3 then goes from
        // 900 to 600, and a velocity below -6 shows that it steers in spite of the tap.
        Post(PointerPhase.Down, 2, new(1400, 900));
        Post(PointerPhase.Up, 2, new(1400, 900));
        for (var step = 1; step <= 5; step++) Post(PointerPhase.Move, 3, new(900 - 60 * step, 900));
        game.Run(0.3f);
        Assert.True(game.Player.GetVelocity() is { X: < -6, Z: 0 });

        // Runs the game for 0.02 seconds after each event, so the events of different fingers
        // arrive one after the other and not in one batch.
        void Post(PointerPhase phase, int finger, Vector2 at)
        {
            Input.Post(new PointerEvent(phase, finger, at));
            game.Run(0.02f);
        }
    }

    [Fact]
    public void AKeyThatIsPressedInThePauseMenuDoesNotTurnTheAgent()
    {
        using var game = new PlayerGame();
        // Without positions no enemy is placed, so nothing but the keys gives the agent a reason
        // to turn.
        game.Face();
        game.Hold(Key.W, 0.5f);
        game.Run(1);
        SceneReferences.UIDirector!.GetPanel<Gameplay>()!.OnPauseButton();
        game.Run(0.5f);
        // S is pressed and released entirely within the pause. W left the agent facing along
        // positive Z, so a key press that leaked through would turn it round and make Forward.Z
        // negative.
        game.Hold(Key.S, 0.1f);
        SceneReferences.UIDirector!.GetPanel<Pause>()!.OnResumeButton();
        game.Run(0.5f);
        Assert.True(game.Player.visual.Forward.Z > 0.9f);
    }

    [Fact]
    public void ThePlayerCanRunOnRightAfterAClickOnAButton()
    {
        using var game = new PlayerGame();
        var screens = SceneReferences.UIDirector!;
        screens.GetPanel<Gameplay>()!.OnPauseButton();
        game.Run(1);
        // The position is read while the menu is open, as the click closes it. The later press
        // lands on the same spot, where the joystick must now take it although a button was there
        // 0.4 seconds before.
        var place = screens.GetPanel<Pause>()!.resumeButton.Rect.ToScreen();
        game.Point(PointerPhase.Down, place);
        game.Point(PointerPhase.Up, place);
        game.Run(0.4f);
        game.Point(PointerPhase.Down, place);
        Assert.True(SceneReferences.Joystick!.inputStarted);
    }

    [Fact]
    public void TheAgentShootsIfTheMouseIsPressedButNotMoved()
    {
        using var game = new PlayerGame();
        game.Face(new Vector3(0, 0, 3));
        game.Hold(Key.W, 0.1f);
        // Ammo is read after the short walk, so the comparison covers the time of the resting
        // press alone.
        var ammo = game.Module.weaponInfo!.ammo;
        game.Point(PointerPhase.Down, new(400, 600));
        game.Run(2);
        Assert.True(game.Module.weaponInfo.ammo < ammo);
    }

    /// <summary>
    /// Runs with the key before the press and with the press before the key, since neither order
    /// may let the mouse take over.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheAgentRunsByKeysWhileThePlayerPressesTheMouseOnAnEnemy(bool keyFirst)
    {
        using var game = new PlayerGame();
        game.Face(new Vector3(0, 0, 9));
        var ammo = game.Module.weaponInfo!.ammo;
        // The key is never released, so the agent is meant to run towards negative X until the end
        // of the test.
        void Run() => Input.Post(new KeyEvent(Key.A, IsDown: true));
        if (keyFirst) Run();
        game.Run(0.1f);
        game.Point(PointerPhase.Down, new(400, 600));
        if (!keyFirst) Run();
        game.Run(0.3f);
        // The drag points right while A points left. A velocity below -6 therefore shows that the
        // key wins over the joystick.
        game.Point(PointerPhase.Move, new(600, 600));
        game.Run(0.1f);
        Assert.True(game.Player.GetVelocity().X < -6);
        game.Point(PointerPhase.Up, new(600, 600));
        // Five taps on the same spot must neither stop the run nor fire a shot, so the ammo has to
        // equal the count taken at the start.
        for (var tap = 0; tap < 5; tap++)
        {
            Input.Post(new PointerEvent(PointerPhase.Down, PointerEvent.Mouse, new(400, 600)));
            game.Point(PointerPhase.Up, new(400, 600));
        }
        Assert.Equal((true, ammo), (game.Player.GetVelocity().X < -6, game.Module.weaponInfo.ammo));
    }

    [Fact]
    public void TheWeaponBarCanBeSetUpWhileItIsHidden()
    {
        using var game = new PlayerGame();
        var bar = Engine.Scenes.Active.FindFirst<WeaponSelection>()!;
        bar.Object.Active = false;
        // The reload is put in place before Setup, so the item must derive its overlay from the
        // state it finds and not from having seen the reload begin. It ends after 1 second, and
        // the wait of 1.1 seconds below passes that moment.
        game.Module.weaponInfo!.reloadFinishTime = Time.Now + 1;
        bar.Setup();
        bar.Object.Active = true;
        Assert.True(bar.Items[0].ThisWeaponSelected() && bar.Items[0].cooldownOverlay.Object.Active);
        game.Run(1.1f);
        Assert.False(bar.Items[0].cooldownOverlay.Object.Active);
    }

    [Fact]
    public void TheButtonOfAnEmptyWeaponShowsZeroUntilTheReloadEnds()
    {
        using var game = new PlayerGame();
        // A million health keeps the enemy alive until the weapon is empty.
        game.Face(new Vector3(0, 0, 3))[0].health = 1e6f;
        game.Hold(Key.W, 0.1f);
        var button = Scenes.Active.FindFirst<WeaponSelectionItem>()!;
        Assert.True(game.Until(() => button.weaponInfo!.IsReloading));
        // The text is checked before each wait of up to 0.1 seconds, so it is sampled all through
        // the reload and at least once. Until returns false while the reload goes on, which keeps
        // the loop running.
        do Assert.Equal("0", button.barText.Text);
        while (!game.Until(() => !button.weaponInfo!.IsReloading, within: 0.1f));
        // Gives the label time to pick up the new ammo, which need not happen in the moment the
        // reload ends.
        game.Run(0.1f);
        Assert.NotEqual("0", button.barText.Text);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ALongPressReloadsTheWeapon(bool byKey)
    {
        using var game = new PlayerGame();
        game.Face();
        // One missing round gives the weapon something to reload.
        game.Module.weaponInfo!.ammo--;
        var button = Engine.Scenes.Active.FindFirst<WeaponSelectionItem>()!.Rect.ToScreen();
        Press(0.2f);
        // The wait matters: 0.2 seconds of press and 0.7 of rest exceed the long press below, so a
        // timer that kept counting after the release would be caught here.
        game.Run(0.7f);
        Assert.False(game.Player.GetSelectedWeaponInfo()!.IsReloading);
        Press(0.7f);
        Assert.True(game.Player.GetSelectedWeaponInfo()!.IsReloading);

        void Press(float seconds)
        {
            if (byKey)
            {
                game.Hold(Key.D1, seconds);
                return;
            }
            game.Point(PointerPhase.Down, button);
            game.Run(seconds);
            game.Point(PointerPhase.Up, button);
        }
    }

    [Theory]
    [InlineData(0.6f, true)]
    [InlineData(2.5f, false)]
    public void TheAgentWalksRoundANarrowObstacleButNotAWideOne(float halfWidth, bool passes)
    {
        using var game = new PlayerGame();
        var start = game.Player.Object.Position;
        // The obstacle reaches from 1 to 2 ahead and is centred 0.2 to the right. A half width of
        // 0.6 covers X from -0.4 to 0.8, one of 2.5 covers -2.3 to 2.7. Getting more than 2.5
        // ahead means that the agent has left it behind.
        game.Wall(new(0.2f, 0.5f, 1.5f), new(2 * halfWidth, 1, 1));
        game.Hold(Key.W, 1);
        Assert.Equal(passes, game.Player.Object.Position.Z > start.Z + 2.5f);
    }

    [Fact]
    public void ThePictureStaysWideWhenTheAgentStepsAsideBeforeADistantAttacker()
    {
        using var game = new PlayerGame(WeaponId.UZI);
        game.Face(new Vector3(0, 0, 12))[0].SetAttackTarget(game.Player);
        var camera = SceneReferences.CameraController!.cam;
        game.Run(2);
        var wide = camera.FieldOfView;
        // Makes sure that the picture has widened at all, as otherwise the range check below would
        // prove nothing.
        Assert.True(wide > BattleCamera.FieldOfView + 5);
        game.Hold(Key.A, 0.4f);
        Assert.InRange(camera.FieldOfView, wide - 1.5f, wide);
    }

    [Fact]
    public void AnArrowPointsAtEachEnemyThatIsOffScreen()
    {
        using var game = new PlayerGame();
        var arrows = Scenes.Active.FindFirst<EnemyArrows>()!.Object;
        // Gives one value per visible arrow, true if it lies in the upper half of the screen,
        // where enemies ahead are shown.
        bool[] AreAhead() =>
            [.. arrows.Children.Where(static arrow => arrow.ActiveInTree).Select(arrow => arrow.Get<Rect>()!.ToScreen().Y > Screen.Size.Y / 2)];
        // The first enemy stands behind the level's header, which fades.
        var enemies = game.Face(new(0, 0, 9.5f), new(0, 0, 30), new(0, 0, -15), new(0, 0, -30));
        game.Run(0.1f);
        Assert.Equal([true, false, false], AreAhead());
        // This is the enemy 30 ahead, so the one true value must vanish and the two arrows to the
        // enemies behind must stay.
        enemies[1].LostAllHealth();
        game.Run(0.1f);
        Assert.Equal([false, false], AreAhead());
    }

    [Fact]
    public void NoArrowLiesUnderTheWeaponsOfAnAgentWithFour()
    {
        using var game = new PlayerGame();
        var items = ItemController.Instance!;
        items.inventory.UnlockAgent(AgentId.GADGET, raise: false, isNew: false);
        items.equipment.SetActiveAgentById(AgentId.GADGET, raise: true);
        // The steps from -10 to 10 place 21 enemies at X from -20 to 20, all 25 behind the agent,
        // which spreads arrows along the lower edge where the weapons are.
        game.Face([.. Enumerable.Range(-10, 21).Select(static step => new Vector3(2 * step, 0, -25))]);
        game.Run(0.1f);
        var bar = Scenes.Active.FindFirst<WeaponSelection>()!.listTransform;
        var arrows = Scenes.Active.FindFirst<EnemyArrows>()!.Object.Children.Where(static arrow => arrow.ActiveInTree)
            .Select(static arrow => arrow.Get<Rect>()!).ToList();
        Assert.NotEmpty(arrows);
        // Testing the two lower corners of each arrow is enough for a bar below them. The check
        // for a non-empty list comes first because this one passes on an empty list.
        Assert.DoesNotContain(arrows, arrow => bar.Contains(arrow.ToScreen(arrow.Min)) || bar.Contains(arrow.ToScreen(new(arrow.Max.X, arrow.Min.Y))));
    }

    [Fact]
    public void TheArrowToAClosedBoxStaysAboveTheHintUntilTheAgentLeavesTheStage()
    {
        using var game = Quellmark.Start(seed: 1);
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        game.EnterLevel(isTutorial: true);
        var stage = SceneReferences.LevelController!.currentStage!;
        Assert.True(game.Until(() => stage.state == StageState.STARTED));
        // Iterates over a copy, so a death may change the stage's list during the loop.
        foreach (var enemy in stage.enemies.ToArray()) enemy.LostAllHealth();
        // At 20 behind, the box is off screen and its arrow belongs at the lower edge, where the
        // hint is.
        stage.lootboxes[0].Object.Position = SceneReferences.Player!.Object.Position - new Vector3(0, 0, 20);
        var hint = Scenes.Active.FindFirst<TutorialController>()!.box;
        Assert.True(game.Until(() => hint.Alpha == 1));
        // Single throws unless exactly one arrow is visible. The enemies are dead, so that arrow
        // is the one to the box.
        var arrow = Scenes.Active.FindFirst<EnemyArrows>()!.Object.Children.Single(static arrow => arrow.ActiveInTree).Get<Rect>()!;
        Assert.InRange(arrow.ToScreen(arrow.Min).Y, hint.Rect.ToScreen(hint.Rect.Max).Y, Screen.Size.Y);
        SceneReferences.LevelController!.StageCompleted();
        game.Run(0.1f);
        Assert.False(arrow.Exists());
    }

    [Fact]
    public void AnAutomaticWalkEndsAtItsGoalAlsoAfterALeapOrWhenTheAgentDies()
    {
        using var game = new PlayerGame();
        var input = SceneReferences.Input!;
        var start = game.Player.Object.Position;
        // An agent that is hunted takes no detour.
        game.Face(new Vector3(0, 0, 20))[0].attackTarget = game.Player;
        game.Stage.navigation.BlockBy(game.Wall(new(0, 1, 2), new(5, 2, 0.5f)));
        input.NavigateToPosition(start + new Vector3(0, 0, 1));
        // The goal is 1 ahead, the wall reaches from 1.75 to 2.25, and the leap ends at 3. The
        // agent is past its goal with the way back blocked, yet the walk has to end.
        game.Player.Teleport(start + new Vector3(0, 0, 3), continuous: false);
        Assert.True(game.Until(() => !input.autoNavigate));
        // This goal is too far to be reached in the test. No game time passes before the check, so
        // the lethal hit itself must end the walk.
        input.NavigateToPosition(new(-100, 0, 0));
        game.Player.health = 1;
        game.Player.Hit(new() { damage = 10 });
        Assert.False(input.autoNavigate);
    }

    [Fact]
    public void DamageNumbersDisappearAndAreReused()
    {
        using var game = new PlayerGame();
        var numbers = SceneReferences.DamageNumbers!;
        void Hit(float damage, bool isCrit = false, DamageKind kind = DamageKind.Projectile, bool isLethal = false) => numbers.ShowDamageNumbers(
            game.Player.Object, new() { damage = damage, isCrit = isCrit, damageKind = kind, isLethal = isLethal }, game.Player, true);
        string[] Seen() => [.. numbers.Object.Children.Where(number => number.Active).Select(number => number.Get<Label>()!.Text)];

        Hit(12.5f);
        Hit(57.6f, isCrit: true, DamageKind.Poison);
        Hit(-20, isCrit: true);
        Hit(3, kind: DamageKind.Poison);
        // The sign is turned round: damage has a minus, and the negative damage of a heal appears
        // as a plain 20. The half in 12.5 goes down to 12, while 57.6 becomes 58.
        Assert.Equal(["-12", "-58", "20", "-3"], Seen());
        game.Run(0.5f);
        Assert.Equal(["20", "-3"], Seen());
        Hit(1);
        Hit(1, isLethal: true);
        // Two numbers were still visible and two had disappeared. The two new hits must take the
        // hidden objects, which keeps the count at 4 and not 6.
        Assert.Equal(4, numbers.Object.Children.Count);
    }

    [Fact]
    public void TheHandAtTheWeaponsComesInThreeFightsOnly()
    {
        using var game = new PlayerGame(WeaponId.UZI, WeaponId.AKM);
        GameStorage.IsStagePlayed = false;
        ItemController.Instance!.inventory.Save();
        ItemController.Instance.equipment.Save();
        var fights = 0;
        // Five rounds are played for an expected count of three, so the test also fails if the
        // hand never stops appearing.
        for (var i = 0; i < 5; i++)
        {
            game.Run(0.5f);
            if (Engine.Scenes.Active.FindFirst<PointingGlove>() != null) fights++;
            game.Enter();
        }
        Assert.Equal(3, fights);
    }
}
