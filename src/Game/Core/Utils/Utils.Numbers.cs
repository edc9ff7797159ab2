namespace Game;

public static partial class Utils
{
    /// <summary>With a step of 10, 57 becomes 50.</summary>
    public static int StepValue(int value, int step) => value - value % step;

    public static float StepValue(float value, float step, int decimals)
    {
        var power = MathF.Pow(10, decimals);
        var whole = (int)MathF.Round(power * value);
        return (whole - whole % (int)MathF.Round(power * step)) / power;
    }

    /// <summary>Negative values come last.</summary>
    public static List<T> GetEnumList<T>() where T : struct, Enum => [.. Enum.GetValues<T>()];
}
