/*
 * Fills the popup with the rewards and features gained since an earlier level, then plays a timed
 * celebration. Open runs Setup before it appends the popup to the director. ShowAnimation shrinks
 * the parts to nothing, and Celebrate schedules their return. Two changes outside the popup must
 * be undone: OnExitButton releases the amounts that Setup withheld from the header, and
 * HideAnimation ends the party that Celebrate started in the menu scene.
 */
namespace Game;

/// <summary>Celebrates the player's new level and shows the rewards. <see cref="XpChangedReactor"/> gives these rewards to the player.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class LevelUpPopup : UIPopup
{
    const float DimSeconds = 0.25f, BadgeSeconds = 0.9f, FlipAt = 0.45f, RewardsAt = 0.6f, PartsApart = 0.15f, SpringSeconds = 0.5f,
        RingSeconds = 0.7f;

    const float AgentFeet = 0.545f, AgentHeight = 0.265f;

    int previousLevel;
    List<UnlockedFeature> features = [];

    bool isParty;

    MenuViewer Menu => director.GetPanel<MenuViewer>()!;

    HeaderMenuAll Header => director.GetHeader<HeaderMenuAll>()!;

    public static void Open(int previousLevel)
    {
        if (SceneReferences.UIDirector?.GetPopup<LevelUpPopup>() is not { } popup) return;
        popup.Setup(previousLevel);
        popup.director.AppendPopup<LevelUpPopup>();
    }

    void Setup(int since)
    {
        previousLevel = since;
        var reward = Account.GetRewardSince(since);
        Header.Withhold(reward.cash, reward.gems);
        Show(cashBlock, LootType.CASH, reward.cash);
        Show(gemBlock, LootType.GEMS, reward.gems);
        ShowFeatures(UnlockedFeature.Since(since));
    }

    static void Show(UICurrencyElement block, LootType type, int amount)
    {
        block.Setup(new() { type = type, amount = amount });
        // The plus sign is put before the text that Setup has just written, so Setup must come
        // first on each call.
        block.amount.Text = $"+{block.amount.Text}";
        block.Object.Active = amount > 0;
    }

    public void ShowFeatures(List<UnlockedFeature> unlocked)
    {
        features = unlocked;
        featureBlocks.ShowCells(features, UnlockedFeatureCell.Template, static (cell, feature) => cell.Setup(feature));
        var given = UnlockedFeature.GiftsOf(features);
        gifts.ShowCells(given, UICurrencyElement.Template, static (cell, gift) => Show(cell, gift.type, gift.amount));
        gifts.Object.Active = given.Count > 0;
        // This reads the active flags of the cash and gem blocks, so Setup must call Show for both
        // before ShowFeatures.
        currencyBlock.Object.Active = cashBlock.Object.Active || gemBlock.Object.Active || gifts.Object.Active;
        ShowButtons();
        currencyBlock.AnchoredPosition = new(0, features.Count > 0 ? -RewardsTop : -LoneRewardsTop);
    }

    /// <summary>
    /// Runs in Setup and again in Celebrate, because the clock's state can change in between.
    /// Without a synchronised clock, only buttonOk appears. One feature button is 860 wide, and two
    /// or more are 640 each.
    /// </summary>
    void ShowButtons()
    {
        foreach (var (feature, button) in goButtons) button.Object.Active = ServerClock.IsSynchronised && features.Contains(feature);
        var shown = goButtons.Values.Count(static button => button.Object.Active);
        foreach (var button in goButtons.Values) button.Rect.Sized(shown > 1 ? SmallButtonWidth : ButtonWidth, ButtonHeight);
        buttonOk.Object.Active = shown == 0;
    }

    public void OnExitButton()
    {
        Header.Release();
        Hide(withAnimation: true);
    }

    public void OnGoButton(UnlockedFeature feature)
    {
        OnExitButton();
        feature.Button!.Value.Open(director);
    }

    public void OnScreenTouch()
    {
        Tween.Complete(this);
        // The delayed tweens must go first, or they would scale the same parts again after the new
        // ones have started.
        Tween.Kill(Parts);
        foreach (var part in Parts) part.ScaleTo(1, SpringSeconds).With(Theme.Spring).RealTime();
    }

    public override void ShowAnimation(bool withAnimation)
    {
        // Stops leftovers of an earlier showing before the start values are set. The same sequence
        // plays whatever withAnimation says.
        KillTweens();
        XpChangedReactor.OnCelebrated();
        canvasGroup.Alpha = 1;
        background.Alpha = 0;
        confetti.IsEnabled = false;
        foreach (var part in Parts) part.Object.LocalScale = default;
        screenTouch.Interactable = true;
        Celebrate();
    }

    public override void OnShowFinished()
    {
        base.OnShowFinished();
        // From here on, a tap on the screen no longer restarts the springs of the parts.
        screenTouch.Interactable = false;
    }

    /// <summary>
    /// Hides the popup at once, whatever withAnimation says. Stopping the tweens also keeps waiting
    /// ones from changing the parts after the popup is gone.
    /// </summary>
    public override void HideAnimation(bool withAnimation)
    {
        KillTweens();
        canvasGroup.Alpha = 0;
        SetParty(false);
        OnHideFinished();
    }

    /// <summary>
    /// The order sets the order of appearance, because Celebrate turns the index into a delay. The
    /// badge must stay first, since the loop there skips index 0.
    /// </summary>
    Rect[] Parts => [badge, currencyBlock, featureBlocks, buttonOk.Rect, goRow];

    void KillTweens() => Tween.Kill([this, background, .. Parts]);

    void Celebrate()
    {
        ShowButtons();
        SetParty(true);
        confetti.IsEnabled = true;
        SceneReferences.MenuSounds.levelUpPupup?.Play();
        background.FadeTo(1, DimSeconds).RealTime();
        levelLabel.Text = $"{previousLevel}";
        badge.ScaleTo(1, BadgeSeconds).With(Theme.Spring).RealTime();
        // The badge starts with the old level and changes to the new one halfway through its
        // spring of 0.9 seconds.
        AfterReal(FlipAt, () => levelLabel.Text = $"{Account.GetLevel()}");
        // The telephone on the roof rings before the new features appear.
        var hasNewCalls = features.Exists(static feature => feature.Look == "Calls");
        var ringSeconds = hasNewCalls ? RingSeconds : 0;
        if (hasNewCalls) AfterReal(RewardsAt, RingPhone);
        // Without a ring, the parts start at 0.75, 0.9, 1.05 and 1.2 seconds, and OnShowFinished
        // follows at 1.35. With a ring, everything but the currency row comes 0.7 seconds later,
        // so the features start at 1.6 and the end moves to 2.05.
        for (var i = 1; i < Parts.Length; i++)
            Parts[i].ScaleTo(1, SpringSeconds).After(RewardsAt + i * PartsApart + (Parts[i] == currencyBlock ? 0 : ringSeconds)).With(Theme.Spring)
                .RealTime();
        AfterReal(RewardsAt + Parts.Length * PartsApart + ringSeconds, OnShowFinished);
    }

    static void RingPhone()
    {
        SceneReferences.MenuSounds.callRings?.Play();
        if (SceneReferences.RoofStage?.usual.Children.FirstOrDefault(static thing => thing.Name == "PhoneCrate") is not { } phone) return;
        phone.ShakeTurn(new(0, 0, 14), RingSeconds).RealTime();
        phone.PunchScale(new(0.12f), RingSeconds, 4).RealTime();
    }

    void SetParty(bool isOn)
    {
        // Makes repeated calls harmless: hiding a popup that never celebrated leaves the scene and
        // the menu as they are.
        if (isParty == isOn) return;
        isParty = isOn;
        SceneReferences.RoofFriends?.Celebrate(isOn);
        SceneReferences.PodiumAgent?.HoldHigh(isOn);
        if (isOn) SceneReferences.PortraitView?.ShowForNow(AgentFeet, AgentHeight);
        else SceneReferences.PortraitView?.ShowAsBefore();
        Header.SetLevelShown(!isOn);
        // A fade in the other direction may still be running, and both would change the same
        // alpha.
        Tween.Kill(Menu.canvasGroup);
        Menu.canvasGroup.FadeTo(isOn ? 0 : 1, DimSeconds).RealTime();
    }
}
