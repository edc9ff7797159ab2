namespace Game;

/// <summary>Shows the screens of the battle.</summary>
public sealed class UIDirectorGame : UIDirector
{
    /// <summary>In a fight the arrow keys move the agent.</summary>
    public override bool KeysChoose => GetOpenPopupCount() > 0 || GetPanel<Gameplay>() is not { IsInteractable: true };

    protected override void Started()
    {
        base.Started();
        if (BoostWheel.IsDue) EnterPanel<BoostWheel>(withAnimation: true);
        else EnterPanel<Gameplay>(withAnimation: true);
    }
}
