namespace Game;

public static partial class Utils
{
    /// <summary>Rounds a value towards 0 to a multiple of the step.</summary>
    public static int StepValue(int value, int step) => value - value % step;

    /// <summary>Rounds both numbers to this many decimals, then the value towards 0 to a multiple of the step.</summary>
    public static float StepValue(float value, float step, int precision)
    {
        var power = MathF.Pow(10, precision);
        var whole = (int)MathF.Round(power * value);
        return (whole - whole % (int)MathF.Round(power * step)) / power;
    }

    /// <summary>All members in the order of their values. A member with the value -1, such as UNSET, comes last.</summary>
    public static List<T> GetEnumList<T>() where T : struct, Enum => [.. Enum.GetValues<T>()];
}
