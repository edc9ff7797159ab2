namespace Game;

// Packs of the shop introduce themselves to who comes back home: each once, hours apart, never over anything else, and not to who has just
// started the game and wants to play. Later on the button of one hops now and then, and that is all.
public sealed partial class MenuViewStartGame
{
    const string LastTimestampKey = "PURCHASE_FORCED_POPUP_LAST_TIMESTAMP", LastIntervalKey = "PURCHASE_FORCED_POPUP_LAST_INTERVAL";

    const int LeastInterval = 30;

    /// <summary>Who is past this level of the first world, from 0, does not need what is in the starter pack.</summary>
    const int LastLevelForStarters = 11;

    static readonly PerProcess<Visits> visits = new();

    sealed class Visits
    {
        public bool any;
    }

    public void TryForceShowPopup()
    {
        var isBack = visits.Value.any;
        visits.Value.any = true;
        if (!ShopController.IsShopUnlocked() || !ServerClock.IsSynchronised || ShopController.AreAllOffersTested) return;
        if (!isBack || Director.GetOpenPopupCount() > 0 || TutorialFlow.IsLeading()) return;
        var starter = ShopController.StarterPack;
        if (starter.IsAvailable() && !starter.WasSeen() && WorldController.GetWorldProgress(WorldType.CITY).IsLevelIndexCompleted(LastLevelForStarters))
        {
            starter.SetPurchased();
            starter.SetSeen();
        }
        miniOffers.CheckState();
        var last = GameStorage.GetInt(LastTimestampKey);
        var (interval, balance) = (Math.Max(GameStorage.GetInt(LastIntervalKey), LeastInterval), Corvane.gameConfig);
        if (miniOffers.Shown.Count == 0 || !Utils.TestResetTimestampSequential(ref last, interval)) return;
        if (miniOffers.Shown.FirstOrDefault(static pack => !pack.Offer!().WasSeen()) is { } unseen)
        {
            LimitedOfferPopup.Open(unseen.Type, miniOffers.CheckState, specialClose: true, isAsked: false);
            SaveForcedPopupPacing(Utils.GetTimestamp(), Math.Max(balance.iap_forcepopup_interval_short, LeastInterval));
        }
        else
        {
            miniOffers.GetMiniOffer(miniOffers.Shown[0].Type)!.Hop();
            SaveForcedPopupPacing(last, Math.Max(balance.iap_forcepopup_interval_long, LeastInterval));
        }
    }

    static void SaveForcedPopupPacing(int timestamp, int interval)
    {
        GameStorage.SetInt(LastTimestampKey, timestamp);
        GameStorage.SetInt(LastIntervalKey, interval);
    }
}
