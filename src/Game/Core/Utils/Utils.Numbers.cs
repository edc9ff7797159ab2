namespace Game;

// Whole numbers, steps and enumerations.
public static partial class Utils
{
    /// <summary>Cuts a value to a multiple of the step, towards 0.</summary>
    public static int StepValue(int value, int step) => value - value % step;

    /// <summary>The same at so many decimals.</summary>
    public static float StepValue(float value, float step, int precision)
    {
        var power = MathF.Pow(10, precision);
        var whole = (int)MathF.Round(power * value);
        return (whole - whole % (int)MathF.Round(power * step)) / power;
    }

    /// <summary>The sum of f(k, n) for k from i to n.</summary>
    public static int Sum(int i, int n, Func<int, int, int> f)
    {
        var sum = 0;
        for (var k = i; k <= n; k++) sum += f(k, n);
        return sum;
    }

    /// <summary>All members in the order of their values; a member of -1, such as UNSET, comes last.</summary>
    public static List<T> GetEnumList<T>() where T : struct, Enum => [.. Enum.GetValues<T>()];

    public static void IterateOverEnum<T>(Action<T> action) where T : struct, Enum
    {
        foreach (var member in Enum.GetValues<T>()) action(member);
    }

    /// <summary>Gathers what passes a test into a buffer that the caller uses again and again.</summary>
    /// <param name="initial">What is tested, in order.</param>
    /// <param name="uniques">The buffer; what lies beyond the result is left from earlier calls.</param>
    /// <param name="comp">Whether an element is wanted, seeing what has been gathered.</param>
    /// <param name="adder">Turns an element into an entry.</param>
    /// <returns>How many entries were written.</returns>
    public static int NonAllocUniques<T, U>(List<T> initial, U[]? uniques, Func<T, U[], bool> comp, Func<T, U> adder)
    {
        if (uniques == null) return 0;
        var count = 0;
        for (var i = 0; i < initial.Count && count < uniques.Length; i++)
            if (comp(initial[i], uniques)) uniques[count++] = adder(initial[i]);
        return count;
    }
}
