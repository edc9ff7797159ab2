namespace Desktop;

static class Packing
{
    /// <summary>Packs the colour into four bytes, with red in the lowest.</summary>
    public static uint Pack(this Color color) => Byte(color.R) | Byte(color.G) << 8 | Byte(color.B) << 16 | Byte(color.A) << 24;

    /// <summary>Packs the direction into 30 bits: ten each for X, Y and Z, with X in the lowest.</summary>
    public static uint Pack(this Vector3 direction) => Ten(direction.X) | Ten(direction.Y) << 10 | Ten(direction.Z) << 20;

    /// <summary>Converts the colour to amounts of light, which are the squares of its red, green and blue.</summary>
    public static Vector3 ToLight(this Color color, float strength = 1) =>
        new Vector3(color.R * color.R, color.G * color.G, color.B * color.B) * strength;

    static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);

    static uint Ten(float part) => (uint)(int)MathF.Round(Math.Clamp(part, -1, 1) * 511) & 0x3FF;
}
