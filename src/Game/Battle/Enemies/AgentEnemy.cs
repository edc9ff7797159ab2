/*
 * Moves and turns an enemy through its Walker, and handles pushes from hits and the loss of a
 * fallen target. Subclasses choose a goal with SetDestination, ask IsCurrentDestinationReached
 * about it and turn with the methods at the end. The fields hasPath, goal and lastDestination
 * record what was asked of the walker and must change together with it. Frame clears the path of
 * an enemy that can't act, while FixedStep carries out the pushes that Hit has queued.
 */
namespace Game;

/// <summary>An enemy that walks.</summary>
public abstract class AgentEnemy : Enemy
{
    public enum MoveType { Standard = 0, Long = 1, Heavy = 2 }

    const float PushTime = 0.15f;
    const float WalkTurnTime = 0.15f;
    const float LeastTurnPerFrame = 0.5f;
    const float HeavyTurnTimeFactor = 2.4f;
    protected const float Arrived = 0.1f;
    const float CrowdedDistanceSquared = 2;
    const float LeastStepAside = 0.5f, MostStepAside = 1.25f;

    public MoveType moveType;
    public float acceleration = 8;
    public float walkSpeed = 2;
    public float runSpeed = 5;
    public float pushForceMultiplier = 1;

    /// <summary>Seconds until the enemy forgets a fallen target.</summary>
    public float backToPostInterval = 1;

    public bool staysPut;

    protected Walker walker = null!;
    readonly List<Push> pushes = [];
    readonly WalkPath reachPath = new();
    bool hasPath;
    float deadTargetTimer;
    float animationScale = 1;
    /// <summary>
    /// goal is the place that was asked for. lastDestination is the place last given to the walker,
    /// which differs from goal after a step aside.
    /// </summary>
    Vector3 goal, lastDestination;

    sealed class Push(Vector3 displacement)
    {
        float remaining = PushTime;

        public bool IsDone => remaining <= 0;

        /// <summary>
        /// Returns the part of the push that falls in this step. Steps of 0.05 seconds give about
        /// 0.5, 0.37 and 0.13 of the displacement. Progress is clamped to 1, so the parts add up to
        /// the whole push whatever the step length.
        /// </summary>
        public Vector3 Step(float seconds)
        {
            var before = Progress;
            remaining -= seconds;
            return displacement * (Progress - before);
        }

        float Progress => Ease.OutSine.Evaluate(Math.Clamp(1 - remaining / PushTime, 0, 1));
    }

    /// <summary>
    /// The speed that counts as 1 in GetNormalizedSpeed for an unscaled model. MultiplySpeed
    /// doesn't change it, so a faster enemy can exceed 1.
    /// </summary>
    float ReferenceSpeed => moveType switch
    {
        MoveType.Long => 6,
        MoveType.Heavy => 3,
        _ => 5,
    };

    protected override void Created()
    {
        walker = Get<Walker>()!;
        base.Created();
        // A larger model covers more ground with each stride, so at scale 1.25 the animation speed
        // is multiplied by 0.8.
        if (GetInChildren<Animator>() is { } animator) animationScale = 1 / animator.Object.Scale.Y;
    }

    protected override void Frame()
    {
        base.Frame();
        if (!canAct && alive)
        {
            walker.ClearPath();
            walker.Velocity = Vector3.Zero;
            hasPath = false;
        }
        if (attackTarget is { } target && (!target.Exists() || !target.alive))
        {
            deadTargetTimer += Time.Delta;
            if (backToPostInterval <= deadTargetTimer) LoseAttackTarget();
            else BreakOffAttack();
        }
        // TurnToDirection sets turning again, so a subclass must turn after base.Frame() for the
        // flag to last beyond this point.
        turning = rolling = false;
    }

    protected override void FixedStep()
    {
        if (pushes.Count == 0) return;
        foreach (var push in pushes) walker.Move(push.Step(Time.Delta));
        pushes.RemoveAll(static push => push.IsDone);
    }

    public override bool Hit(HitInfo hit)
    {
        AddPush(hit);
        return base.Hit(hit);
    }

    public virtual void AddPush(HitInfo hit)
    {
        // A multiplier of 0 or less makes the enemy immune. Otherwise even a hit without force
        // adds a push, and IsPushed is true until it has run out.
        if (pushForceMultiplier > 0) pushes.Add(new(hit.pushForce.WithY(0) * pushForceMultiplier));
    }

    public bool IsPushed => pushes.Count > 0;

    protected void ClearPushes() => pushes.Clear();

    public override float GetNormalizedSpeed() => walker.Velocity.Length() / ReferenceSpeed * animationScale;

    public override Vector3 GetVelocity() => walker.Velocity;

    public override void Teleport(Vector3 position, bool continuous)
    {
        walker.Warp(position);
        base.Teleport(position, continuous);
    }

    public override void LostAllHealth()
    {
        if (!alive) return;
        // Stops the walker while it is still enabled. The check of alive above keeps a second call
        // from repeating the death.
        StopMoving();
        base.LostAllHealth();
        walker.IsEnabled = false;
    }

    public virtual void LoseAttackTarget()
    {
        // Cleared before the event, so listeners already find no target.
        attackTarget = null;
        RaiseAttackTargetLost();
    }

    protected void BreakOffAttack()
    {
        if (attackModule is { state: not AttackModule.State.None }) attackModule.Stop();
    }

    // ---- Walking

    /// <param name="asGoal">true for a new goal; false for a place beside the current goal</param>
    public void SetDestination(Vector3 position, bool asGoal = true)
    {
        if (!canAct || staysPut || !IsDestinationReachable(position)) return;
        // True if the walker's destination is neither of the two places recorded here, so
        // something else has changed it and it must be set again.
        var walkerLostDestination = !Near(walker.Destination, goal) && !Near(walker.Destination, lastDestination);
        // Callers may repeat the same goal without restarting the walk or undoing a step aside. If
        // goal is (10, 0, 0) and the walker was sent to (10.8, 0, -0.6), asking for (10, 0, 0)
        // again changes nothing.
        if (Near(position, goal) && !walkerLostDestination && hasPath) return;
        if (asGoal) goal = position;
        lastDestination = position;
        hasPath = true;
        walker.IsStopped = false;
        walker.Destination = position;
    }

    public bool IsDestinationReachable(Vector3 position) => walker.FindPath(position, reachPath);

    /// <summary>
    /// Returns true if this enemy has arrived or has no destination. If another enemy stands at the destination,
    /// this enemy gets a new destination nearby.
    /// </summary>
    public bool IsCurrentDestinationReached()
    {
        if (!hasPath) return true;
        foreach (var other in SceneReferences.LevelController?.currentStage?.enemies ?? [])
        {
            if (other == this || !other.Exists() || !other.alive
                || Vector3.DistanceSquared(other.Object.Position, walker.Destination) > CrowdedDistanceSquared) continue;
            // An enemy within about 1.4 metres of the destination shifts it by 0.5 to 1.25 metres
            // on both X and Z. Enemies later in the loop are compared with the shifted place, so
            // one call can move it several times. If the new place can't be reached, the old one
            // stays.
            var beside = walker.Destination + new Vector3(StepAside(), 0, StepAside());
            if (IsDestinationReachable(beside)) SetDestination(beside, asGoal: false);
        }
        return walker.RemainingDistance < Arrived;
    }

    public void StopMoving()
    {
        walker.IsStopped = true;
        walker.ClearPath();
        // Without this, SetDestination could take a repeated goal for a walk still under way and
        // ignore it.
        hasPath = false;
        goal = Vector3.Zero;
    }

    public void MultiplySpeed(float factor)
    {
        // The factors build up: 1.1 and then 1.25 turn a run speed of 5 into 6.875.
        acceleration *= factor;
        walkSpeed *= factor;
        runSpeed *= factor;
    }

    // ---- Turning

    public void TurnTo(Vector3 point, float turnTime)
    {
        if (canAct) TurnToDirection(Object.Position.To(point), turnTime);
    }

    public void TurnToDirection(Vector3 direction, float turnTime)
    {
        if (moveType == MoveType.Heavy) turnTime *= HeavyTurnTimeFactor;
        var (towards, now) = (Rotations.Look(direction).ToEuler().Y, Object.EulerAngles);
        var gap = Rotations.DeltaAngle(now.Y, towards);
        // Closes a share of the remaining gap, so the turn slows towards its end. With a gap of 90
        // degrees, a frame of 0.015 seconds and a turn time of 0.15, the step is 9 degrees; a
        // Heavy enemy turns 3.75.
        var step = gap * Math.Clamp(Time.Delta / turnTime, 0, 1);
        // The shrinking steps would hardly ever close the gap, so a frame turns at least 0.5
        // degrees, or the whole gap if that is smaller, which prevents overshooting.
        var least = Math.Min(MathF.Abs(gap), LeastTurnPerFrame);
        if (MathF.Abs(step) < least && Time.Delta > 0) step = least * MathF.Sign(gap);
        Object.EulerAngles = now with { Y = now.Y + step };
        // Only a visible turn almost on the spot counts. Arrived is compared with the squared
        // speed here, so the limit is about 0.32 metres a second.
        turning |= MathF.Abs(step) > LeastTurnPerFrame && walker.Velocity.LengthSquared() < Arrived;
    }

    public void FaceTheWay()
    {
        // An almost still enemy keeps its direction, because a tiny velocity gives no useful
        // heading.
        if (walker.Velocity.LengthSquared() > Arrived) TurnToDirection(Vector3.Zero.To(walker.Velocity), WalkTurnTime);
    }

    /// <param name="precision">0 if the point may be anywhere in front of the enemy, almost 1 if it must be straight ahead</param>
    public bool IsLookingAt(Vector3 point, float precision) => Vector3.Dot(Object.Position.To(point), Object.Forward) > precision;

    static float StepAside() => RandomSource.Range(LeastStepAside, MostStepAside) * (RandomSource.Value > 0.5f ? 1 : -1);

    /// <summary>
    /// The limit is squared, so places up to a millimetre apart count as the same.
    /// </summary>
    static bool Near(Vector3 one, Vector3 other) => Vector3.DistanceSquared(one, other) < 1e-6f;
}
