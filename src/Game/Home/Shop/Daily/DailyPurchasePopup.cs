/*
 * Shows an offer with its price and runs the caller's purchase action once the player agrees. Open
 * fills the popup and stores the offer and the action, which the buttons then use. A weapon can
 * also be inspected in MenuItemPopup and bought from there, which ends in the same action. The
 * popup never takes the price or gives the goods itself; onBuy does both.
 */
namespace Game;

/// <summary>Asks the player to confirm the purchase of a daily offer or of cash.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class DailyPurchasePopup : DialogPopup
{
    const float CellWidth = 560, CellHeight = 560, PictureSize = 470, ButtonHeight = 210, InfoSize = 130, TitleWidth = 940;

    public Label title = null!;
    public ShopGoods preview = null!;

    public Button infoButton = null!;
    public Button buyButton = null!;
    public PriceTag price = null!;

    public static readonly Template<DailyPurchasePopup> Template = Dialog<DailyPurchasePopup>(static (popup, card) =>
    {
        card.Object.Get<ColumnLayout>()!.Gap = 44;
        popup.title = card.Label(TextLook.PopupTitle with { Size = 110, LeastSize = 80 });
        popup.preview = card.Part(ShopGoods.Template);
        popup.preview.Rect.Pin(Align.Center).Sized(CellWidth, CellHeight);
        popup.infoButton = popup.preview.Rect.LetterButton("i", popup.OnInfoButton, ButtonLook.Plain, InfoSize);
        // Moved by a third of its size, about 43, in relation to the preview's corner.
        popup.infoButton.Rect.Pin(Align.TopRight, -InfoSize / 3, -InfoSize / 3);
        popup.buyButton = card.EmptyButton(ButtonLook.Pay, popup.OnBuyButton, ButtonHeight);
        popup.buyButton.Rect.Sized(CellWidth, ButtonHeight);
        popup.price = PriceTag.AddTo(popup.buyButton.Rect, 130);
        card.CloseButton(popup.OnCloseButton);
    });

    /// <summary>
    /// Replaced by each Open, together with onBuy, so both always belong to the same offer.
    /// </summary>
    DailyOffers.Offer currentOffer = null!;
    Action onBuy = null!;

    /// <param name="onBuy">takes the price and gives the goods</param>
    public static void Open(DailyOffers.Offer offer, string name, Action onBuy)
    {
        // Without a director or popup nothing opens and onBuy never runs.
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<DailyPurchasePopup>() is not { } popup) return;
        popup.currentOffer = offer;
        popup.onBuy = onBuy;
        popup.title.Text = name;
        popup.title.AtMost(TitleWidth);
        popup.preview.Show(offer.GetGoods(), PictureSize);
        popup.price.Show(offer.priceType, offer.price);
        popup.buyButton.Pays(isFree: offer.price < 1);
        // OnInfoButton relies on this: the button shows only when the offer has a weapon.
        popup.infoButton.Object.Active = offer.weapon != null;
        director.PrependPopup<DailyPurchasePopup>();
        SceneReferences.MenuSounds.defaultPopupQuick?.Play();
    }

    public void OnBuyButton()
    {
        // With too little money the popup stays open and a message for the missing currency
        // appears at the button. A balance equal to the price is enough.
        if (CurrencyWallet.Get(currentOffer.priceType) < currentOffer.price)
        {
            FloatingErrorText.Show(buyButton, LocalizedUIText.GetString(GotoShopPopup.WordsFor(currentOffer.priceType)));
            return;
        }
        SceneReferences.MenuSounds.buy?.Play();
        Hide(withAnimation: true);
        onBuy();
    }

    /// <summary>
    /// Passes the price along with BuyFromInfo, so that buying in the item popup also closes this
    /// one.
    /// </summary>
    public void OnInfoButton() => MenuItemPopup.OpenForPurchase(currentOffer.weapon!, new(currentOffer.priceType, currentOffer.price, BuyFromInfo));

    void BuyFromInfo()
    {
        Hide(withAnimation: true);
        onBuy();
    }

    public void OnCloseButton() => Hide(withAnimation: true);
}
