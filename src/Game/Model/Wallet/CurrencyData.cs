/*
 * Holds one set of amounts and the arithmetic on it: whole sets are added or removed, single
 * currencies and materials change by an amount, and loot is routed to the field it belongs to.
 * Plain counters go through Change, while agent tags, agent shards and weapon parts sit in lists
 * of stacks that are searched by rarity, agent or part. Additions are made as long and pass
 * through Capped, so a gain near the largest int stays there instead of wrapping to a negative
 * amount. A null list reads as zero, and the adding methods create it when needed.
 */
namespace Game;

/// <summary>
/// Amounts of all currencies and materials: a balance, a price or a reward.
/// A copy of this struct still uses the lists of the original, so don't change a copy.
/// </summary>
[StoredAs(CurrencyWallet.KEY, WaitsForStageEnd = true), Amounts]
public partial struct CurrencyData
{
    public int cash;
    public int gems;
    public int wrenches;
    public int raidTickets;
    public int weaponChestTokens;

    // Despite their names, these are scrap.
    public int pistolParts;
    public int shotgunParts;
    public int submachinegunParts;
    public int assaultrifleParts;
    public int sniperParts;
    public int explosiveParts;
    public int lmgParts;

    /// <summary>
    /// Null until a method that changes tags creates the list. A copy of the struct made before
    /// that keeps null and doesn't see the new list.
    /// </summary>
    public List<AgentTag>? agentTags;
    public List<AgentShard>? agentShards;
    public int gearFragments;
    /// <summary>
    /// A struct inside a struct, so change it through this field. Calling Add on a local copy whose
    /// list is null would create the list in that copy only.
    /// </summary>
    public WeaponParts weaponParts;

    public struct AgentTag
    {
        public Rarity rarity;
        public int amount;
    }

    public struct AgentShard
    {
        public AgentId agentId;
        public int amount;
    }

    /// <summary>
    /// The other data needs lists of its own. If it shared them with this struct, the loops would
    /// write to the list they are walking, and List throws when such a walk goes on.
    /// </summary>
    public void Add(CurrencyData other)
    {
        AddCounters(other, 1);
        weaponParts.Join(other.weaponParts.weaponParts);

        agentTags ??= [];
        foreach (var tag in other.agentTags ?? [])
        {
            var index = agentTags.FindIndex(own => own.rarity == tag.rarity);
            // A rarity without a stack takes over the incoming one as it is. Otherwise the sum
            // goes into the first stack of that rarity: 2147483647 + 5 is 2147483652 as a long,
            // and Capped turns it into 2147483647.
            if (index < 0) agentTags.Add(tag);
            else agentTags[index] = tag with { amount = Capped((long)agentTags[index].amount + tag.amount) };
        }
        foreach (var shard in other.agentShards ?? []) AddAgentShards(shard.agentId, shard.amount);
    }

    /// <summary>
    /// The counters have no floor here and can turn negative, while stacks of tags, shards and
    /// parts stop at 0. Nothing reports a shortage, so a caller that needs a price to be covered
    /// has to compare the amounts beforehand.
    /// </summary>
    public void Remove(CurrencyData other)
    {
        AddCounters(other, -1);
        weaponParts.Remove(other.weaponParts.weaponParts);

        agentTags ??= [];
        foreach (var tag in other.agentTags ?? [])
        {
            var index = agentTags.FindIndex(own => own.rarity == tag.rarity);
            // Removing 5 tags from a stack of 3 leaves a stack of 0, which stays in the list. A
            // rarity without a stack is skipped.
            if (index >= 0) agentTags[index] = tag with { amount = Math.Max(0, agentTags[index].amount - tag.amount) };
        }
        // The negated amount takes the adding path, so an agent without shards gets a new stack of
        // 0, unlike a missing tag rarity.
        foreach (var shard in other.agentShards ?? []) AddAgentShards(shard.agentId, -shard.amount);
    }

    /// <summary>Adds scrap.</summary>
    public void Add(WeaponCategory category, int amount)
    {
        // A category that isn't listed changes nothing. Get has to map each category to the same
        // field as this switch.
        switch (category)
        {
            case WeaponCategory.PISTOL: Change(ref pistolParts, amount); break;
            case WeaponCategory.SUBMACHINE_GUN: Change(ref submachinegunParts, amount); break;
            case WeaponCategory.SHOTGUN: Change(ref shotgunParts, amount); break;
            case WeaponCategory.ASSAULT_RIFLE: Change(ref assaultrifleParts, amount); break;
            case WeaponCategory.SNIPER: Change(ref sniperParts, amount); break;
            case WeaponCategory.EXPLOSIVE: Change(ref explosiveParts, amount); break;
            case WeaponCategory.LIGHT_MACHINE_GUN: Change(ref lmgParts, amount); break;
        }
    }

    public readonly int Get(WeaponCategory category) => category switch
    {
        WeaponCategory.PISTOL => pistolParts,
        WeaponCategory.SUBMACHINE_GUN => submachinegunParts,
        WeaponCategory.SHOTGUN => shotgunParts,
        WeaponCategory.ASSAULT_RIFLE => assaultrifleParts,
        WeaponCategory.SNIPER => sniperParts,
        WeaponCategory.EXPLOSIVE => explosiveParts,
        WeaponCategory.LIGHT_MACHINE_GUN => lmgParts,
        _ => 0,
    };

    /// <summary>Adds loot that is a currency or a material. Returns false for other loot, such as a weapon.</summary>
    public bool Add(LootElement loot)
    {
        // The default branch returns before anything has changed, so after false the caller can
        // still handle the loot in another way.
        switch (loot.type)
        {
            case LootType.CASH: Change(ref cash, loot.amount); break;
            case LootType.GEMS: Change(ref gems, loot.amount); break;
            case LootType.TOOLS: Change(ref wrenches, loot.amount); break;
            case LootType.RAID_TICKET: Change(ref raidTickets, loot.amount); break;
            case LootType.GEAR_FRAGMENTS: Change(ref gearFragments, loot.amount); break;
            case LootType.WEAPON_CHEST_TOKENS: Change(ref weaponChestTokens, loot.amount); break;
            case LootType.WEAPON_SCRAP: Add(loot.scrapType, loot.amount); break;
            case LootType.WEAPON_PARTS: Add(loot.wpIdentifier, loot.amount); break;
            case LootType.AGENT_CARDS: AddAgentTags(loot.rarity, loot.amount); break;
            case LootType.AGENT_SHARDS: AddAgentShards(loot.agentId, loot.amount); break;
            default: return false;
        }
        return true;
    }

    public void Add(GameUtils.WeaponPartIdentifier part, int amount) => weaponParts.Add(part, amount);
    public readonly int Get(GameUtils.WeaponPartIdentifier part) => weaponParts.Get(part);

    /// <summary>
    /// A negative amount takes tags away but stops at 0: a stack of 3 with -5 becomes 0. A rarity
    /// without a stack gets one even then, with 0 tags.
    /// </summary>
    public void AddAgentTags(Rarity rarity, int amount)
    {
        agentTags ??= [];
        var found = false;
        for (int index = 0; index < agentTags.Count; index++)
        {
            if (agentTags[index].rarity != rarity) continue;
            // The stacks are structs, so a field of one can't be set inside the list. A new stack
            // replaces the old one.
            agentTags[index] = new() { rarity = rarity, amount = Math.Max(Capped((long)agentTags[index].amount + amount), 0) };
            found = true;
        }
        if (!found) agentTags.Add(new() { rarity = rarity, amount = Math.Max(amount, 0) });
    }

    public void AddAgentShards(AgentId agentId, int amount)
    {
        agentShards ??= [];
        var index = agentShards.FindIndex(own => own.agentId == agentId);
        if (index < 0) agentShards.Add(new() { agentId = agentId, amount = Math.Max(amount, 0) });
        else agentShards[index] = new() { agentId = agentId, amount = Math.Max(Capped((long)agentShards[index].amount + amount), 0) };
    }

    /// <summary>
    /// Adds up the stacks in case several have the same rarity. A null list gives 0.
    /// </summary>
    public readonly int GetAgentTags(Rarity rarity) => agentTags?.Sum(tag => tag.rarity == rarity ? tag.amount : 0) ?? 0;
    /// <summary>
    /// Find returns a default AgentShard if no stack matches, and the amount of that is 0.
    /// </summary>
    public readonly int GetAgentShards(AgentId agentId) => agentShards?.Find(shard => shard.agentId == agentId).amount ?? 0;

    public readonly int GetTotalScrap() =>
        Capped((long)pistolParts + shotgunParts + submachinegunParts + assaultrifleParts + sniperParts + explosiveParts + lmgParts);

    /// <summary>
    /// The amounts are widened to long before they are summed, because Sum over int throws on
    /// overflow, whereas this total stops at the largest int.
    /// </summary>
    public readonly int GetTotalAgentTags() => Capped(agentTags?.Sum(tag => (long)tag.amount) ?? 0);
    public readonly int GetTotalAgentShards() => Capped(agentShards?.Sum(shard => (long)shard.amount) ?? 0);
    public readonly int GetTotalWeaponParts() => weaponParts.Total();

    /// <summary>
    /// Comparing with 1 makes negative totals count as empty too. A new currency needs a condition
    /// here as well as a line in AddCounters.
    /// </summary>
    public readonly bool IsEmpty() =>
        GetTotalScrap() < 1 && cash < 1 && gems < 1 && wrenches < 1 && raidTickets < 1 && weaponChestTokens < 1
        && GetTotalAgentShards() < 1 && GetTotalAgentTags() < 1 && gearFragments < 1 && GetTotalWeaponParts() < 1;

    /// <summary>Whether the loot that the player left behind is too little to offer on the end screen.</summary>
    public readonly bool IsBelowUnpickedMinimum() =>
        GetTotalScrap() < 1 && cash <= Corvane.gameConfig.general_min_unpicked_cash && gems < 1 && wrenches < 1;

    /// <summary>Converts a sum to an int. A sum that is too large becomes the largest int.</summary>
    internal static int Capped(long total) => (int)Math.Min(total, int.MaxValue);

    /// <summary>
    /// Writes to the caller's field through the ref. There is no floor at 0: 10 changed by -25
    /// gives -15.
    /// </summary>
    static void Change(ref int amount, int by) => amount = Capped((long)amount + by);

    /// <summary>
    /// The sign is 1 to add and -1 to subtract. A counter that isn't listed here would be ignored
    /// by both Add and Remove.
    /// </summary>
    void AddCounters(CurrencyData other, int sign)
    {
        Change(ref cash, sign * other.cash);
        Change(ref gems, sign * other.gems);
        Change(ref wrenches, sign * other.wrenches);
        Change(ref raidTickets, sign * other.raidTickets);
        Change(ref gearFragments, sign * other.gearFragments);
        Change(ref weaponChestTokens, sign * other.weaponChestTokens);
        Change(ref pistolParts, sign * other.pistolParts);
        Change(ref shotgunParts, sign * other.shotgunParts);
        Change(ref submachinegunParts, sign * other.submachinegunParts);
        Change(ref assaultrifleParts, sign * other.assaultrifleParts);
        Change(ref sniperParts, sign * other.sniperParts);
        Change(ref explosiveParts, sign * other.explosiveParts);
        Change(ref lmgParts, sign * other.lmgParts);
    }

    public partial struct WeaponParts
    {
        public List<GameUtils.WeaponPart>? weaponParts;

        public readonly int Get(GameUtils.WeaponPartIdentifier part) =>
            weaponParts?.Find(stack => stack.Matches(part)).amount ?? 0;

        /// <summary>
        /// Only the upper limit applies here. A negative amount is stored as it comes out, without
        /// a floor at 0.
        /// </summary>
        public void Add(GameUtils.WeaponPartIdentifier part, int amount)
        {
            weaponParts ??= [];
            var index = weaponParts.FindIndex(stack => stack.Matches(part));
            if (index < 0) weaponParts.Add(new() { identifier = part, amount = amount });
            else weaponParts[index] = new() { identifier = part, amount = Capped((long)weaponParts[index].amount + amount) };
        }

        public void Join(List<GameUtils.WeaponPart>? others)
        {
            foreach (var stack in others ?? []) Add(stack.identifier, stack.amount);
        }

        /// <summary>
        /// Can be readonly because it replaces elements of the list and leaves the list field
        /// itself alone.
        /// </summary>
        public readonly void Remove(List<GameUtils.WeaponPart>? others)
        {
            foreach (var other in others ?? [])
            {
                // A null list gives -1 and is skipped like a missing part, so the list can't be
                // null after the check.
                var index = weaponParts?.FindIndex(stack => stack.Matches(other.identifier)) ?? -1;
                if (index < 0) continue;
                weaponParts![index] = other with { amount = Math.Max(0, weaponParts[index].amount - other.amount) };
            }
        }

        public readonly int Total() => Capped(weaponParts?.Sum(stack => (long)stack.amount) ?? 0);
    }
}
