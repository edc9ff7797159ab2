/*
 * Paints a cell with a shadow and a gradient, then rays and a warm glow that share the centre
 * Light, and the edge last. Rays and glow are far larger than their visible part and rely on the
 * clip to stay inside the cell.
 */
namespace Game;

/// <summary>A card's background: a gradient between two colours, with rays around a light.</summary>
public sealed class PackGround : CellGround
{
    const float RaysAlpha = 0.2f, RaysReach = 2.2f;

    static readonly Color warm = Color.Hex("#FFF3D0");

    public PackLook Look = PackLook.Weapons;
    public float Corner = Theme.CellCorner;

    /// <summary>The light's place, measured from the middle.</summary>
    public Vector2 Light;
    /// <summary>
    /// The glow's radius: 400 paints a glow 800 units wide.
    /// </summary>
    public float Reach = 400;

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        painter.Shadow(size, Corner, drop: 12, 0.55f * Color.A);
        painter.Box(default, size, Tone(Look.Top), Tone(Look.Foot), Corner);
        // Lies 4 units inside the cell, with the corner radius reduced by the same 4, so that the
        // light ends under the edge.
        var inside = painter.Clip(-size / 2 + new Vector2(4), size / 2 - new Vector2(4), Corner - 4);
        // Sized by the longer side: a 600 by 400 cell gets rays 1320 wide, which still cover it if
        // Light is moderately off the middle.
        Add(QuadShape.Rays, new(MathF.Max(size.X, size.Y) * RaysReach), Color.White.WithAlpha(RaysAlpha));
        Add(QuadShape.Glow, new(Reach * 2), warm.WithAlpha(0.62f));
        PaintEdge(painter, Corner, Look.Edge);

        void Add(QuadShape shape, Vector2 extent, Color color) => painter.Add(new Quad
        {
            Shape = shape, Place = Matrix3x2.CreateTranslation(Light), Size = extent, Count = 14, Share = 0.45f,
            Top = Tone(color), Foot = Tone(color), Mask = inside,
        });
    }
}
