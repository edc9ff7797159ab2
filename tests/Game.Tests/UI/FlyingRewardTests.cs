/*
 * Checks that the counters in the header follow the flying reward icons, while the wallet already
 * holds the full amount. Rewards come from Earn in the menu, or from EarnInALevel, which leaves
 * them waiting for the next visit to the menu. The tests then step through time and compare the
 * counter with the wallet, so that it never falls, never runs ahead and ends at the right sum,
 * even if popups open in between.
 */
namespace Game.Tests;

public sealed class FlyingRewardTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public void Dispose() => game.Dispose();

    static HeaderMenuAll Header => SceneReferences.UIDirector!.GetHeader<HeaderMenuAll>()!;

    /// <summary>The wallet gets a reward immediately. The counter waits for the flying icons.</summary>
    [Fact]
    public void CountersRiseAsRewardsReachThem()
    {
        EnterMenu();
        var seen = new List<int>();
        Earn(523);
        // The second reward starts 0.8 seconds after the first, so the counter has to deal with
        // two rewards that overlap.
        game.Run(0.8f);
        Earn(1000);
        for (var left = 3f; left > 0; left -= 0.1f)
        {
            game.Run(0.1f);
            // Notes a value only when it differs from the one before. The default of -1 lets the
            // first value in, even if it is 0.
            if (seen.LastOrDefault(-1) != Header.cashLabel.Value) seen.Add(Header.cashLabel.Value);
        }
        // A sorted list equal to the list itself means that the counter never fell. More than ten
        // values mean that it climbed in steps and did not jump from 0 to 1523.
        Assert.Equal(seen.Order(), seen);
        Assert.True(seen.Count > 10);
        Assert.Equal((1523, "1 523", false), (seen[^1], Header.cashLabel.Get<Label>()!.Text, FlyingUIElement.IsFlying(FlyingKind.CASH)));
    }

    [Fact]
    public void TheCounterNeverFallsWhenAChestIsOpenedWhileOtherRewardsFly()
    {
        EnterMenu();
        Earn(3000);
        game.Run(0.5f);
        Assert.True(ChestOpenPopup.OpenForward(new() { quality = ChestQuality.SILVER, difficultyLevel = 1 }));
        var popup = SceneReferences.UIDirector!.GetPopup<ChestOpenPopup>()!;
        Assert.True(game.Until(() => popup.skipButton.Object.ActiveInTree));
        popup.OnSkipButton();
        Assert.True(game.Until(() => popup.okButton.Object.ActiveInTree));
        // The wallet already contains the chest's cash, but the counter must not give it away
        // before the player confirms.
        Assert.Equal((3000, true), (Header.cashLabel.Value, CurrencyWallet.GetCash() > 3000));
        popup.OnOKButton();
        var shown = 3000;
        // The checks run at each step of the wait: the counter may not drop below its last value
        // nor rise above the wallet.
        Assert.True(game.Until(() =>
        {
            Assert.InRange(Header.cashLabel.Value, shown, CurrencyWallet.GetCash());
            shown = Header.cashLabel.Value;
            return shown == CurrencyWallet.GetCash();
        }, within: 5));
    }

    /// <summary>At home the counters first show the former amounts; then the rewards of the run fly in.</summary>
    [Fact]
    public void TheRewardsOfARunFlyInAtHome()
    {
        EarnInALevel(300);
        // The XP fills level 1 and leaves 40 over, so the player arrives at level 2 with 40
        // points.
        Account.GainXP(Account.GetGoalXpForLevel(1) + 40);
        EnterMenu();
        // No time has passed since the header appeared, so it still shows the amounts from before
        // the run.
        Assert.Equal((0, "1"), (Header.cashLabel.Value, Header.levelLabel.Text));
        game.Run(4);
        Assert.Equal((300, "2"), (Header.cashLabel.Value, Header.levelLabel.Text));
        Assert.StartsWith("40 / ", Header.xpLabel.Text);
    }

    /// <summary>After a defeat, the player can go directly to the card of a weapon, to improve it.</summary>
    [Fact]
    public void NoMoneyFliesAcrossTheNumbersOfAWeapon()
    {
        EarnInALevel(300);
        EnterMenu();
        MenuItemPopup.Open(ItemController.Instance!.equipment.GetWeapons()[0]!);
        Assert.True(game.Until(() =>
        {
            // Checked at each step until the counter is complete, so even an icon that shows
            // briefly fails the test.
            Assert.Empty(Scenes.Active.FindAll<FlyingUIElement>());
            return Header.cashLabel.Value == 300;
        }, within: 2));
    }

    /// <summary>Raids hide the header, the settings only cover it.</summary>
    [Theory]
    [InlineData(0.3f, true), InlineData(1.2f, true), InlineData(0.3f, false), InlineData(1.2f, false)]
    public void RewardsDoNotFlyAcrossAPopupAndAreCountedWhenItCloses(float opensAfter, bool hidesHeader)
    {
        EarnInALevel(300);
        Account.GainXP(40);
        EnterMenu();
        // The popup opens at two moments, 0.3 or 1.2 seconds after the arrival, to meet the
        // rewards at different stages.
        game.Run(opensAfter);
        var director = SceneReferences.UIDirector!;
        if (hidesHeader) RaidStartPopup.Open();
        else director.PrependPopup<SettingsPopup>();
        UIPopup popup = hidesHeader ? director.GetPopup<RaidStartPopup>()! : director.GetPopup<SettingsPopup>()!;
        game.Run(0.7f);
        // A lower sibling index is drawn first, so icons that still exist lie behind the popup.
        Assert.All(Scenes.Active.FindAll<FlyingUIElement>(), icon => Assert.True(icon.Object.SiblingIndex < popup.Object.SiblingIndex));
        popup.Hide(withAnimation: true);
        for (var left = 3f; left > 0; left -= 0.1f)
        {
            game.Run(0.1f);
            Assert.InRange(Header.cashLabel.Value, 0, 300);
        }
        Assert.Equal(300, Header.cashLabel.Value);
        Assert.StartsWith("40 / ", Header.xpLabel.Text);
    }

    [Fact]
    public void TheCounterNeverShowsMoreThanThePlayerHasWhenAChestOpensAtHome()
    {
        EarnInALevel(300);
        // The chest is already open before the menu loads, so its popup appears without a tap.
        SceneReferences.ChestController!.AddChestAsOpened(ChestQuality.SILVER, 1);
        EnterMenu();
        var popup = SceneReferences.UIDirector!.GetPopup<ChestOpenPopup>()!;
        Assert.True(game.Until(() => popup.skipButton.Object.ActiveInTree));
        popup.OnSkipButton();
        Assert.True(game.Until(() => popup.okButton.Object.ActiveInTree));
        Assert.Equal(0, Header.cashLabel.Value);
        popup.OnOKButton();
        Assert.True(game.Until(() =>
        {
            Assert.InRange(Header.cashLabel.Value, 0, CurrencyWallet.GetCash());
            return Header.cashLabel.Value == CurrencyWallet.GetCash();
        }, within: 5));
    }

    [Fact]
    public void TheCounterDoesNotTellAWheelsPrizeWhileTheWheelTurns()
    {
        EnterMenu();
        // The wheel has a single field, so the prize of 700 is certain.
        GamblePopup.OpenAppend([new() { weight = 1, reward = new() { type = LootType.CASH, amount = 700 } }], static () => { }, static () => { });
        var popup = SceneReferences.UIDirector!.GetPopup<GamblePopup>()!;
        Assert.True(game.Until(() => popup.IsInteractable));
        popup.OnSpinButton();
        game.Run(1);
        // The prize is in the wallet while the wheel still turns; a counter that followed at once
        // would reveal the result.
        Assert.Equal((700, 0), (CurrencyWallet.GetCash(), Header.cashLabel.Value));
        Assert.True(game.Until(() => popup.spinAgain.Object.ActiveInTree));
        Assert.Equal(700, Header.cashLabel.Value);
    }

    /// <summary>
    /// Starts the icons before the wallet announces its new balance, so the event arrives while the
    /// reward is already on its way.
    /// </summary>
    static void Earn(int cash)
    {
        FlyingUIElement.SpawnCircle(FlyingKind.CASH, cash);
        CurrencyWallet.SetCash(CurrencyWallet.GetCash() + cash);
        CurrencyWallet.Save(raiseEvent: true);
    }

    /// <summary>
    /// Sets the cash to this amount rather than adding to it, and saves without an event, so the
    /// header has not heard of it when the menu opens again. Saving is switched on explicitly,
    /// since the amount has to be stored from within the level.
    /// </summary>
    void EarnInALevel(int cash)
    {
        EnterMenu();
        game.EnterLevel();
        GameController.SetSavingDisabled(false);
        CurrencyWallet.SetCash(cash);
        CurrencyWallet.Save(raiseEvent: false);
    }

    void EnterMenu()
    {
        // Loading takes several frames. The scene is checked first, because the header can be
        // looked up only once the menu exists.
        Scenes.Load(GameUtils.MenuSceneName);
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName) && Header.IsVisible));
    }
}
