/*
 * Plays a run to its win screen and opens the chest won there for gems, by key presses or as a
 * VIP. Win jumps to the last stage, finishes it and returns the chest on the screen. SeeItOpen
 * then waits for the menu with the chest popup on top, and Kept tells how many slots are still in
 * use. EnterLevel has to come before Win, which needs a current stage.
 */
namespace Game.Tests;

public sealed class WonChestTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public void Dispose() => game.Dispose();

    static ChestController Chests => SceneReferences.ChestController!;

    /// <summary>
    /// An empty slot stays in the list with the quality UNSET, so the length of the list would not
    /// tell how many chests there are.
    /// </summary>
    static int Kept => Chests.data.ownedChests!.Count(static chest => chest.quality != ChestQuality.UNSET);

    void EnterLevel()
    {
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        game.EnterLevel();
    }

    WonChest Win()
    {
        // Finishing a stage wins the run only if it is the last one, so the index is moved there
        // first.
        SceneReferences.LevelController!.data.stageIndex = SceneReferences.LevelController.runData.totalStages - 1;
        SceneReferences.LevelController.currentStage!.FinishStage();
        Assert.True(game.Until(static () => SceneReferences.UIDirector!.GetPanel<GameWin>()
            is { IsVisible: true, activeInternal: GameWinInternalRegular { chest.Object.Active: true } }));
        game.Run(2);
        return ((GameWinInternalRegular)SceneReferences.UIDirector!.GetPanel<GameWin>()!.activeInternal!).chest;
    }

    void SeeItOpen() => Assert.True(game.Until(static () => Scenes.IsLoaded(GameUtils.MenuSceneName)
        && SceneReferences.UIDirector!.IsPopupFirst<ChestOpenPopup>()));

    [Fact]
    public void AWonChestCanBeOpenedForGemsWhenAllSlotsAreFull()
    {
        Corvane.gameConfig.remove_video_rewards = 1;
        EnterLevel();
        // AddChest returns false once no slot is free, which ends the loop.
        while (Chests.AddChest(ChestQuality.SILVER, 1)) { }
        var chest = Win();
        // Gives the player exactly the discounted price, so the 0 gems checked below prove that
        // this price was paid.
        CurrencyWallet.SetGems(Chests.GetInstantUnlockPrice(chest.data, useDiscount: true));
        // The discount may end while the player thinks. The price on the button still holds.
        game.PassTime(2 * ChestController.GetDiscountAvailableSeconds());
        game.Tap(chest.buttonOpenNow);
        Assert.Equal(0, CurrencyWallet.GetGems());
        SeeItOpen();
        // The won chest was opened without taking a slot, and the chests in the slots are all
        // still there.
        Assert.Equal(ChestController.ChestSlots, Kept);
    }

    /// <summary>Enter opens the chest for an ad. If it costs gems, Enter needs an arrow key first, and then opens the chest, too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void QuickPressesDoNotLeaveAChestBehind(bool isForGems)
    {
        Corvane.gameConfig.remove_video_rewards = isForGems ? 1 : 0;
        ((HouseAds)Ads.Provider).course = HouseAds.Course.Pays;
        EnterLevel();
        while (Chests.AddChest(ChestQuality.SILVER, 1)) { }
        SceneReferences.LevelController!.data.stageIndex = SceneReferences.LevelController.runData.totalStages - 1;
        SceneReferences.LevelController.currentStage!.FinishStage();
        // Presses Enter every half second for eight seconds, without waiting for the screen, as an
        // impatient player would.
        for (var presses = 0; presses < 16; presses++)
        {
            game.Press(Key.Enter);
            game.Run(0.5f);
        }
        if (isForGems)
        {
            game.Press(Key.Escape);
            // Before, "On we go" was here.
            var usual = ((GameWinInternalRegular)SceneReferences.UIDirector!.GetPanel<GameWin>()!.activeInternal!).buttonNext.Rect;
            // Taps at the height of the next button but in the middle of the screen. The win
            // screen must still be visible two seconds later, so this tap may not leave the chest
            // behind.
            foreach (var phase in (PointerPhase[])[PointerPhase.Down, PointerPhase.Up])
                game.Point(phase, usual.ToScreen((usual.Min + usual.Max) / 2) with { X = Screen.Width / 2 });
            game.Run(2);
            Assert.True(SceneReferences.UIDirector!.GetPanel<GameWin>()!.IsVisible);
            game.PayWithKeys();
        }
        SeeItOpen();
    }

    [Fact]
    public void WhenAVipOpensAWonChestItsSlotBecomesFree()
    {
        game.PassTime(0);
        Vip.Activate(VipPurchaseType.WEEK);
        EnterLevel();
        var chest = Win();
        // With a free slot the won chest is put there at once. Opening it has to empty that slot
        // again, or the player could open it twice.
        Assert.Equal(1, Kept);
        game.Tap(chest.buttonOpenNowVip);
        SeeItOpen();
        Assert.Equal(0, Kept);
    }
}
