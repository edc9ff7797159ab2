namespace Game;

/// <summary>A red dot on a button. It tells the player about something new, such as a recipe, or about an agent that can be improved.</summary>
public sealed class NotificationBubble : Component
{
    public enum BubbleType
    {
        UNSET = 0,
        INVENTORY_CHANGE = 1,

        /// <summary>The player has just got a new agent, for example as a reward.</summary>
        AGENT_CHANGE = 2,

        OPERATIONS = 4,
        SHOP = 5,
        AGENT_ENHANCEMENT = 7,

        /// <summary>
        /// Combines <see cref="AGENT_ENHANCEMENT"/> and <see cref="AGENT_UPGRADE"/>. The dot also appears when an agent can be hired.
        /// </summary>
        AGENT_BROAD = 8,

        AGENT_UPGRADE = 9,

        WORKSHOP_NEW_RECIPE = 10,
        WORKSHOP_NEW_RECIPE_SINGLE = 11,
        WORKSHOP_NEW_RECIPE_CATEGORY = 12,

        NEW_GEAR = 13,
        SHOP_WEAPON_CHEST_TOKENS = 14,
    }

    public BubbleType[] types = [];

    /// <summary>The agent whose possible improvements make the dot appear. UNSET stands for any agent.</summary>
    public AgentId agentID = AgentId.UNSET;

    public RecipeId workshopRecipeId;
    public RecipeCategory workshopRecipeCategory;

    public Rect visual = null!;

    bool hasNewAgent, hasStarted, isOnline;

    static Inventory Inventory => ItemController.Instance!.inventory;

    /// <summary>Shows the dot if it is needed, and hides it otherwise. Call this after a change that raises no event.</summary>
    public void ManualCheckState()
    {
        isOnline = ServerClock.IsSynchronised;
        visual.Object.Active = Array.Exists(types, IsDue);
    }

    bool IsDue(BubbleType type) => type switch
    {
        BubbleType.INVENTORY_CHANGE => Inventory.AnyNewWeapons() || Inventory.AnyNewGear(),
        BubbleType.NEW_GEAR => Inventory.AnyNewGear(),
        BubbleType.AGENT_CHANGE => hasNewAgent,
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
        CurrencyWallet.OnCurrenciesChanged += ForgetNewAgent;
        if (types.Contains(BubbleType.AGENT_CHANGE)) SceneReferences.UIDirector!.GetPanel<MenuAgentPanel>()!.OnHidden += ForgetNewAgent;
        MenuViewer.OnViewEntered += MenuViewer_OnViewEntered;
        ManualCheckState();
    }

    protected override void Destroyed()
    {
        MenuViewer.OnViewEntered -= MenuViewer_OnViewEntered;
        CurrencyWallet.OnCurrenciesChanged -= ForgetNewAgent;
        if (ItemController.Instance == null) return;
        Inventory.OnInventoryChanged -= ManualCheckState;
        Inventory.OnAgentUnlocked -= Inventory_OnAgentUnlocked;
    }

    void MenuViewer_OnViewEntered(MenuView view) => ManualCheckState();

    void Inventory_OnAgentUnlocked(AgentId agent)
    {
        hasNewAgent = true;
        ManualCheckState();
    }

    void ForgetNewAgent()
    {
        hasNewAgent = false;
        ManualCheckState();
    }
}

public static class NotificationBubbles
{
    extension(Rect rect)
    {
        public NotificationBubble Bubble(params NotificationBubble.BubbleType[] types)
        {
            // The dot is a separate object, because the component must keep running while the dot is hidden.
            var place = rect.Child("Bubble").Stretch().Loose();
            var bubble = place.Object.Add<NotificationBubble>();
            (bubble.types, bubble.visual) = (types, place.Mark());
            return bubble;
        }
    }
}
