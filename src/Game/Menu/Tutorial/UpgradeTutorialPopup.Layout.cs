/*
 * Builds the card that presents a gift in two currencies, parts and cash, with one button to take
 * it. The template's callback lays out the rows from top to bottom and fills the popup's public
 * fields as it goes, so they are usable only on a popup made from the template.
 */
namespace Game;

public sealed partial class UpgradeTutorialPopup
{
    const float ButtonHeight = 200, SpinnerSize = 110;

    public UICurrencyElement cashCell;
    public UICurrencyElement partsCell;
    public Label partsLabel;
    public Button claimButton;

    /// <summary>Turns in the button's place until it comes: nobody puts away unread what he gets.</summary>
    public Image spinner;

    public static readonly Template<UpgradeTutorialPopup> Template = Dialog<UpgradeTutorialPopup>((gift, card) =>
    {
        card.Title("upgrade_tutorial_title");
        card.Text("upgrade_tutorial_explanation", TextLook.Text);
        var cells = card.Row(Theme.PanelGap);
        gift.partsCell = cells.Part(UICurrencyElement.Template);
        gift.cashCell = cells.Part(UICurrencyElement.Template);
        gift.partsLabel = card.Label(TextLook.QuietText);
        // The place has the button's own size, so changing between spinner and button leaves the
        // rest of the card where it is.
        var place = card.Child("Foot").Sized(700, ButtonHeight);
        gift.spinner = place.Child().Sized(SpinnerSize, SpinnerSize).Pin(Align.Center).Object.Add<Image>();
        (gift.spinner.Shape, gift.spinner.Fill, gift.spinner.FillAmount, gift.spinner.Count, gift.spinner.TakesPointer) = (QuadShape.Arc, ImageFill.Radial, 0.75f, 12, false);
        // Unscaled time keeps the arc turning even while the game's time stands still.
        var turning = gift.spinner.Object.Add<ConstantRotation>();
        (turning.rotation, turning.useUnscaledDelta) = (new(0, 0, -300), true);
        gift.claimButton = place.Button("take_it", gift.OnClaimButton, ButtonLook.Go, height: ButtonHeight);
        gift.claimButton.Rect.Sized(700, ButtonHeight).Pin(Align.Center);
        gift.claimButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        gift.claimButton.Object.Add<GoKey>();
        // Set last, since both cells must exist before their rects can be listed.
        gift.scaleLaterObjects = [gift.partsCell.Rect, gift.cashCell.Rect];
    });
}
