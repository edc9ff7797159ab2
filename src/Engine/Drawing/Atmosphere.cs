using System.Numerics;

namespace Engine;

public sealed record Atmosphere
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Atmosphere current = new();
    }

    public static Atmosphere Current
    {
        get => state.Value.current;
        set => state.Value.current = value;
    }

    /// <summary>The direction from the ground to the sun.</summary>
    public Vector3 SunDirection { get; init; } = new(-0.5f, 1, -0.35f);
    public Color Sun { get; init; } = Color.Hex("#FFE3B0");
    public float SunStrength { get; init; } = 0.95f;

    /// <summary>The light from above, which also reaches shadows.</summary>
    public Color Sky { get; init; } = Color.Hex("#8FA8FF");
    public float SkyStrength { get; init; } = 0.45f;

    /// <summary>The light that the floor reflects.</summary>
    public Color Ground { get; init; } = Color.Hex("#7A4A80");
    public float GroundStrength { get; init; } = 0.35f;

    /// <summary>
    /// Distant things fade into this colour. <see cref="FogReach"/> holds the distances from the camera, in metres, at which the fading
    /// begins and ends.
    /// </summary>
    public Color Fog { get; init; } = Color.Hex("#2B3A5C");
    public Vector2 FogReach { get; init; } = new(24, 48);

    public Color BackdropLow { get; init; } = Color.Hex("#2B3A5C");
    public Color BackdropMiddle { get; init; } = Color.Hex("#2B3A5C");
    public Color BackdropHigh { get; init; } = Color.Hex("#222E4C");

    /// <summary>How much bright places shine beyond their edges.</summary>
    public float Bloom { get; init; } = 0.7f;
    public float Contrast { get; init; } = 0.35f;

    /// <summary>Multiplies the finished picture. <see cref="Lift"/> brightens its darkest parts.</summary>
    public Color Tint { get; init; } = Color.White;
    public Color Lift { get; init; } = Color.Black;

    /// <summary>Width of the dark line round figures, in metres.</summary>
    public float Outline { get; init; } = 0.024f;
}
