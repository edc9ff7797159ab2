namespace Game;

/// <summary>
/// Lets an enemy see and hear the player. A player in view is reported to the enemy again and again, until it has a target.
/// At each report the enemy itself checks whether a wall is in the way.
/// </summary>
public sealed class EnemyDetection : Component
{
    const float RecheckInterval = 0.2f;

    const float SeesBehindWithin = 2;

    /// <summary>An enemy hears a player within this many metres after this many seconds, even through walls.</summary>
    const float HearsWithin = 4.5f, HearsAfter = 1.5f;

    /// <summary>How far the enemy sees, in metres, and how far to either side, in degrees.</summary>
    public float reach = 12, halfAngle = 65;

    Enemy enemy = null!;
    Player? player;
    float timer, nearFor;

    protected override void Created() => enemy = GetInParents<Enemy>() ?? throw new InvalidOperationException("Enemy not found for enemy detection.");

    protected override void Frame()
    {
        if (!enemy.alive) return;
        Listen();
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

    void Listen()
    {
        var isNear = SceneReferences.Player is { alive: true } near && near.IsTargetingActive() && enemy.attackTarget == null
            && Vector3.DistanceSquared(near.Object.Position, enemy.Object.Position) < HearsWithin * HearsWithin;
        nearFor = isNear ? nearFor + Time.Delta : 0;
        if (nearFor < HearsAfter) return;
        nearFor = 0;
        enemy.OnReceiveAnnouncement(SceneReferences.Player!.Object.Position, HearsWithin);
    }

    bool IsInView(Player candidate)
    {
        var way = candidate.Object.Position - enemy.Object.Position;
        var distance = way.Length();
        return distance < SeesBehindWithin || distance < reach && way.AngleTo(enemy.Object.Forward) < halfAngle;
    }
}
