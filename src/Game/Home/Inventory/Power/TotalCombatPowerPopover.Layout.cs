/*
 * Builds the card with the total and, beside it, the latest change with its arrow. Each has its
 * own object, so that the popover can show one without the other.
 */
namespace Game;

public sealed partial class TotalCombatPowerPopover
{
    const float Height = 116, Raised = 132, ArrowSize = 50;

    public Rect card;

    public SceneObject total;
    public Label labelCombatPower;

    public SceneObject change;
    public Label labelCombatPowerChange;
    public SignMark arrow;

    public static readonly Template<TotalCombatPowerPopover> Template = Recipe.Of<TotalCombatPowerPopover>((popover, root) =>
    {
        var card = root.Row(gap: 26).Padded(44, 0).Sized(0, Height).Pin(Align.Top);
        popover.card = card;
        // The card lets presses through to whatever lies under it.
        var face = card.Object.Add<PanelFace>();
        (face.Corner, face.TakesPointer) = (58, false);
        popover.labelCombatPower = card.Pair("cp_short", TextLook.BigNumber with { Size = 84, Color = Theme.Power });
        // The parent holds the caption as well as the number, so switching it hides both.
        popover.total = popover.labelCombatPower.Rect.Parent!.Object;
        var change = card.Row(gap: 8);
        popover.change = change.Object;
        // Only a first value: ShowChange sets the sign and colour for each change.
        popover.arrow = change.Sign(Game.Sign.Up, ArrowSize);
        popover.labelCombatPowerChange = change.Label(TextLook.Number with { Size = 62 });
    });
}
