/*
 * Flattens the loot of an opened chest into plain values and lists, so that it can be written as
 * JSON. GetFrom appends the loot to a second list and merges equal elements there. It then fills
 * each field by picking the elements of one loot type, and Json turns the finished struct into
 * text. Tags and shards skip the merge and come from the list that was passed in.
 */
namespace Game;

/// <summary>The contents of an opened chest, for analytics.</summary>
public struct ChestRewardsMin
{
    public ChestQuality chestId;
    /// <summary>
    /// The enum's name in capitals. The invariant culture keeps the text the same in every language
    /// of the device.
    /// </summary>
    public string chestIdStr;
    /// <summary>
    /// GetFrom sets this and the other lists, and a loot type that is absent gives an empty list.
    /// In a default value of the struct they are null.
    /// </summary>
    public List<GameUtils.AgentIdWithCount> agents;
    public int cash;
    public int gems;
    public int raidTickets;
    public int tools;
    public List<ItemWeaponMin> weapons;
    public List<WeaponPartMin> weaponParts;
    public List<GameUtils.WeaponCategoryWithCount> weaponScraps;
    public List<GameUtils.RarityNumber> agentTags;
    public List<GameUtils.AgentIdWithCount> agentShards;

    public struct ItemWeaponMin
    {
        public Rarity rarity;
        public int itemLevel;
        public WeaponId weaponId;

        /// <summary>
        /// OperationRewardMin uses this conversion too, so a field added here also changes what it
        /// holds.
        /// </summary>
        public static ItemWeaponMin GetFrom(ItemWeapon weapon) =>
            new() { rarity = weapon.rarity, itemLevel = weapon.itemLevel, weaponId = weapon.weaponID };
    }

    public struct WeaponPartMin
    {
        public Rarity rarity;
        public int type;
        public WeaponCategory category;
        public int amount;
    }

    public static ChestRewardsMin GetFrom(LootList list, ChestQuality chest)
    {
        var sum = new LootList();
        sum.Append(list);
        sum.MergeEqualElements();
        // Adds up the amounts of one loot type, and gives 0 if the chest has none. Sum is checked,
        // so a total beyond the range of int throws.
        int Count(LootType type) => sum.FindAllOfType(type).Sum(loot => loot.amount);
        // Gives one entry for each merged element of the type, converted by the given function.
        List<T> All<T>(LootType type, Converter<LootElement, T> tell) => sum.FindAllOfType(type).ConvertAll(tell);
        return new()
        {
            chestId = chest, chestIdStr = chest.ToString().ToUpperInvariant(),
            cash = Count(LootType.CASH), gems = Count(LootType.GEMS), raidTickets = Count(LootType.RAID_TICKET), tools = Count(LootType.TOOLS),
            agents = All(LootType.AGENT, loot => new GameUtils.AgentIdWithCount { id = loot.agentId, count = loot.amount }),
            weapons = All(LootType.WEAPON, static loot => ItemWeaponMin.GetFrom(loot.weapon!)),
            weaponParts = All(LootType.WEAPON_PARTS, loot => new WeaponPartMin
            {
                rarity = loot.wpIdentifier.rarity, type = loot.wpIdentifier.type, category = loot.wpIdentifier.category, amount = loot.amount,
            }),
            weaponScraps = All(LootType.WEAPON_SCRAP,
                loot => new GameUtils.WeaponCategoryWithCount { category = loot.scrapType, count = loot.amount }),
            // These two read the original list, so that equal rewards stay separate entries.
            agentTags = list.FindAllOfType(LootType.AGENT_CARDS)
                .ConvertAll(static loot => new GameUtils.RarityNumber { rarity = loot.rarity, amount = loot.amount }),
            agentShards = list.FindAllOfType(LootType.AGENT_SHARDS)
            .ConvertAll(static loot => new GameUtils.AgentIdWithCount { id = loot.agentId, count = loot.amount }),
        };
    }

    public readonly string Json() => PlainJson.Write(this);
}
