/*
 * Builds the dialog's card and stores its parts in the fields that Show and ShowAnimation use
 * later. The two cells and the label are built without values, because the amounts are known only
 * when Show sets them up.
 */
namespace Game;

public sealed partial class UpgradeTutorialPopup
{
    public UICurrencyElement cashCell;
    public UICurrencyElement partsCell;
    public Label partsLabel;
    public LateButton claim;

    public static readonly Template<UpgradeTutorialPopup> Template = Dialog<UpgradeTutorialPopup>((gift, card) =>
    {
        card.Title("upgrade_tutorial_title");
        card.Text("upgrade_tutorial_explanation", TextLook.Text);
        var cells = card.Row(Theme.PanelGap);
        gift.partsCell = cells.Part(UICurrencyElement.Template);
        gift.cashCell = cells.Part(UICurrencyElement.Template);
        gift.partsLabel = card.Label(TextLook.QuietText);
        gift.claim = card.Part(LateButton.TemplateFor("take_it", gift.OnClaimButton));
        gift.scaleLaterObjects = [gift.partsCell.Rect, gift.cashCell.Rect];
    });
}
