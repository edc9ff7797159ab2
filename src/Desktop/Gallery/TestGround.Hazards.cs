/*
 * Sets off the enemies' special attacks against the player, with a living enemy of the stage as
 * the attacker. Hazards finds the templates by name prefix and by the attribute on their damage
 * class. Set arms the attacker, then places one hazard with the Setup call that its class needs,
 * and LetLoose does this for the whole list.
 */
using Game;

namespace Desktop;

// Lets a dummy attack the agent with hazards.
public sealed partial class TestGround
{
    /// <summary>
    /// Hazards filters by this prefix, and BuildKit cuts it off the button labels.
    /// </summary>
    const string HazardPrefix = "Company";
    const float HazardDamage = 10, Aside = 2.5f;

    /// <summary>The template names of the enemies' special attacks, such as bouncing shots, rays and toxic puddles.</summary>
    static IEnumerable<string> Hazards =>
        from name in ContentLibrary.Game.TemplateNames
        where name.StartsWith(HazardPrefix, StringComparison.Ordinal)
        let kind = ContentLibrary.Game.Template(name).Sample.Get<DamageEntity>()?.GetType()
        where kind != null && kind.IsDefined(typeof(AddOnAttribute), inherit: false)
        orderby name
        select name;

    public static void LetLoose()
    {
        foreach (var hazard in Hazards) Set(hazard);
    }

    static void Set(string hazard)
    {
        // Takes the first living enemy. If there is none, or it has no weapon, nothing happens.
        if (Stage.enemies.Find(static enemy => enemy.Exists() && enemy.alive) is not { weapon: { } gun } dummy) return;
        dummy.SetAttackTarget(Player);
        // Some of the Setup calls below take this weapon info, so its owner and damage are set
        // first.
        var weapon = gun.CreateWeaponInfo();
        weapon.weapon!.owner = dummy;
        weapon.owner = dummy;
        weapon.overrideDamage = dummy.damage;
        dummy.attackModule!.weaponInfo = weapon;
        dummy.attackModule.CheckSpawnWeapon(force: false);

        var (muzzle, aim) = (dummy.targetPoint.Position, Player.targetPoint.Position);
        // A random point around the player, moved only horizontally, by up to Aside.
        var near = Player.Object.Position + (RandomSource.InsideCircle * Aside).ToXZ();
        var template = ContentLibrary.Game.Template(hazard);
        // The first matching case wins, so a derived class must stand before its base class.
        // DamagingLine is also set up through Hazard, but with a random turn and a target one unit
        // above its place.
        switch (template.Sample.Get<DamageEntity>())
        {
            case BasicProjectile:
                ObjectPool.Show(template, muzzle).Get<BasicProjectile>()!.Setup(dummy, HazardDamage, aim);
                break;
            case DamagingLine:
                ObjectPool.Show(template, near, Rotations.Yaw(RandomSource.Range(0f, 360)))
                    .Get<Hazard>()!.Setup(dummy, HazardDamage, near + Vector3.UnitY);
                break;
            case Hazard:
                ObjectPool.Show(template, near).Get<Hazard>()!.Setup(dummy, HazardDamage, near);
                break;
            case WanderingZap:
                ObjectPool.Show(template, muzzle).Get<WanderingZap>()!.Setup(dummy, muzzle, muzzle.To(aim));
                break;
            case VerticalRocket:
                // The rocket gets its target as an offset from the player, while the other cases
                // pass points in the world.
                ObjectPool.Show(template, muzzle).Get<VerticalRocket>()!.Setup(dummy, weapon, near - Player.Object.Position, 0);
                break;
            case WeaponDamagingZone:
                ObjectPool.Show(template, near).Get<WeaponDamagingZone>()!.Setup(dummy, weapon, near, 0);
                break;
            default:
                ObjectPool.Show(template, muzzle).Get<WeaponDamageEntity>()!.Setup(dummy, weapon, aim, 0);
                break;
        }
    }
}
