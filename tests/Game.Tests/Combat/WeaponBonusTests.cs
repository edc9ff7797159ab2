/*
 * Measures what each weapon bonus changes in a real fight. Expect runs every measurement twice
 * through Measure, with the bonus at 0 and at its value, and Measure first resets the enemies, the
 * player and the weapon. The measuring functions then shoot with Fight or Fire and read the lists
 * of shots and hits, the enemies' health or their effects. The game, the three enemies and the
 * current weapon data are shared fields, so whatever a measurement changes has to be reset in
 * Measure.
 */
namespace Game.Tests;

public sealed class WeaponBonusTests : IDisposable
{
    /// <summary>
    /// Large enough that ordinary hits of a few hundred don't kill. A loss of the whole amount
    /// therefore means an instant kill.
    /// </summary>
    const float Whole = 10_000;

    readonly PlayerGame game = new();
    readonly Enemy near, behind, beside;
    readonly List<float> shots = [];
    readonly List<HitInfo> hits = [];
    /// <summary>
    /// Replaced in each Measure. The measuring functions read the field when they run, so they
    /// adjust the data of the current weapon.
    /// </summary>
    WeaponData data = new();

    public WeaponBonusTests()
    {
        // The second enemy stands in the first one's shadow, and the third about three units to
        // the side.
        var enemies = game.Face(new(0, 0, 4), new(0, 0, 5.5f), new(-3, 0, 4.5f));
        (near, behind, beside) = (enemies[0], enemies[1], enemies[2]);
        game.Player.forcedMovement = true;      // the agent shoots only when the test says so
        game.Player.improvements.agent = null;
        game.Module.OnFire += () => shots.Add(Time.Now);
        // Hits on the other two enemies are not recorded; they are only seen in their health.
        near.OnHit += hits.Add;
    }

    public void Dispose() => game.Dispose();

    /// <summary>Each bonus is measured in a fight, without it and with it.</summary>
    [Fact]
    public void EachBonusOfAWeaponDoesWhatItsNameSays()
    {
        var wrong = new List<string>();
        var seen = new HashSet<BonusType>();
        // Notes a deviation instead of failing at once, so one run reports all wrong bonuses
        // together.
        void Expect(BonusType type, float value, float without, float with, Func<float> measure)
        {
            seen.Add(type);
            var found = (Measure(type, 0, measure), Measure(type, value, measure));
            if (MathF.Abs(found.Item1 - without) > 0.03f || MathF.Abs(found.Item2 - with) > 0.03f)
                wrong.Add($"{type} {value}: {found} instead of {(without, with)}");
        }

        // The rhythm of the shots
        Expect(BonusType.FIRE_RATE, 100, 0.2f, 0.1f, () => Pause());
        // With one round per clip, the pause is the reload plus the cooldown: 1 + 0.2 = 1.2. Half
        // the reload gives 0.5 + 0.2 = 0.7.
        Expect(BonusType.DECREASE_COOLDOWN, 50, 1.2f, 0.7f, () => Pause(clip: 1));
        Expect(BonusType.COOLDOWN_RESET, 100, 1.2f, 0.4f, () => Pause(clip: 1));
        // Only whole rounds count: 2.9 adds two to the clip of three.
        Expect(BonusType.INCREASED_AMMO, 2.9f, 3, 5, () => Hits(clip: 3));
        Expect(BonusType.BULLETS, 2, 1, 3, () => Hits(clip: 1));
        Expect(BonusType.DOUBLESHOT, 100, 1, 2, () => Hits(clip: 1));

        // The flight of the bullets
        Expect(BonusType.RANGE, 100, 0, 1, () =>
        {
            // Too short for the enemy at 4 units; doubled to 6, it is enough.
            data.range = 3;
            return Hits(clip: 1);
        });
        Expect(BonusType.PROJECTILE_SPEED, 100, 1, 2, () =>
        {
            game.Module.FireAt(near.targetPoint.Position);
            return MathF.Round(Scenes.Active.FindAll<Projectile>()[^1].Get<Body>()!.Velocity.Length() / data.bulletSpeed);
        });
        Expect(BonusType.ACCURACY, 200, 0, 2, HitsOfAWideShot);
        Expect(BonusType.REDUCE_SPREAD, 200, 0, 2, HitsOfAWideShot);
        Expect(BonusType.PIERCE, 100, 0, 100, () => Loss(behind));
        Expect(BonusType.RICOCHET, 100, 0, 100, () =>
        {
            // Takes the enemy behind out of the choice, so that the bullet turns to the one at the
            // side.
            behind.alive = false;
            return Loss(beside);
        });
        Expect(BonusType.EXPLOSION_AREA, 200, 0, 1, () =>
        {
            data.projectilePrefabs = ["Blast"];
            // Only whether the explosion reaches the enemy matters here, not how much damage it
            // does.
            return Loss(beside) > 0 ? 1 : 0;
        });
        Expect(BonusType.BOUNCING_WALL, 100, 0, 1, () =>
        {
            // The shot goes at the wall and away from the enemies, so it can only hit after
            // bouncing. The wall is removed so that it doesn't disturb later measurements.
            var wall = game.Wall(new(0, 1, -3), new(4, 2, 0.2f));
            game.Module.FireAt(wall.Position);
            game.Run(0.5f);
            wall.DestroyNow();
            return hits.Count;
        });

        // Damage
        Expect(BonusType.DAMAGE, 50, 100, 150, () => Loss(near));
        Expect(BonusType.CRITICAL_CHANCE, 100, 100, 200, () => Loss(near));
        // Each hit is critical here and does 200; the bonus adds half of that.
        Expect(BonusType.CRITICAL_DAMAGE, 50, 200, 300, () =>
        {
            data.critChance = 1;
            return Loss(near);
        });
        // Measured twice: an ordinary enemy must take no extra damage, an elite must.
        Expect(BonusType.DAMAGE_TO_ELITES, 50, 100, 100, () => Loss(near));
        Expect(BonusType.DAMAGE_TO_ELITES, 50, 100, 150, () =>
        {
            near.type = EnemyType.PistolElite;
            return Loss(near);
        });
        Expect(BonusType.HEADSHOT, 100, 100, Whole, () => Loss(near));
        Expect(BonusType.INCREASE_KNOCKBACK, 100, 1, 2, () =>
        {
            Fire();
            return hits[0].pushForce.Length();
        });

        // Effects
        Expect(BonusType.MOD_TAKE_INCREASED_DAMAGE_AFTER_HIT, 20, 0, 20, () => Effect(near, ModificationType.TAKE_INCREASED_DAMAGE));
        Expect(BonusType.MOD_BLEED_LIGHT, 20, 0, 20, () => Effect(near, ModificationType.BLEED_MAX_HP));
        Expect(BonusType.MOD_BLEED_HEAVY, 20, 0, 20, () => Effect(near, ModificationType.BLEED_MAX_HP));
        Expect(BonusType.MOD_POISON, 20, 0, 20, () => Effect(near, ModificationType.POISON));
        Expect(BonusType.MOD_SLOW, 20, 0, 20, () => Effect(near, ModificationType.MOVESPEED_LOSS));
        // Fires once here and once more in Effect, because the second hit shows how chill adds up.
        Expect(BonusType.MOD_CHILL, 20, 0, 36, () =>
        {
            Fire();
            return Effect(near, ModificationType.CHILL);        // 20 % of the speed, and 20 % of the rest
        });
        // Here the value is the duration itself. For the two bonuses below, it is the chance, and
        // the duration is fixed.
        Expect(BonusType.MOD_STUNS, 1.5f, 0, 1.5f, Stun);
        Expect(BonusType.MOD_CHANCE_STUNS, 100, 0, 2, Stun);
        Expect(BonusType.MOD_CHANCE_STUN_GRENADE, 100, 0, 3, Stun);
        Expect(BonusType.MOD_DAMAGE_BUFF_ON_KILL, 20, 0, 20, () =>
        {
            // The hit has to kill, since the buff comes from a kill. It goes to the player, not to
            // the enemy.
            near.health = 1;
            return Effect(game.Player, ModificationType.DAMAGE_BUFF);
        });

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
        // A new bonus type makes the test fail until it gets a measurement above.
        Assert.Empty(Enum.GetValues<BonusType>().Except(seen));
    }

    /// <summary>Gives the agent a new weapon with this bonus, and lets the enemies recover.</summary>
    float Measure(BonusType type, float value, Func<float> measure)
    {
        // Clears away pooled objects, such as bullets, from the previous measurement.
        ObjectPool.DisableAll();
        game.Player.mods.Clear();
        near.type = EnemyType.Pistol;
        foreach (var enemy in (Enemy[])[near, behind, beside])
        {
            enemy.health = enemy.maxHealth = Whole;
            // Earlier measurements may have killed an enemy or marked it as dead, so it is brought
            // back in full.
            enemy.alive = true;
            enemy.SetAbsorbingBullets(false);
            enemy.hitbox!.Active = true;
            enemy.mods.Clear();
        }
        data = new()
        {
            category = WeaponCategory.LIGHT_MACHINE_GUN, weaponType = WeaponType.Ranged, aimTime = 0, shotCooldown = 0.2f, reloadCooldown = 1,
            damage = 100, critChance = 0, range = 10, bulletSpeed = 30,
        };
        var bonus = new ItemWeapon.Bonus { type = type };
        // The run without the bonus also carries it, with a value of 0.
        bonus.SetForcedValue(value);
        var item = new ItemWeapon { weaponID = WeaponId.UZI, owner = game.Player, bonuses = [bonus] };
        item.SetWeaponData(data);
        game.Player.weapons = [item.CreateWeaponInfo()];
        game.Player.SelectWeapon(0);
        shots.Clear();
        hits.Clear();
        return measure();
    }

    void Fight(int clip, float seconds)
    {
        data.ammo = clip;
        // Comes after the ammo is set, so that the weapon starts with the new clip size.
        game.Player.weapons[0].ResetState();
        game.Player.forcedMovement = false;
        game.Player.SetTargetingActive(true);
        game.Run(seconds);
        game.Player.forcedMovement = true;
        game.Run(0.1f);
    }

    /// <summary>The time between two shots.</summary>
    float Pause(int clip = 10)
    {
        Fight(clip, seconds: 3);
        // Leaves out the start of the fight. It needs three shots, and at 1.2 seconds apart they
        // fit into the three seconds.
        return shots[2] - shots[1];
    }

    /// <summary>How many bullets hit before the first reload ends.</summary>
    int Hits(int clip)
    {
        // With one round, the second shot would come after 1.2 seconds, so 1.1 seconds hold only
        // the first clip.
        Fight(clip, seconds: 1.1f);
        return hits.Count;
    }

    /// <summary>
    /// Shoots once without the agent's own aiming. At a speed of 30, a bullet covers about 9 units
    /// in 0.3 seconds, enough for all three enemies.
    /// </summary>
    void Fire()
    {
        game.Module.FireAt(near.targetPoint.Position);
        game.Run(0.3f);
    }

    float Loss(Enemy enemy)
    {
        Fire();
        return Whole - enemy.health;
    }

    float Effect(Actor actor, ModificationType type)
    {
        Fire();
        return actor.mods.GetValue(type);
    }

    float Stun()
    {
        Fire();
        // A missing stun has to read as 0, which is what the runs without a bonus expect.
        return near.mods.GetData(ModificationType.STUNNED).duration;
    }

    /// <summary>Without a bonus, the two bullets of the shot pass the enemy on both sides.</summary>
    float HitsOfAWideShot()
    {
        (data.bullets, data.spreadAngle, data.spreadType) = (2, 40, SpreadType.Constant);
        Fire();
        return hits.Count;
    }
}
