/*
 * Shows what a won run brought and lets the player take or open its chest. Attach subscribes to
 * the loot block, and Setup writes the title, settles the chest, hides the chest block and its
 * buttons and starts the loot. When the loot reports OnDecided, ShowNextButton brings in the chest
 * and the buttons that ChooseOpenButton allows. The handlers then leave through OnNextButton,
 * those that open the chest by way of OpenChest, which stores it first. The fields chest and
 * chestReceived, set by ChooseChest, steer all of this.
 */
namespace Game;

/// <summary>A won level of the story, or a won raid: what was found, what was left behind, the chest it brought, and home.</summary>
public sealed partial class GameWinInternalRegular : EndScreen
{
    /// <summary>When the parts of the chest come, after all else is decided.</summary>
    const float ChestComes = 0.15f, NameFalls = 0.6f, OpenComes = 1, NextComes = 1.1f;

    /// <summary>Cash and weapons.</summary>
    const int ContentsShown = 2;
    const float ContentWidth = 520;

    const float ChestSeconds = 0.35f, ButtonsSeconds = 0.25f, NameSeconds = 0.65f, NameDrop = 100;

    /// <summary>A chest that is nearly open needs no help.</summary>
    const int LeastSecondsToSkip = 11;

    ChestController.ChestData chest = null!;
    /// <summary>
    /// False means that the chest was only made up for this screen and lies in no slot; it is then
    /// shown grey, without its level and with a warning.
    /// </summary>
    bool chestReceived;

    /// <summary>The first level teaches: it brings no experience.</summary>
    bool isTutorial;

    static LevelController Level => SceneReferences.LevelController!;
    static ChestController Chests => SceneReferences.ChestController!;
    static PlayType PlayType => GameController.GetData().playType;

    public override void Attach(EndPanel panel)
    {
        base.Attach(panel);
        // When it is won it is over.
        isTutorial = TutorialFlow.IsInTutorialLevel();
        loot.inputCatcher = panel.inputCatcher;
        loot.OnDecided += ShowNextButton;
    }

    public override void Setup()
    {
        ShowVictory(GetTitle(), Account.GetXpForLevel(GetLootLevel(), PlayType, OperationDifficulty.EASY, Level.runData.totalStages));
        owner.director.EnterHeader<HeaderCurrency>(UIDirector.HeaderSide.RIGHT, popover: true, withAnimation: true);
        xpBlock.Object.Active = !isTutorial;
        // ShowChest reads the two fields that ChooseChest sets, so the choice must come first.
        ChooseChest();
        ShowChest();
        // Hidden before the loot starts, because ShowNextButton springs in only what is wanted; an
        // open button that is not chosen just stays hidden.
        foreach (var later in (Component[])[buttonNext, buttonOpenNow, buttonOpenNowAd, buttonOpenNowVip, chestBlock]) later.Object.Active = false;
        loot.Show(TitleStands);
    }

    /// <summary>
    /// The tutorial goes before the raid, and the raid before the boss. Indices count from 0, so
    /// areaIndex 0 with levelIndex 2 reads "1-3".
    /// </summary>
    string GetTitle()
    {
        var run = Level.runData;
        if (isTutorial) return LocalizedUIText.GetString("tutorial");
        if (PlayType == PlayType.RAID) return RaidController.GetPlayedDifficultyConfig().GetTitle();
        return run.bossStage ? LocalizedUIText.GetString("boss_fight_no_excl")
            : string.Format(null, LocalizedUIText.GetString("area_n"), $"{run.areaIndex + 1}-{run.levelIndex + 1}");
    }

    static int GetLootLevel() => PlayType == PlayType.STORY ? Level.runData.GetStoryEnemyLevel() : Level.GetEnemyLevelForCurrentStage();

    // ---- The chest

    /// <summary>The one that the level has just brought, or the one that it would have brought if there were room.</summary>
    void ChooseChest()
    {
        // Takes the first owned chest that is not yet seen and has a quality. If there is none, or
        // no list at all, openChest is tried, which may itself be null or UNSET.
        var found = Chests.data.ownedChests?.Find(static owned => owned is { seen: false, quality: not ChestQuality.UNSET }) ?? Chests.data.openChest;
        chestReceived = found is { quality: not ChestQuality.UNSET };
        if (chestReceived)
        {
            chest = found!;
            AnalyticsEvents.SendEvent_chest_obtained(chest.quality.ToString(), "story_win");
            return;
        }
        var run = Level.runData;
        // Nothing puts this chest into the saved data unless the player opens it. The last area is
        // the one with index numAreas - 1, so index 4 of 5.
        chest = ChestController.ChestData.Create(ChestController.GetNextChest(PlayType, run.areaIndex == run.numAreas - 1, run.bossStage), GetLootLevel());
        // Only a story win without a received chest moves the guaranteed chest on and saves that
        // step.
        if (PlayType != PlayType.STORY) return;
        Chests.StepNextGuaranteedChest();
        Chests.SaveData();
    }

    void ShowChest()
    {
        var config = Database.GetChestDataForQuality(chest.quality);
        chestIconImage.Icon = config == null ? null : Icon.Of(config.look);
        chestIconImage.Greyed = chestReceived ? 0 : 1;
        chestName.Text = config?.title ?? "";
        chestLevel.Text = $"{chest.difficultyLevel}";
        chestLevel.Rect.Parent!.Object.Active = chestReceived;
        chestNotReceivedWarn.Object.Active = !chestReceived;
        // Without a config or data for this level the contents stay unfilled; the icon and name
        // above already allow for a missing config.
        if (config?.GetLevelData(chest.difficultyLevel) is not { } content) return;
        chestContents.ShowCells(ChestInfoPopup.ListContents(content).Take(ContentsShown).ToList(), ChestContentLine.Template, static (line, shown) =>
        {
            line.Rect.Sized(ContentWidth, OpenHeight);
            line.Setup(shown);
        });
    }

    void ShowNextButton()
    {
        SpringIn(buttonNext, NextComes, ButtonsSeconds);
        var open = ChooseOpenButton();
        // The contents and the waiting note appear only for a received chest without an open
        // button, which means whenever the VIP offer does not apply.
        chestWaits.Object.Active = chestContents.Object.Active = chestReceived && open == null;
        if (open != null) SpringIn(open, OpenComes, ButtonsSeconds);
        SpringIn(chestBlock, ChestComes, ChestSeconds);
        AfterReal(ChestComes, static () => SceneReferences.Sounds.completeChestApper?.Play());

        // The resting place is kept before the title is moved off it, so that the fall ends
        // exactly there. It starts at 0.6 and takes 0.65, so it lands at 1.25, after the buttons
        // have begun to come.
        var place = chestTitleBlock.AnchoredPosition;
        chestTitleBlock.AnchoredPosition = place + new Vector2(0, NameDrop);
        chestTitleBlock.Object.Active = false;
        AfterReal(NameFalls, () =>
        {
            chestTitleBlock.Object.Active = true;
            chestTitleBlock.AnchorTo(place, NameSeconds).With(Ease.OutBounce).RealTime();
        });
    }

    /// <summary>A chest in its slot can wait. One without a place can be opened now: for an ad if that is enough, else for gems.</summary>
    Button? ChooseOpenButton()
    {
        // Both bounds count as inside: with 10 seconds left no skip is offered, with 11 it is, up
        // to the limit of GetChestAdSkipSeconds. Where video rewards are removed, neither the VIP
        // nor the ad button can come.
        var left = chest.GetRemainingSeconds();
        var isWorthAnAd = !AdsHelper.AreVideoRewardsRemoved() && left >= LeastSecondsToSkip && left <= ChestController.GetChestAdSkipSeconds();
        if (isWorthAnAd && Vip.IsActive())
        {
            // What costs nothing is not left lying.
            if (!chestReceived) buttonNext.Object.Active = false;
            return buttonOpenNowVip;
        }
        // Stands after the VIP case, so a received chest can get the VIP button but neither the ad
        // nor the gem button.
        if (chestReceived) return null;
        if (isWorthAnAd)
        {
            // Gems are not offered in place of a missing ad: the result is null and no open button
            // comes. The offer is tracked only when its button will be shown.
            if (!AdsHelper.IsRewardedAvailable(AdPlacements.RewardedOpenNowChestWin)) return null;
            Corvane.trackRewardedOffer(AdPlacements.RewardedOpenNowChestWin);
            openNowSpinner.Activate();
            return buttonOpenNowAd;
        }
        var (price, usual) = (Chests.GetInstantUnlockPrice(chest, useDiscount: true), Chests.GetInstantUnlockPrice(chest, useDiscount: false));
        // A usual price of 50 lowered to 30 shows the coloured 50 and then 30; equal prices show
        // one number, and 0 shows the word for free.
        chestOpenPrice.Text = price == 0 ? LocalizedUIText.GetString("free")
            : price < usual ? $"<color=#0B4274>{usual}</color> {price}" : $"{price}";
        return buttonOpenNow;
    }

    // ---- Buttons

    public void OnNextButton()
    {
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameWin);
        owner.ExitScreen();
    }

    public void OnInfoButton() => ChestInfoPopup.OpenGameplay(chest, showBest: false);

    public void OnOpenNowButton()
    {
        // The flag only names the payment and the event; the price itself is always asked for with
        // the discount. If TryPay fails, the chest is not opened and the screen stays.
        var isDiscounted = !ChestController.IsGiftChest(chest.quality) && Chests.IsOpenDiscountAvailable();
        if (!GemPayment.TryPay(buttonOpenNow, Chests.GetInstantUnlockPrice(chest, useDiscount: true), isDiscounted ? "open_now_discounted" : "open_now",
            staysHere: true)) return;
        Marrowind.SendEvent("chest_open_instant_win", chest.GetAnalyticsContext().Json());
        OpenChest(isDiscounted ? "gems_discount" : "gems");
    }

    /// <summary>
    /// The answer comes later, when this screen may be gone, hence the check that it still exists.
    /// An ad not watched to its reward changes nothing.
    /// </summary>
    public void OnOpenButtonAd() => AdsHelper.ShowRewarded(AdPlacements.RewardedOpenNowChestWin, watched =>
    {
        if (watched && this.Exists()) OpenChest("ad");
    });

    public void OnOpenButtonVip()
    {
        // A received chest leaves the owned ones before it becomes openChest, or it would be held
        // in both places.
        if (chestReceived) Chests.RemoveChest(chest);
        OpenChest("ad");
    }

    /// <summary>It is opened as soon as the player is home.</summary>
    void OpenChest(string paidBy)
    {
        // Replaces whatever openChest held, and is saved before the screen is left.
        Chests.data.openChest = chest;
        Chests.SaveData();
        AnalyticsEvents.SendEvent_chest_obtained(chest.quality.ToString(), paidBy);
        OnNextButton();
    }
}
