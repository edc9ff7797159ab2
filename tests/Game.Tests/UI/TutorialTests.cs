namespace Game.Tests;

/// <summary>How the steps follow each other; the robot is led through all of them.</summary>
public sealed class TutorialTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(0, TutorialStep.CHEST_TUTORIAL)]
    [InlineData(1, TutorialStep.GOTO_INVENTORY)]
    public void WithoutAChestToWaitForNobodyIsLedToIt(int opensAtOnce, TutorialStep next)
    {
        Corvane.gameConfig.chests_instant_open_story = opensAtOnce;
        TutorialFlow.OnTutorialLevelCompleted();
        TutorialFlow.Clear();
        Assert.Equal(next, TutorialFlow.GetStep());
    }

    [Fact]
    public void TheFirstUpgradeIsShownOnlyToWhoIsThroughWithTheRest()
    {
        for (var step = TutorialStep.TUTORIAL_LEVEL; step < TutorialStep.START_GAME; step++) TutorialFlow.NextStep(save: true);
        TutorialFlow.StartUpgradeTutorial();
        TutorialFlow.CompleteUpgradeTutorial();
        Assert.Equal(TutorialStep.START_GAME, TutorialFlow.GetStep());
        TutorialFlow.NextStep(save: true);
        TutorialFlow.StartUpgradeTutorial();
        Assert.Equal(TutorialStep.UPGRADE_TUTORIAL_GOTO_INVENTORY, TutorialFlow.GetStep());
    }

    /// <summary>The parts are his the first time; who has improved a weapon before needs nobody to show him.</summary>
    [Fact]
    public void PartsForTheFirstUpgradeComeOnce()
    {
        Scenes.Load(GameUtils.MenuSceneName);
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName) && SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.IsVisible));
        TutorialFlow.ForceMainComplete();
        Assert.False(UpgradeTutorialPopup.ShouldShow);
        WorldController.SelectLevel(5);
        Assert.True(UpgradeTutorialPopup.ShouldShow);
        ItemController.Instance!.inventory.GetWeapons()[0].AddUpgradeLevels(1);
        var popup = SceneReferences.UIDirector!.GetPopup<UpgradeTutorialPopup>()!;
        for (var i = 0; i < 2; i++) popup.Show(withAnimation: false);
        Assert.Equal((Corvane.gameConfig.player_tutorial_cash, Corvane.gameConfig.player_tutorial_parts),
            (CurrencyWallet.GetCash(), CurrencyWallet.Get(WeaponCategory.SUBMACHINE_GUN)));
        Assert.False(UpgradeTutorialPopup.ShouldShow);
        Assert.Equal(TutorialStep.UPGRADE_COMPLETE, TutorialFlow.GetStep());
    }
}
