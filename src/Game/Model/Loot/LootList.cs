namespace Game;

/// <summary>A list of loot. Its settings say which loot it accepts; the Add methods silently leave out the rest.</summary>
public sealed partial class LootList
{
    public List<LootElement> loot = [];

    /// <summary>Random loot avoids these weapons as long as there are others.</summary>
    public List<WeaponId> skipWeaponIds = [];

    public List<AgentId> skipAgentIds = [];

    public MersenneTwister? customRandom;

    /// <summary>Where the loot comes from, for analytics.</summary>
    public string source = "lootlist";

    public float cashAddMultiplier = 1;

    public int overrideWeaponLootLevel = -1;

    public bool allowWeapons = true;
    public bool allowCash = true;

    /// <summary>If false, the list accepts only weapons, gear and agent shards.</summary>
    public bool allowCurrency = true;

    /// <summary>Whether the loot table for level 0 may be used.</summary>
    public bool allowZeroLevel;

    /// <summary>If true, weapons come from the selected world's list of guaranteed weapons. After the end of the list, they are random.</summary>
    public bool useWeaponOrder;

    /// <summary>Empties the list and resets some of its settings. Afterwards <see cref="allowZeroLevel"/> is true.</summary>
    public void Clear()
    {
        loot.Clear();
        skipWeaponIds.Clear();
        skipAgentIds.Clear();
        overrideWeaponLootLevel = -1;
        customRandom = null;
        allowWeapons = true;
        allowZeroLevel = true;
    }

    public void AddCash(int amount)
    {
        if (allowCash && allowCurrency && amount > 0) Add(new() { type = LootType.CASH, amount = (int)MathF.Round(cashAddMultiplier * amount) });
    }

    public void AddGems(int amount) => AddCounter(LootType.GEMS, amount);
    public void AddTools(int amount) => AddCounter(LootType.TOOLS, amount);
    public void AddRaidTickets(int amount) => AddCounter(LootType.RAID_TICKET, amount);

    void AddCounter(LootType type, int amount)
    {
        if (allowCurrency && amount > 0) Add(new() { type = type, amount = amount });
    }

    public void AddWeaponParts(GameUtils.WeaponPartIdentifier part, int amount)
    {
        if (part.category == WeaponCategory.UNSET || part.rarity == Rarity.UNSET || !allowCurrency || amount <= 0) return;
        Add(new() { type = LootType.WEAPON_PARTS, wpIdentifier = part, amount = amount });
    }

    public void AddWeaponScrap(WeaponCategory category, int amount)
    {
        if (category != WeaponCategory.UNSET && allowCurrency) Merge(new() { type = LootType.WEAPON_SCRAP, scrapType = category, amount = amount });
    }

    public void AddGearFragments(int amount)
    {
        if (allowCurrency) Merge(new() { type = LootType.GEAR_FRAGMENTS, amount = amount });
    }

    public void AddWeaponChestTokens(int amount)
    {
        if (allowCurrency) Merge(new() { type = LootType.WEAPON_CHEST_TOKENS, amount = amount });
    }

    public void AddAgentCards(Rarity rarity, int amount)
    {
        if (rarity != Rarity.UNSET && allowCurrency) Merge(new() { type = LootType.AGENT_CARDS, rarity = rarity, amount = amount });
    }

    public void AddAgentShards(AgentId id, int amount)
    {
        if (id != AgentId.UNSET) Merge(new() { type = LootType.AGENT_SHARDS, agentId = id, amount = amount });
    }

    public void AddAgent(AgentId id, bool skip)
    {
        if (id == AgentId.UNSET || !allowCurrency) return;
        Add(new() { type = LootType.AGENT, agentId = id });
        if (skip) skipAgentIds.Add(id);
    }

    public void AddWeapon(ItemWeapon? weapon, bool skip)
    {
        if (weapon == null || !allowWeapons || weapon.weaponID == WeaponId.Invalid) return;
        Add(new() { type = LootType.WEAPON, weapon = weapon, amount = 1 });
        if (skip) skipWeaponIds.Add(weapon.weaponID);
    }

    public void AddGear(ItemGear? gear)
    {
        if (gear != null && gear.id != GearId.UNSET) Add(new() { type = LootType.GEAR, gear = gear, amount = 1 });
    }

    public void AddElement(LootElement element)
    {
        switch (element.type)
        {
            case LootType.CASH: AddCash(element.amount); break;
            case LootType.AGENT: AddAgent(element.agentId, skip: false); break;
            case LootType.WEAPON: AddWeapon(element.weapon, skip: false); break;
            case LootType.GEMS: AddGems(element.amount); break;
            case LootType.WEAPON_SCRAP: AddWeaponScrap(element.scrapType, element.amount); break;
            case LootType.WEAPON_PARTS: AddWeaponParts(element.wpIdentifier, element.amount); break;
            case LootType.RAID_TICKET: AddRaidTickets(element.amount); break;
            case LootType.AGENT_CARDS: AddAgentCards(element.rarity, element.amount); break;
            case LootType.TOOLS: AddTools(element.amount); break;
            case LootType.AGENT_SHARDS: AddAgentShards(element.agentId, element.amount); break;
            case LootType.GEAR_FRAGMENTS: AddGearFragments(element.amount); break;
            case LootType.GEAR: AddGear(element.gear); break;
            case LootType.WEAPON_CHEST_TOKENS: AddWeaponChestTokens(element.amount); break;
            default: throw new ArgumentOutOfRangeException(nameof(element), element.type, "There is no such loot.");
        }
    }

    /// <summary>Adds all loot of another list, even what the settings of this list would leave out.</summary>
    public void Append(LootList other) => loot.AddRange(other.loot);

    void Add(LootElement element) => loot.Add(element with { source = source });

    void Merge(LootElement element)
    {
        if (element.amount <= 0) return;
        var index = loot.FindIndex(own => own.type == element.type && own.scrapType == element.scrapType && own.rarity == element.rarity
            && own.agentId == element.agentId);
        if (index < 0) Add(element);
        else loot[index] = loot[index] with { amount = loot[index].amount + element.amount };
    }
}
