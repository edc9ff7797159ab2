namespace Game;

/// <summary>A slanted light that runs across its rect again and again, to draw the player's attention.</summary>
public sealed class RunningShine : Graphic
{
    const float Every = 1.6f, Strength = 0.75f;

    public RunningShine() => TakesPointer = false;

    public override void Paint(CanvasPainter painter) => painter.Add(new Quad
    {
        Shape = QuadShape.Shine, Place = Matrix3x2.Identity, Size = painter.Size, Corner = painter.Size.Y / 2,
        Top = Tone(Color.White.WithAlpha(Strength)), Foot = Tone(Color.White.WithAlpha(Strength)), Share = Time.RealNow % Every / Every,
    });
}
