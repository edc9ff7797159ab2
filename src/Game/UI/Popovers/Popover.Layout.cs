/*
 * Builds the tooltip's parts: the root is the area, and the bubble in it holds viewRect for
 * changing content and the arrow.
 */
namespace Game;

public sealed partial class Popover
{
    public Rect bubble;
    public Rect arrow;
    public Rect viewRect;

    /// <summary>The popover's whole area. The bubble is kept inside it.</summary>
    public Rect meRect;

    public static readonly Template<Popover> Template = Recipe.Of<Popover>((popover, root) =>
    {
        popover.meRect = root;
        popover.bubble = root.Column().Padded(48, 36);
        var face = popover.bubble.Object.Add<PanelFace>();
        (face.Corner, face.TakesPointer) = (44, false);
        popover.viewRect = popover.bubble.Column();
        popover.arrow = popover.bubble.Arrow();
        // Starts hidden; Show activates the bubble once its content is built.
        popover.bubble.Object.Active = false;
    });
}
