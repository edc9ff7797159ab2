/*
 * Stages short fights and checks how fighters and the camera move against fixed goals. Run calls
 * the measurements one after another; each sets up its own fights, drives them and hands its
 * numbers to Report, which prints a line and counts it in held or missed. Numbers come either from
 * comparing positions before and after a span of time, or from a handler on Played that looks at
 * each frame. At the end Run turns the counts into a result code.
 */
namespace Motion;

/// <summary>Measures how fighters move, and compares each number with its goal.</summary>
static class Measures
{
    /// <summary>
    /// Degrees. A fighter counts as bent beyond this angle, and MeasureTurn takes four times as
    /// much, 20 degrees, as facing the agent.
    /// </summary>
    const float Margin = 5;

    static int held, missed;

    /// <summary>
    /// Returns 0 if no number missed its goal and 1 otherwise. The counts are static and are not
    /// reset, so a second call would add to the first.
    /// </summary>
    public static int Run()
    {
        MeasurePushes();
        MeasureShove(EnemyType.Bat, 0.25f, 0.7f);
        MeasureShove(EnemyType.Sumo, 0.4f, 1.1f);
        MeasureShove(EnemyType.Pistol, 0, 0.3f);
        MeasureFlinch();
        MeasureRun();
        MeasureReversal();
        MeasureFeet();
        foreach (var weapon in (WeaponId[])[WeaponId.Berretta, WeaponId.M416, WeaponId.Shredder, WeaponId.LMG]) MeasureFirstShot(weapon);
        foreach (var kind in (EnemyType[])[EnemyType.Bat, EnemyType.Katana, EnemyType.Scimitar, EnemyType.Knife, EnemyType.Lumberjack,
            EnemyType.Boxer])
            MeasureBlows(kind);
        MeasureTurn(EnemyType.Pistol, 0.15f, 0.4f);
        MeasureTurn(EnemyType.HelmetLMG, 0.45f, 0.9f);
        MeasureFall("pistol", 12, 1, 2);
        MeasureFall("shotgun", 31, 2, 3.5f);
        Console.WriteLine($"{held} passed, {missed} failed");
        return missed == 0 ? 0 : 1;
    }

    /// <summary>
    /// Both limits belong to the goal, so a value equal to either is met. Infinity and NaN are
    /// missed. A lower limit of 0 is still checked, but the printed goal then names only the upper
    /// one.
    /// </summary>
    static void Report(string what, float value, float least, float most, string unit)
    {
        var holds = value >= least && value <= most;
        if (holds) held++;
        else missed++;
        var goal = least > 0 ? $"{least:0.##} to {most:0.##}" : $"{most:0.##} at most";
        Console.WriteLine($"{what,-46} {value,7:0.00} {unit,-4} {goal,-14} {(holds ? "met" : "missed")}");
    }

    /// <summary>
    /// Each enemy is destroyed before the next one is brought to the same place, so they cannot
    /// stand in each other's way.
    /// </summary>
    static void MeasurePushes()
    {
        using var fight = new Fight(Ground.Lane);
        foreach (var (kind, push, least, most) in ((EnemyType, float, float, float)[])
            [(EnemyType.Pistol, 1, 0.1f, 0.2f), (EnemyType.Pistol, 3, 0.4f, 0.6f), (EnemyType.Pistol, 6, 0.8f, 1),
                (EnemyType.HelmetLMG, 6, 0.1f, 0.25f)])
        {
            var pushed = fight.Bring(kind, new(0, 0, 3), isAwake: true);
            var start = pushed.Object.Position;
            pushed.Hit(new() { damage = 1, direction = Vector3.UnitZ, pushForce = Vector3.UnitZ * push });
            fight.Run(0.5f);
            Report($"a push of {push} moves {kind}", Vector3.Distance(start, pushed.Object.Position), least, most, "m");
            pushed.Object.DestroyNow();
        }
    }

    /// <summary>
    /// Waits for a blow that the enemy strikes by itself. The start is read after the frame of the
    /// hit, so what is measured is the movement in the 0.6 seconds that follow.
    /// </summary>
    static void MeasureShove(EnemyType kind, float least, float most)
    {
        using var fight = new Fight(Ground.Lane);
        var striker = fight.Bring(kind, new(0, 0, 1.5f), isAwake: true);
        var isHit = false;
        fight.Agent.OnHit += _ => isHit = true;
        striker.SetAttackTarget(fight.Agent);
        fight.Until(() => isHit);
        var start = fight.Agent.Object.Position;
        fight.Run(0.6f);
        Report($"{kind}: one hit moves the agent", Vector3.Distance(start, fight.Agent.Object.Position), least, most, "m");
    }

    static void MeasureFlinch()
    {
        using var fight = new Fight(Ground.Lane);
        // Not awake, so that the enemy's own actions do not mix with the flinch.
        var struck = fight.Bring(EnemyType.Pistol, new(0, 0, 3));
        var chest = struck.GetInChildren<Figure>()!.Bone(BodyBone.Chest);
        foreach (var kind in (DamageKind[])[DamageKind.Projectile, DamageKind.Melee])
        {
            // Lets the previous flinch fade before the upright direction is read again. Without
            // this the second kind of damage would be measured from a chest that is still bent.
            fight.Run(1);
            var (upright, most, bentFor) = (chest.Up, 0f, 0f);
            void Watch()
            {
                var bent = chest.Up.AngleTo(upright);
                most = MathF.Max(most, bent);
                // Adds up frames, so the time need not be unbroken: two spells of 0.1 seconds give
                // 0.2.
                if (bent > Margin) bentFor += GameProcess.UsualFrame;
            }
            struck.Hit(new() { damage = 1, damageKind = kind, direction = Vector3.UnitZ, pushForce = Vector3.UnitZ });
            fight.Played += Watch;
            fight.Run(0.8f);
            fight.Played -= Watch;
            Report($"{kind}: the fighter bends by", most, 10, 17, "°");
            Report($"{kind}: the fighter stays bent for", bentFor, 0.1f, 0.3f, "s");
        }
    }

    static void MeasureRun()
    {
        foreach (var hasFoe in (bool[])[false, true])
        {
            using var fight = new Fight(Ground.Lane);
            var name = hasFoe ? "in a fight" : "alone";
            if (hasFoe) fight.Bring(EnemyType.Pistol, new(0, 0, 9));
            var view = SceneReferences.CameraController!;
            fight.Hold(Key.W);
            var full = fight.Agent.movementController.CurrentMaxMoveSpeed;
            // Until gives the time that passed. If the speed is not reached, it returns about five
            // seconds, which misses the goal.
            Report($"{name}: full speed after", fight.Until(() => fight.Agent.GetVelocity().Length() > 0.9f * full), 0, 0.185f, "s");
            fight.Run(0.75f);
            if (!hasFoe) Report($"{name}: the camera runs ahead of the agent", view.Object.Position.Z - fight.Agent.Object.Position.Z, 1, 3, "m");
            fight.Hold(Key.None);
            Report($"{name}: the agent stops after", fight.Until(() => fight.Agent.GetVelocity().Length() < 0.1f * full), 0, 0.185f, "s");
            var places = new List<Vector3>();
            // Added only after the agent has stopped, so the first place recorded belongs to the
            // first frame after that.
            fight.Played += () => places.Add(view.Object.Position);
            fight.Run(3);
            // Finds the first place within 0.1 metres of the last one. The last place matches
            // itself, so an index is found. At 60 frames a second, index 12 gives 0.2 seconds.
            var rests = places.FindIndex(place => Vector3.Distance(place, places[^1]) < 0.1f);
            Report($"{name}: then the camera stops after", rests * GameProcess.UsualFrame, 0, 0.35f, "s");
        }
    }

    static void MeasureReversal()
    {
        using var fight = new Fight(Ground.Lane);
        var places = new List<float>();
        fight.Played += () => places.Add(SceneReferences.CameraController!.Object.Position.Z);
        fight.Hold(Key.W);
        fight.Run(1);
        fight.Hold(Key.S);
        fight.Run(0.8f);
        const int tenthOfASecond = 6;
        var most = 0f;
        // Compares the speed in the tenth of a second after each frame with that in the tenth
        // before. Places of 0, 0.5 and 0 metres mean 5 m/s forward and then 5 m/s back: |0 - 1 +
        // 0| * 10 = 10 m/s. The loop leaves out both ends, where one neighbour is missing. The
        // start from rest is recorded too and counts like the turn.
        for (var i = tenthOfASecond; i < places.Count - tenthOfASecond; i++)
            most = MathF.Max(most, MathF.Abs(places[i + tenthOfASecond] - 2 * places[i] + places[i - tenthOfASecond]) * 10);
        Report("turning back: the camera's speed jumps by", most, 0, 15, "m/s");
    }

    static void MeasureFeet()
    {
        using var fight = new Fight(Ground.Lane);
        var figure = fight.AgentFigure;
        var (slid, most, steps) = (0f, 0f, 0);
        figure.Stepped += _ => steps++;
        Vector3? stood = null;
        fight.Played += () =>
        {
            var foot = figure.Bone(BodyBone.LeftFoot).Position;
            // Above 0.1 metres the left foot counts as lifted. That ends a contact: its total
            // slide is compared with the largest so far, and the count starts again at 0.
            if (foot.Y > 0.1f)
            {
                (most, slid) = (MathF.Max(most, slid), 0);
                // Forgets the old place, so that the swing to the next footfall is not taken for
                // sliding.
                stood = null;
                return;
            }
            // Only movement along the ground counts. Steps of 0.01 and 0.02 metres within one
            // contact give a slide of 0.03.
            if (stood is { } before) slid += Vector3.Distance(before with { Y = 0 }, foot with { Y = 0 });
            stood = foot;
        };
        fight.Hold(Key.W);
        fight.Run(0.5f);
        // Leaves the half second of getting up to speed out of the count, so one second of running
        // gives steps a second.
        steps = 0;
        fight.Run(1);
        Report("running: a planted foot slides", most, 0, 0.06f, "m");
        Report("running: steps a second", steps, 4, 6, "");
        fight.Hold(Key.None);
        fight.Run(0.5f);
        var apart = MathF.Abs(figure.Bone(BodyBone.LeftFoot).Position.Y - figure.Bone(BodyBone.RightFoot).Position.Y);
        Report("stopped: one foot is higher by", apart, 0, 0.02f, "m");
    }

    static void MeasureFirstShot(WeaponId weapon)
    {
        using var fight = new Fight(Ground.Lane, weapon);
        // One metre behind the agent, which runs the other way, so it has to turn round before it
        // can aim.
        fight.Bring(EnemyType.Pistol, new(0, 0, -1));
        fight.Hold(Key.W);
        fight.Run(0.4f);
        var hasShot = false;
        // Added after the run, so that shots fired during it do not count.
        fight.Agent.attackModule!.OnFire += () => hasShot = true;
        fight.Hold(Key.None);
        var figure = fight.AgentFigure;
        fight.Until(() => hasShot);
        // The weapon must point at the aim position, not at the enemy: a machine gun's first shots go past the enemy on purpose.
        var way = fight.Agent.attackModule.GetAimPosition() - figure.WeaponBone.Position;
        Report($"{weapon}: at the first shot the aim is off by", figure.WeaponBone.Forward.AngleTo(way), 0, 8, "°");
    }

    static void MeasureTurn(EnemyType kind, float least, float most)
    {
        using var fight = new Fight(Ground.Lane);
        var enemy = fight.Bring(kind, new(0, 0, 3), isAwake: true);
        // Undoes the facing that Summon gave: the enemy now looks along +Z, away from the agent,
        // and has to turn by about 180 degrees.
        enemy.Object.EulerAngles = Vector3.Zero;
        enemy.SetAttackTarget(fight.Agent);
        Report($"{kind}: the enemy turns round in", fight.Until(() => enemy.Object.Forward.AngleTo(-Vector3.UnitZ) < 4 * Margin), least, most, "s");
    }

    static void MeasureBlows(EnemyType kind)
    {
        using var fight = new Fight(Ground.Lane);
        var striker = fight.Bring(kind, new(0, 0, 1.5f), isAwake: true);
        var (figure, farthest, blows) = (striker.GetInChildren<Figure>()!, 0f, 0);
        var isHit = false;
        // Holds the agent in place, so that hits do not push it away.
        fight.Agent.movementController.LockTo(SceneObject.New("Ground"), keepOffset: true);
        fight.Agent.OnHit += _ => isHit = true;
        fight.Played += () =>
        {
            // The hit sets the flag during the step, and the gap is measured at the end of that
            // same step. Several hits within one step count as one blow.
            if (!isHit) return;
            isHit = false;
            blows++;
            var middle = fight.Agent.targetPoint.Position;
            // The enemy can hit with the weapon or with the left hand. The gap is measured from the one that is nearer to the agent.
            var (hand, tip) = (figure.WeaponBone.Position, figure.Muzzle);
            // Finds the point of the weapon nearest to the agent, as a share of the way from hand
            // to tip: 0.4 along a one metre weapon gives 0.4, and a target past the tip gives 1.
            // The tiny minimum avoids a division by zero when hand and tip coincide.
            var along = Math.Clamp(Vector3.Dot(middle - hand, tip - hand) / MathF.Max((tip - hand).LengthSquared(), 1e-6f), 0, 1);
            var (weapon, fist) = (Vector3.Lerp(hand, tip, along), figure.Bone(BodyBone.LeftHand).Position);
            // Ignores height, and keeps the worst blow of the whole run.
            farthest = MathF.Max(farthest, MathF.Min(((middle - weapon) with { Y = 0 }).Length(), ((middle - fist) with { Y = 0 }).Length()));
        };
        striker.SetAttackTarget(fight.Agent);
        fight.Run(4);
        fight.Agent.movementController.Unlock();
        // An enemy that did not hit must not pass with a gap of 0, so infinity makes the goal
        // missed.
        if (blows == 0) farthest = float.PositiveInfinity;
        Report($"{kind}: gap from weapon to agent at a hit", farthest, 0, 0.6f, "m");
    }

    static void MeasureFall(string name, float force, float least, float most)
    {
        using var fight = new Fight(Ground.Lane);
        var fallen = fight.Bring(EnemyType.Pistol, new(0, 0, 3), isImmortal: false);
        var (hips, start) = (fallen.GetInChildren<Figure>()!.Bone(BodyBone.Hips), fallen.Object.Position);
        var head = fallen.GetInChildren<Figure>()!.Bone(BodyBone.Head);
        fallen.Hit(new() { damage = 1e6f, direction = Vector3.UnitZ, pushForce = Vector3.UnitZ, ragdollPushForce = Vector3.UnitZ * force });
        // Both must be low, so a fighter who kneels or sits does not count as down.
        Report($"killed by a {name}: the enemy is down after", fight.Until(() => hips.Position.Y < 0.3f && head.Position.Y < 0.5f), 0.2f, 0.6f, "s");
        fight.Run(1.5f);
        // The body has had 1.5 seconds to come to rest. This place serves twice: as the end of the
        // throw and as the start of the check that the body lies still.
        var lies = hips.Position;
        Report($"killed by a {name}: the enemy is thrown", (lies - start).Length(), least, most, "m");
        fight.Run(0.5f);
        Report($"killed by a {name}: then the body still moves", Vector3.Distance(lies, hips.Position), 0, 0.05f, "m");
    }
}
