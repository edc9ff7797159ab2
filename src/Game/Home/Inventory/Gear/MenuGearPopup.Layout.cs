/*
 * Lays out the gear card from top to bottom: the preview, the stats, the bonuses and a foot with
 * two buttons. The preview grows into the height that the rest leaves free, so more bonuses make
 * it smaller.
 */
namespace Game;

public sealed partial class MenuGearPopup
{
    const float Sides = 36, Gap = 24, FootHeight = 200;

    public GearInfoPopupPreviewBlock previewBlock;
    public GearInfoPopupStatsBlock statsBlock;
    public GearInfoPopupPerksBlock perksBlock;

    public Button workshopButton;
    public Button okButton;

    protected override Rect Picture => previewBlock.Rect;

    public static readonly Template<MenuGearPopup> Template = Card<MenuGearPopup>((popup, card) =>
    {
        var column = card.Column(Gap).Filled().Stretch();
        popup.previewBlock = column.Part(GearInfoPopupPreviewBlock.Template);
        popup.previewBlock.Rect.Grow();
        // Only this lower part has side margins, so the preview can reach the edges of the card.
        var below = column.Column(Gap).Filled().Padded(Sides, 0);
        popup.statsBlock = below.Part(GearInfoPopupStatsBlock.Template);
        popup.perksBlock = below.Part(GearInfoPopupPerksBlock.Template);
        var foot = below.Row().Filled();
        popup.workshopButton = foot.IconButton(Icon.Of("Brewer"), popup.OnWorkshopButton, ButtonLook.Plain, FootHeight);
        popup.okButton = foot.Button("right", popup.OnCloseButton, ButtonLook.Pay, TextLook.GoButton, height: FootHeight);
        // Takes the width beside the workshop button, or the whole row while that button is
        // hidden.
        popup.okButton.Rect.Grow();
        popup.okButton.Object.Add<GoKey>();
        below.Space(14);
    });
}
