namespace Game;

/// <summary>
/// Shows the loot of a run on the end screen. The player can also take the loot that was left behind. This costs an ad or gems; a VIP doesn't
/// have to watch the ad.
/// </summary>
public sealed partial class RunLoot : Component
{
    const float BeforeCells = 0.25f, Spring = 0.275f, LoseLater = 0.1f;

    /// <summary>Raised when the player has taken or refused the loot that was left behind, and also if there was none.</summary>
    public event Action? OnDecided;

    float top;
    string placement = "", source = "";

    static DropController Drops => SceneReferences.DropController!;

    /// <summary>Blocks all buttons while it is active.</summary>
    SceneObject InputCatcher => GetInParents<EndPanel>()!.inputCatcher.Object;

    Button[] Ways => [buttonLose, buttonClaim, buttonClaimVip, buttonClaimGems];

    protected override void Enabled() => Screen.Resized += PlaceYours;

    protected override void Disabled() => Screen.Resized -= PlaceYours;

    public void Show(float delay)
    {
        InputCatcher.Active = true;
        // Enemies that die after the agent leave loot, too.
        Drops.SaveUnpickedLoot();
        yours.Object.GrowIn(Spring, delay);
        labelNothing.Object.Active = !Drops.HasCollectedLoot();
        lootCurrencies.Setup(Drops.Picked, LayoutGameOver.LayoutContent.CURRENCY, delay + BeforeCells);
        lootWeapons.Setup(Drops.Picked, LayoutGameOver.LayoutContent.ITEMS, lootCurrencies.totalDelay);
        ShowUncollectedLoot(lootWeapons.totalDelay);
        PlaceYours();
    }

    void ShowUncollectedLoot(float delay)
    {
        Drops.ClearSavedDataOnly();
        foreach (var way in Ways) way.Object.Active = false;
        lootNotPicked.Hide();
        if (!Drops.HasUncollectedLoot())
        {
            AfterReal(delay, Decided);
            return;
        }
        lootNotPicked.Setup(Drops.Unpicked, LayoutGameOver.LayoutContent.ALL, delay + BeforeCells);
        lootNotPicked.Show(delay);
        Corvane.trackRewardedOffer(placement);
        AfterReal(lootNotPicked.totalDelay, ShowWays);
    }

    void ShowWays()
    {
        InputCatcher.Active = false;
        var isForGems = AdsHelper.AreVideoRewardsRemoved();
        var isFree = !isForGems && Vip.IsActive();
        SpringIn(isForGems ? buttonClaimGems : isFree ? buttonClaimVip : buttonClaim, 0);
        // If the loot is free, the player has no reason to refuse it.
        if (!isFree) SpringIn(buttonLose, LoseLater);
        if (!isForGems && !isFree) claimSpinner.Activate();

        static void SpringIn(Button button, float after)
        {
            button.Object.Active = true;
            button.Object.GrowIn(Spring, after);
        }
    }

    public void OnClaimButton() => AdsHelper.ShowRewarded(placement, watched =>
    {
        if (watched && this.Exists()) Take();
    });

    public void OnClaimButtonVip() => Take();

    public void OnClaimButtonGems()
    {
        if (!GemPayment.TryPay(buttonClaimGems, Corvane.gameConfig.general_claim_items_price, source, staysHere: true)) return;
        Marrowind.SendEvent(source, "gems");
        Take();
    }

    public void OnLoseButton()
    {
        lootNotPicked.Hide();
        Decided();
    }

    void Take()
    {
        if (!Drops.HasUncollectedLoot()) return;
        Drops.AddUnpickedLootToInventory();
        CloudController.SetDirtyOffline(true);
        labelNothing.Object.Active = false;
        foreach (var way in Ways) way.Object.Active = false;
        lootNotPicked.PlayClaimAnimation(_ => yours.Object, Decided, cell => (cell.IsCurrency() ? lootCurrencies : lootWeapons).UpdateForCell(cell));
    }

    void Decided()
    {
        InputCatcher.Active = false;
        Drops.ClearAllData();
        OnDecided?.Invoke();
    }
}
