namespace Game;

/// <summary>Red that comes in from the edges of the picture.</summary>
public sealed class HurtFace : Graphic
{
    /// <summary>How far it reaches in, as a share of the picture's height.</summary>
    const float Reach = 0.17f;

    static readonly Color red = Color.Hex("#FF2A3C");

    public HurtFace() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        var reach = painter.Size.Y * Reach;
        for (var side = 0; side < 4; side++)
        {
            var isUpright = side % 2 == 0;
            var (across, along) = isUpright ? (painter.Size.Y, painter.Size.X) : (painter.Size.X, painter.Size.Y);
            var place = Matrix3x2.CreateTranslation(0, (across - reach) / 2) * Matrix3x2.CreateRotation(side * MathF.PI / 2);
            var band = Quad.Box(place, new(along, reach), Tone(red.WithAlpha(0.38f)));
            painter.Add(band with { Foot = Tone(red.WithAlpha(0)) });
        }
    }
}
