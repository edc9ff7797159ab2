namespace Game;

public static partial class Utils
{
    /// <summary>Rounds towards 0. With a step of 10, 57 becomes 50, and -57 becomes -50.</summary>
    public static int StepValue(int value, int step) => value - value % step;

    /// <summary>
    /// Like <see cref="StepValue(int, int)"/>. Both numbers are first rounded to <paramref name="precision"/> decimals.
    /// </summary>
    public static float StepValue(float value, float step, int precision)
    {
        var power = MathF.Pow(10, precision);
        var whole = (int)MathF.Round(power * value);
        return (whole - whole % (int)MathF.Round(power * step)) / power;
    }

    /// <summary>All members, sorted by value, but negative values come last.</summary>
    public static List<T> GetEnumList<T>() where T : struct, Enum => [.. Enum.GetValues<T>()];
}
