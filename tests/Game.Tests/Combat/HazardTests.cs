/*
 * Runs dangerous ground, grenades, rockets, beams and special shots in a simulated game and checks
 * when, where and how often they hurt. The constructor sets a switched-off enemy before the agent
 * and records the time of every hit on that agent in hits, which many of the tests read. A test
 * builds a hazard from a template, may change its numbers, wakes it and calls Setup with an owner;
 * then it runs the game for some seconds or until a condition holds. Setup always comes after
 * Wake, and numbers meant to be in place at waking go between Build and Wake.
 */
namespace Game.Tests;

/// <summary>Dangerous ground, and flying things other than bullets.</summary>
public sealed class HazardTests : IDisposable
{
    readonly PlayerGame game = new();
    readonly Soldier enemy;
    /// <summary>
    /// Game times, not damages, so that a test can check the delay before the first hit as well as
    /// the count. A test with two parts must clear the list between them.
    /// </summary>
    readonly List<float> hits = [];

    public HazardTests()
    {
        game.Face();
        enemy = game.Summon(EnemyType.Pistol, new(0, 0, 6));
        game.Run(0.02f);                // the agent takes up the weapon
        // The enemy stays in the scene as the owner of hazards, or as their victim; switched off,
        // it adds no attacks of its own to hits.
        enemy.IsEnabled = false;
        game.Module.timerPausers.Add(this);             // the agent does not shoot
        game.Player.OnHit += _ => hits.Add(Time.Now);
    }

    public void Dispose() => game.Dispose();

    /// <summary>Builds a hazard but does not wake it, so that a test can change its numbers.</summary>
    static T Build<T>(string template) where T : Component => ContentLibrary.Game.Template(template).Build().Get<T>()!;

    /// <summary>
    /// Returns the component found on the object that Wake hands back, so callers should go on with
    /// the result.
    /// </summary>
    static T Wake<T>(T built) where T : Component => built.Object.Wake().Get<T>()!;

    /// <summary>
    /// Read anew at each use, so it follows the agent if it is pushed or walks.
    /// </summary>
    Vector3 Here => game.Player.Object.Position;

    [Fact]
    public void ADamagingLineHitsTheAgentTenTimesAndDisappears()
    {
        var line = Build<DamagingLine>("CompanyRay");
        line.firstTickDelay = 0.25f;
        line.tickInterval = 0.25f;
        line.totalTicks = 10;
        // With no time spent on growing, the line has its full length at once and the tick times
        // below depend on the delay and interval alone.
        line.lengthDuration = 0;
        Wake(line);
        var start = Time.Now;
        line.Setup(enemy, 5, Here - new Vector3(0, -1, 3));
        Assert.True(game.Until(() => !line.IsHurting));
        Assert.Equal(10, hits.Count);
        // The first tick comes after the delay of 0.25 s and the tenth nine intervals later: 0.25
        // + 9 * 0.25 = 2.5 s. The leeway of 0.04 s allows for ticks falling on whole frames.
        Assert.Equal((0.25f, 2.5f), (hits[0] - start, hits[^1] - start),
            (one, other) => Near(one.Item1, other.Item1) && Near(one.Item2, other.Item2));
        // The line stops hurting before its object is switched off, so the two are awaited
        // separately.
        Assert.True(game.Until(() => !line.Object.Active, within: 1.1f));

        static bool Near(float one, float other) => MathF.Abs(one - other) < 0.04f;
    }

    [Fact]
    public void AFireTrailHurtsOnlyWhereItBurns()
    {
        var line = Wake(Build<DamagingMovingLine>("CompanyFireTrail"));
        // The trail begins one unit beside the agent and its endpoint is never moved, so it burns
        // out without touching anyone.
        line.Setup(enemy, 5, Here - Vector3.UnitX);
        Assert.True(game.Until(() => !line.Object.Active, within: line.duration + 1.1f));
        Assert.Empty(hits);
        // The same trail is used a second time: it was switched off at the end of its run and must
        // be active again before Setup.
        line.Object.Active = true;
        line.Setup(enemy, 5, Here - Vector3.UnitX * 3);
        // Start and end now lie three units on either side of the agent, so the burning stretch
        // runs right through it.
        line.UpdateEndpoint(Here + Vector3.UnitX * 3);
        Assert.True(game.Until(() => !line.IsHurting));
        Assert.NotEmpty(hits);
    }

    [Fact]
    public void AGrowingZoneReachesFurtherWithTime()
    {
        var zone = Build<DamagingZone>("CompanyPuddle");
        zone.radius = 4;
        zone.scaleDuration = 1;
        zone.firstTickDelay = 0.25f;
        zone.tickInterval = 0.25f;
        Wake(zone);
        var start = Time.Now;
        // Ticks fall at 0.25, 0.5 and 0.75 s while the zone grows to radius 4 within 1 s. At an
        // even pace from nothing it would span 1 unit at the first tick and 3 at the third, and
        // the agent is 2.8 away. The range below therefore shuts out the first tick but admits the
        // second, as the agent's own width counts too.
        zone.Setup(enemy, 1, Here + Vector3.UnitX * 2.8f);
        Assert.True(game.Until(() => hits.Count > 0));
        Assert.InRange(hits[0] - start, 0.45f, 0.8f);
    }

    [Fact]
    public void AFrostPuddleHurtsAndChillsAnEnemy()
    {
        var zone = Wake(Build<WeaponDamagingZone>("Frost"));
        zone.Object.Position = enemy.Object.Position;
        var weapon = game.Module.weaponInfo!;
        weapon.overrideDamage = 57;
        zone.weaponDamageMultiplier = 0.1f;
        var damages = new List<float>();
        enemy.OnHit += hit => damages.Add(hit.damage);
        zone.Setup(game.Player, weapon, enemy.Object.Position, 0);
        // A tenth of 57 is 5.7, which is rounded to 6.
        Assert.Equal(6, zone.GenerateHit().damage);
        game.Run(1.1f);
        Assert.Equal(3, damages.Count);
        Assert.Equal(60, enemy.mods.GetValue(ModificationType.CHILL));
        Assert.True(game.Until(() => !zone.Object.Active, within: 4.2f));
        // The agent owns this puddle, and it lies under the enemy, so no hit on the agent may be
        // recorded.
        Assert.Empty(hits);
    }

    /// <summary>
    /// The second case is 604800 s. Near that value neighbouring floats lie 0.0625 s apart, which
    /// is longer than a usual frame, so a timer that compares or adds up such times can easily
    /// drift.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(7 * 24 * 3600)]
    public void FireHurtsAsOftenWhenTheGameHasBeenOpenForAWeek(float seconds)
    {
        // This test runs a game of its own beside the one from the constructor. It counts burns
        // itself because hits listens to the other game's agent.
        using var open = Quellmark.Start(seed: 1);
        // One frame of UsualFrame seconds at this scale moves the clock by UsualFrame + seconds.
        // With 0 the scale is 1 and the frame is an ordinary one. The jump is made before the
        // level is entered, so nothing in the level lives through it.
        Time.Scale = 1 + seconds / GameProcess.UsualFrame;
        open.Frame();
        Time.Scale = 1;
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        open.EnterLevel();
        open.Run(0.5f);
        var (player, thrower, burns) = (SceneReferences.Player!, SceneReferences.LevelController!.currentStage!.enemies[0], 0);
        // Enough health to outlive the whole fire, which would otherwise be cut short by the
        // agent's death.
        player.health = player.maxHealth = 1e6f;
        player.OnHit += _ => burns++;
        var fire = Wake(Build<WeaponDamagingZone>("CompanyBlaze"));
        (fire.damageInterval, fire.Object.Position) = (0.25f, player.Object.Position);
        fire.Setup(thrower, thrower.attackModule!.weaponInfo!, player.Object.Position, 0);
        Assert.True(open.Until(() => !fire.Object.Active));
        // At one burn each 0.25 s, 13 or 14 burns mean a little over three seconds of fire,
        // whatever the clock showed at the start.
        Assert.InRange(burns, 13, 14);
    }

    [Fact]
    public void AnEnemysVolleyHitsTheAgentButNotOtherEnemies()
    {
        // The friend stands on the line of fire, nearer to the agent than the shooter, so the
        // middle shot has to pass it.
        var friend = game.Summon(EnemyType.Pistol, new(0, 0, 3));
        friend.IsEnabled = false;
        var friendHits = 0;
        friend.OnHit += _ => friendHits++;
        enemy.attackTarget = game.Player;
        var volley = Wake(Build<MultiProjectileSpawner>("CompanyVolley"));
        (volley.count, volley.spreadAngle) = (3, 180);
        volley.Object.Position = enemy.targetPoint.Position;
        volley.Setup(enemy, enemy.attackModule!.weaponInfo!, game.Player.targetPoint.Position, 0);
        // The spawner is done once Setup returns. Its shots are separate objects under the pool's
        // parent, collected here while they fly so that the last check can look at the same ones.
        Assert.False(volley.Object.Active);
        var shots = ObjectPool.PoolParent.AllInChildren<BasicProjectile>();
        // The spread is the whole angle from the first shot to the last: three shots over 180
        // degrees stand 90 apart, around the 180 that leads to the agent. Only that middle one can
        // hit, hence the single hit below.
        Assert.Equal([90, 180, 270], shots.Select(shot => (int)MathF.Round(shot.Object.EulerAngles.Y)).Order());
        game.Run(2);
        Assert.Single(hits);
        Assert.Equal(0, friendHits);
        game.Run(3);
        Assert.All(shots, shot => Assert.False(shot.Object.Active));
    }

    [Fact]
    public void ASeekingShotSteersTowardsTheAgent()
    {
        enemy.attackTarget = game.Player;
        var seeker = Wake(Build<SeekingBasicProjectile>("CompanySeeker"));
        seeker.Object.Position = enemy.targetPoint.Position;
        // Aimed three units beside the agent, so a straight flight would miss and a hit proves the
        // steering.
        seeker.Setup(enemy, 5, game.Player.targetPoint.Position + Vector3.UnitX * 3);
        game.Run(2.5f);
        Assert.Single(hits);
    }

    [Fact]
    public void TheGroundIsMarkedBeforeARocketLands()
    {
        enemy.attackTarget = game.Player;
        var rocket = Wake(Build<VerticalRocket>("CompanySkyRocket"));
        rocket.Object.Position = enemy.targetPoint.Position;
        rocket.Setup(enemy, enemy.attackModule!.weaponInfo!, Vector3.UnitX, 0);
        // The mark must appear between 0.9 and 1.1 s, and the hit must fall between 1.1 and 2.2 s,
        // by which time the mark is gone again.
        game.Run(0.9f);
        Assert.Null(Mark());
        game.Run(0.2f);
        Assert.InRange(Vector3.Distance(Mark()!.Object.Position, Here + Vector3.UnitX), 0, 0.3f);
        Assert.Equal(2.6f, Mark()!.Object.Scale.X, 3);
        Assert.Empty(hits);
        game.Run(1.1f);
        Assert.Single(hits);
        Assert.Null(Mark());
        Assert.True(game.Until(() => !rocket.Object.Active, within: 1.1f));
    }

    [Fact]
    public void ABouncingGrenadeExplodesTwice()
    {
        var hopper = Build<BounceGrenade>("CompanyHopper");
        var explosions = 0;
        (hopper.triggerType, hopper.explosionTime) = (Grenade.TriggerType.LaunchTimer, 0.4f);
        Wake(hopper);
        hopper.Object.Position = enemy.targetPoint.Position;
        game.Player.OnHit += _ => explosions++;
        hopper.radius = 50;
        hopper.Setup(enemy, enemy.attackModule!.weaponInfo!, Here, 0);
        // Given both before and after Setup, so that 50 holds during the call and also after
        // anything it may write there. So wide a blast reaches the agent wherever the grenade has
        // bounced to, which lets hits on the agent stand for explosions.
        hopper.radius = 50;
        Assert.True(game.Until(() => !hopper.Object.Active));
        Assert.Equal(2, explosions);
    }

    [Fact]
    public void AGrenadeOnACupboardExplodesOnTheFloorWhereItsMarkIs()
    {
        // Centred at height 3 and 6 high, the block has its top at 6, far above the agent's feet.
        game.Wall(new(0, 3, 1.5f), new(1, 6, 1));
        var grenade = Wake(Build<Grenade>("CompanyGrenadeBase"));
        grenade.Object.Position = enemy.targetPoint.Position;
        grenade.Setup(enemy, enemy.attackModule!.weaponInfo!, Here, 0);
        // The body is moved after Setup and its velocity cleared, so the grenade drops straight
        // onto the block instead of following its throw.
        var body = grenade.Get<Body>()!;
        (body.Position, body.Velocity) = (Here + new Vector3(0, 15, 1.5f), default);
        Assert.True(game.Until(() => !grenade.Object.Active, within: 6));
        Assert.Single(hits);
    }

    [Fact]
    public void AGrenadeThatFallsBelowTheFloorTakesItsMarkAlong()
    {
        var grenade = Wake(Build<Grenade>("CompanyGrenadeBase"));
        grenade.Object.Position = enemy.targetPoint.Position;
        grenade.Setup(enemy, enemy.attackModule!.weaponInfo!, Here, 0);
        // Shows that there was a mark to begin with; without this the search for leftover marks
        // could pass for nothing.
        Assert.NotNull(grenade.Mark);
        grenade.Get<Body>()!.Position = new(0, -10, 0);
        game.Run(0.1f);
        Assert.False(grenade.Object.Active);
        Assert.Empty(Scenes.Active.FindAll<DangerMark>());
    }

    [Fact]
    public void BeamsAndWanderingZapsHurtTheAgent()
    {
        var beam = Build<VerticalBeam>("CompanyColumn");
        // Without speed or starting distance the beam stays on the agent, so the count depends on
        // time alone.
        beam.speed = 0;
        beam.startDistance = 0;
        beam.duration = 1;
        beam.triggerInterval = 0.1f;
        beam.turnOnDuration = 0.5f;
        Wake(beam);
        var start = Time.Now;
        beam.Setup(enemy, enemy.attackModule!.weaponInfo!, Here, 0);
        game.Run(2.1f);
        // Ticks of 0.1 s over 1 s give 10 hits, or 11 if both ends count. They begin only after
        // the 0.5 s of turning on.
        Assert.InRange(hits.Count, 10, 11);
        Assert.InRange(hits[0] - start, 0.5f, 0.65f);
        Assert.False(beam.Object.Active);

        // The beam's hits would otherwise satisfy the check on the zap.
        hits.Clear();
        var zap = Wake(Build<WanderingZap>("CompanyZap"));
        zap.Setup(enemy, Here + Vector3.UnitZ * 3, -Vector3.UnitZ);
        game.Run(2);
        Assert.NotEmpty(hits);
        Assert.False(zap.Object.Active);
    }

    [Fact]
    public void AWanderingZapDoesNotClimbWalls()
    {
        game.Wall(new(0, 2, -3), new(20, 4, 1));
        var (zap, highest) = (Wake(Build<WanderingZap>("CompanyZap")), 0f);
        zap.Setup(enemy, Here, -Vector3.UnitZ);
        // The condition records the greatest height as it is polled and ends the run early once it
        // passes 1. The result of Until is not needed, since the check below reads the height
        // itself.
        game.Until(() => (highest = MathF.Max(highest, zap.Object.Position.Y)) > 1, within: 1);
        Assert.InRange(highest, 0, 1);
    }

    [Fact]
    public void AnArrowFliesInAnArcAndAFireballLeavesFireBehind()
    {
        var weapon = enemy.attackModule!.weaponInfo!;
        var heights = new List<float>();
        var arrow = Wake(Build<Projectile>("CompanyArrow"));
        arrow.Object.Position = enemy.targetPoint.Position;
        arrow.Setup(enemy, weapon, game.Player.targetPoint.Position, 0);
        // The heights are gathered while waiting for the hit. The arrow must rise above its first
        // height, which a straight shot at a target equally high would not do.
        Assert.True(game.Until(() =>
        {
            heights.Add(arrow.Object.Position.Y);
            return hits.Count > 0;
        }, within: 2));
        Assert.True(heights.Max() > heights[0] + 0.1f);

        var ball = Wake(Build<Projectile>("CompanyFireball"));
        ball.Object.Position = enemy.targetPoint.Position;
        ball.Setup(enemy, weapon, Here, 0);
        ball.SetDirection(ball.Object.Position.To(Here + new Vector3(0.7f, 1, 0)));         // the ball misses the agent, but its fire hits
        hits.Clear();
        game.Run(1.5f);
        Assert.NotEmpty(hits);
    }

    [Fact]
    public void GrenadesSplitAndCrossbowBoltsStick()
    {
        // The enemy must survive every blast and bolt, as the bolts are counted on its body.
        enemy.health = enemy.maxHealth = 1e6f;
        var thrown = Wake(Build<Grenade>("Throwable_Grenade_SciFi"));
        thrown.Object.Position = game.Player.targetPoint.Position;
        game.Module.SetTarget(enemy);
        game.Module.UpdateAim();
        // A weapon info made for this grenade alone lets the handler tell its blasts from other
        // hits on the enemy.
        var (weapon, blasts) = (new WeaponInfo { weapon = game.Module.weaponInfo!.weapon }, 0);
        enemy.OnHit += hit => blasts += hit.weaponInfo == weapon ? 1 : 0;
        thrown.Setup(game.Player, weapon, enemy.Object.Position, 0);
        Assert.True(game.Until(() => !thrown.Object.Active));
        Assert.Equal(3, ObjectPool.PoolParent.AllInChildren<SeekingProjectile>().Count);
        game.Run(2);
        Assert.InRange(blasts, 1, 3);

        // Each bolt gets 0.2 s to land before the next. With 24 shots, enough should stick to
        // reach the limit of ten even though some pierce.
        for (var i = 0; i < 24; i++)               // some bolts pierce the enemy; at most ten remain stuck in it
        {
            var bolt = Wake(Build<Projectile>("Crossbow"));
            bolt.Object.Position = enemy.targetPoint.Position - Vector3.UnitZ;
            bolt.Setup(game.Player, game.Module.weaponInfo!, enemy.targetPoint.Position, 0);
            game.Run(0.2f);
        }
        Assert.Equal(10, enemy.Object.AllInChildren<FlyingModel>().Count);
    }

    /// <summary>
    /// Searches the pool anew at each call and gives null when there is no mark, so it can be asked
    /// before, during and after the warning.
    /// </summary>
    static GroundMark? Mark() => ObjectPool.PoolParent.GetInChildren<GroundMark>();
}
