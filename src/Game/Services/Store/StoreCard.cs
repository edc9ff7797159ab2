/*
 * Lets the player confirm or refuse one purchase. Show fills a fresh card and returns the task of
 * Ask, which ends when a button calls End: true from the buy button, false from the close button.
 */
namespace Game;

/// <summary>The card on which the store asks whether the player really wants to buy.</summary>
public sealed class StoreCard : ServiceCard
{
    public Label title = null!;
    public Label price = null!;
    public Label purse = null!;
    public Button buyButton = null!;
    public Button closeButton = null!;

    static readonly Template<StoreCard> template = Card<StoreCard>(static (card, face) =>
    {
        card.title = face.Label(TextLook.PopupTitle);
        card.buyButton = face.EmptyButton(ButtonLook.Pay, card.OnBuyButton, height: 210);
        card.buyButton.Pays();
        card.price = card.buyButton.Rect.Label(TextLook.GoButton);
        card.purse = face.Label(TextLook.Text);
        card.closeButton = face.CloseButton(card.OnCloseButton);
        card.background.Object.Add<ClickBeside>();
    });

    /// <returns>whether the player buys the product</returns>
    public static Task<bool> Show(StoreProduct product, bool canBuy, string purse)
    {
        var card = template.Create();
        (card.title.Text, card.price.Text) = (LocalizedUIText.GetString(product.titleKey), Purchaser.GetPrice(product.id));
        (card.buyButton.Interactable, card.purse.Text) = (canBuy, purse);
        // If another card is open, this one waits for it to close.
        return card.Ask();
    }

    public void OnBuyButton() => End(true);

    public void OnCloseButton() => End(false);
}
