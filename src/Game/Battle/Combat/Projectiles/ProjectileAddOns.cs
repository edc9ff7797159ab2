namespace Game;

/// <summary>Lets the bullet fly in an arc to its target.</summary>
[AddOn]
public sealed class ProjectileGravityCompensator : Component
{
    const float AngleBeyondReach = 45;

    public bool alignWithDirection = true;

    Projectile projectile = null!;
    Body body = null!;

    protected override void Created()
    {
        (projectile, body) = (Get<Projectile>()!, Get<Body>()!);
        body.UsesGravity = true;
        projectile.OnSetup += OnProjectileSetup;
    }

    void OnProjectileSetup()
    {
        var way = (projectile.TargetPosition - projectile.SpawnPosition) with { Y = 0 };
        var (squaredSpeed, pull) = (body.Velocity.LengthSquared(), -Physics.Gravity.Y * way.Length());
        var slope = (squaredSpeed - MathF.Sqrt(squaredSpeed * squaredSpeed - pull * pull)) / pull;
        var angle = float.IsFinite(slope) ? float.RadiansToDegrees(MathF.Atan(slope)) : pull == 0 ? 0 : AngleBeyondReach;
        var across = Vector3.Cross(body.Velocity, Vector3.UnitY);
        if (across != Vector3.Zero) body.Velocity = Vector3.Transform(body.Velocity, Rotations.About(across, angle));
    }

    protected override void Frame()
    {
        if (alignWithDirection && body.Velocity != Vector3.Zero) Object.Rotation = Rotations.Look(body.Velocity);
    }
}

/// <summary>Draws a harmful line on the ground below the bullet.</summary>
[AddOn]
public sealed class ProjectileDamagingLineSpawner : Component
{
    public Template<DamagingMovingLine>? lineTemplate;

    /// <summary>The damage of the line on the ground in each tick. If the bullet comes from an enemy above level 1, the damage is higher.</summary>
    public float damage = 10;

    /// <summary>The height of the line above the ground, in metres.</summary>
    public float heightOffset = 0.05f;

    Projectile projectile = null!;
    Body body = null!;
    DamagingMovingLine? line;

    Vector3 Below => GameUtils.GetGroundPoint(Object.Position) + Vector3.UnitY * heightOffset;

    protected override void Created()
    {
        (projectile, body) = (Get<Projectile>()!, Get<Body>()!);
        projectile.OnSetup += OnProjectileSetup;
    }

    void OnProjectileSetup()
    {
        if (lineTemplate == null) return;
        line = ObjectPool.Get(lineTemplate);
        var owner = projectile.GetOwner();
        line.Setup(owner, damage * (owner is Enemy enemy ? EnemyStats.GetDamageMultiplier(enemy.level) : 1), Below);
        line.moveSpeed = body.Velocity.Length();
    }

    protected override void Frame()
    {
        if (line.Exists() && line.IsHurting && body.DetectsCollisions) line.UpdateEndpoint(Below);
    }
}

/// <summary>Leaves a model, such as an arrow, in the body that stopped the bullet.</summary>
[AddOn]
public sealed class StickToThings : Component
{
    const int MAX_STUCK_OBJECTS = 10;

    static readonly PerProcess<Ring> ring = new();

    sealed class Ring
    {
        /// <summary>These references are weak, so that finished levels don't stay in memory.</summary>
        public readonly WeakReference[] stuckObjects = [.. Enumerable.Range(0, MAX_STUCK_OBJECTS).Select(static _ => new WeakReference(null))];
        public int nextStuckIndex;
    }

    public Template? model;

    /// <summary>The model sticks at a random place, at most this far from the victim's spine along each axis.</summary>
    public Vector3 allowedOffset;

    protected override void Created()
    {
        if (GraphicsQuality.StickyObjectsEnabled) Get<Projectile>()!.OnActorContactPreDestroy += Stick;
    }

    void Stick(Collider struck)
    {
        if (model == null || struck.GetInParents<Actor>()?.GetInChildren<Ragdoll>() is not { } body) return;
        var copy = ObjectPool.Get(model);
        var known = ring.Value;
        // The pool may have returned a copy that is still in the list from an earlier hit.
        foreach (var stuck in known.stuckObjects)
            if (stuck.Target == copy) stuck.Target = null;
        var place = known.stuckObjects[known.nextStuckIndex];
        if (place.Target is SceneObject oldest && oldest.Exists())
        {
            oldest.SetParent(ObjectPool.PoolParent, keepPlace: false);
            oldest.Active = false;
        }
        place.Target = copy;
        known.nextStuckIndex = (known.nextStuckIndex + 1) % MAX_STUCK_OBJECTS;
        copy.SetParent(body.GetBoneTransform(BodyBone.Spine), keepPlace: false);
        copy.LocalPosition = allowedOffset.RandomInExtents();
        copy.Rotation = Object.Rotation * model.Sample.LocalRotation;
    }
}
