/*
 * Stages a battle in the running game and a simpler copy of it in Jitter2 alone, and judges the
 * game's frame times by those of the copy. GreatFight loads the game scene, replaces the stage's
 * enemies with its own and refills the air with bullets in each call of Frame. BareBattle reads
 * walls, enemies and the player's position from the live scene in its constructor, so GreatFight
 * has to be made first. Run times both, then plays another minute to watch the memory, and fails
 * if hardly anyone was hit.
 */
using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Bench;

/// <summary>Measures a battle that is larger than any in the game. For comparison, <see cref="BareBattle"/> is measured too.</summary>
static class Battle
{
    const int FramesASecond = 60, Seconds = 60;
    const double MostAllocated = 1 << 20;

    public static void Run()
    {
        using var fight = new GreatFight();
        using var bare = new BareBattle(fight);
        var library = new Measure(bare.Frame, rounds: 2000, warmUp: 500, ownTime: true);
        var ours = new Measure(fight.Frame, rounds: 2000, warmUp: 600, ownTime: true);
        Console.WriteLine($"A large battle in the physics library alone: median frame {library.Median:0.000} ms, p99 {library.P99:0.000} ms.");
        // The library's median sets the goal for the game's median. The p99 is compared with the
        // game's own median, so it tells how even the frames are, not how fast.
        Measure.Report("frame of a large battle, median", ours.Median, library.Median * 3);
        Measure.Report("frame of a large battle, p99", ours.P99, ours.Median * 3);

        // Both counters cover the whole process since its start, so only their growth over the
        // next 3600 frames is reported.
        var (allocated, collections) = (GC.GetTotalAllocatedBytes(), GC.CollectionCount(GC.MaxGeneration));
        for (var frame = 0; frame < Seconds * FramesASecond; frame++) fight.Frame();
        Measure.Report("memory allocated in a second of a large battle", (GC.GetTotalAllocatedBytes() - allocated) / (double)Seconds, MostAllocated,
            "bytes");
        Measure.Report("full garbage collections during a large battle", GC.CollectionCount(GC.MaxGeneration) - collections, 0, "in a minute");
        var attackers = fight.Stage.enemies.Count(static enemy => enemy.IsAttacking());
        // Hits and Frames both include the warm-up, so they cover the same time: 600 hits in 7200
        // frames are 5 hits a second.
        var hits = fight.Hits / (fight.Frames / (double)FramesASecond);
        if (hits < 1) throw new InvalidOperationException("The fighters of the battle are hit less than once a second.");
        Console.WriteLine($"The large battle had {fight.AverageBullets:0} bullets in the air on average and {hits:0} hits a second. "
            + $"At its end {attackers} enemies attacked.");
    }
}

sealed class GreatFight : IDisposable
{
    const int People = 40, MostShotsAFrame = 12;
    public const int Bullets = 200;
    /// <summary>
    /// A float holds whole numbers exactly up to 2^24, about 1.68e7, so whole points of damage are
    /// not lost to rounding at this size.
    /// </summary>
    const float Endless = 1e7f;

    static readonly EnemyType[] kinds =
        [EnemyType.Pistol, EnemyType.UziUser, EnemyType.Shotgun, EnemyType.Bat, EnemyType.Sniper, EnemyType.Grenadier, EnemyType.HelmetLMG,
            EnemyType.Sumo];

    readonly GameProcess game = Quellmark.Start(seed: 1);
    readonly List<Projectile> flying = [];
    readonly Player player;
    long bulletFrames;
    int next;

    /// <summary>
    /// The player and the stage are read after the stage has loaded. The player is moved before the
    /// enemies are made, because Bring places them around the player. The call of Frame at the end
    /// leaves Frames at 1, so AverageBullets does not divide by zero.
    /// </summary>
    public GreatFight()
    {
        TutorialFlow.ForceMainComplete();
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        Scenes.Load(GameUtils.GameSceneName);
        game.Until(static () => SceneReferences.LevelController is { stageLoaded: true });
        game.Run(2);
        player = SceneReferences.Player!;
        Stage = SceneReferences.LevelController!.currentStage!;
        foreach (var enemy in Stage.enemies) enemy.Object.DestroyNow();
        Stage.enemies.Clear();
        Navigation.Nearest(Stage.text.Start + new Vector3(0, 0, 8), 10, out var place);
        player.Teleport(place, continuous: false);
        for (var i = 0; i < People; i++) Bring(kinds[i % kinds.Length], i);
        player.OnHit += _ => Hits++;
        Frame();
    }

    public Stage Stage { get; }

    public int Frames { get; private set; }

    public int Hits { get; private set; }

    public double AverageBullets => bulletFrames / (double)Frames;

    public void Dispose() => game.Dispose();

    public void Frame()
    {
        player.health = player.maxHealth = Endless;
        flying.RemoveAll(static bullet => !bullet.Exists() || !bullet.Object.Active || !bullet.Get<Body>()!.DetectsCollisions);
        // The enemies shoot in turn, and next remembers the turn between frames. An enemy without
        // a weapon uses up one of the 12 tries, so filling the air with 200 bullets takes 17
        // frames or more. The index needs at least 40 enemies in the stage's list.
        for (var i = 0; i < MostShotsAFrame && flying.Count < Bullets; i++) ShootNearPlayer(Stage.enemies[next++ % People]);
        bulletFrames += flying.Count;
        Frames++;
        game.Frame();
    }

    void Bring(EnemyType kind, int number)
    {
        // Neighbours are 9 degrees apart, at distances of 4, 5.5, 7 and 8.5 in turn. Number 7 gets
        // 63 degrees and 4 + 3 * 1.5 = 8.5.
        var way = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(number * 360f / People)) * (4 + number % 4 * 1.5f);
        Navigation.Nearest(player.Object.Position + way, 10, out var place);
        var enemy = EnemyTemplates.Get(kind).Create(Stage.Object, place);
        enemy.Get<EnemyArrival>()?.Remove();
        enemy.Setup(1, EnemyCategory.None);
        Stage.AddEnemy(enemy);
        enemy.health = enemy.maxHealth = Endless;
        enemy.SetAttackTarget(player);
        enemy.OnHit += _ => Hits++;
    }

    void ShootNearPlayer(Enemy enemy)
    {
        if (enemy.attackModule?.weaponInfo is not { } weapon) return;
        var bullet = ObjectPool.Show(ContentLibrary.Game.Template("CompanyBullet"), enemy.targetPoint.Position).Get<Projectile>()!;
        var aside = RandomSource.InsideCircle * 2;
        bullet.Setup(enemy, weapon, player.targetPoint.Position + new Vector3(aside.X, 0, aside.Y), 0);
        flying.Add(bullet);
    }
}

/// <summary>A similar battle that uses only the physics library. People run to the middle and shoot in random directions.</summary>
sealed class BareBattle : IDisposable, IBroadPhaseFilter
{
    /// <summary>
    /// Filter adds the kinds of two bodies, and each pair has its own sum: wall and person 1, two
    /// people 2, wall and bullet 4, person and bullet 5, two bullets 8.
    /// </summary>
    const int Static = 0, Person = 1, Bullet = 4;

    readonly World world = new() { SolveMode = SolveMode.Deterministic, SolverIterations = (6, 3), SubstepCount = 1 };
    readonly List<RigidBody> people = [], bullets = [];
    readonly MersenneTwister random = new(3);
    readonly Vector3 middle;
    int frames;

    public BareBattle(GreatFight fight)
    {
        world.BroadPhaseFilter = this;
        middle = SceneReferences.Player!.Object.Position;
        foreach (var collider in fight.Stage.Object.AllInChildren<Collider>())
            if (collider.Object.Layer == Layers.Environment)
                Add(MotionType.Static, collider.Bounds.Center, new BoxShape(Vector3.Max(collider.Bounds.Size, new(0.01f))), Static);
        foreach (var enemy in fight.Stage.enemies)
        {
            var person = Add(MotionType.Dynamic, enemy.Object.Position + Vector3.UnitY, new CapsuleShape(0.35f, 1), Person);
            // With an inverse inertia of zero no contact can turn the capsule, so the person stays
            // upright. The inverse mass stands for 70 kg.
            person.SetMassInertia(JSymmetricMatrix.Zero, 1 / 70f, setAsInverse: true);
            person.Friction = 0;
            people.Add(person);
        }
        for (var i = 0; i < GreatFight.Bullets; i++)
        {
            var bullet = Add(MotionType.Dynamic, middle, new SphereShape(0.08f), Bullet);
            bullet.AffectedByGravity = false;
            bullets.Add(bullet);
        }
    }

    public void Dispose() => world.Dispose();

    public void Frame()
    {
        frames++;
        foreach (var person in people)
        {
            var way = (JVector)middle - person.Position;
            // People stop within 4 m of the middle, since 16 is the square of that distance. The
            // next line keeps their vertical speed, so that gravity still works.
            way = way.LengthSquared() < 16 ? JVector.Zero : JVector.NormalizeSafe(way) * 3.5f;
            person.Velocity = new(way.X, person.Velocity.Y, way.Z);
        }
        // Each frame shoots every twentieth bullet again: frame 21 takes 1, 21, 41 and so on to
        // 181. A bullet flies for 20 steps of 0.02 s, which is up to 6 m at 15 m/s.
        for (var i = frames % 20; i < bullets.Count; i += 20)
        {
            var angle = (float)random.GenrandReal2() * MathF.Tau;
            bullets[i].Position = people[i % people.Count].Position;
            bullets[i].Velocity = new JVector(MathF.Sin(angle), 0, MathF.Cos(angle)) * 15;
        }
        world.Step(0.02f, multiThread: false);
    }

    /// <summary>Whether two bodies can collide: people collide with walls and with each other, bullets only with walls.</summary>
    public bool Filter(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB) =>
        KindOf(proxyA) + KindOf(proxyB) is Person or 2 * Person or Bullet;

    static int KindOf(IDynamicTreeProxy proxy) => (int)((RigidBodyShape)proxy).RigidBody.Tag!;

    RigidBody Add(MotionType motion, Vector3 place, RigidBodyShape shape, int kind)
    {
        var body = world.CreateRigidBody();
        body.Tag = kind;
        body.AddShape(shape);
        body.Position = place;
        body.MotionType = motion;
        return body;
    }
}
