/*
 * Finds fighters by asking the physics for hit boxes and going up from each box to its Actor. The
 * two sphere queries share one collider list and empty it before they return, while the sweep
 * keeps its hits in a fixed buffer on the stack. Results go into a new list or the caller's own,
 * so a later query does not disturb them through the shared one. The living enemies and the
 * ultimate charge are worked out here too.
 */
namespace Game;

public static partial class GameUtils
{
    static readonly PerProcess<List<Collider>> overlapping = new();

    /// <summary>
    /// Evaluated lazily: an enemy is tested when the loop reaches it, so one that dies earlier in
    /// the same loop is left out.
    /// </summary>
    public static IEnumerable<Enemy> GetLivingEnemies() =>
        SceneReferences.LevelController?.currentStage?.enemies.Where(static enemy => enemy.Exists() && enemy.alive) ?? [];

    /// <summary>A fighter with several hit boxes in the sphere is listed several times.</summary>
    public static List<Actor> GetActorsInSphere(Vector3 centre, float radius, Predicate<Actor>? filter = null)
    {
        var colliders = overlapping.Value;
        colliders.Clear();
        Physics.Overlap(centre, radius, colliders, Layers.LAYER_HITBOX_MASK);
        var actors = new List<Actor>();
        // The filter runs while the shared list is being read, so it must not start a sphere query
        // itself.
        foreach (var collider in colliders)
            if (collider.GetInParents<Actor>() is { } actor && (filter?.Invoke(actor) ?? true)) actors.Add(actor);
        colliders.Clear();
        return actors;
    }

    /// <summary>Fills the list with the fighters in the sphere. Unlike <see cref="GetActorsInSphere"/>, it lists each fighter once.</summary>
    public static void FindActorsInSphere(Vector3 centre, float radius, List<Actor> found)
    {
        found.Clear();
        var colliders = overlapping.Value;
        Physics.Overlap(centre, radius, colliders, Layers.LAYER_HITBOX_MASK);
        foreach (var collider in colliders) AddOwner(collider, found);
        colliders.Clear();
    }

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

    /// <summary>Has room for 20 hits. If there are more, only the nearest 20 count.</summary>
    [System.Runtime.CompilerServices.InlineArray(20)]
    struct HitsOnAWay
    {
        /// <summary>
        /// An inline array must declare exactly one field, which the runtime repeats 20 times.
        /// </summary>
        CastHit first;
    }

    /// <summary>
    /// With a reference health of 200 and a multiplier of 2, 100 damage gives 100 / 200 / 2 = 0.25
    /// of the base charge. Damage beyond the enemy's remaining health is not cut off here.
    /// </summary>
    public static float GetUltimateChargeForDamage(float damage, Enemy enemy) =>
        damage / EnemyStats.GetReferenceHealth(enemy.level) / enemy.RatioHealthMultiplier * Corvane.gameConfig.ultimate_charge_base_enemy;
}
