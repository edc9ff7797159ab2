/*
 * Each screen state is drawn from a WorkshopFulfiller, which holds what lies on the belt. Setup
 * hands it the recipe, and a click on an owned or added cell changes it and then calls Refresh,
 * which redraws the lists, the reward and the texts. OnCraftButton only checks the conditions and
 * starts the animation; OnCraftAnimationFinished is the step that calls Craft on the fulfiller.
 * The panel must set owner before InitialSetup, and call Setup before Show.
 */
namespace Game;

/// <summary>
/// The screen of one recipe. The player puts things onto the machine's belt and starts the machine. Nothing is taken before the machine has
/// finished, so the player can still cancel.
/// </summary>
public sealed partial class WorkshopViewCrafting : Component
{
    const string Idle = "Idle", CraftAnimation = "CraftAnimation";
    const string Highlight = GameUtils.ColorPalette.HighlightColor, Enough = GameUtils.ColorPalette.PositiveColor;

    /// <summary>
    /// Limits two things in AddLootElement: the total up to which each click adds one piece, and
    /// the number of larger amounts up to which no dialog opens.
    /// </summary>
    const int MostClicks = 10;

    public WorkshopPanel owner = null!;

    readonly WorkshopFulfiller fulfiller = new();

    public WorkshopRecipe recipe = null!;

    static MenuSounds Sounds => SceneReferences.MenuSounds;

    /// <summary>
    /// Reads owner.levelCard, so owner must be set already. It runs once per view, because a second
    /// call would subscribe the click handlers twice.
    /// </summary>
    public void InitialSetup()
    {
        ownedLootElementsList.OnCellClick += OnOwnedCellClick;
        usedLootElementsList.OnCellClick += OnAddedCellClick;
        AddExperience(owner.levelCard);
    }

    public void Setup(WorkshopRecipe recipe)
    {
        this.recipe = recipe;
        fulfiller.Setup(recipe);
        // The info card lists chances per rarity, so its button appears only for random gear whose
        // rarity the recipe leaves open.
        buttonInfo.Object.Active = recipe.rewards.Exists(static reward => reward is { type: RecipeRewardType.RANDOM_GEAR, rarity: Rarity.UNSET });
        labelCraft.Text = LocalizedUIText.GetString(recipe.id == RecipeId.GEAR_DISSASSEMBLE ? "unpick" : "build");
        ShowCrafting(false);
        ownedList.VerticalPosition = 1;
        Refresh();
        // The pattern matches a list of exactly one entry. With a single possible choice, the
        // thing goes onto the belt, or the amount dialog opens, without a click.
        if (recipe.IsRequirementSingular() && GetOwnedLoot() is [var only]) AddLootElement(only);
    }

    public void Show()
    {
        Object.Active = true;
        WorkshopPanel.SlideIn(lowerPart);
        // These parts belong to the machine, so they appear when the camera has reached it.
        foreach (var part in (SceneObject[])[rewardCell.Object, usedLootElementsList.Object]) part.GrowIn(AppearSeconds, MachineComes);
    }

    /// <summary>Also cancels an unfinished craft.</summary>
    public void Hide()
    {
        // Show does not switch the experience label on again; UpdateTexts does, which is one
        // reason why Setup has to run before each Show.
        Object.Active = labelCraftingXp.Object.Active = false;
        owner.Machine?.Rest();
    }

    // ---- Contents

    void Refresh()
    {
        FloatingErrorText.Clear(this);
        LoadOwnedLoot();
        usedLootElementsList.TryUpdate(fulfiller.GetAddedLootElements());
        rewardCell.Setup(fulfiller.GetCraftRewards()[0]);
        UpdateTexts();
    }

    List<LootElement> GetOwnedLoot() => GameUtils.LootIdentifierToOwnedLoot(recipe.requirements.Select(static requirement => requirement.identifier));

    void LoadOwnedLoot()
    {
        var owned = GetOwnedLoot();
        // Things on the belt are still in the player's possession until the craft is done, so the
        // freshly read list has to be adjusted for them.
        fulfiller.AdjustOwnedForAdded(owned);
        var isBeltEmpty = fulfiller.GetTotalAddedElements() == 0;
        labelNoItems.Object.Active = owned.Count == 0;
        // A filled belt is tested first, because then an empty list means that nothing more fits,
        // not that the player owns nothing suitable. OnCraftButton shows this same text again as
        // its error.
        labelNoItems.Text = !isBeltEmpty ? LocalizedUIText.GetString("nothing_more_fits")
            : recipe.IsRequirementSingular()
            ? LocalizedUIText.GetString("none_left", PopupCurrencyInfo.NameSources(recipe.requirements[0].identifier.lootElement.type))
            : LocalizedUIText.GetString("nothing_fits");
        blockNothingSelected.Object.Active = isBeltEmpty && owned.Count > 0;
        foreach (var sign in arrow) sign.Active = owned.Count > 0;
        ownedLootElementsList.Setup(owned, showAmounts: true);
    }

    void UpdateTexts()
    {
        var (selected, needed, isComplete) = (fulfiller.GetTotalAddedElements(), fulfiller.GetTotalToSelect(), fulfiller.IsFulfilled());
        labelDescription.Text = WorkshopTexts.GetRecipeDescription(recipe, Paint(Highlight, fulfiller.GetTotalAdd()));
        labelSelected.Text = recipe.dynamicRequirement && isComplete
            ? LocalizedUIText.GetString("select_to_craft")
            : LocalizedUIText.GetString("n_selected", $"{Paint(isComplete ? Enough : Highlight, selected)}/{Paint(Enough, needed)}");
        labelCraftingXp.Text = LocalizedUIText.GetString("n_crafting_xp", fulfiller.GetXpReward());
        labelCraftingXp.Object.Active = !Workshop.IsMaxLevel();

        var price = fulfiller.GetCashPrice();
        cashIcon.Object.Active = price > 0;
        // The plus sign binds tighter than the conditional, so the count of free crafts follows
        // only the word for free, never a price.
        labelCashPrice.Text = price > 0 ? GameUtils.FormatGroupedNumber(price) : LocalizedUIText.GetString("free")
            + $" {Paint(Highlight, $"{Workshop.GetFreeCraftCountLeft(recipe.id, 0)}/{Workshop.GetTotalFreeCraftCount(recipe.id)}")}";
        buttonCraft.Get<GoKey>()!.Pays = price > 0;
        buttonCraft.SetLook(isComplete ? ButtonLook.Pay : ButtonLook.Off);
    }

    static string Paint(string colour, object words) => $"<color={colour}>{words}</color>";

    // ---- Things on the belt

    public void OnOwnedCellClick(LootElementUICell cell)
    {
        UIButtonScaleAnim.Sound();
        // The element, the cell's position and the old total are read before adding, because
        // adding refreshes the list that this cell belongs to. If the amount dialog opens instead,
        // the total has not changed yet and nothing flies.
        var (element, place, before) = (cell.GetLootElement(), cell.Rect.Center, fulfiller.GetTotalAddedElements());
        AddLootElement(element);
        if (fulfiller.GetTotalAddedElements() > before) FlyToBelt(element, place);
    }

    public void OnAddedCellClick(WorkshopAddedCell cell)
    {
        UIButtonScaleAnim.Sound();
        fulfiller.Remove(cell.GetLootElement());
        Refresh();
    }

    void AddLootElement(LootElement element)
    {
        var isComplete = fulfiller.IsFulfilled();
        var (room, largerAmounts) = fulfiller.GetAmountsToAdd(element);
        // Once a single-requirement recipe is complete, a click must have room for at least
        // GetTotalAdd. With a total of 10 and room for 7, the click is refused, whereas an
        // incomplete belt would accept the 7.
        var isTooLittleForNext = isComplete && fulfiller.IsRequirementSingle() && room < fulfiller.GetTotalAdd();
        if (room < 1 || isTooLittleForNext)
        {
            SayEnough();
            return;
        }
        if (fulfiller.IsRequirementSingle())
        {
            // A single requirement is filled with the whole room at once. The dialog opens only
            // when the belt is already complete and there are more than ten larger amounts, and it
            // then starts at room. With several requirements, small totals go up by one per click,
            // and the dialog for big ones starts at 0.
            if (isComplete && largerAmounts.Count > MostClicks) AskAmount(least: room);
            else Add(room);
        }
        else if (room == 1 || fulfiller.GetTotalAdd() <= MostClicks) Add(1);
        else AskAmount(least: 0);

        void AskAmount(int least)
        {
            owner.viewSelect.Setup(element, least, room, Add, largerAmounts);
            owner.viewSelect.Show();
        }

        // Also serves as the dialog's callback, so it may run long after the click, when the
        // player confirms.
        void Add(int amount)
        {
            fulfiller.Add(element, amount);
            Refresh();
        }
    }

    // ---- The machine

    public void OnInfoButton() => owner.OnInfoButton();

    /// <summary>
    /// Checks the belt, the cash and the bag in this order and stops at the first that fails.
    /// Passing them takes nothing from the player; it only starts the animation and the machine.
    /// </summary>
    public void OnCraftButton()
    {
        if (!fulfiller.IsFulfilled())
        {
            FloatingErrorText.Show(buttonCraft, labelNoItems.Object.Active ? labelNoItems.Text : LocalizedUIText.GetString("belt_is_empty"));
            return;
        }
        if (CurrencyWallet.GetCash() < fulfiller.GetCashPrice())
        {
            GotoShopPopup.Refuse(buttonCraft, PriceCurrency.CASH);
            return;
        }
        // New gear needs room in the bag. A craft that uses up old gear makes this room itself.
        if (recipe.rewards.Exists(IsNewGear) && !fulfiller.GetAddedLootElements()
            .Any(IsGear) && ItemController.Instance!.inventory.IsFull(ItemKind.GEAR))
        {
            PopupInventoryFull.Open(onContinue: null, ItemKind.GEAR);
            return;
        }
        ShowCrafting(true);
        craftAnimation.Play(CraftAnimation);
        owner.Machine?.Work();
        Sounds.craftInit?.Play();
    }

    /// <summary>
    /// RELATIVE_GEAR does not count, since it is made from gear that the player puts in.
    /// </summary>
    static bool IsNewGear(WorkshopRecipeReward reward) =>
        reward is { type: RecipeRewardType.RANDOM_GEAR } or { type: RecipeRewardType.LOOT_ELEMENT, lootElement.type: LootType.GEAR };

    static bool IsGear(LootElement added) => added.type == LootType.GEAR;

    /// <summary>
    /// The fulfiller is left alone, so the belt keeps its things and the player can start again.
    /// </summary>
    public void OnCancelButton()
    {
        ShowCrafting(false);
        craftAnimation.Play(Idle);
        owner.Machine?.Rest();
    }

    /// <summary>
    /// Craft comes before Refresh, so that the lists and prices are read after the fulfiller has
    /// done its work. The crafted things reach the result view through owner.OnItemsReceived.
    /// </summary>
    public void OnCraftAnimationFinished()
    {
        Sounds.craftResultAppear?.Play();
        ShowCrafting(false);
        owner.Machine?.Deliver();
        fulfiller.Craft(owner.OnItemsReceived);
        Refresh();
    }

    /// <summary>
    /// Keeps exactly one of the two blocks active, so the normal controls and the running craft are
    /// not shown together.
    /// </summary>
    void ShowCrafting(bool isRunning) => (blockCraft.Active, blockCraftAnimation.Active) = (!isRunning, isRunning);
}
