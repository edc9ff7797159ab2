/*
 * Fills a stage with thirty melee enemies and times frames of the game while they walk after the
 * player. The callback before a frame moves the player between two places 11 m apart, so that the
 * crowd always has somewhere to go. It also counts walking enemies, which shows whether the
 * measured load was real.
 */
namespace Bench;

/// <summary>Measures a frame in which thirty enemies follow the agent.</summary>
static class Enemies
{
    const int People = 30, FramesInAPlace = 150;

    public static void Run()
    {
        using var game = Quellmark.Start(seed: 1);
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        Scenes.Load(GameUtils.GameSceneName);
        game.Until(static () => SceneReferences.LevelController is { stageLoaded: true });
        game.Run(2);
        var (player, stage) = (SceneReferences.Player!, SceneReferences.LevelController!.currentStage!);
        foreach (var enemy in stage.enemies) enemy.Object.DestroyNow();
        stage.enemies.Clear();
        player.attackModule!.timerPausers.Add(stage);

        Vector3[] places = [stage.text.Start, stage.text.Start + new Vector3(0, 0, 11)];
        // Enemies with guns would stand and aim.
        var kinds = EnemyMap.Loaded.GetTypes(EnemyCategory.Melee);
        for (var i = 0; i < People; i++)
        {
            Navigation.Nearest(places[1] + RandomSource.InsideCircle.ToXZ() * 6, 10, out var place);
            var enemy = EnemyTemplates.Get(kinds[i % kinds.Count]).Create(stage.Object, place);
            enemy.Get<EnemyArrival>()?.Remove();
            enemy.Setup(1, EnemyCategory.None);
            stage.AddEnemy(enemy);
            enemy.SetAttackTarget(player);
            enemy.attackModule!.timerPausers.Add(stage);
        }
        var (frames, walking) = (0, 0L);
        var crowd = new Measure(() => game.Frame(), rounds: 2000, warmUp: 600, ownTime: true, before: () =>
        {
            walking += stage.enemies.Count(static enemy => enemy.GetVelocity().Length() > 0.5f);
            // This keeps the enemies walking.
            if (frames++ % FramesInAPlace == 0) player.Teleport(places[frames / FramesInAPlace % 2], continuous: false);
            player.health = player.maxHealth;
        });
        // The counter rises once for each count of walkers, warm-up included, so the quotient is
        // the average for a frame.
        Console.WriteLine($"Of the thirty enemies {walking / (double)frames:0} walk on average.");
        Measure.Report("frame with thirty enemies, median", crowd.Median, 1);
        Measure.Report("frame with thirty enemies, p99", crowd.P99, 1);
    }
}
