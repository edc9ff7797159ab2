/*
 * Writes a price and its icon on a button, and picks the button's look. A price in cash or gems
 * stays in the price field, and Refresh compares it with the wallet when that changes or the tag
 * is enabled. Store prices and token prices set the field to 0, so that Refresh leaves their look
 * alone.
 */
namespace Game;

/// <summary>A price on a button. It is grey if the player can't pay it.</summary>
public sealed class PriceTag : Component
{
    const float IconShare = 1.1f, LeastSize = 48;

    public ButtonFace face = null!;
    public Image money = null!;
    public Label label = null!;

    PriceCurrency currency;
    int price;

    /// <summary>Adds a price to <paramref name="row"/>, whose object must have a <see cref="ButtonFace"/>.</summary>
    public static PriceTag AddTo(Rect row, float size)
    {
        var tag = row.Object.Add<PriceTag>();
        tag.face = row.Object.Get<ButtonFace>()!;
        tag.money = row.Icon(null, size * IconShare);
        tag.label = row.Label(TextLook.Button with { Size = size, LeastSize = LeastSize });
        return tag;
    }

    /// <summary>
    /// An amount of 0 shows the word for free on a striped button without an icon.
    /// </summary>
    public void Show(PriceCurrency paidIn, int amount)
    {
        (currency, price) = (paidIn, amount);
        money.Object.Active = price > 0;
        money.Icon = Icon.Of(currency == PriceCurrency.CASH ? "Cash" : "Gems");
        // The Go look remains only for a free offer, because Refresh replaces it for any other
        // price.
        Write(price > 0 ? GameUtils.FormatGroupedNumber(price) : LocalizedUIText.GetString("free"), ButtonLook.Go);
        face.Striped = price == 0;
        Refresh();
    }

    public void ShowStorePrice(string product)
    {
        price = 0;
        var store = InAppStore.Provider;
        (money.Object.Active, money.Icon) = (store.Money != null, store.Money);
        // While the store gives no amount for the product, the text is empty.
        Write(store.GetAmount(product) ?? "", store.CanPay(product) ? ButtonLook.Pay : ButtonLook.Off);
    }

    /// <summary>Shows a price that the player pays in tokens, not in money.</summary>
    public void Show(Icon picture, int amount)
    {
        price = 0;
        (money.Object.Active, money.Icon) = (true, picture);
        Write(GameUtils.FormatGroupedNumber(amount), ButtonLook.Go);
    }

    protected override void Enabled()
    {
        CurrencyWallet.OnCurrenciesChanged += Refresh;
        // Catches up with wallet changes missed while the tag was disabled.
        Refresh();
    }

    protected override void Disabled() => CurrencyWallet.OnCurrenciesChanged -= Refresh;

    void Refresh()
    {
        if (price == 0) return;
        // Writes the same text again to change the look: a price of 300 gems is Off with 299 in
        // the wallet and Gems with 300.
        Write(label.Text, CurrencyWallet.Get(currency) < price ? ButtonLook.Off : currency == PriceCurrency.CASH ? ButtonLook.Pay : ButtonLook.Gems);
    }

    void Write(string text, ButtonLook look)
    {
        label.Text = text;
        face.SetLook(look);
    }
}
