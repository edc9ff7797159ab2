namespace Game;

/// <summary>
/// Makes an enemy the miniboss of its stage. Breakpoints divide its health into equal parts.
/// When its health falls to a breakpoint, it calls more enemies, and can't heal above that breakpoint any more.
/// </summary>
public sealed class Miniboss : Component
{
    const int MostAttempts = 100;
    const float MuffledCutoff = 5000, MuffleTime = 0.3f, ClearTime = 4;

    readonly List<EnemySoul> souls = [];
    List<EnemySpot> freeSpots = [];
    MinibossConfig config = new();
    Enemy actor = null!;
    int breakpointCount;
    int passedBreakpoints;
    float partOfHealth = 1;

    /// <summary>Raised when the miniboss's health falls to a breakpoint. The argument is 0 at the first breakpoint, 1 at the second.</summary>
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

    /// <summary>Gives the miniboss its traits and breakpoints. Call this after the enemy's own Setup.</summary>
    public void Setup(MinibossConfig minibossConfig)
    {
        config = minibossConfig;
        if (config.affixes is { Length: > 0 } kinds) (actor.affixes = new()).Setup(actor, kinds);
        breakpointCount = BattleRules.Current.minibossBreakpoints is >= 0 and var wanted ? wanted : GetBreakpointsForLevel(actor.level);
        partOfHealth = 1f / (breakpointCount + 1);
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

    /// <summary>Checks whether the health has fallen to the next breakpoint. One hit never triggers two breakpoints.</summary>
    void Actor_OnHealthChanged(float change)
    {
        if (change > 0 || passedBreakpoints >= breakpointCount
            || actor.GetHealthPercentage() > partOfHealth * (breakpointCount - passedBreakpoints)) return;
        Breakpoint();
        passedBreakpoints++;
    }

    float LimitHeal(float amount) => breakpointCount == 0 ? amount
        : Math.Min(amount, (partOfHealth * (breakpointCount - passedBreakpoints + 1) - actor.GetHealthPercentage()) * actor.maxHealth);

    public void Breakpoint()
    {
        if (!actor.alive || actor.health <= 0) return;
        SceneReferences.Audio?.MuffleDip(MuffledCutoff, MuffleTime, ClearTime);
        SceneReferences.Sounds.spawnEnemies?.Play(1);
        CallEnemies(Stage.GetStageRandom());
        if (EffectsReferences.Loaded.minibossEnemySpawnWave is { } wave)
        {
            var shown = ObjectPool.Show(wave, Object.Position);
            shown.SetParent(Object, keepPlace: true);
            shown.LocalPosition = wave.Sample.LocalPosition;
        }
        OnBreakpoint?.Invoke(passedBreakpoints);
    }

    /// <summary>
    /// Sends random kinds of enemies to free spots, until the budget is spent.
    /// The same seed must always give the same kinds, so don't change the order in which random numbers are used.
    /// </summary>
    void CallEnemies(MersenneTwister random)
    {
        var categories = EnemyStats.categoryWeights
            .Select(static category => (category.Weight, Kinds: EnemySpot.GetValidTypesFromCategory(category.Category)))
            .Where(static category => category.Kinds.Count > 0).ToList();
        var leastCost = categories.Select(static category => category.Weight).DefaultIfEmpty(int.MaxValue).Min();
        var budget = Corvane.gameConfig.miniboss_breakpoint_weight;
        for (var attempt = 0; attempt < MostAttempts && budget >= leastCost; attempt++)
        {
            var (cost, kinds) = categories[Utils.RandomRange(random, 0, categories.Count - 1)];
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
