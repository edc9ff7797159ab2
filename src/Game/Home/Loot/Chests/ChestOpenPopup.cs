/*
 * Runs the opening of a chest from Setup to OnHideFinished. Setup grants, merges and sorts the
 * rewards and must come before EnterView, which lets the chest appear and break open. From there
 * taps lead through Deal, Reveal and FlyOut, while cardsLeft counts down and running holds the
 * current step's tween, until ShowAllCards spreads the cards. OnOKButton then hides the popup, and
 * the menu returns.
 */
namespace Game;

/// <summary>
/// Opens a chest. Each tap deals a card with a reward, the best card last. The player owns all rewards before the first card is shown.
/// </summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class ChestOpenPopup : UIPopup
{
    const float RareTrembleSeconds = 0.75f, VeryRareTrembleSeconds = 1.25f;
    const float SpeedAfterTap = 1.5f;
    const int MostFlyingIcons = 12;

    const float BetweenCards = 0.1f, TurnSeconds = 0.25f, SettleSeconds = 0.4f;

    /// <summary>
    /// A player who has seen fewer weapons than both limits counts as new, and even an UNCOMMON
    /// weapon is then a thrill.
    /// </summary>
    const int ManyExceptional = 5, ManyUncommon = 10;

    /// <summary>
    /// Sets how long the chest trembles before a card; with None, the card comes at once and can be
    /// skipped.
    /// </summary>
    enum Thrill { None, Rare, VeryRare }

    /// <summary>
    /// Null until the first Setup; EnterView does nothing until then.
    /// </summary>
    ChestController.ChestData? chestData;
    ChestConfigData config = null!;

    /// <summary>The rewards that get a card, the best first. The cards are dealt from the end of the list.</summary>
    LootList rewards = new();
    /// <summary>
    /// The next card is at index cardsLeft - 1. With 5 rewards the deal starts at index 4 and ends
    /// with the best at index 0.
    /// </summary>
    int cardsLeft;
    bool isNewPlayer;
    bool hasAppeared;
    bool allCardsShown;
    /// <summary>
    /// The last state asked for, so that a repeated call to HideMenu doesn't start the fades again.
    /// </summary>
    bool hidesMenu;

    /// <summary>
    /// The step in progress: the chest's appearance, a tremble, a card's flight or the wait for the
    /// buttons. Its callbacks start the next step and replace it.
    /// </summary>
    Tween running;

    static ChestController Chests => SceneReferences.ChestController!;
    static MenuSounds Sounds => SceneReferences.MenuSounds;

    /// <summary>Opens the chest immediately, even if another popup is open.</summary>
    /// <returns>false in a scene without this popup</returns>
    public static bool OpenForward(ChestController.ChestData chest)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<ChestOpenPopup>() is not { } popup) return false;
        // Setup comes first, because EnterView needs the chest's data.
        popup.Setup(chest, grant: true);
        director.PrependPopup<ChestOpenPopup>();
        return true;
    }

    public void Setup(ChestController.ChestData chest, bool grant, int count = 1)
    {
        var list = Chests.GetRewardsForChestQuality(chest.quality, chest.difficultyLevel);
        // Several chests are opened as one: their rewards go into a single list, and equal ones
        // later share a card.
        for (var more = 1; more < count; more++) list.Append(Chests.GetRewardsForChestQuality(chest.quality, chest.difficultyLevel));
        Setup(chest, list, grant);
    }

    /// <param name="grant">whether the player gets the rewards now; false if the player already owns them</param>
    public void Setup(ChestController.ChestData chest, LootList list, bool grant)
    {
        chestData = chest;
        rewards = list;
        config = Database.GetChestDataForQuality(chest.quality)!;
        // Read before Grant, so that the weapons from this chest can't change the answer.
        var seen = Account.GetStats();
        isNewPlayer = seen.GetWeaponsOfRaritySeenCount(Rarity.EXCEPTIONAL) < ManyExceptional
            && seen.GetWeaponsOfRaritySeenCount(Rarity.UNCOMMON) < ManyUncommon;
        AnalyticsEvents.SendEvent_chest_opened(chest.quality.ToString(), list, "chest_open_popup");
        // Must come before the list is merged and filtered, so that the player also gets the
        // rewards that have no card.
        if (grant) Grant(list);
        Marrowind.SendEvent("chest_opened", ChestRewardsMin.GetFrom(list, chest.quality).Json());

        list.MergeEqualElements();
        list.loot.RemoveAll(IsWithoutCard);
        list.Sort(GetRewardSortKey, ascending: false);
        // Cards and rewards are matched by these identifiers, so they must be set before
        // CoverTable makes the cards.
        list.ResetIdentifiers();
        cardsLeft = list.loot.Count;
        (hasAppeared, allCardsShown) = (false, false);
        // Callbacks left from the chest before would otherwise deal or boost cards of this one.
        running.Kill();
        boosting.Kill();
    }

    void Grant(LootList list)
    {
        // Held before the claim; OnHideFinished releases them when the popup is gone.
        MoneyCounters.Hold(this);
        LootList.Claim(list, saveNow: true);
        CloudController.SetDirtyOffline(true);
        ItemController.Instance!.inventory.RaiseInventoryChanged();
    }

    static bool IsWithoutCard(LootElement reward)
    {
        if (MenuChestCardDrop.CanShow(reward)) return false;
        Log.Error($"Unsupported chest reward type {reward.type}");
        return true;
    }

    /// <summary>
    /// A type without a LootKind counts as 0, so it is dealt before all rewards of positive worth.
    /// </summary>
    static int GetRewardSortKey(LootElement reward) => LootKind.Of(reward.type)?.Worth(reward).InChest ?? 0;

    /// <summary>
    /// Only weapons can thrill. RARE and above give VeryRare, EXCEPTIONAL gives Rare, and UNCOMMON
    /// gives Rare only to a new player.
    /// </summary>
    Thrill GetThrill(LootElement reward) => reward is not { type: LootType.WEAPON, weapon.rarity: var rarity } ? Thrill.None
        : rarity >= Rarity.RARE ? Thrill.VeryRare
        : rarity == Rarity.EXCEPTIONAL || rarity == Rarity.UNCOMMON && isNewPlayer ? Thrill.Rare : Thrill.None;

    /// <summary>Lets the chest appear. Does nothing if this chest has already appeared.</summary>
    public override void EnterView()
    {
        if (hasAppeared || chestData == null) return;
        hasAppeared = true;
        Corvane.trackScreen("open chest");
        title.Text = config.title;
        chest.Setup(config.look);
        cardDrop.Hide();
        CoverTable();
        // ShowAllCards has shortened this surface if a chest was opened before.
        screenTouch.Rect.Stretch();
        foreach (var later in (Component[])[hint, skipButton, confetti]) later.Object.Active = false;
        SetButtonsShown(false);
        // Fades that still run would overwrite the colors set next.
        Tween.Kill([rays, shine, flash]);
        (rays.Color, shine.Color) = (gold.WithAlpha(0), gold.WithAlpha(0));
        Sounds.chestPopupWhoosh?.Play();
        running = chest.Appear(Land, static () => Sounds.chestShake?.Play(), BreakOpen);
    }

    void Land()
    {
        Sounds.chestLand?.Play();
        shown.PunchScale(0.025f, 0.3f, swingsPerSecond: 8).RealTime();
        shine.FadeTo(0.35f, 0.8f).RealTime();
    }

    void BreakOpen()
    {
        (config.openSound ?? Sounds.chestOpen)?.Play();
        Light(gold, 0.5f);
        sparks.Play(gold, 46, 3400);
        // The first card comes without a tap and without a tremble, whatever its thrill. If no
        // reward has a card, the popup goes straight to its end state.
        if (cardsLeft > 0) running.Then(() => FlyOut(isSpecial: false));
        else running.Then(ShowAllCards);
    }

    /// <summary>
    /// Jumps to the brightest state, then fades to a steady glow. A strength of 0.8 starts the rays
    /// at 0.8 and the flash at 0.75 * 0.8 = 0.6.
    /// </summary>
    void Light(Color color, float strength)
    {
        Tween.Kill([rays, shine, flash]);
        rays.Color = color.WithAlpha(strength);
        shine.Color = color.WithAlpha(0.9f);
        flash.Color = Color.White.WithAlpha(0.75f * strength);
        rays.FadeTo(0.3f, 0.8f).RealTime();
        shine.FadeTo(0.6f, 0.8f).RealTime();
        flash.FadeTo(0, 0.3f).RealTime();
    }

    // ---- Cards

    public void OnScreenTouch()
    {
        // The order of the cases matters. A boost takes all taps, raising its speed from 1 to 2 to
        // 3; a tap during a card's flight only hurries it; only then does a tap deal the next card
        // or end the deal.
        if (boosting.IsPlaying) boosting.AtSpeed(boostSpeed = Math.Min(boostSpeed + 1, MostSpeed));
        else if (running.IsPlaying && !cardDrop.HasArrived) running.AtSpeed(SpeedAfterTap);
        else if (cardsLeft > 0) Deal();
        else if (!allCardsShown) ShowAllCards();
    }

    /// <summary>
    /// Needs cardsLeft &gt; 0. It only looks at the next reward; FlyOut takes it off the count.
    /// </summary>
    void Deal()
    {
        PutDown();
        var reward = rewards.loot[cardsLeft - 1];
        var thrill = GetThrill(reward);
        if (thrill == Thrill.None)
        {
            chest.Give();
            FlyOut(isSpecial: false);
            return;
        }
        var seconds = thrill == Thrill.Rare ? RareTrembleSeconds : VeryRareTrembleSeconds;
        // The shorter tremble plays its sound faster: 1.25 / 0.75 gives a pitch of about 1.67, the
        // longer one 1.
        if (Sounds.chestTrembles?.Play() is { } trembling) trembling.Pitch = VeryRareTrembleSeconds / seconds;
        Sounds.MuffleMusicDeep();
        Tween.Kill([rays, shine]);
        rays.FadeTo(0.04f, 0.2f).RealTime();
        shine.ColorTo(MenuChestCardDrop.ColorOf(reward).WithAlpha(0.75f), seconds).RealTime();
        // Finally pairs with the muffling above, so that the music comes back when the tremble is
        // over.
        running = chest.Hold(seconds).Then(() => Reveal(reward, thrill)).Finally(Sounds.UnmuffleMusicDeep);
    }

    void Reveal(LootElement reward, Thrill thrill)
    {
        var color = MenuChestCardDrop.ColorOf(reward);
        chest.Give();
        Light(color, thrill == Thrill.Rare ? 0.5f : 0.8f);
        sparks.Play(color, thrill == Thrill.Rare ? 60 : 110, 4200);
        // Only a weapon has a thrill, so the weapon can't be null here.
        if (reward.weapon!.rarity >= Rarity.EPIC) confetti.Throw();
        FlyOut(isSpecial: true);
    }

    void FlyOut(bool isSpecial)
    {
        var reward = rewards.loot[--cardsLeft];
        (isSpecial ? Sounds.chestSpecialCardAppear : Sounds.chestCardAppear)?.Play();
        if (reward.weapon is { } weapon) ContentLibrary.Game.One<RarityReference>().GetSound(weapon.rarity)?.Play();
        // The card starts at the chest's mouth, 745 - 1330 = -585 from its own place, which is
        // below it.
        running = cardDrop.Play(reward, new(0, CardMiddle - ChestMouth), isSpecial);
        skipButton.Object.Active = cardsLeft > 0;
        hint.Object.Active = true;
        hint.Text = LocalizedUIText.GetString(cardsLeft > 0 ? "next_card" : "last_card");
        hint.AtMost(MostTextWidth);
    }

    /// <summary>Moves the large card to its place on the table.</summary>
    void PutDown()
    {
        // No large card is out, as before the first deal.
        if (!cardDrop.Object.Active) return;
        var reward = cardDrop.Element;
        cardDrop.Hide();
        if (allCards.Find(card => card.chestReward.customIdentifier == reward.customIdentifier) is not { } card) return;
        var place = card.Rect;
        // The small card already lies at its goal. Its place and scale are read before it jumps to
        // the middle, from where it flies back.
        var (at, scale) = (place.AnchoredPosition, card.Object.LocalScale);
        card.Setup(reward);
        card.Object.MoveToFront();
        place.AnchoredPosition = FromTop(CardMiddle);
        card.Object.LocalScale = new(2.4f);
        place.AnchorTo(at, TurnSeconds).With(Ease.InQuad).RealTime();
        card.Object.ScaleTo(scale, TurnSeconds).With(Ease.InQuad).RealTime().Then(() => card.Flash(Color.White.WithAlpha(0.8f)));
    }

    /// <summary>Skips to the next rare card, or to the end.</summary>
    public void OnSkipButton()
    {
        // Completing a tremble runs Reveal, and FlyOut puts a new tween into running. The next
        // check therefore looks at that new tween.
        if (running.IsPlaying) running.Complete();
        // A rare card that was just dealt can't be skipped.
        if (running.IsPlaying && cardDrop.IsCurrentlySpecial) return;
        // Each turn puts down the card of the turn before. The last skipped card stays in cardDrop
        // until Deal or ShowAllCards puts it down.
        while (cardsLeft > 0 && GetThrill(rewards.loot[cardsLeft - 1]) == Thrill.None)
        {
            PutDown();
            cardDrop.SetupCard(rewards.loot[--cardsLeft]);
            cardDrop.Object.Active = true;
        }
        if (cardsLeft > 0) Deal();
        else ShowAllCards();
    }

    // ---- Showing and hiding

    protected override float ShowDelay => 0;

    public override void ShowAnimation(bool withAnimation)
    {
        // If another popup was open, or the chest before this one, the menu is already dark. Then this popup appears without a fade.
        base.ShowAnimation(withAnimation && director.GetOpenPopupCount() < 2 && canvasGroup.Alpha == 0);
        HideMenu(true);
    }

    public override void HideAnimation(bool withAnimation)
    {
        if (withAnimation)
            for (var i = 0; i < allCards.Count; i++) allCards[i].Hide(BetweenCards / 4 * i);
        base.HideAnimation(withAnimation);
        HideMenu(false);
    }

    void HideMenu(bool hides)
    {
        if (hides == hidesMenu) return;
        hidesMenu = hides;
        foreach (var screen in director.VisibleScreens)
        {
            if (screen is not (UIPanel or UIHeader)) continue;
            // An unfinished fade is brought to its end first, so that two fades don't work on the
            // same alpha.
            Tween.Complete(screen.canvasGroup);
            screen.canvasGroup.FadeTo(hides ? 0 : 1, TurnSeconds).RealTime();
        }
    }

    public void OnOKButton()
    {
        // After the first press, the popup fades out. More presses have no effect.
        if (!IsInteractable) return;
        foreach (var card in allCards) FlyingUIElement.SpawnRectTransform(card.chestReward, card.Rect, MostFlyingIcons);
        if (rewards.loot.Exists(static reward => reward.type == LootType.AGENT)) AgentUnlockedPopup.WelcomeNew();
        Hide(withAnimation: true);
    }

    public override void OnHideFinished()
    {
        base.OnHideFinished();
        MoneyCounters.Release(this);
        // The player may have boosted a new weapon. The other screens must show its new rarity.
        ItemController.Instance?.inventory.RaiseInventoryChanged();
    }
}
