namespace Game;

/// <summary>
/// Builds everything that a weapon fires, throws or ejects. Some recipes, such as <see cref="FlyingLight"/>, build a thing without behaviour.
/// Its record in `content/templates` adds the behaviour.
/// </summary>
[Recipes]
public static class BulletRecipes
{
    const float Radius = 0.08f;

    public static SceneObject Bullet() => WithLight(Flying<Projectile>());

    /// <summary>A bullet that is shown as a model, such as an arrow, and not as a light.</summary>
    public static SceneObject Missile() => WithModel(Flying<Projectile>());

    public static SceneObject Blast() => WithLight(Flying<ExplosiveProjectile>());

    public static SceneObject Rocket() => WithModel(Flying<ExplosiveProjectile>());

    public static SceneObject FlyingLight() => WithLight(Flying());

    public static SceneObject FlyingThing() => WithModel(Flying());

    static SceneObject WithLight((SceneObject Root, SceneObject Visual) flying)
    {
        flying.Visual.Add<BulletLook>();
        return flying.Root;
    }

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

    /// <summary>An invisible shot that creates other things, such as several bullets or an enemy.</summary>
    public static SceneObject Volley() => new();

    /// <summary>A thing that stays in the body that it hit, such as an arrow.</summary>
    public static SceneObject StuckThing()
    {
        const float heightAboveSpine = 0.2f, lengthOutside = 0.22f;
        var root = new SceneObject();
        new SceneObject("Model") { Parent = root, LocalPosition = new(0, heightAboveSpine, -lengthOutside) }.Add<FlyingModel>();
        return root;
    }

    public static SceneObject Grenade()
    {
        var root = ThrownThing();
        root.Add<Grenade>();
        return root;
    }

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

    /// <summary>An empty cartridge case.</summary>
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
