/*
 * Checks how weapons aim, fire, reload and hit, for the player and for enemies. Each test builds
 * its own PlayerGame with the weapons it needs, places enemies or walls, and usually turns
 * targeting on so that the attack module fires by itself. Handlers on OnFire and OnHit note what
 * happens while game.Until advances the time, and the tests compare counts, times or angles.
 * Targets get a huge amount of health where they must outlast the shooting.
 */
namespace Game.Tests;

public class AttackModuleTests
{
    [Theory]
    [InlineData(-0.75f)]
    [InlineData(0.8f)]
    public void CoverBesideTheAgentStopsNoBullets(float aside)
    {
        using var game = new PlayerGame(WeaponId.LMG);
        // The wall is one metre wide and stands close to the line of fire without touching it: at
        // -0.75 it reaches to x = -0.25, at 0.8 it begins at 0.3.
        game.Wall(new(aside, 1.5f, 1.6f), new(1, 3, 0.8f));
        var enemy = game.Face(new Vector3(0, 0, 6))[0];
        enemy.health = enemy.maxHealth = 1e6f;
        var (shots, hits) = (0, 0);
        game.Module.OnFire += () => shots++;
        enemy.OnHit += _ => hits++;
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => shots == 20, within: 10));
        // Spread may make some bullets miss, but at least half must arrive; a wall that caught
        // them would push the count lower.
        Assert.InRange(hits, 10, 20);
    }

    [Fact]
    public void AWeaponPausesAfterABurstOfThreeShots()
    {
        using var game = new PlayerGame(WeaponId.AUG);
        game.Face(new Vector3(0, 0, 5))[0].health = 1e6f;
        var shots = new List<float>();
        game.Module.OnFire += () => shots.Add(Time.Now);
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => shots.Count == 7));
        var weapon = game.Module.weaponData!;
        // Seven shots have six gaps. Two short gaps lie within each burst of three, and the longer
        // shotCooldown separates one burst from the next.
        Assert.Equal([weapon.burstCooldown, weapon.burstCooldown, weapon.shotCooldown, weapon.burstCooldown, weapon.burstCooldown,
            weapon.shotCooldown],
            shots.Zip(shots.Skip(1), static (one, next) => next - one), static (wanted, found) => MathF.Abs(wanted - found) < 0.02f);
    }

    /// <summary>The weapon aims for 0.5 s, shoots every 0.2 s, and reloads its three shots in 1 s.</summary>
    [Fact]
    public void AWeaponAimsThenShootsThenReloads()
    {
        using var game = new PlayerGame();
        game.Face(new Vector3(0, 0, 5))[0].health = 1e6f;
        var data = new WeaponData { weaponType = WeaponType.Ranged, aimTime = 0.5f, shotCooldown = 0.2f, ammo = 3, reloadCooldown = 1, range = 10 };
        var item = new ItemWeapon { weaponID = WeaponId.UZI, owner = game.Player, bonuses = [] };
        // The data must be on the item before the weapon info is made from it and selected, so
        // that the module works with these times.
        item.SetWeaponData(data);
        game.Player.weapons = [item.CreateWeaponInfo()];
        game.Player.SelectWeapon(0);
        var shots = new List<float>();
        game.Module.OnFire += () => shots.Add(Time.Now);
        var released = Time.Now;
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => shots.Count == 3));
        // The weapon bar already shows the reload.
        Assert.Equal(1.2f, game.Player.weapons[0].reloadFinishTime - Time.Now, 0.05f);
        Assert.True(game.Until(() => shots.Count == 4));
        // Aiming takes 0.5 s and two gaps of 0.2 s lead to 0.9. The reload starts only after the
        // last shot's own cooldown, so the fourth shot falls at 0.9 + 0.2 + 1 = 2.1, without
        // aiming again.
        Assert.Equal([0.5f, 0.7f, 0.9f, 2.1f], shots.Select(shot => shot - released), static (wanted, found) => MathF.Abs(wanted - found) < 0.05f);
    }

    [Fact]
    public void ASweepingWeaponAimsFromOneSideOfTheTargetToTheOther()
    {
        using var game = new PlayerGame(WeaponId.LMG, WeaponId.UZI);
        game.Face(new Vector3(0, 0, 5))[0].health = 1e6f;
        var angles = new List<float>();
        game.Module.OnFire += () =>
        {
            var way = game.Module.GetAimPosition() - game.Player.Object.Position;
            // The angle is measured from straight ahead, the Z axis, and is positive towards +X:
            // an aim point at X = 0.44, Z = 5 gives about 5 degrees.
            angles.Add(float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)));
        };
        game.Player.SetTargetingActive(true);
        // One full clip makes one sweep, so its first, middle and last shots show both ends and
        // the centre.
        var clip = game.Player.weapons[0].weapon!.GetClipSize();
        Assert.True(game.Until(() => angles.Count == clip, within: 15));
        Assert.Equal([5, 0, -5], ((float[])[angles[0], angles[clip / 2], angles[^1]]).Select(static angle => MathF.Round(angle)));
        game.Player.SelectWeapon(1);
        game.Run(1);
        // A provider left behind would make the next weapon sweep as well.
        Assert.Null(game.Module.aimPositionProvider);
    }

    /// <summary>A bonus strengthens the first shot after a rest.</summary>
    [Theory]
    [InlineData(WeaponId.UZI)]
    [InlineData(WeaponId.agent_05_ninja_gun)]       // throws a moment after the shot begins
    public void ABulletKnowsHowLongTheWeaponHasRested(WeaponId weapon)
    {
        using var game = new PlayerGame(weapon);
        game.Face(new Vector3(0, 0, 5))[0].health = 1e6f;
        // The long rest before the first shot is what the bullet must know about.
        game.Run(6);
        var rests = new List<float>();
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() =>
        {
            // Looks at the bullets in flight on each step and keeps each different time once, so
            // several bullets of one shot count as one.
            foreach (var bullet in Scenes.Active.FindAll<Projectile>())
                if (!rests.Contains(bullet.previousAttackTime)) rests.Add(bullet.previousAttackTime);
            return rests.Count == 2;
        }));
        // The first bullet carries the time before the rest, the second the time of the first
        // shot, so they lie over 5 s apart. A bullet that read the time only after its own shot
        // was noted would leave just one cooldown between them.
        Assert.True(rests[1] - rests[0] > 5);
    }

    [Fact]
    public void AWeaponShootsWhenABonusEndsItsReloadEarly()
    {
        using var game = new PlayerGame(WeaponId.Magnum, WeaponId.Throwable_Grenade);
        var enemy = game.Face(new Vector3(0, 0, 5))[0];
        enemy.health = 1e6f;
        game.Player.SetTargetingActive(true);
        // Waits for a first shot, since a full clip would leave nothing to reload.
        Assert.True(game.Until(() => !game.Module.IsClipFull()));
        game.Player.StartReloadingCurrentWeapon();
        game.Run(0.1f);
        Assert.False(game.Module.HasReloaded());
        game.Player.improvements.modifiers.Set(StatModifierType.EXPLOSIVE_HIT_INSTANT_RELOAD_NON_EXPLOSIVE, 1);
        // Reports a hit by the grenade without throwing it: the bonus answers to explosive hits
        // and reloads a weapon that is not explosive, here the Magnum in hand.
        game.Player.improvements.OnTargetHit(game.Player.weapons[1].GenerateHit(), enemy);
        Assert.True(game.Until(() => !game.Module.IsClipFull(), within: 0.1f));
    }

    [Fact]
    public void EverySwingHits()
    {
        using var game = new PlayerGame();
        game.Face();
        var fighter = game.Summon(EnemyType.Bat, new(0, 0, 1.5f));
        game.Run(0.1f);
        // Switches off the enemy's own behaviour, so that only the calls below make it attack.
        fighter.IsEnabled = false;
        var (swings, hits) = (0, 0);
        var module = fighter.attackModule!;
        module.OnFire += () => swings++;
        game.Player.OnHit += _ => hits++;
        game.Player.health = game.Player.maxHealth = 1e6f;
        // Holds the player in place, so that no swing misses because an earlier one pushed him
        // away.
        game.Player.movementController.LockTo(game.Stage.Object, keepOffset: true);
        module.TryAttacking(game.Player);
        // Set after the first attempt, when the module has its weapon info. Three swings then
        // empty it and lead to the cooldown.
        module.weaponInfo!.ammo = 3;
        // The condition also drives the attack: it asks for another swing on each step until the
        // cooldown begins.
        Assert.True(game.Until(() =>
        {
            module.TryAttacking(game.Player);
            return module.state == AttackModule.State.Cooldown;
        }));
        Assert.Equal((3, 3), (swings, hits));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PiecesInTheColoursOfThePlaceFlyBackFromAWallThatIsShot(bool isAnEnemysShot)
    {
        using var game = new PlayerGame(WeaponId.Magnum);
        game.Wall(new(0, 1, 3), new(4, 2, 0.2f));
        var (weapon, muzzle) = (game.Player.weapons[0], game.Player.Object.Position + new Vector3(0, 1, 1));
        // The target lies behind the wall, so the shot has to meet the wall on its way.
        var target = muzzle + 4 * Vector3.UnitZ;
        // The enemy stands behind the player, out of the line of fire, and serves only as the
        // owner of the shot.
        if (isAnEnemysShot)
            ContentLibrary.Game.Template<BasicProjectile>("CompanyBigShot").Create(null, muzzle).Setup(game.Face(-Vector3.UnitZ)[0], damage: 1, target);
        else
            ObjectPool.Show(weapon.weapon!.GetWeaponData()!.GetProjectileTemplate(Rarity.COMMON), muzzle).Get<Projectile>()!
                .Setup(game.Player, weapon, target, bulletIndex: 0);
        Assert.True(game.Until(static () => Scenes.Active.FindAll<Splinters>().Count > 0, within: 1));
        var (city, _) = PlaceLook.Of(WorldType.CITY).GetParticleColorPairForCategory(SurfaceType.Default);
        var pieces = Scenes.Active.FindAll<Splinters>()[0];
        Assert.Equal(city, pieces.Color);
        // The shot flies towards +Z, so pieces that face -Z fly back at the shooter.
        Assert.True(pieces.Object.Forward.Z < 0);
        // Without a difference between the two places, the matching colour above would not prove
        // that the place decides it.
        Assert.NotEqual(city, PlaceLook.Of(WorldType.FOREST).GetParticleColorPairForCategory(SurfaceType.Default).Item1);
    }
}
