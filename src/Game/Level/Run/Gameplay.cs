namespace Game;

/// <summary>What lies over the battle while it is fought.</summary>
[KnownIn(SceneKind.Game)]
public sealed partial class Gameplay : UIPanel
{
    const float WeaponsFade = 0.4f;

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        director.ExitAllHeaders(withAnimation);
        RefreshHeaders();
    }

    /// <summary>What stands above the battle depends on who fights in it.</summary>
    public void RefreshHeaders()
    {
        pauseButton.Object.Active = SceneReferences.LevelController is { currentStage: not null, runData.win: false };
        if (SceneReferences.LevelController?.currentStage == null) director.ExitAllHeaders(withAnimation: true);
        else director.EnterHeader<HeaderLevel>(UIDirector.HeaderSide.CENTER, popover: false, withAnimation: true);
    }

    public void OnPauseButton() => OnPauseButton(withAnimation: true);

    /// <summary>Whoever has fallen, or has won, has nothing to pause.</summary>
    /// <returns>whether the battle is paused now</returns>
    public bool OnPauseButton(bool withAnimation)
    {
        if (SceneReferences.Player is not { alive: true } || !pauseButton.Object.ActiveInTree) return false;
        director.EnterPanel<Pause>(withAnimation);
        return true;
    }

    protected override void Enabled()
    {
        var level = SceneReferences.LevelController!;
        level.OnStageLoaded += LevelController_OnStageLoaded;
        level.OnLevelCompleted += LevelController_OnLevelCompleted;
    }

    protected override void Disabled()
    {
        if (SceneReferences.LevelController is not { } level) return;
        level.OnStageLoaded -= LevelController_OnStageLoaded;
        level.OnLevelCompleted -= LevelController_OnLevelCompleted;
    }

    void LevelController_OnLevelCompleted()
    {
        pauseButton.Object.Active = false;
        weaponSelection.canvasGroup.FadeTo(0, WeaponsFade);
    }

    void LevelController_OnStageLoaded()
    {
        if (IsInteractable) RefreshHeaders();
    }

    // It is there at once: whoever fights cannot wait for a fade.

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);
}
