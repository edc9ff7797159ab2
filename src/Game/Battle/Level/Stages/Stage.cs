/*
 * Holds what happens in one arena, from set-up to its end. `Setup` fills the lists and leaves the
 * state PREPARED. From then on `Frame` starts the fight when nothing holds the start, and opens
 * the exit when the conditions for it are met. `FinishStage` and `FailStage` end the stage and
 * report to the `LevelController`; whichever comes first wins, because both do nothing in an ended
 * stage.
 */
namespace Game;

public enum StageState
{
    UNSET = 0,
    PREPARED = 1,
    STARTED = 2,
    FAILED = 3,
    COMPLETED = 4,
}

/// <summary>One arena of a level, with its enemies, boxes and exit.</summary>
public sealed partial class Stage : Component
{
    static readonly PerProcess<List<object>> holders = new();

    public StageText text = null!;

    public WalkSurface navigation = new(default, default);

    public StageState state;
    public readonly List<Enemy> enemies = [];

    public readonly List<Lootbox> lootboxes = [];

    /// <summary>The spots where enemies may appear. Spots are filled in this order.</summary>
    public EnemySpot[] enemySpots = [];

    StageStart? start;
    StageFinish? finish;
    /// <summary>
    /// `Setup` replaces this with a generator made from the stage's seed. Later draws continue the
    /// same sequence, so each extra draw changes what follows.
    /// </summary>
    MersenneTwister stageRandom = new(0);
    Miniboss? miniboss;
    bool finishOpen;

    /// <summary>
    /// The stage starts when this list is empty. In the tower, the <see cref="BoostWheel"/> stays in the list until the player leaves the lift.
    /// </summary>
    public static List<object> startHolders => holders.Value;

    static LevelController Level => SceneReferences.LevelController!;

    public StageFinish? GetFinish() => finish;

    public List<Enemy> GetAllEnemies() => enemies;

    public EnemySpot[] GetEnemySpots() => enemySpots;

    public Miniboss? GetMiniboss() => miniboss;

    /// <summary>
    /// False without a miniboss. When it is true, `GetMiniboss` does not return null, and callers
    /// rely on that.
    /// </summary>
    public bool HasLivingMiniboss => miniboss?.Get<Enemy>() is { alive: true };

    public MersenneTwister GetStageRandom() => stageRandom;

    public bool IsFinishOpen() => finishOpen;

    /// <summary>
    /// Also true for an empty list, so a stage without enemies counts as cleared.
    /// </summary>
    public bool AreAllEnemiesDead() => !enemies.Exists(static enemy => enemy.alive);

    public int CountLeft()
    {
        var count = 0;
        foreach (var enemy in enemies)
            if (enemy.alive) count++;
        return count;
    }

    public bool AreAllLootboxesOpen() => !lootboxes.Exists(static box => !box.IsOpen());

    static bool ExitNeedsOpenBoxes => Level.runData.tutorial || Level.gameMode.IsForLoot;

    public bool WaitsForLoot => !finishOpen && ExitNeedsOpenBoxes && AreAllEnemiesDead() && !AreAllLootboxesOpen();

    public bool IsSomeEnemyTargetingPlayer() => enemies.Exists(static enemy => enemy.alive && enemy.attackTarget.Exists());

    /// <summary>
    /// Living enemies count as well as dead ones. Without an unskulled enemy the result is 0.
    /// </summary>
    public int GetMaxNonSkulledKilledEnemyLevel() =>
        enemies.Where(static enemy => !enemy.IsSkulled()).Select(static enemy => enemy.level).DefaultIfEmpty().Max();

    /// <summary>
    /// The map's camera area is shifted by the stage's position but not turned. With the stage at x
    /// = 10, a `MinX` of 2 becomes 12.
    /// </summary>
    public CameraController.FollowSettings GetCameraData()
    {
        var (area, place) = (text.CameraArea, Object.Position);
        return new()
        {
            minX = place.X + area.MinX, maxX = place.X + area.MaxX, minZ = place.Z + area.MinZ, maxZ = place.Z + area.MaxZ,
            stageForward = Object.Forward,
        };
    }

    public void AddEnemy(Enemy enemy)
    {
        // An enemy that is already listed must not be announced to the listeners again.
        if (enemies.Contains(enemy)) return;
        enemies.Add(enemy);
        Level.OnEnemyAdded?.Invoke(enemy);
    }

    public void KillAllAliveEnemies()
    {
        // Loops over a copy, because a change to the list during the loop, such as an enemy added
        // by a death, would throw.
        foreach (var enemy in enemies.ToArray()) enemy.LostAllHealth();
    }

    /// <summary>Kills all enemies. Dead enemies die a second time, and may drop loot again.</summary>
    public void KillAllEnemies()
    {
        foreach (var enemy in enemies.ToArray())
        {
            enemy.alive = true;
            enemy.LostAllHealth();
        }
    }

    // ---- From the set-up to the end

    protected override void Enabled() => Navigation.Add(navigation);

    protected override void Disabled() => Navigation.Remove(navigation);

    protected override void Frame()
    {
        if (!Level.stageLoaded) return;
        if (state == StageState.PREPARED && startHolders.Count == 0)
        {
            state = StageState.STARTED;
            start?.BeginSequence();
        }
        SceneReferences.Audio?.SetFight(IsSomeEnemyTargetingPlayer());
        // `finishOpen` makes this happen once. The state is not checked here, so a stage without
        // enemies can open its exit before it has started.
        if (!finishOpen && AreAllEnemiesDead() && (!ExitNeedsOpenBoxes || AreAllLootboxesOpen())) AllowFinish();
    }

    public void FinishStage()
    {
        if (state is StageState.FAILED or StageState.COMPLETED) return;
        state = StageState.COMPLETED;
        OnFinished();
    }

    public void OnFinished() => Level.StageCompleted();

    public void FailStage()
    {
        if (state is StageState.FAILED or StageState.COMPLETED) return;
        state = StageState.FAILED;
        OnFailed();
    }

    public void OnFailed() => Level.LevelFailed();

    /// <summary>
    /// Without this the state would stay FAILED, and the stage could neither be finished nor failed
    /// again.
    /// </summary>
    public void OnRevive() => state = StageState.STARTED;

    void AllowFinish()
    {
        // Set before the calls below, so that listeners who ask `IsFinishOpen` already get true.
        finishOpen = true;
        finish?.Open();
        Level.OnFinishAllowed?.Invoke();
    }

    protected override void Destroyed()
    {
        // Undoes the subscription from `Setup`. Otherwise a later death of the player would still
        // call `FailStage` on this destroyed stage.
        if (SceneReferences.Player is { } player) player.OnDied -= FailStage;
    }
}
