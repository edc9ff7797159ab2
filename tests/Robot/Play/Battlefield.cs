/*
 * Collects what surrounds the player in battle, as data for a robot player and as text from
 * Describe. The stage and the list of enemies are fixed when the object is built, while loot,
 * bullets, haze, marked ground and the exit are looked up anew at each access, so a new
 * Battlefield is needed once the game has moved on. Places are flattened to the ground with Flat,
 * and marked ground of other shapes is turned into circles, so that one distance test is enough
 * for it.
 */
using System.Text;

namespace Robot;

/// <summary>What a player sees of the battle now.</summary>
sealed class Battlefield
{
    const float NearSpark = 1.5f;

    static readonly string[] directions = ["up", "up right", "right", "down right", "down", "down left", "left", "up left"];

    public Battlefield()
    {
        Stage = SceneReferences.LevelController is { stageLoaded: true, currentStage: { } stage } ? stage : null;
        Enemies = Stage?.enemies.FindAll(enemy => enemy.Exists() && enemy.alive && IsOnScreen(enemy.targetPoint.Position)) ?? [];
    }

    public Player Me { get; } = SceneReferences.Player!;

    /// <summary>The present stage, or null between two stages.</summary>
    public Stage? Stage { get; }

    public List<Enemy> Enemies { get; }

    public StageFinish? Exit => Stage?.GetFinish();

    public bool IsExitOpen => Stage?.IsFinishOpen() ?? false;

    /// <summary>The place of an unopened box when no enemy is left, otherwise null.</summary>
    public Vector3? ClosedBox =>
        Stage is { } stage && stage.AreAllEnemiesDead() ? stage.lootboxes.Find(static box => !box.IsOpen())?.Object.Position : null;

    public IEnumerable<Vector3> Loot =>
        from thing in ObjectPool.PoolParent.Children
        where thing.ActiveInTree && thing.Get<Drop>() is not (null or HealPickup) && IsOnScreen(thing.Position)
        select thing.Position;

    /// <summary>
    /// A bullet counts only if an enemy owns it and it moves along the ground. Without a Body its
    /// velocity is zero, so it is left out.
    /// </summary>
    public IEnumerable<(Vector2 Place, Vector2 Velocity)> Bullets =>
        from thing in ObjectPool.PoolParent.Children
        where thing.ActiveInTree && (thing.Get<Projectile>()?.GetOwner() ?? thing.Get<BasicProjectile>()?.GetOwner()) is Enemy
        && IsOnScreen(thing.Position)
        let velocity = Flat(thing.Get<Body>()?.Velocity ?? default)
        // Sparks fade soon, so only near sparks matter.
        where velocity != Vector2.Zero && (thing.Get<ElectrifiedSpark>() == null || Vector3.Distance(thing.Position, Me.Object.Position) < NearSpark)
        select (Flat(thing.Position), velocity);

    /// <summary>The magenta ring round a miniboss. The agent loses health inside this ring.</summary>
    public (Vector2 Middle, float Reach)? Haze => Visual.All.OfType<Effect>()
        .Where(static seen => seen.Kind == EffectKind.Aura && seen.Color.B > 2 * seen.Color.G)
        .Select(static seen => ((Vector2, float)?)(Flat(seen.Object.Position), seen.Object.Scale.X * seen.Size)).FirstOrDefault();

    /// <summary>Circles of ground that hurt the agent now or soon. Blue marks are left out, because they hurt only enemies.</summary>
    public IEnumerable<(Vector2 Middle, float Reach)> MarkedGround => Visual.All.SelectMany(DiscsOf);

    static IEnumerable<(Vector2 Middle, float Reach)> DiscsOf(Visual seen)
    {
        var place = seen.Object;
        // The first matching arm wins, so blue marks and early warnings must come before the arms
        // that would give circles for them. A sector gets a circle at each whole metre, just wide
        // enough to touch its sides: radius 4.5 and angle 60 give circles at 1, 2, 3 and 4 with
        // reaches 0.5, 1, 1.5 and 2.
        return seen switch
        {
            GroundMark { color: var color } when color.R < color.B => [],
            DangerLane lane => Along(place, lane.length, lane.width / 2),
            DangerSector { isEarlyWarning: true } => [],
            DangerSector sector => Enumerable.Range(1, (int)sector.radius).Select(step =>
                (Flat(place.Position + place.Forward * step), step * MathF.Sin(float.DegreesToRadians(sector.angle / 2)))),
            DangerMark => [(Flat(place.Position), place.Scale.X / 2)],
            GroundPatch { IsSeen: true } patch when patch.edge.R > patch.edge.B => [(Flat(place.Position), place.Scale.X)],
            HazardRay when place.Get<DamagingLine>() is { } line => Along(place, line.GetCurrentLength(), line.width),
            _ => [],
        };
    }

    /// <summary>
    /// Covers a strip with circles one reach apart. Length 5 and reach 1 give 6 circles of reach
    /// 1.2. The extra fifth closes the gaps: halfway between two middles the circles still reach
    /// 1.09 to the side. The reach must be above 0, because it divides the length.
    /// </summary>
    static IEnumerable<(Vector2 Middle, float Reach)> Along(SceneObject place, float length, float reach) =>
        Enumerable.Range(0, (int)(length / reach) + 1).Select(step => (Flat(place.Position + place.Forward * step * reach), reach * 1.2f));

    public static Vector2 Flat(Vector3 place) => new(place.X, place.Z);

    public string Describe()
    {
        if (Stage == null) return "battle: between two stages";
        var text = new StringBuilder($"battle: you have {Me.health:0} of {Me.maxHealth:0} health");
        foreach (var enemy in Enemies)
        {
            text.Append($"\n  enemy   {enemy.type} level {enemy.level}, {enemy.GetHealthPercentage() * 100:0} % health, ")
                .Append(Way(enemy.Object.Position));
            if (enemy.attackTarget == Me) text.Append(", targets you");
            if (Me.attackTarget == enemy && Me.CanShootAtActor(enemy)) text.Append(", you can shoot it");
        }
        if (Enemies.Count == 0) text.Append("\n  no enemy is in sight");
        if (Enemies.Count == 0 && !IsExitOpen)
            foreach (var enemy in GameUtils.GetLivingEnemies())
                text.Append($"\n  out of sight in stage {Stage.GetID()}: {enemy.type}, {Way(enemy.Object.Position)}");
        if (ClosedBox is { } box) text.Append($"\n  box     closed, {Way(box)}");
        foreach (var loot in Loot) text.Append($"\n  loot    {Way(loot)}");
        if (Exit is { } exit) text.Append($"\n  exit    {(IsExitOpen ? "open" : "closed")}, {Way(exit.Object.Position)}");
        return text.ToString();
    }

    string Way(Vector3 place)
    {
        var way = Flat(place - Me.Object.Position);
        // Atan2 gets X first, so the angle runs clockwise from up, in the order of directions. A
        // way of (3, 3) gives 1, up right; one of (-2, 0) gives -2, which the + 8 below turns into
        // 6, left.
        var eighth = (int)MathF.Round(MathF.Atan2(way.X, way.Y) / MathF.Tau * 8);
        return $"{way.Length():0.0} m {directions[(eighth + 8) % 8]}";
    }

    /// <summary>
    /// Without a main camera this is false, so Enemies, Loot and Bullets are empty. Z above 0 rules
    /// out places behind the camera.
    /// </summary>
    public static bool IsOnScreen(Vector3 place) =>
        Camera.Main?.WorldToViewport(place) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
}
