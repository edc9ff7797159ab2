namespace Game;

/// <summary>A slanted light that runs over a round button again and again, so that the player presses it.</summary>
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
