/*
 * Checks each stat modifier, and the abilities of some agents, by measuring what changes when just
 * that one is in force. Expect resets the agent and two enemies through BeginAnew, sets one
 * modifier, runs a measuring function and notes any result that is too far off. The small methods
 * at the end do the measuring: they deal or take a hit of Strength, compare an owned weapon with
 * an ownerless one, or read an effect after a hit or a kill. All cases share the same actors, so
 * whatever a measurement changes must be undone by BeginAnew or by the measurement itself.
 */
namespace Game.Tests;

public sealed class ImprovementTests : IDisposable
{
    /// <summary>
    /// With blows of 100 against a health of 1000, even a doubled hit does not kill, and the health
    /// lost can be read as the damage done.
    /// </summary>
    const float Strength = 100, Whole = 1000;

    /// <summary>
    /// The order matters: the tests use weapons[0] as the pistol that reloads, and weapons[1] and
    /// weapons[2] as the others still cooling down.
    /// </summary>
    readonly PlayerGame game = new(WeaponId.Berretta, WeaponId.UZI, WeaponId.Shredder);
    /// <summary>
    /// Hits are given to near; beside stands 1.5 units away and shows what spreads to others when
    /// near dies.
    /// </summary>
    readonly Enemy near, beside;
    readonly Player player;

    public ImprovementTests()
    {
        player = game.Player;
        player.forcedMovement = true;           // a running agent does not shoot
        var enemies = game.Face(new(0, 0, 4), new(1.5f, 0, 4));
        (near, beside) = (enemies[0], enemies[1]);
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Wrong results are gathered rather than asserted one by one, so a single run lists every
    /// modifier that is off.
    /// </summary>
    [Fact]
    public void EachImprovementDoesWhatItsNameSays()
    {
        var wrong = new List<string>();
        var seen = new HashSet<StatModifierType>();
        void Expect(StatModifierType id, float value, float expected, Func<float> measure)
        {
            // The reset clears the modifiers as well, so it must come before Set.
            BeginAnew();
            seen.Add(id);
            player.improvements.modifiers.Set(id, value);
            var found = measure();
            // The leeway is 1 % of the expected value but at least 0.01: 1.5 for 150, and 0.01 for
            // a chance of 0.1.
            if (MathF.Abs(found - expected) > 0.01f * Math.Max(1, MathF.Abs(expected))) wrong.Add($"{id} {value}: {found} instead of {expected}");
        }

        // Damage to others
        Expect(StatModifierType.DAMAGE_MUL, 1.5f, 150, () => Give());
        Expect(StatModifierType.PISTOL_DAMAGE_MUL, 1.5f, 150, () => Give(WeaponId.Berretta));
        Expect(StatModifierType.SMG_DAMAGE_MUL, 1.5f, 150, () => Give(WeaponId.UZI));
        Expect(StatModifierType.SHOTGUN_DAMAGE_MUL, 1.5f, 150, () => Give(WeaponId.Shredder));
        Expect(StatModifierType.ASSAULT_RIFLE_DAMAGE_MUL, 1.5f, 150, () => Give(WeaponId.M416));
        Expect(StatModifierType.SNIPER_DAMAGE_MUL, 1.5f, 150, () => Give(WeaponId.SpringfieldM14));
        Expect(StatModifierType.EXPLOSIVE_DAMAGE_MUL, 1.5f, 150, () => Give(WeaponId.GBE));
        // The same modifier with a weapon of another kind must leave the 100 as it is.
        Expect(StatModifierType.EXPLOSIVE_DAMAGE_MUL, 1.5f, 100, () => Give(WeaponId.UZI));
        Expect(StatModifierType.DAMAGE_MUL_CLOSE_ENEMIES, 1.5f, 150, () => Give());
        // Both enemies are close, and each adds a tenth: 100 * (1 + 2 * 0.1) = 120.
        Expect(StatModifierType.DAMAGE_MUL_EVERY_CLOSE_ENEMY, 1.1f, 120, () => Give());
        Expect(StatModifierType.STUNNED_ENEMIES_MORE_DAMAGE_PRC, 1.5f, 150, () =>
        {
            near.mods.Add(ModificationType.STUNNED, 1, 5);
            return Give();
        });
        // Two other weapons are cooling down, and their shares are added, not multiplied: 100 * (1
        // + 2 * 0.5) = 200, where 1.5 * 1.5 would give 225.
        Expect(StatModifierType.PISTOL_DAMAGE_MUL_EVERY_OTHER_WEAPON_CD, 1.5f, 200, () =>
        {
            player.weapons[1].reloadFinishTime = player.weapons[2].reloadFinishTime = Time.Now + 1;
            return Give(WeaponId.Berretta);
        });
        // Measures the health that is left, not the health lost, so 0 means killed.
        Expect(StatModifierType.INSTA_KILL_EXPLOSIVE_CHANCE, 1, 0, () =>
        {
            Give(WeaponId.GBE);
            return near.health;
        });
        Expect(StatModifierType.INSTA_KILL_EXPLOSIVE_CHANCE, 1, 100, () =>
        {
            // A mini boss is spared the instant kill and loses only the plain 100. The type is put
            // back by hand because BeginAnew does not restore it.
            near.type = EnemyType.PistolMiniBoss;
            var lost = Give(WeaponId.GBE);
            near.type = EnemyType.Pistol;
            return lost;
        });
        Expect(StatModifierType.RICOCHET_DAMAGE_MUL, 1.5f, 150, () => Fly(WeaponId.UZI, bullet => bullet.hasRicocheted = true));
        // An ammo index of 5 stands for five missing rounds, each adding a tenth: 100 * (1 + 5 *
        // 0.1) = 150.
        Expect(StatModifierType.ASSAULT_RIFLE_DAMAGE_MUL_MISSING_AMMO, 1.1f, 150, () => Fly(WeaponId.M416, bullet => bullet.ammoIndex = 5));
        Expect(StatModifierType.DAMAGE_SINGLE_SHOT_NOT_SHOOTING_MUL, 2, 200,
            () => Fly(WeaponId.UZI, bullet => bullet.previousAttackTime = Time.Now - 5));
        // Just under the five seconds without a shot that the case above needs, so there is no
        // bonus.
        Expect(StatModifierType.DAMAGE_SINGLE_SHOT_NOT_SHOOTING_MUL, 2, 100,
            () => Fly(WeaponId.UZI, bullet => bullet.previousAttackTime = Time.Now - 4.9f));

        // Damage to the agent
        Expect(StatModifierType.DAMAGE_RESISTANCE_ALL_VAL, 0.2f, 80, () => Suffer(DamageKind.Unspecified));
        Expect(StatModifierType.DAMAGE_RESISTANCE_MELEE_VAL, 0.2f, 80, () => Suffer(DamageKind.Melee));
        Expect(StatModifierType.DAMAGE_RESISTANCE_RANGED_VAL, 0.2f, 80, () => Suffer(DamageKind.Projectile));
        Expect(StatModifierType.DAMAGE_RESISTANCE_EXPLOSIVE_VAL, 0.2f, 80, () => Suffer(DamageKind.Explosive));
        Expect(StatModifierType.DAMAGE_RESISTANCE_EXPLOSIVE_VAL, 0.2f, 100, () => Suffer(DamageKind.Melee));
        // A flat resistance is taken off the damage itself: 100 - 30.
        Expect(StatModifierType.DAMAGE_RESISTANCE_ALL_FLAT, 30, 70, () => Suffer(DamageKind.Melee));
        Expect(StatModifierType.DODGE_CHANCE_ALL_VAL, 1, 0, () => Suffer(DamageKind.Melee));
        Expect(StatModifierType.DODGE_CHANCE_PROJECTILE, 1, 0, () => Suffer(DamageKind.Projectile));
        Expect(StatModifierType.DODGE_CHANCE_PROJECTILE, 1, 100, () => Suffer(DamageKind.Melee));

        // The agent's weapons
        Expect(StatModifierType.PISTOL_AMMO_FLAT, 2.5f, 2, () => Gain(WeaponId.Berretta, static item => item.GetClipSize()));
        Expect(StatModifierType.SMG_AMMO_FLAT, 3.5f, 4, () => Gain(WeaponId.UZI, static item => item.GetClipSize()));
        Expect(StatModifierType.CRIT_CHANCE_ADD, 0.1f, 0.1f, () => Gain(WeaponId.UZI, static item => item.GetCritChance()));
        Expect(StatModifierType.SNIPER_CRIT_CHANCE_ADD, 0.1f, 0.1f, () => Gain(WeaponId.SpringfieldM14, static item => item.GetCritChance()));
        // Needs no preparation, since BeginAnew leaves the agent at full health.
        Expect(StatModifierType.CRIT_CHANCE_ADD_FULL_HP, 0.1f, 0.1f, () => Gain(WeaponId.UZI, static item => item.GetCritChance()));
        Expect(StatModifierType.CRIT_DAMAGE_ADD, 0.5f, 0.5f, () => Gain(WeaponId.UZI, static item => item.GetCritMultiplier()));
        Expect(StatModifierType.COOLDOWN_MUL, 0.5f, 0.5f, () => Times(WeaponId.Berretta, static item => item.GetReloadCooldown()));
        Expect(StatModifierType.SMG_COOLDOWN_MUL, 0.5f, 0.5f, () => Times(WeaponId.UZI, static item => item.GetReloadCooldown()));
        Expect(StatModifierType.EXPLOSIVE_COOLDOWN_MUL, 0.5f, 0.5f, () => Times(WeaponId.GBE, static item => item.GetReloadCooldown()));
        Expect(StatModifierType.RANGE_MUL, 1.2f, 1.2f, () => Times(WeaponId.UZI, static item => item.GetRange()));
        Expect(StatModifierType.ASSAULT_RIFLE_RANGE_MUL, 1.2f, 1.2f, () => Times(WeaponId.M416, static item => item.GetRange()));
        Expect(StatModifierType.EXPLOSIVE_RADIUS_MUL, 1.2f, 1.2f, () => Times(WeaponId.GBE, static item => item.GetExplosionAreaMultiplier()));
        // More accuracy is less spread.
        Expect(StatModifierType.ACCURACY_MUL, 1.1f, 1, () => Times(WeaponId.UZI, static item => item.GetSpreadAngle()) < 1 ? 1 : 0);
        Expect(StatModifierType.SMG_ACCURACY_MUL, 1.1f, 1, () => Times(WeaponId.UZI, static item => item.GetSpreadAngle()) < 1 ? 1 : 0);
        Expect(StatModifierType.SHOTGUN_SPREAD_MUL, 1.1f, 1, () => Times(WeaponId.Shredder, static item => item.GetSpreadAngle()) < 1 ? 1 : 0);
        // A chance of 1 makes the roll certain, so one try is enough; the same goes for the rolls
        // below.
        Expect(StatModifierType.PIERCE_CHANCE_ADD, 1, 1, () => Item(WeaponId.SpringfieldM14).RollPierce() ? 1 : 0);
        Expect(StatModifierType.SHOTGUN_PIERCE_CHANCE_ADD, 1, 1, () => Item(WeaponId.Shredder).RollPierce() ? 1 : 0);
        Expect(StatModifierType.RICOCHET_CHANCE_ADD, 1, 1, () => Item(WeaponId.UZI).RollRicochet() ? 1 : 0);
        Expect(StatModifierType.RICOCHET_CHANCE_MUL, 2, 0.5f, () => player.improvements.ModifyRicochetChance(0.25f, Item(WeaponId.UZI)));
        Expect(StatModifierType.BOUNCE_WALL_CHANCE_ADD, 1, 1, () => Item(WeaponId.UZI).RollBounceWall() ? 1 : 0);
        Expect(StatModifierType.PISTOL_RICOCHET_WALL, 1, 1, () => player.improvements.RollWallRicochet(Bullet(WeaponId.Berretta)) ? 1 : 0);

        // The agent itself, and effects on others
        Expect(StatModifierType.HEALTH_ADD, 50, 150, () => player.improvements.ModifyHealth(100));
        // 101 * 1.5 is 151.5, and health is rounded to 152.
        Expect(StatModifierType.HEALTH_MUL, 1.5f, 152, () => player.improvements.ModifyHealth(101));
        Expect(StatModifierType.MOVEMENT_SPEED_MUL, 1.2f, 8.4f, () => player.improvements.ModifyMoveSpeed(7));
        // Lives are whole too: 1.5 becomes 2.
        Expect(StatModifierType.EXTRA_LIVES, 1.5f, 2, () => player.improvements.GetExtraLives());
        // LastsOn gives an effect of 2 s, so a factor of 1.5 makes it 3.
        Expect(StatModifierType.STUN_DURATION_MUL, 1.5f, 3, () => LastsOn(ModificationType.STUNNED));
        Expect(StatModifierType.FREEZE_STUN_MUL, 1.5f, 3, () => LastsOn(ModificationType.FROZEN));
        // The agent is passed as the source of the slowing, and the 20 it causes is doubled.
        Expect(StatModifierType.SLOW_POWER_MUL, 2, 40, () =>
        {
            near.mods.Add(ModificationType.MOVESPEED_LOSS, 20, 2, player);
            return near.mods.GetValue(ModificationType.MOVESPEED_LOSS);
        });

        // After a hit
        Expect(StatModifierType.TOXIC_BULLET_CHANCE, 1, 20, () => AfterHit(ModificationType.POISON));
        // The hit's own 100 is joined by 50 from the explosion.
        Expect(StatModifierType.EXPLODING_BULLET_CHANCE, 1, 150, () => Give());
        // The modifier's 2 is a duration, while AfterHit reads the strength of the stun, which is
        // 1.
        Expect(StatModifierType.CRITICAL_HITS_STUN_DUR, 2, 1, () => AfterHit(ModificationType.STUNNED, isCrit: true));
        Expect(StatModifierType.SNIPER_STUNS_NONBOSS_DUR, 2, 1, () => AfterHit(ModificationType.STUNNED, WeaponId.SpringfieldM14));
        Expect(StatModifierType.EXPLOSIVES_SLOW, 25, 25, () => AfterHit(ModificationType.MOVESPEED_LOSS, WeaponId.GBE));
        Expect(StatModifierType.DAMAGE_BOOST_ON_EXPLOSIVE_HIT_VAL, 25, 25, () =>
        {
            Give(WeaponId.GBE, kind: DamageKind.Explosive);
            return player.mods.GetValue(ModificationType.DAMAGE_BUFF);
        });
        // The second weapon has 5 s left to cool down, and the critical hit takes 1 s off. No time
        // passes in between, so the difference is exact.
        Expect(StatModifierType.CRITICAL_HITS_REDUCE_ACTIVE_COOLDOWNS_SEC, 1, 4, () =>
        {
            player.weapons[1].reloadFinishTime = Time.Now + 5;
            Give(isCrit: true);
            return player.weapons[1].reloadFinishTime - Time.Now;
        });
        // The remaining 5 s must vanish altogether, though the weapon that hit is not the one that
        // is reloaded.
        Expect(StatModifierType.EXPLOSIVE_HIT_INSTANT_RELOAD_NON_EXPLOSIVE, 1, 0, () =>
        {
            player.weapons[1].reloadFinishTime = Time.Now + 5;
            Give(WeaponId.GBE);
            return player.weapons[1].reloadFinishTime - Time.Now;
        });

        // After damage to the agent
        Expect(StatModifierType.DAMAGE_RESISTANCE_AFTER_TAKING_DAMAGE_MUL, 0.3f, 0.3f, () => AfterSuffering(ModificationType.RESIST_DAMAGE));
        Expect(StatModifierType.MOVESPEED_BOOST_ON_HIT_TAKEN_VAL, 20, 20, () => AfterSuffering(ModificationType.MOVESPEED_BOOST));

        // After a kill
        Expect(StatModifierType.MOVESPEED_BOOST_ON_KILL_VAL, 20, 20, () => AfterKill(player, ModificationType.MOVESPEED_BOOST));
        Expect(StatModifierType.SHIELD_TEMPORARY_ON_KILL_VAL, 20, 20, () => AfterKill(player, ModificationType.SHIELD));
        Expect(StatModifierType.FREEZE_ON_KILL_CHANCE, 1, 1, () => AfterKill(beside, ModificationType.FROZEN));
        Expect(StatModifierType.STUN_ON_KILL_CHANCE, 1, 1, () => AfterKill(beside, ModificationType.STUNNED));
        Expect(StatModifierType.SLOW_ADJACENT_ENEMIES_ON_KILL, 30, 30, () => AfterKill(beside, ModificationType.MOVESPEED_LOSS));
        // The zap has done its damage by the time the kill is over, while the blood blast on the
        // next line is given half a second.
        Expect(StatModifierType.ZAP_ELECTRICITY_ON_KILL_CHANCE, 1, 200, () => LostBeside(0));
        Expect(StatModifierType.BLOOD_BLAST_ON_KILL_CHANCE, 1, 200, () => LostBeside(0.5f));
        // Healing is a matter of chance, so 100 kills are reported directly. Starting from 1, even
        // 100 healings of 5 stay below the full 1000, so the gain must be a multiple of 5. No
        // healing at all yields -1 and fails.
        Expect(StatModifierType.LIFESTEAL_CHANCED_VAL, 5, 0, () =>
        {
            player.health = 1;
            for (var kill = 0; kill < 100; kill++) player.improvements.OnTargetKilled(new() { owner = player }, near);
            return player.health > 1 ? (player.health - 1) % 5 : -1;
        });

        // At the start of a reload, a stage or a level
        Expect(StatModifierType.SHIELD_TEMPORARY_ON_RELOAD_VAL, 20, 20, () =>
        {
            // The start of a reload is reported by hand, so the weapon need not be fired empty
            // first.
            player.OnReloadStart(player.weapons[0]);
            return player.mods.GetShieldTotal();
        });
        Expect(StatModifierType.PISTOL_RELOAD_SHORTEN_COOLDOWN_VAL, 1, 4, () =>
        {
            player.weapons[1].reloadFinishTime = Time.Now + 5;
            player.OnReloadStart(player.weapons[0]);
            return player.weapons[1].reloadFinishTime - Time.Now;
        });
        // This shield goes into the agent's own shield field, unlike the temporary ones, which are
        // effects and are read from mods.
        Expect(StatModifierType.SHIELD_ON_STAGE_START_VAL, 20, 20, () =>
        {
            player.improvements.AddStageStartShield();
            return player.shield;
        });
        // A tenth of the agent's full health of 1000.
        Expect(StatModifierType.SHIELD_PERCENT_ON_LEVEL_START_HPMUL, 0.1f, 100, () =>
        {
            player.improvements.AddLevelStartShield();
            return player.shield;
        });

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
        // Every value of the enum must have passed through Expect, so a new modifier fails this
        // test until it gets a case.
        Assert.Empty(Enum.GetValues<StatModifierType>().Except(seen));
    }

    [Theory]
    [InlineData(AgentId.VANGUARD, 100)]
    [InlineData(AgentId.COWBOY, 200)]           // the hit is critical
    [InlineData(AgentId.NINJA, 130)]            // the enemy has full health
    [InlineData(AgentId.WINTER, 120)]           // the enemy is slowed by 40 %
    public void EachAgentHasItsOwnAbility(AgentId agent, float expected)
    {
        BeginAnew();
        // Set after BeginAnew, which removes the agent's ability. All modifiers are reset as well,
        // so any change to the 100 comes from the ability.
        player.improvements.agent = Database.GetAgentForId(agent)!.CreateAgent();
        if (agent == AgentId.WINTER) near.mods.Add(ModificationType.MOVESPEED_LOSS, 40, 2);
        Assert.Equal(expected, Give(), 0.5f);
    }

    /// <summary>
    /// Besides clearing modifiers, effects, shields and cooldowns, this brings back enemies that an
    /// earlier case killed. It restores only what is listed here; a case that changes anything else
    /// has to put it back itself.
    /// </summary>
    void BeginAnew()
    {
        player.improvements.modifiers.Reset();
        player.improvements.agent = null;
        player.health = Whole;
        player.maxHealth = Whole;
        player.shield = 0;
        player.mods.Clear();
        foreach (var weapon in player.weapons) weapon.reloadFinishTime = 0;
        foreach (var enemy in (Enemy[])[near, beside])
        {
            enemy.health = Whole;
            enemy.maxHealth = Whole;
            enemy.alive = true;
            // Health and alive are not enough after a death: the hitbox is switched off when an
            // actor dies and must be active again for the next hit.
            enemy.SetAbsorbingBullets(false);
            enemy.hitbox!.Active = true;
            enemy.mods.Clear();
        }
    }

    /// <summary>
    /// The owner is what brings the agent's improvements into the weapon's numbers; the empty
    /// bonuses keep everything else out.
    /// </summary>
    ItemWeapon Item(WeaponId id) => new() { weaponID = id, owner = player, bonuses = [] };

    /// <summary>
    /// Hits near directly, without a bullet, and returns the health lost. That is right only if
    /// near had full health, as after BeginAnew. The critical multiplier is always given, but
    /// counts only with isCrit or when an ability makes the hit critical.
    /// </summary>
    float Give(WeaponId weapon = WeaponId.UZI, bool isCrit = false, DamageKind kind = DamageKind.Projectile)
    {
        var item = Item(weapon);
        near.Hit(new()
        {
            damage = Strength, owner = player, damageKind = kind, isCrit = isCrit, critMultiplier = 2, itemWeapon = item,
            weaponData = item.GetWeaponData(),
        });
        return Whole - near.health;
    }

    /// <summary>
    /// The hit has no owner, so only the agent's own resistances and dodging can change it.
    /// </summary>
    float Suffer(DamageKind kind)
    {
        player.Hit(new() { damage = Strength, damageKind = kind });
        return Whole - player.health;
    }

    Projectile Bullet(WeaponId weapon)
    {
        // Made high up and aimed upwards, away from both enemies.
        var bullet = ContentLibrary.Game.Template("Bullet").Create(null, new(0, 5, 0)).Get<Projectile>()!;
        bullet.Setup(player, Item(weapon).CreateWeaponInfo(), new(0, 50, 0), 0);
        (bullet.ammoIndex, bullet.previousAttackTime) = (0, Time.Now);
        return bullet;
    }

    /// <summary>
    /// The bullet never flies. Its state is changed, the damage rule is applied to a hand-made hit,
    /// which it alters in place, and the bullet is destroyed so that it cannot strike anyone in
    /// later cases.
    /// </summary>
    float Fly(WeaponId weapon, Action<Projectile> change)
    {
        var bullet = Bullet(weapon);
        change(bullet);
        var hit = new HitInfo { damage = Strength, weaponData = bullet.weapon.weapon!.GetWeaponData() };
        player.improvements.ModifyProjectileDamage(hit, bullet);
        bullet.Object.DestroyNow();
        return hit.damage;
    }

    /// <summary>
    /// The same weapon without an owner gives the plain value, so the difference is what the
    /// modifier adds, whatever the weapon's own numbers are.
    /// </summary>
    float Gain(WeaponId weapon, Func<ItemWeapon, float> stat) => stat(Item(weapon)) - stat(new() { weaponID = weapon, bonuses = [] });

    /// <summary>
    /// Like Gain, but as a ratio, for modifiers that multiply.
    /// </summary>
    float Times(WeaponId weapon, Func<ItemWeapon, float> stat) => stat(Item(weapon)) / stat(new() { weaponID = weapon, bonuses = [] });

    float LastsOn(ModificationType type)
    {
        near.mods.Add(type, 1, 2, player);
        return near.mods.GetData(type).duration;
    }

    float AfterHit(ModificationType type, WeaponId weapon = WeaponId.UZI, bool isCrit = false)
    {
        Give(weapon, isCrit);
        return near.mods.GetValue(type);
    }

    float AfterSuffering(ModificationType type)
    {
        Suffer(DamageKind.Melee);
        return player.mods.GetValue(type);
    }

    /// <summary>
    /// With 1 health left the blow surely kills near. The effect is then read from the given actor:
    /// the agent for rewards, beside for what spreads.
    /// </summary>
    float AfterKill(Actor actor, ModificationType type)
    {
        near.health = 1;
        Give();
        return actor.mods.GetValue(type);
    }

    /// <summary>
    /// Only near is struck, so any health missing from beside comes from the effect of the kill.
    /// The seconds give a delayed effect time to arrive.
    /// </summary>
    float LostBeside(float seconds)
    {
        near.health = 1;
        Give();
        game.Run(seconds);
        return Whole - beside.health;
    }
}
