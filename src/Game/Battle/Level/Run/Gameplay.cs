/*
 * Runs the screen of a fight: it chooses the headers for the current stage, opens the pause panel
 * and passes the developers' buttons on to the controllers. Show and each loaded stage lead to
 * RefreshHeaders, which reads the state afresh from the LevelController. If the stage has a
 * miniboss, the controls stay hidden until its header has come in, and the header's event then
 * calls RefreshHeaders again. Subscriptions last from Enabled to Disabled.
 */
namespace Game;

/// <summary>The interface during a fight.</summary>
[KnownIn(SceneKind.Game)]
public sealed partial class Gameplay : UIPanel
{
    const float ControlsFade = 0.4f, AsideFade = 0.3f;

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        // Headers left by another panel go first, since RefreshHeaders removes a center header
        // only when there is no stage.
        director.ExitAllHeaders(withAnimation);
        RefreshHeaders();
        RefreshDebugButtons();
    }

    /// <summary>
    /// Shows the headers and buttons for the current stage.
    /// While a miniboss is being introduced, only the miniboss's header is visible.
    /// </summary>
    public void RefreshHeaders()
    {
        var stage = SceneReferences.LevelController?.currentStage;
        // True without a stage or without a miniboss. With a miniboss it becomes true only when
        // its header exists and has finished coming in.
        var isIntroduced = stage?.GetMiniboss() == null || Introduction is { } header && header.IsAnimatedIn();
        // A hidden button also blocks OnPauseButton, so a loss of focus during an introduction
        // cannot pause the battle. GameController.Frame tries again until it can.
        pauseButton.Object.Active = stage != null && SceneReferences.LevelController is { runData.win: false } && isIntroduced;
        StepAside(!isIntroduced);
        if (stage == null) director.ExitAllHeaders(withAnimation: true);
        else if (stage.GetMiniboss() == null) director.EnterHeader<HeaderLevel>(UIDirector.HeaderSide.CENTER, popover: false, withAnimation: true);
        else director.EnterHeader<HeaderMiniboss>(UIDirector.HeaderSide.CENTER, popover: false, withAnimation: true);
        if (stage != null && stage.GetMiniboss() == null && SceneReferences.LevelController!.gameMode.PaysOnTheWay)
            director.EnterHeader<HeaderCurrency>(UIDirector.HeaderSide.RIGHT, popover: false, withAnimation: true);
        else director.ExitAllRightHeaders(withAnimation: false);
    }

    HeaderMiniboss? Introduction => director.GetHeader<HeaderMiniboss>();

    void StepAside(bool aside)
    {
        foreach (var group in (CanvasGroup[])[weaponSelection.canvasGroup, agentPlate.canvasGroup, ultimate, arrows])
        {
            // A fade that still runs would otherwise go on changing the opacity and bring a hidden
            // group back.
            Tween.Kill(group);
            if (aside) group.Alpha = 0;
            else group.FadeTo(1, AsideFade);
        }
    }

    void HeaderMiniboss_OnOpenAnimFinished()
    {
        // The introduction is over, so this second refresh brings back the pause button and the
        // groups that StepAside has hidden.
        if (SceneReferences.LevelController?.currentStage?.GetMiniboss() != null) RefreshHeaders();
    }

    public void OnPauseButton() => OnPauseButton(withAnimation: true);

    /// <returns>whether the battle is paused now</returns>
    public bool OnPauseButton(bool withAnimation)
    {
        // Refuses if the player is missing or dead, or if the button or anything above it is
        // inactive. GameController.TryPause relies on the result to know whether it has paused the
        // battle itself.
        if (SceneReferences.Player is not { alive: true } || !pauseButton.Object.ActiveInTree) return false;
        director.EnterPanel<Pause>(withAnimation);
        return true;
    }

    public void RefreshDebugButtons() =>
        killAllEnemiesButton.Object.Active = skipStageButton.Object.Active = BattleRules.Current.debugButtonsVisible;

    public void OnKillAllEnemiesButton() => SceneReferences.LevelController!.currentStage?.KillAllEnemies();

    public void OnSkipStageButton() => SceneReferences.GameController!.QuickCompleteStageWithLoot();

    protected override void Enabled()
    {
        var level = SceneReferences.LevelController!;
        level.OnStageLoaded += LevelController_OnStageLoaded;
        level.OnLevelCompleted += LevelController_OnLevelCompleted;
        if (Introduction is { } header) header.OnOpenAnimFinished += HeaderMiniboss_OnOpenAnimFinished;
    }

    protected override void Disabled()
    {
        if (Introduction is { } header) header.OnOpenAnimFinished -= HeaderMiniboss_OnOpenAnimFinished;
        // Without a LevelController there is nothing left to unsubscribe from.
        if (SceneReferences.LevelController is not { } level) return;
        level.OnStageLoaded -= LevelController_OnStageLoaded;
        level.OnLevelCompleted -= LevelController_OnLevelCompleted;
    }

    void LevelController_OnLevelCompleted()
    {
        pauseButton.Object.Active = false;
        weaponSelection.canvasGroup.FadeTo(0, ControlsFade);
        ultimate.FadeTo(0, ControlsFade);
    }

    void LevelController_OnStageLoaded()
    {
        // If the panel cannot be used now, nothing is refreshed, and Show catches up when the
        // panel is entered again.
        if (IsInteractable) RefreshHeaders();
    }

    // This panel appears and disappears immediately, because a fight does not wait for animations.

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);
}
