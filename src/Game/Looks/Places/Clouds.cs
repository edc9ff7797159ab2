namespace Game;

/// <summary>Clouds in the colours of the scene's light. They veil the scene while the camera moves fast. At first they are invisible.</summary>
public sealed class Clouds : Graphic
{
    const int Count = 12;
    const float Size = 0.13f, Speed = 0.02f, Density = 0.3f;

    public Clouds() => (TakesPointer, Color) = (false, Color.Clear);

    public override void Paint(CanvasPainter painter)
    {
        var (size, air) = (painter.Size, Atmosphere.Current);
        var (top, foot) = (Color.Lerp(air.Fog, air.Sky, 0.5f), Color.Lerp(air.Fog, air.Sun, 0.55f));
        painter.Box(default, size, top.WithAlpha(Color.A), foot.WithAlpha(Color.A));
        for (var i = 0; i < Count; i++)
        {
            // Steps of the golden ratio spread the clouds evenly.
            var across = (i * 0.618f + Time.Now * Speed * (1 + i % 3)) % 1.4f - 0.7f;
            var place = new Vector2(across, (i + 0.5f) / Count - 0.5f) * size;
            painter.Glow(place, size.X * Size * (1 + i % 4 * 0.25f), Color.White.WithAlpha(Density * Color.A));
        }
    }
}
