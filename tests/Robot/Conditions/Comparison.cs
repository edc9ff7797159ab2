/*
 * Compares a value of the game with the text that a script gives. Read takes the operator and the
 * value, and Holds chooses the kind of comparison by the form of the value: enum name, number,
 * true or false, none, or plain text. The order of these checks matters, as the first that fits
 * decides.
 */
using System.Globalization;

namespace Robot;

/// <summary>The end of a condition, such as "== 5".</summary>
sealed record Comparison(string Operator, string Value)
{
    /// <summary>
    /// StorePlace.Read also uses this list, to see that a comparison follows the key and not a
    /// path.
    /// </summary>
    public static readonly string[] Operators = ["==", "!=", "<", ">", "<=", ">="];

    public static Comparison Read(Words words) => new(words.TakeOneOf(Operators), words.Take("a value"));

    /// <summary>Whether the comparison is true for a value of the game. A missing value equals 0, <c>false</c> and <c>none</c>.</summary>
    public bool Holds(object? found)
    {
        // Enum names match in any case. If the script gives a number instead, the enum's numeric
        // value is compared below.
        if (found is Enum named && !IsNumber(Value, out _))
            return Equal(named.ToString().Equals(Value, StringComparison.OrdinalIgnoreCase));
        // Something that is no number differs from every number: "abc" != 5 is true, but == and <
        // are false.
        if (IsNumber(Value, out var wanted)) return IsNumber(found, out var number) ? Compare(number, wanted) : Operator == "!=";
        if (bool.TryParse(Value, out var yes))
            return Equal((found as bool? ?? (IsNumber(found, out var one) && one != 0)) == yes);
        if (Value is "none" or "null") return Equal(found is null or "");
        return Equal(string.Equals(Convert.ToString(found, CultureInfo.InvariantCulture) ?? "", Value, StringComparison.Ordinal));
    }

    public override string ToString() => $"{Operator} {Value}";

    /// <summary>
    /// &lt;= and &gt;= include Near, so the float 0.7, which is 0.69999999 as a double, still
    /// passes &gt;= 0.7. The strict &lt; and &gt; have no such tolerance.
    /// </summary>
    bool Compare(double found, double wanted) => Operator switch
    {
        "==" => Near(found, wanted),
        "!=" => !Near(found, wanted),
        "<" => found < wanted,
        ">" => found > wanted,
        "<=" => found <= wanted || Near(found, wanted),
        _ => found >= wanted || Near(found, wanted),
    };

    bool Equal(bool isSame) => Operator switch
    {
        "==" => isSame,
        "!=" => !isSame,
        _ => throw new StepFailure($"\"{Value}\" is no number, so only == and != can compare it."),
    };

    /// <summary>Whether two numbers are equal, except for rounding. Most numbers of the game have only single precision.</summary>
    static bool Near(double one, double other) =>
        Math.Abs(one - other) <= 1e-6 * Math.Max(1, Math.Max(Math.Abs(one), Math.Abs(other)));

    /// <summary>
    /// Null counts as 0, which makes a missing value equal to 0 and to false. Booleans give 1 or 0,
    /// and enums their numeric value.
    /// </summary>
    static bool IsNumber(object? value, out double number)
    {
        number = 0;
        if (value == null) return true;
        if (value is string text) return double.TryParse(text, CultureInfo.InvariantCulture, out number);
        if (value is not IConvertible) return false;
        number = Convert.ToDouble(value, CultureInfo.InvariantCulture);
        return true;
    }
}
