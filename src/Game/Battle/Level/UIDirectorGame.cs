namespace Game;

public sealed class UIDirectorGame : UIDirector
{
    /// <summary>Whether the arrow keys move between buttons. In a fight they move the agent.</summary>
    public override bool KeysChoose => GetOpenPopupCount() > 0 || GetPanel<Gameplay>() is not { IsInteractable: true };

    protected override void Started()
    {
        base.Started();
        if (BoostWheel.IsDue) EnterPanel<BoostWheel>();
        else EnterPanel<Gameplay>();
    }
}
