namespace Game;

/// <summary>A grenade that flies in an arc. A mark on the ground shows where it will land.</summary>
public partial class Grenade : WeaponDamageEntity, ITouchListener
{
    public enum TriggerType
    {
        None = 0,
        /// <summary>The fuse begins to burn at the first touch.</summary>
        CollisionTimer = 1,
        /// <summary>The fuse burns from the throw on.</summary>
        LaunchTimer = 2,
    }

    public enum RotationMode { None = 0, RandomAngularVelocity = 1, AlignWithDirection = 2 }

    public enum IndicatorType { None = 0, OnSpawn = 1, OnTimerStart = 2 }

    public enum ContactPointType
    {
        OnSpawn = 0,
        /// <summary>The mark appears <see cref="contactPointDuration"/> seconds before the grenade lands.</summary>
        BeforeContact = 1,
    }

    /// <summary>The grenade passes through things for at least this many seconds after the throw.</summary>
    const float HarmlessTime = 0.5f;

    /// <summary>
    /// A falling grenade below this height can hit things, even right after the throw. In metres above the thrower's feet.
    /// </summary>
    const float NearGround = 0.6f;

    /// <summary>
    /// The grenade begins to hit things this many seconds before it lands. Earlier it could catch on a wall that it must fly over.
    /// </summary>
    const float SolidBeforeLanding = 0.3f;

    /// <summary>The steps of the predicted flight, in seconds.</summary>
    const float LookAhead = 0.04f;

    /// <summary>The longest predicted flight, in seconds.</summary>
    const float LongestFlight = 4;

    /// <summary>Steeper surfaces count as walls; 1 is level ground, and 0 is an upright wall.</summary>
    const float LeastFlatness = 0.5f;
    const float LoudTouch = 1;

    /// <summary>The share of its speed that the grenade keeps after a touch.</summary>
    const float KeptAtTouch = 0.25f;

    /// <summary>The highest speed after a touch, in metres a second. It is low to keep the grenade near its mark.</summary>
    const float FastestRoll = 1.5f;

    public TriggerType triggerType;

    /// <summary>How long the fuse burns, in seconds.</summary>
    public float explosionTime = 1;

    public float radius = 4;
    public bool dontDamage;
    public DamageKind damageType = DamageKind.Explosive;

    /// <summary>Additional gravity: 1 doubles the usual gravity.</summary>
    public float extraGravity;

    public float launchAngleDeg = 55;

    /// <summary>Whether the grenade may miss its aim: by up to one metre for each degree of the weapon's spread.</summary>
    public bool offsetWithSpreadAngle = true;

    public RotationMode rotationMode = RotationMode.RandomAngularVelocity;

    /// <summary>Radians a second.</summary>
    public float rotationVelocity = 10;

    /// <summary>Whether touching a fighter starts the fuse too.</summary>
    public bool directHitTrigger;

    public SceneObject? visual;

    /// <summary>The mark that grows to the size of the blast.</summary>
    public SceneObject? explosionIndicator;
    public IndicatorType indicatorType = IndicatorType.OnSpawn;
    public float indicatorScaleTime = 1;
    public RangeIndicator? explosionIndicatorRange;

    /// <summary>Marks the ground where the grenade will land.</summary>
    public Template? contactPointFX;
    public ContactPointType contactPointType;
    public float contactPointDuration = 2;

    public Template? explosionFx;
    public bool cameraShake = true;

    /// <summary>Whether the grenade's model stays on the ground for some seconds after the explosion.</summary>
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
    bool directHit, isHarmless;
    Tween ending;

    public Vector3? Mark => contactPointInstance is { IsDestroyed: false, Active: true } mark ? mark.Position : null;

    /// <summary>Whether the grenade has touched nothing since it was last thrown.</summary>
    public bool IsFlying { get; private set; }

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
        isHarmless = true;
        After(MathF.Max(HarmlessTime, ShowLanding() - SolidBeforeLanding), BecomeSolidWhenClear);
        UpdateIndicator(IndicatorType.OnSpawn);
        StopBlinking();
        if (triggerType == TriggerType.LaunchTimer) StartFuse();
    }

    /// <summary>Lets the grenade hit things as soon as it is no longer inside a wall.</summary>
    void BecomeSolidWhenClear()
    {
        if (!GameUtils.IsInWall(body.Position, Reach)) BecomeSolid();
        else if (isHarmless) After(Time.FixedDelta, BecomeSolidWhenClear);
    }

    void BecomeSolid()
    {
        if (!isHarmless || body.IsKinematic) return;
        isHarmless = false;
        body.DetectsCollisions = true;
    }

    /// <summary>Sends the grenade back along the arc in which it came.</summary>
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
        body.AngularVelocity = rotationMode == RotationMode.RandomAngularVelocity
            ? RandomSource.OnSphere * rotationVelocity : Vector3.Zero;
        foreach (var trail in Object.AllInChildren<Trail>()) trail.Clear();
    }

    protected override void FixedStep()
    {
        BurnFuse();
        // A short throw reaches the floor before the delay in Setup is over. Without this line, the grenade would fall through the floor.
        if (isHarmless && owner.Exists() && IsLanding(body.Position, body.Velocity)) BecomeSolid();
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
        if (speed > 0) body.Velocity *= MathF.Min(KeptAtTouch, FastestRoll / speed);
        body.AngularVelocity *= KeptAtTouch;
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

    /// <returns>the seconds until the grenade lands; 0 without a mark</returns>
    float ShowLanding()
    {
        if (contactPointFX == null || PredictContactPoint(out var flight) is not { } place) return 0;
        var wait = contactPointType == ContactPointType.BeforeContact ? flight - contactPointDuration : 0;
        if (wait > 0) After(wait, () => ShowContactPoint(place, contactPointDuration + explosionTime));
        else ShowContactPoint(place, flight + explosionTime);
        return flight;
    }

    bool IsLanding(Vector3 place, Vector3 velocity) => velocity.Y < 0 && place.Y < owner.Object.Position.Y + NearGround;

    /// <summary>Null if the grenade lands nowhere within <see cref="LongestFlight"/>.</summary>
    Vector3? PredictContactPoint(out float flight)
    {
        var (start, velocity, pull) = (body.Position, body.Velocity, Physics.Gravity + ExtraGravityForce);
        // In the first physics step only the extra gravity acts.
        var drift = (ExtraGravityForce - Physics.Gravity) * (Time.FixedDelta / 2);
        var (probed, isSolid) = (start, !isHarmless);
        for (flight = LookAhead; flight < LongestFlight; flight += LookAhead)
        {
            var place = start + (velocity + drift) * flight + pull * (flight * flight / 2);
            isSolid = isSolid || IsLanding(place, velocity + pull * flight) || flight >= HarmlessTime && !GameUtils.IsInWall(place, Reach);
            if (isSolid && Physics.CastSphere(probed, Reach, place - probed, Vector3.Distance(probed, place), out var hit,
                    Physics.MaskOf(Object.Layer), triggers: false))
                return hit.Normal.Y > LeastFlatness ? hit.Point : GameUtils.GetGroundPoint(hit.Point + hit.Normal * Reach);
            probed = place;
        }
        return null;
    }

    void ShowContactPoint(Vector3 place, float secondsLeft) =>
        contactPointInstance = ShowMark(contactPointFX, place, radius, secondsLeft);

    protected void HideContactPoint() => HideMark(ref contactPointInstance);
}
