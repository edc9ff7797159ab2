namespace Game;

/// <summary>The red dot on a tile, a button or a cell that leads to something new.</summary>
public sealed class NotificationBubble : Component
{
    public enum BubbleType
    {
        UNSET = 0,
        INVENTORY_CHANGE = 1,

        /// <summary>An agent was hired a moment ago.</summary>
        AGENT_CHANGE = 2,

        /// <summary>There are operations or a tower that the player has not seen yet.</summary>
        OPERATIONS = 4,

        /// <summary>The player has not seen the shop yet, or not today's offers.</summary>
        SHOP = 5,
        AGENT_ENHANCEMENT = 7,

        /// <summary>Any news about the agents.</summary>
        AGENT_BROAD = 8,
        AGENT_UPGRADE = 9,

        // Recipes that the player has not looked at: any recipe, one certain recipe, or any recipe of a tab.
        WORKSHOP_NEW_RECIPE = 10,
        WORKSHOP_NEW_RECIPE_SINGLE = 11,
        WORKSHOP_NEW_RECIPE_CATEGORY = 12,

        NEW_GEAR = 13,

        /// <summary>The player has enough tokens for a free weapon chest.</summary>
        SHOP_WEAPON_CHEST_TOKENS = 14,
    }

    /// <summary>Each of these reasons shows the bubble.</summary>
    public BubbleType[] types = [];

    /// <summary>The agent whose news the bubble shows; UNSET means all agents.</summary>
    public AgentId agentID = AgentId.UNSET;

    public RecipeId workshopRecipeId;
    public RecipeCategory workshopRecipeCategory;

    public Rect visual = null!;

    bool hasAgentJoined, hasStarted, isOnline;

    static Inventory Inventory => ItemController.Instance!.inventory;

    /// <summary>Code that changes a reason for the bubble must call this.</summary>
    public void ManualCheckState()
    {
        isOnline = ServerClock.IsSynchronised;
        visual.Object.Active = Array.Exists(types, IsDue);
    }

    bool IsDue(BubbleType type) => type switch
    {
        BubbleType.INVENTORY_CHANGE => Inventory.AnyNewWeapons() || Inventory.AnyNewGear(),
        BubbleType.NEW_GEAR => Inventory.AnyNewGear(),
        BubbleType.AGENT_CHANGE => hasAgentJoined,
        BubbleType.OPERATIONS =>
        OperationController.IsUnlocked() && OperationController.HasNewOperations() || ExpeditionController.HasNewExpedition(),
        BubbleType.SHOP => isOnline && ShopController.IsShopUnlocked() && (!ShopPackOffers.WereSeen || DailyOffers.HasNewDailyOffers()),
        BubbleType.SHOP_WEAPON_CHEST_TOKENS =>
            ShopController.IsShopUnlocked() && ShopController.IsWeaponChestFree() && !ShopController.HasSeenCurrentFeaturedWeapon(),
        BubbleType.AGENT_ENHANCEMENT => AgentUtils.ShouldShowNotificationEnhancementNotSelected(agentID),
        BubbleType.AGENT_UPGRADE => AgentUtils.ShouldShowNotificationUpgrade(agentID),
        BubbleType.AGENT_BROAD => AgentUtils.ShouldShowNotificationUnlock() || AgentUtils.ShouldShowNotificationUpgrade(agentID)
            || AgentUtils.ShouldShowNotificationEnhancementNotSelected(agentID),
        BubbleType.WORKSHOP_NEW_RECIPE => Account.IsWorkshopUnlocked() && Workshop.AnyNewRecipes(),
        BubbleType.WORKSHOP_NEW_RECIPE_SINGLE =>
            Account.IsWorkshopUnlocked() && workshopRecipeId != RecipeId.UNSET && !Workshop.IsRecipeSeen(workshopRecipeId),
        BubbleType.WORKSHOP_NEW_RECIPE_CATEGORY => Account.IsWorkshopUnlocked() && Workshop.AnyNewRecipesInCategory(workshopRecipeCategory),
        _ => false,
    };

    /// <summary>The player may have seen the news on another screen in the meantime.</summary>
    protected override void Enabled()
    {
        if (hasStarted) ManualCheckState();
    }

    protected override void Frame()
    {
        if (isOnline != ServerClock.IsSynchronised) ManualCheckState();
    }

    protected override void Started()
    {
        hasStarted = true;
        Inventory.OnInventoryChanged += ManualCheckState;
        Inventory.OnAgentUnlocked += Inventory_OnAgentUnlocked;
        CurrencyWallet.OnCurrenciesChanged += ForgetNewcomer;
        if (types.Contains(BubbleType.AGENT_CHANGE)) SceneReferences.UIDirector!.GetPanel<MenuAgentPanel>()!.OnHidden += ForgetNewcomer;
        MenuViewer.OnViewEntered += MenuViewer_OnViewEntered;
        ManualCheckState();
    }

    protected override void Destroyed()
    {
        MenuViewer.OnViewEntered -= MenuViewer_OnViewEntered;
        CurrencyWallet.OnCurrenciesChanged -= ForgetNewcomer;
        if (ItemController.Instance == null) return;
        Inventory.OnInventoryChanged -= ManualCheckState;
        Inventory.OnAgentUnlocked -= Inventory_OnAgentUnlocked;
    }

    /// <summary>The page that the player just left may have marked its news as seen.</summary>
    void MenuViewer_OnViewEntered(MenuView view) => ManualCheckState();

    void Inventory_OnAgentUnlocked(AgentId agent)
    {
        hasAgentJoined = true;
        ManualCheckState();
    }

    /// <summary>Called when the player leaves the agents' screen, or earns or spends something.</summary>
    void ForgetNewcomer()
    {
        hasAgentJoined = false;
        ManualCheckState();
    }
}

public static class NotificationBubbles
{
    extension(Rect rect)
    {
        public NotificationBubble Bubble(params NotificationBubble.BubbleType[] types)
        {
            // The bubble must keep running while its dot is switched off.
            var place = rect.Child("Bubble").Stretch().Loose();
            var bubble = place.Object.Add<NotificationBubble>();
            (bubble.types, bubble.visual) = (types, place.Mark());
            return bubble;
        }
    }
}
