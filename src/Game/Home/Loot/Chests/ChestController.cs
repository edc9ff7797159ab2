namespace Game;

/// <summary>Keeps the player's chests. Most wait in a slot for hours until they are unlocked. Gems or an ad can open them sooner.</summary>
public sealed partial class ChestController : Component
{
    public const int ChestSlots = 3;

    const int ThreeMinutes = 180, Hour = 3600;
    const float DiscountChance = 0.15f;

    public Data data = new();

    /// <summary>The chest that the player has just won. Null if there was no free slot for it.</summary>
    public ChestData? Latest { get; private set; }

    public event Action? OnChestDataChanged;

    List<ChestData> Slots => data.ownedChests ??= [];

    protected override void Created()
    {
        var isNew = !GameStorage.HasKey(KEY);
        data = GameStorage.LoadOrNew<Data>();
        if (isNew)
        {
            data.freeBoosts = Corvane.gameConfig.chest_boost_starting_free_boosts;
            SaveData();
        }
        if (StartWaitingChests()) SaveData();
    }

    protected override void FocusChanged(bool focused)
    {
        if (focused) LookAgain();
    }

    /// <summary>Updates the chests after some time has passed, because some may have been unlocked meanwhile.</summary>
    public void LookAgain()
    {
        if (StartWaitingChests()) SaveData();
        ForceEmit();
    }

    public void SaveData()
    {
        // The save forgets which chest was unlocking, so the next one has to start before.
        StartWaitingChests();
        // IsUnlocking needs the server's time.
        if (ServerClock.IsSynchronised) data.lastOpeningChest = Slots.FindIndex(static chest => chest.IsUnlocking());
        GameStorage.Save(data);
    }

    public void ForceEmit() => OnChestDataChanged?.Invoke();

    // ---- Kinds of chests

    public static int GetTimeForChestQuality(ChestQuality quality) => quality switch
    {
        ChestQuality.SILVER_GIFT_CHEST or ChestQuality.TUTORIAL_CHEST => 3,
        ChestQuality.SILVER => 2 * Hour,
        ChestQuality.GREEN => 4 * Hour,
        ChestQuality.RED => 8 * Hour,
        ChestQuality.PURPLE => 12 * Hour,
        _ => Hour,
    };

    public static bool IsGiftChest(ChestQuality quality) => quality is ChestQuality.SILVER_GIFT_CHEST or ChestQuality.TUTORIAL_CHEST;

    public static bool CanChestBeOpenedOffline(ChestQuality quality) => IsGiftChest(quality);

    public static bool CanGuaranteeEpicReward(ChestQuality quality) => quality is ChestQuality.SHOP_WEAPONS or ChestQuality.SHOP_UPGRADE;

    // ---- Slots

    static bool IsFree(ChestData slot) => slot.quality == ChestQuality.UNSET;

    public bool CanGetChest() => Slots.Count < ChestSlots || Slots.Exists(IsFree);

    /// <summary>Whether the player can start to unlock a chest: true if none is being unlocked now.</summary>
    public bool CanUnlockOneChest() => !Slots.Exists(static chest => chest.IsUnlocking());

    public bool IsChestOfQualityOwned(ChestQuality quality) => Slots.Exists(chest => chest.quality == quality);

    /// <returns>false when all slots are full</returns>
    public bool AddChest(ChestQuality quality, int difficultyLevel) => Put(ChestData.Create(quality, difficultyLevel));

    bool Put(ChestData chest)
    {
        Latest = null;
        if (!CanGetChest()) return false;
        Latest = chest;
        var freeSlot = Slots.FindIndex(IsFree);
        if (freeSlot < 0) Slots.Add(chest);
        else Slots[freeSlot] = chest;
        SaveData();
        ForceEmit();
        return true;
    }

    /// <summary>Adds a chest that opens by itself in the menu.</summary>
    public bool AddChestAsOpened(ChestQuality quality, int difficultyLevel)
    {
        if (data.openChest is { quality: not ChestQuality.UNSET } earlier)
        {
            // The earlier chest has not opened yet. It moves to a slot, where the player can open it without waiting.
            // If all slots are full, the player gets the earlier chest's loot now.
            earlier.timeTotal = 0;
            earlier.timeStarted = 1;
            if (!Put(earlier))
            {
                LootList.Claim(GetRewardsForChestQuality(earlier.quality, earlier.difficultyLevel), saveNow: true);
                AddChestOpened(earlier.quality);
            }
        }
        Latest = data.openChest = ChestData.Create(quality, difficultyLevel);
        SaveData();
        ForceEmit();
        return true;
    }

    public void RemoveChest(ChestData chest)
    {
        // This must come first: it looks for the chest that was unlocking by its slot, and the chests after the removed one move up.
        StartWaitingChests();
        Slots.Remove(chest);
        SaveData();
    }

    public void RemoveAllChests()
    {
        if (Slots.Count == 0) return;
        Slots.Clear();
        SaveData();
        ForceEmit();
    }

    // ---- Chests of won levels

    public bool AddLevelCompleteChestCustomPlayType(int difficultyLevel, bool bossStage, PlayType playType)
    {
        var isLastArea = SceneReferences.LevelController is { runData: var run } && run.areaIndex + 1 == run.numAreas;
        var quality = GetNextChest(playType, isLastArea, bossStage);
        var isStory = playType == PlayType.STORY;
        var isReceived = isStory && Corvane.gameConfig.chests_instant_open_story == 1
            ? AddChestAsOpened(quality, difficultyLevel)
            : AddChest(quality, difficultyLevel);
        if (!isReceived) return false;
        if (isStory) StepNextGuaranteedChest();
        SaveData();
        return true;
    }

    public static ChestQuality GetNextChest(PlayType playType, bool isLastArea, bool bossStage)
    {
        if (playType == PlayType.STORY) return !bossStage ? ChestQuality.SILVER : isLastArea ? ChestQuality.RED : ChestQuality.GREEN;
        var weights = RaidController.GetChestWeights(RaidController.IsBonusLootActive()).ToList();
        return Utils.WeightedRandom(weights.ConvertAll(entry => entry.Weight), weights).Quality;
    }

    /// <summary>Counts a chest that the player has won in the campaign. The caller must save.</summary>
    public void StepNextGuaranteedChest() => data.chestsReceived++;

    // ---- Contents

    /// <param name="weaponLevelOffset">the chest's weapons are this many levels lower than its other loot</param>
    public LootList GetRewardsForChestQuality(ChestQuality quality, int level, int weaponLevelOffset = 0, bool allowZeroLevel = false)
    {
        if (!allowZeroLevel) level = Math.Max(level, 1);
        var list = new LootList
        {
            source = $"chest_{quality.ToString().ToLowerInvariant()}",
            overrideWeaponLootLevel = level - weaponLevelOffset, allowZeroLevel = allowZeroLevel,
        };
        var config = Database.GetChestDataForQuality(quality)!;
        list.GenerateFromConfig(config, level);
        if (ShouldGrantEpicReward(quality)) list.RaiseWeaponToTopRarity(config, level);
        return list;
    }

    /// <summary>Whether one weapon in the next chest of this kind gets the highest possible rarity. This happens at regular intervals.</summary>
    public bool ShouldGrantEpicReward(ChestQuality quality) =>
        Corvane.gameConfig.chests_epic_reward_interval is > 0 and var interval && (GetChestsOpenedOfQuality(quality) + 1) % interval == 0;

    public int GetChestsOpenedOfQuality(ChestQuality quality) => data.chestsOpened?.Find(entry => entry.quality == quality).number ?? 0;

    public void AddChestOpened(ChestQuality quality)
    {
        var opened = data.chestsOpened ??= [];
        var index = opened.FindIndex(entry => entry.quality == quality);
        if (index < 0) opened.Add(new() { quality = quality, number = 1 });
        else opened[index] = opened[index] with { number = opened[index].number + 1 };
        SaveData();
    }

    public bool HaveFreeBoost() => data.freeBoosts > 0;

    public void UseFreeBoost()
    {
        data.freeBoosts--;
        SaveData();
    }

    // ---- Waiting, or paying

    public static int GetChestAdSkipSeconds() => Math.Max(Corvane.gameConfig.general_timeskip_chest_time, 0);

    /// <summary>Returns how many gems it costs to unlock the chest immediately.</summary>
    public int GetInstantUnlockPrice(ChestData chest, bool useDiscount)
    {
        if (IsGiftChest(chest.quality)) return 0;
        var parts = Math.Max((int)MathF.Ceiling(chest.GetRemainingSeconds() / (float)ThreeMinutes), 1);
        var price = parts * Corvane.gameConfig.chests_gem_price_per_3_min;
        return useDiscount && IsOpenDiscountAvailable() ? price / 2 : price;
    }

    public static int GetDiscountAvailableSeconds() => Math.Max(Corvane.gameConfig.timers_discount_available, 0) * Hour;

    /// <summary>Whether unlocking a won chest costs only half the gems now. New players get this discount. Later it comes by chance.</summary>
    public bool IsOpenDiscountAvailable()
    {
        var isFirst = data.discountTimestamp < 1;
        if (!isFirst && StoredTime.SecondsSince(data.discountTimestamp) < GetDiscountAvailableSeconds()) return data.discountAvailable;
        data.discountTimestamp = Utils.GetTimestamp();
        data.discountAvailable = isFirst || RandomSource.Value < DiscountChance;
        SaveData();
        return data.discountAvailable;
    }

    public void OnChestUnlock(ChestData chest)
    {
        if (!chest.Start()) return;
        SaveData();
        CloudController.SetDirtyOffline(true);
        ForceEmit();
    }

    public void OpenChest(ChestData chest)
    {
        if (ChestOpenPopup.OpenForward(chest)) OnChestOpened(chest);
    }

    public void OnChestOpened(ChestData chest)
    {
        AddChestOpened(chest.quality);
        var slot = Slots.IndexOf(chest);
        if (slot >= 0) Slots[slot] = new();
        SaveData();
        ForceEmit();
    }

    public static void TryOpenNewChest()
    {
        if (SceneReferences.ChestController is not { data.openChest: { quality: not ChestQuality.UNSET } chest } own) return;
        if (!ChestOpenPopup.OpenForward(chest)) return;
        own.data.openChest = null;
        own.AddChestOpened(chest.quality);
    }

    /// <summary>After a VIP's chest is unlocked, the next one starts to unlock by itself, even while the game is closed.</summary>
    /// <returns>whether a chest has started</returns>
    bool StartWaitingChests()
    {
        const int MostAtOnce = 100;
        if (!Vip.IsActive()) return false;
        var hasStarted = false;
        for (var round = 0; round <= MostAtOnce; round++)
        {
            if (data.lastOpeningChest is < 0 or >= ChestSlots || Slots.Count == 0) break;
            var finished = Slots[Math.Min(data.lastOpeningChest, Slots.Count - 1)];
            if (finished.timeStarted < 1 || !CanUnlockOneChest()) break;
            var finishedSecondsAgo = -finished.GetRemainingSeconds();
            var next = Slots.Where(static chest => !IsFree(chest) && chest.timeStarted < 1)
                .MaxBy(static chest => StoredTime.SecondsSince(chest.timeReceived));
            if (next == null || StoredTime.SecondsSince(next.timeReceived) <= finishedSecondsAgo) break;
            next.timeStarted = Utils.GetTimestamp() - finishedSecondsAgo;
            data.lastOpeningChest = Slots.IndexOf(next);
            hasStarted = true;
        }
        return hasStarted;
    }
}
