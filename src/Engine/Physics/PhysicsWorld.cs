/*
 * Owns the Jitter2 world and drives it from the frame loop. The constructor registers this object
 * as the world's collision filter, creates the query delegates and hooks into the frame: ShowTruth
 * before physics, Step during it and ShowBetween after it. Bodies join through Add, while a
 * collider without a body gets a static anchor from Stand. The solver is deterministic and runs on
 * one thread, and bodies are visited in the order in which they were added.
 */
using System.Numerics;
using Jitter2;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>Simulates all bodies and colliders of a game process. The same inputs always give the same fight.</summary>
sealed partial class PhysicsWorld
{
    static readonly PerProcess<PhysicsWorld> state = new();

    readonly List<Body> bodies = [];
    readonly List<Collider> standing = [];              // colliders without a body
    readonly List<Collider> below = [];
    readonly List<Body> flying = [];                    // the bullets of this step; a hit may change the list "bodies", but not this one
    int numbers;

    public PhysicsWorld()
    {
        Simulation = new World { SolveMode = SolveMode.Deterministic, SolverIterations = (6, 3), SubstepCount = 1 };
        Simulation.BroadPhaseFilter = this;
        Simulation.NarrowPhaseFilter = this;
        // Without this, the masks would be zero and CanMeet would refuse each pair until
        // SetMeeting allowed it.
        Array.Fill(masks, Physics.AllLayers);
        isWantedByRay = IsWanted;
        isWantedBySweep = IsWanted;
        isNewToBullet = IsNewToBullet;
        isSolidForWalker = IsSolidForWalker;
        takeRayHit = TakeRayHit;
        takeSweepHit = TakeSweepHit;
        isOutside = IsOutside;
        isSweptFromOutside = IsSweptFromOutside;
        var process = GameProcess.Current;
        process.On(FrameStep.BeforePhysics, ShowTruth);
        process.On(FrameStep.Physics, () => Step(Time.FixedDelta));
        process.On(FrameStep.AfterPhysics, () => ShowBetween(process.Time.StepShare));
        Scenes.Loaded += _ => ForgetQueries();
    }

    public static PhysicsWorld Current => state.Value;

    public World Simulation { get; }

    public Vector3 Gravity
    {
        get => Simulation.Gravity;
        set => Simulation.Gravity = value;
    }

    /// <summary>Raised before each step of the simulation, so that listeners can move bodies. The argument is the step's length in seconds.</summary>
    public event Action<float>? Moving;

    public int NextNumber() => ++numbers;

    public void Add(Body body) => bodies.Add(body);

    public void Remove(Body body) => bodies.Remove(body);

    /// <summary>
    /// Returns the shared list, which the next call overwrites and ForgetQueries empties. Use it at
    /// once and do not keep it.
    /// </summary>
    public List<Collider> CollidersBelow(SceneObject top)
    {
        below.Clear();
        top.AllInChildren(below);
        return below;
    }

    public void Stand(Collider collider)
    {
        var anchor = collider.Anchor = Simulation.CreateRigidBody();
        anchor.Tag = collider;
        anchor.MotionType = MotionType.Static;
        // The anchor gets its place before its shape, so that the shape does not first appear at
        // the origin.
        Follow(collider);
        // Preserve skips the calculation of mass and inertia, which a static body does not need.
        anchor.AddShape(collider.Shape, MassInertiaUpdateMode.Preserve);
        standing.Add(collider);
    }

    public void TakeAway(Collider collider)
    {
        // The shape is detached before its anchor goes, so that it is free for another body.
        collider.Anchor!.RemoveShape(collider.Shape, MassInertiaUpdateMode.Preserve);
        Simulation.Remove(collider.Anchor!);
        collider.Anchor = null;
        standing.Remove(collider);
    }

    public void Follow(Collider collider)
    {
        var (position, rotation) = (collider.Middle, collider.Object.Rotation);
        collider.PlaceIn(position, rotation);
        (collider.Anchor!.Position, collider.Anchor.Orientation) = (position, rotation);
    }

    public void Step(float seconds)
    {
        // Changes made to objects since the last step come in first, so that listeners of Moving
        // and the simulation start from the present places.
        TakePlaces();
        Moving?.Invoke(seconds);
        foreach (var body in bodies) body.BeginStep(seconds);
        // The number must rise before the simulation runs, because the filters stamp touches with
        // it and TellTouches compares them with it afterwards.
        step++;
        Simulation.Step(seconds, multiThread: false);
        foreach (var body in bodies) body.EndStep(seconds);
        FlyBullets(seconds);
        TellTouches();
    }

    void TakePlaces()
    {
        foreach (var body in bodies) body.TakePlace();
        foreach (var collider in standing)
            if (collider.TakeChange()) Follow(collider);
    }

    void ShowTruth()
    {
        // These are two loops so that no body takes its place after another has already shown its
        // own.
        foreach (var body in bodies) body.TakePlace();
        foreach (var body in bodies) body.ShowTruth();
    }

    void ShowBetween(float share)
    {
        foreach (var body in bodies) body.TakePlace();
        foreach (var body in bodies) body.ShowBetween(share);
    }

    void FlyBullets(float seconds)
    {
        flying.Clear();
        foreach (var body in bodies)
            if (body.IsSwept) flying.Add(body);
        // IsActive is read just before each flight, because the hit of an earlier bullet may have
        // switched this one off.
        foreach (var body in flying)
            if (body.IsActive) body.Fly(this, seconds);
    }
}
