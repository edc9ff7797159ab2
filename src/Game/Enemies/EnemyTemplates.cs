/*
 * Builds the object tree of an enemy from code and keeps one template for each enemy type. Get
 * looks in the cache first and otherwise stores a new template, which receives Build as its
 * recipe. Build adds the figure, then sizes the aiming point, the hitbox and the target mark by
 * that figure's measures.
 */
namespace Game;

/// <summary>What every kind of enemy is made of.</summary>
public static class EnemyTemplates
{
    const float ChestHeight = 1.05f;
    const float MarkSize = 0.75f;

    static readonly PerProcess<Dictionary<EnemyType, Template<Enemy>>> templates = new();

    public static Template<Enemy> Get(EnemyType type)
    {
        if (templates.Value.TryGetValue(type, out var known)) return known;
        return templates.Value[type] = new(type.ToString(), () => Build(type));
    }

    static SceneObject Build(EnemyType type)
    {
        var root = new SceneObject { Layer = Layers.Fighter };
        var enemy = root.Add<Enemy>();
        root.Add<ActorHitAnimator>();
        var visual = new SceneObject("Visual") { Parent = root };
        var figure = FighterFigure.Build(type);
        figure.Parent = visual;
        // The figure must exist by now and have a body, since everything below is scaled by its
        // measures.
        var size = figure.Get<Figure>()!.Body!.Measures;

        enemy.targetPoint = new("TargetPoint") { Parent = root, LocalPosition = new(0, ChestHeight * size.Size, 0) };
        enemy.hitbox = new("Hitbox") { Parent = root, Layer = Layers.Hitbox };
        var capsule = enemy.hitbox.Add<CapsuleCollider>();
        (capsule.Height, capsule.Radius, capsule.IsTrigger) = (1.7f * size.Size, 0.35f * size.Size * size.Wide, true);
        // Half the height puts the capsule's lower end at the root's origin: at size 1 it is 1.7
        // high with its centre at 0.85.
        capsule.Center = new(0, capsule.Height / 2, 0);
        enemy.targetIndicator = BuildIndicator(root, MarkSize * size.Size * size.Wide);
        return root;
    }

    static EnemyIndicator BuildIndicator(SceneObject root, float size)
    {
        // The mark starts hidden; Enemy.SetTargeted switches this object on and off.
        var mark = new SceneObject("Target") { Parent = root, Active = false };
        var indicator = mark.Add<EnemyIndicator>();
        indicator.animTransform = mark;
        var ring = new SceneObject("Ring") { Parent = mark }.Add<Effect>();
        (ring.Kind, ring.Size) = (EffectKind.Circle, size);
        indicator.entries.Add(new() { meshRenderer = ring, rotationSpeed = 60 });
        return indicator;
    }
}
