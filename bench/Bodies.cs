/*
 * Times physics steps of 0.02 s in fights that run through the game's own objects, and compares
 * them with BareFight, which builds similar bodies directly in Jitter2. Fight and BareFight share
 * the table of bones, the size of the ground and the path of the moving goal, so a change to one
 * of them usually needs the same change in the other. Compare runs such a pair at a given number
 * of fights. Chase has no counterpart in the library and is held to fixed goals. Each of these
 * classes builds its world in the constructor and advances it by one step in Frame.
 */
using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.Dynamics.Constraints;
using Jitter2.LinearMath;

namespace Bench;

/// <summary>Measures the physics of large fights and of a chase. For comparison, similar fights use the physics library directly.</summary>
static class Bodies
{
    const float Step = 0.02f;

    public static void Run()
    {
        Compare("physics of a large fight", 1, rounds: 3000);
        Compare("physics of ten large fights", 10, rounds: 400);
        using var chase = new Chase();
        var step = new Measure(chase.Frame, rounds: 3000, warmUp: 1000, ownTime: true);
        Measure.Report("physics of thirty walkers that chase a runner, median step", step.Median, 1);
        Measure.Report("physics of thirty walkers that chase a runner, p99 of the steps", step.P99, 1);
    }

    /// <summary>
    /// The two fights first advance in turn for half the rounds, so both are compiled and equally
    /// far along before either is timed. With 3000 rounds that makes 1500 shared steps, and each
    /// measurement then adds 300 of its own as a warm-up.
    /// </summary>
    static void Compare(string name, int fights, int rounds)
    {
        using var fight = new Fight(fights);
        using var bare = new BareFight(fights);
        var warmUp = rounds / 2;
        for (var i = 0; i < warmUp; i++)
        {
            fight.Frame();
            bare.Frame();
        }
        var library = new Measure(bare.Frame, rounds, warmUp: rounds / 10, ownTime: true);
        var ours = new Measure(fight.Frame, rounds, warmUp: rounds / 10, ownTime: true);
        Console.WriteLine($"{name}, in the physics library alone: median step {library.Median:0.000} ms, p99 {library.P99:0.000} ms");
        // The game may take twice the library's median. The p99 is compared with the game's own
        // median, and the median step should allocate nothing.
        Measure.Report($"{name}, median step", ours.Median, library.Median * 2);
        Measure.Report($"{name}, p99 of the steps", ours.P99, ours.Median * 3);
        Measure.Report($"{name}, memory allocated by the median step", Measure.UsuallyAllocated(fight.Frame, rounds), 0, "bytes");
        Console.WriteLine($"On average a step allocates {Measure.Allocated(fight.Frame, rounds):0.0} bytes; " +
                          $"with the physics library alone {Measure.Allocated(bare.Frame, rounds):0.0} bytes.");
    }
}

/// <summary>Fights with walkers, ragdolls, bullets and boxes. Each fight has 30 by 60 m of ground.</summary>
sealed class Fight : IDisposable
{
    readonly GameProcess game = new(new() { Seed = 3 });
    readonly List<Walker> walkers = [];
    readonly List<Body> hips = [];
    readonly List<Collider> found = [];
    readonly float width, depth;
    int frames;

    public Fight(int fights)
    {
        game.Scenes.Enter(new("Fight"));
        (width, depth) = (30, 60 * fights);
        // The block is 1 m thick with its centre at -0.5, so the ground's surface is at height 0.
        // It reaches 1 m beyond the fights on each side.
        var stage = Block(new(width / 2, -0.5f, depth / 2), new(width + 2, 1, depth + 2));
        // A cube of 1.2 m with its centre at 0.6 m stands on the ground. The cubes become children
        // of the stage before the walk surfaces are made, because BlockBy is given the stage to
        // find what is in the way.
        for (var i = 0; i < 150 * fights; i++) Block(Anywhere(0.6f), new(1.2f)).SetParent(stage, keepPlace: true);
        for (var i = 0; i < fights; i++)
        {
            // Each fight gets its own strip of 60 m along Z. The second one goes from (0, 60) to
            // (30, 120).
            Vector2 from = new(0, i * 60), to = new(width, i * 60 + 60);
            Navigation.Add(new WalkSurface(from, to).AddGround(from, to).BlockBy(stage));
        }
        // Layer 10: people, 11: hitboxes, 12: bullets, 16: ragdolls.
        Physics.SetMeeting(16, 16, false);
        Physics.SetMeeting(10, 12, false);
        // Hitboxes meet bullets and nothing else. As people and bullets do not meet, a bullet
        // notices a person through the hitbox.
        for (var layer = 0; layer < 32; layer++) Physics.SetMeeting(11, layer, layer == 12);
        for (var i = 0; i < 40 * fights; i++) walkers.Add(Person());
        for (var i = 0; i < 10 * fights; i++) hips.Add(Fallen());
        // Bullets come last, because Shoot looks for places that are free of everything made
        // before.
        for (var i = 0; i < 200 * fights; i++) Shoot();
    }

    public void Dispose() => game.Dispose();

    public void Frame()
    {
        frames++;
        // The goal wanders within the first fight, with X from 5 to 25 and Z from 5 to 55.
        var goal = new Vector3(15 + MathF.Sin(frames * 0.005f) * 10, 0, 30 + MathF.Cos(frames * 0.003f) * 25);
        // The whole strips before a walker are added to the goal, so that walkers stay in their
        // own fight. At Z = 130 the floor of 130 / 60 is 2, and the goal moves by 120.
        if (frames % 10 == 0)
            foreach (var walker in walkers) walker.Destination = goal + new Vector3(0, 0, MathF.Floor(walker.Object.Position.Z / 60) * 60);
        // A push upwards twice a second of game time keeps the ragdolls moving, as bodies at rest
        // would cost the physics less.
        if (frames % 25 == 0)
            foreach (var body in hips) body.AddVelocity(new(0, 3, 0));
        game.Frame(0.02f);
    }

    Vector3 Anywhere(float height) => new(RandomSource.Range(1, width - 1), height, RandomSource.Range(1, depth - 1));

    static SceneObject Block(Vector3 place, Vector3 size)
    {
        var block = new SceneObject("Block") { Position = place };
        block.Add<BoxCollider>().Size = size;
        return block.Wake();
    }

    /// <summary>
    /// The centres are at half the heights, so both capsules begin at the feet. The hitbox is a
    /// little larger than the body and is a trigger, so it reports touches without pushing.
    /// Colliders get their sizes before Wake.
    /// </summary>
    Walker Person()
    {
        var person = new SceneObject("Person") { Position = Anywhere(0), Layer = 10 };
        var capsule = person.Add<CapsuleCollider>();
        capsule.Radius = 0.35f;
        capsule.Height = 1.7f;
        capsule.Center = new(0, 0.85f, 0);
        var hitbox = new SceneObject("Hitbox") { Parent = person, Layer = 11 }.Add<CapsuleCollider>();
        hitbox.Radius = 0.4f;
        hitbox.Height = 1.8f;
        hitbox.Center = new(0, 0.9f, 0);
        hitbox.IsTrigger = true;
        var walker = person.Add<Walker>();
        person.Wake();
        return walker;
    }

    /// <summary>
    /// The steps depend on each other: Build makes the bones, the table places them, FigureFall
    /// adds the bodies, and the figure goes limp after it is awake. The hips are returned because
    /// Frame pushes the ragdoll by them.
    /// </summary>
    Body Fallen()
    {
        var person = new SceneObject("Fallen") { Position = Anywhere(1) };
        var figure = person.Add<Figure>();
        figure.Build();
        foreach (var (bone, place) in BareFight.Bones) figure.Bone(bone).LocalPosition = place;
        FigureFall.Add(figure, layer: 16);
        person.Wake();
        FigureFall.GoLimp(figure, true);
        return figure.Bone(BodyBone.Hips).Get<Body>()!;
    }

    void Shoot()
    {
        var place = Anywhere(1);
        // This draws new places until nothing is within 0.1 m, so no bullet starts inside a box or
        // a person. It would not end if the ground were completely covered.
        while (true)
        {
            Physics.Overlap(place, 0.1f, found);
            if (found.Count == 0) break;
            place = Anywhere(1);
        }
        var bullet = new SceneObject("Bullet") { Position = place, Layer = 12 };
        bullet.Add<SphereCollider>().Radius = 0.05f;
        // At 25 m/s a bullet moves 0.5 m in a step, five times its own diameter, so without the
        // sweep it could jump through thin things.
        var body = bullet.Add<Body>();
        (body.IsSwept, body.UsesGravity) = (true, false);
        bullet.Add<Bounces>();
        bullet.Wake();
        // The added 0.01 gives a direction even if both coordinates drawn are zero; normalizing a
        // zero vector would give NaN.
        var way = RandomSource.InsideCircle;
        body.Velocity = Vector3.Normalize(new(way.X + 0.01f, 0, way.Y)) * 25;
    }

    /// <summary>
    /// Reflection turns bullets around at each touch, so they keep flying and the load stays the
    /// same throughout the measurement.
    /// </summary>
    sealed class Bounces : Component, ITouchListener
    {
        public void Touched(in Contact contact)
        {
            if (Get<Body>() is { } body) body.Velocity = Vector3.Reflect(contact.Velocity, contact.Normal);
        }
    }
}

/// <summary>Thirty walkers chase a faster one between obstacles.</summary>
sealed class Chase : IDisposable
{
    readonly GameProcess game = new(new() { Seed = 5 });
    readonly List<Walker> walkers = [];
    int frames;

    public Chase()
    {
        game.Scenes.Enter(new("Chase"));
        // The obstacles exist on the walk surface and have no colliders, so walkers avoid them
        // through navigation.
        var surface = new WalkSurface(new(0, 0), new(30, 60)).AddGround(new(0, 0), new(30, 60));
        for (var i = 0; i < 90; i++)
            surface.Block(new(new(RandomSource.Range(1f, 29), RandomSource.Range(1f, 59)), new(RandomSource.Range(0.8f, 2.8f), 0.8f),
                RandomSource.Range(0f, 180)));
        Navigation.Add(surface);
        for (var i = 0; i < 31; i++)
        {
            var walker = new SceneObject("Walker") { Position = Somewhere() }.Add<Walker>();
            // The first walker is the runner. At twice the speed of the others it stays ahead, and
            // their paths keep changing.
            walker.Speed = i == 0 ? 7 : 3.5f;
            walker.Object.Wake();
            walkers.Add(walker);
        }
    }

    public void Dispose() => game.Dispose();

    public void Frame()
    {
        // The runner gets a new destination every 500 frames, or earlier if less than 1 m is left,
        // which is checked every tenth frame. Frame 0 fulfils the first condition, so the runner
        // starts at once. The counter goes up in the next statement, after both have used the same
        // number.
        if (frames % 500 == 0 || frames % 10 == 0 && walkers[0].RemainingDistance < 1) walkers[0].Destination = Somewhere();
        if (frames++ % 10 == 0)
            for (var i = 1; i < walkers.Count; i++) walkers[i].Destination = walkers[0].Object.Position;
        game.Frame(0.02f);
    }

    static Vector3 Somewhere() => new(RandomSource.Range(1f, 29), 0, RandomSource.Range(1f, 59));
}

/// <summary>A copy of <see cref="Fight"/> that uses the physics library directly. It has no bullets.</summary>
sealed class BareFight : IDisposable, IBroadPhaseFilter
{
    /// <summary>
    /// The places are relative to the ragdoll, and for limbs they are the joints at the upper ends.
    /// Ragdoll picks holders and joints by index, so a new order here needs new numbers there.
    /// </summary>
    public static readonly (BodyBone bone, Vector3 place)[] Bones =
    [
        (BodyBone.Hips, new(0, 0.72f, 0)), (BodyBone.Chest, new(0, 0.79f, 0)), (BodyBone.Head, new(0, 1.26f, 0)),
        (BodyBone.LeftUpperArm, new(-0.26f, 1.17f, 0)), (BodyBone.RightUpperArm, new(0.26f, 1.17f, 0)),
        (BodyBone.LeftLowerArm, new(-0.26f, 0.91f, 0)), (BodyBone.RightLowerArm, new(0.26f, 0.91f, 0)),
        (BodyBone.LeftUpperLeg, new(-0.1f, 0.69f, 0)), (BodyBone.RightUpperLeg, new(0.1f, 0.69f, 0)),
        (BodyBone.LeftLowerLeg, new(-0.1f, 0.35f, 0)), (BodyBone.RightLowerLeg, new(0.1f, 0.35f, 0)),
    ];

    readonly World world = new() { SolveMode = SolveMode.Deterministic, SolverIterations = (6, 3), SubstepCount = 1 };
    readonly List<RigidBody> people = [], hips = [];
    readonly MersenneTwister random = new(3);
    readonly float depth;
    int frames, chains;

    public BareFight(int fights)
    {
        depth = 60 * fights;
        world.BroadPhaseFilter = this;
        Add(MotionType.Static, new(15, -0.5f, depth / 2), new BoxShape(32, 1, depth + 2));
        for (var i = 0; i < 150 * fights; i++) Add(MotionType.Static, Anywhere(0.6f), new BoxShape(1.2f));
        for (var i = 0; i < 40 * fights; i++)
        {
            var person = Add(MotionType.Dynamic, Anywhere(2), new CapsuleShape(0.35f, 1));
            person.SetMassInertia(JSymmetricMatrix.Zero, 1 / 70f, setAsInverse: true);
            person.Friction = 0;
            people.Add(person);
        }
        for (var i = 0; i < 10 * fights; i++) hips.Add(Ragdoll(Anywhere(1)));
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// People head straight for the goal and are steered in each step, without navigation, so boxes
    /// can hold them up.
    /// </summary>
    public void Frame()
    {
        frames++;
        var goal = new JVector(15 + MathF.Sin(frames * 0.005f) * 10, 0, 30 + MathF.Cos(frames * 0.003f) * 25);
        foreach (var person in people)
        {
            var way = goal - person.Position;
            // This moves the goal to the person's own strip, as in Fight. At Z = 130 with the goal
            // at 30, the way is 30 - 130 + 120 = 20. Y is cleared before normalizing, so that the
            // full 3.5 m/s is horizontal.
            way.Z += MathF.Floor(person.Position.Z / 60) * 60;
            way.Y = 0;
            way = JVector.NormalizeSafe(way) * 3.5f;
            person.Velocity = new(way.X, person.Velocity.Y, way.Z);
        }
        if (frames % 25 == 0)
            foreach (var body in hips) body.Velocity += new JVector(0, 3, 0);
        world.Step(0.02f, multiThread: false);
    }

    /// <summary>Parts of ragdolls do not collide with each other. Only these parts have a tag.</summary>
    public bool Filter(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB) =>
        ((RigidBodyShape)proxyA).RigidBody.Tag is not int || ((RigidBodyShape)proxyB).RigidBody.Tag is not int;

    JVector Anywhere(float height) => new(1 + (float)random.GenrandReal2() * 28, height, 1 + (float)random.GenrandReal2() * (depth - 2));

    RigidBody Add(MotionType motion, JVector place, RigidBodyShape shape)
    {
        var body = world.CreateRigidBody();
        body.AddShape(shape);
        body.Position = place;
        body.MotionType = motion;
        return body;
    }

    RigidBody Ragdoll(JVector place)
    {
        chains++;
        var parts = new RigidBody[Bones.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            var isLimb = i > 2;
            // A limb's centre is 0.15 m below its joint, so the capsule hangs from it. Hips, chest
            // and head are raised by 0, 0.1 and 0.2 m instead.
            parts[i] = Add(MotionType.Dynamic, place + (JVector)Bones[i].place + new JVector(0, isLimb ? -0.15f : i * 0.1f, 0),
                isLimb ? new CapsuleShape(0.07f, 0.25f) : new CapsuleShape(0.16f, 0.2f));
            // Filter checks whether there is a tag, not which one, so parts of different ragdolls
            // also pass through each other, like layer 16 in Fight.
            parts[i].Tag = chains;
            parts[i].Damping = (0, 0.04f);
            if (i == 0) continue;
            // A holder has a lower index than its part, so it already exists. Chest hangs on hips,
            // head and upper arms on chest, upper legs on hips, and each lower limb on the upper
            // one two places before it: 5 on 3, 10 on 8.
            var holder = parts[i switch { 1 => 0, 2 => 1, 3 or 4 => 1, 5 or 6 => i - 2, 7 or 8 => 0, _ => i - 2 }];
            var anchor = place + (JVector)Bones[i].place;
            // Elbows and knees turn around the X axis alone. The other joints may swing in a cone
            // of 60 degrees and twist by 30 to either side.
            if (i is 5 or 6 or 9 or 10)
                world.CreateConstraint<HingeAngle>(holder, parts[i]).Initialize(JVector.UnitX, AngularLimit.FromDegree(-140, 140));
            else
            {
                world.CreateConstraint<ConeLimit>(holder, parts[i]).Initialize(-JVector.UnitY, AngularLimit.FromDegree(0, 60));
                world.CreateConstraint<TwistAngle>(holder, parts[i]).Initialize(JVector.UnitY, JVector.UnitY, AngularLimit.FromDegree(-30, 30));
            }
            // The constraints above limit angles; this one keeps the two parts together at the
            // joint.
            world.CreateConstraint<BallSocket>(holder, parts[i]).Initialize(anchor);
        }
        return parts[0];
    }
}
