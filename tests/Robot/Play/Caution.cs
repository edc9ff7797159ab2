namespace Robot;

/// <summary>Foresees what will hit the agent, and finds a safer direction.</summary>
sealed class Caution(float reactionTime = 0)
{
    const float Ahead = 0.6f, Step = 0.05f;
    const float HitDistance = 0.62f;
    const float BladeReach = 2.2f;

    /// <summary>After this many seconds of dodging, the robot stands and shoots, even if it is still in danger.</summary>
    const float LongestRun = 2.5f;

    /// <summary>How many seconds the robot runs from enemies with blades. They follow it, so running longer is useless.</summary>
    const float LongestRunFromBlades = 0.6f;

    const float ShortestStand = 0.6f;
    const float StandForAim = 2.5f;
    const int Directions = 12;

    static readonly Vector2[] ways =
        [.. Enumerable.Range(0, Directions).Select(i => Vector2.UnitX.Rotate(360f * i / Directions))];

    readonly Queue<(float Time, List<(Vector2 Place, Vector2 Velocity)> Bullets, List<(Vector2 Place, float Reach)> Dangers)> seen = new();
    List<(Vector2 Place, Vector2 Velocity)> bullets = [];
    List<(Vector2 Place, float Reach)> dangers = [];
    float running, standsUntil;

    public Vector2 Correct(Battlefield field, Vector2 wanted)
    {
        Notice(field);
        var least = Danger(field, wanted);
        if (least == 0 || Time.Now < standsUntil) return wanted;
        var longest = bullets.Count > 0 || field.MarkedGround.Any() ? LongestRun : LongestRunFromBlades;
        if (wanted == default && (running += Time.Delta) > longest)
            (running, standsUntil) = (0, Time.Now + field.Me.attackModule!.weaponData!.aimTime * StandForAim + ShortestStand);
        var best = wanted;
        foreach (var way in ways.Append(default))
            if (Danger(field, way) is var danger && danger < least - 0.01f && IsFree(field, way)) (best, least) = (way, danger);
        return best;
    }

    void Notice(Battlefield field)
    {
        var blades = field.Enemies.Where(static enemy => enemy.attackTarget.Exists() && enemy.weapon?.weaponType == WeaponType.Melee)
            .Select(static enemy => (Battlefield.Flat(enemy.Object.Position), BladeReach));
        seen.Enqueue((Time.Now, [.. field.Bullets], [.. field.MarkedGround, .. blades]));
        while (seen.TryPeek(out var next) && next.Time <= Time.Now - reactionTime)
            (bullets, dangers) = (seen.Dequeue()
                .Bullets.ConvertAll(bullet => (bullet.Place + bullet.Velocity * (Time.Now - next.Time), bullet.Velocity)), next.Dangers);
    }

    public static Vector2 Away(Battlefield field)
    {
        const float stride = 1.5f;
        var place = Battlefield.Flat(field.Me.Object.Position);
        var enemies = field.Enemies.ConvertAll(enemy => Battlefield.Flat(enemy.Object.Position));
        return ways.Where(way => IsFree(field, way))
            .MaxBy(way => enemies.Min(enemy => Vector2.Distance(place + way * stride, enemy)));
    }

    /// <summary>Returns how dangerous it is to go this way. 0 is safe. A bullet that hits soon counts more than one that hits later.</summary>
    float Danger(Battlefield field, Vector2 way)
    {
        var (danger, place) = (0f, Battlefield.Flat(field.Me.Object.Position));
        var speed = field.Me.movementController.CurrentMaxMoveSpeed;
        for (var time = Step; time <= Ahead; time += Step)
        {
            // The robot needs a moment to start running.
            place += way * (speed * Step * Math.Min(1, time / 0.1f));
            foreach (var (from, velocity) in bullets)
                if (Vector2.Distance(from + velocity * time, place) < HitDistance) danger += 1 / (time + 0.1f);
            foreach (var (middle, reach) in dangers)
                if (reach - Vector2.Distance(middle, place) is > 0 and var depth) danger += depth * 0.2f;
        }
        return danger;
    }

    static bool IsFree(Battlefield field, Vector2 way) =>
        way == default || Navigation.Nearest(field.Me.Object.Position + new Vector3(way.X, 0, way.Y), 0.2f, out _, 0.35f);
}
