namespace Game;

/// <summary>Tells the enemy when the player comes into view, and repeats this until the enemy has a target.</summary>
public sealed class EnemyDetection : Component
{
    const float RecheckInterval = 0.2f;

    /// <summary>A player within this many metres is noticed from behind too.</summary>
    const float AlwaysWithin = 2;

    /// <summary>A player who stays this near, in metres, is heard through cover after some seconds.</summary>
    const float HearsWithin = 4.5f, HearsAfter = 1.5f;

    /// <summary>How far the enemy sees ahead, in metres, and how far to either side, in degrees.</summary>
    public float reach = 12, halfAngle = 65;

    Enemy enemy = null!;
    Player? player;
    float timer, nearFor;

    protected override void Created() => enemy = GetInParents<Enemy>() ?? throw new InvalidOperationException("Enemy not found for enemy detection.");

    protected override void Frame()
    {
        if (!enemy.alive) return;
        Listen();
        var seen = SceneReferences.Player is { } candidate && IsBefore(candidate) ? candidate : null;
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

    bool IsBefore(Player candidate)
    {
        var way = candidate.Object.Position - enemy.Object.Position;
        var distance = way.Length();
        return distance < AlwaysWithin || distance < reach && way.AngleTo(enemy.Object.Forward) < halfAngle;
    }
}
