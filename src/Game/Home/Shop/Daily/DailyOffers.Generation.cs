/*
 * Creates a fresh set of daily offers when GetActiveOffers finds that the old ones have expired.
 * GenerateNewOffers joins one free gift with up to two weapons and one batch of agent cards. The
 * result is not saved here; the caller stores it.
 */
namespace Game;

public static partial class DailyOffers
{
    const int CashStep = 250, GemStep = 5;

    const int WeaponGems = 250, WeaponCash = 5000;

    /// <summary>An offer of <c>Least</c> to <c>Most</c> agent cards. The price of each card is either <c>Gems</c> or <c>Cash</c>.</summary>
    readonly record struct CardBatch(int Least, int Most, int Gems, int Cash);

    /// <summary>
    /// Indexed by the number of the rarity, so the order matters. In the first batch 20 cards cost
    /// 20 gems or 1000 cash.
    /// </summary>
    static readonly CardBatch[] cardBatches = [new(20, 49, 1, 50), new(12, 23, 2, 125), new(8, 11, 5, 200)];

    static Offer[] GenerateNewOffers()
    {
        // Shared by both weapon calls, so that the second can't offer the weapon of the first.
        List<WeaponId> skip = [];
        Offer?[] paid = [GenerateOfferWeapon(skip), GenerateOfferAgentCards(), GenerateOfferWeapon(skip)];
        // The gift stays outside the shuffle because the first offer must be the free one. OfType
        // drops weapons that came back null, which leaves two to four offers.
        return [GenerateFreeOffer(), .. paid.OfType<Offer>().Shuffle()];
    }

    /// <summary>
    /// While raids are locked the ticket has weight 0, leaving cash and gems at one half each.
    /// Range excludes its upper end: cash is 500, 750 or 1000, gems 5 or 10.
    /// </summary>
    static Offer GenerateFreeOffer() => Utils.WeightedRandom([100, Account.IsRaidsUnlocked() ? 100 : 0, 100], [0, 1, 2]) switch
    {
        0 => new() { type = DailyOfferType.CURRENCY, currencies = new() { cash = CashStep * RandomSource.Range(2, 5) } },
        1 => new() { type = DailyOfferType.RAID_TICKET, currencies = new() { raidTickets = 1 } },
        _ => new() { type = DailyOfferType.CURRENCY, currencies = new() { gems = GemStep * RandomSource.Range(1, 3) } },
    };

    /// <summary>Offers a weapon that is slightly better than those found in battle. Returns null if no weapon is left to offer.</summary>
    /// <param name="skip">the weapons that are already on offer</param>
    static Offer? GenerateOfferWeapon(List<WeaponId> skip)
    {
        if (LootGenerator.GenerateItemWeapon(Rarity.UNCOMMON, Math.Max(Account.GetMaxClearedEnemyLevel(), 1), skip: skip) is not { } weapon)
            return null;
        // Adds 2 or 3 levels.
        weapon.itemLevel += RandomSource.Range(2, 4);
        skip.Add(weapon.weaponID);
        var money = ChooseMoney();
        return new() { type = DailyOfferType.WEAPON, weapon = weapon, priceType = money,
            price = money == PriceCurrency.GEMS ? WeaponGems : WeaponCash };
    }

    static Offer GenerateOfferAgentCards()
    {
        // Keeps only rarities that have a batch. Distinct gives each one the same chance, however
        // many agents share it: five common agents and one of the next rarity make it one half
        // each.
        var rarities = (ItemController.Instance!.inventory.data.agents ?? []).Select(static agent => agent.GetData()?.rarity ?? Rarity.COMMON)
            .Where(static rarity => rarity >= 0 && (int)rarity < cardBatches.Length).Distinct().ToList();
        var rarity = rarities.Count > 0 ? rarities.RandomElement() : Rarity.COMMON;
        var (batch, money) = (cardBatches[(int)rarity], ChooseMoney());
        // The + 1 makes Most itself possible, since Range leaves out its upper end.
        var count = RandomSource.Range(batch.Least, batch.Most + 1);
        return new()
        {
            type = DailyOfferType.AGENT_CARDS, currencies = new() { agentTags = [new() { rarity = rarity, amount = count }] },
            priceType = money, price = count * (money == PriceCurrency.GEMS ? batch.Gems : batch.Cash),
        };
    }

    static PriceCurrency ChooseMoney() => RandomSource.Value <= 0.5f ? PriceCurrency.GEMS : PriceCurrency.CASH;
}
