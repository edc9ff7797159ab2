namespace Game;

/// <summary>The director of the menu: it shows the first panel, then popups with news for the player.</summary>
public sealed class UIDirectorMenu : UIDirector
{
    /// <summary>These calls build large screens in advance, so that the screens open without delay. Each frame runs one call.</summary>
    readonly Queue<Action> preparations;

    int sleptBefore;

    public UIDirectorMenu() => preparations = new([() => GetPopup<MenuItemPopup>(), () => GetPopup<MenuGearPopup>(), PrepareShop, PrepareWorkshop,
        PreparePass, PrepareRaids, PrepareTower]);

    public override bool IsEarning => SceneReferences.XpChangedReactor is { IsGaining: true } || FlyingUIElement.AreFlying;

    static void PrepareShop()
    {
        if (ShopController.IsShopUnlocked()) SceneReferences.RoofStage?.Prepare(BakersStall.Template);
    }

    void PrepareWorkshop()
    {
        if (!Account.IsWorkshopUnlocked()) return;
        preparations.Enqueue(static () => SceneReferences.RoofStage?.Prepare(CoffeeMachine.Template));
        preparations.Enqueue(static () => SceneReferences.RoofStage?.Prepare(PaperShredder.Template));
        preparations.Enqueue(GetPanel<WorkshopPanel>()!.Prepare);
    }

    void PreparePass()
    {
        if (!PassController.IsPassAvailable()) return;
        preparations.Enqueue(static () => SceneReferences.RoofStage?.Prepare(SeasonLuggage.Template));
        preparations.Enqueue(GetPanel<PassPanel>()!.Prepare);
    }

    void PrepareRaids()
    {
        if (Account.IsRaidsUnlocked()) GetPopup<RaidStartPopup>()!.Prepare();
    }

    void PrepareTower()
    {
        if (!Account.IsExpeditionsUnlocked()) return;
        foreach (var look in TowerRoom.Inhabitants) preparations.Enqueue(() => People.Body(look, detail: People.NearEye));
    }

    /// <summary>Whether the menu begins with the panel for signing in. After a new world was unlocked, the menu celebrates that instead.</summary>
    static bool IsTimeToSignIn =>
        CloudFolder.IsShared && !WorldController.GetSelectedWorldProgress().newlyUnlocked && CloudImplementation.ShouldShowSignInPopup();

    protected override void Started()
    {
        base.Started();
        // Turn saving on before panels give rewards.
        GameController.SetSavingDisabled(false);
        var leadsToTower = ExpeditionController.ShouldEnterExpeditionPanel() || ExpeditionController.HasUnclaimedFloors();
        if (IsTimeToSignIn) EnterPanel<CloudSignInPanel>();
        else if (leadsToTower && ExpeditionController.CanEnterTower()) EnterPanel<ExpeditionPanel>();
        else EnterPanel<MenuViewer>();
        ExpeditionController.OnEnterExpeditionPanel();
        Vip.GrantDailies();
        AgentUnlockedPopup.WelcomeNew();
        PassEndingPopup.ShowIfDue().Forget();
        MenuItemPopup.OpenWanted();
    }

    protected override void Frame()
    {
        SceneLoader.HideIfLoaded();
        if (preparations.TryDequeue(out var make)) make();
        if (ServerClock.SecondsSlept == sleptBefore) return;
        GreetNewDay();
        CloudController.LookAgain().Forget();
    }

    protected override void FocusChanged(bool focused)
    {
        base.FocusChanged(focused);
        if (focused) GreetNewDay();
    }

    /// <summary>
    /// If the game was left open overnight, gives a VIP player the new day's raid tickets, and shows a dot wherever the day has brought something.
    /// </summary>
    void GreetNewDay()
    {
        sleptBefore = ServerClock.SecondsSlept;
        Vip.GrantDailies();
        foreach (var dot in Object.AllInChildren<NotificationBubble>()) dot.ManualCheckState();
    }
}
