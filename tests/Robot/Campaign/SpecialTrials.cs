using System.Globalization;

namespace Robot;

/// <summary>
/// Lets everybody who has a special attack use it again and again on somebody who never shoots and steps out of marked ground, and on
/// somebody who stands: with the combat power that the level recommends, who reads it keeps half his health.
/// </summary>
static class SpecialTrials
{
    public const string Option = "--specials";

    const int Level = 40, Times = 6;

    /// <summary>Of his health.</summary>
    const float Bearable = 0.5f;

    public static int Run()
    {
        var kinds = FindSpecialists();
        var results = new (float Stands, float Reads)[kinds.Count];
        var atOnce = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };
        Parallel.For(0, kinds.Count, atOnce, i => results[i] = (Play(kinds[i].Kind, reads: false), Play(kinds[i].Kind, reads: true)));
        Console.WriteLine("kind                      special                    lives lost by who stands  and who reads it");
        for (var i = 0; i < kinds.Count; i++)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{kinds[i].Kind,-26}{kinds[i].Special,-27}{results[i].Stands,24:0.00}{results[i].Reads,18:0.00}{(results[i].Reads > Bearable ? "  too much" : "")}"));
        return results.Any(static result => result.Reads > Bearable) ? 1 : 0;
    }

    /// <summary>Everybody once: the elite where only elites know it. Minibosses have traits and friends besides.</summary>
    static List<(EnemyType Kind, string Special)> FindSpecialists()
    {
        using var game = Quellmark.Start();
        return
        [
            .. from kind in EnemyMap.Loaded.trades.SelectMany(static trade => trade.types)
               let own = EnemyTemplates.Get(kind).Sample.Get<SpecialActiveBase>()
               let special = own ?? (Enum.IsDefined(kind + 1) ? EnemyTemplates.Get(kind + 1).Sample.Get<SpecialActiveBase>() : null)
               where special != null
               select (own != null ? kind : kind + 1, special.GetType().Name),
        ];
    }

    /// <returns>the health that one attack costs, as a share of all</returns>
    static float Play(EnemyType kind, bool reads)
    {
        using var game = new Session(new(null, "", Seed: 1, 1280, 720, HasWindow: false, new()));
        WorldController.SelectLevel(Level);
        Enter(game);
        Outfit.Wear(turn: 1);
        Enter(game);
        var player = SceneReferences.Player!;
        var stage = SceneReferences.LevelController!.currentStage!;
        game.Until(() => stage.state == StageState.STARTED, within: 10);
        foreach (var enemy in stage.enemies) enemy.Object.DestroyNow();
        stage.enemies.Clear();

        var (lost, home) = (0f, player.Object.Position);
        player.OnClampedDamageTaken += (damage, _, _) => lost += damage / player.maxHealth;
        game.Played += () => player.health = player.maxHealth;
        player.attackModule!.timerPausers.Add(game);
        var (stick, caution) = (new Stick(game), new Caution());
        for (var time = 0; time < Times; time++)
        {
            player.Teleport(home, continuous: false);
            var soldier = Bring(kind, stage, player);
            var special = soldier.Get<SpecialActiveBase>()!;
            for (var end = game.Now + 8; game.Now < end; game.Frame())
            {
                // With his usual weapon he does nothing here.
                if (special.Phase == SpecialPhase.None && soldier.state != SoldierState.SPECIAL) soldier.IsEnabled = false;
                var push = reads ? caution.Correct(new(), default) : default;
                if (push != default) stick.Push(push);
                else stick.Release();
            }
            stick.Release();
            soldier.Object.DestroyNow();
            stage.enemies.Clear();
        }
        return lost / Times;
    }

    static void Enter(Session game)
    {
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        GameStorage.Save(new LevelController.Data { currentStageId = 617, stageSeed = 1 });
        var load = Scenes.Load(GameUtils.GameSceneName);
        game.Until(() => load.IsDone && SceneReferences.LevelController!.stageLoaded, within: 10);
    }

    static Soldier Bring(EnemyType kind, Stage stage, Player player)
    {
        var likes = EnemyTemplates.Get(kind).Sample.Get<SpecialActiveBase>()!.distanceLimits;
        var soldier = (Soldier)EnemyTemplates.Get(kind).Create(stage.Object, player.Object.Position + new Vector3(0, 0, likes.X + 1.5f), Rotations.Yaw(180));
        soldier.Get<EnemyArrival>()?.Remove();
        soldier.Setup(SceneReferences.LevelController!.GetEnemyLevelForCurrentStage(), EnemyCategory.None);
        stage.AddEnemy(soldier);
        soldier.SetAttackTarget(player);
        soldier.state = SoldierState.SPECIAL;
        return soldier;
    }
}
