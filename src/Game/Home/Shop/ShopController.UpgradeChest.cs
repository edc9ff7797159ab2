namespace Game;

// The chest of scrap, tools and parts. It features a few parts for the player's weapons, and changes them at fixed intervals.
public static partial class ShopController
{
    const int ScrapWeight = 600, ToolWeight = 150, CommonPartWeight = 100, FeaturedPartWeight = 50;

    const int LeastScrap = 120, MostScrap = 160;

    const int FeaturedParts = 3, WeaponsLookedAt = 4;

    public sealed partial class Data
    {
        public LootElement[]? upgrade_chest_featured_items;
        public List<string>? upgrade_chest_won_featured_items_ids;

        /// <summary>The number of the interval in which the featured parts were chosen. Interval 0 began at <see cref="Epoch"/>.</summary>
        public int upgrade_chest_generated_index = -1;
    }

    /// <summary>Returns the seconds until the upgrade chest features other parts, or -1 while the server's time is unknown.</summary>
    public static int GetUpgradeChestOfferSecondsRemaining()
    {
        var interval = GetConfig().upgradeChestRefreshInterval;
        return ServerClock.IsSynchronised ? interval - GetSecondsSinceFeatured() % interval : -1;
    }

    static int GetSecondsSinceFeatured() =>
        StoredTime.SecondsSince(Epoch + GetData().upgrade_chest_generated_index * GetConfig().upgradeChestRefreshInterval);

    /// <summary>Returns the upgrade chest's featured parts that the player has not won yet.</summary>
    public static LootElement[] GetUpgradeChestFeaturedOffers() =>
        Array.FindAll(GetAllUpgradeChestFeaturedOffers(), static item => !IsUpgradeChestFeaturedOfferCollected(item));

    public static LootElement[] GetAllUpgradeChestFeaturedOffers()
    {
        var data = GetData();
        var interval = GetConfig().upgradeChestRefreshInterval;
        if (data.upgrade_chest_featured_items != null && GetSecondsSinceFeatured() < interval) return data.upgrade_chest_featured_items;
        (data.upgrade_chest_featured_items, data.upgrade_chest_won_featured_items_ids) = (ChooseFeaturedParts(), null);
        if (ServerClock.IsSynchronised) data.upgrade_chest_generated_index = (Utils.GetTimestamp() - Epoch) / interval;
        SaveData();
        return data.upgrade_chest_featured_items;
    }

    public static bool IsUpgradeChestFeaturedOfferCollected(LootElement item) =>
        GetData().upgrade_chest_won_featured_items_ids?.Contains(item.customIdentifier!) == true;

    public static List<GameUtils.LootIdentifierWeight> GetUpgradeChestRewardWeights() =>
    [
        new() { id = new() { type = LootIdentifierType.NS_WEAPON_SCRAP }, weight = ScrapWeight },
        new() { id = Exactly(new() { type = LootType.TOOLS, amount = 1 }), weight = ToolWeight },
        new() { id = new() { type = LootIdentifierType.NS_WEAPON_PART, rarity = Rarity.COMMON, weaponCategory = WeaponCategory.UNSET },
            weight = CommonPartWeight },
        .. GetUpgradeChestFeaturedOffers()
        .Select(static item => new GameUtils.LootIdentifierWeight { id = Exactly(item), weight = FeaturedPartWeight }),
    ];

    public static GameUtils.MinMaxValueInt GetUpgradeChestScrapCount() => new() { min = LeastScrap, max = MostScrap };

    public static int GetUpgradeChestFeaturedRewardWeight() => FeaturedPartWeight;

    /// <summary>
    /// Returns random contents for this many upgrade chests. If they contain featured parts, these parts are immediately recorded as won.
    /// So the caller must give the contents to the player in the same frame.
    /// </summary>
    public static LootList GetUpgradeChestRewards(int count)
    {
        var list = new LootList { source = "shop upgrade chest" };
        for (var i = 0; i < count; i++)
        {
            var weights = GetUpgradeChestRewardWeights();
            var reward = Utils.WeightedRandom(weights.ConvertAll(static entry => entry.weight), weights.ConvertAll(static entry => entry.id));
            var amount = reward.type == LootIdentifierType.NS_WEAPON_SCRAP ? RandomSource.Range(LeastScrap, MostScrap + 1) : 1;
            foreach (var element in reward.GenerateLootList(amount, []).loot)
            {
                list.AddElement(element);
                WinFeaturedPart(element);
            }
        }
        list.MergeEqualElements();
        return list;
    }

    static void WinFeaturedPart(LootElement won)
    {
        if (Array.Find(GetUpgradeChestFeaturedOffers(), item => item.Equals(won, compareAmounts: false)).customIdentifier is not { } id) return;
        (GetData().upgrade_chest_won_featured_items_ids ??= []).Add(id);
        SaveData();
    }

    /// <summary>Chooses uncommon parts, which a weapon needs for its second limit break.</summary>
    static LootElement[] ChooseFeaturedParts()
    {
        var categories = ItemController.Instance!.inventory.GetWeapons().Where(static weapon => weapon.GetLimitBreakCount() == 1)
            .OrderByDescending(static weapon => weapon.UpgradeLevel()).Take(WeaponsLookedAt).Select(static weapon => weapon.GetCategory()).Distinct();
        return [.. categories.DefaultIfEmpty(WeaponCategory.UNSET)
            .SelectMany(static category => GameUtils.GetWeaponPartIdentifiers(category, Rarity.UNCOMMON, 0)).TakeRandom(FeaturedParts)
            .Select(static (part, number) => new LootElement
            {
                type = LootType.WEAPON_PARTS, wpIdentifier = part, amount = 1, customIdentifier = number.ToString(),
            })];
    }

    static LootIdentifier Exactly(LootElement element) => new() { type = LootIdentifierType.S_LOOT_ELEMENT, lootElement = element };
}
