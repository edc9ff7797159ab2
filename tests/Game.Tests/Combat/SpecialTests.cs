/*
 * Follows special attacks of enemies from the warning through the strike to the end, and checks
 * how stuns, frost, cover, death or a missing target change this course. Most tests take a stage
 * from InEmptyStage and let Begin summon one enemy and start its attack. They then watch Phase go
 * from Preparing over Active to None while game time runs, and notice hits through the agent's
 * OnHit. The tests of when an attack becomes ready set up the soldier themselves, because Begin
 * would skip the waiting.
 */
namespace Game.Tests;

/// <summary>Special attacks warn the agent, strike and end. Their damage is checked by <c>./test --campaign --specials</c>.</summary>
public sealed class SpecialTests
{
    [Theory]
    [InlineData(EnemyType.ScientistGirl)]
    [InlineData(EnemyType.Knife)]
    [InlineData(EnemyType.Sumo)]
    [InlineData(EnemyType.OfficeRifle)]
    [InlineData(EnemyType.HelmetLMG)]
    [InlineData(EnemyType.Katana)]
    [InlineData(EnemyType.Bat)]
    [InlineData(EnemyType.Boxer)]
    [InlineData(EnemyType.ForestHunter)]
    [InlineData(EnemyType.Molotov)]
    [InlineData(EnemyType.CasinoSniperElite)]
    [InlineData(EnemyType.DreadedPunk)]
    public void ASpecialAttackHurtsAStandingAgentOnlyAfterItsWarning(EnemyType kind)
    {
        using var game = InEmptyStage();
        var (special, soldier) = Begin(game, kind);
        // The attack may change the speed, so it is remembered here and must be back at the end.
        var (speed, isHurt) = (soldier.runSpeed, false);
        game.Player.OnHit += _ => isHurt = true;
        game.Run(1);
        var pose = AnimationController.GetSpecial(special.animationSet, second: false);
        Assert.True(soldier.GetInChildren<Animator>()!.IsInState(pose), "The soldier does not show what it prepares.");
        Assert.True(game.Until(() => special.Phase == SpecialPhase.Active, within: 2.5f));
        // The strike has only just begun, so a hit up to here would have come during the warning.
        Assert.False(isHurt);
        Assert.True(game.Until(() => special.Phase == SpecialPhase.None, within: 6));
        // The soldier starts at a greater Z than the agent, so a smaller one means that it ran
        // past.
        if (special is SpecialDash) Assert.True(soldier.Object.Position.Z < game.Player.Object.Position.Z, "The dash does not lead past the agent.");
        game.Run(0.5f);
        Assert.True(isHurt);
        // The figure may lean or turn during the attack. A rotation left over would make the
        // soldier walk askew from then on.
        Assert.Equal((speed, Quaternion.Identity), (soldier.runSpeed, soldier.GetInChildren<Animator>()!.Object.LocalRotation));
        Assert.DoesNotContain(Visual.All, static mark => mark is DangerLane or DangerSector);
        Assert.True(soldier.Get<Walker>()!.IsOnSurface);
    }

    [Theory]
    [InlineData(EnemyType.Katana, 2.2f)]        // just before the blow
    [InlineData(EnemyType.Sumo, 2.4f)]          // in the air
    [InlineData(EnemyType.Boxer, 1)]
    public void AStunEndsASpecialAttackAtAnyMoment(EnemyType kind, float after)
    {
        using var game = InEmptyStage();
        var (special, soldier) = Begin(game, kind);
        game.Run(after);
        var isHurt = false;
        // Attached just before the stun, so only hits that come after it count.
        game.Player.OnHit += _ => isHurt = true;
        soldier.mods.Add(ModificationType.STUNNED, 1, 1.5f, game.Player);
        game.Run(1.2f);
        Assert.Equal((SpecialPhase.None, SoldierState.CHASING, false), (special.Phase, soldier.state, isHurt));
        // A soldier stunned in its leap must be back on the ground and not hang in the air.
        Assert.Equal(0, soldier.Object.Position.Y, 0.05f);
    }

    [Theory]
    [InlineData(EnemyType.Katana, 2.2f)]        // just before the blow
    [InlineData(EnemyType.Sumo, 2.1f)]          // on the way up
    [InlineData(EnemyType.Knife, 2.1f)]         // in the middle of the dash
    [InlineData(EnemyType.Scimitar, 2.3f)]
    [InlineData(EnemyType.Bat, 2.2f)]
    public void AFrozenEnemyPausesItsSpecialAttack(EnemyType kind, float after)
    {
        using var game = InEmptyStage();
        var (special, soldier) = Begin(game, kind);
        game.Run(after);
        soldier.mods.Add(ModificationType.FROZEN, 1, 3, game.Player);
        // One frame lets the frost take hold before the place is remembered.
        game.Run(GameProcess.UsualFrame);
        var (place, hits) = (soldier.Object.Position, 0);
        game.Player.OnHit += _ => hits++;
        // Stays just inside the 3 seconds of frost. The attack must still be active then, without
        // having moved on or hit.
        game.Run(2.9f);
        Assert.Equal((SpecialPhase.Active, 0), (special.Phase, hits));
        Assert.Equal(0, Vector3.Distance(place, soldier.Object.Position), 0.2f);

        Assert.True(game.Until(() => special.Phase == SpecialPhase.None, within: 4));
        // After the thaw the attack goes on to its strike: frost delays it, while a stun ends it.
        Assert.True(hits > 0);
        Assert.Equal(0, soldier.Object.Position.Y, 0.05f);
    }

    [Theory]
    [InlineData(EnemyType.Bat, 2, 0)]
    [InlineData(EnemyType.BatMiniBoss, 1.6f, 1)]
    [InlineData(EnemyType.BatMiniBoss, 2.5f, -1)]
    [InlineData(EnemyType.BatMiniBoss, 0, -0.5f, true)]
    [InlineData(EnemyType.Knife, 1.2f, 0)]
    [InlineData(EnemyType.Knife, 0, 5.5f)]
    public void ARunningEnemyHurtsTheAgentOnlyOnMarkedGround(EnemyType kind, float aside, float ahead, bool isBehindCover = false)
    {
        using var game = InEmptyStage();
        if (isBehindCover) game.Wall(new(0, 0.5f, 0.8f), new(3, 1, 0.5f));
        var (special, _) = Begin(game, kind);
        Assert.True(game.Until(() => special.Phase == SpecialPhase.Active, within: 3));
        var place = game.Player.Object.Position + new Vector3(aside, 0, ahead);
        // The agent is moved only when the run has begun, so the lane can no longer be aimed at
        // the new place.
        game.Player.Teleport(place, continuous: false);
        var outside = new List<float>();
        game.Player.OnHit += _ =>
        {
            var lane = Visual.All.OfType<DangerLane>().Single();
            var spot = lane.Object.InverseTransformPoint(game.Player.Object.Position);
            // The largest overshoot past the sides, the far end and the near end; zero or less is
            // inside. In a lane 2 wide and 8 long, an agent at X 1.5 and Z 4 is 0.5 outside, and
            // at X 0.5 it is 0.5 inside.
            outside.Add(Math.Max(Math.Abs(spot.X) - lane.width / 2, Math.Max(spot.Z - lane.length, -spot.Z)));
        };
        game.Until(() => special.Phase != SpecialPhase.Active, within: 4);
        // Without a hit the next check would pass with nothing to look at.
        Assert.NotEmpty(outside);
        Assert.All(outside, static metres => Assert.True(metres <= 0, $"The agent was hurt {metres:0.0} m outside the mark."));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(3, false)]
    public void TheMarkOfAShotLeadsOverLowCover(float height, bool leadsOver)
    {
        using var game = InEmptyStage();
        game.Wall(new(0, height / 2, 1.5f), new(3, height, 0.5f));
        var (_, archer) = Begin(game, EnemyType.ArcherElite);
        game.Run(1);
        var lane = Visual.All.OfType<DangerLane>().Single();
        // Over the wall of height 1 the lane reaches beyond the agent. The wall of height 3 ends
        // it before the agent.
        Assert.Equal(leadsOver, lane.length > Vector3.Distance(archer.Object.Position, game.Player.Object.Position));
    }

    [Theory]
    [InlineData(EnemyType.GrenadierElite)]
    [InlineData(EnemyType.Dynamite)]
    [InlineData(EnemyType.Molotov)]
    public void AThrowLeavesTheHandWhileItSwingsForward(EnemyType kind)
    {
        using var game = InEmptyStage();
        var (_, soldier) = Begin(game, kind);
        // How far the hand is ahead of the body, measured along the direction in which the soldier
        // looks.
        float Reach() => Vector3.Dot(soldier.GetBulletSpawnTransform(0).Position - soldier.Object.Position, soldier.Object.Forward);
        Assert.True(game.Until(static () => Scenes.Active.FindAll<WeaponDamageEntity>().Count > 0, within: 4));
        var before = Reach();
        game.Run(0.05f);
        // The hand must still be moving forward just after the release. Near the end of the swing
        // it would gain less than 0.05.
        Assert.InRange(Reach() - before, 0.05f, 1);
    }

    [Theory]
    [InlineData(true, 0.6f)]
    [InlineData(false, 1.4f)]
    public void AnEnemyThatDiesOrIsStunnedInALeapFallsFromThere(bool dies, float highest)
    {
        using var game = InEmptyStage();
        var (_, soldier) = Begin(game, EnemyType.Sumo);
        var hips = soldier.GetInChildren<Figure>()!.Bone(BodyBone.Hips);
        Assert.True(game.Until(() => hips.Position.Y > 2, within: 4));
        if (dies) soldier.LostAllHealth();
        else soldier.mods.Add(ModificationType.STUNNED, 1, 1.5f, game.Player);
        // Two frames later the hips must still be high, so the body falls from its place in the
        // air and does not jump to the ground.
        game.Run(2 * GameProcess.UsualFrame);
        Assert.True(hips.Position.Y > 1.5f);
        game.Run(1.5f);
        // A dead body lies with its hips below 0.6, while a stunned soldier stays on its feet and
        // may reach 1.4.
        Assert.InRange(hips.Position.Y, 0, highest);
        Assert.Equal(0, soldier.GetInChildren<UnderTheBody>()!.Object.Position.Y, 0.05f);
    }

    [Fact]
    public void AnEnemyWithoutATargetBeginsNoSpecialAttack()
    {
        using var game = InEmptyStage();
        var soldier = game.Summon(EnemyType.Knife, new(0, 0, 9));
        // Sets the state by hand without giving a target. The soldier has to fall back to
        // patrolling.
        soldier.state = SoldierState.SPECIAL;
        game.Run(0.1f);
        Assert.Equal((SpecialPhase.None, SoldierState.PATROLLING), (soldier.Get<SpecialActiveBase>()!.Phase, soldier.state));
    }

    [Fact]
    public void ASpecialAttackIsReadyAfterAWhileAndBeginsAtTheRightDistance()
    {
        using var game = InEmptyStage();
        var soldier = game.Summon(EnemyType.Katana, new(0, 0, 9));
        // Keeps the soldier at a distance of 9, outside the limits of 2 to 7.
        soldier.runSpeed = 0;
        var special = soldier.Get<SpecialSmash>()!;
        (special.specialInterval, special.distanceLimits) = (new(5, 5), new(2, 7));
        soldier.SetAttackTarget(game.Player);
        // The interval is exactly 5 seconds, so after 11 only the distance can hold the attack
        // back. It begins as soon as the limit is raised to 10.
        game.Run(11);
        Assert.Equal(SpecialPhase.None, special.Phase);
        special.distanceLimits = new(2, 10);
        game.Run(0.1f);
        Assert.Equal((SpecialPhase.Preparing, true), (special.Phase, soldier.IsSpecial()));
    }

    [Fact]
    public void AnEnemyWithTwoSpecialAttacksUsesTheOneThatIsReady()
    {
        using var game = InEmptyStage();
        var root = EnemyTemplates.Get(EnemyType.Bat).Build();
        // The second attack and the component that chooses between them are added before Wake,
        // while the soldier is still being put together.
        var (advance, spin) = (root.Get<SpecialMeleeAdvance>()!, root.Add<SpecialSpin>());
        root.Add<MultiSpecial>();
        (advance.specialInterval, spin.specialInterval) = (new(60, 60), new(0.2f, 0.2f));
        root.Position = game.Player.Object.Position + new Vector3(0, 0, 6);
        var soldier = root.Wake().Get<Soldier>()!;
        soldier.Get<EnemyArrival>()!.Remove();
        soldier.Setup(1, EnemyCategory.None);
        game.Stage.AddEnemy(soldier);
        soldier.SetAttackTarget(game.Player);
        // The spin is ready after 0.2 seconds and the advance only after 60, so the choice is
        // clear.
        Assert.True(game.Until(() => spin.Phase == SpecialPhase.Preparing, within: 1));
        Assert.Equal(SpecialPhase.None, advance.Phase);
    }

    [Theory]
    [InlineData(EnemyType.OfficeEngineer, EnemyType.EngineerCaseTurret)]
    [InlineData(EnemyType.MobRollerElite, EnemyType.RollerRobot)]
    public void AMachineThrownByAnEnemyAttacksTheAgent(EnemyType kind, EnemyType thrown)
    {
        using var game = InEmptyStage();
        var (special, soldier) = Begin(game, kind);
        Assert.True(game.Until(() => game.Stage.enemies.Exists(enemy => enemy.type == thrown), within: 5));
        var landed = game.Stage.enemies.Find(enemy => enemy.type == thrown)!;
        // The machine has landed, is switched on and already has the agent as its target.
        Assert.Equal((true, game.Player, 0), (landed.IsEnabled, landed.attackTarget, MathF.Round(landed.Object.Position.Y)));
        Assert.True(Vector3.Distance(landed.Object.Position, game.Player.Object.Position) < 4);
        game.Until(() => special.Phase == SpecialPhase.None);
        // Long enough for another attack to begin, which must not happen.
        game.Run(11);
        Assert.False(soldier.IsSpecial());
    }

    [Fact]
    public void SomeSpecialAttacksBelongOnlyToElitesAndMinibosses()
    {
        // Only the templates are looked at, so no fight is started.
        using var game = Quellmark.Start();
        Assert.Null(EnemyTemplates.Get(EnemyType.Pistol).Sample.Get<SpecialShoot>());
        Assert.NotNull(EnemyTemplates.Get(EnemyType.PistolElite).Sample.Get<SpecialShoot>());
        Assert.NotNull(EnemyTemplates.Get(EnemyType.PistolMiniBoss).Sample.Get<SpecialShoot>());
    }

    /// <summary>
    /// Face without positions leaves the stage without enemies, so that nobody else can hurt the
    /// agent.
    /// </summary>
    static PlayerGame InEmptyStage()
    {
        var game = new PlayerGame();
        game.Face();
        return game;
    }

    /// <summary>
    /// Starts the attack at once instead of waiting until it is ready. The enemy stands 1.5 beyond
    /// its smallest distance, for example at 3.5 for limits of 2 to 7. Both sides get a million
    /// health, so neither dies before the end.
    /// </summary>
    static (SpecialActiveBase Special, Soldier Soldier) Begin(PlayerGame game, EnemyType kind)
    {
        var likes = EnemyTemplates.Get(kind).Sample.Get<SpecialActiveBase>()!.distanceLimits;
        var soldier = game.Summon(kind, new(0, 0, likes.X + 1.5f));
        soldier.health = soldier.maxHealth = 1e6f;
        game.Player.health = game.Player.maxHealth = 1e6f;
        // Pauses the timer of the agent's attack for as long as the soldier is in the list.
        game.Player.attackModule!.timerPausers.Add(soldier);
        soldier.SetAttackTarget(game.Player);
        soldier.state = SoldierState.SPECIAL;
        // The state takes effect only when time runs. The times in the tests count from the end of
        // this short step.
        game.Run(0.05f);
        return (soldier.Get<SpecialActiveBase>()!, soldier);
    }
}
