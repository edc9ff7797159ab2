namespace Game;

/// <summary>What lies over the battle while it is fought.</summary>
[KnownIn(SceneKind.Game)]
public sealed partial class Gameplay : UIPanel
{
    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        director.ExitAllHeaders(withAnimation);
        RefreshHeaders();
    }

    /// <summary>What stands above the battle depends on who fights in it.</summary>
    public void RefreshHeaders()
    {
        if (SceneReferences.LevelController?.currentStage == null) director.ExitAllHeaders(withAnimation: true);
        else director.EnterHeader<HeaderLevel>(UIDirector.HeaderSide.CENTER, popover: false, withAnimation: true);
    }

    protected override void Enabled() => SceneReferences.LevelController!.OnStageLoaded += LevelController_OnStageLoaded;

    protected override void Disabled()
    {
        if (SceneReferences.LevelController is { } level) level.OnStageLoaded -= LevelController_OnStageLoaded;
    }

    void LevelController_OnStageLoaded()
    {
        if (IsInteractable) RefreshHeaders();
    }

    // It is there at once: whoever fights cannot wait for a fade.

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);
}
