/*
 * Puts one status effect on an enemy and checks what it does to hits, speed and health. Afflicted
 * makes the enemy and starts the effect for two seconds. The damage test reads the result right
 * after the hit, while the duration test runs the game frame by frame until the effect is gone.
 * The buff test works the other way round: it puts the effect on the player and looks at the
 * player's bullet.
 */
namespace Game.Tests;

/// <summary>What status effects do to an enemy with 1,000 health.</summary>
public sealed class StatusEffectTests
{
    /// <summary>
    /// The unit of the value depends on the type: 50 means 50 % more damage (100 becomes 150), 0.3
    /// is the fraction resisted (100 becomes 70), and a shield of 30 takes off 30 points.
    /// </summary>
    [Theory]
    [InlineData(ModificationType.TAKE_INCREASED_DAMAGE, 50, 150)]
    [InlineData(ModificationType.RESIST_DAMAGE, 0.3f, 70)]
    [InlineData(ModificationType.RESIST_EXPLOSIVES, 0.3f, 100)]
    [InlineData(ModificationType.RESIST_EXPLOSIVES, 0.3f, 70, DamageKind.Explosive)]
    [InlineData(ModificationType.INC_DAMAGE_FROM_AUTOMATICS, 0.5f, 150)]
    [InlineData(ModificationType.INC_DAMAGE_FROM_AUTOMATICS, 0.5f, 100, DamageKind.Projectile, WeaponId.SpringfieldM14)]
    [InlineData(ModificationType.INVULNRABLE, 1, 0)]
    [InlineData(ModificationType.DODGE, 1, 0)]
    [InlineData(ModificationType.ROLL_DODGE, 1, 0)]
    [InlineData(ModificationType.ROLL_DODGE, 1, 100, DamageKind.Projectile, WeaponId.SpringfieldM14)]
    [InlineData(ModificationType.SHIELD, 30, 70)]
    [InlineData(ModificationType.SHIELD_WITH_IDENTIFIER, 30, 70)]
    [InlineData(ModificationType.STUNNED, 1, 100)]
    [InlineData(ModificationType.FROZEN, 1, 100)]
    public void AStatusEffectMayChangeTheDamageOfAHit(
        ModificationType type, float value, float lost, DamageKind kind = DamageKind.Projectile, WeaponId weapon = WeaponId.UZI)
    {
        using var game = new PlayerGame();
        var enemy = Afflicted(game, type, value);
        enemy.Hit(new() { damage = 100, damageKind = kind, weaponData = Database.GetWeaponForId(weapon) });
        Assert.Equal(lost, 1000 - enemy.health, 0.01f);
        Assert.Equal(type is ModificationType.STUNNED or ModificationType.FROZEN, enemy.IsParalyzed());
    }

    [Theory]
    [InlineData(ModificationType.MOVESPEED_LOSS, 40, 0.6f, 0)]
    [InlineData(ModificationType.CHILL, 40, 0.6f, 0)]
    [InlineData(ModificationType.MOVESPEED_LOSS, 120, 0, 0)]
    [InlineData(ModificationType.MOVESPEED_BOOST, 20, 1.2f, 0)]
    [InlineData(ModificationType.POISON, 10, 1, 30)]            // 10 every half second, but none when it ends
    [InlineData(ModificationType.BLEED_MAX_HP, 5, 1, 45)]       // 5% of 1,000 in two seconds, but nothing for the last 0.2 seconds
    public void AStatusEffectChangesSpeedAndHealthWhileItLasts(ModificationType type, float value, float speed, float lost)
    {
        using var game = new PlayerGame();
        var enemy = Afflicted(game, type, value);
        // Read before any frame runs, so the factor must hold from the start. A loss of 120 %
        // gives 0, not a negative speed.
        Assert.Equal(speed, enemy.mods.GetMoveSpeedFactor(), 3);
        for (var frames = 0; frames < 132; frames++)
        {
            game.Run(GameProcess.UsualFrame);
            enemy.mods.Process();           // the enemy is disabled, so it does not call this itself
        }
        // The upper bound leaves 12 % of room: poison may take 30 to 33.6, so a fourth tick of 10
        // would fail. Where nothing should be lost, the range shrinks to exactly 0.
        Assert.InRange(1000 - enemy.health, lost, lost * 1.12f);
        Assert.Empty(enemy.mods.GetAll());
    }

    [Fact]
    public void ADamageBuffStrengthensBullets()
    {
        using var game = new PlayerGame(WeaponId.UZI);
        var bullet = ContentLibrary.Game.Template("Bullet").Create(null, new(0, 5, 0)).Get<Projectile>()!;
        bullet.Setup(game.Player, game.Player.weapons[0], new(0, 50, 0), 0);
        var usual = bullet.GenerateHit().damage;
        // Added after Setup, and the same bullet is asked again, so the buff must be read when the
        // hit is generated.
        game.Player.mods.Add(ModificationType.DAMAGE_BUFF, 50, 2);
        Assert.Equal(usual * 1.5f, bullet.GenerateHit().damage, 0.01f);
    }

    static Enemy Afflicted(PlayerGame game, ModificationType type, float value)
    {
        game.Player.forcedMovement = true;
        var enemy = game.Face(new Vector3(0, 0, 4))[0];
        // The maximum is set too, because BLEED_MAX_HP takes its percentage from it.
        enemy.health = enemy.maxHealth = 1000;
        enemy.mods.Add(type, value, 2);
        return enemy;
    }
}
