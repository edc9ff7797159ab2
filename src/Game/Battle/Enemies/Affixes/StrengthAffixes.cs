/*
 * Changes a miniboss's health, damage, speed, resistances or weapon when Setup is called. None of
 * these classes overrides ManualUpdate or Destroy, so the numbers given in Setup or to the base
 * constructor are what sets one trait apart from another. The weapon traits pass a bonus type and
 * an amount to WeaponBonusAffix, and the others change the owner directly.
 */
namespace Game;

public sealed class ToughAffix : AffixBehaviour
{
    public override void Setup(Enemy owner) => owner.MultiplyMaxHealth(1.25f);
}

public sealed class EvasiveAffix : AffixBehaviour
{
    public override void Setup(Enemy owner) => Give(owner, ModificationType.DODGE, 0.2f);
}

public sealed class ViciousAffix : AffixBehaviour
{
    public override void Setup(Enemy owner)
    {
        MultiplyDamage(owner, 1.1f);
        MultiplySpeed(owner, 1.1f);
    }
}

public sealed class FastAffix : AffixBehaviour
{
    public override void Setup(Enemy owner) => MultiplySpeed(owner, 1.25f);
}

public sealed class VeryFastAffix : AffixBehaviour
{
    public override void Setup(Enemy owner) => MultiplySpeed(owner, 1.35f);
}

public sealed class MercenaryAffix : AffixBehaviour
{
    public override void Setup(Enemy owner)
    {
        Give(owner, ModificationType.RESIST_DAMAGE, 0.1f);
        MultiplyDamage(owner, 1.1f);
    }
}

public sealed class ResistantAffix : AffixBehaviour
{
    public override void Setup(Enemy owner)
    {
        Give(owner, ModificationType.RESIST_DAMAGE, 0.2f);
        MultiplyDamage(owner, 1.2f);
    }
}

public sealed class ExplosionResistAffix : AffixBehaviour
{
    public override void Setup(Enemy owner) => Give(owner, ModificationType.RESIST_EXPLOSIVES, 0.75f);
}

public sealed class BerserkAffix : AffixBehaviour
{
    public override void Setup(Enemy owner)
    {
        MultiplyDamage(owner, 1.5f);
        // The price of the extra damage. Together with ToughAffix, the health factors give 1.25 *
        // 0.5 = 0.625.
        owner.MultiplyMaxHealth(0.5f);
    }
}

public sealed class PsychoAffix : AffixBehaviour
{
    public override void Setup(Enemy owner)
    {
        MultiplySpeed(owner, 1.25f);
        MultiplyDamage(owner, 1.25f);
        owner.MultiplyMaxHealth(0.5f);
    }
}

public sealed class FastAttacksAffix() : WeaponBonusAffix(BonusType.FIRE_RATE, 25);

public sealed class BigExplosionsAffix() : WeaponBonusAffix(BonusType.EXPLOSION_AREA, 25);

public sealed class GunslingerAffix() : WeaponBonusAffix(BonusType.DECREASE_COOLDOWN, 20)
{
    public override void Setup(Enemy owner)
    {
        // The constructor has no owner to give the weapon bonus to, so the base class needs this
        // call to apply it.
        base.Setup(owner);
        MultiplySpeed(owner, 1.2f);
    }
}
