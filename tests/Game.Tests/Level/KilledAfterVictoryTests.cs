/*
 * Wins a level, stops the game at some moment in the following seconds, and compares the last
 * state of that process with what a new process loads from the same directory. PlayAndKill does
 * the first part, and Look reads the same four values on both sides.
 */
namespace Game.Tests;

/// <summary>Kills the game at different moments after a victory, and then checks the saved rewards.</summary>
public sealed class KilledAfterVictoryTests
{
    /// <summary>
    /// Found is picked up in the stage, and LeftBehind is offered on the victory screen. So the
    /// cash is 25 before the claim and 505 after it.
    /// </summary>
    const int Moments = 12, Found = 25, LeftBehind = 480;

    const float SecondsToMenu = 13;

    [Fact]
    public void TheShownRewardsAreSavedExactlyOnce()
    {
        var chance = new Random(20);
        var seen = new HashSet<int>();
        for (var moment = 0; moment < Moments; moment++)
        {
            var saves = Directory.CreateTempSubdirectory("killed").FullName;
            // Each moment lies in its own slice of 13 / 12, or about 1.08 s: the first between 0
            // and 1.08 s, the last between 11.92 and 13 s. The fixed seed repeats the same moments
            // in each run.
            var after = (moment + chance.NextSingle()) * SecondsToMenu / Moments;
            var shown = PlayAndKill(saves, after);
            using var again = Quellmark.Start(saves, seed: 1);
            Scenes.Load(GameUtils.MenuSceneName);
            Assert.True(again.Until(() => SceneReferences.ChestController != null));
            var kept = Look();
            Assert.True(shown == kept, $"The game was killed {after} s after the victory. Cash, experience, chests and level were {shown} then, "
                + $"but {kept} after the restart.");
            seen.Add(kept.Cash);
            again.Kill();
            Directory.Delete(saves, recursive: true);
        }
        // Both amounts must occur, which proves that some kills came before the claim and others
        // after it.
        Assert.Equal([Found, Found + LeftBehind], seen.Order());
    }

    static (int Cash, long Experience, int Chests, int Level) PlayAndKill(string saves, float seconds)
    {
        using var game = Quellmark.Start(saves, seed: 1);
        TutorialFlow.ForceMainComplete();
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        game.EnterLevel();
        game.Run(0.5f);
        ((HouseAds)Ads.Provider).course = HouseAds.Course.Pays;
        var (level, drops) = (SceneReferences.LevelController!, SceneReferences.DropController!);
        // In the last stage, FinishStage wins the level instead of leading to another stage.
        level.data.stageIndex = level.runData.totalStages - 1;
        // The loop runs over a copy, because destroying an enemy can change the list.
        foreach (var enemy in level.currentStage!.enemies.ToArray()) enemy.Object.DestroyNow();
        var loot = new LootList();
        loot.AddCash(Found);
        drops.DropAll(loot, SceneReferences.Player!.Object.Position + Vector3.One);
        game.Run(2);
        drops.Unpicked.currencyData.cash = LeftBehind;
        level.currentStage.FinishStage();
        // The buttons are tapped as soon as they are ready, so a later kill comes further along
        // the way through the screen to the menu.
        for (var left = seconds; left > 0; left -= 0.1f)
        {
            game.Run(0.1f);
            if (SceneReferences.UIDirector?.GetPanel<GameWin>() is not { IsVisible: true, activeInternal: GameWinInternalRegular won }) continue;
            foreach (var button in (Button[])[won.loot.buttonClaim, won.buttonNext])
                if (button.Object is { ActiveInTree: true, LocalScale.X: 1 }) game.Tap(button);
        }
        var shown = Look();
        game.Kill();
        return shown;
    }

    static (int Cash, long Experience, int Chests, int Level) Look()
    {
        // Where no ChestController exists, the chests are read from storage.
        var chests = SceneReferences.ChestController?.data ?? GameStorage.LoadOrNew<ChestController.Data>();
        return (CurrencyWallet.GetCash(), Account.GetCurrentXP(), chests.ownedChests!.Count, WorldController.GetSelectedLevel());
    }
}
