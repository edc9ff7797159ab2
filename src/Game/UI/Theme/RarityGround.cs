/*
 * Paints a cell whose colours come from RarityLook, in the order shadow, gradient, rays, glow and
 * edge. Rays mark unlocked cells from EPIC upwards, and only those of LEGENDARY turn. A locked
 * cell gets grey colours and no rays, whatever its rarity.
 */
namespace Game;

/// <summary>A cell's background in the colours of a rarity.</summary>
public sealed class RarityGround : CellGround
{
    const float RaysAlpha = 0.34f, SecondsForATurn = 20;

    public Rarity Rarity;
    public float Corner = Theme.CellCorner;

    public bool IsLocked;

    public override void Paint(CanvasPainter painter)
    {
        var look = RarityLook.Of(Rarity);
        var size = painter.Size;
        var (top, foot) = IsLocked ? (Theme.LockedTop, Theme.LockedFoot) : (look.Deep, look.Light);
        painter.Shadow(size, Corner, drop: 8, 0.55f * Color.A);
        painter.Box(default, size, Tone(top), Tone(foot), Corner);
        // The comparison relies on the enum's values rising with rarity.
        if (Rarity >= Rarity.EPIC && !IsLocked) PaintRays(painter, size);
        painter.Glow(new(0, size.Y * 0.04f), MathF.Min(size.X, size.Y) * 0.52f, Tone(Color.White.WithAlpha(0.42f)));
        PaintEdge(painter, Corner, IsLocked ? Color.Lerp(foot, Color.White, 0.3f) : look.Edge);
    }

    void PaintRays(CanvasPainter painter, Vector2 size)
    {
        // A full turn takes 20 seconds, so 5 seconds give a quarter; the minus sign below makes it
        // clockwise.
        var turned = Rarity == Rarity.LEGENDARY ? Time.RealNow / SecondsForATurn * MathF.Tau : 0;
        painter.Add(new Quad
        {
            Shape = QuadShape.Rays, Place = Matrix3x2.CreateRotation(-turned) * Matrix3x2.CreateTranslation(0, size.Y * 0.05f),
            Size = new(MathF.Max(size.X, size.Y) * 1.7f), Count = 12, Share = 0.13f,
            Top = Tone(Color.White.WithAlpha(RaysAlpha)), Foot = Tone(Color.White.WithAlpha(RaysAlpha)),
            Mask = painter.Clip(-size / 2 + new Vector2(4), size / 2 - new Vector2(4), Corner - 4),
        });
    }
}
