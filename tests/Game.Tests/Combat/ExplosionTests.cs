namespace Game.Tests;

public sealed class ExplosionTests
{
    [Fact]
    public void AShellHurtsThoseCloseByTheMost()
    {
        using var game = new PlayerGame(WeaponId.GBE);
        var shell = ContentLibrary.Game.Template("Rocket").Sample.Get<ExplosiveProjectile>()!;
        shell.radius = 6;
        Assert.Equal([1, 1, 0.8f, 0.2f, 0.2f], ((float[])[0, 2, 3, 6, 7]).Select(shell.GetDamageMultiplier), (one, other) => MathF.Abs(one - other) < 1e-5f);

        var enemies = game.Face(new(0, 0, 5), new(0.5f, 0, 5.5f), new(0, 0, 9));
        var health = enemies[0].health;
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => enemies[0].health < health));
        Assert.True(enemies[1].health < health);
        Assert.Equal(health, enemies[2].health);
        Assert.Equal(game.Player.maxHealth, game.Player.health);
    }

    [Theory]
    [InlineData(0.8f)]
    [InlineData(1.2f)]
    [InlineData(8)]
    public void EveryThrowHits(float distance)
    {
        using var game = new PlayerGame(WeaponId.Throwable_Grenade);
        var enemy = game.Face(new Vector3(0, 0, distance))[0];
        enemy.health = enemy.maxHealth = 1e6f;
        var (throws, hits) = (0, 0);
        game.Module.OnFire += () => throws++;
        enemy.OnHit += _ => hits++;
        game.Player.SetTargetingActive(true);
        while (throws < 5)
        {
            game.Player.SetupWeaponInitialStates();
            game.Run(0.2f);
        }
        game.Run(2.5f);
        Assert.Equal(throws, hits);
    }

    [Fact]
    public void AGrenadeShowsWhereItLandsAndGoesOffOnceThere()
    {
        using var game = new PlayerGame(WeaponId.Throwable_Grenade);
        var enemy = game.Face(new Vector3(0, 0, 6))[0];
        enemy.health = enemy.maxHealth = 1e5f;
        var hits = 0;
        enemy.OnHit += _ => hits++;
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => Mark() != null));
        var mark = Mark()!.Object.Position;
        Assert.InRange(Vector3.Distance(mark, enemy.Object.Position), 0, 1.5f);
        Assert.Equal(0, hits);
        Assert.True(game.Until(() => hits > 0, within: 4));
        game.Run(2);
        Assert.Equal(1, hits);
        Assert.Null(Mark());

        static DangerMark? Mark() => ObjectPool.PoolParent.GetInChildren<DangerMark>();
    }
}
