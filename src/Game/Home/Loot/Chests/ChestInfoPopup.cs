/*
 * Fills the card for one chest and carries out what the player chooses on it. The static openers
 * all lead to the static Show, which stores the chest and its config, then sets up picture,
 * contents, special rewards and buttons in that order. While the card is open, Frame compares
 * Situation with the stored copy in shown and rebuilds the buttons when they differ. The handlers
 * pass the actual unlocking and opening on to ChestController.
 */
namespace Game;

/// <summary>Shows what may be in a chest. Chests of the home page can also be unlocked and opened here.</summary>
[KnownIn(SceneKind.Menu | SceneKind.Game)]
public sealed partial class ChestInfoPopup : DialogPopup
{
    const int SkipTolerance = 3;
    const int LastSecondsWithoutAd = 10;

    public ChestController.ChestData? chestData { get; private set; }

    ChestConfigData config = null!;
    LootConfigData.LootLevelData content = null!;
    /// <summary>
    /// True only for cards shown through Open. Only OpenPass can set needsElitePass, so the elite
    /// button never appears beside the buttons that open the chest.
    /// </summary>
    bool canBeOpenedHere;
    bool needsElitePass;

    /// <summary>What <see cref="Situation"/> was when the buttons were last chosen.</summary>
    (ChestController.ChestState State, bool MustWait, int Price) shown;

    static ChestController Chests => SceneReferences.ChestController!;

    public static void Open(ChestController.ChestData chest) => Show(chest, canBeOpenedHere: true, showBest: false);

    /// <summary>Shows what may be in a chest, without the buttons that open it.</summary>
    public static void OpenGameplay(ChestController.ChestData chest, bool showBest) => Show(chest, canBeOpenedHere: false, showBest);

    /// <summary>Shows a chest of the season pass.</summary>
    /// <param name="showPurchase">whether to offer the elite pass, if the player does not have it yet</param>
    public static void OpenPass(ChestController.ChestData chest, bool showPurchase) =>
        Show(chest, canBeOpenedHere: false, showBest: false, hasLevel: false, needsElitePass: showPurchase && !PassController.IsPassPurchased());

    /// <summary>
    /// Does nothing if the scene has no director or no such popup. The fields must be set before
    /// the setup methods, which read them, and SetupSpecial must precede SetupActions, which checks
    /// whether the special block is visible.
    /// </summary>
    static void Show(ChestController.ChestData chest, bool canBeOpenedHere, bool showBest, bool hasLevel = true, bool needsElitePass = false)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<ChestInfoPopup>() is not { } popup) return;
        popup.chestData = chest;
        popup.canBeOpenedHere = canBeOpenedHere;
        popup.needsElitePass = needsElitePass;
        popup.config = Database.GetChestDataForQuality(chest.quality)!;
        popup.content = popup.config.GetLevelData(chest.difficultyLevel)!;
        popup.SetupPicture();
        popup.level.Rect.Parent!.Object.Active = hasLevel;
        popup.basicLines.ShowCells(ListContents(popup.content), ChestContentLine.Template, static (line, shown) => line.Setup(shown));
        popup.SetupSpecial(showBest);
        popup.SetupActions();
        director.PrependPopup<ChestInfoPopup>(hideOthers: false);
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        if (withAnimation) SceneReferences.MenuSounds.chestPopupWhoosh?.Play();
    }

    // ---- Contents

    void SetupPicture()
    {
        icon.Icon = Icon.Of(config.look);
        rays.Color = config.beams.WithAlpha(BeamStrength * config.beams.A);
        title.Text = config.title;
        level.Text = $"{chestData!.difficultyLevel}";
    }

    public static List<ChestContentLine.Content> ListContents(LootConfigData.LootLevelData content)
    {
        // Guaranteed cards are added to both ends of the random range: 2 to 5 random cards and 3
        // guaranteed ones are listed as 5 to 8. A negative count is taken as none.
        var cards = Math.Max(content.guaranteedAgent.count, 0);
        List<ChestContentLine.Content> lines =
        [
            new(LootType.CASH, Icon.Of("Cash"), content.cashCount.min, content.cashCount.Most),
            new(LootType.WEAPON, Icon.OfWeapon("AKM"), content.GetWeaponsMin(), content.GetWeaponsMax()),
            new(LootType.GEMS, Icon.Of("Gems"), content.gemCount.min, content.gemCount.Most),
            new(LootType.WEAPON_SCRAP, Icon.Of("ScrapHeap"), content.scrapCounts.min, content.scrapCounts.Most),
            new(LootType.WEAPON_PARTS, Icon.OfParts(Rarity.COMMON), content.partCounts.min, content.partCounts.Most),
            new(LootType.AGENT_CARDS, Icon.OfAgentCard(Rarity.COMMON), content.agentCoinCounts.min + cards, content.agentCoinCounts.Most + cards),
            OneByChance(LootType.TOOLS, "Tools", content.toolsChance),
            OneByChance(LootType.GEAR_FRAGMENTS, "GearFragments", Account.IsWorkshopUnlocked() ? content.gearMaterialChance : 0),
        ];
        // Drops whatever this chest can't contain, including gear fragments while the workshop is
        // locked, as their chance is then set to 0.
        lines.RemoveAll(static line => line.Most == 0);
        return lines;

        // Turns a chance into a range: 1 gives 1 to 1, 0.3 gives 0 to 1, and 0 gives 0 to 0, which
        // is removed from the list.
        static ChestContentLine.Content OneByChance(LootType type, string look, float chance) =>
            new(type, Icon.Of(look), chance >= 1 ? 1 : 0, chance > 0 ? 1 : 0);
    }

    /// <summary>
    /// The first row shows certain rewards, or the lucky ones if nothing is certain. The best
    /// possible reward is added only on request and only for a chest without a list of chances.
    /// With both rows empty the whole block is hidden.
    /// </summary>
    void SetupSpecial(bool showBest)
    {
        var (promises, chances) = (GetPromises(), GetChances());
        if (promises.Count > 0) certain.Show("chest_certain", promises);
        else certain.Show("chest_with_luck", chances);
        best.Show("chest_at_best", showBest && chances.Count == 0 ? [GetBest()] : []);
        specialBlock.Object.Active = certain.Row.Object.Active || best.Row.Object.Active;
    }

    List<ChestPromiseCell.Promise> GetPromises()
    {
        List<ChestPromiseCell.Promise> promises = [];
        if (config.chestQuality == ChestQuality.SHOP_UPGRADE) return promises;
        // When the next shop weapon chest is due for its top rarity, that one weapon is promised
        // instead of the configured one. With an interval of 10 this happens after 9 opened
        // chests, since (9 + 1) % 10 is 0. SHOP_UPGRADE has already returned above.
        var weapon = ChestController.CanGuaranteeEpicReward(config.chestQuality) && Chests.ShouldGrantEpicReward(config.chestQuality)
            ? new() { rarity = content.weaponRarityWeights.GetMaxRarity(), count = 1 } : content.guaranteedWeapon;
        if (weapon is { rarity: not Rarity.UNSET, count: > 0 }) promises.Add(Weapon(weapon.rarity, $"x{weapon.count}"));
        if (content.guaranteedAgent is { rarity: not Rarity.UNSET, count: > 0 } cards) promises.Add(Cards(cards.rarity, $"x{cards.count}"));
        return promises;
    }

    List<ChestPromiseCell.Promise> GetChances()
    {
        List<ChestPromiseCell.Promise> chances = [];
        if (config.chestQuality == ChestQuality.SHOP_WEAPONS) chances.Add(Weapon(content.weaponRarityWeights.GetMaxRarity(), "x1"));
        if (config.chestQuality != ChestQuality.SHOP_UPGRADE) return chances;
        if (content.partCounts.IsSet() && content.partWeights.GetMaxRarity() is not Rarity.UNSET and var rarest)
            chances.Add(new(Icon.OfParts(rarest), rarest, $"{(int)(content.partWeights.GetChance(rarest) * 100)}%"));
        if (content.toolsChance > 0) chances.Add(new(Icon.Of("Tools"), Rarity.COMMON, $"{(int)MathF.Round(content.toolsChance * 100)}%"));
        return chances;
    }

    ChestPromiseCell.Promise GetBest()
    {
        var (weapon, cards) = (content.GetBestWeaponRarity(), content.agentCoinWeights.GetMaxRarity());
        // Relies on Rarity values rising with rarity. On a tie the weapon is shown.
        return weapon < cards ? Cards(cards, "") : Weapon(weapon, "");
    }

    static ChestPromiseCell.Promise Weapon(Rarity rarity, string text) => new(Icon.OfWeapon("AKM", rarity), rarity, text);

    static ChestPromiseCell.Promise Cards(Rarity rarity, string text) => new(Icon.OfAgentCard(rarity), rarity, text);

    // ---- Opening the chest

    /// <summary>The state of the chest, whether another one is being unlocked, and the gems for which this one opens now.</summary>
    (ChestController.ChestState, bool, int) Situation =>
        (chestData!.GetState(), !Chests.CanUnlockOneChest(), Chests.GetInstantUnlockPrice(chestData, useDiscount: false));

    /// <summary>
    /// Chooses the buttons anew from the current situation. It runs many times for one chest, so it
    /// first undoes what an earlier run may have left: visible buttons, the quiet look and the
    /// Enter keys.
    /// </summary>
    void SetupActions()
    {
        shown = Situation;
        foreach (var button in (Button[])[buttonStart, buttonOpenNow, buttonSkipFull, buttonOpenNowVip, buttonOpen]) button.Object.Active = false;
        buttonStart.SetLook(ButtonLook.Go);
        buttonStart.Get<GoKey>()!.IsEnabled = true;
        closeKey.IsEnabled = false;
        buttonElitePass.Object.Active = needsElitePass;
        buttonBlock.Object.Active = canBeOpenedHere || needsElitePass;
        SetupTimer();
        var chest = chestData!;
        var (state, isGift) = (shown.State, ChestController.IsGiftChest(chest.quality));
        // Below a running clock and the certain rewards there is no room for this line.
        aboutClock.Object.Active = canBeOpenedHere && !isGift
            && (state == ChestController.ChestState.REGULAR || state == ChestController.ChestState.UNLOCKING && !specialBlock.Object.Active);
        var mustWait = state == ChestController.ChestState.REGULAR && shown.MustWait;
        aboutClock.Text = LocalizedUIText.GetString(!mustWait ? "chest_clock_runs_on" : Vip.IsActive() ? "chest_starts_itself" : "chest_must_wait");
        if (!canBeOpenedHere) return;
        if (state == ChestController.ChestState.UNLOCKED)
        {
            buttonOpen.Object.Active = true;
            return;
        }
        // A gift may be started while another chest is unlocking. Other chests must wait until
        // none is.
        buttonStart.Object.Active = state == ChestController.ChestState.REGULAR && (isGift || !shown.MustWait);
        labelChestTime.Text = GameUtils.FormatTimeSpanShort(TimeSpan.FromSeconds(chest.timeTotal), "white");
        if (state == ChestController.ChestState.REGULAR && isGift) return;
        OfferToOpenNow(chest);
    }

    /// <summary>
    /// Compares the chest's full time, not what remains, with the time an ad skips. If an ad skips
    /// 7200 s, a chest of 7203 s still qualifies and one of 7204 s doesn't, even when it is nearly
    /// done. In the last 10 seconds no ad is offered.
    /// </summary>
    public static bool IsWorthAnAd(ChestController.ChestData chest) => chest.timeTotal <= ChestController.GetChestAdSkipSeconds() + SkipTolerance
        && chest.GetRemainingSeconds() > LastSecondsWithoutAd && !AdsHelper.AreVideoRewardsRemoved();

    /// <summary>
    /// Synchronised server time is required only while no chest is unlocking. This chest's own
    /// unlocking counts too.
    /// </summary>
    public static bool OpensForAnAd(ChestController.ChestData chest) =>
        IsWorthAnAd(chest) && (!Chests.CanUnlockOneChest() || ServerClock.IsSynchronised);

    void OfferToOpenNow(ChestController.ChestData chest)
    {
        var price = shown.Price;
        iconOpenNowPrice.Object.Active = price >= 1;
        labelOpenNowPrice.Text = price < 1 ? LocalizedUIText.GetString("free") : $"{price}";
        // A VIP opens such a chest at once without an ad or gems, so this button replaces all the
        // others.
        if (IsWorthAnAd(chest) && Vip.IsActive())
        {
            buttonOpenNowVip.Object.Active = true;
            buttonStart.Object.Active = false;
            return;
        }
        buttonSkipFull.Object.Active = OpensForAnAd(chest);
        // Gems are offered unless both the start and the ad button are there, which keeps the row
        // at two buttons.
        buttonOpenNow.Object.Active = !buttonStart.Object.Active || !buttonSkipFull.Object.Active;
        // Enter may press this button only when it is free, so that a key press can't spend gems.
        // If it is the only button and has a price, Enter closes the card instead.
        buttonOpenNow.Get<GoKey>()!.IsEnabled = price < 1;
        closeKey.IsEnabled = price >= 1 && !buttonStart.Object.Active && !buttonSkipFull.Object.Active;
        if (!buttonSkipFull.Object.Active) return;
        // The Enter key must press the ad button, not the start button.
        buttonStart.SetLook(ButtonLook.Quiet);
        buttonStart.Get<GoKey>()!.IsEnabled = false;
        Corvane.trackRewardedOffer(AdPlacements.RewardedSkipChestTime);
        skipSpinner.Activate();
    }

    void SetupTimer()
    {
        var isUnlocking = shown.State == ChestController.ChestState.UNLOCKING;
        timerBlock.Object.Active = isUnlocking;
        clock.StopClockArrowAnim();
        if (!isUnlocking) return;
        timer.InitTimer(chestData!.GetRemainingSeconds());
        clock.PlayClockArrowAnim();
    }

    protected override void Frame()
    {
        // Catches an unlocked chest, a change in another slot, and each drop in price. At 3601 s
        // left the price covers 21 parts of three minutes, at 3600 s only 20.
        if (chestData != null && Situation != shown) SetupActions();
    }

    protected override void FocusChanged(bool focused)
    {
        // Frame reacts only when state or price changes. After a pause the countdown may be off
        // even if both are the same, so the timer is set again here.
        if (focused && chestData != null && Object.ActiveInTree) SetupActions();
    }

    public void OnStartOpeningButton()
    {
        var chest = chestData!;
        if (!ChestController.CanChestBeOpenedOffline(chest.quality) && !ServerClock.IsSynchronised)
        {
            NoInternetPopover.Open();
            return;
        }
        // A chest that has already started is left alone, so a second press neither restarts it
        // nor sends the event twice.
        if (chest.timeStarted >= 1) return;
        Chests.OnChestUnlock(chest);
        SceneReferences.MenuSounds.chestStartTimer?.Play();
        Marrowind.SendEvent("chest_start", chest.GetAnalyticsContext().Json());
        // A gift unlocks within seconds, so the popup stays open.
        if (ChestController.IsGiftChest(chest.quality)) SetupActions();
        else Hide(withAnimation: true);
    }

    public void OnOpenNowButton()
    {
        // Worked out again at the press, because the price falls as time passes. A price of 0
        // skips the payment, and a failed payment leaves the card open and the chest shut.
        var price = Chests.GetInstantUnlockPrice(chestData!, useDiscount: false);
        if (price > 0 && !GemPayment.TryPay(buttonOpenNow, price, "chest open now")) return;
        Marrowind.SendEvent("chest_open_instant_menu", chestData!.GetAnalyticsContext().Json());
        OnOpenButton();
    }

    public void OnSkipAdButton()
    {
        // Remembers the chest for which the ad was started. OnOpenButton opens whatever chestData
        // holds at that moment, so the callback has to compare the two first.
        var chest = chestData;
        AdsHelper.ShowRewarded(AdPlacements.RewardedSkipChestTime, watched =>
        {
            // By now the popup may be closed, or show another chest.
            if (watched && this.Exists() && IsInQueue && chest == chestData) OnOpenButton();
        });
    }

    public void OnOpenNowVipButton() => OnOpenButton();

    /// <summary>
    /// Doesn't check whether the chest is unlocked. Its callers must have settled that by payment,
    /// a watched ad, VIP status or the finished clock. OpenChest counts the chest and empties its
    /// slot only if the opening screen accepts it, but this card hides in either case.
    /// </summary>
    public void OnOpenButton()
    {
        Chests.OpenChest(chestData!);
        Hide(withAnimation: true);
    }

    public void OnElitePassButton()
    {
        Hide(withAnimation: true);
        PassPopup.Open();
    }

    public void OnCloseButton()
    {
        SceneReferences.MenuSounds.backButton?.Play();
        Hide(withAnimation: true);
    }
}
