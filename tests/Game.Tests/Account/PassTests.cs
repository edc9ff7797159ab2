/*
 * Checks the season pass: its calendar, levels, free and paid rewards, purchases and the screens
 * that show them. The progress lives in the static PassController, and the season follows from the
 * time passed since pass_time_start in the config. Tests therefore change seasons by moving either
 * that start or the Clock. The usual path is to reach a level, open the panel, tap or claim, and
 * compare the controller with the wallet and the screens.
 */
namespace Game.Tests;

public sealed class PassTests : IDisposable
{
    /// <summary>
    /// In seconds, the unit of the season times.
    /// </summary>
    const int Day = 86400;

    readonly GameProcess game;

    /// <summary>
    /// The order matters: store, offers and tutorial are settled before the menu opens, and the
    /// season begins last, once the server clock is synchronised. Each test thus starts on the
    /// second day of season 1, at level 0.
    /// </summary>
    public PassTests()
    {
        game = Quellmark.Start(seed: 1);
        KnownAmounts.Use();
        InAppStore.Provider = new PlayMoneyStore { course = PlayMoneyStore.Course.Buys };
        Corvane.gameConfig.iap_testing_enable_all_offers = 1;
        TutorialFlow.ForceMainComplete();
        game.EnterMenu();
        Assert.True(game.Until(static () => ServerClock.IsSynchronised));
        BeginSeason(secondsAgo: Day);
    }

    public void Dispose() => game.Dispose();

    static UIDirector Director => SceneReferences.UIDirector!;

    static PassPanel Panel => Director.GetPanel<PassPanel>()!;

    /// <summary>
    /// The start is given relative to now, and a negative number puts it in the future. The index
    /// is asked for only for its effect: the controller takes note of the season before a test adds
    /// progress to it.
    /// </summary>
    static void BeginSeason(int secondsAgo)
    {
        Corvane.gameConfig.pass_time_start = Utils.GetTimestamp() - secondsAgo;
        PassController.GetSeasonIndex();
    }

    /// <summary>
    /// Expects no experience left over within the current level and the same goal for each level.
    /// With a goal of 100, going from level 0 to 12 gains 1200.
    /// </summary>
    static void ReachLevel(int level) => PassController.GainExperience(PassController.GetGoalExperience() * (level - PassController.GetLevel()));

    /// <summary>
    /// A season that has not begun counts as season 1 with its full time left. The last second
    /// still belongs to the old season: exactly 30 days leave 0, one second more starts season 2.
    /// 265 days are eight seasons and 25 days, hence season 9 with 5 days left.
    /// </summary>
    [Theory]
    [InlineData(-5, 1, 30 * Day)]
    [InlineData(30 * Day, 1, 0)]
    [InlineData(30 * Day + 1, 2, 30 * Day - 1)]
    [InlineData(265 * Day, 9, 5 * Day)]
    [InlineData(271 * Day, 10, 29 * Day)]
    [InlineData(301 * Day, 11, 29 * Day)]
    public void ANewSeasonBeginsEveryThirtyDays(int secondsAgo, int season, int left)
    {
        BeginSeason(secondsAgo);
        Assert.Equal((season, left, true), (PassController.GetSeasonIndex(), PassController.GetTimeRemaining(), PassController.IsPassAvailable()));
        var seasons = ContentLibrary.Game.All<PassData>().Count;
        // Seasons go on without end while the passes repeat: the season after the last pass uses
        // the first one again.
        Assert.Equal((PassId)((season - 1) % seasons), PassController.GetActivePassId());
    }

    [Fact]
    public void ANewSeasonResetsThePass()
    {
        ReachLevel(12);
        PassController.SetFreeRewardClaimed(3);
        PassController.OnPassPurchased();
        PassController.OnPassSeen();
        // The season is a day old already, so 30 more days lead safely into season 2.
        Clock.Set(Clock.UtcNow.AddDays(30));
        game.Run(1);
        Assert.Equal((0, 0, false, true, false), (PassController.GetLevel(), PassController.GetCurrentXP(), PassController.IsPassPurchased(),
            PassController.IsPassNew(), PassController.IsFreeRewardClaimed(3)));
    }

    /// <summary>
    /// Level 11 opens twelve free rewards, 0 to 11, so eleven taken leave one behind and twelve
    /// leave none. After 400 days whole seasons were missed, and the loss must still be reported.
    /// </summary>
    [Theory]
    [InlineData(30, 11, true)]
    [InlineData(30, 12, false)]
    [InlineData(400, 0, true)]
    public void ThePlayerLearnsThatRewardsOfTheLastSeasonAreGone(int days, int taken, bool areGone)
    {
        ReachLevel(11);
        for (var i = 0; i < taken; i++) PassController.SetFreeRewardClaimed(i);
        Clock.Set(Clock.UtcNow.AddDays(days));
        game.Run(1);
        Assert.Equal(areGone, PassController.WereRewardsLeft());
    }

    [Fact]
    public void ANewPlayerHasLeftNoRewards() => Assert.False(PassController.WereRewardsLeft());

    [Fact]
    public void ARewardIsNotGivenIfTheSeasonEndsWhileThePlayerChoosesIt()
    {
        ReachLevel(3);
        Open();
        game.Tap(Panel.listFree.cells[3]);
        game.Run(1);
        var choice = Director.GetPopup<ScrapSelectPopup>()!;
        choice.GetInChildren<ChoiceCell>()!.cell.OnButtonClicked();
        // Ends the season while the popup is open. No game time runs before the claim, so the
        // popup has no chance to close itself and the claim must do the checking.
        Corvane.gameConfig.pass_time_start -= 31 * Day;
        choice.OnClaimButton();
        Assert.Equal((false, false, 0), (CurrencyWallet.HasAnyScrap(), PassController.IsFreeRewardClaimed(3), PassController.GetLevel()));
        // Buying after the change counts for the new season, not the one the player was looking
        // at.
        PassController.OnPassPurchased();
        Assert.Equal((2, true), (PassController.GetSeasonIndex(), PassController.IsPassPurchased()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AQuestionAboutASeasonClosesWhenItEnds(bool isAboutALevel)
    {
        // Ten seconds remain. The question must still be open after the first few and gone after
        // eight more.
        BeginSeason(secondsAgo: 30 * Day - 10);
        ReachLevel(3);
        Open();
        if (isAboutALevel) PassSkipConfirmPopup.Open(static () => { }, level: 3);
        else game.Tap(Panel.listFree.cells[3]);
        game.Run(3);
        Assert.Equal(1, Director.GetOpenPopupCount());
        game.Run(8);
        Assert.Equal((2, 0), (PassController.GetSeasonIndex(), Director.GetOpenPopupCount()));
    }

    [Fact]
    public void NewStarsFlyToThePassButton()
    {
        PassController.GainExperience(80);
        // Marks 80 as already shown. The next 50 make 130, which is level 1 with 30 left over, so
        // the button starts at 80/100 and counts on to 30/100.
        PassXpChangedReactor.ForceUpdate();
        PassController.GainExperience(50);
        Scenes.Load(GameUtils.MenuSceneName);
        game.Run(1);
        var button = Director.GetInChildren<PassButton>()!;
        Assert.Equal("80/100", button.labelXp.Text);
        Assert.True(game.Until(() => button.labelXp.Text == "30/100"));
    }

    [Fact]
    public void ThePassButtonSeesThatTheNextSeasonHasBegun()
    {
        BeginSeason(secondsAgo: 30 * Day - 3);
        var button = Director.GetInChildren<PassButton>()!;
        button.Refresh();
        Assert.True(button.timerEndingSoon.Object.Active);
        // Runs past the end without another Refresh: the button has to notice the new season by
        // itself.
        game.Run(6);
        Assert.False(button.timerEndingSoon.Object.Active);
    }

    [Fact]
    public void StarsRaiseThePassLevelToAtMost30()
    {
        // 340 + 275 = 615 experience, at 100 a level, makes level 6 with 15 over.
        PassController.GainExperience(340);
        PassController.GainExperience(275);
        Assert.Equal((6, 15), (PassController.GetLevel(), PassController.GetCurrentXP()));
        // Far more than 30 levels need: the surplus is dropped, the bar stays full at 100, and
        // later gains change nothing.
        PassController.GainExperience(100_000);
        PassController.GainExperience(50);
        Assert.Equal((30, 100, true), (PassController.GetLevel(), PassController.GetCurrentXP(), PassController.IsMaxLevel()));
    }

    [Fact]
    public void TheElitePassOfEverySeasonContainsTheAdvertisedRewards()
    {
        // The passes must follow the enum from its first value without gaps, since a season finds
        // its pass by number.
        Assert.Equal(Enum.GetValues<PassId>().Take(Database.Reference.passes.Count), Database.Reference.passes.Select(static season => season.id));
        foreach (var season in Database.Reference.passes)
        {
            Assert.Equal(season.freeRewards.Count, season.paidRewards.Count);
            // A reward without a cell template could not be drawn in the list; loot also needs a
            // look and an amount above zero.
            Assert.All(season.freeRewards.Concat(season.paidRewards), static reward => Assert.True(PassRewardCell.GetTemplate(reward.type) != null
                && (reward.type != PassRewardType.LOOT || GoodsLook.Of(reward.loot.type) != null && reward.loot.amount > 0)));
            // Seasons count from 1 and pass ids from 0, hence the + 1. A negative level means that
            // an advertised reward is not in the pass.
            Assert.All(PassTopRewards.GetRewards((int)season.id + 1), reward => Assert.True(PassTopRewards.FindLevel(season, reward) >= 0));
        }
    }

    [Fact]
    public void TheOfferOfTheElitePassNamesTheLevelsThatStandBesideTheRewards()
    {
        Open();
        var season = PassController.GetActivePass();
        var levels = Panel.listLevels.lvlParent.Object.Children;
        PassPopup.Open();
        game.Run(1);
        // Compares the offer with the text printed in the panel rather than with the index, so
        // that a shift between index and printed number cannot go unnoticed.
        Assert.Equal(
            PassTopRewards.GetRewards(PassController.GetSeasonIndex())
                .Select(reward => $"Level {levels[PassTopRewards.FindLevel(season, reward)].GetInChildren<Label>()!.Text}"),
            Director.GetPopup<PassPopup>()!.topRewards.Object.AllInChildren<Label>().Select(static label => label.Text)
                .Where(static text => text.StartsWith("Level ", StringComparison.Ordinal)));
    }

    [Fact]
    public void TheEnterKeyTakesEveryFreeRewardOnce()
    {
        ReachLevel(6);
        Open();
        // The limit of 60 presses ends the test if the key gets stuck on something that it cannot
        // claim.
        for (var press = 0; press < 60 && PassController.AnyUnclaimedRewards(); press++)
        {
            // A choice popup needs a chosen cell before Enter can confirm it.
            if (Director.VisibleScreens.OfType<ChoicePopup>().FirstOrDefault() is { } choice)
                choice.GetInChildren<ChoiceCell>()!.cell.OnButtonClicked();
            game.Press(Key.Enter);
            game.Run(1);
        }
        // Level 6 opens seven free rewards, 0 to 6. The paid ones stay untouched, as the elite
        // pass was not bought.
        Assert.Equal(Enumerable.Range(0, 7), PassController.GetClaimedFreeRewards().Order());
        Assert.Empty(PassController.GetClaimedPaidRewards());
        Assert.Equal((5, 1), (CurrencyWallet.GetTotalAgentShards(), CurrencyWallet.GetWrenches()));
        Assert.True(CurrencyWallet.HasAnyScrap() && CurrencyWallet.HasAnyWeaponParts() && CurrencyWallet.GetCash() >= 500);
    }

    [Fact]
    public void OneTapTakesAllMoneyAndMaterials()
    {
        ReachLevel(6);
        Open();
        // The list is fixed before the click, because claiming changes IsClaimable and a query run
        // later would no longer find these cells.
        var goods = Panel.Cells.OfType<PassRewardCellCurrency>().Where(static cell => cell.IsClaimable).ToList();
        Assert.True(goods.Count > 1);
        goods[0].OnClicked();
        Assert.All(goods, static cell => Assert.True(cell.IsClaimed));
        // Other rewards must stay unclaimed, so the one tap is limited to currency.
        Assert.True(PassController.AnyUnclaimedRewards());
    }

    [Fact]
    public void PassLevelsAndTheElitePassCanBeBought()
    {
        ReachLevel(1);
        CurrencyWallet.SetGems(350);
        Open();
        // Without the elite pass a tap on a paid reward leads to the purchase; the same tap later
        // claims the reward.
        game.Tap(Panel.listPaid.cells[0]);
        game.Run(1);
        game.PayWithKeys();
        game.Run(1);
        Assert.Equal((true, true, false), (PassController.IsPassPurchased(), Panel.IsVisible, Panel.buyButton.Object.Active));
        game.Tap(Panel.listPaid.cells[0]);
        game.Run(0.1f);
        // The reward is 80 gems: 350 + 80 = 430. The elite pass itself took no gems.
        Assert.Equal((true, 430), (PassController.IsPaidRewardClaimed(0), CurrencyWallet.GetGems()));

        game.Tap(Panel.listLevels.buyButton);
        game.Run(1);
        var question = Director.VisibleScreens.OfType<PassSkipConfirmPopup>().Single();
        // The gems vanish while the question is open. Buying must then fail, report no event, keep
        // the question and point to the shop.
        CurrencyWallet.SetGems(0);
        question.OnBuyButton();
        Assert.Equal((true, 0), (question.IsVisible, Marrowind.Events.Count(static sent => sent.Name == "elite_pass_skip")));
        Director.GetPopup<GotoShopPopup>()!.OnCloseButton();
        CurrencyWallet.SetGems(430);
        game.Run(1);
        game.Tap(question.buyButton);
        game.Run(1);
        // The level costs 300 gems, leaving 130, which is too little for the next one, so the last
        // tap opens no question.
        Assert.Equal((2, 130), (PassController.GetLevel(), CurrencyWallet.GetGems()));
        game.Tap(Panel.listLevels.buyButton);
        Assert.Equal((2, false), (PassController.GetLevel(), Director.IsPopupInQueue<PassSkipConfirmPopup>()));
    }

    /// <summary>
    /// Row 1 is the level reached and row 2 the next; from both, the right key must lead to the
    /// button between them.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void TheRightKeyLeadsToThePriceOfTheNextLevel(int row)
    {
        ReachLevel(1);
        Open();
        game.Press(Key.Up);
        var focus = Director.Get<KeyFocus>()!;
        focus.PointTo(Panel.listFree.cells[row].button);
        game.Press(Key.Right);
        Assert.Equal(Panel.listLevels.buyButton, focus.Chosen);
    }

    [Fact]
    public void AWeaponRewardIsGivenOnceAndShown()
    {
        ReachLevel(30);
        PassController.OnPassPurchased();
        Open();
        var weapons = ItemController.Instance!.inventory.GetWeapons();
        var reward = Panel.listPaid.cells.OfType<PassRewardCellWeapon>().Single();
        // The second click must give nothing, or two new weapons would be found below.
        reward.OnClicked();
        reward.OnClicked();
        game.Run(1);
        var won = Assert.Single(ItemController.Instance.inventory.GetWeapons().Except(weapons));
        Assert.Equal((Rarity.EXCEPTIONAL, won), (won.rarity, Director.VisibleScreens.OfType<MenuItemPopup>().Single().data));
    }

    /// <summary>
    /// The second of game time lets the panel finish opening before a test taps on it.
    /// </summary>
    void Open()
    {
        Director.EnterPanel<PassPanel>();
        game.Run(1);
    }
}
