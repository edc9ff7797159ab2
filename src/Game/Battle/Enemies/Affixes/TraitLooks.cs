namespace Game;

/// <summary>
/// The basic objects that show an enemy's trait. The files in content/templates/elites add components to them, such as <see cref="TraitWear"/>.
/// </summary>
[Recipes]
public static class TraitRecipes
{
    public static SceneObject Trait() => new();

    /// <summary>A cloud of particles, such as steam or sparks.</summary>
    public static SceneObject BodyCloud() => Cloud(height: 1, new()
    {
        Kind = EffectKind.Glow, Rate = 16, Radius = 0.45f, Spread = 60, Speed = new(0.2f, 0.7f), Life = new(0.5f, 1), Size = new(0.05f, 0.1f),
        Grows = 0.5f, Gravity = -0.8f, Cover = 0.8f,
    });

    public static SceneObject HeelDust() => Cloud(height: 0.08f, new()
    {
        Kind = EffectKind.Glow, Rate = 16, Radius = 0.16f, Spread = 80, Speed = new(0.1f, 0.5f), Life = new(0.35f, 0.7f), Size = new(0.07f, 0.14f),
        Grows = 1.6f, Gravity = -0.25f, Cover = 0.9f, Color = Color.Hex("#E6D6B8").WithAlpha(0.7f),
    });

    static SceneObject Cloud(float height, ParticleStyle style)
    {
        var root = new SceneObject { LocalPosition = new(0, height, 0), LocalEulerAngles = new(-90, 0, 0) };
        root.Add<DisableOnDeath>();
        root.Add<Particles>().Style = style;
        return root;
    }
}

/// <summary>A model on one of the enemy's bones.</summary>
[AddOn]
public sealed class TraitWear : Component
{
    public string model = "";

    public BodyBone bone = BodyBone.Chest;

    /// <summary>How fast the model's parts turn, in degrees a second.</summary>
    public Vector3 turns;

    /// <summary>The model's parts fly off when the enemy dies.</summary>
    public bool comesLoose;

    readonly List<SceneObject> turning = [];

    protected override void Started()
    {
        var worn = GameModels.Build(model);
        var owner = GetInParents<Actor>();
        if (owner?.GetInChildren<Figure>() is { Body.Measures: var measures } figure)
        {
            worn.Parent = figure.Bone(bone);
            worn.LocalScale = bone == BodyBone.Head ? new(measures.Head) : new(measures.Wide, 1, measures.Wide);
        }
        // A machine that rolls in takes with it what it wears.
        else worn.Parent = owner?.Object.Find("Visual") ?? Object;
        if (comesLoose)
            foreach (var part in worn.Children) part.Add<BodyPart>();
        else turning.AddRange(worn.Children);
        worn.Wake();
    }

    protected override void Frame()
    {
        foreach (var part in turning) part.LocalRotation = Rotations.Euler(turns.X * Time.Now, turns.Y * Time.Now, turns.Z * Time.Now);
    }
}

/// <summary>Changes the look of the enemy's weapon.</summary>
[AddOn]
public sealed class TraitWeapon : Component
{
    const float AlongIt = 0.3f;

    public float size = 1;

    /// <summary>How fast the weapon spins while the enemy reloads, in degrees a second.</summary>
    public float spin;

    public Template? cloud;

    AttackModule? module;
    SceneObject? weaponBone;

    protected override void Started()
    {
        var owner = GetInParents<Enemy>();
        (module, weaponBone) = (owner?.attackModule, owner?.GetInChildren<Figure>()?.WeaponBone);
        if (weaponBone == null) return;
        weaponBone.LocalScale = new(size);
        if (cloud != null) cloud.Create(weaponBone).LocalPosition = new(0, 0, AlongIt);
    }

    protected override void LateFrame()
    {
        if (spin == 0 || weaponBone is not { Children: [var held, ..] }) return;
        var spins = module is { state: AttackModule.State.Cooldown };
        held.LocalRotation = spins ? Rotations.About(Vector3.UnitX, spin * Time.Now) : Quaternion.Identity;
    }
}

/// <summary>Two pale copies of the enemy, which follow it or shiver on both sides of it.</summary>
[AddOn]
public sealed class TraitGhosts : Component
{
    const float SeenThrough = 0.55f, ShiverSpeed = 31;
    const float LeastGap = 0.15f;
    const int MostFrames = 32;

    /// <summary>How far the copies stand behind the enemy, as the player sees it, so that they don't cover the enemy's face.</summary>
    const float Behind = 0.45f;

    public Color color = Color.White;

    /// <summary>The first copy follows the enemy after this many seconds, and the second copy after twice as many.</summary>
    public float lag;

    /// <summary>How far the copies shiver to the left and right of the enemy, in metres.</summary>
    public float shiver;

    public bool flickers;

    readonly List<Figure> ghosts = [];
    readonly Queue<(float Time, Vector3 Place, Quaternion Turn)> way = new();
    Enemy owner = null!;
    Figure figure = null!;

    protected override void Started()
    {
        owner = GetInParents<Enemy>()!;
        if (owner.GetInChildren<Figure>() is not { Body: not null } found) return;
        figure = found;
        for (var i = 0; i < 2; i++)
        {
            var ghost = new SceneObject("Ghost") { Parent = figure.Object.Parent }.Add<Figure>();
            ghost.Body = figure.Body;
            ghost.Poses = figure.Poses;
            ghost.Animator = figure.Animator;
            ghost.Look.SeenThrough = SeenThrough;
            ghost.Look.Outline = 0;
            ghost.Look.CastsShadow = false;
            ghost.Look.Flash = color.WithAlpha(0.6f);
            ghost.Object.Wake();
            ghosts.Add(ghost);
        }
    }

    protected override void LateFrame()
    {
        if (ghosts.Count == 0) return;
        way.Enqueue((Time.Now, figure.Object.Position, figure.Object.Rotation));
        while (way.Count > MostFrames || way.Count > 1 && way.Peek().Time < Time.Now - lag * ghosts.Count) way.Dequeue();
        for (var i = 0; i < ghosts.Count; i++) Place(ghosts[i].Object, i);
    }

    /// <summary>The death of the enemy may switch this component off.</summary>
    protected override void Disabled()
    {
        foreach (var ghost in ghosts)
            if (ghost.Exists()) ghost.Object.Active = false;
    }

    void Place(SceneObject ghost, int number)
    {
        var (_, place, turn) = lag == 0 ? way.Last() : way.First(step => step.Time >= Time.Now - lag * (number + 1));
        var isApart = shiver > 0 || Vector3.Distance(place, figure.Object.Position) > LeastGap;
        ghost.Active = owner.alive && isApart && (!flickers || MathF.Sin(Time.Now * (7 + number * 2)) * MathF.Sin(Time.Now * 3.1f) > 0.3f);
        var aside = (number == 0 ? 1 : -1) * shiver * (0.6f + 0.4f * MathF.Sin(Time.Now * ShiverSpeed + number));
        var eye = CameraController.Eye;
        (ghost.Position, ghost.Rotation) = (place + eye.Right * aside + eye.Forward * Behind, turn);
    }
}
