/*
 * Counts a player's possessions by name, so that two readings can be subtracted to find what was
 * lost. Read fills a ledger from the game's live and saved data, and the Of methods fill one from
 * loot or money under the same names. Both kinds of Add end in the one that takes a name, which
 * drops an entry when its amount reaches zero. Since subtracts an older ledger, and OnlyGrew and
 * ToString then judge and print the difference, as Evening does from one evening to the next.
 */
using Newtonsoft.Json;

namespace Robot;

/// <summary>What a player owns, with an amount for each thing. A ledger can also show what the player has gained and lost.</summary>
sealed class Ledger
{
    public const string Payments = "payments", Chests = "chests", SeasonRewards = "rewards of the season", Upgrades = "upgrades",
        Runs = "runs under way";

    const string Doubles = "items owned twice";

    /// <summary>
    /// The attribute puts this private field into the JSON that Evening stores. No entry has the
    /// amount 0, and the ordinal order does not depend on the machine's language.
    /// </summary>
    [JsonProperty]
    readonly SortedDictionary<string, int> entries = new(StringComparer.Ordinal);

    /// <summary>Reads what the player owns now, including changes that are not saved yet.</summary>
    public static Ledger Read()
    {
        var (book, kit) = (new Ledger(), ItemController.Instance!.inventory.data);
        book.Add(CurrencyWallet.GetData());
        book.Add(Payments, GameStorage.LoadOrNew<PlayMoneyStore.Data>().lastNumber);
        book.Add(SeasonRewards, PassController.GetClaimedFreeRewards().Count);
        foreach (var season in GameStorage.LoadOrNew<PassController.Data>().others ?? [])
            book.Add(SeasonRewards, season.claimedFreeRewards?.Count ?? 0);
        // A run that ends between two readings shows up as -1 in Since, and OnlyGrew accepts that
        // only if Runs is among its exceptions.
        book.Add(Runs, GameController.GetData() is { inProgress: true, playType: not PlayType.STORY } ? 1 : 0);
        foreach (var item in (kit.weapons ?? []).Concat<Item>(kit.gear ?? []))
        {
            // This check must come before the item is counted: the first item with an id finds 0,
            // and a second one finds 1 and adds to Doubles.
            if (book[$"{item.uuid}"] > 0) book.Add(Doubles, 1);
            book.Add($"{item.uuid}", 1);
            if (item is ItemWeapon weapon) book.Add(Upgrades, weapon.UpgradeLevel());
        }
        foreach (var agent in kit.agents ?? []) book.Add($"{agent.agentId}", 1);
        foreach (var skin in kit.unlockedSkins ?? []) book.Add($"outfit {skin}", 1);
        var chests = SceneReferences.ChestController?.data ?? GameStorage.LoadOrNew<ChestController.Data>();
        foreach (var chest in (chests.ownedChests ?? []).Append(chests.openChest))
            if (chest is { quality: not ChestQuality.UNSET }) book.Add(Chests, 1);
        // Chests that the player has already opened count too. Otherwise, opening a chest would look like a loss.
        foreach (var opened in chests.chestsOpened ?? []) book.Add(Chests, opened.number);
        return book;
    }

    public static Ledger Of(IEnumerable<LootElement> loot)
    {
        var (book, sum) = (new Ledger(), new CurrencyData());
        foreach (var one in loot)
            if (one.weapon is { } weapon) book.Add($"{weapon.uuid}", 1);
            else sum.Add(one);
        book.Add(sum);
        return book;
    }

    public static Ledger Of(CurrencyData money)
    {
        var book = new Ledger();
        book.Add(money);
        return book;
    }

    public int this[string thing] => entries.GetValueOrDefault(thing);

    public bool IsEmpty => entries.Count == 0;

    /// <summary>
    /// Expects a difference from Since. Any change in Doubles fails, even if its name is in the
    /// exceptions.
    /// </summary>
    public bool OnlyGrew(params string[] except) => this[Doubles] == 0 && entries.All(entry => entry.Value > 0 || except.Contains(entry.Key));

    /// <summary>
    /// Things that are only in the older ledger become negative: with 100 cash before and 70 now,
    /// the change is -30 cash.
    /// </summary>
    public Ledger Since(Ledger before)
    {
        var change = new Ledger();
        foreach (var (thing, amount) in entries) change.Add(thing, amount);
        foreach (var (thing, amount) in before.entries) change.Add(thing, -amount);
        return change;
    }

    public override string ToString() => IsEmpty ? "nothing" : string.Join(", ", entries.Select(static entry => $"{entry.Value:+0;-0} {entry.Key}"));

    void Add(CurrencyData money)
    {
        foreach (var (thing, amount) in ((string, int)[])
            [("cash", money.cash), ("gems", money.gems), ("tools", money.wrenches), ("tickets", money.raidTickets),
                ("tokens", money.weaponChestTokens), ("fragments", money.gearFragments)])
            Add(thing, amount);
        foreach (var category in Enum.GetValues<WeaponCategory>()) Add($"{category} scrap", money.Get(category));
        foreach (var part in money.weaponParts.weaponParts ?? []) Add($"{part.identifier}", part.amount);
        foreach (var cards in money.agentTags ?? []) Add($"{cards.rarity} cards", cards.amount);
        foreach (var shards in money.agentShards ?? []) Add($"{shards.agentId} shards", shards.amount);
    }

    public void Add(string thing, int amount)
    {
        // With 5 gems, adding -5 gives 0 and removes the entry, so IsEmpty is true for a
        // difference without changes.
        if (this[thing] + amount is not 0 and var sum) entries[thing] = sum;
        else entries.Remove(thing);
    }
}
