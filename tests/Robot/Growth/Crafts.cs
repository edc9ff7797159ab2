/*
 * Turns spare gear, scrap, parts and agent cards into better ones with the workshop's recipes.
 * MakeGear and MakeMissing try recipes in order of need and stop at the first that succeeds, so
 * one call crafts at most once. AtHome calls them again and again, and dresses the player in
 * between, until both return false. Every attempt goes through Make, which fills the shared belt
 * and crafts only if the belt is full and the cash suffices.
 */
namespace Robot;

/// <summary>Crafts useful things from things that the player does not need.</summary>
sealed class Crafts
{
    /// <summary>
    /// WearBest also goes through this list, so it only looks at the slots named here.
    /// </summary>
    static readonly (RecipeId Recipe, GearCategory Slot)[] newGear =
    [
        (RecipeId.GEAR_BODY, GearCategory.BODY), (RecipeId.GEAR_HELMET, GearCategory.HEAD), (RecipeId.GEAR_ACCESSORY, GearCategory.WRIST),
        (RecipeId.GEAR_GADGET, GearCategory.GADGET),
    ];

    // From the lowest rarity to the highest:

    static readonly RecipeId[] rarerGear =
        [RecipeId.GEAR_UPRGADE_COMMON, RecipeId.GEAR_UPRGADE_UNCOMMON, RecipeId.GEAR_UPRGADE_EXCEPTIONAL, RecipeId.GEAR_UPRGADE_RARE];
    /// <summary>
    /// The place in this list is the rarity of the wanted part. In rarerParts and rarerCards it is
    /// the rarity minus one, so the order must not change.
    /// </summary>
    static readonly RecipeId[] otherParts =
        [RecipeId.WEAPON_PART_REASSEMBLE_COMMON, RecipeId.WEAPON_PART_REASSEMBLE_UNCOMMON, RecipeId.WEAPON_PART_REASSEMBLE_EXCEPTIONAL];
    static readonly RecipeId[] rarerParts = [RecipeId.WEAPON_PART_UNCOMMON, RecipeId.WEAPON_PART_EXCEPTIONAL];
    static readonly RecipeId[] rarerCards = [RecipeId.AGENT_TAGS_UNCOMMON, RecipeId.AGENT_TAGS_EXCEPTIONAL, RecipeId.AGENT_TAGS_RARE];

    readonly WorkshopFulfiller belt = new();

    static ItemController Items => ItemController.Instance!;

    public bool MakeGear(List<string> news)
    {
        if (!Account.IsWorkshopUnlocked()) return false;
        // The worst slot comes first, and an empty slot counts as 0. Any() stops at the first
        // recipe that works, so gear is upgraded only if no new piece could be made.
        var isMade = newGear.OrderBy(static gear => Worth(gear.Slot)).Select(static gear => gear.Recipe).Concat(rarerGear)
            .Any(recipe => Make(recipe, Owned(recipe), Tell));
        if (isMade) WearBest();
        return isMade;

        void Tell(List<LootElement> made) => news.AddRange(made.Select(static piece => $"{piece.gear!.rarity} {piece.gear.id}"));
    }

    static float Worth(GearCategory slot) => Items.equipment.GetGearInSlot(slot)?.GetCpMultiplier() ?? 0;

    static void WearBest()
    {
        foreach (var (_, slot) in newGear)
        {
            var best = Items.inventory.GetGear().Where(piece => piece.GetGearData()!.category == slot).MaxBy(static piece => piece.GetCpMultiplier());
            // Without a piece for this slot, the comparison with null is false and the slot is
            // skipped. An equal piece does not replace the worn one.
            if (!(best?.GetCpMultiplier() > Worth(slot))) continue;
            best.isNew = false;
            Items.equipment.EquipGear(best, raise: false);
        }
    }

    /// <summary>Makes one material for a weapon's next upgrade or the agent's next level.</summary>
    public bool MakeMissing()
    {
        if (!Account.IsWorkshopUnlocked()) return false;
        foreach (var weapon in AtHome.Carried.Where(static weapon => weapon.CanUpgrade()))
        {
            var price = AtHome.PriceOfNext(weapon);
            // AtHome.PriceOfNext asks for parts only at a limit break, and then for no wrenches,
            // so just one of these two checks matters for each weapon.
            if (price.wrenches > CurrencyWallet.GetWrenches() && Make(RecipeId.WRENCH_0, ScrapOfOtherClasses())) return true;
            foreach (var part in price.weaponParts.weaponParts ?? [])
                if (CurrencyWallet.Get(part.identifier) < part.amount && MakePart((int)part.identifier.rarity)) return true;
        }
        var cards = AgentUtils.GetUpgradeRequirement(Items.equipment.GetActiveAgent()!).tags;
        // Rarity 0 gives the index -1, for which ElementAtOrDefault returns the enum's zero value.
        // The pattern turns that away, so no cards are made.
        return CurrencyWallet.GetAgentTags(cards.rarity) < cards.amount && rarerCards.ElementAtOrDefault((int)cards.rarity - 1) is > 0 and var rarer
            && Make(rarer, Owned(rarer));
    }

    static IEnumerable<LootElement> ScrapOfOtherClasses()
    {
        // Scrap of the carried weapons' classes is left alone, because their upgrades cost it. The
        // biggest pile goes first.
        var used = AtHome.Carried.ConvertAll(static weapon => weapon.GetCategory());
        return Owned(RecipeId.WRENCH_0).Where(scrap => !used.Contains(scrap.scrapType)).OrderByDescending(static scrap => scrap.amount);
    }

    /// <summary>Makes a random weapon part of this rarity from other parts. Keeps one part of each kind that the next upgrades need.</summary>
    bool MakePart(int rarity)
    {
        var needed = AtHome.PartsForNextUpgrades.Select(static part => part.identifier).ToHashSet();
        return MakeOf(otherParts.ElementAtOrDefault(rarity)) || MakeOf(rarerParts.ElementAtOrDefault(rarity - 1));

        // The copies hide the part to keep from the belt: of 3 needed parts 2 are offered, and a
        // single one is not offered at all.
        bool MakeOf(RecipeId recipe) => recipe != RecipeId.UNSET && Make(recipe, Owned(recipe)
            .Select(part => part with { amount = part.amount - (needed.Contains(part.wpIdentifier) ? 1 : 0) }).Where(static part => part.amount > 0));
    }

    /// <summary>
    /// Looks only at the recipe's first requirement.
    /// </summary>
    static List<LootElement> Owned(RecipeId recipe) => Workshop.GetRecipeForId(recipe)!.requirements[0].identifier.GetOwnedLoot();

    bool Make(RecipeId id, IEnumerable<LootElement> given, Action<List<LootElement>>? received = null)
    {
        var recipe = Workshop.GetRecipeForId(id)!;
        if (!recipe.IsUnlocked()) return false;
        // The belt is reused, also after an attempt that gave up, so Setup must come before
        // anything is added.
        belt.Setup(recipe);
        foreach (var thing in given)
        {
            belt.Add(thing, belt.GetMaxAdd(thing));
            if (belt.IsFulfilled()) break;
        }
        // The price is asked of the filled belt, so this check cannot move up before the loop.
        if (!belt.IsFulfilled() || CurrencyWallet.GetCash() < belt.GetCashPrice()) return false;
        belt.Craft(received);
        return true;
    }
}
