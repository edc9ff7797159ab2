/*
 * Builds the comparison panel: a stand in each half, a row with the two mode buttons below them,
 * and a close button. The right half also holds a hint, and SetSecondary shows either the hint or
 * the second stand with the buttons. Template fills the fields that Open, SetSecondary and Refresh
 * rely on.
 */
namespace Game;

public sealed partial class InventoryCompareOverlay
{
    public const float Top = 1094, Bottom = 296;

    const float Sides = 24, Gap = 8, ButtonHeight = 150;

    public CompareStand primary;
    public CompareStand secondary;

    public Label infoLabel;

    public SceneObject blockButtons;
    public Button baseButton;
    public Button maxButton;

    public static readonly Template<InventoryCompareOverlay> Template = Recipe.Of<InventoryCompareOverlay>((overlay, root) =>
    {
        root.Stretch(Sides, Sides, Top, Bottom).Object.Add<PanelFace>();
        var waiting = Half(0.5f);
        waiting.Object.Add<WellFace>().Corner = Theme.PanelCorner;
        overlay.infoLabel = waiting.Text("tap_one_of_yours", TextLook.Text with { Size = 66 });
        overlay.infoLabel.Rect.Sized(520, 0);
        overlay.primary = Stand(0);
        overlay.secondary = Stand(0.5f);

        var foot = root.Row(gap: Sides).Filled().Pin(Align.Bottom, 0, Sides).Wide(Sides);
        foot.Height = ButtonHeight;
        overlay.blockButtons = foot.Object;
        overlay.baseButton = foot.Button("as_new", overlay.OnCompareBase, height: ButtonHeight);
        overlay.maxButton = foot.Button("at_its_best", overlay.OnCompareMax, ButtonLook.Quiet, height: ButtonHeight);
        overlay.baseButton.Rect.Grow();
        overlay.maxButton.Rect.Grow();
        root.CloseButton(overlay.OnCloseButton);

        // The argument is the left edge as a share of the panel's width, so 0 gives the left half
        // and 0.5 the right. Each half keeps 8 units to the outside and 4 to the middle, which
        // leaves 8 between them. The bottom inset of 2 × 24 + 150 = 198 keeps the buttons clear.
        Rect Half(float from)
        {
            var half = root.Child();
            (half.AnchorMin, half.AnchorMax) = (new(from, 0), new(from + 0.5f, 1));
            (half.OffsetMin, half.OffsetMax) = (new(from == 0 ? Gap : Gap / 2, 2 * Sides + ButtonHeight), new(from == 0 ? -Gap / 2 : -Gap, -Gap));
            return half;
        }

        CompareStand Stand(float from)
        {
            var half = Half(from);
            var stand = half.Part(CompareStand.Template);
            stand.Rect.Stretch();
            return stand;
        }
    });
}
