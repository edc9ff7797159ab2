namespace Game;

// The chest of weapons. One of its weapons is the special of the day.
public static partial class ShopController
{
    const int FeaturedWeight = 30;

    /// <summary>The specials of the first days, which are the same for all players.</summary>
    static readonly GameUtils.RarityWeaponID[] firstFeatured =
    [
        new() { id = WeaponId.Crossbow, rarity = Rarity.UNCOMMON },
        new() { id = WeaponId.P90, rarity = Rarity.EXCEPTIONAL },
        new() { id = WeaponId.Plasma, rarity = Rarity.EXCEPTIONAL },
        new() { id = WeaponId.Throwable_Grenade_ElectroTubes, rarity = Rarity.EXCEPTIONAL },
    ];

    /// <summary>The rarities of the specials of a week, in any order.</summary>
    static readonly Rarity[] featuredRarities = [.. Enumerable.Repeat(Rarity.RARE, 6), Rarity.EPIC];

    static readonly (WeaponCategory Category, int Weight)[] featuredCategories =
    [
        (WeaponCategory.PISTOL, 5), (WeaponCategory.SNIPER, 10), (WeaponCategory.SHOTGUN, 20), (WeaponCategory.EXPLOSIVE, 10),
        (WeaponCategory.ASSAULT_RIFLE, 20), (WeaponCategory.SUBMACHINE_GUN, 20),
    ];

    /// <summary>The weights of the rarities, from common to epic.</summary>
    static readonly int[] weaponChestWeights = [0, 790, 190, 15, 5];

    public sealed partial class Data
    {
        // The specials of this week and of last week.
        public List<GameUtils.RarityWeaponID>? weapon_chest_featured_list;
        public List<GameUtils.RarityWeaponID>? weapon_chest_featured_list_previous;

        /// <summary>The index of today's special in the list.</summary>
        public int weapon_chest_current_featured_index;

        /// <summary>The number of specials so far.</summary>
        public int weapon_chest_featured_seen;
        public int weapon_chest_featured_end_timestamp;
        public bool weapon_chest_featured_weapon_won;
        public bool weapon_chest_featured_popup_seen;
    }

    public static GameUtils.RarityWeaponID GetWeaponChestFeaturedWeapon()
    {
        var data = GetData();
        var (interval, passed) = (GetConfig().weaponChestRefreshInterval, GetSecondsOfFeatured());
        if (passed >= interval)
        {
            data.weapon_chest_featured_seen++;
            data.weapon_chest_current_featured_index++;
            data.weapon_chest_featured_weapon_won = false;
            SetFeaturedEnd(Utils.GetTimestamp() + interval - passed % interval);
        }
        var day = Math.Max(0, data.weapon_chest_featured_seen - 1);
        if (day < firstFeatured.Length) return firstFeatured[day];
        if (data.weapon_chest_featured_list is not { } week || data.weapon_chest_current_featured_index >= week.Count) week = BeginFeaturedWeek();
        return week[data.weapon_chest_current_featured_index];
    }

    /// <summary>For developers: the next special comes now.</summary>
    public static void ForceSkipRewardWeaponChest() => SetFeaturedEnd(Utils.GetTimestamp());

    /// <summary>Seconds until the next special; -1 while the time is unknown.</summary>
    public static int GetWeaponChestOfferSecondsRemaining() =>
        ServerClock.IsSynchronised ? GetConfig().weaponChestRefreshInterval - GetSecondsOfFeatured() : -1;

    static int GetSecondsOfFeatured() =>
        StoredTime.SecondsSince(GetData().weapon_chest_featured_end_timestamp - GetConfig().weaponChestRefreshInterval);

    /// <summary>The weights by rarity. Until the player has won the special, an extra weight at the end stands for it.</summary>
    public static LootConfigData.RarityWeights GetWeaponChestRarityWeights() =>
        new() { weights = IsWeaponChestFeaturedOfferCollected() ? weaponChestWeights : [.. weaponChestWeights, FeaturedWeight] };

    public static List<Rarity> GetWeaponChestRarities() =>
        new LootConfigData.RarityWeights { weights = weaponChestWeights }.GetRarities(includeZeroWeights: false);

    /// <summary>The lowest and the highest level that a weapon from the chest can have.</summary>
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
    /// Draws the contents of this many chests. The special counts as won immediately, so the caller must give or store the contents
    /// in the same frame.
    /// </summary>
    public static LootList GetWeaponChestRewards(int enemyLevel, int count)
    {
        var list = new LootList { source = "shop weapon chest" };
        var featured = GetWeaponChestFeaturedWeapon();
        for (var i = 0; i < count; i++)
        {
            var rarity = GetWeaponChestRarityWeights().PickRarity();
            var weapon = (int)rarity == weaponChestWeights.Length
                ? LootGenerator.CreateItemWeapon(featured.rarity, featured.id, LootGenerator.RollItemLevel(enemyLevel, featured.rarity))
                : LootGenerator.GenerateItemWeapon(rarity, enemyLevel);
            list.AddWeapon(weapon, skip: false);
            if (weapon?.weaponID == featured.id && weapon.rarity == featured.rarity) WinFeaturedWeapon();
        }
        return list;
    }

    /// <summary>After the player has won the special, the next special comes soon.</summary>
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
        var skip = data.weapon_chest_featured_list_previous?.ConvertAll(static weapon => weapon.id) ?? [];
        var week = data.weapon_chest_featured_list = [];
        data.weapon_chest_current_featured_index = 0;
        foreach (var rarity in featuredRarities.Shuffle())
        {
            week.Add(PickFeatured(rarity, skip));
            skip.Add(week[^1].id);
        }
        SaveData();
        return week;
    }

    /// <summary>Picks a weapon that can already drop for the player. If all such weapons are skipped, picks a weapon that can't drop yet.</summary>
    static GameUtils.RarityWeaponID PickFeatured(Rarity rarity, List<WeaponId> skip)
    {
        var possible = LootGenerator.GetAllObtainableWeaponsList(skip, rarity, Account.GetMaxClearedEnemyLevel());
        if (possible.Count == 0) possible = LootGenerator.GetAllObtainableWeaponsList(skip, rarity, int.MaxValue);
        var category = Utils.WeightedRandom(Array.ConvertAll(featuredCategories, static entry => entry.Weight), featuredCategories).Category;
        var ofCategory = possible.FindAll(weapon => weapon.category == category);
        return new() { rarity = rarity, id = (ofCategory.Count > 0 ? ofCategory : possible).RandomElement()!.id };
    }
}
