namespace Game;

/// <summary>
/// The screen of one recipe. The player puts things onto the machine's belt, and the product stands in the machine's window. Nothing is exchanged
/// before the machine has finished, so the player can still cancel.
/// </summary>
public sealed partial class WorkshopViewCrafting : Component
{
    const string Idle = "Idle", CraftAnimation = "CraftAnimation";
    const string Highlight = GameUtils.ColorPalette.HighlightColor, Enough = GameUtils.ColorPalette.PositiveColor;

    const int MostOneByOne = 10;

    public WorkshopPanel owner = null!;

    readonly WorkshopFulfiller fulfiller = new();

    WorkshopRecipe recipe = null!;

    static MenuSounds Sounds => SceneReferences.MenuSounds;

    public void InitialSetup()
    {
        ownedLootElementsList.OnCellClick += OnOwnedCellClick;
        usedLootElementsList.OnCellClick += OnAddedCellClick;
        AddExperience(owner.levelCard);
    }

    /// <summary>
    /// Prepares the screen for a recipe. If only one kind of thing fits the recipe, the things for one craft are put onto the belt immediately.
    /// </summary>
    public void Setup(WorkshopRecipe recipe)
    {
        this.recipe = recipe;
        fulfiller.Setup(recipe);
        buttonInfo.Object.Active = recipe.rewards.Exists(static reward => reward is { type: RecipeRewardType.RANDOM_GEAR, rarity: Rarity.UNSET });
        labelCraft.Text = LocalizedUIText.GetString(recipe.id == RecipeId.GEAR_DISSASSEMBLE ? "unpick" : "build");
        ShowCrafting(false);
        ownedList.VerticalPosition = 1;
        Refresh();
        TryAddSingular();
    }

    public void Show()
    {
        Object.Active = true;
        WorkshopPanel.SlideIn(lowerPart);
        // The product and the things on the belt appear when the camera has almost reached the machine.
        foreach (var part in (SceneObject[])[rewardCell.Object, usedLootElementsList.Object]) part.GrowIn(AppearSeconds, MachineComes);
    }

    /// <summary>Closing the recipe cancels a craft that is not finished.</summary>
    public void Hide()
    {
        Object.Active = labelCraftingXp.Object.Active = false;
        owner.Machine?.Rest();
    }

    // ---- Contents

    void Refresh()
    {
        LoadOwnedLoot();
        usedLootElementsList.TryUpdate(fulfiller.GetAddedLootElements());
        rewardCell.Setup(fulfiller.GetCraftRewards()[0]);
        UpdateTexts();
    }

    List<LootElement> GetOwnedLoot() => GameUtils.LootIdentifierToOwnedLoot(recipe.requirements.Select(static requirement => requirement.identifier));

    void LoadOwnedLoot()
    {
        var owned = GetOwnedLoot();
        fulfiller.AdjustOwnedForAdded(owned);
        var isBeltEmpty = fulfiller.GetTotalAddedElements() == 0;
        labelNoItems.Object.Active = owned.Count == 0;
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
        labelDescription.Text = WorkshopTexts.GetRecipeDescription(recipe, Paint(Highlight, needed));
        labelSelected.Text = recipe.dynamicRequirement && isComplete
            ? LocalizedUIText.GetString("select_to_craft")
            : LocalizedUIText.GetString("n_selected", $"{Paint(isComplete ? Enough : Highlight, selected)}/{Paint(Enough, needed)}");
        labelCraftingXp.Text = LocalizedUIText.GetString("n_crafting_xp", fulfiller.GetXpReward());
        labelCraftingXp.Object.Active = !Workshop.IsMaxLevel();

        var price = fulfiller.GetCashPrice();
        cashIcon.Object.Active = price > 0;
        labelCashPrice.Text = price > 0 ? GameUtils.FormatGroupedNumber(price) : LocalizedUIText.GetString("free")
            + $" {Paint(Highlight, $"{Workshop.GetFreeCraftCountLeft(recipe.id, 0)}/{Workshop.GetTotalFreeCraftCount(recipe.id)}")}";
        buttonCraft.Interactable = isComplete;
    }

    static string Paint(string colour, object words) => $"<color={colour}>{words}</color>";

    // ---- Things on the belt

    public void OnOwnedCellClick(LootElementUICell cell)
    {
        var (element, place, before) = (cell.GetLootElement(), cell.Rect.Center, fulfiller.GetTotalAddedElements());
        AddLootElement(element);
        if (fulfiller.GetTotalAddedElements() > before) FlyToBelt(element, place);
    }

    public void OnAddedCellClick(WorkshopAddedCell cell)
    {
        fulfiller.Remove(cell.GetLootElement());
        Refresh();
    }

    void AddLootElement(LootElement element)
    {
        var (wasComplete, room) = (fulfiller.IsFulfilled(), fulfiller.GetMaxAdd(element));
        // Nothing more fits, or the player has too little for one more craft.
        if (room < 1 || wasComplete && fulfiller.IsRequirementSingle() && room < fulfiller.GetTotalAdd())
        {
            fulfiller.RecountCrafts();
            SayEnough();
            return;
        }
        var larger = fulfiller.GetLargerAmounts(element, room);
        if (fulfiller.IsRequirementSingle())
        {
            if (wasComplete && larger.Count > MostOneByOne) Ask(least: room);
            else Add(room);
        }
        else if (room == 1 || fulfiller.GetTotalAdd() <= MostOneByOne) Add(1);
        else Ask(least: 0);

        void Ask(int least)
        {
            // GetMaxAdd may have added a craft to the batch. Undo this, because the player may close the card without a choice.
            fulfiller.RecountCrafts();
            owner.viewSelect.Setup(element, least, room, Add, larger);
            owner.viewSelect.Show();
        }

        void Add(int amount)
        {
            fulfiller.Add(element, amount);
            Refresh();
        }
    }

    void TryAddSingular()
    {
        if (recipe.IsRequirementSingular() && GetOwnedLoot() is [var only]) AddLootElement(only);
    }

    // ---- The machine

    public void OnInfoButton() => owner.OnInfoButton();

    public void OnCraftButton()
    {
        if (!fulfiller.IsFulfilled()) return;
        if (CurrencyWallet.GetCash() < fulfiller.GetCashPrice())
        {
            GotoShopPopup.Refuse(buttonCraft, PriceCurrency.CASH);
            return;
        }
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

    static bool IsNewGear(WorkshopRecipeReward reward) =>
        reward is { type: RecipeRewardType.RANDOM_GEAR } or { type: RecipeRewardType.LOOT_ELEMENT, lootElement.type: LootType.GEAR };

    /// <summary>Gear on the belt leaves the inventory, so there is room for the new gear.</summary>
    static bool IsGear(LootElement added) => added.type == LootType.GEAR;

    /// <summary>Nothing is taken from the player.</summary>
    public void OnCancelButton()
    {
        ShowCrafting(false);
        craftAnimation.Play(Idle);
        owner.Machine?.Rest();
    }

    public void OnCraftAnimationFinished()
    {
        Sounds.craftResultAppear?.Play();
        ShowCrafting(false);
        owner.Machine?.Deliver();
        fulfiller.Craft(owner.OnItemsReceived);
        Refresh();
    }

    void ShowCrafting(bool isRunning) => (blockCraft.Active, blockCraftAnimation.Active) = (!isRunning, isRunning);
}
