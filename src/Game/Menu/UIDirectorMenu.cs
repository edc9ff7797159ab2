namespace Game;

/// <summary>The director of the menu: it shows the first panel and, one by one, what the player should hear of.</summary>
public sealed class UIDirectorMenu : UIDirector
{
    protected override void Started()
    {
        base.Started();
        EnterPanel<MainMenu>(withAnimation: true);
        GameController.SetSavingDisabled(false);
    }

    protected override void Frame()
    {
        SceneLoader.HideIfLoaded();
        // Whoever has nothing left to go back from is asked whether to leave.
        if (GetOpenPopupCount() == 0 && AndroidBackButton.GetButtonCount() == 0 && AndroidBackButton.TakePress())
            AppendPopup<ExitPopup>(withAnimation: true, hideOthers: true);
    }
}
