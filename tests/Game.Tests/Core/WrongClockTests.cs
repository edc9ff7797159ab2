/*
 * Restarts one saved game with clocks that run ahead, lag behind or jump, and checks what the
 * player still owns and how long the countdowns last. The constructor prepares a player with
 * purchases, rewards and running countdowns at second 0. Restart then replaces the game with a new
 * one on the same saves, and ComeHome opens the menu pages so that the stored times are read. The
 * controllers are mostly static, so Possessions, Countdowns and SpendSupplies describe the game
 * that was started last. SpendSupplies also empties what it reports, so each call affects the
 * next.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Game.Tests;

/// <summary>A clock that was wrong for a while costs the player nothing.</summary>
public sealed class WrongClockTests : SavedGameTests
{
    const int Minute = 60, Quarter = 15 * Minute, Hour = 60 * Minute, Day = 24 * Hour, Month = 30 * Day, Year = 365 * Day;
    const int Floors = 6, SeasonLevel = 12;

    /// <summary>
    /// These are compared as parts of the JSON path, so "others" also excuses times that lie deeper
    /// inside a property of that name.
    /// </summary>
    static readonly string[] harmlessTimes = ["timeReceived", "lastTimestamp", "purchasedAt", "others", "playedTimestamp"];

    static readonly DateTime begin = new(2027, 3, 8, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// The progress is saved and the tutorial completed before ComeHome opens the menu.
    /// StartAllCountdowns comes last because the chests are reached through the references of a
    /// loaded scene.
    /// </summary>
    public WrongClockTests()
    {
        game = Start(seconds: 0);
        GameStorage.SetString(WorldController.KEY, """{"progress": [{"area": 3, "level": 1}]}""");
        GameStorage.Save(new Account.Data { level = 30 });
        GameStorage.Save(new Account.Stats { playType =
            [new() { playType = PlayType.STORY, maxNonSkulledClearedEnemyLevel = 12, maxClearedEnemyLevel = 12 }] });
        TutorialFlow.ForceMainComplete();
        ComeHome();
        StartAllCountdowns();
    }

    static ChestController Chests => SceneReferences.ChestController!;

    /// <summary>
    /// Types without a pack or without an offer yield null, which OfType leaves out.
    /// </summary>
    static IEnumerable<TimedOffer> Offers =>
        Enum.GetValues<LimitedOfferPopup.OfferType>().Select(static type => Packs.Of(type)?.Offer?.Invoke()).OfType<TimedOffer>();

    /// <summary>
    /// Pairs the seconds left with the full length of each countdown. More seconds left than the
    /// full length would mean that its start is taken to lie in the future. The values are read
    /// anew at each access.
    /// </summary>
    static IEnumerable<(string What, int Left, int Full)> Countdowns =>
    [
        ("calls", OperationController.GetSecondsTillNextReset(), OperationController.GetOperationResetInterval()),
        ("tower", ExpeditionController.GetSecondsLeft(), ExpeditionController.GetEventRefreshInterval()),
        ("keycard", ExpeditionController.GetSecondsToNextAttempt(), ExpeditionController.GetAttemptRefreshInterval()),
        ("season", PassController.GetTimeRemaining(), PassController.GetActivePass().GetSeasonLengthSeconds()),
        ("VIP", Vip.GetSecondsRemaining(), 30 * Day),
        ("daily offers", DailyOffers.GetSecondsTillNextReset(), DailyOffers.GetOfferResetInterval()),
        ("month", ShopController.GetMonthlyOfferSecondsRemaining(), 30 * Day),
        ("special weapon", ShopController.GetWeaponChestOfferSecondsRemaining(), ShopController.GetConfig().weaponChestRefreshInterval),
        ("special parts", ShopController.GetUpgradeChestOfferSecondsRemaining(), ShopController.GetConfig().upgradeChestRefreshInterval),
        ("starter pack", ShopController.StarterPack.GetSecondsRemaining(), ShopController.GetConfig().starterPackAvailableInterval),
        .. Chests.data.ownedChests!.Select(static chest => ($"{chest.quality}", chest.GetRemainingSeconds(), chest.timeTotal)),
    ];

    /// <summary>
    /// The tuple is a snapshot that Assert.Equal compares by value. It holds no remaining seconds,
    /// so two snapshots can be equal although hours lie between them.
    /// </summary>
    static object Possessions =>
        (PassController.GetSeasonIndex(), PassController.GetLevel(), PassController.IsPassPurchased(), PassController.IsFreeRewardClaimed(3),
        ExpeditionController.GetCurrentLevel(), ExpeditionController.HasUnclaimedFloors(), Vip.IsActive());

    static void StartAllCountdowns()
    {
        Vip.Activate(VipPurchaseType.MONTH);
        PassController.GainExperience(PassController.GetGoalExperience() * SeasonLevel);
        PassController.OnPassPurchased();
        PassController.SetFreeRewardClaimed(3);
        for (var floor = 0; floor < Floors; floor++) ExpeditionController.Test_FinishLevel();
        ClaimFloors();
        Chests.AddChest(ChestQuality.RED, 1);
        // Unlocking starts the countdown of this chest. Tests later read the same chest at index
        // 0.
        Chests.OnChestUnlock(Chests.data.ownedChests![0]);
        GameStorage.Save(new Purchaser.Data { lastPurchaseTimestamp = Utils.GetTimestamp() });
        foreach (var offer in Offers) offer.Activate();
        SpendSupplies();
    }

    /// <summary>
    /// Saves the current level as the last one that the panel has shown, without opening the panel.
    /// </summary>
    static void ClaimFloors() => GameStorage.Save(new ExpeditionPanel.Data
    {
        lastLevel = ExpeditionController.GetCurrentLevel(), previousExpeditionIndex = ExpeditionController.GetExpeditionIndex(),
        introAnimationPlayed = true,
    });

    /// <summary>
    /// What SpendSupplies returns once everything has been refilled. The element names differ
    /// there, but tuples are compared by their values only.
    /// </summary>
    static (int, int, bool HasGift) FullSupplies => (Corvane.gameConfig.general_ad_revive_count, Corvane.gameConfig.expedition_max_entries, true);

    /// <summary>
    /// Notes the supplies first and then uses them up. A second call right afterwards therefore
    /// gives (0, 0, false), while a call after a full refill gives FullSupplies.
    /// </summary>
    static (int, int, bool HadGift) SpendSupplies()
    {
        var had = (GameController.GetRevivesLeft(), ExpeditionController.GetAttemptsLeft(), !DailyOffers.GetActiveOffers()[0].purchased);
        GameController.GetData().adRevivesLeft = 0;
        GameController.SaveData();
        var tower = ExpeditionController.GetData();
        // The time is set only when entries are taken from a full stock. Otherwise each further
        // call would put off a refill that is already on its way.
        if (tower.availableEntries == ExpeditionController.GetMaxAttempts()) tower.entryTimestamp = Utils.GetTimestamp();
        tower.availableEntries = 0;
        ExpeditionController.SaveData();
        DailyOffers.Buy(DailyOffers.GetActiveOffers()[0]);
        return had;
    }

    GameProcess Start(int seconds) => Quellmark.Start(saves, seed: 1, begin.AddSeconds(seconds));

    /// <summary>Starts the game again.</summary>
    /// <param name="seconds">the new time of the computer's clock, in seconds after <see cref="begin"/></param>
    void Restart(int seconds, ITimeServer? server = null)
    {
        // The old game must end before the new one opens the same saves.
        game.Dispose();
        game = Start(seconds);
        // The time server has to be replaced before ComeHome, which waits for the clock to be
        // synchronised.
        if (server != null) Marrowind.TimeServer = server;
        ComeHome();
    }

    void ComeHome()
    {
        // The result is ignored on purpose: if no server answers, the game goes on to the menu
        // with an unsynchronised clock.
        game.Until(static () => ServerClock.IsSynchronised, within: 1);
        game.EnterMenu();
        var menu = SceneReferences.UIDirector!.GetPanel<MenuViewer>()!;
        Enter<MenuViewShop>();
        Enter<MenuViewOperations>();
        Enter<MenuViewStartGame>();
        // This check comes after the pages, because a wrong stored time is noticed only when a
        // page reads it.
        CheckCountdowns();
        // The game notices a wrong stored time when it reads that time. The menu pages above read most stored times, and these lines read the rest.
        Chests.IsOpenDiscountAvailable();
        Purchaser.HasMadeAPurchaseLastDays(1);
        ShopController.GetWeaponChestFeaturedWeapon();
        Assert.All(Offers, static offer => Assert.True(offer.GetSecondsRemaining() <= Month));

        void Enter<T>() where T : MenuView
        {
            // The page opens without its animation, and the half second afterwards gives it frames
            // in which to read its times.
            menu.EnterView<T>(animated: false);
            game.Run(0.5f);
        }
    }

    static void CheckCountdowns() => Assert.All(Countdowns, static one => Assert.True(one.Left <= one.Full, $"{one.What}: {one.Left} s"));

    /// <summary>Returns all times in the saves. A number counts as a time if it is within two years of now.</summary>
    static List<(string Key, JValue Time)> StoredTimes() =>
    [
        .. from key in GameProcess.Current.Store.Keys
        from value in GameStorage.GetString(key) is ['{', ..] record ? JObject.Parse(record).Descendants().OfType<JValue>()
        : [new(GameStorage.GetInt(key))]
        where value.Type == JTokenType.Integer && Math.Abs((long)value - Clock.UnixSeconds) < 2 * Year
        select (key, value),
    ];

    /// <summary>
    /// The game is started afresh without ComeHome, so no menu page reads or replaces a time before
    /// it is moved.
    /// </summary>
    void MoveStoredTimesAYearAhead()
    {
        game.Dispose();
        game = Start(seconds: 0);
        // Grows by a minute with each moved time: the first one gets a year and 60 seconds, the
        // second a year and 120 seconds. End times get exactly one year.
        var extra = 0;
        foreach (var (key, time) in StoredTimes())
        {
            // Without the extra minutes, some times would be equal, and the test could not tell them apart.
            time.Value = (long)time + Year + (IsEnd(time) ? 0 : extra += Minute);
            // A value without a parent was stored as a plain number. The others belong to a JSON
            // object, which is written back as a whole. Times from one record share its root, so
            // each write keeps the changes made before it.
            if (time.Parent == null) GameStorage.SetInt(key, (int)time);
            else GameStorage.SetString(key, time.Root.ToString(Formatting.None));
        }
    }

    /// <summary>Whether something ends at this time. Such a time may lie in the future.</summary>
    static bool IsEnd(JValue time) =>
        time.Path.EndsWith("endTimestamp", StringComparison.Ordinal) || time.Path.EndsWith("end_timestamp", StringComparison.Ordinal);

    [Theory]
    [InlineData(Year)]
    [InlineData(-Year)]
    [InlineData(4 * Day)]
    [InlineData(40 * Day)]
    public void OneStartWithAWrongClockCostsNothing(int wrong)
    {
        var had = Possessions;
        Restart(wrong);
        // Spending and unlocking happen under the wrong clock, so that wrong start times get into
        // the saves.
        SpendSupplies();
        Chests.AddChest(ChestQuality.GREEN, 1);
        Chests.OnChestUnlock(Chests.data.ownedChests!.Last());
        // Taken before the clock is corrected, so that the next start may neither add nor remove
        // tickets or gems.
        var purse = (CurrencyWallet.GetRaidTickets(), CurrencyWallet.GetGems());

        Restart(Quarter);
        Assert.Equal((had, purse), (Possessions, (CurrencyWallet.GetRaidTickets(), CurrencyWallet.GetGems())));
        // Only a quarter of an hour has passed since the beginning, too little for anything to be
        // refilled.
        Assert.Equal((0, 0, false), SpendSupplies());
        LootReceivedPopup.OpenWithAnimation(new());
        // The chest unlocked under the wrong clock is the last in the list, and the popup must
        // pick that one.
        Assert.Same(Chests.data.ownedChests![^1], SceneReferences.UIDirector!.GetPopup<LootReceivedPopup>()!.chest.data);

        // 25 hours after the beginning, the times stored under the wrong clock may no longer hold
        // anything back.
        Restart(Hour + Day);
        Assert.All(Chests.data.ownedChests!, static chest => Assert.Equal(ChestController.ChestState.UNLOCKED, chest.GetState()));
        Assert.Equal(FullSupplies, SpendSupplies());
    }

    /// <summary>
    /// If the clock was wrong, a stored time can lie in the future. The game must replace such a time, or read it with
    /// <see cref="StoredTime"/>. Some stored times are harmless, and the test leaves them out.
    /// </summary>
    [Fact]
    public void TheGameHandlesEveryStoredTimeInTheFuture()
    {
        MoveStoredTimesAYearAhead();
        Restart(Hour);
        SpendSupplies();
        var known = GameStorage.LoadOrNew<StoredTime.Data>().readAs!;
        // Lists the future times that nobody has dealt with: StoredTime does not know them, they
        // are not ends, and they are not on the harmless list. The message names the record and
        // the path of each.
        Assert.Empty(from stored in StoredTimes()
            where (int)stored.Time > Utils.GetTimestamp() && !known.ContainsKey((int)stored.Time) && !IsEnd(stored.Time)
                && !Array.Exists(harmlessTimes, stored.Time.Path.Contains)
            select $"{stored.Key} {stored.Time.Path}");
    }

    [Fact]
    public void MovingTheClockBackAndForthGivesTicketsOnlyOnce()
    {
        var had = CurrencyWallet.GetRaidTickets();
        // Day 1 is the only new day in this sequence, so tickets are due for one day, however
        // often the clock returns to it.
        foreach (var day in (int[])[1, 0, 1, 0, -1, 0, -1, 0]) Restart(day * Day);
        Assert.Equal(had + Vip.GetConfig().daily_ticket_count, CurrencyWallet.GetRaidTickets());
    }

    /// <summary>The clock is right at one start and some hours wrong at the next. This can happen on a computer with two operating systems.</summary>
    [Theory]
    [InlineData(-5 * Hour)]
    [InlineData(5 * Hour)]
    public void AnUnreliableClockGivesNoExtraTicketsAndCostsNoVipTime(int wrong)
    {
        var had = CurrencyWallet.GetRaidTickets();
        // The clock is right at hours 0, 12 and 24 and wrong at 6, 18 and 30. With five hours too
        // many, those become 11, 23 and 35. Only one new day has really begun by hour 24.
        for (var hour = 0; hour < 36; hour += 6) Restart(hour * Hour + (hour % 12 == 0 ? 0 : wrong));
        Assert.Equal(had + Vip.GetConfig().daily_ticket_count, CurrencyWallet.GetRaidTickets());
        Restart(36 * Hour);
        // 36 hours of the 30 days are used up, with an hour of tolerance on either side.
        Assert.InRange(Vip.GetSecondsRemaining(), 30 * Day - 37 * Hour, 30 * Day - 35 * Hour);
    }

    [Theory]
    [InlineData(40 * Day)]
    [InlineData(-Year)]
    public void TheElitePassSurvivesAWrongClock(int wrong)
    {
        // Removes the pass bought in the constructor, so that the new one is bought under the
        // wrong clock.
        PassController.ResetData();
        Restart(wrong);
        PassController.OnPassPurchased();
        Restart(Hour);
        Assert.True(PassController.IsPassPurchased());
        // Forty days later the season is over. The pass must end then, so it may not survive
        // simply by lasting forever.
        Restart(40 * Day);
        Assert.False(PassController.IsPassPurchased());
    }

    [Theory]
    [InlineData(Year)]
    [InlineData(-Year)]
    public void VipTimeSurvivesAWrongClock(int wrong)
    {
        Restart(10 * Day);
        Restart(wrong);
        Vip.Activate(VipPurchaseType.WEEK);
        Restart(10 * Day + Hour);
        // After ten days, 20 of the 30 days are left, and the week makes 27. The hour up to this
        // start may be deducted.
        Assert.InRange(Vip.GetSecondsRemaining(), 27 * Day - 2 * Hour, 27 * Day);
        // An empty record removes the remaining time, so the next week is the only one that
        // counts. The last right clock showed day 10 and one hour, so less than a day may be
        // deducted by day 11.
        GameStorage.Save(new Vip.Data());
        Restart(wrong);
        Vip.Activate(VipPurchaseType.WEEK);
        Restart(11 * Day);
        Assert.InRange(Vip.GetSecondsRemaining(), 6 * Day - Hour, 7 * Day);
    }

    [Fact]
    public void CountdownsGoOnWhileTheComputerSleeps()
    {
        var (had, tickets) = (Possessions, CurrencyWallet.GetRaidTickets());
        SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.EnterView<MenuViewShop>(animated: false);
        Sleep(8 * Hour);
        // 30 days less 8 hours are 29 full days. The text goes on with markup, hence the
        // comparison of its beginning only.
        Assert.StartsWith("29<", SceneReferences.UIDirector.GetInChildren<ShopVipOffer>()!.labelTimer.timer.Get<Label>()!.Text);     // days of VIP
        Assert.Equal(had, Possessions);
        Assert.Equal(ChestController.ChestState.UNLOCKED, Chests.data.ownedChests![0].GetState());

        Sleep(Day);
        Assert.Equal(had, Possessions);
        Assert.Equal(tickets + Vip.GetConfig().daily_ticket_count, CurrencyWallet.GetRaidTickets());
        Assert.Equal(FullSupplies, SpendSupplies());        // the daily gift can be a ticket too

        Sleep(8 * Day);
        var timer = SceneReferences.UIDirector.GetInChildren<ShopVipOffer>()!.labelTimer.timer;
        (timer.format, timer.formattingString) = (TimerFormat.SECONDS, "");
        timer.InitTimer(100);
        game.Run(20);
        Assert.Equal("79", timer.Get<Label>()!.Text);

        // Moves the clock without a restart, then lets the game run so that it can notice the
        // jump.
        void Sleep(int seconds)
        {
            Clock.Set(Clock.UtcNow.AddSeconds(seconds));
            game.Run(1);
            CheckCountdowns();
        }
    }

    [Fact]
    public void AWeekWithoutTheTimeServerCostsNothing()
    {
        var had = Possessions;
        // This server has empty settings, and the clock stays unsynchronised at each of the seven
        // starts.
        for (var day = 0; day < 7; day++) Restart(day * Day, new StudioTimeServer("", ""));
        Assert.False(ServerClock.IsSynchronised);
        // The clock now goes back from day 6 to the first hour, this time with the usual server.
        // Nothing gained or started in between may be lost.
        Restart(Hour);
        Assert.Equal(had, Possessions);
        Restart(7 * Day);
        Assert.Equal((ChestController.ChestState.UNLOCKED, FullSupplies), (Chests.data.ownedChests![0].GetState(), SpendSupplies()));
    }
}
