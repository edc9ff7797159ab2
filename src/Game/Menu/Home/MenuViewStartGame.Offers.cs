namespace Game;

// Packs of the shop introduce themselves to who comes back home: each once, never over anything else, and not to who has just started the
// game and wants to play. Later on the button of one hops now and then, and that is all.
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
        var (now, starter) = (Utils.GetTimestamp(), ShopController.StarterPack);
        if (starter.IsAvailable() && !starter.WasSeen() && WorldController.GetWorldProgress(WorldType.CITY).IsLevelIndexCompleted(LastLevelForStarters))
        {
            starter.SetPurchased();
            starter.SetSeen();
        }
        miniOffers.CheckState();
        if (miniOffers.Shown.FirstOrDefault(static pack => !pack.Offer!().WasSeen()) is { } unseen)
        {
            Introduce(unseen.Type);
            return;
        }
        var last = GameStorage.GetInt(LastTimestampKey);
        var (interval, longInterval) = (GameStorage.GetInt(LastIntervalKey), Math.Max(Corvane.gameConfig.iap_forcepopup_interval_long, LeastInterval));
        if (miniOffers.Shown.Count == 0 || !Utils.TestResetTimestampSequential(ref last, interval > 0 ? interval : longInterval)) return;
        miniOffers.GetMiniOffer(miniOffers.Shown[0].Type)!.Hop();
        SaveForcedPopupPacing(last, longInterval);

        void Introduce(LimitedOfferPopup.OfferType type)
        {
            LimitedOfferPopup.Open(type, miniOffers.CheckState, specialClose: true);
            SaveForcedPopupPacing(now, Math.Max(Corvane.gameConfig.iap_forcepopup_interval_short, LeastInterval));
        }
    }

    static void SaveForcedPopupPacing(int timestamp, int interval)
    {
        GameStorage.SetInt(LastTimestampKey, timestamp);
        GameStorage.SetInt(LastIntervalKey, interval);
    }
}
