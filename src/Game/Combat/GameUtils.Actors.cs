namespace Game;

public static partial class GameUtils
{
    static readonly PerProcess<List<Collider>> overlapping = new();

    /// <summary>Who is left of the stage's enemies; nobody without a stage.</summary>
    public static IEnumerable<Enemy> GetLivingEnemies() =>
        SceneReferences.LevelController?.currentStage?.enemies.Where(static enemy => enemy.Exists() && enemy.alive) ?? [];

    /// <summary>Everybody whose hit boxes reach into the sphere, once a hit box.</summary>
    public static List<Actor> GetActorsInSphere(Vector3 centre, float radius, Predicate<Actor>? filter = null)
    {
        var colliders = overlapping.Value;
        colliders.Clear();
        Physics.Overlap(centre, radius, colliders, Layers.LAYER_HITBOX_MASK);
        var actors = new List<Actor>();
        foreach (var collider in colliders)
            if (collider.GetInParents<Actor>() is { } actor && (filter?.Invoke(actor) ?? true)) actors.Add(actor);
        return actors;
    }

    /// <summary>How much of the ultimate a hit charges: so much for each whole pistol man of the enemy's level.</summary>
    public static float GetUltimateChargeForDamage(float damage, Enemy enemy) =>
        damage / EnemyStats.GetReferenceHealth(enemy.level) / enemy.RatioHealthMultiplier * Corvane.gameConfig.ultimate_charge_base_enemy;
}
