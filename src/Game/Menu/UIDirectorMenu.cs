namespace Game;

/// <summary>The director of the menu: it shows the first panel and, one by one, what the player should hear of.</summary>
public sealed class UIDirectorMenu : UIDirector
{
    /// <summary>They are made while the loading screen fades, one a frame, and not when somebody asks for them.</summary>
    readonly Queue<Action> largeCards;

    public UIDirectorMenu() => largeCards = new([() => GetPopup<MenuItemPopup>(), () => GetPopup<MenuGearPopup>()]);

    protected override void Started()
    {
        base.Started();
        // First, for the panel brings rewards.
        GameController.SetSavingDisabled(false);
        EnterPanel<MenuViewer>(withAnimation: true);
        Vip.GrantDailies();
        AgentUnlockedPopup.WelcomeNew();
    }

    protected override void Frame()
    {
        SceneLoader.HideIfLoaded();
        if (largeCards.TryDequeue(out var make)) make();
    }
}
