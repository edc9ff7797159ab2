/*
 * Improves one reward of the list in place and reports the gain. BoostLoot pairs the rewards with
 * the boosts that fit them, draws one pair by weight, and lets Boost apply the change for that
 * loot type. The reward is then marked as boosted, which keeps it from counting as a candidate on
 * a later call.
 */
namespace Game;

public sealed partial class LootList
{
    /// <summary>
    /// Improves one random reward. Returns what the player gains: for example 80 cash if 40 cash became 120, or the improved weapon.
    /// Returns <c>default</c> if nothing was improved.
    /// </summary>
    public LootElement BoostLoot(LootBoostData boosts, IReadOnlyList<LootIdentifier>? blocked = null)
    {
        // A blocked identifier rules out every boost of its type, whatever its other details.
        var possible = boosts.boostData.FindAll(boost => !(blocked ?? []).Any(other => other.type == boost.id.type)
            && loot.Exists(element => !element.boosted && boost.id.DoesLootElementMatch(element)));
        if (possible.Count == 0) return default;
        if (!AreIdentifiersAssigned()) ResetIdentifiers();
        // Each reward is paired with the first boost that matches it, so the order of boostData
        // matters when several fit.
        var pairs = (from index in Enumerable.Range(0, loot.Count)
                     let place = possible.FindIndex(boost => boost.id.DoesLootElementMatch(loot[index]))
                     where place >= 0
                     select (Index: index, Boost: possible[place])).ToList();
        var (chosen, boost) = Utils.WeightedRandom([.. pairs.Select(pair => pair.Boost.weight)], pairs);
        var before = loot[chosen];
        if (before.boosted) return default;
        var after = Boost(before, boost.boostAmount) with { boosted = true };
        loot[chosen] = after;
        // An unchanged amount means the gain lies elsewhere. A weapon is changed as an object, so
        // the earlier element already shows its new rarity.
        return after.amount == before.amount ? before : before with { amount = after.amount - before.amount };
    }

    /// <summary>
    /// The meaning of the number depends on the type: a multiplier for cash, scrap, gems, tickets
    /// and agent cards, an addition for tools and shards, and rarity steps for weapons and parts.
    /// </summary>
    static LootElement Boost(LootElement element, int by)
    {
        switch (element.type)
        {
            case LootType.CASH:
                return element with { amount = Factor(Corvane.gameConfig.chest_boost_extra_multiplier_cash, by) * element.amount };
            case LootType.WEAPON_SCRAP:
                return element with { amount = Factor(Corvane.gameConfig.chest_boost_extra_multiplier_scrap, by) * element.amount };
            case LootType.GEMS or LootType.RAID_TICKET or LootType.AGENT_CARDS:
                return element with { amount = by * element.amount };
            case LootType.TOOLS or LootType.AGENT_SHARDS:
                return element with { amount = element.amount + by };
            case LootType.WEAPON:
                element.weapon!.ForceSetRarity(element.weapon.rarity + by, regenerateBonuses: true);
                return element;
            case LootType.WEAPON_PARTS:
                return element with { rarity = element.rarity + by };
            default:
                Log.Error($"[LootList.BoostLoot()] unsupported loot type <{element.type}>");
                return element;
        }
    }

    /// <summary>
    /// An extra multiplier below 1 counts as 1. Halves round to the even number: 1.25 times 2 is
    /// 2.5 and gives 2.
    /// </summary>
    static int Factor(float extra, int by) => (int)MathF.Round(Math.Max(1, extra) * by);
}
