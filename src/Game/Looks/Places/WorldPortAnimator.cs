namespace Game;

/// <summary>Moves the waves on the water outside a port.</summary>
public sealed class WorldPortAnimator : Component
{
    /// <summary>The model of the waves fills a square of so many metres. The same waves follow beside it.</summary>
    const float Tile = 8;

    /// <summary>Under the floor, but over the water.</summary>
    const float Height = -0.006f;

    public float speed = 0.3f, xRate = 0.5f, yRate = 0.4f;

    public static SceneObject Build(Mesh waves, Vector2 from, Vector2 to)
    {
        var water = new SceneObject("Waves") { LocalPosition = new(0, Height, 0) };
        water.Add<WorldPortAnimator>();
        for (var x = from.X - Tile / 2; x < to.X + Tile / 2; x += Tile)
            for (var z = from.Y - Tile / 2; z < to.Y + Tile / 2; z += Tile)
            {
                var tile = new SceneObject("Tile") { Parent = water, LocalPosition = new(x, 0, z) }.Add<Drawable>();
                tile.Mesh = waves;
                tile.Look.CastsShadow = false;
            }
        return water;
    }

    protected override void Frame()
    {
        var flow = new Vector3(MathF.Cos(0.2f + Time.Now * xRate) + 0.8f, 0, MathF.Sin(Time.Now * yRate) + 0.4f);
        var place = Object.LocalPosition + flow * speed * Time.Delta;
        Object.LocalPosition = new(place.X % Tile, Height, place.Z % Tile);
    }
}
