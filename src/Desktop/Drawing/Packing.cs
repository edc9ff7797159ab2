namespace Desktop;

static class Packing
{
    /// <summary>Four bytes, red first.</summary>
    public static uint Pack(this Color color) => Byte(color.R) | Byte(color.G) << 8 | Byte(color.B) << 16 | Byte(color.A) << 24;

    /// <summary>Ten bits for each part of a direction.</summary>
    public static uint Pack(this Vector3 direction) => Ten(direction.X) | Ten(direction.Y) << 10 | Ten(direction.Z) << 20;

    /// <summary>The amount of light is the square of the stored value.</summary>
    public static Vector3 ToLight(this Color color, float strength = 1) =>
        new Vector3(color.R * color.R, color.G * color.G, color.B * color.B) * strength;

    static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);

    static uint Ten(float part) => (uint)(int)MathF.Round(Math.Clamp(part, -1, 1) * 511) & 0x3FF;
}
