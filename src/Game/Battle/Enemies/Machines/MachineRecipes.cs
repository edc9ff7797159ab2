/*
 * Assembles the scene objects for turrets, the rolling robot, the boss and two effects. Build
 * gives every enemy its collider, enemy component, hit visuals and a Machine that has no model
 * yet. Standing extends it for turrets with a weapon, an obstacle and detection.
 */
namespace Game;

/// <summary>The components of machines. <see cref="EnemyTemplates"/> adds each machine's model.</summary>
[Recipes]
public static class MachineRecipes
{
    /// <summary>
    /// Half of the full circle, since it is used as a half angle.
    /// </summary>
    const float AllAround = 180;

    /// <summary>Degrees that the robot rolls for each metre.</summary>
    const float RollFactor = 100;

    public static SceneObject BasicTurret() => Standing<BasicTurret>();

    public static SceneObject MinigunTurret() => Standing<MinigunTurret>();

    public static SceneObject EngineerTurret() => Standing<EngineerTurret>();

    public static SceneObject RocketTurret() => Standing<RocketTurret>();

    public static SceneObject OrbTurret() => Standing<OrbTurret>();

    public static SceneObject RollingRobot()
    {
        var root = Build<SimpleAgent>();
        root.Add<Walker>();
        root.Add<RollerRobot>();
        // RollerRobot deactivates the whole object at the end of the frame in which it dies, so
        // there is no time for the tilt and the flying pieces that fallsApart would start.
        var machine = root.Get<Machine>()!;
        (machine.rollFactor, machine.fallsApart) = (RollFactor, false);
        return root;
    }

    public static SceneObject MachineBoss()
    {
        var root = Build<Boss>();
        root.Add<Walker>();
        Arm(root);
        var boss = root.Get<Boss>()!;
        boss.logicMachine = root.Add<Animator>();
        return root;
    }

    public static SceneObject ScanOrb()
    {
        var root = new SceneObject();
        root.Add<ScanOrb>();
        return root;
    }

    /// <summary>A bolt of lightning. The caller sets the point where it ends.</summary>
    public static SceneObject Lightning()
    {
        var root = new SceneObject();
        root.Add<Line>();
        var bolt = root.Add<LightningRenderer>();
        bolt.resolution = 14;
        bolt.width = 0.12f;
        bolt.jitter = true;
        bolt.jitterStrength = 0.22f;
        return root;
    }

    static SceneObject Standing<T>() where T : Turret, new()
    {
        var root = Build<T>();
        Arm(root);
        root.Add<Obstacle>();
        root.Add<EnemyDetection>().halfAngle = AllAround;
        return root;
    }

    static SceneObject Build<T>() where T : Enemy, new()
    {
        var root = new SceneObject { Layer = Layers.Fighter };
        root.Add<CapsuleCollider>();
        // The enemy component is added before its visuals, because C# evaluates the target of an
        // assignment first.
        root.Add<T>().modsVisuals = root.Add<ModificationVisual>();
        root.Add<ActorHitAnimator>();
        root.Add<Machine>();
        return root;
    }

    /// <summary>
    /// Finds the component that Build added through its base class Enemy, so Build must have run
    /// before.
    /// </summary>
    static void Arm(SceneObject root) => root.Get<Enemy>()!.attackModule = root.Add<AttackModule>();
}
