/*
 * Opens a limited offer by itself when the menu is loaded again and nothing else claims the
 * player's attention. Only packs that are shown on the page and can be paid for count, and an
 * unseen one goes first. The time of the last such popup and the pause after it are kept in
 * GameStorage, so the limit outlasts a restart.
 */
namespace Game;

// Offers a pack when the player comes home from a run.
public sealed partial class MenuViewStartGame
{
    const string LastTimestampKey = "PURCHASE_FORCED_POPUP_LAST_TIMESTAMP", LastIntervalKey = "PURCHASE_FORCED_POPUP_LAST_INTERVAL";

    const int LeastInterval = 30;

    /// <summary>Called when the menu has been loaded, but not when the player comes from another page.</summary>
    public void TryForceShowPopup()
    {
        // The first load only sets the flag, so the earliest chance for an offer is the second
        // load.
        var isBack = state.Value.wasLoaded;
        state.Value.wasLoaded = true;
        if (!ShopController.IsShopUnlocked() || !ServerClock.IsSynchronised || ShopController.AreAllOffersTested) return;
        if (!isBack || hasShownMessage || Director.GetOpenPopupCount() > 0 || TutorialFlow.IsLeading()) return;
        miniOffers.CheckState();
        var affordable = miniOffers.Shown.Where(CanPay).ToList();
        if (affordable.Count == 0) return;
        var unseen = affordable.Find(static pack => !pack.Offer!().WasSeen());
        var (balance, last) = (Corvane.gameConfig, GameStorage.GetInt(LastTimestampKey));
        // An unseen pack needs only the short pause. Otherwise the pause stored with the last
        // popup applies, or the long one if none is stored. LeastInterval is the lower limit for
        // both.
        var pause = unseen != null ? balance.iap_forcepopup_interval_short
            : GameStorage.GetInt(LastIntervalKey, balance.iap_forcepopup_interval_long);
        if (!Utils.TestResetTimestampInstant(ref last, Math.Max(pause, LeastInterval))) return;
        LimitedOfferPopup.Open((unseen ?? affordable[0]).Type, miniOffers.CheckState, specialClose: true, isAsked: false);
        GameStorage.SetInt(LastTimestampKey, last);
        GameStorage.SetInt(LastIntervalKey, unseen != null ? balance.iap_forcepopup_interval_short : balance.iap_forcepopup_interval_long);
    }

    static bool CanPay(Pack pack)
    {
        // A pack without a product of its own is judged by the triple offer: one size that has
        // purchases left and can be paid for is enough.
        if (pack.Product is { } product) return InAppStore.Provider.CanPay(product);
        var triple = ShopController.GetTripleOfferData();
        return Array.Exists(Enum.GetValues<TripleOfferSize>(),
            size => triple.GetPurchasesLeft(size) > 0 && InAppStore.Provider.CanPay(triple.GetProduct(size)));
    }
}
