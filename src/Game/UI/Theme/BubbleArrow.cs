/*
 * Paints a bubble's tip as a square turned by 45 degrees, of which a clip leaves only the lower
 * half. Arrow creates the child rect that holds it, with the pivot at the middle of the top edge,
 * where the tip meets the bubble.
 */
namespace Game;

/// <summary>The tip of a bubble. It points down.</summary>
public sealed class BubbleArrow : Graphic
{
    public BubbleArrow() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        // The turned square's diagonal equals the width: 88 wide gives a side of about 62.2. Its
        // centre lies on the rect's top edge, so the lower corner just reaches the bottom, 44
        // below.
        var side = size.X / MathF.Sqrt(2);
        painter.Add(Quad.Box(Matrix3x2.CreateRotation(MathF.PI / 4) * Matrix3x2.CreateTranslation(0, size.Y / 2), new(side), Tone(Theme.PanelFoot),
            8) with
        {
            Edge = Tone(Theme.PanelEdge), EdgeWidth = 6, Mask = painter.Clip(-size / 2 - new Vector2(9), size / 2 - new Vector2(-9, 4)),
        });
    }
}

public static class BubbleArrows
{
    extension(Rect bubble)
    {
        /// <summary>Adds the bubble's tip. The caller must place it.</summary>
        public Rect Arrow()
        {
            var arrow = bubble.Child().Sized(88, 44).Loose();
            arrow.Pivot = new(0.5f, 1);
            arrow.Object.Add<BubbleArrow>();
            return arrow;
        }
    }
}
