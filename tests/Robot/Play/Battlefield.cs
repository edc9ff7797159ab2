using System.Globalization;
using System.Text;

namespace Robot;

/// <summary>What a player sees of the battle now: himself, those on the screen, what flies at him, the way out.</summary>
sealed class Battlefield
{
    static readonly string[] directions = ["up", "up right", "right", "down right", "down", "down left", "left", "up left"];

    public Battlefield()
    {
        Stage = SceneReferences.LevelController is { stageLoaded: true, currentStage: { } stage } ? stage : null;
        Enemies = Stage?.enemies.FindAll(enemy => enemy.Exists() && enemy.alive && IsOnScreen(enemy.targetPoint.Position)) ?? [];
    }

    public Player Me { get; } = SceneReferences.Player!;

    /// <summary>None between two stages.</summary>
    public Stage? Stage { get; }

    public List<Enemy> Enemies { get; }

    public StageFinish? Exit => Stage?.GetFinish();

    /// <summary>The arrows before it tell.</summary>
    public bool IsExitOpen => Stage?.IsFinishOpen() ?? false;

    /// <summary>Everything that was shot at the player and flies.</summary>
    public IEnumerable<(Vector2 Place, Vector2 Velocity)> Bullets =>
        from thing in ObjectPool.PoolParent.Children
        where thing.ActiveInTree && thing.Get<Projectile>()?.GetOwner() is Enemy && IsOnScreen(thing.Position)
        let velocity = Flat(thing.Get<Body>()?.Velocity ?? default)
        where velocity != Vector2.Zero
        select (Flat(thing.Position), velocity);

    /// <summary>Places that will hurt; those of the agency are blue.</summary>
    public IEnumerable<(Vector2 Middle, float Reach)> MarkedGround =>
        from mark in Visual.All.OfType<GroundMark>()
        where mark.color.R > mark.color.B
        from disc in DiscsOf(mark)
        select disc;

    static IEnumerable<(Vector2 Middle, float Reach)> DiscsOf(GroundMark mark)
    {
        var (at, forward) = (Flat(mark.Object.Position), Flat(mark.Object.Forward));
        return mark switch
        {
            DangerLane lane => Enumerable.Range(0, (int)(lane.length / lane.width) + 1).Select(step => (at + forward * step * lane.width, lane.width * 0.7f)),
            DangerSector sector => [(at + forward * sector.radius / 2, sector.radius / 2)],
            _ => [(at, mark.Object.Scale.X / 2)],
        };
    }

    public static Vector2 Flat(Vector3 place) => new(place.X, place.Z);

    public string Describe()
    {
        if (Stage == null) return "battle: between two stages";
        var text = new StringBuilder($"battle: you have {Me.health:0} of {Me.maxHealth:0} health");
        foreach (var enemy in Enemies)
        {
            text.Append(CultureInfo.InvariantCulture, $"\n  enemy   {enemy.type} level {enemy.level}, ");
            text.Append(CultureInfo.InvariantCulture, $"{enemy.GetHealthPercentage() * 100:0} % health, ")
                .Append(Way(enemy.Object.Position));
            if (enemy.attackTarget == Me) text.Append(", is after you");
            if (Me.attackTarget == enemy && Me.CanShootAtActor(enemy)) text.Append(", in your reach");
        }
        if (Enemies.Count == 0) text.Append("\n  nobody is in sight");
        if (Exit is { } exit) text.Append($"\n  exit    {(IsExitOpen ? "open" : "shut")}, {Way(exit.Object.Position)}");
        return text.ToString();
    }

    string Way(Vector3 place)
    {
        var way = Flat(place - Me.Object.Position);
        var eighth = (int)MathF.Round(MathF.Atan2(way.X, way.Y) / MathF.Tau * 8);
        return string.Create(CultureInfo.InvariantCulture, $"{way.Length():0.0} m {directions[(eighth + 8) % 8]}");
    }

    public static bool IsOnScreen(Vector3 place) =>
        Camera.Main?.WorldToViewport(place) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
}
