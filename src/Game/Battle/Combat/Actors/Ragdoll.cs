/*
 * Hands a fighter's figure over from animation to physics on death, and back again. OnDied leads
 * to SetActive, at once or after FallsLate, and SetInactive reverses its steps. While the figure
 * is limp, OnHit pushes its bodies and FixedStep limits how fast they rise. RemovePhysics is
 * final: afterwards the fighter can still drop or take up its weapon, but no longer goes limp or
 * reacts to hits.
 */
namespace Game;

/// <summary>Lets a dead fighter fall and drop its weapon, and stand up again after a revive. Hits push the fallen body.</summary>
public sealed class Ragdoll : Component
{
    const float PushMultiplier = 20;
    /// <summary>
    /// Limits a body's whole speed after a push, not just the speed added. The struck part may
    /// reach 5.8 * 1.4 = 8.12.
    /// </summary>
    const float MaxPushedSpeed = 5.8f;
    const float StruckPartFactor = 1.4f;
    const float LeastPush = 0.1f;
    const float KneeBendSpeed = 0.8f;
    /// <summary>
    /// Each further push is weaker: the second has 1/1.5 of its force, the third half.
    /// </summary>
    const float PushFatigue = 0.5f;
    /// <summary>
    /// Counted in seconds from the death, not from the start of the fall.
    /// </summary>
    const float SettleTime = 5;

    /// <summary>
    /// A fighter that dies in the middle of a roll may have its head in the ground. The ground then throws the body up, but not faster than this.
    /// </summary>
    const float FastestRise = 4;

    /// <summary>The fighter falls this many seconds after its death. Slow motion does not lengthen this time.</summary>
    public float FallsLate;

    Actor actor = null!;
    Figure figure = null!;
    List<Body> bodies = [];
    Vector3 targetPointPlace;
    int pushCount;
    bool physicsRemoved;

    /// <summary>
    /// Needs a Figure below this object and an Actor at or above it.
    /// </summary>
    protected override void Started()
    {
        figure = GetInChildren<Figure>()!;
        actor = GetInParents<Actor>()!;
        actor.OnDied += Actor_OnDied;
        actor.OnHit += Actor_OnHit;
    }

    public SceneObject GetBoneTransform(BodyBone bone) => figure.Bone(bone);

    public void SetActive()
    {
        if (GetInChildren<Animator>() is { } animator) animator.IsEnabled = false;
        actor.attackModule?.weapon?.Drop(actor);
        bodies = figure.Object.AllInChildren<Body>();
        if (actor is Player player) player.movementController.SetControllerEnabled(false);
        // Remembered before the move to the hips, because SetInactive puts the target point back
        // here. From now on, whoever aims at it follows the fallen body.
        targetPointPlace = actor.targetPoint.LocalPosition;
        actor.targetPoint.SetParent(figure.Bone(BodyBone.Hips), keepPlace: false);
        actor.targetPoint.LocalPosition = Vector3.Zero;
        if (physicsRemoved) return;
        FigureFall.GoLimp(figure, isLimp: true, actor.GetVelocity());
        // Added on top of the velocity given by GoLimp, so it must come after it. The forward push
        // on the thighs bends the knees.
        foreach (var thigh in (BodyBone[])[BodyBone.LeftUpperLeg, BodyBone.RightUpperLeg])
            figure.Bone(thigh).Get<Body>()!.Velocity += figure.Object.Forward * KneeBendSpeed;
    }

    /// <summary>
    /// Call it only after SetActive, which stores the target point's place; before that the place
    /// is still zero.
    /// </summary>
    public void SetInactive()
    {
        actor.targetPoint.SetParent(actor.Object, keepPlace: false);
        actor.targetPoint.LocalPosition = targetPointPlace;
        if (!physicsRemoved) FigureFall.GoLimp(figure, isLimp: false);
        if (actor.attackModule is { weapon: { } weapon } module) weapon.TakeUp(module.GetWeaponAttachmentTransform()!);
        if (GetInChildren<Animator>() is { } animator) animator.IsEnabled = true;
        if (actor is Player player) player.movementController.SetControllerEnabled(true);
    }

    public void RemovePhysics()
    {
        if (physicsRemoved) return;
        physicsRemoved = true;
        // Joints go before the bodies they connect. Inactive objects are included so that no
        // physics part of the figure stays behind.
        foreach (var joint in figure.Object.AllInChildren<Joint>(inactiveToo: true)) joint.Remove();
        foreach (var collider in figure.Object.AllInChildren<Collider>(inactiveToo: true)) collider.Remove();
        foreach (var body in figure.Object.AllInChildren<Body>(inactiveToo: true)) body.Remove();
    }

    protected override void FixedStep()
    {
        if (!figure.IsLimp || physicsRemoved) return;
        foreach (var body in bodies)
            if (body.Velocity.Y > FastestRise) body.Velocity = body.Velocity with { Y = FastestRise };
    }

    void Actor_OnDied()
    {
        if (FallsLate > 0) Tween.Delay(this, FallsLate, SetActive).PlayTime();
        else SetActive();
        // Only ordinary enemies lose their physics, and only if the quality setting asks for it.
        // The player and minibosses keep theirs.
        if (GraphicsQuality.OptimiseRagdolls && actor is Enemy enemy && !enemy.IsMiniboss())
            Tween.Delay(Object, SettleTime, () => { if (this.Exists()) RemovePhysics(); }).PlayTime();
    }

    void Actor_OnHit(HitInfo hit)
    {
        // During the FallsLate wait the figure is not limp yet, so hits in that time, even the
        // killing one, don't push it.
        if (actor.alive || physicsRemoved || !figure.IsLimp || hit.ragdollPushForce.Length() <= LeastPush) return;
        var force = hit.ragdollPushForce * PushMultiplier / (1 + PushFatigue * pushCount++);
        var struck = hit.weaponData?.ragdollArea switch
        {
            RagdollPushTarget.Head => figure.Bone(BodyBone.Head),
            RagdollPushTarget.Chest => figure.Bone(BodyBone.Chest),
            _ => null,
        };
        // The force is divided among the bodies, so a figure with more parts doesn't receive more
        // in total. Without a struck part, each gets factor 1.
        foreach (var body in bodies) Push(body, force / bodies.Count, body.Object == struck ? StruckPartFactor : 1);
    }

    static void Push(Body body, Vector3 force, float factor)
    {
        var speed = body.Velocity + force / body.Mass * factor;
        var (length, maxSpeed) = (speed.Length(), MaxPushedSpeed * factor);
        // Shortens the speed but keeps its direction: 10 at factor 1 becomes 5.8.
        body.Velocity = length > maxSpeed ? speed * (maxSpeed / length) : speed;
    }
}
