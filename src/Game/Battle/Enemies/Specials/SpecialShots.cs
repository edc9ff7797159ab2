namespace Game;

/// <summary>A special attack: the soldier fires one large projectile.</summary>
public sealed class SpecialBasicProjectile : SpecialActiveBase
{
    public Template<BasicProjectile>? basicProjectile;

    /// <summary>Whether the projectile starts at the weapon's muzzle. If not, it starts at the part of the body that glows.</summary>
    public bool spawnFromSpawnPoint = true;

    public float enemyDamageMultiplier = 1;

    /// <summary>The width of the lane that is marked on the ground before the shot.</summary>
    public float width = 1.1f;

    public SpecialBasicProjectile() => (preparePose, actPose) = ("Aimed", "Armature|Attack");

    protected override void Created()
    {
        prepareSpecialSfx ??= Sounds.Find("Swell");
        activateSfx ??= Sounds.Find("CompanyCannon");
        basicProjectile ??= ContentLibrary.Game.Template<BasicProjectile>("CompanyBigShot");
        base.Created();
    }

    protected override void OnPrepare()
    {
        base.OnPrepare();
        signs.ShowLane(width, distanceLimits.Y, prepareDuration);
    }

    protected override void OnSetActive()
    {
        signs.Hide();
        var from = spawnFromSpawnPoint ? owner.GetBulletSpawnTransform(0) : readyVisuals[0].visual;
        ObjectPool.Show(basicProjectile!, from.Position).Get<BasicProjectile>()!.Setup(owner, enemyDamageMultiplier * owner.damage, GetAimAhead());
    }
}

/// <summary>A special attack: the soldier throws or fires something, such as a parcel or a fireball.</summary>
public sealed class SpecialWeaponDamageEntity : SpecialActiveBase
{
    public Template<WeaponDamageEntity>? weaponDamageEntity;

    /// <summary>The time from the start of the attack until the hand lets go, in seconds.</summary>
    public float delay;
    public float minCooldownProgress = 0.8f;

    /// <summary>
    /// The directions of the lanes that are marked on the ground before the attack, in degrees. 0 is straight ahead.
    /// An attack without lanes goes over walls.
    /// </summary>
    public float[] lanes = [];

    protected override bool GoesOverWalls => lanes.Length == 0;

    public SpecialWeaponDamageEntity() => actPose = "SpecialThrow";

    protected override void Created()
    {
        prepareSpecialSfx ??= Sounds.Find("Ticking");
        weaponDamageEntity ??= ContentLibrary.Game.Template<WeaponDamageEntity>("CompanyParcel");
        base.Created();
    }

    protected override bool CanInterruptOwner() => owner.state == SoldierState.CHASING
        || owner.state == SoldierState.SHOOTING && IsReloading(minCooldownProgress);

    protected override void OnPrepare()
    {
        base.OnPrepare();
        foreach (var turn in lanes) signs.ShowLane(0.7f, distanceLimits.Y, prepareDuration, turn);
    }

    protected override void OnSetActive()
    {
        if (delay > 0) DoAfter(delay, Fire);
        else Fire();
    }

    void Fire()
    {
        signs.Hide();
        if (!owner.alive || !owner.attackTarget.Exists()) return;
        Module.SetTarget(owner.attackTarget);
        Module.UpdateAim();
        ObjectPool.Show(weaponDamageEntity!, owner.GetBulletSpawnTransform(0).Position).Get<WeaponDamageEntity>()!
            .Setup(owner, Module.weaponInfo!, GoesOverWalls ? Module.GetAimPosition() : GetAimAhead(), 0);
    }
}

/// <summary>A special attack: the soldier fires rockets into the sky, and they come down around the target.</summary>
public sealed class SpecialVerticalRocket : SpecialActiveBase
{
    const int MostTries = 15;
    const float LeastGap = 3;
    const float SpreadDegrees = 10;

    public int projectileCount = 15;
    public float projectileDelay = 0.05f;
    public float areaRadius = 10;
    public Template<VerticalRocket>? rocketTemplate;

    protected override bool GoesOverWalls => true;

    public SpecialVerticalRocket() => (preparePose, actPose) = ("SpecialToTheSky", "SpecialSalvo");

    protected override void Created()
    {
        rocketTemplate ??= ContentLibrary.Game.Template<VerticalRocket>("CompanySkyRocket");
        prepareSpecialSfx ??= Sounds.Find("Drums");
        base.Created();
    }

    protected override void OnSetActive()
    {
        var offsets = new List<Vector2>();
        for (var rocket = 0; rocket < projectileCount; rocket++)
        {
            var offset = RandomSource.InsideCircle * areaRadius;
            for (var tries = 1; tries < MostTries && offsets.Exists(other => Vector2.Distance(other, offset) < LeastGap); tries++)
                offset = RandomSource.InsideCircle * areaRadius;
            offsets.Add(offset);
            DoAfter(rocket * projectileDelay, () => Launch(offset));
        }
    }

    void Launch(Vector2 offset)
    {
        if (!owner.alive) return;
        var muzzle = owner.GetBulletSpawnTransform(0);
        var rocket = ObjectPool.Show(rocketTemplate!, muzzle.Position).Get<VerticalRocket>()!;
        rocket.Setup(owner, Module.weaponInfo!, offset.ToXZ(), 0);
        var way = muzzle.Forward.SwingTowards(RandomSource.OnSphere, RandomSource.Range(0, SpreadDegrees), mostLength: 0);
        rocket.Get<Body>()!.Velocity = way * rocket.speed;
        rocket.Object.Rotation = Rotations.Look(way);
        Sounds.Find("Cork")?.PlayAt(muzzle.Position, 1);
    }
}

/// <summary>A special attack: the soldier releases three sparks that run over the ground.</summary>
public sealed class SpecialElectric : SpecialActiveBase
{
    const float Delay = 0.2f, LaneWidth = 0.9f, LaneLength = 10;

    static readonly float[] angles = [-30, 0, 30];

    public Template<WanderingZap>? zapTemplate;

    protected override void Created()
    {
        prepareSpecialSfx ??= Sounds.Find("Crackle");
        zapTemplate ??= ContentLibrary.Game.Template<WanderingZap>("CompanyZap");
        base.Created();
    }

    protected override void OnPrepare()
    {
        base.OnPrepare();
        for (var lane = 0; lane < angles.Length; lane++) signs.ShowLane(LaneWidth, LaneLength, prepareDuration + lane * Delay, angles[lane]);
    }

    protected override void OnSetActive()
    {
        // Remember the direction of the marked lanes, because the soldier may turn before the last spark.
        var ahead = owner.Object.Forward;
        for (var spark = 0; spark < angles.Length; spark++)
        {
            var way = Vector3.Transform(ahead, Rotations.Yaw(angles[spark]));
            DoAfter(spark * Delay, () => LetGo(way));
        }
    }

    void LetGo(Vector3 way)
    {
        if (!owner.alive) return;
        ObjectPool.Show(zapTemplate!, Object.Position).Get<WanderingZap>()!.Setup(owner, Object.Position, way);
        Sounds.Find("Zap")?.PlayAt(Object.Position, 1);
    }
}
