using System.Numerics;

namespace Engine;

/// <summary>A shape or an icon in a rect.</summary>
public sealed class Image : Graphic
{
    /// <summary>The icon to show. Without one, the image shows its <see cref="Shape"/>.</summary>
    public Icon? Icon;
    public QuadShape Shape = QuadShape.Box;

    /// <summary>The colour at the bottom, if it differs from the colour at the top.</summary>
    public Color? Foot;
    public Color Edge = Color.Clear;
    public float EdgeWidth;
    public float Corner;

    /// <summary>Blurs the edge, for example of a shadow.</summary>
    public float Soft;

    /// <summary>A number whose meaning depends on the shape, such as the number of rays. <see cref="Quad.Count"/> explains it.</summary>
    public float Count;

    /// <summary>0 shows the icon in its own colours, 1 in grey.</summary>
    public float Greyed;

    /// <summary>1 shows the icon as a silhouette.</summary>
    public float Flat;

    public ImageFill Fill;

    /// <summary>The visible part of the image, from 0 to 1. It has no effect without a <see cref="Fill"/>.</summary>
    public float FillAmount = 1;

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        var amount = Fill == ImageFill.None ? 1 : Math.Clamp(FillAmount, 0, 1);
        if (amount == 0 || size.X <= 0 || size.Y <= 0) return;
        var quad = new Quad
        {
            Shape = Icon == null ? Shape : QuadShape.Icon, Icon = Icon, Place = Matrix3x2.Identity, Size = size,
            Top = Color, Foot = Foot is { } foot ? Tone(foot) : Color,
            Edge = Tone(Edge), EdgeWidth = EdgeWidth, Corner = Corner, Soft = Soft,
            Count = Count, Share = 1, Greyed = Greyed, Flat = Flat,
        };
        if (Icon != null) quad.Size = new(MathF.Min(size.X, size.Y));
        if (amount < 1) FillPart(ref quad, amount);
        painter.Add(quad);
    }

    void FillPart(ref Quad quad, float amount)
    {
        var size = quad.Size;
        if (Fill == ImageFill.Radial)
        {
            quad.Shape = QuadShape.Arc;
            quad.Icon = null;
            quad.Share = amount;
            if (quad.Count == 0) quad.Count = MathF.Min(size.X, size.Y) / 2;
            return;
        }
        // Even a nearly empty bar has room for its round ends.
        var length = MathF.Max(size.X * amount, MathF.Min(2 * Corner, MathF.Min(size.X, size.Y)));
        quad.Size = new(length, size.Y);
        quad.Place = Matrix3x2.CreateTranslation((length - size.X) / 2, 0);
    }
}

public enum ImageFill : byte
{
    None,
    /// <summary>A bar that is filled from the left.</summary>
    Horizontal,
    /// <summary>Clockwise from the top.</summary>
    Radial,
}
