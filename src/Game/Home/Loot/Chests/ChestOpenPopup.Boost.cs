/*
 * Offers one boost after the deal and plays its animation. ChooseBoostButton picks the button that
 * fits the player, and the handlers for a free boost, gems, VIP and an ad all end in Boost. Boost
 * changes and saves the reward first, so the animation only shows a result that is already fixed.
 * AnimateCardBoost then builds one sequence in boosting, which calls Improve on the lucky card and
 * at its end brings back the buttons without a boost.
 */
namespace Game;

// When all cards are dealt, the player can have one of them improved. A light jumps from card to card, and stops at the improved one.
public sealed partial class ChestOpenPopup
{
    /// <summary>
    /// Counts the lucky card's own light, so the loop in AnimateCardBoost makes only 14 steps.
    /// </summary>
    const int Highlights = 15;

    const float FirstPause = 0.1f, LastPause = 0.325f, BreathSeconds = 0.35f, SwellSeconds = 0.25f, CalmSeconds = 0.5f, Swell = 1.25f;

    const int FirstGreenChests = 2, FirstRedChests = 1;

    /// <summary>Taps make the light faster, up to this factor.</summary>
    const int MostSpeed = 3;

    int boostSpeed = 1;
    Tween boosting;

    /// <summary>
    /// The order matters: a free boost goes before any payment, and the ad is offered and tracked
    /// only if no other case fits.
    /// </summary>
    Button? ChooseBoostButton()
    {
        if (!config.boostable || allCards.Count == 0) return null;
        if (Chests.HaveFreeBoost()) return boostFreeButton;
        if (AdsHelper.AreVideoRewardsRemoved()) return boostGemsButton;
        if (Vip.IsActive()) return boostVipButton;
        Corvane.trackRewardedOffer(GetBoostPlacement());
        boostSpinner.SetAdId(GetBoostPlacement());
        boostSpinner.Activate();
        return boostButton;
    }

    string GetBoostPlacement() => config.chestQuality is ChestQuality.EXPEDITION_MEDIUM or ChestQuality.EXPEDITION_LARGE
        ? AdPlacements.RewardedChestBoostExpedition : AdPlacements.RewardedChestBoostStory;

    public void OnBoostFreeButton()
    {
        Chests.UseFreeBoost();
        Boost();
    }

    public void OnBoostGemsButton()
    {
        if (GemPayment.TryPay(boostGemsButton, Corvane.gameConfig.chest_boost_gem_price, "chest_boost", staysHere: true)) Boost();
    }

    public void OnBoostVipButton() => Boost();

    public void OnBoostButton()
    {
        // Kept so that the callback can compare it with the chest shown when the ad ends.
        var chest = chestData;
        AdsHelper.ShowRewarded(GetBoostPlacement(), watched =>
        {
            // The player may have gone on to another chest.
            if (watched && this.Exists() && chest == chestData && buttons.Object.ActiveInTree) Boost();
        });
    }

    void Boost()
    {
        Sounds.boostCardInit?.Play();
        SetButtonsShown(false);
        // The array keeps the elements as they were, because the cards are found by their earlier
        // identifiers. BoostLoot must keep the list's order, since an index found afterwards is
        // used here.
        var before = rewards.loot.ToArray();
        var gain = rewards.BoostLoot(Database.GetChestBoostData(), GetBlockedBoosts());
        var index = rewards.loot.FindIndex(reward => reward.boosted);
        // No reward was boosted, so there is nothing to save or animate, and only the OK button
        // returns.
        if (index < 0)
        {
            ShowButtons(null);
            return;
        }
        // An improved weapon is already in the inventory.
        if (gain.type != LootType.WEAPON) LootElement.Claim(gain);
        ItemController.Instance!.inventory.Save();
        CurrencyWallet.Save(raiseEvent: true);
        CloudController.SetDirtyOffline(true);
        var lucky = allCards.Find(card => card.chestReward.customIdentifier == before[index].customIdentifier)!;
        AnimateCardBoost(lucky, gain);
    }

    IReadOnlyList<LootIdentifier> GetBlockedBoosts()
    {
        var opened = Chests.GetChestsOpenedOfQuality(config.chestQuality);
        // Both limits are inclusive: a green chest blocks the boost at a count of 2, but not at 3.
        var isBlocked = Corvane.gameConfig.chests_instant_open_story == 1
            && (config.chestQuality == ChestQuality.GREEN && opened <= FirstGreenChests || config.chestQuality == ChestQuality.RED
                && opened <= FirstRedChests);
        return isBlocked ? [new() { type = LootIdentifierType.NS_WEAPON }] : [];
    }

    void AnimateCardBoost(MenuChestCard lucky, LootElement gain)
    {
        boostSpeed = 1;
        boosting = Tween.Sequence(owner: table);
        MenuChestCard? last = null;
        for (var i = 0; i < Highlights - 1; i++)
        {
            // If possible, no card is lit twice in a row. The lucky card is lit after this loop, so the loop's last card must be another one.
            var isLast = i == Highlights - 2;
            // With one card this list is empty, and the lucky card is lit each time. With two, it
            // is empty in the last step if the other card was lit just before.
            var others = allCards.FindAll(card => card != last && !(isLast && card == lucky));
            // Each turn has its own card variable for the callback to capture. The shared last
            // would hold its final value by the time the callbacks run.
            var card = last = others.Count > 0 ? others[RandomSource.Range(0, others.Count)] : lucky;
            // The pauses grow from 0.1 to about 0.31 seconds, together about 2.9 seconds at normal
            // speed.
            boosting.Call(() => Highlight(card)).Wait(float.Lerp(FirstPause, LastPause, i / (Highlights - 1f)));
        }
        var size = lucky.Object.LocalScale.X;
        boosting.Call(() =>
            {
                Highlight(lucky);
                lucky.Object.MoveToFront();
                // The pitch follows the speed, so that the sound keeps up with a sequence that
                // taps have made faster.
                if (Sounds.boostChestRewardSeq?.Play(boostSpeed > 2 ? 0.5f : 1) is { } sound) sound.Pitch = boostSpeed;
            })
            .Append(lucky.Object.ScaleTo(size * 0.9f, BreathSeconds).With(Ease.InOutSine))
            .Append(lucky.Object.ScaleTo(size * Swell, SwellSeconds).With(Ease.OutBack))
            .Call(() => Improve(lucky, gain))
            .Wait(CalmSeconds)
            .Append(lucky.Object.ScaleTo(size, SwellSeconds).With(Ease.OutBack))
            .Call(() => ShowButtons(null)).RealTime();
    }

    static void Highlight(MenuChestCard card)
    {
        card.Flash(Color.White);
        Sounds.boostCardBleep?.Play();
    }

    void Improve(MenuChestCard card, LootElement gain)
    {
        // A gain of type WEAPON stands for a higher rarity and has no amount to count up.
        var isRarer = gain.type == LootType.WEAPON;
        card.Boost(isRarer ? 0 : gain.amount);
        sparks.Object.Position = card.Object.Position;
        sparks.Play(MenuChestCardDrop.ColorOf(card.chestReward), 60, 2400);
        FloatingErrorText.Tell(card,
            isRarer ? LocalizedUIText.GetString("rarity_up") : $"{gain.GetTitle()} +{GameUtils.FormatGroupedNumber(gain.amount)}");
    }
}
