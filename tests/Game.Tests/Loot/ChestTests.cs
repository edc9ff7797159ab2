/*
 * Tests the rules for owned chests and VIP passes against a clock that the tests move by hand. The
 * constructor sets known amounts, loads the menu and waits for the chest controller and the server
 * clock, on which the unlock times depend. Tests change the chests through the controller, jump
 * ahead with PassTime and compare states, start times and prices. Some also read GameStorage to
 * see what was really saved.
 */
namespace Game.Tests;

public sealed class ChestTests : IDisposable
{
    /// <summary>
    /// Noon matters for the daily tickets: 12 hours and one minute later the next day has just
    /// begun.
    /// </summary>
    static readonly DateTime start = new(2027, 3, 8, 12, 0, 0, DateTimeKind.Utc);

    readonly GameProcess game = Quellmark.Start(seed: 1, startsAt: start);

    public ChestTests()
    {
        KnownAmounts.Use();
        Scenes.Load(GameUtils.MenuSceneName);
        Assert.True(game.Until(() => SceneReferences.ChestController != null && ServerClock.IsSynchronised));
    }

    public void Dispose() => game.Dispose();

    static ChestController Chests => SceneReferences.ChestController!;

    [Fact]
    public void ANewChestTakesTheSlotOfAnOpenedChest()
    {
        // The three chests fill the slots, so the fourth is refused with false.
        Assert.True(Chests.AddChest(ChestQuality.SILVER, 1) && Chests.AddChest(ChestQuality.GREEN, 1) && Chests.AddChest(ChestQuality.RED, 1));
        Assert.False(Chests.AddChest(ChestQuality.SILVER, 1));
        Chests.OnChestOpened(Chests.data.ownedChests![1]);
        // Reading the data back shows that the freed slot was saved. The purple chest then goes to
        // index 1, between silver and red, and not to the end.
        Chests.data = GameStorage.LoadOrNew<ChestController.Data>();
        Assert.True(Chests.AddChest(ChestQuality.PURPLE, 1));
        Assert.Equal([ChestQuality.SILVER, ChestQuality.PURPLE, ChestQuality.RED], Chests.data.ownedChests!.Select(chest => chest.quality));
        Assert.Equal(1, Chests.GetChestsOpenedOfQuality(ChestQuality.GREEN));
    }

    [Fact]
    public void TheGemPriceOfAChestFallsWhileTheChestUnlocks()
    {
        Chests.AddChest(ChestQuality.GREEN, 1);
        var chest = Chests.data.ownedChests![0];
        Assert.Equal((ChestController.ChestState.REGULAR, 80), (chest.GetState(), Chests.GetInstantUnlockPrice(chest, useDiscount: false)));
        Assert.Equal(40, Chests.GetInstantUnlockPrice(chest, useDiscount: true));      // a new player starts with the discount
        Chests.OnChestUnlock(chest);
        Assert.Equal((ChestController.ChestState.UNLOCKING, false), (chest.GetState(), Chests.CanUnlockOneChest()));
        // 200 of the 14400 seconds remain. In proportion to the full price that is 80 * 200 /
        // 14400 = 1.1 gems, which becomes 2.
        game.PassTime(14400 - 200);
        Assert.Equal(2, Chests.GetInstantUnlockPrice(chest, useDiscount: false));
        game.PassTime(300);
        // The price never reaches 0 here: even an unlocked chest is quoted at 1.
        Assert.Equal((ChestController.ChestState.UNLOCKED, 1), (chest.GetState(), Chests.GetInstantUnlockPrice(chest, useDiscount: false)));
    }

    [Fact]
    public void EveryTenthChestHasAWeaponOfTheHighestPossibleRarity()
    {
        // Nine chests count as opened, so the rewards asked for below belong to the tenth.
        for (var opened = 0; opened < 9; opened++) Chests.AddChestOpened(ChestQuality.SILVER);
        var best = Database.GetChestDataForQuality(ChestQuality.SILVER)!.GetLevelData(40)!.weaponRarityWeights.GetMaxRarity();
        Assert.Contains(Chests.GetRewardsForChestQuality(ChestQuality.SILVER, 40).FindAllOfType(LootType.WEAPON),
            found => found.weapon!.rarity == best);
    }

    /// <summary>For VIPs the next chest starts to unlock when the previous one is unlocked, even while the game is closed.</summary>
    [Theory]
    [InlineData("returns to the game")]
    [InlineData("opens the first chest")]
    [InlineData("wins another chest")]
    public void VipChestsUnlockOneAfterTheOther(string thenThePlayer)
    {
        Vip.Activate(VipPurchaseType.WEEK);
        Chests.AddChest(ChestQuality.SILVER, 1);
        Chests.AddChest(ChestQuality.SILVER, 1);
        var (first, second) = (Chests.data.ownedChests![0], Chests.data.ownedChests[1]);
        Chests.OnChestUnlock(first);
        // A silver chest needs 7200 s, so the first one was ready 100 s ago. Nothing has been done
        // with the chests since then; the action chosen below must make the second one catch up.
        game.PassTime(7300);
        if (thenThePlayer == "opens the first chest") Chests.OnChestOpened(first);
        else if (thenThePlayer == "wins another chest") Chests.AddChest(ChestQuality.GREEN, 1);
        else
        {
            // Losing and regaining the focus stands for a return to the game, and the frame lets
            // the controller react.
            Application.SetFocus(false);
            Application.SetFocus(true);
            game.Frame();
        }
        // The second chest starts at the moment the first was ready, not at the moment of the
        // action, so the player loses no time by being away.
        Assert.Equal((first.timeStarted + 7200, ChestController.ChestState.UNLOCKING), (second.timeStarted, second.GetState()));
    }

    [Fact]
    public void TheNextVipChestAlsoStartsWhenTheChestBeforeItIsRemoved()
    {
        Vip.Activate(VipPurchaseType.WEEK);
        for (var chest = 0; chest < ChestController.ChestSlots; chest++) Chests.AddChest(ChestQuality.SILVER, 1);
        // These references keep pointing at the chests in the second and third slot, whatever
        // happens to the first slot.
        var (first, second) = (Chests.data.ownedChests![1], Chests.data.ownedChests[2]);
        Chests.OnChestOpened(Chests.data.ownedChests[0]);
        Chests.OnChestUnlock(first);
        game.PassTime(60);
        // The green chest takes the freed first slot after the unlocking began. When it is
        // removed, 7360 s after that start, the silver chest in the third slot must be dated back
        // to the end of the first.
        Chests.AddChest(ChestQuality.GREEN, 1);
        game.PassTime(7300);
        Chests.RemoveChest(Chests.data.ownedChests[0]);
        Assert.Equal((first.timeStarted + 7200, ChestController.ChestState.UNLOCKING), (second.timeStarted, second.GetState()));
    }

    [Fact]
    public void OnlyTheNewestChestOpensByItself()
    {
        Chests.AddChestAsOpened(ChestQuality.SILVER, 1);
        Chests.AddChestAsOpened(ChestQuality.GREEN, 1);
        // The newer chest takes over openChest, and the older one waits in a slot, already
        // unlocked.
        Assert.Equal((ChestQuality.GREEN, ChestController.ChestState.UNLOCKED),
            (Chests.data.openChest!.quality, Chests.data.ownedChests![0].GetState()));
        ChestController.TryOpenNewChest();
        // The second call finds no chest to open, so the green one is counted once.
        ChestController.TryOpenNewChest();
        Assert.Equal((null, 1), (Chests.data.openChest, Chests.GetChestsOpenedOfQuality(ChestQuality.GREEN)));
    }

    [Fact]
    public void VipPurchasesAddUpAndGiveTicketsOnceADay()
    {
        var tickets = CurrencyWallet.GetRaidTickets();
        Vip.Activate(VipPurchaseType.YEAR);
        Vip.Activate(VipPurchaseType.MONTH);
        // The durations add up: 365 + 30 = 395 days. The two purchases on one day give 3 tickets
        // together, and the year remains the biggest purchase although the month came later.
        Assert.Equal(395 * 86400, Vip.GetSecondsRemaining());
        Assert.Equal((tickets + 3, VipPurchaseType.YEAR), (CurrencyWallet.GetRaidTickets(), Vip.GetBiggestVipPurchaseType()));
        game.PassTime(12 * 3600 + 60);
        Vip.GrantDailies();
        // The repeated call on the same day must add nothing: 3 tickets from the first day and 3
        // from the second.
        Vip.GrantDailies();
        Assert.Equal(tickets + 6, CurrencyWallet.GetRaidTickets());
        game.PassTime(400 * 86400);
        // 400 more days exceed what is left of the 395. The pass ends at 0 seconds and not below,
        // but the purchase is remembered.
        Assert.Equal((false, 0, true), (Vip.IsActive(), Vip.GetSecondsRemaining(), Vip.HasVipBeenPurchased()));
    }

    [Fact]
    public void APendingVipPassStartsEvenDuringAStage()
    {
        var tickets = CurrencyWallet.GetRaidTickets();
        GameStorage.Save(new Vip.Data { pending = [VipPurchaseType.WEEK, VipPurchaseType.MONTH] });
        // Drops the state held in memory, so that the next question to Vip reads the pending
        // passes just saved.
        Vip.Clear();
        GameStorage.IsStagePlayed = true;
        // Asking for the time is enough to start both passes: 7 + 30 = 37 days.
        Assert.Equal(37 * 86400, Vip.GetSecondsRemaining());
        // Read from storage and not from the wallet, because during a stage a change in memory may
        // not have been saved.
        Assert.Equal(tickets + 3, GameStorage.LoadOrNew<CurrencyData>().raidTickets);
    }
}
