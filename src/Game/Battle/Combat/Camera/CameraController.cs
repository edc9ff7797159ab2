namespace Game;

public sealed partial class CameraController : Component
{
    /// <summary>The camera looks at a point in this box.</summary>
    public struct FollowSettings
    {
        public float minX;
        public float maxX;
        public float minZ;
        public float maxZ;
        public Vector3 stageForward;
    }

    const float ReturnTime = 0.9f;

    /// <summary>The camera looks this far beyond a large enemy's feet, so that the whole enemy and its name are in the picture.</summary>
    static readonly Vector3 RoomOverHead = new(0, 0, 2.1f);

    // Seconds in which the camera adapts to the agent's movement.
    /// <summary>When the agent speeds up.</summary>
    const float Gathering = 0.1f;
    /// <summary>When the agent slows down.</summary>
    const float Slowing = 0.04f;
    /// <summary>When the agent turns.</summary>
    const float Turning = 0.15f;

    /// <summary>The agent stays this many metres away from the picture's sides, even in a narrow window.</summary>
    const float Beside = 2;

    /// <summary>Extra room at the top of the picture for a miniboss's name, in metres.</summary>
    const float RoomBelowName = 1;

    /// <summary>While a miniboss lives, the agent stays at most this many metres above the picture's middle.</summary>
    const float MostBehind = 3, MostBehindWidened = 6;

    /// <summary>
    /// In an upright window, headers cover the top of the picture.
    /// So the camera may look this many metres past the upper edge of the stage's box.
    /// </summary>
    const float UnderPlates = 3.5f;

    /// <summary>An upright window is narrow, so there the camera may leave the stage's box by this many metres to the sides.</summary>
    const float ToTheSides = 2.5f;

    /// <summary>In an upright window the camera looks this many metres farther up, where the enemies are.</summary>
    const float Upwards = 1.6f;

    /// <summary>In an upright window the agent stays at most this many metres below the picture's middle.</summary>
    const float MostBelowMiddle = 3;

    /// <summary>
    /// To show an attacker, the camera moves at most this many metres towards the bottom or the top of the picture. So the agent stays visible.
    /// </summary>
    const float MostDown = 6, MostUp = 3;

    /// <summary>The view of a fighter's face. In an upright window the camera looks down more, to hide the horizon.</summary>
    const float FaceDown = 26, FaceDownUpright = 35, FaceDistance = 8.5f, FaceHeight = 1.7f;

    const float ShakeTime = 0.1f;
    const int ShakeSwings = 50;

    /// <summary>
    /// The camera follows faster if its goal is far away. These are the distances for the lowest and the highest speed, in metres.
    /// </summary>
    const float NearDistance = 2, FarDistance = 8;

    public float shakeStrength = 0.05f;

    /// <summary>How many metres the camera looks ahead of the agent, if <see cref="dynamicCamera"/> is set.</summary>
    public float lookAheadDistance = 5;

    /// <summary>The camera's speed in metres a second when its goal is one metre away. At two metres the camera is twice as fast.</summary>
    public float lerpMultiplier = 1.15f;
    public float lerpMultiplierAlternative = 4;
    public float lerpMultiplierTarget = 1.5f;

    /// <summary>Multiplies the follow speeds at <see cref="FarDistance"/> and beyond.</summary>
    public float lerpMultiplierDistance = 1;

    public Template? gradientCanvasTemplate;

    public Camera cam = null!;
    public bool followEnabled = true;

    /// <summary>In a fight the camera looks between the agent and the target.</summary>
    public bool targetLockEnabled;
    public bool dynamicCamera;

    /// <summary>Shakes within this many seconds add up.</summary>
    public float shakeEvery = 0.05f;
    public float maxShakeStrenght = 0.05f;

    public Vector3 followOffset;

    /// <summary>If set, the camera follows this object in place of the agent.</summary>
    public SceneObject? alternativeTarget;

    /// <summary>If set, the camera may leave the stage's box to show the alternative target in the middle of the picture.</summary>
    public bool alternativeTargetInMiddle;

    SceneObject? gradientCanvas;
    Vector3 lookAheadOffset;
    Vector3 agentVelocity;

    float followSpeed = 1;
    float lastShakeTime;
    float accumulatedShake = -1;

    /// <summary>The distance to which the camera returns; below 0 if no distance is saved.</summary>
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

    /// <summary>Works even while following is switched off.</summary>
    public void InstantFollow() => Follow(instant: true);

    /// <summary>Lowers the camera in front of the fighter that it follows, to show the fighter's face.</summary>
    /// <param name="share">from 0, the usual view, to 1</param>
    public void FaceFighter(float share)
    {
        var down = Rotations.About(Vector3.UnitX, float.Lerp(BattleCamera.Down, cam.Aspect < 1 ? FaceDownUpright : FaceDown, share));
        cam.Object.LocalRotation = down;
        cam.Object.LocalPosition = Vector3.Transform(-Vector3.UnitZ, down) * float.Lerp(BattleCamera.Distance, FaceDistance, share)
            + (new Vector3(0, FaceHeight, 0) - RoomOverHead) * share;
    }

    public float GetCameraDistance() => cam.Object.LocalPosition.Length();

    /// <summary><see cref="ResetCameraDistance"/> restores the former distance.</summary>
    public void SetCameraDistance(float distance, bool animate, float duration)
    {
        savedDistance = GetCameraDistance();
        var place = Vector3.Normalize(cam.Object.LocalPosition) * distance;
        Tween.Kill(cam.Object);
        if (animate) cam.Object.MoveLocalTo(place, duration).With(Ease.InOutSine);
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
        Tween.Complete(cam.Object);
        cam.Object.ShakePlace(new(strength), ShakeTime, ShakeSwings);
    }

    /// <summary>Shakes the camera for frequent events: the strengths of quick shakes add up.</summary>
    public void ShakeAccumulate(float strength)
    {
        var isNew = Time.Now - lastShakeTime > shakeEvery;
        if (isNew) lastShakeTime = Time.Now;
        accumulatedShake = Math.Clamp(isNew ? strength : accumulatedShake + strength, 0, maxShakeStrenght);
        Shake(accumulatedShake);
    }

    public void SetAlternativeFollowTarget(SceneObject? target, bool inMiddle = false) =>
        (alternativeTarget, alternativeTargetInMiddle) = (target, inMiddle);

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
        Widen(player, instant);
        var goal = FindGoal(player, instant);
        if (instant)
        {
            Object.Position = goal;
            return;
        }
        var speed = alternativeTarget.Exists() ? lerpMultiplierAlternative
            : player.attackTarget.Exists() ? lerpMultiplierTarget : lerpMultiplier;
        followSpeed = speed * Vector3.Distance(Object.Position, goal).RemapClamped(NearDistance, FarDistance, 1, lerpMultiplierDistance);
        Object.Position = Vector3.Lerp(Object.Position, goal, Math.Clamp(followSpeed * Time.Delta, 0, 1));
    }

    /// <summary>Makes up for the camera's lag behind a running agent, so that the picture stops when the agent stops.</summary>
    void KeepUp(Player player, bool instant)
    {
        var velocity = instant ? Vector3.Zero : player.GetVelocity().WithY(0);
        var slows = Vector3.Dot(velocity, agentVelocity) < agentVelocity.LengthSquared();
        agentVelocity = Vector3.Lerp(agentVelocity, velocity, instant ? 1 : 1 - MathF.Exp(-Time.Delta / (slows ? Slowing : Gathering)));
        followOffset = agentVelocity / followSpeed;
    }

    Vector3 FindGoal(Player player, bool instant)
    {
        var hasOther = alternativeTarget.Exists();
        var place = hasOther ? alternativeTarget!.Position : player.Object.Position;
        if (hasOther && alternativeTargetInMiddle) return place + RoomOverHead;
        if (hasOther) lookAheadOffset = Vector3.Zero;
        else if (dynamicCamera)
        {
            var ahead = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(player.visual.LocalEulerAngles.Y)) * lookAheadDistance;
            // Most enemies come from the top of the picture.
            if (!player.IsTryingToMove()) ahead.Z = Math.Max(ahead.Z, 0);
            lookAheadOffset = Vector3.Lerp(lookAheadOffset, ahead, instant ? 1 : 1 - MathF.Exp(-Time.Delta / Turning));
        }
        var goal = hasOther ? place : place + followOffset + lookAheadOffset;
        if (SceneReferences.LevelController?.currentStage is not { } stage) return goal;
        if (targetLockEnabled && !hasOther && player.CanShootAtCurrentTarget())
            goal = (place + followOffset + player.attackTarget!.Object.Position) / 2;
        else if (targetLockEnabled && !hasOther && !player.inputActive
            && player.attackTarget is { alive: true } hunter && hunter.attackTarget == player)
        {
            var way = (hunter.Object.Position - place) / 2;
            goal = place + way with { Z = Math.Clamp(way.Z, -MostDown, MostUp) };
        }
        var box = stage.GetCameraData();
        var (middle, side) = (place.X + (hasOther ? 0 : followOffset.X), Math.Max(GetCameraDistance() * cam.Reach.X - Beside, 0));
        var isUpright = cam.Aspect < 1;
        var farther = isUpright ? ToTheSides : 0;
        var x = Math.Clamp(Math.Clamp(goal.X, box.minX - farther, box.maxX + farther), middle - side, middle + side);
        if (isUpright && !hasOther) goal.Z = Math.Min(goal.Z + Upwards, place.Z + MostBelowMiddle);
        var z = Math.Clamp(goal.Z, box.minZ, box.maxZ + (isUpright ? UnderPlates : 0));
        if (!hasOther && stage.HasLivingMiniboss)
            z = Math.Max(z + (stage.GetMiniboss()!.Object.Position.Z > place.Z ? RoomBelowName : 0),
                place.Z - float.Lerp(MostBehind, MostBehindWidened, widened));
        return new(x, goal.Y, z);
    }
}
