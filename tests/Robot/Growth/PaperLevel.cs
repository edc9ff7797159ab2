namespace Robot;

/// <summary>The result of a campaign level that is calculated, not played.</summary>
/// <param name="News">how many new items and upgrades the player got</param>
/// <param name="Hours">how long the player took, for all tries and the time at home</param>
/// <param name="Power">the player's combat power before the level</param>
/// <param name="PowerAfter">the player's combat power after spending the rewards</param>
/// <param name="Asked">the combat power that the level recommends</param>
/// <param name="IdleSteps">the player's remaining cash, divided by the price of the best weapon's next upgrade</param>
sealed record PaperLevel(WorldType World, int Number, int Tries, int News, float Hours, int Power, int PowerAfter, int Asked, int IdleSteps,
    string Belongings)
{
    /// <summary>The highest number of tries at a level. After the last one, the level counts as won.</summary>
    const int MostTries = 40;

    const int EarlyLevels = 12;

    // Hours that the player spends at home, without the time for chests and upgrades

    public const float HomeHoursAfterDefeat = 35 / 3600f;
    const float HomeHoursAfterEarlyVictory = 120 / 3600f;
    const float HomeHoursAfterLaterVictory = 45 / 3600f;

    public static PaperLevel Win(AtHome home)
    {
        var (area, level) = CampaignProgress.GetCurrentAreaAndLevel();
        var number = CampaignProgress.GetGlobalLevelIndex();
        var (began, power, tries) = (home.Hours, GameUtils.GetCombatPower(), 1);
        home.News.Clear();
        for (; ; tries++)
        {
            NewGamePreparation.PrepareNewGame(PlayType.STORY);
            var fight = new PaperFight();
            var isWon = fight.Fight();
            home.Pass(fight.Seconds / 3600);
            if (isWon || tries == MostTries) break;
            home.Look();
            home.Pass(HomeHoursAfterDefeat);
        }
        BringHome(area, level, home);
        TakeLevelRewards();
        home.Look();
        home.Pass(number <= EarlyLevels ? HomeHoursAfterEarlyVictory : HomeHoursAfterLaterVictory);
        return new(area.type, number, tries, home.News.Count, home.Hours - began, power, GameUtils.GetCombatPower(), area.GetRecommendedCP(level),
            CountIdleSteps(), DescribeBelongings());
    }

    static void BringHome(EpisodeController.AreaConfig area, int level, AtHome home)
    {
        var strength = area.GetEnemyLevelForLevel(level);
        Account.GetStats().RecordMaxClearedEnemyLevel(strength, PlayType.STORY);
        Account.GetStats().RecordMaxNonSkulledClearedEnemyLevel(strength, PlayType.STORY);
        foreach (var kind in area.GetEnemyTypes(level)) Account.GetStats().AddEnemyKills(kind, 1);
        Account.GainXpForLevel(strength, PlayType.STORY, OperationDifficulty.EASY, area.GetStageCount(level));
        if (PassController.IsPassAvailable()) PassController.GainExperience(PassController.GetXpGainForPlayType(PlayType.STORY));
        var isLastArea = CampaignProgress.GetCurrentArea() == CampaignProgress.GetNumAreas() - 1;
        var chest = ChestController.ChestData.Create(ChestController.GetNextChest(PlayType.STORY, isLastArea, CampaignProgress.IsBossLevel()),
            strength);
        // If all slots are full, the player watches an ad to open the chest at once. If the ad cannot skip the whole waiting time, the chest is lost.
        if (!SceneReferences.ChestController!.AddChest(chest.quality, strength) && chest.timeTotal <= ChestController.GetChestAdSkipSeconds())
            home.Open(chest);
    }

    /// <summary>Gives the rewards for new levels of the player's account. In the real game the menu does this.</summary>
    static void TakeLevelRewards()
    {
        var known = GameStorage.LoadOrNew<XpChangedReactor.Data>();
        while (known.lastLevelUpClaimed < Account.GetLevel())
        {
            var reward = Account.GetRewardForLevel(++known.lastLevelUpClaimed);
            CurrencyWallet.Add(new() { cash = reward.cash, gems = reward.gems, wrenches = reward.tools }, raiseEvent: false);
            if (known.lastLevelUpClaimed == Account.GetWorkshopUnlockLevel())
                CurrencyWallet.SetGearFragments(CurrencyWallet.GetGearFragments() + Account.GetWorkshopUnlockFragmentReward());
        }
        known.lastCelebrated = known.lastLevelUpClaimed;
        GameStorage.Save(known);
    }

    static int CountIdleSteps() => CurrencyWallet.GetCash()
        / ItemController.GetConfig().GetUpgradePrice(AtHome.Carried.MaxBy(static weapon => weapon.GetCombatPower())!).cashPrice;

    public static string DescribeBelongings()
    {
        var equipment = ItemController.Instance!.equipment;
        var weapons = AtHome.Carried.Select(static weapon => $"{weapon.rarity} {weapon.weaponID} +{weapon.UpgradeLevel()}");
        var gear = equipment.GetEquippedGear().Select(static piece => piece.rarity);
        return $"power {GameUtils.GetCombatPower()}, {string.Join(", ", weapons)}, "
            + $"Tilda {equipment.GetActiveAgent()!.GetDisplayLevel()}, gear {string.Join(' ', gear)}, "
            + $"cash {CurrencyWallet.GetCash()}, tools {CurrencyWallet.GetWrenches()}, scrap {CurrencyWallet.GetTotalScrap()}";
    }
}
