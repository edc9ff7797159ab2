/*
 * Assembles the scene objects of ground hazards in code: a recipe creates a fresh root, adds
 * components or child objects to it and returns the root. Pool, Blaze and BurningTrail hang
 * particle clouds under the root through Cloud, Column and Spark start from the bolt that
 * Lightning builds, and Ray, Beam and Crackle put their parts together themselves. Nothing is kept
 * between calls, so the recipes don't depend on an order. A change in Cloud or Lightning reaches
 * all recipes that call it.
 */
namespace Game;

/// <summary>Builds the visible parts of hazards. The template files add the damage.</summary>
[Recipes]
public static class HazardRecipes
{
    const float BoltHeight = 2.6f, SparkHeight = 1.1f;

    public static SceneObject Pool()
    {
        var root = new SceneObject();
        root.Add<GroundPatch>();
        Cloud<Particles>(root, new()
        {
            Kind = EffectKind.Glow, Rate = 7, Radius = 0.8f, FromDisc = true, Speed = new(0, 0.05f), Life = new(0.5f, 1),
            Size = new(0.02f, 0.045f), Grows = 1.8f, Gravity = -0.35f, Cover = 0.9f,
        });
        return root;
    }

    public static SceneObject Blaze()
    {
        var root = new SceneObject();
        var ground = root.Add<GroundPatch>();
        (ground.kind, ground.glow) = (EffectKind.Stain, 0.35f);
        Cloud<Particles>(root, new()
        {
            Kind = EffectKind.Shot, Rate = 46, Radius = 0.95f, FromDisc = true, Spread = 14, Speed = new(0.6f, 1.4f), Life = new(0.3f, 0.6f),
            Size = new(0.13f, 0.25f), KeepsSize = true, Grows = 0.4f, Stretch = -0.5f, Cover = 0.85f,
        });
        // Cloud returns the new component and not the root, so the smoke's colour can be set in
        // the same statement.
        Cloud<Smoke>(root, new()
        {
            Kind = EffectKind.Smoke, Rate = 3, Radius = 0.6f, FromDisc = true, Speed = new(0.05f, 0.1f), Life = new(0.7f, 1.2f),
            Size = new(0.08f, 0.14f), Grows = 2, Gravity = -1.2f, Cover = 0.4f, Spin = 40,
        }).Color = Color.Hex("#8A8CA8").WithAlpha(0.3f);
        return root;
    }

    public static SceneObject Ray()
    {
        var root = new SceneObject();
        root.Add<HazardRay>();
        return root;
    }

    public static SceneObject Beam()
    {
        var root = new SceneObject();
        root.Add<Line>();
        // No end point, jitter or local space is set here, unlike in Lightning and Crackle, so the
        // beam starts with the components' defaults.
        var ray = root.Add<LightningRenderer>();
        (ray.resolution, ray.width) = (2, 0.06f);
        root.Add<BeamLight>();
        return root;
    }

    /// <summary>A strip of fire on the ground below a flying bullet.</summary>
    public static SceneObject BurningTrail()
    {
        var root = new SceneObject();
        root.Add<Line>();
        Cloud<Particles>(root, new()
        {
            Kind = EffectKind.Shot, Rate = 70, Radius = 0.6f, FromDisc = true, Spread = 14, Speed = new(0.5f, 1.1f), Life = new(0.5f, 1.5f),
            Size = new(0.1f, 0.2f), Grows = 0.4f, Drag = 2, Stretch = -0.5f, Cover = 0.85f,
        });
        return root;
    }

    public static SceneObject Column()
    {
        var root = Lightning(BoltHeight, width: 0.22f);
        // As a child of the root, the mark also takes on the root's scale: at a root scale of 1.5
        // its own 2 becomes 3.
        new SceneObject("Mark") { Parent = root, LocalScale = new(2) }.Add<DangerMark>();
        return root;
    }

    public static SceneObject Spark()
    {
        var root = Lightning(SparkHeight, width: 0.1f);
        var streak = new SceneObject("Streak") { Parent = root, LocalPosition = new(0, 0.08f, 0) }.Add<Trail>();
        (streak.Width, streak.Seconds) = (0.3f, 0.45f);
        return root;
    }

    /// <summary>Small lightning bolts from the centre to all sides. They are one metre long until a hazard scales them to its radius.</summary>
    public static SceneObject Crackle()
    {
        const int bolts = 6;
        const float height = 0.3f;
        var root = new SceneObject();
        // WeaponDamagingZone looks for a child with this name when its visual is not set, and
        // hides it when the zone ends. Under another name the bolts would not be found.
        var visual = new SceneObject("Visual") { Parent = root };
        for (var i = 0; i < bolts; i++)
        {
            // Six bolts stand 60 degrees apart, at 0, 60, 120 and so on up to 300. The float 360f
            // keeps fractions if the count no longer divides 360.
            var arm = new SceneObject("Bolt") { Parent = visual, LocalPosition = new(0, height, 0), LocalRotation = Rotations.Yaw(i * 360f / bolts) };
            var line = arm.Add<Line>();
            line.IsLocal = true;
            var bolt = arm.Add<LightningRenderer>();
            // The end point is the same for all arms. They spread out only because it is local to
            // an arm that has its own yaw.
            bolt.endPoint = Vector3.UnitZ;
            bolt.resolution = 8;
            bolt.width = 0.09f;
            bolt.jitter = true;
            bolt.jitterStrength = 0.09f;
        }
        return root;
    }

    /// <summary>
    /// Column and Spark add their own parts to the root returned here. The bolt ends at the given
    /// height above the root, and the line is local, so it follows the root when a hazard moves or
    /// scales it.
    /// </summary>
    static SceneObject Lightning(float height, float width)
    {
        var root = new SceneObject();
        var line = root.Add<Line>();
        line.IsLocal = true;
        var bolt = root.Add<LightningRenderer>();
        bolt.endPoint = new(0, height, 0);
        bolt.resolution = 9;
        bolt.width = width;
        (bolt.jitter, bolt.jitterStrength) = (true, 0.2f);
        var glow = root.Add<Effect>();
        glow.Kind = EffectKind.GroundLight;
        glow.Size = 1;
        glow.LightReach = 2;
        return root;
    }

    /// <summary>
    /// The cloud gets a child of its own, named after its type, so Blaze ends up with a "Particles"
    /// and a "Smoke" child. The turn of -90 degrees about X makes the child's Z axis vertical.
    /// PlaysOnEnable is off, so enabling the object does not start the cloud.
    /// </summary>
    static T Cloud<T>(SceneObject root, ParticleStyle style) where T : Particles, new()
    {
        var cloud = new SceneObject(typeof(T).Name) { Parent = root, LocalPosition = new(0, 0.05f, 0), LocalEulerAngles = new(-90, 0, 0) }.Add<T>();
        (cloud.Style, cloud.PlaysOnEnable) = (style, false);
        return cloud;
    }
}
