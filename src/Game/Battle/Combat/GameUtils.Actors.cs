namespace Game;

public static partial class GameUtils
{
    static readonly PerProcess<List<Collider>> overlapping = new();

    /// <summary>The stage's living enemies; none without a stage.</summary>
    public static IEnumerable<Enemy> GetLivingEnemies() =>
        SceneReferences.LevelController?.currentStage?.enemies.Where(static enemy => enemy.Exists() && enemy.alive) ?? [];

    /// <summary>All fighters whose hit boxes reach into the sphere. A fighter is listed once for each of these hit boxes.</summary>
    public static List<Actor> GetActorsInSphere(Vector3 centre, float radius, Predicate<Actor>? filter = null)
    {
        var colliders = overlapping.Value;
        colliders.Clear();
        Physics.Overlap(centre, radius, colliders, Layers.LAYER_HITBOX_MASK);
        var actors = new List<Actor>();
        foreach (var collider in colliders)
            if (collider.GetInParents<Actor>() is { } actor && (filter?.Invoke(actor) ?? true)) actors.Add(actor);
        colliders.Clear();
        return actors;
    }

    /// <summary>Fills a list with all fighters whose hit boxes reach into the sphere, each of them once.</summary>
    public static void FindActorsInSphere(Vector3 centre, float radius, List<Actor> found)
    {
        found.Clear();
        var colliders = overlapping.Value;
        Physics.Overlap(centre, radius, colliders, Layers.LAYER_HITBOX_MASK);
        foreach (var collider in colliders) AddOwner(collider, found);
        colliders.Clear();
    }

    /// <summary>Fills a list with all fighters that a sphere touches on its way, each of them once.</summary>
    public static void FindActorsAlong(Vector3 from, Vector3 to, float radius, List<Actor> found)
    {
        found.Clear();
        var buffer = new HitsOnAWay();
        Span<CastHit> hits = buffer;
        var count = Physics.CastSphere(from, radius, to - from, Vector3.Distance(from, to), hits, Layers.LAYER_HITBOX_MASK);
        foreach (ref readonly var hit in hits[..count]) AddOwner(hit.Collider, found);
    }

    static void AddOwner(Collider hitbox, List<Actor> found)
    {
        if (hitbox.GetInParents<Actor>() is { } actor && !found.Contains(actor)) found.Add(actor);
    }

    /// <summary>Only this many of the nearest hits on the way are found.</summary>
    [System.Runtime.CompilerServices.InlineArray(20)]
    struct HitsOnAWay
    {
        CastHit first;
    }

    /// <summary>The charge that an ultimate gains from damage to an enemy, relative to the health of a pistol soldier of the same level.</summary>
    public static float GetUltimateChargeForDamage(float damage, Enemy enemy) =>
        damage / EnemyStats.GetReferenceHealth(enemy.level) / enemy.RatioHealthMultiplier * Corvane.gameConfig.ultimate_charge_base_enemy;
}
