/*
 * Puts turrets and rolling robots into a simulated first stage and checks how they aim, attack,
 * take damage and die as game time passes. InEmptyStage starts the game, removes the stage's
 * enemies and keeps the agent from firing, so what happens comes from the machines and from the
 * test itself. Machines then enter through Summon or PlayerGame.Summon, and Run or Until moves
 * time on. Until returns whether its condition came true within the limit, so a test can wait and
 * check in one call. Pools, bars and the player are reached through static scene references, which
 * is why each test opens its own game and disposes of it.
 */
namespace Game.Tests;

public sealed class MachineTests
{
    /// <summary>
    /// Both theories run every kind listed here. A new kind needs a Machine component with a Top
    /// part that turns, and an attack that can hit from 5 units away within 12 seconds.
    /// </summary>
    public static readonly TheoryData<EnemyType> Turrets =
        [EnemyType.Turret, EnemyType.OrbTurret, EnemyType.RocketTurret, EnemyType.MinigunTurret, EnemyType.EngineerCaseTurret];

    [Theory]
    [MemberData(nameof(Turrets))]
    public void EachMachineAttacksAnAgentUntilTheAgentFalls(EnemyType kind)
    {
        using var game = InEmptyStage();
        var machine = Summon(game, kind, new(0, 0, 5));
        machine.SetAttackTarget(game.Player);
        var hits = 0;
        // Hits count only if this machine owns them, so damage from another source cannot satisfy
        // the wait.
        game.Player.OnHit += hit => hits += hit.owner == machine ? 1 : 0;
        Assert.True(game.Until(() => hits > 0, within: 12));

        // The target must be gone as soon as the agent dies, because no frame runs before the
        // check. The machine then dies too, and five more seconds let late effects run before the
        // log is searched for errors.
        game.Player.LostAllHealth();
        Assert.Null(machine.attackTarget);
        machine.LostAllHealth();
        game.Run(5);
        Assert.DoesNotContain(game.Log.Entries, static entry => entry.Level == LogLevel.Error);
    }

    [Theory]
    [MemberData(nameof(Turrets))]
    public void AFrozenTurretDoesNotTurn(EnemyType kind)
    {
        using var game = InEmptyStage();
        var turret = Summon(game, kind, new(0, 0, 5));
        turret.SetAttackTarget(game.Player);
        game.Run(3);
        turret.mods.Add(ModificationType.FROZEN, 1, 1, game.Player);
        // The turret has been aiming along the z axis. Four units to its side means a turn of
        // about 90 degrees, far more than the 30 that the last check asks for.
        game.Player.Teleport(turret.Object.Position + new Vector3(4, 0, 0), continuous: false);
        var top = turret.Get<Machine>()!.Part(Machine.Top);
        var ahead = top.Forward;
        // This wait has to end while the turret is still frozen. The last check then gives it 3
        // seconds to thaw and turn.
        game.Run(0.9f);
        Assert.Equal(0, ahead.AngleTo(top.Forward), 0.1f);
        Assert.True(game.Until(() => ahead.AngleTo(top.Forward) > 30, within: 3));
    }

    [Fact]
    public void AWallProtectsTheAgentFromAnOrbTurret()
    {
        using var game = InEmptyStage();
        Summon(game, EnemyType.OrbTurret, new(0, 0, 5)).SetAttackTarget(game.Player);
        // The offset is measured from the player, so the wall stands at z = 2, between the agent
        // at 0 and the turret at 5. It is 12 wide, which leaves no direct line around it.
        game.Wall(new(0, 1, 2), new(12, 3, 0.2f));
        var hits = 0;
        game.Player.OnHit += _ => hits++;
        game.Run(9);
        Assert.Equal(0, hits);
    }

    [Fact]
    public void AMachineForgetsAnAgentThatHidesDuringTheReload()
    {
        using var game = InEmptyStage();
        var machine = Summon(game, EnemyType.MinigunTurret, new(0, 0, 5));
        machine.SetAttackTarget(game.Player);
        // The wall goes up only once the machine is in Cooldown, so the target is lost between two
        // attacks and not in the middle of one.
        Assert.True(game.Until(() => machine.attackModule!.state == AttackModule.State.Cooldown, within: 12));
        game.Wall(new(0, 1, 2), new(12, 3, 0.2f));
        Assert.True(game.Until(() => machine.attackTarget == null, within: 5));
        // The target is cleared first. The attack module gets another moment to return to None.
        game.Run(0.1f);
        Assert.Equal(AttackModule.State.None, machine.attackModule!.state);
    }

    [Fact]
    public void ADestroyedMachineExplodesAfterAShortDelay()
    {
        using var game = InEmptyStage();
        // The damage equals the health that Summon gives, so one hit destroys the machine.
        Summon(game, EnemyType.RocketTurret, new(0, 0, 5)).Hit(new() { damage = 1e6f });
        game.Run(0.15f);
        Assert.Equal(0, CountExplosions());
        // The explosion must start between 0.15 and 0.45 seconds after the hit, and only once.
        game.Run(0.3f);
        Assert.Equal(1, CountExplosions());

        // Pooled effects stay in the scene when they are finished, so only active ones with this
        // name count.
        static int CountExplosions() => ObjectPool.PoolParent.Children.Count(static effect => effect.Active && effect.Name == "MachineBreaks");
    }

    [Fact]
    public void ASuitcaseTurretCannotBeHurtWhileItIsClosed()
    {
        using var game = InEmptyStage();
        var machine = Summon(game, EnemyType.EngineerCaseTurret, new(0, 0, 5));
        // The same hit is tried twice with only IsEnabled changed. Hit returns whether it was
        // accepted.
        machine.IsEnabled = false;
        Assert.False(machine.Hit(new() { damage = 10 }));
        machine.IsEnabled = true;
        Assert.True(machine.Hit(new() { damage = 10 }));
    }

    [Fact]
    public void AThrownSuitcaseTurretFightsWhereItLands()
    {
        using var game = InEmptyStage();
        var thrower = game.Summon(EnemyType.OfficeEngineer, new(0, 0, 8));
        // The thrower is switched off so that it does nothing of its own. The test creates the
        // turret 1.5 units above it and throws it by hand.
        thrower.IsEnabled = false;
        var thrown = EnemyTemplates.Get(EnemyType.EngineerCaseTurret).Create(thrower.Object, thrower.Object.Position + new Vector3(0, 1.5f, 0));
        var flight = thrown.Get<ThrowableEnemy>()!;
        flight.Setup();
        flight.Throw(new(2, 4, -2), thrower);
        // The test never adds the turret to the stage, so its appearance in the list is the sign
        // that it has landed.
        Assert.True(game.Until(() => game.Stage.enemies.Contains(thrown), within: 3));
        Assert.Equal((true, game.Player, 0f), (thrown.IsEnabled, thrown.attackTarget, thrown.Object.Position.Y));
        Assert.True(game.Until(() => thrown.attackModule!.state == AttackModule.State.Shooting, within: 8));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void ARollingRobotExplodesUnlessItIsShot(bool isShot, bool explodes)
    {
        using var game = InEmptyStage();
        var carrier = game.Summon(EnemyType.MobRoller, new(0, 0, 6));
        carrier.health = 1e6f;
        carrier.SetAttackTarget(game.Player);
        // Two enemies means the carrier and the robot it has just released, which is the last in
        // the list.
        Assert.True(game.Until(() => game.Stage.enemies.Count == 2, within: 12));
        var (robot, hits) = (game.Stage.enemies[^1], 0);
        game.Player.OnHit += hit => hits += hit.owner == robot ? 1 : 0;
        // A disabled carrier releases no further robot while this one is being watched.
        carrier.IsEnabled = false;
        if (isShot) robot.Hit(new() { damage = 10, owner = game.Player });
        game.Until(() => !robot.alive, within: 8);
        game.Run(0.2f);
        // The robot ends up dead and inactive in both cases. Only the damage to the agent tells an
        // explosion from a shot.
        Assert.Equal((false, false, explodes), (robot.alive, robot.Object.Active, hits > 0));

        carrier.IsEnabled = true;
        Assert.True(game.Until(() => robot.alive && robot.Object.Active, within: 20));       // the same robot is used again
        game.Run(0.1f);
        // The newest bar is the last child of the canvas. It must be opaque and full although the
        // robot died before.
        var bar = EnemyBars.Last();
        Assert.Equal((1, 1), (bar.Get<CanvasGroup>()!.Alpha, bar.FindDeepChild("Fill")!.Get<Image>()!.FillAmount));
    }

    [Fact]
    public void AStunnedRollingRobotDoesNotExplode()
    {
        using var game = InEmptyStage();
        var robot = Summon(game, EnemyType.RollerRobot, new(0, 0, 4));
        robot.SetAttackTarget(game.Player);
        robot.mods.Add(ModificationType.STUNNED, 1, 1, game.Player);
        // The agent is put within reach after the stun begins. The robot must stay alive for 0.9
        // seconds and go off within the second after that.
        game.Player.Teleport(robot.Object.Position + new Vector3(0.8f, 0, 0), continuous: false);
        game.Run(0.9f);
        Assert.True(robot.alive);
        Assert.True(game.Until(() => !robot.alive, within: 1));
    }

    [Fact]
    public void TheGreatBallWaitsUntilThePlayerMoves()
    {
        using var game = InEmptyStage();
        var ball = Summon(game, EnemyType.RollerRobbotMiniBoss, new(0, 0, 4));
        Assert.Empty(ball.attackModule!.weapon!.Object.AllInChildren<Drawable>());
        var place = ball.Object.Position;
        // Moving, releasing a robot or hurting the player each count as acting. Without a target
        // none of them may happen in 5 seconds, although the player is only 4 units away.
        bool HasActed() => ball.Object.Position != place || game.Stage.enemies.Count > 1 || !game.Player.IsFullHealth();
        Assert.False(game.Until(HasActed, within: 5));
        ball.SetAttackTarget(game.Player);
        Assert.True(game.Until(HasActed, within: 5));
    }

    [Fact]
    public void RollingRobotsCannotPushTheMinibossThatReleasesThem()
    {
        using var game = InEmptyStage();
        game.Player.SetTimedInvulnerability(60, shorten: false);
        var ball = Summon(game, EnemyType.RollerRobbotMiniBoss, new(0, 0, 7));
        ball.SetAttackTarget(game.Player);
        var (walker, fastest, place) = (ball.Get<Walker>()!, 0f, ball.Object.Position);
        // The condition doubles as a probe: each check compares the ball's position with the
        // previous one and keeps the largest step. It ends when at least four robots surround the
        // ball.
        game.Until(() =>
        {
            (fastest, place) = (MathF.Max(fastest, Vector3.Distance(place, ball.Object.Position)), ball.Object.Position);
            foreach (var robot in game.Stage.enemies.Skip(1)) robot.attackTarget = null;        // so that they crowd around the ball
            return game.Stage.enemies.Count > 4;
        }, within: 200);
        Assert.True(game.Stage.enemies.Count > 4);
        Assert.True(fastest < 0.2f, $"{fastest:0.00} m in a frame");

        // A loss of 50 must halve the run speed, which also shows that the walker still follows
        // its modifications after the crowding.
        ball.mods.Add(ModificationType.MOVESPEED_LOSS, 50, 1, game.Player);
        game.Run(0.1f);
        Assert.Equal(((Boss)ball).runSpeed / 2, walker.Speed, 0.01f);
    }

    [Fact]
    public void ACarriedTurretCannotBeHitAndHasNoHealthBar()
    {
        using var game = InEmptyStage();
        var thrower = game.Summon(EnemyType.OfficeEngineer, new(0, 0, 8));
        game.Run(0.1f);
        var carried = thrower.GetInChildren<EngineerTurret>(inactiveToo: true)!;
        Assert.Equal((false, 1), (carried.hitbox!.ActiveInTree, EnemyBars.Count(static bar => bar.Active)));
        thrower.SetAttackTarget(game.Player);
        // Setting the state directly starts the throw without waiting for the engineer to choose
        // it.
        thrower.state = SoldierState.SPECIAL;
        Assert.True(game.Until(() => game.Stage.enemies.Contains(carried), within: 6));
        Assert.Equal((true, 2), (carried.hitbox.ActiveInTree, EnemyBars.Count(static bar => bar.Active)));
    }

    [Fact]
    public void ACarrierThatIsStunnedDuringItsAttackReleasesNoRobot()
    {
        using var game = InEmptyStage();
        var carrier = game.Summon(EnemyType.MobRoller, new(0, 0, 6));
        carrier.health = 1e6f;
        carrier.SetAttackTarget(game.Player);
        Assert.True(game.Until(() => carrier.attackModule!.state == AttackModule.State.Shooting, within: 12));
        var ball = MobRollerAnimator.Of(carrier)!;
        // A visible left part shows that a robot is being prepared but is not yet in the stage,
        // which is the moment the stun has to interrupt.
        Assert.True(game.Until(() => ball.partLeft.Active, within: 1));
        carrier.mods.Add(ModificationType.STUNNED, 1, 3, game.Player);
        game.Run(0.1f);
        Assert.DoesNotContain([ball.partLeft, ball.partRight, ball.partFull], static part => part.Active);
        game.Run(3);
        Assert.Single(game.Stage.enemies);
    }

    [Fact]
    public void ASnipersLaserWarnsBeforeEachShot()
    {
        using var game = InEmptyStage();
        var sniper = game.Summon(EnemyType.Sniper, new(0, 0, 9));
        sniper.SetAttackTarget(game.Player);
        game.Run(0.05f);
        var laser = sniper.GetInChildren<TargetingLaser>()!;
        var (seen, shots) = (new List<int>(), 0);
        sniper.attackModule!.OnFire += () => shots++;
        game.Until(() =>
        {
            var drawing = new SceneDrawing();
            laser.Draw(drawing);
            // A count is stored only when it differs from the last one, so 0, 0, 1, 1, 2 becomes
            // 0, 1, 2. The default of -1 lets the first 0 in.
            if (drawing.Effects.Sum(static batch => batch.Count) is var lines && seen.LastOrDefault(-1) != lines) seen.Add(lines);
            return shots == 2;
        });
        Assert.Equal([0, 1, 2, 0, 1, 2, 0], seen);          // one line while the sniper aims, two when the aim is locked
    }

    /// <summary>
    /// The canvas also holds other things, such as gate signs, so a bar is recognised by its
    /// LevelBG child. The query runs anew at each use and sees the bars of that moment.
    /// </summary>
    static IEnumerable<SceneObject> EnemyBars => SceneReferences.WorldCanvas!.Children.Where(static bar => bar.Find("LevelBG") != null);

    static PlayerGame InEmptyStage()
    {
        var game = new PlayerGame();
        game.Face();
        game.Player.SetTargetingActive(true);
        game.Module.timerPausers.Add(game);         // the agent never fires
        return game;
    }

    /// <summary>
    /// Unlike PlayerGame.Summon, this accepts enemies that are not soldiers or have no arrival, and
    /// gives them 1e6 health. The position is an offset from the player, and the yaw of 180 turns
    /// the machine towards the agent.
    /// </summary>
    static Enemy Summon(PlayerGame game, EnemyType kind, Vector3 from)
    {
        var machine = EnemyTemplates.Get(kind).Create(game.Stage.Object, game.Player.Object.Position + from, Rotations.Yaw(180));
        machine.Get<EnemyArrival>()?.Remove();
        machine.Setup(1, EnemyCategory.None);
        machine.health = 1e6f;
        game.Stage.AddEnemy(machine);
        game.Run(0.05f);
        return machine;
    }
}
