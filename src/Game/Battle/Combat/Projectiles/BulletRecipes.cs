namespace Game;

/// <summary>Everything that a weapon can fire, throw or eject.</summary>
[Recipes]
public static class BulletRecipes
{
    const float Radius = 0.08f;

    public static SceneObject Bullet()
    {
        var (root, visual) = Flying<Projectile>();
        visual.Add<BulletLook>();
        return root;
    }

    /// <summary>A bullet that is drawn as a model, not as a light.</summary>
    public static SceneObject Missile() => WithModel(Flying<Projectile>());

    static SceneObject WithModel((SceneObject Root, SceneObject Visual) flying)
    {
        var (root, visual) = flying;
        var model = new SceneObject("Model") { Parent = visual };
        model.Add<FlyingModel>();
        var trail = root.Add<Trail>();
        trail.Width = 0.08f;
        trail.Seconds = 0.15f;
        trail.Color = Color.White.WithAlpha(0.4f);
        return root;
    }

    /// <summary>A shell that explodes at the first touch, drawn as a light.</summary>
    public static SceneObject Blast()
    {
        var (root, visual) = Flying<ExplosiveProjectile>();
        visual.Add<BulletLook>();
        return root;
    }

    /// <summary>A shell that is drawn as a model, such as a rocket.</summary>
    public static SceneObject Rocket() => WithModel(Flying<ExplosiveProjectile>());

    /// <summary>
    /// A flying light. The template's record adds the component that moves the light, such as a <see cref="SeekingBasicProjectile"/>.
    /// </summary>
    public static SceneObject FlyingLight()
    {
        var (root, visual) = Flying();
        visual.Add<BulletLook>();
        return root;
    }

    /// <summary>Like <see cref="FlyingLight"/>, but drawn as a model.</summary>
    public static SceneObject FlyingThing() => WithModel(Flying());

    /// <summary>An invisible shot that becomes several shots as soon as it is fired.</summary>
    public static SceneObject Volley() => new();

    /// <summary>A thing that sticks in a body, such as an arrow.</summary>
    public static SceneObject StuckThing()
    {
        // How high above the spine bone the thing sticks, and how far it stands out of the body, in metres.
        const float chestHeight = 0.2f, length = 0.22f;
        var root = new SceneObject();
        new SceneObject("Model") { Parent = root, LocalPosition = new(0, chestHeight, -length) }.Add<FlyingModel>();
        return root;
    }

    public static SceneObject Grenade()
    {
        var root = ThrownThing();
        root.Add<Grenade>();
        return root;
    }

    /// <summary>A thrown thing. The template's record adds the component that moves the thing.</summary>
    public static SceneObject ThrownThing()
    {
        var root = new SceneObject { Layer = Layers.Projectile };
        var body = root.Add<Body>();
        body.Mass = 0.5f;
        body.Bounciness = 0.2f;
        body.Friction = 1;
        body.AngularDrag = 9;
        root.Add<SphereCollider>().Radius = 0.14f;
        var visual = new SceneObject("Visual") { Parent = root };
        visual.Add<FlyingModel>();
        var trail = root.Add<Trail>();
        trail.Width = 0.12f;
        trail.Seconds = 0.25f;
        trail.Color = Color.White.WithAlpha(0.35f);
        return root;
    }

    /// <summary>A cartridge case that the weapon ejects.</summary>
    public static SceneObject Shell()
    {
        var root = GameModels.Build("Shell", outline: 0);
        root.Layer = Layers.Ragdoll;
        var body = root.Add<Body>();
        body.Mass = 0.02f;
        body.Bounciness = 0.45f;
        body.Friction = 0.8f;
        body.AngularDrag = 5;
        var capsule = root.Add<CapsuleCollider>();
        capsule.Radius = 0.03f;
        capsule.Height = 0.1f;
        capsule.Direction = 2;
        return root;
    }

    static (SceneObject Root, SceneObject Visual) Flying<T>() where T : Projectile, new()
    {
        var flying = Flying();
        flying.Root.Add<T>();
        return flying;
    }

    static (SceneObject Root, SceneObject Visual) Flying()
    {
        var root = new SceneObject { Layer = Layers.Projectile };
        var body = root.Add<Body>();
        (body.IsSwept, body.UsesGravity) = (true, false);
        root.Add<SphereCollider>().Radius = Radius;
        var visual = new SceneObject("Visual") { Parent = root };
        return (root, visual);
    }
}
