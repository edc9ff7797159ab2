namespace Robot;

/// <summary>
/// Acts for the player between two levels: opens chests, equips the best items and upgrades them. Needs a running scene with the player's items.
/// </summary>
sealed class AtHome
{
    const float SessionHours = 0.75f;
    const float SessionsADay = 2;
    const float ChestHours = 25 / 3600f;
    const float ActionHours = 8 / 3600f;
    const float ClearlyBetter = 1.03f;

    (ChestQuality Quality, int Level, float OpensAt)? unlocking;

    public Gifts Gifts { get; } = new();

    /// <summary>
    /// If true, the game's own clock decides when chests and gifts are ready, and <see cref="Errands"/> fetches them.
    /// If false, the hours counted in <see cref="Clock"/> decide, and this class fetches them.
    /// </summary>
    public bool IsByTheClock { get; init; }

    readonly Crafts crafts = new();

    /// <summary>
    /// Whether the player has just put one weapon in place of another. The player first pays for its upgrades, and only then looks what the rest of
    /// the money would make of another weapon.
    /// </summary>
    bool hasExchanged;

    /// <summary>The hours that the player has played, without the time between sessions.</summary>
    public float Hours { get; private set; }

    /// <summary>Hours since the start, with the time between sessions.</summary>
    public float Clock { get; private set; }

    /// <summary>The new items and upgrades since a caller last cleared this list.</summary>
    public List<string> News { get; } = [];

    /// <summary>Everything found in chests since a caller last cleared this list.</summary>
    public List<LootElement> Opened { get; } = [];

    static ItemController Items => ItemController.Instance!;
    static Inventory Inventory => Items.inventory;
    static ChestController Chests => SceneReferences.ChestController!;

    public static List<ItemWeapon> Carried => [.. Items.equipment.GetWeapons().OfType<ItemWeapon>()];

    public static IEnumerable<GameUtils.WeaponPart> PartsForNextUpgrades => Carried.Where(static weapon => weapon.CanUpgrade())
        .SelectMany(static weapon => PriceOfNext(weapon).weaponParts.weaponParts ?? []);

    /// <summary>Adds hours of play. When a session ends, <see cref="Clock"/> also jumps to the beginning of the next session.</summary>
    public void Pass(float hours)
    {
        var before = (int)(Hours / SessionHours);
        Hours += hours;
        Clock += hours + ((int)(Hours / SessionHours) - before) * (24 / SessionsADay - SessionHours);
    }

    /// <summary>Acts for the player until nothing more can be improved.</summary>
    public void Look()
    {
        if (!IsByTheClock)
        {
            OpenChests();
            Pass(Gifts.Take(Clock));
        }
        do
        {
            hasExchanged = false;
            for (Dress(); crafts.MakeGear(News) || TrainAgent() || Upgrade() || crafts.MakeMissing(); Dress()) Pass(ActionHours);
        }
        while (hasExchanged);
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
        Pass(ChestHours);
    }

    bool IsUnlocking(ChestController.ChestData chest) =>
        unlocking is var (quality, level, _) && quality == chest.quality && level == chest.difficultyLevel;

    // ---- Weapons

    /// <summary>
    /// Equips the strongest weapons. Keeps the best weapon of each class, and also weapons that could become better after upgrades.
    /// Shreds all others.
    /// </summary>
    void Dress()
    {
        var best = new List<ItemWeapon>();
        foreach (var kind in Inventory.GetWeapons().GroupBy(static weapon => weapon.GetCategory()))
        {
            var old = kind.FirstOrDefault(Items.equipment.IsItemWeaponEquipped) ?? kind.MaxBy(static weapon => weapon.UpgradeLevel())!;
            var kept = old;
            var mayExchange = !hasExchanged || !Items.equipment.IsItemWeaponEquipped(old);
            if (mayExchange && kind.Where(weapon => Potential(weapon) > ClearlyBetter * Potential(old)).MaxBy(Potential) is { } found
                && AffordablePower(found, FreeRewardsForShredding(old)) > ClearlyBetter * AffordablePower(old)) kept = found;
            best.Add(kept);
            if (kept != old && Items.equipment.IsItemWeaponEquipped(old)) Replace(old, kept);
            foreach (var other in kind)
                if (other != kept && (other == old || Potential(other) <= ClearlyBetter * Potential(kept))) Salvage(other);
        }
        EquipStrongest(best);
    }

    static float Potential(ItemWeapon weapon) => weapon.GetBasePowerRating() * (1 + weapon.GetBonusCombatPowerWithoutLimitBreaks() / 100);

    void Replace(ItemWeapon old, ItemWeapon found)
    {
        hasExchanged = true;
        Items.equipment.EquipWeapon(found, Items.equipment.GetActiveLoadout().weapons!.IndexOf(old.uuid), raise: false);
        News.Add($"{found.rarity} {found.weaponID}");
    }

    static void Salvage(ItemWeapon weapon)
    {
        CurrencyWallet.Add(FreeRewardsForShredding(weapon), raiseEvent: false);
        Inventory.RemoveItemWeapon(weapon, raise: false, save: false);
    }

    static CurrencyData FreeRewardsForShredding(ItemWeapon weapon) =>
        ItemController.GetConfig().GetSalvageRewards(weapon) with { wrenches = 0, weaponParts = default };

    /// <summary>Fills empty slots. Then shreds the weakest weapon if its upgrades pay for a stronger weapon of another class.</summary>
    void EquipStrongest(List<ItemWeapon> best)
    {
        var slots = Items.equipment.GetWeaponSlotCount();
        var free = best.Where(static weapon => !Items.equipment.IsWeaponInActiveLoadout(weapon)).OrderByDescending(AffordablePower).ToList();
        for (; Carried.Count < slots && free.Count > 0; free.RemoveAt(0))
        {
            Items.equipment.EquipWeapon(free[0], Items.equipment.GetFirstEmptyWeaponSlot(), raise: false);
            News.Add($"{free[0].rarity} {free[0].weaponID}");
        }
        if (hasExchanged || free.Count == 0) return;
        var weakest = Carried.MinBy(AffordablePower)!;
        var refund = FreeRewardsForShredding(weakest);
        var strongest = free.MaxBy(weapon => AffordablePower(weapon, refund))!;
        if (AffordablePower(strongest, refund) <= ClearlyBetter * AffordablePower(weakest)) return;
        Replace(weakest, strongest);
        Salvage(weakest);
    }

    static int AffordablePower(ItemWeapon weapon) => AffordablePower(weapon, default);

    /// <summary>Returns the weapon's combat power after all upgrades that the player can afford with the wallet and the added currencies.</summary>
    static int AffordablePower(ItemWeapon weapon, CurrencyData added)
    {
        var (better, category) = (weapon.Clone(), weapon.GetCategory());
        var (cash, scrap, tools) = (CurrencyWallet.GetCash() + added.cash, CurrencyWallet.Get(category) + added.Get(category),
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

    // ---- The agent

    bool TrainAgent()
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
