/*
 * Builds the shop dialog for bag places: a picture, a row with minus and plus buttons around the
 * chosen size, and a button that pays with gems. The handlers and all changing texts are in the
 * class's other half, where Show and Refresh fill in what is left blank here.
 */
namespace Game;

public sealed partial class PurchaseInventorySpacePopup
{
    const float StepSize = 190, SizeWidth = 520;

    public Label labelTitle;
    public Image inventoryTypeIcon;
    public Label labelSize;
    public Button buttonLeft;
    public Button buttonRight;

    public Button expandButton;
    public Label labelExpand;
    public Label labelPrice;

    public static readonly Template<PurchaseInventorySpacePopup> Template = Dialog<PurchaseInventorySpacePopup>((popup, card) =>
    {
        popup.labelTitle = card.Title("title_expand_weapons");
        // The picture depends on the item kind, so it stays empty until Show.
        popup.inventoryTypeIcon = card.Icon(null, 340);
        var steps = card.Row(gap: 30);
        popup.buttonLeft = steps.SignButton(Game.Sign.Minus, popup.OnDecreaseButton, size: StepSize);
        var size = steps.Well().Sized(SizeWidth, StepSize);
        popup.labelSize = size.Label(TextLook.BigNumber with { Size = 130 });
        popup.buttonRight = steps.SignButton(Game.Sign.Plus, popup.OnIncreaseButton, size: StepSize);

        // The button starts empty because it holds three parts, added below in this order: the
        // word, the gem picture and the price.
        popup.expandButton = card.EmptyButton(ButtonLook.Gems, popup.OnExpandButton, 210);
        popup.expandButton.Pays();
        var words = TextLook.Button with { OutlineColor = ButtonLook.Gems.Line };
        popup.labelExpand = popup.expandButton.Rect.Label(words);
        popup.expandButton.Rect.Icon(Icon.Of("Gems"), 130);
        popup.labelPrice = popup.expandButton.Rect.Label(words with { Size = 110 });

        card.CloseButton(popup.OnCloseButton);
        popup.scaleLaterObjects = [popup.inventoryTypeIcon.Rect, steps, popup.expandButton.Rect];
    });
}
