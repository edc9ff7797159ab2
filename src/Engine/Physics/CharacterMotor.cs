using System.Numerics;

namespace Engine;

public interface IMotorController
{
    /// <summary>Called before each step, so that the controller can change the velocity.</summary>
    void UpdateVelocity(ref Vector3 velocity, float seconds);

    void UpdateRotation(ref Quaternion rotation, float seconds) { }
}

/// <summary>
/// Moves an upright capsule, the walker, over steps and slopes and along walls. The walker pushes other walkers aside.
/// </summary>
public sealed class CharacterMotor : Component
{
    /// <summary>
    /// The walker looks ahead with a capsule that is this much smaller. Otherwise the floor and the walls beside the walker would block it.
    /// </summary>
    const float Skin = 0.01f;

    const int MostSlides = 5;

    readonly Pedestrian pedestrian = new() { IsLed = true, IsStrong = true };
    Body body = null!;
    CapsuleCollider capsule = null!;
    Vector3 velocity, lockOffset;
    SceneObject? lockTarget;
    float timeOffGround;

    public IMotorController? Controller { get; set; }

    /// <summary>The layers that stop the walker. By default the layers that collide with the walker's own layer.</summary>
    public int CollidableLayers { get; set; }

    public float StepHeight { get; set; } = 0.3f;

    /// <summary>In degrees. On a steeper slope the walker can't stand.</summary>
    public float SteepestSlope { get; set; } = 50;

    public bool IsOnStableGround { get; private set; }

    /// <summary>Also true on ground that is too steep to stand on.</summary>
    public bool FoundAnyGround { get; private set; }

    public Vector3 GroundNormal { get; private set; } = Vector3.UnitY;

    public Vector3 Up => Vector3.UnitY;

    public Vector3 Velocity { get => velocity; set => velocity = value; }

    public bool IsLocked => lockTarget.Exists();

    /// <summary>A direction laid along the ground, with length 1.</summary>
    public Vector3 AlongGround(Vector3 direction, Vector3 normal)
    {
        var right = Vector3.Cross(direction, Up);
        var along = Vector3.Cross(normal, right);
        return along.LengthSquared() > 1e-9f ? Vector3.Normalize(along) : Vector3.Zero;
    }

    /// <summary>Lets the walker leave the ground. For the given seconds the walker does not look for ground.</summary>
    public void ForceOffGround(float seconds = 0.1f)
    {
        timeOffGround = seconds;
        IsOnStableGround = false;
    }

    public void Teleport(Vector3 place)
    {
        body.Position = place;
        FindGround(canSnap: false);
    }

    /// <summary>Lets an object carry the walker. The walker takes no steps until <see cref="Unlock"/>.</summary>
    public void LockTo(SceneObject target, bool keepOffset)
    {
        lockTarget = target;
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
        var place = body.Position + PhysicsWorld.Current.WayOut(capsule, capsule.Middle, CollidableLayers);
        var turn = body.Rotation;
        Controller?.UpdateVelocity(ref velocity, seconds);
        Controller?.UpdateRotation(ref turn, seconds);
        JoinCrowd(place);
        var start = place;
        Slide(ref place, velocity * seconds);
        FindGround(ref place, canSnap: IsOnStableGround);
        // Walls reduce the speed.
        var moved = (place - start) / seconds;
        if (IsOnStableGround) moved.Y = velocity.Y;
        if (moved.LengthSquared() < velocity.LengthSquared() - 0.01f) velocity = moved;
        if (place != body.Position) body.MoveTo(place);
        if (turn != body.Rotation) body.TurnTo(turn);
    }

    void JoinCrowd(Vector3 place)
    {
        pedestrian.Surface = Navigation.SurfaceAt(place);
        pedestrian.Position = new(place.X, place.Z);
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
            if (!Cast(place, direction, length + Skin, out var hit))
            {
                place += way;
                return;
            }
            var free = MathF.Max(0, hit.Distance - Skin);
            place += direction * free;
            way -= direction * free;
            if (IsStable(hit.Normal)) way -= hit.Normal * Vector3.Dot(way, hit.Normal);
            else if (IsOnStableGround && StepUp(ref place, way)) return;
            else
            {
                // For a walker on the ground, a steep slope is like a wall: the walker slides along it, not up.
                var wall = IsOnStableGround && hit.Normal.Y > 0 ? Vector3.Normalize(hit.Normal with { Y = 0 }) : hit.Normal;
                way -= wall * Vector3.Dot(way, wall);
                if (firstWall != Vector3.Zero && Vector3.Dot(way, firstWall) < 0)
                {
                    var corner = Vector3.Cross(firstWall, wall);
                    way = corner.LengthSquared() > 1e-6f ? corner * (Vector3.Dot(way, corner) / corner.LengthSquared()) : Vector3.Zero;
                }
                firstWall = wall;
            }
        }
    }

    bool StepUp(ref Vector3 place, Vector3 way)
    {
        var flat = way with { Y = 0 };
        var length = MathF.Max(flat.Length(), 0.03f);
        if (flat.LengthSquared() < 1e-9f) return false;
        var direction = Vector3.Normalize(flat);
        var rise = Cast(place, Up, StepHeight, out var ceiling) ? MathF.Max(0, ceiling.Distance - Skin) : StepHeight;
        var high = place + Up * rise;
        if (Cast(high, direction, length + Skin, out _)) return false;
        high += direction * length;
        if (!Cast(high, -Up, rise + Skin, out var step) || !IsStable(step.Normal)) return false;
        place = high - Up * MathF.Max(0, step.Distance - Skin);
        return true;
    }

    void FindGround(bool canSnap)
    {
        var place = body.Position;
        FindGround(ref place, canSnap);
    }

    /// <param name="canSnap">whether the walker stays on the ground when it goes down a step or a slope</param>
    void FindGround(ref Vector3 place, bool canSnap)
    {
        IsOnStableGround = FoundAnyGround = false;
        GroundNormal = Up;
        if (timeOffGround > 0 || !Cast(place, -Up, Skin * 2 + (canSnap ? StepHeight : 0), out var ground)) return;
        FoundAnyGround = true;
        GroundNormal = ground.Normal;
        IsOnStableGround = IsStable(ground.Normal);
        if (IsOnStableGround) place -= Up * (ground.Distance - Skin);
    }

    bool Cast(Vector3 place, Vector3 way, float length, out CastHit hit) => PhysicsWorld.Current.CastCapsule(
        capsule, place + capsule.Middle - body.Position, Skin, way, length, CollidableLayers, out hit);

    bool IsStable(Vector3 normal) => normal.Y > MathF.Cos(float.DegreesToRadians(SteepestSlope));
}
