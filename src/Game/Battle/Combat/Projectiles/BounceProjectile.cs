namespace Game;

/// <summary>A bullet that can bounce off a wall towards its owner's target.</summary>
[AddOn]
public sealed class BounceProjectile : Projectile
{
    public int maxBounces = 1;

    /// <summary>After a bounce, the bullet can miss the target by up to half this angle to the left or right. In degrees.</summary>
    public float spreadAngle;

    int bounces;

    Vector3 ToTarget => Object.Position.To(owner.attackTarget!.targetPoint.Position);

    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        base.Setup(owner, weapon, aimPosition, bulletIndex);
        bounces = 0;
    }

    protected override bool RollBounceWall(in Contact contact)
    {
        if (bounces >= maxBounces || !owner.attackTarget.Exists()) return false;
        var towards = ToTarget;
        return Vector3.Dot(contact.Normal, towards) > 0 && Vector3.Dot(Vector3.Reflect(direction, contact.Normal), towards) > 0;
    }

    protected override void Bounce(in Contact contact)
    {
        bounces++;
        SetDirection(Vector3.Transform(ToTarget, Rotations.Yaw(RandomSource.Range(-spreadAngle / 2, spreadAngle / 2))));
    }
}
