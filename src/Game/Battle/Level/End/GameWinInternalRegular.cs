/*
 * Shows the victory, then the loot, and then the chest with the way on. Attach notes the tutorial
 * state and subscribes before the fight, and Setup fills the screen. ShowNextButton waits for the
 * loot's OnDecided. Both the button and the opened chest leave through OnNextButton.
 */
namespace Game;

/// <summary>The end screen after a won story level or raid.</summary>
public sealed partial class GameWinInternalRegular : EndScreen
{
    const float NextComes = 1.1f, ButtonsSeconds = 0.25f;

    bool isTutorial;

    static LevelController Level => SceneReferences.LevelController!;
    static ChestController Chests => SceneReferences.ChestController!;
    static PlayType PlayType => GameController.GetData().playType;

    public override void Attach(EndPanel panel)
    {
        base.Attach(panel);
        // After the victory, IsInTutorialLevel would return false.
        isTutorial = TutorialFlow.IsInTutorialLevel();
        loot.OnDecided += ShowNextButton;
        chest.OnOpened += OpenChest;
    }

    public override void Setup()
    {
        // In the tutorial the experience is 0, which makes ShowVictory hide its block.
        ShowVictory(GetTitle(),
            isTutorial ? 0 : Account.GetXpForLevel(GetLootLevel(), PlayType, OperationDifficulty.EASY, Level.runData.totalStages));
        owner.director.EnterHeader<HeaderCurrency>(UIDirector.HeaderSide.RIGHT, popover: true, withAnimation: true);
        ChooseChest();
        buttonNext.Object.Active = false;
        loot.Show(TitleStands);
    }

    string GetTitle() => isTutorial ? LocalizedUIText.GetString("tutorial") : Level.gameMode.GetWonTitle(Level.runData);

    /// <summary>
    /// The game mode has to give a chest level here, because a null would throw.
    /// </summary>
    static int GetLootLevel() => Level.gameMode.GetChestLevel(Level.runData)!.Value;

    /// <summary>Shows the won chest, even if there was no free slot for it.</summary>
    void ChooseChest()
    {
        if (Chests.Latest is { } won)
        {
            chest.Show(won, isReceived: true);
            AnalyticsEvents.SendEvent_chest_obtained(won.quality.ToString(), "story_win");
            return;
        }
        var run = Level.runData;
        // No chest was received, so one is made up for display. The last area counts specially:
        // with 5 areas that is index 4.
        chest.Show(ChestController.ChestData.Create(
            ChestController.GetNextChest(PlayType, run.areaIndex == run.numAreas - 1, run.bossStage), GetLootLevel()), isReceived: false);
        if (PlayType != PlayType.STORY) return;
        // The step comes after GetNextChest, so that the chest shown is the one due before it.
        // Raids don't advance this sequence.
        Chests.StepNextGuaranteedChest();
        Chests.SaveData();
    }

    void ShowNextButton()
    {
        chest.Appear();
        WonChest.ShowWayOn(buttonNext, "on_we_go", NextWidth, chest);
        // If the chest opens for nothing, the button on doesn't spring in here.
        if (!chest.IsOpenedForNothing) SpringIn(buttonNext, NextComes, ButtonsSeconds);
    }

    public void OnNextButton()
    {
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameWin);
        owner.ExitScreen();
    }

    /// <summary>Returns to the menu, where the won chest opens.</summary>
    void OpenChest()
    {
        // The chest is stored and saved before the scene changes, so that the choice is on record
        // when the menu loads.
        Chests.data.openChest = chest.data;
        Chests.SaveData();
        CloudController.SetDirtyOffline(true);
        OnNextButton();
    }
}
