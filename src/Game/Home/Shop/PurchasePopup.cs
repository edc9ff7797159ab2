/*
 * Builds a dialog that sells one product: a fixed cash pack, or one of three gem packs chosen by
 * the player's shortfall. Open finds the popup, lets Prepare fill in the product, picture, amount
 * and price, and only then hands it to the director. The buy button relies on the kind and
 * productId that Prepare stored, so Prepare must run before each showing. While the popup is
 * enabled, the price is also refreshed when the purchaser initialises.
 */
namespace Game;

/// <summary>Sells cash or gems outside the shop. The number of gems that the player lacks decides the size of the gem pack.</summary>
[KnownIn(SceneKind.Menu | SceneKind.Game)]
public sealed class PurchasePopup : DialogPopup
{
    const float PictureSize = 620, PictureAbove = 250;

    /// <summary>
    /// Each entry is the largest shortfall that a pack serves: 120 missing gems give index 0, 121
    /// give 1 and 201 give 2. Another entry here needs another in eventNames, ProductIds.GemPacks
    /// and the configuration's gemPacks.
    /// </summary>
    static readonly int[] gemPackReach = [120, 200];

    static readonly string[] eventNames = ["gems", "gems_2", "gems_3"];

    public Image picture = null!;
    public Label title = null!;
    public Label amountLabel = null!;
    public Button buyButton = null!;
    public PriceTag price = null!;

    public static readonly Template<PurchasePopup> Template = Dialog<PurchasePopup>(static (popup, card) =>
    {
        popup.picture = card.Icon(null, PictureSize);
        popup.picture.Rect.Pin(Align.Top, 0, -PictureAbove).Loose();
        card.Space(PictureSize - PictureAbove - 120);
        popup.title = card.Label(TextLook.Button);
        popup.amountLabel = card.Label(TextLook.PopupTitle with { Color = Theme.Power, Foot = null });
        popup.buyButton = card.EmptyButton(ButtonLook.Pay, popup.OnBuyButton, height: 210);
        popup.buyButton.Pays();
        popup.price = PriceTag.AddTo(popup.buyButton.Rect, 130);
        PurseLine.AddTo(card, TextLook.QuietText);
        card.CloseButton(popup.OnCloseButton);
    });

    PriceCurrency kind;
    string productId = "";

    public static void Open(PriceCurrency money, int needed)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<PurchasePopup>() is not { } popup) return;
        popup.Prepare(money, needed);
        director.PrependPopup<PurchasePopup>(hideOthers: false);
    }

    void Prepare(PriceCurrency money, int needed)
    {
        kind = money;
        var missing = needed - CurrencyWallet.GetGems();
        // Counts the limits that the shortfall exceeds. A cash request computes this too, but
        // ignores it.
        var size = gemPackReach.Count(reach => missing > reach);
        var isCash = money == PriceCurrency.CASH;
        productId = isCash ? ProductIds.CashPack : ProductIds.GemPacks[size];
        picture.Icon = Icon.Of(isCash ? "CashPile_2" : $"GemPile_{size + 1}");
        var amount = isCash ? ShopController.GetConfig().cashPack : ShopController.GetConfig().gemPacks[size];
        amountLabel.Text = $"+{GameUtils.FormatGroupedNumber(amount)}";
        title.Text = LocalizedUIText.GetString(GotoShopPopup.WordsFor(money));
        RefreshPrice();
        var sounds = SceneReferences.MenuSounds;
        (isCash ? sounds.getCashPopup : sounds.getGemsPopup)?.Play();
    }

    void RefreshPrice() => price.ShowStorePrice(productId);

    protected override void Enabled() => Purchaser.OnPurchaserInitialized += RefreshPrice;

    protected override void Disabled() => Purchaser.OnPurchaserInitialized -= RefreshPrice;

    public void OnBuyButton()
    {
        // Recovers the pack's size from its product, so eventNames must keep the order of
        // ProductIds.GemPacks.
        Marrowind.SendEvent("purchase_iap_button", kind == PriceCurrency.CASH ? "cash" : eventNames[Array.IndexOf(ProductIds.GemPacks, productId)]);
        MoneyPurchase.Buy(productId, kind, picture.Rect, () => Hide(withAnimation: true));
    }

    public void OnCloseButton() => Hide(withAnimation: true);
}
