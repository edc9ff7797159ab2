namespace Game;

/// <summary>Moves the agent. The agent slides a little after a push, and runs faster once the exit is open.</summary>
public sealed class MovementController : Component, IMotorController
{
    const float PushedSharpness = 0.2f;
    const float LeastPush = 0.1f;
    const float OffGroundTime = 0.1f;

    // A sphere at the height of the hips looks for walls in the agent's way. All lengths are in metres.
    const float HipHeight = 0.6f, HipRadius = 0.33f;
    /// <summary>How far ahead the sphere looks.</summary>
    const float Touch = 0.08f;

    /// <summary>After a step aside, the agent needs this many metres of free way ahead.</summary>
    const float Clearance = 0.7f;
    const float CornerStep = 0.25f, MostAside = 1.25f;

    /// <summary>
    /// At an obstacle, the agent first steps aside only this far. After <see cref="LeansFirst"/> seconds it may step farther.
    /// </summary>
    const float AsideAtOnce = 0.5f, LeansFirst = 0.3f;

    /// <summary>The cosine of 37 degrees. The agent slides along a wall, unless it runs almost straight into the wall.</summary>
    const float HeadOn = 0.8f;

    public CharacterMotor Motor = null!;

    public bool boostActive;

    /// <summary>At this speed the animation shows a full run.</summary>
    public float AnimationMoveSpeedConstant = 7;

    /// <summary>In metres a second. <see cref="Player"/> sets this speed in every frame.</summary>
    public float MaxStableMoveSpeed = 10;

    public float BoostSpeedMultiplier = 1.15f;

    public float StableMovementSharpness = 15;

    /// <summary>Below 1 for a moment after a push, so that the agent slides.</summary>
    public float StableMovementSharpnessMultiplier = 1;

    public float MaxAirMoveSpeed = 10;
    public float AirAccelerationSpeed = 5;
    public float Drag = 0.1f;
    public Vector3 Gravity = new(0, -30, 0);

    readonly Detour detour = new();

    /// <summary>How long the player has run against something, in seconds.</summary>
    float leaning;

    Vector3 moveInput;

    /// <summary>A push that takes effect when the agent stands on the ground.</summary>
    Vector3 pendingPush;

    SceneObject? lockTarget;
    float sharpnessRecoveryTimer;

    public float CurrentMaxMoveSpeed => MaxStableMoveSpeed * (boostActive ? BoostSpeedMultiplier : 1);

    protected override void Created() => Motor = Object.GetOrAdd<CharacterMotor>();

    protected override void Started()
    {
        Motor.Controller = this;
        if (SceneReferences.LevelController is not { } level) return;
        level.OnFinishAllowed += LevelController_OnFinishAllowed;
        level.OnStageLoaded += LevelController_OnStageLoaded;
    }

    public void SetInput(Vector2 input) => moveInput = input.ToXZ();

    public Vector3 GetNormalizedInputVector3() => moveInput == Vector3.Zero ? moveInput : Vector3.Normalize(moveInput);

    public float GetUnitSpeedWithBoost() => moveInput.Length() * CurrentMaxMoveSpeed / AnimationMoveSpeedConstant;

    public Vector3 GetVelocity() => Motor.Velocity;

    public bool IsGrounded() => lockTarget.Exists() || Motor.IsOnStableGround;

    public void SetControllerEnabled(bool walks) => Motor.IsEnabled = walks;

    public void SetBoostActive(bool boosted) => boostActive = boosted;

    public void TeleportTo(Vector3 position) => Motor.Teleport(position);

    /// <summary>Lets the agent move along with the target, until <see cref="Unlock"/>.</summary>
    public void LockTo(SceneObject target, bool keepOffset)
    {
        lockTarget = target;
        moveInput = Vector3.Zero;
        detour.End();
        Motor.LockTo(target, keepOffset);
    }

    public void Unlock()
    {
        lockTarget = null;
        Motor.Unlock();
    }

    /// <summary>Weak pushes are amplified. For a moment after a push the agent has less hold on the ground.</summary>
    public void Push(Vector3 force)
    {
        var strength = force.Length();
        pendingPush += force * strength.RemapClamped(2, 8, 2.5f, 1);
        StableMovementSharpnessMultiplier = PushedSharpness;
        sharpnessRecoveryTimer = strength.RemapClamped(2, 10, 0.2f, 0.5f);
    }

    public void UpdateVelocity(ref Vector3 velocity, float seconds)
    {
        if (Motor.IsOnStableGround) Walk(ref velocity, seconds);
        else Fall(ref velocity, seconds);
        if (sharpnessRecoveryTimer <= 0) return;
        sharpnessRecoveryTimer -= seconds;
        if (sharpnessRecoveryTimer > 0) return;
        sharpnessRecoveryTimer = 0;
        StableMovementSharpnessMultiplier = 1;
    }

    void Walk(ref Vector3 velocity, float seconds)
    {
        velocity = Motor.AlongGround(velocity, Motor.GroundNormal) * velocity.Length();
        var goal = Motor.AlongGround(AroundObstacle(moveInput, seconds), Motor.GroundNormal) * (moveInput.Length() * CurrentMaxMoveSpeed);
        velocity = Vector3.Lerp(velocity, goal,
            1 - MathF.Exp(-StableMovementSharpness * StableMovementSharpnessMultiplier * seconds));
        if (pendingPush.LengthSquared() <= LeastPush) return;
        velocity += pendingPush;
        if (pendingPush.Y > LeastPush) Motor.ForceOffGround(OffGroundTime);
        pendingPush = Vector3.Zero;
    }

    /// <summary>Leads the agent round an obstacle. The agent makes long detours only outside fights.</summary>
    Vector3 AroundObstacle(Vector3 way, float seconds)
    {
        if (way == Vector3.Zero)
        {
            detour.End();
            leaning = 0;
            return way;
        }
        var direction = Vector3.Normalize(way);
        var isHunted = SceneReferences.LevelController?.currentStage?.IsSomeEnemyTargetingPlayer() ?? false;
        if (isHunted) detour.End();
        else if (detour.Follow(Object.Position, direction) is { } next) return next;
        var place = Object.Position + new Vector3(0, HipHeight, 0);
        if (!Feel(place, direction, Touch, out var wall)) return way;
        if (Vector3.Dot(wall.Normal, -direction) < HeadOn && !IsInCorner(place, direction, wall.Normal)) return way;
        leaning += seconds;
        var isMeant = leaning > LeansFirst;
        if (isMeant && !isHunted && detour.Search(Object.Position, direction)) return way;
        var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, wall.Normal));
        for (var far = CornerStep; far <= (isMeant ? MostAside : AsideAtOnce); far += CornerStep)
            foreach (var aside in (ReadOnlySpan<Vector3>)[side, -side])
                if (!Feel(place, aside, far, out _) && !Feel(place + aside * far, direction, Clearance, out _)) return aside;
        return way;
    }

    /// <summary>Whether another obstacle keeps the agent from sliding along the wall.</summary>
    bool IsInCorner(Vector3 place, Vector3 direction, Vector3 wall) =>
        Feel(place, Vector3.Normalize(direction - wall * Vector3.Dot(direction, wall)), Touch, out _);

    bool Feel(Vector3 from, Vector3 direction, float distance, out CastHit hit) =>
        Physics.CastSphere(from, HipRadius, direction, distance, out hit, Motor.CollidableLayers, triggers: false);

    void Fall(ref Vector3 velocity, float seconds)
    {
        if (moveInput != Vector3.Zero)
        {
            var goal = moveInput * MaxAirMoveSpeed;
            if (Motor.FoundAnyGround)
            {
                // On a slope too steep to stand on, the agent can steer only across the slope.
                var across = Vector3.Cross(Vector3.Cross(Motor.Up, Motor.GroundNormal), Motor.Up);
                if (across.LengthSquared() > 1e-9f) goal = OntoPlane(goal, Vector3.Normalize(across));
            }
            velocity += OntoPlane(goal - velocity, Vector3.Normalize(Gravity)) * (AirAccelerationSpeed * seconds);
        }
        velocity += Gravity * seconds;
        velocity *= 1 / (1 + Drag * seconds);
    }

    static Vector3 OntoPlane(Vector3 vector, Vector3 normal) => vector - normal * Vector3.Dot(vector, normal);

    void LevelController_OnFinishAllowed() => SetBoostActive(true);

    void LevelController_OnStageLoaded() => SetBoostActive(false);
}
