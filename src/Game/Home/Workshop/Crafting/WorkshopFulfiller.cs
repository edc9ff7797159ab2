namespace Game;

/// <summary>
/// Counts the things that the player puts into the machine for a recipe. For many recipes, the player can put in enough to craft several times
/// at once. Nothing is taken from the player before <see cref="Craft"/>.
/// </summary>
public sealed partial class WorkshopFulfiller
{
    readonly LootList added = new();

    WorkshopRecipe? recipe;
    int craftCount = 1;

    public void Setup(WorkshopRecipe recipe)
    {
        this.recipe = recipe;
        added.Clear();
        added.source = AnalyticsEvents.GetCraftSource(recipe);
        craftCount = 1;
    }

    List<WorkshopRecipeRequirement> Requirements => recipe?.requirements ?? [];

    int GetAddedForRequirement(WorkshopRecipeRequirement requirement) =>
        added.loot.Where(requirement.identifier.DoesLootElementMatch).Sum(static element => element.amount);

    bool IsRequirementMet(WorkshopRecipeRequirement requirement) => GetAddedForRequirement(requirement) == requirement.amount * craftCount;

    public bool IsFulfilled() => Requirements.TrueForAll(IsRequirementMet);

    public IReadOnlyList<LootElement> GetAddedLootElements() => added.loot;
    public int GetTotalAddedElements() => added.loot.Sum(static element => element.amount);

    /// <summary>How many things the player must put in to craft once.</summary>
    public int GetTotalAdd() => recipe?.GetTotalRequirementAmount() ?? 0;

    public int GetTotalToSelect() => GetTotalAdd() * craftCount;

    /// <summary>Whether only one kind of thing fits the recipe.</summary>
    public bool IsRequirementSingle() => Requirements is [] || Requirements is [var only] && only.IsSingleUnique();

    /// <summary>
    /// Returns how many of these things the player can add now. If the recipe is already complete, this method may raise the number of
    /// crafts by one, to make room for more things.
    /// </summary>
    public int GetMaxAdd(LootElement element)
    {
        if (element.amount < 1)
        {
            Log.Warning($"[WorkshopFulfiller.GetMaxAdd()] Trying to add 0 <{element}>");
            return 0;
        }
        if (recipe is { dynamicRequirement: true } && IsFulfilled()) craftCount++;
        var room = Requirements.Where(requirement => requirement.identifier.DoesLootElementMatch(element))
            .Sum(requirement => requirement.amount * craftCount - GetAddedForRequirement(requirement));
        return Math.Clamp(room, 0, element.amount);
    }

    /// <summary>
    /// Returns how many of these things the player can add for the next craft, and a list of larger amounts for several crafts.
    /// An example is 60 and [120, 180]. The list ends where the player has too few things or too little cash.
    /// </summary>
    public (int ForNext, List<int> ForSeveral) GetAmountsToAdd(LootElement element)
    {
        var (forNext, forSeveral) = (GetMaxAdd(element), new List<int>());
        if (recipe is { dynamicRequirement: true, requirements: [var only] })
        {
            var (crafts, cash) = (craftCount + 1, CurrencyWallet.GetCash());
            for (var amount = forNext + only.amount; amount <= element.amount && GetCashPrice(crafts) <= cash; amount += only.amount, crafts++)
                forSeveral.Add(amount);
        }
        // GetMaxAdd may have raised the number of crafts, but nothing has been added yet.
        RecountCrafts();
        return (forNext, forSeveral);
    }

    /// <param name="amount">how many to add; -1 means the whole amount of the element</param>
    public void Add(LootElement element, int amount = -1)
    {
        added.AddElement(element with { customIdentifier = "", boosted = false, amount = amount < 0 ? element.amount : amount });
        added.AssignIdentifiers();
        RecountCrafts();
    }

    public void Remove(LootElement element)
    {
        var index = added.loot.FindIndex(own => own.customIdentifier == element.customIdentifier && own.Equals(element, compareAmounts: false));
        if (index >= 0) added.loot.RemoveAt(index);
        RecountCrafts();
    }

    public void RecountCrafts()
    {
        craftCount = 1;
        foreach (var requirement in Requirements)
            craftCount = Math.Max(craftCount, (int)MathF.Ceiling((float)GetAddedForRequirement(requirement) / requirement.amount));
    }

    public void AdjustOwnedForAdded(List<LootElement> owned)
    {
        for (var i = owned.Count - 1; i >= 0; i--)
        {
            var used = added.loot.Where(own => own.Equals(owned[i], compareAmounts: false)).Sum(static own => own.amount);
            if (used >= owned[i].amount) owned.RemoveAt(i);
            else owned[i] = owned[i] with { amount = owned[i].amount - used };
        }
    }

    public int GetCashPrice() => GetCashPrice(craftCount);

    int GetCashPrice(int crafts) => recipe == null ? 0 : Math.Max(0, -Workshop.GetFreeCraftCountLeft(recipe.id, crafts)) * recipe.cashPrice;

    public int GetXpReward() => (recipe?.xpReward ?? 0) * craftCount;

    public List<WorkshopRecipeReward> GetCraftRewards() => recipe?.rewards.ConvertAll(reward => reward.Times(craftCount)) ?? [];

    /// <summary>
    /// Takes the added things and the price from the player, and gives the crafted loot. The caller must first check that the things are complete
    /// and the player can pay.
    /// </summary>
    /// <param name="received">called with the crafted loot, before the workshop gets its experience</param>
    public void Craft(Action<List<LootElement>>? received = null)
    {
        var (made, crafts, experience, source) = (recipe!, craftCount, GetXpReward(), added.source);
        var price = new LootElement { type = LootType.CASH, amount = GetCashPrice(), source = source };
        foreach (var element in added.loot) LootElement.Remove(element, sendGears: false);
        var claimed = GetCraftRewards().SelectMany(reward => reward.GetClaimList(added.loot)).Select(element => element with { source = source })
            .ToList();
        foreach (var element in claimed) LootElement.Claim(element, sendGears: false);
        AnalyticsEvents.SendEvent_gears();
        LootElement.Remove(price);
        Workshop.OnRecipeCrafted(made, crafts, claimed);
        CloudController.SetDirtyOffline(true);
        Setup(made);

        if (claimed.Count > 0) received?.Invoke(claimed);
        Workshop.GainExperience(experience);
        AnalyticsEvents.SendEvent_resource_movement_workshop_experience(experience, Workshop.CalculateTotalExperience(), source);
        ItemController.Instance!.inventory.RaiseInventoryChanged();
    }
}
