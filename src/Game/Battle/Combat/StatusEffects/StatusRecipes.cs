/*
 * Builds the objects that a fighter wears during an effect, and holds the components that drive
 * them. Drift gives a body colour and a cloud of particles, and Ice adds a model and the trembling
 * to it. The components search their parents for the actor, so the object must hang below a
 * fighter before they can do anything.
 */
namespace Game;

/// <summary>What is seen on a fighter during a status effect. The records in content/templates/status set most colours.</summary>
[Recipes]
public static class StatusRecipes
{
    /// <summary>
    /// The three stars stand 120 degrees apart on a circle, each turned outwards. They are children
    /// of the wheel, so turning the wheel alone moves them all.
    /// </summary>
    public static SceneObject Stars()
    {
        const float height = 0.68f, radius = 0.36f, size = 0.27f;
        var root = new SceneObject();
        var wheel = new SceneObject("Wheel") { Parent = root, LocalPosition = new(0, height, 0) };
        wheel.Add<ConstantRotation>().rotation = new(0, 260, 0);
        var paint = new Dictionary<string, Color?> { ["paint"] = Color.Hex("#FFE158").WithAlpha(0.5f) };
        var star = GameModels.All.Build("star", 1, paint);
        for (var i = 0; i < 3; i++)
        {
            var turn = Rotations.Yaw(i * 120);
            var shown = GameModels.Build(star);
            shown.Parent = wheel;
            shown.LocalPosition = Vector3.Transform(new(0, 0, radius), turn);
            shown.LocalRotation = turn;
            shown.LocalScale = new(size);
        }
        return root;
    }

    public static SceneObject Ice()
    {
        var root = Drift();
        GameModels.Build("Ice").Parent = root;
        root.Add<Thawing>();
        return root;
    }

    public static SceneObject Drift()
    {
        var root = new SceneObject();
        root.Add<BodyPaint>();
        var cloud = new SceneObject("Cloud") { Parent = root, LocalPosition = new(0, 0.9f, 0) }.Add<Particles>();
        cloud.Style = new()
        {
            Kind = EffectKind.Glow, Rate = 14, Radius = 0.45f, Speed = new(0.1f, 0.5f), Life = new(0.5f, 0.9f),
            Size = new(0.08f, 0.14f), Cover = 0.9f,
            Gravity = -0.8f,
        };
        return root;
    }
}

/// <summary>Makes a frozen fighter tremble when the ice will soon break.</summary>
public sealed class Thawing : Component
{
    const float Interval = 0.07f, Strength = 0.35f;

    Actor? actor;
    Figure? figure;
    float next;

    /// <summary>
    /// The searches repeat until they find something, and the results are then kept. After that, a
    /// push comes at most every 0.07 s.
    /// </summary>
    protected override void Frame()
    {
        actor ??= GetInParents<Actor>();
        figure ??= actor?.GetInChildren<Figure>();
        if (actor == null || !figure.Exists() || Time.Now < next) return;
        next = Time.Now + Interval;
        var frost = actor.mods.GetData(ModificationType.FROZEN);
        // A freeze of 4 s trembles once 2 s have passed. Odd and even frames push to opposite
        // sides.
        if (frost.HasRunFor(frost.duration / 2)) figure.Push(figure.Object.Right * (Time.FrameCount % 2 == 0 ? 1 : -1), Strength);
    }
}

/// <summary>
/// Tints the actor's figure while enabled. The tint is one shared setting of the figure, so the
/// effect enabled last wins, and disabling it must look for another BodyPaint before falling back
/// to white.
/// </summary>
public sealed class BodyPaint : Component
{
    public Color tint = Color.White;

    Actor? actor;

    protected override void Enabled()
    {
        actor = GetInParents<Actor>();
        Paint(tint);
    }

    /// <summary>Brings back the colour of another effect that still runs, if there is one.</summary>
    protected override void Disabled() => Paint(actor?.GetInChildren<BodyPaint>()?.tint ?? Color.White);

    void Paint(Color color)
    {
        if (actor?.GetInChildren<Figure>() is { } figure) figure.Look.Tint = color;
    }
}
