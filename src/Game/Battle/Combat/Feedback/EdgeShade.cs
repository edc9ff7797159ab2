namespace Game;

/// <summary>A colour along the edges of the window, which fades towards the middle.</summary>
public sealed class EdgeShade : Graphic
{
    /// <summary>How far the colour reaches inwards, as a share of the window's height.</summary>
    const float Reach = 0.17f;

    public Color shade = Color.Hex("#FF2A3C");
    public float strength = 0.38f;

    public EdgeShade() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        var reach = painter.Size.Y * Reach;
        for (var side = 0; side < 4; side++)
        {
            var isUpright = side % 2 == 0;
            var (across, along) = isUpright ? (painter.Size.Y, painter.Size.X) : (painter.Size.X, painter.Size.Y);
            var place = Matrix3x2.CreateTranslation(0, (across - reach) / 2) * Matrix3x2.CreateRotation(side * MathF.PI / 2);
            var band = Quad.Box(place, new(along, reach), Tone(shade.WithAlpha(strength)));
            painter.Add(band with { Foot = Tone(shade.WithAlpha(0)) });
        }
    }
}
