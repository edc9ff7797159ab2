/*
 * Runs the screen after a won operation as a chain of steps. Attach must come before Setup, as it
 * ties ShowWheel to the moment when the loot has been decided on. Setup prepares the wheel unseen
 * and shows the loot; ShowWheel then offers the first spin, whose end brings ShowSpinAgainButtons,
 * and a second spin ends at buttonNext.
 */
namespace Game;

/// <summary>Somebody was helped: what was found there, and a wheel that pays. It is spun once, and once more for an ad or for gems.</summary>
public sealed partial class GameWinInternalOperations : EndScreen
{
    const string ScreenName = "gamewin_operations";

    /// <summary>Seconds after the loot has been seen.</summary>
    const float WheelSeconds = 0.35f, PointerComes = 1, SpinComes = 1.1f;

    const float AgainComes = 0.2f, EnoughComes = 1;

    /// <summary>
    /// A new button has to be listed here, or HideGambleButtons leaves it standing.
    /// </summary>
    Button[] Ways => [buttonSpin, buttonSpinAgain, buttonSpinAgainVip, buttonSpinAgainGems, buttonNoThanks, buttonNext];

    public override void Attach(EndPanel panel)
    {
        base.Attach(panel);
        loot.inputCatcher = panel.inputCatcher;
        loot.OnDecided += ShowWheel;
    }

    public override void Setup()
    {
        var operation = OperationController.GetCurrentOperation();
        ShowVictory(operation.title ?? "",
            Account.GetXpForLevel(operation.enemyLevel, PlayType.OPERATION, operation.difficulty, operation.stages?.Length ?? 0));
        // A first prize that is null or negative passes null as the reward: 2 picks
        // allGambleRewards[2], while -1 picks nothing.
        operationGamble.Setup(operation.allGambleRewards, operation.firstPrize is >= 0 and var won ? operation.allGambleRewards?[won] : null);
        operationGamble.Object.LocalScale = default;
        HideGambleButtons();
        loot.Show(TitleStands);
    }

    void ShowWheel()
    {
        operationGamble.Object.ScaleTo(1, WheelSeconds).With(Ease.OutBack).RealTime();
        SceneReferences.Sounds.gambleLayoutAppear?.Play();
        operationGamble.PlayIdleAnimation(PointerComes);
        SpringIn(buttonSpin, SpinComes);
    }

    void HideGambleButtons()
    {
        foreach (var way in Ways) way.Object.Active = false;
    }

    // ---- The wheel

    public void OnSpinButton()
    {
        Corvane.trackClick(ScreenName, "spin_button");
        Spin(ShowSpinAgainButtons);
    }

    void Spin(Action then)
    {
        // The buttons go before the wheel turns, so a further tap can neither start another spin
        // nor leave in the middle of this one.
        HideGambleButtons();
        operationGamble.PlayGambleAnimAndGetReward(then);
    }

    void ShowSpinAgainButtons()
    {
        owner.director.EnterHeader<HeaderCurrency>(UIDirector.HeaderSide.RIGHT, popover: true, withAnimation: true);
        // A VIP gets one button that costs nothing; everybody else chooses between an ad and gems.
        if (Vip.IsActive()) SpringIn(buttonSpinAgainVip, AgainComes);
        else
        {
            SpringIn(buttonSpinAgain, AgainComes);
            SpringIn(buttonSpinAgainGems);
            spinAgainSpinner.Activate();
        }
        SpringIn(buttonNoThanks, EnoughComes);
        Corvane.trackRewardedOffer(AdPlacements.RewardedOperationGambleAgain);
    }

    public void OnSpinAgainButton()
    {
        Corvane.trackClick(ScreenName, "spinAgain_button");
        // The answer comes later: by then the screen may be gone, or a spin paid with gems may
        // have hidden the ad button, and then nothing more is spun.
        AdsHelper.ShowRewarded(AdPlacements.RewardedOperationGambleAgain, watched =>
        {
            // Meanwhile he may have paid.
            if (watched && this.Exists() && buttonSpinAgain.Object.Active) SpinAgain();
        });
    }

    public void OnSpinAgainVipButton() => SpinAgain();

    public void OnSpinAgainButtonGems()
    {
        Corvane.trackClick(ScreenName, "spinAgain_button");
        if (GemPayment.TryPay(buttonSpinAgainGems, OperationController.GetSpinAgainGemPrice(), "spin_again")) SpinAgain();
    }

    /// <summary>
    /// No offers follow this spin, just the way on, which is what limits the player to two.
    /// </summary>
    void SpinAgain() => Spin(() => SpringIn(buttonNext));

    // ---- The way home

    public void OnNextButton()
    {
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameWin);
        owner.ExitScreen();
    }
}
