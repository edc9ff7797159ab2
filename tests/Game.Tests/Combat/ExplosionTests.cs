/*
 * Checks explosions, grenades, machines that break apart and fast projectiles in a running game.
 * Each test starts its own PlayerGame and places its targets with Face; the explosion and throw
 * tests then let the agent fire by switching its targeting on and count the effects through
 * OnFire, OnHit or lost health. Targets that must outlast several hits get very high health first.
 * The last test builds its own projectile and records what it touches with the nested Listener.
 */
namespace Game.Tests;

public sealed class ExplosionTests
{
    [Fact]
    public void AnExplosionHurtsTheNearestEnemiesMost()
    {
        using var game = new PlayerGame(WeaponId.GBE);
        var shell = ContentLibrary.Game.Template("Rocket").Sample.Get<ExplosiveProjectile>()!;
        shell.radius = 6;
        // For a radius of 6 the damage is full up to 2, falls by 0.2 per unit to 0.2 at 6 and
        // stays there beyond.
        Assert.Equal([1, 1, 0.8f, 0.2f, 0.2f], ((float[])[0, 2, 3, 6, 7]).Select(shell.GetDamageMultiplier),
            (one, other) => MathF.Abs(one - other) < 1e-5f);

        var enemies = game.Face(new(0, 0, 5), new(0.5f, 0, 5.5f), new(0, 0, 9));
        foreach (var enemy in enemies) enemy.health = enemy.maxHealth = 1e5f;
        var health = enemies[0].health;
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => enemies[0].health < health));
        // The second enemy is about 0.7 from the first and shares its explosion. The third is 4
        // away and must keep exactly its full health, as must the agent.
        Assert.True(enemies[1].health < health);
        Assert.Equal(health, enemies[2].health);
        Assert.Equal(game.Player.maxHealth, game.Player.health);

        var wider = new ItemWeapon.Bonus { type = BonusType.EXPLOSION_AREA };
        // The larger area now has to reach the third enemy, which the plain one spared.
        wider.SetForcedValue(100);
        game.Player.weapons[0].weapon!.bonuses = [wider];
        Assert.True(game.Until(() => enemies[2].health < health));
    }

    [Theory]
    [InlineData(0.8f, false)]
    [InlineData(1.2f, false)]
    [InlineData(8, false)]
    [InlineData(6, true)]
    public void EveryThrowHits(float distance, bool overTallCover)
    {
        using var game = new PlayerGame(WeaponId.Throwable_Grenade);
        if (overTallCover) game.Wall(new(0, 1, 1.2f), new(3, 2, 0.8f));
        var enemy = game.Face(new Vector3(0, 0, distance))[0];
        enemy.health = enemy.maxHealth = 1e6f;
        var (throws, hits) = (0, 0);
        game.Module.OnFire += () => throws++;
        enemy.OnHit += _ => hits++;
        game.Player.SetTargetingActive(true);
        while (throws < 5)
        {
            // Renews the weapon's state every 0.2 seconds, so the five throws need not wait for it
            // to recover.
            game.Player.SetupWeaponInitialStates();
            game.Run(0.2f);
        }
        // Leaves the last grenades time to land and explode before throws and hits are compared.
        game.Run(2.5f);
        Assert.Equal(throws, hits);
    }

    [Fact]
    public void AGrenadeMarksItsLandingPlaceAndExplodesOnce()
    {
        using var game = new PlayerGame(WeaponId.Throwable_Grenade);
        var enemy = game.Face(new Vector3(0, 0, 6))[0];
        enemy.health = enemy.maxHealth = 1e5f;
        var hits = 0;
        enemy.OnHit += _ => hits++;
        // The second throw uses the object of the first grenade again.
        for (var grenade = 0; grenade < 2; grenade++)
        {
            game.Player.SetupWeaponInitialStates();
            game.Player.SetTargetingActive(true);
            Assert.True(game.Until(() => Mark() != null));
            // Targeting ends as soon as the mark appears, so no further throw can add hits to this
            // round.
            game.Player.SetTargetingActive(false);
            var mark = Mark()!.Object.Position;
            Assert.InRange(Vector3.Distance(mark, enemy.Object.Position), 0, 1.5f);
            // The mark has to be there before the explosion, so the hits still equal the earlier
            // rounds.
            Assert.Equal(grenade, hits);
            Assert.True(game.Until(() => hits > grenade, within: 4));
            // Two more seconds would reveal a second explosion of the same grenade.
            game.Run(2);
            Assert.Equal(grenade + 1, hits);
            Assert.Null(Mark());
        }

        // Looks among the pooled objects and gives null when no mark is showing.
        static DangerMark? Mark() => ObjectPool.PoolParent.GetInChildren<DangerMark>();
    }

    [Fact]
    public void AMachineBreaksIntoSmokingPieces()
    {
        using var game = new PlayerGame();
        var machine = game.Face(new Vector3(0, 0, 4))[0];
        var tower = GameModels.Build("Rocket");
        (tower.Parent, tower.LocalPosition) = (machine.Object, Vector3.UnitY);
        var exploder = machine.Object.Add<ObjectExploder>();
        exploder.explosionFx = ContentLibrary.Game.Template("CompanyExplosion");
        exploder.explosionPartFx = ContentLibrary.Game.Template("Dust");
        // A chance of 1 takes luck out of the check for smoke below.
        exploder.explosionPartChance = 1;
        tower.Wake();
        game.Run(0.05f);
        machine.Hit(new() { damage = 1e6f });
        game.Run(0.1f);
        Assert.InRange(tower.Get<Body>()!.Velocity.Y, 0.5f, 9);
        // The tower sat 1 above the machine, so a height over 1.05 shows that it was thrown up.
        Assert.True(tower.Position.Y > 1.05f);
        Assert.NotNull(tower.GetInChildren<Smoke>());
    }

    [Fact]
    public void AFastThingDoesNotFlyThroughAThinWall()
    {
        using var game = new PlayerGame();
        var enemy = game.Face(new Vector3(0, 0, 3))[0];
        game.Wall(new(0, 1, 6), new(4, 4, 0.02f));
        var thrown = new SceneObject("Thrown") { Layer = Layers.Projectile, Position = game.Player.Object.Position + new Vector3(0, 1, 1) };
        thrown.Add<SphereCollider>().Radius = 0.1f;
        var body = thrown.Add<Body>();
        body.UsesGravity = false;
        var passed = thrown.Add<Listener>();
        thrown.Add<DontGoThroughThings>();
        thrown.Wake();
        // At 300 per second the thing covers 5 units in a sixtieth of a second, far more than the
        // wall's thickness of 0.02. Checking positions frame by frame could miss both the enemy at
        // 3 and the wall at 6.
        body.Velocity = Vector3.UnitZ * 300;
        game.Run(0.1f);
        Assert.Contains(enemy, passed.Touched);
        Assert.InRange(thrown.Position.Z - game.Player.Object.Position.Z, 5, 6);
    }

    sealed class Listener : Component, ITouchListener
    {
        /// <summary>
        /// Holds null for a collider that belongs to no actor, such as a wall.
        /// </summary>
        public readonly List<Actor?> Touched = [];

        public void Entered(Collider other) => Touched.Add(other.GetInParents<Actor>());
    }
}
