namespace Game;

public static partial class Utils
{
    /// <summary>Cuts a value to a multiple of the step, towards 0.</summary>
    public static int StepValue(int value, int step) => value - value % step;

    /// <summary>Cuts a value to a multiple of the step, rounded to this number of decimals.</summary>
    public static float StepValue(float value, float step, int precision)
    {
        var power = MathF.Pow(10, precision);
        var whole = (int)MathF.Round(power * value);
        return (whole - whole % (int)MathF.Round(power * step)) / power;
    }

    /// <summary>In the order of their values. A member of -1, such as UNSET, comes last.</summary>
    public static List<T> GetEnumList<T>() where T : struct, Enum => [.. Enum.GetValues<T>()];
}
