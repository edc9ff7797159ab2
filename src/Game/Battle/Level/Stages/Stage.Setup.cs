namespace Game;

// The miniboss, the enemies and the boxes come from the same random generator. Keep their order, or each seed will give a different fight
// than before.
public sealed partial class Stage
{
    public void Setup()
    {
        stageRandom = new(GetStageSeed());
        finish = GetInChildren<StageFinish>();
        start = GetInChildren<StageStart>();
        enemySpots = [.. Object.AllInChildren<EnemySpot>()];
        SpawnMiniboss();
        SpawnEnemies();
        SpawnLootboxes();
        enemies.Clear();
        enemies.AddRange(Object.AllInChildren<Enemy>().Where(static enemy => enemy.IsEnabled));
        finish?.Setup(this);
        if (SceneReferences.Player is { } player)
        {
            start?.Setup(Level.data.stageIndex > 0 ? StartMode.LIFT : StartMode.NO_LIFT, this, player);
            player.OnDied += FailStage;
        }
        state = StageState.PREPARED;
    }

    public uint GetStageSeed() => BattleRules.Current.stageSeed is >= 1 and var seed ? (uint)seed : Level.data.stageSeed;

    /// <summary>Creates enemies at free spots of the stage. Testers can call this again during the fight.</summary>
    public void SpawnEnemies()
    {
        enemySpots.ShuffleInPlace(stageRandom);
        if (state == StageState.UNSET && miniboss == null && Level.gameMode.GetNewFace(Level.data.stageIndex) is { } face) SpawnNewFace(face);
        foreach (var spot in enemySpots) spot.Create(stageRandom, enemySpots);
    }

    /// <summary>Creates an enemy of a kind that is new in this level. In the level's first stage, it stands close to the start.</summary>
    void SpawnNewFace(EnemyType face)
    {
        var fitting = Array.FindAll(enemySpots, spot => !spot.HasSpawned() && spot.densityLevel <= 1 && Level.enemyMap.GetTypes(spot.category)
            .Contains(face));
        if (fitting.Length == 0) return;
        var first = Level.data.stageIndex == 0 ? fitting.MinBy(spot => Vector3.DistanceSquared(spot.Object.LocalPosition, text.Start))! : fitting[0];
        first.Create(face);
        enemySpots = [first, .. enemySpots.Where(spot => spot != first)];
    }

    void SpawnMiniboss()
    {
        if (Level.GetMinibossConfig() is not { } config || enemySpots.Length == 0) return;
        var fitting = enemySpots.Where(static spot => spot.canBeMiniboss).ToList();
        var spot = fitting.Count > 0 ? fitting.RandomElementSeeded(stageRandom) : enemySpots.MinBy(DistanceToExit)!;
        spot.CreateMiniboss(config);
        miniboss = spot.spawnedEnemy!.Get<Miniboss>();
    }

    void SpawnLootboxes()
    {
        var spots = Object.AllInChildren<LootboxSpot>().ToList();
        if (spots.Count == 0) return;
        if (BattleRules.Current.forceLootboxes) lootboxes.AddRange(spots.Select(spot => spot.Create(stageRandom)));
        else if (LootboxSpot.ShouldSpawnLootbox()) lootboxes.Add(spots.RandomElementSeeded(stageRandom).Create(stageRandom));
    }

    float DistanceToExit(EnemySpot spot) => Vector3.DistanceSquared(spot.Object.Position, finish?.Object.Position ?? Object.Position);
}
