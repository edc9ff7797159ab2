/*
 * Paints a fan of rays whose angle follows from the clock alone, so it needs no state and all
 * instances turn in step. At 10 degrees per second a turn takes 36 seconds, clockwise because the
 * angle is negative.
 */
namespace Game;

/// <summary>Slowly turning rays, which draw attention to the thing in front of them.</summary>
public sealed class RaysGround : Graphic
{
    const float DegreesPerSecond = 10;

    public RaysGround() => TakesPointer = false;

    public override void Paint(CanvasPainter painter) => painter.Add(new Quad
    {
        Shape = QuadShape.Rays, Size = painter.Size, Count = 14, Share = 0.5f, Top = Color, Foot = Color,
        Place = Matrix3x2.CreateRotation(float.DegreesToRadians(-Time.RealNow * DegreesPerSecond)),
    });
}

public static class RaysExtensions
{
    extension(Rect rect)
    {
        // Adds the rays as a square child, nearly transparent; the caller can change the colour on
        // the returned graphic.
        public RaysGround Rays(float size)
        {
            var rays = rect.Child("Rays").Sized(size, size).Loose().Object.Add<RaysGround>();
            rays.Color = Color.White.WithAlpha(0.09f);
            return rays;
        }
    }
}
