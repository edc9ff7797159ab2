namespace Game;

// Each day the weapon chest features another weapon, and makes it easier to win. Once it is won, the next one is featured within a few hours.
public static partial class ShopController
{
    const int FeaturedWeight = 30;

    static readonly GameUtils.RarityWeaponID[] featuredOnFirstDays =
    [
        new() { id = WeaponId.Crossbow, rarity = Rarity.UNCOMMON },
        new() { id = WeaponId.P90, rarity = Rarity.EXCEPTIONAL },
        new() { id = WeaponId.Plasma, rarity = Rarity.EXCEPTIONAL },
        new() { id = WeaponId.Throwable_Grenade_ElectroTubes, rarity = Rarity.EXCEPTIONAL },
    ];

    static readonly Rarity[] featuredRaritiesOfWeek = [.. Enumerable.Repeat(Rarity.RARE, 6), Rarity.EPIC];

    static readonly (WeaponCategory Category, int Weight)[] featuredCategories =
    [
        (WeaponCategory.PISTOL, 5), (WeaponCategory.SNIPER, 10), (WeaponCategory.SHOTGUN, 20), (WeaponCategory.EXPLOSIVE, 10),
        (WeaponCategory.ASSAULT_RIFLE, 20), (WeaponCategory.SUBMACHINE_GUN, 20),
    ];

    static readonly int[] weaponRarityWeights = [0, 790, 190, 15, 5];

    public sealed partial class Data
    {
        // The featured weapons of this week and of last week.
        public List<GameUtils.RarityWeaponID>? weapon_chest_featured_list;
        public List<GameUtils.RarityWeaponID>? weapon_chest_featured_list_previous;
        public int weapon_chest_current_featured_index;

        /// <summary>The number of featured weapons so far.</summary>
        public int weapon_chest_featured_seen;
        public int weapon_chest_featured_end_timestamp;
        public bool weapon_chest_featured_weapon_won;
        public bool weapon_chest_featured_popup_seen;
    }

    public static GameUtils.RarityWeaponID GetWeaponChestFeaturedWeapon()
    {
        var data = GetData();
        var (interval, passed) = (GetConfig().weaponChestRefreshInterval, GetSecondsFeatured());
        if (passed >= interval)
        {
            data.weapon_chest_featured_seen++;
            data.weapon_chest_current_featured_index++;
            data.weapon_chest_featured_weapon_won = false;
            SetFeaturedEnd(Utils.GetTimestamp() + interval - passed % interval);
        }
        var day = Math.Max(0, data.weapon_chest_featured_seen - 1);
        if (day < featuredOnFirstDays.Length) return featuredOnFirstDays[day];
        if (data.weapon_chest_featured_list is not { } week || data.weapon_chest_current_featured_index >= week.Count) week = BeginFeaturedWeek();
        return week[data.weapon_chest_current_featured_index];
    }

    /// <summary>For testers: features the next weapon now.</summary>
    public static void ForceSkipRewardWeaponChest() => SetFeaturedEnd(Utils.GetTimestamp());

    /// <summary>Returns the seconds until the weapon chest features its next weapon, or -1 while the server's time is unknown.</summary>
    public static int GetWeaponChestOfferSecondsRemaining() =>
        ServerClock.IsSynchronised ? GetConfig().weaponChestRefreshInterval - GetSecondsFeatured() : -1;

    static int GetSecondsFeatured() =>
        StoredTime.SecondsSince(GetData().weapon_chest_featured_end_timestamp - GetConfig().weaponChestRefreshInterval);

    /// <summary>
    /// Returns the weight of each rarity in the weapon chest, and then the weight of the featured weapon.
    /// Once the player has won the featured weapon, the list contains only the rarities.
    /// </summary>
    public static LootConfigData.RarityWeights GetWeaponChestRarityWeights() =>
        new() { weights = IsWeaponChestFeaturedOfferCollected() ? weaponRarityWeights : [.. weaponRarityWeights, FeaturedWeight] };

    public static List<Rarity> GetWeaponChestRarities() =>
        new LootConfigData.RarityWeights { weights = weaponRarityWeights }.GetRarities(includeZeroWeights: false);

    public static GameUtils.MinMaxValueInt GetWeaponChestLevels(int enemyLevel)
    {
        var ranges = GetWeaponChestRarities().ConvertAll(rarity => LootGenerator.GetItemLevelRange(enemyLevel, rarity));
        return new() { min = Math.Min(ranges.Min(static range => range.min), enemyLevel),
            max = Math.Min(ranges.Max(static range => range.max), enemyLevel) };
    }

    public static int GetWeaponChestFeaturedWeight() => FeaturedWeight;

    public static bool IsWeaponChestFeaturedOfferCollected() => GetData().weapon_chest_featured_weapon_won;

    public static bool IsWeaponChestFree() => CurrencyWallet.GetWeaponChestTokens() >= GetConfig().weaponChestSpecialOpenTokens;

    public static bool HasSeenCurrentFeaturedWeapon() => GetData().weapon_chest_featured_popup_seen;

    public static void SetCurrentFeaturedWeaponSeen() => SetFeaturedSeen(true);

    public static void SetCurrentFeaturedWeaponNotSeen() => SetFeaturedSeen(false);

    /// <summary>
    /// Draws a weapon for each chest. The featured weapon counts as won when it is drawn, so the caller must give or store the weapons in the same
    /// frame.
    /// </summary>
    public static LootList GetWeaponChestRewards(int enemyLevel, int chestCount)
    {
        var list = new LootList { source = "shop weapon chest" };
        var featured = GetWeaponChestFeaturedWeapon();
        for (var i = 0; i < chestCount; i++)
        {
            var rarity = GetWeaponChestRarityWeights().PickRarity();
            var weapon = (int)rarity == weaponRarityWeights.Length
                ? LootGenerator.CreateItemWeapon(featured.rarity, featured.id, LootGenerator.RollItemLevel(enemyLevel, featured.rarity))
                : LootGenerator.GenerateItemWeapon(rarity, enemyLevel);
            list.AddWeapon(weapon, skip: false);
            if (weapon?.weaponID == featured.id && weapon.rarity == featured.rarity) WinFeaturedWeapon();
        }
        return list;
    }

    static void WinFeaturedWeapon()
    {
        if (IsWeaponChestFeaturedOfferCollected()) return;
        GetData().weapon_chest_featured_weapon_won = true;
        var soon = GetConfig().weaponChestRefreshIntervalShort;
        if (GetWeaponChestOfferSecondsRemaining() > soon) SetFeaturedEnd(Utils.GetTimestamp() + soon);
        SaveData();
    }

    static void SetFeaturedEnd(int end)
    {
        (GetData().weapon_chest_featured_end_timestamp, GetData().weapon_chest_featured_popup_seen) = (end, false);
        SaveData();
    }

    static void SetFeaturedSeen(bool seen)
    {
        if (HasSeenCurrentFeaturedWeapon() == seen) return;
        GetData().weapon_chest_featured_popup_seen = seen;
        SaveData();
    }

    static List<GameUtils.RarityWeaponID> BeginFeaturedWeek()
    {
        var data = GetData();
        data.weapon_chest_featured_list_previous = data.weapon_chest_featured_list;
        var recent = data.weapon_chest_featured_list_previous?.ConvertAll(static weapon => weapon.id) ?? [];
        var week = data.weapon_chest_featured_list = [];
        data.weapon_chest_current_featured_index = 0;
        foreach (var rarity in featuredRaritiesOfWeek.Shuffle())
        {
            week.Add(PickFeatured(rarity, recent));
            recent.Add(week[^1].id);
        }
        SaveData();
        return week;
    }

    /// <summary>
    /// Picks a weapon of this rarity to feature, from those that can already drop for the player. When all of them were featured recently, the one
    /// that was featured first comes again.
    /// </summary>
    static GameUtils.RarityWeaponID PickFeatured(Rarity rarity, List<WeaponId> recent)
    {
        List<WeaponData> possible;
        while ((possible = LootGenerator.GetAllObtainableWeaponsList(recent, rarity, Account.GetMaxClearedEnemyLevel())).Count == 0)
            recent.RemoveAt(0);
        var category = Utils.WeightedRandom(Array.ConvertAll(featuredCategories, static entry => entry.Weight), featuredCategories).Category;
        var ofCategory = possible.FindAll(weapon => weapon.category == category);
        return new() { rarity = rarity, id = (ofCategory.Count > 0 ? ofCategory : possible).RandomElement()!.id };
    }
}
