namespace Game;

/// <summary>Makes the camera follow the agent. The camera is a child of this component's object, and looks at that object.</summary>
public sealed partial class CameraController : Component
{
    /// <summary>A box in a stage that limits where the camera looks.</summary>
    public struct FollowSettings
    {
        public float minX;
        public float maxX;
        public float minZ;
        public float maxZ;
        public Vector3 stageForward;
    }

    const float ReturnTime = 0.9f;

    /// <summary>When the camera shows a miniboss, this is added to the miniboss's position, to leave room above the head.</summary>
    static readonly Vector3 RoomOverHead = new(0, 0, 2.1f);

    // How slowly the camera reacts when the agent speeds up, slows down or turns, in seconds.
    const float SpeedUpTime = 0.1f;
    const float SlowDownTime = 0.04f;
    const float TurnTime = 0.15f;

    /// <summary>A fighter's least distance from the sides of the picture.</summary>
    const float RoomAtSides = 2;

    // The agent, and if possible also a miniboss, stays between these parts of the picture's height: the interface covers the bottom and the top.
    const float LowestFeet = 0.32f, HighestHead = 0.78f;

    const float FighterHeight = 1.9f;

    // In an upright window, the camera may look this many metres beyond the top and the sides of the stage's box.
    const float UprightBeyondTop = 3.5f;
    const float UprightBeyondSides = 2.5f;

    // In an upright window, the agent stands lower in the picture, because the interface covers the top.
    const float UprightShift = 1.6f;

    // When the camera shows a miniboss's face: its angle and distance, and how far below the crown it looks.
    const float FaceDown = 26, FaceDistance = 9.3f, BelowCrown = 1.5f;

    /// <summary>Replaces <see cref="FaceDown"/> in an upright window, where the horizon would otherwise be visible.</summary>
    const float FaceDownUpright = 35;

    const float ShakeTime = 0.1f;
    const int ShakeSwings = 50;

    /// <summary>After a shake, only a stronger one follows for this many seconds. Otherwise the picture would flicker under continuous fire.</summary>
    const float CalmAfterShake = 0.5f;

    const float NearDistance = 2;
    const float FarDistance = 8;

    public float lookAheadDistance = 5;

    /// <summary>The camera's speed in metres per second when its goal is one metre away. The farther away the goal, the faster the camera.</summary>
    public float lerpMultiplier = 1.15f;

    /// <summary>Replaces <see cref="lerpMultiplier"/> while the camera follows the <see cref="alternativeTarget"/>.</summary>
    public float lerpMultiplierAlternative = 4;

    /// <summary>Replaces <see cref="lerpMultiplier"/> while the agent has an enemy as a target.</summary>
    public float lerpMultiplierTarget = 1.5f;

    /// <summary>The camera's speed is multiplied by this when its goal is <see cref="FarDistance"/> metres away or farther.</summary>
    public float lerpMultiplierDistance = 1;

    public Template? gradientCanvasTemplate;

    public Camera cam = null!;
    public bool followEnabled = true;

    /// <summary>Whether the camera looks at a point between the agent and the agent's target during a fight.</summary>
    public bool targetLockEnabled;

    /// <summary>Whether the camera looks at a point in front of the agent, and not at the agent itself.</summary>
    public bool dynamicCamera;

    /// <summary>If several enemies die within this many seconds, the camera adds up their shakes, up to <see cref="maxShakeStrenght"/>.</summary>
    public float shakeEvery = 0.05f;

    /// <summary>The greatest strength of a shake when enemies die.</summary>
    public float maxShakeStrenght = 0.05f;

    public Vector3 followOffset;

    /// <summary>The object that the camera follows in place of the agent.</summary>
    public SceneObject? alternativeTarget;

    /// <summary>Whether the <see cref="alternativeTarget"/> stays near the middle of the picture, even at the edge of the stage.</summary>
    public bool alternativeTargetInMiddle;

    SceneObject? gradientCanvas;
    Vector3 lookAheadOffset;
    Vector3 agentVelocity;

    float followSpeed = 1;
    float calmUntil;
    float latestShake;
    float lastShakeTime;
    float accumulatedShake = -1;
    float savedDistance = -1;

    public static SceneObject Eye => SceneReferences.CameraController?.cam.Object ?? Camera.Main!.Object;

    protected override void Created()
    {
        if (SceneReferences.LevelController is { } level)
        {
            level.OnLevelCompleted += LevelController_OnCompleted;
            level.OnStageCompleted += LevelController_OnCompleted;
            level.OnStageLoaded += LevelController_OnStageLoaded;
        }
        if (GraphicsQuality.CameraEffectsEnabled) gradientCanvas ??= gradientCanvasTemplate?.Create(cam.Object);
    }

    protected override void LateFrame()
    {
        if (away > 0) Object.Position = followed;
        Follow(instant: false);
        VisitFall();
    }

    /// <summary>Moves the camera to its goal immediately, even while following is switched off.</summary>
    public void InstantFollow() => Follow(instant: true);

    /// <summary>Lowers the camera to show the face of the miniboss that it follows.</summary>
    /// <param name="crownHeight">how high the miniboss's crown floats, in metres</param>
    /// <param name="share">0 is the usual view, 1 shows the face from nearby</param>
    public void FaceMiniboss(float crownHeight, float share)
    {
        var down = Rotations.About(Vector3.UnitX, float.Lerp(BattleCamera.Down, cam.Aspect < 1 ? FaceDownUpright : FaceDown, share));
        cam.Object.LocalRotation = down;
        cam.Object.LocalPosition = Vector3.Transform(-Vector3.UnitZ, down) * float.Lerp(BattleCamera.Distance, FaceDistance, share)
            + (new Vector3(0, crownHeight - BelowCrown, 0) - RoomOverHead) * share;
    }

    public float GetCameraDistance() => cam.Object.LocalPosition.Length();

    public void SetCameraDistance(float distance, bool animate, float duration)
    {
        Tween.Complete(cam.Object);
        savedDistance = GetCameraDistance();
        var place = Vector3.Normalize(cam.Object.LocalPosition) * distance;
        if (animate) cam.Object.MoveLocalBy(place - cam.Object.LocalPosition, duration).With(Ease.InOutSine);
        else cam.Object.LocalPosition = place;
    }

    public void ResetCameraDistance(bool animate)
    {
        if (savedDistance < 0) return;
        SetCameraDistance(savedDistance, animate, ReturnTime);
        savedDistance = -1;
    }

    public void Shake(float strength)
    {
        if (Time.Now < calmUntil && strength <= latestShake) return;
        (calmUntil, latestShake) = (Time.Now + ShakeTime + CalmAfterShake, strength);
        cam.Object.ShakePlace(new(strength), ShakeTime, ShakeSwings);
    }

    public void ShakeAccumulate(float strength)
    {
        var isNew = Time.Now - lastShakeTime > shakeEvery;
        if (isNew) lastShakeTime = Time.Now;
        accumulatedShake = Math.Clamp(isNew ? strength : accumulatedShake + strength, 0, maxShakeStrenght);
        Shake(accumulatedShake);
    }

    public void SetAlternativeFollowTarget(SceneObject? target, bool inMiddle = false) =>
        (alternativeTarget, alternativeTargetInMiddle) = (target, inMiddle);

    public void FollowMiniboss() =>
        SetAlternativeFollowTarget(SceneReferences.LevelController?.currentStage?.GetMiniboss()?.Object, inMiddle: true);

    void LevelController_OnCompleted()
    {
        followEnabled = false;
        if (away > 0) EndVisit();
    }

    void LevelController_OnStageLoaded()
    {
        lookAheadOffset = Vector3.Zero;
        followEnabled = true;
    }

    void Follow(bool instant)
    {
        if (!followEnabled && !instant || SceneReferences.Player is not { } player) return;
        KeepUp(player, instant);
        var showsTarget = ShowsTarget(player);
        Widen(player, showsTarget, instant);
        var goal = FindGoal(player, showsTarget, instant);
        if (instant)
        {
            Object.Position = goal;
            return;
        }
        var speed = alternativeTarget.Exists() ? lerpMultiplierAlternative : player.attackTarget.Exists() ? lerpMultiplierTarget : lerpMultiplier;
        followSpeed = speed * Vector3.Distance(Object.Position, goal).RemapClamped(NearDistance, FarDistance, 1, lerpMultiplierDistance);
        // The agent must soon be in the picture again, also if the player uses an ultimate with slow motion right after a miniboss's introduction.
        var seconds = alternativeTarget.Exists() ? Time.Delta : Time.PlayDelta;
        Object.Position = Vector3.Lerp(Object.Position, goal, Math.Clamp(followSpeed * seconds, 0, 1));
    }

    /// <summary>Makes up for the camera's lag behind a running agent.</summary>
    void KeepUp(Player player, bool instant)
    {
        var velocity = instant ? Vector3.Zero : player.GetVelocity().WithY(0);
        var slows = Vector3.Dot(velocity, agentVelocity) < agentVelocity.LengthSquared();
        agentVelocity = Vector3.Lerp(agentVelocity, velocity, instant ? 1 : 1 - MathF.Exp(-Time.Delta / (slows ? SlowDownTime : SpeedUpTime)));
        followOffset = agentVelocity / followSpeed;
    }

    /// <summary>Whether the camera looks at a point between the agent and the agent's target.</summary>
    bool ShowsTarget(Player player)
    {
        if (!targetLockEnabled || alternativeTarget.Exists() || player.attackTarget is not { } target) return false;
        return player.CanShootAtCurrentTarget() || !player.inputActive && target.alive && target.attackTarget == player
            && Vector3.Distance(target.Object.Position, player.Object.Position) < FarthestShown;
    }

    Vector3 FindGoal(Player player, bool showsTarget, bool instant)
    {
        var hasAlternative = alternativeTarget.Exists();
        var place = hasAlternative ? alternativeTarget!.Position : player.Object.Position;
        if (hasAlternative && alternativeTargetInMiddle) return place + RoomOverHead;
        if (hasAlternative) lookAheadOffset = Vector3.Zero;
        else if (dynamicCamera)
        {
            var ahead = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(player.visual.LocalEulerAngles.Y)) * lookAheadDistance;
            // While the agent stands still, the camera does not shift down, because most enemies come from the top of the picture.
            if (!player.IsTryingToMove()) ahead.Z = Math.Max(ahead.Z, 0);
            lookAheadOffset = Vector3.Lerp(lookAheadOffset, ahead, instant ? 1 : 1 - MathF.Exp(-Time.Delta / TurnTime));
        }
        var goal = hasAlternative ? place : place + followOffset + lookAheadOffset;
        if (SceneReferences.LevelController?.currentStage is not { } stage) return goal;
        if (showsTarget) goal = (place + followOffset + player.attackTarget!.Object.Position) / 2;
        var (box, isUpright) = (stage.GetCameraData(), cam.Aspect < 1);
        var beyondSides = isUpright ? UprightBeyondSides : 0;
        goal.X = Math.Clamp(goal.X, box.minX - beyondSides, box.maxX + beyondSides);
        goal.Z = Math.Clamp(goal.Z + (isUpright && !hasAlternative ? UprightShift : 0), box.minZ, box.maxZ + (isUpright ? UprightBeyondTop : 0));
        if (hasAlternative) return KeepVisible(place, goal);
        if (stage.HasLivingMiniboss && stage.GetMiniboss()!.Object.Position is var miniboss && GetNeededRoom(miniboss - place) < FarthestShown)
            goal = KeepVisible(miniboss, goal);
        return KeepVisible(place + followOffset, goal);
    }

    /// <summary>Moves the picture's middle so far that a fighter at this place stands in the free part of the picture.</summary>
    Vector3 KeepVisible(Vector3 place, Vector3 middle)
    {
        middle.Z = Math.Clamp(middle.Z, place.Z - GetWayToPart(HighestHead, FighterHeight), place.Z - GetWayToPart(LowestFeet, 0));
        // In the lower part of the picture, where the ground is nearer, less of it is visible at the sides.
        var distance = GetCameraDistance() + Vector3.Dot(place - middle, cam.Object.Forward);
        var side = Math.Max(distance * cam.Reach.X - RoomAtSides, 0);
        return middle with { X = Math.Clamp(middle.X, place.X - side, place.X + side) };
    }

    /// <summary>How many metres a point of this height is behind the picture's middle if it is seen at this part of the picture's height.</summary>
    float GetWayToPart(float part, float height)
    {
        var ray = cam.RayThroughViewport(new(0.5f, part));
        var way = ray.Origin - Object.Position;
        return way.Z + ray.Direction.Z * (height - way.Y) / ray.Direction.Y;
    }
}
