namespace Game.Tests;

public class LevelTests
{
    [Fact]
    public void AKilledGameComesBackToTheSameStage()
    {
        var saves = Path.Combine(Path.GetTempPath(), $"quellmark-{Guid.NewGuid():N}");
        try
        {
            LevelController.Data killed;
            string[] enemies;
            using (var game = Quellmark.Start(saves))
            {
                NewGamePreparation.PrepareNewGame(PlayType.STORY);
                EnterLevel(game);
                for (var stage = 0; stage < 2; stage++) PassStage(game);
                (killed, enemies) = (Level.data, EnemiesOf(Level.currentStage!));
                game.Frame();
                game.Kill();
            }
            Assert.Equal(2, killed.stageIndex);

            using var again = Quellmark.Start(saves);
            EnterLevel(again);
            Assert.Equal(killed, Level.data);
            Assert.Equal(enemies, EnemiesOf(Level.currentStage!));
        }
        finally
        {
            Directory.Delete(saves, recursive: true);
        }
    }

    static LevelController Level => SceneReferences.LevelController!;

    static void EnterLevel(GameProcess game)
    {
        Scenes.Load(GameUtils.GameSceneName);
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.GameSceneName) && Level.stageLoaded));
    }

    static void PassStage(GameProcess game)
    {
        var stage = Level.currentStage!;
        stage.KillAllAliveEnemies();
        Assert.True(game.Until(stage.IsFinishOpen));
        stage.FinishStage();
        Assert.True(game.Until(() => Level.stageLoaded && Level.currentStage != stage));
    }

    static string[] EnemiesOf(Stage stage) => [.. stage.enemies.Select(enemy => $"{enemy.type} {enemy.level} at {enemy.Object.Position}")];
}
