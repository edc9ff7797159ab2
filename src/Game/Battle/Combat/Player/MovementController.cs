namespace Game;

/// <summary>Moves the agent as the player steers, and leads the agent around obstacles. After a push, the agent slides for a moment.</summary>
public sealed class MovementController : Component, IMotorController
{
    const float PushedSharpness = 0.2f;
    const float LeastPush = 0.1f;
    const float OffGroundTime = 0.1f;

    // Obstacles are found with a sphere cast at the height of the agent's hips. Lengths are in metres.
    const float HipHeight = 0.6f, HipRadius = 0.33f;
    const float TouchDistance = 0.08f;
    const float FreeAhead = 0.7f;
    const float AsideStep = 0.25f, MostAside = 1.25f;
    const float MostAsideAtFirst = 0.5f;
    const float InsistsAfter = 0.3f;
    const float HeadOnCosine = 0.8f;

    public CharacterMotor Motor = null!;

    public bool boostActive;

    /// <summary>At this speed the animation shows a full run.</summary>
    public float AnimationMoveSpeedConstant = 7;

    /// <summary>The agent's highest speed on the ground without a boost, in m/s. <see cref="Player"/> sets it in every frame.</summary>
    public float MaxStableMoveSpeed = 10;

    public float BoostSpeedMultiplier = 1.15f;

    /// <summary>How quickly the agent takes up a new speed or direction.</summary>
    public float StableMovementSharpness = 15;

    public float StableMovementSharpnessMultiplier = 1;

    public float MaxAirMoveSpeed = 10;
    public float AirAccelerationSpeed = 5;
    public float Drag = 0.1f;
    public Vector3 Gravity = new(0, -30, 0);

    readonly Detour detour = new();

    float secondsBlocked;
    Vector3 moveInput;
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

    public void SetControllerEnabled(bool walks)
    {
        Motor.IsEnabled = walks;
        // The hits that felled the agent must not push it when it gets up.
        pendingPush = Vector3.Zero;
    }

    public void SetBoostActive(bool boosted) => boostActive = boosted;

    public void TeleportTo(Vector3 position) => Motor.Teleport(position);

    /// <summary>Makes the agent move with the target until <see cref="Unlock"/> is called.</summary>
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

    /// <summary>Pushes the agent. A weak push is amplified.</summary>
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
        velocity = Vector3.Lerp(velocity, goal, 1 - MathF.Exp(-StableMovementSharpness * StableMovementSharpnessMultiplier * seconds));
        if (pendingPush.LengthSquared() <= LeastPush) return;
        velocity += pendingPush;
        if (pendingPush.Y > LeastPush) Motor.ForceOffGround(OffGroundTime);
        pendingPush = Vector3.Zero;
    }

    /// <summary>
    /// Usually returns the player's direction. At an obstacle, returns a direction that leads around it.
    /// The agent goes around a small obstacle at once, and around a large one only if the player keeps running against it. In a fight, a large
    /// obstacle between the agent and its target is cover, and the agent stays behind it.
    /// </summary>
    Vector3 AroundObstacle(Vector3 way, float seconds)
    {
        if (way == Vector3.Zero)
        {
            detour.End();
            secondsBlocked = 0;
            return way;
        }
        var direction = Vector3.Normalize(way);
        var isHunted = SceneReferences.LevelController?.currentStage?.IsSomeEnemyTargetingPlayer() ?? false;
        if (isHunted) detour.End();
        else if (detour.Follow(Object.Position, direction) is { } next) return next;
        var place = Object.Position + new Vector3(0, HipHeight, 0);
        if (!IsBlocked(place, direction, TouchDistance, out var wall)) return way;
        if (Vector3.Dot(wall.Normal, -direction) < HeadOnCosine && !IsSlideBlocked(place, direction, wall.Normal)) return way;
        secondsBlocked += seconds;
        var insists = secondsBlocked > InsistsAfter && !(isHunted && IsTargetAhead(direction));
        if (insists && !isHunted && detour.Search(Object.Position, direction)) return way;
        var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, wall.Normal));
        for (var distance = AsideStep; distance <= (insists ? MostAside : MostAsideAtFirst); distance += AsideStep)
            foreach (var aside in (ReadOnlySpan<Vector3>)[side, -side])
                if (!IsBlocked(place, aside, distance, out _) && !IsBlocked(place + aside * distance, direction, FreeAhead, out _)) return aside;
        return way;
    }

    bool IsTargetAhead(Vector3 direction) =>
        SceneReferences.Player?.attackTarget is { } target && target.Exists() && Vector3.Dot(target.Object.Position - Object.Position, direction) > 0;

    bool IsSlideBlocked(Vector3 place, Vector3 direction, Vector3 wallNormal) =>
        IsBlocked(place, Vector3.Normalize(direction - wallNormal * Vector3.Dot(direction, wallNormal)), TouchDistance, out _);

    bool IsBlocked(Vector3 from, Vector3 direction, float distance, out CastHit hit) =>
        Physics.CastSphere(from, HipRadius, direction, distance, out hit, Motor.CollidableLayers, triggers: false);

    void Fall(ref Vector3 velocity, float seconds)
    {
        if (moveInput != Vector3.Zero)
        {
            var goal = moveInput * MaxAirMoveSpeed;
            if (Motor.FoundAnyGround)
            {
                // On a steep slope the agent can steer only sideways.
                var downhill = Vector3.Cross(Vector3.Cross(Motor.Up, Motor.GroundNormal), Motor.Up);
                if (downhill.LengthSquared() > 1e-9f) goal = OntoPlane(goal, Vector3.Normalize(downhill));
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
