namespace Game;

/// <summary>
/// A thrown weapon that flies in an arc and explodes. At first it passes through everything, even walls.
/// </summary>
public partial class Grenade : WeaponDamageEntity, ITouchListener
{
    /// <summary>What starts the fuse.</summary>
    public enum TriggerType
    {
        None = 0,
        CollisionTimer = 1,
        LaunchTimer = 2,
    }

    public enum RotationMode { None = 0, RandomAngularVelocity = 1, AlignWithDirection = 2 }

    public enum IndicatorType { None = 0, OnSpawn = 1, OnTimerStart = 2 }

    /// <summary>Decides how early a mark on the ground shows where the grenade will land.</summary>
    public enum ContactPointType
    {
        OnSpawn = 0,
        /// <summary>
        /// The mark appears <see cref="contactPointDuration"/> seconds before the grenade lands. If the flight is shorter, it appears immediately.
        /// </summary>
        BeforeContact = 1,
    }

    const float SolidAfter = 0.5f;
    const float SolidBeforeLanding = 0.3f;
    const float LandingHeight = 0.6f, BelowFloor = -5;

    const float PredictionStep = 0.04f;
    const float LongestFlight = 4;
    const float LeastFloorNormalY = 0.5f;

    const float LoudTouch = 1;
    const float SpeedKeptAtTouch = 0.25f;

    /// <summary>The grenade's highest speed after it has touched something. It is low, so that the grenade stays near its mark.</summary>
    const float FastestRoll = 1.5f;

    public TriggerType triggerType;

    /// <summary>How long the fuse burns.</summary>
    public float explosionTime = 1;

    public float radius = 4;
    public bool dontDamage;
    public DamageKind damageType = DamageKind.Explosive;

    /// <summary>How much gravity is added to the usual gravity. 0 adds none, 1 doubles it.</summary>
    public float extraGravity;

    public float launchAngleDeg = 55;

    /// <summary>If true, the grenade may miss its target by up to one metre for each degree of the weapon's spread.</summary>
    public bool offsetWithSpreadAngle = true;

    public RotationMode rotationMode = RotationMode.RandomAngularVelocity;

    /// <summary>How fast a grenade with <see cref="RotationMode.RandomAngularVelocity"/> spins, in radians a second.</summary>
    public float rotationVelocity = 10;

    /// <summary>Whether the fuse also starts when the grenade hits a fighter. Only used with <see cref="TriggerType.CollisionTimer"/>.</summary>
    public bool directHitTrigger;

    public SceneObject? visual;

    /// <summary>An object that grows from nothing until it is as large as the explosion will be.</summary>
    public SceneObject? explosionIndicator;
    public IndicatorType indicatorType = IndicatorType.OnSpawn;
    public float indicatorScaleTime = 1;
    public RangeIndicator? explosionIndicatorRange;

    /// <summary>Marks where the grenade will land.</summary>
    public Template? contactPointFX;
    public ContactPointType contactPointType;
    public float contactPointDuration = 2;

    public Template? explosionFx;
    public bool cameraShake = true;

    /// <summary>Whether the model stays for some seconds after the explosion. It never stays after a direct hit on a fighter.</summary>
    public bool lastingVisual;
    public Component? disableLastingScript;
    public SceneObject? disableLastingObject;

    public SoundGroup? explosionSound;
    public SoundEffect? explosionSoundSfx;
    public SoundEffect? grenadeCollisionSound;
    public SoundEffect? grenadeBeepSound;

    protected Body body = null!;
    protected Vector3 direction;
    Collider shell = null!;
    SceneObject? contactPointInstance;
    float baseRadius;
    Vector3 visualScale;
    Quaternion lastRotation = Quaternion.Identity;
    bool directHit, passesThroughThings;
    Tween ending;

    public Vector3? Mark => contactPointInstance is { IsDestroyed: false, Active: true } mark ? mark.Position : null;

    /// <summary>True from each throw until the grenade first touches the floor, a wall or another solid thing.</summary>
    public bool IsFlying { get; private set; }

    /// <summary>A grenade may lie on a cupboard, but its mark is on the floor around the cupboard. So it explodes there.</summary>
    protected override Vector3 BlastPlace => IsFlying ? Object.Position : Object.Position with { Y = MathF.Min(Object.Position.Y, Reach) };

    float Reach => (shell as SphereCollider)?.Radius ?? 0.1f;

    Vector3 ExtraGravityForce => Physics.Gravity * extraGravity;

    protected override void Created()
    {
        body = Get<Body>()!;
        shell = GetInChildren<Collider>(inactiveToo: true)!;
        baseRadius = radius;
        visual ??= Object.Find("Visual");
        visualScale = visual?.LocalScale ?? Vector3.One;
    }

    protected override void Enabled()
    {
        ending.Kill();
        BeginFlight(body, visual);
        body.IsContinuous = true;
        if (visual != null) visual.LocalScale = visualScale;
        fuseTime = 0;
        fuseStarted = false;
        if (disableLastingScript != null) disableLastingScript.IsEnabled = true;
        if (disableLastingObject != null) disableLastingObject.Active = true;
    }

    protected override void Disabled() => HideContactPoint();

    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        base.Setup(owner, weapon, aimPosition, bulletIndex);
        radius = baseRadius * weapon.weapon!.GetExplosionAreaMultiplier();
        var start = Object.Position;
        if (offsetWithSpreadAngle) aimPosition += (RandomSource.InsideCircle * weapon.weapon.GetSpreadAngle()).ToXZ();
        var flat = (start with { Y = 0 }).To(aimPosition with { Y = 0 });
        var angle = float.DegreesToRadians(launchAngleDeg);
        var speed = GameUtils.SolveBallistic(start, aimPosition, angle, extraGravity);
        direction = flat * MathF.Cos(angle) + Vector3.UnitY * MathF.Sin(angle);
        Launch(start, direction * (float.IsFinite(speed) && speed > 0 ? speed : 1));
        body.DetectsCollisions = false;
        passesThroughThings = true;
        After(MathF.Max(SolidAfter, ShowLanding() - SolidBeforeLanding), BecomeSolidWhenClear);
        UpdateIndicator(IndicatorType.OnSpawn);
        StopBlinking();
        if (triggerType == TriggerType.LaunchTimer) StartFuse();
    }

    void BecomeSolidWhenClear()
    {
        if (!GameUtils.IsInWall(body.Position, Reach)) BecomeSolid();
        else if (passesThroughThings) After(Time.FixedDelta, BecomeSolidWhenClear);
    }

    void BecomeSolid()
    {
        if (!passesThroughThings || body.IsKinematic) return;
        passesThroughThings = false;
        body.DetectsCollisions = true;
    }

    public void FlyBack()
    {
        HideContactPoint();
        ThrowAgain(-body.Velocity);
    }

    protected void ThrowAgain(Vector3 velocity)
    {
        (fuseTime, fuseStarted) = (0, false);
        Launch(Object.Position, velocity);
        ShowLanding();
        StopBlinking();
        if (explosionIndicator != null)
        {
            explosionIndicator.LocalScale = Vector3.Zero;
            explosionIndicator.ScaleTo(2 * radius, indicatorScaleTime).With(Ease.Linear);
        }
        if (triggerType == TriggerType.LaunchTimer) StartFuse();
    }

    void Launch(Vector3 place, Vector3 velocity)
    {
        IsFlying = true;
        body.Position = place;
        body.Velocity = velocity;
        body.AngularVelocity = rotationMode == RotationMode.RandomAngularVelocity ? RandomSource.OnSphere * rotationVelocity : Vector3.Zero;
        foreach (var trail in Object.AllInChildren<Trail>()) trail.Clear();
    }

    protected override void FixedStep()
    {
        BurnFuse();
        // Setup makes the grenade solid after a delay. After a short throw this is too late, and the grenade would fall through the floor.
        if (passesThroughThings && owner.Exists() && IsLanding(body.Position, body.Velocity)) BecomeSolid();
        // At a very fast agent, the grenade is thrown so far ahead that it may come down beyond the floor round the stage.
        if (body.Position.Y < BelowFloor) Object.Active = false;
        if (body is { IsKinematic: false, UsesGravity: true }) body.AddAcceleration(ExtraGravityForce);
    }

    protected override void LateFrame()
    {
        if (rotationMode != RotationMode.AlignWithDirection || body.IsKinematic || body.Velocity == Vector3.Zero) return;
        Object.Rotation = Rotations.Look(body.Velocity);
        lastRotation = Object.LocalRotation;
    }

    public void Touched(in Contact contact)
    {
        IsFlying = false;
        if (contact.Speed > LoudTouch) grenadeCollisionSound?.PlayAt(Object.Position, 1);
        var speed = body.Velocity.Length();
        if (speed > 0) body.Velocity *= MathF.Min(SpeedKeptAtTouch, FastestRoll / speed);
        body.AngularVelocity *= SpeedKeptAtTouch;
        if (fuseStarted || triggerType != TriggerType.CollisionTimer) return;
        directHit = false;
        StartFuse();
    }

    public void Entered(Collider other)
    {
        if (!directHitTrigger || !body.DetectsCollisions || fuseStarted || triggerType != TriggerType.CollisionTimer
            || FindVictim(other) == null) return;
        directHit = true;
        StartFuse();
    }

    // ---- Where the grenade will land

    /// <returns>the seconds until the grenade lands, or 0 if no place is marked</returns>
    float ShowLanding()
    {
        if (contactPointFX == null || PredictContactPoint(out var flight) is not { } place) return 0;
        var wait = contactPointType == ContactPointType.BeforeContact ? flight - contactPointDuration : 0;
        if (wait > 0) After(wait, () => ShowContactPoint(place, contactPointDuration + explosionTime));
        else ShowContactPoint(place, flight + explosionTime);
        return flight;
    }

    bool IsLanding(Vector3 place, Vector3 velocity) => velocity.Y < 0 && place.Y < owner.Object.Position.Y + LandingHeight;

    Vector3? PredictContactPoint(out float flight)
    {
        var (start, velocity, pull) = (body.Position, body.Velocity, Physics.Gravity + ExtraGravityForce);
        // The formula below is for smooth motion, but the physics moves the grenade in steps. This corrects the difference.
        var drift = (ExtraGravityForce - Physics.Gravity) * (Time.FixedDelta / 2);
        var (probed, isSolid) = (start, !passesThroughThings);
        for (flight = PredictionStep; flight < LongestFlight; flight += PredictionStep)
        {
            var place = start + (velocity + drift) * flight + pull * (flight * flight / 2);
            isSolid = isSolid || IsLanding(place, velocity + pull * flight);
            if (isSolid && Physics.CastSphere(probed, Reach, place - probed, Vector3.Distance(probed, place), out var hit,
                    Physics.MaskOf(Object.Layer), triggers: false))
                return hit.Normal.Y > LeastFloorNormalY ? hit.Point : GameUtils.GetGroundPoint(hit.Point + hit.Normal * Reach);
            isSolid = isSolid || flight >= SolidAfter && !GameUtils.IsInWall(place, Reach);
            probed = place;
        }
        return null;
    }

    void ShowContactPoint(Vector3 place, float secondsLeft) =>
        contactPointInstance = ShowMark(contactPointFX, place, radius, secondsLeft);

    protected void HideContactPoint() => HideMark(ref contactPointInstance);
}
