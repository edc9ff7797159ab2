/*
 * Maps each loot type to a row of functions, so that LootElement and LootIdentifier can handle
 * loot without a switch over its types. Both find the row through Of and then call the function
 * they need; where they find null for IsSame, Held, Give or Take, they log an error. Counter
 * builds the rows for plain currencies on top of Stack, and Stack fixes the order in which a gain
 * or loss is reported, applied to the wallet and saved. Agents, weapons and gear have rows of
 * their own, which change the inventory instead.
 */
using System.Collections.Frozen;

namespace Game;

/// <summary>How the game names, shows, gives and takes one kind of loot. For a new kind, add a row to the table in this file.</summary>
sealed record LootKind(Func<LootElement, string> Title, Func<LootElement, Icon> Icon)
{
    /// <summary>
    /// Compares what the loot is and not how much there is; LootElement.Equals has already checked
    /// that the types agree. Null makes that method log an error and return false.
    /// </summary>
    public Func<LootElement, LootElement, bool>? IsSame { get; init; }

    /// <summary>The amount that the player has; always 0 for agents and weapons.</summary>
    public Func<LootElement, int>? Held { get; init; }

    public Action<LootElement>? Give { get; init; }
    /// <summary>
    /// Null for agents and weapon chest tokens, so LootElement.Remove logs an error for them and
    /// takes nothing.
    /// </summary>
    public Action<LootElement>? Take { get; init; }

    /// <summary>
    /// Returns three numbers for sorting loot: AtEnd for the end screen, InChest for opened chests, and InList for other lists.
    /// AtEnd sorts from the lowest number to the highest. InChest and InList sort from the highest to the lowest.
    /// </summary>
    public Func<LootElement, (int AtEnd, int InChest, int InList)> Worth { get; init; } = static _ => (0, 1, 0);

    /// <summary>
    /// Built once, when the class is first used. The functions look up the wallet and inventory
    /// only when they are called. Adding a second row for a type would silently replace the first,
    /// because the index initializer overwrites.
    /// </summary>
    static readonly FrozenDictionary<LootType, LootKind> rows = new Dictionary<LootType, LootKind>
    {
        [LootType.CASH] = Counter("cash", "Cash", CurrencyWallet.GetCash, CurrencyWallet.SetCash, ReportCash)
            with { Worth = static _ => (1_000_000, 10, 7000) },
        [LootType.GEMS] = Counter("gems", "Gems", CurrencyWallet.GetGems, CurrencyWallet.SetGems, AnalyticsEvents.SendEvent_resource_movement_gems)
            with { Worth = static _ => (900_000, 40, 8000) },
        [LootType.TOOLS] = Counter("tools", "Tools", CurrencyWallet.GetWrenches, CurrencyWallet.SetWrenches,
            AnalyticsEvents.SendEvent_resource_movement_tools)
            with { Worth = static _ => (1_100_000, 50, 6000) },
        [LootType.RAID_TICKET] = Counter("raid_tickets", "RaidTicket", CurrencyWallet.GetRaidTickets, CurrencyWallet.SetRaidTickets,
            AnalyticsEvents.SendEvent_resource_movement_raid_tickets) with { Worth = static _ => (950_000, 1, 3000) },
        [LootType.GEAR_FRAGMENTS] = Counter("gear_fragment", "GearFragments", CurrencyWallet.GetGearFragments, CurrencyWallet.SetGearFragments,
            AnalyticsEvents.SendEvent_resource_movement_gear_fragment, reportsLater: true) with { Worth = static _ => (1_050_000, 1, 4000) },
        // When the player spends tokens, the shop itself removes them from the wallet. So Take is not needed.
        [LootType.WEAPON_CHEST_TOKENS] = Counter("tokens", "WeaponToken", CurrencyWallet.GetWeaponChestTokens, CurrencyWallet.SetWeaponChestTokens,
            AnalyticsEvents.SendEvent_resource_movement_weapon_chest_token, reportsLater: true)
                with { Take = null, IsSame = null, Held = null, Worth = static _ => (0, 1, 5000) },

        [LootType.WEAPON_SCRAP] = Stack(
            loot => $"{GameUtils.GetStringForCategory(loot.scrapType)} {LocalizedUIText.GetString("scrap")}",
            loot => Engine.Icon.Of($"Scrap_{loot.scrapType}"),
            (one, other) => one.scrapType == other.scrapType,
            loot => CurrencyWallet.Get(loot.scrapType),
            (loot, change) => CurrencyWallet.Add(loot.scrapType, change, raiseEvent: true),
            (income, loot) => AnalyticsEvents.SendEvent_resource_movement_weapon_scrap(income, loot.amount, loot.scrapType, loot.source ?? ""),
            reportsLater: true) with { Worth = static loot => (800_000, 20 + (int)loot.scrapType, 1000 + (int)loot.scrapType) },
        [LootType.WEAPON_PARTS] = Stack(
            loot => $"{GameUtils.GetStringForCategory(loot.wpIdentifier.category)} {WeaponPartReference.GetTitleKey(loot.wpIdentifier)}",
            loot => Engine.Icon.Of(loot.wpIdentifier),
            (one, other) => one.wpIdentifier == other.wpIdentifier,
            loot => CurrencyWallet.Get(loot.wpIdentifier),
            (loot, change) => CurrencyWallet.Add(loot.wpIdentifier, change, raiseEvent: true),
            (income, loot) => AnalyticsEvents.SendEvent_resource_movement_weapon_part(income, loot.amount, loot.wpIdentifier, loot.source ?? ""))
            with { Worth = static loot => (850_000 + (int)loot.wpIdentifier.rarity, 60 + (int)loot.wpIdentifier.rarity,
                2000 + (int)loot.wpIdentifier.rarity * 100 + (int)loot.wpIdentifier.category * 10 + loot.wpIdentifier.type) },
        [LootType.AGENT_CARDS] = Stack(
            loot => $"{GameUtils.GetRarityName(loot.rarity)} {LocalizedUIText.GetString("agent_cards")}",
            loot => Engine.Icon.OfAgentCard(loot.rarity),
            (one, other) => one.rarity == other.rarity,
            loot => CurrencyWallet.GetAgentTags(loot.rarity),
            (loot, change) => CurrencyWallet.AddAgentTags(loot.rarity, change, raiseEvent: true),
            (income, loot) => AnalyticsEvents.SendEvent_resource_movement_agent_card(income, loot.amount, loot.rarity, loot.source ?? ""))
            with { Worth = static loot => (925_000, 30 + (int)loot.rarity, 0) },
        [LootType.AGENT_SHARDS] = Stack(
            loot => $"{Database.GetAgentForId(loot.agentId)!.title} {LocalizedUIText.GetString("agent_shards")}",
            loot => Engine.Icon.OfFace(loot.agentId.ToString()),
            (one, other) => one.agentId == other.agentId,
            loot => CurrencyWallet.GetAgentShards(loot.agentId),
            (loot, change) => CurrencyWallet.AddAgentShards(loot.agentId, change, raiseEvent: true),
            static (_, _) => { }),

        [LootType.AGENT] = new(loot => Database.GetAgentForId(loot.agentId)!.title, loot => Engine.Icon.OfFace(loot.agentId.ToString()))
        {
            // Only the agent counts here; the rarity field of the element is for agent cards.
            IsSame = (one, other) => one.agentId == other.agentId,
            Held = _ => 0,
            Worth = static loot => (1_000_000, 1000 + (int)Database.GetAgentForId(loot.agentId)!.rarity, 0),
            Give = loot =>
            {
                Inventory.UnlockAgent(loot.agentId, raise: true, isNew: true);
                // UnlockAgent is given no save option, unlike the calls for weapons and gear, so
                // the row saves the inventory itself once the agent is in.
                Inventory.Save();
            },
        },
        [LootType.WEAPON] = new(
            loot => loot.weapon!.GetWeaponData()!.GetWeaponTitle((int)loot.weapon.rarity),
            loot => Engine.Icon.Of(loot.weapon!.GetWeaponData()!, loot.weapon.rarity))
        {
            // Two copies of one weapon model are different loot, because each has its own uuid.
            // This keeps LootList.MergeEqualElements from folding them into one.
            IsSame = (one, other) => IsSameItem(one.weapon, other.weapon),
            Held = _ => 0,
            Worth = static loot => ((int)loot.weapon!.rarity, 2000 + 100 * (int)loot.weapon.rarity + (int)loot.weapon.weaponID, 0),
            Give = loot =>
            {
                AnalyticsEvents.SendEvent_weapon_obtained(loot.weapon!, loot.source ?? "");
                // The weapon is saved at once, but listeners are not told. A caller that claims
                // several elements can raise the change once at the end.
                Inventory.AddItemWeapon(loot.weapon!, raise: false, save: true);
            },
            Take = loot =>
            {
                Inventory.RemoveItemWeapon(loot.weapon!, raise: false, save: true);
                // Raised after the removal, so that listeners find the inventory already without
                // the weapon. The weapon must have a uuid.
                Inventory.RaiseItemLost(loot.weapon!.uuid!);
            },
        },
        [LootType.GEAR] = new(loot => loot.gear!.GetTitle(coloured: false), loot => Engine.Icon.Of(loot.gear!.GetGearData()!.look))
        {
            // Gear has no Held function, so LootIdentifier can list owned gear through NS_GEAR but
            // not through S_LOOT_ELEMENT.
            IsSame = (one, other) => IsSameItem(one.gear, other.gear),
            Give = loot =>
            {
                AnalyticsEvents.SendEvent_resource_movement_gear(income: true, loot.gear!, loot.source ?? "");
                // The gears event is held back here because LootElement.Move sends it after this
                // function returns, and only if its caller wants it. Passing true would ignore
                // that choice.
                Inventory.AddItemGear(loot.gear, raise: false, save: true, sendGears: false);
            },
            Take = loot =>
            {
                AnalyticsEvents.SendEvent_resource_movement_gear(income: false, loot.gear!, loot.source ?? "");
                // As in Give, LootElement.Move decides about the gears event.
                Inventory.RemoveItemGear(loot.gear!, raise: false, save: true, sendGears: false);
                Inventory.RaiseItemLost(loot.gear!.uuid!);
            },
        },
    }.ToFrozenDictionary();

    /// <summary>
    /// Returns null for a type without a row. LootElement.GetTitle does not check for that, so it
    /// may be called only for types in the table.
    /// </summary>
    public static LootKind? Of(LootType type) => rows.GetValueOrDefault(type);

    /// <summary>
    /// Read anew on each use; the ItemController must exist by the time loot is given or taken.
    /// </summary>
    static Inventory Inventory => ItemController.Instance!.inventory;

    /// <summary>
    /// The uuid decides, so two objects that stand for the same item are equal. A missing item
    /// equals nothing, not even another missing one.
    /// </summary>
    static bool IsSameItem(Item? one, Item? other) => one != null && other != null && (one == other || one.uuid == other.uuid);

    static void ReportCash(bool income, int amount, string source)
    {
        // For two sources, the publisher's event uses another name.
        var publishersName = source switch { "drop" => "enemy drop", "daily offer" => "shop daily offer", _ => source };
        // The balance sent is the one before the change, since the cash row reports first: gaining
        // 100 with 500 in the wallet sends 100 and 500.
        if (income) Corvane.trackSoftIncome(amount, CurrencyWallet.GetCash(), publishersName);
        else Corvane.trackSoftOutcome(amount, CurrencyWallet.GetCash(), publishersName);
        // This event keeps the source as it was given, so "drop" stays "drop" here.
        AnalyticsEvents.SendEvent_resource_movement_cash(income, amount, source);
    }

    /// <summary>
    /// Adapts a currency with one total to Stack, which works with changes: set receives the new
    /// total. The sum is a long because two ints can overflow: 2,000,000,000 + 500,000,000 exceeds
    /// int.MaxValue and would turn negative before Capped could limit it. All elements of such a
    /// type are the same, hence the constant true.
    /// </summary>
    static LootKind Counter(string title, string look, Func<int> get, Action<int> set, Action<bool, int, string> report, bool reportsLater = false) =>
        Stack(_ => LocalizedUIText.GetString(title), _ => Engine.Icon.Of(look), static (_, _) => true, _ => get(),
            (_, change) => set(CurrencyData.Capped((long)get() + change)),
            (income, loot) => report(income, loot.amount, loot.source ?? ""), reportsLater);

    /// <summary>
    /// The change function gets a signed number, while report gets the element with its positive
    /// amount and a flag for the direction. Taking 30 reports false with 30 and then changes the
    /// wallet by -30.
    /// </summary>
    static LootKind Stack(Func<LootElement, string> title, Func<LootElement, Icon> icon, Func<LootElement, LootElement, bool> isSame,
        Func<LootElement, int> held, Action<LootElement, int> change, Action<bool, LootElement> report, bool reportsLater = false) => new(title, icon)
        {
            IsSame = isSame,
            Held = held,
            Give = loot =>
            {
                // The order matters to a report that reads the wallet. With 100 held and 20
                // gained, it sees 100 here, or 120 when reportsLater moves it behind the change.
                if (!reportsLater) report(true, loot);
                change(loot, loot.amount);
                if (reportsLater) report(true, loot);
                // Must follow the change, or the gain would be missing from what is saved.
                CurrencyWallet.Save(raiseEvent: true);
            },
            Take = loot =>
            {
                // A loss is reported before the change in all rows; reportsLater affects only
                // gains.
                report(false, loot);
                change(loot, -loot.amount);
                CurrencyWallet.Save(raiseEvent: true);
            },
        };
}
