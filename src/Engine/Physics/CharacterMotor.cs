/*
 * Moves a kinematic body by casting its capsule ahead, instead of letting the simulation push it.
 * In each physics step the motor frees the capsule from overlaps, asks the controller for velocity
 * and rotation, slides along what it meets, looks for ground, and hands the result to the body as
 * a target. The ground state found in one step decides in the next whether the walker may climb or
 * follow steps. While locked to a target, it only follows that target.
 */
using System.Numerics;

namespace Engine;

/// <summary>Steers a <see cref="CharacterMotor"/> in each physics step.</summary>
public interface IMotorController
{
    /// <summary>
    /// Called once in each step before the walker moves, and before UpdateRotation. The velocity
    /// passed in is what the last step left after obstacles.
    /// </summary>
    void UpdateVelocity(ref Vector3 velocity, float seconds);

    void UpdateRotation(ref Quaternion rotation, float seconds) { }
}

/// <summary>
/// Moves a walker: an upright capsule that climbs steps and slopes, slides along walls and pushes other walkers aside.
/// </summary>
public sealed class CharacterMotor : Component
{
    /// <summary>How much the capsule shrinks while the motor looks for obstacles. At full size it would touch the floor.</summary>
    const float Inset = 0.01f;

    /// <summary>
    /// Movement that is left after this many contacts is dropped for the step.
    /// </summary>
    const int MostSlides = 5;

    readonly Pedestrian pedestrian = new() { IsLed = true, IsStrong = true };
    Body body = null!;
    CapsuleCollider capsule = null!;
    Vector3 velocity, lockOffset;
    SceneObject? lockTarget;
    float timeOffGround;

    public IMotorController? Controller { get; set; }

    /// <summary>The layers that block the walker. The default is every layer that collides with the walker's own layer.</summary>
    public int CollidableLayers { get; set; }

    /// <summary>
    /// Also the depth to which a walker on stable ground is drawn down, so that it follows stairs
    /// and slopes.
    /// </summary>
    public float StepHeight { get; set; } = 0.3f;

    /// <summary>The steepest slope on which the walker can stand, in degrees.</summary>
    public float SteepestSlope { get; set; } = 50;

    public bool IsOnStableGround { get; private set; }

    /// <summary>Whether there is ground under the walker, even if it is too steep to stand on.</summary>
    public bool FoundAnyGround { get; private set; }

    public Vector3 GroundNormal { get; private set; } = Vector3.UnitY;

    public Vector3 Up => Vector3.UnitY;

    public Vector3 Velocity { get => velocity; set => velocity = value; }

    public bool IsLocked => lockTarget.Exists();

    /// <summary>Tilts a direction so that it runs along the slope, and normalizes it.</summary>
    public Vector3 AlongGround(Vector3 direction, Vector3 normal)
    {
        // Keeps the heading as seen from above. For direction (1, 0, 0) and normal (-0.6, 0.8, 0)
        // the result is (0.8, 0.6, 0), which climbs the slope. A vertical direction gives zero.
        var right = Vector3.Cross(direction, Up);
        var along = Vector3.Cross(normal, right);
        return along.LengthSquared() > 1e-9f ? Vector3.Normalize(along) : Vector3.Zero;
    }

    /// <summary>Makes the walker ignore the ground for a moment, so that a push can lift it.</summary>
    public void ForceOffGround(float seconds = 0.1f)
    {
        timeOffGround = seconds;
        // Cleared at once, so that the next step neither climbs a step nor draws the walker down.
        IsOnStableGround = false;
    }

    public void Teleport(Vector3 place)
    {
        body.Position = place;
        // Only refreshes the ground state. The height correction is made on a copy and isn't
        // applied to the body.
        FindGround(canStepDown: false);
    }

    /// <summary>The target carries the walker until <see cref="Unlock"/>.</summary>
    public void LockTo(SceneObject target, bool keepOffset)
    {
        lockTarget = target;
        // The offset is in world directions, so it does not turn with the target.
        lockOffset = keepOffset ? Object.Position - target.Position : Vector3.Zero;
        velocity = Vector3.Zero;
        Teleport(target.Position + lockOffset);
    }

    public void Unlock() => lockTarget = null;

    protected override void Created()
    {
        capsule = Get<CapsuleCollider>() ?? throw new InvalidOperationException($"{Object} needs a capsule to walk.");
        body = Object.GetOrAdd<Body>();
        body.IsKinematic = true;
        // Zero means that no mask was chosen, so a mask set before creation is kept.
        if (CollidableLayers == 0) CollidableLayers = Physics.MaskOf(Object.Layer);
    }

    protected override void Enabled()
    {
        velocity = Vector3.Zero;
        PhysicsWorld.Current.Moving += Step;
        Navigation.Join(pedestrian);
    }

    protected override void Disabled()
    {
        PhysicsWorld.Current.Moving -= Step;
        Navigation.Leave(pedestrian);
    }

    /// <summary>
    /// Follows in each frame as well as in each step, so that the walker doesn't trail a target
    /// that moves between steps.
    /// </summary>
    protected override void LateFrame() => FollowLock();

    void FollowLock()
    {
        if (lockTarget.Exists()) body.Position = lockTarget.Position + lockOffset;
        else lockTarget = null;
    }

    void Step(float seconds)
    {
        if (IsLocked)
        {
            FollowLock();
            return;
        }
        timeOffGround -= seconds;
        // Overlaps are resolved first, so that the casts below start from a free place.
        var place = body.Position + PhysicsWorld.Current.WayOut(capsule, capsule.Middle, CollidableLayers);
        var turn = body.Rotation;
        Controller?.UpdateVelocity(ref velocity, seconds);
        Controller?.UpdateRotation(ref turn, seconds);
        JoinCrowd(place);
        var start = place;
        Slide(ref place, velocity * seconds);
        // The argument is read before FindGround clears the flag, so it tells whether the walker
        // stood on ground until now. One in the air is not drawn down.
        FindGround(ref place, canStepDown: IsOnStableGround);
        var realVelocity = (place - start) / seconds;
        // Height gained or lost on steps and slopes is not speed, so on the ground the vertical
        // part stays as the controller left it.
        if (IsOnStableGround) realVelocity.Y = velocity.Y;
        // Obstacles may only slow the walker. Walking at 4 m/s straight into a wall leaves about
        // 0, but being lifted onto a step adds nothing.
        if (realVelocity.LengthSquared() < velocity.LengthSquared() - 0.01f) velocity = realVelocity;
        if (place != body.Position) body.MoveTo(place);
        if (turn != body.Rotation) body.TurnTo(turn);
    }

    void JoinCrowd(Vector3 place)
    {
        pedestrian.Surface = Navigation.SurfaceAt(place);
        pedestrian.Position = new(place.X, place.Z);
        // The crowd is flat, so it gets only X and Z.
        pedestrian.Velocity = pedestrian.Wish = pedestrian.Heading = new(velocity.X, velocity.Z);
        pedestrian.Radius = capsule.Shape.Rounding;
    }

    void Slide(ref Vector3 place, Vector3 way)
    {
        var firstWall = Vector3.Zero;
        for (var slides = 0; slides < MostSlides; slides++)
        {
            var length = way.Length();
            if (length < 1e-5f) return;
            var direction = way / length;
            // Looks further than the path by Inset, so that the gap is also kept to a wall just
            // behind its end.
            if (!Cast(place, direction, length + Inset, out var hit))
            {
                place += way;
                return;
            }
            // With a hit at 0.05 on a path of 0.1, the walker moves 0.04, and 0.06 is left to be
            // turned along the obstacle.
            var free = MathF.Max(0, hit.Distance - Inset);
            place += direction * free;
            way -= direction * free;
            // On ground that can be walked on, only the part that leads into it is removed, so the
            // walker goes up the slope.
            if (IsStable(hit.Normal)) way -= hit.Normal * Vector3.Dot(way, hit.Normal);
            else if (IsOnStableGround && StepUp(ref place, way)) return;
            else
            {
                // A walker on the ground must not slide up a steep slope.
                var wall = IsOnStableGround && hit.Normal.Y > 0 ? Vector3.Normalize(hit.Normal with { Y = 0 }) : hit.Normal;
                way -= wall * Vector3.Dot(way, wall);
                // Sliding along this wall would lead back into the one before, so only movement
                // along the edge between them is left. Parallel walls have no such edge, and the
                // walker stops.
                if (firstWall != Vector3.Zero && Vector3.Dot(way, firstWall) < 0)
                {
                    var corner = Vector3.Cross(firstWall, wall);
                    way = corner.LengthSquared() > 1e-6f ? corner * (Vector3.Dot(way, corner) / corner.LengthSquared()) : Vector3.Zero;
                }
                // Holds the wall of the previous slide, not the first one of the step.
                firstWall = wall;
            }
        }
    }

    /// <summary>
    /// Tries the way up, forward and down again. The place changes only if all three succeed.
    /// </summary>
    bool StepUp(ref Vector3 place, Vector3 way)
    {
        var flat = way with { Y = 0 };
        // Even a slow walker must get far enough over the edge for the cast downwards to find the
        // step.
        var length = MathF.Max(flat.Length(), 0.03f);
        if (flat.LengthSquared() < 1e-9f) return false;
        var direction = Vector3.Normalize(flat);
        var rise = Cast(place, Up, StepHeight, out var ceiling) ? MathF.Max(0, ceiling.Distance - Inset) : StepHeight;
        var high = place + Up * rise;
        if (Cast(high, direction, length + Inset, out _)) return false;
        high += direction * length;
        if (!Cast(high, -Up, rise + Inset, out var step) || !IsStable(step.Normal)) return false;
        // With a rise of 0.3 and a step found at 0.16, the capsule sinks 0.15 and ends 0.15 higher
        // than before.
        place = high - Up * MathF.Max(0, step.Distance - Inset);
        return true;
    }

    void FindGround(bool canStepDown)
    {
        var place = body.Position;
        FindGround(ref place, canStepDown);
    }

    void FindGround(ref Vector3 place, bool canStepDown)
    {
        IsOnStableGround = FoundAnyGround = false;
        GroundNormal = Up;
        // The shrunken capsule of a standing walker is Inset above the floor, so twice that is
        // enough to find it. With the default step height, a walker that may step down looks 0.32
        // deep.
        if (timeOffGround > 0 || !Cast(place, -Up, Inset * 2 + (canStepDown ? StepHeight : 0), out var ground)) return;
        FoundAnyGround = true;
        GroundNormal = ground.Normal;
        IsOnStableGround = IsStable(ground.Normal);
        // Puts the gap back to exactly Inset, downwards or upwards. On ground that is too steep
        // the walker isn't held.
        if (IsOnStableGround) place -= Up * (ground.Distance - Inset);
    }

    /// <summary>
    /// The capsule's middle belongs to the body's present position, so its offset from there is
    /// carried over to the place being tried.
    /// </summary>
    bool Cast(Vector3 place, Vector3 way, float length, out CastHit hit) => PhysicsWorld.Current.CastCapsule(
        capsule, place + capsule.Middle - body.Position, Inset, way, length, CollidableLayers, out hit);

    /// <summary>
    /// The Y of a normal is the cosine of the slope. The limit of 50 degrees is 0.643, so a slope
    /// of 40 (0.766) holds the walker and one of 60 (0.5) doesn't.
    /// </summary>
    bool IsStable(Vector3 normal) => normal.Y > MathF.Cos(float.DegreesToRadians(SteepestSlope));
}
