namespace Game;

/// <summary>
/// Lets an enemy see the player. This component checks only the distance and direction of the player. The enemy itself then checks whether a
/// wall is in the way.
/// </summary>
public sealed class EnemyDetection : Component
{
    const float RecheckInterval = 0.2f;

    const float SeesBehindWithin = 2;

    /// <summary>How far the enemy sees, in metres.</summary>
    public float reach = 12;

    /// <summary>The enemy sees this many degrees to the left and to the right.</summary>
    public float halfAngle = 65;

    Enemy enemy = null!;
    Player? player;
    float timer;

    protected override void Created() => enemy = GetInParents<Enemy>() ?? throw new InvalidOperationException("Enemy not found for enemy detection.");

    protected override void Frame()
    {
        if (!enemy.alive) return;
        var seen = SceneReferences.Player is { } candidate && IsInView(candidate) ? candidate : null;
        if (player != null && seen == null)
        {
            var left = player;
            player = null;
            if (enemy.attackTarget == null || enemy.attackTarget == left) enemy.OnPlayerExitVision(left);
        }
        else if (seen != null && enemy.attackTarget == null)
        {
            timer += Time.Delta;
            if (player != null && timer < RecheckInterval) return;
            timer = 0;
            player = seen;
            enemy.OnPlayerEnterVision(seen);
        }
        else player = seen;
    }

    bool IsInView(Player candidate)
    {
        var way = candidate.Object.Position - enemy.Object.Position;
        var distance = way.Length();
        return distance < SeesBehindWithin || distance < reach && way.AngleTo(enemy.Object.Forward) < halfAngle;
    }
}
