namespace Robot;

/// <summary>Measures the fight in one stage.</summary>
sealed class StageFight
{
    const float NearDistance = 15;

    /// <summary>The height of the rays that find cover between the agent and an enemy, in metres. Even low cover is higher than this.</summary>
    const float BulletHeight = 0.9f;

    const int FramesBetweenLooks = 6;

    readonly Stage stage;
    readonly Player player = SceneReferences.Player!;
    readonly float startedAt = Time.Now;
    readonly HashSet<SceneObject> usedCover = [];
    readonly HashSet<Enemy> fighters = [];
    Vector3 lastPlace;

    public StageFight(Stage stage)
    {
        this.stage = stage;
        Id = stage.GetID();
        lastPlace = player.Object.Position;
        foreach (var enemy in stage.enemies) Follow(enemy);
    }

    public int Id { get; }

    /// <summary>The number of enemies of each kind, such as "2 Pistol, 1 Sumo".</summary>
    public string Kinds { get; private set; } = "";
    public int Enemies { get; private set; }

    public float Seconds { get; private set; }
    public float Metres { get; private set; }

    /// <summary>The damage that the agent took, as a share of its full health.</summary>
    public float Damage { get; private set; }

    /// <summary>The key is the place of a piece of cover. The value is true if that cover was ever between the agent and an enemy.</summary>
    public Dictionary<Vector2, bool> Cover { get; } = [];

    /// <summary>The key is the place where an enemy started. The value is true if that enemy ever attacked.</summary>
    public Dictionary<Vector2, bool> Spots { get; } = [];

    public void Hurt(float damage) => Damage += damage / player.maxHealth;

    public void Follow(Enemy enemy)
    {
        if (enemy.attackModule is { } weapon) weapon.OnFire += () => fighters.Add(enemy);
    }

    public void Look()
    {
        Seconds = Time.Now - startedAt;
        Metres += Vector3.Distance(lastPlace, player.Object.Position);
        lastPlace = player.Object.Position;
        if (Time.FrameCount % FramesBetweenLooks != 0) return;
        foreach (var enemy in stage.enemies)
            if (enemy.Exists() && enemy.alive && enemy.attackTarget == player
                && Vector3.Distance(enemy.Object.Position, lastPlace) < NearDistance) LookBetween(enemy.Object.Position, lastPlace);
    }

    public void End()
    {
        Enemies = stage.enemies.Count;
        Kinds = string.Join(", ", stage.enemies.CountBy(static enemy => enemy.type).Select(static kind => $"{kind.Value} {kind.Key}"));
        foreach (var solid in stage.Object.AllInChildren<WorldReplaceable>())
            if (IsCover(solid.type)) Cover[PlaceOf(solid.Object)] = usedCover.Contains(solid.Object);
        foreach (var spot in stage.enemySpots)
            if (spot.spawnedEnemy is { } enemy) Spots[PlaceOf(spot.Object)] = fighters.Contains(enemy);
    }

    static bool IsCover(WorldElementType type) => type is WorldElementType.ShortCube1x1 or WorldElementType.ShortCube1x2
        or WorldElementType.ShortCube2x2 or WorldElementType.Cube1x1 or WorldElementType.Cube1x2 or WorldElementType.StoneColumn;

    void LookBetween(Vector3 one, Vector3 other)
    {
        one.Y = other.Y = BulletHeight;
        Notice(one, other);
        Notice(other, one);
    }

    void Notice(Vector3 from, Vector3 to)
    {
        if (Physics.CastRay(from, to - from, Vector3.Distance(from, to), out var hit, Layers.EnvironmentMask, triggers: false))
            usedCover.Add(hit.Collider.Object);
    }

    Vector2 PlaceOf(SceneObject thing) => Battlefield.Flat(thing.Position - stage.Object.Position);
}
