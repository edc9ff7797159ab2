namespace Game;

/// <summary>The director of the menu: it shows the first panel and, one by one, what the player should hear of.</summary>
public sealed class UIDirectorMenu : UIDirector
{
    protected override void Started()
    {
        base.Started();
        // First, for the panel brings rewards.
        GameController.SetSavingDisabled(false);
        EnterPanel<MenuViewer>(withAnimation: true);
        Vip.GrantDailies();
        // The largest cards are made while the menu is still being loaded, and not when somebody asks for them.
        GetPopup<MenuItemPopup>();
        GetPopup<MenuGearPopup>();
    }

    protected override void Frame() => SceneLoader.HideIfLoaded();
}
