namespace Game;

/// <summary>
/// A place in a stage where an enemy may appear. The stage's random seed decides which enemy appears. Don't draw more or fewer random
/// numbers here: the same seed would then give other enemies.
/// </summary>
public class EnemySpot : Component
{
    /// <summary>The number of a miniboss is the number of its ordinary kind plus this one.</summary>
    public const int FirstMiniboss = 1000;

    public EnemyType type;
    public EnemyCategory category;
    public bool canBeElite;
    public bool canBeMiniboss;

    /// <summary>If the stage's <see cref="IGameMode.GetDensity">density</see> is lower than this number, the spot may stay empty.</summary>
    public int densityLevel = 1;

    /// <summary>Spots with the same group number get the same kind of enemy where possible. 0 means that the spot has no group.</summary>
    public int group;

    public IReadOnlyList<PatrolStep> patrol = [];

    public Enemy? spawnedEnemy;
    public bool isElite;
    public bool isMiniboss;

    static LevelController Level => SceneReferences.LevelController!;

    public static bool IsMiniboss(EnemyType type) => (int)type >= FirstMiniboss;

    /// <summary>Whether the type is an elite. Elites have odd numbers, except <see cref="EnemyType.PistolElite"/>.</summary>
    public static bool IsElite(EnemyType type) => type switch
    {
        EnemyType.Pistol => false,
        EnemyType.PistolElite => true,
        _ => (int)type % 2 != 0 && Enum.IsDefined(type - 1),
    };

    public static EnemyType ToBaseType(EnemyType type) => IsElite(type) ? type - 1 : type;

    public bool HasEliteVariant() => type switch
    {
        EnemyType.Pistol => true,
        EnemyType.PistolElite => false,
        _ => (int)type % 2 == 0 && Enum.IsDefined(type + 1),
    };

    public bool HasSpawned() => spawnedEnemy.Exists();

    public Enemy? GetSpawnedEnemy() => spawnedEnemy;

    public static List<EnemyType> GetValidTypesFromCategory(EnemyCategory category) =>
        [.. Level.enemyMap.GetTypes(category).Where(Level.IsEnemyTypeAllowed)];

    public virtual void Create(MersenneTwister random, EnemySpot[] allSpots)
    {
        if (HasSpawned() || !IsDenseEnough(random) || !IsWanted(random, allSpots) || !AssignType(random, allSpots)) return;
        if (!isElite && canBeElite && HasEliteVariant())
        {
            var draw = Utils.RandomRange(random, 0, 99) / 100f;
            if (draw < Level.GetEliteChanceForCurrentStage() || BattleRules.Current.alwaysSpawnElites)
            {
                isElite = true;
                type++;
            }
        }
        var level = Level.GetEnemyLevelForCurrentStage() + (isElite ? Level.GetEliteLevelAddForCurrentStage() : 0);
        InstantiateEnemy(level, Level.enemyMap.GetCategory(type), withPatrol: true);
    }

    /// <summary>Creates an enemy of the given type, even if the spot has had an enemy before.</summary>
    public virtual void Create(EnemyType comingType)
    {
        type = comingType;
        isElite = false;
        isMiniboss = false;
        InstantiateEnemy(Level.GetEnemyLevelForCurrentStage(), Level.enemyMap.GetCategory(type), withPatrol: false);
    }

    public virtual void CreateMiniboss(MinibossConfig config)
    {
        type = config.type;
        InstantiateEnemy(Level.gameMode.GetMinibossLevel(Level.GetEnemyLevelForCurrentStage()), EnemyCategory.None, withPatrol: true);
        spawnedEnemy!.Object.Add<Miniboss>().Setup(config);
        isMiniboss = true;
    }

    bool IsDenseEnough(MersenneTwister random)
    {
        var chance = Math.Max(1, Level.gameMode.GetDensity(Level.data.stageIndex)) + 1 - densityLevel;
        return chance >= 1 || (chance > 0 && Utils.RandomExclusive(random) < chance);
    }

    /// <summary>Whether the stage needs one more enemy. A stage with a miniboss begins without other enemies.</summary>
    bool IsWanted(MersenneTwister random, EnemySpot[] allSpots)
    {
        var count = Level.GetEnemyCountForCurrentStage();
        if (Level.currentStage!.GetMiniboss() != null) return false;
        var before = allSpots.TakeWhile(spot => spot != this).Count(spot => spot.HasSpawned() && !spot.isMiniboss);
        return before < count.min || Utils.RandomExclusive(random) < count.chance;
    }

    bool AssignType(MersenneTwister random, EnemySpot[] allSpots)
    {
        var candidates = GetValidTypesFromCategory(category);
        if (candidates.Count == 0) return false;
        var friend = group == 0 ? null : Array.Find(allSpots, spot =>
            spot != this && spot.group == group && spot.type != EnemyType.None && candidates.Contains(ToBaseType(spot.type)));
        type = friend != null ? ToBaseType(friend.type) : candidates[Utils.RandomRange(random, 0, candidates.Count - 1)];
        return true;
    }

    void InstantiateEnemy(int level, EnemyCategory ofCategory, bool withPatrol)
    {
        spawnedEnemy = Level.enemyMap.GetTemplate(type).Create(Object.Parent, Object.Position, Object.Rotation);
        spawnedEnemy.type = type;
        if (spawnedEnemy.GetInChildren<Figure>() is { } figure) People.DressFor(VisualController.GetCurrentVisual().world, figure);
        if (withPatrol && patrol.Count > 0) spawnedEnemy.Object.GetOrAdd<EnemyPatrol>().actions = patrol;
        spawnedEnemy.Setup(level, ofCategory);
    }
}
