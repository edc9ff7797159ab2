/*
 * Turns a loot table into rewards. GenerateFromConfig finds the table for the level and runs one
 * step per kind of reward, each adding to this list. The list's own settings steer the steps:
 * allowCash, allowCurrency and allowWeapons switch rewards off, and customRandom, when present,
 * replaces RandomSource in the draws that use it. Weapons are made by LootGenerator, with
 * skipWeaponIds holding the ones to avoid.
 */
namespace Game;

// Fills a list from the table of a chest, a box or a miniboss.
public sealed partial class LootList
{
    const int LeastScrapPile = 5, AgentCardStack = 5;

    /// <summary>If a random weapon part was already given, the game picks again. After this many picks, it accepts a repeated part.</summary>
    const int MostPartDraws = 11;

    /// <summary>
    /// Draws loot from the table for this level, and adds it to the list. The steps must keep their order, so that a seed always gives the same
    /// loot.
    /// </summary>
    public void GenerateFromConfig(LootConfigData config, int level)
    {
        // A level below 1 is read as 1 unless allowZeroLevel is set. Without a table, the list
        // stays as it was.
        if (config.GetLevelData(allowZeroLevel ? level : Math.Max(level, 1)) is not { } table) return;
        AddCashReward(table);
        AddScrapReward(table);
        AddWeaponPartReward(table);
        AddWeaponReward(table);
        AddAgentReward(table);
        AddAgentCoinReward(table);
        AddGemReward(table);
        AddToolsReward(table);
        AddGearMaterialReward(table);
    }

    /// <summary>Finds the first weapon in the list that is below the table's highest rarity, and raises it to that rarity.</summary>
    public void RaiseWeaponToTopRarity(LootConfigData config, int level)
    {
        var best = config.GetLevelData(Math.Max(level, 1))?.weaponRarityWeights.GetMaxRarity() ?? Rarity.UNSET;
        // If no weapon qualifies, Find gives an empty element whose weapon is null, and nothing
        // happens.
        loot.Find(element => element.type == LootType.WEAPON && element.weapon!.rarity < best).weapon?.ForceSetRarity(best, regenerateBonuses: true);
    }

    void AddCashReward(LootConfigData.LootLevelData table)
    {
        if (allowCash && allowCurrency && table.cashCount.IsSet()) AddCash(table.cashCount.GetRandom(customRandom));
    }

    void AddScrapReward(LootConfigData.LootLevelData table)
    {
        if (!allowCurrency) return;
        var total = table.scrapCounts.GetRandom(customRandom);
        // A larger total is split into more piles, but each must be able to hold 5. A total of 8
        // starts with two piles, and as 8 / 5 is 1, it ends with one.
        var piles = total switch { < 20 => 2, < 30 => 3, _ => 4 };
        while (piles > 1 && total / LeastScrapPile < piles) piles--;
        var possible = (table.scrapWeights.weights ?? []).Where(entry => entry.weight > 0).ToList();
        if (possible.Count == 0) return;
        var categories = new List<WeaponCategory>();
        while (categories.Count < piles)
        {
            var drawn = Draw(possible, entry => entry.weight);
            // A drawn category is removed so that the piles differ. The last one stays, because
            // the next draw needs something to choose from: two categories and four piles give A,
            // B, B, B.
            if (possible.Count > 1) possible.Remove(drawn);
            categories.Add(drawn.category);
        }
        // The piles get nearly equal amounts. For 22 scrap in three piles, the usual size is 7, so
        // the first gets 6 to 8. If it gets 8 and the second gets 6, the last takes the remaining
        // 8.
        var (usual, left) = (total / piles, total);
        for (var pile = 0; pile < piles - 1; pile++)
        {
            var least = Math.Max(LeastScrapPile, usual - 1);
            // Holds back 5 scrap for each pile still to come, so that the last one can't fall
            // short.
            var most = Math.Min(left - LeastScrapPile * (piles - 1 - pile), usual + 1);
            var amount = Math.Max(LeastScrapPile, RandomSource.Range(least, Math.Max(most, least) + 1));
            AddWeaponScrap(categories[pile], amount);
            left -= amount;
        }
        // The last pile takes what is left, which keeps the sum equal to the total. A single pile
        // skips the loop and gets everything.
        AddWeaponScrap(categories[^1], left);
    }

    void AddWeaponPartReward(LootConfigData.LootLevelData table)
    {
        if (!allowCurrency) return;
        var given = new HashSet<GameUtils.WeaponPartIdentifier>();
        for (var left = table.partCounts.GetRandom(); left > 0; left--)
        {
            var part = PickWeaponPart(table);
            for (var draw = 1; draw < MostPartDraws && given.Contains(part); draw++) part = PickWeaponPart(table);
            given.Add(part);
            AddWeaponParts(part, 1);
        }
    }

    GameUtils.WeaponPartIdentifier PickWeaponPart(LootConfigData.LootLevelData table)
    {
        var rarity = table.partWeights.PickRarity(customRandom);
        // The number of types depends on the rarity, so the rarity must be drawn first. Types
        // count from 1, and the + 1 makes the highest one possible.
        var type = RandomSource.Range(1, ItemController.GetPartsTypeMaxValue(rarity) + 1);
        return new() { rarity = rarity, type = type, category = (WeaponCategory)DrawNumber((int)WeaponCategory.LIGHT_MACHINE_GUN + 1) };
    }

    void AddWeaponReward(LootConfigData.LootLevelData table)
    {
        if (!allowWeapons) return;
        // A negative override means that none is set, and the table's own level applies.
        var level = overrideWeaponLootLevel >= 0 ? overrideWeaponLootLevel : table.level;
        foreach (var entry in table.weaponDropData)
        {
            // A chance of 1 or more always passes, and a chance of 0 never does. The random value
            // is read first, so every entry uses one.
            if (RandomSource.Value >= entry.chance && entry.chance < 1) continue;
            // An entry can leave its rarity or its weapon open. An UNSET rarity is drawn from the
            // table's weights, and an Invalid id becomes a random weapon.
            var rarity = entry.rarity == Rarity.UNSET ? table.weaponRarityWeights.PickRarity() : entry.rarity;
            if (entry.weaponId == WeaponId.Invalid) AddSomeWeapon(rarity, level);
            else AddWeapon(LootGenerator.CreateItemWeapon(rarity, entry.weaponId, LootGenerator.RollItemLevel(level, rarity)), skip: true);
        }
        var promised = table.guaranteedWeapon;
        for (var left = promised.count; left > 0; left--)
            AddSomeWeapon(promised.rarity == Rarity.UNSET ? table.weaponRarityWeights.PickRarity() : promised.rarity, level);
    }

    void AddSomeWeapon(Rarity rarity, int level)
    {
        // When the skip list leaves no weapon for this rarity and level, it is emptied and repeats
        // become possible. Otherwise the generator would find nothing and return null.
        var areAllSkipped = LootGenerator.GetAllObtainableWeaponsList(skipWeaponIds, rarity, level).Count == 0;
        if (areAllSkipped) skipWeaponIds.Clear();
        AddWeapon(LootGenerator.GenerateItemWeapon(rarity, level, useWeaponOrder, itemLevelFromEnemyLevel: false, skipWeaponIds), skip: true);
    }

    void AddAgentReward(LootConfigData.LootLevelData table)
    {
        if (allowCurrency && table.agentIdWeightList.agentIdWeights is { Length: > 0 })
            AddAgent(table.agentIdWeightList.GetRandomAgent(customRandom), skip: true);
    }

    void AddAgentCoinReward(LootConfigData.LootLevelData table)
    {
        if (!allowCurrency) return;
        // Coins are handed out in stacks of up to 5, each with its own rarity draw: 12 become
        // stacks of 5, 5 and 2.
        for (var left = table.agentCoinCounts.GetRandom(customRandom); left > 0; left -= AgentCardStack)
            AddAgentCards(table.agentCoinWeights.PickRarity(), Math.Min(left, AgentCardStack));
        // The guaranteed cards come on top of the drawn ones, in a single stack.
        if (table.guaranteedAgent.rarity != Rarity.UNSET) AddAgentCards(table.guaranteedAgent.rarity, table.guaranteedAgent.count);
    }

    void AddGemReward(LootConfigData.LootLevelData table)
    {
        if (allowCurrency && table.gemCount.IsSet()) AddGems(table.gemCount.GetRandom(customRandom));
    }

    void AddToolsReward(LootConfigData.LootLevelData table)
    {
        if (allowCurrency && Happens(table.toolsChance)) AddTools(1);
    }

    void AddGearMaterialReward(LootConfigData.LootLevelData table)
    {
        if (allowCurrency && Account.IsWorkshopUnlocked() && Happens(table.gearMaterialChance)) AddGearFragments(1);
    }

    // ---- Chance

    bool Happens(float chance) => chance > 0 && (customRandom == null ? RandomSource.Value : Utils.RandomExclusive(customRandom)) <= chance;

    /// <summary>
    /// The end is exclusive for callers. RandomSource.Range already leaves it out, while
    /// Utils.RandomRange includes its upper bound, hence the end - 1.
    /// </summary>
    int DrawNumber(int end) => customRandom == null ? RandomSource.Range(0, end) : Utils.RandomRange(customRandom, 0, end - 1);

    T Draw<T>(List<T> things, Func<T, int> weight)
    {
        List<int> weights = [.. things.Select(weight)];
        return customRandom == null ? Utils.WeightedRandom(weights, [.. things]) : Utils.WeightedRandom(weights, [.. things], customRandom);
    }
}
