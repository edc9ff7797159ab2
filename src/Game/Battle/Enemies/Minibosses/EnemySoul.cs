/*
 * Carries one called enemy from the miniboss to its spot. Setup starts the flight, and Arrive
 * creates the enemy and adds it to the stage, unless the finish is already open. If the miniboss
 * dies first, Vanish ends the flight and no enemy comes. Hoops are pooled, so Setup must undo what
 * an earlier use left behind.
 */
namespace Game;

/// <summary>A hoop that flies from a miniboss to a free spot. There a hole opens in the ground, and a new enemy climbs out.</summary>
public sealed class EnemySoul : Component
{
    const float Speed = 20, LeastFlight = 1;
    const float FlightHeight = 5, Spin = 720;
    const float VanishTime = 0.5f;

    EnemyType enemyType;
    EnemySpot spot = null!;
    Enemy? caller;

    static Stage? Stage => SceneReferences.LevelController?.currentStage;

    public EnemySpot GetEnemySpot() => spot;

    public void Setup(EnemyType type, EnemySpot toSpot, Vector3 start)
    {
        (enemyType, spot) = (type, toSpot);
        Tween.Kill(Object);
        (Object.Position, Object.LocalScale) = (start, Vector3.One);
        // Cleared after the move to the start; otherwise the trail would draw a streak from the
        // hoop's last place.
        foreach (var trail in Object.AllInChildren<Trail>()) trail.Clear();
        // A distance of 40 takes 40 / 20 + 1 = 3 seconds, and even the shortest flight takes 1.
        var seconds = Vector3.Distance(start, spot.Object.Position) / Speed + LeastFlight;
        Object.JumpTo(spot.Object.Position, FlightHeight, seconds).With(Ease.Linear).Then(Arrive);
        SceneReferences.Sounds.soulFly?.PlayAt(Object.Position, 1);
        Follow(Stage?.GetMiniboss()?.Get<Enemy>());
    }

    protected override void Frame() => Object.Rotation = Rotations.About(Vector3.UnitX, Time.Now * Spin);

    protected override void Disabled() => Follow(null);

    /// <summary>
    /// Leaves the old caller before it joins the new one, so a reused hoop listens to one miniboss
    /// at most. Null only leaves.
    /// </summary>
    void Follow(Enemy? miniboss)
    {
        if (caller.Exists()) caller.OnDied -= Vanish;
        caller = miniboss;
        if (caller.Exists()) caller.OnDied += Vanish;
    }

    void Arrive()
    {
        if (Stage is { } stage && !stage.IsFinishOpen())
        {
            SceneReferences.Sounds.soulReachSpawnPoint?.PlayAt(Object.Position, 1);
            spot.Create(enemyType);
            var enemy = spot.GetSpawnedEnemy()!;
            enemy.Get<EnemyArrival>()?.SkipFlight();
            stage.AddEnemy(enemy);
            enemy.SetAttackTarget(SceneReferences.Player);
            if (EffectsReferences.Loaded.minibossEnemyTeleport is { } flash) ObjectPool.Show(flash, enemy.Object.Position);
        }
        Object.Active = false;
    }

    void Vanish()
    {
        Follow(null);
        // Stops the flight, which would otherwise still lead to Arrive.
        Tween.Kill(Object);
        Object.ScaleTo(0, VanishTime).Then(() => Object.Active = false);
    }
}
