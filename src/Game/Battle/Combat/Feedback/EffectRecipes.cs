/*
 * Assembles each effect as a new SceneObject and returns its root without placing it. Most recipes
 * follow one path: Short makes a root with a time limit, Flash adds layers that grow from one size
 * to another, and Cloud adds particles with a style. The danger shapes and the bullet hole take no
 * time limit. The class of a cloud matters as well as its style, because templates set colours by
 * class name and Splinters can be painted to match a surface.
 */
namespace Game;

/// <summary>Builds the small effects of a fight. Most of their colours are set in content/templates.</summary>
[Recipes]
public static class EffectRecipes
{
    /// <summary>
    /// Flashes and shots are over within 0.1 s; only the smoke lingers, for up to 0.45 s, which the
    /// limit of 0.5 s just covers.
    /// </summary>
    public static SceneObject MuzzleFire()
    {
        var root = Short(0.5f);
        Flash(root, EffectKind.Glow, 0.2f, 0.34f, 0.07f, cover: 0.5f, lightReach: 3);
        Flash(root, EffectKind.MuzzleStar, 0.3f, 0.42f, 0.07f, cover: 0.9f);
        Cloud<Particles>(root, new()
        {
            Kind = EffectKind.Shot, Burst = 3, Spread = 22, Speed = new(6, 11), Life = new(0.05f, 0.1f),
            Size = new(0.02f, 0.035f), Stretch = 0.03f,
        });
        // Here the smoke's colour and its low opacity of 0.28 are set in code, through the
        // component that Cloud returns. The other smoke clouds in this class leave their colour
        // alone.
        Cloud<Smoke>(root, new()
        {
            Kind = EffectKind.Smoke, Burst = 2, Spread = 18, Speed = new(0.6f, 1.4f), Life = new(0.25f, 0.45f),
            Size = new(0.06f, 0.1f), Grows = 2.6f,
            Drag = 2, Gravity = -0.6f, Cover = 0.5f, Spin = 60,
        }).Color = Color.Hex("#DDE4FF").WithAlpha(0.28f);
        return root;
    }

    /// <summary>
    /// Uses plain Particles and no Splinters, so there is nothing here for Splinters.Paint to
    /// colour by surface.
    /// </summary>
    public static SceneObject BodyHit()
    {
        var root = Short(0.4f);
        Flash(root, EffectKind.Halo, 0.12f, 0.5f, 0.16f, cover: 0.3f);
        Flash(root, EffectKind.Glow, 0.34f, 0.2f, 0.09f, cover: 0.5f, lightReach: 2.4f);
        Cloud<Particles>(root, new()
        {
            Kind = EffectKind.Shot, Burst = 7, Spread = 75, Speed = new(3, 8), Life = new(0.1f, 0.22f),
            Size = new(0.025f, 0.045f), Gravity = 12,
            Stretch = 0.035f, Cover = 0.6f,
        });
        return root;
    }

    /// <summary>
    /// The pieces live longest, up to 1.1 s, and so decide the limit of 1.2 s. Sparks and smoke are
    /// gone after 0.25 s and 0.6 s.
    /// </summary>
    public static SceneObject WallHit()
    {
        var root = Short(1.2f);
        Flash(root, EffectKind.Glow, 0.2f, 0.12f, 0.07f, lightReach: 1.6f);
        Cloud<Particles>(root, Sparks(6, speed: 7));
        Cloud<Splinters>(root, Pieces(5));
        Cloud<Smoke>(root, new()
        {
            Kind = EffectKind.Smoke, Burst = 4, Spread = 40, Speed = new(0.5f, 1.6f), Life = new(0.3f, 0.6f),
            Size = new(0.07f, 0.14f),
            Grows = 2.2f, Drag = 3, Gravity = -0.3f, Cover = 0.7f, Spin = 40,
        });
        return root;
    }

    /// <summary>
    /// Differs from WallHit by twice as many sparks, which are also faster, a star in place of the
    /// glow, and no smoke.
    /// </summary>
    public static SceneObject MetalHit()
    {
        var root = Short(1.2f);
        Flash(root, EffectKind.MuzzleStar, 0.22f, 0.3f, 0.06f, cover: 0.7f, lightReach: 2);
        Cloud<Particles>(root, Sparks(12, speed: 10));
        Cloud<Splinters>(root, Pieces(4));
        return root;
    }

    /// <summary>Pieces, such as splinters of wood or leaves, that fly from a thing when it is hit or breaks.</summary>
    public static SceneObject PiecesHit()
    {
        var root = Short(1.2f);
        Flash(root, EffectKind.Glow, 0.16f, 0.1f, 0.06f, lightReach: 1.2f);
        Cloud<Splinters>(root, Pieces(9));
        return root;
    }

    /// <summary>
    /// Shared by WallHit, MetalHit and PiecesHit, which differ only in the count, so a change here
    /// alters all three. A life above 1.2 s would outlast the roots they use.
    /// </summary>
    static ParticleStyle Pieces(int count) => new()
    {
        Mesh = GameModels.Get("Splinter").Mesh, Burst = count, Spread = 55, Speed = new(1.2f, 3.8f), Life = new(0.5f, 1.1f),
        Size = new(1.1f, 2.1f),
        Grows = 0.6f, Gravity = 9, Drag = 1.5f, Spin = 620, LandsOnFloor = true,
    };

    /// <summary>
    /// The slowest spark gets 40% of the given speed: 7 gives 2.8 to 7, and 10 gives 4 to 10.
    /// </summary>
    static ParticleStyle Sparks(int count, float speed) => new()
    {
        Kind = EffectKind.Shot, Burst = count, Spread = 48, Speed = new(speed * 0.4f, speed), Life = new(0.1f, 0.25f),
        Size = new(0.018f, 0.03f),
        Gravity = 14, Stretch = 0.03f, Cover = 0.5f,
    };

    /// <summary>
    /// Made of flashes alone. The star gets 7 rays instead of the default 5, and the longest layer
    /// ends after 0.18 s.
    /// </summary>
    public static SceneObject BlowHit()
    {
        var root = Short(0.4f);
        Flash(root, EffectKind.MuzzleStar, 0.3f, 0.75f, 0.12f, cover: 0.7f, rays: 7);
        Flash(root, EffectKind.Halo, 0.2f, 0.8f, 0.18f, lightReach: 2.5f);
        return root;
    }

    /// <summary>An explosion that is one metre across. The caller or the effect's template scales it.</summary>
    public static SceneObject Explosion()
    {
        var root = Short(1.4f);
        Flash(root, EffectKind.GroundLight, 0.3f, 0.55f, 0.25f, strength: 0.12f);
        Flash(root, EffectKind.Glow, 0.2f, 0.32f, 0.13f, cover: 0.95f, lightReach: 5, strength: 0.8f);
        Flash(root, EffectKind.MuzzleStar, 0.22f, 0.46f, 0.14f, cover: 0.95f, rays: 9);
        // The wave ends at 0.5, half of the effect's width of one metre. Sizes and speeds in this
        // recipe are small for the same reason: the scale of the finished effect multiplies them,
        // so tune them at scale 1.
        Flash(root, EffectKind.Wave, 0.15f, 0.5f, 0.28f, strength: 0.8f);
        Cloud<Splinters>(root, new()
        {
            Kind = EffectKind.Shot, Burst = 22, Spread = 85, Speed = new(0.6f, 1.8f), Life = new(0.2f, 0.5f),
            Size = new(0.006f, 0.012f), Gravity = 10,
            Stretch = 0.05f, Cover = 0.6f,
        });
        // The smoke outlives the other layers, by up to 1.25 s against 0.5 s, so its life sets the
        // lower bound for the root's 1.4 s.
        Cloud<Smoke>(root, new()
        {
            Kind = EffectKind.Smoke, Burst = 14, Radius = 0.16f, Speed = new(0.1f, 0.42f), Life = new(0.6f, 1.25f),
            Size = new(0.06f, 0.12f), Grows = 1.9f,
            Drag = 2.6f, Gravity = -0.9f, Cover = 0.85f, Spin = 40,
        });
        // Tips the whole effect a quarter turn around X, with all its layers. Code that sets the
        // root's local rotation afterwards replaces this turn instead of adding to it.
        root.LocalEulerAngles = new(-90, 0, 0);
        return root;
    }

    /// <summary>A splash that is one metre across, for grenades that break without an explosion. The caller scales it.</summary>
    public static SceneObject Splash()
    {
        var root = Short(0.9f);
        Flash(root, EffectKind.Halo, 0.1f, 0.42f, 0.2f, strength: 0.5f);
        Cloud<Splinters>(root, new()
        {
            Kind = EffectKind.Shot, Burst = 16, Spread = 75, Speed = new(0.5f, 1.3f), Life = new(0.2f, 0.45f),
            Size = new(0.008f, 0.016f), Gravity = 5, Stretch = 0.05f, Cover = 0.7f,
        });
        Cloud<Smoke>(root, new()
        {
            Kind = EffectKind.Smoke, Burst = 8, Spread = 80, Speed = new(0.15f, 0.4f), Life = new(0.35f, 0.7f),
            Size = new(0.05f, 0.09f), Grows = 2, Drag = 3, Cover = 0.5f, Spin = 40,
        });
        // The same quarter turn as in Explosion, and with the same condition for whoever rotates
        // the root.
        root.LocalEulerAngles = new(-90, 0, 0);
        return root;
    }

    /// <summary>A ring of light that spreads one metre to each side. The caller or the effect's template scales it.</summary>
    public static SceneObject Nova()
    {
        var root = Short(0.9f);
        // The wave's end size of 1 is what makes the effect reach one metre to each side, so a
        // scale equals the reach in metres. The ground light stops a little short of it, at 0.9.
        Flash(root, EffectKind.Wave, 0.05f, 1, 0.45f, strength: 0.4f);
        Flash(root, EffectKind.GroundLight, 0.2f, 0.9f, 0.4f, strength: 0.08f);
        Flash(root, EffectKind.Glow, 0.16f, 0.24f, 0.16f, cover: 0.6f, lightReach: 6);
        Cloud<Particles>(root, new()
        {
            Kind = EffectKind.Glow, Burst = 26, FromRing = true, Radius = 0.1f, Speed = new(1.4f, 2.4f), Life = new(0.35f, 0.7f),
            Size = new(0.008f, 0.016f), Drag = 2, Gravity = -0.1f, Cover = 0.8f,
        });
        return root;
    }

    /// <summary>A bolt of lightning that strikes to the right. The caller turns and scales it.</summary>
    public static SceneObject Zap()
    {
        // The scale that a caller needs follows from this length: to strike a target 5 away, it is
        // 5 / 10 = 0.5.
        const float length = 10, height = 1;
        var root = Short(0.3f);
        // Two bolts run between the same ends, each with its own jitter, the second half as wide
        // as the first.
        for (var i = 0; i < 2; i++)
        {
            var bolt = new SceneObject("Bolt") { Parent = root, LocalPosition = new(0, height, 0) };
            var line = bolt.Add<Line>();
            // The end point is given in the bolt's own space, so the line has to be local for the
            // turn and scale of the root to act on it.
            line.IsLocal = true;
            var lightning = bolt.Add<LightningRenderer>();
            lightning.lineRenderer = line;
            lightning.endPoint = new(length, 0, 0);
            lightning.resolution = 16;
            lightning.jitter = true;
            lightning.jitterStrength = 0.32f;
            lightning.width = i == 0 ? 0.1f : 0.05f;
        }
        Flash(root, EffectKind.Glow, 0.4f, 0.7f, 0.2f, cover: 0.6f, lightReach: 5);
        return root;
    }

    /// <summary>
    /// Has no EndsAfter, unlike the effects made with Short, so this recipe sets no end for the
    /// mark. The same holds for DangerLane and DangerSector.
    /// </summary>
    public static SceneObject DangerMark()
    {
        var root = new SceneObject();
        root.Add<DangerMark>();
        return root;
    }

    public static SceneObject DangerLane()
    {
        var root = new SceneObject();
        root.Add<DangerLane>();
        return root;
    }

    public static SceneObject DangerSector()
    {
        var root = new SceneObject();
        root.Add<DangerSector>();
        return root;
    }

    /// <summary>
    /// A small, brief cousin of Gone: 3 puffs instead of 9, with a life of at most 0.45 s under a
    /// limit of 0.5 s.
    /// </summary>
    public static SceneObject Dust()
    {
        var root = Short(0.5f);
        Cloud<Smoke>(root, new()
        {
            Kind = EffectKind.Smoke, Burst = 3, Spread = 50, Speed = new(0.3f, 1.1f), Life = new(0.25f, 0.45f),
            Size = new(0.09f, 0.15f), Grows = 2,
            Drag = 3, Gravity = -0.5f, Cover = 0.6f, Spin = 50,
        });
        return root;
    }

    /// <summary>A cloud of smoke where a body has disappeared.</summary>
    public static SceneObject Gone()
    {
        var root = Short(0.8f);
        Cloud<Smoke>(root, new()
        {
            Kind = EffectKind.Smoke, Burst = 9, Spread = 80, Speed = new(0.6f, 1.8f), Life = new(0.35f, 0.7f),
            Size = new(0.12f, 0.24f), Grows = 1.8f,
            Drag = 3.5f, Gravity = -0.8f, Cover = 0.8f, Spin = 60,
        });
        return root;
    }

    public static SceneObject Smoulder()
    {
        // The limit is exact: smoke is emitted for 1.7 s, and the last puff may live 0.9 s more,
        // which makes 2.6 s. At a rate of 16 that is about 27 puffs. Raise the limit along with
        // Seconds or Life.
        var root = Short(2.6f);
        Cloud<Smoke>(root, new()
        {
            Kind = EffectKind.Smoke, Rate = 16, Seconds = 1.7f, Spread = 40, Speed = new(0.1f, 0.4f), Life = new(0.4f, 0.9f),
            Size = new(0.08f, 0.14f), Grows = 2.2f,
            Gravity = -0.9f, Cover = 0.7f, Spin = 40,
        });
        return root;
    }

    public static SceneObject WeaponSwitch()
    {
        var root = Short(0.6f);
        Flash(root, EffectKind.Wave, 0.3f, 1.5f, 0.35f);
        // The glints start on a ring almost at rest, so their motion comes from the negative
        // gravity, which lifts them. IsLocal ties them to the root, so they keep their place
        // around it when it moves.
        Cloud<Particles>(root, new()
        {
            Kind = EffectKind.Glow, Burst = 9, FromRing = true, Radius = 0.55f, Speed = new(0, 0.1f), Life = new(0.3f, 0.5f),
            Size = new(0.04f, 0.07f),
            Gravity = -6,
        }).IsLocal = true;
        return root;
    }

    /// <summary>Rings of light that spread from the agent when the agent is revived.</summary>
    public static SceneObject GetsUp()
    {
        var root = Short(1.2f);
        // The rings start together at 0.8 but end at 2.5, 4.5 and 6.5 after 0.45, 0.6 and 0.75 s.
        // The larger ones also grow faster, so the rings draw apart.
        for (var ring = 0; ring < 3; ring++) Flash(root, EffectKind.Wave, 0.8f, 2.5f + 2 * ring, 0.45f + 0.15f * ring, cover: 0.5f);
        Flash(root, EffectKind.GroundLight, 1, 3.5f, 0.5f, strength: 0.06f);
        Cloud<Particles>(root, new()
        {
            Kind = EffectKind.Glow, Burst = 34, FromRing = true, Radius = 0.8f, Speed = new(0, 0.4f), Life = new(0.5f, 1), Size = new(0.05f, 0.1f),
            Gravity = -7, Cover = 0.5f,
        });
        return root;
    }

    /// <summary>
    /// Gets no time limit. BulletHoleBuffer bounds the holes it hands out by their number, not by
    /// their age.
    /// </summary>
    public static SceneObject BulletHole() => GameModels.Build("BulletHole", outline: 0);

    /// <summary>
    /// Starts an effect with a limited life. Pass at least the longest flash or particle life, plus
    /// the time of emission if the cloud uses a Rate; the recipes here all keep to this, and a
    /// shorter limit would not cover the last particles.
    /// </summary>
    static SceneObject Short(float seconds)
    {
        var root = new SceneObject();
        root.Add<EndsAfter>().seconds = seconds;
        return root;
    }

    /// <summary>
    /// Each call adds another Flash component to the same root, so layers share its position and
    /// scale and cannot be moved separately. With the defaults a layer has no cover, no light reach
    /// and full strength; rays is passed on for every kind.
    /// </summary>
    static void Flash(SceneObject root, EffectKind kind, float from, float to, float seconds, float cover = 0,
        float lightReach = 0, float rays = 5, float strength = 1)
    {
        var flash = root.Add<Flash>();
        flash.kind = kind;
        flash.from = from;
        flash.to = to;
        flash.seconds = seconds;
        flash.cover = cover;
        flash.lightReach = lightReach;
        flash.rays = rays;
        flash.strength = strength;
    }

    /// <summary>
    /// Returns the component so that a recipe can still set what the style lacks, such as Color or
    /// IsLocal. Choose T by who colours the cloud: Smoke and Splinters can be told apart from plain
    /// Particles.
    /// </summary>
    static T Cloud<T>(SceneObject root, ParticleStyle style) where T : Particles, new()
    {
        var cloud = root.Add<T>();
        cloud.Style = style;
        return cloud;
    }
}

/// <summary>The smoke of an effect. Files below <c>content/templates</c> set its colour: <c>"Smoke": { "Color": "#D8D2E8" }</c>.</summary>
public sealed class Smoke : Particles;

/// <summary>Pieces of a thing that was shot, or the sparks or drops of an explosion.</summary>
public sealed class Splinters : Particles
{
    /// <summary>Gives the pieces the colours that this surface has in the current place.</summary>
    public void Paint(SurfaceType surface)
    {
        (Color, var other) = VisualController.GetParticleColorsForCurrentWorld(surface);
        // The second colour is part of the style, so changing it takes a copy of the style. The
        // test avoids that copy when the surface has the same colour as last time.
        if (Style.OrColor != other) Style = Style with { OrColor = other };
        // Restarts the burst, so that the pieces start out in the new colours. Calling Paint in
        // mid-flight therefore drops the pieces already in the air.
        Clear();
        Play();
    }
}
