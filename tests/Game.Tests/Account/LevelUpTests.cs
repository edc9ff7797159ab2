/*
 * Checks what happens when the account has more levels or experience than the player has been
 * shown. Account.Data holds the true progress, XpChangedReactor.Data the progress last celebrated,
 * and the gap between them yields the popup and its rewards. Tests of the menu write both saves,
 * call Account.Clear so that the saved values count, and only then load the menu through
 * EnterMenu. The others call the calculations directly.
 */
namespace Game.Tests;

public sealed class LevelUpTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Looked up on each use, since a test may load the menu scene more than once.
    /// </summary>
    static HeaderMenuAll Header => SceneReferences.UIDirector!.GetHeader<HeaderMenuAll>()!;

    [Fact]
    public void OnePopupShowsTheRewardsOfAllNewLevels()
    {
        var workshop = Account.GetWorkshopUnlockLevel();
        TutorialFlow.ForceMainComplete();
        // Celebrated progress stops two levels short of the account, so two level-ups are due at
        // once.
        GameStorage.Save(new XpChangedReactor.Data { level = workshop - 2, xp = 100, lastLevelUpClaimed = workshop - 2 });
        GameStorage.Save(new Account.Data { level = workshop, xp = 30 });
        Account.Clear();
        var (cash, gems) = (0, Account.GetConfig().starting_gems);
        EnterMenu();

        // Cash is added up over both levels, while the gems are counted as twice those of the
        // second, which expects both levels to give the same.
        var (won, wonGems) = (Account.GetRewardForLevel(workshop - 1).cash + Account.GetRewardForLevel(workshop).cash,
            2 * Account.GetRewardForLevel(workshop).gems);
        // The wallet is paid as soon as the menu opens, before the popup is closed, so leaving the
        // game early costs the player nothing.
        Assert.Equal((cash + won, gems + wonGems), (CurrencyWallet.GetCash(), CurrencyWallet.GetGems()));
        Assert.Equal(Account.GetWorkshopUnlockFragmentReward(), CurrencyWallet.GetGearFragments());
        Assert.Equal(workshop, GameStorage.LoadOrNew<XpChangedReactor.Data>().lastLevelUpClaimed);

        game.Run(5);
        var popup = SceneReferences.UIDirector!.GetPopup<LevelUpPopup>()!;
        Assert.True(popup.IsInteractable);
        // The header still shows the old cash although the wallet holds the new sum; it catches up
        // once the popup is gone.
        Assert.Equal(($"{workshop}", $"+{GameUtils.FormatGroupedNumber(won)}", cash),
            (popup.levelLabel.Text, popup.cashBlock.amount.Text, Header.cashLabel.Value));
        Assert.Equal([$"+{Account.GetWorkshopUnlockFragmentReward()}"], popup.gifts.Object.AllInChildren<UICurrencyElement>()
            .Select(gift => gift.amount.Text));
        popup.ShowFeatures([.. UnlockedFeature.All]);
        Assert.Equal(2, popup.gifts.Object.AllInChildren<UICurrencyElement>().Count);
        Assert.Equal(["new_calls", "new_workshop"], ShownButtons().Select(static shown => shown.Key.Key));
        foreach (var feature in UnlockedFeature.All)
        {
            // A feature with a button of its own replaces the OK button; one without leaves OK as
            // the way out.
            popup.ShowFeatures([feature]);
            Assert.Equal(feature.Button != null, !popup.buttonOk.Object.Active);
        }
        // Returns to the features of the two new levels, of which just one has a button, the one
        // that leads to the workshop.
        popup.ShowFeatures(UnlockedFeature.Since(workshop - 2));
        game.Tap(ShownButtons().Single().Value);
        game.Run(3);
        Assert.True(SceneReferences.UIDirector!.GetPanel<WorkshopPanel>()!.IsInteractable);
        Assert.Equal((false, cash + won, gems + wonGems), (popup.IsVisible, Header.cashLabel.Value, Header.gemLabel.Value));

        // Coming back from a level must neither celebrate nor pay again, because the claimed level
        // has been saved.
        game.EnterLevel();
        EnterMenu();
        game.Run(1);
        Assert.Equal((0, cash + won), (SceneReferences.UIDirector!.GetOpenPopupCount(), CurrencyWallet.GetCash()));

        IEnumerable<KeyValuePair<UnlockedFeature, Button>> ShownButtons() => popup.goButtons.Where(static shown => shown.Value.Object.Active);
    }

    /// <summary>The second half of a double click or a double press must not close the popup unread.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APressBringsTheRewardsAtOnce(bool withKeys)
    {
        TutorialFlow.ForceMainComplete();
        GameStorage.Save(new XpChangedReactor.Data());
        GameStorage.Save(new Account.Data { level = 2 });
        Account.Clear();
        EnterMenu();
        var popup = SceneReferences.UIDirector!.GetPopup<LevelUpPopup>()!;
        Assert.True(game.Until(() => popup.IsInteractable));
        // Taken before the first press, to show that presses add no money: it was paid when the
        // menu opened.
        var cash = CurrencyWallet.GetCash();
        game.Run(0.1f);
        // The button grows from its upper edge.
        var place = popup.buttonOk.Rect.ToScreen() - new Vector2(0, 100);
        // The first press cuts the reveal short. The second, 0.2 s later, is ignored, and the
        // third, another 0.5 s on, closes the popup.
        Press();
        game.Run(0.2f);
        Assert.Equal("2", popup.levelLabel.Text);
        Assert.True(popup.buttonOk.Object.LocalScale.X > 0.5f);
        Press();
        Assert.True(popup.IsInteractable);
        game.Run(0.5f);
        Press();
        Assert.Equal((false, cash), (popup.IsInteractable, CurrencyWallet.GetCash()));

        void Press()
        {
            if (withKeys) game.Press(Key.Enter);
            else foreach (var phase in (PointerPhase[])[PointerPhase.Down, PointerPhase.Up]) game.Point(phase, place);
        }
    }

    /// <summary>
    /// Both cases put a huge distance between the two levels. 5 minus int.MinValue does not even
    /// fit in an int, and a loop over the levels would take billions of steps.
    /// </summary>
    [Theory]
    [InlineData(int.MaxValue, 1)]
    [InlineData(5, int.MinValue)]
    public void AnImpossibleLevelInTheSaveDoesNotStopTheStart(int level, int celebrated)
    {
        TutorialFlow.ForceMainComplete();
        GameStorage.Save(new Account.Data { level = level });
        GameStorage.Save(new XpChangedReactor.Data { level = celebrated, lastLevelUpClaimed = celebrated });
        Account.Clear();
        EnterMenu();
        Assert.Equal(Math.Min(level, Account.GetMaxLevel()), Account.GetLevel());
    }

    [Fact]
    public void TheHeaderShowsTheExperienceOfARestoredSave()
    {
        TutorialFlow.ForceMainComplete();
        // The celebrated experience is higher than the account's, as after restoring an older
        // save; the header must follow the account and show 120.
        GameStorage.Save(new XpChangedReactor.Data { xp = 300 });
        GameStorage.Save(new Account.Data { xp = 120 });
        Account.Clear();
        EnterMenu();
        game.Run(2);
        Assert.StartsWith("120 / ", Header.xpLabel.Text);
    }

    [Fact]
    public void TheExperienceOfSeveralLevelsIsAddedUp()
    {
        long Goal(int level) => Account.GetGoalXpForLevel(level);
        // Adds the rest of level 1, the whole of level 2 and the start of level 3. With goals of
        // 200 and 300 that is 100 + 300 + 30 = 430.
        Assert.Equal(Goal(1) - 100 + Goal(2) + 30,
            XpChangedReactor.GetXpBetween(new() { level = 1, xp = 100 }, new() { level = 3, xp = 30 }));
        // Progress that went backwards counts as 0, not as a negative gain.
        Assert.Equal(0, XpChangedReactor.GetXpBetween(new() { level = 3, xp = 30 }, new() { level = 2, xp = 10 }));
    }

    [Fact]
    public void UnlockedCallsAreAnnounced()
    {
        // Sums the goals of all levels below the unlock level, which lands exactly on it: for
        // level 4, those of levels 1, 2 and 3.
        Account.GainXP(Enumerable.Range(1, Account.GetOperationUnlockLevel() - 1).Sum(Account.GetGoalXpForLevel));
        var news = UnlockedFeature.All.Where(feature => feature.IsNewSince(Account.GetLevel() - 1)).Select(feature => feature.Key);
        Assert.Equal(["new_calls"], news);
    }

    /// <summary>
    /// Returns once the header is visible, not when a popup is ready; tests that need the popup
    /// wait for it themselves.
    /// </summary>
    void EnterMenu()
    {
        Scenes.Load(GameUtils.MenuSceneName);
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName) && Header.IsVisible));
    }
}
