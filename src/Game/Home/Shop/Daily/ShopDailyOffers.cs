/*
 * Shows the daily offers as a row of cells with a countdown to the next reset. Setup takes the
 * list of active offers into shown and draws one cell for each, and a click leads through a
 * confirmation popup to Buy. A cell finds its offer by its position, so the children of cells must
 * stay in the order of shown.
 */
namespace Game;

/// <summary>The offers of the day at the top of the shop.</summary>
public sealed class ShopDailyOffers : ShopOffer
{
    const float Height = 552, PictureSize = 300, ArriveAfter = 0.25f, ArriveApart = 0.1f;

    /// <summary>The countdown runs this much longer than necessary. So the new offers are surely available when it ends.</summary>
    const int SecondsAfterReset = 3;

    const int MostFlying = 20;

    public Rect cells = null!;
    public TimeLeft timer = null!;

    public static readonly Template<ShopDailyOffers> Template = Section<ShopDailyOffers>("today", Height, static (offers, panel) =>
    {
        offers.cells = CellRow(panel);
        offers.timer = panel.TimeLeft();
        offers.timer.Rect.Pin(Align.TopRight, TitleInset).Loose().Pivot = new(1, 0.5f);
        offers.timer.OnTimeUp += offers.OnTimeUp;
    });

    IReadOnlyList<DailyOffers.Offer> shown = [];

    public override void Setup(MenuViewShop view)
    {
        base.Setup(view);
        shown = DailyOffers.AreUnlocked ? DailyOffers.GetActiveOffers() : [];
        // Without offers the whole section is hidden, and the old cells and timer stay as they
        // were.
        Object.Active = shown.Count > 0;
        if (shown.Count == 0) return;
        cells.ShowCells(shown, ShopOfferCell.Template, Fill);
        timer.Show(DailyOffers.GetSecondsTillNextReset() + SecondsAfterReset);
    }

    void Fill(ShopOfferCell cell, DailyOffers.Offer offer)
    {
        cell.goods.Show(offer.GetGoods(), PictureSize);
        cell.price.Show(offer.priceType, offer.price);
        cell.SetState(isPresent: offer.price == 0, isTaken: offer.purchased);
        // A cell that is filled again would otherwise keep its earlier call, and one click would
        // open the popup twice.
        cell.button.ForgetCalls();
        cell.button.Calls(OnOfferClicked, cell);
    }

    void OnTimeUp()
    {
        Recheck();
        owner!.ShowNews();
    }

    public void AnimateIn()
    {
        // The offers are marked as seen only when the section is visible, so hidden ones still get
        // their entrance later.
        if (!DailyOffers.HasNewDailyOffers() || !Object.ActiveInTree) return;
        DailyOffers.SetDailyOffersSeen();
        // The third cell, for example, arrives after 0.25 + 2 * 0.1 = 0.45 seconds.
        for (var i = 0; i < shown.Count; i++) cells.Object.Children[i].Get<ShopOfferCell>()!.Arrive(ArriveAfter + i * ArriveApart);
    }

    public void OnOfferClicked(ShopOfferCell cell)
    {
        var offer = shown[cell.Object.SiblingIndex];
        DailyPurchasePopup.Open(offer, offer.GetGoods().GetTitle(), () => Buy(offer, cell));
    }

    void Buy(DailyOffers.Offer offer, ShopOfferCell cell)
    {
        var goods = offer.GetGoods();
        if (goods.type is LootType.CASH or LootType.GEMS) FlyingUIElement.SpawnRectTransform(goods, cell.Rect, MostFlying);
        else owner!.FlyToKit(goods, cell.Rect);
        // The goods fly off before this, while the cell still shows the offer that was bought.
        DailyOffers.Buy(offer);
        Recheck();
    }
}
