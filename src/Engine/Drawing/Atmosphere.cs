using System.Numerics;

namespace Engine;

/// <summary>The light, the background and the colours of a scene.</summary>
public sealed record Atmosphere
{
    static readonly PerProcess<Atmosphere> current = new();

    public static Atmosphere Current
    {
        get => current.Value;
        set => current.Value = value;
    }

    /// <summary>From the ground to the sun.</summary>
    public Vector3 SunDirection { get; init; } = new(-0.5f, 1, -0.35f);
    public Color Sun { get; init; } = Color.Hex("#FFE3B0");
    public float SunStrength { get; init; } = 0.95f;

    /// <summary>Light from above, which also reaches shadows.</summary>
    public Color Sky { get; init; } = Color.Hex("#8FA8FF");
    public float SkyStrength { get; init; } = 0.45f;

    /// <summary>Light from below.</summary>
    public Color Ground { get; init; } = Color.Hex("#7A4A80");
    public float GroundStrength { get; init; } = 0.35f;

    public Color Fog { get; init; } = Color.Hex("#2B3A5C");

    /// <summary>Where the fog begins, and where it hides everything, in metres from the camera.</summary>
    public Vector2 FogReach { get; init; } = new(24, 48);

    public Color BackdropLow { get; init; } = Color.Hex("#2B3A5C");
    public Color BackdropMiddle { get; init; } = Color.Hex("#2B3A5C");
    public Color BackdropHigh { get; init; } = Color.Hex("#222E4C");

    /// <summary>The glow round bright places.</summary>
    public float Bloom { get; init; } = 0.7f;
    public float Contrast { get; init; } = 0.35f;

    /// <summary>Multiplies all colours of the scene's picture. White changes nothing.</summary>
    public Color Tint { get; init; } = Color.White;

    /// <summary>Brightens dark places.</summary>
    public Color Lift { get; init; } = Color.Black;

    /// <summary>The width of the dark outlines round models, in metres.</summary>
    public float Outline { get; init; } = 0.024f;
}
