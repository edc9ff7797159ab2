namespace Game;

/// <summary>A rocket that turns towards the place at which it was aimed. A mark on the ground shows this place.</summary>
[AddOn]
public sealed class SeekingProjectile : ExplosiveProjectile
{
    /// <summary>Degrees a second.</summary>
    public float rotationSpeed = 180;

    /// <summary>When a shot splits into rockets, each rocket starts at a random angle to the shot's direction: X to Y degrees.</summary>
    public Vector2 randomAngle = new(30, 60);

    public Template? contactPointFX;

    SceneObject? contactPoint;

    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        base.Setup(owner, weapon, aimPosition, bulletIndex);
        var flight = Vector3.Distance(Object.Position, aimPosition) / MathF.Max(body.Velocity.Length(), 0.1f);
        contactPoint = ShowMark(contactPointFX, aimPosition, radius, flight);
    }

    /// <summary>Called when a shot has split into rockets. Each rocket is as fast as the shot was, but flies in another direction.</summary>
    /// <param name="velocity">the velocity of the shot</param>
    public void SetupDirection(Vector3 velocity)
    {
        direction = velocity.RandomDirectionInCone(randomAngle.X, randomAngle.Y);
        body.Velocity = direction * velocity.Length();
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
