/*
 * Checks how enemies get their strength and weapons, notice and lose the agent, aim, strike, take
 * cover and react to hits. The scenes use InEmptyStage, which starts a game without enemies, and
 * then Summon exactly the enemies they need; tests that just read templates start a bare game
 * instead. Tests set fields such as health, runSpeed or attackTarget directly to rule out
 * disturbances, then wait with Run or Until and compare states or counters fed by events like
 * OnFire and OnHit. Subscriptions must come before the time in which the events are expected.
 */
namespace Game.Tests;

public sealed class EnemyTests
{
    [Theory]
    [InlineData(2, 0.75f, 1)]           // an enemy half as strong as the player has less health
    [InlineData(0.82f, 1.35f, 1)]
    [InlineData(0.79f, 1.375f, 1.25f)]  // an enemy with a skull hits harder
    [InlineData(0.5f, 1.5f, 1.25f)]
    public void HealthAndDamageDependOnThePlayersPower(float ratio, float health, float damage)
    {
        using var game = InEmptyStage();
        // Scales the enemies' power so that the ratio is the player's power divided by the
        // enemy's: 2 means an enemy half as strong, 0.5 one twice as strong. The change has to
        // come before Summon, so that the new enemy is built with it.
        Corvane.gameConfig.enemy_base_cp_multiplier *= GameUtils.GetCombatPower() / (EnemyStats.GetCombatPower(EnemyType.Pistol, 1, 0) * ratio);
        var enemy = game.Summon(EnemyType.Pistol, new(0, 0, 6));
        Assert.Equal(health, enemy.maxHealth / EnemyStats.GetHealth(EnemyType.Pistol, 1), 0.02f);
        Assert.Equal(damage, enemy.damage / EnemyStats.GetDamage(EnemyType.Pistol, 1), 0.02f);
        // The rows 0.82 and 0.79 lie on either side of the limit for a skull. Higher damage and
        // the skull must come together, while health changes without it.
        Assert.Equal(damage > 1, enemy.IsSkulled());
    }

    /// <summary>
    /// With a maximum of 100, 79 less 75 would leave 4, and the enemy dies. 81 less 75 leaves 6,
    /// which is enough to survive. 62 less 60 leaves just 2 and the enemy lives as well, because
    /// the rule needs a heavier hit than 60.
    /// </summary>
    [Theory]
    [InlineData(79, 75, 0)]
    [InlineData(81, 75, 6)]
    [InlineData(62, 60, 2)]
    public void AHeavyHitKillsIfLittleHealthWouldBeLeft(float before, float hit, float left)
    {
        using var game = InEmptyStage();
        var enemy = game.Summon(EnemyType.Pistol, new(0, 0, 6));
        (enemy.maxHealth, enemy.health) = (100, before);
        enemy.Hit(new() { damage = hit });
        Assert.Equal(left, enemy.health, 0.01f);
    }

    [Fact]
    public void TheLastEnemySurvivesShotsThatHitAfterTheAgentsFall()
    {
        using var game = InEmptyStage();
        var (first, last) = (game.Summon(EnemyType.Pistol, new(-2, 0, 6)), game.Summon(EnemyType.Pistol, new(2, 0, 6)));
        // The agent falls before the hits arrive, as with shots still in flight. The first enemy
        // dies of them, but the last one left must survive until the agent is revived.
        game.Player.LostAllHealth();
        foreach (var enemy in (Enemy[])[first, last]) enemy.Hit(new() { damage = 1e6f });
        Assert.Equal((false, true), (first.alive, last.alive));
        game.Player.Revive();
        last.Hit(new() { damage = 1e6f });
        Assert.False(last.alive);
    }

    [Fact]
    public void AnEnemyForgetsAnAgentThatItSawOnlyBriefly()
    {
        using var game = InEmptyStage();
        var soldier = game.Summon(EnemyType.Pistol, new(0, 0, 8));
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => soldier.state == SoldierState.LOOKING && soldier.attackTarget == game.Player));
        // The soldier has a target here but is not yet sure of it, so losing sight for up to half
        // a second has to clear the target.
        var wall = Wall(game, 4);
        Assert.True(game.Until(() => soldier.attackTarget == null, within: 0.5f));

        wall.DestroyNow();
        Assert.True(game.Until(() => soldier.IsSure, within: 2));
        Wall(game, 4);
        // The same half second behind a wall must change nothing once the soldier is sure: it
        // keeps its target and gives chase.
        game.Run(0.5f);
        Assert.Equal((SoldierState.CHASING, game.Player), (soldier.state, soldier.attackTarget));
    }

    [Fact]
    public void OnPatrolAnEnemyLooksAhead()
    {
        using var game = InEmptyStage();
        game.Player.SetTargetingActive(false);
        var soldier = game.Summon(EnemyType.Pistol, new(-2, 0, 5));
        var (post, other) = (soldier.Object.Position, soldier.Object.Position + new Vector3(4, 0, 0));
        // The route leads 4 to the right and back to the post without a pause. Both turns of the
        // patrol are therefore seen within a few seconds.
        soldier.Get<EnemyPatrol>()!.actions = [new(PatrolAction.Walk, other, 0), new(PatrolAction.Walk, post, 0)];
        game.Run(1);
        Assert.True(soldier.IsLookingAt(other, 0.95f));
        // A velocity towards negative X marks the way back. The 0.6 seconds after it leave time to
        // turn before the view is checked.
        Assert.True(game.Until(() => soldier.GetVelocity().X < -1, within: 5));
        game.Run(0.6f);
        Assert.True(soldier.IsLookingAt(post, 0.95f));
    }

    [Fact]
    public void AnEnemyDoesNotAimAtADeadAgent()
    {
        using var game = InEmptyStage();
        var soldier = game.Summon(EnemyType.Pistol, new(0, 0, 4));
        soldier.health = 1e6f;
        soldier.SetAttackTarget(game.Player);
        Assert.True(game.Until(() => soldier.attackModule!.state == AttackModule.State.Aiming));
        game.Player.LostAllHealth();
        // The counter is attached after this short run, so an aim begun around the moment of death
        // does not count. What counts is the time until the soldier is back on patrol.
        game.Run(0.1f);
        var aims = 0;
        soldier.attackModule!.OnStartAiming += () => aims++;
        Assert.True(game.Until(() => soldier.state == SoldierState.PATROLLING));
        Assert.Equal(0, aims);
    }

    [Fact]
    public void AnEnemyHearsShotsAndNoticesWhenANearbyEnemyIsHit()
    {
        using var game = InEmptyStage();
        var (near, friend, far) = (game.Summon(EnemyType.Pistol, new(0, 0, 9)), game.Summon(EnemyType.Pistol, new(2, 0, 12)),
            game.Summon(EnemyType.Pistol, new(0, 0, 18)));
        foreach (var soldier in (Soldier[])[near, friend, far])
        {
            // Zero angles turn the soldiers along positive Z, away from the agent, so they cannot
            // simply see it. A multiplier of 0 also makes them deaf to shots, which leaves the
            // announced hit as their one source.
            soldier.Object.EulerAngles = Vector3.Zero;
            (soldier.listenShotDistMultiplier, soldier.announceHit) = (0, 5);
        }
        near.Hit(new() { damage = 1, owner = game.Player });
        // The announcement reaches 5. The friend is about 3.6 from the soldier that is hit and
        // notices, while the far one is 9 away and does not. No game time passes, so the news must
        // spread within Hit.
        Assert.Equal((true, true, false), (near.IsSure, friend.IsSure, far.IsSure));

        far.listenShotDistMultiplier = 10;
        // Now the far soldier can hear, and the agent's own shots have to alert it.
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => far.IsSure, within: 3));
    }

    [Fact]
    public void AnEnemyDoesNotNoticeANearbyAgentBehindAWall()
    {
        using var game = InEmptyStage();
        var soldier = game.Summon(EnemyType.Pistol, new(0, 0, 4));
        Wall(game, 2);
        game.Player.SetTargetingActive(true);
        game.Run(3);
        Assert.False(soldier.IsSure);
    }

    [Fact]
    public void AnEnemyShootsOnlyAlongAClearLine()
    {
        using var game = InEmptyStage();
        var soldier = game.Summon(EnemyType.Pistol, new(0, 0, 5));
        (soldier.runSpeed, soldier.health) = (0, 1e6f);
        var shots = 0;
        soldier.attackModule!.OnFire += () => shots++;
        var wall = Wall(game, 2);
        soldier.SetAttackTarget(game.Player);
        game.Run(2);
        Assert.Equal((SoldierState.CHASING, 0), (soldier.state, shots));

        wall.DestroyNow();
        // Health is read after the wall has gone, so the loss must come from a shot along the
        // clear line.
        var health = game.Player.health;
        Assert.True(game.Until(() => game.Player.health < health, within: 3));
        Assert.True(shots > 0);
    }

    [Fact]
    public void AnEnemyHitsAnAgentInAGapThatIsTooNarrowForTheEnemy()
    {
        using var game = InEmptyStage();
        // The inner faces are at X -0.5 and 0.5, so the agent stands in a gap 1 wide. BlockBy is
        // needed as well, to make the walls count for navigation.
        SceneObject[] walls = [game.Wall(new(-0.6f, 1, 0.5f), new(0.2f, 2, 3)), game.Wall(new(0.6f, 1, 0.5f), new(0.2f, 2, 3))];
        foreach (var wall in walls) game.Stage.navigation.BlockBy(wall);
        var director = game.Summon(EnemyType.BatElectricMiniBoss, new(3, 0, 0));
        // Confirms the premise: if the enemy could reach the agent, the hit below would say
        // nothing about the gap.
        Assert.False(director.IsDestinationReachable(game.Player.Object.Position));
        director.SetAttackTarget(game.Player);
        var health = game.Player.health;
        Assert.True(game.Until(() => game.Player.health < health, within: 12));
    }

    [Fact]
    public void AfterAStunAnEnemyMustAimAgain()
    {
        using var game = InEmptyStage();
        var soldier = game.Summon(EnemyType.Pistol, new(0, 0, 5));
        (soldier.runSpeed, soldier.health) = (0, 1e6f);
        var shots = 0;
        soldier.attackModule!.OnFire += () => shots++;
        soldier.SetAttackTarget(game.Player);
        Assert.True(game.Until(() => soldier.attackModule.state == AttackModule.State.Aiming));
        var aim = soldier.attackModule.weaponData!.aimTime;
        game.Run(aim * 0.8f);
        soldier.mods.Add(ModificationType.STUNNED, 1, 0.5f, game.Player);
        // Before and after the stun the soldier aims for 0.8 of its aim time, 1.6 in all. An aim
        // that was merely interrupted would have fired by now, so zero shots shows that it began
        // anew.
        game.Run(0.5f + aim * 0.8f);
        Assert.Equal(0, shots);
        Assert.True(game.Until(() => shots > 0, within: aim + 1));
    }

    [Fact]
    public void AnEnemyWithABatPushesTheAgentAndHitsNoOtherEnemy()
    {
        using var game = InEmptyStage();
        var (bat, friend) = (game.Summon(EnemyType.Bat, new(0, 0, 1.5f)), game.Summon(EnemyType.Pistol, new(0.7f, 0, 0)));
        (friend.IsEnabled, friend.Get<Walker>()!.IsEnabled) = (false, false);
        var (place, wrong) = (game.Player.Object.Position, 0);
        bat.health = 1e6f;
        // Counts hits by the bat alone, because the agent's shots may strike the friend too.
        friend.OnHit += hit => wrong += hit.owner == bat ? 1 : 0;
        bat.SetAttackTarget(game.Player);
        Assert.True(game.Until(() => game.Player.health < game.Player.maxHealth, within: 5));
        game.Run(0.3f);
        Assert.Equal(0, wrong);
        // The bat stands on the positive side of Z, so a push away from it lowers the agent's Z.
        Assert.True(game.Player.Object.Position.Z < place.Z - 0.1f);
    }

    [Fact]
    public void AnEnemyThatCannotStepAsideKeepsShooting()
    {
        using var game = InEmptyStage();
        var soldier = game.Summon(EnemyType.Pistol, new(0, 0, 3));
        soldier.strafeEnabled = true;
        soldier.strafeInterval = 0.5f;
        soldier.maxStrafeDistance = 100;
        // Without pushes, and with a million health on both sides, neither a knockback nor a death
        // can interrupt the shooting.
        soldier.pushForceMultiplier = 0;
        soldier.health = game.Player.health = 1e6f;
        soldier.SetAttackTarget(game.Player);
        var shots = 0;
        soldier.attackModule!.OnFire += () => shots++;
        game.Run(6);
        Assert.True(shots > soldier.weapon!.ammo, $"{shots} shots");
    }

    [Fact]
    public void AGrenadierRunsBehindCoverAndThrowsFromThere()
    {
        using var game = InEmptyStage();
        // The cover spans X from 1 to 4 beside the grenadier and is 3 high, so a few steps to the
        // right hide it from the agent.
        game.Wall(new(2.5f, 1, 4), new(3, 3, 0.2f));
        var grenadier = game.Summon(EnemyType.Grenadier, new(0, 0, 4));
        grenadier.health = game.Player.health = 1e6f;
        grenadier.SetAttackTarget(game.Player);
        var throws = 0;
        grenadier.attackModule!.OnFire += () => throws++;
        Assert.True(game.Until(() => throws == 1));
        // After the first throw the grenadier has 3 seconds to get out of sight. The second throw
        // must then come while the direct way to the agent is still blocked.
        Assert.True(game.Until(() => !grenadier.CanSeeTargetFrom(game.Player, 11, grenadier.targetPoint.Position), within: 3));
        Assert.True(game.Until(() => throws == 2));
        Assert.False(grenadier.HasFreeWayTo(game.Player));

        // Unable to run any more, the grenadier must go on throwing from where it is and not wait
        // for a move that cannot happen.
        grenadier.runSpeed = 0;
        Assert.True(game.Until(() => throws == 5, within: 30));
    }

    [Fact]
    public void APushMovesAnEnemyTheFullDistanceButNeverOffTheFloor()
    {
        using var game = InEmptyStage();
        var soldier = game.Summon(EnemyType.Pistol, new(0, 0, 3));
        soldier.pushForceMultiplier = 1;
        var start = soldier.Object.Position;
        // Damage of 0 keeps the soldier alive and isolates the push. Just the distance along X is
        // compared, with the 5 in Y left out.
        soldier.Hit(new() { damage = 0, pushForce = new(1.5f, 5, 0) });
        game.Run(0.3f);
        Assert.Equal(1.5f, soldier.Object.Position.X - start.X, 0.05f);

        // A push of 200 would carry the soldier far past the edge, so it must be stopped on the
        // floor, within 0.1 of a place that can be walked on.
        soldier.Hit(new() { damage = 0, pushForce = new(200, 0, 0) });
        game.Run(0.4f);
        Assert.True(soldier.Get<Walker>()!.IsOnSurface);
        Assert.True(game.Stage.navigation.Nearest(soldier.Object.Position, 0.1f, out _, 0.3f));
    }

    [Theory]
    [InlineData(EnemyType.Bat, 1)]
    [InlineData(EnemyType.Boxer, 2)]
    [InlineData(EnemyType.Tentacles, 4)]
    public void EveryBlowLandsNearTheMiddleOfItsAnimation(EnemyType kind, int blows)
    {
        using var game = InEmptyStage();
        var soldier = game.Summon(kind, new(0, 0, 1.2f));
        soldier.health = 1e6f;
        soldier.SetAttackTarget(game.Player);
        var animator = soldier.GetInChildren<Animator>()!;
        var (isHit, moments) = (false, new List<float>());
        game.Player.OnHit += _ => isHit = true;
        for (var frame = 0; frame < 180 && moments.Count < blows; frame++)
        {
            // Advancing by a single frame ties the animator's time to the frame of the blow;
            // longer steps would blur it beyond the tolerance of 0.02.
            game.Run(GameProcess.UsualFrame);
            // Heals the agent after each frame, so that no series of blows can kill it and end the
            // attack.
            game.Player.health = game.Player.maxHealth;
            if (isHit) moments.Add(animator.NormalizedTime());
            isHit = false;
        }
        // The count is checked first, since the loop may also end after 180 frames with blows
        // missing, and Assert.All would accept the shorter list.
        Assert.Equal(blows, moments.Count);
        Assert.All(moments, moment => Assert.Equal(0.45f, moment, 0.02f));
    }

    [Theory]
    [InlineData(EnemyType.BatMiniBoss, WeaponId.ENEMY_MINIBOSS_BAT)]
    [InlineData(EnemyType.PistolMiniBoss, WeaponId.ENEMY_ELITE_PISTOL)]
    [InlineData(EnemyType.BatElectricMiniBoss, WeaponId.ENEMY_MINIBOSS_ELECTROBAT)]
    [InlineData(EnemyType.RocketLauncherMiniBoss, WeaponId.ENEMY_GLAUNCHER)]
    [InlineData(EnemyType.MutantScientistMiniBoss, WeaponId.ENEMY_MUTANT)]
    [InlineData(EnemyType.KnifeElite, WeaponId.ENEMY_ELITE_KNIFE)]
    [InlineData(EnemyType.TentaclesElite, WeaponId.ENEMY_TENTACLES)]
    public void ElitesAndMinibossesCarryABetterWeaponIfThereIsOne(EnemyType kind, WeaponId weapon)
    {
        using var game = Quellmark.Start();
        // The weapon is read from the template's sample, so neither a stage nor a living enemy is
        // needed.
        Assert.Equal(weapon, EnemyTemplates.Get(kind).Sample.weapon!.id);
    }

    [Fact]
    public void TheMinibossOfEveryAreaHasAWeapon()
    {
        using var game = Quellmark.Start();
        foreach (var area in WorldController.GetConfig().worlds.SelectMany(static world => world.areas))
            if (area.miniboss is { } boss) Assert.NotNull(EnemyTemplates.Get(boss.type).Sample.weapon);
    }

    [Fact]
    public void EveryEnemyComesWithItsOwnWeaponAndTitle()
    {
        using var game = InEmptyStage();
        var kinds = EnemyMap.Loaded.trades.Where(static trade => trade.category != EnemyCategory.Turret).SelectMany(static trade => trade.types);
        foreach (var (place, kind) in kinds.Index())
        {
            // Each pair has its own place, away from the enemies that died before.
            Vector3 middle = new(place % 7 * 4 - 12, 0, 6 + place / 7 * 3);
            // Seven columns lie 4 apart and rows 3 apart: place 9 is column 2 of row 1, so its
            // middle is (-4, 0, 9). Adding 1 to a kind relies on the elite coming directly after
            // its plain version in EnemyType.
            var (plain, elite) = (game.Summon(kind, middle - Vector3.UnitX), game.Summon(kind + 1, middle + Vector3.UnitX));
            game.Run(0.1f);
            // ENEMY_PISTOL is accepted for two kinds; with any other it means that the enemy has
            // no weapon of its own.
            Assert.True(kind is EnemyType.Pistol or EnemyType.PistolGunRange || plain.weapon!.id != WeaponId.ENEMY_PISTOL, $"{kind}");
            Assert.Equal(LocalizedUIText.GetString("enemy_senior", plain.GetTitle()), elite.GetTitle());
            Assert.All([plain, elite], static enemy => Assert.NotEmpty(enemy.GetFace().Parts));
            Assert.Equal(1.25f, elite.Object.Scale.Y / plain.Object.Scale.Y, 0.001f);
            plain.Hit(new() { damage = 1e6f, direction = Vector3.UnitZ });
            elite.Hit(new() { damage = 1e6f, direction = Vector3.UnitZ });
            game.Run(0.1f);
        }
        // Reading the log at the end covers the summons and deaths of all pairs.
        Assert.DoesNotContain(game.Log.Entries, static entry => entry.Level == LogLevel.Error);
    }

    [Fact]
    public void TheRingOfADefeatedEnemyComesToRestBesideAWallNotInIt()
    {
        using var game = InEmptyStage();
        game.Wall(new(1.2f, 1, 0), new(1, 2, 12));
        var start = game.Player.Object.Position;
        var ring = ObjectPool.Show(RollingRing.Template, start + new Vector3(0.4f, 1, 0));
        ring.Get<RollingRing>()!.Roll(new(0, 0, 2), ground: 0, size: 3);
        game.Run(2);
        // The wall's near face is at 0.7 and the ring starts at 0.4, rolling parallel to it. A
        // resting place of at most 0.15 means that it has moved away from the wall to make room
        // for its size.
        Assert.InRange(ring.Position.X - start.X, -5, 0.15f);
    }

    /// <summary>
    /// Starts a game and calls Face without positions, which leaves the stage empty. The caller
    /// owns the result and has to dispose of it.
    /// </summary>
    static PlayerGame InEmptyStage()
    {
        var game = new PlayerGame();
        game.Face();
        return game;
    }

    /// <summary>
    /// At 12 wide and 3 high, the wall blocks the view between the agent and an enemy straight
    /// ahead.
    /// </summary>
    static SceneObject Wall(PlayerGame game, float ahead) => game.Wall(new(0, 1, ahead), new(12, 3, 0.2f));
}
