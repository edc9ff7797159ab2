/*
 * Shows today's offers as a row of cells with a countdown, and sells them. The template builds the
 * row and the timer; Setup then reads the active offers into the shown list and fills the cells
 * from it. A pressed cell finds its offer by its place in the row, so the cells and that list must
 * keep the same order. A purchase and the end of the countdown both lead to Recheck.
 */
namespace Game;

/// <summary>Today's table at the top of the shop: first the present.</summary>
public sealed class ShopDailyOffers : ShopOffer
{
    const float Height = 552, PictureSize = 300, ArriveAfter = 0.25f, ArriveApart = 0.1f, ClockSize = 62;

    /// <summary>The next table is asked for a little later, when it is surely there.</summary>
    const int Spare = 3;

    const int MostFlying = 20;

    public Rect cells = null!;
    public UITextTimer timer = null!;
    public CircleClock clock = null!;

    public static readonly Template<ShopDailyOffers> Template = Section<ShopDailyOffers>("today", Height, static (offers, panel) =>
    {
        offers.cells = CellRow(panel);
        var time = panel.Row(gap: 14).Padded(24, 8).Pin(Align.TopRight, TitleInset).Loose();
        time.Pivot = new(1, 0.5f);
        var face = time.Object.Add<Image>();
        (face.Color, face.Foot, face.Corner, face.TakesPointer) = (Theme.WellTop, Theme.WellFoot, 40, false);
        (face.Edge, face.EdgeWidth) = (Theme.PanelEdge, 4);
        offers.clock = CircleClock.AddTo(time, ClockSize);
        offers.timer = time.Label(TextLook.Number with { Size = 54 }).Object.Add<UITextTimer>();
        (offers.timer.format, offers.timer.formattingString) = (TimerFormat.MAJOR_MINOR, "[MJ] [MN]");
        offers.timer.OnTimerUp += offers.Recheck;
    });

    IReadOnlyList<DailyOffers.Offer> shown = [];

    public override void Setup(MenuViewShop view)
    {
        base.Setup(view);
        shown = Account.IsShopDailiesUnlocked() ? DailyOffers.GetActiveOffers() : [];
        // While the dailies are locked the list is empty, so the section hides and the timer and
        // clock are not started.
        Object.Active = shown.Count > 0;
        if (shown.Count == 0) return;
        cells.ShowCells(shown, ShopOfferCell.Template, Fill);
        // With 100 seconds left the timer runs for 103, so Recheck comes after the reset.
        timer.InitTimer(DailyOffers.GetSecondsTillNextReset() + Spare);
        clock.PlayClockArrowAnim();
    }

    void Fill(ShopOfferCell cell, DailyOffers.Offer offer)
    {
        cell.goods.Show(offer.GetGoods(), PictureSize);
        cell.price.Show(offer.priceType, offer.price);
        cell.SetState(isPresent: offer.price == 0, isTaken: offer.purchased);
        // Without this, a cell that is filled again would keep its earlier call too, and one press
        // would be handled twice.
        cell.button.ForgetCalls();
        cell.button.Calls(OnOfferClicked, cell);
    }

    /// <summary>What the player has not seen yet is laid before him piece by piece.</summary>
    public void AnimateIn()
    {
        // Offers in a hidden section are not marked as seen, so a later call can still play their
        // arrival.
        if (!DailyOffers.HasNewDailyOffers() || !Object.ActiveInTree) return;
        DailyOffers.SetDailyOffersSeen();
        // Each cell starts 0.1 after the one before: the third, with i = 2, waits 0.25 + 0.2 =
        // 0.45.
        for (var i = 0; i < shown.Count; i++) cells.Object.Children[i].Get<ShopOfferCell>()!.Arrive(ArriveAfter + i * ArriveApart);
    }

    public void OnOfferClicked(ShopOfferCell cell)
    {
        var offer = shown[cell.Object.SiblingIndex];
        // The callback holds this offer itself, not its index, so the purchase stays right even if
        // Setup replaces the list while the popup is open.
        DailyPurchasePopup.Open(offer, offer.GetGoods().GetTitle(), () => Buy(offer, cell));
    }

    /// <summary>Money flies to its counter, all else into the kit.</summary>
    void Buy(DailyOffers.Offer offer, ShopOfferCell cell)
    {
        var goods = offer.GetGoods();
        if (goods.type is LootType.CASH or LootType.GEMS)
            FlyingUIElement.SpawnRectTransform(goods.type == LootType.CASH ? FlyingKind.CASH : FlyingKind.GEMS, goods.amount, cell.Rect, MostFlying);
        else owner!.FlyToKit(goods, cell.Rect);
        DailyOffers.Buy(offer);
        Recheck();
    }
}
