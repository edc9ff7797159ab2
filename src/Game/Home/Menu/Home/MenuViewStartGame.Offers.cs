namespace Game;

// Offers a pack when the player returns to the home page. At present no pack is offered, because the intervals between offers are set to
// many years in content/balance/shop.json.
public sealed partial class MenuViewStartGame
{
    const string LastTimestampKey = "PURCHASE_FORCED_POPUP_LAST_TIMESTAMP";

    const int LeastInterval = 30;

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
        miniOffers.CheckState();
        if (miniOffers.Shown.Count == 0) return;
        var unseen = miniOffers.Shown.FirstOrDefault(static pack => !pack.Offer!().WasSeen());
        var balance = Corvane.gameConfig;
        var pause = unseen != null ? balance.iap_forcepopup_interval_short : balance.iap_forcepopup_interval_long;
        var last = GameStorage.GetInt(LastTimestampKey);
        if (!Utils.TestResetTimestampInstant(ref last, Math.Max(pause, LeastInterval))) return;
        LimitedOfferPopup.Open((unseen ?? miniOffers.Shown[0]).Type, miniOffers.CheckState, specialClose: true, isAsked: false);
        GameStorage.SetInt(LastTimestampKey, last);
    }
}
