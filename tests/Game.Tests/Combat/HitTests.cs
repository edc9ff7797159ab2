/*
 * Checks how a hit turns into lost health, and how effects on an actor add up and run out. Stand
 * makes a bare actor in an otherwise plain scene; a test then sets its shield or effects, calls
 * Hit with hand-made numbers and reads back health, shield and events. Where an effect needs time,
 * the test runs the game in between.
 */
namespace Game.Tests;

public sealed class HitTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public HitTests() => game.Scenes.Enter(new("Range"));

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The least an Actor needs to be hit: it has no behaviour, only a team that can be chosen.
    /// </summary>
    sealed class Dummy : Actor
    {
        public Team team = Team.Enemy;
        public override Team GetTeam() => team;
    }

    /// <summary>
    /// Health, team, target point and hitbox are all in place before the object wakes.
    /// </summary>
    static Dummy Stand(float health = 100, Team team = Team.Enemy)
    {
        var root = new SceneObject("Dummy");
        var dummy = root.Add<Dummy>();
        dummy.health = health;
        dummy.team = team;
        dummy.targetPoint = root;
        dummy.hitbox = new("Hitbox") { Parent = root };
        root.Wake();
        return dummy;
    }

    /// <summary>
    /// In the last case 250 meets 100 health: the health stops at 0 rather than going to -150, and
    /// the actor is dead.
    /// </summary>
    [Theory]
    [InlineData(3, 4.6f, 98, 0)]        // the damage is rounded to 5, and the shield takes 3 of it
    [InlineData(10, 4.6f, 100, 5)]
    [InlineData(0, 250, 0, 0)]
    public void DamageUsesUpTheShieldBeforeTheHealth(float shield, float damage, float health, float left)
    {
        var dummy = Stand();
        dummy.shield = shield;
        Assert.True(dummy.Hit(new() { damage = damage }));
        Assert.Equal((health, left), (dummy.health, dummy.shield));
        Assert.Equal(health > 0, dummy.alive);
    }

    [Fact]
    public void AShieldDoesNotStopALethalHit()
    {
        var dummy = Stand();
        dummy.shield = 500;
        var told = new List<string>();
        dummy.OnClampedDamageTaken += (damage, _, _) => told.Add($"took {damage}");
        dummy.OnDied += () => told.Add("died");
        dummy.OnHit += _ => told.Add("hit");
        dummy.Hit(new() { damage = 1, isLethal = true, isCrit = true, critMultiplier = 2 });
        // The damage told is the whole health of 100, not the 1 or the critical 2 that was asked
        // for. The shield of 500 plays no part, and death is told before the hit itself.
        Assert.Equal(["took 100", "died", "hit"], told);
        Assert.True(dummy.Hit(new() { damage = 5 }));           // the falling body still catches a bullet
        Assert.Equal(0, dummy.health);
        game.Run(0.3f);
        Assert.False(dummy.hitbox!.Active);
    }

    [Fact]
    public void SomeHitsCannotBeDodged()
    {
        var dummy = Stand();
        // A chance of 1 dodges each hit that can be dodged, so the hits that land show the
        // exceptions.
        dummy.mods.Add(ModificationType.DODGE, 1, 10);
        Assert.False(dummy.Hit(new() { damage = 5 }));
        Assert.True(dummy.Hit(new() { damage = 5, damageKind = DamageKind.Explosive }));
        Assert.True(dummy.Hit(new() { damage = 5, isDamageOverTime = true }));
        dummy.mods.Add(ModificationType.STUNNED, 1, 1);
        Assert.True(dummy.Hit(new() { damage = 5 }));
        // Three of the four hits landed: 100 - 3 * 5.
        Assert.Equal(85, dummy.health);
    }

    [Fact]
    public void SomeEffectsAddUpAndSomeDoNot()
    {
        var mods = Stand().mods;
        mods.Add(ModificationType.CHILL, 30, 2);
        game.Run(1);
        mods.Add(ModificationType.CHILL, 20, 5);
        // The weaker chill does not add to the stronger, yet its longer duration is taken over.
        Assert.Equal((30, 5), (mods.GetValue(ModificationType.CHILL), mods.GetData(ModificationType.CHILL).duration));
        mods.Add(ModificationType.INC_DAMAGE_FROM_AUTOMATICS, 0.1f, 2);
        mods.Add(ModificationType.INC_DAMAGE_FROM_AUTOMATICS, 0.2f, 2);
        Assert.Equal(0.3f, mods.GetValue(ModificationType.INC_DAMAGE_FROM_AUTOMATICS), 5);
        mods.Add(ModificationType.MOVESPEED_LOSS, 30, 1);
        mods.Add(ModificationType.MOVESPEED_LOSS, 20, 3);
        Assert.Equal(30, mods.GetValue(ModificationType.MOVESPEED_LOSS));
        // The stronger slowing has run out after 1 s, and the weaker one, which was kept beneath
        // it, now counts.
        game.Run(1.1f);
        Assert.Equal(20, mods.GetValue(ModificationType.MOVESPEED_LOSS));
    }

    [Fact]
    public void ShieldsAddUpAndBleedingTakesHealth()
    {
        var dummy = Stand(1000);
        dummy.mods.Add(ModificationType.BLEED_MAX_HP, 10, 3);
        game.Run(3.1f);
        // Bleeding by 10 for 3 s takes about a tenth of the 1000 health in all, not a tenth each
        // second.
        Assert.InRange(dummy.health, 895, 915);
        dummy.health = 1000;
        dummy.mods.Add(ModificationType.SHIELD, 50, 5);
        dummy.mods.Add(ModificationType.SHIELD, 20, 5);
        dummy.Hit(new() { damage = 80 });
        // The shields make 70 together, so 10 of the 80 get through.
        Assert.Equal((990, 0), (dummy.health, dummy.GetTotalShield()));
    }
}
