namespace Game;

public static partial class Utils
{
    /// <summary>Rounds the value towards zero to a multiple of the step. With a step of 10, 57 becomes 50.</summary>
    public static int StepValue(int value, int step) => value - value % step;

    public static float StepValue(float value, float step, int decimals)
    {
        var power = MathF.Pow(10, decimals);
        var whole = (int)MathF.Round(power * value);
        return (whole - whole % (int)MathF.Round(power * step)) / power;
    }

    /// <summary>Returns all values of an enumeration in the order of their numbers, but negative ones last.</summary>
    public static List<T> GetEnumList<T>() where T : struct, Enum => [.. Enum.GetValues<T>()];
}
