/*
 * Leads the player from the loot to the wheel and then home. Setup fills everything but keeps the
 * wheel and buttons hidden until the loot raises OnDecided. The first spin ends with an offer of
 * another, and the second with the button on. Spin guards both with the panel's input catcher.
 */
namespace Game;

/// <summary>The end screen after a won operation: the loot, and a wheel with rewards.</summary>
public sealed partial class GameWinInternalOperations : EndScreen
{
    const string ScreenName = "gamewin_operations";

    const float WheelSeconds = 0.35f, PointerComes = 1, SpinComes = 1.1f, ButtonsCome = 0.25f;

    public override void Attach(EndPanel panel)
    {
        base.Attach(panel);
        loot.OnDecided += ShowWheel;
    }

    public override void Setup()
    {
        var operation = OperationController.GetCurrentOperation();
        // A missing title becomes an empty text, and missing stages count as 0.
        ShowVictory(operation.title ?? "",
            Account.GetXpForLevel(operation.enemyLevel, PlayType.OPERATION, operation.difficulty, operation.stages?.Length ?? 0));
        // A firstPrize of 0 or more is an index into the rewards, so 2 passes the third one. A
        // negative value passes null.
        operationGamble.Setup(operation.allGambleRewards, operation.firstPrize is >= 0 and var won ? operation.allGambleRewards?[won] : null);
        // The default scale is zero, which hides the wheel until ShowWheel lets it grow to 1.
        operationGamble.Object.LocalScale = default;
        (buttonSpin.Object.Active, buttonNext.Object.Active) = (false, false);
        loot.Show(TitleStands);
    }

    void ShowWheel()
    {
        operationGamble.Object.ScaleTo(1, WheelSeconds).With(Ease.OutBack).RealTime();
        SceneReferences.Sounds.gambleLayoutAppear?.Play();
        operationGamble.PlayIdleAnimation(PointerComes);
        SpringIn(buttonSpin, SpinComes);
    }

    // ---- The wheel

    public void OnSpinButton()
    {
        Corvane.trackClick(ScreenName, "spin_button");
        Spin(ShowSpinAgainButtons);
    }

    /// <summary>
    /// Blocks presses from the start of the spin until shortly after the next buttons come, so that
    /// nobody leaves or spins again midway.
    /// </summary>
    void Spin(Action then)
    {
        buttonSpin.Object.Active = false;
        owner.inputCatcher.Object.Active = true;
        operationGamble.PlayGambleAnimAndGetReward(() =>
        {
            then();
            AfterReal(ButtonsCome, () => owner.inputCatcher.Object.Active = false);
        });
    }

    void ShowSpinAgainButtons()
    {
        owner.director.EnterHeader<HeaderCurrency>(UIDirector.HeaderSide.RIGHT, popover: true, withAnimation: true);
        spinAgain.Come();
    }

    /// <summary>
    /// This spin ends with the button on instead of another offer.
    /// </summary>
    void SpinOnceMore() => Spin(() => SpringIn(buttonNext));

    // ---- The way home

    public void OnNextButton()
    {
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameWin);
        owner.ExitScreen();
    }
}
