/*
 * Turns a shot into a new enemy. Setup either spawns at once or, in the subclass, waits for
 * OnSpawn from the carrier's MobRollerAnimator. Spawn takes an enemy from the pool, adds it to the
 * current stage with the shooter's level and target, and then deactivates the shot. In the
 * subclass, deactivation also ends the wait, because Disabled unsubscribes and puts the ball away.
 */
namespace Game;

/// <summary>A shot that creates a new enemy beside the shooter.</summary>
[AddOn]
public class EnemySpawnerEntity : WeaponDamageEntity
{
    const float Gap = 0.1f;

    public EnemyType enemyType = EnemyType.RollerRobot;
    public EnemyCategory category;

    public bool spawnOnSetup = true;
    public SoundEffect? spawnSfx;

    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        base.Setup(owner, weapon, aimPosition, bulletIndex);
        Object.Rotation = owner.Object.Rotation;
        if (spawnOnSetup) Spawn();
    }

    public void Spawn()
    {
        var (shooter, stage) = ((Enemy)owner, SceneReferences.LevelController!.currentStage!);
        var enemy = ObjectPool.Get(EnemyTemplates.Get(enemyType));
        enemy.Object.SetParent(stage.Object, keepPlace: false);
        (enemy.Object.Position, enemy.Object.Rotation) = (shooter.Object.Position, Object.Rotation);
        enemy.Setup(shooter.level, category);
        stage.AddEnemy(enemy);
        enemy.attackTarget = shooter.attackTarget;
        if (enemy is SimpleAgent agent)
        {
            agent.ResetForReuse();
            agent.Teleport(FindPlaceBeside(shooter, agent.Get<Walker>()!), continuous: false);
        }
        spawnSfx?.Play(1);
        Object.Active = false;
    }

    /// <summary>Returns a place in front of the shooter if there is room, otherwise on the side with the most room.</summary>
    static Vector3 FindPlaceBeside(Enemy shooter, Walker newcomer)
    {
        var start = shooter.Object.Position;
        // The distance between the two centres: radii of 0.5 and 0.4 plus the gap give 1.0.
        var way = shooter.Get<Walker>()!.WorldRadius + newcomer.WorldRadius + Gap;
        var (best, farthest) = (start, 0f);
        for (var turn = 0; turn < 360; turn += 60)
        {
            var ahead = Vector3.Transform(shooter.Object.Forward, Rotations.Yaw(turn));
            var room = Physics.CastSphere(start + Vector3.UnitY, newcomer.WorldRadius, ahead, way, out var wall, Layers.EnvironmentMask,
                triggers: false)
                ? wall.Distance : way;
            // Only a strictly longer way replaces the best one, so straight ahead, tried first,
            // wins when it is fully free. If no direction has room, the shooter's own place is
            // returned.
            if (room > farthest) (best, farthest) = (start + ahead * room, room);
        }
        return best;
    }
}

/// <summary>Lets the enemy "Dog Walker" create a new enemy. The Dog Walker first builds a ball, which then becomes the new enemy.</summary>
[AddOn]
public sealed class MobRollerSpawnerEntity : EnemySpawnerEntity
{
    MobRollerAnimator? rollerAnimator;
    Enemy? ownerEnemy;

    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        // This must come before base.Setup, which would otherwise spawn at once.
        spawnOnSetup = false;
        base.Setup(owner, weapon, aimPosition, bulletIndex);
        ownerEnemy = owner as Enemy;
        rollerAnimator = MobRollerAnimator.Of(owner);
        if (rollerAnimator != null) rollerAnimator.OnSpawn += Spawn;
        else Spawn();
    }

    protected override void Frame()
    {
        // An owner that dies or cannot act while the ball is being built cancels the spawn.
        if (ownerEnemy is { alive: false } or { canAct: false }) Object.Active = false;
    }

    protected override void Disabled()
    {
        // There is no animator when the carrier has no Figure. Otherwise the handler must go, or a
        // later OnSpawn would still call Spawn on this shot.
        if (!rollerAnimator.Exists()) return;
        rollerAnimator.OnSpawn -= Spawn;
        rollerAnimator.PutAway();
    }
}
