namespace Game;

/// <summary>Makes an enemy the miniboss of its stage. When its health sinks, the miniboss may call more enemies.</summary>
public sealed class Miniboss : Component
{
    const int MostAttempts = 100;

    /// <summary>A call for help muffles the sound. The cutoff is in hertz, the times are in seconds.</summary>
    const float CallCutoff = 5000, CallDip = 0.3f, CallReturn = 4;

    readonly List<EnemySoul> souls = [];
    List<EnemySpot> freeSpots = [];
    MinibossConfig config = new();
    Enemy actor = null!;
    int breakpointCount;
    int passedBreakpoints;

    /// <summary>The miniboss calls for help each time it has lost this much health; 1 is its full health.</summary>
    float segment = 1;

    /// <summary>Raised when the miniboss calls for help, with the number of earlier calls.</summary>
    public event Action<int>? OnBreakpoint;

    static Stage Stage => SceneReferences.LevelController!.currentStage!;

    public MinibossConfig GetConfig() => config;

    public int GetBreakpoints() => breakpointCount;

    public static int GetBreakpointsForLevel(int level) => level switch
    {
        < 10 => 0,
        < 20 => 1,
        < 60 => 2,
        _ => 3,
    };

    /// <summary>Call this method after the enemy's health and damage are set.</summary>
    public void Setup(MinibossConfig minibossConfig)
    {
        config = minibossConfig;
        if (config.affixes is { Length: > 0 } kinds) (actor.affixes = new()).Setup(actor, kinds);
        breakpointCount = SceneReferences.DebugUI is { data.minibossBreakpoints: >= 0 and var wanted } ? wanted : GetBreakpointsForLevel(actor.level);
        segment = 1f / (breakpointCount + 1);
    }

    protected override void Created()
    {
        actor = Get<Enemy>()!;
        actor.OnHealthChanged += Actor_OnHealthChanged;
        actor.ModifyHeal += LimitHeal;
    }

    protected override void Enabled()
    {
        if (SceneReferences.Player is { } player) player.OnRevived += Player_OnRevived;
    }

    protected override void Disabled()
    {
        if (SceneReferences.Player is { } player) player.OnRevived -= Player_OnRevived;
    }

    void Player_OnRevived()
    {
        if (actor.Exists()) actor.SetAttackTarget(SceneReferences.Player);
    }

    /// <summary>The miniboss calls for help at most once per hit.</summary>
    void Actor_OnHealthChanged(float change)
    {
        if (change > 0 || passedBreakpoints >= breakpointCount
            || actor.GetHealthPercentage() > segment * (breakpointCount - passedBreakpoints)) return;
        Breakpoint();
        passedBreakpoints++;
    }

    /// <summary>Healing can't raise the health above the point of the last call for help.</summary>
    float LimitHeal(float amount) => breakpointCount == 0 ? amount
        : Math.Min(amount, (segment * (breakpointCount - passedBreakpoints + 1) - actor.GetHealthPercentage()) * actor.maxHealth);

    public void Breakpoint()
    {
        if (!actor.alive || actor.health <= 0) return;
        SceneReferences.Audio?.MuffleDip(CallCutoff, Mixer.OpenCutoff, CallDip, CallReturn);
        SceneReferences.Sounds.spawnEnemies?.Play(1);
        CallPeople(Stage.GetStageRandom());
        if (EffectsReferences.Loaded.minibossEnemySpawnWave is { } wave)
        {
            var shown = ObjectPool.Show(wave, Object.Position);
            shown.SetParent(Object, keepPlace: true);
            shown.LocalPosition = wave.Sample.LocalPosition;
        }
        OnBreakpoint?.Invoke(passedBreakpoints);
    }

    /// <summary>Keep the order of the random choices: the same seed must give the same enemies.</summary>
    void CallPeople(MersenneTwister random)
    {
        var trades = EnemyStats.categoryWeights
            .Select(static trade => (trade.Weight, Kinds: EnemySpot.GetValidTypesFromCategory(trade.Category)))
            .Where(static trade => trade.Kinds.Count > 0).ToList();
        var leastCost = trades.Select(static trade => trade.Weight).DefaultIfEmpty(int.MaxValue).Min();
        var budget = Corvane.gameConfig.miniboss_breakpoint_weight;
        for (var attempt = 0; attempt < MostAttempts && budget >= leastCost; attempt++)
        {
            var (cost, kinds) = trades[Utils.RandomRange(random, 0, trades.Count - 1)];
            if (budget < cost) continue;
            var kind = kinds[Utils.RandomRange(random, 0, kinds.Count - 1)];
            if (freeSpots.Count == 0) freeSpots = GetUnusedSpots();
            budget -= cost;
            if (freeSpots.Count == 0) continue;
            var spot = freeSpots.RandomElement()!;
            freeSpots.Remove(spot);
            Send(kind, spot);
        }
    }

    void Send(EnemyType kind, EnemySpot spot)
    {
        if (EffectsReferences.Loaded.enemySoul is not { } template) return;
        var soul = ObjectPool.Get(template);
        soul.Setup(kind, spot, Object.Position);
        if (!souls.Contains(soul)) souls.Add(soul);
    }

    public List<EnemySpot> GetUnusedSpots() => [.. Stage.GetEnemySpots().Where(spot =>
        spot.GetSpawnedEnemy() is not { IsDestroyed: false, alive: true }
        && !souls.Exists(soul => soul.Exists() && soul.IsActive && soul.GetEnemySpot() == spot))];
}
