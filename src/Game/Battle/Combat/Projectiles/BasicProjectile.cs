namespace Game;

/// <summary>A shot that hurts the first target that it meets. The damage is set when the shot is fired.</summary>
[AddOn]
public partial class BasicProjectile : DamageEntity, ITouchListener
{
    const float ShrinkTime = 0.15f;

    public float duration = 2;
    public float speed = 5;

    public SceneObject? visual;

    public Template? hitTargetFX;
    public Template? hitEnvironmentFX;
    public SoundEffect? hitSfx;

    protected Actor owner = null!;
    protected Body body = null!;
    protected Vector3 direction;
    protected Vector3 targetPosition;
    float damage;
    float endTime;

    protected override void Created()
    {
        body = Get<Body>()!;
        visual ??= Object.Find("Visual");
    }

    protected override void Enabled()
    {
        Tween.Kill(Object);
        BeginFlight(body, visual);
        Object.LocalScale = Vector3.One;
        endTime = Time.Now + duration;
    }

    public virtual void Setup(Actor owner, float damage, Vector3 target)
    {
        this.owner = owner;
        this.damage = damage;
        targetPosition = target;
        body.Position = Object.Position;
        Fly(body.Position.To(target));
        foreach (var trail in Object.AllInChildren<Trail>()) trail.Clear();
    }

    public override HitInfo GenerateHit() => new() { owner = owner, damage = damage };

    public virtual void Despawn(bool immediate)
    {
        if (immediate)
        {
            Object.Active = false;
            return;
        }
        (body.DetectsCollisions, body.IsKinematic) = (false, true);
        Object.ScaleTo(0, ShrinkTime).Then(() => visual?.Active = false);
        SwitchOffLater();
    }

    protected override void FixedStep()
    {
        if (Time.Now > endTime && body.DetectsCollisions) Despawn(immediate: false);
    }

    public void Entered(Collider other)
    {
        if (!body.DetectsCollisions || other.GetInParents<Actor>() is not { } actor || !owner.CanHit(actor)) return;
        other.GetInParents<IHittable>()?.Hit(GenerateHit());
        hitSfx?.Play(1);
        if (hitTargetFX != null) ObjectPool.Show(hitTargetFX, Object.Position, Object.Rotation);
        Despawn(immediate: false);
    }

    public void Touched(in Contact contact)
    {
        if (!body.DetectsCollisions) return;
        SurfaceEffects.Show(hitEnvironmentFX, contact, direction, WorldReplaceable.SurfaceOf(contact.Other));
        Despawn(immediate: false);
    }

    protected void Fly(Vector3 towards)
    {
        direction = towards;
        Object.Rotation = Rotations.Look(towards);
        body.Velocity = towards * speed;
    }
}

/// <summary>A shot that steers towards its owner's target as long as the target is ahead.</summary>
[AddOn]
public sealed class SeekingBasicProjectile : BasicProjectile
{
    public float rotationSpeed = 5;

    /// <summary>The shot steers only towards a target within a certain angle ahead. This is the cosine of that angle.</summary>
    public float maxVectorDiffDot;

    Actor? target;

    public override void Setup(Actor owner, float damage, Vector3 target)
    {
        base.Setup(owner, damage, target);
        this.target = owner.attackTarget;
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        if (!target.Exists() || !body.DetectsCollisions) return;
        var towards = body.Position.To(target.targetPoint.Position);
        if (Vector3.Dot(towards, direction) >= maxVectorDiffDot)
            Fly(direction.SwingTowards(towards, rotationSpeed * Time.Delta, mostLength: 0));
    }
}

/// <summary>A spark that starts at a random angle and jumps from side to side as it flies.</summary>
[AddOn]
public sealed class ElectrifiedSpark : BasicProjectile
{
    /// <summary>How many times a second the spark jumps to the other side, on average.</summary>
    public float jitterFlipChance = 1;
    public float jitterSpeed = 5;
    public float angle = 10;

    public SoundEffect? spawnSfx;

    int jitterSign = 1;

    public override void Setup(Actor owner, float damage, Vector3 target)
    {
        base.Setup(owner, damage, target);
        Fly(Vector3.Transform(direction, Rotations.Yaw(RandomSource.Range(-angle / 2, angle / 2))));
        jitterSign = RandomSource.Value > 0.5f ? 1 : -1;
        spawnSfx?.PlayAt(Object.Position, 1);
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        if (!body.DetectsCollisions) return;
        if (RandomSource.Value < jitterFlipChance * Time.Delta) jitterSign = -jitterSign;
        body.Velocity = direction * speed + Vector3.Cross(direction, Vector3.UnitY) * (jitterSign * jitterSpeed);
    }
}
