/*
 * Judges an enemy's behaviour against what it showed earlier. WatchMotion, WatchThrower and
 * WatchCarried get one enemy at each look from Watch, WatchThrows goes through the object pool at
 * each step of a started stage, and JudgeShot runs when a weapon fires. Announced landing places
 * wait in marks until the thrown thing comes down: WatchThrows settles those of grenades, and
 * JudgeLanding settles those of thrown enemies when Follow takes them on.
 */
namespace Robot;

// Checks that enemies do what they announce, move no faster than they can run, and stay on the floor.
sealed partial class Referee
{
    const float RunsWithin = 2;
    const float RunningSpeed = 1;
    const float NearShareOfRange = 0.5f;
    const float LeastShareOfCover = 0.25f;
    const float AllowedMiss = 1.2f;
    const float AllowedDepth = 0.3f;
    const float RisingSpeed = 2;
    const float AllowedShove = 0.8f;

    /// <summary>
    /// Grenades and carried enemies share this table, with the thing itself as the key. An entry
    /// holds the latest announced landing place and goes when the landing is judged or when Begin
    /// clears the table.
    /// </summary>
    readonly Dictionary<SceneObject, Vector3> marks = [];

    /// <summary>If the enemy's weapon has a warning line, checks that the line announces the first shot of each clip.</summary>
    void JudgeShot(Enemy enemy, AttackModule weapon, Walk walk)
    {
        // This counts on the shot being already taken off the ammo: with a clip of 6, an ammo of 5
        // marks the first shot.
        var isFirst = weapon.weaponInfo!.ammo == weapon.weaponInfo.weapon!.GetClipSize() - 1;
        if (isFirst && enemy.GetInChildren<TargetingLaser>() is { } line)
            Expect(line.IsWarning, $"{enemy.type} shoots without a warning", enemy.Object.Position);
        // The deadline of the first throw is kept, so further throws can't put it off. A thrower
        // with too little cover around it gets no deadline.
        if (!walk.HasHidden && enemy is SoldierGrenadier { kitingEnabled: true } thrower && IsNear(thrower) && HasCover(thrower))
            walk.MustHideBy ??= Time.Now + RunsWithin;
    }

    /// <summary>Checks that a grenadier near the player runs for cover after a throw.</summary>
    void WatchThrower(Enemy enemy, Walk walk)
    {
        if (enemy is not SoldierGrenadier { state: SoldierState.SHOOTING, canAct: true } thrower || !IsNear(thrower))
        {
            // The deadline lapses as soon as the thrower is no longer near, shooting and able to
            // act. A later shot can then set a new one.
            walk.MustHideBy = null;
            return;
        }
        // One run is enough for the life of this Walk: HasHidden is not set back, and JudgeShot
        // then sets no further deadline.
        if (thrower.GetVelocity().Length() > RunningSpeed) (walk.HasHidden, walk.MustHideBy) = (true, null);
        // Without a deadline the comparison with null is false, so nothing is reported.
        Expect(!(Time.Now > walk.MustHideBy), $"{enemy.type} does not run for cover after its throw", enemy.Object.Position);
    }

    static bool IsNear(Soldier thrower) =>
        Vector3.Distance(thrower.Object.Position, SceneReferences.Player!.Object.Position) < thrower.GetAttackRange() * NearShareOfRange;

    static bool HasCover(Soldier thrower)
    {
        const int looks = 8;
        var hidden = 0;
        // Tries 16 places: eight directions, 45° apart, at distance 3, then the same eight at
        // distance 6. Look 9 gives 405°, which is 45° again. At least a quarter, so 4 of the 16,
        // must be both hidden and reachable.
        for (var look = 0; look < 2 * looks; look++)
        {
            var place = thrower.targetPoint.Position + Vector3.Transform(Vector3.UnitZ * (look < looks ? 3 : 6), Rotations.Yaw(360f * look / looks));
            if (!thrower.CanSeeTargetFrom(SceneReferences.Player!, thrower.GetAttackRange(), place) && thrower.IsDestinationReachable(place))
                hidden++;
        }
        return hidden >= 2 * looks * LeastShareOfCover;
    }

    void WatchMotion(Enemy enemy, Walk walk)
    {
        var place = enemy.Object.Position;
        Expect(place.Y > -AllowedDepth, $"{enemy.type} falls through the floor", place);
        // The top speed falls by at most a tenth per look, so an enemy that has just braked isn't
        // blamed for the way it covered before. After a stop from 5, it is 4.5, then 4.05.
        if (enemy.Get<Walker>() is { } walker) walk.TopSpeed = MathF.Max(walker.Speed, walk.TopSpeed * 0.9f);
        // LastPlace is null after a teleport or while the enemy is carried. Such a look only sets
        // a new starting place.
        if (walk.LastPlace is { } last)
        {
            var far = Vector3.Distance(last, place) - walk.TopSpeed * FramesBetweenLooks * GameProcess.UsualFrame;
            Expect(far < AllowedShove, $"{enemy.type} moves {far:0.0} m farther than it can run", place);
        }
        walk.LastPlace = place;
    }

    /// <summary>Whether an attack or a push carries the enemy, which may then be faster than it can run.</summary>
    static bool IsCarried(Actor enemy) => enemy.Get<Walker>() is not { MovesObject: true } || enemy is AgentEnemy { IsPushed: true } ||
        enemy.Object.Components.OfType<SpecialActiveBase>().Any(static special => special.Phase == SpecialPhase.Active);

    void WatchCarried(Enemy enemy)
    {
        if (enemy.Get<SpecialThrow>() is not { Phase: not SpecialPhase.None } special) return;
        var carried = enemy.GetInChildren<ThrowableEnemy>();
        // If nothing is carried, the whole chain gives null and the check passes.
        Expect(carried?.Get<Enemy>()!.hitbox is not { ActiveInTree: true }, $"{enemy.type} carries an enemy that shots can hit");
        if (special.Phase == SpecialPhase.Preparing) Expect(carried != null, $"{enemy.type} marks the ground and has nothing to throw", special.Mark);
        // The else belongs to this line alone, so the mark is also stored during Preparing. Each
        // look overwrites it, and the last one with the enemy still in hand counts.
        if (special.Phase == SpecialPhase.Recovering) Expect(carried == null, $"{enemy.type} marks the ground and throws nothing", special.Mark);
        else if (carried != null) marks[carried.Object] = special.Mark;
    }

    void JudgeLanding(Enemy enemy)
    {
        if (!marks.Remove(enemy.Object, out var marked)) return;
        var place = enemy.Object.Position;
        // A landing close to the agent passes too, however far it is from the mark.
        var missed = Vector3.Distance(marked, place);
        Expect(missed < AllowedMiss || Vector3.Distance(SceneReferences.Player!.Object.Position, place) < AllowedMiss,
            $"{enemy.type} lands {missed:0.0} m beside its mark", marked);
    }

    void WatchThrows()
    {
        foreach (var thing in ObjectPool.PoolParent.Children)
        {
            if (thing.Get<Grenade>() is not { } grenade) continue;
            var body = thing.Get<Body>()!;
            var isFlying = thing.ActiveInTree && !body.IsKinematic && grenade.GetOwner() is Enemy;
            // At each bounce, a BounceGrenade rises again and marks a new landing place.
            if (isFlying && grenade.Mark is { } mark && (body.Velocity.Y > RisingSpeed || !marks.ContainsKey(thing))) marks[thing] = mark;
            Expect(!isFlying || thing.Position.Y > -AllowedDepth,
                $"a throw of {(grenade.GetOwner() as Enemy)?.type} leaves the stage", thing.Position);
            // Remove runs only once the grenade is no longer flying, so a stored mark is judged a
            // single time.
            if (isFlying || !marks.Remove(thing, out var marked)) continue;
            var missed = Vector2.Distance(Battlefield.Flat(marked), Battlefield.Flat(thing.Position));
            Expect(missed < AllowedMiss, $"a throw of {(grenade.GetOwner() as Enemy)?.type} misses its mark by {missed:0.0} m", thing.Position);
        }
    }
}
