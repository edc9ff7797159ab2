namespace Game;

/// <summary>The director of the menu: it shows the first panel, and then popups with news for the player.</summary>
public sealed class UIDirectorMenu : UIDirector
{
    /// <summary>
    /// Each function builds a large screen. One function runs in each frame while the loading screen fades, so that these screens open without delay
    /// later.
    /// </summary>
    readonly Queue<Action> largeThings;

    int sleptBefore;

    public UIDirectorMenu() => largeThings = new([() => GetPopup<MenuItemPopup>(), () => GetPopup<MenuGearPopup>(), PrepareShop, PrepareWorkshop,
        PreparePass, PrepareRaids, PrepareTower]);

    public override bool IsEarning => SceneReferences.XpChangedReactor is { IsGaining: true } || FlyingUIElement.AreFlying;

    static void PrepareShop()
    {
        if (ShopController.IsShopUnlocked()) SceneReferences.RoofStage?.Prepare(BakersStall.Template);
    }

    void PrepareWorkshop()
    {
        if (!Account.IsWorkshopUnlocked()) return;
        largeThings.Enqueue(static () => SceneReferences.RoofStage?.Prepare(CoffeeMachine.Template));
        largeThings.Enqueue(static () => SceneReferences.RoofStage?.Prepare(PaperShredder.Template));
        largeThings.Enqueue(GetPanel<WorkshopPanel>()!.Prepare);
    }

    void PreparePass()
    {
        if (!PassController.IsPassAvailable()) return;
        largeThings.Enqueue(static () => SceneReferences.RoofStage?.Prepare(SeasonLuggage.Template));
        largeThings.Enqueue(GetPanel<PassPanel>()!.Prepare);
    }

    void PrepareRaids()
    {
        if (Account.IsRaidsUnlocked()) GetPopup<RaidStartPopup>()!.Prepare();
    }

    void PrepareTower()
    {
        if (!Account.IsExpeditionsUnlocked()) return;
        foreach (var look in TowerRoom.Inhabitants) largeThings.Enqueue(() => People.Body(look, detail: People.NearEye));
    }

    /// <summary>A new world is celebrated before the player is asked to sign in.</summary>
    static bool IsTimeToSignIn =>
        CloudFolder.IsShared && !WorldController.GetSelectedWorldProgress().newlyUnlocked && CloudImplementation.ShouldShowSignInPopup();

    protected override void Started()
    {
        base.Started();
        // Saving must be possible before the panel opens, because the panel gives rewards.
        GameController.SetSavingDisabled(false);
        if (IsTimeToSignIn) EnterPanel<CloudSignInPanel>(withAnimation: true);
        else
        {
            EnterPanel<MenuViewer>(withAnimation: true);
            if (ExpeditionController.ShouldEnterExpeditionPanel() && ExpeditionController.CanEnterTower() && GetOpenPopupCount() == 0)
                EnterPanel<ExpeditionPanel>(withAnimation: true);
            ExpeditionController.OnEnterExpeditionPanel();
        }
        Vip.GrantDailies();
        AgentUnlockedPopup.WelcomeNew();
        PassEndingPopup.ShowIfDue().Forget();
        MenuItemPopup.OpenWanted();
    }

    protected override void Frame()
    {
        SceneLoader.HideIfLoaded();
        if (largeThings.TryDequeue(out var make)) make();
        if (ServerClock.SecondsSlept == sleptBefore) return;
        GreetNewDay();
        CloudController.LookAgain().Forget();
    }

    protected override void FocusChanged(bool focused)
    {
        base.FocusChanged(focused);
        if (focused) GreetNewDay();
    }

    /// <summary>Gives the gifts of a new day when the game was left open overnight.</summary>
    void GreetNewDay()
    {
        sleptBefore = ServerClock.SecondsSlept;
        Vip.GrantDailies();
    }
}
