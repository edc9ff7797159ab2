/*
 * Checks which enemies a stage puts on its spots. Each test starts the game, enters a bare scene
 * made by EmptyLevel, and gives its LevelController a FourShooters mode, whose answers are fixed.
 * Then it attaches a stage, built by hand or from a recipe, wakes it and calls Stage.Setup. The
 * results are read from the stage's spots and enemies.
 */
namespace Game.Tests;

public class EnemySpotTests
{
    const int StageWithOneThrower = 635;

    /// <summary>The enemies must be the same on every machine and in every version of the game.</summary>
    [Fact]
    public void ASeedAlwaysBringsTheSameEnemies()
    {
        using var game = Quellmark.Start();
        GameProcess.Current.Scenes.Enter(EmptyLevel());
        var level = SceneReferences.LevelController!;
        level.gameMode = new FourShooters();
        level.enemyMap = new() { trades =
            [new() { category = EnemyCategory.Ranged, types = [EnemyType.Pistol, EnemyType.UziUser, EnemyType.Shotgun] }] };
        level.data.stageSeed = 1;
        var root = new SceneObject("Stage");
        var stage = level.currentStage = root.Add<Stage>();
        // The spots are named after their index, so the assertion can compare their order after
        // Setup with the order in which they were made.
        for (var i = 0; i < 4; i++)
        {
            var spot = new SceneObject($"{i}") { Parent = root }.Add<EnemySpot>();
            (spot.category, spot.canBeElite) = (EnemyCategory.Ranged, true);
        }
        root.Parent = level.Object;
        root.Wake();

        stage.Setup();

        // Setup reorders the spots from 0, 1, 2, 3 to 0, 3, 2, 1. These lists depend on the
        // sequence of random draws for seed 1, so one more draw, or draws in another order, can
        // change them.
        Assert.Equal(["0", "3", "2", "1"], stage.enemySpots.Select(spot => spot.Name));
        Assert.Equal([EnemyType.Pistol, EnemyType.Shotgun, EnemyType.ShotgunElite, EnemyType.UziUserElite],
            stage.enemySpots.Select(spot => spot.spawnedEnemy!.type));
        // An elite has the usual level 1 plus 5 from GetEliteLevelAdd, which makes 6.
        Assert.Equal([1, 1, 6, 6], stage.enemySpots.Select(spot => spot.spawnedEnemy!.level));
    }

    [Fact]
    public void TheNewKindOfEnemyGetsTheFirstSpot()
    {
        using var game = Quellmark.Start();
        GameProcess.Current.Scenes.Enter(EmptyLevel());
        // This makes sure that the real configuration introduces the enemy that the mode below
        // names as its new face.
        Assert.Equal([EnemyType.Grenadier], WorldController.GetNewFaces(WorldType.CITY, area: 0, level: 2));
        var level = SceneReferences.LevelController!;
        (level.gameMode, level.data.stageSeed) = (new FourShooters { NewFace = EnemyType.Grenadier }, 1);
        var root = StageRecipe.Build(StageWithOneThrower, WorldType.CITY);
        var stage = level.currentStage = root.Get<Stage>()!;
        root.Parent = level.Object;
        root.Wake();

        stage.Setup();

        // The number comes from GetEnemyCount, so the new enemy takes one of the four places and
        // is not added as a fifth.
        Assert.Equal(4, stage.enemies.Count);
        Assert.Equal(EnemyType.Grenadier, stage.enemySpots[0].spawnedEnemy!.type);
    }

    [Fact]
    public void AStageWithAMinibossBeginsWithNoOtherEnemy()
    {
        using var game = Quellmark.Start();
        GameProcess.Current.Scenes.Enter(EmptyLevel());
        var level = SceneReferences.LevelController!;
        // A new face is set as well, so the miniboss must displace it along with the four usual
        // enemies. ShouldStageHaveMiniboss still returns false, so the configuration alone has to
        // bring the miniboss.
        level.gameMode = new FourShooters { NewFace = EnemyType.Grenadier, Miniboss = new() { type = EnemyType.BatMiniBoss } };
        var root = StageRecipe.Build(StageWithOneThrower, WorldType.CITY);
        var stage = level.currentStage = root.Get<Stage>()!;
        root.Parent = level.Object;
        root.Wake();

        stage.Setup();

        Assert.Equal([EnemyType.BatMiniBoss], stage.enemies.Select(static enemy => enemy.type));
    }

    static Scene EmptyLevel()
    {
        var scene = new Scene("Test");
        scene.Add(new("Start")).Add<Runner>();
        scene.Add(new("Level")).Add<LevelController>();
        scene.Add(new("World")).Add<WorldController>();
        return scene;
    }

    /// <summary>
    /// The answers don't depend on the stage index, which leaves the seed, the spots and the two
    /// optional properties to decide the result. NewFace and Miniboss are null unless a test sets
    /// them.
    /// </summary>
    sealed class FourShooters : IGameMode
    {
        public MinibossConfig? GetMinibossConfig() => Miniboss;
        public bool ShouldStageHaveMiniboss() => false;
        public WorldType GetWorldType() => WorldType.CITY;
        public int GetNumStages() => 1;
        public float GetDensity(int stageIndex) => 1;
        public EnemyCount GetEnemyCount(int stageIndex) => new() { min = 4 };
        public int GetEnemyLevel(int stageIndex) => 1;
        public int GenerateNewStageId(int stageIndex) => 617;
        public uint GetSeed(int stageIndex) => 1;
        public bool IsEnemyTypeAllowed(EnemyType type) => true;
        public float GetEliteChance(int stageIndex) => 0.25f;
        public int GetEliteLevelAdd(int stageIndex) => 5;
        public string GetAnalyticsContext() => "";
        public EnemyType? NewFace { get; init; }
        public MinibossConfig? Miniboss { get; init; }
        public EnemyType? GetNewFace(int stageIndex) => NewFace;
    }
}
