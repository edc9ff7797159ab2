/*
 * Runs the revive offer from the player's death to the decision. Show pauses the game, puts up the
 * FallenAgent picture and starts a countdown, which Frame moves on. The offer ends in Revive, or
 * in OnNoThanksButton, which Frame also calls when the time is up. Both first tell the picture how
 * to end, then call Leave, and only then hand over to the GameController. A timeLeft above 0 means
 * that the choice is still open.
 */
namespace Game;

/// <summary>Lets the player revive the fallen agent within a few seconds: for an ad, for gems, or free as a VIP.</summary>
[KnownIn(SceneKind.Game)]
public sealed partial class RevivePanel : UIPanel
{
    const float DeclineAfter = 2, DeclineComes = 0.35f;
    const float DimSeconds = 0.35f, PartsApart = 0.075f, SpringSeconds = 0.5f, ButtonsAfter = 0.25f;

    float timeLeft, timeTotal;
    int gemPrice = 1;

    bool isWatchingAd;

    FallenAgent? fallen;

    static GameController Run => SceneReferences.GameController!;

    bool IsAsking => IsInteractable && timeLeft > 0;

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        ShowHeaders();
        SceneReferences.TimeScale!.SetPaused(true);
        // Leave clears the field, so another Show before that keeps the picture that already
        // stands instead of copying the agent twice.
        fallen ??= FallenAgent.Show(SceneReferences.Player!);
        ShowRegards(SceneReferences.Player!);
        var left = GameController.GetRevivesLeft();
        gemPrice = Corvane.gameConfig.general_revive_price;
        labelAdRevivesLeft.Text = $"{left} {LocalizedUIText.GetString(left > 1 ? "time_left_plural" : "time_left")}";
        labelReviveGemPrice.Text = GameUtils.FormatGroupedNumber(gemPrice);
        ShowWays(left);
        isWatchingAd = false;
        // At least 1, because RefreshTimer divides by timeTotal.
        timeTotal = timeLeft = Math.Max(1, Corvane.gameConfig.general_revive_timer);
        RefreshTimer();
        noThanksButton.Object.Active = false;
        // Waits in real time, since the game is paused. The player may have decided in the
        // meantime, so IsAsking is checked again.
        AfterReal(DeclineAfter, () =>
        {
            if (!IsAsking) return;
            noThanksButton.Object.Active = true;
            noThanksButton.Object.GrowIn(DeclineComes).With(Ease.OutQuint);
        });
    }

    void ShowRegards(Player player)
    {
        // Without a greeting the whole row is hidden and FelledBy is not read, so it needs a value
        // only when there are regards.
        regards.Object.Active = player.GetRegards().Length > 0;
        if (!regards.Object.Active) return;
        regards.GetInChildren<Image>()!.Icon = player.FelledBy!.GetFace();
        var greeting = regards.GetInChildren<Label>()!;
        greeting.Text = player.GetRegards();
        greeting.AtMost(MostRegardsWidth);
    }

    void ShowHeaders()
    {
        if (director.GetHeader<HeaderMiniboss>() is { IsVisible: true })
        {
            director.EnterHeader<HeaderMiniboss>(UIDirector.HeaderSide.CENTER, popover: false, withAnimation: false);
            director.ExitAllRightHeaders(withAnimation: true);
            return;
        }
        director.EnterHeader<HeaderLevel>(UIDirector.HeaderSide.CENTER, popover: false, withAnimation: true);
        director.EnterHeader<HeaderCurrency>(UIDirector.HeaderSide.RIGHT, popover: false, withAnimation: true);
    }

    /// <summary>
    /// With revives left, a VIP gets only the free button, and others get gems, plus the ad unless
    /// video rewards are removed or configured off. That removal is tested first, so it also turns
    /// a VIP's free revive into one for gems. With left at 0 no way is offered.
    /// </summary>
    void ShowWays(int left)
    {
        var isForGems = AdsHelper.AreVideoRewardsRemoved() || Corvane.gameConfig.remove_revive_video_reward == 1;
        var isFree = !isForGems && Vip.IsActive();
        var isForAd = left > 0 && !isForGems && !isFree;
        reviveAdButton.Object.Active = isForAd;
        reviveVipButton.Object.Active = left > 0 && isFree;
        reviveGemsButton.Object.Active = left > 0 && !isFree;
        gemsKey.IsEnabled = !isForAd;
        if (!isForAd) return;
        Corvane.trackRewardedOffer(AdPlacements.RewardedRevivePlayer);
        adSpinner.Activate();
    }

    protected override void Frame()
    {
        // The countdown stands still during an ad, behind an open popup and while the game is out
        // of focus.
        if (!IsAsking || isWatchingAd || !Application.HasFocus || director.GetOpenPopupCount() > 0) return;
        var second = MathF.Ceiling(timeLeft);
        timeLeft -= Time.SeenDelta;
        // Sounds when the shown number changes: from 3.01 to 2.99 the ceiling falls from 4 to 3.
        if (MathF.Ceiling(timeLeft) < second) SceneReferences.Sounds.reviveTimer?.Play();
        RefreshTimer();
        // Must stay last, because declining sets fallen to null and RefreshTimer needs it.
        if (timeLeft <= 0) OnNoThanksButton();
    }

    void RefreshTimer()
    {
        var left = Math.Clamp(timeLeft, 0, timeTotal);
        fallen!.clock.Left = left / timeTotal;
        labelTimer.Text = MathF.Ceiling(left).ToString("0");
    }

    public void OnNoThanksButton()
    {
        fallen?.StayDown();
        Leave();
        Run.StageFailedFinalize(offerRevive: false, immediate: true);
    }

    public void OnReviveButtonAd()
    {
        if (isWatchingAd) return;
        isWatchingAd = true;
        Marrowind.SendEvent("revive_button", "ad");
        // The answer may come after the panel is gone or the offer has ended. An ad that was not
        // watched to the end only lets the countdown go on.
        AdsHelper.ShowRewarded(AdPlacements.RewardedRevivePlayer, watched =>
        {
            if (!this.Exists()) return;
            isWatchingAd = false;
            if (watched && IsAsking) Revive(byAd: true);
        });
    }

    public void OnReviveButtonGems()
    {
        var isPaid = false;
        // WithSaving stores the payment at once, although saving is off during a stage. If nothing
        // was paid, the offer stays open.
        GameController.WithSaving(() => isPaid = GemPayment.TryPay(reviveGemsButton, gemPrice, "revive", staysHere: true));
        if (!isPaid) return;
        Revive(byAd: false);
        Marrowind.SendEvent("revive_button", "gems");
    }

    /// <summary>
    /// A VIP's revival is handled as one by ad, also in the analytics.
    /// </summary>
    public void OnReviveButtonVip() => Revive(byAd: true);

    void Revive(bool byAd)
    {
        AnalyticsEvents.SendEvent_revive(SceneReferences.LevelController!.GetCurrentAnalyticsContext(), byAd ? "ads" : "gems");
        fallen?.GetUp();
        Leave();
        Run.RevivePlayer(byAd);
        director.EnterPanel<Gameplay>();
    }

    void Leave()
    {
        // Makes IsAsking false, which stops Frame and turns away a late ad answer or the delayed
        // decline button.
        timeLeft = 0;
        fallen = null;
        SceneReferences.TimeScale!.SetPaused(false);
    }

    public override void ShowAnimation(bool withAnimation)
    {
        Rect[] parts = [title.Rect, regards, secondsBadge, reviveAdButton.Rect, reviveVipButton.Rect, reviveGemsButton.Rect];
        Tween.Kill([canvasGroup, .. parts.Select(static part => part.Object)]);
        canvasGroup.Alpha = 1;
        for (var i = 0; i < parts.Length; i++)
        {
            parts[i].Object.LocalScale = new(withAnimation ? 0 : 1);
            // The first three parts start after 0, 0.075 and 0.15 seconds. The buttons add 0.25,
            // so they follow at 0.475, 0.55 and 0.625.
            if (withAnimation) parts[i].ScaleTo(1, SpringSeconds).After((i < 3 ? 0 : ButtonsAfter) + PartsApart * i).With(Theme.Spring).RealTime();
        }
        if (withAnimation) AfterReal(DimSeconds, OnShowFinished);
        else OnShowFinished();
    }

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);
}
