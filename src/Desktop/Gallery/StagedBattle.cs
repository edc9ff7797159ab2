namespace Desktop;

/// <summary>
/// A fight that stands ready at once: forty people of all kinds, two hundred shots in the air, marks on the ground. It shows what the
/// drawing can do, and measures what it costs.
/// </summary>
public static class StagedBattle
{
    public const int Fighters = 40;
    public const int Shots = 200;

    static readonly string[] stances = ["Aim", "Stand", "Shoot", "Run", "Throw"];

    /// <summary>How many kinds of people and weapons there are; a real fight has fewer.</summary>
    const int Kinds = 10;

    public static void Build(Scene scene)
    {
        SampleHud.Build(scene);
        Atmosphere.Current = new()
        {
            Sun = Color.Hex("#FFE0B0"), SunStrength = 1, SunDirection = new(-0.55f, 1, -0.35f), Sky = Color.Hex("#93A8FF"), SkyStrength = 0.48f,
            Ground = Color.Hex("#8A6090"), GroundStrength = 0.4f, Fog = Color.Hex("#3A466E"), FogReach = new(26, 60),
        };
        var camera = new SceneObject("Camera") { Tag = Camera.MainTag, LocalPosition = new(0, 13.1f, -11.4f), LocalEulerAngles = new(49, 0, 0) };
        camera.Add<Camera>();
        scene.Add(camera);
        scene.Add(Pavement());

        var content = Path.Combine(AppContext.BaseDirectory, "content");
        var models = ModelLibrary.Read(Path.Combine(content, "models"));
        var poses = PoseLibrary.Read(Path.Combine(content, "animation", "poses"));
        var limbs = FigureLimbs.From(models);
        FigureBody[] bodies = [.. models.Names.Select(name => models.Get(name)).Where(model => model.Parts.ContainsKey("hips"))
            .Select(model => FigureBody.From(model, limbs))];
        Model[] weapons = [.. models.Names.Select(name => models.Get(name)).Where(model => model.HasPoint("muzzle") && model.HasPoint("hold"))];
        string[] clips = [.. stances.Where(poses.Has)];
        for (var i = 0; i < Fighters; i++)
        {
            var place = new Vector3(i % 8 * 2.5f - 8.7f + i / 8 % 2 * 1.1f, 0, i / 8 * 2.3f - 4.6f);
            var fighter = new SceneObject("Fighter") { LocalPosition = place, LocalEulerAngles = new(0, i * 47, 0) };
            var figure = fighter.Add<Figure>();
            (figure.Body, figure.Poses, figure.Clip) = (bodies[i % Math.Min(Kinds, bodies.Length)], poses, clips[i % clips.Length]);
            if (i % 10 == 4) figure.Look.Rim = Color.Hex("#FFC840");
            figure.Build();
            Arm(figure, weapons[i % Math.Min(Kinds, weapons.Length)]);
            scene.Add(fighter);
            Ground(scene, EffectKind.ContactShadow, place, 0.6f, Color.Hex("#080820").WithAlpha(0.55f));
        }
        Ground(scene, EffectKind.AgentRing, new(0.3f, 0, -4.6f), 0.85f, Color.Hex("#22E1F2"));
        Ground(scene, EffectKind.Danger, new(-5, 0, -2), 1.7f, Color.Hex("#FF4A30"), 0.6f);
        Ground(scene, EffectKind.Aura, new(4.5f, 0, 1.5f), 1.5f, Color.Hex("#FFA030"));
        Ground(scene, EffectKind.Puddle, new(7, 0, -3), 1.2f, Color.Hex("#5A70B0").WithAlpha(0.7f), seed: 0.3f);
        Ground(scene, EffectKind.Puddle, new(-3, 0, 3), 1.0f, Color.Hex("#5A70B0").WithAlpha(0.7f), seed: 0.7f);

        var shots = new SceneObject("Shots");
        shots.Add<ShotsInTheAir>();
        scene.Add(shots);
    }

    static void Arm(Figure figure, Model weapon)
    {
        var gun = new SceneObject(weapon.Name) { Parent = figure.WeaponBone };
        var held = gun.Add<Held>();
        (held.Hold, held.Muzzle) = (weapon.Point("hold"), weapon.Point("muzzle"));
        var drawable = gun.Add<Drawable>();
        (drawable.Mesh, drawable.Look.Outline) = (weapon.Mesh, 0.7f);
    }

    static void Ground(Scene scene, EffectKind kind, Vector3 at, float size, Color color, float value = 0, float seed = 0)
    {
        var mark = new SceneObject(kind.ToString()) { LocalPosition = at };
        var effect = mark.Add<Effect>();
        (effect.Kind, effect.Size, effect.Color, effect.Value, effect.Seed) = (kind, size, color, value, seed);
        scene.Add(mark);
    }

    /// <summary>Slabs with dark joints, none quite like its neighbour.</summary>
    static SceneObject Pavement()
    {
        const float size = 2;
        var ground = new MeshBuilder();
        for (var x = -11; x <= 11; x++)
            for (var z = -7; z <= 13; z++)
            {
                var shade = 1 + ((x * 37 + z * 61 & 15) - 8) * 0.008f;
                ground.Next(Matrix4x4.CreateTranslation(x * size, -0.05f, z * size), (Color.Hex("#8289A8") * shade).WithAlpha(0))
                    .Box(new(size - 0.06f, 0.1f, size - 0.06f));
            }
        ground.Next(Matrix4x4.CreateTranslation(0, -0.1f, 6), Color.Hex("#3A4060").WithAlpha(0)).Box(new(size * 24, 0.1f, size * 22));
        var pavement = new SceneObject("Pavement");
        var drawable = pavement.Add<Drawable>();
        drawable.Mesh = ground.Build();
        drawable.Look.CastsShadow = false;
        return pavement;
    }

    /// <summary>Warm ones and cool ones, flying in circles so that the picture is never the same and never empty.</summary>
    sealed class ShotsInTheAir : Visual
    {
        static readonly Color Warm = Color.Hex("#FF4A14"), Cool = Color.Hex("#1E9CFF");

        public override void Draw(SceneDrawing drawing)
        {
            for (var i = 0; i < Shots; i++)
            {
                var turn = Time.Now * (0.3f + i % 5 * 0.1f) + i * 2.399f;
                var away = 1.5f + MathF.Sqrt(i) * 0.72f;
                var (sin, cos) = MathF.SinCos(turn);
                var head = new Vector3(sin * away, 0.9f, cos * away * 0.6f);
                var along = new Vector3(cos, 0, -sin * 0.6f);
                var color = i % 3 == 0 ? Cool : Warm;
                drawing.Add(new EffectMark { Kind = EffectKind.Shot, Position = head - along * 0.7f, End = head, Size = 0.12f, Color = color, Cover = 0.9f });
                drawing.Add(new EffectMark { Kind = EffectKind.Glow, Position = head, Size = 0.24f, Color = color * 0.42f, Cover = 0.35f });
                drawing.Add(new EffectMark { Kind = EffectKind.GroundLight, Position = head with { Y = 0 }, Size = 0.5f, Color = color * 0.16f });
                if (i % 25 == 0) drawing.AddLight(head, 2.5f, color);
            }
        }
    }
}
