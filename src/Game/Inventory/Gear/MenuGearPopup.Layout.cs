/*
 * Lays out the gear popup in one column, the preview above and the stats, perks and button below,
 * and fills the fields of the popup on the way.
 */
namespace Game;

public sealed partial class MenuGearPopup
{
    const float Sides = 36, Gap = 24;

    public GearInfoPopupPreviewBlock previewBlock;
    public GearInfoPopupStatsBlock statsBlock;
    public GearInfoPopupPerksBlock perksBlock;
    public Button okButton;

    public static readonly Template<MenuGearPopup> Template = Card<MenuGearPopup>((popup, card) =>
    {
        var column = card.Column(Gap).Filled().Stretch();
        popup.previewBlock = column.Part(GearInfoPopupPreviewBlock.Template);
        popup.previewBlock.Rect.Grow();
        // An inner column carries the side padding, so the preview above it is not narrowed.
        var below = column.Column(Gap).Filled().Padded(Sides, 0);
        popup.statsBlock = below.Part(GearInfoPopupStatsBlock.Template);
        popup.perksBlock = below.Part(GearInfoPopupPerksBlock.Template);
        popup.okButton = below.Button("right", popup.OnCloseButton, ButtonLook.Pay, TextLook.GoButton, height: 200);
        popup.okButton.Object.Add<GoKey>();
        below.Space(14);
    });
}
