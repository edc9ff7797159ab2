namespace Game;

/// <summary>A rocket that steers to a marked place on the ground.</summary>
[AddOn]
public sealed class SeekingProjectile : ExplosiveProjectile
{
    /// <summary>How fast the rocket can turn towards its target, in degrees a second.</summary>
    public float rotationSpeed = 180;

    /// <summary>
    /// When a shot splits into rockets, each rocket flies off at a random angle to the shot's direction.
    /// X is the smallest angle and Y the largest, in degrees.
    /// </summary>
    public Vector2 randomAngle = new(30, 60);

    public Template? contactPointFX;

    SceneObject? contactPoint;

    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        base.Setup(owner, weapon, aimPosition, bulletIndex);
        var flight = Vector3.Distance(Object.Position, aimPosition) / MathF.Max(body.Velocity.Length(), 0.1f);
        contactPoint = ShowMark(contactPointFX, aimPosition, radius, flight);
    }

    /// <summary>Called when a shot splits into rockets. Starts this rocket in a random direction, at the speed of the shot.</summary>
    public void SetupDirection(Vector3 shotVelocity)
    {
        direction = shotVelocity.RandomDirectionInCone(randomAngle.X, randomAngle.Y);
        body.Velocity = direction * shotVelocity.Length();
    }

    protected override void FixedStep()
    {
        if (!body.DetectsCollisions) return;
        direction = direction.SwingTowards(Object.Position.To(TargetPosition), rotationSpeed * Time.Delta, mostLength: 1);
        body.Velocity = direction * body.Velocity.Length();
        Object.Rotation = Rotations.Look(direction);
        base.FixedStep();
    }

    protected override void Disabled() => HideMark(ref contactPoint);

    protected override void Explode()
    {
        base.Explode();
        HideMark(ref contactPoint);
    }
}
