/*
 * Checks the rules of the workshop without its panel: experience and levels, new recipes, rewards,
 * and the collecting of materials in a WorkshopFulfiller. Begin sets up such a batch for a recipe,
 * the test adds materials, and the batch then tells the number of crafts, the price and the
 * rewards. Levels, experience and money are kept in static classes, so each test gets a new
 * ItemsGame and disposes of it. Where saving matters, a test calls Workshop.Clear and reads the
 * values again.
 */
namespace Game.Tests;

public sealed class WorkshopTests : IDisposable
{
    readonly ItemsGame game = new();

    public void Dispose() => game.Dispose();

    static WorkshopRecipe Recipe(RecipeId id) => Workshop.GetRecipeForId(id)!;

    [Fact]
    public void ExperienceBringsLevels()
    {
        var heard = 0;
        Workshop.OnExperienceChanged += () => heard++;
        // Gaining nothing must not raise the event, so the count stays 0.
        Workshop.GainExperience(0);
        Assert.Equal((1, 0, 100, 0),
            (Workshop.GetCurrentWorkshopLevel(), Workshop.GetCurrentExperience(), Workshop.GetCurrentExperienceGoal(), heard));
        // The first level takes 100 and the second 250, so this one gain passes both and leaves 0
        // on level 3. It still raises the event only once.
        Workshop.GainExperience(350);
        Workshop.GainExperience(499);
        // The total also counts the levels already passed: 350 + 499 = 849.
        Assert.Equal((3, 499, 849, 2),
            (Workshop.GetCurrentWorkshopLevel(), Workshop.GetCurrentExperience(), Workshop.CalculateTotalExperience(), heard));

        // Clear forgets only what is in memory, so the same values coming back proves that they
        // were saved.
        Workshop.Clear();
        Assert.Equal((3, 499), (Workshop.GetCurrentWorkshopLevel(), Workshop.GetCurrentExperience()));
        while (!Workshop.IsMaxLevel()) Workshop.DebugGainLevel();
        // On the highest level more experience is dropped, so the value stays 0.
        Workshop.GainExperience(7);
        Assert.Equal((10, 0, 25000), (Workshop.GetCurrentWorkshopLevel(), Workshop.GetCurrentExperience(), Workshop.GetCurrentExperienceGoal()));
        // The weights add up to 1000, so 500 is a chance of one half and 10 a chance of 1%.
        Assert.Equal([500, 295, 155, 40, 10, 0, 0], Workshop.GetCurrentRarityWeights().Select(entry => entry.amount));
        Workshop.ResetData();
        Assert.Equal((1, Rarity.COMMON), (Workshop.GetCurrentWorkshopLevel(), Workshop.RollGearRarity()));
    }

    [Fact]
    public void TheWorkshopHasDefaultsForInvalidSettings()
    {
        (Corvane.gameConfig.workshop_xp_requirements, Corvane.gameConfig.workhshop_gear_rarity_craft_weights) = ("none", "[[0,0]]");
        Corvane.gameConfig.workshop_free_crafts_gear_body = -3;
        // Each broken setting has its own way out: text that is no list gives the goal 500, a
        // negative number of free crafts counts as 0, and weights that add up to 0 give COMMON.
        Assert.Equal((500, 0, Rarity.COMMON),
            (Workshop.GetExperienceGoalAtLevel(7), Workshop.GetTotalFreeCraftCount(RecipeId.GEAR_BODY), Workshop.RollGearRarity()));
    }

    [Fact]
    public void ARecipeThatWasOpenedIsNoLongerNew()
    {
        // The player has no materials yet. A recipe counts as new only once it could be made,
        // which is why a single fragment changes the answer.
        Assert.False(Workshop.AnyNewRecipes());
        CurrencyWallet.SetGearFragments(1);
        Assert.True(Workshop.AnyNewRecipesInCategory(RecipeCategory.GEAR));
        foreach (var recipe in Workshop.GetAllAvailableRecipes()) Workshop.OnRecipeEntered(recipe.id);
        Assert.False(Workshop.AnyNewRecipes());
        while (Workshop.GetCurrentWorkshopLevel() < Workshop.GetRecipeForId(RecipeId.GEAR_GADGET)!.unlockLevel) Workshop.DebugGainLevel();
        // A higher level unlocks a recipe that was not among those opened, while the ones opened
        // before stay seen.
        Assert.True(Workshop.AnyNewRecipes());
        Assert.True(Workshop.IsRecipeSeen(RecipeId.GEAR_BODY));
    }

    [Fact]
    public void EveryRecipeIsCompleteAndGivesBackLessThanItTakes()
    {
        // The order counts too: recipes must be listed in the order of the enum's values. A new
        // RecipeId without a recipe fails here.
        Assert.Equal(Enum.GetValues<RecipeId>().Except([RecipeId.UNSET]), Workshop.GetAllRecipesCopy().Select(recipe => recipe.id));
        foreach (var recipe in Workshop.GetAllRecipesCopy())
        {
            Assert.NotEmpty(recipe.rewards);
            Assert.NotEmpty(recipe.requirements);
            Assert.All(recipe.requirements, requirement => Assert.True(requirement.amount > 0));
            Assert.True(recipe.cashPrice > 0 && recipe.xpReward > 0);
            // Each recipe needs a text under both prefixes, followed by its id in lower case.
            Assert.All(new[] { "wrt_", "wrd_" },
                kind => Assert.True(GameTexts.Has(kind + recipe.id.ToString().ToLowerInvariant()), $"{kind}{recipe.id}"));
            // The rewards are claimed without any materials put in, so this also shows that each
            // recipe can make something from an empty list.
            var made = recipe.rewards.SelectMany(reward => reward.GetClaimList([])).ToList();
            Assert.NotEmpty(made);

            // A recipe must give back less of a material than it takes.
            var back = made.Where(element => recipe.requirements.Exists(asked => asked.identifier.DoesLootElementMatch(element)))
                .Sum(element => element.amount);
            // If no product matches a requirement the sum is 0, which is less than any recipe asks
            // for.
            Assert.True(back < recipe.GetTotalRequirementAmount());
        }
        // The loop claimed the rewards of each recipe, and none of that may have logged a
        // complaint.
        Assert.Empty(game.Complaints);
        Assert.Equal("4 <color=#D7DCE3>grey</color> pieces in, one <color=#ADE8B5>green</color> piece out",
            WorkshopTexts.GetRecipeDescription(Recipe(RecipeId.GEAR_UPRGADE_COMMON), "4"));
    }

    [Fact]
    public void TheRecipeDecidesTheKindAndRarityOfItsProducts()
    {
        var coats = new WorkshopRecipeReward { type = RecipeRewardType.RANDOM_GEAR, gearCategory = GearCategory.BODY }.Times(2).GetClaimList([]);
        Assert.All(coats, made =>
            Assert.Equal((Rarity.COMMON, GearCategory.BODY, true), (made.gear!.rarity, made.gear.GetGearData()!.category, made.gear.isNew)));
        Assert.Equal(2, coats.Count);

        var hat = LootGenerator.CreateItemGear(Rarity.RARE, GearCategory.HEAD);
        var watch = LootGenerator.CreateItemGear(Rarity.EPIC, GearCategory.WRIST);
        // Related gear takes its rarity and its kind from the pieces put in, each on its own. RARE
        // or EPIC and HEAD or WRIST give four pairs, and 60 draws make it very likely that all of
        // them turn up.
        var alike = new WorkshopRecipeReward { type = RecipeRewardType.RELATIVE_GEAR }.Times(60)
            .GetClaimList([new() { type = LootType.GEAR, gear = hat, amount = 1 }, new() { type = LootType.GEAR, gear = watch, amount = 1 }]);
        Assert.Equal(4, alike.Select(made => (made.gear!.rarity, made.gear.GetGearData()!.category)).Distinct().Count());
        Assert.DoesNotContain(alike, made => made.gear!.isNew || made.gear.rarity < Rarity.RARE);

        // Forty draws make it likely that a light machine gun part would show up if the draw
        // allowed one.
        var parts = new WorkshopRecipeReward { type = RecipeRewardType.RANDOM_WEAPON_PART }.Times(40).GetClaimList([]);
        Assert.All(parts, made => Assert.Equal((1, Rarity.COMMON), (made.amount, made.wpIdentifier.rarity)));
        Assert.DoesNotContain(parts, made => made.wpIdentifier.category == WeaponCategory.LIGHT_MACHINE_GUN);

        // A reward without a type gives nothing and logs an error, but doesn't throw.
        Assert.Empty(new WorkshopRecipeReward().GetClaimList([]));
        Assert.True(game.Failed("[WorkshopRecipeReward.Claim] Unsupported Reward Type <UNSET>"));
    }

    // ---- Crafting

    static LootElement Fragments(int amount) => new() { type = LootType.GEAR_FRAGMENTS, amount = amount };
    static LootElement Scrap(WeaponCategory category, int amount) => new() { type = LootType.WEAPON_SCRAP, scrapType = category, amount = amount };
    LootElement Gear() => new() { type = LootType.GEAR, gear = LootGenerator.CreateItemGear(Rarity.COMMON, GearCategory.HEAD), amount = 1 };

    /// <summary>
    /// A batch has to be set up with a recipe before materials can go in.
    /// </summary>
    static WorkshopFulfiller Begin(RecipeId id)
    {
        var batch = new WorkshopFulfiller();
        batch.Setup(Recipe(id));
        return batch;
    }

    [Fact]
    public void AGearUpgradeTakesExactlyFourPieces()
    {
        var batch = Begin(RecipeId.GEAR_UPRGADE_COMMON);
        var pieces = Enumerable.Range(0, 5).Select(_ => Gear()).ToList();
        foreach (var piece in pieces[..4])
        {
            Assert.False(batch.IsFulfilled());
            // A piece of gear is a single item, so at most one can be added each time, and the
            // fifth finds no room because four fulfil the recipe.
            Assert.Equal(1, batch.GetMaxAdd(piece));
            batch.Add(piece);
        }
        Assert.Equal((true, 0, 1000, 30), (batch.IsFulfilled(), batch.GetMaxAdd(pieces[4]), batch.GetCashPrice(), batch.GetXpReward()));
        // AdjustOwnedForAdded takes the added pieces out of the list it is given, so it gets a
        // copy and the pieces stay complete for the comparison.
        var owned = pieces.ToList();
        batch.AdjustOwnedForAdded(owned);
        Assert.Equal(pieces[4].gear, Assert.Single(owned).gear);
        batch.Remove(batch.GetAddedLootElements()[1]);
        Assert.Equal((false, 3), (batch.IsFulfilled(), batch.GetTotalAddedElements()));
    }

    [Fact]
    public void ThePlayerCanCraftSeveralWrenchesAtOnce()
    {
        var batch = Begin(RecipeId.WRENCH_0);
        // Only 60 of the 99 are added, which is just enough for one wrench.
        batch.Add(Scrap(WeaponCategory.PISTOL, 99), 60);
        Assert.True(batch.IsFulfilled());
        // The order in this tuple matters. GetMaxAdd offers 60 of the 200, enough for one more
        // wrench, and raises the craft count to 2. The batch now needs 120 and holds 60, so it is
        // no longer fulfilled.
        Assert.Equal((60, 2, false), (batch.GetMaxAdd(Scrap(WeaponCategory.SNIPER, 200)), batch.GetCraftCount(), batch.IsFulfilled()));
        batch.Add(Scrap(WeaponCategory.SNIPER, 60));
        // Scrap of a kind already in the batch joins its entry: 60 + 20 = 80 under "1".
        batch.Add(Scrap(WeaponCategory.PISTOL, 20));
        Assert.Equal([("1", 80), ("2", 60)], batch.GetAddedLootElements().Select(element => (element.customIdentifier!, element.amount)));
        // Without the pistol scrap 60 are left, so the count falls back to one wrench and the
        // batch is fulfilled again.
        batch.Remove(batch.GetAddedLootElements()[0]);
        Assert.Equal((1, true, 1), (batch.GetCraftCount(), batch.IsFulfilled(), batch.GetCraftRewards()[0].lootElement.amount));
        Assert.Equal(0, batch.GetMaxAdd(Scrap(WeaponCategory.PISTOL, 0)));
        Assert.True(game.Warned("[WorkshopFulfiller.GetMaxAdd()] Trying to add 0 <"));
    }

    [Fact]
    public void TheFirstFiveCoatsCostNoCash()
    {
        var coat = Recipe(RecipeId.GEAR_BODY);
        // Three of the five free crafts are used up here, so two are left for the batch.
        Workshop.OnRecipeCrafted(coat, 2, []);
        Workshop.OnRecipeCrafted(coat, 1, []);
        var batch = Begin(RecipeId.GEAR_BODY);
        // Each call of GetMaxAdd makes room for one more coat, so four rounds lead to four coats
        // although 50 fragments are offered each time.
        for (var crafts = 1; crafts <= 4; crafts++) batch.Add(Fragments(50), batch.GetMaxAdd(Fragments(50)));
        // Two of the four coats are free and the other two cost 500 each. The number of free
        // crafts left may go below zero: 2 - 4 = -2, so two must be paid for.
        Assert.Equal((4, 1000, -2), (batch.GetCraftCount(), batch.GetCashPrice(), Workshop.GetFreeCraftCountLeft(RecipeId.GEAR_BODY, 4)));
        Assert.Equal(4, batch.GetCraftRewards()[0].amount);
        // The helmet has no free crafts, so even one craft gives 0 - 1 = -1.
        Assert.Equal(-1, Workshop.GetFreeCraftCountLeft(RecipeId.GEAR_HELMET, 1));

        CurrencyWallet.SetGearFragments(1);
        Assert.True(Workshop.IsRecipeCraftable(RecipeId.GEAR_BODY));
        CurrencyWallet.SetGearFragments(0);
        Assert.False(Workshop.IsAnyRecipeCraftable());
    }

    [Fact]
    public void CraftingSavesTheNewItemAndTheExperience()
    {
        var pieces = Enumerable.Range(0, 4).Select(_ => Gear()).ToList();
        // The pieces have to be in the inventory and not only in the batch, because the craft must
        // remove them from there.
        foreach (var piece in pieces) game.Inventory.AddItemGear(piece.gear, raise: false, save: true, sendGears: false);
        CurrencyWallet.SetCash(1000);
        var batch = Begin(RecipeId.GEAR_UPRGADE_COMMON);
        foreach (var owned in GameUtils.LootIdentifierToOwnedLoot(Recipe(RecipeId.GEAR_UPRGADE_COMMON).requirements.ConvertAll(asked =>
            asked.identifier)))
            batch.Add(owned);

        var shown = new List<LootElement>();
        batch.Craft(made =>
        {
            shown = made;
            // The callback gets the products before the experience is added. Code that shows them
            // can therefore still read the old value.
            Assert.Equal(0, Workshop.GetCurrentExperience());
        });
        // After the craft the price is paid, the experience has arrived and the batch is empty
        // again.
        Assert.Equal((0, 30, 0), (CurrencyWallet.GetCash(), Workshop.GetCurrentExperience(), batch.GetTotalAddedElements()));
        // A new scene and Clear make the game read its data again, so what follows was really
        // saved.
        game.EnterScene();
        Workshop.Clear();
        // The four old pieces are gone and one new piece is there. Its uuid proves that it is the
        // very item handed to the callback.
        var made = Assert.Single(game.Inventory.GetGear());
        Assert.Equal((shown[0].gear!.uuid, Rarity.UNCOMMON, 30), (made.uuid, made.rarity, Workshop.GetCurrentExperience()));
    }
}
