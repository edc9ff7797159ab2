/*
 * Judges one stage at a time. Begin clears what the last stage left and follows the enemies
 * already there, Follow takes on later ones, Look runs the checks at each step, and End judges the
 * outcome. Begin must come first, since End and faults with a place read stage. Each followed
 * enemy has a Walk, which both its event handlers and the checks update. Faults go through Expect,
 * which hands them to tell.
 */
namespace Robot;

/// <summary>Watches every step of a fight and reports each fault once.</summary>
sealed partial class Referee
{
    const float StuckAfter = 8, IdleAfter = 15;

    /// <summary>A new enemy may stand too near to a wall for this many seconds.</summary>
    const float SettleTime = 0.5f;

    const float LeastMove = 0.3f;
    const float WallSlack = 0.08f;
    const float AllowedCornerCut = 0.15f;

    /// <summary>
    /// Watch runs once in this many frames. WatchMotion multiplies by the same number to get the
    /// distance an enemy may cover between two looks, so the two must agree.
    /// </summary>
    const int FramesBetweenLooks = 6;

    readonly Session game;
    readonly Action<string> tell;
    readonly HashSet<string> told = [];
    readonly List<Collider> touched = [];
    readonly Dictionary<Actor, Walk> walks = [];
    /// <summary>
    /// Place is where the bullet was at the last step, or default if it wasn't flying. Bullet is
    /// null for pooled things that are no projectile, and storing that null saves looking them up
    /// again.
    /// </summary>
    readonly Dictionary<SceneObject, (Projectile? Bullet, Vector3 Place)> bullets = [];
    Stage? stage;
    float startedAt;

    public Referee(Session game, Action<string> tell)
    {
        (this.game, this.tell) = (game, tell);
    }

    sealed class Walk
    {
        /// <summary>
        /// Changes only when the enemy has gone more than LeastMove from it, so slow progress adds
        /// up over several looks.
        /// </summary>
        public Vector3 StoodAt;
        public readonly float AppearedAt = Time.Now;
        public float StuckSince = Time.Now, IdleSince = Time.Now;
        public int Deaths;
        public Vector3? LastPlace;
        public float TopSpeed;

        /// <summary>
        /// The time by which a thrower must be running. Null means that no run is due.
        /// </summary>
        public float? MustHideBy;
        public bool HasHidden;
    }

    public void Begin(Stage begun)
    {
        startedAt = Time.Now;
        stage = begun;
        // The tables must be emptied before Follow fills walks again. Because told is cleared too,
        // a fault from an earlier stage can be reported again in this one.
        walks.Clear();
        bullets.Clear();
        marks.Clear();
        told.Clear();
        foreach (var enemy in begun.enemies) Follow(enemy);
    }

    public void Follow(Enemy enemy)
    {
        // If the enemy was thrown, its mark is still in the table and is judged now, before the
        // enemy gets its new Walk.
        JudgeLanding(enemy);
        var walk = walks[enemy] = new() { StoodAt = enemy.Object.Position };
        // The handlers hold on to this walk. A second death is a fault unless OnReuse has set the
        // count back to 0 in between.
        enemy.OnDied += () => Expect(++walk.Deaths == 1, $"{enemy.type} dies again");
        if (enemy is SimpleAgent robot) robot.OnReuse += () => walk.Deaths = 0;
        // Without this, WatchMotion would take the teleport for a run.
        enemy.OnTeleported += _ => walk.LastPlace = null;
        if (enemy.attackModule is not { } weapon) return;
        weapon.OnFire += () => walk.IdleSince = Time.Now;
        weapon.OnFire += () => JudgeShot(enemy, weapon, walk);
    }

    public void Look()
    {
        // Errors of the game are taken even while no stage has started.
        foreach (var error in game.TakeErrors()) Expect(false, error);
        if (stage is not { state: StageState.STARTED }) return;
        // Bullets and throws are watched at every step, because a bullet's path is checked from
        // one step to the next.
        WatchBullets();
        WatchThrows();
        // A dash into a wall can begin and end between two looks at the enemies.
        foreach (var (actor, walk) in walks)
            if (actor.Exists() && IsCarried(actor)) walk.LastPlace = null;
        if (Time.FrameCount % FramesBetweenLooks != 0 || Time.Now < startedAt + SettleTime) return;
        // Enemies that join later get their own settling time, counted from AppearedAt. The cast
        // holds because only Follow adds keys, and it takes an Enemy.
        foreach (var (actor, walk) in walks)
            if (actor is { IsDestroyed: false, alive: true, IsEnabled: true } && Time.Now > walk.AppearedAt + SettleTime) Watch((Enemy)actor, walk);
        // The agent enters the stage through a wall. So the agent is not checked until the player has control.
        if (SceneReferences.Input is { allowPassInput: true }) WatchAgent(SceneReferences.Player!.Object.Position);
    }

    public void End(float seconds)
    {
        var left = string.Join(", ", stage!.enemies.Where(static enemy => enemy.alive).Select(static enemy => enemy.type));
        Expect(left == "", $"the stage ends although enemies are left: {left}");
        Expect(seconds > 1, $"the stage ends after only {seconds:0.00} s");
    }

    void Expect(bool holds, string fault, Vector3? where = null)
    {
        // The text alone decides whether a fault is new. The same text at another place is
        // dropped, but a text with a different number in it is reported again.
        if (holds || !told.Add(fault)) return;
        // The place is given relative to the stage: an X of 103 in a stage at 100 is told as 3.0.
        tell(where is { } place ? $"{fault} at {place.X - stage!.Object.Position.X:0.0} {place.Z - stage.Object.Position.Z:0.0}" : fault);
    }

    void Watch(Enemy enemy, Walk walk)
    {
        // The distance to the edge may fall short of the radius by less than WallSlack: with a
        // radius of 0.5, anything above 0.42 passes.
        var (place, radius) = (enemy.Object.Position, enemy.Get<Walker>()?.WorldRadius ?? 0);
        // Turrets stand where other enemies can't walk, and jumping enemies fly over obstacles.
        Expect(enemy is Turret || enemy.Get<Walker>() is { MovesObject: false } || stage!.navigation.EdgeDistance(place, out _) > radius - WallSlack,
            $"{enemy.type} is in a wall", place);
        if (Vector3.Distance(enemy.Object.Position, walk.StoodAt) > LeastMove)
        {
            walk.StoodAt = enemy.Object.Position;
            walk.StuckSince = Time.Now;
            walk.IdleSince = Time.Now;
        }
        var wantsToGo = enemy.Get<Walker>() is { HasPath: true, IsStopped: false, RemainingDistance: > 1 } && enemy.canAct;
        // Time counts towards being stuck only while the enemy has a path, more than 1 left to go
        // and the ability to act.
        if (!wantsToGo) walk.StuckSince = Time.Now;
        // Idle time counts only for a Soldier that is sure and can act. Moving and firing restart
        // it too.
        if (enemy is not Soldier { IsSure: true } || !enemy.canAct) walk.IdleSince = Time.Now;
        WatchMotion(enemy, walk);
        WatchThrower(enemy, walk);
        WatchCarried(enemy);
        Expect(Time.Now - walk.StuckSince < StuckAfter, $"{enemy.type} is stuck", enemy.Object.Position);
        Expect(Time.Now - walk.IdleSince < IdleAfter, $"{enemy.type} does nothing", enemy.Object.Position);
    }

    void WatchAgent(Vector3 place)
    {
        const float hip = 0.6f, radius = 0.33f;
        touched.Clear();
        // Uses a fixed height instead of the agent's own. The radius is 0.33 - 0.08 = 0.25, so the
        // check reaches down to 0.35 and doesn't touch a floor at 0.
        Physics.Overlap(place with { Y = hip }, radius - WallSlack, touched, Layers.EnvironmentMask, triggers: false);
        Expect(touched.Count == 0, "the agent is in a wall", place);
    }

    void WatchBullets()
    {
        foreach (var thing in ObjectPool.PoolParent.Children)
        {
            if (!bullets.TryGetValue(thing, out var known)) known.Bullet = thing.Get<Projectile>();
            var isFlying = thing.ActiveInTree && known.Bullet != null && thing.Get<Body>() is { DetectsCollisions: true };
            if (isFlying && known.Place != default) ExpectNoWallBetween(known.Place, thing.Position, known.Bullet!);
            bullets[thing] = (known.Bullet, isFlying ? thing.Position : default);
        }
    }

    void ExpectNoWallBetween(Vector3 from, Vector3 to, Projectile bullet)
    {
        // No bullet flies farther than this in one frame. If the distance is greater, the bullet has been reused for another shot.
        const float fastest = 2;
        var length = Vector3.Distance(from, to);
        if (length is 0 or > fastest || !Physics.IsBlocked(from, to, Layers.EnvironmentMask)) return;
        // Rays from both ends find where the path enters and leaves the wall. Entering at 0.4 and
        // leaving at 0.5 only cuts a corner by 0.1 and passes, while leaving at 0.6 is a fault. If
        // either ray hits nothing, nothing is reported.
        if (Physics.CastRay(from, to - from, length, out var entry, Layers.EnvironmentMask, triggers: false)
            && Physics.CastRay(to, from - to, length, out var exit, Layers.EnvironmentMask, triggers: false)
            && Vector3.Distance(entry.Point, exit.Point) > AllowedCornerCut)
            Expect(false, $"a bullet of {(bullet.GetOwner() as Enemy)?.type.ToString() ?? "the agent"} passes through a wall", entry.Point);
    }
}
