namespace Game;

/// <summary>
/// The things that the player has put into the machine for one recipe. This class only counts: nothing is taken from the player before
/// <see cref="Craft"/>.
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

    /// <summary>An element that fits several requirements counts for each.</summary>
    int GetAddedForRequirement(WorkshopRecipeRequirement requirement) =>
        added.loot.Where(requirement.identifier.DoesLootElementMatch).Sum(static element => element.amount);

    bool IsRequirementMet(WorkshopRecipeRequirement requirement) => GetAddedForRequirement(requirement) == requirement.amount * craftCount;

    /// <summary>Whether the added things are exactly enough, no less and no more.</summary>
    public bool IsFulfilled() => Requirements.TrueForAll(IsRequirementMet);

    public IReadOnlyList<LootElement> GetAddedLootElements() => added.loot;
    public int GetTotalAddedElements() => added.loot.Sum(static element => element.amount);

    /// <summary>The number of things that one craft needs.</summary>
    public int GetTotalAdd() => recipe?.GetTotalRequirementAmount() ?? 0;

    /// <summary>The number of things that the whole batch needs.</summary>
    public int GetTotalToSelect() => GetTotalAdd() * craftCount;

    /// <summary>Whether the recipe takes only one kind of thing, such as gear fragments. Then the player has nothing to choose.</summary>
    public bool IsRequirementSingle() => Requirements is [] || Requirements is [var only] && only.IsSingleUnique();

    /// <summary>
    /// How many of these things still fit into the batch. A full batch grows by one craft to make room, if the recipe allows that.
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

    /// <summary>Returns the amounts for one more craft, for two more, and so on, as long as the player can pay.</summary>
    /// <param name="room">the answer of <see cref="GetMaxAdd"/></param>
    public List<int> GetLargerAmounts(LootElement element, int room)
    {
        var larger = new List<int>();
        if (recipe is not { dynamicRequirement: true, requirements: [var only] }) return larger;
        var (crafts, cash) = (craftCount + 1, CurrencyWallet.GetCash());
        for (var amount = room + only.amount; amount <= element.amount && GetCashPrice(crafts) <= cash; amount += only.amount, crafts++)
            larger.Add(amount);
        return larger;
    }

    /// <param name="amount">-1 adds all</param>
    public void Add(LootElement element, int amount = -1)
    {
        added.AddElement(element with { customIdentifier = "", boosted = false, amount = amount < 0 ? element.amount : amount });
        added.AssignIdentifiers();
        RecountCrafts();
    }

    /// <summary>Removes an added element completely.</summary>
    public void Remove(LootElement element)
    {
        var index = added.loot.FindIndex(own => own.customIdentifier == element.customIdentifier && own.Equals(element, compareAmounts: false));
        if (index >= 0) added.loot.RemoveAt(index);
        RecountCrafts();
    }

    /// <summary>Counts how many crafts are needed to use all added things.</summary>
    public void RecountCrafts()
    {
        craftCount = 1;
        foreach (var requirement in Requirements)
            craftCount = Math.Max(craftCount, (int)MathF.Ceiling((float)GetAddedForRequirement(requirement) / requirement.amount));
    }

    /// <summary>Subtracts the added things from a list of the things that the player owns.</summary>
    public void AdjustOwnedForAdded(List<LootElement> owned)
    {
        for (var i = owned.Count - 1; i >= 0; i--)
        {
            var used = added.loot.Where(own => own.Equals(owned[i], compareAmounts: false)).Sum(static own => own.amount);
            if (used >= owned[i].amount) owned.RemoveAt(i);
            else owned[i] = owned[i] with { amount = owned[i].amount - used };
        }
    }

    /// <summary>The price of the whole batch, without its free crafts.</summary>
    public int GetCashPrice() => GetCashPrice(craftCount);

    int GetCashPrice(int crafts) => recipe == null ? 0 : Math.Max(0, -Workshop.GetFreeCraftCountLeft(recipe.id, crafts)) * recipe.cashPrice;

    public int GetXpReward() => (recipe?.xpReward ?? 0) * craftCount;

    public List<WorkshopRecipeReward> GetCraftRewards() => recipe?.rewards.ConvertAll(reward => reward.Times(craftCount)) ?? [];

    /// <summary>
    /// Takes the price and the added things, and gives the player the products. These changes are saved together.
    /// The caller must check that the batch is complete and the player can pay.
    /// </summary>
    /// <param name="received">called with the products, before the workshop gets its experience</param>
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
