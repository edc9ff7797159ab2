namespace Robot;

/// <summary>
/// Makes a player's decisions between two levels: opens chests, equips the best items and upgrades them. The player never spends real money. Needs a
/// running scene that has the player's items, such as the menu.
/// </summary>
sealed class AtHome
{
    /// <summary>Hours of one session.</summary>
    const float Sitting = 0.75f;

    /// <summary>Sessions a day.</summary>
    const float SittingsADay = 2;

    /// <summary>Hours for opening a chest with its ad.</summary>
    const float Chest = 25 / 3600f;

    /// <summary>Hours for every other action.</summary>
    const float Step = 8 / 3600f;

    /// <summary>A new weapon must be better by this factor to replace one in use.</summary>
    const float ClearlyBetter = 1.03f;

    /// <summary>The chest that is being unlocked, and the hour when it will be open.</summary>
    (ChestQuality Quality, int Level, float OpensAt)? unlocking;

    public Gifts Gifts { get; } = new();

    /// <summary>True if another class, <see cref="Errands"/>, opens the chests and takes the gifts.</summary>
    public bool IsByTheClock { get; init; }

    readonly Crafts crafts = new();

    /// <summary>Hours that the player has played.</summary>
    public float Hours { get; private set; }

    /// <summary>Hours since the start, including the time between sessions.</summary>
    public float Clock { get; private set; }

    /// <summary>News since the list was last emptied: a new weapon, an upgrade, a level of the agent Tilda.</summary>
    public List<string> News { get; } = [];

    /// <summary>The content of the chests opened since this list was last emptied.</summary>
    public List<LootElement> Opened { get; } = [];

    static ItemController Items => ItemController.Instance!;
    static Inventory Inventory => Items.inventory;
    static ChestController Chests => SceneReferences.ChestController!;

    public static List<ItemWeapon> Carried => [.. Items.equipment.GetWeapons().OfType<ItemWeapon>()];

    /// <summary>Adds hours of play. After each session, <see cref="Clock"/> jumps to the next session.</summary>
    public void Pass(float hours)
    {
        var before = (int)(Hours / Sitting);
        Hours += hours;
        Clock += hours + ((int)(Hours / Sitting) - before) * (24 / SittingsADay - Sitting);
    }

    public void Look()
    {
        if (!IsByTheClock)
        {
            OpenChests();
            Pass(Gifts.Take(Clock));
        }
        for (Dress(); crafts.MakeGear(News) || Train() || Upgrade() || crafts.MakeMissing(); Dress()) Pass(Step);
        Items.SaveAllData();
        CurrencyWallet.Save(raiseEvent: true);
    }

    // ---- Chests

    void OpenChests()
    {
        while (Chests.data.ownedChests!.Find(chest => IsOpen(chest)) is { } open) Open(open);
        if (unlocking == null && Chests.data.ownedChests!.Find(static chest => chest.quality != ChestQuality.UNSET) is { } next)
            unlocking = (next.quality, next.difficultyLevel, Clock + next.timeTotal / 3600f);

        bool IsOpen(ChestController.ChestData chest) => chest.quality != ChestQuality.UNSET
            && (chest.timeTotal <= ChestController.GetChestAdSkipSeconds() || IsUnlocking(chest) && Clock >= unlocking!.Value.OpensAt
                || TryPay(chest));

        static bool TryPay(ChestController.ChestData chest)
        {
            var left = CurrencyWallet.GetGems() - Chests.GetInstantUnlockPrice(chest, useDiscount: false);
            if (left < 0) return false;
            CurrencyWallet.SetGems(left);
            return true;
        }
    }

    public void Open(ChestController.ChestData chest)
    {
        var rewards = Chests.GetRewardsForChestQuality(chest.quality, chest.difficultyLevel);
        Chests.OnChestOpened(chest);
        LootList.Claim(rewards, saveNow: false);
        Opened.AddRange(rewards.loot);
        if (IsUnlocking(chest)) unlocking = null;
        Pass(Chest);
    }

    bool IsUnlocking(ChestController.ChestData chest) =>
        unlocking is var (quality, level, _) && quality == chest.quality && level == chest.difficultyLevel;

    // ---- Weapons

    /// <summary>Keeps the best weapon of each class, and weapons that may become better. All others go into the shredder.</summary>
    void Dress()
    {
        var best = new List<ItemWeapon>();
        foreach (var kind in Inventory.GetWeapons().GroupBy(static weapon => weapon.GetCategory()))
        {
            var old = kind.FirstOrDefault(Items.equipment.IsItemWeaponEquipped) ?? kind.MaxBy(static weapon => weapon.UpgradeLevel())!;
            var kept = old;
            if (kind.Where(weapon => Promise(weapon) > ClearlyBetter * Promise(old)).MaxBy(Promise) is { } found
                && Prospect(found, Shred(old)) > ClearlyBetter * Prospect(old)) kept = found;
            best.Add(kept);
            if (kept != old && Items.equipment.IsItemWeaponEquipped(old)) Replace(old, kept);
            foreach (var other in kind)
                if (other != kept && (other == old || Promise(other) <= ClearlyBetter * Promise(kept))) Salvage(other);
        }
        TakeAlong(best);
    }

    static float Promise(ItemWeapon weapon) => weapon.GetBasePowerRating() * (1 + weapon.GetBonusCombatPowerWithoutLimitBreaks() / 100);

    void Replace(ItemWeapon old, ItemWeapon found)
    {
        Items.equipment.EquipWeapon(found, Items.equipment.GetActiveLoadout().weapons!.IndexOf(old.uuid), raise: false);
        News.Add($"{found.rarity} {found.weaponID}");
    }

    static void Salvage(ItemWeapon weapon)
    {
        CurrencyWallet.Add(Shred(weapon), raiseEvent: false);
        Inventory.RemoveItemWeapon(weapon, raise: false, save: false);
    }

    /// <summary>The shredder gives tools and weapon parts only for gems.</summary>
    static CurrencyData Shred(ItemWeapon weapon) => ItemController.GetConfig().GetSalvageRewards(weapon) with { wrenches = 0, weaponParts = default };

    /// <summary>
    /// Equips the weapons that are strongest after all upgrades that the player can pay. A weapon that stays equipped keeps its slot.
    /// </summary>
    void TakeAlong(List<ItemWeapon> best)
    {
        var slots = Items.equipment.GetWeaponSlotCount();
        foreach (var weapon in best.OrderByDescending(Prospect))
        {
            if (Items.equipment.IsWeaponInActiveLoadout(weapon)) continue;
            var carried = Carried;
            var weakest = carried.MinBy(Prospect)!;
            if (carried.Count >= slots && Prospect(weapon) <= ClearlyBetter * Prospect(weakest)) return;
            var slot = carried.Count < slots ? Items.equipment.GetFirstEmptyWeaponSlot()
                : Items.equipment.GetActiveLoadout().weapons!.IndexOf(weakest.uuid);
            Items.equipment.EquipWeapon(weapon, slot, raise: false);
            News.Add($"{weapon.rarity} {weapon.weaponID}");
        }
    }

    static int Prospect(ItemWeapon weapon) => Prospect(weapon, default);

    /// <summary>The weapon's combat power after all upgrades that the player can pay.</summary>
    /// <param name="more">materials that the player would have in addition</param>
    static int Prospect(ItemWeapon weapon, CurrencyData more)
    {
        var (better, category) = (weapon.Clone(), weapon.GetCategory());
        var (cash, scrap, tools) = (CurrencyWallet.GetCash() + more.cash, CurrencyWallet.Get(category) + more.Get(category),
            CurrencyWallet.GetWrenches());
        while (better.CanUpgrade() && (!better.IsLimitBreakNext() || better.HasUpgradeRequirements()))
        {
            var price = PriceOfNext(better);
            cash -= price.cash;
            scrap -= price.Get(category);
            tools -= price.wrenches;
            if (cash < 0 || scrap < 0 || tools < 0) break;
            better.SetUpgradeLevel(better.UpgradeLevel() + 1);
        }
        return better.GetCombatPower();
    }

    /// <summary>Upgrades the equipped weapon that gains the most damage for the cash.</summary>
    bool Upgrade()
    {
        if (Carried.Where(static weapon => weapon.HasUpgradeRequirements()).MaxBy(Gain) is not { } weapon) return false;
        var type = weapon.GetNextUpgradeType();
        CurrencyWallet.Remove(PriceOfNext(weapon), raiseEvent: false);
        weapon.AddUpgradeLevels(1);
        if (type == UpgradeType.LIMIT_BREAK) weapon.IncrementBonusLimitBreaks();
        News.Add($"{weapon.weaponID} +{weapon.UpgradeLevel()}");
        return true;

        static float Gain(ItemWeapon weapon) => (weapon.PreviewDamage(1) / weapon.PreviewDamage(0) - 1) / (PriceOfNext(weapon).cash + 1);
    }

    public static CurrencyData PriceOfNext(ItemWeapon weapon)
    {
        var (config, price) = (ItemController.GetConfig(), new CurrencyData());
        if (weapon.IsLimitBreakNext())
        {
            foreach (var part in config.GetLimitBreakRequirement(weapon)!.parts ?? [])
                price.Add(part.ToWeaponPart(weapon.GetCategory()).identifier, part.amount);
            return price;
        }
        var asked = weapon.IsRankUpNext() ? config.GetRankUpPrice(weapon) : config.GetUpgradePrice(weapon);
        (price.cash, price.wrenches) = (asked.cashPrice, asked.wrenchPrice);
        price.Add(weapon.GetCategory(), asked.scrapPrice);
        return price;
    }

    // ---- Tilda

    /// <summary>Buys a level for the agent Tilda. If the level unlocks enhancements, chooses one: preferably damage, otherwise health.</summary>
    bool Train()
    {
        var agent = Items.equipment.GetActiveAgent()!;
        if (!AgentUtils.CanUpgrade(agent.agentId)) return false;
        var price = AgentUtils.GetUpgradeRequirement(agent);
        CurrencyWallet.SetCash(CurrencyWallet.GetCash() - price.cash);
        CurrencyWallet.AddAgentTags(price.tags.rarity, -price.tags.amount, raiseEvent: false);
        agent.LevelUp(notify: false);
        for (var tier = 0; tier < agent.GetData()!.enhancementTiers.Count; tier++)
            if (agent.IsEnhancementTierUnlocked(tier) && !(agent.enhancementChoices?.Count > tier))
                agent.SelectEnhancement(tier, FindBest(agent, tier));
        News.Add($"Tilda {agent.GetDisplayLevel()}");
        return true;

        static int FindBest(Agent agent, int tier)
        {
            var offered = agent.GetData()!.enhancementTiers[tier].enhancements!;
            var index = offered.FindIndex(static one => one.id == EnhancementId.DAMAGE_PRC_BONUS);
            return Math.Max(index >= 0 ? index : offered.FindIndex(static one => one.id == EnhancementId.HEALTH_FLAT_BONUS), 0);
        }
    }
}
