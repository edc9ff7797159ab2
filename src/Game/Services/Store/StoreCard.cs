namespace Game;

/// <summary>The store asks whether the player really wants to buy.</summary>
public sealed class StoreCard : ServiceCard
{
    public Label title = null!;
    public Label price = null!;
    public Button buyButton = null!;
    public Button closeButton = null!;

    static readonly Template<StoreCard> template = Card<StoreCard>(static (card, face) =>
    {
        card.title = face.Label(TextLook.PopupTitle);
        card.buyButton = face.EmptyButton(ButtonLook.Pay, card.OnBuyButton, height: 210);
        card.price = card.buyButton.Rect.Label(TextLook.GoButton);
        face.Text("play_money", TextLook.Text);
        card.closeButton = face.CloseButton(card.OnCloseButton);
        card.closeButton.Object.Add<AndroidBackButton>();
        card.closeButton.Object.Add<GoKey>();
    });

    /// <returns>whether the player buys the product</returns>
    public static Task<bool> Show(StoreProduct product)
    {
        var card = template.Create();
        (card.title.Text, card.price.Text) = (LocalizedUIText.GetString(product.titleKey), product.price);
        return card.Ask();
    }

    public void OnBuyButton() => End(true);

    public void OnCloseButton() => End(false);
}
